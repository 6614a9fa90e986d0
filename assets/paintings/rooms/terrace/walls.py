"""What the houses are made of. The front wall and the gable that stands forward are the same for all of them."""

from dataclasses import dataclass, replace
from random import Random

from kit.colour import GREEN, STONE, lit, mix, tinted, tone
from kit.curves import curve
from kit.plants import ball, blossom, dapples
from kit.solids import SHADOW_COLOUR, box, turned
from kit.space import flat, rounded
from kit.svg import across, clipped, down, gradient, inked, loop, numbers, path, polygon, polyline
from rooms.terrace.places import HOUSE, WING

WALL_END, EAVES, RIDGE = 6.4, 2.8, 5.35  # how far the front goes to the right, and heights
HALF_WING, WING_EAVES, WING_TOP = 1.72, 2.95, 5.0


@dataclass
class Style:
    wall: tuple  # from dark to light
    frame: tuple
    shutter: tuple
    beam: tuple
    roof: tuple
    stone: tuple = STONE
    flowers: tuple = ()
    curtain: str = "#ffffff"
    worn: bool = False


def window(frame, u, v, width, height, style, arched=False, shutters=True, box_of_flowers=True, broken=False):
    """In the wall of a frame; u is its middle, v its sill."""
    left, right, top = u - width / 2, u + width / 2, v + height
    wall = frame.front(-0.06)
    drawn = ""

    def pane(grow):
        a, b = left - grow, right + grow
        if not arched:
            return flat(wall, rounded(a, v - grow, b - a, height + 2 * grow, 0.02))
        spring = top - width / 2
        return flat(
            wall, f"M{a} {v - grow}L{b} {v - grow}L{b} {spring}C{b} {top + grow} {a} {top + grow} {a} {spring}Z"
        )

    if shutters:
        for side in (-1, 1):
            if style.worn and side > 0:
                continue
            a = u + side * (width / 2 + 0.13)
            a, b = sorted((a, a + side * width * 0.48))
            drawn += polygon(
                [frame(*p) for p in ((a + 0.1, v - 0.1), (b + 0.13, v - 0.1), (b + 0.13, top), (a + 0.1, top))],
                SHADOW_COLOUR,
                opacity=0.25,
            )
            drawn += box(frame, (a, b), (v - 0.04, top + 0.04), (-0.12, -0.05), style.shutter)
            for i in range(7):
                y = v + 0.1 + i * (height - 0.16) / 6.5
                drawn += polyline(
                    [frame(a + 0.07, y, -0.12), frame(b - 0.07, y, -0.12)], lit(style.shutter[0], -0.05), 2.6
                )
                drawn += polyline(
                    [frame(a + 0.07, y + 0.03, -0.12), frame(b - 0.07, y + 0.03, -0.12)],
                    style.shutter[2],
                    1.4,
                    opacity=0.6,
                )
    drawn += path(pane(0.11), down(style.frame[2], style.frame[1]), lit(style.frame[0], -0.35), 1.8)
    glass = ("#414d62", "#66747f", "#8f988f") if style.worn else ("#254f8c", "#3f8ac0", "#a5e4e2")
    inside = path(pane(0), gradient(glass, end=(0.5, 1)))
    if broken:
        hole = ((0.1, 0.12), (0.3, 0.05), (0.42, 0.2), (0.36, 0.45), (0.2, 0.3), (0.14, 0.5))
        inside += polygon([wall(u + a * width, v + b * height) for a, b in hole], "#20202f", "#c8d4d8", 1.6)
    elif not style.worn:
        for side in (-1, 1):  # curtains, tied back
            fall = [(0.52, 0), (0.4, 0), (0.41, 0.34), (0.33, 0.6), (0.12, 1.02), (0.52, 1.02)]
            inside += path(
                curve(
                    [
                        (*wall(u + side * a * width, v + b * height), 1)
                        if i in (0, 1, 4, 5)
                        else wall(u + side * a * width, v + b * height)
                        for i, (a, b) in enumerate(fall)
                    ]
                ),
                down(style.curtain, lit(style.curtain, -0.14)),
                lit(style.curtain, -0.3),
                1.5,
            )
        glint = ((-0.3, 0.2), (-0.14, 0.2), (0.2, 0.95), (0.04, 0.95))
        inside += polygon([wall(u + a * width, v + b * height) for a, b in glint], "#ffffff", opacity=0.35)
    inside += polygon(
        [wall(left, top), wall(right, top), wall(right, top - 0.12), wall(left, top - 0.12)],
        SHADOW_COLOUR,
        opacity=0.35,
    )
    drawn += clipped(inside, pane(0))
    bars = [((u, v), (u, top)), ((left, v + height * 0.55), (right, v + height * 0.55))]
    for a, b in bars:
        drawn += polyline([wall(*a), wall(*b)], lit(style.frame[0], -0.1), 8) + polyline(
            [wall(*a), wall(*b)], style.frame[2], 5.5
        )
    drawn += box(frame, (left - 0.18, right + 0.18), (v - 0.16, v - 0.07), (-0.2, -0.02), style.frame)
    if box_of_flowers and style.flowers:
        drawn += flower_box(frame, left, right, v, style)
    return drawn


