"""Four pairs of walls, each with what hangs and stands high up on them."""

import math
from random import Random

from kit.colour import BLUE, COPPER, DARK_WOOD, GREEN, IRON, OAK, RED, WHITE, WOOD, YELLOW, lit, mix
from kit.solids import box, turned
from kit.space import flat, oval, rounded
from kit.svg import clipped, down, ellipse, gradient, group, inked, path, polyline, radial
from kit.wares import basket, bunting, cobweb, plate, potted
from rooms.kitchen.places import LEFT, RIGHT, ROOM, WINDOW, WORKTOP

SHELF = 2.42  # the height of the board that runs along both walls
FLAGS = ("#ee5a4e", "#fffaf0", "#3f8ad0", "#fffaf0", "#3fae86", "#fffaf0")
SIDES = ((LEFT, -ROOM, -0.2), (RIGHT, 0, 0.04))  # where each wall begins, and its light


def both(u, v, width, height, colour, dark=None):
    """The same part of each wall, measured from the corner. The left one lies in the shade, in which yellow would turn
    to mud: it can have a colour of its own.
    """
    drawn = ""
    for wall, begin, light in SIDES:
        left = u if begin == 0 else -u - width
        shown = dark if dark and wall is LEFT else lit(colour, light)
        drawn += path(flat(wall.front(), rounded(left, v, width, height)), down(lit(shown, 0.06), lit(shown, -0.05)))
    return drawn


def lines(every, bottom, top, colour, width=1.8, opacity=0.5):
    """Upright joints on both walls."""
    data = "".join(
        flat(wall.front(), f"M{side * i * every:.3f} {bottom}L{side * i * every:.3f} {top}")
        for wall, side in ((LEFT, -1), (RIGHT, 1))
        for i in range(int(ROOM / every))
    )
    return path(data, "none", colour, width, opacity=opacity)


def stripes(colour):
    """Paper between the boards and the shelf."""
    every = range(int(ROOM / 0.4))
    return "".join(
        path(
            flat(wall.front(), "".join(rounded(begin + i * 0.4, 1, 0.2, SHELF - 1) for i in every)), colour, opacity=0.2
        )
        for wall, begin, _ in SIDES
    )


def sprigs(petals, stalk):
    """A flower on every other stripe of the paper."""
    flowers, stalks = "", ""
    for wall, begin, _ in SIDES:
        for i in range(int(ROOM / 0.4)):
            for v in (1.36, 1.78, 2.2) if i % 2 else (1.57, 1.99):
                u = begin + 0.1 + i * 0.4
                stalks += flat(wall.front(), f"M{u} {v - 0.09}L{u} {v}M{u} {v - 0.06}L{u + 0.04} {v - 0.02}")
                for du, dv in ((-0.026, 0.016), (0.026, 0.016), (0, 0.044)):
                    flowers += flat(wall.front(), oval(u + du, v + dv, 0.023))
    return path(stalks, "none", stalk, 2.6, opacity=0.7) + path(flowers, petals, opacity=0.8)


def tiles(wall, u, v, columns, rows, size, colour, light, random, accent=None):
    """Glazed ones, in a few near colours."""
    drawn = {}
    for i in range(columns):
        for j in range(rows):
            shade = accent if accent and accent[1](i, j) else colour
            shade = lit(shade[0] if isinstance(shade, tuple) else shade, light + random.choice((-0.04, 0, 0.03)))
            drawn[shade] = drawn.get(shade, "") + flat(
                wall.front(), rounded(u + i * size + 0.005, v + j * size + 0.005, size - 0.01, size - 0.01, 0.012)
            )
    ground = path(flat(wall.front(), rounded(u, v, columns * size, rows * size)), lit(colour, light - 0.22))
    return ground + "".join(path(data, shade) for shade, data in drawn.items())


