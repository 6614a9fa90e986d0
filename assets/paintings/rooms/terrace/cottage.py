"""The house behind the terrace, as it was found and as it can be again."""

from random import Random

from kit.colour import TEAL, WHITE, WOOD, lit
from kit.solids import SHADOW_COLOUR, box
from kit.svg import down, ellipse, gradient, polygon, polyline
from rooms.terrace.old import OLD_STONE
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
    bricks,
    chimney,
    gable,
    plaster,
    plinth,
    tiled,
    under_leaves,
    window,
)

COTTAGE = Style(
    ("#e2ab7c", "#fbe3b6", "#fff7dd"),
    WHITE,
    TEAL,
    WOOD,
    ("#a63f4a", "#de6f55", "#ffab7c"),
    flowers=("#ff5aa8", "#ff8cc4", "#fff3f6"),
)
OLD = Style(
    ("#948677", "#c9bda6", "#e3dac4"),
    ("#7d7470", "#b5aa9c", "#d5ccbc"),
    ("#54686c", "#84988f", "#aebbaa"),
    ("#4f4240", "#7c6a5c", "#a39079"),
    ("#5e4650", "#94706a", "#b99a86"),
    OLD_STONE,
    worn=True,
)


def cottage_in(style):
    main = lambda u, t: HOUSE(u, EAVES - 0.1 + (RIDGE - EAVES) * t, -0.55 + 3.5 * t)
    body = plaster(HOUSE, [(0, 0), (WALL_END, 0), (WALL_END, EAVES + 0.3), (0, EAVES + 0.3)], style, 1)
    if style.worn:
        body += (
            bricks(HOUSE, 0.85, 0.62, 4, 6, style, 1)
            + bricks(HOUSE, 5.55, 1.5, 3, 8, style, 2)
            + bricks(HOUSE, 2.9, 2.0, 2, 4, style, 3)
        )
        for u, v, steps in (
            (3.1, 2.8, ((-0.1, -0.4), (0.12, -0.7), (-0.02, -1.1))),
            (5.5, 2.8, ((0.14, -0.3), (0, -0.55), (0.2, -0.95))),
        ):
            body += polyline([HOUSE(u, v)] + [HOUSE(u + a, v + b) for a, b in steps], "#6b5e5c", 3)
    else:
        body += bricks(HOUSE, 0.75, 0.72, 2, 3, style, 1) + bricks(HOUSE, 5.6, 1.95, 2, 3, style, 2)
    body += plinth(HOUSE, 0, WALL_END, style, 2)
    body += box(HOUSE, (-0.14, 0.12), (0.46, EAVES + 0.2), (-0.1, 0.1), style.beam)
    body += window(HOUSE, 1.75, 1.25, 1.15, 1.15, style, broken=style.worn)
    if style.worn:
        for a, b in (((1.05, 1.5), (2.45, 1.72)), ((1.02, 2.2), (2.42, 1.95))):
            body += beam(HOUSE, a, b, 0.17, ("#5e4c44", "#a08a70", "#c9b592"), w=-0.16)
    body += polygon(
        [HOUSE(0, EAVES + 0.1), HOUSE(WALL_END, EAVES + 0.1), HOUSE(WALL_END, 2.25), HOUSE(0.2, 2.3), HOUSE(0, 2.45)],
        SHADOW_COLOUR,
        opacity=0.34,
    )
    body += polygon(
        [HOUSE(5.5, 0), HOUSE(WALL_END, 0), HOUSE(WALL_END, 2.9), HOUSE(5.9, 2.9)], SHADOW_COLOUR, opacity=0.12
    )

    roof = polygon(
        [main(-0.55, -0.02), main(8, -0.02), HOUSE(8, EAVES - 0.28, -0.5), HOUSE(-0.55, EAVES - 0.28, -0.5)],
        style.beam[0],
    )
    roof += tiled(main, -0.55, 8.7, 10, 0.46, style.roof, 3, style.worn)
    if style.worn:
        roof += holes(main)
    roof += polygon(
        [main(-0.55, 0), main(8.7, 0), main(8.7, 1), main(-0.55, 1)],
        gradient(((0, "#fff0a8", 0.34), (0.4, "#fff0a8", 0), (0.5, "#4a2070", 0), (1, "#4a2070", 0.34)), end=(1, 0.25)),
    )
    edge = [main(-0.57, 0), main(-0.57, 1)]
    roof += (
        polyline(edge, lit(style.beam[0], -0.2), 15)
        + polyline(edge, style.beam[1], 11)
        + polyline([(x - 3, y) for x, y in edge], style.beam[2], 3)
    )
    for i in range(14):
        x, y = main(-0.45 + i * 0.6, 1)
        roof += ellipse(x, y, 31, 13, lit(style.roof[0], -0.15)) + ellipse(
            x - 1, y - 2, 29, 11, down(style.roof[2], style.roof[1])
        )
    return body + roof + chimney(style) + dormer(style) + gable(style) + wing_roof(style) + barge_boards(style)


