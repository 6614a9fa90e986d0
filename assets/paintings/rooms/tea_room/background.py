"""What never changes: a yellow wall with white panels, the door, and flowers close to the eye."""

from random import Random

from kit.colour import BRASS, WOOD
from kit.joinery import handle, panel
from kit.plants import ball, blossom
from kit.solids import box, contact
from kit.space import flat, rounded
from kit.svg import clipped, down, ellipse, gradient, group, inked, path, radial
from rooms.reading_room import walls
from rooms.tea_room.floor import SUN, floor
from rooms.tea_room.places import HALF, HEIGHT, ROOM, WINDOW

FACE = ROOM.front()


def wall():
    drawn = path(flat(FACE, rounded(-HALF, 0, 2 * HALF, HEIGHT)), down("#f2c88c", "#f9dca6", "#fde9c2"))
    stripes = "".join(flat(FACE, rounded(i * 0.44 + 0.02, 1, 0.2, HEIGHT - 1)) for i in range(-13, 13))
    drawn += path(stripes, "#fff2cc", opacity=0.3)
    dots = "".join(
        flat(FACE, f"M{u} {v + 0.05}L{u + 0.03} {v}L{u} {v - 0.05}L{u - 0.03} {v}Z")
        for i in range(-13, 13)
        for u, v in ((i * 0.44 + 0.33, 1.3 + j * 0.44 + i % 2 * 0.22) for j in range(5))
    )
    drawn += path(dots, "#e08a5c", opacity=0.3)
    shade = gradient(((0, "#7a2c54", 0.4), (1, "#7a2c54", 0)))
    drawn += path(flat(FACE, rounded(-HALF, 1.9, 2 * HALF, 1.6)), shade)
    shared = walls.dado("#f2e8e6", 0.7)
    shared += inked(
        walls.picture(-4.4, 2.12, 0.54, 0.66, BRASS, walls.cat_portrait())
        + walls.picture(-4.4, 1.43, 0.5, 0.34, WOOD, walls.sea()),
        "#5c2c34",
        2.2,
        0.4,
    )
    return drawn + group(shared, at=(54, 0)) + door()


def door():
    """Where the guests come in."""
    green, face = ("#125a5c", "#2f9c90", "#a4ead4"), ROOM.front(-0.04)
    u, width, high = 3.98, 0.96, 2.24
    drawn = box(ROOM, (u - 0.12, u + width + 0.12), (0, high + 0.14), (-0.05, 0), ("#a89cb8", "#f0e8ec", "#ffffff"))
    drawn += path(flat(face, rounded(u, 0.02, width, high)), down("#3cac9c", "#2a8c84"), green[0], 2)
    drawn += panel(ROOM, (u + 0.12, u + width - 0.12), (0.16, 0.78), -0.05, green)
    glass = flat(face, rounded(u + 0.14, 0.96, width - 0.28, 1.12, 0.06))
    drawn += path(glass, down("#8cd0f4", "#d8f2fc", "#fff0cc"), green[0], 4)
    drawn += clipped(
        path(flat(face, f"M{u} 1.1L{u + width} 1.9M{u} 1.34L{u + width} 2.14"), "none", "#ffffff", 15, opacity=0.5),
        glass,
    )
    x, y = face(u + width / 2, 1.5)
    sign = path(f"M{x:.1f} {y - 74:.1f}l-36 44M{x:.1f} {y - 74:.1f}l36 44", "none", "#7a4430", 3)
    sign += path(f"M{x - 50:.1f} {y - 32:.1f}h100v58h-100z", down("#fff8e8", "#f4dcc0"), "#7a4430", 3)
    sign += path(f"M{x - 20:.1f} {y - 14:.1f}h32v12q0 14 -16 14q-16 0 -16 -14z", "#e23a5c")
    sign += path(f"M{x + 12:.1f} {y - 10:.1f}q12 0 10 8t-12 5M{x - 28:.1f} {y + 17:.1f}h48", "none", "#e23a5c", 4)
    return inked(drawn + sign + handle(*face(u + 0.08, 1.06), 8), "#3c2450", 2.4, 0.4)


def background():
    return wall() + floor() + mat() + foreground()


def mat():
    """Before the door."""
    place, body = ROOM.at(4.46, -0.66), ""
    for inset, colour in ((0, "#1c6468"), (0.05, "#f0d8a8"), (0.08, "#2c8c84")):
        u, w = 0.42 - inset, 0.24 - inset * 0.8
        body += path(flat(place.top(), rounded(-u, -w, 2 * u, 2 * w)), colour)
    return contact(place, 0, 0, 0.44) + inked(body, "#0c3c44", 2.2, 0.4)


def foreground():
    """Flowers close to the eye, in the shade: they frame the sunny middle."""
    random, tones, drawn = Random(12), ("#102038", "#173844", "#21544a", "#37784a", "#68a850"), ""
    for x, y, rx, ry in ((-10, 1010, 100, 84), (150, 1120, 130, 70), (10, 1130, 130, 90), (1985, 990, 96, 96),
                         (1850, 1126, 130, 76), (1990, 1120, 120, 90)):
        drawn += ball(random, x, y, rx, ry, tones, 30)
        for _ in range(6):
            at = x + random.uniform(-0.8, 0.8) * rx, y + random.uniform(-0.8, 0.2) * ry
            drawn += blossom(random, *at, random.uniform(13, 19), random.choice(("#f4809c", "#ffd8dc", "#e8506c")))
    return drawn


def daylight():
    """The far corners are a little darker, and the sun comes in from the left."""
    u, v, width, height = WINDOW
    x, y = ROOM(u + width / 2, v + height / 2)
    corners = radial((0.55, "#4a1c54", 0), (0.82, "#4a1c54", 0.05), (1, "#4a1c54", 0.2), radius=0.74)
    glow = radial((0, "#fff6d0", 0.2), (0.45, "#fff0c0", 0.09), (1, "#fff0c0", 0))
    vignette = path("M-20 -20H2000V1160H-20z", corners)
    return vignette + ellipse(x + 40, y + 60, 520, 430, glow) + SUN.shaft("#fff2bc", 0.18)
