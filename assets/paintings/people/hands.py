"""Hands, and the forearm that is one mass with them.

The wrist is at (0, 0), the fingers point up, we see the palm, and the thumb is at the right.
"""

import math

from kit.colour import mix
from kit.curves import curve, limb, spots
from kit.svg import clipped, path
from people.solid import outside

PALM = "-17,6 -25,-14 -31,-42 -27,-62 -10,-70 10,-71 27,-62 31,-40 25,-14 17,6"
LIFELINES = ("-21,-45 -2,-52 19,-46", "15,-52 5,-32 10,-9")
SPREAD = (
    ("-22,-54 -36,-82 -43,-98", (10, 9, 7.5)),
    ("-9,-60 -16,-98 -19,-120", (10.5, 10, 8)),
    ("6,-62 8,-102 9,-128", (11, 10, 8)),
    ("20,-58 31,-94 37,-115", (11, 10, 8)),
    ("12,-16 38,-34 58,-58", (14, 12.5, 9)),
)
TOGETHER = (
    ("-20,-52 -25,-82 -24,-100", (10, 9.5, 8)),
    ("-7,-58 -9,-96 -8,-117", (10.5, 10, 8.5)),
    ("7,-60 8,-100 9,-123", (11, 10, 8.5)),
    ("21,-56 25,-90 25,-111", (11, 10, 8.5)),
    ("12,-12 36,-32 47,-58", (14, 12, 9)),
)
CURLED = (("-23,-54 -20,-32", (10.5, 9)), ("-9,-61 -7,-34", (11.5, 10)), ("7,-62 7,-34", (11.5, 10.5)))
FOREFINGER = ("20,-54 25,-92 28,-122", (11.5, 10.5, 8.5))
FOREFINGER_CURLED = ("22,-60 22,-34", (11.5, 10.5))
THUMB_ACROSS = ("20,-12 20,-30 -2,-37", (13, 11.5, 9))
THUMB_UP = ("14,-22 40,-40 66,-46", (15, 12.5, 10))
THUMB_ASIDE = ("12,-14 38,-32 56,-52", (14, 12, 9.5))
HANDS = {  # from behind to the front; the palm covers the roots of the fingers
    "open": (*SPREAD, PALM, *LIFELINES),
    "flat": (*TOGETHER, PALM),
    "point": (FOREFINGER, PALM, *CURLED, THUMB_ACROSS),
    "pinch": (FOREFINGER, THUMB_ASIDE, PALM, *CURLED),
    "thumb": (THUMB_UP, PALM, *CURLED, FOREFINGER_CURLED),
}


def hand(kind, wrist, turn, size=1, mirrored=False):
    """The parts of a hand, from behind to the front: pairs of what it is and its path data."""
    cos, sin, side = math.cos(math.radians(turn)), math.sin(math.radians(turn)), -1 if mirrored else 1

    def placed(points):
        return [
            (wrist[0] + size * (side * x * cos - y * sin), wrist[1] + size * (side * x * sin + y * cos))
            for x, y in spots(points)
        ]

    parts = []
    for part in HANDS[kind]:
        if part is PALM:
            parts.append(("palm", curve(placed(part))))
        elif part in LIFELINES:
            parts.append(("crease", curve(placed(part), closed=False)))
        else:
            points, radii = part
            parts.append(("finger", limb(placed(points), [r * size for r in radii])))
    return parts


def gripping(x, y, size=1):
    """Four fingers that come from the right, around a thing whose edge is at (x, y)."""
    return [
        (
            "finger",
            limb(
                [(x + dx * size, y + (row * 15 + dy) * size) for dx, dy in ((50, 14), (22, 16), (4, 18))],
                [11 * size, 10.5 * size, 9 * size],
            ),
        )
        for row in range(4)
    ]


def flesh(skin, parts, forearm=None, inner=None):
    """Hand and forearm with one outline around both; `inner` is the skin of the palm's side, if it is lighter."""
    ink, dark, base, bright = skin
    masses = [d for kind, d in parts if kind != "crease"] + ([forearm] if forearm else [])
    drawn = "".join(path(d, ink, ink, 7) for d in masses)
    if forearm:
        drawn += path(forearm, base) + clipped(
            outside(forearm, (-7, -8), dark, 0.75) + outside(forearm, (5, 5), bright, 0.6), forearm
        )
    _, dark, base, bright = inner or skin
    crease = mix(dark, ink, 0.55)
    for kind, d in parts:
        if kind == "crease":
            drawn += path(d, "none", dark, 2.8)
            continue
        finger = kind == "finger"
        drawn += path(d, base, crease if finger else None, 2.6)
        depth = 4 if finger else 6
        drawn += clipped(
            outside(d, (-depth, -depth), dark, 0.6 if finger else 0.4)
            + outside(d, (4, 4), bright, 0.8 if finger else 0),
            d,
        )
    return drawn
