"""The worktops along both walls, with the sink under the window."""

import math
from random import Random

from kit.colour import BLUE, BRASS, COPPER, GREEN, IRON, RED, TEAL, TERRACOTTA, WHITE, WOOD, YELLOW
from kit.joinery import panel, planks, worktop
from kit.plants import leaf
from kit.solids import box, contact, hoop, slab, stands, turned
from kit.space import flat, rounded
from kit.svg import clipped, down, ellipse, inked, path
from kit.wares import basket, heap, jar, loaf, mug, potted, rim, spoons
from rooms.kitchen.light import WARM, sunny
from rooms.kitchen.places import LEFT, RIGHT, WORKTOP

LAKE = ("#0e4488", "#2484d8", "#86d8ff")
BEGIN = -3.76  # where the left row begins
BESIDE = ((0.62, 1.36), (2.5, 3.5))  # on the right wall, to the left and right of the stove
SINK = (-2.6, -1.76)


def cabinet(frame, u, material, depth=0.6, doors=2, top=0.88, drawers=True, plinth="#2c2848"):
    """Doors under drawers, from u[0] to u[1], on a plinth."""
    u0, u1 = u
    dark = (plinth, plinth, plinth)
    drawn = box(frame, u, (0, 0.09), (0.05 - depth, 0), dark, 0) + box(frame, u, (0.09, top), (-depth, 0), material, 0)
    wide = (u1 - u0 - 0.04) / doors
    for i in range(doors):
        a, b = u0 + 0.03 + i * wide, u0 + 0.01 + (i + 1) * wide
        if drawers:
            drawn += panel(frame, (a, b), (top - 0.22, top - 0.03), -depth, material, ((a + b) / 2, top - 0.125))
        upper = top - 0.25 if drawers else top - 0.03
        drawn += panel(
            frame,
            (a, b),
            (0.12, upper),
            -depth,
            material,
            (b - 0.06 if i % 2 == 0 and doors > 1 else a + 0.06, upper - 0.12),
        )
    return drawn


def shadows():
    return stands(LEFT, (BEGIN, 0), (-0.6, 0), 0.5) + "".join(stands(RIGHT, part, (-0.6, 0), 0.3) for part in BESIDE)


def on(wall, u, w=-0.3):
    """A place on the worktop."""
    return wall.at(u, w, v=WORKTOP)


def tap(u, material=BRASS, height=62):
    """A swan's neck between two knobs."""
    x, y = LEFT(u, WORKTOP + 0.01, -0.1)
    neck = f"M{x:.1f} {y:.1f}v{-height * 0.6:.1f}q0 -26 24 -24q22 2 22 26v7"
    drawn = "".join(path(neck, "none", colour, width) for colour, width in zip(material, (11, 7.6, 2.2)))
    for side in (-0.16, 0.16):
        x, y = LEFT(u + side, WORKTOP + 0.01, -0.1)
        drawn += "".join(
            path(f"M{x:.1f} {y:.1f}v-10", "none", colour, width) for colour, width in zip(material, (10, 6.6, 2))
        )
        drawn += ellipse(x, y - 13, 9.5, 6.4, material[1], material[0], 1.6) + ellipse(
            x - 2, y - 15, 4, 2, "#ffffff", opacity=0.8
        )
    return drawn


def apron_sink(material=WHITE):
    """A deep white one whose front shows."""
    u0, u1 = SINK
    top = LEFT.top(WORKTOP + 0.02)
    drawn = box(LEFT, SINK, (0.6, WORKTOP + 0.02), (-0.72, -0.1), material)
    drawn += path(
        flat(top, rounded(u0 + 0.06, -0.66, u1 - u0 - 0.12, 0.5, 0.07)), down("#8ba0c4", "#dfe8f4"), "#9aa6c8", 2
    )
    drawn += path(flat(top, rounded(u0 + 0.06, -0.3, u1 - u0 - 0.12, 0.14, 0.06)), "#5f78a6", opacity=0.5)
    x, y = LEFT((u0 + u1) / 2, WORKTOP, -0.44)
    return drawn + ellipse(x, y + 2, 9, 5, "#43567e")


