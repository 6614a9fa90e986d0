"""The home in the evening: the first picture that a player sees. The light in its windows is a picture of its own, so
that it can go on."""
import math
from random import Random

from kit.colour import CREAM, GREEN, IRON, STONE, TEAL, WHITE, WOOD, lit, mix, tinted
from kit.curves import curve
from kit.painting import Painting
from kit.plants import ball, blossom, crown, tuft
from kit.solids import box
from kit.space import Camera, Frame, flat, oval, rounded
from kit.svg import across, clipped, disc, down, ellipse, gradient, group, path, polygon, polyline, radial

WIDTH, HEIGHT = 2520, 1080  # 21:9; a screen of 16:9 shows the middle 1920, one of 4:3 the middle 1440
HORIZON = 660
world = Frame(Camera(focal=1500, eye=1.9, horizon=HORIZON, middle=WIDTH / 2))
HOUSE = world.at(-4.9, 19)  # the left corner of its front wall, which is 7 m long
WING = HOUSE.at(7.9, -1.2)  # the middle of the gable on the right
DOOR = 4.4  # along the front wall

DUSK = "#3a2a86"
GLOW = "#ffd873"


def dusk(material, share=0.4):
    return tinted(material, DUSK, share)


LEAVES = ("#13205a", "#194a70", "#1f7a78", "#46a878", "#b4dd84")
FAR_LEAVES = ("#3a2f80", "#533f92", "#7654a2", "#a06cad", "#d78cac")
WALL = ("#c98f9c", "#ffdcb4", "#fff0cc")
ROOF = [mix(colour, DUSK, 0.12) for colour in ("#e0524e", "#ec6a55", "#d4485a", "#f58260", "#c63f56")]


# ---- far away

def sky():
    random = Random(4)
    drawn = path(f"M0 0H{WIDTH}V{HORIZON + 60}H0z",
                 down((0, "#1d1c5c"), (0.3, "#4a2f97"), (0.55, "#9a47a4"), (0.76, "#f2767c"), (0.92, "#ffb873"),
                      (1, "#ffe0a0")))
    drawn += ellipse(1700, HORIZON - 20, 1100, 480, radial((0, "#fff0b0", 0.85), (0.3, "#ffc078", 0.45), (1, "#ff9a70", 0)))
    for _ in range(130):
        x, y = random.uniform(0, WIDTH), random.random() ** 1.5 * 380
        drawn += path(disc(x, y, random.uniform(0.8, 2.6)), "#fff6dc", opacity=random.uniform(0.3, 0.95) * (1 - y / 420))
    return drawn + moon(668, 112) + clouds()


def moon(x, y):
    return (ellipse(x, y, 190, 190, radial((0, "#fff3c4", 0.5), (0.4, "#ffd8b0", 0.16), (1, "#ffd8b0", 0)))
            + path(f"M{x + 11} {y - 44}A46 46 0 1 0 {x + 44} {y + 18}A37 37 0 1 1 {x + 11} {y - 44}z",
                   down("#fffbe4", "#ffe1a0")))


def clouds():
    drawn = ""
    for x, y, size in ((250, 420, 1.5), (2090, 330, 1.45), (2400, 470, 1.1), (40, 545, 1.2), (1905, 130, 0.66)):
        puffs = ((-150, 20, 26), (-108, 2, 40), (-52, -22, 56), (14, -34, 62), (76, -8, 48), (128, 8, 36), (166, 22, 22))
        shape = "".join(disc(x + a * size, y + b * size, r * size) for a, b, r in puffs)
        foot = rounded(x - 176 * size, y, 364 * size, 44 * size, 22 * size)
        light = gradient(("#8450b4", "#c468b0", "#ff9a8e", "#ffc890"), (0, y - 90 * size), (0, y + 44 * size), absolute=True)
        drawn += group(path(shape, light) + path(foot, light), opacity=0.8)
    return drawn


def hills():
    def hill(points, top, foot):
        return path(curve([(-60, HEIGHT, 1), *points, (WIDTH + 60, HEIGHT, 1)]), down(top, foot))

    random = Random(9)
    drawn = hill([(-60, 610, 1), (300, 540), (760, 600), (1240, 585), (1800, 540), (2250, 590), (2580, 560, 1)],
                 "#c264a0", "#8d4c9c")
    drawn += hill([(-60, 640, 1), (420, 618), (900, 640), (1500, 630), (2100, 600), (2580, 640, 1)], "#7d4596", "#563a86")
    for x in range(-20, WIDTH + 40, 62):
        r = random.uniform(30, 62)
        drawn += ball(random, x + random.uniform(-20, 20), HORIZON - r * 0.45, r, r * random.uniform(0.8, 1.4),
                      FAR_LEAVES, 10)
    return drawn


