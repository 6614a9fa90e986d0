"""The large tree on the left, drawn around its foot at 100 pixels a metre."""

from random import Random

from kit.colour import DARK_WOOD, GREEN, RED, WOOD, lit
from kit.curves import limb
from kit.plants import ball, blossom, crown, dapples, tuft
from kit.solids import SHADOW_COLOUR
from kit.svg import across, down, ellipse, group, inked, number, numbers, path, polyline
from rooms.terrace.old import DRY_GRASS
from rooms.terrace.places import TREE

PINK = ("#a8327c", "#dc5a9c", "#f587b9", "#ffb9d6", "#fff0f5")
CYPRESS = ("#113c48", "#1a5f5c", "#2b876d", "#57b483", "#a9e3a0")


def standing(shadow, body, ink):
    return group(shadow + inked(body, ink, 2.6, 0.35), at=TREE(0, 0), scale=TREE.scale() / 100)


def shade(x, width, height=46, seed=2, colour=SHADOW_COLOUR, opacity=0.42):
    """What its crown throws on the ground, away from the sun."""
    random = Random(seed)
    return ellipse(14, 6, 74, 17, "#2a1650", opacity=0.5, blur=5) + path(
        dapples(random, x, 14, width, height, int(width * height / 210), 30), colour, opacity=opacity, blur=1.5
    )


def trunk(random, points, radii, material):
    """Its roots spread into the grass."""
    foot = "".join(
        path(
            limb(
                [
                    (points[0][0] + side * 0.2, points[1][1] * 0.45),
                    (points[0][0] + side * 0.7, -4),
                    (points[0][0] + side * 1.5, 12),
                ],
                [radii[0] * 0.5, 10, 3],
            ),
            across(material[2 if side < 0 else 1], material[1 if side < 0 else 0]),
            lit(material[0], -0.25),
            2,
        )
        for side in (-38, 38, 6)
    )
    grass = "".join(
        tuft(random, points[0][0] + dx, 18, random.uniform(20, 34), GREEN[1:4], 7) for dx in (-58, -34, 30, 60)
    )
    return foot + bough(points, radii, material, False) + bark(random, points) + grass


def bough(points, radii, material, round_start=True):
    shape = limb(points, radii, round_start)
    return path(shape, across(material[2], material[1], material[0]), lit(material[0], -0.25), 2)


def bark(random, points, count=9):
    """Short grooves along the trunk."""
    drawn = ""
    for _ in range(count):
        i = random.randrange(len(points) - 1)
        (x0, y0), (x1, y1) = points[i], points[i + 1]
        t, side = random.random() * 0.6, random.uniform(-9, 11)
        drawn += f"M{numbers(x0 + (x1 - x0) * t + side, y0 + (y1 - y0) * t)}"
        drawn += f"l{numbers((x1 - x0) * 0.3, (y1 - y0) * 0.3)}"
    return path(drawn, "none", "#5a2f2c", 3, opacity=0.6)


def apple(random, x, y, r=15):
    return (
        ellipse(x + 3, y + 6, r, r, "#0d3a34", opacity=0.45)
        + ellipse(x, y, r, r * 0.96, down("#ff8f6e", "#ee3b3f", "#b01838"), "#74102f", 2.4)
        + ellipse(x - r * 0.32, y - r * 0.38, r * 0.26, r * 0.2, "#ffffff", opacity=0.9)
        + path(f"M{number(x)} {number(y - r + 3)}q2 -7 7 -9", "none", "#40211c", 2.8)
    )


def apple_tree():
    """Round, heavy and friendly, with a swing."""
    random = Random(14)
    body = bough([(0, -120), (-60, -180), (-130, -250)], [17, 13, 9], WOOD) + bough(
        [(2, -140), (70, -190), (150, -262)], [17, 14, 9], WOOD
    )
    body += trunk(random, [(0, 8), (4, -70), (-4, -150), (6, -250)], [36, 27, 25, 22], WOOD)
    balls = [
        (100, -272, 100, 72),
        (-118, -270, 104, 72),
        (0, -282, 112, 78),
        (-178, -350, 96, 84),
        (178, -345, 98, 84),
        (20, -372, 140, 100),
        (-92, -445, 118, 92),
        (100, -448, 112, 88),
        (4, -512, 108, 76),
    ]
    leaves = crown(random, balls, GREEN, 21, contrast=0.24)
    for x, y in (
        (-196, -332),
        (-168, -352),
        (-96, -258),
        (-70, -276),
        (-116, -446),
        (-88, -462),
        (-20, -372),
        (10, -352),
        (52, -470),
        (120, -420),
        (146, -436),
        (196, -318),
        (112, -268),
        (88, -250),
        (-30, -520),
    ):
        leaves += apple(random, x + random.uniform(-5, 5), y)
    ropes = polyline([(-132, -262), (-136, -66)], "#6d3a2c", 7) + polyline([(-132, -262), (-136, -66)], "#f0cf94", 4)
    ropes += polyline([(-84, -262), (-78, -62)], "#6d3a2c", 7) + polyline([(-84, -262), (-78, -62)], "#f0cf94", 4)
    seat = path("M-146 -70L-68 -66L-66 -54L-144 -58z", down(RED[2], RED[1]), RED[0], 2)
    return standing(
        shade(170, 270) + ellipse(-104, 16, 44, 8, SHADOW_COLOUR, opacity=0.4, blur=2),
        body + ropes + leaves + seat,
        "#123a2e",
    )


