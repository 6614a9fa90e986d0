"""Water in the middle of the terrace: what leads the eye. All looks stand on the same round spot."""

import math
from random import Random

from kit.colour import BLUE, CREAM, GREEN, lit
from kit.plants import ball, blossom, tuft
from kit.solids import SHADOW_COLOUR, box, cast, contact, hoop, turned
from kit.space import flat, oval
from kit.svg import down, ellipse, inked, numbers, path, polygon, polyline
from rooms.terrace.old import DRY_GRASS
from rooms.terrace.places import FOUNTAIN

MARBLE = ("#8d86b4", "#dcd8ea", "#ffffff")


def water(v, radius, w=0, u=0):
    """Deep at the far side, light in front, with a few rings."""
    x, y, rx, ry = FOUNTAIN.ring(u, v, w, radius)
    drawn = ellipse(x, y, rx, ry, down("#0d6fb4", "#1fb4d6", "#a6f4ee"))
    for size, opacity in ((0.8, 0.55), (0.52, 0.7)):
        drawn += ellipse(
            x + rx * 0.04,
            y + ry * 0.06,
            rx * size,
            ry * size,
            "none",
            "#ffffff",
            2.4,
            opacity=opacity,
            stroke_dasharray=f"{rx * 0.5:.0f} {rx * 0.2:.0f} {rx * 0.25:.0f} {rx * 0.35:.0f}",
        )
    return drawn


def jet(data, width):
    return (
        path(data, "none", "#63c8ec", width * 2.4, opacity=0.55)
        + path(data, "none", "#d8f8ff", width * 1.4, opacity=0.8)
        + path(data, "none", "#ffffff", width * 0.6)
    )


def splash(random, x, y, spread, count):
    return "".join(
        ellipse(
            x + random.uniform(-spread, spread), y - random.random() * spread * 0.9, 2.6, 3.4, "#ffffff", opacity=0.9
        )
        for _ in range(count)
    )


def stone_rim(v, outer, inner, material):
    x, y, rx, ry = FOUNTAIN.ring(0, v, 0, outer)
    a, b, ra, rb = FOUNTAIN.ring(0, v, 0, inner)
    return ellipse(x, y, rx, ry, down(material[1], material[2]), material[0], 1.5) + ellipse(
        a, b, ra, rb, lit(material[0], -0.3)
    )


def falls(low, high, bowl, reach, count=13):
    """Water that runs over the rim of a bowl into the one below."""
    random = Random(8)
    drawn = ""
    x, y, rx, ry = FOUNTAIN.ring(0, high, 0, bowl)
    px, py, prx, pry = FOUNTAIN.ring(0, low, 0, reach)
    for i in range(count):
        a = math.pi * (i + 0.5) / count
        top, foot = (x + math.cos(a) * rx, y + math.sin(a) * ry), (px + math.cos(a) * prx, py + math.sin(a) * pry)
        drawn += jet(f"M{numbers(*top)}Q{numbers(foot[0], top[1] + 6, *foot)}", 3.2)
        drawn += ellipse(foot[0], foot[1] + 2, 13, 5, "#ffffff", opacity=0.85)
    return drawn + splash(random, px, py, prx * 0.9, 14)


