"""The board itself, what is thrown over it, and the shop around it."""
from random import Random

from blockers import TREASURES, stars
from pieces import bag, hat, shoes, small
from sugar import *

FRAME = ("#ffd3e2", "#f27aa8", "#c8487e", "#7a2450")
CELLS = {"light": ("#fff6ea", "#fdeedd"), "dark": ("#fbe3d0", "#f6d8c2")}


def cell(tones):
    return fill("M-34-34H34V34H-34z", tones[1]) + fill(box(-32.5, -32.5, 65, 65, 9), tones[0])


# ---- the frame, around a corner of the grid at 0, 0. Its middle runs 6 outside the cells.


def band(ways, gaps=("", "")):
    # END: the bright ones reach over the dark edge of the next piece, or a line shows where they meet.
    def stroke(colour, width, end="36"):
        return "".join(
            f'<path d="{way.replace("END", end)}" fill="none" stroke="{colour}" stroke-width="{width}"/>'
            for way in ways
        )

    return gaps[0] + stroke(FRAME[3], 13, "35") + gaps[1] + stroke(FRAME[1], 8) + stroke(FRAME[0], 2.6)


OUTER = "MEND-6H12A18 18 0 0 0-6 12VEND"  # around a cell at the lower right
INNER = "MEND 6H14A8 8 0 0 0 6 14VEND"  # within a gap there
SQUARE = "MEND-6H-6VEND"


def mirrored(content, x, y):
    return f'<g transform="scale({x} {y})">{content}</g>'


def corner(way, x, y):
    # Where it is bent, a corner is left between it and the cells.
    gaps = (
        (fill("M-.5-.5H14V7L7 14H-.5z", FRAME[3]), fill("M2 2H14V7L7 14H2z", FRAME[1]))
        if way == INNER
        else ("", "")
    )
    return mirrored(band([way], gaps), x, y)


def outlines():
    """Each with its place from the corner; y grows upwards there, as on the board."""
    straight = {"HT": "M-END-6HEND", "HB": "M-END 6HEND", "VL": "M-6-ENDVEND", "VR": "M6-ENDVEND"}
    for name, way in straight.items():
        yield name, band([way]), (0, 0)
    for name, x, y in (("LT", 1, 1), ("RT", -1, 1), ("LB", 1, -1), ("RB", -1, -1)):
        yield name, corner(INNER, x, y), (19 * x, -19 * y)
        yield "Round" + name, corner(OUTER, x, y), (14 * x, -14 * y)
        yield name + "_Edge", corner(SQUARE, x, y), (14 * x, -14 * y)
    yield "LT_RB", corner(INNER, 1, 1) + corner(INNER, -1, -1), (-19, 19)
    yield "RT_LB", corner(INNER, -1, 1) + corner(INNER, 1, -1), (19, 19)


# ---- rails

SIDES = {"T": (0, -34), "B": (0, 34), "L": (-34, 0), "R": (34, 0)}
RAILS = ["LR", "RL", "TB", "BT", "BR", "LB", "TL", "RT", "RB", "TR", "LT", "BL"]  # from where to where


