"""Tiles in the sun, and what lies on them."""

import math
from random import Random

from kit.colour import lit
from kit.joinery import laid
from kit.space import flat, oval, rounded
from kit.sunlight import Sunlight
from kit.svg import clipped, ellipse, inked, path, radial
from rooms.tea_room.places import COUNTER, HALF, ROOM, TABLE, WINDOW

GROUND, FRONT = ROOM.top(), -5.4
WHOLE = flat(GROUND, rounded(-HALF, FRONT, 2 * HALF, -FRONT))
EDGE = 0.44  # the frieze along the wall
SUN = Sunlight(ROOM, WINDOW, aside=0.66, near=1.72)


def tiles():
    """Terracotta, laid on the corner, inside a frieze of teal and cream."""
    random, half, tiles = Random(3), 0.36, []
    tones = ("#d98259", "#c96d4a")
    for i in range(int(-HALF / half) - 1, int(HALF / half) + 2):
        for j in range(int(-FRONT / half) + 2):
            if (i + j) % 2:
                continue
            u, w, gap = i * half, -EDGE - j * half, half - 0.012
            colour = lit(tones[i % 2], random.choice((-0.04, 0, 0, 0.05)))
            tiles.append((colour, [(u - gap, w), (u, w + gap), (u + gap, w), (u, w - gap)]))
    frieze, wide = [], 0.3
    for i in range(int(-HALF / wide) - 1, int(HALF / wide) + 1):
        u = i * wide
        frieze.append((("#2f9c90", "#f6dfb8")[i % 2], [(u, -0.1), (u + wide, -0.1), (u + wide, -0.34), (u, -0.34)]))
    return (
        path(WHOLE, "#a8543c")
        + laid(GROUND, tiles, 0.26)
        + path(flat(GROUND, rounded(-HALF, -EDGE, 2 * HALF, EDGE)), "#b45a40")
        + laid(GROUND, frieze, 0.3)
    )


def floor():
    drawn = tiles() + ellipse(900, 760, 820, 300, radial((0, "#ffe0a0", 0.5), (0.5, "#ffd890", 0.2), (1, "#ffd890", 0)))
    drawn += path(flat(GROUND, rounded(-HALF, -0.3, 2 * HALF, 0.5)), "#3a1440", opacity=0.45, blur=18)
    drawn += path("M-20 1000Q990 880 2000 1000V1160H-20z", "#4a1848", opacity=0.34, blur=44)
    return clipped(drawn, WHOLE) + SUN.on(WHOLE, "#54502c")


# ---- rugs, which come with what stands on them


def lying(place, outline, body):
    shape = flat(place.top(0.01), outline)
    shade = path(flat(place.top(0), outline), "#35123f", opacity=0.5, blur=4, transform="translate(4 7)")
    return shade + inked(path(shape, "#ffffff") + body + SUN.on(shape, "#38301c"), "#4a1c38", 2.2, 0.4)


def rings(*colours, radius=1.66, deep=1.12):
    """A round rug under the table."""
    place, body = TABLE.at(0, -0.16), ""
    for i, colour in enumerate(colours):
        share = 1 - i * 0.7 / len(colours)
        body += path(flat(place.top(0.01), oval(0, 0, radius * share, deep * share)), colour, lit(colour, -0.25), 1.4)
    return lying(place, oval(0, 0, radius, deep), body)


def petals(*colours, count=12):
    """One like a flower."""
    place, body = TABLE.at(0, -0.16), ""

    def flower(size):
        points = [(math.cos(i * math.pi / count), math.sin(i * math.pi / count)) for i in range(2 * count + 1)]
        bows = "".join(
            f"Q{c * size * 1.9} {d * size * 1.32} {e * size * 1.6} {f * size * 1.1}"
            for (c, d), (e, f) in zip(points[1::2], points[2::2])
        )
        return f"M{size * 1.6} 0{bows}Z"

    for i, colour in enumerate(colours):
        body += path(flat(place.top(0.01), flower(1 - i * 0.2)), colour, lit(colour, -0.25), 1.4)
    return lying(place, flower(1), body)


def runner(*colours):
    """A striped one before the counter."""
    place, body = COUNTER.at(0, -1.24), ""
    half, deep = 0.95, 0.4
    for i, colour in enumerate(colours):
        u, w = half - i * 0.07, deep - i * 0.07
        body += path(flat(place.top(0.01), rounded(-u, -w, 2 * u, 2 * w)), colour)
    fringe = "".join(f"M{u} {w / 20}L{u * 1.05} {w / 20}" for u in (-half, half) for w in range(-8, 9))
    return path(flat(place.top(0.01), fringe), "none", "#fff0d8", 3) + lying(
        place, rounded(-half, -deep, 2 * half, 2 * deep), body
    )
