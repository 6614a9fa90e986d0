"""What lies in the sun, and who lies on it."""

import math
from random import Random

from kit.colour import RED, lit, mix
from kit.solids import contact, turned
from kit.space import flat, oval, rounded
from kit.svg import down, ellipse, group, inked, path, radial
from rooms.kitchen.light import sunny
from rooms.kitchen.places import RUG

GROUND = RUG.top(0.015)


def lying(outline, body, sun=0.7):
    """A rug with its edge, its shade and the sun on it."""
    shape = flat(GROUND, outline)
    shade = path(flat(RUG.top(0), outline), "#2c1c50", opacity=0.5, blur=4, transform="translate(5 7)")
    return shade + inked(path(shape, "#fff") + body + sunny(0.015, shape, sun), "#4a2038", 2.2, 0.4)


def kitten(u, w, size=1.0):
    """Grey, with white feet, and wide awake."""
    fur, line = ("#5a5f86", "#9aa3c8", "#dfe6f8"), "#2c2a4c"
    tail = "M58 -8C96 -2 100 -36 84 -52"
    drawn = (
        path(tail, "none", fur[0], 19) + path(tail, "none", fur[1], 14) + path("M87 -46L84 -52", "none", "#ffffff", 14)
    )
    drawn += path("M-34 2C-42 -40 -16 -66 18 -62C58 -58 76 -28 66 0C58 12 -26 14 -34 2z", down(fur[2], fur[1], fur[0]))
    drawn += path("M14 -60q6 12 0 24M32 -58q8 12 2 24M50 -48q6 10 2 20", "none", fur[0], 6, opacity=0.7)
    for x, y in ((22, 3), (-4, 7), (-28, 6)):
        drawn += path(f"M{x - 12} {y}h18", "none", fur[0], 16) + path(f"M{x - 12} {y}h18", "none", "#ffffff", 13)
        drawn += path(f"M{x - 15} {y - 1}v5M{x - 10} {y}v5", "none", fur[0], 1.6)
    head = path(
        "M-36 -2L-34 -40L-14 -26Q0 -30 14 -26L34 -40L36 -2C36 18 16 26 0 26C-16 26 -36 18 -36 -2z",
        down(fur[2], fur[1], mix(fur[1], fur[0], 0.4)),
        fur[0],
        1.6,
    )
    head += path("M-30 -16L-29 -31L-20 -24zM30 -16L29 -31L20 -24z", "#ffb0b4") + path(
        "M-7 -26v10M0 -27v12M7 -26v10", "none", fur[0], 4
    )
    head += ellipse(0, 12, 17, 12, "#ffffff")
    for x in (-15, 15):
        head += (
            ellipse(x, -2, 7.4, 8.6, "#ffd84a", line, 1.6)
            + ellipse(x + 0.6, -2, 3.4, 7, line)
            + ellipse(x - 1.4, -5, 2, 2.4, "#fff")
        )
    head += path("M-4 7h8l-4 5z", "#f0788a", "#f0788a", 1.6) + path("M0 12v4m-6 1q3 3 6 0q3 3 6 0", "none", line, 2)
    head += path("M-20 12l-18 -3M-20 16l-17 3M20 12l18 -3M20 16l17 3", "none", "#ffffff", 1.5, opacity=0.8)
    drawn += path("M-42 -24q14 10 34 8", "none", RED[1], 8) + group(head, at=(-30, -40))
    x, y = RUG(u, 0.02, w)
    return ellipse(x + 18 * size, y + 6, 72 * size, 20 * size, "#2c1c50", opacity=0.45, blur=4) + inked(
        group(drawn, at=(x, y), scale=size), line, 2.2, 0.3
    )


def braided():
    """Round, in rings of red, cream and blue."""
    radius, body = 1.04, ""
    for i, colour in enumerate(
        (
            "#d8453f",
            "#e6cda4",
            "#e6cda4",
            "#3f7cc8",
            "#e6cda4",
            "#e6cda4",
            "#f0a23a",
            "#e6cda4",
            "#d8453f",
            "#e6cda4",
            "#3f7cc8",
        )
    ):
        r = radius - i * 0.084
        body += path(flat(GROUND, oval(0, 0, r)), lit(colour, -0.05), lit(colour, -0.3), 1.6)
        body += path(
            flat(GROUND, oval(0, 0, r - 0.042)),
            "none",
            lit(colour, 0.3),
            7,
            opacity=0.55,
            stroke_dasharray="9 7",
            stroke_dashoffset=i % 2 * 8,
        )
    return lying(oval(0, 0, radius), body, 0.6) + kitten(0.0, 0.0, 0.96) + bowl(0.92, -1.2)


