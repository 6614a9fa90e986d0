"""Four floors. The sun lies on each of them."""

import math
from random import Random

from kit.colour import lit
from kit.joinery import laid
from kit.plants import leaf, tuft
from kit.space import flat, rounded
from kit.svg import clipped, ellipse, group, inked, path, radial
from rooms.kitchen.light import PALE, WARM, sunny
from rooms.kitchen.places import RIGHT, ROOM

BLUES = ("#5f8fb8", "#6a9ac0", "#5585ae")
WHOLE = flat(RIGHT.top(), rounded(0, -ROOM, ROOM, ROOM))


def seen(u, w):
    x, y = RIGHT(u, 0, w)
    return -120 < x < 1990 and y < 1240


def finish(tiles, glow="#fff0cc", sun=0.8, colour=PALE):
    """Light from the window, and shade along the walls and towards the eye."""
    wide = ellipse(820, 760, 900, 420, radial((0, glow, 0.34), (0.55, glow, 0.12), (1, glow, 0)))
    walls = path(flat(RIGHT.top(), rounded(0, -0.35, ROOM, 0.7)), "#4a3470", opacity=0.4, blur=26)
    walls += path(flat(RIGHT.top(), rounded(-0.4, -ROOM, 0.8, ROOM)), "#3d2c68", opacity=0.45, blur=26)
    front = path("M-20 1010Q900 900 1900 960V1140H-20z", "#4a3470", opacity=0.16, blur=30)
    return clipped(tiles + wide + walls + front, WHOLE) + sunny(0, WHOLE, sun, colour)


def square(u, w, size, gap=0.008):
    return [(u + gap, w - gap), (u + size - gap, w - gap), (u + size - gap, w - size + gap), (u + gap, w - size + gap)]


def octagons():
    """Warm clay, with a small blue tile wherever four large ones meet."""
    random, size, cut, tiles = Random(4), 0.56, 0.095, []
    tones = ("#d98c5c", "#d28152", "#e09a69", "#ca774b")
    for i in range(18):
        for j in range(18):
            u, w = i * size, -j * size
            if not seen(u, w):
                continue
            a, b = 0.008, size - 0.008
            outline = ((cut, a), (b - cut, a), (b, cut), (b, b - cut), (b - cut, b), (cut, b), (a, b - cut), (a, cut))
            tiles.append((random.choice(tones), [(u + x, w - y) for x, y in outline]))
            r = cut - 0.012
            tiles.append((random.choice(BLUES), [(u, w + r), (u + r, w), (u, w - r), (u - r, w)]))
    return finish(path(WHOLE, "#ecc496") + laid(RIGHT.top(), tiles, 0.2), "#ffd890", 1, WARM)


def herringbone():
    """Oak, each board four times as long as wide."""
    random, wide, tiles = Random(8), 0.17, []
    tones = ("#d99a5e", "#cf8c50", "#e2a86c", "#c47f47", "#dca062")
    cells = int(ROOM / wide)
    for i in range(-4, cells):
        for j in range(-4, cells):
            turn = (i - j) % 8
            if turn not in (0, 7) or not seen(i * wide, -j * wide):
                continue
            along, across = (4, 1) if turn == 0 else (1, 4)
            u, w = i * wide, -j * wide
            tiles.append(
                (
                    random.choice(tones),
                    [(u, w), (u + along * wide, w), (u + along * wide, w - across * wide), (u, w - across * wide)],
                )
            )
    return finish(path(WHOLE, "#8c5334") + laid(RIGHT.top(), tiles, 0.3), "#ffe9b8", 1, WARM)


def hexagons():
    """Terracotta, with a flower of blue tiles here and there."""
    random, r, tiles = Random(5), 0.27, []
    tones = ("#dc8a66", "#d47f5c", "#e39a74", "#cc7454")
    blue = {
        (2, 6),
        (2, 7),
        (3, 6),
        (1, 6),
        (2, 5),
        (1, 7),
        (1, 5),
        (9, 9),
        (9, 10),
        (10, 9),
        (8, 9),
        (9, 8),
        (8, 10),
        (8, 8),
    }
    for i in range(24):
        for j in range(24):
            u, w = (i + j % 2 / 2) * r * math.sqrt(3), -j * r * 1.5
            if not seen(u, w):
                continue
            outline = [
                (u + math.sin(k * math.pi / 3) * r * 0.97, w + math.cos(k * math.pi / 3) * r * 0.97) for k in range(6)
            ]
            tiles.append((random.choice(tones), outline))
    return finish(path(WHOLE, "#f0d9c0") + laid(RIGHT.top(), tiles, 0.35), "#ffe9b8", 1, WARM)


