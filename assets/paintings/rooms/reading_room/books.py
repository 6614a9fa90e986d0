"""Where the books live, and they are many."""

import math
from random import Random

from kit.colour import BLUE, BRASS, GREEN, OAK, PINK, RED, TEAL, WHITE, YELLOW, lit
from kit.curves import limb
from kit.joinery import panel, vaulted
from kit.plants import ball
from kit.solids import box, cushion, rod, slab, stands, turned
from kit.space import flat, rounded
from kit.svg import across, disc, down, ellipse, group, inked, path, polygon, polyline
from kit.wares import cobweb, jar, potted
from rooms.reading_room.light import glow
from rooms.reading_room.places import BOOKS

WIDE = 2.5
SPINES = ("#c8383c", "#2c6ab0", "#e8a838", "#2a8c74", "#7c4aa0", "#e4704a", "#f0e0c0", "#3c4a7c", "#b8486c", "#4aa0b8")


def row(place, begin, end, high, seed, w=0.0, full=0.92):
    """Books upright on a board, now and then a leaning one or something else."""
    random, drawn, u, face = Random(seed), "", begin, place.front(w)
    while u < begin + (end - begin) * full:
        wide, tall = random.uniform(0.034, 0.07), high * random.uniform(0.68, 0.94)
        if u + wide > end:
            break
        colour = random.choice(SPINES)
        lean = 0.05 if random.random() < 0.06 else 0
        drawn += path(
            flat(face, f"M{u} 0L{u + wide} 0L{u + wide + lean} {tall}L{u + lean} {tall}Z"),
            across(lit(colour, 0.28), colour, lit(colour, -0.24)),
            lit(colour, -0.5),
            1,
        )
        if random.random() < 0.6:
            drawn += path(
                flat(
                    face,
                    f"M{u + 0.004} {tall * 0.8}L{u + wide - 0.004} {tall * 0.8}"
                    f"M{u + 0.004} {tall * 0.2}L{u + wide - 0.004} {tall * 0.2}",
                ),
                "none",
                "#ffe09a",
                2,
                opacity=0.85,
            )
        u += wide + lean + 0.003
    return drawn


def pile(place, count, seed=1, size=0.26):
    """Books that lie on top of each other."""
    random, drawn = Random(seed), ""
    for i in range(count):
        colour, turn = random.choice(SPINES), random.uniform(-14, 14)
        book = place.at(random.uniform(-0.02, 0.02), 0, turn=turn, v=i * 0.055)
        half = size / 2 * random.uniform(0.84, 1.05)
        drawn += box(
            book, (-half, half), (0, 0.05), (-half * 0.72, half * 0.72), (lit(colour, -0.45), colour, lit(colour, 0.3))
        )
        drawn += path(
            flat(book.front(-half * 0.72), f"M{-half + 0.02} 0.025L{half - 0.01} 0.025"),
            "none",
            "#fff4dc",
            3.4,
            opacity=0.85,
        )
    return drawn


def wall_shade(high, end=WIDE):
    return path(flat(BOOKS.front(), rounded(end - 0.1, 0.2, 0.34, high - 0.3)), "#140c30", opacity=0.4, blur=12)


