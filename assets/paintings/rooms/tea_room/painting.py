"""A tea room in the forenoon."""

from kit.painting import Painting
from rooms.tea_room import counter, lamp, plants, table, window
from rooms.tea_room.background import background, daylight


def paint():
    tea_room = Painting(1980, 1140)
    tea_room.picture("tea_room", background, box=(0, 0, 1980, 1140))

    # What stands farther back comes first.
    things = (
        ("window", (520, 330), window.boarded, window.scalloped, window.arched, window.glass_roses),
        ("counter", (1225, 560), counter.crates, counter.raspberry, counter.market_stall, counter.copper_bar),
        ("plant", (1604, 640), plants.withered, plants.lemon_tree, plants.herb_steps, plants.big_leaves),
        ("table", (630, 640), table.barrel, table.tea_for_two, table.marble_round, table.toadstools),
        ("lamp", (830, 320), lamp.bare_bulb, lamp.bell, lamp.cups, lamp.balloon),
    )
    for order, (name, icon, old, *looks) in enumerate(things, 1):
        tea_room.looks(
            "tea_" + name, {"default": old, **{str(i): look for i, look in enumerate(looks)}}, order=order, icon=icon
        )
    lights = (lamp.bell_light, lamp.cups_light, lamp.balloon_light)
    # Behind the lamp.
    tea_room.looks("tea_lamp", {str(i): light for i, light in enumerate(lights)}, "light", order=len(things) - 1)
    # Over the neighbours too, who are drawn next after the things.
    tea_room.picture("tea_room_light", daylight, order=len(things) + 3)
    for i, look in enumerate((lamp.bell, lamp.cups, lamp.balloon)):
        tea_room.medallion(f"lamp_{i}", look, 830, 296, 118)
    tea_room.small("card")
    return tea_room
