"""What never changes: painted boards under the roof, and the evening on them."""

import math
from random import Random

from kit.colour import BRASS, RED, lit, mix
from kit.solids import box
from kit.space import flat, rounded
from kit.svg import across, clipped, disc, down, ellipse, gradient, group, inked, path, polygon, radial
from kit.wares import bunting
from rooms.boat_loft.floor import SUN, floor
from rooms.boat_loft.places import HALF, HEIGHT, ROOM, WINDOW

FACE = ROOM.front()


def wall():
    """Boards that lie on each other, blue as the sea before sunrise."""
    random, high = Random(6), 0.235
    drawn = path(flat(FACE, rounded(-HALF, 0, 2 * HALF, HEIGHT)), "#5c86b4")
    for i in range(int(HEIGHT / high) + 1):
        v = i * high
        shown = mix("#86aed2", "#6d94c4", i / 15)
        shown = lit(shown, random.uniform(-0.03, 0.05))
        drawn += path(flat(FACE, rounded(-HALF, v, 2 * HALF, high)), down(lit(shown, 0.1), shown, lit(shown, -0.07)))
        drawn += path(flat(FACE, f"M{-HALF} {v}L{HALF} {v}"), "none", "#3c5c94", 2.2, opacity=0.7)
        joint = random.uniform(-HALF, 0)
        ends = "".join(f"M{u} {v}L{u} {v + high}" for u in (joint, joint + random.uniform(2.6, 5)))
        drawn += path(flat(FACE, ends), "none", "#3c5c94", 2, opacity=0.55)
    u, v, width, height = WINDOW
    x, y = ROOM(u + width / 2, v + height / 2)
    drawn += ellipse(x, y, 700, 460, radial((0, "#ffb4b8", 0.6), (0.5, "#f0a4cc", 0.24), (1, "#e0a0dc", 0)))
    x, y = ROOM(3.2, 1.4)
    drawn += ellipse(x, y, 420, 360, radial((0, "#ffb0b0", 0.6), (0.5, "#eca4c8", 0.24), (1, "#dca0dc", 0)))
    drawn += path(flat(FACE, rounded(-HALF, 1.5, 2 * HALF, 2.1)), gradient(((0, "#231a5c", 0.66), (1, "#231a5c", 0))))
    foot = box(ROOM, (-HALF, HALF), (0, 0.16), (-0.04, 0), ("#5c6498", "#b4b8dc", "#e8e4f4"))
    return drawn + foot


def rafters():
    """The roof comes down on both sides."""
    drawn = ""
    for side in (-1, 1):

        def at(u, v, w=0.0):
            return ROOM(side * u, v, w)

        slope = [at(3.7, 3.5), at(5.7, 1.9), at(5.7, 3.6)]
        drawn += polygon(slope, down("#2c3470", "#4c5c9c")) + polygon(
            [at(3.3, 3.6, -0.5), at(3.62, 3.6, -0.5), at(5.6, 2.02, -0.5), at(5.6, 1.76, -0.5)],
            across(*(("#c88c5c", "#a06444") if side < 0 else ("#a06444", "#7c4a40"))),
        )
    beam = box(ROOM, (-HALF, HALF), (2.86, 3.06), (-0.5, -0.3), ("#5c3438", "#a8704c", "#d8a070"), 0.3)
    return inked(drawn + beam, "#2c1c44", 2.4, 0.3)


def ring(u, v):
    """A lifebelt on a nail, with a coil of rope."""
    x, y = ROOM(u, v)
    drawn = ellipse(x, y, 50, 50, "none", "#c8bcd0", 25) + ellipse(x - 1, y - 1, 50, 50, "none", "#fffaf4", 21)
    for turn in (45, 135, 225, 315):
        a, b = math.radians(turn - 17), math.radians(turn + 17)
        arc = (
            f"M{x + math.cos(a) * 50:.1f} {y + math.sin(a) * 50:.1f}"
            f"A50 50 0 0 1 {x + math.cos(b) * 50:.1f} {y + math.sin(b) * 50:.1f}"
        )
        drawn += f'<g stroke-linecap="butt">{path(arc, "none", RED[1], 23)}</g>'
    drawn += ellipse(x, y, 65, 65, "none", "#e8c890", 3.4, stroke_dasharray="60 8")
    return path(disc(x + 6, y + 9, 60), "#24205c", opacity=0.26, blur=6) + inked(drawn, "#34204c", 2.3, 0.4)


def chart(u, v):
    """Where one has been."""
    x, y = ROOM(u, v)
    paper = "M-92 -64Q0 -74 94 -62V62Q0 54 -94 66z"
    drawn = path(paper, down("#fff2d4", "#ecd0a4"), "#7c5044", 2)
    drawn += path(
        "M-70 -20Q-60 -50 -30 -40T-4 -14T-40 14T-70 -20zM20 -46"
        "Q60 -52 70 -26T44 8T20 -46zM4 30q24 -12 40 2t-20 16t-20 -18"
        "z",
        "#a8c48c",
        "#7c8c64",
        1.8,
    )
    drawn += path("M-56 2Q-20 44 10 4T56 20", "none", RED[1], 3, stroke_dasharray="7 6") + path(
        "M51 14l11 11m0 -11l-11 11", "none", RED[0], 4
    )
    for dx, dy in ((-86, -58), (88, -56), (-86, 58), (88, 56)):
        drawn += ellipse(dx, dy, 4.6, 4.6, BRASS[1], BRASS[0], 1.4)
    return inked(group(drawn, at=(x, y)), "#3c2848", 2, 0.4)


