"""The way into the house, with its step, and what grows or hangs around it."""

import math
from random import Random

from kit.colour import BLUE, CREAM, GREEN, IRON, RED, STONE, TEAL, TERRACOTTA, WHITE, YELLOW, lit, mix, tone
from kit.plants import ball, blossom, leaf
from kit.solids import SHADOW_COLOUR, box, cast, rod
from kit.space import flat, oval, rounded
from kit.svg import down, ellipse, gradient, inked, path, polygon, polyline
from rooms.terrace.old import OLD_STONE
from rooms.terrace.places import DOOR, HOUSE

FRONT = HOUSE.at(DOOR, 0)
SILL, SPRING = 0.17, 1.62  # heights of the step and of where an arch begins


def arch(half, foot=SILL, spring=SPRING):
    """The path data of an arched opening, in metres."""
    k = half * 0.55
    return (
        f"M{-half} {foot}L{-half} {spring}C{-half} {spring + k} {-k} {spring + half} 0 {spring + half}"
        f"C{k} {spring + half} {half} {spring + k} {half} {spring}L{half} {foot}Z"
    )


def on_wall(data, w=-0.04):
    return flat(FRONT.front(w), data)


def step(material, half=0.95):
    return cast(FRONT, (-half, half, 0, SILL, -0.75, 0)) + box(FRONT, (-half, half), (0, SILL), (-0.72, 0), material)


def planks(material, half, count=5, w=-0.04):
    drawn = path(
        on_wall(arch(half), w),
        gradient((mix(material[1], material[2], 0.35), material[1], mix(material[1], material[0], 0.6)), end=(0.4, 1)),
        lit(material[0], -0.4),
        3,
    )
    for i in range(1, count + 1):
        u = -half + i * 2 * half / (count + 1)
        top = SPRING + math.sqrt(half * half - u * u) - 0.04
        drawn += polyline([FRONT(u, SILL + 0.03, w), FRONT(u, top, w)], lit(material[0], -0.2), 2.8)
        drawn += polyline(
            [FRONT(u + 0.03, SILL + 0.03, w), FRONT(u + 0.03, top - 0.02, w)], material[2], 1.5, opacity=0.6
        )
    return drawn


def knob(u, v=1.02, colour="#ffca2c", w=-0.1):
    x, y = FRONT(u, v, w)
    return (
        ellipse(x + 3, y + 4, 9, 9, SHADOW_COLOUR, opacity=0.4)
        + ellipse(x, y, 8.5, 8.5, colour, "#8a4608", 2.2)
        + ellipse(x - 2.4, y - 2.6, 2.6, 2.2, "#ffffff")
    )


def stone_arch(material, half, seed=2):
    random = Random(seed)
    middle = half + 0.14
    spots = [(side * middle, SILL + 0.15 + 0.29 * i) for i in range(5) for side in (-1, 1)]
    spots += [(math.cos(a) * middle, SPRING + math.sin(a) * middle) for a in (math.pi * i / 8 for i in range(9))]
    drawn = path(on_wall(arch(half + 0.27)), lit(material[0], -0.25))
    for u, v in spots:
        colour = tone(material, random.uniform(0.45, 0.8))
        drawn += path(
            on_wall(rounded(u - 0.125, v - 0.13, 0.25, 0.26, 0.07), -0.08),
            down(lit(colour, 0.3), colour),
            lit(material[0], -0.25),
            2,
        )
    return drawn


def hinges(material, half):
    drawn = ""
    for v in (0.52, 1.3):
        drawn += polyline([FRONT(-half + 0.03, v, -0.06), FRONT(half * 0.45, v, -0.06)], material[0], 10)
        drawn += polyline(
            [FRONT(-half + 0.03, v + 0.02, -0.06), FRONT(half * 0.43, v + 0.02, -0.06)], material[2], 2, opacity=0.7
        )
    return drawn


def arched():
    """Under an arch of roses."""
    random = Random(77)
    half = 0.63
    body = stone_arch(STONE, half) + planks(TEAL, half) + hinges(IRON, half)
    body += path(on_wall(oval(0, 1.74, 0.25), -0.07), IRON[0]) + path(
        on_wall(oval(0, 1.74, 0.19), -0.08), down("#fff7c0", "#ffc85a")
    )
    body += polyline([FRONT(0, 1.56, -0.08), FRONT(0, 1.92, -0.08)], IRON[0], 4) + polyline(
        [FRONT(-0.18, 1.74, -0.08), FRONT(0.18, 1.74, -0.08)], IRON[0], 4
    )
    way = [
        (-1.08, 0.25),
        (-1.14, 0.6),
        (-1.08, 0.95),
        (-1.15, 1.3),
        (-1.08, 1.65),
        (-0.98, 2.0),
        (-0.72, 2.3),
        (-0.36, 2.5),
        (0, 2.58),
        (0.4, 2.52),
        (0.78, 2.34),
        (1.05, 2.08),
        (1.16, 1.78),
    ]
    shade = "".join(ellipse(*(c + 13 for c in FRONT(u, v, 0)), 31, 27, SHADOW_COLOUR, opacity=0.2) for u, v in way)
    roses = "".join(
        ball(
            random,
            *FRONT(u + random.uniform(-0.1, 0.1), v + random.uniform(-0.1, 0.1), -0.15),
            random.uniform(21, 30),
            random.uniform(19, 27),
            GREEN,
            12,
        )
        for u, v in way
        for _ in (0, 1)
    )
    for u, v in way * 3:
        roses += blossom(
            random,
            *FRONT(u + random.uniform(-0.22, 0.22), v + random.uniform(-0.2, 0.2), -0.2),
            random.uniform(8.5, 13),
            random.choice(("#ff5f8f", "#ff8fb0", "#ffd7e2", "#f23f78")),
            "#ffe27a",
        )
    return step(STONE) + shade + inked(body + knob(0.42) + roses, "#23284a", 2.4, 0.3)


