"""Something to play on, under the window."""

import math
from random import Random

from kit.colour import BLUE, BRASS, DARK_WOOD, GREEN, PURPLE, RED
from kit.curves import limb
from kit.joinery import panel
from kit.plants import ball, blossom
from kit.solids import box, contact, slab, stands, turned
from kit.space import flat, rounded
from kit.svg import across, clipped, down, ellipse, group, inked, path, polyline, radial
from rooms.reading_room.books import pile
from rooms.reading_room.light import flame, glow
from rooms.reading_room.places import MUSIC


def piano():
    """Black and shining, with its candles lit."""
    black = ("#14122c", "#33345c", "#7880b0")
    drawn = box(MUSIC, (-0.76, 0.76), (0.06, 1.16), (-0.36, 0), black) + box(
        MUSIC, (-0.8, 0.8), (1.16, 1.22), (-0.42, 0), black
    )
    drawn += (
        panel(MUSIC, (-0.7, -0.04), (0.84, 1.12), -0.36, black)
        + panel(MUSIC, (0.04, 0.7), (0.84, 1.12), -0.36, black)
        + panel(MUSIC, (-0.7, 0.7), (0.14, 0.54), -0.36, black)
    )
    drawn += box(MUSIC, (-0.76, 0.76), (0.58, 0.68), (-0.66, -0.36), black)
    top = MUSIC.top(0.7)
    drawn += path(flat(top, rounded(-0.68, -0.64, 1.36, 0.2)), "#fffdf4", black[0], 2)
    drawn += path(
        flat(top, "".join(f"M{-0.68 + i * 0.068} -0.64L{-0.68 + i * 0.068} -0.44" for i in range(1, 20))),
        "none",
        "#a8a4bc",
        1.6,
    )
    drawn += path(
        flat(top, "".join(rounded(-0.63 + i * 0.068, -0.56, 0.036, 0.12) for i in range(19) if i % 7 not in (2, 6))),
        "#1c1a34",
    )
    drawn += "".join(box(MUSIC, (u, u + 0.08), (0, 0.6), (-0.66, -0.58), black) for u in (-0.76, 0.68))
    x, y = MUSIC(0, 0.94, -0.42)
    drawn += path(
        f"M{x - 40:.1f} {y + 24:.1f}v-48q20 -8 40 2q20 -10 40 -2v48q-20 -8 -40 2q-20 -10 -40 -2z",
        "#fff8e8",
        "#8c80a0",
        1.8,
    )
    drawn += path(
        "".join(f"M{x + dx:.1f} {y + dy:.1f}h26" for dx in (-33, 7) for dy in (-12, -4, 4, 12)), "none", "#6c6488", 1.8
    )
    lights = ""
    for u in (-0.6, 0.6):
        x, y = MUSIC(u, 0.98, -0.42)
        drawn += path(f"M{x:.1f} {y + 10:.1f}q0 14 16 12t14 -14", "none", BRASS[0], 7) + path(
            f"M{x:.1f} {y + 10:.1f}q0 14 16 12t14 -14", "none", BRASS[1], 4
        )
        drawn += path(f"M{x + 24:.1f} {y + 8:.1f}v-26h11v26z", "#fffaf0", "#a0909c", 1.2) + flame(x + 29.5, y - 20, 0.8)
        lights += glow(x + 30, y - 30, 70, 0.6)
    things = pile(MUSIC.at(-0.5, -0.2, v=1.22), 2, 4, 0.28) + vase(MUSIC.at(0.52, -0.2, v=1.22))
    stool = MUSIC.at(0.62, -1.0)
    seat = "".join(
        polyline([stool(u, 0, w), stool(u * 0.5, 0.4, w * 0.5)], colour, width)
        for u, w in ((-0.2, 0.12), (0.2, 0.12), (-0.2, -0.14), (0.2, -0.14))
        for colour, width in ((black[0], 11), (black[1], 7))
    )
    seat += turned(stool, 0, 0, [(0.2, 0.4), (0.23, 0.44), (0.23, 0.5), (0.2, 0.54)], RED, inside=down(RED[2], RED[1]))
    return (
        stands(MUSIC, (-0.76, 0.76), (-0.66, 0), 0.4)
        + contact(stool, 0, 0, 0.24, 0.4, 6)
        + inked(drawn + things, "#0c0a24", 2.5, 0.4)
        + lights
        + inked(seat, "#1c0c28", 2.4, 0.4)
    )


