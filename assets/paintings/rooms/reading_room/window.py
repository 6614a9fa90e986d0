"""The moon looks in over the music."""

import math
from random import Random

from kit.colour import BRASS, TEAL, WHITE, mix
from kit.solids import box
from kit.space import flat, oval, parlour, rounded
from kit.svg import across, clipped, disc, down, ellipse, group, inked, path, polygon, polyline, radial
from kit.wares import potted
from rooms.reading_room.places import WINDOW

U, V, WIDTH, TALL = WINDOW
END, TOP, MIDDLE = U + WIDTH, V + TALL, U + WIDTH / 2
FACE = parlour.front()


def night(outline, dull=0.0):
    """Hills under the moon, and one lit window far away."""
    random = Random(5)

    def colour(tone):
        return mix(tone, "#6a7088", dull)

    x, y = parlour(MIDDLE, V)
    body = path(outline, down(colour("#1c2a6c"), colour("#3c5cb0"), colour("#8ca4e0")))
    body += ellipse(x + 70, y - 150, 110, 110, radial((0, "#fff8d8", 0.6), (0.4, "#e8ecff", 0.25), (1, "#e8ecff", 0)))
    body += (
        ellipse(x + 70, y - 150, 33, 33, "#fffbe4")
        + ellipse(x + 62, y - 156, 7, 7, "#ece4cc")
        + ellipse(x + 80, y - 140, 5, 5, "#ece4cc")
    )
    body += path(
        "".join(
            disc(x + random.uniform(-170, 170), y - random.uniform(70, 260), random.uniform(1, 2.6)) for _ in range(34)
        ),
        "#ffffff",
        opacity=0.9,
    )
    body += path(f"M{x - 240:.0f} {y - 30:.0f}q120 -80 220 -22t270 -26v110h-490z", colour("#3a5498"))
    body += path(f"M{x - 240:.0f} {y - 4:.0f}q150 -62 260 -12t240 -8v60h-500z", colour("#22366c"))
    for dx, size in ((-150, 1.0), (-118, 0.7), (-40, 0.6), (130, 0.9), (160, 0.7)):
        body += path(
            f"M{x + dx:.0f} {y - 74 * size - 6:.0f}l{20 * size:.0f} {70 * size:.0f}h{-40 * size:.0f}z",
            colour("#172650"),
        )
    if not dull:
        body += path(f"M{x + 10:.0f} {y - 16:.0f}v-16l13 -11l13 11v16z", "#182448") + path(
            f"M{x + 18:.0f} {y - 20:.0f}h9v-9h-9z", "#ffd45a"
        )
    return clipped(body, outline)


def opening(data=None):
    return flat(FACE, data or rounded(U, V, WIDTH, TALL))


def bars(material, columns=2, rows=3):
    lines = "".join(f"M{U + i * WIDTH / columns} {V}L{U + i * WIDTH / columns} {TOP}" for i in range(columns + 1))
    lines += "".join(f"M{U} {V + j * TALL / rows}L{END} {V + j * TALL / rows}" for j in range(rows + 1))
    return (
        path(opening(lines), "none", material[0], 11)
        + path(opening(lines), "none", material[1], 7.4)
        + path(opening(lines), "none", material[2], 1.8)
    )


def sill(material):
    return box(parlour, (U - 0.12, END + 0.12), (V - 0.09, V), (-0.2, 0), material)