# ---- the house

def tiles(random, place, across_, rows, width):
    """place(u, t) leads to the roof: t from the eaves, 0, to the ridge, 1."""
    (start, end), drawn = across_, ""
    for row in range(rows):
        low, high = row / rows, min(1, (row + 1.3) / rows)
        shapes = {}
        u = start - (width / 2 if row % 2 else 0)
        while u < end:
            a, b = max(u, start), min(u + width, end)
            if b - a > 0.06:
                (ax, ay), (bx, by), (cx, cy), (dx, dy) = place(a, low), place(b, low), place(b, high), place(a, high)
                lip = (ay - dy) * 0.4
                shapes.setdefault(random.choice(ROOF), []).append(
                    f"M{dx:.1f} {dy:.1f}L{ax:.1f} {ay - lip:.1f}Q{ax:.1f} {ay:.1f} {(ax + bx) / 2:.1f} {ay:.1f}"
                    f"T{bx:.1f} {by - lip:.1f}L{cx:.1f} {cy:.1f}z")
            u += width
        whole = "".join("".join(each) for each in shapes.values())
        drawn += group(path(whole, "#3c1c5c", opacity=0.7), (1.5, 4))
        for colour, each in shapes.items():
            drawn += path("".join(each), down(lit(colour, -0.12), colour, lit(colour, 0.2)))
    return drawn


def plaster(random, frame, u, v, count):
    drawn = ""
    for _ in range(count):
        a, b, long = random.uniform(*u), random.uniform(*v), random.uniform(0.12, 0.4)
        drawn += polyline([frame(a, b), frame(a + long, b + 0.02)], random.choice((WALL[2], WALL[0])), 5, opacity=0.35)
    return drawn


def window(frame, u, v, width, height, shutters=True):
    """Dark, with the sky in it."""
    wood, drawn = dusk(WHITE, 0.25), ""
    if shutters:
        for side in (-1, 1):
            a = u + side * (width / 2 + 0.12)
            left, right = sorted((a, a + side * width * 0.46))
            drawn += box(frame, (left, right), (v - 0.05, v + height + 0.05), (-0.1, -0.03), dusk(TEAL, 0.25))
            for i in range(8):
                y = v + 0.06 + i * height / 8
                drawn += polyline([frame(left + 0.06, y, -0.1), frame(right - 0.06, y, -0.1)], "#123a72", 2, opacity=0.6)
    drawn += box(frame, (u - width / 2 - 0.1, u + width / 2 + 0.1), (v - 0.1, v + height + 0.1), (-0.07, 0), wood)
    drawn += path(flat(frame.front(-0.07), rounded(u - width / 2, v, width, height)), down("#3c3f96", "#8a4f9e", "#e78a86"))
    return drawn + bars(frame, u, v, width, height, wood)


def bars(frame, u, v, width, height, wood):
    return (box(frame, (u - 0.035, u + 0.035), (v, v + height), (-0.1, -0.07), wood, edge=0)
            + box(frame, (u - width / 2, u + width / 2), (v + height * 0.56, v + height * 0.56 + 0.07), (-0.1, -0.07), wood,
                  edge=0))


def flower_box(random, frame, u, v, width):
    drawn = box(frame, (u - width / 2, u + width / 2), (v, v + 0.26), (-0.34, -0.04), dusk(WOOD, 0.25))
    for i in range(9):
        x, y = frame(u - width / 2 + 0.05 + i * (width - 0.1) / 8, v + 0.3 + random.uniform(-0.03, 0.06), -0.2)
        drawn += ball(random, x, y, 12, 11, LEAVES, 8)
    for i in range(12):
        x, y = frame(u - width / 2 + i * width / 11, v + random.uniform(0.18, 0.42), -0.3)
        drawn += blossom(random, x, y, random.uniform(5.5, 8), random.choice(("#f25aa6", "#ff8fc4", "#ffe4ee")))
    return drawn


WINDOWS = ((HOUSE, 1.75, 1.2, 1.1, 1.1), (WING, 0, 1.15, 1.3, 1.25))
ATTIC = (HOUSE.at(2.9, 0.5), 0, 3.5, 0.62, 0.6)


