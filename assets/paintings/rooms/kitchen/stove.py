"""What the kitchen is built around: something warm to cook on."""

from random import Random

from kit.colour import BLUE, BRASS, COPPER, CREAM, IRON, RED, TERRACOTTA, WHITE, lit, mix
from kit.joinery import panel
from kit.solids import box, hoop, slab, stands, turned
from kit.space import flat, hull, oval, rounded
from kit.svg import across, clipped, down, ellipse, group, inked, path, polygon, polyline, radial
from kit.wares import basket, kettle, loaf
from rooms.kitchen.places import STOVE

WIDTH, DEPTH = 1.12, 0.72
ENAMEL = ("#8c1230", "#e52f30", "#f9604a")


def glow(u, v, w, radius, strength=0.6):
    """Warm light around a fire."""
    x, y = STOVE(u, v, w)
    r = radius * STOVE.scale(u, v, w)
    return ellipse(
        x, y, r, r * 0.8, radial((0, "#ffd45a", strength), (0.4, "#ff9a3a", strength * 0.4), (1, "#ff8a2a", 0))
    )


def flames(x, y, size):
    drawn = "".join(
        path(f"M{dx - 13} 0q-6 {-h * 0.5} 12 {-h}q20 {h * 0.45} 14 {h}z", colour)
        for dx, h, colour in (
            (-26, 44, "#ff6a1e"),
            (22, 50, "#ff6a1e"),
            (-4, 66, "#ff8a2a"),
            (-18, 32, "#ffc83c"),
            (11, 38, "#ffc83c"),
            (-3, 30, "#fff6b4"),
        )
    )
    return group(drawn + path("M-38 2l70 -7M-32 -6l60 9", "none", "#6a3424", 9), at=(x, y), scale=size)


def steam(x, y):
    return "".join(
        path(
            f"M{x + dx:.1f} {y:.1f}q-18 {-h * 0.25:.1f} 0 {-h * 0.5:.1f}t0 {-h * 0.5:.1f}",
            "none",
            "#ffffff",
            8,
            opacity=strong,
            blur=3,
        )
        for dx, h, strong in ((-12, 84, 0.6), (8, 110, 0.5), (24, 70, 0.4))
    )


def hood(material, v=1.74):
    """It tapers to a pipe that leaves through the ceiling."""
    low = [(-0.06, -0.62), (WIDTH + 0.06, -0.62), (WIDTH + 0.06, 0)]
    high = [(0.34, -0.34), (WIDTH - 0.34, -0.34), (WIDTH - 0.34, 0)]
    top = v + 0.56

    def bent(a, b, k):
        """A point between the edges, on a curve that is steep above."""
        spread = (1 - k) ** 1.7
        return (b[0] + (a[0] - b[0]) * spread, b[1] + (a[1] - b[1]) * spread)

    def edge(i):
        points = [bent(low[i], high[i], k / 6) for k in range(7)]
        return [STOVE(u, v + 0.1 + (top - v - 0.1) * k / 6, w) for k, (u, w) in enumerate(points)]

    left, middle, right = edge(0), edge(1), edge(2)
    drawn = turned(STOVE.at(WIDTH / 2, -0.18), 0, 0, [(0.17, top), (0.17, 5)], material)
    drawn += polygon(middle + right[::-1], down(mix(material[0], material[1], 0.5), material[0]))
    drawn += polygon(
        left + middle[::-1],
        across(
            mix(material[1], material[0], 0.4),
            material[1],
            material[2],
            material[1],
            material[1],
            mix(material[1], material[0], 0.35),
        ),
    )
    for share in (0.25, 0.5, 0.75):
        seam = [tuple(a + (b - a) * share for a, b in zip(p, q)) for p, q in zip(left, middle)]
        drawn += polyline(seam, material[0], 2, opacity=0.6)
        drawn += polyline([(x + 3, y) for x, y in seam], material[2], 1.6, opacity=0.7)
    drawn += box(STOVE, (0.3, WIDTH - 0.3), (top - 0.02, top + 0.07), (-0.38, 0), BRASS)
    drawn += box(STOVE, (-0.08, WIDTH + 0.08), (v, v + 0.12), (-0.64, 0), material)
    rivets = [STOVE(0.02 + i * 0.12, v + 0.06, -0.64) for i in range(10)]
    return drawn + "".join(ellipse(x, y, 2.4, 2.4, material[2]) for x, y in rivets)