def sunlit(body, v=WORKTOP):
    """The worktop under the window, in the sun."""
    return body + sunny(v, flat(LEFT.top(v), rounded(BEGIN, -0.66, -BEGIN, 0.66)), 0.8, WARM)


def fitted():
    """Blue doors, oak, a white sink and brass."""
    random = Random(3)
    drawn = cabinet(LEFT, (SINK[1], -0.6), LAKE) + cabinet(LEFT, SINK, LAKE, drawers=False)
    drawn += cabinet(LEFT, (BEGIN, SINK[0]), LAKE)
    drawn += cabinet(RIGHT, BESIDE[0], LAKE, doors=1) + cabinet(RIGHT, BESIDE[1], LAKE)
    drawn += sunlit(worktop(LEFT, (BEGIN - 0.04, 0), (0.88, WORKTOP), (-0.66, 0)))
    drawn += worktop(RIGHT, (0.66, BESIDE[0][1]), (0.88, WORKTOP), (-0.66, 0), seed=2)
    drawn += worktop(RIGHT, BESIDE[1], (0.88, WORKTOP), (-0.66, 0), seed=3)
    drawn += apron_sink() + tap(-2.18)
    cloth = LEFT.front(-0.68)
    drawn += path(
        flat(cloth, "M-1.62 0.94L-1.36 0.94L-1.37 0.52Q-1.5 0.48 -1.62 0.53Z"),
        down("#ffffff", "#dfe2f2"),
        "#8b8fb8",
        1.4,
    )
    drawn += path(flat(cloth, "M-1.62 0.64L-1.37 0.63M-1.62 0.59L-1.37 0.58"), "none", RED[1], 4)
    carrots = LEFT.at(-4.03, -0.5)
    beside = basket(carrots, 0.25, 0.34) + carrot_tops(random, *carrots(0, 0.36)) + rim(carrots, 0.25, 0.34)
    apples = LEFT.at(-4.1, -1.1)
    beside += basket(apples, 0.23, 0.2) + heap(apples, 0.22, 0.22, ("#ee4b45", "#8fc63c", "#ee4b45"))
    beside += rim(apples, 0.23, 0.2)
    things = potted(on(LEFT, -3.4), 0.1, random, WHITE) + jar(on(LEFT, -1.2, -0.2), 0.08, 0.2, YELLOW)
    things += jar(on(LEFT, -0.98, -0.24), 0.07, 0.14, RED)
    things += potted(on(RIGHT, 0.3), 0.13, random, YELLOW, "#ff7ba8", 1.1)
    things += jar(on(RIGHT, 0.82, -0.22), 0.09, 0.26, RED) + jar(on(RIGHT, 1.04, -0.2), 0.08, 0.19, WHITE)
    things += jar(on(RIGHT, 1.24, -0.22), 0.065, 0.13, GREEN[1:4])
    things += spoons(on(RIGHT, 2.66, -0.16), YELLOW)
    board = on(RIGHT, 3.04, -0.34)
    things += slab(board, [(-0.26, -0.16), (0.26, -0.16), (0.26, 0.16), (-0.26, 0.16)], (0, 0.03), WOOD) + loaf(
        *board(0, 0.09), 0.9
    )
    feet = contact(carrots, 0, 0, 0.24) + contact(apples, 0, 0, 0.22)
    return shadows() + feet + inked(drawn + things + beside, "#152a52", 2.4, 0.4)


def carrot_tops(random, x, y):
    """Carrots that stand in a basket."""
    drawn = "".join(
        path(
            leaf(
                x - 34 + i * 11, y - 14, math.radians(-126 + i * 12 + random.uniform(-6, 6)), random.uniform(44, 62), 15
            ),
            GREEN[1 + i % 3],
        )
        for i in range(7)
    )
    return drawn + "".join(
        path(f"M{x - 42 + i * 18:.1f} {y:.1f}q10 -22 20 0l-4 17h-12z", down("#ffb45a", "#ee6a1e"), "#a8400f", 1.4)
        for i in range(4)
    )


