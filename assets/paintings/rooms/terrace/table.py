"""A place to sit in the sun."""

import math
from random import Random

from kit.colour import BLUE, CREAM, GREEN, IRON, ORANGE, PINK, RED, TEAL, WHITE, WOOD, YELLOW, lit, mix
from kit.plants import ball, blossom, tuft
from kit.solids import SHADOW_COLOUR, box, cast, contact, cushion, rod, slab, turned
from kit.space import flat, oval
from kit.svg import across, down, ellipse, group, inked, path, polygon, polyline
from rooms.terrace.old import DRY_GRASS, OLD_WOOD
from rooms.terrace.places import TABLE


def chair(frame, material, seat):
    """Its back is at +w. Legs and back are drawn in the order of their distance."""
    legs = sorted(
        ((-0.25, 0.19), (0.19, 0.19), (-0.25, -0.25), (0.19, -0.25)), key=lambda p: -frame.world(p[0], 0, p[1])[2]
    )
    drawn = "".join(box(frame, (u, u + 0.065), (0, 0.45), (w, w + 0.065), material, edge=0) for u, w in legs)
    back = ""
    for u in sorted((-0.25, 0.185), key=lambda u: -frame.world(u, 0, 0.2)[2]):
        back += box(frame, (u, u + 0.065), (0.45, 1.0), (0.19, 0.25), material)
    for v in (0.6, 0.78):
        back += box(frame, (-0.2, 0.2), (v, v + 0.1), (0.2, 0.24), material)
    back += box(frame, (-0.28, 0.28), (0.94, 1.06), (0.18, 0.26), material)
    plate = box(frame, (-0.28, 0.28), (0.43, 0.5), (-0.28, 0.28), material) + box(
        frame, (-0.24, 0.24), (0.5, 0.56), (-0.24, 0.18), seat
    )
    return drawn + (back + plate if frame.world(0, 0, 0.2)[2] > frame.world(0, 0, -0.2)[2] else plate + back)


def chair_shadow(frame):
    return cast(frame, (-0.26, 0.26, 0, 0.5, -0.26, 0.26), (-0.26, 0.26, 0.5, 1.05, 0.18, 0.25), opacity=0.32)


def cloth(frame, v, radius, colours, drop=0.24):
    """A round cloth that hangs over the edge in folds, with stripes."""
    top, hem = [], []
    for i in range(33):
        angle, wave = math.pi * i / 32, 0.045 * math.sin(i * 1.57)
        top.append(frame(-math.cos(angle) * radius, v, -math.sin(angle) * radius))
        hem.append(
            frame(
                -math.cos(angle) * (radius + 0.05 + wave * 0.5),
                v - drop + wave,
                -math.sin(angle) * (radius + 0.05 + wave * 0.5),
            )
        )
    drawn = polygon(top + hem[::-1], across("#fff1e4", "#ffffff", "#ecdcea", "#bfa6cc"), "#a58ab0", 1.6)
    for i in range(1, 32, 4):
        drawn += polygon([top[i - 1], top[i + 1], hem[i + 1], hem[i - 1]], colours[1], opacity=0.92)
    drawn += path(flat(frame.top(v), oval(0, 0, radius)), down("#fffefa", "#f6e9ee"), "#d8c0d0", 1.6)
    return drawn + path(flat(frame.top(v), oval(0, 0, radius * 0.83)), "none", colours[1], 5, opacity=0.9)


def pot_of_tea(frame, u, w, v, material):
    """With spout, handle and lid."""
    x, y = frame(u, v + 0.13, w)
    k = frame.scale(0, 0, w)
    spout = f"M{x + k * 0.12:.1f} {y + 6:.1f}q{k * 0.15:.1f} 0 {k * 0.19:.1f} {-k * 0.15:.1f}"
    handle = (
        f"M{x - k * 0.13:.1f} {y - 6:.1f}q{-k * 0.17:.1f} -4 {-k * 0.14:.1f} {k * 0.09:.1f}"
        f"q4 {k * 0.08:.1f} {k * 0.14:.1f} {k * 0.05:.1f}"
    )
    drawn = (
        path(spout, "none", material[0], 15)
        + path(spout, "none", material[1], 10)
        + path(handle, "none", material[0], 9)
        + path(handle, "none", material[1], 5)
    )
    drawn += turned(
        frame, u, w, [(0.09, v), (0.16, v + 0.07), (0.165, v + 0.15), (0.1, v + 0.24), (0.03, v + 0.27)], material
    )
    return drawn + ellipse(x, y - k * 0.15, 6, 6, "#ffca2c", "#b8620c", 2)


