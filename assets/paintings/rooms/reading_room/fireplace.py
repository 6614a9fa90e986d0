"""The heart of the room."""

import math
from random import Random

from kit.colour import BLUE, BRASS, CREAM, DARK_WOOD, IRON, OAK, RED, WHITE, YELLOW, lit
from kit.curves import curve, limb
from kit.joinery import planks, vaulted
from kit.solids import box, cushion, slab, stands, turned
from kit.space import flat, oval, rounded
from kit.svg import clipped, disc, down, ellipse, group, inked, path, polygon, polyline, radial
from kit.wares import cobweb, jar
from rooms.reading_room.light import flame, glow
from rooms.reading_room.places import FIREPLACE

WIDE, DEEP = 1.8, 0.42  # it stands in the middle, before the wall
FRONT = FIREPLACE.front(-DEEP)


def arch(half, foot, spring, rise):
    """An opening around the middle."""
    return (
        f"M{-half} {foot}L{-half} {spring}"
        f"C{-half} {spring + rise * 1.3} {half} {spring + rise * 1.3} {half} {spring}L{half} {foot}Z"
    )


def tongues(x, y, size):
    """Flames, each bent its own way: the red ones behind, the white ones in the heart."""
    drawn = ""
    for colour, flames in (
        ("#e8401c", ((-78, 74, 8), (-40, 118, -10), (4, 138, 12), (44, 112, -8), (80, 82, -10))),
        ("#ff7a1e", ((-62, 68, -8), (-22, 108, 12), (22, 112, -12), (62, 78, 8))),
        ("#ffb62e", ((-44, 64, 8), (-6, 92, -10), (34, 72, 10))),
        ("#fff3b0", ((-20, 46, -6), (12, 56, 7))),
    ):
        for dx, high, bend in flames:
            spots = [
                (x + (dx + bend * k) * size, y - high * way * size)
                for way, k in ((0, 0), (0.4, 1), (0.7, -0.5), (1, 1))
            ]
            drawn += path(limb(spots, [r * size * (0.7 + high / 300) for r in (21, 24, 12, 0.5)]), colour)
    sparks = ((-52, 118), (-14, 142), (30, 134), (66, 104), (14, 152))
    return drawn + path("".join(disc(x + dx * size, y - dy * size, 2.6) for dx, dy in sparks), "#ffe07a")


def fire(shape, size=1.0, v=0.12):
    """Logs and flames inside an opening."""
    x, y = FRONT(0, v)
    outline = flat(FRONT, shape)
    body = path(outline, down("#2a0e20", "#6a1c24", "#e0642a"))
    body += ellipse(
        x, y - 30 * size, 170 * size, 120 * size, radial((0, "#ffe07a", 0.9), (0.5, "#ff9a3a", 0.5), (1, "#ff7a2a", 0))
    )
    body += tongues(x, y, size)
    for a, b, dy in ((-84, 70, 0), (-66, 86, -14), (-40, 50, -26)):
        log = [(x + a * size, y + dy * size), (x + b * size, y + (dy - 4) * size)]
        body += (
            polyline(log, "#3c1a20", 26 * size)
            + polyline(log, "#8a4a34", 19 * size)
            + polyline([(p, q - 5 * size) for p, q in log], "#ffb060", 3.4 * size)
        )
        body += ellipse(*log[1], 9 * size, 10 * size, "#f0b070", "#5a2c24", 2)
    return clipped(body, outline)


def warmth():
    """What the fire adds to the wall and the floor before it."""
    far, near = FIREPLACE(0, 0, -0.9), FIREPLACE(0, 0, -2.4)
    return (
        glow(*near, 600, 0.44, "#ff8a34", 0.42)
        + glow(*far, 430, 0.62, "#ff9a3c", 0.36)
        + glow(*FIREPLACE(0, 0.7), 420, 0.3, "#ffa04a")
    )