def vase(place):
    """Roses from the terrace."""
    random, (x, y) = Random(3), place(0, 0.26)
    drawn = turned(place, 0, 0, [(0.05, 0), (0.08, 0.07), (0.045, 0.17), (0.06, 0.2)], BLUE, inside=BLUE[0]) + ball(
        random, x, y - 8, 32, 22, GREEN, 12
    )
    return drawn + "".join(
        blossom(random, x + dx, y + dy, 12, colour)
        for dx, dy, colour in ((-22, -14, "#ff6a7c"), (2, -28, "#ffb0bc"), (24, -12, "#ff6a7c"), (0, -6, "#ffffff"))
    )


def gramophone():
    """Its horn opens like a flower."""
    wood = ("#5c2c2c", "#a8623c", "#e8ac74")
    drawn = box(MUSIC, (-0.6, 0.6), (0.1, 0.74), (-0.5, 0), wood) + "".join(
        box(MUSIC, (u, u + 0.08), (0, 0.1), (-0.5, -0.42), wood) for u in (-0.58, 0.5)
    )
    drawn += panel(MUSIC, (-0.56, -0.02), (0.14, 0.7), -0.5, wood, (-0.08, 0.44)) + path(
        flat(MUSIC.front(-0.5), rounded(0.04, 0.14, 0.5, 0.54)), down("#2c1424", "#5a3038"), wood[0], 2
    )
    colours = ("#ee5a4c", "#ffc83c", "#3cb0c8", "#8c5cc0", "#fff0d8", "#58b87c")
    drawn += "".join(
        path(
            flat(
                MUSIC.front(-0.5),
                f"M{0.07 + i * 0.042} 0.16L{0.1 + i * 0.042} 0.16L{0.1 + i * 0.042} 0.58L{0.07 + i * 0.042} 0.58Z",
            ),
            colours[i % 6],
            "#2c1424",
            1,
        )
        for i in range(10)
    )
    drawn += box(MUSIC, (-0.64, 0.64), (0.74, 0.8), (-0.54, 0), wood) + box(
        MUSIC, (-0.34, 0.3), (0.8, 0.98), (-0.46, -0.06), DARK_WOOD
    )
    x, y, rx, ry = MUSIC.ring(-0.02, 0.99, -0.26, 0.25)
    drawn += (
        ellipse(x, y + 3, rx, ry, "#0c0a18")
        + ellipse(x, y, rx, ry, "#2c2a44", "#7c7ca0", 1.4)
        + ellipse(x, y, rx * 0.7, ry * 0.7, "none", "#565478", 1.6)
        + ellipse(x, y, rx * 0.36, ry * 0.36, "#ee4b45", "#fff0d8", 2)
    )
    x, y = MUSIC(0.22, 1.02, -0.14)
    neck = f"M{x:.1f} {y:.1f}C{x + 60:.1f} {y - 30:.1f} {x + 46:.1f} {y - 92:.1f} {x - 6:.1f} {y - 98:.1f}"
    drawn += path(neck, "none", BRASS[0], 17) + path(neck, "none", BRASS[1], 12) + path(neck, "none", BRASS[2], 3)
    a, b, horn, lines_ = x - 62, y - 116, "", ""
    for i in range(10):
        t, u = i / 10 * math.tau, (i + 1) / 10 * math.tau
        p, q, m = (
            (a + math.cos(t) * 82, b + math.sin(t) * 76),
            (a + math.cos(u) * 82, b + math.sin(u) * 76),
            (a + math.cos((t + u) / 2) * 104, b + math.sin((t + u) / 2) * 96),
        )
        horn += ("M%.1f %.1f" % p if i == 0 else "") + "Q%.1f %.1f %.1f %.1f" % (*m, *q)
        lines_ += "M%.1f %.1fL%.1f %.1f" % (a + 16 + math.cos(t) * 14, b + 8 + math.sin(t) * 13, *p)
    drawn += path(
        horn + "z",
        radial("#7a3a10", (0.24, "#c87a1c"), (0.7, "#ffc83c"), (1, "#fff0a8"), middle=(0.58, 0.54), radius=0.56),
        BRASS[0],
        2,
    )
    drawn += path(lines_, "none", BRASS[0], 2, opacity=0.7) + ellipse(a + 16, b + 8, 15, 14, "#4a2010")
    notes = "".join(
        group(
            path("M0 0V-34l20 -6v32", "none", "#ffe9a8", 4)
            + ellipse(-6, 1, 7.4, 5.4, "#ffe9a8")
            + ellipse(14, -7, 7.4, 5.4, "#ffe9a8"),
            at=(a + dx, b + dy),
            scale=s,
            turn=turn,
        )
        for dx, dy, s, turn in ((-120, -30, 0.9, -10), (-92, -104, 0.7, 12), (-146, -128, 0.55, -4))
    )
    return stands(MUSIC, (-0.6, 0.6), (-0.5, 0), 0.4) + inked(drawn, "#34142c", 2.5, 0.4) + notes


