"""The house behind the terrace: an old cottage, which can become new, thatched, or a villa with a tower."""
from dataclasses import dataclass, replace
from random import Random

from kit.colour import BLUE, CREAM, DARK_WOOD, GREEN, IRON, ORANGE, PINK, PURPLE, RED, STONE, TEAL, TERRACOTTA, WHITE, WOOD, \
    YELLOW, lit, mix, tinted, tone
from kit.curves import curve
from kit.plants import ball, blossom, dapples
from kit.solids import SHADOW_COLOUR, box, turned
from kit.space import flat, oval, rounded
from kit.svg import across, clipped, down, ellipse, gradient, inked, loop, numbers, path, polygon, polyline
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


COTTAGE = Style(("#e2ab7c", "#fbe3b6", "#fff7dd"), WHITE, TEAL, WOOD, ("#a63f4a", "#de6f55", "#ffab7c"),
                flowers=("#ff5aa8", "#ff8cc4", "#fff3f6"))
OLD = Style(("#948677", "#c9bda6", "#e3dac4"), ("#7d7470", "#b5aa9c", "#d5ccbc"), ("#54686c", "#84988f", "#aebbaa"),
            ("#4f4240", "#7c6a5c", "#a39079"), ("#5e4650", "#94706a", "#b99a86"), ("#6a6674", "#9b959a", "#c4bcb0"), worn=True)
FARM = Style(("#c3b6c8", "#f6efe6", "#ffffff"), DARK_WOOD, RED, DARK_WOOD, ("#9a6430", "#dba24a", "#ffe092"),
             flowers=("#ee4b45", "#ff8a6c", "#fff3f0"), curtain="#ffe9ec")
VILLA = Style(("#d9776a", "#ffb08c", "#ffdcb4"), CREAM, BLUE, CREAM, TERRACOTTA, flowers=("#8f5ce0", "#c59af8", "#fff3ff"),
              curtain="#fff4d8")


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
        return flat(wall, f"M{a} {v - grow}L{b} {v - grow}L{b} {spring}C{b} {top + grow} {a} {top + grow} {a} {spring}Z")

    if shutters:
        for side in (-1, 1):
            if style.worn and side > 0:
                continue
            a = u + side * (width / 2 + 0.13)
            a, b = sorted((a, a + side * width * 0.48))
            drawn += polygon([frame(*p) for p in ((a + 0.1, v - 0.1), (b + 0.13, v - 0.1), (b + 0.13, top), (a + 0.1, top))],
                             SHADOW_COLOUR, opacity=0.25)
            drawn += box(frame, (a, b), (v - 0.04, top + 0.04), (-0.12, -0.05), style.shutter)
            for i in range(7):
                y = v + 0.1 + i * (height - 0.16) / 6.5
                drawn += polyline([frame(a + 0.07, y, -0.12), frame(b - 0.07, y, -0.12)], lit(style.shutter[0], -0.05), 2.6)
                drawn += polyline([frame(a + 0.07, y + 0.03, -0.12), frame(b - 0.07, y + 0.03, -0.12)], style.shutter[2], 1.4,
                                  opacity=0.6)
    drawn += path(pane(0.11), down(style.frame[2], style.frame[1]), lit(style.frame[0], -0.35), 1.8)
    glass = ("#414d62", "#66747f", "#8f988f") if style.worn else ("#254f8c", "#3f8ac0", "#a5e4e2")
    inside = path(pane(0), gradient(glass, end=(0.5, 1)))
    if broken:
        hole = ((0.1, 0.12), (0.3, 0.05), (0.42, 0.2), (0.36, 0.45), (0.2, 0.3), (0.14, 0.5))
        inside += polygon([wall(u + a * width, v + b * height) for a, b in hole], "#20202f", "#c8d4d8", 1.6)
    elif not style.worn:
        for side in (-1, 1):  # curtains, tied back
            fall = [(0.52, 0), (0.4, 0), (0.41, 0.34), (0.33, 0.6), (0.12, 1.02), (0.52, 1.02)]
            inside += path(curve([(*wall(u + side * a * width, v + b * height), 1) if i in (0, 1, 4, 5) else
                                  wall(u + side * a * width, v + b * height) for i, (a, b) in enumerate(fall)]),
                           down(style.curtain, lit(style.curtain, -0.14)), lit(style.curtain, -0.3), 1.5)
        glint = ((-0.3, 0.2), (-0.14, 0.2), (0.2, 0.95), (0.04, 0.95))
        inside += polygon([wall(u + a * width, v + b * height) for a, b in glint], "#ffffff", opacity=0.35)
    inside += polygon([wall(left, top), wall(right, top), wall(right, top - 0.12), wall(left, top - 0.12)], SHADOW_COLOUR,
                      opacity=0.35)
    drawn += clipped(inside, pane(0))
    bars = [((u, v), (u, top)), ((left, v + height * 0.55), (right, v + height * 0.55))]
    for a, b in bars:
        drawn += polyline([wall(*a), wall(*b)], lit(style.frame[0], -0.1), 8) + polyline([wall(*a), wall(*b)], style.frame[2], 5.5)
    drawn += box(frame, (left - 0.18, right + 0.18), (v - 0.16, v - 0.07), (-0.2, -0.02), style.frame)
    if box_of_flowers and style.flowers:
        drawn += flower_box(frame, left, right, v, style)
    return drawn