def shade(dark="#d0602c", strength=0.2):
    """The corner lies in the shade, and so does what is above the lamp; around the window the wall shines."""
    x, y = LEFT(WINDOW[0] + WINDOW[2] / 2, WINDOW[1] + WINDOW[3] / 2)
    shine = ellipse(x, y, 340, 290, radial((0, "#fff0b0", 0.7), (0.5, "#fff0b0", 0.45), (1, "#fff0b0", 0)))
    above = path("M-20 -20H1900V330H-20z", down((0, dark, strength), (1, dark, 0)))
    return shine + above + path(
        flat(RIGHT.front(), rounded(0, 0, 1.5, 5)), gradient(((0, "#6a3a7c", 0.24), (1, "#6a3a7c", 0)), end=(1, 0))
    ) + path(
        flat(LEFT.front(), rounded(-1.1, 0, 1.1, 5)), gradient(((0, "#5c2c70", 0), (1, "#5c2c70", 0.22)), end=(1, 0))
    )


def board(material, things="", v=SHELF, depth=0.2, thick=0.07, brackets=0.9):
    """A shelf that runs around the room, with things on it and its shadow below."""
    drawn = ""
    for wall, begin, _ in SIDES:
        drawn += path(
            flat(wall.front(), rounded(begin, v - 0.2, ROOM, 0.2)), gradient(((0, "#3a2a70", 0.34), (1, "#3a2a70", 0)))
        )
    bars = box(LEFT, (-ROOM, 0), (v, v + thick), (-depth, 0), material)
    bars += box(RIGHT, (depth, ROOM), (v, v + thick), (-depth, 0), material)
    steps = range(1, int(ROOM / brackets))
    below = "".join(
        box(LEFT, (-i * brackets - 0.03, -i * brackets + 0.03), (v - 0.14, v), (-0.13, 0), material)
        for i in reversed(steps)
    )
    below += "".join(
        box(RIGHT, (i * brackets - 0.03, i * brackets + 0.03), (v - 0.14, v), (-0.13, 0), material) for i in steps
    )
    return drawn + inked(below + bars + things, mix(material[0], "#1a1030", 0.45), 2, 0.4)


def dairy():
    """White boards below, tiles behind the worktop, mint paper, butter above; the best plates on the shelf."""
    random = Random(2)
    drawn = both(0, 0, ROOM, 5, "#9fdcc4")
    drawn += stripes("#ffffff") + sprigs("#f0705c", "#3f9c78")
    drawn += both(0, SHELF, ROOM, 3, "#ffe29e", "#f0b87c") + lines(0.32, SHELF, 5, "#d08a50", opacity=0.35)
    drawn += both(0, 0, ROOM, 0.98, "#fff3dc", "#ecd3c0") + lines(0.13, 0, 0.98, "#b07c78")
    drawn += both(0, 0.98, ROOM, 0.06, "#ffffff")
    blue = ("#6aa9d8", lambda i, j: j in (0, 4))
    drawn += tiles(RIGHT, 0, WORKTOP, 28, 5, 0.126, "#fafaf6", 0.02, random, blue)
    drawn += tiles(LEFT, -3.78, WORKTOP, 30, 5, 0.126, "#f1f1f4", -0.16, random, blue)
    things = basket(RIGHT.at(2.86, -0.1, v=SHELF + 0.07), 0.12, 0.17)
    things += potted(RIGHT.at(3.24, -0.1, v=SHELF + 0.07), 0.09, random, WHITE)
    for i, (colour, mark) in enumerate((("#ffffff", "#3a8ee6"), ("#ffd65c", "#ee4b45"), ("#8cc8f0", "#ffffff"))):
        things += plate(RIGHT, 5.32 + i * 0.24, SHELF + 0.21, -0.05 - 0.02 * i, 0.14, colour, mark)
    things += vase(RIGHT.at(6.2, -0.1, v=SHELF + 0.07), BLUE) + vase(RIGHT.at(6.45, -0.1, v=SHELF + 0.07), RED, 0.7)
    things += basket(RIGHT.at(6.85, -0.1, v=SHELF + 0.07), 0.12, 0.17)
    things += vase(LEFT.at(-3.62, -0.1, v=SHELF + 0.07), YELLOW) + basket(
        LEFT.at(-3.95, -0.1, v=SHELF + 0.07), 0.12, 0.17
    )
    return drawn + shade() + inked(clock() + pegs(), "#2c2a5c", 2.2, 0.4) + board(WOOD, things)


