"""It hangs over the room from far above. What shines is a picture of its own: neighbours who pass behind the lamp are
covered by the thing, not by its light."""

from kit.colour import BRASS, PINK, RED, TEAL
from kit.solids import hoop, turned
from kit.svg import ellipse, group, inked, path, radial
from rooms.reading_room.light import glow
from rooms.tea_room.places import LAMP


def cord(v, u=0.0, colour="#5c3450", width=5):
    x, y = LAMP(u, v)
    return path(f"M{x:.1f} -40V{y:.1f}", "none", colour, width)


def bulb(u, v, size=1.0):
    x, y = LAMP(u, v)
    return ellipse(x, y, 13 * size, 15 * size, radial("#ffffff", (0.8, "#fffef0"), (1, "#fff0a0")), "#b8742c", 1.6)


def bell():
    """Green enamel with a golden rim, and a milky globe."""
    drawn = cord(2.3) + bulb(0, 1.8, 2.1)
    drawn += turned(LAMP, 0, 0, [(0.4, 1.84), (0.37, 1.92), (0.22, 2.1), (0.08, 2.2), (0.07, 2.28), (0.03, 2.31)], TEAL)
    drawn += hoop(LAMP, 0, 0, 1.86, 0.4, BRASS[0], 7) + hoop(LAMP, 0, 0, 1.86, 0.4, BRASS[2], 3)
    return inked(drawn, "#0c3c4c", 2.5, 0.5)


def bell_light():
    return glow(*LAMP(0, 1.72), 200, 0.75)


CUPS = ((-0.3, 2.02, TEAL), (0.3, 2.1, PINK), (0.0, 1.7, RED))


def cups():
    """Three of grandmother's cups, hung upside down."""
    drawn = ""
    for u, v, colour in CUPS:
        x, y = LAMP(u, v + 0.12)
        s = LAMP.scale() / 211
        cup = cord(v + 0.24, u) + bulb(u, v - 0.02, 1.05)
        handle = (
            f"M{x + 34 * s:.1f} {y - 12 * s:.1f}q{30 * s:.1f} 2 {26 * s:.1f} {22 * s:.1f}t{-16 * s:.1f} {12 * s:.1f}"
        )
        cup += path(handle, "none", colour[0], 12 * s) + path(handle, "none", colour[1], 7 * s)
        cup += turned(
            LAMP, u, 0, [(0.21, v), (0.2, v + 0.06), (0.15, v + 0.2), (0.08, v + 0.25), (0.09, v + 0.28)], colour
        )
        cup += hoop(LAMP, u, 0, v + 0.012, 0.21, "#ffffff", 5)
        cup += "".join(
            ellipse(x + dx * s, y + (6 - abs(dx) * 0.14) * s, 4.6 * s, 4.6 * s, "#ffffff") for dx in (-25, -9, 8, 24)
        )
        drawn += inked(cup, "#4a1c44", 2.4, 0.45)
    return drawn


def cups_light():
    return "".join(glow(*LAMP(u, v - 0.04), 115, 0.8) for u, v, _ in CUPS)


def balloon():
    """A paper balloon that never leaves."""
    s = LAMP.scale() / 211
    x, y = LAMP(0, 2.13)
    colours = ("#ee4b5c", "#fff4dc", "#3ab0c0", "#fff4dc", "#ffbe3c", "#fff4dc", "#ee4b5c")
    edges = (-92, -82, -54, -18, 18, 54, 82, 92)
    body = ""
    for (a, b), colour in zip(zip(edges, edges[1:]), colours):
        body += path(
            f"M0 -84C{a * 1.3:.0f} -84 {a * 1.25:.0f} 24 {a * 0.2:.0f} 74H{b * 0.2:.0f}"
            f"C{b * 1.25:.0f} 24 {b * 1.3:.0f} -84 0 -84z",
            colour,
        )
    body += path(
        "M0 -84C-120 -84 -115 24 -18 74H18C115 24 120 -84 0 -84z",
        radial((0, "#fff8c8", 0.75), (0.45, "#ffd880", 0.2), (1, "#8c2450", 0.42), middle=(0.42, 0.4), radius=0.66),
    )
    body += path("M-17 74L-14 112M17 74L14 112M-6 76L-5 112M6 76L5 112", "none", "#7a4a34", 2.4)
    body += path("M-19 110h38l-4 30h-30z", "#d89a58", "#7a4420", 2) + path(
        "M-18 118h36M-17 127h34", "none", "#7a4420", 2.4
    )
    body += path("M-19 110h38", "none", "#ffe0a8", 6)
    return inked(cord(2.5) + group(body, at=(x, y), scale=s), "#5c1c3c", 2.4, 0.45) + glow(x, y - 8, 86 * s, 0.6)


def balloon_light():
    x, y = LAMP(0, 2.13)
    return glow(x, y + 4, LAMP.scale() * 1.1, 0.7)


def bare_bulb():
    """It flickers whenever a cart goes by."""
    x, y = LAMP(0, 2.0)
    wire = f"M{x:.1f} -40V{y - 60:.1f}q10 12 0 24"
    drawn = path(wire, "none", "#4c4458", 5) + path(f"M{x - 9:.1f} {y - 38:.1f}h18v26h-18z", "#6c6478", "#34304c", 2)
    return inked(drawn + bulb(0, 1.96, 1.1), "#34304c", 2.1, 0.3) + glow(x, y + 8, 100, 0.5)
