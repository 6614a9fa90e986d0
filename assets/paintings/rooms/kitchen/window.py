"""The window over the sink, and what frames it."""

import math
from random import Random

from kit.colour import GREEN, OAK, RED, TERRACOTTA, WHITE, YELLOW, lit, mix
from kit.plants import ball, blossom, leaf
from kit.solids import box
from kit.space import flat, oval, rounded
from kit.svg import across, clipped, down, ellipse, gradient, inked, path, polygon, polyline
from kit.wares import potted
from rooms.kitchen.places import LEFT, WINDOW

U, V, WIDTH, HEIGHT = WINDOW
END, TOP = U + WIDTH, V + HEIGHT


def outside(outline, dull=0.0):
    """The garden in the morning, inside the opening."""

    def colour(tone):
        return mix(tone, "#a9ada4", dull)

    x, y = LEFT(U, V)
    body = path(outline, down(colour("#5cc0f6"), colour("#b4e6fa"), colour("#f4f6c0")))
    for dx, dy, r, tone in (
        (40, -20, 70, "#6cc452"),
        (130, -70, 56, "#8fd65c"),
        (215, -100, 66, "#58b44c"),
        (290, -140, 50, "#8fd65c"),
        (90, 20, 60, "#3f9f48"),
        (180, -30, 62, "#5cb84e"),
        (270, -80, 60, "#3f9f48"),
    ):
        body += ellipse(x + dx, y + dy, r, r * 0.9, colour(tone), blur=3)
        body += ellipse(x + dx - r * 0.25, y + dy - r * 0.3, r * 0.55, r * 0.45, colour(lit(tone, 0.35)), blur=4)
    return clipped(body + path(outline, gradient(((0, "#fff6c0", 0.45), (0.6, "#fff6c0", 0)), end=(0.6, 1))), outline)


def opening(data=None):
    return flat(LEFT.front(), data or rounded(U, V, WIDTH, HEIGHT))


def bar(u, v, width, height, material, w=0.0):
    face = LEFT.front(w)
    return path(
        flat(face, rounded(u, v, width, height)), down(mix(material[1], material[2], 0.5), material[1]), material[0], 1
    )


def sashes(material, columns=3, rows=2):
    drawn = "".join(bar(U + i * (WIDTH - 0.045) / columns, V, 0.045, HEIGHT, material) for i in range(columns + 1))
    return drawn + "".join(bar(U, V + i * (HEIGHT - 0.045) / rows, WIDTH, 0.045, material) for i in range(rows + 1))


def frame(material, sill=None):
    """Boards around it, and a sill to put things on."""
    drawn = box(LEFT, (U - 0.1, U), (V, TOP), (-0.05, 0), material) + box(
        LEFT, (END, END + 0.1), (V, TOP), (-0.05, 0), material
    )
    drawn += box(LEFT, (U - 0.14, END + 0.14), (TOP, TOP + 0.1), (-0.07, 0), material)
    return drawn + box(LEFT, (U - 0.16, END + 0.16), (V - 0.07, V), (-0.17, 0), sill or material)


def curtain(side, material):
    """Tied back at its own side: -1 on the left."""
    face = LEFT.front(-0.12)
    edge = U - 0.2 if side < 0 else END + 0.2

    def at(du, v):
        return f"{edge - side * du:.3f} {v:.3f}"

    tie = V + 0.3
    shape = flat(
        face,
        f"M{at(0, TOP + 0.1)}L{at(0.6, TOP + 0.1)}C{at(0.58, TOP - 0.3)} {at(0.36, tie + 0.1)} {at(0.17, tie)}"
        f"C{at(0.28, tie - 0.2)} {at(0.3, tie - 0.3)} {at(0.3, V - 0.16)}L{at(-0.03, V - 0.18)}"
        f"C{at(-0.03, tie - 0.2)} {at(0.04, tie - 0.1)} {at(0.02, tie)}C{at(-0.03, tie + 0.2)} {at(0, TOP - 0.3)} "
        f"{at(0, TOP + 0.1)}Z",
    )
    folds = [
        flat(
            face,
            f"M{at(k, TOP + 0.06)}C{at(k, TOP - 0.3)} {at(0.05 + k * 0.5, tie + 0.2)} {at(0.04 + k * 0.2, tie + 0.02)}"
            f"M{at(0.04 + k * 0.2, tie - 0.03)}C{at(0.05 + k * 0.3, tie - 0.2)} {at(k * 0.5, V)} "
            f"{at(k * 0.52, V - 0.13)}",
        )
        for k in (0.11, 0.24, 0.37, 0.5)
    ]
    light = across(material[2], material[1], mix(material[1], material[0], 0.3))
    return (
        path(shape, light)
        + path(folds[0] + folds[2], "none", material[0], 3.4, opacity=0.55)
        + path(folds[1] + folds[3], "none", "#ffffff", 3.4, opacity=0.55)
        + path(flat(face, f"M{at(-0.01, tie + 0.01)}L{at(0.19, tie)}"), "none", RED[1], 10)
    )