def arch(frame, u, half, height, w):
    x0, x1 = u - half, u + half
    return flat(frame.front(w), f"M{x0} 0.16L{x0} {height}C{x0} {height + half * 1.3} {x1} {height + half * 1.3} {x1} {height}"
                                f"L{x1} 0.16Z")


def house():
    random = Random(5)
    front = HOUSE.front()
    drawn = chimney()
    drawn += path(flat(front, rounded(0, 0, 7.4, 3)), down(lit(WALL[2], 0.1), WALL[1], WALL[0]))
    drawn += plaster(random, HOUSE, (0.1, 6), (0.5, 2.7), 40)
    drawn += foot(random, HOUSE, 0, 6.4)
    drawn += path(flat(front, "M0 3L7.4 3L7.4 2.45L0 2.5Z"), "#2e1a62", opacity=0.35)
    drawn += door(random)
    drawn += window(*WINDOWS[0]) + flower_box(random, HOUSE, 1.75, 0.82, 1.3)

    roof = lambda u, t: HOUSE(u, 2.72 + 2.35 * t, -0.5 + 3.2 * t)
    drawn += polygon([roof(-0.5, 0), roof(8.6, 0), roof(8.4, 1), roof(-0.1, 1)], "#4a2368", "#4a2368", 8)
    drawn += tiles(random, roof, (-0.5, 8.6), 11, 0.38)
    drawn += polygon([roof(-0.5, 0), roof(8.6, 0), roof(8.6, 1), roof(-0.5, 1)],
                     across((0, "#2c1d6e", 0.4), (0.4, "#2c1d6e", 0.06), (0.8, "#ffa060", 0.34)))
    drawn += polyline([roof(-0.52, 0), roof(-0.52, 1)], "#4a2368", 14) + polyline([roof(-0.55, 0), roof(-0.55, 1)],
                                                                               dusk(WOOD)[2], 7)
    drawn += polyline([roof(-0.4, 1), roof(8, 1)], "#4a2368", 17) + polyline([roof(-0.4, 1.01), roof(8, 1.01)], ROOF[3], 9)
    return drawn + dormer(random) + gable(random)


def foot(random, frame, start, end):
    """The stones that the wall stands on."""
    drawn = ""
    for row in (0, 1):
        u = start - 0.1 * row
        while u < end:
            long = random.uniform(0.34, 0.6)
            colour = mix(random.choice(("#cdb9b0", "#dccab8", "#bfaeb2")), DUSK, 0.3)
            shape = flat(frame.front(-0.05), rounded(u + 0.02, row * 0.23 + 0.01, long - 0.04, 0.2, 0.05))
            drawn += path(shape, down(lit(colour, 0.15), colour), lit(colour, -0.5), 3)
            u += long
    return drawn


def door(random):
    drawn = path(arch(HOUSE, DOOR, 0.86, 1.62, -0.05), down(*reversed(dusk(STONE, 0.25))), "#3c2a66", 4)
    drawn += path(arch(HOUSE, DOOR, 0.64, 1.6, -0.02), across(*(mix(c, DUSK, 0.18) for c in ("#1fb0ab", "#159099", "#0f7a8a"))),
                  "#0c2f5a", 4)
    for i in range(1, 5):
        a = DOOR - 0.64 + i * 1.28 / 5
        drawn += polyline([HOUSE(a, 0.2), HOUSE(a, 2.1)], "#0b4a6c", 2.6, opacity=0.8)
    x, y = HOUSE(DOOR, 1.66, -0.03)
    drawn += ellipse(x, y, 19, 20, "#5a4f9c", "#17285c", 5)
    x, y = HOUSE(DOOR + 0.42, 1.0, -0.05)
    drawn += path(disc(x, y, 6.5), "#ffd262", "#7a3c10", 2.5)
    drawn += box(HOUSE, (DOOR - 1, DOOR + 1), (0, 0.16), (-0.8, 0), dusk(STONE, 0.3))
    roses = [(DOOR + 1.02 * math.cos(a), 1.55 + 1.12 * math.sin(a)) for a in (i * math.pi / 12 for i in range(13))]
    for u, v in [(DOOR + side, 0.3 + 0.24 * i) for side in (1.02, -1.02) for i in range(6)] + roses:
        x, y = HOUSE(u + random.uniform(-0.08, 0.08), v, -0.12)
        drawn += ball(random, x, y, random.uniform(11, 17), random.uniform(11, 16), LEAVES, 9)
    for u, v in roses[::1] + [(DOOR + side, 0.35 + 0.3 * i) for side in (1.02, -1.02) for i in range(5)]:
        x, y = HOUSE(u + random.uniform(-0.14, 0.14), v + random.uniform(-0.1, 0.1), -0.2)
        drawn += blossom(random, x, y, random.uniform(6, 9), random.choice(("#ff5f9e", "#ff96c0", "#ffd9e6")))
    return drawn


