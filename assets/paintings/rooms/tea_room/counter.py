"""The heart of the tea room: whoever comes in sees the cakes first."""

import math
from random import Random

from kit.colour import BLUE, BRASS, COPPER, CREAM, DARK_WOOD, OAK, PINK, RED, TEAL, WHITE, WOOD, YELLOW, lit
from kit.joinery import crate, panel, planks
from kit.solids import box, rod, stands, turned
from kit.space import flat, rounded
from kit.svg import across, down, ellipse, group, inked, path, polygon, polyline
from kit.wares import basket, cobweb, heap, jar, loaf, mug, plate, potted, rim
from rooms.tea_room.cakes import CHOCOLATE, CREAM_TOP, bun, crescent, dome, iced, stand, tower
from rooms.tea_room.floor import runner
from rooms.tea_room.places import COUNTER, SHELF

HALF, DEEP, TOP = 1.18, 0.62, 0.98
FRONT = COUNTER.front(-DEEP)


def shade(half=HALF):
    return stands(COUNTER, (-half, half), (-DEEP, 0), 0.5)


def board(v, material, half=0.95, deep=0.24):
    """A shelf on the wall."""
    drawn = ""
    for u in (0.16 - half, half - 0.2):
        drawn += box(SHELF, (u, u + 0.04), (v - 0.13, v), (-deep + 0.08, 0), material)
    return drawn + box(SHELF, (-half, half), (v, v + 0.05), (-deep, 0), material)


def shade_under(v, half=0.95):
    return path(flat(SHELF.front(), rounded(0.06 - half, v - 0.2, 2 * half, 0.2)), "#7a2c50", opacity=0.3, blur=8)


def on_top(u, w=-0.3):
    return COUNTER.at(u, w, v=TOP)


def raspberry():
    """Panels under marble, and a glass case full of cakes."""
    red, marble = ("#8c1440", "#e23a5c", "#ff98a4"), ("#b0a4c4", "#f4eef2", "#ffffff")
    drawn = box(COUNTER, (-HALF + 0.05, HALF - 0.05), (0, 0.1), (0.06 - DEEP, 0), ("#4a1030",) * 3, 0)
    drawn += box(COUNTER, (-HALF, HALF), (0.1, TOP - 0.06), (-DEEP, 0), red)
    for i in range(4):
        a = -HALF + 0.05 + i * 0.572
        drawn += panel(COUNTER, (a, a + 0.52), (0.16, TOP - 0.12), -DEEP, red)
        x, y = FRONT(a + 0.26, 0.52)
        drawn += path(
            f"M{x:.1f} {y + 25:.1f}C{x - 44:.1f} {y - 6:.1f} {x - 22:.1f} {y - 34:.1f} {x:.1f} {y - 12:.1f}"
            f"C{x + 22:.1f} {y - 34:.1f} {x + 44:.1f} {y - 6:.1f} {x:.1f} {y + 25:.1f}z",
            BRASS[1],
            BRASS[0],
            1.8,
        )
    drawn += box(COUNTER, (-HALF - 0.05, HALF + 0.05), (TOP - 0.06, TOP), (-DEEP - 0.05, 0), marble)

    # The case: two boards of cakes behind bent glass.
    a, b, case = -0.5, HALF - 0.04, ""
    case += box(COUNTER, (a, b), (TOP, TOP + 0.05), (-0.54, -0.04), BRASS)
    case += path(flat(COUNTER.front(-0.06), rounded(a, TOP + 0.05, b - a, 0.5)), down("#ffe9c8", "#ffd6b4"))
    upper = COUNTER.at(0, -0.2, v=TOP + 0.3)
    sweets = ("#ff9ab8", "#a8e0c0", "#ffd86a", "#c8a8f0")
    goods = ""
    for i in range(6):
        goods += bun(upper.at(a + 0.16 + i * 0.265, 0), (PINK[1], "#fff0c8", "#9a5c48", "#a8d8f0")[i % 4], 0.06)
    glass_board = box(COUNTER, (a + 0.02, b - 0.02), (TOP + 0.28, TOP + 0.3), (-0.36, -0.06), WHITE)
    lower = COUNTER.at(0, -0.34, v=TOP + 0.05)
    goods_low = iced(lower.at(a + 0.24, 0), 0.17, 0.11, PINK) + iced(
        lower.at(a + 0.66, 0), 0.17, 0.11, CHOCOLATE, berry="#ffd23c"
    )
    goods_low += iced(lower.at(a + 1.08, 0), 0.17, 0.11, CREAM_TOP, CHOCOLATE)
    goods_low += tower(lower.at(a + 1.44, 0), sweets, 3)
    case += glass_board + goods + goods_low
    bent = (
        [COUNTER(a, TOP + 0.04, -0.56), COUNTER(a, TOP + 0.36, -0.52), COUNTER(a, TOP + 0.56, -0.3)],
        [COUNTER(b, TOP + 0.56, -0.3), COUNTER(b, TOP + 0.36, -0.52), COUNTER(b, TOP + 0.04, -0.56)],
    )
    case += polygon(bent[0] + bent[1], "#e4f8ff", opacity=0.2)
    for du, wide in ((0.2, 0.14), (0.42, 0.05), (1.1, 0.1)):
        u = a + du
        case += polygon(
            [
                COUNTER(u, TOP + 0.06, -0.56),
                COUNTER(u + wide, TOP + 0.06, -0.56),
                COUNTER(u + wide + 0.13, TOP + 0.54, -0.32),
                COUNTER(u + 0.13, TOP + 0.54, -0.32),
            ],
            "#ffffff",
            opacity=0.26,
        )
    for side in bent:
        case += polyline(side, BRASS[0], 6.5) + polyline(side, BRASS[1], 3.8)
    case += box(COUNTER, (a - 0.02, b + 0.02), (TOP + 0.56, TOP + 0.6), (-0.32, -0.02), marble)

    beside = on_top(-0.84, -0.3)
    beside = (
        stand(beside, 0.21, 0.17)
        + iced(beside.at(0, 0, v=0.17), 0.17, 0.13, RED, CREAM)
        + dome(beside.at(0, 0, v=0.17), 0.2, 0.32)
    )
    wall = board(1.86, OAK) + tea_caddies() + board(2.3, OAK, 0.8, 0.2)
    wall += "".join(
        plate(SHELF, u, 2.48, -0.06, 0.12, colour, mark)
        for u, colour, mark in ((-0.5, "#ffffff", "#3a8ee6"), (-0.1, "#ffd070", "#e8344c"), (0.3, "#9ad8f0", "#ffffff"))
    )
    return (
        shade_under(1.86)
        + shade_under(2.3, 0.8)
        + inked(wall, "#5c2c24", 2.3, 0.45)
        + runner("#2c7c84", "#f4e0bc", "#4ca49c", "#6cbcac")
        + shade()
        + inked(drawn + case + beside, "#4a0c34", 2.6, 0.45)
    )


