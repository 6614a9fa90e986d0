"""Where everybody sits, in the middle of it all."""

import math
from random import Random

from kit.colour import BLUE, BRASS, CREAM, GREEN, OAK, PINK, RED, TEAL, WHITE, WOOD, YELLOW
from kit.joinery import crate, planks
from kit.plants import ball, blossom
from kit.solids import box, contact, hoop, slab, stands, turned
from kit.space import flat, rounded
from kit.svg import clipped, down, ellipse, inked, path, polyline
from kit.wares import heap, loaf, mug
from rooms.kitchen.places import TABLE

HEIGHT = 0.76


def corners(u, w, r=0.08, steps=4):
    """The outline of a board with round corners: u and w are half its sides."""
    points = []
    for a, b, begin in ((u - r, w - r, 0), (r - u, w - r, 90), (r - u, r - w, 180), (u - r, r - w, 270)):
        for i in range(steps + 1):
            turn = math.radians(begin + 90 * i / steps)
            points.append((a + math.cos(turn) * r, b + math.sin(turn) * r))
    return points


def chair(place, material, seat=RED):
    """It looks away from its back, which stands at w = 0.2."""

    def legs(w):
        return "".join(box(place, (u - 0.025, u + 0.025), (0, 0.44), (w - 0.025, w + 0.025), material) for u in sides)

    sides = (-0.18, 0.18) if place(-0.18, 0)[1] < place(0.18, 0)[1] else (0.18, -0.18)
    back = "".join(
        box(place, (u - 0.022, u + 0.022), (0.48, 0.98), (0.17, 0.21), material)
        for u in (sides[0], sides[0] / 3, sides[1] / 3, sides[1])
    )
    back += box(place, (-0.22, 0.22), (0.88, 1.02), (0.165, 0.215), material)
    far = place(0, 0, 0.2)[1] < place(0, 0, -0.2)[1]
    drawn = legs(0.18 if far else -0.18) + legs(-0.18 if far else 0.18)
    top = slab(place, corners(0.23, 0.23, 0.05), (0.43, 0.48), material)
    top += slab(place, corners(0.2, 0.19, 0.06), (0.48, 0.53), seat)
    return drawn + (back + top if far else top + back)


def shade_of(place, u, w, height=0.4):
    return stands(place, (-u, u), (-w, w), height, 0.24)


def pie(place):
    x, y = place(0, 0.14)
    s = place.scale() * 0.2
    drawn = turned(
        place, 0, 0, [(0.1, 0), (0.04, 0.03), (0.05, 0.07), (0.22, 0.1), (0.225, 0.12)], BLUE, inside=BLUE[2]
    )
    drawn += turned(place, 0, 0, [(0.16, 0.12), (0.2, 0.17)], WOOD, inside="#d8382c")
    x, y, rx, ry = place.ring(0, 0.17, 0, 0.17)
    strips = "".join(
        f"M{x + i * rx * 0.36 - rx * 0.3:.1f} {y - ry * (0.92 - abs(i) * 0.2):.1f}"
        f"l{rx * 0.6:.1f} {ry * (1.84 - abs(i) * 0.4):.1f}"
        f"M{x + i * rx * 0.36 + rx * 0.3:.1f} {y - ry * (0.92 - abs(i) * 0.2):.1f}"
        f"l{-rx * 0.6:.1f} {ry * (1.84 - abs(i) * 0.4):.1f}"
        for i in range(-2, 3)
    )
    drawn += path(strips, "none", "#b8682a", 5.6) + path(strips, "none", "#ffd285", 3.6)
    drawn += "".join(
        ellipse(
            x + math.cos(i / 16 * math.tau) * rx * 1.08,
            y + math.sin(i / 16 * math.tau) * ry * 1.08,
            5.4,
            4.6,
            ("#ffd285", "#f0b25c")[i % 2],
        )
        for i in range(16)
    )
    return contact(place, 0, 0, 0.13, 0.35, 3) + drawn


