"""Four back walls, with what hangs between window and fireplace."""

import math
from random import Random

from kit.colour import BRASS, WOOD, lit, mix
from kit.plants import leaf
from kit.space import flat, oval, parlour, rounded
from kit.svg import across, clipped, down, ellipse, gradient, group, inked, path
from kit.wares import cobweb
from rooms.reading_room.places import HALF, HEIGHT, RAIL

FACE = parlour.front()


def area(v, height, *colours):
    return path(flat(FACE, rounded(-HALF, v, 2 * HALF, height)), down(*colours))


def dado(colour, wide=0.62):
    """Panels up to the rail, and a skirting board."""
    drawn = area(0, RAIL, lit(colour, 0.05), lit(colour, -0.1))
    for i in range(-9, 9):
        u = i * wide + 0.05
        drawn += path(
            flat(FACE, rounded(u, 0.24, wide - 0.1, RAIL - 0.36, 0.02)), lit(colour, -0.06), lit(colour, -0.3), 2
        )
        drawn += path(
            flat(FACE, rounded(u + 0.05, 0.29, wide - 0.2, RAIL - 0.46, 0.02)), lit(colour, 0.1), lit(colour, 0.4), 1.6
        )
    for v, height in ((0, 0.15), (RAIL - 0.03, 0.08)):
        drawn += area(v, height, lit(colour, 0.35), lit(colour, -0.05))
        drawn += path(flat(FACE, f"M{-HALF} {v}L{HALF} {v}"), "none", lit(colour, -0.45), 2.4)
    return drawn


def shade():
    """Under the ceiling, and where the lamp doesn't reach."""
    return path(flat(FACE, rounded(-HALF, 1.9, 2 * HALF, 1.9)), gradient(((0, "#1c1240", 0.5), (1, "#1c1240", 0))))


def picture(u, v, width, height, frame, inside):
    """A framed one; inside is drawn around its middle, at 100 pixels a metre."""
    x, y = parlour(u, v)
    scale = parlour.scale() / 100
    a, b = width * 50, height * 50
    body = path(f"M{-a - 7} {-b - 7}h{2 * a + 14}v{2 * b + 14}h{-2 * a - 14}z", down(frame[2], frame[1], frame[0]))
    body += clipped(inside, f"M{-a} {-b}h{2 * a}v{2 * b}h{-2 * a}z") + path(
        f"M{-a} {-b}h{2 * a}v{2 * b}h{-2 * a}z", "none", frame[0], 2
    )
    return group(body, at=(x, y), scale=scale)


def sea(dull=0.0):
    def colour(tone):
        return mix(tone, "#7c7888", dull)

    return (
        path("M-60 -60h120v120h-120z", down(colour("#ffd9a0"), colour("#ff9a7a")))
        + path("M-60 2h120v60h-120z", down(colour("#3a8cc0"), colour("#1c4a84")))
        + path("M-14 6h30l-6 9h-18z", colour("#7a3428"))
        + path("M0 4v-26l16 22zM-2 4v-20l-12 18z", colour("#ffffff"))
    )


def cat_portrait():
    return (
        path("M-60 -60h120v120h-120z", "#7a3450")
        + path("M-16 34C-22 6 -14 -2 0 -2C14 -2 22 6 16 34z", "#3c3450")
        + path("M-13 -4L-14 -26L-5 -17Q0 -19 5 -17L14 -26L13 -4Q8 6 0 6Q-8 6 -13 -4z", "#4c4464")
        + ellipse(-5, -8, 2.6, 3, "#ffd84a")
        + ellipse(5, -8, 2.6, 3, "#ffd84a")
        + path("M-7 8l7 4l7 -4v8l-7 -4l-7 4z", "#ee4b45")
    )