def flower_box(frame, left, right, v, style):
    random = Random(round(left * 100))
    drawn = polygon([frame(left, v - 0.75), frame(right + 0.42, v - 0.75), frame(right + 0.3, v - 0.2), frame(left, v - 0.2)],
                    SHADOW_COLOUR, opacity=0.22)
    drawn += box(frame, (left - 0.14, right + 0.14), (v - 0.42, v - 0.13), (-0.36, -0.04), style.beam)
    count = round((right - left) * 9)
    for i in range(count):
        x, y = frame(left - 0.08 + i * (right - left + 0.16) / (count - 1), v - 0.05 + random.uniform(-0.03, 0.06), -0.2)
        drawn += ball(random, x, y, 17, 15, GREEN, 10)
    for i in range(count * 2):
        x, y = frame(left - 0.13 + i * (right - left + 0.26) / (count * 2 - 1), v - 0.1 + random.uniform(-0.12, 0.19), -0.3)
        drawn += blossom(random, x, y, random.uniform(7, 10.5), random.choice(style.flowers))
    return drawn


def plaster(frame, outline, style, seed):
    """A calm wall: one soft change of light, a few strokes of the trowel."""
    points = [frame(*p) for p in outline]
    random = Random(seed)
    light = frame.light(0, 0, -1)
    drawn = polygon(points, gradient((tone(style.wall, light + 0.32), tone(style.wall, light + 0.12), tone(style.wall, light - 0.12)),
                                     end=(0.35, 1)))
    left, right = min(p[0] for p in outline), max(p[0] for p in outline)
    strokes = ""
    for _ in range(int((right - left) * (5 if style.worn else 2.5))):
        u, v, size = random.uniform(left, right - 0.4), random.uniform(0.7, 2.6), random.uniform(0.15, 0.5)
        strokes += loop([frame(u, v), frame(u + size, v + 0.03), frame(u + size * 0.9, v + 0.1), frame(u + 0.05, v + 0.08)])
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
    """A roof of round tiles: plane(u, t) from the eaves, t = 0, to the ridge, t = 1. Few tiles differ, or it flickers."""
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
                edge.append(f"{numbers(ax, ay - drop)}C{numbers(ax + (bx - ax) * 0.04, ay + drop * 0.3, bx - (bx - ax) * 0.04, by + drop * 0.3, bx, by - drop)}")
                if random.random() < (0.4 if worn else 0.22):
                    shape = f"M{edge[-1]}L{numbers(*plane(b, high))}L{numbers(*plane(a, high))}z"
                    colour = random.choice((mix(material[1], material[0], 0.3), mix(material[1], material[2], 0.35)))
                    others[colour] = others.get(colour, "") + shape
                lines += f"M{numbers(bx, by - drop)}L{numbers(*plane(b, (low + high) / 2))}"
            u += tile
        row_shape = "M" + "L".join(edge) + f"L{numbers(*plane(end, high))}L{numbers(*plane(start, high))}z"
        drawn += path(row_shape, lit(material[0], -0.25), transform="translate(1.5 5)", opacity=0.75)
        drawn += path(row_shape, across(mix(material[1], material[2], 0.4), material[1], mix(material[1], material[0], 0.45)))
        drawn += "".join(path(shape, colour, opacity=0.65) for colour, shape in others.items())
        drawn += path(lines, "none", material[0], 1.6, opacity=0.5)
    return drawn


