"""Something green beside the counter. Most of it has grown up in the kitchen."""

import math
from random import Random

from kit.plants import leaf
from kit.solids import contact, stands, turned
from kit.svg import ellipse, group, inked, path
from rooms.kitchen import plants
from rooms.kitchen.places import PLANT as THERE
from rooms.tea_room.places import PLANT


def moved(draw):
    """From its place in the kitchen to ours, where it looks a little larger."""
    scale = PLANT.scale() / THERE.scale() * 0.94
    (x, y), (a, b) = PLANT(0, 0), THERE(0, 0)
    return lambda: group(draw(), at=(x - a * scale, y - b * scale), scale=scale)


lemon_tree, herb_steps, big_leaves = map(moved, (plants.lemon_tree, plants.herb_steps, plants.big_leaves))


def withered():
    """Nobody watered it, though the can stands beside it."""
    random, old, tin = Random(2), ("#7a4a44", "#b8806a", "#dcb098"), ("#4c5468", "#98a0b0", "#dce2ea")
    pot = turned(PLANT, 0, 0, [(0.17, 0), (0.23, 0.2), (0.26, 0.22), (0.26, 0.32)], old, inside="#3a2a34")
    x, y = PLANT(0.05, 0.26, -0.2)
    pot += path(f"M{x:.1f} {y - 12:.1f}l-8 18l10 8l-7 20", "none", "#4a2c34", 2.6)
    x, y = PLANT(0, 0.32)
    for dx, high, hang in ((-46, 66, 1), (-12, 118, 1), (26, 98, -1), (56, 60, -1), (8, 66, 1)):
        pot += path(f"M{x:.1f} {y:.1f}q{dx * 0.2:.1f} {-high * 0.7:.1f} {dx} {-high}", "none", "#6d5c50", 4.4)
        for k in (0.55, 0.8, 1):
            turn = math.radians(90 + hang * 28 + random.uniform(-14, 14))
            colour = random.choice(("#a8844a", "#8f7a4a", "#b8904f", "#7c6a4c"))
            pot += path(leaf(x + dx * k * k, y - high * k, turn, 25, 12), colour)
    place = PLANT.at(-0.56, -0.24)
    x, y = place(0, 0.14)
    can = path(f"M{x - 20:.1f} {y + 14:.1f}L{x - 66:.1f} {y - 32:.1f}", "none", tin[0], 12)
    can += path(f"M{x - 20:.1f} {y + 14:.1f}L{x - 66:.1f} {y - 32:.1f}", "none", tin[1], 7)
    can += ellipse(x - 68, y - 35, 14, 8, tin[1], tin[0], 2, transform=f"rotate(-45 {x - 68:.1f} {y - 35:.1f})")
    can += path(f"M{x + 22:.1f} {y - 16:.1f}q34 4 22 32t-20 14", "none", tin[0], 8)
    can += turned(place, 0, 0, [(0.13, 0), (0.135, 0.02), (0.12, 0.22)], tin, inside="#2c2c40")
    can += path(f"M{x - 10:.1f} {y + 4:.1f}l7 6l-4 9", "none", "#a0583c", 4, opacity=0.6)
    return (
        stands(PLANT, (-0.2, 0.2), (-0.2, 0.2), 0.4, 0.26)
        + contact(PLANT, 0, 0, 0.22, 0.5, 5)
        + contact(place, 0, 0, 0.14, 0.5, 5)
        + inked(pot, "#33263c", 2.2, 0.25)
        + inked(can, "#33263c", 2.2, 0.25)
    )