def flower_box(frame, left, right, v, style):
    random = Random(round(left * 100))
    drawn = polygon(
        [frame(left, v - 0.75), frame(right + 0.42, v - 0.75), frame(right + 0.3, v - 0.2), frame(left, v - 0.2)],
        SHADOW_COLOUR,
        opacity=0.22,
    )
    drawn += box(frame, (left - 0.14, right + 0.14), (v - 0.42, v - 0.13), (-0.36, -0.04), style.beam)
    count = round((right - left) * 9)
    for i in range(count):
        x, y = frame(
            left - 0.08 + i * (right - left + 0.16) / (count - 1), v - 0.05 + random.uniform(-0.03, 0.06), -0.2
        )
        drawn += ball(random, x, y, 17, 15, GREEN, 10)
    for i in range(count * 2):
        x, y = frame(
            left - 0.13 + i * (right - left + 0.26) / (count * 2 - 1), v - 0.1 + random.uniform(-0.12, 0.19), -0.3
        )
        drawn += blossom(random, x, y, random.uniform(7, 10.5), random.choice(style.flowers))
    return drawn


def plaster(frame, outline, style, seed):
    """A calm wall: one soft change of light, a few strokes of the trowel."""
    points = [frame(*p) for p in outline]
    random = Random(seed)
    light = frame.light(0, 0, -1)
    drawn = polygon(
        points,
        gradient(
            (tone(style.wall, light + 0.32), tone(style.wall, light + 0.12), tone(style.wall, light - 0.12)),
            end=(0.35, 1),
        ),
    )
    left, right = min(p[0] for p in outline), max(p[0] for p in outline)
    strokes = ""
    for _ in range(int((right - left) * (5 if style.worn else 2.5))):
        u, v, size = random.uniform(left, right - 0.4), random.uniform(0.7, 2.6), random.uniform(0.15, 0.5)
        strokes += loop(
            [frame(u, v), frame(u + size, v + 0.03), frame(u + size * 0.9, v + 0.1), frame(u + 0.05, v + 0.08)]
        )
    return drawn + path(strokes, style.wall[2], style.wall[2], 4, opacity=0.4)


