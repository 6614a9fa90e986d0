"""The little town looks in."""

import math
from random import Random

from kit.colour import GREEN, RED, TEAL, WHITE, YELLOW, lit, mix
from kit.plants import ball, blossom
from kit.solids import box
from kit.space import flat, rounded
from kit.svg import across, clipped, down, ellipse, group, inked, path, polygon, polyline
from kit.wares import cobweb, potted
from rooms.tea_room.places import ROOM, WINDOW

U, V, WIDTH, TALL = WINDOW
END, TOP, MIDDLE = U + WIDTH, V + TALL, U + WIDTH / 2
FACE = ROOM.front()


def on_wall(data=None):
    return flat(FACE, data or rounded(U, V, WIDTH, TALL))


def town(outline, dull=0.0):
    """Roofs under a blue sky, and hills behind them."""

    def colour(tone):
        return mix(tone, "#9a94a4", dull)

    x, y = ROOM(MIDDLE, V)
    body = path(outline, down(colour("#58b4ee"), colour("#a8e0fa"), colour("#fff4d8")))
    for dx, dy, size in ((-110, -190, 1.0), (90, -222, 0.75), (150, -160, 0.6)):
        body += group(
            path("M-60 0q-6 -22 18 -22q8 -26 36 -20q22 -10 32 14q26 0 22 28z", "#ffffff"),
            at=(x + dx, y + dy),
            scale=size,
            opacity=0.92 - dull / 2,
        )
    body += path(f"M{x - 260:.0f} {y - 86:.0f}q110 -62 230 -18t290 -22v140h-520z", colour("#8cc8a0"))
    body += path(f"M{x - 260:.0f} {y - 58:.0f}q150 -40 260 -6t270 -14v100h-530z", colour("#5cae6c"))
    houses = (
        (-190, 62, 64, "#fff0d0", "#e8583c"),
        (-118, 54, 92, "#ffd8c0", "#c8405c"),
        (-50, 66, 58, "#f4ecff", "#4a84c8"),
        (18, 44, 118, "#fff6e0", "#3c9c94"),
        (70, 64, 70, "#ffe4a8", "#d8683c"),
        (140, 66, 88, "#ffd8d8", "#8c5cb0"),
    )
    for dx, wide, high, wall, roof in houses:
        a, b = x + dx, y + 12 - high
        body += path(f"M{a:.0f} {b:.0f}h{wide}v{high}h{-wide}z", across(colour(wall), colour(lit(wall, -0.16))))
        body += path(
            f"M{a - 6:.0f} {b + 2:.0f}L{a + wide / 2:.0f} {b - wide * 0.62:.0f}L{a + wide + 6:.0f} {b + 2:.0f}z",
            across(colour(lit(roof, 0.16)), colour(roof)),
        )
        body += path(f"M{a + wide / 2 - 7:.0f} {b + 12:.0f}h14v18h-14z", colour("#5a88b8"))
    return clipped(body, outline)


def bars(material, columns=3, rows=2):
    lines = "".join(f"M{U + i * WIDTH / columns} {V}L{U + i * WIDTH / columns} {TOP}" for i in range(columns + 1))
    lines += "".join(f"M{U} {V + j * TALL / rows}L{END} {V + j * TALL / rows}" for j in range(rows + 1))
    return "".join(path(on_wall(lines), "none", colour, width) for colour, width in zip(material, (14, 10, 2.2)))


def sill(material):
    return box(ROOM, (U - 0.12, END + 0.12), (V - 0.1, V), (-0.22, 0), material)


def curtain(side, material):
    edge = U - 0.2 if side < 0 else END + 0.2

    def at(du, v):
        return f"{edge - side * du:.3f} {v:.3f}"

    face, tie, foot = ROOM.front(-0.14), V + 0.34, V - 0.16
    shape = flat(
        face,
        f"M{at(0, TOP + 0.1)}L{at(0.56, TOP + 0.1)}C{at(0.54, TOP - 0.3)} {at(0.36, tie + 0.12)} {at(0.18, tie)}"
        f"C{at(0.28, tie - 0.14)} {at(0.32, foot + 0.2)} {at(0.32, foot)}L{at(-0.03, foot)}"
        f"C{at(-0.03, tie - 0.2)} {at(0.03, tie - 0.1)} {at(0.02, tie)}"
        f"C{at(-0.04, tie + 0.2)} {at(0, TOP - 0.3)} {at(0, TOP + 0.1)}Z",
    )
    folds = "".join(
        flat(
            face,
            f"M{at(k, TOP + 0.08)}C{at(k, TOP - 0.3)} {at(0.05 + k * 0.5, tie + 0.2)} {at(0.03 + k * 0.24, tie + 0.02)}"
            f"M{at(0.03 + k * 0.24, tie - 0.03)}C{at(0.05 + k * 0.36, tie - 0.14)} {at(k * 0.56, foot + 0.1)} "
            f"{at(k * 0.58, foot + 0.02)}",
        )
        for k in (0.12, 0.28, 0.44)
    )
    drawn = path(shape, across(material[1], material[2], material[1])) + path(
        folds, "none", material[0], 4.5, opacity=0.5
    )
    return drawn + path(flat(face, f"M{at(-0.01, tie)}L{at(0.2, tie)}"), "none", RED[1], 9)