def cup(frame, u, w, v, material=WHITE):
    x, y, rx, ry = frame.ring(u, v + 0.005, w, 0.13)
    return (
        ellipse(x + 3, y + 4, rx, ry, SHADOW_COLOUR, opacity=0.25)
        + ellipse(x, y, rx, ry, "#ffffff", "#b3a2c8", 1.8)
        + turned(frame, u, w, [(0.045, v + 0.01), (0.075, v + 0.1)], material, "#b8683c")
    )


def posy(frame, u, w, v, vase, flowers, seed=9):
    random = Random(seed)
    x, y = frame(u, v + 0.32, w)
    return (
        turned(frame, u, w, [(0.07, v), (0.095, v + 0.1), (0.055, v + 0.2), (0.07, v + 0.24)], vase)
        + ball(random, x, y + 6, 33, 22, GREEN, 13)
        + "".join(
            blossom(random, x + dx, y + dy, 13, flowers[i % len(flowers)])
            for i, (dx, dy) in enumerate(((-24, 0), (0, -17), (24, -2), (-8, 4), (12, 8)))
        )
    )


def cat(u, w, size=1.0):
    """Asleep in the last patch of sun."""
    fur, line = ("#b8562a", "#f8a050", "#ffd6a4"), "#5c2418"
    body = path("M-84 -6C-92 -58 -30 -80 20 -72C74 -64 92 -30 82 -4C74 16 -70 18 -84 -6z", down(fur[2], fur[1], fur[0]))
    body += path(
        "M-6 -70q8 18 2 30M18 -70q10 16 6 32M42 -64q12 14 10 30M64 -50q8 12 6 24", "none", fur[0], 7, opacity=0.8
    )
    body += (
        path("M80 -14C96 12 30 22 -22 14", "none", fur[0], 21)
        + path("M80 -14C96 12 30 22 -22 14", "none", fur[1], 17)
        + path("M-22 14h-3", "none", "#fff4e6", 17)
    )
    body += path(
        "M-104 -34L-102 -70L-78 -56Q-62 -60 -48 -55L-24 -68L-24 -32C-22 -6 -44 4 -64 4C-88 4 -106 -10 -104 -34z",
        down(fur[2], fur[1], mix(fur[1], fur[0], 0.5)),
        fur[0],
        2,
    )
    body += path("M-97 -60l2 14l10 -6zM-31 -59l-2 14l-10 -7z", "#ff9aa0") + path(
        "M-70 -56v12M-60 -56v10M-80 -53v9", "none", fur[0], 5
    )
    body += (
        ellipse(-64, -12, 19, 12, "#fff4e6")
        + path("M-92 -24q8 7 15 0M-52 -24q8 7 15 0", "none", line, 3.6)
        + path("M-68 -18h8l-4 5z", "#d8506a")
        + path("M-64 -13q-5 6 -9 2M-64 -13q5 6 9 2", "none", line, 2.4)
    )
    shadow = ellipse(14, 6, 96, 20, SHADOW_COLOUR, opacity=0.45, blur=4)
    return group(shadow + inked(body, line, 3.4, 0.3), at=TABLE(u, 0, w), scale=size * TABLE.scale(0, 0, w) / 260)


