"""Before the fire, where somebody snores."""

import math
from random import Random

from kit.colour import RED, lit, mix
from kit.space import flat, oval, rounded
from kit.svg import clipped, down, ellipse, group, inked, path, polyline
from rooms.reading_room.light import glow
from rooms.reading_room.places import RUG

GROUND = RUG.top(0.015)


def lying(outline, body):
    shape = flat(GROUND, outline)
    shade = path(flat(RUG.top(0), outline), "#180c34", opacity=0.55, blur=5, transform="translate(4 8)")
    x, y = RUG(0.15, 0, 1)
    return shade + inked(
        path(shape, "#fff") + body + clipped(glow(x, y, 420, 0.5, "#ffb060", 0.4), shape), "#34142c", 2.3, 0.4
    )


def dog(u, w, size=1.0):
    """Old, brown, and very fond of the fire."""
    fur, line = ("#6a3830", "#b8744c", "#eab888"), "#3a1a28"
    drawn = path("M92 -10q44 2 50 -26", "none", fur[0], 15) + path("M92 -10q44 2 50 -26", "none", fur[1], 10)
    drawn += path(
        "M-60 10C-74 -40 -30 -66 24 -62C80 -58 112 -34 104 4C96 20 -50 22 -60 10z", down(fur[2], fur[1], fur[0])
    )
    drawn += path("M34 -58C64 -60 92 -40 92 -18C76 -8 40 -20 34 -58z", fur[0], opacity=0.35)
    drawn += path("M52 8h36M-40 12h-46", "none", fur[0], 19) + path("M52 8h36M-40 12h-46", "none", fur[2], 14)
    head = path(
        "M-42 8C-54 -8 -36 -40 0 -40C30 -40 40 -14 34 4C26 20 -26 24 -42 8z",
        down(fur[2], fur[1], mix(fur[1], fur[0], 0.3)),
        fur[0],
        1.6,
    )
    head += (
        path("M-44 10C-62 12 -66 -6 -48 -10C-30 -14 -20 4 -28 14z", "#fff0dc")
        + ellipse(-56, -4, 9, 7, line)
        + ellipse(-58, -6, 3, 2, "#fff", opacity=0.8)
    )
    head += path("M-30 -14q7 6 14 0", "none", line, 3.4) + path("M-50 12q10 6 20 0", "none", line, 2.4)
    head += path(
        "M4 -36C30 -40 46 -14 38 16C30 30 10 24 8 6C4 -10 -2 -24 4 -36z",
        down(mix(fur[1], fur[0], 0.5), fur[0]),
        line,
        1.4,
    )
    drawn += path("M-38 -20q16 14 30 -8", "none", RED[1], 9) + group(head, at=(-62, -14))
    x, y = RUG(u, 0.02, w)
    return ellipse(x + 12, y + 10, 110 * size, 22 * size, "#180c34", opacity=0.5, blur=5) + inked(
        group(drawn, at=(x, y), scale=size), line, 2.4, 0.35
    )


def persian():
    """Oval and red, with flowers that nobody has ever seen outside."""
    a, b, body = 1.6, 0.82, ""
    for k, colour in (
        (1, "#7c1838"),
        (0.95, "#f0c878"),
        (0.92, "#24407c"),
        (0.78, "#f0c878"),
        (0.75, "#b82c44"),
        (0.42, "#f0c878"),
        (0.39, "#24407c"),
        (0.2, "#f0a84c"),
    ):
        body += path(flat(GROUND, oval(0, 0, a * k, b * k)), colour)
    petals, dots = "", ""
    for i in range(22):
        t = i / 22 * math.tau
        u, w = math.cos(t) * a * 0.85, math.sin(t) * b * 0.85
        petals += flat(GROUND, oval(u, w, 0.07, 0.045))
        dots += flat(GROUND, oval(math.cos(t + 0.14) * a * 0.85, math.sin(t + 0.14) * b * 0.85, 0.022))
    for i in range(10):
        t = i / 10 * math.tau
        u, w = math.cos(t) * a * 0.58, math.sin(t) * b * 0.58
        petals += "".join(
            flat(GROUND, oval(u + math.cos(k * math.tau / 5) * 0.055, w + math.sin(k * math.tau / 5) * 0.045, 0.034))
            for k in range(5)
        )
        dots += flat(GROUND, oval(u, w, 0.026))
    return lying(oval(0, 0, a, b), body + path(petals, "#ffd890") + path(dots, "#ee6a5a")) + dog(0.0, 0.06, 1.06)