def bouquet(place, material, colours, seed=5):
    random = Random(seed)
    x, y = place(0, 0.3)
    drawn = turned(
        place, 0, 0, [(0.07, 0), (0.11, 0.08), (0.1, 0.18), (0.06, 0.26), (0.075, 0.3)], material, inside=material[0]
    )
    drawn += ball(random, x, y - 24, 38, 26, GREEN, 14)
    for i, (dx, dy) in enumerate(
        ((-30, -30), (-6, -50), (24, -38), (-14, -20), (12, -18), (36, -18), (-40, -10), (10, -62))
    ):
        drawn += blossom(random, x + dx, y + dy, 13.5, colours[i % len(colours)], "#ffc02e", 6)
    return contact(place, 0, 0, 0.08, 0.4, 3) + drawn


def setting(place, rim="#3a8ee6"):
    return (
        ellipse(*place.ring(0.01, 0, -0.01, 0.135), "#5a2c30", opacity=0.3)
        + ellipse(*place.ring(0, 0.012, 0, 0.13), "#ffffff", rim, 2.6)
        + ellipse(*place.ring(0, 0.014, 0, 0.08), "#eef0f6")
    )


def family_table():
    """Oak on white legs, a checked runner, and a pie for all."""
    u, w = 0.86, 0.5
    place = TABLE.at(0, 0, v=HEIGHT)
    seats = [TABLE.at(0.42, 0.66, turn=6), TABLE.at(-1.06, 0.02, turn=-84), TABLE.at(1.1, -0.04, turn=98)]
    shades = shade_of(TABLE, u - 0.08, w - 0.06, 0.7) + "".join(shade_of(seat, 0.2, 0.2, 0.3) for seat in seats)
    drawn = chair(seats[0], YELLOW) + chair(seats[1], YELLOW)
    legs = [(a, b) for b in (w - 0.12, 0.12 - w) for a in (0.12 - u, u - 0.12)]
    drawn += "".join(
        turned(
            TABLE,
            a,
            b,
            [
                (0.04, 0),
                (0.05, 0.05),
                (0.036, 0.1),
                (0.065, 0.22),
                (0.068, 0.42),
                (0.04, 0.52),
                (0.065, 0.56),
                (0.065, 0.68),
            ],
            CREAM,
        )
        for a, b in legs
    )
    drawn += box(TABLE, (0.1 - u, u - 0.1), (0.58, 0.7), (0.1 - w, w - 0.1), CREAM, 0)
    drawn += slab(TABLE, corners(u, w), (HEIGHT - 0.06, HEIGHT), OAK)
    outline = "M" + "L".join(f"{a:.3f} {b:.3f}" for a, b in corners(u - 0.012, w - 0.012)) + "Z"
    drawn += clipped(
        planks(TABLE.top(HEIGHT), (-u, u), (-w, w), 5, "#e9b06c", False, 8), flat(TABLE.top(HEIGHT), outline)
    )
    top, front = TABLE.top(HEIGHT + 0.004), TABLE.front(-w - 0.006)
    hang = HEIGHT - 0.24
    cloth = path(flat(top, rounded(-0.3, -w, 0.6, 2 * w)), "#ffffff") + path(
        flat(front, f"M-0.3 {HEIGHT}L0.3 {HEIGHT}L0.3 {hang}L0 {hang - 0.1}L-0.3 {hang}Z"), down("#f2f2fa", "#d9d8ea")
    )
    for i in range(5):
        a = -0.3 + i * 0.12 + 0.03
        cloth += path(flat(top, rounded(a, -w, 0.06, 2 * w)), "#4f8fdc", opacity=0.5)
        low = hang - 0.1 * (1 - abs(a + 0.03) / 0.3)
        cloth += path(
            flat(front, f"M{a} {HEIGHT}L{a + 0.06} {HEIGHT}L{a + 0.06} {low}L{a} {low}Z"), "#3f7cc8", opacity=0.5
        )
    cloth += path(
        flat(top, "".join(rounded(-0.3, -w + 0.03 + i * 0.12, 0.6, 0.06) for i in range(8))), "#4f8fdc", opacity=0.45
    )
    drawn += cloth + bouquet(place.at(-0.5, 0.22), WHITE, ("#ff7ba8", "#ffd23c", "#ffffff", "#ee4b45"))
    drawn += (
        pie(place.at(0, 0.04))
        + setting(place.at(0.56, 0.22))
        + setting(place.at(0.6, -0.24))
        + setting(place.at(-0.58, -0.22))
    )
    drawn += mug(place.at(0.36, -0.34), RED, 0.06, "#7a3c1e")
    return shades + inked(drawn + chair(seats[2], YELLOW), "#4a2430", 2.5, 0.45)