def bowl(u, w):
    """Somebody's breakfast."""
    place = RUG.at(u, w)
    x, y, rx, ry = place.ring(0, 0.09, 0, 0.15)
    food = ellipse(x, y + 3, rx * 0.84, ry * 0.7, "#8a5530") + "".join(
        ellipse(x + dx, y + dy, 6.4, 5.6, ("#d08a46", "#b06a30")[i % 2], "#6a3a1c", 1)
        for i, (dx, dy) in enumerate(((-16, 2), (-6, -3), (6, -1), (15, 2), (-10, 6), (1, 6), (10, 6)))
    )
    fish = path(f"M{x - 14:.1f} {y + 22:.1f}q12 -10 23 0l9 -6v13l-9 -7q-11 10 -23 0z", "#fff6e4")
    return contact(place, 0, 0, 0.19) + inked(
        turned(place, 0, 0, [(0.19, 0), (0.155, 0.09)], RED, "#7a1e30") + food + fish, "#4c0f2a", 2.2, 0.4
    )


def woven():
    """From far away: deep red, with a fringe and a border of diamonds."""
    w, d = 0.92, 0.76
    outline = rounded(-w, -d, 2 * w, 2 * d)
    body = ""
    for inset, colour in ((0, "#8c2440"), (0.05, "#f6dfb0"), (0.09, "#24508c"), (0.25, "#f6dfb0"), (0.29, "#c43a4c")):
        body += path(flat(GROUND, rounded(inset - w, inset - d, 2 * (w - inset), 2 * (d - inset))), colour)
    diamonds = "".join(
        f"M{u - 0.05} {v}L{u} {v + 0.05}L{u + 0.05} {v}L{u} {v - 0.05}Z"
        for u, v in [(-w + 0.17 + i * 0.158, side * (d - 0.17)) for i in range(11) for side in (-1, 1)]
        + [(side * (w - 0.17), -d + 0.17 + i * 0.158) for i in range(1, 9) for side in (-1, 1)]
    )
    body += path(flat(GROUND, diamonds), "#ffc84a")
    for k, colour in ((0.4, "#f6dfb0"), (0.33, "#24508c"), (0.2, "#ffc84a"), (0.1, "#c43a4c")):
        body += path(flat(GROUND, f"M{-k * 1.4} 0L0 {k}L{k * 1.4} 0L0 {-k}Z"), colour)
    corners = "".join(
        f"M{u - 0.1} {v}L{u} {v + 0.1}L{u + 0.1} {v}L{u} {v - 0.1}Z" for u in (-0.48, 0.48) for v in (-0.32, 0.32)
    )
    body += path(flat(GROUND, corners), "#f6dfb0")
    threads = "".join(
        f"M{side * w} {-d + 0.03 + i * 0.075}L{side * (w + 0.08)} {-d + 0.03 + i * 0.075}"
        for side in (-1, 1)
        for i in range(21)
    )
    fringe = path(flat(GROUND, threads), "none", "#8a6a70", 5.4) + path(flat(GROUND, threads), "none", "#fff0d2", 3.4)
    return fringe + lying(outline, body, 0.8) + yarn(0.35, -0.3)


def yarn(u, w):
    x, y = RUG(u, 0.1, w)
    ball = path("M8 18q50 20 78 -6t70 -8", "none", "#1c6a8c", 5) + path("M8 18q50 20 78 -6t70 -8", "none", "#5ad0e0", 3)
    ball += ellipse(0, 0, 23, 22, radial("#c4f6f4", (0.5, "#38b4cc"), (1, "#146484"), middle=(0.35, 0.3), radius=0.75))
    ball += path(
        "M-20 -7Q0 -26 19 -10M-22 3Q0 -17 22 2M-17 14Q0 -5 20 10M-8 -20Q13 -5 10 20M-17 -12Q5 3 0 22",
        "none",
        "#d8fbf6",
        2,
        opacity=0.8,
    )
    return ellipse(x + 8, y + 18, 28, 10, "#2c1c50", opacity=0.5, blur=4) + inked(
        group(ball, at=(x, y)), "#103c5c", 2, 0.3
    )