def range_cooker():
    """Red enamel, brass rails, and copper over it."""
    drawn = "".join(box(STOVE, (u, u + 0.08), (0, 0.09), (-DEPTH, -DEPTH + 0.08), IRON) for u in (0.05, WIDTH - 0.13))
    drawn += box(STOVE, (0, WIDTH), (0.08, 0.92), (-DEPTH, 0), ENAMEL)
    face = STOVE.front(-DEPTH)
    drawn += path(flat(face, rounded(0.02, 0.78, WIDTH - 0.04, 0.12, 0.02)), down("#fffaf0", "#f2dcc4"), RED[0], 1.6)
    for i in range(6):
        x, y = face(0.12 + i * 0.176, 0.84)
        drawn += (
            ellipse(x, y, 8.4, 8.4, IRON[0])
            + ellipse(x - 0.8, y - 1, 5.6, 5.6, BRASS[1])
            + path(f"M{x - 0.8:.1f} {y - 6:.1f}v5", "none", BRASS[0], 2.4)
        )
    for (a, b), hot in (((0.05, 0.68), True), ((0.72, 1.07), False)):
        drawn += panel(STOVE, (a, b), (0.15, 0.75), -DEPTH, ENAMEL, r=0.04)
        glass = flat(face, rounded(a + 0.09, 0.25, b - a - 0.18, 0.3, 0.05))
        drawn += path(glass, down("#5a1c2c", "#ff9a34") if hot else down("#4a1c30", "#8a3444"), BRASS[2], 2.4)
        if hot:
            drawn += clipped(
                path(flat(face, f"M{a + 0.16} 0.33Q{(a + b) / 2} 0.56 {b - 0.16} 0.33Z"), "#ffd88a")
                + path(flat(face, f"M{a} 0.33L{b} 0.33M{a} 0.42L{b} 0.42"), "none", "#5a1c2c", 2),
                glass,
            )
        rail = flat(STOVE.front(-DEPTH - 0.05), f"M{a + 0.07} 0.66L{b - 0.07} 0.66")
        drawn += path(rail, "none", BRASS[0], 8) + path(rail, "none", BRASS[1], 5) + path(rail, "none", BRASS[2], 1.6)
    drawn += box(STOVE, (-0.02, WIDTH + 0.02), (0.92, 0.97), (-DEPTH - 0.03, 0), IRON)
    for u, w in ((0.28, -0.18), (0.84, -0.18), (0.28, -0.5), (0.84, -0.5)):
        drawn += ellipse(*STOVE.ring(u, 0.97, w, 0.14), IRON[0], IRON[2], 2) + ellipse(
            *STOVE.ring(u, 0.97, w, 0.07), IRON[1]
        )
    place = STOVE.at(0.28, -0.48, v=0.98)
    x, y, rx, ry = place.ring(0, 0.2, 0, 0.16)
    pot = path(f"M{x - rx - 12:.1f} {y + 18:.1f}h{2 * rx + 24:.1f}", "none", BLUE[0], 9)
    pot += turned(place, 0, 0, [(0.15, 0), (0.16, 0.03), (0.16, 0.2)], BLUE, inside="#e8702a")
    for i in range(8):
        pot += ellipse(
            x - rx * 0.68 + i * rx * 0.2,
            y + (-3, 3, -4, 4, -2, 4, -4, 2)[i],
            5,
            4.4,
            ("#e2402e", "#7cc04a", "#ffe08a")[i % 3],
        )
    pot += kettle(STOVE.at(0.84, -0.3, v=0.98), WHITE, 0.15)
    return (
        stands(STOVE, (0, WIDTH), (-DEPTH, 0), 0.5)
        + inked(drawn + pot, "#4c0f2a", 2.6, 0.5)
        + steam(x, y - 6)
        + inked(hood(COPPER), "#5a1e20", 2.6, 0.5)
    )


