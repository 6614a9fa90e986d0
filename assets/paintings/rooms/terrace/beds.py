"""The flower bed in front, on the lawn's side. Plants are drawn at 100 pixels a metre."""

import math
from random import Random

from kit.colour import BLUE, GREEN, ORANGE, PINK, RED, WHITE, WOOD, YELLOW, lit, mix, tone
from kit.curves import curve, limb
from kit.plants import ball, blossom, leaf, tuft
from kit.solids import SHADOW_COLOUR, box, cast
from kit.svg import across, disc, down, ellipse, group, inked, number, path, polygon, polyline
from rooms.terrace.old import DRY_GRASS
from rooms.terrace.places import BED

SOIL = ("#4a2c28", "#6d4434")


def planted(plants, random):
    """[(u, w, draw), ...] in the bed's metres, the far ones first."""
    drawn = ""
    for u, w, draw in sorted(plants, key=lambda plant: -plant[1]):
        drawn += group(
            ellipse(10, 2, 50, 13, SHADOW_COLOUR, opacity=0.3) + draw(random),
            at=BED(u, 0, w),
            scale=BED.scale(0, 0, w) / 100,
        )
    return drawn


def lavender(random):
    drawn = tuft(random, 0, 0, 64, GREEN[1:], 11, 0.7)
    for i in range(9):
        angle, length = (i - 4) * 0.14 + random.uniform(-0.05, 0.05), random.uniform(84, 122)
        x, y = math.sin(angle * 1.5) * length, -math.cos(angle) * length
        drawn += polyline([(0, 0), (x, y)], GREEN[2], 2.6) + path(
            limb([(x * 0.5, y * 0.5), (x * 0.75, y * 0.75), (x, y)], [4, 7, 3]), "#5a2ea8"
        )
        for k in range(8):
            t = 0.54 + k * 0.057
            drawn += ellipse(x * t - 3, y * t, 5 - k * 0.35, 3.8, "#bf98ff" if k % 2 else "#9460ea")
    return drawn


def tulips(material):
    def draw(random):
        drawn = ""
        for i in range(5):
            x, length = (i - 2) * 19 + random.uniform(-4, 4), random.uniform(66, 96)
            drawn += path(
                f"M{number(x * 0.5)} 0Q{number(x * 0.7)} {-length / 2:.0f} {number(x)} {-length:.0f}",
                "none",
                GREEN[2],
                5,
            )
            drawn += path(f"M{number(x * 0.6)} 2q-18 -26 -12 -56q14 18 16 54z", GREEN[i % 2 + 2])
            drawn += path(
                f"M{number(x)} {10 - length:.0f}q-18 -10 -15 -40q8 4 9 11q2 -11 6 -15q5 4 6 15q3 -7 9 -11q3 30 -15 40z",
                across(material[2], material[1], material[0]),
                lit(material[0], -0.15),
                2,
            )
        return drawn

    return draw


def daisies(colour, heart="#ffd84a"):
    def draw(random):
        return ball(random, 0, -20, 50, 28, GREEN, 15) + "".join(
            blossom(random, random.uniform(-42, 42), random.uniform(-48, -6), 12, colour, heart, 7) for _ in range(8)
        )

    return draw


def hosta(random):
    drawn, tones = "", ("#125a5c", "#1f8a72", "#52b882", "#b8eca4")
    for ring, count, length in ((0, 9, 82), (1, 8, 64), (2, 6, 46)):
        for i in range(count):
            angle = -math.pi * (i + 0.5) / count + random.uniform(-0.08, 0.08)
            size = length * random.uniform(0.88, 1.1)
            x, y = math.cos(angle) * size, math.sin(angle) * size * 0.75 - ring * 5
            colour, w = tone(tones, 0.55 - 0.25 * math.cos(angle) + ring * 0.1), size * 0.3
            px, py = -math.sin(angle) * w, math.cos(angle) * w
            drawn += path(
                f"M0 -4"
                f"C{x * 0.3 + px:.0f} {y * 0.3 + py:.0f} {x * 0.8 + px:.0f} {y * 0.8 + py:.0f} {x:.0f} {y:.0f}"
                f"C{x * 0.8 - px:.0f} {y * 0.8 - py:.0f} {x * 0.3 - px:.0f} {y * 0.3 - py:.0f} 0 -4z",
                down(mix(colour, tones[3], 0.35), mix(colour, tones[0], 0.25)),
                "#0f4650",
                2,
            ) + polyline([(x * 0.15, y * 0.15), (x * 0.85, y * 0.85)], tones[3], 2, opacity=0.7)
    return drawn