def tea_caddies():
    drawn = ""
    for i, (u, colour) in enumerate(
        ((-0.8, TEAL), (-0.56, YELLOW), (-0.32, RED), (-0.08, BLUE), (0.5, PINK), (0.74, TEAL))
    ):
        drawn += jar(SHELF.at(u, -0.12, v=1.91), 0.085, 0.17 + i % 2 * 0.05, colour)
    return drawn + potted(SHELF.at(0.22, -0.12, v=1.91), 0.08, Random(5), WHITE, "#ff8cb4", 1.1)


def market_stall():
    """On wheels, under a striped roof: it could roll into the square any morning."""
    green = ("#1c5c54", "#3ca48c", "#a4e8cc")
    drawn = ""
    for u in (-0.8, 0.8):
        x, y = COUNTER(u, 0.3, -DEEP - 0.03)
        r = 0.3 * COUNTER.scale(0, 0, -DEEP)
        wheel = ellipse(x, y, r, r, "none", WOOD[0], 15) + ellipse(x, y, r, r, "none", RED[1], 9)
        wheel += "".join(
            path(f"M{x:.1f} {y:.1f}l{math.cos(t) * r:.1f} {math.sin(t) * r:.1f}", "none", RED[1], 6)
            for t in (k * math.pi / 4 for k in range(8))
        )
        drawn += wheel + ellipse(x, y, 10, 10, BRASS[1], BRASS[0], 2)
    body = "".join(rod([COUNTER(u, TOP, -0.06), COUNTER(u, 2.2, -0.06)], WOOD, 10) for u in (-HALF + 0.08, HALF - 0.08))
    body += box(COUNTER, (-HALF, HALF), (0.42, TOP - 0.05), (-DEEP, 0), green)
    body += planks(FRONT, (-HALF, HALF), (0.44, TOP - 0.06), 13, "#49b098", True, 5)
    body += box(COUNTER, (-HALF - 0.06, HALF + 0.06), (TOP - 0.05, TOP), (-DEEP - 0.06, 0), OAK)
    x, y = FRONT(0, 0.68)
    sign = path("M-128 -26h256l-14 26l14 26h-256l14 -26z", down("#fff8e4", "#f4d8b0"), "#7a4430", 2.4)
    sign += loaf(0, 3, 0.52) + crescent(-66, 8, 0.62) + crescent(66, 8, 0.62)
    body += group(sign, at=(x, y))

    goods = ""
    for u, w, r in ((-0.86, -0.26, 0.22), (0.9, -0.26, 0.2)):
        place = on_top(u, w)
        goods += basket(place, r, 0.15)
        x, y = place(0, 0.19)
        goods += loaf(x - 14, y, 0.62) + loaf(x + 13, y + 7, 0.62) + rim(place, r, 0.15)
    place = on_top(-0.34)
    goods += stand(place, 0.25, 0.14, YELLOW)
    x, y = place(0, 0.2)
    goods += crescent(x - 22, y - 6, 0.7) + crescent(x + 22, y - 6, 0.7) + crescent(x, y + 4, 0.76)
    place = on_top(0.34)
    goods += stand(place, 0.26, 0.1) + tower(place.at(0, 0, v=0.11), ("#ff9ab8", "#a8e0c0", "#ffd86a", "#c8a8f0"))
    goods += "".join(
        bun(on_top(u, -0.5), colour, 0.055) for u, colour in ((-0.06, "#fff0c8"), (0.04, "#9a5c48"), (0.62, PINK[1]))
    )

    posts = "".join(
        rod([COUNTER(u, TOP, -DEEP + 0.04), COUNTER(u, 1.96, -DEEP - 0.02)], WOOD, 11)
        for u in (-HALF + 0.08, HALF - 0.08)
    )
    roof, count = "", 9
    for i in range(count):
        a, b = -HALF - 0.12 + i * (2 * HALF + 0.24) / count, -HALF - 0.12 + (i + 1) * (2 * HALF + 0.24) / count
        light, dark = ("#ffffff", "#f4e0e0") if i % 2 else ("#ff8078", "#e0384c")
        roof += polygon(
            [COUNTER(a * 0.94, 2.34, 0), COUNTER(b * 0.94, 2.34, 0), COUNTER(b, 1.98, -0.86), COUNTER(a, 1.98, -0.86)],
            down(light, dark),
        )
        roof += path(
            flat(COUNTER.front(-0.86), f"M{a} 1.98L{b} 1.98L{b} 1.87Q{b} 1.78 {(a + b) / 2} 1.78Q{a} 1.78 {a} 1.87Z"),
            down(dark, lit(dark, -0.14)),
        )
    lights = [COUNTER(-HALF + 0.1 + i * 0.226, 1.76 - 0.08 * math.sin(i / 10 * math.pi) ** 2, -0.7) for i in range(11)]
    return (
        runner("#e8a43c", "#fbe8c4", "#f4c068", "#fbe8c4")
        + shade()
        + inked(drawn + body + goods, "#0c3444", 2.5, 0.45)
        + inked(posts + roof, "#54103c", 2.6, 0.45)
        + polyline(lights, "#6a4a4c", 2)
        + "".join(ellipse(x, y + 6, 5.4, 7, "#fff2a8", "#e08a2c", 1.6) for x, y in lights[1:-1])
    )