def masonry():
    """Whitewashed and round at every edge, with arches for baskets and a copper basin."""
    random = Random(5)
    wall = ("#a99cb8", "#f3ebe2", "#fffdf6")

    def arch(frame, u0, u1, inside):
        top, middle = 0.7, (u0 + u1) / 2
        shape = (
            f"M{u0} 0.08L{u0} 0.44C{u0} {top - 0.06} {u0 + 0.1} {top} {middle} {top}"
            f"C{u1 - 0.1} {top} {u1} {top - 0.06} {u1} 0.44L{u1} 0.08Z"
        )
        data = flat(frame.front(-0.6), shape)
        return clipped(path(data, down("#4a3450", "#8a6470")) + inside, data) + path(data, "none", "#d9815c", 8)

    def wicker(frame, u, colours=None):
        place = frame.at(u, -0.52, v=0.09)
        return basket(place, 0.19, 0.24) + (heap(place, 0.27, 0.2, colours) + rim(place, 0.19, 0.24) if colours else "")

    drawn = box(LEFT, (BEGIN, 0), (0, 0.86), (-0.6, 0), wall, 0)
    drawn += "".join(box(RIGHT, part, (0, 0.86), (-0.6, 0), wall, 0) for part in BESIDE)
    drawn += arch(LEFT, -3.62, -3.0, wicker(LEFT, -3.31)) + arch(
        LEFT, -2.86, -2.24, wicker(LEFT, -2.55, ("#ff8a2e", "#ffc23c"))
    )
    drawn += arch(LEFT, -2.1, -1.48, wicker(LEFT, -1.79)) + arch(
        LEFT, -1.34, -0.72, wicker(LEFT, -1.03, ("#6fb43c", "#e8452e"))
    )
    drawn += arch(RIGHT, 0.74, 1.26, wicker(RIGHT, 1.0))
    drawn += arch(RIGHT, 2.58, 3.06, "") + arch(RIGHT, 3.12, 3.46, "")
    for i, (u, v) in enumerate(((2.7, 0.15), (2.84, 0.15), (2.97, 0.15), (2.77, 0.27), (2.91, 0.27))):
        x, y = RIGHT(u, v, -0.6)
        drawn += ellipse(x, y, 12, 12, "#f0c080", "#7a4420", 4) + ellipse(x, y, 5, 5, "none", "#c98a4a", 2)
    drawn += sunlit(worktop(LEFT, (BEGIN - 0.04, 0), (0.86, WORKTOP), (-0.67, 0), TERRACOTTA, 2))
    drawn += worktop(RIGHT, (0.67, BESIDE[0][1]), (0.86, WORKTOP), (-0.67, 0), TERRACOTTA, 2)
    drawn += worktop(RIGHT, BESIDE[1], (0.86, WORKTOP), (-0.67, 0), TERRACOTTA, 2)
    joints = "".join(flat(LEFT.top(WORKTOP), f"M{-i * 0.3} -0.67L{-i * 0.3} 0") for i in range(1, 13))
    joints += "".join(flat(RIGHT.top(WORKTOP), f"M{u} -0.67L{u} 0") for u in (0.95, 1.22, 2.78, 3.06, 3.34))
    drawn += path(joints, "none", "#b4583c", 1.6)
    place = LEFT.at(-2.18, -0.36, v=WORKTOP)
    drawn += turned(place, 0, 0, [(0.26, 0), (0.36, 0.05), (0.39, 0.13)], COPPER, inside=down("#8c3a22", "#ffb07c"))
    drawn += tap(-2.18, COPPER, 84)
    things = potted(on(LEFT, -3.42), 0.12, random, TERRACOTTA, size=1.1) + jug(on(LEFT, -1.3), BLUE)
    things += potted(on(RIGHT, 0.34), 0.12, random, TERRACOTTA, "#b48cf4", 1.2)
    things += (
        jug(on(RIGHT, 0.9, -0.26), WHITE) + spoons(on(RIGHT, 2.68, -0.2), TERRACOTTA) + loaf(*on(RIGHT, 3.1)(0, 0.08))
    )
    return shadows() + inked(drawn + things, "#4a2238", 2.4, 0.4)