def rail(way):
    (ax, ay), (bx, by) = SIDES[way[0]], SIDES[way[1]]
    is_straight = ax + bx == 0 and ay + by == 0
    turn = {"R": 0, "B": 90, "L": 180, "T": 270}[way[1]]
    if is_straight:
        belt = group(
            fill("M-35-27H35V27H-35z", CHOCOLATE[1])
            + line("M-35-27H35M-35 27H35", CHOCOLATE[3], 5)
            + line("M-35-27H35M-35 27H35", CHOCOLATE[0], 1.8)
            + line("M-25.5-21V21M-8.5-21V21M8.5-21V21M25.5-21V21", CHOCOLATE[2], 2.4),
            0 if ay == 0 else 90,
        )
        arrow_at, turned = (0, 0), turn
    else:
        cx, cy = ax + bx, ay + by  # the belt turns around this corner of the cell
        rings = lambda r: circle(cx, cy, r)
        spokes = "".join(
            f"M{cx + 13 * cos(t):.1f} {cy + 13 * sin(t):.1f}L{cx + 55 * cos(t):.1f} {cy + 55 * sin(t):.1f}"
            for t in (i * pi / 8 + pi / 16 for i in range(16))
        )
        belt = clipped(
            "M-34-34H34V34H-34z",
            line(rings(34), CHOCOLATE[1], 54)
            + line(spokes, CHOCOLATE[2], 2.4)
            + "".join(line(rings(r), CHOCOLATE[3], 5) + line(rings(r), CHOCOLATE[0], 1.8) for r in (7, 61)),
        )
        arrow_at = (cx * (1 - 0.7071), cy * (1 - 0.7071))
        turned = atan2(by - ay, bx - ax) * 180 / pi
    arrow = fill(
        "M-9-11L7-1.5Q9 0 7 1.5L-9 11L-4 0z",
        "#fff1de",
        f'stroke="{CHOCOLATE[3]}" stroke-width="2.4" stroke-linejoin="round" opacity=".9"',
    )
    return belt + group(arrow, turned, 1, *arrow_at)


def portal(c):
    light, base, dark, ink = TONES[c]
    return (
        fill(circle(0, -27, 31, 11), ink)
        + fill(circle(0, -27, 28, 8.5), base)
        + fill(circle(0, -26, 21, 6), ink)
        + line("M-17-26Q-10-32 0-30Q14-28 12-25Q6-21-5-24", light, 2.4)
        + fill("M-25-24Q0-10 25-24L20 14Q0 22-20 14z", down((light, 0.6), (light, 0)))
    )


# ---- milk and jelly lie over the whole ground, without seams


def milk():
    return (
        fill("M-34-34H34V34H-34z", "#f7fbff")
        + line("M-22-12Q-13-18-4-12M6 12Q15 6 24 12", "#cfe3f5", 3.5)
        + fill(circle(16, -16, 3.5), "#dfeefa")
    )


def jam():
    _, tone, dark, _ = TONES["p"]
    return (
        fill("M-34-34H34V34H-34z", tone, 'opacity=".62"')
        + line("M-22-21Q-24-12-20-7", "#fff", 4.5, 'opacity=".75"')
        + fill(circle(-15, -23, 2.6), "#fff", 'opacity=".75"')
        + fill(circle(14, 15, 5), dark, 'opacity=".3"')
        + fill(circle(20, -8, 3), dark, 'opacity=".3"')
    )


def tray():
    return jelly(box(-31, -31, 62, 62, 11), STEEL, rim=2.4) + fill(box(-25, -25, 50, 50, 7), STEEL[2], 'opacity=".45"')


def gate(milk_in=False):
    """A pipe that ends on the board's edge, below."""
    pipe = "M-19-34H19V24H-19z"
    if milk_in:
        return fill("M-14-38H14V40H-14z", across("#dcebf8", "#ffffff", "#dcebf8")) + line(
            "M-5-30V-8M5-2V20", "#cfe3f5", 3
        )
    glass = (
        fill(pipe, SUGAR[1], 'opacity=".55"')
        + line("M-19-30V24M19-30V24", SUGAR[3], 3)
        + line("M-11-34V18", "#fff", 4, 'opacity=".9"')
    )
    return (
        glass
        + solid(
            box(-28, 16, 56, 22, 8), FRAME, line("M-16 14V40M0 14V40M16 14V40", "#fff", 5, 'opacity=".75"')
        )
        + solid(
            box(-24, -34, 48, 12, 6),
            FRAME,
            line("M-12-36V-20M0-36V-20M12-36V-20", "#fff", 4, 'opacity=".75"'),
            rim=2.6,
        )
    )


ARROW = rounded([(-9, -22), (9, -22), (9, 0), (21, 0), (0, 23), (-21, 0), (-9, 0)], 5)