def farm_benches():
    """A heavy board on trestles, with benches, bread and cheese."""
    u, w = 0.95, 0.38
    place, dark = TABLE.at(0, 0, v=HEIGHT), ("#4a2430", "#9a5a3c", "#dca070")

    def bench(place, cushions):
        drawn = "".join(box(place, (a - 0.04, a + 0.04), (0, 0.42), (-0.13, 0.13), dark) for a in (-0.66, 0.66))
        drawn += box(place, (-0.84, 0.84), (0.42, 0.48), (-0.16, 0.16), dark)
        for a, colour in cushions:
            drawn += slab(place.at(a, 0), corners(0.2, 0.15, 0.05), (0.48, 0.54), colour)
        return drawn

    far, near = TABLE.at(0.05, 0.66), TABLE.at(-0.05, -0.64)
    shades = shade_of(TABLE, u - 0.1, w, 0.7) + shade_of(far, 0.8, 0.15, 0.3) + shade_of(near, 0.8, 0.15, 0.3)
    drawn = bench(far, ((-0.45, TEAL), (0.45, TEAL)))
    for a in (-0.66, 0.66):
        for begin, end in ((-0.32, 0.2), (0.32, -0.2)):
            foot, head = TABLE(a, 0, begin), TABLE(a, 0.7, end)
            drawn += (
                polyline([foot, head], dark[0], 17)
                + polyline([foot, head], dark[1], 12)
                + polyline([foot, head], dark[2], 3, opacity=0.6)
            )
    drawn += polyline([TABLE(-0.66, 0.34), TABLE(0.66, 0.34)], dark[0], 14) + polyline(
        [TABLE(-0.66, 0.34), TABLE(0.66, 0.34)], dark[1], 9
    )
    drawn += slab(TABLE, corners(u, w, 0.03), (HEIGHT - 0.08, HEIGHT), dark)
    drawn += planks(TABLE.top(HEIGHT), (0.01 - u, u - 0.01), (0.01 - w, w - 0.01), 4, "#c98a5c", False, 3)
    board = place.at(-0.28, -0.06)
    drawn += slab(board, corners(0.28, 0.17, 0.05), (0, 0.03), OAK) + loaf(*board(-0.06, 0.1, 0.02), 0.85)
    x, y = place(0.28, 0.02, -0.08)
    drawn += path(f"M{x - 34:.1f} {y:.1f}l22 -22q40 -2 50 16v20l-66 4z", down("#ffe27a", "#f4b02c"), "#9a5a10", 1.8)
    drawn += "".join(
        ellipse(x + dx, y + dy, r, r * 0.8, "#d98a18") for dx, dy, r in ((-8, 4, 5), (14, 8, 6), (22, -6, 4))
    )
    drawn += "".join(mug(place.at(a, b), CREAM, 0.06) for a, b in ((0.62, 0.16), (0.7, -0.2), (-0.74, 0.14)))
    candle = place.at(0.05, 0.2)
    drawn += turned(candle, 0, 0, [(0.08, 0), (0.09, 0.03), (0.03, 0.05), (0.03, 0.1)], BRASS) + turned(
        candle, 0, 0, [(0.026, 0.1), (0.026, 0.32)], WHITE
    )
    x, y = candle(0, 0.34)
    drawn += path(f"M{x:.1f} {y - 22:.1f}q12 16 0 22q-12 -6 0 -22z", "#ffa53a") + path(
        f"M{x:.1f} {y - 13:.1f}q6 9 0 13q-6 -4 0 -13z", "#fff6b4"
    )
    drawn += bench(near, ((-0.42, RED), (0.42, RED)))
    return shades + inked(drawn, "#38182c", 2.5, 0.4)


