"""For two, or for one and a newspaper."""

import math

from kit.colour import BLUE, CREAM, IRON, PINK, RED, TEAL, WOOD, YELLOW
from kit.joinery import vaulted
from kit.solids import box, contact, hoop, slab, stands, turned
from kit.svg import disc, ellipse, inked, path
from rooms.reading_room.seats import round_board, soft
from rooms.tea_room.cakes import bun, iced, stand, tower
from rooms.tea_room.floor import petals, rings
from rooms.tea_room.places import TABLE
from rooms.terrace.table import chair, cloth, cup, posy, pot_of_tea

LEFT, RIGHT = TABLE.at(-1.06, 0.12, turn=-74), TABLE.at(1.06, 0.06, turn=76)


def shade(*seats, size=0.6):
    x, y, rx, ry = TABLE.ring(0.14, 0, -0.2, size * 1.08)
    return (
        ellipse(x, y, rx, ry, "#3a1a52", opacity=0.3, blur=9)
        + "".join(stands(seat, (-0.27, 0.27), (-0.27, 0.27), 0.3, 0.26) for seat in seats)
        + contact(TABLE, 0, 0, 0.3)
    )


def tea_for_two():
    """A cloth with a stripe, blue chairs, and cake on three floors."""
    foot = turned(TABLE, 0, 0, [(0.3, 0), (0.28, 0.05), (0.08, 0.12), (0.07, 0.5)], WOOD)
    place = TABLE.at(0.02, 0.18, v=0.78)
    tiers = stand(place, 0.25, 0.12, YELLOW)
    tiers += "".join(
        bun(place.at(u, w, v=0.12), colour, 0.05)
        for u, w, colour in ((-0.15, 0.02, "#fff0c8"), (0.15, 0.02, "#9a5c48"), (0, -0.1, PINK[1]))
    )
    tiers += turned(place, 0, 0, [(0.014, 0.12), (0.014, 0.36)], YELLOW) + turned(
        place, 0, 0, [(0.16, 0.33), (0.17, 0.36)], YELLOW, YELLOW[2]
    )
    tiers += tower(place.at(0, 0, v=0.37), ("#ff9ab8", "#a8e0c0", "#ffd86a"), 2, 0.03)
    food = (
        tiers
        + pot_of_tea(TABLE, -0.4, -0.2, 0.78, BLUE)
        + cup(TABLE, 0.44, -0.02, 0.78)
        + cup(TABLE, 0.06, -0.46, 0.78)
    )
    return (
        rings("#4c9cc0", "#f2dcb4", "#f2dcb4", "#ec8c6c", "#f2dcb4", "#f2dcb4", "#f4c470", "#f2dcb4")
        + shade(LEFT, RIGHT)
        + inked(chair(LEFT, TEAL, CREAM) + chair(RIGHT, TEAL, CREAM), "#0c3c4c", 2.5, 0.4)
        + inked(foot + cloth(TABLE, 0.77, 0.72, RED) + food, "#4a1c44", 2.5, 0.4)
    )


def tub(place, material):
    """A low round chair; whoever sits in it looks along -w."""
    legs = "".join(
        turned(place, u, w, [(0.02, 0), (0.035, 0.14)], WOOD)
        for u, w in ((-0.24, 0.22), (0.24, 0.22), (-0.24, -0.26), (0.24, -0.26))
    )
    back = soft("-0.36,0.5 -0.36,0.72 -0.24,0.88 0,0.93 0.24,0.88 0.36,0.72 0.36,0.5")
    body = vaulted(place.at(0, 0.34), back, 0.14, 0.14, material)
    seat = slab(place, round_board(0.34, 0.32, 0.12), (0.14, 0.36), material) + slab(
        place, round_board(0.32, 0.3, 0.12), (0.36, 0.46), (material[0], material[1], material[2])
    )
    away = place.world(0, 0, 0.3)[2] > place.world(0, 0, -0.3)[2]
    return legs + (body + seat if away else seat + body)