def cherry_tree():
    """Flat pink clouds on dark bent boughs."""
    random = Random(21)
    body = bough([(4, -120), (-80, -190), (-190, -250)], [16, 12, 7], DARK_WOOD) + bough(
        [(16, -170), (90, -200), (190, -292)], [16, 12, 7], DARK_WOOD
    )
    body += trunk(random, [(10, 8), (-12, -80), (24, -170), (-16, -270), (-40, -380)], [33, 25, 22, 16, 9], DARK_WOOD)
    balls = [
        (-46, -318, 84, 40),
        (112, -236, 96, 46),
        (-206, -272, 118, 54),
        (184, -322, 128, 58),
        (-86, -372, 130, 58),
        (66, -430, 140, 64),
        (-66, -492, 104, 46),
    ]
    leaves = "".join(crown(random, [each], PINK, 15, width=0.8) for each in balls)
    for _ in range(34):
        x, y, rx, ry = random.choice(balls)
        leaves += blossom(
            random,
            x + random.uniform(-0.8, 0.8) * rx,
            y + random.uniform(-0.7, 0.6) * ry,
            random.uniform(9, 13),
            "#fff2f7",
            "#f05a94",
        )
    petals = "".join(
        ellipse(random.uniform(-240, 330), random.uniform(-6, 60), 6, 3.4, random.choice(PINK[2:])) for _ in range(70)
    )
    return standing(shade(160, 260, seed=3) + petals, body + leaves, "#5c1440")


def cypresses():
    """Three slim ones of different height."""
    random = Random(3)
    shadow = body = ""
    for x, foot, height, width in ((-118, -12, 380, 50), (124, -8, 440, 56), (0, 6, 560, 70)):
        shadow += ellipse(x + 12, foot + 2, width * 0.9, 14, "#2a1650", opacity=0.5, blur=4)
        shadow += path(
            f"M{x - 20} {foot}L{x + height * 0.9} {foot - 34}L{x + 20} {foot + 12}z",
            SHADOW_COLOUR,
            opacity=0.36,
            blur=2,
        )
        body += path(f"M{x - 10} {foot + 6}v-50h20v50z", WOOD[0])
        for i in range(11):
            t = i / 10
            body += ball(
                random,
                x + random.uniform(-4, 4),
                foot - 40 - t * (height - 60),
                width * (0.72 + 0.95 * t - 1.6 * t * t) + 5,
                height * 0.085,
                CYPRESS,
                18,
                width=0.38,
                droop=-1.8,
                light=0.05 * t,
            )
    return standing(shadow, body, "#0f2f3e")


def stump():
    """All that is left, with mushrooms, and an axe nobody took home."""
    random = Random(4)
    wood = ("#574642", "#8f7b68", "#baa68a")
    body = path(
        "M-62 10C-48 -10 -44 -34 -42 -66L40 -72C42 -36 50 -10 70 6Q0 32 -62 10z", across(wood[2], wood[1], wood[0])
    )
    body += (
        ellipse(-1, -69, 41, 16, "#d2be98", wood[0], 2.5)
        + ellipse(-3, -69, 27, 10, "none", "#97805f", 2.4)
        + ellipse(-5, -69, 12, 4.6, "none", "#97805f", 2.4)
    )
    body += path("M18 -54l5 38M-24 -50l3 32M44 -40l6 26", "none", wood[0], 3.4)
    body += path("M8 -76L62 -150", "none", "#5a3a30", 12) + path("M8 -76L62 -150", "none", "#a9825c", 7.5)
    body += path("M-12 -66L10 -92L30 -78L12 -62z", down("#a8b0bc", "#6b7484"))
    for x, y, r in ((-58, -2, 14), (-76, 4, 10), (58, -4, 12)):
        body += path(f"M{x - 4} {y}v{r}h8v-{r}z", "#e8dcc6") + path(
            f"M{x - r} {y + 2}q{r} -{r * 2} {r * 2} 0z", "#b8604c"
        )
    grass = (
        tuft(random, -84, 20, 46, DRY_GRASS, 9)
        + tuft(random, 82, 18, 64, DRY_GRASS, 9)
        + tuft(random, 14, 30, 34, DRY_GRASS, 7)
    )
    return standing(ellipse(20, 12, 90, 18, "#2a1650", opacity=0.45, blur=4), body + grass, "#35272f")
