"""What never changes: sky, hills, the far wood and the lawn."""

from random import Random

from kit.colour import GREEN, mix, tinted
from kit.plants import ball, dapples, tuft
from kit.space import garden
from kit.svg import disc, down, ellipse, group, path, radial

FAR = ("#6fae9a", "#85bf9f", "#9dcfa3", "#bbe0ac", "#d8eebb")


def cloud(x, y, size):
    puffs = ((-78, 12, 30), (-38, -6, 44), (14, -22, 56), (66, 0, 42), (102, 16, 24))
    shape = "".join(disc(px, py, r) for px, py, r in puffs) + "M-100 10V42H118V10z"
    return group(
        path(shape, "#bcdcf3") + group(path(shape, down("#ffffff", "#f3f8ff")), at=(-5, -7), scale=0.95),
        at=(x, y),
        scale=size,
    )


def hill(points, top, foot):
    return path(
        "M-10 700" + "".join(f"{'L' if i == 0 else 'S'}{p}" for i, p in enumerate(points)) + "L1890 700z",
        down(top, foot),
    )


def background():
    random = Random(3)
    sky = path("M0 0H1872V640H0z", down("#3f9fe8", "#8fd0f5", "#fff1d4"))
    sky += ellipse(90, 0, 760, 560, radial((0, "#ffffff", 0.95), (0.25, "#fffbe6", 0.55), (1, "#ffffff", 0)))
    sky += cloud(520, 108, 1.25) + cloud(262, 196, 0.7) + cloud(1730, 90, 0.9)
    sky += hill(["-10 300", "250 196 470 250", "820 330 1890 300"], "#a6d0de", "#d3e9d8")
    sky += hill(["-10 330", "170 262 420 300", "800 350 1890 340"], "#93cbb4", "#c2e2b8")

    wood = ""
    for row, (y, size, count) in enumerate(((352, 44, 34), (418, 62, 13))):
        tones = FAR if row == 0 else [mix(far, near, 0.42) for far, near in zip(FAR, GREEN)]
        for i in range(count):
            x = -30 + i * ((1900 if row == 0 else 900) / count) + random.uniform(-16, 16)
            wood += ball(
                random,
                x,
                y + random.uniform(-16, 10),
                size * random.uniform(0.85, 1.25),
                size * random.uniform(0.9, 1.4),
                tones,
                length=10 + 4 * row,
                noise=0.05,
                density=0.7,
            )
    return sky + wood + lawn() + hedge()


def hedge():
    """Dark and high beside the house: it holds the picture together on the right."""
    random = Random(55)
    tones = tinted(GREEN, "#123a5a", 0.3)
    return "".join(ball(random, x, y, 62, 58, tones, 18) for y in (400, 460, 520, 570) for x in (1720, 1800, 1880))


def lawn():
    random = Random(8)
    drawn = path("M-10 486H1890V1130H-10z", down("#a5d65c", "#6cb94a", "#3d9448"))
    # Long waves of light, as a mower leaves them.
    for i in range(7):
        y = 500 + 14 * i * i
        drawn += path(
            f"M-20 {y}C300 {y - 16 - 3 * i} 700 {y + 14} 1900 {y - 6}V{y + 6 + 5 * i}"
            f"C700 {y + 26 + 6 * i} 300 {y + 4 + 4 * i} -20 {y + 12 + 6 * i}z",
            "#d8f07c",
            opacity=0.2,
        )
    drawn += path(dapples(random, 420, 590, 360, 40, 60, 20), "#1f5a5c", opacity=0.22, blur=1.5)
    tones = tinted(GREEN[1:], "#6cb94a", 0.45)
    for _ in range(120):
        z = 9 + random.random() ** 1.4 * 11
        x, y = garden(random.uniform(-9, -2), 0, z)
        drawn += tuft(random, x, y, garden.camera.scale(z) * random.uniform(0.06, 0.12), tones, 5)
    return drawn


def foreground(*balls):
    """Leaves close to the eye, in the shade: they frame the sunny middle."""
    random = Random(91)
    tones = ("#0d2838", "#133c46", "#1b544e", "#2c7048", "#5c9c4c")
    return "".join(ball(random, x, y, rx, ry, tones, 32, width=0.5) for x, y, rx, ry in balls)


def left_foreground():
    return foreground((-30, 1040, 70, 70), (-20, 1130, 160, 66))


def right_foreground():
    return foreground((1892, 800, 60, 96), (1905, 930, 88, 100), (1800, 1136, 140, 76), (1892, 1040, 96, 90))