def sunny_curtains():
    """White sashes, and curtains as yellow as butter."""
    face, material = LEFT.front(-0.15), YELLOW
    begin, width, count = U - 0.24, WIDTH + 0.48, 9
    step, top = width / count, TOP + 0.14
    hem = "".join(
        f"Q{begin + width - step * (i + 0.5):.3f} {top - 0.4} {begin + width - step * (i + 1):.3f} {top - 0.24}"
        for i in range(count)
    )
    valance = flat(face, f"M{begin} {top}L{begin + width} {top}L{begin + width} {top - 0.24}{hem}Z")
    drawn = path(valance, down(material[2], material[1], mix(material[1], material[0], 0.4)))
    drawn += path(flat(face, f"M{begin + width} {top - 0.24}{hem}"), "none", RED[1], 5)
    for i in range(count):
        if i:
            drawn += path(
                flat(face, f"M{begin + step * i} {top - 0.02}L{begin + step * i} {top - 0.2}"),
                "none",
                material[0],
                2.4,
                opacity=0.5,
            )
        drawn += blossom(Random(i), *face(begin + step * (i + 0.5), top - 0.16), 9, "#fffaf0", RED[1])
    return (
        outside(opening())
        + inked(sashes(WHITE) + frame(WHITE), "#3c3a70", 2.2, 0.4)
        + inked(curtain(-1, material) + curtain(1, material) + drawn, "#7a3a0c", 2.4, 0.5)
    )


def arch(inner=0.0):
    """A round-headed opening, a little smaller than the other ones."""
    left, right, spring = U + 0.3 + inner, END - 0.3 - inner, TOP - 0.42
    top = TOP + 0.12 - inner
    return (
        f"M{left} {V + inner}L{left} {spring}C{left} {spring + (top - spring) * 0.75} {left + 0.3} {top} "
        f"{(left + right) / 2} {top}C{right - 0.3} {top} {right} {spring + (top - spring) * 0.75} {right} {spring}"
        f"L{right} {V + inner}Z"
    )


def arched_shutters():
    """Round above, with green shutters that stand open into the room and geraniums on the sill."""
    random, middle = Random(7), (U + END) / 2
    surround = path(opening(arch(-0.12)), down("#f6efe4", "#cfc6d0"))
    glass = outside(opening(arch()))
    bars = path(opening(arch()), "none", OAK[0], 13) + path(opening(arch()), "none", OAK[1], 9)
    cross = opening(f"M{middle} {V}L{middle} {TOP + 0.1}M{U + 0.3} {V + 0.52}L{END - 0.3} {V + 0.52}")
    bars += path(cross, "none", OAK[0], 10) + path(cross, "none", OAK[1], 6)
    shutters = ""
    for side, edge in ((-1, U + 0.16), (1, END - 0.16)):
        outer = edge + side * 0.5
        shape = (
            f"M{edge} {V + 0.02}L{edge} {TOP - 0.1}C{edge + side * 0.2} {TOP - 0.14} {outer} {TOP - 0.26} {outer} "
            f"{TOP - 0.46}L{outer} {V + 0.02}Z"
        )
        shutters += path(flat(LEFT.front(-0.06), shape), down("#5cc08a", "#2f9a72"))
        slats = "".join(
            f"M{edge + side * 0.08} {V + 0.1 + i * 0.085}L{outer - side * 0.08} {V + 0.1 + i * 0.085}" for i in range(6)
        )
        shutters += path(flat(LEFT.front(-0.06), slats), "none", "#1c6a5c", 5)
        shutters += path(
            flat(LEFT.front(-0.06), slats), "none", "#a4ecc0", 1.6, opacity=0.8, transform="translate(0 3)"
        )
    sill = box(LEFT, (U + 0.1, END - 0.1), (V - 0.08, V), (-0.2, 0), TERRACOTTA)
    flowers = "".join(
        potted(LEFT.at(u, -0.1, v=V), 0.075, random, WHITE if i % 2 else TERRACOTTA, colour, 1.1)
        for i, (u, colour) in enumerate(
            ((U + 0.42, "#ff5a5a"), (middle - 0.14, "#ff8ab8"), (END - 0.74, "#ff5a5a"), (END - 0.4, "#ffffff"))
        )
    )
    return inked(surround + glass + bars + shutters, "#1d3a4a", 2.4, 0.35) + inked(sill + flowers, "#4a2030", 2.2, 0.4)