def round_bar():
    """White and round on one foot, with stools like sweets."""
    place = TABLE.at(0, 0, v=0.8)
    stools = ((0.6, 0.5, RED), (-0.78, 0.1, TEAL), (0.72, -0.42, YELLOW), (-0.3, -0.66, PINK))

    def stool(u, w, material):
        seat = TABLE.at(u, w)
        drawn = "".join(
            polyline(
                [seat(math.cos(t) * 0.2, 0, math.sin(t) * 0.2), seat(math.cos(t) * 0.09, 0.46, math.sin(t) * 0.09)],
                colour,
                width,
            )
            for t in (0.6, 2.2, 3.8, 5.4)
            for colour, width in ((WOOD[0], 11), (WOOD[2], 6))
        )
        drawn += turned(
            seat,
            0,
            0,
            [(0.19, 0.44), (0.22, 0.48), (0.22, 0.55), (0.19, 0.59)],
            material,
            inside=down(material[2], material[1]),
        )
        return drawn

    shades = shade_of(TABLE, 0.45, 0.45, 0.8) + "".join(
        contact(TABLE.at(u, w), 0, 0, 0.22, 0.4, 6) for u, w, _ in stools
    )
    drawn = "".join(stool(*each) for each in stools[:2])
    drawn += turned(TABLE, 0, 0, [(0.36, 0), (0.34, 0.04), (0.1, 0.12), (0.06, 0.3), (0.08, 0.6), (0.24, 0.74)], WHITE)
    drawn += turned(TABLE, 0, 0, [(0.6, 0.74), (0.63, 0.77), (0.62, 0.8)], WHITE, inside=down("#ffffff", "#e4e8f6"))
    drawn += hoop(TABLE, 0, 0, 0.765, 0.615, RED[1], 4)
    bowl = place.at(-0.12, 0.1)
    drawn += heap(bowl, 0.13, 0.22, ("#ffd23c", "#8fc63c", "#ff8a2e", "#e8452e"))
    drawn += turned(bowl, 0, 0, [(0.1, 0), (0.19, 0.06), (0.23, 0.13)], BLUE)
    drawn += (
        setting(place.at(0.26, -0.18), "#ff8aa8")
        + mug(place.at(0.36, 0.12), YELLOW, 0.06, "#7a3c1e")
        + mug(place.at(-0.3, -0.26), TEAL, 0.06, "#7a3c1e")
    )
    drawn += "".join(stool(*each) for each in stools[2:])
    return shades + inked(drawn, "#2f2850", 2.5, 0.4)


def wobbly_chair():
    """One old chair, a piece of another, and a box to eat from."""
    old = ("#6a4a48", "#b08e74", "#dcc0a0")
    broken = TABLE.at(-0.5, -0.1, turn=-70)
    x, y = TABLE(-0.5, 0, -0.1)
    drawn = f'<g transform="rotate(-7 {x:.0f} {y:.0f})">{chair(broken, old, ("#7a3a50", "#b8687a", "#dca0a4"))}</g>'
    stick = [TABLE(-0.95, 0.03, -0.62), TABLE(-0.6, 0.03, -0.74)]
    drawn += polyline(stick, old[0], 12) + polyline(stick, old[1], 8)
    box_ = crate(TABLE, (0.12, 0.78), (0, 0.4), (-0.4, 0.1), "#9d7c62")
    lid = slab(TABLE.at(0.45, -0.15), corners(0.4, 0.3, 0.02), (0.4, 0.44), old)
    x, y = TABLE(0.32, 0.44, -0.1)
    wax = path(f"M{x - 9:.1f} {y:.1f}v-22q4 -6 9 0q6 4 9 -2v24z", "#f0e8dc", "#6a5c66", 1.6) + ellipse(
        x, y + 1, 20, 6, "#e4d8cc", "#6a5c66", 1.4
    )
    tin = turned(
        TABLE.at(0.62, -0.22, v=0.44),
        0,
        0,
        [(0.07, 0), (0.07, 0.14)],
        ("#4d5870", "#93a0b2", "#dbe4ea"),
        inside="#3a3048",
    )
    x, y = TABLE(0.62, 0.6, -0.22)
    tin += path(f"M{x + 8:.1f} {y + 4:.1f}l14 -30", "none", "#6d7a90", 5) + path(
        f"M{x + 8:.1f} {y + 4:.1f}l14 -30", "none", "#dbe4ea", 2
    )
    return (
        shade_of(broken, 0.2, 0.2, 0.4)
        + shade_of(TABLE.at(0.45, -0.15), 0.34, 0.26, 0.3)
        + shade_of(TABLE.at(-0.78, -0.68), 0.18, 0.03, 0)
        + inked(drawn + box_ + lid + wax + tin, "#33263c", 2.2, 0.25)
    )