def porch():
    """A red door in two halves, under a little roof of its own."""
    half = 0.6
    body = box(FRONT, (-0.8, 0.8), (SILL, 2.3), (-0.08, 0), WHITE)
    for low, high in ((0.2, 1.1), (1.16, 2.16)):
        body += box(FRONT, (-half, half), (low, high), (-0.14, -0.08), RED)
    for side in (-1, 1):
        body += polyline([FRONT(-side * 0.48, 0.3, -0.15), FRONT(side * 0.48, 1.0, -0.15)], RED[0], 12) + polyline(
            [FRONT(-side * 0.48, 0.31, -0.15), FRONT(side * 0.48, 1.01, -0.15)], RED[2], 6
        )
    body += path(on_wall(rounded(-0.42, 1.32, 0.84, 0.7, 0.04), -0.15), down("#fff6c4", "#ffc168"), RED[0], 3)
    body += polyline([FRONT(0, 1.32, -0.15), FRONT(0, 2.02, -0.15)], WHITE[2], 6) + polyline(
        [FRONT(-0.42, 1.67, -0.15), FRONT(0.42, 1.67, -0.15)], WHITE[2], 6
    )
    body += knob(0.46, 0.98)
    posts = ""
    for u in (-1.05, 0.95):
        posts += box(FRONT, (u, u + 0.12), (0, 2.3), (-1.0, -0.88), WHITE)
    low, top, out = 2.22, 3.0, -1.2
    under = polygon(
        [FRONT(-1.25, low, out), FRONT(1.25, low, out), FRONT(1.2, low, 0), FRONT(-1.2, low, 0)], lit(WHITE[0], -0.2)
    )
    gable = polygon(
        [FRONT(-1.12, low + 0.05, out), FRONT(0, top - 0.08, out), FRONT(1.12, low + 0.05, out)],
        down(CREAM[2], CREAM[1]),
    )
    gable += path(flat(FRONT.front(out - 0.01), oval(0, 2.5, 0.15)), RED[1], RED[0], 2.5)
    roof = ""
    for side, colours in ((1, (TERRACOTTA[1], TERRACOTTA[0])), (-1, (TERRACOTTA[2], TERRACOTTA[1]))):
        roof += polygon(
            [
                FRONT(side * 1.32, low - 0.08, out - 0.08),
                FRONT(0, top, out - 0.08),
                FRONT(0, top, 0),
                FRONT(side * 1.32, low - 0.08, 0),
            ],
            down(*colours),
            TERRACOTTA[0],
            2,
        )
    rim = [FRONT(-1.34, low - 0.06, out - 0.1), FRONT(0, top + 0.02, out - 0.1), FRONT(1.34, low - 0.06, out - 0.1)]
    rim = rod(rim, TERRACOTTA, 12)
    shade = polygon(
        [FRONT(-1.1, 2.3, 0), FRONT(1.6, 2.3, 0), FRONT(1.75, 1.75, 0), FRONT(-0.8, 1.75, 0)],
        SHADOW_COLOUR,
        opacity=0.3,
    )
    return (
        step(STONE, 1.15)
        + cast(FRONT, (-1.05, -0.93, 0, 2.3, -1, -0.88), (0.95, 1.07, 0, 2.3, -1, -0.88), opacity=0.3)
        + inked(body, "#4a1c38", 2.4, 0.3)
        + shade
        + inked(under + posts + roof + gable + rim, "#4a1c38", 2.4, 0.3)
    )