def sunflower(random):
    height = random.uniform(88, 118)
    drawn = path(f"M0 0C-8 {-height * 0.4:.0f} 8 {-height * 0.7:.0f} 0 {-height:.0f}", "none", GREEN[1], 10) + path(
        f"M0 0C-8 {-height * 0.4:.0f} 8 {-height * 0.7:.0f} 0 {-height:.0f}", "none", GREEN[3], 5
    )
    for y, angle in ((0.3, 0.4), (0.45, 2.8), (0.62, 0.2), (0.2, 2.6)):
        drawn += path(leaf(0, -height * y, -angle, 36, 19), down(GREEN[3], GREEN[2]), GREEN[0], 2)
    petals = "".join(
        leaf(math.cos(a) * 11, -height + math.sin(a) * 10, a, 21, 9) for a in (math.tau * i / 16 for i in range(16))
    )
    return (
        drawn
        + path(petals, "#f0940f", "#b8620c", 3)
        + path(petals, down("#fff08a", "#ffc62c"))
        + ellipse(0, -height, 15, 14, down("#9a5a30", "#5c2f22"), "#47211c", 2)
        + ellipse(-3, -height - 4, 7, 5, "#b8784a", opacity=0.7)
    )


def cabbage(random):
    drawn = ""
    for i, (r, colour) in enumerate(((46, "#1f8a62"), (36, "#46b070"), (25, "#8ad48a"), (14, "#cdf0a8"))):
        shape = [
            (
                math.cos(a) * r * random.uniform(0.92, 1.1),
                -24 + math.sin(a) * r * 0.72 * random.uniform(0.92, 1.1) - i * 3,
            )
            for a in (math.tau * k / 9 for k in range(9))
        ]
        drawn += path(curve(shape), colour, "#14604a", 2)
    return drawn


def carrots(random):
    drawn = "".join(
        path(f"M{x} -2q-9 -2 -8 -16q8 -6 16 0q1 14 -8 16z", down(ORANGE[2], ORANGE[1]), ORANGE[0], 2)
        for x in (-30, 0, 30)
    )
    return drawn + "".join(tuft(random, x, -16, 48, GREEN[2:], 7, 0.7) for x in (-30, 0, 30))


def rose(x, y, r, material):
    """Petals that wrap around each other."""
    lobes = "".join(disc(math.cos(a) * 42, math.sin(a) * 40, 58) for a in (math.tau * i / 5 + 0.3 for i in range(5)))
    folds = "M-78 -6q10 62 74 64q66 -4 78 -66M-46 -34q22 -44 66 -30q42 22 20 66"
    folds += "M-38 -8q2 44 44 38q36 -12 24 -44M-8 -2q6 -26 26 -8"
    bloom = path(lobes, material[0], material[0], 22) + path(lobes, down(*material[::-1]))
    return group(bloom + path(folds, line=mix(material[0], material[1], 0.25), width=12), at=(x, y), scale=r / 100)


def rose_bush(material):
    def draw(random):
        drawn = ball(random, 0, -46, 62, 50, GREEN, 16)
        for _ in range(10):
            drawn += rose(random.uniform(-48, 48), random.uniform(-84, -12), random.uniform(14, 18), material)
        return drawn

    return draw


def butterfly(u, v, w, material, turn=0):
    """Seen from above, on its way over the flowers."""
    wing = path(
        "M0 0C-8 -26 -34 -30 -34 -12C-34 2 -16 6 0 2C-18 8 -22 24 -10 24C-2 24 0 10 0 2z",
        down(material[2], material[1]),
        lit(material[0], -0.2),
        3,
    )
    body = wing + group(wing, scale=(-0.72, 1)) + path("M0 -6V16", line="#3a1a3a", width=5)
    return group(body, at=BED(u, v, w), scale=BED.scale() / 210, turn=turn)


def earth(points):
    at = [BED(u, 0, w) for u, w in points]
    return path(curve([(x + 5, y + 7) for x, y in at]), SHADOW_COLOUR, opacity=0.4, blur=3) + path(
        curve(at), down(SOIL[1], SOIL[0])
    )


ROUND = [(-1.75, 0.9), (-0.6, 1.2), (0.65, 0.95), (1.15, 0.2), (0.95, -0.7), (-0.2, -1.1), (-1.5, -0.95), (-2.1, 0)]


