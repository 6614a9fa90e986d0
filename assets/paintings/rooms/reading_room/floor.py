"""Four floors, seen along their boards."""

import math
from random import Random

from kit.colour import lit
from kit.joinery import laid
from kit.space import flat, oval, parlour, rounded
from kit.svg import clipped, down, ellipse, path, radial
from rooms.reading_room.light import moonlit
from rooms.reading_room.places import HALF

WHOLE = flat(parlour.top(), rounded(-HALF, -5.4, 2 * HALF, 5.4))


def finish(floor, moon=1.0, glow="#ffb45a"):
    """Warm in the middle, dark along the wall, and the moon on the left."""
    warm = ellipse(960, 760, 760, 300, radial((0, glow, 0.3), (0.5, glow, 0.13), (1, glow, 0)))
    wall = path(flat(parlour.top(), rounded(-HALF, -0.3, 2 * HALF, 0.5)), "#24123e", opacity=0.5, blur=18)
    return clipped(floor + warm + wall, WHOLE) + moonlit(WHOLE, moon)


def boards(tones, wide=0.24, long=1.7, seed=1, missing=()):
    """Long boards that run towards the eye, each row begun elsewhere."""
    random, laid_out = Random(seed), []
    for i in range(int(2 * HALF / wide)):
        u, w = -HALF + i * wide, random.uniform(0, long)
        while w > -5.4:
            end = max(w - long, -5.4)
            if (i, round(w)) not in missing:
                laid_out.append(
                    (random.choice(tones), [(u, min(w, 0)), (u + wide, min(w, 0)), (u + wide, end), (u, end)])
                )
            w -= long
    return laid_out


def walnut():
    """Dark boards, waxed until they shine."""
    tones = ("#7f4c40", "#77463c", "#865244", "#71423a", "#824f42")
    return finish(path(WHOLE, "#3c2030") + laid(parlour.top(), boards(tones), 0))


def stars_of_wood():
    """Light and dark squares, each with a star in it."""
    random, size, tiles, stars = Random(6), 0.74, [], []
    for i in range(-8, 8):
        for j in range(8):
            u, w = i * size, -j * size
            light = (i + j) % 2
            ground = lit("#d69a5c" if light else "#b87444", random.uniform(-0.05, 0.05))
            tiles.append((ground, [(u, w), (u + size, w), (u + size, w - size), (u, w - size)]))
            x, y = u + size / 2, w - size / 2
            star = [
                (x + math.cos(k * math.pi / 4) * r, y + math.sin(k * math.pi / 4) * r)
                for k, r in enumerate((0.3, 0.12) * 4)
            ]
            stars.append(("#c4854e" if light else "#c98a54", star))
    return finish(path(WHOLE, "#7a4630") + laid(parlour.top(), tiles, 0) + laid(parlour.top(), stars, 0), 0.3)


def carpet():
    """Soft and blue from wall to wall, strewn with golden sprigs."""
    drawn = path(WHOLE, down("#2e4a86", "#3a5c9c", "#2c4684"))
    sprigs, dots = "", ""
    for i in range(-12, 12):
        for j in range(12):
            u, w = (i + j % 2 / 2) * 0.46, -0.2 - j * 0.46
            for turn in range(0, 360, 90):
                a = math.radians(turn + 45)
                sprigs += flat(parlour.top(), oval(u + math.cos(a) * 0.05, w + math.sin(a) * 0.05, 0.034))
            dots += flat(parlour.top(), oval(u + 0.23, w, 0.016))
    return finish(drawn + path(sprigs, "#d8b060", opacity=0.75) + path(dots, "#9cc0ee", opacity=0.7), 0.5, "#ff9a6a")


def bare():
    """Grey boards, some gone, and dust in the moonlight."""
    random = Random(4)
    tones = ("#817884", "#776e7c", "#8c828a", "#6e6674")
    gaps = {(12, -1), (13, -1), (22, -3), (23, -3), (24, -2), (33, -2), (34, -3)}
    drawn = path(WHOLE, "#2c2438") + laid(parlour.top(), boards(tones, 0.24, 1.2, 4, gaps), 0)
    for _ in range(10):
        x, y = random.uniform(100, 1800), random.uniform(700, 1080)
        drawn += ellipse(
            x,
            y,
            random.uniform(60, 150),
            random.uniform(16, 36),
            random.choice(("#2c2438", "#b8b0b8")),
            opacity=0.2,
            blur=12,
        )
    for _ in range(16):  # pages that fell out of books
        page = parlour.at(random.uniform(-3.6, 3.8), random.uniform(-3.6, -0.8), turn=random.uniform(0, 90))
        drawn += path(
            flat(page.top(), rounded(-0.09, -0.07, 0.18, 0.14)), random.choice(("#cfc8bc", "#bdb5b0")), "#5a5064", 1
        )
    return finish(drawn, 0.5, "#8c86a4")
