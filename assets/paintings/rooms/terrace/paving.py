"""The ground of the terrace. In its middle lies a round place, on which the fountain stands."""

import math
from random import Random

from kit.colour import GREEN
from kit.curves import curve
from kit.plants import dapples, tuft
from kit.space import flat, garden, oval
from kit.svg import across, clipped, disc, down, ellipse, gradient, loop, path, polygon, polyline, radial
from rooms.terrace.old import DRY_GRASS
from rooms.terrace.places import DOOR, FOUNTAIN, HOUSE

ROUND = 2.45  # the round place's radius
EDGE = [(-2.1, 18.9), (-2.5, 17.2), (-3.25, 15.4), (-3.75, 13.6), (-3.8, 12), (-3.3, 10.6), (-2.8, 9.4), (-2.6, 7.6)]


def outline():
    """The lawn's side is a soft curve, the others lie behind the house or outside the picture."""
    left = [garden(x, 0, z) for x, z in EDGE]
    return curve(left, closed=False) + "L1900 1140L1900 604L1500 566z"


def flags(random, row, length, joint=0.03):
    """Corners of stones in rows along the house, as (centre x, centre z, points)."""
    w = 0.4
    while w > -11.2:
        depth = random.uniform(*row)
        u = -4.5 + random.uniform(-0.5, 0)
        while u < 12.5:
            width = random.uniform(*length)
            corners = [
                (u + joint, w - joint),
                (u + width - joint, w - joint),
                (u + width - joint, w - depth + joint),
                (u + joint, w - depth + joint),
            ]
            x, _, z = HOUSE.world(u + width / 2, 0, w - depth / 2)
            if z > 7.2:
                yield x, z, [HOUSE(a, 0, b) for a, b in corners]
            u += width
        w -= depth


def laid(stones, colours, random, joint, relief=0.024, light=0.14):
    """Stones with a lower edge in shade and a light along the upper left one. Neighbours hardly differ."""
    edges, faces, lights = "", {}, ""
    for _, z, points in stones:
        drop = garden.camera.scale(z) * relief
        edges += loop([(x + 1, y + drop) for x, y in points])
        colour = random.choice(colours)
        faces[colour] = faces.get(colour, "") + loop(points)
        lights += loop([points[3], points[0], points[1]])[:-1]
    drawn = path(edges, joint, joint, 3)
    for colour, data in faces.items():
        drawn += path(data, colour, colour, 3)
    return drawn + path(lights, "none", "#ffffff", 1.8, opacity=light * 2.4)


def arc_stone(r0, r1, a0, a1, gap=0.03):
    """A stone of a ring around the fountain."""

    def at(r, a):
        return FOUNTAIN(math.cos(a) * r, 0, math.sin(a) * r)

    middle = (r0 + r1) / 2
    a0, a1 = a0 + gap / middle, a1 - gap / middle
    steps = [a0 + (a1 - a0) * i / 3 for i in range(4)]
    outer, inner = [at(r1 - gap, a) for a in steps], [at(r0 + gap, a) for a in reversed(steps)]
    return 0, FOUNTAIN.z + math.sin(a0) * middle, outer + inner


def ring(random, r0, r1, length):
    count = round(math.tau * (r0 + r1) / 2 / length)
    shift = random.random()
    return [arc_stone(r0, r1, (i + shift) / count * math.tau, (i + 1 + shift) / count * math.tau) for i in range(count)]


def plate(radius, fill, **settings):
    return path(flat(FOUNTAIN.top(), oval(0, 0, radius)), fill, **settings)


def way(start, end, width):
    """A path's outline on the ground, through points of a soft curve: pairs of left and right points."""
    x, _, z = HOUSE.world(DOOR, 0, -0.6)
    points = [(FOUNTAIN.x + 0.9, FOUNTAIN.z + 1.6), (FOUNTAIN.x + 1.6, FOUNTAIN.z + 3), (x - 0.25, z - 1), (x, z)]

    def at(t):
        s = 1 - t
        return [
            s**3 * points[0][i] + 3 * s * s * t * points[1][i] + 3 * s * t * t * points[2][i] + t**3 * points[3][i]
            for i in (0, 1)
        ]

    pairs = []
    for i in range(25):
        t = start + (end - start) * i / 24
        (x, z), (ahead_x, ahead_z) = at(t), at(t + 0.01)
        dx, dz = ahead_x - x, ahead_z - z
        length = math.hypot(dx, dz)
        pairs.append([garden(x + side * dz / length * width, 0, z - side * dx / length * width) for side in (-1, 1)])
    return pairs


