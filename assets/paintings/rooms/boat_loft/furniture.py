"""What has moved in from the reading room."""

from kit.space import flat, oval, rounded
from kit.svg import group
from rooms.boat_loft.floor import SUN
from rooms.boat_loft.places import CHEST, LAMP, RUG
from rooms.reading_room import explorer, lamps, places, rugs


def moved(draw, there, here):
    """From its place there to one in this room, as large as things are here."""
    scale = here.scale() / there.scale()
    (x, y), (a, b) = here(0, 0), there(0, 0)
    return lambda: group(draw(), at=(x - a * scale, y - b * scale), scale=scale)


def in_the_sun(draw, outline):
    return lambda: draw() + SUN.on(flat(RUG.top(), outline), "#3c2414")


LAMPS = [moved(draw, places.LAMP, LAMP) for draw in (lamps.candle_end, lamps.fringed, lamps.moon, lamps.tulips)]
CHESTS = [
    moved(draw, places.EXPLORER, CHEST) for draw in (explorer.trunk, explorer.globe, explorer.telescope, explorer.ship)
]
RUGS = [moved(rugs.rolled, places.RUG, RUG)] + [
    in_the_sun(moved(draw, places.RUG, RUG), outline)
    for draw, outline in (
        (rugs.persian, oval(0, 0, 1.58, 0.8)),
        (rugs.patchwork, rounded(-1.46, -0.82, 2.92, 1.64)),
        (rugs.cloud, oval(0, 0, 1.46, 0.72)),
    )
]
