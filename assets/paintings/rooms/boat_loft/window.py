"""Ships come home, and the lighthouse has just been lit."""

import math
from random import Random

from kit.colour import BRASS, RED, WHITE, lit, mix
from kit.solids import box
from kit.space import flat, rounded
from kit.svg import across, clipped, disc, down, ellipse, gradient, group, inked, path, polygon, polyline, radial
from kit.wares import cobweb
from rooms.boat_loft.places import ROOM, WINDOW

U, V, WIDTH, TALL = WINDOW
END, TOP, MIDDLE = U + WIDTH, V + TALL, U + WIDTH / 2
FACE = ROOM.front()


def on_wall(data=None):
    return flat(FACE, data or rounded(U, V, WIDTH, TALL))


def boat(x, y, size, hull, sail):
    drawn = path("M-34 0h70l-12 17h-46z", hull, "#3c1c3c", 1.8)
    drawn += path("M0 -3V-74M0 -70L32 -8H3zM-4 -58L-28 -8h24z", sail, "#8c5c74", 1.6)
    return group(drawn, at=(x, y), scale=size)


def harbour(outline, dull=0.0):
    def colour(tone):
        return mix(tone, "#7c7890", dull)

    x, y = ROOM(MIDDLE, V)
    sea = y - 104
    body = path(outline, down(colour("#5c6cc8"), colour("#e88ca8"), colour("#ffc078")))
    for dx, dy, wide in ((-150, -196, 100), (40, -226, 130), (160, -170, 80), (-70, -164, 70)):
        body += ellipse(x + dx, y + dy, wide, 8, colour("#ffd8c0"), opacity=0.7)
    body += ellipse(x - 36, sea - 6, 120, 120, radial((0, "#fff2c0", 0.9), (0.3, "#ffdc90", 0.5), (1, "#ffb878", 0)))
    body += ellipse(x - 36, sea - 8, 36, 36, colour("#fff0b4"))
    body += path(
        f"M{x - 280:.0f} {sea:.0f}h560v130h-560z", down(colour("#f0946c"), colour("#8c5c9c"), colour("#34408c"))
    )
    glitter = "".join(
        f"M{x - 36 - wide:.0f} {sea + dy:.0f}h{2 * wide}"
        for dy, wide in ((7, 34), (17, 24), (28, 32), (41, 18), (56, 26), (72, 14))
    )
    body += path(glitter, "none", colour("#ffe8a8"), 4.4, opacity=0.85)
    body += path(
        f"M{x + 78:.0f} {sea + 9:.0f}C{x + 96:.0f} {sea - 36:.0f} {x + 190:.0f} {sea - 40:.0f} {x + 270:.0f} {sea + 9:.0f}"
        "z",
        colour("#4c3c74"),
    )
    # The lighthouse on its rock.
    a, b = x + 146, sea - 22
    body += path(f"M{a - 15:.0f} {b:.0f}l5 -92h20l5 92z", across(colour("#ffffff"), colour("#d8c8dc")))
    body += "".join(
        path(
            f"M{a - 14 + k * 1.4:.1f} {b - 12 - k * 28}l{0.9:.1f} -15h{26 - k * 2.8:.1f}l{0.9:.1f} 15z",
            colour("#e8444c"),
        )
        for k in range(3)
    )
    body += path(
        f"M{a - 14:.0f} {b - 92:.0f}h28v-5h-28zM{a - 8:.0f} {b - 97:.0f}"
        f"h16v-16h-16zM{a - 11:.0f} {b - 113:.0f}l11 -13l11 13"
        "z",
        colour("#3c2c5c"),
    )
    if not dull:
        beam = gradient(((0, "#fff2b0", 0), (1, "#fff2b0", 0.55)), end=(1, 0))
        body += path(f"M{a:.0f} {b - 105:.0f}L{a - 290:.0f} {b - 160:.0f}V{b - 104:.0f}z", beam)
        body += ellipse(a, b - 105, 34, 34, radial((0, "#fffbe0"), (0.25, "#ffe88c", 0.8), (1, "#ffe07a", 0)))
    body += boat(x - 140, sea + 34, 0.92, colour("#e8444c"), colour("#fff6e4")) + boat(
        x + 46, sea + 8, 0.5, colour("#3c5c9c"), colour("#ffe0c0")
    )
    gulls = "".join(
        f"M{x + dx:.0f} {y + dy:.0f}q8 -9 14 0q7 -9 15 0" for dx, dy in ((-96, -210), (-60, -190), (30, -180))
    )
    return clipped(body + path(gulls, "none", colour("#fff4f0"), 3), outline)


