"""The best place in the house."""

import math

from kit.colour import BLUE, BRASS, DARK_WOOD, IRON, PINK, RED, TEAL, WHITE, WICKER, WOOD, YELLOW
from kit.curves import along
from kit.joinery import vaulted
from kit.solids import box, contact, cushion, slab, stands, turned
from kit.space import flat, oval, parlour, rounded
from kit.svg import across, clipped, down, ellipse, group, inked, path, polyline, radial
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


def soft(line):
    """Upholstery has no corners: the same line, bent smoothly."""
    return [(u, v) for u, v, *_ in along(line, 6)]


BACK = soft("-0.42,0.7 -0.41,1 -0.3,1.2 0,1.3 0.3,1.2 0.41,1 0.42,0.7")
LOW_ARM = soft("-0.42,0.46 -0.4,0.56 -0.3,0.59 0,0.58 0.2,0.62 0.38,0.7")  # from the side
WING = soft("-0.42,0.5 -0.4,0.6 -0.3,0.63 -0.02,0.62 0.08,0.72 0.05,0.94 0.12,1.12 0.3,1.16 0.42,1.02")


def armchair(material, arm):
    """Its legs, its back and the far arm; then the near arm, which hides some of what lies on the seat."""
    dark, bright = material[0], material[2]
    front = max(v for w, v in arm if w < -0.25) - 0.1  # the middle of the roll in which an arm ends

    def side(u):
        place = SEAT.at(u, 0, turn=-90)
        x, y = SEAT(u + 0.08, front, -0.42)
        roll = path(flat(SEAT.front(-0.42), oval(u + 0.08, front, 0.085, 0.095)), material[1], dark, 2.4)
        scroll = path(f"M{x - 8:.1f} {y + 2:.1f}q0 -10 9 -9q9 2 7 11q-3 7 -10 4", "none", dark, 2.4)
        seam = [place(w, v - 0.035, -0.162) for w, v in arm[5:]]
        return vaulted(place, arm, 0.14, 0.16, material) + polyline(seam, bright, 2, opacity=0.5) + roll + scroll

    legs = "".join(
        turned(SEAT, u, w, [(0.022, 0), (0.045, 0.15)], DARK_WOOD)
        for u, w in ((-0.42, 0.36), (0.44, 0.36), (-0.43, -0.34), (0.43, -0.34))
    )
    face, (x, y) = SEAT.front(0.25), SEAT(0, 0.95, 0.25)
    back = vaulted(SEAT.at(0, 0.47), BACK, 0.14, 0.22, material)
    back += ellipse(x - 12, y + 4, 62, 68, radial((0, bright, 0.5), (1, bright, 0)))
    buttons = [
        (u + v % 2 * 0.11, 0.72 + v * 0.13) for v in range(4) for u in (-0.22, 0, 0.22) if u + v % 2 * 0.11 < 0.3
    ]
    folds = "".join(
        f"M{u} {v}L{u + step} {v + 0.13}"
        for u, v in buttons
        for step in (-0.11, 0.11)
        if abs(u + step) < 0.3 and v < 1.1
    )
    back += path(flat(face, folds), "none", dark, 2, opacity=0.45)
    back += "".join(ellipse(*face(u, v), 4, 4.4, dark) for u, v in buttons)
    seat = box(SEAT, (-0.37, 0.37), (0.14, 0.34), (-0.42, 0.3), material)
    return legs + back + side(-0.53) + seat, side(0.37)


def wing_chair():
    """Red, deep, and hard to leave."""
    red = ("#8c1434", "#dc3840", "#ff8c78")
    behind, near = armchair(red, WING)
    place = SEAT.at(0, -0.07)
    seat = slab(place, round_board(0.375, 0.4, 0.1), (0.33, 0.48), ("#a01c38", "#ee5850", "#ffa890"))
    pillow = cushion(SEAT, -0.05, 0.66, 0.12, YELLOW, 0.145)
    stool = SEAT.at(0.05, -0.98, turn=8)
    rest = "".join(
        turned(stool, u, w, [(0.02, 0), (0.035, 0.14)], DARK_WOOD)
        for u, w in ((-0.2, 0.14), (0.2, 0.14), (-0.2, -0.14), (0.2, -0.14))
    )
    rest += slab(stool, round_board(0.27, 0.2, 0.09), (0.12, 0.24), red)
    rest += slab(stool, round_board(0.28, 0.21, 0.1), (0.24, 0.34), ("#a01c38", "#ee5850", "#ffa890"))
    return (
        stands(SEAT, (-0.5, 0.5), (-0.4, 0.44), 0.5)
        + stands(stool, (-0.25, 0.25), (-0.18, 0.18), 0.1, 0.24)
        + inked(behind + seat + pillow + near, "#3c0a28", 2.6, 0.45)
        + inked(rest, "#3c0a28", 2.4, 0.45)
        + tea_table(2.44, -2.55)
    )


def hanging_basket():
    """It swings a little, and creaks."""
    place = parlour.at(1.62, -2.05)
    x, y = place(0, 0.78)
    s = place.scale() / 222
    stand = (
        f"M{x + 60 * s:.1f} {y + 172 * s:.1f}V{y - 176 * s:.1f}"
        f"Q{x + 56 * s:.1f} {y - 226 * s:.1f} {x:.1f} {y - 216 * s:.1f}"  # behind the basket: only its ends are seen
    )
    drawn = ellipse(*place.ring(0.27, 0, 0, 0.34), IRON[0]) + ellipse(
        *place.ring(0.27, 0.035, 0, 0.34), across(IRON[2], IRON[1], IRON[0]), IRON[2], 1.6
    )
    drawn += "".join(path(stand, "none", colour, width) for colour, width in zip(IRON, (17, 12, 3))) + path(
        f"M{x:.1f} {y - 216 * s:.1f}v52", "none", "#5c5880", 5
    )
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
        contact(place, 0.29, 0, 0.37, 0.5, 6)
        + contact(place, -0.05, 0, 0.4, 0.25, 12)
        + inked(drawn + group(basket_, at=(x, y), scale=s), "#34182c", 2.6, 0.4)
        + tea_table(2.96, -2.75)
    )