def harp():
    """As golden as a queen's, and a little taller."""
    gold = BRASS
    foot = MUSIC(0.42, 0, -0.45)
    s = MUSIC.scale() / 190
    strings = "".join(
        f"M{x} {-250 - max(0, -x) * 0.5 - max(0, x - 20) * 0.2:.1f}V{-14 - (x + 50) * 1.58:.1f}"
        for x in range(-54, 74, 12)
    )
    drawn = path(strings, "none", "#fff6d8", 1.8, opacity=0.9)
    for colour, width in ((gold[0], 25), (gold[1], 18), (gold[2], 4)):
        drawn += path("M-70 -14C-72 -100 -74 -180 -70 -268", "none", colour, width)
        drawn += path("M-70 -268C-40 -300 -14 -236 30 -252C60 -264 84 -262 92 -236", "none", colour, width * 0.95)
        drawn += path("M92 -236C80 -160 30 -70 -50 -12", "none", colour, width * 1.2)
    drawn += path("M-96 0Q-90 -24 -64 -26H-20Q-4 -20 0 0z", down(gold[2], gold[1], gold[0]), gold[0], 2)
    drawn += ellipse(-70, -282, 15, 15, radial(gold[2], gold[1], gold[0]), gold[0], 2) + ellipse(
        92, -236, 11, 11, gold[1], gold[0], 2
    )
    stool = MUSIC.at(1.0, -0.62)
    seat = "".join(
        box(stool, (u, u + 0.05), (0, 0.42), (w, w + 0.05), DARK_WOOD) for w in (0.12, -0.17) for u in (-0.24, 0.19)
    )
    seat += slab(stool, [(-0.26, -0.2), (0.26, -0.2), (0.26, 0.2), (-0.26, 0.2)], (0.42, 0.52), PURPLE)
    pole = [MUSIC(-0.36, 0, -0.1), MUSIC(-0.36, 0.9, -0.1)]
    stand = polyline(pole, DARK_WOOD[0], 9) + polyline(pole, DARK_WOOD[2], 4)
    a, b = MUSIC(-0.36, 1.0, -0.12)
    stand += path(
        f"M{a - 40:.1f} {b + 22:.1f}v-50q20 -8 40 2q20 -10 40 -2v50q-20 -8 -40 2q-20 -10 -40 -2z",
        "#fff8e8",
        "#8c80a0",
        2,
    )
    stand += path(
        "".join(f"M{a + dx:.1f} {b + dy:.1f}h26" for dx in (-33, 7) for dy in (-16, -7, 2, 11)), "none", "#6c6488", 1.8
    )
    return (
        stands(MUSIC, (0.02, 0.62), (-0.55, -0.3), 0.6)
        + stands(stool, (-0.26, 0.26), (-0.2, 0.2), 0.2, 0.2)
        + inked(stand + seat + group(drawn, at=foot, scale=s * 1.08), "#4a2410", 2.5, 0.45)
    )


