"""Something green for the corner by the door."""

import math
from random import Random

from kit.colour import GREEN, PINK, TERRACOTTA, WHITE, WOOD, YELLOW, lit
from kit.plants import ball, leaf
from kit.solids import box, contact, hoop, rod, stands, turned
from kit.svg import clipped, down, ellipse, group, inked, path, polyline
from kit.wares import basket, fruit, heap, potted, rim
from rooms.kitchen.places import PLANT, RIGHT


def foot(r):
    return stands(PLANT, (-r * 0.7, r * 0.7), (-r * 0.7, r * 0.7), 0.7, 0.26) + contact(PLANT, 0, 0, r, 0.5, 5)


def lemon_tree():
    """Round like a ball, in a big clay pot."""
    random = Random(9)
    drawn = turned(
        PLANT, 0, 0, [(0.2, 0), (0.28, 0.2), (0.27, 0.4), (0.31, 0.42), (0.31, 0.5)], TERRACOTTA, inside="#4a2118"
    )
    drawn += hoop(PLANT, 0, 0, 0.22, 0.285, TERRACOTTA[2], 3, opacity=0.7)
    x, y = PLANT(0, 0.48)
    top = y - 205
    drawn += rod([(x, y), (x - 5, y - 70), (x + 2, top + 30)], WOOD, 12) + rod(
        [(x - 2, y - 86), (x + 36, top + 40)], WOOD, 6
    )
    for dx, dy, r in (
        (-50, 20, 52),
        (52, 22, 50),
        (-4, 44, 54),
        (-38, -36, 50),
        (40, -34, 50),
        (2, -58, 46),
        (0, -2, 64),
    ):
        drawn += ball(random, x + dx, top + dy, r * 1.06, r, GREEN, 19, light=-dy / 300)
    for dx, dy in ((-70, 10), (-32, 44), (8, 14), (52, 50), (-14, -42), (44, -24), (82, 14), (-56, -38), (-8, 78)):
        drawn += fruit(x + dx, top + dy, 13.5, "#ffcf24", False)
    harvest = PLANT.at(0.72, -0.2)
    drawn += basket(harvest, 0.21, 0.22) + heap(harvest, 0.24, 0.2, ("#ffcf24", "#ffdc4c"), stalk=False)
    drawn += rim(harvest, 0.21, 0.22)
    return foot(0.3) + contact(harvest, 0, 0, 0.2) + inked(drawn, "#153a3a", 2.4, 0.35)


def herb_steps():
    """Old steps with a pot on each, like children at a concert."""
    random, blue = Random(3), ("#2c5a9c", "#6aa8e4", "#c8e8ff")
    drawn = ""
    for side in (-0.4, 0.4):
        drawn += rod([PLANT(side, 0, 0.34), PLANT(side, 1.42, 0.04)], blue, 9)
    for i, (v, w) in enumerate(((1.2, 0.12), (0.76, -0.1), (0.32, -0.32))):
        drawn += box(PLANT, (-0.46, 0.46), (v, v + 0.05), (w - 0.16, w + 0.16), blue)
        for k, u in enumerate((-0.26, 0.24) if i % 2 else (-0.3, 0.02, 0.32)):
            pick = (i * 3 + k) % 5
            drawn += potted(
                PLANT.at(u, w, v=v + 0.05),
                0.095 if i % 2 else 0.078,
                random,
                (TERRACOTTA, WHITE, YELLOW, TERRACOTTA, PINK)[pick],
                (None, "#ff7ba8", None, "#ffffff", "#b48cf4")[pick],
                1.15,
            )
    front = "".join(rod([PLANT(side, 0, -0.5), PLANT(side, 1.42, 0.02)], blue, 9) for side in (-0.46, 0.46))
    return stands(PLANT, (-0.46, 0.46), (-0.5, 0.3), 0.3, 0.24) + inked(drawn + front, "#1c2c54", 2.3, 0.35)


