"""What closes the garden towards the fields, behind the tree."""

from random import Random

from kit.colour import GREEN, WHITE, lit
from kit.plants import ball, blossom, tuft
from kit.solids import SHADOW_COLOUR, rod
from kit.space import garden
from kit.svg import down, inked, path, polygon, polyline
from rooms.terrace.old import DRY_GRASS
from rooms.terrace.places import FENCE

LENGTH = 7.2  # to the house


def shade(height):
    return polygon(
        [FENCE(-1, 0), FENCE(LENGTH, 0), FENCE(LENGTH, 0, -0.3), FENCE(-1, 0, -0.3)], SHADOW_COLOUR, opacity=0.3, blur=2
    )


def pickets():
    """White, with hollyhocks that look over it."""
    random = Random(5)
    flowers = ""
    for u in (0.7, 1.05, 2.6, 4.9, 5.25, 6.3):
        x, y = FENCE(u, 0, 0.2)
        tall = random.uniform(135, 180)
        flowers += polyline([(x, y), (x + 4, y - tall)], GREEN[1], 5) + ball(random, x, y - 40, 24, 34, GREEN, 13)
        flowers += "".join(
            blossom(
                random,
                x + random.uniform(-7, 9),
                y - tall * (0.42 + 0.58 * i / 8),
                13 - i * 0.9,
                random.choice(("#ff6aa8", "#ffb0d0", "#e84a86")),
                "#ffe27a",
            )
            for i in range(9)
        )
    fence = ""
    for v in (0.28, 0.68):
        fence += rod([FENCE(-1, v, 0.03), FENCE(LENGTH, v, 0.03)], WHITE, 8)
    u = -0.9
    while u < LENGTH:
        fence += polygon(
            [FENCE(u, 0.03), FENCE(u + 0.19, 0.03), FENCE(u + 0.19, 0.82), FENCE(u + 0.095, 1.0), FENCE(u, 0.82)],
            down("#ffffff", WHITE[1]),
            WHITE[0],
            1.5,
        )
        u += 0.31
    grass = "".join(
        tuft(random, *FENCE(-0.9 + i * 0.2, 0, -0.05), random.uniform(12, 24), GREEN[1:4], 6) for i in range(40)
    )
    return shade(1) + inked(flowers, "#173c34", 1.8, 0.25) + inked(fence, "#4a4478", 1.8, 0.2) + grass


def dry_wall():
    """Field stones, with cushions of flowers between them."""
    random = Random(8)
    wall = polygon([FENCE(-1, 0), FENCE(LENGTH, 0), FENCE(LENGTH, 0.85), FENCE(-1, 0.85)], "#6b607c")
    for row in range(4):
        u = -1 - random.random() * 0.3
        while u < LENGTH:
            width, colour = random.uniform(0.28, 0.56), random.choice(("#d2c6c8", "#c0b4c0", "#e0d2c4", "#b3a8ba"))
            x, y = FENCE(u + width / 2, row * 0.21 + 0.12)
            k = FENCE.scale()
            wall += path(
                f"M{x - width * k / 2 + 3:.1f} {y:.1f}q0 {-k * 0.1:.1f} {width * k / 2 - 3:.1f} {-k * 0.1:.1f}"
                f"t{width * k / 2 - 3:.1f} {k * 0.1:.1f}t{3 - width * k / 2:.1f} {k * 0.1:.1f}"
                f"t{3 - width * k / 2:.1f} {-k * 0.1:.1f}z",
                down(lit(colour, 0.4), colour),
                lit(colour, -0.45),
                1.8,
            )
            u += width
    moss = ""
    for u, v, colour in (
        (0.4, 0.85, "#c59af8"),
        (2.2, 0.7, "#fff3a6"),
        (2.7, 0.86, "#c59af8"),
        (4.6, 0.84, "#ff9cc6"),
        (5.6, 0.55, "#fff3a6"),
        (6.5, 0.86, "#c59af8"),
        (3.8, 0.4, "#ff9cc6"),
    ):
        x, y = FENCE(u, v, -0.05)
        moss += ball(random, x, y, 36, 17, GREEN, 10) + "".join(
            blossom(random, x + random.uniform(-32, 32), y + random.uniform(-13, 13), 7.5, colour) for _ in range(11)
        )
    grass = "".join(
        tuft(random, *FENCE(-0.9 + i * 0.2, 0, -0.05), random.uniform(12, 28), GREEN[1:4], 6) for i in range(40)
    )
    return shade(0.9) + inked(wall + moss, "#372c4c", 2, 0.35) + grass


def clipped_hedge():
    """Box and yew, cut into a wall with balls on it."""
    random = Random(3)
    tones = ("#124038", "#1c6444", "#2f8a48", "#5cb04c", "#a3dc5c")
    far = "".join(ball(random, *FENCE(u, 1.45), 42, 40, tones, 11, noise=0.05) for u in (0.2, 2.4, 4.6, 6.7))
    drawn = ""
    for v in (0.95, 0.6, 0.28):
        for i in range(22):
            x, y = FENCE(-1 + i * 0.39, v)
            drawn += ball(random, x, y, 32, 27, tones, 11, light=0.34 * (v - 0.62), noise=0.05)
    return shade(1.1) + inked(far + drawn, "#0e2f34", 2, 0.3)


def fallen():
    """Half of it is still up."""
    random = Random(12)
    grey = ("#5f5658", "#a89e90", "#d5ccba")
    haze = path("M-30 290H700V486H-30z", down((0, "#b4ae94", 0), (0.4, "#a9a58c", 0.4), (1, "#8f9070", 0.5)))
    fence = ""
    for v0, v1, start, end in (
        (0.3, 0.3, -1, 2.3),
        (0.68, 0.66, -1, 1.5),
        (0.66, 0.05, 1.5, 3.1),
        (0.3, 0.34, 4.3, 6.4),
        (0.7, 0.62, 4.6, 6.9),
    ):
        line = [FENCE(start, v0, 0.03), FENCE(end, v1, 0.03)]
        fence += rod(line, grey, 8)
    for i in range(26):
        if i in (8, 10, 11, 12, 13, 14, 20):
            continue
        u, lean, height = -0.9 + i * 0.31, random.uniform(-0.07, 0.07), random.choice((1, 1, 0.98, 0.94, 0.6))
        fence += polygon(
            [
                FENCE(u, 0),
                FENCE(u + 0.19, 0),
                FENCE(u + 0.19 + lean, height - 0.16),
                FENCE(u + 0.09 + lean, height),
                FENCE(u + lean, height - 0.16),
            ],
            down(grey[2], grey[1]),
            grey[0],
            1.6,
        )
    grass = ""
    for i in range(70):
        z = 20 - 1.6 * i / 70
        x, y = garden(random.uniform(-9.8, -2.3), 0, z)
        grass += tuft(random, x, y, garden.camera.scale(z) * random.uniform(0.12, 0.36), DRY_GRASS, 7, 0.8)
    return haze + inked(fence, "#40353c", 1.8, 0.2) + grass
