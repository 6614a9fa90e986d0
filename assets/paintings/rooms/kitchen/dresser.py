"""The tall piece at the right wall, where the plates or the milk live."""

import math
from random import Random

from kit.colour import BLUE, BRASS, CREAM, DARK_WOOD, RED, TEAL, WHITE, YELLOW, lit
from kit.joinery import crate, handle, panel, vaulted, worktop
from kit.plants import blossom, leaf
from kit.solids import box, stands, turned
from kit.space import flat, oval, rounded
from kit.svg import clipped, down, ellipse, group, inked, path, polyline
from kit.wares import basket, heap, jar, mug, plate, potted
from rooms.kitchen.places import DRESSER, RIGHT

WIDTH, DEPTH = 1.46, 0.52


def wall_shade(u, height):
    """What it throws on the wall behind."""
    return path(flat(RIGHT.front(), rounded(3.52 + u, 0.3, 0.34, height - 0.4)), "#2c2468", opacity=0.3, blur=12)


def plate_rack():
    """White below, open above, and a good plate for everybody."""
    drawn = box(DRESSER, (0.03, WIDTH - 0.03), (0, 0.07), (0.05 - DEPTH, 0), DARK_WOOD, 0)
    drawn += box(DRESSER, (0, WIDTH), (0.06, 0.86), (-DEPTH, 0), CREAM)
    for i in range(3):
        a, b = 0.04 + i * 0.465, 0.49 + i * 0.465
        drawn += panel(DRESSER, (a, b), (0.64, 0.83), -DEPTH, CREAM, ((a + b) / 2, 0.735))
        drawn += panel(DRESSER, (a, b), (0.11, 0.61), -DEPTH, CREAM, (b - 0.05 if i < 2 else a + 0.05, 0.42))
    drawn += worktop(DRESSER, (-0.03, WIDTH + 0.03), (0.86, 0.92), (-DEPTH - 0.03, 0), boards=2)
    back = DRESSER.front(-0.02)
    drawn += path(flat(back, rounded(0.04, 0.92, WIDTH - 0.08, 1.26)), down("#2f62b0", "#3f7cc8"))
    drawn += path(
        "".join(flat(back, f"M{0.04 + i * 0.138} 0.92L{0.04 + i * 0.138} 2.18") for i in range(1, 10)),
        "none",
        "#234c94",
        1.6,
        opacity=0.6,
    )
    drawn += path(flat(back, rounded(0.04, 2.0, WIDTH - 0.08, 0.18)), "#12285c", opacity=0.4)
    drawn += box(DRESSER, (0, 0.05), (0.92, 2.18), (-0.28, 0), CREAM)
    colours = (("#ffffff", "#ee4b45"), ("#ffd65c", "#ee4b45"), ("#ffffff", "#3a8ee6"), ("#ff9a7a", "#fff4d8"))
    for row, v in enumerate((0.92, 1.36, 1.8)):
        if row:
            drawn += path(flat(back, rounded(0.05, v - 0.14, WIDTH - 0.1, 0.12)), "#12285c", opacity=0.35)
            drawn += box(DRESSER, (0.05, WIDTH - 0.05), (v - 0.035, v), (-0.26, 0), CREAM)
        if row == 0:
            drawn += jar(DRESSER.at(0.22, -0.22, v=v), 0.08, 0.2, YELLOW) + jar(
                DRESSER.at(0.43, -0.22, v=v), 0.07, 0.15, TEAL
            )
            bowl = DRESSER.at(1.0, -0.26, v=v)
            drawn += heap(bowl, 0.13, 0.2, ("#ff9a2e", "#ffc23c", "#e8452e"))
            drawn += turned(bowl, 0, 0, [(0.08, 0), (0.17, 0.05), (0.2, 0.12)], WHITE)
        if row == 1:
            drawn += "".join(
                plate(DRESSER, 0.23 + i * 0.33, v + 0.15, -0.1, 0.145, *each) for i, each in enumerate(colours)
            )
        if row == 2:
            drawn += "".join(
                mug(DRESSER.at(0.2 + i * 0.26, -0.18, v=v), (RED, WHITE, YELLOW, BLUE, WHITE)[i], 0.072)
                for i in range(5)
            )
    drawn += box(DRESSER, (WIDTH - 0.05, WIDTH), (0.92, 2.18), (-0.28, 0), CREAM)
    drawn += box(DRESSER, (-0.05, WIDTH + 0.05), (2.17, 2.25), (-0.35, 0), CREAM)
    lace = "".join(f"L{0.03 + i * 0.0667:.3f} {2.11 if i % 2 else 2.17}" for i in range(22))
    drawn += path(flat(DRESSER.front(-0.29), "M0.03 2.18" + lace + f"L{WIDTH - 0.03} 2.18Z"), "#ffffff")
    return (
        wall_shade(WIDTH - 0.06, 2.2)
        + stands(DRESSER, (0, WIDTH), (-DEPTH, 0), 0.6)
        + inked(drawn, "#3c2a50", 2.5, 0.4)
    )


