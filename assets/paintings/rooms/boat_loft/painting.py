"""A loft above the harbour, when the boats come in."""

from kit.painting import Painting
from rooms.boat_loft import bed, window
from rooms.boat_loft.background import background, evening
from rooms.boat_loft.furniture import CHESTS, LAMPS, RUGS


def paint():
    loft = Painting(1980, 1140)
    loft.picture("boat_loft", background, box=(0, 0, 1980, 1140))

    # What stands farther back comes first.
    things = (
        ("window", (700, 330), (window.nailed_up, window.shutters, window.great_porthole, window.captains_gallery)),
        ("bed", (1290, 560), (bed.fish_boxes, bed.rowing_boat, bed.box_bed, bed.hammock)),
        ("rug", (940, 800), RUGS),
        ("lamp", (1630, 530), LAMPS),
        ("chest", (395, 720), CHESTS),
    )
    for order, (name, icon, (old, *looks)) in enumerate(things, 1):
        loft.looks(
            "loft_" + name, {"default": old, **{str(i): look for i, look in enumerate(looks)}}, order=order, icon=icon
        )
    # Over the neighbours too, who are drawn next after the things.
    loft.picture("boat_loft_light", evening, order=len(things) + 3)
    for i, (look, y) in enumerate(zip(LAMPS[1:], (396, 560, 396))):  # the moon hangs lower
        loft.medallion(f"lamp_{i}", look, 1630, y, 118)
    loft.small("card")
    return loft