def bread_oven():
    """Bricks below, a white dome above, and a fire in the arch."""
    drawn = box(STOVE, (0, WIDTH), (0, 0.72), (-DEPTH, 0), TERRACOTTA, 0)
    for plane, light, length in ((STOVE.front(-DEPTH), 0.06, WIDTH), (STOVE.side(WIDTH), -0.34, DEPTH)):
        random = Random(2)
        for j in range(8):
            for i in range(-1, 6):
                a = max(0.004, (i + j % 2 / 2) * 0.2)
                b = min(length - 0.004, (i + 1 + j % 2 / 2) * 0.2 - 0.012)
                if b - a > 0.02:
                    begin = a if length == WIDTH else a - DEPTH
                    drawn += path(
                        flat(plane, rounded(begin, j * 0.09 + 0.006, b - a, 0.078, 0.01)),
                        lit("#d9714c", light + random.uniform(-0.1, 0.12)),
                    )
    face = STOVE.front(-DEPTH)

    def arch(u0, u1, v0, v1, top):
        rise = (u1 - u0) * 0.6
        return flat(face, f"M{u0} {v0}L{u0} {v1}C{u0} {v1 + rise * top} {u1} {v1 + rise * top} {u1} {v1}L{u1} {v0}Z")

    store = arch(0.2, 0.92, 0.05, 0.28, 0.72)
    logs = path(store, down("#2a1430", "#5a3440"))
    for u, v in (
        (0.31, 0.12),
        (0.46, 0.12),
        (0.61, 0.12),
        (0.76, 0.12),
        (0.385, 0.24),
        (0.535, 0.24),
        (0.685, 0.24),
        (0.46, 0.36),
        (0.61, 0.36),
    ):
        x, y = face(u, v)
        logs += ellipse(x, y, 13.5, 13.5, "#f2c488", "#6a3a20", 4.4) + ellipse(x, y, 6, 6, "none", "#c98a4a", 2)
    drawn += clipped(logs, store) + path(store, "none", "#ffd9b0", 6)
    drawn += box(STOVE, (-0.06, WIDTH + 0.06), (0.72, 0.8), (-DEPTH - 0.07, 0), CREAM)

    def ring(inset, v, front):
        return [
            STOVE(u, v, w)
            for u, w in (
                (inset, front),
                (WIDTH - inset, front),
                (WIDTH - inset, -0.02),
                (inset, -0.02),
                (inset - 0.04, front / 2),
                (WIDTH - inset + 0.04, front / 2),
                (WIDTH / 2, front - 0.04),
            )
        ]

    dome = hull(ring(0.04, 0.8, -0.66) + ring(0.03, 1.12, -0.64) + ring(0.12, 1.36, -0.52) + ring(0.26, 1.5, -0.38))
    chimney = box(STOVE, (0.34, WIDTH - 0.34), (1.4, 5), (-0.34, 0), ("#a79cc0", "#f6ede4", "#fffdf6"))
    chimney += box(STOVE, (0.31, WIDTH - 0.31), (1.86, 1.95), (-0.37, 0), TERRACOTTA)
    drawn += chimney + polygon(dome, across("#fffdf4", "#fdf4ea", "#efe2e0", "#b0a0c8"))
    mouth = arch(0.27, 0.85, 0.82, 0.98, 0.72)
    x, y = face(0.56, 0.84)
    fire = path(mouth, down("#4a1428", "#b0341c", "#ff9a2a")) + flames(x, y, 0.92)
    drawn += path(mouth, "none", "#c8583a", 15) + clipped(fire, mouth)
    loaves = loaf(*STOVE(0.15, 0.84, -0.66), 0.5)
    return (
        stands(STOVE, (0, WIDTH), (-DEPTH, 0), 0.6)
        + inked(drawn + loaves, "#50203a", 2.6, 0.45)
        + glow(0.56, 0.98, -DEPTH, 0.62)
    )


def iron_stove():
    """Round and black, on lion's feet, before a wall of green tiles."""
    green = ("#0f5a58", "#2fa08c", "#a8ecd0")
    backing = box(STOVE, (-0.02, WIDTH + 0.02), (0, 1.34), (-0.08, 0), green, 0)
    face = STOVE.front(-0.08)
    random = Random(1)
    for i in range(6):
        for j in range(7):
            backing += path(
                flat(face, rounded(0.01 + i * 0.185, 0.02 + j * 0.19, 0.173, 0.178, 0.02)),
                down(lit("#53c2a6", random.uniform(-0.1, 0.12)), "#35a890"),
            )
    backing += box(STOVE, (-0.06, WIDTH + 0.06), (1.34, 1.42), (-0.16, 0), CREAM)
    plate = slab(
        STOVE,
        [(-0.04, -DEPTH - 0.14), (WIDTH + 0.04, -DEPTH - 0.14), (WIDTH + 0.04, -0.02), (-0.04, -0.02)],
        (0, 0.05),
        CREAM,
    )
    place = STOVE.at(0.48, -0.46, v=0.05)
    stove = turned(place, 0, 0, [(0.09, 1.1), (0.09, 4.5)], IRON) + hoop(place, 0, 0, 1.5, 0.095, BRASS[1], 8)
    stove += "".join(
        turned(place, u, w, [(0.05, 0), (0.034, 0.06), (0.07, 0.2)], BRASS)
        for u, w in ((-0.24, -0.08), (0.24, -0.08), (0, -0.27))
    )
    stove += turned(
        place, 0, 0, [(0.28, 0.16), (0.36, 0.24), (0.4, 0.44), (0.4, 0.72), (0.34, 0.92), (0.25, 1.02)], IRON
    )
    stove += turned(place, 0, 0, [(0.36, 1.02), (0.37, 1.07)], IRON, inside=IRON[1])
    stove += "".join(hoop(place, 0, 0, v, r, BRASS[1], 5) for v, r in ((0.26, 0.365), (0.88, 0.36)))
    x, y = place(0, 0.54, -0.38)
    door = path("M-40 32V-10Q-40 -44 0 -44Q40 -44 40 -10V32Q40 42 30 42H-30Q-40 42 -40 32z", IRON[0], BRASS[1], 4.5)
    door += path(
        "M-27 26V-8Q-27 -31 0 -31Q27 -31 27 -8V26z",
        radial("#fff6b0", (0.5, "#ffb03a"), (1, "#d83c20"), middle=(0.5, 0.8), radius=0.85),
    )
    door += path("M-16 26q-5 -26 9 -38q4 12 10 10q2 -12 8 -18q16 26 7 46z", "#fff8c0", opacity=0.9) + path(
        "M-9 -30v56M9 -30v56", "none", IRON[0], 4.5
    )
    stove += group(door, at=(x, y)) + kettle(place.at(-0.02, -0.02, v=1.07), COPPER, 0.15)
    wood = basket(STOVE.at(1.0, -0.62, v=0.05), 0.17, 0.24)
    x, y = STOVE(1.0, 0.36, -0.62)
    for dx, dy in ((-17, -3), (4, -10), (20, -1), (-6, 6), (11, 8)):
        wood += ellipse(x + dx, y + dy, 11, 11, "#f2c488", "#7a4420", 4) + ellipse(
            x + dx, y + dy, 5, 5, "none", "#c98a4a", 2
        )
    return (
        stands(STOVE, (-0.04, WIDTH + 0.04), (-DEPTH - 0.14, 0), 0.12)
        + inked(backing, "#0c3c48", 2.4, 0.35)
        + inked(plate + stove + wood, "#1c1630", 2.6, 0.35)
        + glow(0.48, 0.6, -0.84, 0.6, 0.5)
    )