def way_stones(random, width):
    """Two or three stones side by side, row by row."""
    pairs = way(0, 1, width)
    for i in range(0, 24, 2):
        (la, ra), (lb, rb) = pairs[i], pairs[i + 2]
        cuts = [0, random.uniform(0.35, 0.65), 1]
        for a, b in zip(cuts, cuts[1:]):

            def between(l, r, t):
                return l[0] + (r[0] - l[0]) * t, l[1] + (r[1] - l[1]) * t

            a2, b2 = a + 0.025, b - 0.025
            corners = [between(lb, rb, a2), between(lb, rb, b2), between(la, ra, b2), between(la, ra, a2)]
            yield 0, 15, [(x, y + (1.5 if k < 2 else -1.5)) for k, (x, y) in enumerate(corners)]


def daylight(shade=0.34):
    """A pool of sun around the fountain, and violet shade towards the corners: the eye goes to the middle."""
    drawn = ellipse(860, 780, 860, 330, radial((0, "#fff3b8", 0.42), (0.55, "#fff3b8", 0.16), (1, "#fff3b8", 0)))
    drawn += path("M0 780H1900V1140H0z", down((0, "#43246a", 0), (1, "#43246a", shade)))
    drawn += path("M1300 480H1900V1140H1300z", across((0, "#43246a", 0), (1, "#43246a", shade * 0.8)))
    random = Random(5)
    leaves = "".join(
        dapples(random, x, y, rx, ry, int(rx * ry / 520), 36)
        for x, y, rx, ry in ((1560, 1110, 380, 80), (1790, 1000, 210, 100), (1060, 1135, 300, 40))
    )
    return drawn + path(leaves, "#33206e", opacity=0.26, blur=1.5)


def rim(tones, height=0.05, seed=11):
    """Grass that hangs over the edge towards the lawn."""
    random = Random(seed)
    drawn = ""
    for (x0, z0), (x1, z1) in zip(EDGE, EDGE[1:]):
        for i in range(16):
            t = (i + random.random()) / 16
            x, y = garden(x0 + (x1 - x0) * t + random.uniform(-0.1, 0.12), 0, z0 + (z1 - z0) * t)
            drawn += tuft(random, x, y + 5, garden.camera.scale(z0) * random.uniform(height, height * 3), tones, 6, 1)
    return drawn


def terrace(body, shade=0.34, rim_tones=GREEN[1:4], grass=0.05):
    edge = [garden(x, 0, z) for x, z in EDGE]
    soil = path(curve(edge, closed=False), "none", "#4a3350", 12, opacity=0.5)
    return soil + clipped(body + daylight(shade), outline()) + rim(rim_tones, grass)


def flagstones():
    random = Random(21)
    honey = ("#ebbd86", "#e6b47e", "#efc592", "#e2ae82")
    cream = ("#fff0d0", "#ffe9c2", "#fff5de", "#fbe2bc")
    joint = "#b07f68"
    body = path("M0 480H1900V1140H0z", joint) + laid(flags(random, (0.62, 0.85), (0.8, 1.4)), honey, random, "#a87764")
    pairs = way(0, 1, 0.92)
    body += polygon([l for l, _ in pairs] + [r for _, r in reversed(pairs)], "#d9694f", "#8a3a40", 2.5)
    pairs = way(0, 1, 0.76)
    body += polygon([l for l, _ in pairs] + [r for _, r in reversed(pairs)], "#b07f68")
    body += clipped(
        laid(way_stones(random, 0.78), cream, random, "#b07f68"),
        loop([l for l, _ in pairs] + [r for _, r in reversed(pairs)]),
    )
    body += plate(ROUND + 0.24, "#8a3a40") + laid(
        ring(random, ROUND, ROUND + 0.2, 0.42), ("#e27a58", "#d96c50", "#ec8a64"), random, "#8a3a40"
    )
    body += plate(ROUND, "#b07f68") + laid(ring(random, 1.85, ROUND, 0.85), cream, random, "#b07f68")
    return terrace(body + laid(ring(random, 1.2, 1.85, 0.7), cream, random, "#b07f68"))