def candle(place, height=0.2):
    x, y = place(0, height + 0.1)
    return (
        turned(place, 0, 0, [(0.06, 0), (0.065, 0.02), (0.02, 0.05), (0.03, 0.1)], BRASS)
        + turned(place, 0, 0, [(0.022, 0.1), (0.022, height + 0.1)], WHITE)
        + flame(x, y - 2, 0.8)
    )


def marble():
    """White, with a golden mirror, and a clock between candles."""
    stone = ("#a49ac0", "#f0eaf0", "#ffffff")
    half = WIDE / 2
    drawn = box(FIREPLACE, (-half - 0.08, half + 0.08), (0, 0.07), (-DEEP - 0.42, 0), stone)
    drawn += box(FIREPLACE, (-half, half), (0.07, 1.14), (-DEEP, 0), stone)
    opening = arch(0.56, 0.07, 0.62, 0.26)
    drawn += path(flat(FRONT, arch(0.66, 0.07, 0.64, 0.33)), down("#ffffff", "#d4cce0"), stone[0], 2)
    for side in (-1, 1):
        u = side * (half - 0.13)
        drawn += box(FIREPLACE, (u - 0.13, u + 0.13), (0.07, 0.2), (-DEEP - 0.08, -DEEP), stone) + box(
            FIREPLACE, (u - 0.1, u + 0.1), (0.2, 0.98), (-DEEP - 0.05, -DEEP), stone
        )
        drawn += path(
            flat(FIREPLACE.front(-DEEP - 0.05), "".join(f"M{u + k} 0.26L{u + k} 0.92" for k in (-0.05, 0, 0.05))),
            "none",
            stone[0],
            2.6,
            opacity=0.8,
        )
        drawn += box(FIREPLACE, (u - 0.13, u + 0.13), (0.98, 1.1), (-DEEP - 0.08, -DEEP), stone)
    x, y = FRONT(0, 0.99)
    drawn += path(f"M{x - 66:.1f} {y:.1f}q33 26 66 4q33 22 66 -4", "none", BRASS[1], 6) + ellipse(
        x, y + 3, 11, 11, BRASS[1], BRASS[0], 2
    )
    hearth = fire(opening) + path(flat(FRONT, opening), "none", "#3a2440", 4)
    rail = polyline([FIREPLACE(-0.5, 0.2, -DEEP - 0.1), FIREPLACE(0.5, 0.2, -DEEP - 0.1)], BRASS[0], 8) + polyline(
        [FIREPLACE(-0.5, 0.2, -DEEP - 0.1), FIREPLACE(0.5, 0.2, -DEEP - 0.1)], BRASS[1], 5
    )
    rail += "".join(
        polyline([FIREPLACE(u, 0.07, -DEEP - 0.1), FIREPLACE(u, 0.26, -DEEP - 0.1)], colour, width)
        for u in (-0.5, -0.17, 0.17, 0.5)
        for colour, width in ((BRASS[0], 7), (BRASS[1], 4))
    )
    shelf = box(FIREPLACE, (-half - 0.14, half + 0.14), (1.14, 1.24), (-DEEP - 0.14, 0), stone)
    mirror = path(
        flat(FIREPLACE.front(-0.04), oval(0, 1.86, 0.5, 0.54)), down(BRASS[2], BRASS[1], BRASS[0]), BRASS[0], 2
    )
    glass = flat(FIREPLACE.front(-0.04), oval(0, 1.86, 0.41, 0.45))
    x, y = FIREPLACE(0, 1.86)
    mirror += path(glass, down("#5a8cb4", "#c8b4c8", "#ffd8a0")) + clipped(
        path(
            f"M{x - 90:.1f} {y + 60:.1f}l110 -170M{x - 50:.1f} {y + 90:.1f}l110 -170",
            "none",
            "#ffffff",
            14,
            opacity=0.4,
        ),
        glass,
    )
    mirror += ellipse(*FIREPLACE(0, 2.42), 13, 13, "#ee4b45", BRASS[0], 3)
    top = FIREPLACE.at(0, -0.3, v=1.24)
    clock = vaulted(
        top.at(0, 0.1),
        [(-0.17, 0.2), (-0.14, 0.3), (-0.07, 0.36), (0.07, 0.36), (0.14, 0.3), (0.17, 0.2)],
        0,
        0.18,
        DARK_WOOD,
    )
    x, y = top(0, 0.2, -0.08)
    clock += ellipse(x, y, 24, 24, "#fffaf0", BRASS[1], 4) + path(
        f"M{x:.1f} {y:.1f}v-16M{x:.1f} {y:.1f}l11 5", "none", "#2c2038", 3
    )
    things = clock + "".join(
        candle(top.at(u, 0), h) for u, h in ((-0.78, 0.24), (-0.6, 0.16), (0.6, 0.16), (0.78, 0.24))
    )
    return (
        warmth()
        + stands(FIREPLACE, (-half, half), (-DEEP, 0), 0.3)
        + inked(mirror, "#4a2a10", 2.4, 0.5)
        + inked(drawn + hearth + rail + shelf + things, "#34264e", 2.6, 0.4)
    )