def rusty():
    """Its door hangs open, and nobody has cooked on it for years."""
    old = ("#5a4f62", "#a39a9c", "#d5cec6")
    face = STOVE.front(-0.66)
    drawn = "".join(box(STOVE, (u, u + 0.08), (0, 0.09), (-0.66, -0.58), IRON) for u in (0.07, 0.99))
    drawn += box(STOVE, (0.02, 1.08), (0.08, 0.88), (-0.66, 0), old)
    for u, v, r in ((0.16, 0.24, 0.13), (0.92, 0.7, 0.15), (0.7, 0.16, 0.12), (0.08, 0.8, 0.09)):
        drawn += path(flat(face, oval(u, v, r, r * 0.8)), "#a8583a", opacity=0.5, blur=4)
    drawn += path(flat(STOVE.side(1.08), oval(-0.3, 0.32, 0.16, 0.2)), "#8a4636", opacity=0.6, blur=4)
    drawn += path(flat(face, rounded(0.04, 0.74, 1.02, 0.12, 0.02)), "#d3c8b6", "#6a5c66", 1.6)
    for i in range(5):
        x, y = face(0.15 + i * 0.2, 0.8)
        drawn += ellipse(x, y, 3 if i in (1, 4) else 7.4, 3 if i in (1, 4) else 7.4, "#3a3048")
    drawn += path(flat(face, rounded(0.08, 0.18, 0.58, 0.5, 0.03)), down("#1a1226", "#3f2c40"), "#5a4a58", 2.6)
    drawn += path(flat(face, "M0.09 0.36L0.65 0.34M0.09 0.5L0.65 0.47"), "none", "#7d6c7c", 2.6)
    drawn += panel(STOVE, (0.72, 1.03), (0.16, 0.69), -0.66, old)
    fallen = [STOVE(0.08, 0.18, -0.66), STOVE(0.66, 0.18, -0.66), STOVE(0.68, 0.08, -1.06), STOVE(0.1, 0.03, -1.06)]
    x, y = (sum(point[k] for point in fallen) / 4 for k in (0, 1))
    drawn += polygon(fallen, down("#c6bfb8", "#9b9298"), "#5a4a58", 2)
    drawn += polygon([(x + (a - x) * 0.62, y + (b - y) * 0.62) for a, b in fallen], "#564a5c", "#d8cfc4", 1.8)
    drawn += box(STOVE, (0, 1.1), (0.88, 0.92), (-0.69, 0), ("#2c2438", "#564c62", "#8f8698"))
    for u, w in ((0.28, -0.48), (0.8, -0.48), (0.8, -0.18), (0.28, -0.18)):
        drawn += ellipse(*STOVE.ring(u, 0.92, w, 0.12), "#2c2438", "#94705e", 2)
    drawn += turned(STOVE.at(0.3, -0.2, v=0.93), 0, 0, [(0.13, 0), (0.14, 0.03), (0.14, 0.15)], old, inside="#2c2438")
    pipe = ellipse(*STOVE(0.55, 1.98), 31, 36, "#221830", "#9a8e94", 8)
    return pipe + stands(STOVE, (0.02, 1.08), (-0.66, 0), 0.5) + inked(drawn, "#2c2036", 2.4, 0.25)
