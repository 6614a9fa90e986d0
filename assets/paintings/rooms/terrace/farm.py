"""The house under a thick roof of straw."""

from random import Random

from kit.colour import DARK_WOOD, RED, lit, mix
from kit.curves import curve
from kit.solids import SHADOW_COLOUR
from kit.svg import clipped, down, gradient, path, polygon, polyline
from rooms.terrace.places import HOUSE, WING
from rooms.terrace.walls import (
    EAVES,
    HALF_WING,
    RIDGE,
    WALL_END,
    WING_EAVES,
    WING_TOP,
    Style,
    beam,
    chimney,
    gable,
    plaster,
    plinth,
    under_leaves,
    window,
)

FARM = Style(
    ("#c3b6c8", "#f6efe6", "#ffffff"),
    DARK_WOOD,
    RED,
    DARK_WOOD,
    ("#9a6430", "#dba24a", "#ffe092"),
    flowers=("#ee4b45", "#ff8a6c", "#fff3f0"),
    curtain="#ffe9ec",
)
STRAW = ("#8a5424", "#d9a044", "#ffe08c")


def straw(random, outline, lines, ridge_side=0):
    """Thatch: a thick soft body, combed downwards. `lines` are the ends of its slope, from ridge to eaves."""
    shape = curve(outline)
    drawn = path(shape, lit(STRAW[0], -0.1), transform="translate(2 24)") + path(
        shape, mix(STRAW[1], STRAW[0], 0.45), transform="translate(1 15)"
    )
    body = path(shape, gradient((STRAW[2], STRAW[1], mix(STRAW[1], STRAW[0], 0.5)), end=(0.9, 0.6)))
    strokes = {}
    for _ in range(round(len(lines) * 16)):
        i = random.uniform(0, len(lines) - 1.001)
        (top, foot), (top2, foot2), t = lines[int(i)], lines[int(i) + 1], i % 1
        a = [top[k] + (top2[k] - top[k]) * t for k in (0, 1)]
        b = [foot[k] + (foot2[k] - foot[k]) * t for k in (0, 1)]
        start, length = random.uniform(0, 0.9), random.uniform(0.08, 0.2)
        colour = random.choice((STRAW[0], STRAW[2], STRAW[2], mix(STRAW[1], STRAW[0], 0.5)))
        strokes[colour] = strokes.get(colour, "") + "M{:.1f} {:.1f}L{:.1f} {:.1f}".format(
            *(a[k] + (b[k] - a[k]) * s for s in (start, start + length) for k in (0, 1))
        )
    body += "".join(path(data, "none", colour, 2.6, opacity=0.55) for colour, data in strokes.items())
    return drawn + clipped(body, shape)


def thatch_ridge(points):
    """The sewn cover of the ridge, with its row of points."""
    low = [(x, y + 40) for x, y in points]
    zigzag = []
    for (ax, ay), (bx, by) in zip(low, low[1:]):
        zigzag += [(ax, ay - 12), ((ax + bx) / 2, (ay + by) / 2 + 8)]
    shape = [(x, y - 9) for x, y in points] + [low[-1]] + zigzag[::-1]
    return (
        polygon([(x + 1, y + 6) for x, y in shape], lit(STRAW[0], -0.1), opacity=0.7)
        + polygon(shape, down(STRAW[2], mix(STRAW[1], STRAW[2], 0.4)), STRAW[0], 1.6)
        + polyline([(x, y + 13) for x, y in points], STRAW[0], 2.6, stroke_dasharray="9 6")
    )