def fridge():
    """As round as a loaf, with a radio on top; beside it a trolley."""
    pink = ("#b03a5c", "#f88a94", "#ffd4d0")
    u0, u1, depth, top = 0.02, 0.82, 0.64, 1.74
    turns = [math.radians(180 - i * 15) for i in range(7)]
    head = [(u0 + 0.18 + math.cos(turn) * 0.18, top - 0.18 + math.sin(turn) * 0.18) for turn in turns]
    head += [(u0 + u1 - u, v) for u, v in head[::-1]]
    face = DRESSER.front(-depth)
    drawn = "".join(
        box(DRESSER, (u, u + 0.07), (0, 0.1), (-depth + 0.04, -depth + 0.11), DARK_WOOD) for u in (u0 + 0.08, u1 - 0.15)
    )
    drawn += vaulted(DRESSER, head, 0.08, depth, pink)
    drawn += path(flat(face, f"M{u0 + 0.02} 1.16L{u1 - 0.02} 1.16"), "none", pink[0], 4)
    drawn += path(flat(face, f"M{u0 + 0.02} 1.145L{u1 - 0.02} 1.145"), "none", "#ffffff", 2, opacity=0.8)
    drawn += path(
        flat(face, f"M{u0 + 0.07} 0.2L{u0 + 0.07} 1.05M{u0 + 0.07} 1.25L{u0 + 0.07} {top - 0.2}"),
        "none",
        "#ffffff",
        5,
        opacity=0.55,
    )
    for v in (0.86, 1.24):
        grip = flat(DRESSER.front(-depth - 0.03), f"M{u1 - 0.1} {v}L{u1 - 0.1} {v + 0.2}")
        drawn += path(grip, "none", "#6a6a92", 10) + path(grip, "none", "#f4f6ff", 5.6)
    for u, v, colour in (
        (0.2, 1.42, "#ffd23c"),
        (0.34, 1.5, "#5ac8e8"),
        (0.24, 0.78, "#ffffff"),
        (0.42, 0.66, "#8fd66a"),
    ):
        drawn += path(flat(face, rounded(u, v, 0.1, 0.12, 0.01)), colour, lit(colour, -0.4), 1.2)
    radio = box(DRESSER, (0.2, 0.64), (top, top + 0.24), (-0.36, -0.14), TEAL)
    front = DRESSER.front(-0.36)
    radio += path(flat(front, rounded(0.24, top + 0.04, 0.2, 0.16, 0.03)), CREAM[1], TEAL[0], 1.6)
    radio += path(flat(front, oval(0.54, top + 0.12, 0.055)), BRASS[1], BRASS[0], 1.6)
    x, y = DRESSER(0.6, top + 0.24, -0.25)
    radio += path(f"M{x:.1f} {y:.1f}l26 -52", "none", "#50507a", 3) + ellipse(x + 26, y - 52, 4, 4, RED[1])
    cart = ""
    for u in (0.96, 1.42):
        cart += box(DRESSER, (u, u + 0.035), (0.08, 1.0), (-0.05, -0.015), BRASS)
    for v in (0.16, 0.54, 0.92):
        cart += box(DRESSER, (0.96, 1.455), (v, v + 0.04), (-0.46, -0.015), WHITE)
        if v == 0.16:
            cart += basket(DRESSER.at(1.2, -0.24, v=v + 0.04), 0.18, 0.2)
        if v == 0.54:
            cart += jar(DRESSER.at(1.09, -0.26, v=v + 0.04), 0.08, 0.18, YELLOW) + jar(
                DRESSER.at(1.3, -0.26, v=v + 0.04), 0.08, 0.14, RED
            )
    cart += "".join(box(DRESSER, (u, u + 0.035), (0.08, 0.96), (-0.48, -0.445), BRASS) for u in (0.96, 1.42))
    cart += "".join(ellipse(*DRESSER(u, 0.05, -0.46), 8, 8, "#4a4a6e", "#20203c", 2) for u in (0.98, 1.44))
    cart += potted(DRESSER.at(1.2, -0.24, v=0.96), 0.13, Random(4), BLUE, "#ffffff", 1.3)
    return (
        wall_shade(u1 - 0.06, 1.7)
        + stands(DRESSER, (u0, u1), (-depth, 0), 0.5)
        + stands(DRESSER, (0.96, 1.46), (-0.48, 0), 0.2, 0.2)
        + inked(drawn + radio, "#5a1a3c", 2.5, 0.4)
        + inked(cart, "#2c2a50", 2.3, 0.35)
    )