def pegs():
    """What one takes along: a straw hat and an apron, on the peg that no button of the home covers."""
    rail = box(RIGHT, (6.2, 7.5), (1.36, 1.46), (-0.03, 0), OAK)
    front = RIGHT.front(-0.06)
    apron = flat(front, "M6.36 1.38L6.5 1.38L6.56 1.1L6.62 0.62Q6.43 0.54 6.24 0.62L6.3 1.1Z")
    stripes_ = "".join(flat(front, f"M{6.29 + i * 0.07} 1.1L{6.26 + i * 0.085} 0.6") for i in range(5))
    pocket = flat(front, rounded(6.35, 0.78, 0.16, 0.14, 0.02))
    drawn = path(apron, down("#ff7a68", "#d93f44")) + clipped(path(stripes_, "none", "#ffe4d0", 5, opacity=0.85), apron)
    drawn += path(pocket, "#fff4dc", "#b83a40", 1.6)
    # Its ribbon.
    hat = path(flat(front, "M6.37 1.16L6.29 0.9L6.35 0.93L6.39 0.88L6.45 1.1Z"), "#4f8fdc", "#26467e", 1.6)
    for v, r, colours in (
        (1.17, 0.24, ("#ffe6a0", "#e6a844")),
        (1.2, 0.14, ("#5f9ce6", "#3a6cb8")),
        (1.215, 0.115, ("#fff2c0", "#f0bc58")),
    ):
        hat += path(flat(front, oval(6.43, v, r, r * 0.92)), down(*colours), "#a8682a", 1.6)
    knobs = "".join(ellipse(*RIGHT(u, 1.41, -0.07), 5, 5, OAK[2], OAK[0], 1.6) for u in (6.43, 6.84, 7.24))
    return rail + drawn + hat + knobs


def clock():
    """It is always a quarter past eight. It hangs where no button of the home covers it."""
    u, v = 6.3, 1.9
    face, (x, y) = RIGHT.front(-0.05), RIGHT(u, v, -0.05)
    rim, dial = (
        path(flat(face, oval(u, v, r)), colour, RED[0], 1.6) for r, colour in ((0.24, RED[1]), (0.19, "#fffdf4"))
    )
    hours = "".join(
        flat(face, oval(u + math.sin(i * math.pi / 6) * 0.155, v + math.cos(i * math.pi / 6) * 0.155, 0.01))
        for i in range(12)
    )
    hands = flat(face, f"M{u} {v}L{u + 0.12} {v}M{u} {v}L{u - 0.06} {v - 0.07}")
    return rim + dial + path(hours, "#2c2a5c") + path(hands, "none", "#2c2a5c", 4) + ellipse(x, y, 4, 4, RED[1])


def vase(place, material, size=1.0):
    return turned(
        place,
        0,
        0,
        [(r * size, v * size) for r, v in ((0.07, 0), (0.11, 0.08), (0.09, 0.17), (0.045, 0.23), (0.065, 0.28))],
        material,
        inside=material[0],
    )


def bricks(wall, light, random, colour, within, size):
    """Rows of bricks: within is their left, bottom, width and height."""
    width, height = size
    by_colour = {}
    left, bottom, across, up = within
    for j in range(round(up / height)):
        for i in range(-1, int(across / width) + 1):
            shown = lit(colour, light + random.choice((-0.1, -0.05, 0, 0.04, 0.09)))
            by_colour[shown] = by_colour.get(shown, "") + flat(
                wall.front(),
                rounded(
                    left + (i + j % 2 / 2) * width + 0.008,
                    bottom + j * height + 0.008,
                    width - 0.016,
                    height - 0.016,
                    0.012,
                ),
            )
    laid = "".join(path(data, shown) for shown, data in by_colour.items())
    return clipped(laid, flat(wall.front(), rounded(*within)))