def farm():
    """White walls between dark timbers, under a thick roof of straw."""
    random = Random(31)
    style = FARM
    slope = lambda u, t: HOUSE(u, EAVES - 0.12 + (RIDGE - EAVES) * t, -0.55 + 3.5 * t)
    body = plaster(HOUSE, [(0, 0), (WALL_END, 0), (WALL_END, EAVES + 0.3), (0, EAVES + 0.3)], style, 1)
    for a, b in (
        ((0.08, 0.4), (0.08, 2.9)),
        ((0.85, 0.48), (0.85, 2.9)),
        ((2.7, 0.48), (2.7, 2.9)),
        ((5.25, 0.48), (5.25, 2.9)),
        ((6.3, 0.48), (6.3, 2.9)),
        ((0, 0.98), (2.7, 0.98)),
        ((5.25, 1.6), (6.4, 1.6)),
        ((5.3, 0.5), (6.25, 1.55)),
        ((0, 0.52), (2.95, 0.52)),
        ((4.95, 0.52), (WALL_END, 0.52)),
    ):
        body += beam(HOUSE, a, b, 0.15, style.beam)
    body += plinth(HOUSE, 0, WALL_END, style, 2) + window(HOUSE, 1.75, 1.25, 1.15, 1.15, style)
    body += polygon(
        [HOUSE(0, EAVES + 0.2), HOUSE(WALL_END, EAVES + 0.2), HOUSE(WALL_END, 2.1), HOUSE(0.2, 2.15), HOUSE(0, 2.3)],
        SHADOW_COLOUR,
        opacity=0.32,
    )

    outline = [
        (*slope(-0.75, 0.04), 1),
        slope(1.5, -0.01),
        slope(4.5, -0.01),
        (*slope(8.5, 0), 1),
        (*slope(8.5, 1.02), 1),
        slope(6, 1.04),
        slope(3, 1.03),
        slope(0.1, 1.04),
        slope(-0.5, 0.86),
        slope(-0.72, 0.4),
    ]
    roof = straw(random, outline, [(slope(u, 1), slope(u, 0)) for u in (-0.6 + i * 0.55 for i in range(17))])
    roof += path(
        curve(outline),
        gradient(
            ((0, "#fff3b0", 0.25), (0.45, "#fff3b0", 0), (0.55, "#4a2070", 0), (1, "#4a2070", 0.34)), end=(1, 0.25)
        ),
    )
    roof += thatch_ridge([slope(u, 1.03) for u in (0.05 + i * 0.55 for i in range(15))])

    # An eye under a lid of straw.
    front = HOUSE.at(2.75, 0.35)
    lid = [(-1.35, 3.02), (-0.9, 3.42), (-0.5, 4.12), (0, 4.32), (0.5, 4.12), (0.9, 3.42), (1.35, 3.02)]
    eye = path(curve([front(u, v, 0) for u, v in lid] + [front(0, 3.0)]), lit(STRAW[0], -0.3))
    eye += path(
        curve([(*front(-0.62, 3.12), 1), front(-0.5, 3.8), front(0, 3.98), front(0.5, 3.8), (*front(0.62, 3.12), 1)]),
        down(style.wall[2], style.wall[1]),
    )
    eye += window(front, 0, 3.25, 0.62, 0.52, style, shutters=False, box_of_flowers=False)
    line = [front(u, v, -0.25) for u, v in lid]
    eye += path(curve(line, closed=False), "none", lit(STRAW[0], -0.1), 42) + path(
        curve([(x, y - 5) for x, y in line], closed=False), "none", mix(STRAW[1], STRAW[0], 0.2), 32
    )
    eye += path(curve([(x - 1, y - 12) for x, y in line], closed=False), "none", STRAW[2], 13)

    apex, left, right = (
        WING(0, WING_TOP + 0.12, -0.5),
        WING(-HALF_WING - 0.42, WING_EAVES - 0.5, -0.5),
        WING(HALF_WING + 0.42, WING_EAVES - 0.5, -0.5),
    )
    inner = [
        (*left, 1),
        ((left[0] + apex[0]) / 2 - 10, (left[1] + apex[1]) / 2 - 12),
        (*apex, 1),
        (*WING(0, WING_TOP + 0.12, 3.6), 1),
        (*WING(-HALF_WING - 0.42, WING_EAVES - 0.4, 1.5), 1),
    ]
    side = straw(
        random,
        inner,
        [
            (WING(0, WING_TOP, w * 1.9 - 0.4), WING(-HALF_WING - 0.4, WING_EAVES - 0.4, w - 0.4))
            for w in (0, 0.5, 1, 1.5, 2)
        ],
    )
    edge = curve(
        [
            (*left, 1),
            ((left[0] + apex[0]) / 2 - 8, (left[1] + apex[1]) / 2 - 14),
            apex,
            ((right[0] + apex[0]) / 2 + 8, (right[1] + apex[1]) / 2 - 14),
            (*right, 1),
        ],
        closed=False,
    )
    rim = path(edge, "none", lit(STRAW[0], -0.1), 58) + path(
        edge, "none", mix(STRAW[1], STRAW[0], 0.25), 46, transform="translate(0 -5)"
    )
    rim += path(edge, "none", STRAW[2], 20, transform="translate(-2 -15)") + path(
        edge, "none", STRAW[0], 2.4, transform="translate(0 4)", stroke_dasharray="9 7"
    )
    under = path(edge + "z", lit(STRAW[0], -0.35))
    return under_leaves(body + roof + chimney(style) + eye + side + under + gable(style) + rim, "#4a2418")
