"""The best place in the house."""

import math

from kit.colour import BLUE, BRASS, DARK_WOOD, PINK, RED, TEAL, WHITE, WICKER, WOOD, YELLOW
from kit.joinery import vaulted
from kit.solids import box, contact, cushion, rod, slab, stands, turned
from kit.space import flat, parlour, rounded
from kit.svg import across, clipped, down, ellipse, group, inked, path, radial
from kit.wares import mug
from rooms.reading_room.books import pile
from rooms.reading_room.places import SEAT


def round_board(u, w, r=0.08):
    """The outline of a cushion: u and w are half its sides."""
    return [
        (a + math.cos(t) * r, b + math.sin(t) * r)
        for a, b, begin in ((u - r, w - r, 0), (r - u, w - r, 90), (r - u, r - w, 180), (u - r, r - w, 270))
        for t in (math.radians(begin + 22.5 * i) for i in range(5))
    ]


def tea_table(u, w):
    """With a cup that steams and a book that waits."""
    place = parlour.at(u, w)
    top = place.at(0, 0, v=0.56)
    x, y = top(-0.05, 0.1)
    drawn = turned(place, 0, 0, [(0.2, 0), (0.17, 0.04), (0.035, 0.1), (0.05, 0.3), (0.035, 0.5)], DARK_WOOD) + turned(
        place, 0, 0, [(0.26, 0.5), (0.28, 0.53), (0.27, 0.56)], WOOD, inside=WOOD[2]
    )
    drawn += (
        pile(top.at(0.08, 0.06), 2, 7, 0.2)
        + ellipse(*top.ring(-0.1, 0.01, -0.06, 0.1), "#ffffff", BLUE[1], 2)
        + mug(top.at(-0.1, -0.06), WHITE, 0.055, "#a85a24")
    )
    steam_ = "".join(
        path(f"M{x + dx - 14:.1f} {y - 8:.1f}q-10 -12 0 -24t0 -24", "none", "#ffffff", 4, opacity=0.5, blur=2)
        for dx in (-4, 8)
    )
    return contact(place, 0, 0, 0.21, 0.45, 5) + inked(drawn, "#34142c", 2.3, 0.4) + steam_


def wing_chair():
    """Red, deep, and hard to leave."""
    red = ("#8c1434", "#e23c40", "#ff8c78")
    back = [(-0.4, 0.92), (-0.36, 1.1), (-0.2, 1.2), (0, 1.23), (0.2, 1.2), (0.36, 1.1), (0.4, 0.92)]
    drawn = "".join(
        turned(SEAT, u, w, [(0.025, 0), (0.045, 0.14)], DARK_WOOD)
        for u, w in ((-0.4, 0.36), (0.4, 0.36), (-0.4, -0.36), (0.4, -0.36))
    )
    drawn += vaulted(SEAT.at(0, 0.46), back, 0.14, 0.2, red)
    face = SEAT.front(0.26)
    for u, v in ((-0.2, 0.98), (0, 1.02), (0.2, 0.98), (-0.1, 0.8), (0.1, 0.8)):
        drawn += ellipse(*face(u, v), 4.6, 4.6, red[0])
    far = vaulted(SEAT.at(-0.44, 0.46), [(-0.07, 0.9), (-0.05, 1.02), (0.05, 1.02), (0.07, 0.9)], 0.14, 0.36, red)
    far += box(SEAT, (-0.52, -0.36), (0.14, 0.6), (-0.38, 0.3), red) + rod(
        [SEAT(-0.44, 0.62, -0.38), SEAT(-0.44, 0.62, 0.2)], red, 25
    )
    seat = box(SEAT, (-0.36, 0.36), (0.14, 0.32), (-0.4, 0.3), red) + slab(
        SEAT.at(0, -0.08), round_board(0.36, 0.36), (0.32, 0.46), (red[0], "#f05a50", "#ffa08c")
    )
    near = vaulted(SEAT.at(0.44, 0.46), [(-0.07, 0.9), (-0.05, 1.02), (0.05, 1.02), (0.07, 0.9)], 0.14, 0.36, red)
    near += (
        box(SEAT, (0.36, 0.52), (0.14, 0.6), (-0.38, 0.3), red)
        + rod([SEAT(0.44, 0.62, -0.38), SEAT(0.44, 0.62, 0.2)], red, 25)
        + ellipse(*SEAT(0.44, 0.62, -0.4), 14, 14, red[1], red[0], 3)
    )
    pillow = cushion(SEAT, -0.06, 0.66, 0.14, YELLOW, 0.17)
    stool = SEAT.at(0.05, -0.92, turn=8)
    rest = "".join(
        turned(stool, u, w, [(0.02, 0), (0.035, 0.14)], DARK_WOOD)
        for u, w in ((-0.2, 0.14), (0.2, 0.14), (-0.2, -0.14), (0.2, -0.14))
    )
    rest += slab(stool, round_board(0.27, 0.2, 0.06), (0.12, 0.32), red)
    return (
        stands(SEAT, (-0.5, 0.5), (-0.4, 0.44), 0.5)
        + stands(stool, (-0.25, 0.25), (-0.18, 0.18), 0.1, 0.24)
        + inked(drawn + far + seat + pillow + near, "#3c0a28", 2.6, 0.45)
        + inked(rest, "#3c0a28", 2.4, 0.45)
        + tea_table(2.36, -2.5)
    )


