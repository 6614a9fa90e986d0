"""What has moved in from the reading room."""

from kit.svg import group
from rooms.boat_loft.places import CHEST, LAMP, RUG
from rooms.reading_room import explorer, lamps, places, rugs


def moved(draw, there, here):
    """From its place there to one in this room, as large as things are here."""
    scale = here.scale() / there.scale()
    (x, y), (a, b) = here(0, 0), there(0, 0)
    return lambda: group(draw(), at=(x - a * scale, y - b * scale), scale=scale)


LAMPS = [moved(draw, places.LAMP, LAMP) for draw in (lamps.candle_end, lamps.fringed, lamps.moon, lamps.tulips)]
CHESTS = [
    moved(draw, places.EXPLORER, CHEST) for draw in (explorer.trunk, explorer.globe, explorer.telescope, explorer.ship)
]
RUGS = [moved(draw, places.RUG, RUG) for draw in (rugs.rolled, rugs.persian, rugs.patchwork, rugs.cloud)]
