"""What is sold here. Each is drawn at its own place: frame.at(u, w, v=height)."""

import math

from kit.colour import PINK, WHITE, lit
from kit.solids import contact, turned
from kit.svg import ellipse, group, path, radial
from kit.wares import fruit

CREAM_TOP = ("#e8c8a0", "#fff0d8", "#ffffff")
CHOCOLATE = ("#4a2428", "#8a4c3c", "#c88a6c")
SPONGE = ("#b8743c", "#f0bc74", "#ffe4a8")


def stand(place, radius, height, material=WHITE):
    """A plate on a foot."""
    r, h = radius, height
    return (
        contact(place, 0, 0, r * 0.5, 0.35, 3)
        + turned(
            place,
            0,
            0,
            [(r * 0.5, 0), (r * 0.14, 0.03), (r * 0.14, h * 0.7), (r, h * 0.9), (r * 1.03, h)],
            material,
            material[2],
        )
        + ellipse(*place.ring(0, h, 0, r * 1.03), "none", lit(material[1], -0.16), 2)
    )


def iced(place, radius, height, icing, cake=SPONGE, berry="#e8344c"):
    """Icing runs down a round cake, and fruit sits on it."""
    r, h = radius, height
    x, y, rx, ry = place.ring(0, h, 0, r)
    s = place.scale()
    drawn = turned(place, 0, 0, [(r * 0.98, 0), (r, h * 0.5), (r, h)], cake)
    drips, count = f"M{x - rx:.1f} {y:.1f}", 7
    for i in range(count):
        a, b = math.pi * (1 - i / count), math.pi * (1 - (i + 1) / count)
        c, d = math.cos((a + b) / 2), math.sin((a + b) / 2)
        low = h * s * (0.52, 0.34, 0.6)[i % 3]
        drips += (
            f"C{x + math.cos(a) * rx:.1f} {y + math.sin(a) * ry + low:.1f} "
            f"{x + c * rx * 1.02:.1f} {y + d * ry + low:.1f} {x + math.cos(b) * rx:.1f} {y + math.sin(b) * ry:.1f}"
        )
    drawn += path(drips + f"A{rx:.1f} {ry:.1f} 0 0 0 {x - rx:.1f} {y:.1f}z", icing[1], icing[0], 1.2)
    drawn += ellipse(x, y, rx, ry, icing[2], icing[1], 1.4)
    for i in range(7):
        t = i / 7 * math.tau + 0.4
        drawn += fruit(
            x + math.cos(t) * rx * 0.68, y + math.sin(t) * ry * 0.68 - r * s * 0.1, r * s * 0.17, berry, False
        )
    return drawn


def bun(place, icing, size=0.075):
    """A small cake in a paper cup."""
    r = size
    x, y = place(0, r * 2.1)
    s = place.scale() * r
    drawn = turned(place, 0, 0, [(r * 0.7, 0), (r, r * 1.1)], PINK if icing != PINK[1] else WHITE)
    for k, (wide, up) in enumerate(((1.16, 0.62), (0.86, 0.1), (0.5, -0.4))):
        drawn += ellipse(x, y + up * s, wide * s, 0.48 * s, lit(icing, 0.2 + k * 0.16), lit(icing, -0.3), 1.2)
    return drawn + fruit(x, y - s * 0.84, s * 0.3, "#e8344c", False)


def tower(place, colours, rows=4, size=0.03):
    """Macaroons in rings, the narrowest above."""
    drawn = ""
    for row in range(rows):
        r, v = 0.13 - row * 0.03, row * 0.062
        count = max(1, 7 - row * 2)
        for i in range(count):
            t = math.pi * (i + 0.5) / count
            x, y = place(-math.cos(t) * r, v + size, -math.sin(t) * r)
            s, colour = place.scale() * size, colours[(i + row) % len(colours)]
            drawn += ellipse(x, y + s * 0.55, s * 1.15, s * 0.62, lit(colour, -0.12), lit(colour, -0.4), 1)
            drawn += ellipse(x, y + s * 0.06, s * 1.1, s * 0.3, "#fff4e0")
            drawn += ellipse(x, y - s * 0.42, s * 1.15, s * 0.66, lit(colour, 0.3), lit(colour, -0.3), 1)
    return drawn


def crescent(x, y, size=1.0):
    """A croissant."""
    shell = radial("#ffe2a0", (0.5, "#eea24c"), (1, "#a8561f"), middle=(0.4, 0.2), radius=0.85)
    drawn = path(
        "M-36 8C-40 -14 -18 -26 0 -26C18 -26 40 -14 36 8C30 14 22 8 18 0Q0 -10 -18 0C-22 8 -30 14 -36 8z",
        shell,
        "#7a3a18",
        1.6,
    )
    return group(
        drawn + path("M-24 -16q4 8 2 14M-8 -24q2 10 0 18M10 -24q-2 10 0 18M25 -15q-5 8 -3 13", "none", "#a8561f", 2),
        at=(x, y),
        scale=size,
    )


def dome(place, radius, height):
    """Glass over a cake."""
    x, y, rx, ry = place.ring(0, 0, 0, radius)
    h = height * place.scale()
    shape = (
        f"M{x - rx:.1f} {y:.1f}v{-h * 0.4:.1f}C{x - rx:.1f} {y - h:.1f} {x + rx:.1f} {y - h:.1f} {x + rx:.1f} {y - h * 0.4:.1f}"
        f"v{h * 0.4:.1f}A{rx:.1f} {ry:.1f} 0 0 1 {x - rx:.1f} {y:.1f}"
        "z"
    )
    return (
        path(shape, "#dff4ff", "#ffffff", 2.4, opacity=0.34)
        + path(
            f"M{x - rx * 0.74:.1f} {y - h * 0.2:.1f}C{x - rx * 0.78:.1f} {y - h * 0.6:.1f} {x - rx * 0.5:.1f} {y - h * 0.74:.1f} {x - rx * 0.3:.1f} {y - h * 0.78:.1f}",
            "none",
            "#ffffff",
            5,
            opacity=0.8,
        )
        + ellipse(x, y - h * 0.87, 7, 7, "#ffd070", "#a8641c", 1.6)
    )