def hanging_basket():
    """It swings a little, and creaks."""
    place = parlour.at(1.62, -2.05)
    x, y = place(0, 0.78)
    s = place.scale() / 222
    stand = (
        f"M{x + 96 * s:.1f} {y + 172 * s:.1f}"
        f"C{x + 190 * s:.1f} {y + 20 * s:.1f} {x + 150 * s:.1f} {y - 230 * s:.1f} {x:.1f} {y - 216 * s:.1f}"
    )
    drawn = turned(place, 0.42, 0, [(0.42, 0), (0.4, 0.04), (0.12, 0.07)], WHITE)
    drawn += "".join(
        path(stand, "none", colour, width) for colour, width in zip(("#8c88b0", "#e8e6f4", "#ffffff"), (19, 14, 4))
    ) + path(f"M{x:.1f} {y - 216 * s:.1f}v52", "none", "#5c5880", 5)
    egg = "M0 -168C86 -168 124 -80 118 0C112 84 60 118 0 118C-60 118 -112 84 -118 0C-124 -80 -86 -168 0 -168z"
    mouth = "M-8 -128C60 -132 92 -66 88 -4C84 52 44 78 -8 78C-62 78 -98 46 -98 -8C-98 -70 -66 -124 -8 -128z"
    weave = path(egg, across(WICKER[2], WICKER[1], WICKER[0])) + clipped(
        "".join(
            path(
                f"M-130 {v}Q0 {v + 34} 130 {v}",
                "none",
                WICKER[0],
                4,
                opacity=0.6,
                stroke_dasharray="14 7",
                stroke_dashoffset=i % 2 * 10,
            )
            for i, v in enumerate(range(-180, 120, 13))
        ),
        egg,
    )
    inside = path(mouth, radial("#a86a44", (1, "#4c2434"), middle=(0.4, 0.3), radius=0.9))
    pads = path("M-92 20Q-10 -10 86 16Q84 78 -8 82Q-90 78 -92 20z", down(TEAL[2], TEAL[1], TEAL[0]), TEAL[0], 2)
    pads += group(
        path("M-34 -30q34 -10 68 0q10 30 0 62q-34 10 -68 0q-10 -32 0 -62z", down(*PINK[::-1]), PINK[0], 2),
        at=(-34, -16),
        turn=-14,
    ) + group(
        path("M-28 -26q28 -8 56 0q8 26 0 52q-28 8 -56 0q-8 -26 0 -52z", down(*YELLOW[::-1]), YELLOW[0], 2),
        at=(34, -6),
        turn=12,
    )
    throw = path(
        "M40 40Q70 30 96 20Q112 70 88 124L48 132Q58 84 40 40z", down("#fff6e8", "#e8d0d8"), "#8c7498", 1.8
    ) + path("M50 62q24 -4 52 -14M54 84q26 -4 50 -12M54 106q22 -2 42 -10", "none", RED[1], 5, opacity=0.8)
    basket_ = (
        weave
        + clipped(inside + pads, mouth)
        + path(mouth, "none", WICKER[0], 13)
        + path(mouth, "none", WICKER[2], 8)
        + throw
    )
    return (
        contact(place, 0.42, 0, 0.44, 0.5, 6)
        + contact(place, -0.05, 0, 0.4, 0.25, 12)
        + inked(drawn + group(basket_, at=(x, y), scale=s), "#34182c", 2.6, 0.4)
        + tea_table(2.6, -2.3)
    )