def jug(place, material, size=1.0):
    x, y = place(0.12 * size, 0.18 * size)
    s = place.scale() * 0.1 * size
    return (
        contact(place, 0, 0, 0.1 * size, 0.4, 3)
        + path(
            f"M{x - 4:.1f} {y - s * 0.5:.1f}"
            f"q{s * 1.1:.1f} {-s * 0.2:.1f} {s * 0.8:.1f} {s * 0.7:.1f}t{-s:.1f} {s * 0.8:.1f}",
            "none",
            material[1],
            s * 0.26,
        )
        + turned(
            place,
            0,
            0,
            [(r * size, v * size) for r, v in ((0.08, 0), (0.12, 0.08), (0.11, 0.18), (0.065, 0.28), (0.08, 0.34))],
            material,
            inside=material[0],
        )
    )


def open_frame():
    """Pale wood on thin legs, marble on top, pots and pans on the board below."""
    random = Random(6)
    wood, marble = ("#a8743c", "#f0c886", "#fff0c8"), ("#a9b4cc", "#f2f4f8", "#ffffff")
    drawn = ""
    for frame, (u0, u1), legs in ((LEFT, (BEGIN, -0.62), 4), (RIGHT, BESIDE[0], 2), (RIGHT, BESIDE[1], 2)):
        step = (u1 - u0 - 0.07) / (legs - 1)
        for i in range(legs):
            drawn += box(frame, (u0 + i * step, u0 + i * step + 0.07), (0, 0.72), (-0.07, 0), wood)
        drawn += worktop(frame, (u0, u1), (0.2, 0.25), (-0.56, -0.02), wood, 3)
        drawn += below(frame, u0, u1, random)
        for i in range(legs):
            drawn += box(frame, (u0 + i * step, u0 + i * step + 0.07), (0, 0.72), (-0.6, -0.53), wood)
        drawn += box(frame, (u0, u1), (0.68, 0.88), (-0.6, 0), wood, 0)
        for i in range(legs - 1):
            a, b = u0 + i * step + 0.05, u0 + (i + 1) * step + 0.02
            drawn += panel(frame, (a, b), (0.7, 0.86), -0.6, wood, ((a + b) / 2, 0.78))
    tops = ((LEFT, (BEGIN - 0.04, 0)), (RIGHT, (0.66, BESIDE[0][1])), (RIGHT, BESIDE[1]))
    for frame, u in tops:
        drawn += box(frame, u, (0.88, WORKTOP), (-0.66, 0), marble)
    veins = flat(LEFT.top(WORKTOP), "M-3.7 -0.2L-3.3 -0.36L-3.0 -0.3M-1.6 -0.6L-1.3 -0.4L-0.9 -0.46L-0.6 -0.3")
    drawn += path(veins, "none", "#9fabc6", 2, opacity=0.7)
    drawn = sunlit(drawn)
    place = LEFT.at(-2.18, -0.36, v=WORKTOP)
    drawn += turned(place, 0, 0, [(0.2, 0), (0.33, 0.09), (0.36, 0.17)], TEAL, inside=down(TEAL[0], TEAL[2]))
    drawn += tap(-2.18, IRON, 90)
    things = potted(on(LEFT, -3.4), 0.11, random, TEAL, size=1.3) + potted(on(LEFT, -1.2, -0.2), 0.08, random, WHITE)
    things += "".join(mug(on(LEFT, -0.9 + i * 0.2, -0.24), (RED, YELLOW, TEAL)[i]) for i in range(3))
    things += potted(on(RIGHT, 0.9, -0.3), 0.1, random, RED, "#ffffff", 1.1)
    bowl = on(RIGHT, 3.0, -0.34)
    things += heap(bowl, 0.15, 0.24, ("#ffd23c", "#ff8a2e", "#8fc63c"))
    things += turned(bowl, 0, 0, [(0.1, 0), (0.2, 0.05), (0.25, 0.14)], WHITE)
    return shadows() + inked(drawn + things, "#3a2c52", 2.4, 0.4)


def below(frame, u0, u1, random):
    """Pots and baskets on the lower board."""
    drawn, u, i = "", u0 + 0.26, random.randrange(3)
    while u < u1 - 0.16:
        place = frame.at(u, -0.3, v=0.25)
        drawn += (basket(place, 0.17, 0.24), pot(place, RED), pot(place, BLUE, 0.13))[i % 3]
        u, i = u + 0.46, i + 1
    return drawn