def border_stones(random):
    """Round stones along the bed's edge, far and near ones apart."""
    far = near = ""
    for i in range(len(ROUND)):
        (u0, w0), (u1, w1) = ROUND[i], ROUND[(i + 1) % len(ROUND)]
        count = round(math.hypot(u1 - u0, w1 - w0) / 0.27)
        for k in range(count):
            u, w = u0 + (u1 - u0) * k / count, w0 + (w1 - w0) * k / count
            x, y = BED(u * 1.04, 0, w * 1.04)
            r, colour = BED.scale(0, 0, w) * random.uniform(0.13, 0.18), random.choice(
                ("#d8cbd6", "#c5bccf", "#ecdccb", "#b5abc6")
            )
            stone = ellipse(x + 5, y + 5, r, r * 0.5, SHADOW_COLOUR, opacity=0.4) + ellipse(
                x, y - r * 0.25, r, r * 0.68, down(lit(colour, 0.6), colour, lit(colour, -0.4)), lit(colour, -0.6), 2.2
            )
            if w > 0.05:
                far += stone
            else:
                near += stone
    return far, near


def cottage_bed():
    """Tulips in front of lavender, as in a painted letter."""
    random = Random(44)
    far, near = border_stones(random)
    plants = [
        (-1.5, 0.55, lavender),
        (-0.95, 0.75, lavender),
        (-0.4, 0.85, lavender),
        (0.15, 0.75, lavender),
        (0.6, 0.5, daisies("#ffffff")),
        (-1.75, 0.0, hosta),
        (-1.2, 0.15, tulips(YELLOW)),
        (-0.6, 0.25, tulips(RED)),
        (0.0, 0.2, tulips(YELLOW)),
        (0.75, -0.05, daisies("#ff9cc6")),
        (-1.35, -0.5, daisies("#ffffff")),
        (-0.75, -0.4, hosta),
        (-0.1, -0.4, tulips(PINK)),
        (0.5, -0.45, daisies("#ffffff")),
        (-0.35, -0.85, daisies("#ff9cc6")),
    ]
    return (
        earth(ROUND)
        + inked(far + planted(plants, random) + near, "#1f2f3c", 2, 0.25)
        + butterfly(0.75, 0.95, 0.4, BLUE, 24)
    )


def raised_beds():
    """Two boxes of vegetables, with sunflowers for the birds."""
    random = Random(7)
    back, front = BED.at(-0.3, 0.62, 4), BED.at(-0.55, -0.62, 4)
    drawn = shadow = ""
    for frame, low, plants in (
        (back, 0.36, ((-1.0, sunflower), (-0.35, sunflower), (0.3, sunflower), (0.95, sunflower))),
        (front, 0.34, ((-1.05, cabbage), (-0.35, carrots), (0.35, cabbage), (1.0, carrots))),
    ):
        shadow += cast(frame, (-1.45, 1.45, 0, low, -0.4, 0.4), opacity=0.4)
        drawn += box(frame, (-1.45, 1.45), (0, low), (-0.4, 0.4), WOOD)
        drawn += polyline([frame(-1.45, low / 2, -0.4), frame(1.45, low / 2, -0.4)], WOOD[0], 3)
        drawn += "".join(box(frame, (u, u + 0.1), (0, low + 0.06), (-0.46, -0.38), WOOD) for u in (-1.48, -0.05, 1.38))
        drawn += polygon(
            [frame(-1.36, low, -0.32), frame(1.36, low, -0.32), frame(1.36, low, 0.33), frame(-1.36, low, 0.33)],
            down(SOIL[0], SOIL[1]),
        )
        for u, draw in plants:
            drawn += group(draw(random), at=frame(u, low, 0), scale=frame.scale() / 100)
    can = BED(1.3, 0, -0.75)
    water = group(
        ellipse(12, 2, 48, 11, SHADOW_COLOUR, opacity=0.4)
        + path("M28 -12L64 -54L74 -48L34 0z", down(BLUE[2], BLUE[1]), BLUE[0], 2)
        + path("M58 -62L82 -44L70 -38L52 -56z", BLUE[1], BLUE[0], 2)
        + path("M-30 0V-46H30V0Q0 10 -30 0z", across(BLUE[2], BLUE[1], BLUE[0]))
        + ellipse(0, -46, 30, 8, BLUE[0])
        + path("M-26 -44C-20 -86 26 -84 28 -46M-30 -36C-58 -36 -56 -4 -30 -6", "none", BLUE[0], 7),
        at=can,
        scale=BED.scale() / 130,
    )
    return shadow + inked(drawn + water, "#3c1c1c", 2.2, 0.3)