def long_chair():
    """Green, with a blanket, for the longest novels."""
    green = ("#0c4a44", "#2c8c70", "#90dcb0")
    place = parlour.at(1.66, -2.1, turn=12)
    drawn = "".join(
        turned(place, u, w, [(0.02, 0), (0.045, 0.16)], BRASS)
        for u, w in ((-0.82, 0.26), (0.78, 0.26), (-0.82, -0.26), (0.78, -0.26))
    )
    drawn += vaulted(
        place.at(0, 0.34),
        [(-0.5, 0.62), (-0.1, 0.66), (0.3, 0.78), (0.56, 0.96), (0.8, 1.02), (0.92, 0.94)],
        0.16,
        0.12,
        green,
    )
    drawn += box(place, (-0.92, 0.9), (0.16, 0.34), (-0.32, 0.32), green) + slab(
        place, round_board(0.92, 0.33, 0.12), (0.34, 0.46), (green[0], "#3aa482", green[2])
    )
    x, y = place(0.86, 0.52, -0.1)
    drawn += vaulted(place.at(0.8, 0.34), [(-0.1, 0.74), (-0.06, 0.86), (0.06, 0.88), (0.12, 0.76)], 0.2, 0.66, green)
    drawn += ellipse(*place(0.81, 0.8, -0.33), 20, 20, green[1], green[0], 3) + ellipse(
        *place(0.81, 0.8, -0.33), 7, 7, BRASS[1], BRASS[0], 1.6
    )
    drawn += cushion(place, 0.48, 0.64, 0.02, PINK, 0.18) + cushion(place, 0.2, 0.6, 0.08, YELLOW, 0.14)
    top, front = place.top(0.47), place.front(-0.34)
    throw = path(flat(top, rounded(-0.74, -0.34, 0.48, 0.66)), "#f4e4d0") + path(
        flat(front, "M-0.74 0.47L-0.26 0.47L-0.27 0.14L-0.75 0.12Z"), down("#f4e4d0", "#cfb4b8")
    )
    for k in range(4):
        throw += path(
            flat(top, f"M{-0.68 + k * 0.12} -0.34L{-0.68 + k * 0.12} 0.32"), "none", RED[1], 6, opacity=0.8
        ) + path(flat(front, f"M{-0.68 + k * 0.12} 0.47L{-0.68 + k * 0.12} 0.14"), "none", RED[0], 6, opacity=0.7)
    throw += path(
        flat(front, "".join(f"M{-0.73 + k * 0.06} 0.13L{-0.73 + k * 0.06} 0.06" for k in range(8))),
        "none",
        "#f4e4d0",
        4,
    )
    return (
        stands(place, (-0.9, 0.9), (-0.32, 0.32), 0.4)
        + inked(drawn + throw, "#0c2838", 2.6, 0.4)
        + tea_table(2.78, -2.7)
    )


def worn_out():
    """Its springs are free at last."""
    old = ("#483450", "#84687c", "#b0949c")
    back = [(-0.38, 0.88), (-0.34, 1.04), (-0.1, 1.1), (0.2, 1.06), (0.36, 0.94), (0.4, 0.8)]
    drawn = "".join(
        box(SEAT, (u, u + 0.05), (0, 0.14), (w, w + 0.05), DARK_WOOD)
        for u, w in ((-0.42, 0.3), (0.38, 0.3), (-0.42, -0.38))
    )
    drawn += (
        vaulted(SEAT.at(0, 0.46), back, 0.14, 0.2, old)
        + box(SEAT, (-0.52, -0.36), (0.14, 0.58), (-0.38, 0.3), old)
        + box(SEAT, (-0.36, 0.36), (0.14, 0.34), (-0.4, 0.3), old)
    )
    drawn += box(SEAT, (0.36, 0.52), (0.14, 0.58), (-0.38, 0.3), old)
    x, y = SEAT(0, 0.36, -0.06)
    drawn += path(f"M{x - 58:.1f} {y:.1f}l26 -14l18 8l24 -14l40 16l-16 16l-34 6l-30 -2z", "#e0d8cc", "#584a64", 2)
    for dx, h in ((-24, 44), (14, 62)):
        spring = f"M{x + dx:.1f} {y:.1f}" + "".join(f"q{14 if k % 2 else -14} -5 0 -10" for k in range(h // 10))
        drawn += path(spring, "none", "#34304c", 6) + path(spring, "none", "#b8bcd0", 3)
    patch = SEAT.front(0.26)
    drawn += path(
        flat(patch, "M-0.24 0.7L-0.06 0.72L-0.04 0.92L-0.22 0.9Z"), "#9c7c5c", "#d8c8b0", 2, stroke_dasharray="5 4"
    )
    return stands(SEAT, (-0.5, 0.5), (-0.4, 0.44), 0.4) + inked(
        f'<g transform="rotate(3 {x:.0f} {y + 80:.0f})">{drawn}</g>', "#28183a", 2.4, 0.25
    )