def pot(place, material, r=0.15):
    """With a lid."""
    x, y = place(0, r * 1.75)
    return (
        turned(place, 0, 0, [(r * 0.92, 0), (r, 0.03), (r, r * 1.2)], material)
        + turned(place, 0, 0, [(r * 1.06, r * 1.2), (r * 0.7, r * 1.5), (r * 0.14, r * 1.6)], material)
        + ellipse(x, y, 5, 5, BRASS[1], BRASS[0], 1.4)
    )


def makeshift():
    """Pipes out of the wall, a tin tub on a box, and a bucket for the drip from the ceiling."""
    old, tin = ("#5a4a4a", "#9a8474", "#c8b298"), ("#4d5870", "#93a0b2", "#dbe4ea")
    wet = ellipse(*RIGHT.ring(0.75, 0, -1.0, 0.38), "#54708c", opacity=0.5) + ellipse(
        *RIGHT.ring(0.66, 0, -1.02, 0.2), "#dfeef4", opacity=0.35, blur=3
    )
    drawn = box(LEFT, (-2.62, -1.74), (0, 0.46), (-0.66, -0.08), old)
    drawn += planks(LEFT.front(-0.66), (-2.6, -1.76), (0.02, 0.44), 3, "#86726c", False, 4)
    drawn += box(LEFT, (-3.7, -2.5), (0.5, 0.55), (-0.5, -0.02), old) + box(
        LEFT, (-3.6, -3.52), (0, 0.5), (-0.46, -0.38), old
    )
    x, y = LEFT(-2.16, 0.98, -0.03)
    pipes = "".join(
        path(f"M{x:.1f} {y:.1f}l26 12q8 4 8 12v8M{x + 14:.1f} {y + 6:.1f}v-14m-10 -4l20 8", "none", colour, width)
        for colour, width in (("#3a2c48", 13), ("#a8705a", 8.6), ("#e0b08e", 2.4))
    )
    tub = LEFT.at(-2.18, -0.38, v=0.46)
    tubbed = turned(tub, 0, 0, [(0.3, 0), (0.37, 0.24), (0.39, 0.26)], tin, inside=down("#4d5870", "#8fb0c0"))
    tubbed += hoop(tub, 0, 0, 0.08, 0.325, tin[0], 2, opacity=0.6)
    place = RIGHT.at(0.72, -1.0)
    bucket = turned(place, 0, 0, [(0.14, 0), (0.2, 0.36)], tin, inside="#54708c")
    x, y, rx, ry = place.ring(0, 0.36, 0, 0.2)
    bucket += ellipse(x, y + 4, rx * 0.84, ry * 0.66, "#a8d8ea") + ellipse(
        x, y + 4, rx * 0.4, ry * 0.3, "none", "#ffffff", 2
    )
    bucket += path(
        f"M{x - rx:.1f} {y:.1f}C{x - rx * 1.1:.1f} {y + 62:.1f} {x + rx * 0.7:.1f} {y + 72:.1f} {x + rx:.1f} {y:.1f}",
        "none",
        tin[0],
        4,
    )
    drips = "".join(
        path(f"M{x:.1f} {y - up:.1f}q-8 15 0 19q8 -4 0 -19z", "#cfeefa", "#6a9cc0", 1.4) for up in (48, 132, 236)
    )
    cup = mug(LEFT.at(-3.3, -0.28, v=0.55), old) + turned(
        LEFT.at(-3.0, -0.26, v=0.55), 0, 0, [(0.1, 0), (0.14, 0.05)], tin, "#5a6478"
    )
    return (
        stands(LEFT, (-2.62, -1.74), (-0.66, -0.08), 0.4)
        + stands(LEFT, (-3.7, -2.6), (-0.5, -0.02), 0.1, 0.2)
        + wet
        + contact(place, 0, 0, 0.16)
        + inked(drawn + pipes + tubbed + cup + bucket, "#2f2844", 2.2, 0.25)
        + drips
    )