def tiled():
    """A tall stove of green tiles, with a bench for cold backs."""
    green = ("#0c4c54", "#2a9a86", "#9ceccc")
    bench = box(FIREPLACE, (-1.05, 1.05), (0, 0.42), (-0.78, 0), green, 0) + box(
        FIREPLACE, (-1.09, 1.09), (0.42, 0.5), (-0.84, 0), OAK
    )

    def tiles(half, v0, v1, w, columns, rows, seed):
        random, face, drawn = Random(seed), FIREPLACE.front(w), ""
        wide, high = 2 * half / columns, (v1 - v0) / rows
        for i in range(columns):
            for j in range(rows):
                u, v = -half + i * wide, v0 + j * high
                shown = lit("#38ae96", random.uniform(-0.1, 0.14))
                drawn += path(
                    flat(face, rounded(u + 0.008, v + 0.008, wide - 0.016, high - 0.016, 0.02)),
                    down(lit(shown, 0.25), shown),
                )
                drawn += path(
                    flat(face, oval(u + wide / 2, v + high / 2, wide * 0.2)), lit(shown, 0.4), lit(shown, -0.25), 1.4
                )
        return drawn

    drawn = bench + tiles(1.05, 0.02, 0.42, -0.78, 8, 1, 1)
    drawn += box(FIREPLACE, (-0.72, 0.72), (0.5, 1.62), (-0.62, 0), green, 0) + tiles(0.72, 0.52, 1.6, -0.62, 6, 4, 2)
    drawn += box(FIREPLACE, (-0.78, 0.78), (1.62, 1.72), (-0.68, 0), CREAM)
    drawn += box(FIREPLACE, (-0.54, 0.54), (1.72, 2.4), (-0.5, 0), green, 0) + tiles(0.54, 1.74, 2.4, -0.5, 4, 3, 3)
    drawn += box(FIREPLACE, (-0.6, 0.6), (2.4, 2.5), (-0.56, 0), CREAM)
    x, y = FIREPLACE(0, 2.5, -0.4)
    drawn += path(
        f"M{x - 92:.1f} {y:.1f}q8 -40 46 -30q46 -44 92 0q38 -10 46 30z", down(CREAM[2], CREAM[1], CREAM[0]), CREAM[0], 2
    )
    face = FIREPLACE.front(-0.64)
    x, y = face(0, 0.84)
    door = path("M-62 52V-10Q-62 -58 0 -58Q62 -58 62 -10V52z", IRON[0], BRASS[1], 6) + path(
        "M-44 40V-8Q-44 -40 0 -40Q44 -40 44 -8V40z",
        radial("#fff6b0", (0.5, "#ffa83a"), (1, "#d8401e"), middle=(0.5, 0.8), radius=0.8),
    )
    door += path("M-26 40q-8 -34 14 -54q6 18 14 14q2 -18 12 -28q24 38 12 68z", "#fff4b4", opacity=0.9) + path(
        "M-15 -40V40M15 -40V40", "none", IRON[0], 5
    )
    drawn += group(door, at=(x, y))
    pillows = cushion(FIREPLACE, -0.88, 0.65, -0.5, YELLOW, 0.16) + cushion(FIREPLACE, 0.88, 0.65, -0.5, RED, 0.16)
    return warmth() + stands(FIREPLACE, (-1.05, 1.05), (-0.78, 0), 0.3) + inked(drawn + pillows, "#0a3040", 2.6, 0.4)


