"""Where a sailor sleeps when he is at home."""

from kit.colour import BLUE, BRASS, OAK, RED, TEAL, WHITE, YELLOW, lit
from kit.joinery import panel, planks
from kit.solids import box, rod, slab, stands, turned
from kit.space import flat, oval, rounded
from kit.svg import across, clipped, down, ellipse, group, inked, path, polygon, polyline, radial
from rooms.boat_loft.places import BED
from rooms.reading_room.light import glow
from rooms.reading_room.seats import round_board

HALF, DEEP = 1.2, 0.96  # half its length, and its depth
FRONT = BED.front(-DEEP)


def shade(half=HALF, deep=DEEP, height=0.4):
    return stands(BED, (-half, half), (-deep, 0), height)


def pillow(u, v, w, material=WHITE, size=1.0, turn=0):
    """A soft one that lies on its back."""
    x, y = BED(u, v, w)
    drawn = path(
        "M-62 6Q-70 -26 -56 -34Q0 -44 56 -34Q70 -26 62 6Q56 22 0 18Q-56 22 -62 6z",
        down(material[2], material[1]),
        material[0],
        2,
    )
    drawn += path("M-40 -26Q0 -34 36 -27M-50 8Q-30 2 -16 8M50 6Q36 2 26 8", "none", material[0], 2.2, opacity=0.5)
    return group(drawn, at=(x, y), scale=size, turn=turn)


def rowing_boat():
    """It brought him home in a storm. Now it has a mattress."""
    red, white = RED, ("#a898c0", "#f4f0f4", "#ffffff")
    x0, x1 = -1.32, 1.36  # stern and bow

    def sheer(u):
        """The upper edge rises to both ends."""
        return 0.6 + 0.16 * (abs(u) / 1.3) ** 2.2 + (0.12 if u > 1.2 else 0)

    steps = [x0 + (x1 - x0) * i / 16 for i in range(17)]
    far = [BED(u, sheer(u), -0.14 - 0.26 * (abs(u) / 1.36) ** 3) for u in steps]
    near = [BED(u, sheer(u), -DEEP + 0.3 * (abs(u) / 1.36) ** 3) for u in steps]
    keel = [
        BED(x0 + 0.2, 0.1, -0.7),
        BED(-0.8, 0.05, -0.72),
        BED(0, 0.04, -0.74),
        BED(0.8, 0.06, -0.72),
        BED(x1 - 0.2, 0.2, -0.66),
    ]
    inside = polygon(far + near[::-1], down("#6a3430", "#a8684c"))
    bed = slab(BED.at(0, -0.54), round_board(1.02, 0.33, 0.14), (0.3, 0.66), white)
    bed += pillow(-0.72, 0.74, -0.42, WHITE, 1.05) + pillow(-0.6, 0.72, -0.62, YELLOW, 0.78, 8)
    cover = "".join(
        polygon(
            [BED(a, 0.71, -0.2), BED(a + 0.165, 0.71, -0.2), BED(a + 0.165, 0.68, -0.9), BED(a, 0.68, -0.9)],
            down(lit(c, 0.02), lit(c, 0.2)),
        )
        for a, c in ((-0.3 + i * 0.16, (BLUE[1], "#ffffff")[i % 2]) for i in range(8))
    )
    hull = near + keel[::-1]
    side = polygon(hull, down(red[2], red[1], red[0]))
    hull_path = "M" + "L".join("%.1f %.1f" % p for p in hull) + "z"
    lines = ""
    for k in (0.3, 0.56, 0.8):
        lines += "M" + "L".join(
            "%.1f %.1f" % (a[0] + (b[0] - a[0]) * k * 0.3, a[1] + (b[1] - a[1]) * k)
            for a, b in zip(near, [BED(u * 0.88, 0.05 + 0.1 * (abs(u) / 1.3) ** 3, -0.72) for u in steps])
        )
    side += clipped(path(lines, "none", red[0], 3, opacity=0.65), hull_path)
    band = "M" + "L".join("%.1f %.1f" % (x, y + 12) for x, y in near)
    side += clipped(path(band, "none", "#ffffff", 19), hull_path)
    rim = (
        polyline(near, "#5c2c2c", 13)
        + polyline(near, OAK[1], 8.5)
        + polyline([(x, y - 2) for x, y in near], OAK[2], 2.4)
    )
    back_rim = polyline(far, "#5c2c2c", 11) + polyline(far, OAK[1], 7)
    mast = rod([BED(0.94, 0.3, -0.44), BED(0.94, 2.3, -0.44)], OAK, 12)
    x, y = BED(0.94, 2.16, -0.44)
    s = BED.scale() / 190
    sail = path("M-8 4Q-110 60 -196 196Q-104 220 -8 208z", across("#ffffff", "#fff4e0", "#e0cccc"), "#8c7090", 2.2)
    sail += path("M-44 26Q-70 130 -70 212M-92 66Q-130 140 -136 208", "none", "#c8b4c0", 2.4) + path(
        "M-196 196Q-104 220 -8 208", "none", RED[1], 6
    )
    sail += path("M8 -16h50l-14 13l14 13h-50z", RED[1], RED[0], 1.8)
    x2, y2 = BED(-0.1, 0.4, -0.93)
    name = path(
        f"M{x2 - 30:.1f} {y2 + 12:.1f}q16 -16 30 0t30 0M{x2 - 30:.1f} {y2 + 27:.1f}q16 -16 30 0t30 0",
        "none",
        "#ffffff",
        5,
        opacity=0.85,
    )
    blocks = "".join(
        box(BED, (u, u + 0.16), (0, 0.16), (-0.86, -0.3), ("#5c3438", "#9c6448", "#d89c6c")) for u in (-0.86, 0.66)
    )
    oar = rod([BED(-1.02, 0.02, -1.12), BED(-0.62, 1.0, -0.9)], OAK, 8)
    a, b = BED(-1.06, -0.02, -1.12)
    oar += path(f"M{a - 10:.1f} {b + 4:.1f}l20 8l22 -66l-16 -8q-20 22 -26 66z", RED[1], RED[0], 2)
    return (
        shade(1.1, 0.9, 0.5)
        + inked(blocks + back_rim + inside + bed + cover + mast + group(sail, at=(x, y), scale=s), "#44143c", 2.6, 0.4)
        + inked(side + name + rim, "#44143c", 2.6, 0.45)
    )


