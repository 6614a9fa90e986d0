"""The first home: a cottage garden with a terrace."""
from kit.painting import Painting
from rooms.terrace import arbour, beds, cottage, doors, farm, fences, fountain, lamps, paving, table, trees, villa
from rooms.terrace.background import background, left_foreground, right_foreground


def paint():
    terrace = Painting(1872, 1120, pixels_per_unit=16)
    terrace.picture("terrace_background", background, box=(0, 0, 1872, 1120))

    # What stands farther back comes first.
    things = (
        ("paving", (1010, 900), paving.ruined, paving.flagstones, paving.brick_baskets, paving.deck),
        ("fence", (610, 450), fences.fallen, fences.pickets, fences.dry_wall, fences.clipped_hedge),
        ("house", (960, 230), cottage.neglected, cottage.cottage, farm.farm, villa.villa),
        ("door", (1111, 480), doors.shut, doors.arched, doors.porch, doors.glazed),
        ("big_tree_left", (262, 560), trees.stump, trees.apple_tree, trees.cherry_tree, trees.cypresses),
        ("arbour", (455, 590), arbour.fallen_posts, arbour.pergola, arbour.pavilion, arbour.swing_seat),
        ("lamp", (1290, 440), lamps.broken, lamps.lantern, lamps.paper_lanterns, lamps.stone_lantern),
        ("fountain", (788, 760), fountain.dry_ring, fountain.tiered, fountain.pond, fountain.tiled_basin),
        ("table", (1410, 740), table.crate, table.tea_table, table.parasol, table.sofa_corner),
        ("flower_bed", (290, 830), beds.meadow, beds.cottage_bed, beds.raised_beds, beds.rose_garden),
    )
    for order, (name, icon, old, *looks) in enumerate(things, 1):
        terrace.looks(
            "c1_r2_" + name, {"default": old, **{str(i): look for i, look in enumerate(looks)}}, order=order, icon=icon
        )

    terrace.picture("terrace_foreground_left", left_foreground, order=len(things) + 1)
    terrace.picture("terrace_foreground_right", right_foreground, order=len(things) + 1)
    terrace.small("page", pixelsPerUnit=100)
    return terrace