def brick():
    """Bricks under thin whitewash, dark beams, and copper that shines from a rail."""
    random = Random(6)
    drawn = both(0, 0, ROOM, SHELF, "#e0a888")
    for wall, begin, light in SIDES:
        drawn += bricks(wall, light, random, "#dc9470", (begin, 0, ROOM, SHELF), (0.34, 0.12))
        drawn += path(flat(wall.front(), rounded(begin, 0, ROOM, SHELF)), "#fff0dc", opacity=0.2)
    drawn += both(0, SHELF, ROOM, 3, "#ffedc8", "#eec9a0")
    beams = "".join(box(LEFT, (u, u + 0.2), (0, 5), (-0.09, 0), DARK_WOOD) for u in (-6.4, -3.86))
    beams += "".join(box(RIGHT, (u, u + 0.2), (0, 5), (-0.09, 0), DARK_WOOD) for u in (3.26, 5.16, 7.2))
    beams += box(LEFT, (-ROOM, 0), (SHELF, SHELF + 0.2), (-0.14, 0), DARK_WOOD)
    beams += box(RIGHT, (0.14, ROOM), (SHELF, SHELF + 0.2), (-0.14, 0), DARK_WOOD)
    rail = polyline([RIGHT(5.4, 2.02, -0.08), RIGHT(6.44, 2.02, -0.08)], IRON[0], 7)
    for i, size in enumerate((0.8, 1.0, 0.7, 0.9)):
        rail += pan(RIGHT.at(5.52 + i * 0.27, -0.1, v=2.02), size)
    x, y = RIGHT(2.78, 2.24, -0.1)
    garlic = path(f"M{x:.1f} {y - 30:.1f}v30M{x - 9:.1f} {y - 22:.1f}l9 16l10 -18", "none", "#c8b070", 4)
    for i in range(10):
        dx, dy = (-9, 10)[i % 2], 8 + i * 9.5
        garlic += ellipse(x + dx, y + dy, 12.5, 12, down("#fffdf6", "#dccbdc"), "#7c5a86", 1.4)
        garlic += path(f"M{x + dx:.1f} {y + dy - 11:.1f}q-6 10 0 21m0 -21q6 10 0 21", "none", "#b8a0c0", 1.2)
    peppers = "".join(chillies(random, *LEFT(u, SHELF, -0.1), size) for u, size in ((-4.3, 0.8), (-4.72, 0.6)))
    return drawn + shade() + inked(beams + rail + garlic + peppers, "#2c1430", 2.4, 0.35)


def chillies(random, x, y, size):
    """Strung up to dry."""
    drawn = path("M0 0v40", "none", "#8a5a30", 4)
    for i in range(18):
        side = -1 if i % 2 else 1
        colour = random.choice(("#e8382c", "#d32a34", "#ff6a34"))
        pod = f"M0 {30 + i * 6}q{side * 24} 0 {side * 19} {random.randint(24, 32)}q{-side * 5} -14 {-side * 19} -18z"
        drawn += path(pod, colour, lit(colour, -0.4), 1.2)
    return group(drawn + path("M-8 32q8 -12 16 0z", GREEN[2], GREEN[0], 1.4), at=(x, y), scale=size)


def pan(place, size):
    """A copper one that hangs from its handle."""
    x, y = place(0, 0)
    s = place.scale() * 0.13 * size
    return (
        path(f"M{x:.1f} {y:.1f}v{s * 1.7:.1f}", "none", IRON[0], 8)
        + path(f"M{x:.1f} {y:.1f}v{s * 1.7:.1f}", "none", IRON[2], 3)
        + ellipse(x, y + s * 2.5, s, s, down(COPPER[2], COPPER[1], COPPER[0]), COPPER[0], 2)
        + ellipse(x, y + s * 2.5, s * 0.72, s * 0.72, "none", COPPER[2], 2.4, opacity=0.8)
    )