def box_bed():
    """A cupboard to sleep in, with a curtain for bad weather."""
    wood, high = ("#a88490", "#f0dcc4", "#fffaf0"), 2.18
    drawn = box(BED, (-HALF, HALF), (0, high), (-DEEP, 0), wood)
    for i in range(3):
        a = -HALF + 0.06 + i * 0.77
        drawn += panel(BED, (a, a + 0.74), (0.06, 0.44), -DEEP, wood, (a + 0.37, 0.32))
    hole = (
        f"M{0.12 - HALF} 0.52L{0.12 - HALF} 1.62Q{0.12 - HALF} 2.02 0 2.02"
        f"Q{HALF - 0.12} 2.02 {HALF - 0.12} 1.62L{HALF - 0.12} 0.52Z"
    )
    opening = flat(FRONT, hole)
    x, y = FRONT(0, 1.5)
    inside = path(opening, radial("#7c5ca0", (0.6, "#4a3c84"), (1, "#2a2458"), middle=(0.5, 0.3), radius=0.8))
    stars = "".join(
        f"M{x + dx:.0f} {y + dy:.0f}l3 8l8 1l-6 5l2 8l-7 -4l-7 4l2 -8l-6 -5l8 -1z"
        for dx, dy in ((-130, -50), (-70, -74), (30, -80), (96, -52), (150, -14), (-20, -34))
    )
    inside += path(stars, "#ffe08c")
    inside += path(
        flat(FRONT, rounded(0.1 - HALF, 0.5, 2 * HALF - 0.2, 0.27, 0.04)), down("#ffffff", "#d8cce4"), "#8c80a8", 2
    )
    px, py = FRONT(-0.78, 0.86)
    inside += group(
        path("M-64 18Q-72 -30 -54 -38Q0 -50 56 -38Q72 -30 62 18z", down("#ffffff", "#e4dcec"), "#8c80a8", 2),
        at=(px, py),
    )
    cover = (
        f"M-0.46 0.8Q-0.1 0.96 0.4 0.9Q0.9 0.98 {HALF - 0.12} 0.86L{HALF - 0.12} 0.56L-0.5 0.56Q-0.54 0.7 -0.46 0.8Z"
    )
    inside += path(flat(FRONT, cover), down("#ff8c78", "#e0384c"), RED[0], 2.2)
    patches = "".join(
        flat(FRONT, oval(u, v, 0.045))
        for u, v in ((-0.3, 0.74), (-0.08, 0.84), (0.14, 0.72), (0.36, 0.82), (0.58, 0.72), (0.8, 0.84), (0.98, 0.7))
    )
    inside += path(patches, "#fff2dc")
    lamp_x, lamp_y = FRONT(0.44, 1.56)
    inside += (
        path(f"M{lamp_x:.1f} {lamp_y - 90:.1f}v60", "none", BRASS[0], 4)
        + path(
            f"M{lamp_x - 17:.1f} {lamp_y + 18:.1f}h34l4 -38h-42zM{lamp_x - 22:.1f} {lamp_y - 20:.1f}h44l-22 -20z",
            BRASS[1],
            BRASS[0],
            2,
        )
        + path(f"M{lamp_x - 10:.1f} {lamp_y + 12:.1f}h20l2 -26h-24z", "#fff6c0")
    )
    drawn += clipped(inside, opening) + path(opening, "none", wood[0], 9) + path(opening, "none", wood[2], 3)
    drape = ""
    for side in (-1, 1):
        e = 0.13 - HALF if side < 0 else HALF - 0.13

        def at(du, v):
            return f"{e - side * du:.3f} {v:.3f}"

        cloth = (
            f"M{at(0, 1.94)}L{at(0.44, 2.0)}C{at(0.4, 1.6)} {at(0.3, 1.4)} {at(0.1, 1.22)}"
            f"C{at(0.2, 1)} {at(0.22, 0.8)} {at(0.22, 0.54)}L{at(0, 0.54)}Z"
        )
        drape += path(flat(BED.front(-DEEP - 0.02), cloth), across(TEAL[1], TEAL[2], TEAL[1]), TEAL[0], 2)
        folds = (
            f"M{at(0.14, 1.96)}C{at(0.14, 1.6)} {at(0.12, 1.4)} {at(0.05, 1.24)}M{at(0.3, 1.98)}"
            f"C{at(0.27, 1.6)} {at(0.2, 1.4)} {at(0.08, 1.24)}M{at(0.08, 1.16)}L{at(0.12, 0.56)}"
        )
        drape += path(flat(BED.front(-DEEP - 0.02), folds), "none", TEAL[0], 3.4, opacity=0.6)
        drape += path(flat(BED.front(-DEEP - 0.03), f"M{at(-0.01, 1.21)}L{at(0.14, 1.21)}"), "none", RED[1], 9)
    cornice = box(BED, (-HALF - 0.07, HALF + 0.07), (high, high + 0.12), (-DEEP - 0.07, 0), wood)
    fish = path("M-44 0Q-10 -28 30 0Q-10 28 -44 0zM24 0l26 -17v34z", BRASS[1], BRASS[0], 2) + ellipse(
        -24, -4, 3.4, 3.4, BRASS[0]
    )
    cornice += group(fish, at=FRONT(0, 2.1), scale=0.62)
    return shade() + inked(drawn + drape + cornice, "#24184c", 2.6, 0.4) + glow(lamp_x, lamp_y, 190, 0.6)