def sheeted():
    """Something large under a sheet. It hums when a cart goes by."""
    cloth = ("#5c5a78", "#a4a2b4", "#d4d0d8")
    x, y = MUSIC(0, 0, -0.5)
    body = (
        f"M{x - 168:.0f} {y + 4:.0f}C{x - 150:.0f} {y - 90:.0f} {x - 158:.0f} {y - 170:.0f} {x - 146:.0f} {y - 214:.0f}"
        f"Q{x - 60:.0f} {y - 240:.0f} {x + 20:.0f} {y - 222:.0f}"
        f"T{x + 146:.0f} {y - 216:.0f}"
        f"C{x + 158:.0f} {y - 150:.0f} {x + 152:.0f} {y - 100:.0f} {x + 174:.0f} {y + 2:.0f}"
        f"Q{x + 140:.0f} {y + 18:.0f} {x + 110:.0f} {y + 4:.0f}"
        f"T{x + 40:.0f} {y + 8:.0f}T{x - 30:.0f} {y + 6:.0f}T{x - 100:.0f} {y + 10:.0f}"
        f"Q{x - 140:.0f} {y + 18:.0f} {x - 168:.0f} {y + 4:.0f}z"
    )
    drawn = path(body, across(cloth[2], cloth[1], cloth[1], cloth[0]))
    lid = f"M{x - 152:.0f} {y - 136:.0f}Q{x:.0f} {y - 124:.0f} {x + 150:.0f} {y - 138:.0f}"
    drawn += path(
        f"{lid}L{x + 155:.0f} {y - 108:.0f}Q{x:.0f} {y - 92:.0f} {x - 156:.0f} {y - 106:.0f}z",
        across(cloth[2], cloth[1]),
    )
    folds = {cloth[0]: "", cloth[2]: ""}
    for i, dx in enumerate((-132, -96, -70, -28, 6, 34, 78, 102, 132)):
        bend, dark = dx * 0.12, cloth[0] if i % 2 == 0 else cloth[2]
        low = [(x + dx, y - 96), (x + dx + bend * 0.4, y - 50), (x + dx + bend, y + 24)]
        folds[dark] += limb(low, (1, 5, 9 if i % 2 else 7))
        if i % 3 != 1:
            folds[dark] += limb([(x + dx * 0.96, y - 236), (x + dx, y - 176), (x + dx, y - 142)], (6, 4, 1))
    drawn += clipped("".join(path(data, colour, opacity=0.5) for colour, data in folds.items()), body)
    violin = path(
        "M-12 0q-22 -6 -20 -26q2 -12 12 -14q-8 -8 -2 -20q8 -12 22 -12"
        "t22 12q6 12 -2 20q10 2 12 14q2 20 -20 26q-12 4 -24 0z",
        down("#a8745c", "#6c4440"),
        "#2c2038",
        2,
    )
    violin += path("M0 -70V-134M-5 -134h10v-12h-10z", "none", "#3c2c38", 6) + path(
        "M-4 -20Q-14 -90 -26 -110M4 -20V-120", "none", "#d0c8cc", 1.6
    )
    return (
        stands(MUSIC, (-0.8, 0.8), (-0.55, 0), 0.4)
        + inked(drawn, "#2c2844", 2.3, 0.25)
        + inked(group(violin, at=(x + 196, y + 20), turn=16), "#241c34", 2, 0.25)
    )
