"""Before the fire, where somebody snores."""

import math
from random import Random

from kit.colour import RED, lit
from kit.curves import curve, limb
from kit.space import flat, oval, rounded
from kit.svg import clipped, disc, down, ellipse, group, inked, path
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
    """Old, golden, and very fond of the fire."""
    fur, cream, line = ("#9c5634", "#dc9250", "#ffc888"), "#fff0d8", "#4a2028"

    def part(shape, fill, width=2.2):
        return path(shape, fill, line, width)

    coat, shaded = down(fur[2], fur[1], fur[0]), down(fur[1], fur[0])
    drawn = part(limb([(86, -12), (118, -2), (140, -14), (142, -36)], (11, 11, 9, 4)), coat)
    drawn += part(limb([(-36, -12), (-76, -11), (-112, -7)], (13, 10, 11)), shaded)  # the far paw
    drawn += part(curve("-58,-6 -62,-46 -34,-70 10,-76 58,-72 94,-50 102,-16 84,2 20,5 -34,4"), coat)
    drawn += path(curve("-50,-4 -56,-34 -38,-50 -22,-30 -20,0"), cream)
    drawn += part(curve("30,-4 30,-36 54,-58 84,-50 102,-24 94,0 62,6"), coat)  # the haunch
    drawn += part(limb([(70, -3), (42, -3), (18, 0)], (10, 9, 10)), coat)
    drawn += part(limb([(-28, -6), (-66, -2), (-98, 2)], (14, 11, 12)), coat)
    drawn += path("M-102 -3v8M-95 -3v8M14 -5v8", "none", line, 1.8)
    drawn += path(limb([(-56, -62), (-40, -44), (-38, -20)], (6, 6, 6)), RED[1], RED[0], 1.6)
    head = part(curve("-44,-44 -54,-72 -80,-80 -104,-66 -116,-46 -140,-38 -148,-24 -136,-12 -100,-10 -62,-14"), coat)
    head += path(curve("-112,-42 -140,-36 -146,-24 -135,-14 -106,-13 -94,-26"), cream)
    head += path("M-90 -74Q-104 -56 -114 -44Q-100 -46 -82 -72z", cream, opacity=0.7)
    head += path("M-146 -24q8 8 22 4", "none", line, 2.2) + ellipse(-143, -34, 9, 7, line)
    head += ellipse(-145, -37, 3, 1.8, "#ffffff", opacity=0.8) + path("M-112 -48q8 7 17 -1", "none", line, 3.2)
    head += part(curve("-76,-76 -56,-78 -42,-54 -40,-22 -54,-8 -68,-22 -72,-50"), down(fur[1], fur[0]))
    x, y = RUG(u, 0.02, w)
    return ellipse(x, y + 8, 122 * size, 20 * size, "#180c34", opacity=0.5, blur=5) + inked(
        group(drawn + head, at=(x, y), scale=size), line, 1.6, 0.4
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


def cloud():
    """A soft white one, with a star that fell out of it."""
    random, puffs = Random(9), [(0.0, 0.0, 0.9, 0.5), (-0.7, 0.05, 0.62, 0.42), (0.7, 0.0, 0.66, 0.44)]
    for i in range(13):
        turn, r = i / 13 * math.tau, random.uniform(0.26, 0.4)
        puffs.append((math.cos(turn) * 1.2, math.sin(turn) * 0.5, r * 1.1, r * 0.8))
    outline = "".join(oval(*puff) for puff in puffs)
    wool = path(flat(GROUND, outline), "#cdbfe2") + path(
        "".join(flat(RUG.top(0.06), oval(u, w, a * 0.93, b * 0.9)) for u, w, a, b in puffs), "#fff9f2"
    )
    tufts = ""
    for _ in range(70):
        turn, away = random.uniform(0, math.tau), math.sqrt(random.random())
        x, y = GROUND(math.cos(turn) * away * 1.3, math.sin(turn) * away * 0.6)
        tufts += f"M{x - 11:.1f} {y:.1f}q11 9 22 0"
    wool += path(tufts, "none", "#e2d4e8", 3)
    star = curve(
        [
            RUG(-1.1 + math.sin(i * math.pi / 5) * r, 0.1, -0.42 + math.cos(i * math.pi / 5) * r)
            for i, r in enumerate((0.36, 0.2) * 5)
        ]
    )
    pillow = path(star, down("#fff0a0", "#ffcf42", "#f0a030"))
    return lying(outline, wool) + inked(pillow, "#6a3a18", 2.3, 0.5) + dog(0.12, 0.02, 1.0)


def rolled():
    """Tied up, but one end will not stay in; moths have dined on it."""
    old = ("#4c3044", "#96606e", "#c89aa0")
    (a, b), (c, d) = RUG(-0.9, 0.14, 0.22), RUG(0.8, 0.14, -0.26)
    r, depth = 34, 16  # of its round ends
    body = f"M{a:.1f} {b - r:.1f}L{c:.1f} {d - r:.1f}V{d + r:.1f}L{a:.1f} {b + r:.1f}A{depth} {r} 0 0 1 {a:.1f} {b - r:.1f}z"

    def band(begin, end, colour):
        """A stripe around it."""
        (x, y), (z, v) = ((a + (c - a) * way, b + (d - b) * way) for way in (begin, end))
        bow = f"A{depth} {r} 0 0 0"
        return path(
            f"M{x:.1f} {y - r:.1f}{bow} {x:.1f} {y + r:.1f}L{z:.1f} {v + r:.1f}A{depth} {r} 0 0 1 {z:.1f} {v - r:.1f}z",
            colour,
        )

    flap = path(
        f"M{a + 40:.1f} {b + r + 2:.1f}L{c:.1f} {d + r - 4:.1f}L{c - 18:.1f} {d + r + 16:.1f}L{a + 10:.1f} {b + r + 20:.1f}z",
        down(old[1], old[0]),
    )
    fringe = "".join(
        f"M{a + 12 + (c - a - 32) * i / 26:.1f} {b + r + 20 + (d - b - 4) * i / 26:.1f}l-4 10" for i in range(27)
    )
    drawn = path(fringe, "none", "#c8b494", 3) + flap + path(body, down(old[2], old[1], old[0]))
    for begin, colour in ((0.06, "#55608c"), (0.14, "#c8a878"), (0.83, "#c8a878"), (0.88, "#55608c")):
        drawn += group(band(begin, begin + 0.04, colour), opacity=0.6)
    drawn += band(0.3, 0.315, "#e0cca8") + band(0.68, 0.695, "#e0cca8")
    bites = "".join(
        disc(a + (c - a) * way, b + (d - b) * way + dy, size)
        for way, dy, size in ((0.4, -8, 7), (0.43, 2, 5), (0.6, 12, 6))
    )
    drawn += path(bites, "#3c2438") + ellipse(c, d, depth, r, old[2], old[0], 2.4)
    drawn += path(f"M{c:.1f} {d:.1f}q5 -9 7 4q-1 14 -9 12q-9 -5 -7 -20q5 -17 15 -8q6 14 2 26", "none", old[0], 3)
    moths = "".join(
        group(
            path("M0 0Q-14 -16 -20 -2Q-14 8 0 0Q14 -16 20 -2Q14 8 0 0z", "#c8c0b8", "#5a5064", 1.4),
            at=(a + dx, b + dy),
            turn=turn,
            scale=0.8,
        )
        for dx, dy, turn in ((110, -84, 14), (220, -60, -20))
    )
    shade = f"M{a:.1f} {b + 40:.1f}L{c + 8:.1f} {d + 36:.1f}"
    return path(shade, "none", "#180c34", 26, opacity=0.5, blur=7) + inked(drawn, "#28183a", 2.3, 0.25) + moths