def beam(frame, a, b, width, material, w=-0.07):
    """A timber in the wall, from (u, v) to (u, v)."""
    ends = [frame(*a, w), frame(*b, w)]
    scale = frame.scale()
    return (polyline([(x + 3, y + 4) for x, y in ends], SHADOW_COLOUR, width * scale, opacity=0.25, stroke_linecap="butt")
            + polyline(ends, lit(material[0], -0.2), width * scale + 3, stroke_linecap="butt")
            + polyline(ends, mix(material[1], material[0], 0.15), width * scale, stroke_linecap="butt")
            + polyline([(x - 1, y - width * scale * 0.28) for x, y in ends], material[2], 2, opacity=0.6))


def gable(style):
    """The wing's front, with its timbers and the large window."""
    outline = [(-HALF_WING, 0), (HALF_WING, 0), (HALF_WING, WING_EAVES), (0, WING_TOP), (-HALF_WING, WING_EAVES)]
    side = [WING(-HALF_WING, 0, 0), WING(-HALF_WING, 0, 1.7), WING(-HALF_WING, WING_EAVES, 1.7), WING(-HALF_WING, WING_EAVES, 0)]
    drawn = polygon(side, down(style.wall[2], style.wall[1]))
    drawn += plaster(WING, outline, replace(style, wall=tinted(style.wall, "#c48aa8", 0.12)), 4)
    if style.worn:
        drawn += bricks(WING, -1.1, 0.62, 3, 5, style, 8)
    drawn += plinth(WING, -HALF_WING, HALF_WING, style, 5)
    for a, b in (((0, 3.05), (0, 4.75)), ((-0.95, 3.05), (0, 4.0)), ((0.95, 3.05), (0, 4.0)), ((-HALF_WING, 3.0), (HALF_WING, 3.0))):
        drawn += beam(WING, a, b, 0.17, style.beam)
    drawn += window(WING, 0, 1.25, 1.3, 1.3, style, broken=style.worn)
    shade = [(-HALF_WING, WING_EAVES), (0, WING_TOP), (HALF_WING, WING_EAVES), (HALF_WING, WING_EAVES - 0.28), (0, WING_TOP - 0.42),
             (-HALF_WING, WING_EAVES - 0.28)]
    return drawn + polygon([WING(*p) for p in shade], SHADOW_COLOUR, opacity=0.32)


def barge_boards(style, over=0.34):
    """The edge of the gable's roof."""
    line = [WING(-HALF_WING - over, WING_EAVES - 0.4, -0.4), WING(0, WING_TOP + 0.1, -0.4),
            WING(HALF_WING + over, WING_EAVES - 0.4, -0.4)]
    drawn = polyline(line, lit(style.roof[0], -0.35), 38) + polyline([(x, y - 5) for x, y in line], style.roof[1], 27)
    drawn += polyline([(x, y - 13) for x, y in line], style.roof[2], 6, opacity=0.85)
    return drawn + polyline([(x, y + 12) for x, y in line], lit(style.frame[0], -0.2), 13) + polyline(
        [(x, y + 11) for x, y in line], style.frame[2], 8.5)