def scalloped():
    """Blue curtains under a striped valance."""
    blue = ("#2c62a8", "#5ca4e4", "#b4e0ff")
    face, count = ROOM.front(-0.2), 9
    wide, left, drawn = (WIDTH + 0.5) / count, U - 0.25, ""
    for i in range(count):
        a, b = left + i * wide, left + (i + 1) * wide
        drawn += path(
            flat(
                face,
                f"M{a} {TOP + 0.24}L{b} {TOP + 0.24}L{b} {TOP - 0.02}Q{b} {TOP - 0.15} {(a + b) / 2} {TOP - 0.15}"
                f"Q{a} {TOP - 0.15} {a} {TOP - 0.02}Z",
            ),
            down("#ffffff", "#e6dcec") if i % 2 else down("#7cbcf0", "#4a90d8"),
        )
    pole = box(ROOM, (U - 0.3, END + 0.3), (TOP + 0.22, TOP + 0.3), (-0.24, 0), WHITE)
    pots = potted(ROOM.at(MIDDLE - 0.34, -0.1, v=V), 0.085, Random(4), YELLOW, "#ff7ba8", 1.1)
    pots += potted(ROOM.at(MIDDLE + 0.3, -0.1, v=V), 0.085, Random(7), TEAL, "#ffffff", 1.1)
    return (
        town(on_wall())
        + inked(bars(WHITE) + sill(WHITE), "#4c3c74", 2.2, 0.4)
        + inked(pots, "#2c3c4c", 2, 0.4)
        + inked(curtain(-1, blue) + curtain(1, blue) + drawn + pole, "#1c2c64", 2.5, 0.4)
    )


def arched():
    """Stone around a round head, and a box of flowers that leans in."""
    stone, wood = ("#9c84a4", "#ecdccc", "#fffaf0"), ("#2c6858", "#4ca888", "#b4ecd0")
    a, b, spring = U + 0.16, END - 0.16, TOP - 0.42

    def head(grow):
        low = V - grow * 0.2
        return (
            f"M{a - grow} {low}L{a - grow} {spring}C{a - grow} {TOP + 0.2 + grow} {b + grow} {TOP + 0.2 + grow} "
            f"{b + grow} {spring}L{b + grow} {low}Z"
        )

    drawn = path(on_wall(head(0.16)), down(stone[2], stone[1], lit(stone[1], -0.12)))
    joints = "".join(f"M{x} {V + k * 0.22}L{x + 0.15} {V + k * 0.22}" for x in (a - 0.16, b) for k in range(1, 5))
    drawn += path(on_wall(joints), "none", stone[0], 2.2, opacity=0.7)
    key = on_wall(
        f"M{MIDDLE - 0.09} {TOP + 0.03}L{MIDDLE + 0.09} {TOP + 0.03}"
        f"L{MIDDLE + 0.12} {TOP + 0.27}L{MIDDLE - 0.12} {TOP + 0.27}Z"
    )
    glass = on_wall(head(0))
    lines = f"M{MIDDLE} {V}L{MIDDLE} {TOP + 0.04}M{a} {spring}L{b} {spring}M{a} {V + 0.4}L{b} {V + 0.4}"
    lines += f"M{MIDDLE} {spring}L{a + 0.2} {TOP - 0.08}M{MIDDLE} {spring}L{b - 0.2} {TOP - 0.08}"
    frame = "".join(
        path(glass, "none", colour, width * 1.3) + path(on_wall(lines), "none", colour, width)
        for colour, width in zip(wood, (13, 9, 2))
    )
    drawn += town(glass) + clipped(frame, glass) + path(key, down(stone[2], stone[1]), stone[0], 2)
    tub = box(ROOM, (U + 0.06, END - 0.06), (V - 0.2, V + 0.04), (-0.26, -0.02), RED)
    random, flowers = Random(6), ""
    for i in range(9):
        x, y = ROOM(U + 0.2 + i * 0.187, V + 0.06 + i % 2 * 0.03, -0.16)
        flowers += ball(random, x, y, 25, 19, GREEN, 13)
    for i in range(15):
        x, y = ROOM(U + 0.16 + i * 0.114, V + 0.05 + i % 3 * 0.05, -0.2)
        flowers += blossom(random, x, y, 11.5, ("#ffffff", "#ff8cb4", "#ffd23c")[i % 3])
    return inked(drawn, "#4c2c5c", 2.5, 0.4) + inked(flowers + tub, "#3c1c34", 2.4, 0.4)