def coloured_glass():
    """Small panes, the outer ones coloured, under a little gable where herbs hang to dry."""
    random = Random(4)
    drawn = outside(opening())
    rows, columns = 4, 6
    width, height = WIDTH / columns, HEIGHT / rows
    colours = ("#ff7a6a", "#ffd24a", "#58b8f0", "#7ad48a", "#c89af4", "#ffa24a")
    for i in range(columns):
        for j in (0, rows - 1):
            drawn += path(
                opening(rounded(U + i * width, V + j * height, width, height)), colours[(i * 2 + j) % 6], opacity=0.78
            )
            drawn += path(opening(oval(U + (i + 0.5) * width, V + (j + 0.5) * height, 0.07)), "#fff6d0", opacity=0.7)
    lead = "".join(f"M{U + i * width} {V}L{U + i * width} {TOP}" for i in range(columns + 1))
    lead += "".join(f"M{U} {V + j * height}L{END} {V + j * height}" for j in range(rows + 1))
    drawn += path(opening(lead), "none", "#2a3a6c", 6) + path(opening(lead), "none", "#8fa6dc", 1.8)
    blue = ("#1d3f86", "#3b72c4", "#9cc8f4")
    middle, ridge = (U + END) / 2, TOP + 0.26
    gable = [(U - 0.22, TOP + 0.1), (middle, ridge), (END + 0.22, TOP + 0.1)]
    casing = frame(blue) + polygon([LEFT(u, v, -0.1) for u, v in gable], down(blue[2], blue[1]))
    for (a, b), (c, d) in zip(gable, gable[1:]):
        roof = [LEFT(a, b, -0.16), LEFT(a, b, 0), LEFT(c, d, 0), LEFT(c, d, -0.16)]
        casing += polygon(roof, mix(blue[1], blue[2], 0.5))
        casing += polyline([LEFT(a, b, -0.16), LEFT(c, d, -0.16)], blue[2], 6)
    herbs = "".join(
        bunch(random, *LEFT(u, TOP + 0.04, -0.14), i) for i, u in enumerate((U + 0.2, U + 0.6, END - 0.6, END - 0.2))
    )
    planter = box(LEFT, (U - 0.1, END + 0.1), (V - 0.22, V - 0.02), (-0.26, -0.02), blue)
    for i in range(7):
        x, y = LEFT(U + 0.02 + i * 0.3, V + 0.02, -0.16)
        planter += (
            ball(random, x, y, 25, 17, GREEN, 11)
            + blossom(random, x - 9, y - 8, 8, "#ffffff")
            + blossom(random, x + 9, y - 3, 7, "#ffd84a")
        )
    return (
        drawn
        + inked(casing, "#14224e", 2.4, 0.4)
        + inked(herbs, "#1c3a3c", 2, 0.35)
        + inked(planter, "#14224e", 2.2, 0.35)
    )