def rose_garden():
    """Roses inside clipped box, around a white obelisk."""
    random = Random(17)

    def hedge(points):
        drawn = ""
        for u, w in points:
            x, y = BED(u, 0.2, w)
            k = BED.scale(0, 0, w) / 190
            drawn += ball(random, x, y, 36 * k, 32 * k, GREEN[:4] + ("#a4d85c",), 10, noise=0.05)
        return drawn

    ring = [(-0.45 + math.cos(a) * 1.55, math.sin(a) * 1.0) for a in (math.tau * i / 30 for i in range(30))]
    far = hedge(sorted((p for p in ring if p[1] > 0), key=lambda p: -p[1]))
    near = hedge(sorted((p for p in ring if p[1] <= 0), key=lambda p: -p[1]))
    plants = [
        (-1.35, 0.35, rose_bush(PINK)),
        (-0.85, 0.62, rose_bush(WHITE)),
        (0.0, 0.62, rose_bush(PINK)),
        (0.5, 0.3, rose_bush(RED)),
        (-1.45, -0.25, rose_bush(RED)),
        (0.55, -0.25, rose_bush(WHITE)),
        (-0.95, -0.5, rose_bush(PINK)),
        (0.05, -0.52, rose_bush(RED)),
    ]

    def obelisk(random):
        lines = [
            [(-44, 0), (-9, -210)],
            [(44, 0), (9, -210)],
            [(0, 6), (0, -212)],
            [(-38, -40), (38, -40)],
            [(-29, -95), (29, -95)],
            [(-20, -150), (20, -150)],
        ]
        drawn = (
            "".join(polyline(line, WHITE[0], 12) for line in lines)
            + "".join(polyline(line, WHITE[2], 7.5) for line in lines)
            + ellipse(0, -222, 13, 13, down("#fff", WHITE[1]), WHITE[0], 2)
        )
        for i in range(9):
            t = i / 8
            drawn += ball(random, math.sin(i * 1.9) * 30 * (1 - 0.7 * t), -20 - t * 165, 21, 17, GREEN, 11)
        for i in range(16):
            t = i / 15
            drawn += blossom(
                random,
                math.sin(i * 1.6) * 34 * (1 - 0.7 * t),
                -20 - t * 170,
                12,
                ("#ff8fb0", "#fff3f6", "#ff5f8f")[i % 3],
            )
        return drawn

    plants.append((-0.45, 0.05, obelisk))
    return (
        earth([(-0.45 + math.cos(a) * 1.6, math.sin(a) * 1.05) for a in (math.tau * i / 12 for i in range(12))])
        + inked(far + planted(plants, random) + near, "#12313a", 2, 0.3)
        + butterfly(0.55, 1.0, 0.3, YELLOW, -22)
    )


def meadow():
    """Grass as high as a knee. Dandelions don't mind."""
    random = Random(66)
    drawn = ""
    spots = []
    while len(spots) < 210:
        u, w = random.uniform(-2.9, 1.3), random.uniform(-1.9, 2.6)
        if (u + 0.9) ** 2 / 4.2 + (w - 0.3) ** 2 / 5 < random.uniform(0.55, 1.05):
            spots.append((u, w))
    for u, w in sorted(spots, key=lambda p: -p[1]):
        x, y = BED(u, 0, w)
        scale = BED.scale(0, 0, w)
        height = scale * random.uniform(0.2, 0.44)
        drawn += tuft(random, x, y + height * 0.1, height, DRY_GRASS, 9, 0.7)
        if random.random() < 0.2:
            top, lean = height * random.uniform(1.1, 1.5), random.uniform(-14, 14)
            drawn += path(
                f"M{x:.1f} {y:.1f}q{lean * 0.2:.1f} {-top * 0.6:.1f} {lean:.1f} {-top:.1f}", "none", "#7d8a52", 3
            )
            if random.random() < 0.5:
                drawn += ellipse(x + lean, y - top, 11, 11, "#f5f0e2", opacity=0.8) + ellipse(
                    x + lean, y - top, 4, 4, "#cfc6a8"
                )
            else:
                drawn += ellipse(x + lean, y - top, 9, 7.5, "#f0bc34", "#a86c1c", 2)
    return (
        path(curve([BED(u * 1.1 - 0.35, 0, w * 1.3 + 0.1) for u, w in ROUND]), "#55653e", opacity=0.5, blur=5) + drawn
    )
