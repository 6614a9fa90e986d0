"""For those who would rather be far away."""

from kit.colour import BRASS, DARK_WOOD, IRON, RED, WOOD
from kit.curves import curve
from kit.joinery import planks, vaulted
from kit.solids import box, contact, rod, stands, turned
from kit.space import flat, rounded
from kit.svg import across, clipped, disc, down, ellipse, group, inked, path, radial
from kit.wares import cobweb
from rooms.reading_room.books import pile
from rooms.reading_room.places import EXPLORER


NAVY = ("#1c2456", "#34509c", "#90b8f0")


def foot(r):
    return stands(EXPLORER, (-r * 0.7, r * 0.7), (-r * 0.7, r * 0.7), 0.5, 0.26) + contact(EXPLORER, 0, 0, r, 0.25, 9)


def globe():
    """The whole world, as high as a table."""
    x, y = EXPLORER(0, 0.86)
    r = EXPLORER.scale() * 0.36
    drawn = ""
    for u, w in ((-0.3, 0.16), (0.3, 0.16)):
        drawn += rod([EXPLORER(u, 0, w), EXPLORER(u * 1.1, 0.76, w)], DARK_WOOD, 11)
    drawn += rod([EXPLORER(-0.3, 0.2, 0), EXPLORER(0.3, 0.2, 0)], DARK_WOOD, 8)
    for u, w in ((-0.3, -0.2), (0.3, -0.2)):
        drawn += rod([EXPLORER(u, 0, w), EXPLORER(u * 1.1, 0.76, w)], DARK_WOOD, 12)
    ball_ = path(
        disc(x, y, r),
        radial("#c8f4ff", (0.4, "#4ab4dc"), (0.8, "#2470a8"), (1, "#163c74"), middle=(0.34, 0.28), radius=0.8),
    )
    lands = (  # in shares of its radius, turned a little like the real one
        "-58,-58 -30,-80 4,-72 10,-52 -14,-38 -22,-20 -34,-24 -26,-8 -8,4 8,20 -4,44 -16,74 -28,50 -30,18 -44,-12 -72,-34",
        "34,-40 30,-58 48,-72 72,-60 88,-32 72,-34 62,-24 84,-6 88,10 70,22 66,46 50,56 44,30 40,10 24,2 20,-18",
        "22,-80 34,-90 44,-82 32,-74",
        "70,58 80,48 78,62 68,70",
        "14,62 24,60 22,68",
    )
    earth = group(
        path("".join(curve(land, ease=0.28) for land in lands), down("#f0e08c", "#8cc454", "#3c8c4c"), "#2c6c44", 2.4)
        + path("M-100 0Q0 34 100 0M-92 -42Q0 -14 92 -42M-90 44Q0 76 90 44", "none", "#ffffff", 1.6, opacity=0.35),
        at=(x, y),
        scale=r / 100,
    )
    ball_ += clipped(earth, disc(x, y, r)) + path(
        disc(x, y, r), radial((0.6, "#142c64", 0), (1, "#142c64", 0.5), middle=(0.38, 0.34), radius=0.72)
    )
    ball_ += ellipse(
        x - r * 0.42,
        y - r * 0.56,
        r * 0.24,
        r * 0.12,
        "#ffffff",
        opacity=0.55,
        transform=f"rotate(-34 {x - r * 0.42:.1f} {y - r * 0.56:.1f})",
    )
    dx, dy = r * 0.34, r * 1.05
    meridian = f"M{x - dx:.1f} {y - dy:.1f}A{r * 1.1:.1f} {r * 1.1:.1f} 0 0 1 {x + dx:.1f} {y + dy:.1f}"
    ball_ += "".join(path(meridian, "none", colour, width) for colour, width in zip(BRASS, (11, 7.4, 2)))
    a, b, rx, ry = EXPLORER.ring(0, 0.8, 0, 0.46)
    half = f"M{a - rx:.1f} {b:.1f}A{rx:.1f} {ry:.1f} 0 0 {{}} {a + rx:.1f} {b:.1f}"
    back = "".join(path(half.format(1), "none", colour, width) for colour, width in zip(WOOD, (22, 16, 3)))
    front = "".join(path(half.format(0), "none", colour, width) for colour, width in zip(WOOD, (22, 16, 3)))
    return foot(0.4) + inked(drawn + back + ball_ + front, "#1c1634", 2.5, 0.4)


def telescope():
    """Pointed at the moon."""
    drawn = ""
    for u, w in ((0.34, 0.22), (-0.36, 0.1), (0.06, -0.36)):
        drawn += rod([EXPLORER(u, 0, w), EXPLORER(0, 0.92)], WOOD, 10)
    drawn += turned(EXPLORER, 0, 0, [(0.06, 0.86), (0.08, 0.9), (0.05, 1.0)], BRASS)
    x, y = EXPLORER(0, 1.08)
    tube = ""
    for a, b, half in ((-96, -40, 13), (-44, 60, 20), (54, 128, 27)):
        tube += path(f"M{a} {-half}H{b}V{half}H{a}z", down(*NAVY[::-1]), NAVY[0], 2)
    for a, half in ((-44, 23), (54, 30), (124, 31)):
        tube += path(f"M{a - 6} {-half}h12v{2 * half}h-12z", down(*BRASS[::-1]), BRASS[0], 1.8)
    tube += path("M-108 -9h12v18h-12z", IRON[1], IRON[0], 2) + path(
        "M-30 -12H46M66 -18H112", "none", "#ffffff", 4, opacity=0.7
    )
    charts = pile(EXPLORER.at(0.6, -0.1), 2, 3, 0.34)
    a, b = EXPLORER(0.6, 0.14, -0.1)
    charts += (
        path(f"M{a - 40:.1f} {b:.1f}l74 -12v15l-74 12z", down("#fff4d8", "#dcc494"), "#7c5a48", 1.8)
        + ellipse(a - 40, b + 7, 5, 7.6, "#c8a878", "#7c5a48", 1.6)
        + path(f"M{a - 8:.1f} {b - 5:.1f}v15", "none", RED[1], 5)
    )
    return (
        foot(0.3)
        + contact(EXPLORER, 0.6, -0.1, 0.2, 0.4, 5)
        + inked(drawn + charts + group(tube, at=(x, y), turn=-128 + 90), "#34142c", 2.5, 0.45)
    )