def copper_bar():
    """A round-bellied bar of blue tiles, and a machine with an eagle that hisses."""
    drawn = box(COUNTER, (-HALF + 0.06, HALF - 0.06), (0, 0.12), (0.06 - DEEP, 0), DARK_WOOD, 0)
    drawn += box(COUNTER, (-HALF, HALF), (0.12, TOP - 0.07), (-DEEP, 0), BLUE, 0)
    random, columns, rows = Random(4), 15, 5
    wide, high = 2 * HALF / columns, (TOP - 0.2) / rows
    tones = ("#3c7cd0", "#5496e0", "#2c68b8", "#6cacec")
    for j in range(rows):
        for i in range(columns + j % 2):
            a = max(-HALF, -HALF + (i - j % 2 / 2) * wide)
            b = min(HALF, -HALF + (i + 1 - j % 2 / 2) * wide)
            v = 0.13 + j * high
            shown = random.choice(tones)
            scale = (
                f"M{a + 0.006} {v + high - 0.006}L{b - 0.006} {v + high - 0.006}"
                f"L{b - 0.006} {v + high * 0.5}Q{b - 0.01} {v} {(a + b) / 2} {v}"
                f"Q{a + 0.01} {v} {a + 0.006} {v + high * 0.5}Z"
            )
            drawn += path(flat(FRONT, scale), down(lit(shown, 0.3), shown), lit(shown, -0.35), 1.2)
    drawn += box(COUNTER, (-HALF - 0.07, HALF + 0.07), (TOP - 0.07, TOP), (-DEEP - 0.07, 0), COPPER)
    foot_rail = [COUNTER(-HALF + 0.06, 0.2, -DEEP - 0.12), COUNTER(HALF - 0.06, 0.2, -DEEP - 0.12)]
    drawn += (
        polyline(foot_rail, BRASS[0], 9)
        + polyline(foot_rail, BRASS[1], 6)
        + polyline([(x, y - 1.5) for x, y in foot_rail], BRASS[2], 1.8)
    )

    place = on_top(0.42, -0.3)
    machine = box(place, (-0.42, 0.42), (0, 0.07), (-0.22, 0.2), COPPER) + box(
        place, (-0.36, 0.36), (0.07, 0.3), (-0.02, 0.2), COPPER
    )
    machine += turned(
        place, 0, 0.06, [(0.3, 0.3), (0.33, 0.36), (0.33, 0.74), (0.28, 0.84), (0.1, 0.94), (0.05, 0.96)], COPPER
    )
    for v in (0.37, 0.72):
        x, y, rx, ry = place.ring(0, v, 0.06, 0.335)
        machine += path(
            f"M{x - rx:.1f} {y:.1f}A{rx:.1f} {ry:.1f} 0 0 0 {x + rx:.1f} {y:.1f}", "none", BRASS[0], 9
        ) + path(f"M{x - rx:.1f} {y:.1f}A{rx:.1f} {ry:.1f} 0 0 0 {x + rx:.1f} {y:.1f}", "none", BRASS[1], 5.4)
    x, y = place(0, 0.52, -0.26)
    machine += ellipse(x, y, 19, 19, "#fffaf0", BRASS[0], 5) + path(f"M{x:.1f} {y:.1f}l8 -9", "none", RED[1], 3)
    for u in (-0.24, 0.24):
        x, y = place(u, 0.24, -0.04)
        machine += path(f"M{x:.1f} {y - 10:.1f}v16M{x - 12:.1f} {y + 6:.1f}h24", "none", "#4a2c3c", 9) + path(
            f"M{x + 10:.1f} {y + 6:.1f}h18", "none", DARK_WOOD[1], 8
        )
        machine += mug(place.at(u, -0.14, v=0.07), WHITE, 0.045, "#7a4428")
    x, y = place(0, 0.98, 0.06)
    bird = (
        "M0 22C-12 18 -14 4 -8 -6L-44 -26Q-46 -4 -26 10L-12 14M0 22C12 18 14 4 8 -6"
        "L44 -26Q46 -4 26 10L12 14M-8 -6Q-8 -24 4 -24Q12 -22 16 -16L8 -12L8 -6"
        "z"
    )
    machine += group(path(bird, BRASS[1], BRASS[0], 2), at=(x, y), scale=0.86)
    steam = "".join(
        path(f"M{x + dx:.1f} {y + 10:.1f}q-14 -18 0 -36t0 -34", "none", "#ffffff", 9, opacity=0.42, blur=4)
        for dx in (76, 98)
    )

    cake = on_top(-0.42)
    cake = stand(cake, 0.24, 0.16, TEAL) + iced(cake.at(0, 0, v=0.16), 0.2, 0.14, CHOCOLATE, SPONGE_DARK, "#ff8cb4")
    jars = "".join(
        jar(on_top(u, w), 0.1, h, colour, COPPER)
        for u, w, h, colour in ((-0.98, -0.2, 0.3, YELLOW), (-0.78, -0.42, 0.2, PINK))
    )
    wall = board(2.1, COPPER)
    for i in range(3):
        u = -0.66 + i * 0.3
        x, y = SHELF(u, 1.98, -0.14)
        cup = path("M-17 -12H15V8Q13 18 -1 18Q-15 18 -17 8z", across("#ffffff", "#e0d4e4"), "#7c688c", 1.6)
        cup += path("M15 -6q13 0 11 9t-12 5", "none", "#7c688c", 4.6) + path(
            "M-16 -3H14", "none", (RED[1], BLUE[1], YELLOW[1])[i % 3], 5
        )
        wall += path(f"M{x:.1f} {y - 24:.1f}v14", "none", COPPER[0], 3) + group(cup, at=(x, y + 4), turn=9)
    for i, (u, h, colour) in enumerate(
        (
            (-0.8, 0.34, "#2c8c74"),
            (-0.64, 0.4, "#b8405c"),
            (-0.46, 0.3, "#e8a83c"),
            (0.06, 0.4, "#3c6cb0"),
            (0.22, 0.33, "#8c5cb0"),
            (0.72, 0.38, "#2c8c74"),
        )
    ):
        tones = (lit(colour, -0.45), colour, lit(colour, 0.45))
        wall += turned(
            SHELF,
            u,
            -0.1,
            [(0.055, 2.15), (0.06, 2.17), (0.06, 2.15 + h * 0.55), (0.024, 2.15 + h * 0.75), (0.024, 2.15 + h)],
            tones,
        )
    wall += heap_of_lemons()
    return (
        shade_under(2.1)
        + inked(wall, "#5c241c", 2.3, 0.45)
        + runner("#b83c4c", "#f8e4c4", "#e4705c", "#f8e4c4")
        + shade()
        + inked(drawn + cake + jars + machine, "#14184c", 2.6, 0.45)
        + steam
    )