def cottage_in(style):
    main = lambda u, t: HOUSE(u, EAVES - 0.1 + (RIDGE - EAVES) * t, -0.55 + 3.5 * t)
    body = plaster(HOUSE, [(0, 0), (WALL_END, 0), (WALL_END, EAVES + 0.3), (0, EAVES + 0.3)], style, 1)
    if style.worn:
        body += bricks(HOUSE, 0.85, 0.62, 4, 6, style, 1) + bricks(HOUSE, 5.55, 1.5, 3, 8, style, 2) + bricks(HOUSE, 2.9, 2.0, 2, 4, style, 3)
        for u, v, steps in ((3.1, 2.8, ((-0.1, -0.4), (0.12, -0.7), (-0.02, -1.1))), (5.5, 2.8, ((0.14, -0.3), (0, -0.55), (0.2, -0.95)))):
            body += polyline([HOUSE(u, v)] + [HOUSE(u + a, v + b) for a, b in steps], "#6b5e5c", 3)
    else:
        body += bricks(HOUSE, 0.75, 0.72, 2, 3, style, 1) + bricks(HOUSE, 5.6, 1.95, 2, 3, style, 2)
    body += plinth(HOUSE, 0, WALL_END, style, 2)
    body += box(HOUSE, (-0.14, 0.12), (0.46, EAVES + 0.2), (-0.1, 0.1), style.beam)
    body += window(HOUSE, 1.75, 1.25, 1.15, 1.15, style, broken=style.worn)
    if style.worn:
        for a, b in (((1.05, 1.5), (2.45, 1.72)), ((1.02, 2.2), (2.42, 1.95))):
            body += beam(HOUSE, a, b, 0.17, ("#5e4c44", "#a08a70", "#c9b592"), w=-0.16)
    body += polygon([HOUSE(0, EAVES + 0.1), HOUSE(WALL_END, EAVES + 0.1), HOUSE(WALL_END, 2.25), HOUSE(0.2, 2.3), HOUSE(0, 2.45)],
                    SHADOW_COLOUR, opacity=0.34)
    body += polygon([HOUSE(5.5, 0), HOUSE(WALL_END, 0), HOUSE(WALL_END, 2.9), HOUSE(5.9, 2.9)], SHADOW_COLOUR, opacity=0.12)

    roof = polygon([main(-0.55, -0.02), main(8, -0.02), HOUSE(8, EAVES - 0.28, -0.5), HOUSE(-0.55, EAVES - 0.28, -0.5)], style.beam[0])
    roof += tiled(main, -0.55, 8.7, 10, 0.46, style.roof, 3, style.worn)
    if style.worn:
        roof += holes(main)
    roof += polygon([main(-0.55, 0), main(8.7, 0), main(8.7, 1), main(-0.55, 1)],
                    gradient(((0, "#fff0a8", 0.34), (0.4, "#fff0a8", 0), (0.5, "#4a2070", 0), (1, "#4a2070", 0.34)), end=(1, 0.25)))
    edge = [main(-0.57, 0), main(-0.57, 1)]
    roof += polyline(edge, lit(style.beam[0], -0.2), 15) + polyline(edge, style.beam[1], 11) + polyline([(x - 3, y) for x, y in edge], style.beam[2], 3)
    for i in range(14):
        x, y = main(-0.45 + i * 0.6, 1)
        roof += ellipse(x, y, 31, 13, lit(style.roof[0], -0.15)) + ellipse(x - 1, y - 2, 29, 11, down(style.roof[2], style.roof[1]))
    return body + roof + chimney(style) + dormer(style) + gable(style) + wing_roof(style) + barge_boards(style)


