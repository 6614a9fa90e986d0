"""The sun that comes through the window, and the shade that things throw indoors."""

from random import Random

from kit.colour import mix
from kit.space import hull
from kit.svg import clipped, ellipse, gradient, group, loop, path
from rooms.kitchen.places import LEFT, WINDOW

PALE, WARM = "#4c421c", "#464634"  # what sun adds to pale and to reddish things: both turn golden, neither white


SECOND = 3.4  # how far the next window is away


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
    """Sun on everything at that height that lies inside the path. A second window, which one doesn't see, stands nearer
    to the eye.
    """
    data = "".join(
        loop([falls(*corner, level) for corner in ((u, v), (u + width, v), (u + width, v + height), (u, v + height))])
        for left, v, width, height in panes()
        for u in (left, left - SECOND)
    )
    shine = mix("#000000", colour, strength)
    return "".join(
        group(clipped(path(data, tint, blur=blur), within), mix_blend_mode="color-dodge")
        for tint, blur in ((mix("#000000", shine, 0.36), 14), (shine, 2))
    )


def shaft():
    """The light between window and floor, with dust in it."""
    random, drawn = Random(2), ""
    beams = ""
    for u, v, width, height in panes():
        corners = [(u, v), (u + width, v), (u + width, v + height), (u, v + height)]
        beams += loop(hull([LEFT(*corner) for corner in corners] + [falls(*corner, 0) for corner in corners]))
    # They begin below the sill, or glass and curtains would look like milk.
    u, v, width, height = WINDOW
    start, end = LEFT(u + width / 2, v), falls(u + width / 2, v + height / 2, 0)
    drawn += path(
        beams,
        gradient(((0, "#ffe9a0", 0), (0.3, "#ffe9a0", 0.15), (1, "#ffe9a0", 0)), start, end, absolute=True),
        blur=16,
    )
    for _ in range(36):
        way, spot = random.random(), (u + random.random() * width, v + random.random() * height)
        (a, b), (c, d) = LEFT(*spot), falls(*spot, 0)
        r = random.uniform(1, 2.8)
        drawn += ellipse(a + (c - a) * way, b + (d - b) * way, r, r, "#fffbe0", opacity=random.uniform(0.4, 0.9))
    return drawn
