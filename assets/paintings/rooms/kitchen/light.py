"""The sun that comes through the window, and the shade that things throw indoors."""

from random import Random

from kit.colour import mix
from kit.space import hull
from kit.svg import clipped, ellipse, gradient, group, loop, path, polygon, radial
from rooms.kitchen.places import LEFT, WINDOW

PALE, WARM = "#6c6248", "#2c5064"  # what sun adds to pale and to reddish things, so that neither turns yellow


def panes():
    """The glass of the window: u, v, width, height."""
    u, v, width, height = WINDOW
    for column in range(3):
        for row in range(2):
            yield u + 0.05 + column * width / 3, v + 0.05 + row * height / 2, width / 3 - 0.07, height / 2 - 0.07


def falls(u, v, level):
    """Where the light that comes through that point of the window meets a level."""
    return LEFT(u + (v - level) * 0.06, level, (level - v) * 1.55)


def sunny(level, within, strength=1.0, colour=PALE):
    """Sun on everything at that height that lies inside the path."""
    data = "".join(
        loop([falls(*corner, level) for corner in ((u, v), (u + width, v), (u + width, v + height), (u, v + height))])
        for u, v, width, height in panes()
    )
    shine = mix("#000000", colour, strength)
    return "".join(
        group(clipped(path(data, tint, blur=blur), within), mix_blend_mode="color-dodge")
        for tint, blur in ((mix("#000000", shine, 0.36), 14), (shine, 2))
    )


def shaft():
    """The light between window and floor, with dust in it."""
    random, drawn = Random(2), ""
    for u, v, width, height in panes():
        corners = [(u, v), (u + width, v), (u + width, v + height), (u, v + height)]
        beam = hull([LEFT(*corner) for corner in corners] + [falls(*corner, 0) for corner in corners])
        drawn += polygon(
            beam, gradient(((0, "#fff4c8", 0.15), (0.5, "#fff4c8", 0.08), (1, "#fff4c8", 0)), end=(0.7, 1)), blur=6
        )
    u, v, width, height = WINDOW
    x, y = LEFT(u + width / 2, v + height / 2)
    drawn += ellipse(x, y, 330, 260, radial((0, "#fff8d8", 0.16), (0.4, "#fff4cc", 0.08), (1, "#fff0c0", 0)))
    for _ in range(36):
        way, spot = random.random(), (u + random.random() * width, v + random.random() * height)
        (a, b), (c, d) = LEFT(*spot), falls(*spot, 0)
        r = random.uniform(1, 2.8)
        drawn += ellipse(a + (c - a) * way, b + (d - b) * way, r, r, "#fffbe0", opacity=random.uniform(0.4, 0.9))
    return drawn