def boulders():
    """Big stones from the river, a beam from an old ship, and a kettle."""
    random = Random(8)
    stone = ("#5c5878", "#a49cac", "#dcd2d4")
    outline = [(-0.98, 0), (-0.98, 1.16), (-0.62, 1.6), (-0.54, 3.7), (0.54, 3.7), (0.62, 1.6), (0.98, 1.16), (0.98, 0)]
    shape = "M" + "L".join(f"{u} {v}" for u, v in outline) + "Z"
    side = polygon([FIREPLACE(0.98, v, w) for v, w in ((0, -DEEP), (1.16, -DEEP), (1.16, 0), (0, 0))], stone[0])
    drawn = path(flat(FRONT, shape), "#6a6078")
    rocks, v = "", 0.0
    while v < 3.6:
        high, u = random.uniform(0.17, 0.25), -1.05 - random.uniform(0, 0.15)
        while u < 1.05:
            wide = random.uniform(0.2, 0.4)
            x, y = FRONT(u + wide / 2, v + high / 2)
            a, b = wide * 102, high * 102
            shown = lit(
                random.choice(("#b0a6b0", "#a098ac", "#c2b4ae", "#9890a6", "#b8a49c")), random.uniform(-0.06, 0.06)
            )
            points = [
                (
                    x + math.cos(k / 8 * math.tau) * a * random.uniform(0.84, 1.02),
                    y + math.sin(k / 8 * math.tau) * b * random.uniform(0.84, 1.02),
                )
                for k in range(8)
            ]
            rocks += path(curve(points), down(lit(shown, 0.3), shown, lit(shown, -0.3)), "#4c4464", 1.8)
            u += wide
        v += high
    drawn += clipped(rocks, flat(FRONT, shape))
    opening = arch(0.54, 0.05, 0.5, 0.3)
    hearth = path(flat(FRONT, opening), "none", "#40344c", 16) + fire(opening)
    x, y = FRONT(0, 0.62)
    hearth += path(f"M{x:.1f} {y - 60:.1f}V{y - 18:.1f}", "none", IRON[0], 4) + path(
        f"M{x - 34:.1f} {y - 4:.1f}q34 -34 68 0q4 46 -34 46t-34 -46z", down(IRON[2], IRON[1], IRON[0]), IRON[0], 2
    )
    beam = box(FIREPLACE, (-1.08, 1.08), (1.14, 1.32), (-DEEP - 0.16, 0), DARK_WOOD) + planks(
        FIREPLACE.front(-DEEP - 0.16), (-1.08, 1.08), (1.14, 1.32), 2, "#8c5440", False, 4
    )
    top = FIREPLACE.at(0, -DEEP - 0.02, v=1.32)
    ship = path("M-46 0Q-40 18 -22 18H24Q40 18 48 -4z", "#b85a3c", "#4a2030", 2) + path(
        "M0 0V-74M-22 0V-52", "none", "#6a3c34", 3.6
    )
    ship += path("M4 -70Q44 -44 40 -8H4zM-18 -50Q-2 -30 -4 -8H-18z", "#fff6e4", "#a08c90", 1.6)
    things = (
        group(ship, at=top(0.02, 0.12))
        + candle(top.at(-0.8, 0), 0.2)
        + candle(top.at(-0.62, 0), 0.12)
        + jar(top.at(0.66, 0), 0.08, 0.18, BLUE)
        + jar(top.at(0.86, 0), 0.07, 0.13, YELLOW)
    )
    slab_ = slab(FIREPLACE, [(-1.2, -0.9), (1.2, -0.9), (1.1, 0), (-1.1, 0)], (0, 0.05), stone)
    return (
        warmth()
        + stands(FIREPLACE, (-1.1, 1.1), (-0.9, 0), 0.1)
        + inked(slab_ + side + drawn + hearth + beam + things, "#2c2444", 2.6, 0.4)
    )