def painted_tiles():
    """Blue and white tiles up to the shoulder, warm plaster above, plates like a string of pearls."""
    random, size = Random(9), 0.3
    drawn = both(0, 0, ROOM, 5, "#ffd98c", "#efb377")
    for wall, begin, light in SIDES:
        count = int(ROOM / size)
        first = begin if begin == 0 else -count * size
        drawn += tiles(wall, first, 0, count, 6, size, "#f6f8fc", light, random)
        stars, hearts, petals = "", "", ""
        for i in range(count):
            for j in range(6):
                u, v = first + (i + 0.5) * size, (j + 0.5) * size
                if (i + j) % 2:
                    stars += flat(
                        wall.front(),
                        f"M{u} {v + 0.12}L{u + 0.035} {v + 0.035}L{u + 0.12} {v}L{u + 0.035} "
                        f"{v - 0.035}L{u} {v - 0.12}L{u - 0.035} {v - 0.035}L{u - 0.12} {v}"
                        f"L{u - 0.035} {v + 0.035}Z",
                    )
                else:
                    petals += "".join(
                        flat(wall.front(), oval(u + dx, v + dy, 0.042))
                        for dx, dy in ((-0.05, -0.05), (0.05, -0.05), (-0.05, 0.05), (0.05, 0.05))
                    )
                    hearts += flat(wall.front(), oval(u, v, 0.026))
        drawn += (
            path(stars, lit("#8fb8ea", light))
            + path(petals, lit("#c0d8f4", light))
            + path(hearts, lit("#ffc638", light))
        )
        drawn += path(flat(wall.front(), rounded(begin, 1.8, ROOM, 0.09)), lit("#2f62b4", light))
    plates = ""
    for i, u in enumerate((5.24, 5.54, 5.84, 6.14)):
        plates += plate(
            RIGHT,
            u,
            2.16 + (0.06 if i % 2 else 0),
            -0.04,
            0.14 if i % 2 else 0.125,
            ("#ffffff", "#ff8a6a", "#7fc4ee", "#ffffff")[i],
            ("#ee4b45", "#fff4d8", "#ffffff", "#3a8ee6")[i],
        )
    flags = "".join(
        bunting(wall.front(-0.03), [(side * u, 2.8) for u in nails], [lit(colour, light) for colour in FLAGS])
        for wall, side, nails, light in (
            (LEFT, -1, (0.04, 1.5, 3.1, 4.7, 6.4), -0.12),
            (RIGHT, 1, (0.04, 1.3, 2.9, 4.6, 6.3, 8), 0),
        )
    )
    return drawn + shade() + inked(flags + plates, "#3a2350", 2.2, 0.4)