def chimney():
    place = HOUSE.at(1.1, 2.0)
    brick = ("#7a3560", "#c9655c", "#ffab84")
    drawn = box(place, (-0.4, 0.4), (3.5, 6.0), (-0.3, 0.3), brick)
    for row in range(10):
        for i in range(3):
            u = -0.38 + i * 0.27 - (0.12 if row % 2 else 0)
            if u > -0.4 and (row * 2 + i) % 3:
                drawn += path(flat(place.front(-0.31), rounded(u, 4.85 + row * 0.1, 0.22, 0.07, 0.02)), mix(brick[1], brick[2], 0.4))
    return drawn + box(place, (-0.52, 0.52), (5.9, 6.1), (-0.42, 0.42), dusk(STONE, 0.25))


def dormer(random):
    frame = ATTIC[0]
    wall = flat(frame.front(), "M-0.62 3.2L0.62 3.2L0.62 4L0 4.55L-0.62 4Z")
    drawn = path(wall, down(WALL[2], WALL[1]), "#4a2368", 3) + window(*ATTIC, shutters=False)
    ridge = [frame(-0.86, 3.72, -0.15), frame(0, 4.68, -0.15), frame(0.86, 3.72, -0.15)]
    return drawn + polyline(ridge, "#4a2368", 22) + polyline(ridge, ROOF[1], 14) + polyline(
        [(x - 1, y - 4) for x, y in ridge], ROOF[3], 4)


def gable(random):
    front = WING.front()
    shape = flat(front, "M-1.7 0L1.7 0L1.7 3L0 4.9L-1.7 3Z")
    drawn = path(shape, across(WALL[1], mix(WALL[2], "#ffb98a", 0.4)), "#5a3050", 3)
    drawn += plaster(random, WING, (-1.5, 1.1), (0.6, 3.1), 26) + foot(random, WING, -1.7, 1.4)
    beam = dusk(WOOD, 0.25)
    for start, end in (((-1.65, 3), (1.65, 3)), ((0, 3.05), (0, 4.6)), ((-0.9, 3.05), (0, 3.95)), ((0.9, 3.05), (0, 3.95))):
        line = [WING(*start, -0.05), WING(*end, -0.05)]
        drawn += polyline(line, "#3c2150", 17) + polyline(line, beam[1], 11)
        drawn += polyline([(x, y - 3.5) for x, y in line], beam[2], 2)
    drawn += window(*WINDOWS[1]) + flower_box(random, WING, 0, 0.77, 1.5)
    ridge = [WING(-2.15, 2.5, -0.35), WING(0, 5.05, -0.35), WING(2.15, 2.5, -0.35)]
    drawn += polyline([(x, y + 14) for x, y in ridge], "#2e1a62", 18, opacity=0.4)
    for colour, width, up in (("#4a2368", 34, 0), (ROOF[0], 25, 3), (ROOF[3], 7, 11)):
        drawn += polyline([(x, y - up) for x, y in ridge], colour, width)
    return drawn


# ---- the garden

def way(z):
    """The middle of the path: it winds from the door to the eye."""
    return HOUSE.world(DOOR, 0, 0)[0] * min(1, max(0, (z - 3) / 15)) + 0.55 * math.sin(z * 0.42)