def ruined():
    """Half of the tiles are cracked, and some have gone."""
    random, size, tiles, cracks, weeds = Random(12), 0.5, [], "", ""
    gone = {(3, 4), (4, 4), (4, 5), (9, 3), (10, 3), (10, 4), (6, 8), (7, 8), (1, 8), (12, 4)}
    for i in range(19):
        for j in range(19):
            u, w = i * size, -j * size
            if not seen(u, w):
                continue
            colour = lit(("#b9b0a6", "#8d97a4")[(i + j) % 2], random.choice((-0.12, -0.05, 0, 0.04)))
            if (i, j) not in gone:
                tiles.append((colour, square(u, w, size)))
                if random.random() < 0.26:
                    cracks += crack(random, u, w, size)
                continue
            tiles.append(("#4b3d49", square(u, w, size, 0)))
            if random.random() < 0.8:  # one corner is left
                a, b = random.uniform(0.2, 0.42), random.uniform(0.2, 0.42)
                tiles.append((colour, [(u, w), (u + a, w), (u + a * 0.6, w - b * 0.5), (u, w - b)]))
            if random.random() < 0.6:
                x, y = RIGHT(u + random.uniform(0.15, 0.4), 0, w - random.uniform(0.2, 0.4))
                weeds += ellipse(x + 8, y + 1, 24, 7, "#2a1030", opacity=0.4, blur=3)
                weeds += tuft(random, x, y, random.uniform(26, 52), ("#4f7a48", "#7d9f52", "#a8bd68"), 9)
            for _ in range(4):
                x, y, chip = u + random.uniform(0.1, 0.4), w - random.uniform(0.1, 0.4), random.uniform(0.03, 0.07)
                tiles.append((lit(colour, -0.15), [(x, y), (x + chip, y - chip * 0.4), (x + chip * 0.3, y - chip)]))
    drawn = path(WHOLE, "#5b5260") + laid(RIGHT.top(), tiles, 0.3) + path(cracks, "none", "#453a4a", 2.4, opacity=0.75)
    for _ in range(9):  # damp and dust
        x, y = RIGHT(random.uniform(0.5, 7), 0, random.uniform(-5, -0.5))
        r = random.uniform(50, 130)
        drawn += ellipse(x, y, r, r * 0.45, random.choice(("#4a3a48", "#4a3a48", "#e0d6c4")), opacity=0.22, blur=14)
    drawn += path(WHOLE, radial((0, "#3a2a64", 0), (0.45, "#3a2a64", 0.1), (1, "#3a2a64", 0.62), middle=(0.42, 0.4)))
    return finish(drawn + litter(random) + inked(weeds, "#2f4038", 1.6, 0.2), "#ffe2a8", 0.92)


def crack(random, u, w, size):
    """From one spot of a tile to two or three of its edges."""
    start, data = (u + size * random.uniform(0.35, 0.65), w - size * random.uniform(0.35, 0.65)), ""
    turn = random.uniform(0, math.tau)
    for _ in range(random.choice((2, 3))):
        turn += random.uniform(1.5, 2.5)
        x, y = start
        data += "M%.1f %.1f" % RIGHT(x, 0, y)
        for _ in range(3):
            x = min(u + size, max(u, x + math.cos(turn) * 0.1))
            y = max(w - size, min(w, y + math.sin(turn) * 0.1))
            turn += random.uniform(-0.6, 0.6)
            data += "L%.1f %.1f" % RIGHT(x, 0, y)
    return data


def litter(random):
    """Dry leaves that the wind brought in through the broken window."""
    drawn = ""
    for _ in range(22):
        u, w = abs(random.gauss(1.6, 1)) + 0.3, -2.2 + random.gauss(0, 1)
        length, colour = random.uniform(14, 26), random.choice(("#b9803c", "#a8603a", "#8f8a4a", "#c9a04a"))
        x, y = RIGHT(u, 0, min(w, -0.3))
        drawn += ellipse(x + length * 0.4, y + 4, length * 0.6, 4, "#2a1030", opacity=0.35, blur=2)
        drawn += group(
            path(leaf(0, 0, random.uniform(0, math.tau), length, length * 0.8), colour), at=(x, y), scale=(1, 0.65)
        )
    return drawn