def glazed():
    """Two wings of glass, sunflower yellow, and a striped awning."""
    body = path(on_wall(arch(1.0, SILL, 1.5)), down(YELLOW[2], YELLOW[1]), YELLOW[0], 2)
    body += path(on_wall(arch(0.84, SILL, 1.5), -0.05), down("#3d86c4", "#a5e4e2", "#fff0b4"), YELLOW[0], 3)
    body += polygon(
        [FRONT(a, b, -0.06) for a, b in ((-0.66, 0.7), (-0.48, 0.7), (-0.1, 1.9), (-0.28, 1.9))],
        "#ffffff",
        opacity=0.35,
    )
    for a, b, width in (
        ((0, SILL), (0, 2.3), 17),
        ((-0.84, 0.28), (0.84, 0.28), 30),
        ((-0.84, 0.98), (0.84, 0.98), 9),
        ((-0.84, 1.5), (0.84, 1.5), 12),
    ):
        body += polyline([FRONT(*a, -0.07), FRONT(*b, -0.07)], YELLOW[0], width + 3, stroke_linecap="butt") + polyline(
            [FRONT(*a, -0.07), FRONT(*b, -0.07)], YELLOW[1], width, stroke_linecap="butt"
        )
    body += (
        polyline([FRONT(0, SILL, -0.08), FRONT(0, 1.5, -0.08)], YELLOW[0], 2.4)
        + knob(0.1, 0.9, "#fff6dc")
        + knob(-0.1, 0.9, "#fff6dc")
    )
    high, low, out, stripes = 2.66, 2.2, -1.0, 10
    awning = ""
    for i in range(stripes):
        a, b = -1.35 + i * 2.7 / stripes, -1.35 + (i + 1) * 2.7 / stripes
        colour = BLUE[1] if i % 2 else "#fffaf0"
        awning += polygon(
            [FRONT(a * 0.95, high, 0), FRONT(b * 0.95, high, 0), FRONT(b, low, out), FRONT(a, low, out)],
            down(lit(colour, 0.15), lit(colour, -0.06)),
        )
        (ax, ay), (bx, by) = FRONT(a, low, out), FRONT(b, low, out)
        awning += path(
            f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}v13a{(bx - ax) / 2:.1f} 13 0 0 1 {ax - bx:.1f} 0z", lit(colour, -0.14)
        )
    shade = polygon(
        [FRONT(-1.2, 2.3, 0), FRONT(1.7, 2.3, 0), FRONT(1.95, 1.5, 0), FRONT(-0.7, 1.5, 0)], SHADOW_COLOUR, opacity=0.28
    )
    return step(CREAM, 1.15) + inked(body, "#5c3a1c", 2.4, 0.3) + shade + inked(awning, "#23305c", 2.4, 0.3)


def shut():
    """Grey planks, a bare climber, letters nobody has read."""
    random = Random(66)
    grey = ("#566a6c", "#84998f", "#b2c0ae")
    body = (
        stone_arch(OLD_STONE, 0.63)
        + planks(grey, 0.63)
        + hinges(("#3a3a46", "#55555f", "#7d7d86"), 0.63)
        + knob(0.42, colour="#b8a27a")
    )
    for u, v in ((-0.5, 0.35), (0.2, 0.75), (-0.25, 1.05), (0.3, 0.3)):
        body += polygon(
            [
                FRONT(u, v, -0.05),
                FRONT(u + 0.2, v + 0.03, -0.05),
                FRONT(u + 0.14, v + 0.2, -0.05),
                FRONT(u + 0.02, v + 0.15, -0.05),
            ],
            "#d5d0ba",
            opacity=0.5,
        )

    def twig(u, v, angle, length, width, forks):
        points = [(u, v)]
        for _ in range(5):
            angle += random.uniform(-0.3, 0.3)
            u, v = u + math.cos(angle) * length / 5, min(2.5, v + math.sin(angle) * length / 5)
            points.append((u, v))
        at = [FRONT(*p, -0.12) for p in points]
        drawn = polyline(at, "#4e3c3a", width + 2.5) + polyline(at, "#93796a", width * 0.55)
        for i in (2, 3, 4, 5):
            if forks and random.random() < 0.75:
                drawn += twig(
                    *points[i],
                    angle + random.choice((-1, 1)) * random.uniform(0.5, 1.1),
                    length * 0.5,
                    width * 0.6,
                    forks - 1,
                )
        return drawn + "".join(
            path(leaf(x, y, random.random() * 6.3, 17, 8), random.choice(("#b0764a", "#8f8a4c", "#c4924f")))
            for x, y in at[1:]
            if random.random() < 0.45
        )

    letters = ""
    for u, w, turn in ((-0.3, -0.5, 0), (0.0, -0.35, 1), (0.25, -0.55, 0)):
        letters += polygon(
            [
                FRONT(u, SILL, w),
                FRONT(u + 0.24, SILL, w + 0.05 * turn),
                FRONT(u + 0.26, SILL, w + 0.17),
                FRONT(u + 0.03, SILL, w + 0.14),
            ],
            "#efe8d6",
            "#8d8272",
            1.6,
        )
    return (
        step(OLD_STONE)
        + letters
        + inked(body + twig(-0.95, 0.05, 1.5, 2.4, 8, 2) + twig(1.05, 0.05, 1.75, 2.0, 7, 2), "#38303c", 2.2, 0.2)
    )