def cow_bell():
    strap = line("M-9-18A9 9 0 0 1 9-18", CHOCOLATE[3], 8) + line("M-9-18A9 9 0 0 1 9-18", TONES["r"][1], 4)
    clapper = solid(circle(0, 18, 6), BRONZE, rim=2.4)
    bell = solid(
        "M-11-17Q0-22 11-17L20 12Q21 17 15 18Q0 22-15 18Q-21 17-20 12z",
        GOLD,
        fill("M-24 6Q0 13 24 6V12Q0 19-24 12z", "#fff3a6"),
    )
    return strap + clapper + bell + shine(-8, -6, 12, 4, 105)


def way_down(tone):
    arrow = "M-21-9Q-21-13-17-11L0-2L17-11Q21-13 21-9V-3Q21-1 19 0L2 9Q0 10-2 9L-19 0Q-21-1-21-3z"
    return "".join(
        group(
            fill(
                arrow,
                down(tone[0], tone[1]),
                f'stroke="{tone[3]}" stroke-width="2.8" stroke-linejoin="round"',
            ),
            0,
            1,
            0,
            y,
        )
        for y in (5.5, -2.5)
    )


def wall():
    bar = box(-4.5, -35.5, 9, 71, 4.5)
    return (
        fill(bar, "#fff")
        + clipped(bar, "".join(line(f"M-9 {y + 7}L9 {y - 7}", TONES["r"][1], 6) for y in range(-40, 48, 14)))
        + line(bar, TONES["r"][3], 2.8)
        + line("M-1.6-30V28", "#fff", 1.8, 'opacity=".7"')
    )


def hand():
    """Its finger's tip is the middle."""
    shape = (
        "M-7 2Q-7-5 0-5Q7-5 7 2V20Q13 17 17 21Q22 19 26 24Q32 23 33 30L32 44Q30 58 15 58H8Q-2 58-8 48L-19"
        " 33Q-20 25-12 26L-7 31z"
    )
    return (
        fill(
            shape,
            down("#fff", "#fff", "#e6dcf2"),
            'stroke="#2b2348" stroke-width="3.6" stroke-linejoin="round"',
        )
        + line("M7 20V32M17 22V33M26 25V34", "#2b2348", 2.4)
        + fill(
            "M-8 48Q8 62 26 54L28 66H-4z",
            MAGENTA[1],
            f'stroke="#2b2348" stroke-width="3.6" stroke-linejoin="round"',
        )
    )


# ---- what flies

DROP = "M0-15Q3-6 8 0Q12 6 8 11A11 11 0 0 1-8 11Q-12 6-8 0Q-3-6 0-15z"
SPLASH = (
    "M-4-20Q0-27 4-20L6-9L17-15Q24-16 21-9L12 0L24 4Q30 9 23 12L11 11L12 21Q10 28 5 22L-1 13L-11 21Q-18 23-16"
    " 15L-12 7L-24 6Q-30 2-24-2L-12-3L-17-13Q-17-20-10-16L-5-10z"
)