SPONGE_DARK = ("#5c2c2c", "#9c5c40", "#d8a070")


def heap_of_lemons():
    place = SHELF.at(0.47, -0.1, v=2.15)
    return turned(place, 0, 0, [(0.06, 0), (0.15, 0.1)], WHITE, inside="#c8b8d0") + heap(
        place, 0.08, 0.14, ("#ffd23c", "#ffe06a")
    )


def crates():
    """Two crates and a door that nobody misses; the price list still hangs on the wall."""
    old, dust = ("#5c4650", "#a08478", "#d4bca4"), "#b49c88"
    drawn = crate(COUNTER, (-1.02, -0.42), (0, 0.66), (-0.56, -0.08), dust) + crate(
        COUNTER, (0.4, 0.98), (0, 0.66), (-0.56, -0.08), lit(dust, -0.1)
    )
    drawn += box(COUNTER, (-HALF - 0.04, HALF + 0.04), (0.66, 0.73), (-DEEP, 0), old)
    top = COUNTER.top(0.735)
    drawn += planks(top, (-HALF - 0.02, HALF + 0.02), (-DEEP + 0.01, -0.01), 4, "#b49a84", False, 6)
    drawn += path(flat(FRONT, "M-0.1 0.7L0.02 0.7L0.02 0.67L-0.1 0.67Z"), "#5c4650")
    x, y = COUNTER(0.1, 0.735, -0.34)
    ring = "".join(ellipse(x + dx, y + dy, 22, 8, "none", "#8c7064", 3, opacity=0.7) for dx, dy in ((0, 0), (30, 8)))
    place = COUNTER.at(-0.62, -0.32, v=0.73)
    drawn += ring + turned(
        place, 0, 0, [(0.13, 0), (0.17, 0.03), (0.16, 0.05)], ("#8c8498", "#c4bcc8", "#ece6ea"), "#a8a0b0"
    )
    x, y = place(0, 0.1)
    drawn += crescent_dry(x, y)
    x, y = COUNTER(0.72, 0.735, -0.3)
    drawn += path(
        f"M{x - 46:.1f} {y - 2:.1f}v-40q18 -6 34 0t34 2v42q-20 6 -34 0t-34 -4z",
        down("#d8ccc0", "#a89c9c"),
        "#4c3c50",
        2,
    )
    drawn += path(f"M{x - 28:.1f} {y - 28:.1f}h34M{x - 28:.1f} {y - 16:.1f}h24", "none", "#7c6c74", 3)
    slate = path(
        flat(SHELF.front(-0.03), "M-0.56 1.5L0.3 1.58L0.24 2.2L-0.62 2.12Z"), down("#4a5060", "#383c50"), "#94745c", 11
    )
    for i, wide in enumerate((0.46, 0.34, 0.52, 0.28)):
        v = 2.02 - i * 0.12
        slate += path(
            flat(SHELF.front(-0.04), f"M-0.5 {v}L{-0.5 + wide} {v + 0.045}"),
            "none",
            "#c4c8d0",
            3.4,
            opacity=0.7 - i * 0.12,
        )
    x, y = SHELF(-0.2, 2.5)
    slate = path(flat(SHELF.front(-0.02), "M-0.6 2.12L-0.22 2.46L0.22 2.2"), "none", "#6a5050", 3) + slate
    web = cobweb(*COUNTER(-0.42, 0.65, -0.5), 4, 84, 70, 4)
    return inked(slate, "#34283c", 2.2, 0.25) + shade() + inked(drawn, "#38283c", 2.4, 0.25) + web


def crescent_dry(x, y):
    """It has been here for years."""
    return group(
        path(
            "M-30 6C-34 -12 -14 -22 0 -22C14 -22 34 -12 30 6Q20 10 14 0Q0 -8 -14 0Q-20 10 -30 6z",
            "#948078",
            "#4c3c44",
            1.8,
        )
        + path("M-12 -18l2 14M6 -20l-1 14", "none", "#5c4a50", 2),
        at=(x, y),
    )