def glass_roses():
    """Low and wide, with coloured glass above and a sleepy cat below."""
    gold = ("#6a3c2c", "#c07c48", "#f4c088")
    drawn = town(on_wall())
    colours = ("#ff6a7c", "#ffc83c", "#48bce0", "#62cc90", "#b08cf0")
    band = V + TALL * 0.64
    count = 8
    for i in range(count):
        a = U + i * WIDTH / count
        drawn += path(on_wall(rounded(a, band, WIDTH / count, TOP - band)), colours[i * 2 % 5], opacity=0.74)
        x, y = ROOM(a + WIDTH / count / 2, (band + TOP) / 2)
        for turn in range(0, 360, 60):
            drawn += ellipse(
                x + math.cos(math.radians(turn)) * 11,
                y + math.sin(math.radians(turn)) * 11,
                9,
                9,
                colours[(i * 2 + 2) % 5],
                "#4a2438",
                1.8,
            )
        drawn += ellipse(x, y, 7.5, 7.5, "#fff6c8", "#4a2438", 2)
    lead = "".join(f"M{U + i * WIDTH / count} {band}L{U + i * WIDTH / count} {TOP}" for i in range(1, count))
    drawn += path(on_wall(lead), "none", "#4a2438", 3.6)
    lines = f"M{U} {V}L{END} {V}L{END} {TOP}L{U} {TOP}ZM{U} {band}L{END} {band}"
    lines += f"M{U + WIDTH / 3} {V}L{U + WIDTH / 3} {band}M{END - WIDTH / 3} {V}L{END - WIDTH / 3} {band}"
    frame = "".join(path(on_wall(lines), "none", colour, width) for colour, width in zip(gold, (19, 14, 2.6)))
    crest = path(
        on_wall(f"M{U - 0.1} {TOP + 0.05}Q{MIDDLE} {TOP + 0.42} {END + 0.1} {TOP + 0.05}Z"),
        down(gold[2], gold[1]),
        gold[0],
        2,
    )
    x, y = ROOM(MIDDLE, TOP + 0.13)
    crest += ellipse(x, y, 11, 11, "#ff6a7c", gold[0], 3)
    cat = path("M-58 0C-66 -34 -20 -46 14 -42C48 -38 60 -18 54 0z", down("#fff4e4", "#ecc8a8"), "#6a3c2c", 2)
    cat += path("M50 -4q26 8 18 34q-4 14 -12 10", "none", "#6a3c2c", 13) + path(
        "M50 -4q26 8 18 34q-4 14 -12 10", "none", "#f0a050", 9
    )
    cat += path("M-8 -43q20 -4 34 8q-4 18 -20 20q-18 -6 -14 -28z", "#f0a050")
    cat += path(
        "M-74 -16L-76 -44L-60 -35Q-48 -39 -36 -35L-22 -44L-22 -16Q-30 2 -48 2Q-68 2 -74 -16z", "#fff4e4", "#6a3c2c", 2
    )
    cat += path("M-76 -43l4 16l14 -8z", "#f0a050") + path("M-64 -18q5 5 11 0M-44 -18q5 5 11 0", "none", "#6a3c2c", 3)
    cat += path("M-52 -12h7l-3.500 4z", "#e86a7c")
    return inked(drawn + frame + crest + sill(gold), "#4a1c34", 2.4, 0.4) + inked(
        group(cat, at=ROOM(MIDDLE + 0.44, V, -0.12), scale=1.05), "#4a1c34", 2, 0.4
    )


def boarded():
    """Two boards, three cracks, and a draught."""
    random, old = Random(2), ("#6c6078", "#b8aab4", "#e0d6d8")
    drawn = town(on_wall(), 0.5) + path(on_wall(), "#d8d4cc", opacity=0.34)
    x, y = ROOM(U + WIDTH * 0.8, V + TALL * 0.3)
    hole = [
        (
            x + math.cos(k / 9 * math.tau) * random.uniform(22, 44),
            y + math.sin(k / 9 * math.tau) * random.uniform(18, 36),
        )
        for k in range(9)
    ]
    drawn += polygon(hole, "#7c9cb4", "#ffffff", 2.4)
    drawn += "".join(polyline([p, (x + (p[0] - x) * 1.7, y + (p[1] - y) * 1.7)], "#ffffff", 1.8) for p in hole[::2])
    planks = ""
    for a, b, c, d in ((U - 0.14, V + 0.7, END - 0.4, V + 0.96), (U - 0.06, V + 0.42, END + 0.12, V + 0.22)):
        face = ROOM.front(-0.05)
        planks += path(
            flat(face, f"M{a} {b}L{c} {d}L{c + 0.02} {d + 0.17}L{a - 0.03} {b + 0.17}Z"),
            down("#c4a488", "#94786c"),
            "#4a3848",
            1.6,
        )
        planks += path(flat(face, f"M{a + 0.2} {b + 0.07}L{c - 0.3} {d + 0.08}"), "none", "#7c6260", 2, opacity=0.6)
        planks += "".join(ellipse(*face(u, v + 0.085), 4, 4, "#3c3048") for u, v in ((a + 0.07, b), (c - 0.07, d)))
    web = cobweb(*ROOM(U + 0.03, TOP - 0.03), 4, 86, 96, 5)
    return drawn + inked(bars(old) + sill(old), "#40344c", 2.2, 0.25) + web + inked(planks, "#342840", 2.2, 0.25)