def teal_paper():
    """Cream panels under deep green paper with golden leaves."""
    drawn = area(0, HEIGHT, "#1f5560", "#2f7a78")
    stalks = ""
    for i in range(-14, 15):
        for j in range(7):
            u, v = (i + j % 2 / 2) * 0.4, RAIL + 0.24 + j * 0.36
            x, y = parlour(u, v)
            stalks += (
                leaf(x, y, math.radians(-62), 25, 9)
                + leaf(x, y, math.radians(-118), 25, 9)
                + leaf(x, y, math.radians(-90), 34, 8)
            )
    drawn += path(stalks, "#d8b868", opacity=0.34) + shade() + dado("#efe0cc")
    frames = picture(-1.18, 2.1, 0.46, 0.56, BRASS, cat_portrait()) + picture(-1.18, 1.48, 0.36, 0.26, WOOD, sea())
    return drawn + inked(frames, "#1c2440", 2.2, 0.4)


def burgundy():
    """Striped like a theatre, above dark wood."""
    drawn = area(0, HEIGHT, "#6a1f42", "#a03c54")
    stripes = "".join(flat(FACE, rounded(i * 0.36, RAIL, 0.18, HEIGHT - RAIL)) for i in range(-16, 16))
    edges = "".join(flat(FACE, f"M{i * 0.18} {RAIL}L{i * 0.18} {HEIGHT}") for i in range(-32, 32))
    drawn += (
        path(stripes, "#c85a68", opacity=0.5)
        + path(edges, "none", "#f0b870", 1.6, opacity=0.5)
        + shade()
        + dado("#7c4636", 0.8)
    )
    plates = ""
    for u, v, r in ((-1.2, 2.12, 0.2), (-1.38, 1.76, 0.13), (-1.02, 1.76, 0.13), (-1.2, 1.44, 0.14)):
        plates += path(flat(FACE, oval(u, v, r)), down("#fff4dc", "#e8c8a0"), BRASS[0], 2) + path(
            flat(FACE, oval(u, v, r * 0.7)), "#3c6ea8", BRASS[1], 2.4
        )
        x, y = parlour(u, v)
        plates += path(
            f"M{x:.1f} {y - r * 90:.1f}l{r * 24:.1f} {r * 66:.1f}l{r * 66:.1f} {r * 24:.1f}l{-r * 66:.1f} {r * 24:.1f}"
            f"l{-r * 24:.1f} {r * 66:.1f}l{-r * 24:.1f} {-r * 66:.1f}"
            f"l{-r * 66:.1f} {-r * 24:.1f}l{r * 66:.1f} {-r * 24:.1f}z",
            "#ffe08a",
        )
    return drawn + inked(plates, "#3a1030", 2.2, 0.4)


def birch_wood():
    """Somebody has painted a wood on it, with an owl."""
    random = Random(3)
    drawn = area(0, HEIGHT, "#8c9cd8", "#d8c4e4", "#fbe0cc")
    for row, (tone, top) in enumerate((("#a8a4d4", 1.9), ("#8a8cc0", 1.5), ("#6f7cae", 1.2))):
        points = "".join(f"L{-HALF + i * 0.7} {top + math.sin(i * 1.7 + row * 2) * 0.2:.3f}" for i in range(17))
        drawn += path(flat(FACE, f"M{-HALF} 0{points}L{HALF} 0Z"), tone, opacity=0.75)
    for i in range(21):
        u = -HALF + 0.3 + i * 0.53 + random.uniform(-0.14, 0.14)
        wide = random.uniform(0.07, 0.13)
        drawn += path(flat(FACE, rounded(u, 0, wide, HEIGHT)), across("#ffffff", "#f4eef4", "#b4a8cc"))
        marks = "".join(
            f"M{u} {v}L{u + wide * random.uniform(0.3, 0.8)} {v}" for v in [random.uniform(0.2, 3) for _ in range(11)]
        )
        drawn += path(flat(FACE, marks), "none", "#4a3c5c", 3, opacity=0.8)
    leaves = ["", "", ""]
    for _ in range(260):
        x, y = parlour(random.uniform(-HALF, HALF), random.uniform(2.1, 3.2))
        leaves[random.randrange(3)] += leaf(x, y, random.uniform(0, math.tau), 22, 12)
    drawn += "".join(path(data, colour) for data, colour in zip(leaves, ("#f0a848", "#ffd068", "#e88450")))
    x, y = parlour(-1.3, 1.96)
    owl = path(
        "M-26 30C-34 -4 -26 -34 0 -34C26 -34 34 -4 26 30Q0 44 -26 30z", down("#b8805c", "#7c4c44"), "#3c2038", 2.4
    )
    owl += path("M-24 -24l-4 -18l16 9zM24 -24l4 -18l-16 9z", "#7c4c44", "#3c2038", 2) + path(
        "M-13 24q13 10 26 0v-16q-13 -10 -26 0z", "#f4dcb8"
    )
    for side in (-11, 11):
        owl += (
            ellipse(side, -12, 11, 11, "#fff6dc", "#3c2038", 1.8)
            + ellipse(side, -12, 5, 5.6, "#2c1c34")
            + ellipse(side - 2, -14, 1.8, 1.8, "#fff")
        )
    owl += path("M-4 -4h8l-4 8z", "#ffb03a") + path("M-46 40H46", "none", "#6a4a4c", 9)
    return drawn + shade() + group(owl, at=(x, y)) + dado("#f4ece4", 0.5)