def bricks(frame, u, v, width, rows, style, seed):
    """Where plaster has come off."""
    random = Random(seed)
    colours = ("#d68a6c", "#c77a62", "#e09c78") if not style.worn else ("#96685c", "#a67664", "#845c56")
    drawn = ""
    for row in range(rows):
        count = max(1, width - abs(row - rows // 2) + random.choice((0, 1)))
        for i in range(count):
            a, b = u + (i - count / 2) * 0.28 + (0.14 if row % 2 else 0), v + row * 0.13
            corners = [frame(a, b), frame(a + 0.25, b), frame(a + 0.25, b + 0.1), frame(a, b + 0.1)]
            colour = random.choice(colours)
            drawn += polygon([(x + 1.5, y + 3) for x, y in corners], lit(colour, -0.5), opacity=0.6)
            drawn += polygon(corners, colour, mix(colour, "#ffffff", 0.15), 1.4)
    return drawn


def plinth(frame, start, end, style, seed):
    """Two rows of large stones at the foot of a wall."""
    random = Random(seed)
    drawn = ""
    for row in range(2):
        u = start - 0.2 * row
        while u < end:
            width = random.uniform(0.42, 0.75)
            a, b = max(u, start), min(u + width, end)
            if b - a > 0.08:
                colour = mix(tone(style.stone, random.uniform(0.38, 0.62)), style.wall[1], 0.25)
                shape = flat(frame.front(-0.07), rounded(a + 0.02, row * 0.24 + 0.015, b - a - 0.04, 0.21, 0.05))
                drawn += path(shape, down(lit(colour, 0.35), colour), lit(colour, -0.42), 2.4)
            u += width
    return drawn


def tiled(plane, start, end, rows, tile, material, seed, worn=False):
    """A roof of round tiles: plane(u, t) from the eaves, t = 0, to the ridge, t = 1. Few differ, or it flickers."""
    random = Random(seed)
    drawn = polygon([plane(start, 0), plane(end, 0), plane(end, 1), plane(start, 1)], lit(material[0], -0.2))
    for row in range(rows):
        low, high = row / rows, min(1, (row + 1.3) / rows)
        edge, u = [], start - (tile / 2 if row % 2 else 0)
        lines, others = "", {}
        while u < end:
            a, b = max(u, start), min(u + tile, end)
            if b - a > 0.02:
                (ax, ay), (bx, by) = plane(a, low), plane(b, low)
                drop = (ay - plane(a, high)[1]) * 0.3
                edge.append(
                    f"{numbers(ax, ay - drop)}"
                    f"C{numbers(ax + (bx - ax) * 0.04, ay + drop * 0.3)} "
                    f"{numbers(bx - (bx - ax) * 0.04, by + drop * 0.3, bx, by - drop)}"
                )
                if random.random() < (0.4 if worn else 0.22):
                    shape = f"M{edge[-1]}L{numbers(*plane(b, high))}L{numbers(*plane(a, high))}z"
                    colour = random.choice((mix(material[1], material[0], 0.3), mix(material[1], material[2], 0.35)))
                    others[colour] = others.get(colour, "") + shape
                lines += f"M{numbers(bx, by - drop)}L{numbers(*plane(b, (low + high) / 2))}"
            u += tile
        row_shape = "M" + "L".join(edge) + f"L{numbers(*plane(end, high))}L{numbers(*plane(start, high))}z"
        drawn += path(row_shape, lit(material[0], -0.25), transform="translate(1.5 5)", opacity=0.75)
        drawn += path(
            row_shape, across(mix(material[1], material[2], 0.4), material[1], mix(material[1], material[0], 0.45))
        )
        drawn += "".join(path(shape, colour, opacity=0.65) for colour, shape in others.items())
        drawn += path(lines, "none", material[0], 1.6, opacity=0.5)
    return drawn


def beam(frame, a, b, width, material, w=-0.07):
    """A timber in the wall, from (u, v) to (u, v)."""
    ends = [frame(*a, w), frame(*b, w)]
    scale = frame.scale()
    return (
        polyline([(x + 3, y + 4) for x, y in ends], SHADOW_COLOUR, width * scale, opacity=0.25, stroke_linecap="butt")
        + polyline(ends, lit(material[0], -0.2), width * scale + 3, stroke_linecap="butt")
        + polyline(ends, mix(material[1], material[0], 0.15), width * scale, stroke_linecap="butt")
        + polyline([(x - 1, y - width * scale * 0.28) for x, y in ends], material[2], 2, opacity=0.6)
    )


def gable(style):
    """The wing's front, with its timbers and the large window."""
    outline = [(-HALF_WING, 0), (HALF_WING, 0), (HALF_WING, WING_EAVES), (0, WING_TOP), (-HALF_WING, WING_EAVES)]
    side = [
        WING(-HALF_WING, 0, 0),
        WING(-HALF_WING, 0, 1.7),
        WING(-HALF_WING, WING_EAVES, 1.7),
        WING(-HALF_WING, WING_EAVES, 0),
    ]
    drawn = polygon(side, down(style.wall[2], style.wall[1]))
    drawn += plaster(WING, outline, replace(style, wall=tinted(style.wall, "#c48aa8", 0.12)), 4)
    if style.worn:
        drawn += bricks(WING, -1.1, 0.62, 3, 5, style, 8)
    drawn += plinth(WING, -HALF_WING, HALF_WING, style, 5)
    for a, b in (
        ((0, 3.05), (0, 4.75)),
        ((-0.95, 3.05), (0, 4.0)),
        ((0.95, 3.05), (0, 4.0)),
        ((-HALF_WING, 3.0), (HALF_WING, 3.0)),
    ):
        drawn += beam(WING, a, b, 0.17, style.beam)
    drawn += window(WING, 0, 1.25, 1.3, 1.3, style, broken=style.worn)
    shade = [
        (-HALF_WING, WING_EAVES),
        (0, WING_TOP),
        (HALF_WING, WING_EAVES),
        (HALF_WING, WING_EAVES - 0.28),
        (0, WING_TOP - 0.42),
        (-HALF_WING, WING_EAVES - 0.28),
    ]
    return drawn + polygon([WING(*p) for p in shade], SHADOW_COLOUR, opacity=0.32)


def chimney(style):
    stack = HOUSE.at(5.35, 1.35)
    brick = ("#8f4a4c", "#d98a6c", "#f8ba94") if not style.worn else ("#66504f", "#94807a", "#b5a29a")
    drawn = polygon(
        [
            stack(-0.4, 4.05, -0.3),
            stack(0.45, 4.05, -0.3),
            stack(1.75, 4.6, 0.6),
            stack(1.4, 5.1, 1.3),
            stack(0.8, 4.95, 1.1),
        ],
        SHADOW_COLOUR,
        opacity=0.34,
    )
    drawn += box(stack, (-0.42, 0.42), (3.9, 5.3), (-0.32, 0.32), brick, groove=lit(brick[0], -0.2))
    drawn += polygon(
        [stack(0.12, 3.9, -0.33), stack(0.42, 3.9, -0.33), stack(0.42, 5.25, -0.33), stack(0.12, 5.25, -0.33)],
        SHADOW_COLOUR,
        opacity=0.16,
    )
    drawn += polygon(
        [stack(-0.42, 5.25, -0.33), stack(0.42, 5.25, -0.33), stack(0.42, 5.1, -0.33), stack(-0.42, 5.1, -0.33)],
        SHADOW_COLOUR,
        opacity=0.35,
    )
    drawn += bricks(stack.at(0, -0.33), 0.05, 4.2, 2, 3, style, 5) + bricks(
        stack.at(0, -0.33), -0.1, 4.85, 2, 2, style, 6
    )
    return (
        drawn
        + box(stack, (-0.54, 0.54), (5.25, 5.42), (-0.44, 0.44), style.stone)
        + turned(stack, 0, 0, [(0.17, 5.42), (0.13, 5.66), (0.18, 5.72)], brick, "#3a2030")
    )


def under_leaves(body, ink, rim=0.35):
    """A tree that we don't see throws its shade on the gable, so that the middle of the terrace stays the brightest."""
    random = Random(4)
    x, y = WING(0.75, 2.9)
    leaves = dapples(random, x, y - 20, 230, 190, 62, 30, 0.8) + dapples(random, x + 60, y + 170, 130, 70, 20, 24, 0.8)
    return inked(body, ink, 2.8, rim) + clipped(
        path(leaves, "#4b2a80", opacity=0.2, blur=1),
        loop(
            [
                WING(*p)
                for p in (
                    (-HALF_WING, 0),
                    (HALF_WING, 0),
                    (HALF_WING, WING_EAVES),
                    (0, WING_TOP - 0.2),
                    (-HALF_WING, WING_EAVES),
                )
            ]
        ),
    )
