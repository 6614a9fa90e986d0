"""The first home: a cottage garden with a terrace."""
from kit.painting import Painting
from rooms.terrace import beds, doors, fences, fountain, house, lamps, paving, seats, trees
from rooms.terrace.background import background


def paint():
    terrace = Painting(1872, 1120, pixels_per_unit=16)
    terrace.picture("background", background, whole=True)

    def thing(item, old, *looks, **settings):
        terrace.looks("c1_r2_" + item, {"default": old, **{str(i): look for i, look in enumerate(looks)}},
                      order=len(terrace.pictures), **settings)

    thing("fence", fences.fallen, fences.pickets, fences.dry_wall, fences.clipped_hedge, icon=(600, 500))
    thing("paving", paving.ruined, paving.flagstones, paving.bricks, paving.deck, icon=(1010, 960))
    thing("house", house.neglected, house.cottage_new, house.farm, house.villa, icon=(1130, 200))
    thing("door", doors.shut, doors.arched, doors.porch, doors.glazed)
    thing("big_tree_left", trees.stump, trees.apple_tree, trees.cherry_tree, trees.cypresses, icon=(262, 470))
    thing("arbour", seats.fallen_posts, seats.pergola, seats.pavilion, seats.swing_seat)
    thing("lamp", lamps.broken, lamps.lantern, lamps.paper_lanterns, lamps.stone_lantern)
    thing("fountain", fountain.dry_ring, fountain.tiered, fountain.pond, fountain.tiled_basin)
    thing("table", seats.crate, seats.tea_table, seats.parasol, seats.sofa_corner)
    thing("flower_bed", beds.meadow, beds.cottage_bed, beds.raised_beds, beds.rose_garden)
    return terrace