def flying():
    for c, tone in TONES.items():
        yield f"jam_drop_{c}", jelly(DROP, tone, rim=2.6) + shine(-4, 3, 6, 3, -60), 36
        yield f"jam_splash_{c}", jelly(SPLASH, tone, rim=2.8) + shine(-4, -7, 8, 4), 68
    yield "chocolate_drop", solid(DROP, CHOCOLATE, rim=2.6) + shine(-4, 3, 6, 3, -60), 36
    yield "slime_drop", jelly(DROP, ("#e2ff9e", "#86d32f", "#3f9a2a", "#14502f"), rim=2.6) + shine(
        -4, 3, 6, 3, -60
    ), 36
    yield "feather", group(
        solid(
            "M-2 17Q-13 5-8-8Q-5-17 3-19Q11-12 9 0Q8 9 0 17z",
            ("#a9b6ec", "#5f6fbe", "#3d4a92", "#171d45"),
            rim=2.4,
        )
        + line("M-3 19Q-1 4 2-10", "#d5dcff", 2),
        20,
    ), 44
    yield "crumb", solid(rounded([(-8, -5), (1, -9), (9, -2), (5, 8), (-6, 7)], 4), BISCUIT, rim=2.4), 24
    yield "sugar_shard", solid(
        "M0-14L8-2L2 14L-8 1z", SUGAR, line("M0-14L1 0L2 14M-8 1L1 0L8-2", "#fff", 1.8), rim=2.2
    ), 32
    yield "thread", line("M-13 4C-8-12 2 14 13-5", TURQUOISE[3], 7.5) + line(
        "M-13 4C-8-12 2 14 13-5", TURQUOISE[1], 4
    ), 36
    yield "ribbon_roll", (
        fill(circle(0, 0, 17), MAGENTA[1], f'stroke="{MAGENTA[3]}" stroke-width="3"')
        + line("M0 0C4-4 8 2 4 6C-2 11-10 4-7-4C-3-13 11-11 13 0", MAGENTA[3], 2.6)
        + line("M-12-5Q-9-12-2-13", "#fff", 3)
    ), 40
    for n, treasure in TREASURES.items():
        yield f"treasure_{n}", treasure(), 68
    yield "stun_stars", stars(), 68


def pudding():
    tone = TONES["p"]
    plate = fill(circle(0, 22, 31, 7.5), SUGAR[1], f'stroke="{SUGAR[3]}" stroke-width="2.8"')
    grooves = line("M-7-16L-11 24M7-16L11 24", tone[0], 3.4, 'opacity=".6"')
    return (
        plate
        + jelly("M-14-13Q0-20 14-13L23 18Q24 24 0 24Q-24 24-23 18z", tone, grooves)
        + jelly(circle(0, -19, 6.5), TONES["r"], rim=2.4)
        + shine(-12, 0, 11, 4.5, -72)
    )


def draw():
    for name, tones in CELLS.items():
        save(f"cell_{name}", cell(tones))
    save("cell_rail", fill("M-34-34H34V34H-34z", CHOCOLATE[2]))
    for number_, way in enumerate(RAILS, 1):
        save(f"rail_{number_}", rail(way))
    for c in TONES:
        save(f"portal_{c}", portal(c), 68, 80, at=(-34, -40))
    for name, content, (x, y) in outlines():
        save(f"outline_{name}", content, 112, 112, at=(x - 56, -y - 56))
    save("wall", wall(), 14, 76)
    save("milk", milk())
    save("jelly", jam())
    save("tray", tray())
    save("gate", gate(), 68, 80)
    save("gate_milk", gate(True), 68, 80)
    save("gate_arrow", jelly(ARROW, TONES["g"]) + shine(-4, -14, 6, 3, 90))
    save("cow_bell", group(cow_bell(), 0, 0.92, 0, 2), 56)
    save("bring_down_start", way_down(GOLD), 56, 40)
    save("bring_down_end", way_down(TONES["g"]), 56, 40)
    save(
        "region_edge",
        fill("M-2-34H10V34H-2z", across(("#ffe55a", 0.8), ("#ffe55a", 0)))
        + fill("M-2.5-34H2.5V34H-2.5z", "#b3660a")
        + fill("M-1.2-34H1.2V34H-1.2z", "#fff3a6"),
        20,
        68,
    )
    save(
        "hint_edge",
        line("M0-34V34", "#b3660a", 8) + line("M0-34V34", "#ffe55a", 4.6) + line("M0-34V34", "#fff", 1.8),
        14,
        78,
    )
    save(
        "drag_line",
        line("M0-30V30", "#1c5cc8", 8, 'stroke-dasharray="0 12"')
        + line("M0-30V30", "#fff", 5, 'stroke-dasharray="0 12"'),
        14,
        76,
    )
    save("hint_hand", hand(), 144, 144)
    for name, content, size in flying():
        save(name, content, size)
    save(
        "goal_bring_down",
        group(shoes(), 0, 0.6, 14, -13) + group(bag(), 0, 0.6, -15, -12) + group(hat(), 0, 0.64, 0, 14),
    )
    save("goal_jelly", pudding())
    save(
        "goal_milk",
        jelly(
            "M0-30Q6-16 16-5Q27 9 18 20A24 24 0 0 1-18 20Q-27 9-16-5Q-6-16 0-30z",
            ("#ffffff", "#eef7ff", "#b7d6f2", "#3f6fa8"),
        )
        + shine(-9, 6, 12, 5.5, -70),
    )
    from blockers import gingerbread

    save(
        "goal_gingerbread",
        fill(circle(0, 0, 30), "#ffe9c9", f'stroke="{BISCUIT[3]}" stroke-width="3"')
        + clipped(circle(0, 0, 28.5), group(gingerbread(68), 0, 0.88, 0, 36)),
    )
    save("backdrop", shop(), 1640, 820)