def cold():
    """Boarded up. Only a bird has used the chimney."""
    stone = ("#4c4862", "#8e8a98", "#b8b2b8")
    half = WIDE / 2
    drawn = box(FIREPLACE, (-half, half), (0, 1.14), (-DEEP, 0), stone)
    opening = arch(0.56, 0.0, 0.62, 0.26)
    inside = path(flat(FRONT, opening), down("#141024", "#2c2438"))
    x, y = FRONT(0.06, 0.02)
    inside += path(f"M{x - 70:.1f} {y:.1f}q30 -34 70 -26t70 26z", "#4a4456")
    for i in range(9):
        inside += polyline([(x - 50 + i * 9, y - 8 - i % 3 * 4), (x - 26 + i * 9, y - 22 + i % 4 * 5)], "#8a745c", 4)
    planks_ = ""
    for a, b, c, d in ((-0.7, 0.56, 0.68, 0.7), (-0.66, 0.86, 0.7, 0.48)):
        planks_ += path(
            flat(FIREPLACE.front(-DEEP - 0.04), f"M{a} {b}L{c} {d}L{c} {d + 0.14}L{a} {b + 0.14}Z"),
            down("#a48468", "#75584c"),
            "#332a44",
            1.6,
        )
        planks_ += "".join(ellipse(*FRONT(u, v + 0.07), 3.2, 3.2, "#2c2438") for u, v in ((a + 0.06, b), (c - 0.06, d)))
    drawn += clipped(inside, flat(FRONT, opening)) + path(flat(FRONT, opening), "none", "#3a3450", 5) + planks_
    shelf = box(FIREPLACE, (-half - 0.12, half + 0.12), (1.14, 1.23), (-DEEP - 0.12, 0), stone)
    shelf = f'<g transform="rotate(2.4 {x:.0f} {y:.0f})">{shelf}</g>'
    cracks = "M-0.8 0.1L-0.74 0.36L-0.82 0.52L-0.72 0.8M0.7 1.1L0.78 0.9L0.7 0.74L0.82 0.5"
    drawn += path(flat(FRONT, cracks), "none", "#3a3450", 3)
    soot = path(
        flat(FIREPLACE.front(), "M-0.6 1.2C-0.5 1.8 -0.7 2.4 -0.3 3L0.3 3C0.8 2.4 0.5 1.8 0.6 1.2Z"),
        "#14102c",
        opacity=0.4,
        blur=16,
    )
    stones = "".join(
        ellipse(*FIREPLACE(u, 0.03, w), r, r * 0.6, stone[1], stone[0], 2)
        for u, w, r in ((0.8, -0.7, 15), (1.0, -0.62, 10), (0.6, -0.86, 9), (-0.9, -0.74, 12))
    )
    return (
        soot
        + stands(FIREPLACE, (-half, half), (-DEEP, 0), 0.3)
        + inked(drawn + shelf + stones, "#242038", 2.4, 0.25)
        + cobweb(*FIREPLACE(-0.9, 1.14, -0.5), 20, 80, 70, 4)
    )
