"""The second home: a kitchen in the morning."""

from kit.painting import Painting
from rooms.kitchen import counter, dresser, floor, lamps, plants, rugs, stove, table, walls, window
from rooms.kitchen.background import background
from rooms.kitchen.light import shaft


def paint():
    kitchen = Painting(1872, 1120, pixels_per_unit=16)
    kitchen.picture("kitchen_background", background, box=(0, 0, 1872, 1120))

    # What stands farther back comes first.
    things = (
        ("floor", (800, 890), floor.ruined, floor.octagons, floor.herringbone, floor.hexagons),
        ("walls", (1480, 330), walls.peeling, walls.dairy, walls.brick, walls.painted_tiles),
        ("window", (385, 320), window.broken, window.sunny_curtains, window.arched_shutters, window.coloured_glass),
        ("counter", (430, 560), counter.makeshift, counter.fitted, counter.masonry, counter.open_frame),
        ("stove", (860, 500), stove.rusty, stove.range_cooker, stove.bread_oven, stove.iron_stove),
        ("dresser", (1235, 500), dresser.crates, dresser.plate_rack, dresser.fridge, dresser.painted_cupboard),
        ("plant", (1520, 640), plants.withered, plants.lemon_tree, plants.herb_steps, plants.big_leaves),
        ("rug", (560, 780), rugs.newspapers, rugs.braided, rugs.woven, rugs.daisy),
        ("table", (1070, 665), table.wobbly_chair, table.family_table, table.farm_benches, table.round_bar),
        ("lamp", (1085, 430), lamps.bare_bulb, lamps.enamel, lamps.cartwheel, lamps.coloured_lanterns),
    )
    for order, (name, icon, old, *looks) in enumerate(things, 1):
        kitchen.looks(
            "c1_r3_" + name, {"default": old, **{str(i): look for i, look in enumerate(looks)}}, order=order, icon=icon
        )
    kitchen.picture("kitchen_light", shaft, order=len(things) + 1)
    for i, look in enumerate((lamps.enamel, lamps.cartwheel, lamps.coloured_lanterns)):
        kitchen.medallion(f"{i}_mini", look, 1091, 426, 128, item="c1_r3_lamp")
    kitchen.small("page", pixelsPerUnit=100)
    return kitchen