def hammock():
    """Between two masts. Getting in takes years of practice."""
    posts = ""
    for u in (-HALF, HALF):
        posts += turned(
            BED, u, -0.5, [(0.2, 0), (0.2, 0.06), (0.08, 0.1), (0.07, 1.7), (0.1, 1.74), (0.1, 1.82), (0.03, 1.9)], OAK
        )
        for v in (1.36, 1.42, 1.48):
            x, y, rx, ry = BED.ring(u, v, -0.5, 0.078)
            posts += path(f"M{x - rx:.1f} {y:.1f}A{rx:.1f} {ry:.1f} 0 0 0 {x + rx:.1f} {y:.1f}", "none", "#fff0d0", 7)
    left, right = BED(-HALF + 0.06, 1.42, -0.5), BED(HALF - 0.06, 1.42, -0.5)
    a, b = BED(-0.82, 1.04, -0.5), BED(0.82, 1.04, -0.5)
    ropes = "".join(
        f"M{left[0]:.1f} {left[1]:.1f}L{a[0]:.1f} {a[1] + dy:.1f}"
        f"M{right[0]:.1f} {right[1]:.1f}L{b[0]:.1f} {b[1] + dy:.1f}"
        for dy in (-20, -6, 8, 22)
    )
    drawn = path(ropes, "none", "#8c6444", 5) + path(ropes, "none", "#f4dcb0", 2.6)
    low = a[1] + 118
    middle = (a[0] + b[0]) / 2
    back = (
        f"M{a[0]:.1f} {a[1] - 22:.1f}Q{middle:.1f} {low - 30:.1f} {b[0]:.1f} {b[1] - 22:.1f}"
        f"L{b[0]:.1f} {b[1] + 24:.1f}Q{middle:.1f} {low + 62:.1f} {a[0]:.1f} {a[1] + 24:.1f}"
        "z"
    )
    cloth = path(back, down("#c84458", "#8c2444"))
    inside = pillow(-0.5, 1.0, -0.5, WHITE, 0.98, 12) + pillow(-0.24, 0.88, -0.56, YELLOW, 0.74, 4)
    front = (
        f"M{a[0]:.1f} {a[1] + 4:.1f}Q{middle:.1f} {low + 20:.1f} {b[0]:.1f} {b[1] + 4:.1f}"
        f"L{b[0]:.1f} {b[1] + 26:.1f}Q{middle:.1f} {low + 132:.1f} {a[0]:.1f} {a[1] + 26:.1f}"
        "z"
    )
    stripes = path(front, down("#ffffff", "#ecd8e0"))
    wide = (b[0] - a[0]) / 11
    for i in range(0, 11, 2):
        x = a[0] + i * wide
        bend = (x + wide / 2 - middle) * 0.1
        stripes += path(
            f"M{x:.1f} {a[1] - 20:.1f}h{wide:.1f}q{-bend:.1f} 110 {-bend * 1.5:.1f} 190"
            f"h{-wide:.1f}q{bend * 0.5:.1f} -80 {bend * 1.5:.1f} -190z",
            "#e8405c",
        )
    stripes = clipped(stripes + ellipse(middle, low + 94, 190, 46, "#5c1c54", opacity=0.3, blur=12), front)
    bars_ = ""
    for x, y in (a, b):
        bars_ += polyline([(x, y - 24), (x, y + 28)], "#5c3034", 14) + polyline([(x, y - 24), (x, y + 28)], OAK[1], 9)
    fringe = ""
    for i in range(1, 28):
        t = i / 28
        x = (1 - t) ** 2 * a[0] + 2 * t * (1 - t) * middle + t * t * b[0]
        y = (1 - t) ** 2 * (a[1] + 26) + 2 * t * (1 - t) * (low + 132) + t * t * (b[1] + 26)
        fringe += f"M{x:.1f} {y - 2:.1f}v15"
    cat = path("M-46 4C-56 -30 -20 -44 8 -42C36 -42 54 -24 48 4z", down("#6c6890", "#44406c"), "#1c1840", 2)
    cat += path(
        "M-66 -10L-68 -38L-54 -29Q-42 -33 -30 -29L-18 -38L-18 -10Q-26 6 -42 6Q-60 6 -66 -10z",
        down("#6c6890", "#4c4874"),
        "#1c1840",
        2,
    )
    cat += path("M-58 -13q5 5 10 0M-38 -13q5 5 10 0", "none", "#e8e4ff", 2.8)
    x, y = BED(0.36, 0.88, -0.5)
    return (
        stands(BED, (-HALF - 0.16, HALF + 0.16), (-0.62, -0.4), 0.05, 0.3)
        + ellipse(*BED(0.1, 0, -0.6), 250, 40, "#2a1450", opacity=0.3, blur=12)
        + inked(posts, "#3c1c3c", 2.5, 0.4)
        + inked(
            drawn
            + cloth
            + inside
            + group(cat, at=(x, y), scale=0.9)
            + path(fringe, "none", "#ffe8c0", 4)
            + stripes
            + bars_,
            "#4a0c3c",
            2.5,
            0.4,
        )
    )


