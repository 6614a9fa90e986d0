"""The third home: a room full of books, in the evening."""

from kit.painting import Painting
from rooms.reading_room import books, explorer, fireplace, floor, lamps, music, rugs, seats, walls, window
from rooms.reading_room.background import background
from rooms.reading_room.light import evening


def paint():
    reading_room = Painting(1872, 1120, pixels_per_unit=16)
    reading_room.picture("reading_room_background", background, box=(0, 0, 1872, 1120))

    # What stands farther back comes first.
    things = (
        ("floor", (1030, 900), floor.bare, floor.walnut, floor.stars_of_wood, floor.carpet),
        ("walls", (680, 290), walls.forsaken, walls.teal_paper, walls.burgundy, walls.birch_wood),
        ("window", (430, 270), window.cracked, window.velvet, window.porthole, window.lancets),
        ("fireplace", (936, 520), fireplace.cold, fireplace.marble, fireplace.tiled, fireplace.boulders),
        ("books", (1430, 330), books.fallen, books.walnut, books.tree, books.alcove),
        ("music", (430, 530), music.sheeted, music.piano, music.gramophone, music.harp),
        ("rug", (880, 775), rugs.rolled, rugs.persian, rugs.patchwork, rugs.cloud),
        ("lamp", (1500, 574), lamps.candle_end, lamps.fringed, lamps.moon, lamps.tulips),
        ("explorer", (345, 780), explorer.trunk, explorer.globe, explorer.telescope, explorer.ship),
        ("seat", (1290, 680), seats.worn_out, seats.wing_chair, seats.hanging_basket, seats.long_chair),
    )
    for order, (name, icon, old, *looks) in enumerate(things, 1):
        reading_room.looks(
            "c1_r4_" + name, {"default": old, **{str(i): look for i, look in enumerate(looks)}}, order=order, icon=icon
        )
    reading_room.picture("reading_room_evening", evening, order=len(things) + 1)
    reading_room.small("page", pixelsPerUnit=100)
    return reading_room