def peeling():
    """Paper in shreds, plaster off the bricks, soot where a stove smoked, and spiders in the corner."""
    random = Random(3)
    drawn = both(0, 0, ROOM, 5, "#a9b3ae")
    drawn += stripes("#e9e6d8")
    drawn += both(0, SHELF, ROOM, 3, "#8b9696")
    drawn += both(0, 0, ROOM, 0.98, "#b9b3ac") + lines(0.13, 0, 0.98, "#5d566c") + both(0, 0.98, ROOM, 0.06, "#c4bdb2")
    missing = {True: "", False: ""}
    for wall, side in ((LEFT, -1), (RIGHT, 1)):  # boards that have gone, and old paint
        for i in range(1, int(ROOM / 0.13)):
            u, chance = side * i * 0.13, random.random()
            if chance < 0.05:
                missing[True] += flat(wall.front(), rounded(u + 0.01, 0, 0.11, random.uniform(0.6, 0.95)))
            elif chance < 0.5:
                top = random.uniform(0.5, 0.96)
                missing[False] += flat(
                    wall.front(),
                    f"M{u + 0.015} {top}L{u + 0.115} {top - 0.07}L{u + 0.115} "
                    f"{top - random.uniform(0.2, 0.5)}L{u + 0.015} {top - 0.3}Z",
                )
    drawn += path(flat(RIGHT.front(), rounded(3.56, 0, 1.4, 2.14)), "#e8e6da", opacity=0.24)  # here stood a dresser
    drawn += path(flat(RIGHT.front(), "M3.56 0L3.56 2.14L4.96 2.14L4.96 0"), "none", "#564a60", 3, opacity=0.4)
    drawn += path(missing[False], "#7fb0ac", opacity=0.5) + path(missing[True], "#3a3048")
    for wall, u, v, width, height in (
        (RIGHT, 2.66, 1.4, 1.15, 0.8),
        (LEFT, -0.98, 1.3, 0.5, 0.84),
        (RIGHT, 6.2, 1.16, 0.7, 0.86),
    ):
        drawn += hole(wall, u, v, width, height, random)
    cracks = (
        (RIGHT, "M1.2 2.4L1.3 2.2L1.22 2.05L1.38 1.86L1.33 1.7M1.22 2.05L1.1 1.95"),
        (RIGHT, "M5.5 2.4L5.42 2.1L5.56 1.92L5.46 1.7L5.6 1.5M5.56 1.92L5.7 1.84"),
        (LEFT, "M-3.7 2.4L-3.62 2.1L-3.74 1.9L-3.64 1.7"),
    )
    drawn += "".join(path(flat(wall.front(), data), "none", "#564a60", 3, opacity=0.8) for wall, data in cracks)
    drawn += path(
        flat(RIGHT.front(), "M1.5 0.95C1.35 1.6 1.6 1.9 1.7 2.5L2.2 2.5C2.3 1.9 2.6 1.6 2.4 0.95Z"),
        "#2a2040",
        opacity=0.5,
        blur=14,
    )  # soot
    shred = ""
    for u, width, length in ((0.42, 0.34, 0.62), (4.2, 0.44, 0.84), (5.66, 0.36, 0.5), (7.3, 0.42, 0.8)):
        low = SHELF - length
        edge = (
            f"M{u} {SHELF}L{u + width} {SHELF}L{u + width - 0.03} {SHELF - length * 0.4}"
            f"L{u + width + 0.02} {SHELF - length * 0.6}"
            f"L{u + width} {low}L{u} {low + 0.1}L{u + 0.04} {SHELF - length * 0.5}L{u - 0.02} {SHELF - length * 0.3}Z"
        )
        drawn += path(flat(RIGHT.front(), edge), "#cfc8bc", "#7d8088", 1.4)
        roll = (
            f"M{u - 0.02} {low + 0.12}L{u + width + 0.02} {low + 0.01}"
            f"L{u + width + 0.05} {low - 0.12}L{u + 0.02} {low - 0.02}Z"
        )
        shred += path(flat(RIGHT.front(-0.04), roll), down("#d8dccf", "#9fb0aa", "#6f817f"))
    old = ("#544a56", "#8a7d7c", "#b5a79c")
    dim = gradient(((0, "#3a2a64", 0), (0.4, "#3a2a64", 0.06), (1, "#3a2a64", 0.5)), end=(1, 0))
    drawn += path(flat(RIGHT.front(), rounded(0, 0, 7.6, 5)), dim) + path(
        flat(LEFT.front(), rounded(-ROOM, 0, ROOM, 5)), "#3a2a64", opacity=0.14
    )
    drawn += shade("#4a2060", 0.4) + inked(shred, "#4a4a5c", 1.8, 0.3)
    return drawn + board(old) + cobweb(*LEFT(0, SHELF), 20, 165, 130)


def hole(wall, u, v, width, height, random):
    """The plaster has fallen off, and bricks look out."""
    edge = [
        (
            u + width / 2 + math.cos(i / 22 * math.tau) * width / 2 * random.uniform(0.72, 1.1),
            v + height / 2 + math.sin(i / 22 * math.tau) * height / 2 * random.uniform(0.72, 1.1),
        )
        for i in range(22)
    ]
    data = "M" + "L".join("%.1f %.1f" % wall(*point) for point in edge) + "Z"
    light = SIDES[0][2] if wall is LEFT else SIDES[1][2]
    inside = path(data, lit("#7a6a70", light)) + bricks(
        wall, light, random, "#a87468", (u - 0.1, v - 0.1, width + 0.2, height + 0.2), (0.24, 0.1)
    )
    return clipped(inside + path(data, "none", "#3a2848", 12, opacity=0.4), data) + path(
        data, "none", lit("#dcd6c8", light), 3
    )