def fish_boxes():
    """Fish boxes and a straw sack. It smells as it looks."""
    old = ("#4c4060", "#8c7c84", "#bcaca8")
    drawn = ""
    for i in range(3):
        a = -1.06 + i * 0.7
        drawn += box(BED, (a, a + 0.66), (0, 0.3), (-0.86, -0.1), old)
        drawn += planks(BED.front(-0.86), (a + 0.01, a + 0.65), (0.02, 0.28), 2, "#8c7c80", False, 3 + i)
        x, y = BED(a + 0.33, 0.15, -0.87)
        drawn += path(
            f"M{x - 30:.1f} {y:.1f}q22 -16 44 0q-22 16 -44 0zM{x + 12:.1f} {y:.1f}l14 -9v18z",
            "none",
            "#5c5068",
            3,
            opacity=0.8,
        )
    sack = slab(BED.at(-0.02, -0.48), round_board(1.06, 0.36, 0.12), (0.3, 0.42), ("#6c5868", "#b4a08c", "#d8c8a8"))
    straw = "".join(
        polyline([BED(u, 0.33, -0.85), BED(u + d, 0.2, -0.87)], "#d8b468", 3)
        for u, d in ((-0.94, -0.05), (-0.88, 0.02), (0.86, 0.05), (0.92, -0.02), (0.98, 0.04))
    )
    sack += "".join(
        polyline([BED(-0.9 + k * 0.6, 0.425, -0.14), BED(-0.86 + k * 0.58, 0.425, -0.82)], "#94806c", 2.4, opacity=0.7)
        for k in range(4)
    )
    x, y = BED(0.46, 0.42, -0.5)
    blanket = path(
        f"M{x - 130:.1f} {y - 46:.1f}Q{x - 40:.1f} {y - 66:.1f} {x + 96:.1f} {y - 48:.1f}"
        f"Q{x + 116:.1f} {y:.1f} {x + 92:.1f} {y + 70:.1f}l-20 -12l-14 24l-22 -18"
        f"l-26 26l-24 -24l-28 14Q{x - 66:.1f} {y + 20:.1f} {x - 130:.1f} {y - 46:.1f}"
        "z",
        across("#7c84a8", "#5c6490"),
        "#34305c",
        2,
    )
    blanket += path(
        f"M{x - 90:.1f} {y - 42:.1f}Q{x - 40:.1f} {y + 10:.1f} {x - 20:.1f} {y + 66:.1f}"
        f"M{x + 20:.1f} {y - 52:.1f}Q{x + 46:.1f} {y + 10:.1f} {x + 42:.1f} {y + 70:.1f}",
        "none",
        "#a8acc8",
        6,
        opacity=0.5,
    )
    hook = path(flat(BED.front(0.08), "M-0.7 1.9L-0.7 1.72"), "none", "#34305c", 6)
    x, y = BED(-0.7, 1.7, 0.08)
    net = f"M{x:.1f} {y:.1f}" + "".join(
        f"M{x:.1f} {y:.1f}Q{x + dx * 0.4:.1f} {y + 60:.1f} {x + dx} {y + 120 - abs(dx) * 0.3:.1f}"
        for dx in (-46, -28, -10, 10, 28, 46)
    )
    net += "".join(
        f"M{x - 12 - k * 11:.1f} {y + 30 + k * 24:.1f}Q{x:.1f} {y + 44 + k * 26:.1f} {x + 12 + k * 11:.1f} {y + 30 + k * 24:.1f}"
        for k in range(4)
    )
    net = path(net, "none", "#d8ccc0", 2.4, opacity=0.75)
    return shade(1.1, 0.86, 0.2) + hook + net + inked(drawn + straw + sack + blanket, "#2a2048", 2.4, 0.25)
