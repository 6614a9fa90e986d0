"""It is evening: the moon shines through the window, and whatever burns makes the room warm."""

from kit.colour import mix
from kit.space import parlour
from kit.svg import clipped, ellipse, group, loop, path, radial
from rooms.reading_room.places import WINDOW

NIGHT = "#1c1440"


def moonlit(within, strength=1.0):
    """The window's light on the floor, inside a path of the picture."""
    u, v, width, height = WINDOW
    data = ""
    for column in range(2):
        for row in range(2):
            a, b = u + 0.06 + column * width / 2, v + 0.05 + row * height / 2
            corners = (
                (a, b),
                (a + width / 2 - 0.1, b),
                (a + width / 2 - 0.1, b + height / 2 - 0.09),
                (a, b + height / 2 - 0.09),
            )
            data += loop([parlour(c + d * 0.42, 0, -d * 1.12) for c, d in corners])
    shine = mix("#000000", "#2e74a4", strength)
    return "".join(
        group(clipped(path(data, tint, blur=blur), within), mix_blend_mode="color-dodge")
        for tint, blur in ((mix("#000000", shine, 0.4), 14), (shine, 2.5))
    )


def glow(x, y, radius, strength=0.7, colour="#ffc04a", flat=1.0):
    """Around a flame or a lamp."""
    return ellipse(
        x,
        y,
        radius,
        radius * flat,
        radial((0, mix(colour, "#ffffff", 0.6), strength), (0.35, colour, strength * 0.45), (1, colour, 0)),
    )


def flame(x, y, size=1.0):
    """Of a candle."""
    return group(
        path("M0 -30q14 19 0 27q-14 -8 0 -27z", "#ff9a2e") + path("M0 -19q7 10 0 15q-7 -5 0 -15z", "#fff6b4"),
        at=(x, y),
        scale=size,
    )


def evening():
    """The corners lie in the dark, and the middle does not."""
    return path(
        "M-20 -20H1892V1140H-20z",
        radial((0.5, NIGHT, 0), (0.8, NIGHT, 0.1), (1, NIGHT, 0.34), middle=(0.5, 0.55), radius=0.72),
    )