def drape(side, material):
    """Velvet, held back by a golden cord."""
    edge = U - 0.24 if side < 0 else END + 0.24

    def at(du, v):
        return f"{edge - side * du:.3f} {v:.3f}"

    face, tie, foot = parlour.front(-0.14), V + 0.3, V - 0.22
    shape = flat(
        face,
        f"M{at(0, TOP + 0.12)}L{at(0.66, TOP + 0.12)}C{at(0.64, TOP - 0.34)} {at(0.42, tie + 0.12)} {at(0.22, tie)}"
        f"C{at(0.32, tie - 0.16)} {at(0.36, foot + 0.2)} {at(0.36, foot)}"
        f"L{at(-0.04, foot)}C{at(-0.04, tie - 0.2)} {at(0.03, tie - 0.1)} {at(0.02, tie)}"
        f"C{at(-0.04, tie + 0.2)} {at(0, TOP - 0.3)} {at(0, TOP + 0.12)}Z",
    )
    folds = [
        flat(
            face,
            f"M{at(k, TOP + 0.1)}C{at(k, TOP - 0.34)} {at(0.06 + k * 0.5, tie + 0.2)} {at(0.04 + k * 0.24, tie + 0.02)}"
            f"M{at(0.04 + k * 0.24, tie - 0.03)}"
            f"C{at(0.05 + k * 0.36, tie - 0.16)} {at(k * 0.56, foot + 0.1)} {at(k * 0.58, foot + 0.02)}",
        )
        for k in (0.11, 0.25, 0.39, 0.54)
    ]
    return (
        path(shape, across(material[1], material[2], material[1], material[0]))
        + path(folds[0] + folds[2], "none", material[0], 6, opacity=0.7)
        + path(folds[1] + folds[3], "none", material[2], 4, opacity=0.6)
        + path(flat(face, f"M{at(-0.01, tie)}L{at(0.24, tie)}"), "none", BRASS[1], 8)
        + ellipse(*face(edge - side * 0.14, tie - 0.1), 6, 13, BRASS[1], BRASS[0], 1.6)
    )


def velvet():
    """White sashes between red curtains with a heavy fringe."""
    red = ("#6c1034", "#c42c48", "#f06a6c")
    face = parlour.front(-0.18)
    step = (WIDTH + 0.56) / 5
    hem = "".join(
        f"Q{END + 0.28 - step * (i + 0.5):.3f} {TOP - 0.32} {END + 0.28 - step * (i + 1):.3f} {TOP - 0.04}"
        for i in range(5)
    )
    swag = f"M{U - 0.28} {TOP + 0.2}L{END + 0.28} {TOP + 0.2}L{END + 0.28} {TOP - 0.04}{hem}Z"
    top = path(flat(face, swag), down(red[2], red[1], red[0])) + path(
        flat(face, f"M{END + 0.28} {TOP - 0.04}{hem}"), "none", BRASS[1], 7, stroke_dasharray="3 5"
    )
    top += path(flat(face, f"M{END + 0.28} {TOP - 0.02}{hem}"), "none", BRASS[2], 3)
    pelmet = box(parlour, (U - 0.3, END + 0.3), (TOP + 0.16, TOP + 0.27), (-0.24, 0), BRASS)
    return (
        night(opening())
        + inked(bars(WHITE) + sill(WHITE), "#2c2c5c", 2.2, 0.4)
        + inked(drape(-1, red) + drape(1, red) + top + pelmet, "#3c0a28", 2.5, 0.4)
    )


def porthole():
    """As round as the moon, with a cat on its frame."""
    radius, v = 0.66, V + 0.56
    circle = opening(oval(MIDDLE, v, radius))
    wood = ("#5a2f2c", "#b06c40", "#eeb478")
    x, y = parlour(MIDDLE, v)
    drawn = (
        path(opening(oval(MIDDLE, v, radius + 0.1)), down(wood[2], wood[1], wood[0]))
        + night(circle)
        + path(circle, "none", wood[0], 5)
    )
    cross = "".join(
        f"M{MIDDLE + math.cos(a) * radius} {v + math.sin(a) * radius}"
        f"L{MIDDLE - math.cos(a) * radius} {v - math.sin(a) * radius}"
        for a in (0, math.pi / 2)
    )
    drawn += (
        path(opening(cross), "none", wood[0], 10)
        + path(opening(cross), "none", wood[1], 6)
        + path(opening(oval(MIDDLE, v, 0.2)), "none", wood[0], 9)
    )
    drawn += path(opening(oval(MIDDLE, v, 0.2)), "none", wood[1], 5)
    shelf = box(parlour, (U + 0.1, END - 0.1), (V - 0.2, V - 0.13), (-0.2, 0), wood)
    shelf += potted(parlour.at(U + 0.3, -0.1, v=V - 0.13), 0.09, Random(2), TEAL, "#ffd0e8", 1.2)
    cat = path("M-20 0C-30 -24 -20 -44 0 -46C12 -48 24 -30 22 0z", "#2c2848") + path(
        "M18 -4q30 4 24 34q-2 12 -10 12", "none", "#2c2848", 8
    )
    cat += (
        path("M-14 -42L-18 -66L-7 -57Q0 -60 7 -57L18 -66L14 -42Q8 -32 0 -32Q-8 -32 -14 -42z", "#2c2848")
        + ellipse(-6, -47, 3, 3.6, "#ffd84a")
        + ellipse(6, -47, 3, 3.6, "#ffd84a")
    )
    return inked(drawn, "#2c1630", 2.6, 0.4) + inked(
        shelf + group(cat, at=parlour(END - 0.42, V - 0.13, -0.1), scale=1.1), "#1c1634", 2.2, 0.35
    )