def brick_baskets():
    """Baskets of bricks between bands of white stone, around a star of blue tiles."""
    random = Random(5)
    red = ("#dd7a5a", "#d57052", "#e48767", "#cf6a54")
    stones = []
    size = 0.33
    for i in range(-12, 36):
        for j in range(0, 34):
            u, w = i * size, 0.4 - j * size
            x, _, z = HOUSE.world(u, 0, w)
            if z < 7.2 or i % 7 == 0 or j % 7 == 0:
                continue
            for k in range(3):
                a, b = k * size / 3, (k + 1) * size / 3
                c = [(a, 0), (b, 0), (b, size), (a, size)] if (i + j) % 2 else [(0, a), (size, a), (size, b), (0, b)]
                g = 0.012
                mid = (sum(p[0] for p in c) / 4, sum(p[1] for p in c) / 4)
                c = [(p[0] + (g if p[0] < mid[0] else -g), p[1] + (g if p[1] < mid[1] else -g)) for p in c]
                stones.append((x, z, [HOUSE(u + p, 0, w - q) for p, q in c]))
    bands = []
    for i in range(-12, 36):
        for j in range(0, 34):
            u, w = i * size, 0.4 - j * size
            x, _, z = HOUSE.world(u, 0, w)
            if z < 7.2 or not (i % 7 == 0 or j % 7 == 0):
                continue
            if (i % 7 == 0 and j % 2) or (j % 7 == 0 and i % 7 and i % 2):
                continue
            du, dw = (size, 2 * size) if i % 7 == 0 else (2 * size, size)
            bands.append(
                (
                    x,
                    z,
                    [
                        HOUSE(u + p * du, 0, w - q * dw)
                        for p, q in ((0.03, 0.03), (0.97, 0.03), (0.97, 0.97), (0.03, 0.97))
                    ],
                )
            )
    white = ("#fdf1e4", "#f6e6dc", "#fff8ee")
    body = path("M0 480H1900V1140H0z", "#a84e48") + laid(stones, red, random, "#9c4844", 0.014, 0.06)
    body += laid(bands, white, random, "#a98a98", 0.02)
    body += plate(ROUND + 0.24, "#8f7690") + laid(
        ring(random, ROUND - 0.1, ROUND + 0.22, 0.7), white, random, "#a98a98"
    )
    body += plate(ROUND - 0.12, "#2f7fc4")
    points = []
    for i in range(32):
        r = (ROUND - 0.2, 1.75)[i % 2]
        points.append(FOUNTAIN(math.cos(i * math.tau / 32) * r, 0, math.sin(i * math.tau / 32) * r))
    body += polygon(points, "#fff3d2", "#1f5ea0", 3)
    return terrace(body + plate(1.62, "#ffc94a", line="#1f5ea0", width=3) + plate(1.45, "#fff3d2"))


def deck():
    """Long boards, and the round place full of pebbles."""
    random = Random(9)
    colours = ("#d99a63", "#d29059", "#e0a46e", "#cb8a58")
    boards, w = [], 0.4
    while w > -11.2:
        u = -4.5 - random.uniform(0, 2)
        while u < 12.5:
            length = random.uniform(2.4, 4.2)
            x, _, z = HOUSE.world(u, 0, w)
            if z > 7:
                boards.append(
                    (
                        x,
                        z,
                        [
                            HOUSE(a, 0, b)
                            for a, b in (
                                (u + 0.012, w - 0.015),
                                (u + length - 0.012, w - 0.015),
                                (u + length - 0.012, w - 0.33),
                                (u + 0.012, w - 0.33),
                            )
                        ],
                    )
                )
            u += length
        w -= 0.345
    body = path("M0 480H1900V1140H0z", "#6d3a2c") + laid(boards, colours, random, "#6d3a2c", 0.03, 0.12)
    body += plate(ROUND + 0.2, "#6d3a2c") + laid(
        ring(random, ROUND - 0.02, ROUND + 0.18, 1.3), ("#f0bd88", "#e9b27c"), random, "#6d3a2c"
    )
    body += plate(ROUND - 0.04, "#9a92b0")
    pebbles = {}
    for _ in range(900):
        r, a = math.sqrt(random.uniform(1.1, (ROUND - 0.12) ** 2)), random.random() * math.tau
        x, y = FOUNTAIN(math.cos(a) * r, 0, math.sin(a) * r)
        size = FOUNTAIN.scale(0, 0, math.sin(a) * r) * random.uniform(0.035, 0.06)
        colour = random.choice(("#e8e2ee", "#d5cde0", "#f7f2f4", "#c3bad2"))
        pebbles[colour] = pebbles.get(colour, "") + disc(x, y * 2, size)
    squeezed = "".join(path(data, colour, "#8078a0", 1.2) for colour, data in pebbles.items())
    return terrace(body + f'<g transform="scale(1 .5)">{squeezed}</g>')


