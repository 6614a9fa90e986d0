"""Leaves, flowers and grass. They are drawn freely at points of the picture, in pixels, with a random.Random."""
import math

from kit.colour import mix
from kit.svg import disc, ellipse, numbers, path, radial

LIGHT = (-0.5, -0.74, 0.45)  # where the light comes from, on the screen


def leaf(x, y, angle, length, width):
    """The path data of a pointed leaf that grows out of (x, y)."""
    cos, sin = math.cos(angle), math.sin(angle)
    tip = cos * length, sin * length
    middle = tip[0] * 0.45, tip[1] * 0.45
    side = -sin * width, cos * width
    return (f"M{numbers(x, y)}q{numbers(middle[0] + side[0], middle[1] + side[1], *tip)}"
            f"q{numbers(middle[0] - side[0] - tip[0], middle[1] - side[1] - tip[1], -tip[0], -tip[1])}z")


def ball(random, x, y, rx, ry, tones, length=15, width=0.55, light=0, droop=0.5, noise=0.1, density=1):
    """A ball of leaves: a dark fringe, a body, and leaves toned as on a sphere. `light` makes all of it brighter."""
    count = len(tones)
    fringe = ""
    for i in range(max(12, int((rx + ry) / length * 2.6))):
        angle = i / max(12, int((rx + ry) / length * 2.6)) * math.tau
        fringe += leaf(x + math.cos(angle) * rx * 0.8, y + math.sin(angle) * ry * 0.8,
                       angle + random.uniform(-0.6, 0.6), min(rx, ry) * 0.2 + length * random.uniform(0.55, 1),
                       length * 0.55)
    bright = min(count - 1, max(1, round(count * (0.62 + light))))
    drawn = path(fringe, tones[0]) + ellipse(x, y, rx * 0.95, ry * 0.95, radial(
        tones[bright], (0.45, tones[max(0, bright - 1)]), (0.95, tones[0]), middle=(0.34, 0.26), radius=0.78))
    layers = [""] * count
    for _ in range(max(14, int(rx * ry / length**2 * 7.5 * density))):
        r, angle = math.sqrt(random.random()), random.random() * math.tau
        nx, ny = r * math.cos(angle), r * math.sin(angle)
        nz = math.sqrt(max(0, 1 - r * r))
        shine = (nx * LIGHT[0] + ny * LIGHT[1] + nz * LIGHT[2] + 0.5) / 1.36 + random.gauss(0, noise) + light
        grows = math.atan2(ny + droop, nx) + random.uniform(-0.8, 0.8)
        size = length * random.uniform(0.75, 1.25)
        layers[max(0, min(count - 1, int(shine * count)))] += leaf(
            x + nx * rx - math.cos(grows) * size / 2, y + ny * ry - math.sin(grows) * size / 2, grows, size,
            size * width)
    return drawn + "".join(path(layer, colour) for layer, colour in zip(layers, tones) if layer)


def crown(random, balls, tones, length=15, contrast=0.16, **settings):
    """A tree's crown of balls [(x, y, rx, ry), ...], those behind first: lighter above and to the left."""
    def share(values, value):
        return (value - min(values)) / (max(values) - min(values) + 0.1) - 0.5

    xs, ys = [each[0] for each in balls], [each[1] for each in balls]
    return "".join(ball(random, x, y, rx, ry, tones, length,
                        light=-contrast * (0.8 * share(xs, x) + 1.5 * share(ys, y)), **settings)
                   for x, y, rx, ry in balls)


def blossom(random, x, y, r, colour, heart="#ffd84a", petals=5):
    """A flower seen from above: dark rim, petals, one light."""
    start = random.random() * math.tau
    shape = "".join(disc(x + math.cos(start + i * math.tau / petals) * r * 0.55,
                         y + math.sin(start + i * math.tau / petals) * r * 0.5, r * 0.48) for i in range(petals))
    rim = mix(colour, "#6a2060", 0.42)
    return (path(shape, rim, rim, r * 0.14) + path(shape, colour)
            + path(disc(x - r * 0.25, y - r * 0.35, r * 0.26), mix(colour, "#ffffff", 0.55))
            + path(disc(x, y, r * 0.27), heart))


def tuft(random, x, y, height, tones, blades=7, spread=0.9):
    """Grass that grows out of one spot."""
    drawn = ""
    for i in range(blades):
        lean = (i + 0.5) / blades * 2 - 1 + random.uniform(-0.15, 0.15)
        tall = height * (1 - 0.45 * abs(lean)) * random.uniform(0.75, 1.1)
        width, foot = height * 0.09, x + lean * height * 0.22
        tip = x + lean * height * spread
        drawn += path(f"M{numbers(foot - width, y)}"
                      f"Q{numbers(foot - width + lean * height * 0.1, y - tall * 0.6, tip, y - tall)} "
                      f"{numbers(foot + width + lean * height * 0.18, y - tall * 0.5, foot + width, y)}z",
                      tones[i % len(tones)])
    return drawn


def dapples(random, x, y, rx, ry, count, length, flat=0.45):
    """The path data of the shade that a tree throws on the ground: clusters of leaves with light between them."""
    data = ""
    for _ in range(count):
        r, angle = math.sqrt(random.random()), random.random() * math.tau
        spot_x, spot_y = x + math.cos(angle) * r * rx, y + math.sin(angle) * r * ry
        size = length * random.uniform(0.5, 1.3)
        for _ in range(3):
            angle = random.random() * math.tau
            data += leaf_flat(spot_x + random.uniform(-0.8, 0.8) * size,
                              spot_y + random.uniform(-0.8, 0.8) * size * flat, angle, size * 1.5, flat)
    return data


def leaf_flat(x, y, angle, length, flat):
    """A broad leaf's shade, lying on the ground; all turn the same way, so that overlapping ones fill each other."""
    tip = math.cos(angle) * length, math.sin(angle) * length * flat
    side = -math.sin(angle) * length * 0.53, math.cos(angle) * length * 0.53 * flat
    return (f"M{numbers(x, y)}q{numbers(tip[0] * 0.45 + side[0], tip[1] * 0.45 + side[1], *tip)}"
            f"q{numbers(-tip[0] * 0.55 - side[0], -tip[1] * 0.55 - side[1], -tip[0], -tip[1])}z")