def painted_cupboard():
    """Dark green with a round head, flowers on its doors and glass above them."""
    green = ("#143c3c", "#2c7a62", "#8ed0a0")
    depth, top = 0.5, 2.0
    face, middle = DRESSER.front(-depth), WIDTH / 2
    head = [(0.02 + (WIDTH - 0.04) * i / 16, top + 0.3 * math.sin(i / 16 * math.pi) ** 0.8) for i in range(17)]
    drawn = "".join(
        turned(DRESSER.at(u, -0.42), 0, 0, [(0.05, 0), (0.08, 0.08), (0.06, 0.13)], DARK_WOOD)
        for u in (0.1, WIDTH - 0.1)
    )
    drawn += vaulted(DRESSER, head, 0.1, depth, green)
    drawn += polyline([face(u, v - 0.07) for u, v in head[3:-3]], BRASS[1], 4)
    for side in (-1, 1):
        inner, outer = middle + side * 0.02, middle + side * 0.63
        a, b = min(inner, outer), max(inner, outer)
        drawn += panel(DRESSER, (a, b), (0.16, 0.92), -depth, green)
        glass = flat(
            face,
            f"M{a + 0.05} 1.02L{a + 0.05} 1.7Q{a + 0.05} 1.94 {(a + b) / 2} 1.96"
            f"Q{b - 0.05} 1.94 {b - 0.05} 1.7L{b - 0.05} 1.02Z",
        )
        inside = path(glass, down("#f8d890", "#d98a4a"))
        for v in (1.05, 1.5):
            inside += path(flat(face, f"M{a} {v - 0.02}L{b} {v - 0.02}"), "none", DARK_WOOD[1], 7)
            for k in range(3):
                place = DRESSER.at(a + 0.14 + k * 0.165, -depth, v=v)
                inside += (
                    jar(place, 0.055, 0.16, (RED, WHITE, BLUE)[k])
                    if (v > 1.3) == (side > 0)
                    else mug(place, (WHITE, YELLOW, TEAL)[k], 0.06)
                )
        inside += path(
            flat(face, f"M{a + 0.1} 1.3L{a + 0.34} 1.9M{a + 0.2} 1.2L{a + 0.46} 1.84"),
            "none",
            "#ffffff",
            9,
            opacity=0.26,
        )
        drawn += clipped(inside, glass) + path(glass, "none", green[0], 5) + path(glass, "none", BRASS[1], 2)
        random = Random(3)
        x, y = face((a + b) / 2, 0.52)
        for angle in range(0, 360, 45):
            drawn += path(
                leaf(x, y, math.radians(angle), 44 if angle % 90 else 34, 14), "#8fd08a" if angle % 90 else "#c8ec9a"
            )
        for dx, dy, colour in (
            (0, 0, "#ff6a5a"),
            (-20, -20, "#ffd23c"),
            (20, 22, "#ffd23c"),
            (-18, 24, "#ffffff"),
            (20, -22, "#ffffff"),
        ):
            drawn += blossom(random, x + dx, y + dy, 13 if dx == 0 else 9, colour)
        drawn += handle(*face(middle + side * 0.06, 0.97), 4.6)
    return (
        wall_shade(WIDTH - 0.06, 2.0)
        + stands(DRESSER, (0, WIDTH), (-depth, 0), 0.6)
        + inked(drawn, "#0f2c34", 2.5, 0.4)
    )


def crates():
    """Somebody moved out and never came back for these."""
    drawn = crate(DRESSER, (0.12, 0.92), (0, 0.42), (-0.74, -0.2), "#a9825e")
    drawn += crate(DRESSER, (0.24, 0.76), (0.42, 0.74), (-0.66, -0.26), "#b8916a")
    drawn += crate(DRESSER, (1.0, 1.56), (0, 0.34), (-0.84, -0.36), "#957a68")
    x, y = DRESSER(1.28, 0.36, -0.58)
    papers = "".join(
        path(f"M{x + dx:.1f} {y + 14:.1f}l7 -40l25 6l-6 38z", colour, lit(colour, -0.4), 1.6)
        for dx, colour in ((-32, "#c8b898"), (-8, "#9eaeb4"), (12, "#b89a90"))
    )
    x, y = DRESSER(0.5, 0.78, -0.46)
    lamp = group(
        path("M-22 0h44l-8 -12h-28z", "#6d6478", "#332a44", 1.6)
        + path("M-14 -12q-10 -26 4 -46h20q14 20 4 46z", "#b9c8cc", "#4a4460", 2, opacity=0.9)
        + path("M-10 -58h20v-12h-20z", "#8a6a5a", "#332a44", 1.6)
        + path("M-12 -70q12 -26 24 0", "none", "#6d6478", 3),
        at=(x, y),
    )
    return (
        stands(DRESSER, (0.12, 0.92), (-0.74, -0.2), 0.4)
        + stands(DRESSER, (1.0, 1.56), (-0.84, -0.36), 0.2)
        + inked(drawn + papers + lamp, "#33263c", 2.2, 0.25)
    )