def wing_roof(style):
    """What one sees of the gable's roof: its left slope."""
    def plane(u, t):
        low, high = WING(-HALF_WING - 0.34, WING_EAVES - 0.4, -0.4 + u), WING(0, WING_TOP + 0.1, -0.4 + u * 1.9)
        return low[0] + (high[0] - low[0]) * t, low[1] + (high[1] - low[1]) * t
    return tiled(plane, 0, 2.3, 9, 0.4, style.roof, 6, style.worn)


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
            drawn += ellipse(x, y, random.uniform(9, 22), random.uniform(5, 9), random.choice(("#6f7f48", "#8a9a50", "#5d6f46")))
    return drawn


def chimney(style):
    stack = HOUSE.at(5.35, 1.35)
    brick = ("#8f4a4c", "#d98a6c", "#f8ba94") if not style.worn else ("#66504f", "#94807a", "#b5a29a")
    drawn = polygon([stack(-0.4, 4.05, -0.3), stack(0.45, 4.05, -0.3), stack(1.75, 4.6, 0.6), stack(1.4, 5.1, 1.3), stack(0.8, 4.95, 1.1)],
                    SHADOW_COLOUR, opacity=0.34)
    drawn += box(stack, (-0.42, 0.42), (3.9, 5.3), (-0.32, 0.32), brick, groove=lit(brick[0], -0.2))
    drawn += polygon([stack(0.12, 3.9, -0.33), stack(0.42, 3.9, -0.33), stack(0.42, 5.25, -0.33), stack(0.12, 5.25, -0.33)], SHADOW_COLOUR, opacity=0.16)
    drawn += polygon([stack(-0.42, 5.25, -0.33), stack(0.42, 5.25, -0.33), stack(0.42, 5.1, -0.33), stack(-0.42, 5.1, -0.33)], SHADOW_COLOUR, opacity=0.35)
    drawn += bricks(stack.at(0, -0.33), 0.05, 4.2, 2, 3, style, 5) + bricks(stack.at(0, -0.33), -0.1, 4.85, 2, 2, style, 6)
    return drawn + box(stack, (-0.54, 0.54), (5.25, 5.42), (-0.44, 0.44), style.stone) + turned(
        stack, 0, 0, [(0.17, 5.42), (0.13, 5.66), (0.18, 5.72)], brick, "#3a2030")


def dormer(style):
    front = HOUSE.at(2.75, 0.5)
    drawn = polygon([front(-0.9, 3.15, 0.1), front(1.7, 3.35, 0.3), front(1.3, 4.25, 1.2), front(0, 4.6, 1.2)], SHADOW_COLOUR, opacity=0.3, blur=2)
    drawn += plaster(front, [(-0.64, 3.1), (0.64, 3.1), (0.64, 3.95), (0, 4.55), (-0.64, 3.95)], style, 9)
    drawn += window(front, 0, 3.35, 0.6, 0.58, style, shutters=False, box_of_flowers=False)
    for side in (1, -1):
        drawn += polygon([front(side * 0.86, 3.72, -0.2), front(0, 4.7, -0.2), front(0, 4.7, 1.5), front(side * 0.86, 3.72, 0.75)],
                         down(style.roof[2] if side < 0 else style.roof[1], style.roof[1] if side < 0 else style.roof[0]), lit(style.roof[0], -0.2), 2)
    rim = [front(-0.88, 3.68, -0.2), front(0, 4.66, -0.2), front(0.88, 3.68, -0.2)]
    return drawn + polyline(rim, lit(style.frame[0], -0.25), 14) + polyline(rim, style.frame[2], 9.5)


# ---- the thatched farm

STRAW = ("#8a5424", "#d9a044", "#ffe08c")


def straw(random, outline, lines, ridge_side=0):
    """Thatch: a thick soft body, combed downwards. `lines` are the ends of its slope, from ridge to eaves."""
    shape = curve(outline)
    drawn = path(shape, lit(STRAW[0], -0.1), transform="translate(2 24)") + path(shape, mix(STRAW[1], STRAW[0], 0.45), transform="translate(1 15)")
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
            *(a[k] + (b[k] - a[k]) * s for s in (start, start + length) for k in (0, 1)))
    body += "".join(path(data, "none", colour, 2.6, opacity=0.55) for colour, data in strokes.items())
    return drawn + clipped(body, shape)