def ground():
    random = Random(8)
    hills = [(-60, 720, 1), (420, 694), (900, 716), (1500, 712), (2050, 690), (2580, 716, 1)]
    drawn = path(curve([(-60, HEIGHT, 1), *hills, (WIDTH + 60, HEIGHT, 1)]),
                 down("#5fae7e", "#2f8a7c", "#1d5c76", "#1a3468"))
    drawn += ellipse(1800, 716, 900, 70, radial((0, "#ffc98a", 0.5), (1, "#ffb070", 0)))
    layers = [""] * 4
    for _ in range(3400):
        z = 3.2 + random.random() ** 1.7 * 17
        x, y = random.uniform(-10, WIDTH + 10), world(0, 0, z)[1]
        size = world.scale(0, 0, z) * 0.07
        layers[random.randrange(4)] += (f"M{x:.1f} {y:.1f}l{size * random.uniform(-0.2, 0.5):.1f} "
                                        f"{-size * random.uniform(0.7, 1.4):.1f}l{size * 0.2:.1f} {size:.1f}z")
    drawn += "".join(path(layer, colour, opacity=0.75)
                     for layer, colour in zip(layers, (LEAVES[1], LEAVES[2], LEAVES[3], LEAVES[2])))
    drawn += stones(random)
    for _ in range(90):  # daisies along the path
        z = random.uniform(4, 17)
        u = way(z) + random.choice((-1, 1)) * (1.15 + random.random() ** 2 * 2.4)
        drawn += blossom(random, *world(u, 0.05, z), world.scale(0, 0, z) * 0.07,
                         random.choice(("#fff4e4", "#ffd8ea", "#ffe08a", "#e2b8ff")))
    return drawn


def stones(random):
    edges, drawn = ([], []), ""
    for i in range(60):
        z = 2.6 + (18.2 - 2.6) * (i / 59)
        for side, edge in zip((-1, 1), edges):
            edge.append(world(way(z) + side * 0.98, 0, z))
    drawn += polygon(edges[0] + edges[1][::-1], "#5d4a84", "#463474", 7)
    z = 18.1
    while z > 2.6:
        deep = 0.3 + z * 0.03
        u = -0.97
        while u < 0.9:
            wide = random.uniform(0.3, 0.52)
            end = u + wide if u + wide < 0.8 else 0.97
            if end > u:
                corners = [world(way(z - d) + a, 0, z - d) for a, d in
                           ((u + 0.04, 0.04), (end - 0.02, 0.04), (end - 0.02, deep - 0.03), (u + 0.04, deep - 0.03))]
                colour = mix(random.choice(("#e6c49c", "#d9ae98", "#efd2a8", "#cfa8a4")), DUSK, 0.36)
                size = world.scale(0, 0, z)
                drawn += polygon([(x, y + size * 0.02) for x, y in corners], "#463474", "#463474", size * 0.05)
                drawn += polygon(corners, down(lit(colour, 0.1), colour), lit(colour, 0.1), size * 0.045)
            u = end
        z -= deep
    return drawn


def tree(random, x, foot, size):
    bark = dusk(("#4a2a3c", "#7c4c46", "#b5785c"), 0.35)
    trunk = curve([(x - 58 * size, foot + 6, 1), (x - 24 * size, foot - 30 * size), (x - 15 * size, foot - 130 * size),
                   (x - 40 * size, foot - 280 * size, 1), (x + 46 * size, foot - 280 * size, 1),
                   (x + 17 * size, foot - 130 * size), (x + 28 * size, foot - 28 * size), (x + 64 * size, foot + 4, 1),
                   (x, foot + 10 * size)])
    drawn = path(trunk, across(bark[0], bark[1], bark[2]), "#2b1648", 4)
    balls = [(x + a * size, foot - b * size, rx * size, ry * size) for a, b, rx, ry in
             ((-196, 318, 96, 70), (188, 300, 110, 74), (20, 286, 110, 66), (-150, 420, 122, 92), (160, 396, 118, 86),
              (-30, 512, 128, 96), (92, 470, 104, 80), (-66, 356, 132, 88), (84, 350, 112, 78))]
    return drawn + crown(random, balls, LEAVES, 17 * size)


def bushes():
    random, drawn = Random(12), ""
    for x, y, r in ((700, 770, 46), (760, 780, 40), (640, 786, 48), (1792, 778, 46), (1852, 770, 54), (1920, 788, 46)):
        drawn += ball(random, x, y, r * 1.2, r, LEAVES, 12)
        for _ in range(7):
            a, d = random.uniform(0, math.tau), random.random() ** 0.5
            drawn += blossom(random, x + math.cos(a) * r * d, y + math.sin(a) * r * 0.8 * d, random.uniform(6, 9),
                             random.choice(("#ffd37a", "#ff8fb8", "#fff0f4")))
    return drawn


LAMPS = ((-4.75, 13), (5.5, 12.6))  # beside the path, in metres