def barge_boards(style, over=0.34):
    """The edge of the gable's roof."""
    line = [
        WING(-HALF_WING - over, WING_EAVES - 0.4, -0.4),
        WING(0, WING_TOP + 0.1, -0.4),
        WING(HALF_WING + over, WING_EAVES - 0.4, -0.4),
    ]
    drawn = polyline(line, lit(style.roof[0], -0.35), 38) + polyline([(x, y - 5) for x, y in line], style.roof[1], 27)
    drawn += polyline([(x, y - 13) for x, y in line], style.roof[2], 6, opacity=0.85)
    return (
        drawn
        + polyline([(x, y + 12) for x, y in line], lit(style.frame[0], -0.2), 13)
        + polyline([(x, y + 11) for x, y in line], style.frame[2], 8.5)
    )


def wing_roof(style):
    """What one sees of the gable's roof: its left slope."""

    def plane(u, t):
        low, high = WING(-HALF_WING - 0.34, WING_EAVES - 0.4, -0.4 + u), WING(0, WING_TOP + 0.1, -0.4 + u * 1.9)
        return low[0] + (high[0] - low[0]) * t, low[1] + (high[1] - low[1]) * t

    return tiled(plane, 0, 2.3, 10, 0.95, style.roof, 6, style.worn)


def holes(plane):
    """Missing tiles, in three places that tell of one storm."""
    drawn = ""
    for u, t, width in ((1.1, 0.62, 0.9), (1.35, 0.5, 0.5), (4.6, 0.3, 1.1), (4.9, 0.4, 0.6), (3.3, 0.8, 0.5)):
        corners = [plane(u, t), plane(u + width, t), plane(u + width - 0.08, t + 0.085), plane(u + 0.06, t + 0.085)]
        drawn += polygon(corners, down("#241a2c", "#4a3438"), "#2c1e2a", 2.5)
        drawn += polyline([plane(u + 0.03, t + 0.045), plane(u + width - 0.03, t + 0.045)], "#7a6250", 5)
    random = Random(4)
    for u, t in ((0.4, 0.06), (2.7, 0.1), (6.3, 0.7)):
        for _ in range(6):
            x, y = plane(u + random.uniform(-0.3, 0.5), t + random.uniform(0, 0.06))
            drawn += ellipse(
                x, y, random.uniform(9, 22), random.uniform(5, 9), random.choice(("#6f7f48", "#8a9a50", "#5d6f46"))
            )
    return drawn


def dormer(style):
    front = HOUSE.at(2.75, 0.5)
    drawn = polygon(
        [front(-0.9, 3.15, 0.1), front(1.7, 3.35, 0.3), front(1.3, 4.25, 1.2), front(0, 4.6, 1.2)],
        SHADOW_COLOUR,
        opacity=0.3,
        blur=2,
    )
    drawn += plaster(front, [(-0.64, 3.1), (0.64, 3.1), (0.64, 3.95), (0, 4.55), (-0.64, 3.95)], style, 9)
    drawn += window(front, 0, 3.35, 0.6, 0.58, style, shutters=False, box_of_flowers=False)
    for side in (1, -1):
        drawn += polygon(
            [front(side * 0.86, 3.72, -0.2), front(0, 4.7, -0.2), front(0, 4.7, 1.5), front(side * 0.86, 3.72, 0.75)],
            down(style.roof[2] if side < 0 else style.roof[1], style.roof[1] if side < 0 else style.roof[0]),
            lit(style.roof[0], -0.2),
            2,
        )
    rim = [front(-0.88, 3.68, -0.2), front(0, 4.66, -0.2), front(0.88, 3.68, -0.2)]
    return drawn + polyline(rim, lit(style.frame[0], -0.25), 14) + polyline(rim, style.frame[2], 9.5)


def neglected():
    return under_leaves(cottage_in(OLD), "#41323c", 0.3)


def cottage():
    return under_leaves(cottage_in(COTTAGE), "#4a2333")