def marble_round():
    """White marble on an iron foot, between two chairs like shells."""
    green = ("#1c5c5c", "#3caaa0", "#b0f0dc")
    left, right = TABLE.at(-1.02, 0.3, turn=-52), TABLE.at(1.02, 0.26, turn=52)
    foot = turned(TABLE, 0, 0, [(0.3, 0), (0.29, 0.03), (0.07, 0.1), (0.05, 0.2), (0.05, 0.6), (0.14, 0.71)], IRON)
    top = turned(TABLE, 0, 0, [(0.6, 0.71), (0.62, 0.74), (0.62, 0.77)], ("#a8a0c0", "#f0ecf4", "#ffffff"), "#fbf7f8")
    x, y, rx, ry = TABLE.ring(0, 0.77, 0, 0.6)
    veins = (
        f"M{x - rx * 0.8:.1f} {y:.1f}q60 -14 90 6t110 -8M{x - rx * 0.3:.1f} {y + ry * 0.7:.1f}"
        f"q50 -30 80 -16t70 -18M{x:.1f} {y - ry * 0.8:.1f}q10 14 50 16"
    )
    top += path(veins, "none", "#b8b0cc", 2.4, opacity=0.7) + hoop(TABLE, 0, 0, 0.74, 0.625, "#e8b04c", 4)
    cake = TABLE.at(0.06, 0.14, v=0.77)
    food = stand(cake, 0.22, 0.12, PINK) + iced(cake.at(0, 0, v=0.12), 0.17, 0.11, ("#d8a048", "#ffe08c", "#fff4c8"))
    food += (
        cup(TABLE, -0.34, -0.06, 0.77, TEAL)
        + cup(TABLE, 0.4, -0.1, 0.77, TEAL)
        + posy(TABLE, -0.26, 0.28, 0.77, BLUE, ("#ff7ab8", "#fff2f6", "#ffca2c"))
    )
    return (
        petals("#c8507c", "#f4a8b4", "#f8dcc8", "#f4a8b4")
        + shade(left, right, size=0.5)
        + inked(tub(left, green), "#0c3444", 2.5, 0.45)
        + inked(tub(right, green), "#0c3444", 2.5, 0.45)
        + inked(foot + top + food, "#2c1c4c", 2.5, 0.4)
    )


def toadstool(place, radius, height, spots, light=RED):
    """A cap on a fat white stalk."""
    r, h = radius, height
    drawn = turned(
        place, 0, 0, [(r * 0.56, 0), (r * 0.46, h * 0.2), (r * 0.36, h * 0.7)], ("#b49cb0", "#f4e8dc", "#ffffff")
    )
    cap = [
        (r * 0.5, h * 0.6),
        (r, h * 0.62),
        (r * 1.03, h * 0.72),
        (r * 0.92, h * 0.94),
        (r * 0.66, h * 1.1),
        (r * 0.34, h * 1.18),
        (0, h * 1.2),
    ]
    drawn += turned(place, 0, 0, cap, light)
    for u, w, size in spots:
        x, y, rx, ry = place.ring(u * r, h * (0.7 + 0.5 * math.sqrt(max(0, 1 - u * u - w * w))), w * r, r * size)
        drawn += ellipse(x, y, rx * (1 - u * u * 0.4), ry * (1.2 - w * 0.8), "#fff8ec", "#d8a8a8", 1.2)
    return drawn