def walnut():
    """Up to the ceiling, with a ladder that rolls."""
    wood, deep, top = ("#4c2430", "#96583c", "#d8986a"), 0.36, 2.5
    face = BOOKS.front(-0.03)
    drawn = box(BOOKS, (0, WIDE), (0, top), (-deep, 0), wood) + path(
        flat(BOOKS.front(-deep), rounded(0.05, 0.62, WIDE - 0.1, top - 0.68)), "#3a1a2c"
    )
    for bay in range(3):
        a, b = 0.07 + bay * 0.8, 0.07 + bay * 0.8 + 0.76
        drawn += panel(BOOKS, (a, b), (0.07, 0.56), -deep, wood, ((b - 0.08 if bay < 2 else a + 0.08), 0.36))
        for k, v in enumerate((0.64, 1.1, 1.56, 2.02)):
            drawn += path(flat(BOOKS.front(-deep), rounded(a, v, b - a, 0.42)), down("#24101f", "#4c2838"))
            place = BOOKS.at(0, -deep, v=v)
            if (bay, k) == (1, 1):
                drawn += globe_lamp(place.at((a + b) / 2 + 0.2, 0)) + row(place, a, a + 0.4, 0.38, 5, full=1)
            elif (bay, k) == (2, 2):
                drawn += jar(place.at(a + 0.12, 0), 0.07, 0.17, BLUE) + row(place, a + 0.26, b, 0.38, 8, full=1)
            elif (bay, k) == (0, 2):
                drawn += row(place, a, a + 0.46, 0.38, 11, full=1) + potted(
                    place.at(b - 0.12, 0.0), 0.07, Random(5), WHITE, size=1.1
                )
            else:
                drawn += row(place, a, b, 0.38, bay * 7 + k + 20, full=1)
            drawn += box(BOOKS, (a - 0.02, b + 0.02), (v - 0.045, v), (-deep - 0.01, -deep + 0.02), wood)
    for i in range(4):
        u = 0.03 + i * 0.8
        drawn += box(BOOKS, (u, u + 0.05), (0.58, top), (-deep - 0.02, -deep), wood)
    drawn += box(BOOKS, (-0.04, WIDE + 0.04), (0.56, 0.63), (-deep - 0.06, 0), wood) + box(
        BOOKS, (-0.08, WIDE + 0.08), (top, top + 0.12), (-deep - 0.1, 0), wood
    )
    ladder = ""
    foot, head = ((1.72, 0, -0.92), (2.06, 0, -0.92)), ((1.76, 2.3, -0.42), (2.02, 2.3, -0.42))
    rail = [BOOKS(0.02, 2.28, -0.42), BOOKS(WIDE - 0.02, 2.28, -0.42)]
    ladder += polyline(rail, BRASS[0], 8) + polyline(rail, BRASS[1], 4.6)
    for k in range(1, 9):
        t = k / 9
        ends = [BOOKS(*(p + (q - p) * t for p, q in zip(a, b))) for a, b in zip(foot, head)]
        ladder += polyline(ends, OAK[0], 10) + polyline(ends, OAK[1], 6.4)
    for a, b in zip(foot, head):
        ladder += rod([BOOKS(*a), BOOKS(*b)], OAK, 9)
    return (
        wall_shade(top)
        + stands(BOOKS, (0, WIDE), (-deep, 0), 0.5)
        + inked(drawn, "#24102a", 2.6, 0.35)
        + inked(ladder, "#3c1c24", 2.3, 0.4)
    )


def globe_lamp(place):
    """A small lamp between the books."""
    x, y = place(0, 0.24)
    return (
        turned(place, 0, 0, [(0.05, 0), (0.055, 0.02), (0.016, 0.05), (0.016, 0.14)], BRASS)
        + glow(x, y, 74, 0.7)
        + turned(place, 0, 0, [(0.12, 0.14), (0.06, 0.3)], ("#e88a2c", "#ffd880", "#fff8d8"))
    )