def bunch(random, x, y, i):
    """Herbs hung up to dry, heads down."""
    tones = (GREEN[1], GREEN[2], GREEN[3]) if i % 2 else (GREEN[1], GREEN[2], "#9a7cd8")
    leaves = "".join(
        path(leaf(x, y + 12, math.radians(90 + (k - 4) * 7), random.uniform(40, 60), 8), tones[k % 3]) for k in range(9)
    )
    return (
        path(f"M{x:.1f} {y - 8:.1f}v20", "none", "#7a4420", 3)
        + leaves
        + path(f"M{x - 5:.1f} {y + 18:.1f}h10", "none", "#f4e2b8", 5)
    )


def broken():
    """One pane is out, boards hold the rest, and the ivy has moved in."""
    random = Random(8)
    old = ("#5f5868", "#a39c9c", "#cfc8bc")
    drawn = outside(opening(), 0.62)
    for i in range(3):
        for j in range(2):
            u, v, width, height = U + i * WIDTH / 3, V + j * HEIGHT / 2, WIDTH / 3, HEIGHT / 2
            if (i, j) == (1, 1):
                edge = [
                    (
                        u + width / 2 + math.cos(k / 11 * math.tau) * width * random.uniform(0.22, 0.48),
                        v + height / 2 + math.sin(k / 11 * math.tau) * height * random.uniform(0.2, 0.44),
                    )
                    for k in range(11)
                ]
                drawn += polygon([LEFT(*point) for point in edge], "#eefaff", "#ffffff", 2.5)
                drawn += "".join(
                    polyline(
                        [
                            LEFT(*point),
                            LEFT(
                                u + width / 2 + (point[0] - u - width / 2) * 1.6,
                                v + height / 2 + (point[1] - v - height / 2) * 1.6,
                            ),
                        ],
                        "#ffffff",
                        1.8,
                        opacity=0.8,
                    )
                    for point in edge[::2]
                )
            else:
                drawn += path(opening(rounded(u, v, width, height)), "#8a8474", opacity=0.3)
                drawn += path(
                    opening(
                        f"M{u} {v}L{u + width} {v}L{u + width} {v + 0.14}Q{u + width / 2} {v + 0.02} {u} "
                        f"{v + 0.17}Z"
                    ),
                    "#6f6670",
                    opacity=0.45,
                )
    boards = ""
    for u0, v0, u1, v1 in ((U - 0.08, V + 0.16, U + 0.94, V + 0.4), (U - 0.06, V + 0.62, U + 0.86, V + 0.3)):
        boards += path(
            flat(LEFT.front(-0.08), f"M{u0} {v0}L{u1} {v1}L{u1} {v1 + 0.12}L{u0} {v0 + 0.12}Z"),
            down("#b98a62", "#8a6048"),
        )
        boards += path(
            flat(LEFT.front(-0.08), f"M{u0 + 0.08} {v0 + 0.08}L{u1 - 0.2} {v1 + 0.08}"),
            "none",
            "#e0b88c",
            1.8,
            opacity=0.6,
        )
        boards += "".join(
            ellipse(*LEFT(u, v + 0.06, -0.08), 3, 3, "#2f2230") for u, v in ((u0 + 0.05, v0), (u1 - 0.05, v1))
        )
    return (
        drawn
        + inked(sashes(old) + frame(old) + boards, "#332a44", 2.2, 0.25)
        + inked(ivy(random), "#20382f", 1.8, 0.25)
    )


def ivy(random):
    tones, drawn = ("#3a5a48", "#54784e", "#74945a", "#9cb070"), ""
    for u, length in ((END + 0.04, 150), (END - 0.16, 96), (END - 0.34, 60), (END + 0.16, 110), (END - 0.52, 34)):
        x, y = LEFT(u, TOP + 0.16, -0.1)
        points = [(x + math.sin(i * 0.6 + u * 7) * i * 0.9, y + i * 9) for i in range(int(length / 9))]
        drawn += polyline(points, tones[0], 3)
        for i, (px, py) in enumerate(points):
            drawn += path(
                leaf(
                    px,
                    py,
                    math.radians((25 if i % 2 else 155) + random.uniform(-20, 20)),
                    22 * (1.1 - 0.5 * i / len(points)),
                    13,
                ),
                tones[1 + random.randrange(3)],
            )
    return drawn