def toadstools():
    """They came up overnight, with a table among them."""
    stool = (
        (-0.4, -0.3, 0.17),
        (0.34, -0.42, 0.2),
        (0.05, 0.02, 0.17),
        (-0.74, -0.02, 0.12),
        (0.74, -0.06, 0.13),
        (-0.06, -0.8, 0.12),
    )
    left, right, front = TABLE.at(-1.02, 0.1), TABLE.at(1.0, 0.18), TABLE.at(0.64, -0.92)
    trunk = turned(
        TABLE,
        0,
        0,
        [(0.44, 0), (0.34, 0.12), (0.29, 0.4), (0.34, 0.62), (0.4, 0.68)],
        ("#5c3030", "#a86c48", "#e4ac7c"),
    )
    top = turned(TABLE, 0, 0, [(0.66, 0.68), (0.68, 0.72), (0.67, 0.77)], ("#5c3030", "#a86c48", "#e4ac7c"), "#f4cc94")
    for k in (0.8, 0.6, 0.4, 0.2):
        x, y, rx, ry = TABLE.ring(0.03, 0.77, 0.01, 0.66 * k)
        top += ellipse(x, y, rx, ry, "none", "#d09a64", 2.6)
    food = (
        pot_of_tea(TABLE, -0.3, 0.16, 0.77, YELLOW)
        + cup(TABLE, 0.34, 0.1, 0.77, PINK)
        + cup(TABLE, -0.1, -0.36, 0.77, PINK)
    )
    place = TABLE.at(0.14, 0.34, v=0.77)
    food += stand(place, 0.19, 0.1) + tower(place.at(0, 0, v=0.11), ("#ff9ab8", "#a8e0c0", "#ffd86a", "#c8a8f0"), 3)
    return (
        rings("#3c8c54", "#64ac54", "#8cc45c", "#a8d46c")
        + shade(size=0.5)
        + "".join(contact(each, 0.08, -0.06, 0.3, 0.3, 9) + contact(each, 0, 0, 0.19) for each in (left, right, front))
        + inked(
            toadstool(left, 0.34, 0.5, stool) + toadstool(right, 0.34, 0.52, stool, ("#b8480f", "#fb8a2e", "#ffd098")),
            "#4a1030",
            2.5,
            0.45,
        )
        + inked(trunk + top + food, "#4a2430", 2.5, 0.4)
        + inked(toadstool(front, 0.3, 0.42, stool), "#4a1030", 2.5, 0.45)
    )


def barrel():
    """A barrel, and a chair with three legs that lies down."""
    old = ("#5a444c", "#a08472", "#d8bea0")
    drawn = turned(TABLE, 0, 0, [(0.3, 0), (0.36, 0.2), (0.375, 0.4), (0.36, 0.6), (0.3, 0.78)], old, inside="#c4a88c")
    for v, r in ((0.12, 0.34), (0.62, 0.358)):
        drawn += hoop(TABLE, 0, 0, v, r, "#40384c", 11) + hoop(TABLE, 0, 0, v, r, "#7c7488", 6)
    x, y, rx, ry = TABLE.ring(0, 0.78, 0, 0.28)
    boards = "".join(
        f"M{x + k * rx * 0.36:.1f} {y - ry * math.sqrt(1 - (k * 0.36) ** 2):.1f}V{y + ry * math.sqrt(1 - (k * 0.36) ** 2):.1f}"
        for k in range(-2, 3)
    )
    drawn += path(boards, "none", "#7c6460", 2)
    x, y = TABLE(0.05, 0.8, -0.02)
    drawn += path(f"M{x - 16:.1f} {y:.1f}v-18h26v18q-13 8 -26 0z", "#c8c0cc", "#4c4058", 2) + path(
        f"M{x + 10:.1f} {y - 14:.1f}q12 0 9 9t-10 5", "none", "#4c4058", 4
    )
    fallen = TABLE.at(0.98, -0.1, turn=12)
    seat = box(fallen, (-0.2, -0.14), (0, 0.46), (-0.2, 0.24), old)
    for w in (-0.18, 0.18):
        seat += box(fallen, (-0.62, -0.2), (0.02 if w < 0 else 0.36, 0.07 if w < 0 else 0.41), (w, w + 0.05), old)
    for v in (0.02, 0.2, 0.36):
        seat += box(fallen, (-0.14, 0.42), (v, v + 0.05), (0.18, 0.22), old)
    seat += box(fallen, (0.34, 0.42), (0, 0.46), (0.17, 0.23), old)
    crumbs = path(
        "".join(
            disc(TABLE(u, 0, w)[0], TABLE(u, 0, w)[1], 3)
            for u, w in ((-0.5, -0.3), (-0.62, -0.2), (-0.44, -0.46), (0.3, -0.6), (0.4, -0.5))
        ),
        "#6a4c44",
        opacity=0.7,
    )
    return (
        stands(TABLE, (-0.3, 0.3), (-0.3, 0.3), 0.6, 0.26)
        + contact(TABLE, 0, 0, 0.33)
        + stands(fallen, (-0.6, 0.42), (-0.2, 0.24), 0.2, 0.26)
        + crumbs
        + inked(seat, "#342838", 2.3, 0.25)
        + inked(drawn, "#342838", 2.4, 0.25)
    )