def long_chair():
    """Green, with a blanket, for the longest novels."""
    green = ("#0c4a44", "#2c8c70", "#90dcb0")
    place = parlour.at(1.66, -2.1, turn=12)
    back = soft([(-0.56, 0.4), (-0.5, 0.58), (-0.2, 0.6), (0.2, 0.7), (0.5, 0.98), (0.78, 1.1), (0.92, 1.0)])
    drawn = "".join(
        turned(place, u, w, [(0.02, 0), (0.045, 0.16)], BRASS)
        for u, w in ((-0.82, 0.26), (0.78, 0.26), (-0.82, -0.26), (0.78, -0.26))
    )
    drawn += vaulted(place.at(0, 0.36), back, 0.16, 0.12, green)
    rim = polyline([place(u, v - 0.05, 0.235) for u, v in back[4:-2]], green[2], 2.4, opacity=0.6)
    knobs = "".join(ellipse(*place(u, v, 0.235), 3.6, 3.6, green[0]) for u, v in ((0, 0.54), (0.24, 0.6), (0.46, 0.72)))
    drawn += rim + knobs + box(place, (-0.9, 0.9), (0.16, 0.3), (-0.32, 0.32), green)
    drawn += slab(place, round_board(0.94, 0.35, 0.16), (0.3, 0.45), (green[0], "#3aa482", green[2]))
    end = soft([(0.66, 0.42), (0.7, 0.62), (0.76, 0.86), (0.9, 0.96), (1.04, 0.88), (1.02, 0.74), (0.93, 0.7)])
    drawn += vaulted(place.at(0, 0.36), end, 0.16, 0.7, green)  # the head, rolled outwards
    x, y = place(0.89, 0.83, -0.35)
    drawn += path(f"M{x - 6:.1f} {y + 4:.1f}q-4 -14 9 -14q14 3 10 17q-6 12 -20 8q-16 -8 -12 -26", "none", green[0], 2.6)
    drawn += ellipse(x + 2, y, 4.6, 4.6, BRASS[1], BRASS[0], 1.6)
    drawn += cushion(place, 0.5, 0.62, 0.04, PINK, 0.16) + cushion(place, 0.26, 0.58, -0.04, YELLOW, 0.12)
    return (
        stands(place, (-0.9, 0.9), (-0.32, 0.32), 0.4)
        + inked(drawn + blanket(place), "#0c2838", 2.6, 0.4)
        + tea_table(2.84, -2.7)
    )


def blanket(place):
    """Striped, thrown over the foot of the long chair."""
    top, front = place.top(0.46), place.front(-0.36)
    drawn = path(flat(top, rounded(-0.74, -0.36, 0.48, 0.7)), "#f8ead8") + path(
        flat(
            front,
            "M-0.74 0.46L-0.26 0.46C-0.27 0.34 -0.24 0.24 -0.27 0.13L-0.76 0.11C-0.73 0.24 -0.76 0.34 -0.74 0.46Z",
        ),
        down("#f4e4d0", "#cfb4b8"),
    )
    for u in (-0.68, -0.56, -0.44, -0.32):
        drawn += path(flat(top, f"M{u} -0.36L{u} 0.34"), "none", RED[1], 6, opacity=0.8)
        drawn += path(flat(front, f"M{u} 0.46L{u} 0.13"), "none", RED[0], 6, opacity=0.7)
    fringe = "".join(f"M{-0.74 + i * 0.06} 0.12L{-0.74 + i * 0.06} 0.05" for i in range(8))
    return drawn + path(flat(front, fringe), "none", "#f4e4d0", 4)


def worn_out():
    """Its springs are free at last."""
    old = ("#483450", "#84687c", "#b8a0a8")
    behind, near = armchair(old, LOW_ARM)
    x, y = SEAT(0, 0.36, -0.06)
    hole = path(f"M{x - 62:.1f} {y:.1f}l26 -14l20 8l24 -14l44 16l-16 16l-36 8l-34 -4z", "#e0d8cc", "#584a64", 2)
    for dx, height in ((-26, 40), (14, 70), (36, 30)):
        spring = f"M{x + dx:.1f} {y:.1f}" + "".join(f"q{14 if k % 2 else -14} -5 0 -10" for k in range(height // 10))
        hole += path(spring, "none", "#34304c", 6) + path(spring, "none", "#b8bcd0", 3)
    patch = flat(SEAT.front(0.25), "M-0.3 0.98L-0.08 1.0L-0.06 1.19L-0.27 1.17Z")
    hole += path(patch, "#b08a5c", "#e8dcc4", 2.4, stroke_dasharray="5 4")
    tear = path(flat(SEAT.front(0.25), "M0.1 0.8Q0.2 0.92 0.22 1.1Q0.26 0.9 0.1 0.8Z"), "#e0d8cc", "#483450", 1.6)
    body = inked(behind + hole + tear + near, "#28183a", 2.4, 0.25)
    return stands(SEAT, (-0.5, 0.5), (-0.4, 0.44), 0.4) + group(group(body, at=(-x, -y - 80)), at=(x, y + 80), turn=3)
