"""A light over the table."""

import math

from kit.colour import BRASS, DARK_WOOD, IRON, WOOD
from kit.solids import hoop, turned
from kit.svg import across, ellipse, group, inked, path, polyline, radial
from rooms.kitchen.places import LAMP

CEILING = 5  # beyond the picture


def cable(u, v, w, colour="#2c2444", width=4.5):
    return polyline([LAMP(u, v, w), LAMP(u, CEILING, w)], colour, width)


def glow(u, v, w, radius, strength=0.7):
    x, y = LAMP(u, v, w)
    r = radius * LAMP.scale()
    return ellipse(x, y, r, r, radial((0, "#fff6c0", strength), (0.35, "#ffe07c", strength * 0.4), (1, "#ffd050", 0)))


def enamel():
    """A wide green shade."""
    x, y, rx, ry = LAMP.ring(0, 1.86, 0, 0.34)
    green = ("#0c5a44", "#2fa468", "#a8eeb0")
    drawn = cable(0, 2.2, 0) + ellipse(x, y, rx, ry, "#fff3b4")
    drawn += turned(LAMP, 0, 0, [(0.34, 1.86), (0.33, 1.91), (0.22, 2.06), (0.08, 2.12), (0.06, 2.18)], green)
    drawn += turned(LAMP, 0, 0, [(0.065, 2.17), (0.04, 2.25)], BRASS) + hoop(LAMP, 0, 0, 1.86, 0.34, BRASS[1], 5)
    return glow(0, 1.8, 0, 0.75, 0.5) + inked(drawn, "#0c3838", 2.4, 0.4)


def cartwheel():
    """A wheel that carries six candles."""
    x, y, rx, ry = LAMP.ring(0, 1.86, 0, 0.47)
    top = y - 120
    drawn = cable(0, 2.42, 0, "#40211c", 5.5)
    for turn in (0.4, 2.3, 3.6, 5.6):
        drawn += polyline(
            [(x, top), (x + math.cos(turn) * rx, y + math.sin(turn) * ry)], IRON[0], 3.6, stroke_dasharray="8 4"
        )
    for i in range(3):
        turn = i * math.pi / 3 + 0.3
        drawn += polyline(
            [(x + math.cos(turn) * rx, y + math.sin(turn) * ry), (x - math.cos(turn) * rx, y - math.sin(turn) * ry)],
            WOOD[0],
            10,
        )
        drawn += polyline(
            [
                (x + math.cos(turn) * rx, y + math.sin(turn) * ry - 2),
                (x - math.cos(turn) * rx, y - math.sin(turn) * ry - 2),
            ],
            WOOD[1],
            5,
        )
    for dy, width, colour in ((6, 19, DARK_WOOD[1]), (0, 19, WOOD[1]), (-5, 4, WOOD[2])):
        drawn += ellipse(x, y + dy, rx, ry, "none", colour, width)
    drawn += ellipse(x, y, 20, 12, WOOD[1], WOOD[0], 2)
    lights = ""
    for turn in sorted((i * math.pi / 3 for i in range(6)), key=math.sin):
        cx, cy = x + math.cos(turn) * rx, y + math.sin(turn) * ry
        drawn += path(f"M{cx - 7:.1f} {cy - 2:.1f}v-32h14v32z", across("#fffdf0", "#ffffff", "#e4d0b8"), "#8a6a50", 1)
        drawn += ellipse(cx, cy - 2, 13, 5.5, BRASS[1], BRASS[0], 1.4)
        drawn += path(f"M{cx:.1f} {cy - 60:.1f}q14 18 0 25q-14 -7 0 -25z", "#ff9a2e") + path(
            f"M{cx:.1f} {cy - 51:.1f}q7 11 0 15q-7 -4 0 -15z", "#fff6b4"
        )
        lights += ellipse(cx, cy - 46, 44, 44, radial((0, "#ffe890", 0.6), (1, "#ffd050", 0)))
    return lights + inked(drawn, "#40211c", 2.4, 0.4)


def coloured_lanterns():
    """Three of them, of blown glass, each at its own height."""
    drawn, light = "", ""
    for u, v, w, r, material in (
        (-0.3, 2.02, 0.16, 0.15, ("#a82a74", "#ff6a9c", "#ffd0e4")),
        (0.3, 1.94, -0.14, 0.17, ("#cf7a14", "#ffb62e", "#fff0a0")),
        (0.02, 1.66, 0, 0.21, ("#0b5a8a", "#38b0e8", "#bdf2ff")),
    ):
        place = LAMP.at(u, w, v=v)
        drawn += cable(u, v + r * 2.5, w, "#3a2c50", 3.6)
        drawn += turned(
            place,
            0,
            0,
            [(r * 0.4, 0), (r * 0.95, r * 0.5), (r, r * 1.1), (r * 0.66, r * 1.75), (r * 0.42, r * 2)],
            material,
        )
        drawn += turned(place, 0, 0, [(r * 0.5, r * 2), (r * 0.28, r * 2.5)], BRASS) + turned(
            place, 0, 0, [(r * 0.16, -r * 0.3), (r * 0.44, 0)], BRASS
        )
        x, y = place(0, r)
        s = place.scale() * r
        drawn += ellipse(
            x, y, s * 0.8, s * 0.8, radial((0, "#fffce0", 0.95), (0.5, "#fff3a6", 0.35), (1, "#fff3a6", 0))
        )
        drawn += "".join(
            path(
                f"M{x + k * s * 0.75:.1f} {y - s * 0.8:.1f}"
                f"q{k * s * 0.6:.1f} {s * 0.8:.1f} {-k * s * 0.1:.1f} {s * 1.6:.1f}",
                "none",
                material[0],
                2.4,
                opacity=0.55,
            )
            for k in (-0.6, 0, 0.6)
        )
        light += ellipse(x, y, s * 2.6, s * 2.6, radial((0, material[2], 0.45), (1, material[1], 0)))
    return light + inked(drawn, "#2c1c4c", 2.2, 0.4)


def bare_bulb():
    """It still burns, to everybody's surprise."""
    x, y = LAMP(0, 1.86)
    bulb = path("M-10 -40h20v24h-20z", across("#5a5068", "#b4aabc", "#4a4060"))
    bulb += path(
        "M-10 -17C-11 -4 -25 2 -25 20a25 25 0 0 0 50 0C25 2 11 -4 10 -17z",
        radial("#fffce4", (0.5, "#ffe692"), (1, "#dca850")),
    )
    bulb += path("M-6 -14l-4 27l6 -7l4 7l5 -7l5 7l-4 -27", "none", "#b9641e", 2.2)
    return ellipse(x, y + 18, 250, 250, radial((0, "#ffe49a", 0.5), (0.3, "#ffd884", 0.18), (1, "#ffd884", 0))) + inked(
        cable(0, 2.06, 0, "#3a3048") + group(bulb, at=(x, y)), "#332a44", 2.2, 0.25
    )