def tiered():
    """White marble, three bowls, water over every rim."""
    frame = FOUNTAIN
    shadow = cast(
        frame,
        (-0.85, 0.85, 0, 0.55, -0.7, 0.7),
        (-0.25, 0.25, 0, 2.3, -0.2, 0.2),
        (-0.6, 0.6, 1.2, 1.35, -0.5, 0.5),
        opacity=0.4,
    ) + contact(frame, 0, 0, 1.28)
    basin = turned(frame, 0, 0, [(1.2, 0), (1.2, 0.09), (1.1, 0.13), (1.1, 0.43), (1.2, 0.47), (1.2, 0.58)], MARBLE)
    basin += hoop(frame, 0, 0, 0.11, 1.14, MARBLE[0], 4, opacity=0.8) + hoop(frame, 0, 0, 0.09, 1.19, MARBLE[2], 3)
    basin += hoop(frame, 0, 0, 0.42, 1.12, "#5c5290", 9, opacity=0.55) + stone_rim(0.58, 1.2, 1.02, MARBLE)
    for i in range(15):  # a row of pearls
        a = math.pi * (0.06 + 0.88 * i / 14)
        x, y = frame(math.cos(a) * 1.1, 0.28, -math.sin(a) * 1.1)
        basin += ellipse(x, y, 7 * math.sin(a) + 2, 9, MARBLE[0]) + ellipse(
            x - 1, y - 2, 5 * math.sin(a) + 1, 6, MARBLE[2]
        )
    basin += water(0.5, 1.0)
    column = turned(frame, 0, 0, [(0.34, 0.48), (0.27, 0.62), (0.14, 0.76), (0.13, 1.0), (0.22, 1.12)], MARBLE)
    column += (
        turned(frame, 0, 0, [(0.16, 1.08), (0.44, 1.14), (0.64, 1.28), (0.67, 1.36)], MARBLE)
        + stone_rim(1.36, 0.67, 0.6, MARBLE)
        + water(1.35, 0.58)
    )
    column += turned(frame, 0, 0, [(0.13, 1.34), (0.09, 1.55), (0.13, 1.72)], MARBLE)
    column += (
        turned(frame, 0, 0, [(0.1, 1.7), (0.25, 1.75), (0.34, 1.86)], MARBLE)
        + stone_rim(1.86, 0.34, 0.29, MARBLE)
        + water(1.85, 0.28)
    )
    x, y = frame(0, 1.86)
    top = "".join(
        jet(f"M{numbers(x, y)}C{numbers(x + dx * 0.1, y - 78, x + dx * 0.8, y - 74, x + dx, y - 4)}", 4)
        for dx in (-40, 40, -18, 20)
    )
    return (
        shadow
        + inked(basin, "#3b3268")
        + falls(0.52, 1.36, 0.66, 0.84)
        + inked(column, "#3b3268")
        + falls(1.36, 1.86, 0.34, 0.46, 7)
        + top
        + falls(0.52, 1.36, 0.68, 0.86, 9)
    )


def pond():
    """Low and wild: round stones, lilies, reeds, a small fall."""
    random = Random(31)
    frame = FOUNTAIN
    x, y, rx, ry = frame.ring(0, 0, 0, 1.2)
    pool = path(flat(frame.top(0.03), oval(0, 0, 1.32)), "#4a3c5c") + water(0.04, 1.24)
    for u, w, size in ((-0.55, -0.15, 0.26), (-0.25, -0.55, 0.2), (0.5, -0.4, 0.28), (0.1, -0.75, 0.18)):
        a, b, ra, rb = frame.ring(u, 0.05, w, size)
        pool += ellipse(a + 4, b + 6, ra, rb, "#0a4058", opacity=0.4) + ellipse(
            a, b, ra, rb, down(GREEN[4], GREEN[3]), GREEN[1], 2.4
        )
        pool += polygon([(a, b), (a + ra, b - 5), (a + ra, b + 6)], "#1fb4d6")
    for u, w, colour in ((-0.55, -0.15, "#ff9ed0"), (0.5, -0.4, "#fff4fa")):
        pool += blossom(random, *frame(u, 0.12, w), 23, colour, petals=7)
    fish = frame(0.02, 0.03, -0.28)
    pool += path(f"M{numbers(*fish)}q20 -14 44 0l15 -9l-2 20l-13 -7q-24 11 -44 -4z", "#ff8a2c", "#ffd9a0", 2)
    stones = []
    for i in range(20):
        a = i / 20 * math.tau
        if math.sin(a) > 0.72:
            continue
        stones.append((math.sin(a), math.cos(a) * 1.34 + random.uniform(-0.05, 0.05), random.uniform(0.17, 0.27)))

    def boulder(u, w, r, v=0.0):
        a, b = frame(u, v, w)
        size, colour = frame.scale(0, 0, w) * r, random.choice(("#c2b9d2", "#dccfd0", "#aea5c4", "#e6d8c8"))
        return ellipse(a + 6, b + 5, size, size * 0.5, SHADOW_COLOUR, opacity=0.45, blur=2) + ellipse(
            a,
            b - size * 0.3,
            size,
            size * 0.72,
            down(lit(colour, 0.6), colour, lit(colour, -0.45)),
            lit(colour, -0.6),
            2.4,
        )

    back = [s for s in stones if s[0] > 0]
    front = [s for s in stones if s[0] <= 0]
    rocks = "".join(boulder(u, w * 1.3, r) for w, u, r in sorted(back, reverse=True))
    for u, w, r, v in (
        (-0.55, 1.2, 0.42, 0),
        (0.5, 1.25, 0.46, 0),
        (0, 1.3, 0.5, 0.1),
        (-0.2, 1.25, 0.34, 0.65),
        (0.3, 1.25, 0.32, 0.6),
        (0.05, 1.2, 0.26, 0.98),
    ):
        rocks += boulder(u, w, r, v)
    spring, foot = frame(0.05, 1.05, 0.95), frame(0, 0.04, 0.55)
    fall = "".join(
        jet(
            f"M{numbers(spring[0] + dx, spring[1])}"
            f"C{numbers(spring[0] + dx * 1.6, spring[1] + 20)} "
            f"{numbers(foot[0] + dx * 2, foot[1] - 60, foot[0] + dx * 2, foot[1])}",
            4.5,
        )
        for dx in (-12, -4, 4, 12)
    )
    fall += ellipse(foot[0], foot[1] + 2, 44, 11, "#ffffff", opacity=0.85) + splash(random, *foot, 44, 12)
    reeds = ""
    for u, w in ((-1.12, 0.55), (-0.9, 0.85), (1.1, 0.7)):
        a, b = frame(u, 0, w)
        reeds += tuft(random, a, b, 130, GREEN[1:], 10, 0.32)
        reeds += "".join(
            polyline([(a + d, b), (a + d * 1.6, b - 138 - d)], GREEN[1], 3)
            + polyline([(a + d * 1.5, b - 112 - d), (a + d * 1.6, b - 138 - d)], "#8a4a2c", 10)
            for d in (-12, 10)
        )
    edge = "".join(boulder(u, w * 1.3, r) for w, u, r in sorted(front, reverse=True))
    moss = "".join(
        ball(random, *frame(u, 0.08, w), 22, 15, GREEN, 11)
        for u, w in ((-1.3, -0.5), (1.28, -0.62), (1.42, 0.25), (-1.45, 0.2))
    )
    return (
        contact(frame, 0, 0, 1.6, 0.45, 6)
        + inked(pool + reeds + rocks, "#2d2a54")
        + fall
        + inked(edge + moss, "#2d2a54")
    )


