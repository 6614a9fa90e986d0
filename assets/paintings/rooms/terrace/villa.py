"""The house as a villa in the south."""

from dataclasses import replace
from random import Random

from kit.colour import BLUE, CREAM, GREEN, TERRACOTTA, WOOD, tinted
from kit.plants import ball, blossom
from kit.solids import SHADOW_COLOUR, box, turned
from kit.svg import down, ellipse, path, polygon, polyline
from rooms.terrace.places import HOUSE, WING
from rooms.terrace.walls import WALL_END, Style, plaster, plinth, tiled, under_leaves, window

VILLA = Style(
    ("#d9776a", "#ffb08c", "#ffdcb4"),
    CREAM,
    BLUE,
    CREAM,
    TERRACOTTA,
    flowers=("#8f5ce0", "#c59af8", "#fff3ff"),
    curtain="#fff4d8",
)


def balustrade(frame, start, end, v, w, material):
    drawn, count = "", round((end - start) / 0.27)
    for i in range(count):
        u = start + (i + 0.5) * (end - start) / count
        drawn += turned(
            frame, u, w, [(0.06, v), (0.035, v + 0.1), (0.075, v + 0.22), (0.035, v + 0.38), (0.06, v + 0.44)], material
        )
    return drawn + box(frame, (start, end), (v + 0.43, v + 0.53), (w - 0.08, w + 0.08), material)


def villa():
    """Warm stucco, a terrace on the roof, and a tower for the view."""
    random = Random(6)
    style = VILLA
    top = 3.2
    body = plaster(HOUSE, [(0, 0), (WALL_END, 0), (WALL_END, top), (0, top)], style, 1) + plinth(
        HOUSE, 0, WALL_END, style, 2
    )
    body += window(HOUSE, 1.7, 1.2, 1.05, 1.45, style, arched=True)
    body += polygon(
        [HOUSE(5.3, 0), HOUSE(WALL_END, 0), HOUSE(WALL_END, top), HOUSE(5.75, top)], SHADOW_COLOUR, opacity=0.16
    )
    body += polygon(
        [HOUSE(0, top), HOUSE(WALL_END, top), HOUSE(WALL_END, top - 0.2), HOUSE(0, top - 0.16)],
        SHADOW_COLOUR,
        opacity=0.3,
    )
    green = ""
    for u, kind in ((0.75, 0), (2.6, 1), (4.6, 0)):  # what grows on the roof
        pot = HOUSE.at(u, 0.7)
        green += turned(pot, 0, 0, [(0.2, top + 0.1), (0.28, top + 0.55), (0.31, top + 0.6)], TERRACOTTA, "#4a2c24")
        x, y = pot(0, top + 1.1)
        if kind:
            green += ball(random, x, y + 4, 64, 44, GREEN, 15) + "".join(
                blossom(
                    random, x + random.uniform(-54, 54), y + random.uniform(-34, 34), 12, random.choice(style.flowers)
                )
                for _ in range(16)
            )
        else:
            green += path(f"M{x - 4:.0f} {y + 50:.0f}h8v-60h-8z", WOOD[0]) + ball(random, x, y - 30, 42, 42, GREEN, 13)
            green += "".join(
                ellipse(x + random.uniform(-30, 30), y - 30 + random.uniform(-28, 28), 7, 8, "#ffc638", "#d9801c", 2)
                for _ in range(8)
            )
    cornice = box(HOUSE, (-0.2, WALL_END + 0.3), (top, top + 0.16), (-0.28, 0.2), CREAM)
    body = green + body + cornice + balustrade(HOUSE, -0.1, WALL_END + 0.2, top + 0.16, -0.12, CREAM)

    half, height = 1.62, 4.5
    side = [WING(-half, 0, 0), WING(-half, 0, 1.7), WING(-half, height, 3), WING(-half, height, 0)]
    tower = polygon(side, down(style.wall[2], style.wall[1]))
    tower += plaster(
        WING,
        [(-half, 0), (half, 0), (half, height), (-half, height)],
        replace(style, wall=tinted(style.wall, "#c4709a", 0.14)),
        4,
    )
    tower += plinth(WING, -half, half, style, 5) + window(WING, 0, 1.15, 1.2, 1.55, style, arched=True)
    for i, u in enumerate((-0.75, 0, 0.75)):
        tower += window(WING, u, 3.45, 0.46, 0.78, style, arched=True, shutters=False, box_of_flowers=False)
    tower += box(WING, (-half - 0.05, half + 0.05), (3.12, 3.24), (-0.1, 0), CREAM)
    tower += polygon(
        [WING(-half, height), WING(half, height), WING(half, height - 0.22), WING(-half, height - 0.22)],
        SHADOW_COLOUR,
        opacity=0.34,
    )
    eaves, peak, back = height - 0.08, 5.5, 2.6
    left_slope = lambda u, t: (lambda a, b: (a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t))(
        WING(-half - 0.4, eaves, -0.4 + u), WING(0, peak, 1.2)
    )
    front_slope = lambda u, t: (lambda a, b: (a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t))(
        WING(u, eaves, -0.4), WING(0, peak, 1.2)
    )
    roof = tiled(left_slope, 0, back, 6, 0.45, style.roof, 8) + tiled(
        front_slope, -half - 0.4, half + 0.4, 6, 0.42, style.roof, 9
    )
    rim = [WING(-half - 0.42, eaves - 0.06, -0.42), WING(half + 0.42, eaves - 0.06, -0.42)]
    roof += polyline(rim, CREAM[0], 14) + polyline(rim, CREAM[2], 9)
    return under_leaves(body + tower + roof, "#54243c")