def dry_lawn():
    """Beside the stones the grass has gone to seed."""
    random = Random(12)
    drawn = path("M-30 484H700V1150H-30z", down((0, "#a39a66", 0.78), (0.5, "#8f8c56", 0.66), (1, "#6a7048", 0.6)))
    for i in range(110):
        z = 18.4 - 8 * i / 110
        x, y = garden(random.uniform(-9.5, -2.6 - (1.2 if z < 16 else 0)), 0, z)
        drawn += tuft(random, x, y, garden.camera.scale(z) * random.uniform(0.12, 0.36), DRY_GRASS, 7, 0.8)
    return drawn


def ruined():
    """Grey and cracked; where flags are missing, weeds have moved in."""
    random = Random(21)
    grey = ("#b5ada6", "#aca49f", "#beb6ac", "#a59da0")
    stones = list(flags(random, (0.62, 0.85), (0.8, 1.4)))
    missing = [stones.pop(int(len(stones) * share)) for share in (0.93, 0.8, 0.62, 0.44, 0.3, 0.24, 0.12)]
    body = path("M0 480H1900V1140H0z", "#6a6258") + laid(stones, grey, random, "#5c5450", light=0.1)
    cracks = ""
    for _, z, points in random.sample(stones, len(stones) // 3):
        a, b = random.sample(range(4), 2)
        start, end = (
            [(p[0] + q[0]) / 2 for p, q in ((points[i], points[(i + 1) % 4]),)]
            + [(points[i][1] + points[(i + 1) % 4][1]) / 2]
            for i in (a, b)
        )
        way_points = (
            [start]
            + [
                [start[k] + (end[k] - start[k]) * t + random.uniform(-9, 9) * (1 - 0.5 * k) for k in (0, 1)]
                for t in (0.25, 0.5, 0.75)
            ]
            + [end]
        )
        cracks += "M" + "L".join(f"{x:.0f} {y:.0f}" for x, y in way_points)
    body += path(cracks, "none", "#574c58", 2.8) + path(
        cracks, "none", "#ddd4c8", 1.2, opacity=0.6, transform="translate(2 2)"
    )
    weeds = ""
    for _, z, points in missing:
        scale = garden.camera.scale(z)
        body += polygon(points, down("#57493e", "#7c6b52"), "#4c4038", 5)
        left, right = min(p[0] for p in points), max(p[0] for p in points)
        top, foot = min(p[1] for p in points), max(p[1] for p in points)
        for i in range(9):
            x, y = random.uniform(left, right), top + (foot - top) * i / 8
            weeds += tuft(random, x, y, scale * random.uniform(0.15, 0.42), DRY_GRASS, 9, 0.9)
    for x, z, points in random.sample(stones, len(stones) // 3):
        weeds += tuft(
            random, points[0][0], points[0][1] + 3, garden.camera.scale(z) * random.uniform(0.1, 0.26), DRY_GRASS, 7
        )
    return dry_lawn() + terrace(body, 0.3, DRY_GRASS, 0.12) + weeds + puddle(garden(0.55, 0, 9.95))


def puddle(at):
    """It holds a piece of the sky: the ground would like to be beautiful again."""
    x, y = at
    shape = curve(
        [
            (x + dx, y + dy)
            for dx, dy in (
                (-150, 6),
                (-110, -22),
                (-30, -26),
                (50, -40),
                (135, -20),
                (150, 6),
                (70, 20),
                (-10, 30),
                (-90, 26),
            )
        ]
    )
    return (
        path(shape, "#5c5468", "#5c5468", 9, opacity=0.6)
        + path(shape, gradient(("#6aa5d2", "#a9d6ee", "#fff0d0"), end=(0.4, 1)))
        + polyline([(x - 90, y - 8), (x + 10, y - 18)], "#ffffff", 3, opacity=0.7)
        + polyline([(x + 30, y + 8), (x + 90, y - 2)], "#ffffff", 2.4, opacity=0.6)
    )