def tea_table():
    """Red chairs around a round table, laid for tea."""
    frame = TABLE
    back, left, right = frame.at(0.2, 1.05, 8), frame.at(-1.18, 0.1, -72), frame.at(1.15, -0.15, 88)
    foot = turned(frame, 0, 0, [(0.3, 0), (0.28, 0.05), (0.09, 0.12), (0.07, 0.4), (0.1, 0.62), (0.3, 0.7)], IRON)
    top = cloth(frame, 0.77, 0.78, RED)
    food = (
        pot_of_tea(frame, -0.42, -0.12, 0.78, TEAL)
        + posy(frame, 0.1, 0.36, 0.78, BLUE, ("#ffca2c", "#ff7ab8", "#fff2f6"))
        + cup(frame, 0.42, 0.1, 0.78)
        + cup(frame, 0.18, -0.4, 0.78)
    )
    shadow = (
        chair_shadow(back)
        + chair_shadow(left)
        + chair_shadow(right)
        + cast(frame, (-0.55, 0.55, 0.6, 0.78, -0.6, 0.6), opacity=0.4)
        + contact(frame, 0, 0, 0.33)
    )
    return (
        shadow
        + inked(chair(back, RED, CREAM), "#5c1230")
        + inked(chair(left, RED, CREAM) + foot + top + food, "#5c1230")
        + inked(chair(right, RED, CREAM), "#5c1230")
        + cat(-1.1, -1.45)
    )


def parasol():
    """Lying in the sun: two deck chairs, and a parasol that leaves the window free."""
    frame, rim_height = TABLE, 1.42

    def lounger(at):
        stripes, drawn = (BLUE[1], "#fffaf0"), ""
        profile = ((-0.95, 0.3), (0.1, 0.36), (0.75, 0.98))
        for (w0, v0), (w1, v1) in zip(profile, profile[1:]):
            count = 7
            for i in range(count):
                a, b = -0.33 + i * 0.66 / count, -0.33 + (i + 1) * 0.66 / count
                drawn += polygon(
                    [at(a, v0, w0), at(b, v0, w0), at(b, v1, w1), at(a, v1, w1)],
                    down(lit(stripes[i % 2], -0.02 if v1 > 0.5 else 0.12), lit(stripes[i % 2], 0.1)),
                )
        for u in (-0.38, 0.38):
            line = [at(u, v, w) for w, v in profile]
            drawn += rod(line, WOOD, 7.5)
        legs = "".join(rod([at(u, 0.32, w), at(u, 0, w + 0.05)], WOOD, 6) for u in (-0.36, 0.36) for w in (0.35, -0.75))
        return legs + drawn + cushion(at, 0, 0.92, 0.62, YELLOW, 0.17)

    left, right = frame.at(-0.85, 0.1, 14), frame.at(0.85, -0.1, -10)
    shadow = "".join(
        cast(each, (-0.38, 0.38, 0, 0.36, -0.95, 0.3), (-0.38, 0.38, 0.3, 0.9, 0.3, 0.75), opacity=0.34)
        for each in (left, right)
    )
    x, y, rx, ry = frame.ring(1.9, 0, 0.5, 1.1)
    shadow += ellipse(x, y, rx, ry, SHADOW_COLOUR, opacity=0.3, blur=2)
    pole = turned(frame, 0.35, 0.75, [(0.3, 0), (0.3, 0.08), (0.05, 0.12), (0.035, 0.8), (0.035, 1.5)], WHITE)
    shade, count, middle = "", 12, frame(0.35, rim_height + 0.46, 0.75)
    rim = [
        frame(
            0.35 + math.cos(math.tau * i / count + 0.2) * 1.1,
            rim_height,
            0.75 + math.sin(math.tau * i / count + 0.2) * 1.05,
        )
        for i in range(count + 1)
    ]
    order = sorted(range(count), key=lambda i: rim[i][1] + rim[i + 1][1])
    for i in order:
        (ax, ay), (bx, by) = rim[i], rim[i + 1]
        colour = (RED[1], "#fffaf0")[i % 2]
        side = ((ax + bx) / 2 - middle[0]) / 200
        colour = lit(colour, 0.12 - 0.22 * side)
        shade += path(
            f"M{middle[0]:.1f} {middle[1]:.1f}"
            f"Q{(middle[0] + ax) / 2:.1f} {(middle[1] + ay) / 2 - 16:.1f} {ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}"
            f"Q{(middle[0] + bx) / 2:.1f} {(middle[1] + by) / 2 - 16:.1f} {middle[0]:.1f} {middle[1]:.1f}z",
            colour,
            lit(colour, -0.14),
            1.4,
        )
        if ay + by > 2 * frame(0, rim_height, 0.75)[1] - 6:
            shade += path(
                f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}v16q{(ax - bx) / 2:.1f} 12 {ax - bx:.1f} 0z", lit(colour, -0.16)
            )
    shade += ellipse(middle[0], middle[1] - 8, 8, 11, YELLOW[1], YELLOW[0], 2)
    stool = slab(
        frame,
        [(math.cos(a) * 0.26, -0.35 + math.sin(a) * 0.26) for a in (math.tau * i / 20 for i in range(20))],
        (0.36, 0.42),
        WOOD,
    )
    table = (
        turned(frame, 0, -0.35, [(0.18, 0), (0.08, 0.1), (0.08, 0.37)], WOOD)
        + stool
        + turned(frame, 0, -0.35, [(0.05, 0.42), (0.075, 0.64)], ("#e8862a", "#ffc24a", "#fff0a0"), "#ff9a3a")
    )
    glass = frame(0.03, 0.64, -0.35)
    table += polyline([(glass[0], glass[1]), (glass[0] + 13, glass[1] - 24)], "#ee4b45", 4) + ellipse(
        glass[0] - 10, glass[1], 9, 9, "#ffd24a", "#e88a1c", 2.4
    )
    return (
        shadow
        + inked(pole, "#3b3268")
        + inked(lounger(left) + lounger(right), "#4a2430")
        + inked(table, "#4a2430")
        + inked(shade, "#5c1230")
        + cat(0.0, -1.5)
    )