# ---- the shop: soft, without outlines, its middle calm

GLASS = ["#ee7d8b", "#f5ae6c", "#f3cd67", "#93cb78", "#77b3e6", "#b593dd"]  # what is in the jars


def jar(x, y, width, height, full, tone):
    return (
        f'<rect x="{x}" y="{y - height}" width="{width}" height="{height}" rx="15" fill="#f4fffb"'
        f' fill-opacity=".7"/><rect x="{x + 5}" y="{y - full - 5}" width="{width - 10}" height="{full}" rx="11"'
        f' fill="{tone}"/><rect x="{x + 10}" y="{y - height + 12}" width="8" height="{height - 26}" rx="4"'
        f' fill="#fff" fill-opacity=".45"/><rect x="{x + 8}" y="{y - height - 11}" width="{width - 16}"'
        ' height="15" rx="6" fill="#cf6d92"/>'
    )


def shop():
    random = Random(4)
    wall_ = fill("M-820-410H820V410H-820z", down("#5fb7bd", "#86cfca", "#a9dfd3"))
    wall_ += "".join(
        f'<path d="M{x}-410h58v820h-58z" fill="#fff" fill-opacity=".13"/>' for x in range(-813, 820, 116)
    )
    light = fill("M-820-410H820V410H-820z", round_glow(0.5, 0.45, 0.5, ("#fff6dc", 0.75), ("#fff6dc", 0)))
    shelves = ""
    for y in (-150, 20, 190):
        shelves += (
            f'<path d="M0 {y + 15}H830v16H0z" fill="#2f8590" fill-opacity=".3"/><path d="M0 {y}H830v15H0z"'
            f' fill="#c98a5f"/><path d="M0 {y}H830v5H0z" fill="#e9b78d"/>'
        )
        x = 350
        while x < 815:
            width, height = random.choice([58, 66, 76]), random.choice([78, 92, 106])
            full = round(height * random.uniform(0.5, 0.78))
            shelves += jar(x, y, width, height, full, random.choice(GLASS))
            x += width + 15
    shelves = f'<g id="shelves">{shelves}</g><use href="#shelves" transform="scale(-1 1)"/>'
    awning = ""
    for i in range(-9, 9):
        awning += (
            f'<path d="M{i * 92}-410h92v30a46 34 0 0 1-92 0z" fill="{"#fff3ec" if i % 2 else "#f29db8"}"/>'
        )
    awning += '<path d="M-820-410H820v20H-820z" fill="#d56f94"/>'
    counter = (
        fill("M-820 322H820V410H-820z", down("#eda9bf", "#d27f9f"))
        + fill("M-820 306H820V330H-820z", "#fff6ee")
        + fill("M-820 330H820V338H-820z", "#a9587a", 'fill-opacity=".45"')
    )
    return wall_ + shelves + light + awning + counter