def tiled_basin():
    """A square basin of painted tiles with a blue urn, from which the water runs."""
    frame = FOUNTAIN.at(0, 0, turn=14)
    shadow = cast(frame, (-1.05, 1.05, 0, 0.45, -0.95, 0.95), (-0.38, 0.38, 0, 1.8, -0.3, 0.3), opacity=0.4)
    body = box(frame, (-1.1, 1.1), (0, 0.45), (-1, 1), BLUE)

    def tiles(at, start, end):
        drawn, count = "", round((end - start) / 0.22)
        for i in range(count):
            for j in range(2):
                a, b = start + (end - start) * i / count, 0.03 + j * 0.2
                c, d = a + (end - start) / count - 0.02, b + 0.18
                square = [at(a + 0.02, b), at(c, b), at(c, d), at(a + 0.02, d)]
                middle = at((a + c) / 2, (b + d) / 2)
                drawn += polygon(square, ("#fff6e4", "#ffd25c")[(i + j) % 2])
                drawn += polygon(
                    [
                        ((p[0] + q[0]) / 2 * 0.8 + middle[0] * 0.2, (p[1] + q[1]) / 2 * 0.8 + middle[1] * 0.2)
                        for p, q in zip(square, square[1:] + square[:1])
                    ],
                    ("#2f7fd4", "#e8574a")[(i + j) % 2],
                )
        return drawn

    body += tiles(lambda u, v: frame(u, v, -1.002), -1.1, 1.1)
    body += polygon(
        [frame(-1.18, 0.45, -1.08), frame(1.18, 0.45, -1.08), frame(1.18, 0.45, 1.06), frame(-1.18, 0.45, 1.06)],
        down(CREAM[1], CREAM[2]),
        CREAM[0],
        2,
    )
    body += polygon(
        [frame(-0.92, 0.45, -0.82), frame(0.92, 0.45, -0.82), frame(0.92, 0.45, 0.82), frame(-0.92, 0.45, 0.82)],
        down("#0d6fb4", "#1fb4d6", "#a6f4ee"),
        "#1c3a7a",
        3,
    )
    for w in (-0.6, -0.3):
        body += polyline(
            [frame(-0.75, 0.45, w), frame(-0.2, 0.45, w - 0.06), frame(0.3, 0.45, w), frame(0.7, 0.45, w - 0.05)],
            "#ffffff",
            2.4,
            opacity=0.6,
        )
    glaze = ("#132f85", "#2b66d8", "#a8ccff")
    urn = turned(
        frame,
        0,
        0,
        [(0.22, 0.42), (0.4, 0.62), (0.53, 0.95), (0.5, 1.2), (0.33, 1.46), (0.22, 1.58), (0.23, 1.7), (0.36, 1.82)],
        glaze,
        "#1fb4d6",
    )
    for v, r in ((0.92, 0.53), (1.06, 0.525)):
        urn += hoop(frame, 0, 0, v, r, "#ffd25c", 6)
    for i in range(7):
        a = math.pi * (i + 0.5) / 7
        x, y = frame(math.cos(a) * 0.53, 1.0, -math.sin(a) * 0.53)
        urn += ellipse(x, y + 4, 6 * math.sin(a) + 1, 6, "#fff6e4")
    x, y, rx, ry = frame.ring(0, 1.82, 0, 0.35)
    jets = ""
    for side in (-1, -0.55, 0, 0.55, 1):
        start = (x + side * rx, y + ry * math.sqrt(1 - side * side))
        foot = frame(side * 0.72, 0.46, -0.35 - 0.3 * (1 - abs(side)))
        jets += jet(f"M{numbers(*start)}Q{numbers(foot[0], start[1] - 2, *foot)}", 5) + ellipse(
            *foot, 20, 7, "#ffffff", opacity=0.85
        )
    return shadow + inked(body + urn, "#14245c") + jets + splash(Random(2), *frame(0, 0.5, -0.5), 90, 14)