def big_leaves():
    """From the jungle, with holes in its leaves, in a basket on three legs."""
    random = Random(12)
    x, y = PLANT(0, 0.62)
    drawn = "".join(
        polyline([PLANT(u, 0, w), PLANT(u * 0.5, 0.36, w * 0.5)], colour, width)
        for u, w in ((-0.26, 0.1), (0.26, 0.12), (0.02, -0.26))
        for colour, width in ((WOOD[0], 11), (WOOD[2], 6))
    )
    drawn += turned(PLANT, 0, 0, [(0.2, 0.22), (0.29, 0.4), (0.28, 0.62)], WHITE, inside="#3a2030")
    drawn += "".join(hoop(PLANT, 0, 0, v, 0.285, colour, 5) for v, colour in ((0.4, "#ff7a5c"), (0.47, "#ffc638")))
    leaves = (
        (-150, 80, 62),
        (-28, 92, 62),
        (-118, 150, 74),
        (-62, 158, 76),
        (-90, 220, 84),
        (-168, 128, 60),
        (-10, 134, 62),
        (-104, 84, 58),
        (-74, 84, 60),
    )
    for i, (angle, length, size) in enumerate(leaves):
        turn = math.radians(angle)
        tip = x + math.cos(turn) * length, y + math.sin(turn) * length
        drawn += path(
            f"M{x:.1f} {y:.1f}"
            f"Q{x + math.cos(turn) * length * 0.3:.1f} {y - length * 0.7:.1f} {tip[0]:.1f} {tip[1]:.1f}",
            "none",
            "#1c6a48",
            5,
        )
        drawn += monstera(*tip, angle + 90 + random.uniform(-12, 12), size / 62, i)
    return foot(0.28) + inked(drawn, "#0f3438", 2.3, 0.35)


def monstera(x, y, turn, size, i):
    """One leaf, slit from the edge; it hangs from its stalk."""
    dark, middle, light = (GREEN[1], GREEN[2], GREEN[3]) if i % 3 else (GREEN[1], "#2f9468", "#8cdc84")
    shape = "M0 26C-30 40 -56 14 -50 -18C-44 -46 -18 -62 0 -74C18 -62 44 -46 50 -18C56 14 30 40 0 26z"
    slits = "".join(
        f"M{side * 54} {v}L{side * 20} {v + 12}L{side * 54} {v + 9}z" for side in (-1, 1) for v in (-34, -12, 10)
    )
    body = path(shape, down(light, middle, dark)) + path(
        "M0 24V-64M0 8L-34 -6M0 8L34 -6M0 -14L-34 -28M0 -14L34 -28", "none", lit(light, 0.35), 2.4, opacity=0.8
    )
    return group(body + clipped(path(slits, "#0f4238"), shape), at=(x, y), scale=size, turn=turn)


def withered():
    """Nobody watered it; and the broom waits for better times."""
    random, old = Random(2), ("#7a4a44", "#b8806a", "#dcb098")
    pot = turned(PLANT, 0, 0, [(0.17, 0), (0.23, 0.2), (0.26, 0.22), (0.26, 0.32)], old, inside="#3a2a34")
    x, y = PLANT(0.05, 0.26, -0.2)
    pot += path(f"M{x:.1f} {y - 12:.1f}l-8 18l10 8l-7 20", "none", "#4a2c34", 2.6)
    x, y = PLANT(0, 0.32)
    for dx, h, hang in ((-46, 66, 1), (-12, 108, 1), (26, 92, -1), (56, 56, -1), (8, 60, 1)):
        pot += path(f"M{x:.1f} {y:.1f}q{dx * 0.2:.1f} {-h * 0.7:.1f} {dx} {-h}", "none", "#6d5c50", 4.4)
        for k in (0.55, 0.8, 1):
            pot += path(
                leaf(x + dx * k * k, y - h * k, math.radians(90 + hang * 28 + random.uniform(-14, 14)), 25, 12),
                random.choice(("#a8844a", "#8f7a4a", "#b8904f", "#7c6a4c")),
            )
    top, end = RIGHT(6.22, 1.62, -0.04), RIGHT(6.14, 0.3, -0.44)
    broom = (
        polyline([end, top], "#6a4230", 11)
        + polyline([end, top], "#b47c50", 7.4)
        + polyline([(end[0] - 1.6, end[1]), (top[0] - 1.6, top[1])], "#e4b688", 2)
    )
    bristles = path(
        "M-16 -12L14 -12Q22 24 34 58Q4 68 -34 58Q-22 20 -16 -12z", down("#ecc06c", "#b07c3c"), "#6a4220", 1.6
    )
    bristles += path("M-11 -8L-22 56M-4 -8L-8 60M3 -8L6 60M9 -8L20 58", "none", "#7a4a22", 2, opacity=0.7) + path(
        "M-17 0h33M-19 10h38", "none", "#b8485a", 5
    )
    shade = polyline([(end[0] + 16, end[1] + 56), (top[0] + 26, top[1] + 20)], "#2c1c50", 12, opacity=0.28, blur=5)
    return (
        shade
        + foot(0.22)
        + ellipse(end[0] + 8, end[1] + 56, 44, 10, "#2c1c50", opacity=0.45, blur=4)
        + inked(pot + broom + group(bristles, at=end), "#33263c", 2.2, 0.25)
    )
