"""The deck of an old ship, in the last sun."""

from random import Random

from kit.colour import lit
from kit.joinery import laid
from kit.space import flat, rounded
from kit.sunlight import Sunlight
from kit.svg import clipped, disc, ellipse, path, radial
from rooms.boat_loft.places import HALF, ROOM, WINDOW

GROUND, FRONT = ROOM.top(), -5.4
WHOLE = flat(GROUND, rounded(-HALF, FRONT, 2 * HALF, -FRONT))
SUN = Sunlight(ROOM, WINDOW, aside=0.5, near=1.62)  # it stands low


def planks():
    """Long ones with tarred joints; wooden pegs hold them."""
    random, wide, boards, pegs = Random(9), 0.36, [], ""
    tones = ("#c4805c", "#bc7856", "#ca8862", "#b67252")
    for i in range(-int(HALF / wide) - 1, int(HALF / wide) + 1):
        u, w = i * wide, random.uniform(0, 2.6)
        while w > FRONT:
            begin, end = min(w, 0), max(w - 2.6, FRONT)
            boards.append(
                (random.choice(tones), [(u, begin), (u + wide - 0.014, begin), (u + wide - 0.014, end), (u, end)])
            )
            pegs += "".join(disc(*ROOM(u + side, 0, end + 0.07), 2.8) for side in (0.07, wide - 0.09))
            w -= 2.6
    return path(WHOLE, "#7c4038") + laid(GROUND, boards, 0.16) + path(pegs, lit(tones[0], -0.4), opacity=0.6)


def floor():
    glow = radial((0, "#ffc884", 0.5), (0.5, "#ffb070", 0.2), (1, "#ffb070", 0))
    drawn = planks() + ellipse(880, 780, 760, 280, glow)
    drawn += path(flat(GROUND, rounded(-HALF, -0.3, 2 * HALF, 0.5)), "#24144c", opacity=0.5, blur=18)
    drawn += path("M-20 960Q990 880 2000 960V1160H-20z", "#5c1c48", opacity=0.3, blur=50)
    return clipped(drawn, WHOLE) + SUN.on(WHOLE, "#64401c")