def floats(*places):
    """What keeps nets from sinking: painted balls with a belt and an eye of rope."""
    drawn = ""
    for i, (x, y, r) in enumerate(places):
        colour = ("#c84858", "#e0a050", "#4c8cac", "#d8c8cc")[i % 4]
        body = path(disc(x, y, r), radial(lit(colour, 0.35), (0.45, colour), (1, mix(colour, "#1c1040", 0.72)),
                                          middle=(0.34, 0.28), radius=0.8))
        belt = path(f"M{x - r} {y - r * 0.1}Q{x} {y + r * 0.34} {x + r} {y - r * 0.1}", "none", "#f4e4dc", r * 0.22)
        drawn += ellipse(x, y - r, r * 0.2, r * 0.16, "none", "#8c6464", r * 0.12) + body
        drawn += clipped(belt, disc(x, y, r))
    return inked(drawn, "#1c1034", 3, 0.4)


def foreground():
    """What the tide brings lies close to the eye, in the shade."""
    x, y = 1900, 1140
    rope = ""
    for row in range(5):
        rx, ry = 150 - row * 5, 62 - row * 2
        for colour, wide in (("#2c1840", 27), ("#94626c", 20)):
            rope += ellipse(x, y - row * 24, rx, ry, "none", colour, wide)
        rope += ellipse(x, y - row * 24, rx, ry, "none", "#d8a094", 5, stroke_dasharray="4 15", opacity=0.7)
    return (
        path("M-20 1000Q180 1010 330 1160H-20zM1640 1160Q1740 1000 2000 1000V1160z", "#1c0c38", opacity=0.55, blur=16)
        + floats((36, 1036, 52), (214, 1128, 46), (120, 1092, 60), (10, 1130, 62))
        + inked(rope, "#1c1034", 3, 0.4)
        + floats((1752, 1128, 44), (1952, 1010, 46))
    )


def glass_floats():
    """They hang from the beam and catch the light."""
    drawn = ""
    for u, length, r in ((0.62, 0.2, 0.085), (0.84, 0.34, 0.1), (1.08, 0.22, 0.09)):
        (x, y), (_, top), s = ROOM(u, 2.86 - length, -0.4), ROOM(u, 2.9, -0.4), ROOM.scale(0, 0, -0.4) * r
        glass = radial("#e8fff0", (0.4, "#6cd0b4"), (0.8, "#2c8c94"), (1, "#8cdcc8"), middle=(0.36, 0.3), radius=0.72)
        net = "".join(
            f"M{x} {y - s}C{x + k * s} {y - s * 0.7} {x + k * s} {y + s * 0.7} {x} {y + s}"
            for k in (-1.3, -0.5, 0.5, 1.3)
        )
        drawn += path(f"M{x} {top}V{y - s}", "none", "#7c5450", 4) + path(disc(x, y, s), glass)
        drawn += path(net + f"M{x - s} {y}Q{x} {y + s * 0.5} {x + s} {y}", "none", "#c89c84", 2.6)
        drawn += ellipse(x - s * 0.36, y - s * 0.4, s * 0.2, s * 0.14, "#ffffff", opacity=0.9)
    return inked(drawn, "#1c2c5c", 2.2, 0.4)


def flags():
    """A string of them from rafter to rafter, as ships wear on feast days."""
    nails = [(u, 2.82) for u in (-4.5, -2.7, -0.9, 0.9, 2.7, 4.5)]
    colours = ("#f0645a", "#fff0dc", "#ffc84a", "#fff0dc", "#4cb4a4", "#fff0dc")
    return inked(bunting(ROOM.front(-0.04), nails, colours, 0.2, 0.08), "#2c2458", 2, 0.3)


def background():
    return wall() + flags() + rafters() + glass_floats() + ring(-3.68, 1.66) + chart(4.4, 1.5) + floor() + foreground()


def evening():
    """Red light from the window, and night in the corners."""
    u, v, width, height = WINDOW
    x, y = ROOM(u + width / 2, v + height / 2)
    corners = radial((0.5, "#1c1450", 0), (0.8, "#1c1450", 0.09), (1, "#1c1450", 0.32), radius=0.74)
    glow = radial((0, "#ffd0a0", 0.2), (0.45, "#ffb890", 0.09), (1, "#ffb890", 0))
    vignette = path("M-20 -20H2000V1160H-20z", corners)
    return vignette + ellipse(x + 30, y + 50, 560, 440, glow) + SUN.shaft("#ffc88c", 0.2)
