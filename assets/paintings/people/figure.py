"""How people are drawn: bodies with an outline, folds, clothes with sleeves, arms and hands.

A material is a row of four tones: ink, dark, base, light. Light comes from the upper left.
"""

import math

from kit.colour import mix
from kit.curves import curve, limb
from kit.svg import clipped, ellipse, gradient, group, path, radial

EVERYWHERE = "M-3000-3000H3000V3000H-3000z"


def outside(d, shift, fill, opacity):
    """What lies outside the moved shape. Clipped to the shape itself this is its shade, or its light edge."""
    return group(path(EVERYWHERE + d, fill, fill_rule="evenodd"), at=shift, opacity=opacity)


def solid(d, material, line=5, depth=1, shade=0.42, light=0.45, inside=""):
    """A body of one material. `depth` is how far shade and light edge reach in, `inside` what is drawn on it."""
    ink, dark, base, bright = material
    modelling = (
        outside(d, (-9 * depth, -11 * depth), mix(dark, ink, 0.35), shade)
        + outside(d, (7 * depth, 9 * depth), mix(bright, "#ffffff", 0.35), light)
        + inside
        + outside(d, (-4 * depth, -4 * depth), mix(bright, "#ff9ec0", 0.4), 0.3)  # what the ground reflects
    )
    fill = gradient([(0, bright), (0.45, base), (1, dark)], (0.3, 0), (0.62, 1))
    return path(d, fill) + clipped(modelling, d) + path(d, "none", ink, line)


def line(points, colour, width=3, **settings):
    return path(curve(points, closed=False), "none", colour, width, **settings)


def stroke(points, width, colour, opacity=1):
    """Thick in the middle, pointed at the ends: a fold, a gloss, a wrinkle."""
    radii = [0.4] + [width / 2] * (len(points) - 2) + [0.4]
    return path(limb(points, radii, False, False), colour, opacity=opacity)


def glow(x, y, rx, ry, colour, opacity):
    return ellipse(x, y, rx, ry, radial((0, colour, opacity), (0.45, colour, opacity * 0.62), (1, colour, 0)))


def between(a, b, share):
    return a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share


def direction(a, b):
    length = math.dist(a, b) or 1
    return (b[0] - a[0]) / length, (b[1] - a[1]) / length


# ---- hands. The wrist is at (0, 0), the fingers point up, we see the palm and the thumb is at the right.

PALM = [(-17, 6), (-25, -14), (-31, -42), (-27, -62), (-10, -70), (10, -71), (27, -62), (31, -40), (25, -14), (17, 6)]
SPREAD = [
    ([(-22, -54), (-36, -82), (-43, -98)], [10, 9, 7.5]),
    ([(-9, -60), (-16, -98), (-19, -120)], [10.5, 10, 8]),
    ([(6, -62), (8, -102), (9, -128)], [11, 10, 8]),
    ([(20, -58), (31, -94), (37, -115)], [11, 10, 8]),
    ([(12, -16), (38, -34), (58, -58)], [14, 12.5, 9]),
]
TOGETHER = [
    ([(-20, -52), (-25, -82), (-24, -100)], [10, 9.5, 8]),
    ([(-7, -58), (-9, -96), (-8, -117)], [10.5, 10, 8.5]),
    ([(7, -60), (8, -100), (9, -123)], [11, 10, 8.5]),
    ([(21, -56), (25, -90), (25, -111)], [11, 10, 8.5]),
    ([(12, -12), (36, -32), (47, -58)], [14, 12, 9]),
]
CURLED = [
    ([(-23, -54), (-20, -32)], [10.5, 9]),
    ([(-9, -61), (-7, -34)], [11.5, 10]),
    ([(7, -62), (7, -34)], [11.5, 10.5]),
]
FOREFINGER = ([(20, -54), (25, -92), (28, -122)], [11.5, 10.5, 8.5])
FOREFINGER_CURLED = ([(22, -60), (22, -34)], [11.5, 10.5])
THUMB_ACROSS = ([(20, -12), (20, -30), (-2, -37)], [13, 11.5, 9])
THUMB_UP = ([(14, -22), (40, -40), (66, -46)], [15, 12.5, 10])
HANDS = {  # from behind to the front; the palm covers the roots of the fingers
    "open": [*SPREAD, PALM],
    "flat": [*TOGETHER, PALM],
    "point": [FOREFINGER, PALM, *CURLED, THUMB_ACROSS],
    "fist": [PALM, *CURLED, FOREFINGER_CURLED, THUMB_ACROSS],
    "thumb": [THUMB_UP, PALM, *CURLED, FOREFINGER_CURLED],
    "none": [],
}