def thatch_ridge(points):
    """The sewn cover of the ridge, with its row of points."""
    low = [(x, y + 40) for x, y in points]
    zigzag = []
    for (ax, ay), (bx, by) in zip(low, low[1:]):
        zigzag += [(ax, ay - 12), ((ax + bx) / 2, (ay + by) / 2 + 8)]
    shape = [(x, y - 9) for x, y in points] + [low[-1]] + zigzag[::-1]
    return (polygon([(x + 1, y + 6) for x, y in shape], lit(STRAW[0], -0.1), opacity=0.7) + polygon(shape, down(STRAW[2], mix(STRAW[1], STRAW[2], 0.4)), STRAW[0], 1.6)
            + polyline([(x, y + 13) for x, y in points], STRAW[0], 2.6, stroke_dasharray="9 6"))


def farm():
    """White walls between dark timbers, under a thick roof of straw."""
    random = Random(31)
    style = FARM
    slope = lambda u, t: HOUSE(u, EAVES - 0.12 + (RIDGE - EAVES) * t, -0.55 + 3.5 * t)
    body = plaster(HOUSE, [(0, 0), (WALL_END, 0), (WALL_END, EAVES + 0.3), (0, EAVES + 0.3)], style, 1)
    for a, b in (((0.08, 0.4), (0.08, 2.9)), ((0.85, 0.48), (0.85, 2.9)), ((2.7, 0.48), (2.7, 2.9)), ((5.25, 0.48), (5.25, 2.9)), ((6.3, 0.48), (6.3, 2.9)),
                 ((0, 0.98), (2.7, 0.98)), ((5.25, 1.6), (6.4, 1.6)), ((5.3, 0.5), (6.25, 1.55)), ((0, 0.52), (2.95, 0.52)), ((4.95, 0.52), (WALL_END, 0.52))):
        body += beam(HOUSE, a, b, 0.15, style.beam)
    body += plinth(HOUSE, 0, WALL_END, style, 2) + window(HOUSE, 1.75, 1.25, 1.15, 1.15, style)
    body += polygon([HOUSE(0, EAVES + 0.2), HOUSE(WALL_END, EAVES + 0.2), HOUSE(WALL_END, 2.1), HOUSE(0.2, 2.15), HOUSE(0, 2.3)], SHADOW_COLOUR, opacity=0.32)

    outline = [(*slope(-0.75, 0.04), 1), slope(1.5, -0.01), slope(4.5, -0.01), (*slope(8.5, 0), 1), (*slope(8.5, 1.02), 1), slope(6, 1.04), slope(3, 1.03), slope(0.1, 1.04), slope(-0.5, 0.86), slope(-0.72, 0.4)]
    roof = straw(random, outline, [(slope(u, 1), slope(u, 0)) for u in (-0.6 + i * 0.55 for i in range(17))])
    roof += path(curve(outline), gradient(((0, "#fff3b0", 0.25), (0.45, "#fff3b0", 0), (0.55, "#4a2070", 0), (1, "#4a2070", 0.34)), end=(1, 0.25)))
    roof += thatch_ridge([slope(u, 1.03) for u in (0.05 + i * 0.55 for i in range(15))])

    # An eye under a lid of straw.
    front = HOUSE.at(2.75, 0.35)
    lid = [(-1.35, 3.02), (-0.9, 3.42), (-0.5, 4.12), (0, 4.32), (0.5, 4.12), (0.9, 3.42), (1.35, 3.02)]
    eye = path(curve([front(u, v, 0) for u, v in lid] + [front(0, 3.0)]), lit(STRAW[0], -0.3))
    eye += path(curve([(*front(-0.62, 3.12), 1), front(-0.5, 3.8), front(0, 3.98), front(0.5, 3.8), (*front(0.62, 3.12), 1)]), down(style.wall[2], style.wall[1]))
    eye += window(front, 0, 3.25, 0.62, 0.52, style, shutters=False, box_of_flowers=False)
    line = [front(u, v, -0.25) for u, v in lid]
    eye += path(curve(line, closed=False), "none", lit(STRAW[0], -0.1), 42) + path(curve([(x, y - 5) for x, y in line], closed=False), "none", mix(STRAW[1], STRAW[0], 0.2), 32)
    eye += path(curve([(x - 1, y - 12) for x, y in line], closed=False), "none", STRAW[2], 13)

    apex, left, right = WING(0, WING_TOP + 0.12, -0.5), WING(-HALF_WING - 0.42, WING_EAVES - 0.5, -0.5), WING(HALF_WING + 0.42, WING_EAVES - 0.5, -0.5)
    inner = [(*left, 1), ((left[0] + apex[0]) / 2 - 10, (left[1] + apex[1]) / 2 - 12), (*apex, 1), (*WING(0, WING_TOP + 0.12, 3.6), 1), (*WING(-HALF_WING - 0.42, WING_EAVES - 0.4, 1.5), 1)]
    side = straw(random, inner, [(WING(0, WING_TOP, w * 1.9 - 0.4), WING(-HALF_WING - 0.4, WING_EAVES - 0.4, w - 0.4)) for w in (0, 0.5, 1, 1.5, 2)])
    edge = curve([(*left, 1), ((left[0] + apex[0]) / 2 - 8, (left[1] + apex[1]) / 2 - 14), apex, ((right[0] + apex[0]) / 2 + 8, (right[1] + apex[1]) / 2 - 14), (*right, 1)], closed=False)
    rim = path(edge, "none", lit(STRAW[0], -0.1), 58) + path(edge, "none", mix(STRAW[1], STRAW[0], 0.25), 46, transform="translate(0 -5)")
    rim += path(edge, "none", STRAW[2], 20, transform="translate(-2 -15)") + path(edge, "none", STRAW[0], 2.4, transform="translate(0 4)", stroke_dasharray="9 7")
    under = path(edge + "z", lit(STRAW[0], -0.35))
    return under_leaves(body + roof + chimney(style) + eye + side + under + gable(style) + rim, "#4a2418")