def sofa_corner():
    """Low and soft: a sofa round the corner, turquoise cushions, a lantern on the table."""
    frame = TABLE.at(0.12, 0, -6)
    wicker = ("#7a4a38", "#c48c5e", "#f0c698")
    shadow = cast(frame, (-1.5, 1.35, 0, 0.75, 0.55, 1.1), (0.8, 1.4, 0, 0.75, -0.9, 0.6), opacity=0.38) + cast(
        frame, (-0.75, 0.25, 0, 0.34, -0.65, 0.05), opacity=0.36
    )

    def seat(u, w, back):
        drawn = box(frame, u, (0.06, 0.3), w, wicker) + box(
            frame, (u[0] + 0.03, u[1] - 0.03), (0.3, 0.46), (w[0] + 0.03, w[1] - 0.03), WHITE
        )
        return drawn if back is None else box(frame, *back, wicker) + drawn

    body = seat((-1.5, 0.8), (0.5, 1.0), ((-1.5, 1.4), (0, 0.78), (1.0, 1.12)))
    body += box(frame, (-1.62, -1.48), (0, 0.6), (0.5, 1.12), wicker)
    body += (
        cushion(frame, -1.2, 0.62, 0.9, TEAL, 0.21)
        + cushion(frame, -0.75, 0.62, 0.92, ORANGE, 0.19)
        + cushion(frame, 0.15, 0.62, 0.92, TEAL, 0.21)
    )
    body += box(frame, (1.3, 1.42), (0, 0.78), (-0.85, 1.12), wicker) + seat((0.8, 1.3), (-0.85, 1.0), None)
    body += cushion(frame, 1.08, 0.62, 0.75, PINK, 0.2)
    body += path(
        "M{:.1f} {:.1f}L{:.1f} {:.1f}L{:.1f} {:.1f}L{:.1f} {:.1f}L{:.1f} {:.1f}L{:.1f} {:.1f}z".format(
            *frame(0.84, 0.465, -0.2),
            *frame(1.26, 0.465, -0.2),
            *frame(1.26, 0.465, -0.83),
            *frame(1.26, 0.2, -0.86),
            *frame(0.84, 0.2, -0.86),
            *frame(0.84, 0.465, -0.83),
        ),
        down(TEAL[2], TEAL[1]),
        TEAL[0],
        2,
    )
    low = box(frame, (-0.7, -0.6), (0, 0.28), (-0.6, -0.5), wicker, edge=0) + box(
        frame, (0.1, 0.2), (0, 0.28), (-0.6, -0.5), wicker, edge=0
    )
    low += box(frame, (-0.75, 0.25), (0.28, 0.36), (-0.65, 0.05), wicker)
    x, y = frame(-0.45, 0.36, -0.3)
    low += group(
        path("M-17 0V-34H17V0z", down("#fffbd8", "#ffcf5a"), IRON[0], 4)
        + path("M-22 -34L0 -52L22 -34z", IRON[1], IRON[0], 3)
        + path("M0 -52v-8", "none", IRON[0], 4),
        at=(x, y),
    )
    low += turned(frame, 0.0, -0.3, [(0.1, 0.37), (0.2, 0.44), (0.22, 0.48)], BLUE, "#132f85")
    fruit = frame(0.0, 0.5, -0.3)
    low += "".join(
        ellipse(fruit[0] + dx, fruit[1] + dy, 12, 12, down(c[2], c[1]), c[0], 2)
        for dx, dy, c in ((-15, -2, RED), (13, -3, YELLOW), (-1, -11, ORANGE))
    )
    return shadow + inked(body, "#43243a") + inked(low, "#43243a") + cat(-0.8, -1.4)


