"""Light for the last chapter."""

import math

from kit.colour import BRASS, DARK_WOOD, WOOD
from kit.curves import limb
from kit.plants import leaf
from kit.solids import contact, turned
from kit.svg import across, ellipse, group, inked, path, radial
from rooms.reading_room.books import pile
from rooms.reading_room.light import flame, glow
from rooms.reading_room.places import LAMP


def foot(r):
    return contact(LAMP, 0, 0, r, 0.5, 5)


def pool(radius=0.9):
    """Light on the floor around it."""
    x, y = LAMP(0, 0)
    return glow(x, y, LAMP.scale() * radius, 0.4, "#ffc860", 0.4)


def fringed():
    """A silk shade with a fringe, as grandmother had."""
    silk = ("#c8641c", "#ffc25c", "#fff2b8")
    drawn = turned(
        LAMP,
        0,
        0,
        [(0.2, 0), (0.19, 0.03), (0.05, 0.08), (0.026, 0.16), (0.026, 0.7), (0.05, 0.74), (0.026, 0.78), (0.026, 1.36)],
        BRASS,
    )
    shade = turned(LAMP, 0, 0, [(0.36, 1.34), (0.3, 1.46), (0.17, 1.68), (0.14, 1.74)], silk)
    x, y, rx, ry = LAMP.ring(0, 1.34, 0, 0.36)
    fringe = "".join(
        f"M{x + math.cos(t) * rx:.1f} {y + math.sin(t) * ry:.1f}v17" for t in (i / 26 * math.pi for i in range(27))
    )
    a, b = LAMP(0, 1.74)
    ribs = "".join(
        f"M{a + k * 28:.1f} {b + 3:.1f}"
        f"Q{a + k * 44:.1f} {b + 44:.1f} {x + k * rx * 0.96:.1f} {y + math.sqrt(1 - k * k * 0.92) * ry:.1f}"
        for k in (-0.7, -0.25, 0.25, 0.7)
    )
    shade += path(ribs, "none", silk[0], 2.4, opacity=0.6) + path(fringe, "none", "#d8404c", 4)
    return pool() + foot(0.21) + inked(drawn + shade, "#4c1c1c", 2.4, 0.5) + glow(*LAMP(0, 1.46), 250, 0.62)


def moon():
    """One has brought the moon in and put it on a bough, low enough to leave the books in sight."""
    x, y = LAMP(0, 0)
    s = LAMP.scale() / 215
    bough = [(x + dx * s, y - up * s) for dx, up in ((0, 0), (10, 60), (62, 130), (66, 226), (30, 278))]
    drawn = path(limb(bough, (11, 9, 8, 6, 4)), across(WOOD[2], WOOD[1], WOOD[0])) + path(
        limb([(x + 6 * s, y - 50 * s), (x - 34 * s, y - 84 * s), (x - 60 * s, y - 104 * s)], (7, 5, 3)), WOOD[1]
    )
    drawn += turned(LAMP, 0, 0, [(0.19, 0), (0.19, 0.04), (0.14, 0.07)], DARK_WOOD)
    a, b, r = x - 4 * s, y - 164 * s, 64 * s
    ball_ = ellipse(a, b, r, r, radial("#ffffff", (0.5, "#fff4cc"), (1, "#f0c878"), middle=(0.4, 0.36), radius=0.72))
    ball_ += "".join(
        ellipse(a + dx * s, b + dy * s, q * s, q * s * 0.9, "#e8c890", opacity=0.6)
        for dx, dy, q in ((-22, -14, 13), (18, 10, 16), (-8, 28, 9), (26, -26, 8))
    )
    star = "".join(
        group(
            path("M0 -13L4 -4L13 -3L6 3L8 13L0 7L-8 13L-6 3L-13 -3L-4 -4z", "#ffd84a", "#b8741c", 1.4),
            at=(x + dx * s, y + dy * s),
            scale=s,
        )
        for dx, dy in ((24, -282), (74, -214))
    )
    return pool() + foot(0.2) + inked(drawn + ball_ + star, "#3c1c24", 2.4, 0.4) + glow(a, b, 230 * s, 0.66, "#ffe08c")


def tulips():
    """Three glass flowers on one green stem."""
    green = ("#0c4438", "#2c8c64", "#90dca4")
    x, y = LAMP(0, 0)
    s = LAMP.scale() / 215
    drawn, lights = turned(LAMP, 0, 0, [(0.2, 0), (0.18, 0.04), (0.05, 0.08)], green), ""
    for dx, dy, lean, material in (
        (-64, -300, -26, ("#b8305c", "#ff7c9c", "#ffd8e0")),
        (58, -272, 28, ("#6c3ca8", "#b48cf4", "#ece0ff")),
        (4, -372, 2, ("#d8741c", "#ffb84a", "#fff0b0")),
    ):
        stem = (
            f"M{x:.1f} {y - 12 * s:.1f}"
            f"C{x - dx * 0.2 * s:.1f} {y - 160 * s:.1f} "
            f"{x + dx * 0.3 * s:.1f} {y + (dy + 60) * s:.1f} {x + dx * s:.1f} {y + dy * s:.1f}"
        )
        drawn += "".join(path(stem, "none", colour, width) for colour, width in zip(green, (11, 7.6, 2)))
        bell = path(
            "M-14 2C-40 -12 -40 -52 -30 -70L-14 -54L0 -76L14 -54L30 -70C40 -52 40 -12 14 2z",
            radial("#fffbe0", (0.45, material[2]), (1, material[1]), middle=(0.5, 0.6), radius=0.7),
            material[0],
            2,
        )
        bell += path(
            "M0 0V-74M-12 0Q-22 -30 -14 -54M12 0Q22 -30 14 -54", "none", material[0], 2, opacity=0.5
        ) + ellipse(0, 3, 13, 6, green[1], green[0], 1.6)
        drawn += group(bell, at=(x + dx * s, y + dy * s), turn=lean, scale=s)
        lights += glow(x + (dx + lean * 0.9) * s, y + (dy - 34) * s, 130 * s, 0.55, material[1])
    leaves = "".join(
        leaf(x, y - up * s, math.radians(angle), 84 * s, 24)
        for up, angle in ((20, -140), (30, -44), (110, -150), (130, -34))
    )
    return pool() + foot(0.2) + inked(path(leaves, green[1]) + drawn, "#0c2c34", 2.4, 0.4) + lights


def candle_end():
    """A bottle, a candle, and somebody's last books."""
    stack = pile(LAMP, 5, 12, 0.34)
    place = LAMP.at(0, 0, v=0.275)
    bottle = turned(
        place,
        0,
        0,
        [(0.065, 0), (0.07, 0.03), (0.07, 0.16), (0.024, 0.23), (0.024, 0.3)],
        ("#1c3c3c", "#4c7c6c", "#a0ccb4"),
    )
    x, y = place(0, 0.3)
    wax = path(
        f"M{x - 7:.1f} {y + 22:.1f}q-4 -18 0 -26v-26h13v28q6 12 2 30q-4 6 -6 -8q-4 -4 -9 2z", "#f0e8dc", "#6a5c70", 1.6
    )
    return (
        foot(0.24)
        + inked(group(stack, opacity=0.9) + bottle + wax, "#28203c", 2.2, 0.25)
        + flame(x, y - 28, 0.9)
        + glow(x, y - 40, 190, 0.55, "#ffc060")
    )