# ---- the villa

def balustrade(frame, start, end, v, w, material):
    drawn, count = "", round((end - start) / 0.27)
    for i in range(count):
        u = start + (i + 0.5) * (end - start) / count
        drawn += turned(frame, u, w, [(0.06, v), (0.035, v + 0.1), (0.075, v + 0.22), (0.035, v + 0.38), (0.06, v + 0.44)], material)
    return drawn + box(frame, (start, end), (v + 0.43, v + 0.53), (w - 0.08, w + 0.08), material)


def villa():
    """Warm stucco, a terrace on the roof, and a tower for the view."""
    random = Random(6)
    style = VILLA
    top = 3.2
    body = plaster(HOUSE, [(0, 0), (WALL_END, 0), (WALL_END, top), (0, top)], style, 1) + plinth(HOUSE, 0, WALL_END, style, 2)
    body += window(HOUSE, 1.7, 1.2, 1.05, 1.45, style, arched=True)
    body += polygon([HOUSE(5.3, 0), HOUSE(WALL_END, 0), HOUSE(WALL_END, top), HOUSE(5.75, top)], SHADOW_COLOUR, opacity=0.16)
    body += polygon([HOUSE(0, top), HOUSE(WALL_END, top), HOUSE(WALL_END, top - 0.2), HOUSE(0, top - 0.16)], SHADOW_COLOUR, opacity=0.3)
    green = ""
    for u, kind in ((0.75, 0), (2.6, 1), (4.6, 0)):  # what grows on the roof
        pot = HOUSE.at(u, 0.7)
        green += turned(pot, 0, 0, [(0.2, top + 0.1), (0.28, top + 0.55), (0.31, top + 0.6)], TERRACOTTA, "#4a2c24")
        x, y = pot(0, top + 1.1)
        if kind:
            green += ball(random, x, y + 4, 64, 44, GREEN, 15) + "".join(blossom(random, x + random.uniform(-54, 54), y + random.uniform(-34, 34), 12, random.choice(style.flowers)) for _ in range(16))
        else:
            green += path(f"M{x - 4:.0f} {y + 50:.0f}h8v-60h-8z", WOOD[0]) + ball(random, x, y - 30, 42, 42, GREEN, 13)
            green += "".join(ellipse(x + random.uniform(-30, 30), y - 30 + random.uniform(-28, 28), 7, 8, "#ffc638", "#d9801c", 2) for _ in range(8))
    cornice = box(HOUSE, (-0.2, WALL_END + 0.3), (top, top + 0.16), (-0.28, 0.2), CREAM)
    body = green + body + cornice + balustrade(HOUSE, -0.1, WALL_END + 0.2, top + 0.16, -0.12, CREAM)

    half, height = 1.62, 4.5
    side = [WING(-half, 0, 0), WING(-half, 0, 1.7), WING(-half, height, 3), WING(-half, height, 0)]
    tower = polygon(side, down(style.wall[2], style.wall[1]))
    tower += plaster(WING, [(-half, 0), (half, 0), (half, height), (-half, height)], replace(style, wall=tinted(style.wall, "#c4709a", 0.14)), 4)
    tower += plinth(WING, -half, half, style, 5) + window(WING, 0, 1.15, 1.2, 1.55, style, arched=True)
    for i, u in enumerate((-0.75, 0, 0.75)):
        tower += window(WING, u, 3.45, 0.46, 0.78, style, arched=True, shutters=False, box_of_flowers=False)
    tower += box(WING, (-half - 0.05, half + 0.05), (3.12, 3.24), (-0.1, 0), CREAM)
    tower += polygon([WING(-half, height), WING(half, height), WING(half, height - 0.22), WING(-half, height - 0.22)], SHADOW_COLOUR, opacity=0.34)
    eaves, peak, back = height - 0.08, 5.5, 2.6
    left_slope = lambda u, t: (lambda a, b: (a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t))(WING(-half - 0.4, eaves, -0.4 + u), WING(0, peak, 1.2))
    front_slope = lambda u, t: (lambda a, b: (a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t))(WING(u, eaves, -0.4), WING(0, peak, 1.2))
    roof = tiled(left_slope, 0, back, 6, 0.45, style.roof, 8) + tiled(front_slope, -half - 0.4, half + 0.4, 6, 0.42, style.roof, 9)
    rim = [WING(-half - 0.42, eaves - 0.06, -0.42), WING(half + 0.42, eaves - 0.06, -0.42)]
    roof += polyline(rim, CREAM[0], 14) + polyline(rim, CREAM[2], 9)
    return under_leaves(body + tower + roof, "#54243c")


def under_leaves(body, ink, rim=0.35):
    """A tree that we don't see throws its shade on the gable, so that the middle of the terrace stays the brightest."""
    random = Random(4)
    x, y = WING(0.75, 2.9)
    leaves = dapples(random, x, y - 20, 230, 190, 62, 30, 0.8) + dapples(random, x + 60, y + 170, 130, 70, 20, 24, 0.8)
    return inked(body, ink, 2.8, rim) + clipped(path(leaves, "#4b2a80", opacity=0.2, blur=1), loop([WING(*p) for p in (
        (-HALF_WING, 0), (HALF_WING, 0), (HALF_WING, WING_EAVES), (0, WING_TOP - 0.2), (-HALF_WING, WING_EAVES))]))


def neglected():
    return under_leaves(cottage_in(OLD), "#41323c", 0.3)


def cottage():
    return under_leaves(cottage_in(COTTAGE), "#4a2333")