def tree():
    """It grows out of the floor, and books sit on its boughs."""
    bark = ("#4a2430", "#9c6440", "#dca470")
    x, y = BOOKS(WIDE / 2, 0, -0.2)
    wood = path(
        f"M{x - 70:.0f} {y:.0f}C{x - 26:.0f} {y - 40:.0f} {x - 34:.0f} {y - 200:.0f} {x - 24:.0f} {y - 505:.0f}"
        f"L{x + 20:.0f} {y - 505:.0f}"
        f"C{x + 28:.0f} {y - 200:.0f} {x + 24:.0f} {y - 40:.0f} {x + 76:.0f} {y:.0f}"
        f"Q{x:.0f} {y + 22:.0f} {x - 70:.0f} {y:.0f}z",
        across(bark[2], bark[1], bark[0]),
    )
    boughs = (
        ((0.42, 0.62), (1.1, 0.5), 0.05),
        ((1.4, 0.8), (2.2, 0.92), 0.05),
        ((0.1, 1.16), (1.15, 1.0), 0.06),
        ((1.35, 1.36), (2.46, 1.46), 0.06),
        ((0.0, 1.72), (1.2, 1.56), 0.055),
        ((1.3, 1.92), (2.36, 2.02), 0.05),
        ((0.36, 2.24), (1.25, 2.1), 0.045),
    )
    shelves, books = "", ""
    for i, ((a, v), (b, _), thick) in enumerate(boughs):
        left = i % 2 == 0
        near, far = (b, a) if left else (a, b)
        points = [
            BOOKS(WIDE / 2, v - 0.22, -0.2),
            BOOKS(near, v - 0.055, -0.26),
            BOOKS((near + far) / 2, v - 0.03, -0.26),
        ]
        shelves += path(limb([*points, BOOKS(far, v - 0.02, -0.26)], (20, 13, 10, 7)), bark[1], bark[0], 1.6)
        lo, hi = min(a, b), max(a, b)
        books += row(BOOKS.at(0, -0.3, v=v + 0.015), lo + 0.08, hi - 0.1, 0.31, i + 3, full=0.9)
    bark_lines = path(
        f"M{x - 18:.0f} {y - 20:.0f}q8 -120 -6 -290M{x + 10:.0f} {y - 14:.0f}q-6 -140 6 -300",
        "none",
        bark[0],
        4,
        opacity=0.6,
    )
    hollow = (
        ellipse(x, y - 150, 23, 32, "#2c1424", bark[2], 4)
        + ellipse(x - 8, y - 158, 6, 7, "#ffd84a")
        + ellipse(x + 9, y - 158, 6, 7, "#ffd84a")
        + ellipse(x - 8, y - 158, 2.4, 5, "#1c1024")
        + ellipse(x + 9, y - 158, 2.4, 5, "#1c1024")
    )
    random, crown_ = Random(4), ""
    for u, v, r in ((0.1, 2.5, 56), (0.62, 2.62, 66), (2.22, 2.42, 56), (1.9, 2.62, 70), (1.25, 2.7, 78)):
        crown_ += ball(random, *BOOKS(u, v, -0.2), r * 1.15, r * 0.8, GREEN, 17)
    for u, v in ((0.0, 1.76), (2.5, 1.5), (0.12, 1.2), (2.28, 0.96), (0.4, 0.64)):
        crown_ += ball(random, *BOOKS(u, v, -0.26), 27, 19, GREEN, 13)
    return stands(BOOKS, (WIDE / 2 - 0.4, WIDE / 2 + 0.4), (-0.4, 0), 0.6) + inked(
        shelves + wood + bark_lines + hollow + books + crown_, "#24142c", 2.6, 0.4
    )


def alcove():
    """Two white towers, and between them a place to hide with a blanket."""
    white, deep, top = ("#a094b8", "#f4eee8", "#ffffff"), 0.5, 2.36
    drawn = path(flat(BOOKS.front(-0.02), rounded(0.5, 0.4, 1.5, 1.7)), down("#24386c", "#3c5c9c"))
    x, y = BOOKS(1.25, 1.78)
    drawn += path(
        "".join(
            disc(x + dx, y + dy, r)
            for dx, dy, r in (
                (-70, 10, 2.4),
                (-40, -40, 3),
                (10, -66, 2.4),
                (50, -30, 3),
                (72, 20, 2.4),
                (-14, 30, 2),
                (30, 24, 2.6),
            )
        ),
        "#ffe9a8",
    )
    garland = [BOOKS(0.74 + i * 0.255, 1.86 - 0.16 * math.sin(i / 4 * math.pi), -0.5) for i in range(5)]
    for side in (0, 1):
        a = 0 if side == 0 else 1.8
        tower = [
            (a, top - 0.16),
            (a + 0.08, top - 0.04),
            (a + 0.35, top + 0.12),
            (a + 0.62, top - 0.04),
            (a + 0.7, top - 0.16),
        ]
        drawn += vaulted(BOOKS, tower, 0, deep, white) + panel(
            BOOKS, (a + 0.04, a + 0.66), (0.05, 0.48), -deep, white, (a + 0.35, 0.36)
        )
        for k, v in enumerate((0.56, 1.0, 1.42, 1.84)):
            high = 0.36 if k < 3 else 0.34
            drawn += path(
                flat(BOOKS.front(-deep), rounded(a + 0.06, v, 0.58, high, 0.01 if k < 3 else 0.1)),
                down("#5c3c6c", "#8c6088"),
                white[0],
                2,
            )
            drawn += row(
                BOOKS.at(0, -deep, v=v),
                a + 0.08,
                a + 0.62,
                high * 0.92,
                40 + k * 3 + side,
                full=1 if (k + side) % 3 else 0.6,
            )
    seat = (
        box(BOOKS, (0.7, 1.8), (0, 0.42), (-deep, 0), white)
        + panel(BOOKS, (0.74, 1.23), (0.06, 0.38), -deep, white, (0.98, 0.22))
        + panel(BOOKS, (1.27, 1.76), (0.06, 0.38), -deep, white, (1.52, 0.22))
    )
    seat += slab(BOOKS, [(0.71, -deep - 0.03), (1.79, -deep - 0.03), (1.79, -0.04), (0.71, -0.04)], (0.42, 0.54), PINK)
    seat += (
        cushion(BOOKS, 0.92, 0.74, -0.3, YELLOW, 0.17)
        + cushion(BOOKS, 1.2, 0.72, -0.32, TEAL, 0.15)
        + cushion(BOOKS, 1.58, 0.74, -0.3, RED, 0.17)
    )
    arch_ = "M0.7 2.24L0.7 1.8Q0.76 2.08 1.25 2.08Q1.74 2.08 1.8 1.8L1.8 2.24Z"
    drawn += seat + path(flat(BOOKS.front(-deep), arch_), down(white[2], white[1]), white[0], 2)
    drawn += box(BOOKS, (0.68, 1.82), (2.24, 2.31), (-deep - 0.03, 0), white)
    lights = polyline(garland, "#5a4a3c", 2.4) + "".join(
        glow(x, y + 5, 30, 0.8) + ellipse(x, y + 5, 5, 6.4, "#fff4b0", "#e89a2c", 1.4) for x, y in garland
    )
    return wall_shade(2.2) + stands(BOOKS, (0, WIDE), (-deep, 0), 0.5) + inked(drawn, "#2c2450", 2.6, 0.4) + lights