def daisy():
    """A flower that one can stand on."""
    count, data = 12, ""
    for i in range(count):
        a, b = i / count * math.tau, (i + 1) / count * math.tau
        points = [
            (math.cos(turn) * r, math.sin(turn) * r)
            for turn, r in ((a, 0.66), (a + 0.06, 0.98), (b - 0.06, 0.98), (b, 0.66))
        ]
        data += (
            ("M%.3f %.3f" % points[0] if i == 0 else "") + "C" + " ".join("%.3f %.3f" % point for point in points[1:])
        )
    data += "Z"
    body = path(flat(GROUND, data), "#fffaf2")
    folds = "".join(
        f"M{math.cos(i / count * math.tau) * 0.66:.3f} {math.sin(i / count * math.tau) * 0.66:.3f}"
        f"L{math.cos(i / count * math.tau) * 0.32:.3f} {math.sin(i / count * math.tau) * 0.32:.3f}"
        for i in range(count)
    )
    body += path(flat(GROUND, folds), "none", "#b8b4dc", 2.6)
    for k, colour in ((0.36, "#f09a1e"), (0.31, "#ffc638"), (0.2, "#ffd968")):
        body += path(flat(GROUND, oval(0, 0, k)), colour)
    dots = "".join(
        flat(GROUND, oval(math.cos(i * 2.4) * 0.05 * math.sqrt(i), math.sin(i * 2.4) * 0.05 * math.sqrt(i), 0.016))
        for i in range(26)
    )
    body += path(dots, "#d9801a")
    return lying(data, body, 0.55) + kitten(0.1, -0.02, 0.86)


def newspapers():
    """Old news, and somebody small who lives here at present."""
    random, drawn = Random(5), ""
    for u, w, turn in ((-0.4, 0.25, 12), (0.2, 0.05, -18), (-0.15, -0.3, 34), (0.55, -0.42, 6)):
        sheet = RUG.at(u, w, turn=turn)
        shape = flat(sheet.top(0.01), rounded(-0.28, -0.2, 0.56, 0.4))
        tone = random.choice(("#d8cfb8", "#cbc3b4", "#e0d8c2"))
        lines = "".join(
            f"M{a} {-0.14 + i * 0.035}L{a + 0.21} {-0.14 + i * 0.035}" for a in (-0.24, 0.03) for i in range(6)
        )
        drawn += path(shape, "#2c1c50", opacity=0.35, blur=3, transform="translate(3 5)")
        drawn += path(shape, tone, "#6e6470", 1.6) + path(flat(sheet.top(0.01), lines), "none", "#8d8490", 2.2)
        drawn += path(flat(sheet.top(0.01), "M-0.24 0.13L0.24 0.13"), "none", "#5a5064", 6)
        drawn += path(flat(sheet.top(0.01), rounded(0.04, 0.06 - 0.01, 0.18, 0.04)), "#a79fa4")
    return drawn + mouse(-0.62, -0.4)


def mouse(u, w):
    x, y = RUG(u, 0.02, w)
    drawn = path("M-30 10q-34 8 -40 -14t-30 -6", "none", "#e8a8a8", 4.6)
    drawn += path(
        "M-36 14C-40 -22 4 -36 26 -12L46 6Q44 16 30 16H-30z",
        radial("#e2deec", (1, "#857d9c"), middle=(0.4, 0.2), radius=0.8),
    )
    drawn += (
        ellipse(10, -20, 13, 13, "#9a92ac") + ellipse(11, -19, 8, 8, "#f4b8bc") + ellipse(29, -3, 3.6, 3.6, "#2a1a3a")
    )
    drawn += (
        ellipse(30, -4.4, 1.2, 1.2, "#fff")
        + ellipse(46, 6, 4, 4, "#ec7a8c")
        + path("M-20 15h12M14 15h12", "none", "#e8a8a8", 6)
    )
    return ellipse(x, y + 12, 34, 10, "#2c1c50", opacity=0.5, blur=4) + inked(
        group(drawn, at=(x, y), scale=0.86), "#2f2844", 2.2, 0.3
    )