def hand(kind, wrist, turn=0, size=1, mirrored=False):
    """The parts of a hand: pairs of path data and whether it is a finger."""
    cos, sin, side = math.cos(math.radians(turn)), math.sin(math.radians(turn)), -1 if mirrored else 1

    def placed(points):
        return [
            (wrist[0] + size * (side * x * cos - y * sin), wrist[1] + size * (side * x * sin + y * cos))
            for x, y in points
        ]

    return [
        (curve(placed(part)), False) if part is PALM else (limb(placed(part[0]), [r * size for r in part[1]]), True)
        for part in HANDS[kind]
    ]


def gripping(x, y, size=1, side=1):
    """Four fingers around a thing whose edge is at (x, y); they come from the right, or with side=-1 the left."""
    return [
        (
            limb(
                [(x + side * dx * size, y + (row * 15 + dy) * size) for dx, dy in ((50, 14), (22, 16), (4, 18))],
                [11 * size, 10.5 * size, 9 * size],
            ),
            True,
        )
        for row in range(4)
    ]


def flesh(skin, parts, forearm=None, palm=None):
    """Hand and forearm are one mass with one outline; `palm` is the skin of a lighter inner side."""
    ink, dark, base, bright = skin
    everything = [d for d, _ in parts] + ([forearm] if forearm else [])
    drawn = "".join(path(d, ink, ink, 7) for d in everything)
    if forearm:
        drawn += path(forearm, base)
    _, dark, inner, bright = palm or skin
    for d, is_finger in parts:
        drawn += path(d, inner, mix(dark, ink, 0.55), 2.6 if is_finger else 0)
        if is_finger:
            drawn += clipped(outside(d, (-4, -4), dark, 0.6) + outside(d, (4, 4), bright, 0.8), d)
    return drawn


# ---- arms and clothes