def fallen():
    """One board still holds, and the rest lies on the floor."""
    old, deep = ("#3c3244", "#7c6a6c", "#a8948c"), 0.34
    drawn = box(BOOKS, (0.1, 0.18), (0, 2.2), (-deep, 0), old) + box(BOOKS, (2.1, 2.18), (0, 1.9), (-deep, 0), old)
    drawn += path(flat(BOOKS.front(-0.02), rounded(0.18, 0.1, 1.92, 1.76)), down("#2c2438", "#4c4254"))
    boards_ = ""
    for a, b, c, d in ((0.18, 1.62, 2.1, 1.62), (0.18, 1.16, 2.1, 0.72), (0.18, 0.26, 2.1, 0.26)):
        boards_ += path(
            flat(BOOKS.front(-deep), f"M{a} {b}L{c} {d}L{c} {d + 0.06}L{a} {b + 0.06}Z"),
            down(old[2], old[1]),
            old[0],
            1.6,
        )
        boards_ += polygon(
            [BOOKS(a, b + 0.06, -deep), BOOKS(c, d + 0.06, -deep), BOOKS(c, d + 0.06, 0), BOOKS(a, b + 0.06, 0)], old[2]
        )
    dusty = group(
        row(BOOKS.at(0, -deep, v=1.68), 0.3, 1.1, 0.34, 3, full=1)
        + pile(BOOKS.at(1.6, -deep + 0.1, v=0.32), 3, 5)
        + pile(BOOKS.at(0.5, -deep + 0.1, v=0.32), 2, 8),
        opacity=0.75,
    )
    heap_ = (
        pile(BOOKS.at(0.6, -0.72), 4, 2, 0.32)
        + pile(BOOKS.at(1.06, -0.84), 2, 6, 0.3)
        + pile(BOOKS.at(2.28, -0.66), 6, 9, 0.3)
    )
    for u, w, turn in ((1.5, -0.9, 20), (1.84, -0.7, -34)):
        x, y = BOOKS(u, 0.04, w)
        heap_ += group(
            path("M-40 6Q-20 -14 0 2Q20 -14 40 6L36 16Q18 0 0 12Q-18 0 -36 16z", "#d8d0c4", "#4a4258", 2)
            + path("M0 2V12", "none", "#4a4258", 2),
            at=(x, y),
            turn=turn / 4,
        )
    return (
        wall_shade(1.8, 2.18)
        + stands(BOOKS, (0.1, 2.18), (-deep, 0), 0.4)
        + stands(BOOKS, (0.4, 2.4), (-0.9, -0.6), 0.02, 0.2)
        + inked(drawn + boards_ + dusty, "#241e38", 2.4, 0.2)
        + inked(heap_, "#28203c", 2.2, 0.25)
        + cobweb(*BOOKS(2.1, 1.6, -deep), 100, 176, 110)
    )