def patchwork():
    """Sewn of all the clothes that grew too small."""
    random, body, seams = Random(3), "", ""
    colours = ("#e8584c", "#ffc84a", "#3c9cc0", "#f4e4cc", "#5cae7c", "#9a6cc0", "#f08c5c", "#3c5c9c")
    size, columns, rows = 0.42, 7, 4
    left, low = -columns * size / 2, -rows * size / 2
    for i in range(columns):
        for j in range(rows):
            u, w, colour = left + i * size, low + j * size, colours[(i * 3 + j * 5 + i * j) % 8]
            body += path(flat(GROUND, rounded(u, w, size, size)), colour)
            kind, inner = (i + 2 * j) % 4, lit(colour, 0.5) if colour != "#f4e4cc" else "#e8584c"
            if kind == 0:
                body += path(
                    "".join(
                        flat(GROUND, oval(u + a * size, w + b * size, 0.035))
                        for a in (0.25, 0.5, 0.75)
                        for b in (0.25, 0.5, 0.75)
                    ),
                    inner,
                )
            elif kind == 1:
                body += path(
                    flat(GROUND, "".join(rounded(u + a * size, w, size / 8, size) for a in (0.12, 0.42, 0.72))),
                    inner,
                    opacity=0.8,
                )
            elif kind == 2:
                body += path(
                    flat(
                        GROUND,
                        f"M{u + size / 2} {w + 0.05}L{u + size - 0.05} {w + size / 2}"
                        f"L{u + size / 2} {w + size - 0.05}L{u + 0.05} {w + size / 2}Z",
                    ),
                    inner,
                )
    seams = "".join(f"M{left + i * size} {low}L{left + i * size} {-low}" for i in range(1, columns)) + "".join(
        f"M{left} {low + j * size}L{-left} {low + j * size}" for j in range(1, rows)
    )
    body += path(flat(GROUND, seams), "none", "#fffaf0", 3, stroke_dasharray="7 5")
    wave = f"M{left} {low}" + "".join(
        f"Q{left + (i + 0.5) * size / 2} {low - 0.1} {left + (i + 1) * size / 2} {low}" for i in range(columns * 2)
    )
    wave += "".join(
        f"Q{-left + 0.1} {low + (j + 0.5) * size / 2} {-left} {low + (j + 1) * size / 2}" for j in range(rows * 2)
    )
    wave += "".join(
        f"Q{-left - (i + 0.5) * size / 2} {-low + 0.1} {-left - (i + 1) * size / 2} {-low}" for i in range(columns * 2)
    )
    wave += (
        "".join(
            f"Q{left - 0.1} {-low - (j + 0.5) * size / 2} {left} {-low - (j + 1) * size / 2}" for j in range(rows * 2)
        )
        + "Z"
    )
    return lying(wave, path(flat(GROUND, wave), "#c8384c") + body) + dog(0.0, 0.05, 1.0)


def crescent():
    """The moon has come in and lies on the floor; a star is its cushion."""
    moon = (
        "M0.9 0.62C-0.1 1.1 -1.6 0.7 -1.6 0C-1.6 -0.72 -0.1 -1.1 0.9 -0.66"
        "C0 -0.6 -0.5 -0.34 -0.5 0C-0.5 0.32 0 0.56 0.9 0.62Z"
    )
    body = (
        path(flat(GROUND, moon), "#ffd668")
        + path(flat(GROUND, moon), "none", "#fff2b8", 18, opacity=0.8)
        + path(flat(GROUND, moon), "none", "#e89a30", 6)
    )
    x, y = RUG(-1.06, 0.02, 0.16)
    body += path(
        f"M{x - 34:.1f} {y:.1f}q12 10 24 0M{x + 24:.1f} {y:.1f}q12 10 24 0M{x - 14:.1f} {y + 26:.1f}q20 14 40 0",
        "none",
        "#a85c1c",
        4,
    )
    body += ellipse(x - 42, y + 16, 12, 7, "#ff9a6a", opacity=0.7) + ellipse(
        x + 56, y + 16, 12, 7, "#ff9a6a", opacity=0.7
    )
    star = [
        (0.34 + math.cos(k * math.pi / 5) * r, 0.0 + math.sin(k * math.pi / 5) * r * 0.9)
        for k, r in enumerate((0.78, 0.44) * 5)
    ]
    blue = "M" + "L".join(f"{u:.3f} {w:.3f}" for u, w in star) + "Z"
    drawn = lying(moon, body) + lying(
        blue, path(flat(GROUND, blue), "#fff0c4") + path(flat(GROUND, blue), "none", "#f0a83c", 5)
    )
    return drawn + dog(0.3, 0.02, 0.86)


def rolled():
    """Moths have eaten the middle; the ends are tied up."""
    old = ("#4c3044", "#8c6070", "#b8929a")
    a, b = RUG(-0.9, 0.14, 0.2), RUG(0.8, 0.14, -0.3)
    drawn = (
        polyline([a, b], old[0], 66)
        + polyline([a, b], old[1], 60)
        + polyline([(a[0], a[1] - 14), (b[0], b[1] - 14)], old[2], 9, opacity=0.8)
    )
    for k in (0.26, 0.74):
        x, y = a[0] + (b[0] - a[0]) * k, a[1] + (b[1] - a[1]) * k
        drawn += path(f"M{x - 6:.1f} {y - 32:.1f}q16 32 4 64", "none", "#c8b494", 6)
    drawn += ellipse(*b, 19, 31, old[2], old[0], 2.4) + path(
        f"M{b[0]:.1f} {b[1]:.1f}q8 -8 8 4q0 14 -12 12q-12 -4 -8 -20q8 -14 20 -6", "none", old[0], 3
    )
    moths = "".join(
        group(
            path("M0 0Q-14 -16 -20 -2Q-14 8 0 0Q14 -16 20 -2Q14 8 0 0z", "#c8c0b8", "#5a5064", 1.4),
            at=(a[0] + dx, a[1] + dy),
            turn=turn,
            scale=0.8,
        )
        for dx, dy, turn in ((110, -84, 14), (220, -60, -20))
    )
    return (
        path(f"M{a[0]:.1f} {a[1] + 34:.1f}L{b[0]:.1f} {b[1] + 34:.1f}", "none", "#180c34", 26, opacity=0.5, blur=7)
        + inked(drawn, "#28183a", 2.3, 0.25)
        + moths
    )