class Arm:
    """From the shoulder over the elbow to the wrist, in a sleeve that ends at a share of the forearm."""

    def __init__(
        self,
        shoulder,
        elbow,
        wrist,
        hand="none",
        turn=0,
        mirrored=False,
        hand_size=0.95,
        radii=(40, 36, 33),
        forearm=(27, 23, 17),
        sleeve=0.25,
        parts=None,
    ):
        self.shoulder, self.elbow, self.wrist, self.radii = shoulder, elbow, wrist, radii
        self.cuff = between(elbow, wrist, sleeve)
        thick, middle, thin = radii
        swell = thick * 0.12 * (1 if elbow[0] > shoulder[0] else -1)
        x, y = between(shoulder, elbow, 0.5)
        self.upper = limb([shoulder, (x + swell, y), elbow], [thick, (thick + middle) / 2 + 1, middle])
        self.lower = limb(
            [elbow, between(elbow, self.cuff, 0.5), self.cuff], [middle, (middle + thin) / 2 + 1, thin], round_end=False
        )
        self.forearm = limb(
            [between(elbow, wrist, sleeve + 0.02), between(elbow, wrist, 0.62), wrist], forearm, False, False
        )
        dx, dy = direction(elbow, wrist)
        self.parts = parts or globals()["hand"](
            hand, wrist, math.degrees(math.atan2(dx, -dy)) + turn, hand_size, mirrored
        )

    def folds(self, cloth):
        """They run outwards from the inner bend of the elbow."""
        ink, dark, _, _ = cloth
        up, down = direction(self.elbow, self.shoulder), direction(self.elbow, self.wrist)
        x, y = direction((0, 0), (up[0] + down[0], up[1] + down[1]))
        straight = max(0.55, math.sqrt(max(0, (1 - up[0] * down[0] - up[1] * down[1]) / 2)))  # 1: not bent at all
        r = self.radii[1]

        def at(inwards, aside):
            return self.elbow[0] + x * inwards - y * aside, self.elbow[1] + y * inwards + x * aside

        drawn = stroke([at(r / straight, 0), at(r * 0.45, 3), at(-r * 0.1, 0)], 6, ink)
        for side in (1, -1):
            drawn += stroke(
                [at(r * 0.55, side * r * 0.32), at(r * 0.12, side * r * 0.65), at(-r * 0.3, side * r * 0.75)],
                6,
                mix(dark, ink, 0.45),
                0.6,
            )
        return drawn

    def front(self, skin, cuff, palm=None):
        """What lies before the body: forearm, hand, and the cuff that hides where they begin."""
        dx, dy = direction(self.elbow, self.wrist)
        x, y = self.cuff
        reach, thick = self.radii[2] + 1, self.radii[0] * 0.28 + 2

        def across(length, forth):
            return [(x - dy * side * length + dx * forth, y + dx * side * length + dy * forth) for side in (-1, 1)]

        start, end = across(reach, 0)
        shade = path(limb(across(60, 20), [12, 12]), skin[1], opacity=0.9)
        return (
            flesh(skin, self.parts, self.forearm, palm)
            + clipped(shade + outside(self.forearm, (-6, -7), skin[1], 0.7), self.forearm)
            + solid(limb([start, (x + dx * 5, y + dy * 5), end], [thick, thick + 1, thick]), cuff, 4.5, 0.45)
        )


def clothes(torso, arms, cloth, top, bottom, inside="", line_width=5):
    """Torso and sleeves are one mass with one outline; the seams between them fade towards the shoulder."""
    ink, dark, base, bright = cloth
    shade = mix(dark, ink, 0.35)
    fill = gradient([(0, bright), (0.42, base), (1, dark)], (250, top), (330, bottom), absolute=True)
    drawn = "".join(
        path(d, ink, ink, line_width * 2) for d in [torso] + [d for arm in arms for d in (arm.upper, arm.lower)]
    )
    shadows = "".join(path(arm.upper + arm.lower, shade) for arm in arms)
    drawn += path(torso, fill) + clipped(
        outside(torso, (-9, -8), shade, 0.4) + inside + group(shadows, at=(7, 12), opacity=0.34), torso
    )
    for arm in arms:

        def fading(colour, *stops, ends=(arm.shoulder, arm.elbow)):
            return gradient([(place, colour, opacity) for place, opacity in stops], *ends, absolute=True)

        seam = fading(ink, (0.1, 0), (0.55, 1))
        drawn += path(arm.upper, "none", seam, line_width * 2 - 1) + path(arm.lower, "none", ink, line_width * 2 - 1)
        drawn += path(arm.upper, fill) + path(arm.lower, fill)
        along = ((0, 0), (0.4, 1), (0.75, 1), (1, 0))
        drawn += clipped(
            outside(arm.upper, (-9, -10), fading(shade, *along), 0.5)
            + outside(arm.upper, (7, 8), fading(bright, *along), 0.5),
            arm.upper,
        )
        below = (arm.elbow, arm.cuff)
        drawn += clipped(
            outside(arm.lower, (-9, -10), fading(shade, (0, 0), (0.5, 1), ends=below), 0.5)
            + outside(arm.lower, (7, 8), fading(bright, (0, 0), (0.5, 1), ends=below), 0.5),
            arm.lower,
        )
        drawn += clipped(arm.folds(cloth), arm.upper + arm.lower)
    return drawn