def lamp(u, z):
    frame, iron = world.at(u, z), dusk(IRON, 0.15)
    drawn = box(frame, (-0.16, 0.16), (0, 0.18), (-0.16, 0.16), iron) + box(frame, (-0.045, 0.045), (0.18, 2.05), (-0.04, 0.04), iron)
    drawn += path(flat(frame.front(), "M-0.2 2.1L0.2 2.1L0.28 2.62L-0.28 2.62Z"), "#6a5aa8", "#171a3e", 4)
    drawn += path(flat(frame.front(), "M-0.36 2.62L0.36 2.62L0 2.92Z"), down("#5a5f96", "#23254f"), "#171a3e", 4)
    drawn += path(disc(*frame(0, 2.96), frame.scale() * 0.05), "#ffcf62", "#171a3e", 2)
    drawn += ellipse(*frame(0, 0), frame.scale() * 1.6, frame.scale() * 0.34,
                     radial((0, "#ffd27a", 0.6), (1, "#ffb060", 0)))
    drawn += halo(*frame(0, 2.36), frame.scale() * 1.5)
    return drawn + path(flat(frame.front(), "M-0.16 2.14L0.16 2.14L0.23 2.58L-0.23 2.58Z"), down("#fffbe0", "#ffd25e"))


def foreground():
    """Dark, at the sides only: it frames the picture."""
    random, drawn = Random(3), ""
    dark = ("#0e1450", "#142a68", "#1a4a7c", "#2a6e8a", "#4c9a94")
    for x, y, r in ((60, 1040, 150), (250, 1090, 120), (400, 1110, 90), (2460, 1040, 150), (2270, 1090, 120), (2120, 1110, 90)):
        drawn += ball(random, x, y, r * 1.2, r, dark, 24)
    for x in [random.uniform(0, 560) for _ in range(26)] + [random.uniform(1960, WIDTH) for _ in range(26)]:
        distance = min(x, WIDTH - x) / 560
        y = 1000 + 70 * distance + random.uniform(-50, 30)
        drawn += tuft(random, x, y + 40, random.uniform(50, 90), dark[1:], 7)
        if random.random() < 0.7:
            drawn += blossom(random, x, y, random.uniform(13, 20), random.choice(("#9a5ad8", "#d05ab8", "#7c6af0", "#e88ac0")))
    return drawn


def evening():
    random = Random(6)
    drawn = sky() + hills() + ground()
    drawn += tree(random, 480, 830, 1.05) + house() + tree(random, 2080, 826, 0.95)
    return drawn + bushes() + "".join(lamp(*each) for each in LAMPS) + foreground()


# ---- the lights

def halo(x, y, r, strength=0.8):
    return ellipse(x, y, r, r, radial((0, "#fff2b0", strength), (0.25, "#ffcf70", strength * 0.5), (1, "#ff9a50", 0)))


def shine(frame, u, v, width, height):
    """A window behind which somebody is at home."""
    light = path(flat(frame.front(-0.07), rounded(u - width / 2, v, width, height)), down("#fff9cf", "#ffe07a", "#ffb54a"))
    curtains = "".join(path(flat(frame.front(-0.07), f"M{u + side * width / 2} {v + height}L{u + side * width * 0.08} {v + height}"
                                 f"C{u + side * width * 0.2} {v + height * 0.5} {u + side * width * 0.42} {v + height * 0.5} "
                                 f"{u + side * width * 0.34} {v}L{u + side * width / 2} {v}Z"), "#ff9c62", opacity=0.55)
                       for side in (-1, 1))
    return light + curtains + bars(frame, u, v, width, height, dusk(WHITE, 0.1))


def lights():
    drawn = ""
    for u in (WINDOWS[0][1], DOOR, 7.9):  # pools of light on the grass
        x, y = HOUSE(u, 0, -1.6)
        drawn += ellipse(x, y + 14, 190, 44, radial((0, "#ffd27a", 0.6), (1, "#ffb060", 0)))
    for each in (*WINDOWS, ATTIC):
        frame, u, v, width, height = each
        drawn += halo(*frame(u, v + height / 2), frame.scale() * width * 1.9) + shine(*each)
    x, y = HOUSE(DOOR, 1.66, -0.03)
    drawn += halo(x, y, 90) + ellipse(x, y, 17, 18, "#fff3b0") + polyline([(x - 17, y), (x + 17, y)], "#17285c", 3.5)
    drawn += polyline([(x, y - 18), (x, y + 18)], "#17285c", 3.5)
    return drawn


def paint():
    splash = Painting(WIDTH, HEIGHT)
    splash.picture("home_evening", evening, whole=True)
    splash.picture("home_evening_lights", lights, whole=True, order=1)
    return splash