def sill(material):
    return box(ROOM, (U - 0.12, END + 0.12), (V - 0.1, V), (-0.22, 0), material)


def bars(material, columns=3, rows=2):
    lines = "".join(f"M{U + i * WIDTH / columns} {V}L{U + i * WIDTH / columns} {TOP}" for i in range(columns + 1))
    lines += "".join(f"M{U} {V + j * TALL / rows}L{END} {V + j * TALL / rows}" for j in range(rows + 1))
    return "".join(path(on_wall(lines), "none", colour, width) for colour, width in zip(material, (15, 11, 2.2)))


def shutters():
    """White sashes, and red shutters with an anchor each."""
    drawn = ""
    for side in (-1, 1):
        edge = U - 0.06 if side < 0 else END + 0.06
        a, b = sorted((edge, edge + side * 0.43))
        face = ROOM.front(-0.05)
        drawn += path(
            flat(face, rounded(a, V - 0.04, 0.43, TALL + 0.08)),
            across(RED[2], RED[1]) if side < 0 else across(RED[1], lit(RED[1], -0.2)),
            RED[0],
            2,
        )
        drawn += path(flat(face, rounded(a + 0.05, V + 0.03, 0.33, TALL - 0.06)), "none", RED[0], 3, opacity=0.6)
        slats = "".join(
            f"M{a + 0.08} {v}L{b - 0.08} {v}"
            for v in (V + 0.09 + k * 0.075 for k in range(17))
            if abs(v - V - TALL / 2) > 0.25
        )
        drawn += path(flat(face, slats), "none", RED[0], 3, opacity=0.55)
        x, y = face((a + b) / 2, V + TALL / 2)
        anchor = "M0 -26V26M-13 -13H13M-24 6Q-22 26 0 27Q22 26 24 6M-24 6l-6 9M-24 6l9 5M24 6l6 9M24 6l-9 5"
        drawn += path(anchor, "none", RED[0], 11, transform=f"translate({x:.1f} {y:.1f})") + path(
            anchor, "none", "#fff6ec", 6, transform=f"translate({x:.1f} {y:.1f})"
        )
        drawn += ellipse(x, y - 33, 6, 6, "none", "#fff6ec", 4.6)
    lintel = box(ROOM, (U - 0.1, END + 0.1), (TOP + 0.02, TOP + 0.12), (-0.12, 0), WHITE)
    x, y = ROOM(MIDDLE + 0.5, V, -0.12)
    bottle = path(
        "M-58 -18Q-62 -40 -34 -42H28Q36 -42 42 -34H62V-24H42Q36 -16 28 -16H-34Q-54 -16 -58 -18z",
        "#d8f4f4",
        "#4c7c8c",
        2,
        opacity=0.75,
    )
    bottle += (
        boat(-8, -25, 0.3, "#e8444c", "#ffffff")
        + path("M62 -35h12v12h-12z", "#b8744c", "#5c3438", 1.6)
        + path("M-44 -35Q-10 -40 22 -37", "none", "#ffffff", 3.4)
    )
    bottle += path("M-44 -2l8 -14M30 -2l-8 -14M-50 -2h88", "none", "#8c5444", 6)
    return (
        harbour(on_wall())
        + inked(bars(WHITE) + sill(WHITE) + lintel, "#3c2c6c", 2.3, 0.4)
        + inked(drawn, "#4a0c38", 2.4, 0.45)
        + inked(group(bottle, at=(x, y)), "#34304c", 1.8, 0.4)
    )


