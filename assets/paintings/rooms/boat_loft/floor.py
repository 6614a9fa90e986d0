"""The deck of an old ship, in the last sun."""

from random import Random

from kit.colour import lit, mix
from kit.joinery import laid
from kit.space import flat, rounded
from kit.svg import clipped, disc, ellipse, group, loop, path, radial
from rooms.boat_loft.places import HALF, ROOM, WINDOW

GROUND, FRONT = ROOM.top(), -5.4
WHOLE = flat(GROUND, rounded(-HALF, FRONT, 2 * HALF, -FRONT))


def sun():
    """It stands so low that the window's panes reach far into the room."""
    u, v, width, height = WINDOW
    panes = ""
    for column in range(3):
        for row in range(2):
            a, b = u + 0.06 + column * width / 3, v + 0.06 + row * height / 2
            c, d = a + width / 3 - 0.12, b + height / 2 - 0.11
            panes += loop([ROOM(x + y * 0.5, 0, 0.6 - y * 1.9) for x, y in ((a, b), (c, b), (c, d), (a, d))])
    shine = "#64401c"
    return "".join(
        group(clipped(path(panes, tint, blur=blur), WHOLE), mix_blend_mode="color-dodge")
        for tint, blur in ((mix("#000000", shine, 0.5), 20), (shine, 3))
    )


def planks():
    """Long ones with tarred joints; wooden pegs hold them."""
    random, wide, boards, pegs = Random(9), 0.36, [], ""
    tones = ("#c4805c", "#bc7856", "#ca8862", "#b67252")
    for i in range(-int(HALF / wide) - 1, int(HALF / wide) + 1):
        u, w = i * wide, random.uniform(0, 2.6)
        while w > FRONT:
            begin, end = min(w, 0), max(w - 2.6, FRONT)
            boards.append(
                (random.choice(tones), [(u, begin), (u + wide - 0.022, begin), (u + wide - 0.022, end), (u, end)])
            )
            pegs += "".join(disc(*ROOM(u + side, 0, end + 0.07), 2.8) for side in (0.07, wide - 0.09))
            w -= 2.6
    return path(WHOLE, "#4c2440") + laid(GROUND, boards, 0.16) + path(pegs, lit(tones[0], -0.4), opacity=0.6)


def floor():
    glow = radial((0, "#ffc884", 0.5), (0.5, "#ffb070", 0.2), (1, "#ffb070", 0))
    drawn = planks() + ellipse(880, 780, 760, 280, glow)
    drawn += path(flat(GROUND, rounded(-HALF, -0.3, 2 * HALF, 0.5)), "#24144c", opacity=0.5, blur=18)
    drawn += path("M-20 960Q990 880 2000 960V1160H-20z", "#2c1450", opacity=0.4, blur=50)
    return clipped(drawn, WHOLE) + sun()