def lancets():
    """Three pointed ones, of coloured glass."""
    stone, drawn, lead = ("#6c6488", "#b8b0c8", "#f0ecf4"), "", ""
    colours = ("#ff6a5a", "#ffc83c", "#3cb8e8", "#58d08a", "#b084f0")
    for i in range(3):
        wide, high = 0.5, TOP + (0.16 if i == 1 else -0.04)
        a = U + 0.07 + i * 0.56
        shape = (
            f"M{a} {V}L{a} {high - 0.42}Q{a} {high - 0.14} {a + wide / 2} {high}"
            f"Q{a + wide} {high - 0.14} {a + wide} {high - 0.42}L{a + wide} {V}Z"
        )
        glass = opening(shape)
        drawn += (
            path(glass, "none", stone[0], 30) + path(glass, "none", stone[1], 24) + path(glass, "none", stone[2], 3)
        )
        inside = night(glass)
        for j in range(6):
            for k in range(2):
                if (j + k + i) % 2 or j in (0, 5):
                    inside += path(
                        opening(rounded(a + k * wide / 2, V + j * 0.22, wide / 2, 0.22)),
                        colours[(i + j * 2 + k) % 5],
                        opacity=0.72,
                    )
        rows = (
            "".join(f"M{a} {V + j * 0.22}L{a + wide} {V + j * 0.22}" for j in range(1, 6))
            + f"M{a + wide / 2} {V}L{a + wide / 2} {high}"
        )
        inside += path(opening(rows), "none", "#241c44", 4)
        x, y = parlour(a + wide / 2, V + 0.66)
        inside += ellipse(x, y, 19, 19, colours[(i * 2 + 1) % 5], "#241c44", 4) + ellipse(x, y, 8, 8, "#fff4c8")
        lead += clipped(inside, glass) + path(glass, "none", "#241c44", 4)
    return inked(drawn + lead + sill(stone), "#241c44", 2.5, 0.4)


def cracked():
    """A torn curtain, a missing pane, and frost."""
    random, old = Random(3), ("#4c4860", "#8c8894", "#bcb8c0")
    drawn = night(opening(), 0.45) + path(opening(), "#a8b4d0", opacity=0.18)
    x, y = parlour(U + WIDTH * 0.75, V + TALL * 0.84)
    hole = [
        (
            x + math.cos(k / 10 * math.tau) * random.uniform(26, 60),
            y + math.sin(k / 10 * math.tau) * random.uniform(14, 30),
        )
        for k in range(10)
    ]
    drawn += polygon(hole, "#16204c", "#e8f0ff", 2.6)
    drawn += "".join(
        polyline([point, (x + (point[0] - x) * 1.5, y + (point[1] - y) * 1.5)], "#e8f0ff", 1.8, opacity=0.8)
        for point in hole[::2]
    )
    rag = ("#4a3448", "#7c5a6c", "#a88494")
    face = parlour.front(-0.14)
    edge = "".join(f"L{U + 0.56 - i * 0.1} {V + (0.1 if i % 2 else 0.26) + i * 0.05}" for i in range(8))
    cloth = path(
        flat(face, f"M{U - 0.24} {TOP + 0.14}L{U + 0.66} {TOP + 0.1}L{U + 0.56} {V + 0.8}{edge}Z"),
        across(rag[1], rag[2], rag[1], rag[0]),
    )
    cloth += path(
        flat(face, "".join(f"M{U - 0.1 + i * 0.18} {TOP + 0.1}L{U - 0.12 + i * 0.16} {V + 0.6}" for i in range(4))),
        "none",
        rag[0],
        5,
        opacity=0.6,
    )
    rod_ = polyline([parlour(U - 0.3, TOP + 0.16, -0.14), parlour(END + 0.2, TOP + 0.02, -0.14)], "#5a4a4c", 9)
    return drawn + inked(bars(old) + sill(old), "#28243c", 2.2, 0.25) + inked(cloth + rod_, "#28203a", 2.2, 0.25)