def great_porthole():
    """From a steamer, with brass bolts as large as fists."""
    radius, v = 0.72, V + 0.62
    x, y = ROOM(MIDDLE, v)
    r = radius * ROOM.scale()
    drawn = ellipse(x, y, r + 30, r + 30, down(BRASS[2], BRASS[1], BRASS[0]), BRASS[0], 2) + ellipse(
        x, y, r + 8, r + 8, "none", BRASS[0], 5
    )
    glass = disc(x, y, r)
    view = harbour(glass) + path(glass, "none", "#5c3010", 6)
    view += clipped(
        path(
            f"M{x - 130:.1f} {y + 20:.1f}l120 -170M{x - 90:.1f} {y + 50:.1f}l120 -170",
            "none",
            "#ffffff",
            13,
            opacity=0.28,
        ),
        glass,
    )
    bolts = ""
    for i in range(12):
        t = i / 12 * math.tau + 0.13
        a, b = x + math.cos(t) * (r + 19), y + math.sin(t) * (r + 19)
        bolts += ellipse(a, b, 8, 8, radial(BRASS[2], BRASS[1], BRASS[0]), BRASS[0], 1.6)
    hinge = path(
        f"M{x + r + 22:.1f} {y - 40:.1f}h30v24h-30zM{x + r + 22:.1f} {y + 16:.1f}h30v24h-30z",
        down(BRASS[2], BRASS[1]),
        BRASS[0],
        2,
    )
    shade = ellipse(x + 9, y + 14, r + 32, r + 32, "#1c1450", opacity=0.35, blur=8)
    shelf = box(ROOM, (MIDDLE - 0.8, MIDDLE + 0.8), (V - 0.22, V - 0.16), (-0.2, 0), ("#5c3034", "#a86c4c", "#e4b07c"))
    gull = path("M-30 0C-44 -20 -24 -44 0 -40Q10 -58 26 -54Q40 -50 36 -36C44 -10 20 6 -6 4z", "#ffffff", "#5c5480", 2)
    gull += path("M-40 -6Q-20 -34 14 -24Q6 0 -20 4z", "#b8bcd8", "#5c5480", 1.8) + path(
        "M36 -46l18 5l-17 5z", "#ffb03a", "#8c5420", 1.4
    )
    gull += ellipse(28, -46, 3.4, 3.8, "#24204c") + path("M-4 4v14M8 4v14", "none", "#e8843c", 4)
    return (
        shade
        + inked(drawn + hinge + view + bolts, "#4a2410", 2.6, 0.45)
        + inked(shelf + group(gull, at=ROOM(MIDDLE + 0.5, V - 0.06, -0.1)), "#34204c", 2.2, 0.4)
    )


def captains_gallery():
    """The stern of a galleon: five windows, carved and gilded."""
    green, gold = ("#0c4450", "#1f8484", "#7cd8c8"), BRASS
    out = f"M{U - 0.02} {V}L{U + 0.1} {TOP - 0.06}Q{MIDDLE} {TOP + 0.36} {END - 0.1} {TOP - 0.06}L{END + 0.02} {V}Z"
    drawn = path(on_wall(out), down(green[2], green[1], green[1]), green[0], 2.4)
    views, count, gap = "", 5, 0.075
    wide = (WIDTH - 0.3 - gap * (count - 1)) / count
    for i in range(count):
        a = U + 0.15 + i * (wide + gap)
        high = TOP - 0.12 + 0.2 * (1 - abs(i - 2) / 2) ** 0.8
        lean = (2 - i) * 0.02
        shape = (
            f"M{a} {V + 0.14}L{a + lean} {high - 0.24}Q{a + lean + wide / 2} {high + 0.08} {a + lean + wide} {high - 0.24}"
            f"L{a + wide} {V + 0.14}Z"
        )
        glass = on_wall(shape)
        panes = (
            "".join(f"M{a - 0.1} {V + 0.14 + k * 0.2}L{a + wide + 0.1} {V + 0.14 + k * 0.2}" for k in range(1, 6))
            + f"M{a + wide / 2} {V}L{a + lean + wide / 2} {TOP + 0.2}"
        )
        views += (
            harbour(glass)
            + clipped(path(on_wall(panes), "none", "#4a2c3c", 3.6), glass)
            + path(glass, "none", gold[0], 9)
            + path(glass, "none", gold[1], 5.4)
        )
    lantern = ""
    for u in (U + 0.02, END - 0.02):
        x, y = ROOM(u, V + TALL * 0.46, -0.1)
        lantern += path(
            f"M{x - 16:.1f} {y + 24:.1f}h32l5 -44h-42zM{x - 24:.1f} {y - 20:.1f}h48l-24 -24z",
            down(gold[2], gold[1]),
            gold[0],
            2,
        )
        lantern += path(
            f"M{x - 10:.1f} {y + 18:.1f}h20l3 -32h-26z", radial("#fffbe0", "#ffd868", "#ffa83c"), gold[0], 1.6
        ) + ellipse(x, y - 46, 6, 6, gold[1], gold[0], 1.6)
    board = box(ROOM, (U - 0.14, END + 0.14), (V - 0.12, V + 0.02), (-0.24, 0), green)
    scrolls = ""
    for i in range(9):
        x, y = ROOM(U + 0.05 + i * 0.275, V - 0.05, -0.245)
        scrolls += ellipse(x, y, 15, 8, gold[1], gold[0], 2) + ellipse(x, y, 6, 4, gold[2])
    x, y = ROOM(MIDDLE, TOP + 0.2)
    star = (
        "M"
        + "L".join(
            f"{x + math.sin(k * math.pi / 8) * r:.1f} {y - math.cos(k * math.pi / 8) * r:.1f}"
            for k, r in enumerate((32, 11, 19, 11) * 4)
        )
        + "z"
    )
    return inked(drawn + views + board + scrolls + path(star, gold[1], gold[0], 2) + lantern, "#14244c", 2.6, 0.45)