def crate():
    """A crate for a table, a chair that lost a leg."""
    random = Random(5)
    frame = TABLE.at(-0.35, 0, -20)
    fallen = TABLE.at(0.95, -0.1, 0)
    box_shadow = cast(frame, (-0.45, 0.45, 0, 0.62, -0.4, 0.4), opacity=0.38)
    body = box(frame, (-0.45, 0.45), (0, 0.62), (-0.4, 0.4), OLD_WOOD)
    for v in (0.2, 0.41):
        body += polyline([frame(-0.45, v, 0.4), frame(-0.45, v, -0.405), frame(0.45, v, -0.405)], OLD_WOOD[0], 4)
    body += polyline([frame(-0.4, 0.07, -0.41), frame(0.4, 0.56, -0.41)], OLD_WOOD[0], 18) + polyline(
        [frame(-0.4, 0.07, -0.41), frame(0.4, 0.56, -0.41)], OLD_WOOD[2], 11
    )
    body += polygon(
        [frame(-0.34, 0.62, -0.3), frame(0.34, 0.62, -0.3), frame(0.34, 0.62, 0.3), frame(-0.34, 0.62, 0.3)], "#3f343a"
    )
    body += turned(
        frame, 0.02, 0.0, [(0.09, 0.56), (0.13, 0.78), (0.14, 0.82)], ("#8a5448", "#bd7e68", "#dca890"), "#4a3230"
    )
    x, y = frame(0.02, 0.82, 0)
    body += path(
        f"M{x:.0f} {y:.0f}q-4 -40 -26 -52M{x:.0f} {y:.0f}q6 -30 26 -34M{x:.0f} {y:.0f}q0 -34 6 -62",
        "none",
        "#7d6a4a",
        4,
    ) + path(
        f"M{x - 26:.0f} {y - 52:.0f}q-14 4 -16 18q16 0 16 -18zM{x + 26:.0f} {y - 34:.0f}q14 2 16 18q-16 0 -16 -18z",
        "#a8744a",
    )
    x, y = fallen(0, 0)
    grey_red = ("#6e4248", "#a8706c", "#d0a498")
    chair_ = group(
        "".join(
            path(d, "none", grey_red[0], 17)
            + path(d, "none", grey_red[1], 12)
            + path(d, "none", grey_red[2], 2.4, opacity=0.7, transform="translate(-2 -3)")
            for d in (
                "M-96 -8L-4 -66",
                "M-58 12L42 -46",
                "M-96 -8L-58 12",
                "M-72 -23L-32 -3",
                "M-4 -66L42 -46",
                "M-4 -66L30 -140",
                "M42 -46L84 -112",
                "M42 -46L96 -20",
            )
        )
        + path("M-10 -70L44 -44L34 -30L-20 -56z", down(grey_red[2], grey_red[1]), grey_red[0], 2),
        at=(x, y),
    )
    weeds = "".join(
        tuft(random, *TABLE(u, 0, w), h, DRY_GRASS, 9)
        for u, w, h in ((-0.95, -0.4, 58), (0.3, -0.35, 42), (1.75, 0.1, 64), (1.5, -0.3, 36))
    )
    return (
        box_shadow
        + inked(body, "#38262e", 2.4, 0.25)
        + ellipse(x + 20, y + 6, 120, 16, SHADOW_COLOUR, opacity=0.4, blur=3)
        + inked(chair_, "#38262e", 2.4, 0.25)
        + weeds
    )