def dry_ring():
    """Old stones around bare earth, and the bowl that fell."""
    random = Random(12)
    frame = FOUNTAIN
    old = ("#6a6478", "#a39ca4", "#cfc7be")
    ground = path(flat(frame.top(), oval(0, 0, 1.36)), "#5c4a42") + path(
        flat(frame.top(), oval(0, 0.04, 1.16)), down("#5e4c40", "#8c7658")
    )
    stones, weeds = "", ""
    for i in sorted(range(18), key=lambda i: -math.sin(i / 18 * math.tau)):
        if i in (12, 13, 16):
            continue
        a = i / 18 * math.tau
        x, y = frame(math.cos(a) * 1.22, 0, math.sin(a) * 1.22)
        r = random.uniform(23, 31)
        stones += ellipse(x + 6, y + 5, r, r * 0.5, SHADOW_COLOUR, opacity=0.4) + ellipse(
            x, y - 7, r, r * 0.66, down(old[2], old[1], old[0]), lit(old[0], -0.3), 2
        )
    for _ in range(9):
        a, r = random.random() * math.tau, random.random()
        weeds += tuft(random, *frame(math.cos(a) * r, 0, math.sin(a) * r * 0.8), random.uniform(34, 74), DRY_GRASS, 10)
    stub = turned(frame, -0.1, 0.1, [(0.34, 0), (0.27, 0.14), (0.15, 0.3), (0.14, 0.62)], old, "#5c5468")
    x, y = frame(0.62, 0, -0.62)
    bowl = path(
        f"M{numbers(x - 74, y - 16)}C{numbers(x - 66, y + 34, x + 60, y + 40, x + 84, y - 22)}z",
        down(old[1], old[0]),
        lit(old[0], -0.3),
        2,
    )
    bowl += ellipse(
        x + 5, y - 19, 80, 20, down(old[1], old[2]), lit(old[0], -0.3), 2, transform=f"rotate(-2 {x:.0f} {y:.0f})"
    ) + ellipse(x + 5, y - 17, 64, 14, "#5c5468")
    bowl += path(f"M{numbers(x - 20, y + 2)}l10 12l-8 8l8 10", "none", "#4a4258", 3)
    return (
        ground
        + inked(stones + stub, "#38304a")
        + weeds
        + ellipse(x + 14, y + 20, 84, 16, SHADOW_COLOUR, opacity=0.4, blur=3)
        + inked(bowl, "#38304a")
    )