def nailed_up():
    """An old sail keeps most of the wind out."""
    random, old = Random(8), ("#50486c", "#9c94ac", "#c8c0d0")
    drawn = harbour(on_wall(), 0.45) + path(on_wall(), "#b8b4cc", opacity=0.2)
    x, y = ROOM(END - 0.36, V + 0.34)
    hole = [
        (
            x + math.cos(k / 9 * math.tau) * random.uniform(20, 44),
            y + math.sin(k / 9 * math.tau) * random.uniform(18, 34),
        )
        for k in range(9)
    ]
    drawn += polygon(hole, "#5c5c94", "#f0ecff", 2.4) + "".join(
        polyline([p, (x + (p[0] - x) * 1.6, y + (p[1] - y) * 1.6)], "#f0ecff", 1.8) for p in hole[::2]
    )
    face = ROOM.front(-0.05)
    low = "".join(f"L{END - 0.62 - i * 0.2} {V + (0.34 if i % 2 else 0.18) + i * 0.045}" for i in range(8))
    sail = flat(
        face, f"M{U - 0.14} {TOP + 0.1}L{END - 0.3} {TOP + 0.02}L{END - 0.46} {V + 0.66}{low}L{U - 0.1} {V + 0.6}Z"
    )
    cloth = path(sail, across("#d0c4bc", "#b4a8b0", "#94889c"))
    seams = "".join(f"M{U + k * 0.42} {TOP + 0.1}L{U + k * 0.36} {V + 0.2}" for k in range(1, 5))
    cloth += clipped(path(flat(face, seams), "none", "#84788c", 3, stroke_dasharray="8 6"), sail)
    patch = flat(
        face, f"M{U + 0.5} {TOP - 0.5}L{U + 0.86} {TOP - 0.46}L{U + 0.82} {TOP - 0.16}L{U + 0.46} {TOP - 0.2}Z"
    )
    cloth += path(patch, "#a4646c", "#e0d0cc", 2.6, stroke_dasharray="6 5")
    nails = "".join(
        ellipse(*face(u, v), 4.6, 4.6, "#34284c")
        for u, v in ((U - 0.08, TOP + 0.04), (MIDDLE - 0.2, TOP + 0.03), (END - 0.36, TOP - 0.03))
    )
    return (
        drawn
        + inked(bars(old) + sill(old), "#2c2448", 2.2, 0.25)
        + cobweb(*ROOM(END - 0.03, TOP - 0.03), 94, 176, 90, 5)
        + inked(cloth + nails, "#342848", 2.3, 0.25)
    )