def forsaken():
    """Paper hangs down in strips, and pale squares show where pictures were."""
    random = Random(7)
    drawn = area(0, HEIGHT, "#4c5168", "#767a8c")
    marks = "".join(flat(FACE, rounded(i * 0.4, RAIL, 0.2, HEIGHT - RAIL)) for i in range(-14, 14))
    drawn += path(marks, "#8c90a0", opacity=0.3) + shade() + dado("#85808c")
    for u, v, width, height in ((-1.44, 1.7, 0.5, 0.62), (1.02, 1.5, 0.2, 0.3), (3.98, 1.5, 0.5, 0.7)):
        drawn += path(flat(FACE, rounded(u, v, width, height)), "#a8aab4", "#585a70", 1.6, opacity=0.5)
    strips = ""
    for u, width, top, length in (
        (-4.5, 0.4, 2.5, 0.8),
        (-1.2, 0.3, 2.4, 0.5),
        (1.1, 0.4, 2.9, 0.9),
        (2.2, 0.36, 2.8, 0.7),
        (4.3, 0.5, 2.6, 1),
    ):
        low = top - length
        edge = (
            f"M{u + 0.04} {top + 0.1}L{u + width * 0.3} {top}L{u + width * 0.6} {top + 0.16}L{u + width} {top + 0.02}"
            f"L{u + width - 0.04} {top - length * 0.5}L{u + width + 0.02} {low}"
            f"L{u} {low + 0.08}L{u + 0.05} {top - length * 0.4}Z"
        )
        drawn += path(flat(FACE, edge), "#9c98a0", "#60607a", 1.6)
        strips += path(
            flat(
                FACE,
                f"M{u - 0.02} {low + 0.1}L{u + width + 0.02} {low + 0.01}"
                f"L{u + width + 0.06} {low - 0.13}L{u + 0.03} {low - 0.04}Z",
            ),
            down("#b0b4bc", "#6c7086"),
        )
    cracks = "M-4.3 2.6L-4.2 2.3L-4.34 2.1L-4.2 1.8M1.2 1.1L1.26 1.4L1.16 1.6L1.3 1.9M4.1 1.2L4.2 1.5L4.08 1.8L4.24 2.1"
    drawn += path(flat(FACE, cracks), "none", "#3c3c54", 3, opacity=0.8)
    for _ in range(9):
        u = random.uniform(-4.6, 4.6)
        drawn += path(flat(FACE, rounded(u, 1.2, random.uniform(0.05, 0.16), 2.4)), "#2c2c48", opacity=0.16, blur=7)
    return drawn + inked(strips, "#33344c", 1.8, 0.3) + cobweb(1880, -4, 95, 178, 300) + cobweb(-6, 10, 4, 84, 230)