def ship():
    """All sails set, on a captain's chest."""
    chest = box(EXPLORER, (-0.46, 0.46), (0, 0.36), (-0.28, 0.28), ("#5c2c2c", "#a8623c", "#e8ac74")) + vaulted(
        EXPLORER.at(0, 0.28),
        [(-0.48, 0.36), (-0.46, 0.44), (-0.3, 0.5), (0.3, 0.5), (0.46, 0.44), (0.48, 0.36)],
        0.34,
        0.58,
        ("#5c2c2c", "#b86c40", "#f0b87c"),
    )
    for u in (-0.34, 0.26):
        chest += path(
            flat(EXPLORER.front(-0.3), rounded(u, 0.0, 0.08, 0.49)), down(BRASS[2], BRASS[1], BRASS[0]), BRASS[0], 1.6
        )
    chest += path(flat(EXPLORER.front(-0.31), rounded(-0.07, 0.24, 0.14, 0.16, 0.02)), BRASS[1], BRASS[0], 2) + ellipse(
        *EXPLORER(0, 0.32, -0.31), 4, 5, "#3c1a20"
    )
    hull_ = path(
        "M-104 -20Q-96 26 -60 30H62Q100 26 116 -30L92 -20H-84z", down("#d8784c", "#8c3c34"), "#3c1428", 2.4
    ) + path("M-96 -4H104", "none", "#ffe0a0", 4)
    hull_ += "".join(ellipse(dx, 10, 4.4, 4.4, "#3c1428", "#ffd070", 1.8) for dx in range(-64, 80, 24))
    sails = path("M-52 -20V-150M8 -20V-184M64 -20V-140M100 -26L150 -54", "none", "#5c2c2c", 5)
    for mast, heights in (
        (-52, ((-34, 40, 44), (-84, 34, 42), (-124, 24, 30))),
        (8, ((-34, 48, 52), (-92, 42, 48), (-144, 30, 36))),
        (64, ((-34, 36, 42), (-82, 30, 38))),
    ):
        for v, half, high in heights:
            sails += path(
                f"M{mast - half} {v}Q{mast - half * 0.6} {v - high / 2} {mast - half * 0.86} {v - high}"
                f"H{mast + half * 0.86}"
                f"Q{mast + half * 1.5} {v - high / 2} {mast + half} {v}Q{mast} {v + 9} {mast - half} {v}z",
                across("#ffffff", "#fff4e0", "#d8c4c8"),
                "#8c7488",
                1.8,
            )
    sails += path("M70 -128L146 -52L84 -38z", "#fff4e0", "#8c7488", 1.8) + path(
        "M8 -184v-14l22 7zM-52 -150v-12l18 6zM64 -140v-12l18 6z", RED[1], RED[0], 1
    )
    x, y = EXPLORER(0, 0.62)
    return stands(EXPLORER, (-0.48, 0.48), (-0.3, 0.28), 0.3) + inked(
        chest + group(hull_ + sails, at=(x, y), scale=0.94), "#34142c", 2.5, 0.4
    )


def trunk():
    """Locked, and nobody remembers the key."""
    old = ("#3c3044", "#7c6668", "#a89488")
    drawn = box(EXPLORER, (-0.42, 0.42), (0, 0.4), (-0.26, 0.26), old) + planks(
        EXPLORER.front(-0.26), (-0.42, 0.42), (0.02, 0.38), 3, "#7a6464", False, 2
    )
    drawn += vaulted(
        EXPLORER.at(0, 0.26),
        [(-0.44, 0.4), (-0.42, 0.46), (-0.28, 0.52), (0.28, 0.52), (0.42, 0.46), (0.44, 0.4)],
        0.38,
        0.54,
        old,
    )
    drawn += "".join(
        path(flat(EXPLORER.front(-0.28), rounded(u, 0, 0.07, 0.5)), "#5c5468", "#34304c", 1.6) for u in (-0.32, 0.25)
    )
    drawn += path(
        flat(EXPLORER.front(-0.29), rounded(-0.06, 0.28, 0.12, 0.15, 0.02)), "#8c7c6c", "#34304c", 2
    ) + ellipse(*EXPLORER(0, 0.35, -0.29), 3.6, 4.6, "#1c1628")
    x, y = EXPLORER(0.1, 0.56)
    torn = path(
        f"M{x - 70:.1f} {y + 4:.1f}l20 -26l60 4l46 -10l10 20l-30 22l-50 -6l-30 10z",
        down("#d0c4a8", "#a89c8c"),
        "#4c4258",
        1.8,
    )
    torn += path(f"M{x - 40:.1f} {y - 4:.1f}q20 -10 40 2t40 -6", "none", "#8c5c50", 2.6, stroke_dasharray="6 5") + path(
        f"M{x + 38:.1f} {y - 14:.1f}l8 8m0 -8l-8 8", "none", "#a8444c", 3
    )
    return (
        stands(EXPLORER, (-0.42, 0.42), (-0.26, 0.26), 0.3)
        + inked(drawn + torn, "#28203c", 2.3, 0.25)
        + cobweb(*EXPLORER(-0.42, 0.4, -0.26), 2, 80, 60, 4)
    )
