"""A place to sit in the shade."""

import math
from random import Random

from kit.colour import BLUE, GREEN, IRON, ORANGE, PINK, RED, STONE, TEAL, WHITE, YELLOW, lit
from kit.plants import ball, tuft
from kit.solids import box, cast, contact, cushion, rod, turned
from kit.svg import down, ellipse, inked, path, polygon, polyline
from rooms.terrace.old import DRY_GRASS, OLD_STONE, OLD_WOOD
from rooms.terrace.places import ARBOUR

WISTERIA = ("#4a2a92", "#7444c4", "#9c6ae4", "#c49af8", "#ecd8ff")


def bench(frame, material, cushions):
    drawn = "".join(box(frame, (u, u + 0.1), (0, 1.05), (0.24, 0.33), material) for u in (-0.92, 0.84))
    drawn += "".join(box(frame, (-0.95, 0.95), (v, v + 0.12), (0.24, 0.3), material) for v in (0.58, 0.76, 0.94))
    drawn += "".join(box(frame, (u, u + 0.1), (0, 0.42), (-0.3, -0.2), material) for u in (-0.92, 0.84))
    drawn += box(frame, (-1, 1), (0.36, 0.46), (-0.34, 0.26), material)
    drawn += "".join(cushion(frame, u, 0.68, 0.12, colour, 0.2) for u, colour in cushions)
    return drawn + "".join(
        box(frame, (u, u + 0.12), (0.42, 0.7), (-0.34, -0.25), material)
        + box(frame, (u - 0.02, u + 0.14), (0.68, 0.76), (-0.38, 0.28), material)
        for u in (-0.98, 0.86)
    )


def pergola():
    """Timber, a white bench, and wisteria over everything."""
    random = Random(12)
    frame = ARBOUR
    timber = ("#8f5646", "#dfa873", "#ffe4b6")
    shadow = cast(
        frame,
        *((u, u + 0.15, 0, 2.4, w, w + 0.15) for u in (-1.4, 1.25) for w in (-0.7, 0.8)),
        (-1.6, 1.6, 2.4, 2.6, -0.8, 0.9),
        opacity=0.3,
    )
    back = "".join(box(frame, (u, u + 0.15), (0, 2.45), (0.8, 0.95), timber) for u in (-1.4, 1.25))
    lattice = "".join(
        rod([frame(u, 0.7, 0.85), frame(u, 2.4, 0.85)], timber, 4) for u in (-1.15 + i * 0.33 for i in range(8))
    )
    lattice += "".join(
        polyline([frame(-1.3, v, 0.84), frame(1.3, v, 0.84)], timber[0], 7)
        + polyline([frame(-1.3, v, 0.84), frame(1.3, v, 0.84)], timber[2], 4)
        for v in (0.8, 1.2, 1.6, 2.0)
    )
    seat = bench(frame.at(0, 0.2), ("#2f5f9e", "#78b8e8", "#d4f0ff"), ((-0.55, RED), (0.5, YELLOW)))
    front = "".join(
        box(frame, (u, u + 0.15), (0, 2.45), (-0.75, -0.6), timber)
        + box(frame, (u - 0.05, u + 0.2), (0, 0.2), (-0.8, -0.55), STONE)
        for u in (-1.4, 1.25)
    )
    front += "".join(
        box(frame, (-1.55 + i * 0.43, -1.45 + i * 0.43), (2.56, 2.7), (-1.0, 1.0), timber) for i in range(8)
    ) + box(frame, (-1.75, 1.75), (2.4, 2.57), (-0.78, -0.66), timber)
    leaves = "".join(
        ball(
            random,
            *frame(-1.65 + i * 0.27, 2.72 + random.uniform(-0.05, 0.18), random.uniform(-0.8, 0.3)),
            random.uniform(30, 44),
            random.uniform(17, 24),
            GREEN,
            13,
        )
        for i in range(13)
    )
    for i in range(21):
        x, y = frame(-1.75 + i * 0.172 + random.uniform(-0.05, 0.05), 2.6 + random.uniform(-0.08, 0.12), -0.82)
        length = random.choice((26, 40, 62, 88)) * (1.2 - 0.5 * abs(math.sin(i * 0.45)))
        leaves += "".join(
            ball(
                random,
                x + random.uniform(-2, 2),
                y + k / 4 * length,
                13 * (1 - k * 0.18) + 2,
                9,
                WISTERIA,
                8,
                width=0.8,
                noise=0.2,
            )
            for k in range(5)
        )
    return (
        shadow
        + contact(frame, 0, 0.2, 0.9, 0.35)
        + inked(back + lattice, "#4a2620", 2, 0.3)
        + inked(seat, "#3b3268", 2, 0.3)
        + inked(front + leaves, "#3a1f4c", 2.2, 0.3)
    )


def pavilion():
    """Round and white, with a blue dome."""
    frame = ARBOUR
    shadow = contact(frame, 0, 0, 1.5, 0.45, 5) + cast(frame, (-1.2, 1.2, 2.2, 2.5, -1, 1), opacity=0.26)
    floor = turned(frame, 0, 0, [(1.45, 0), (1.45, 0.16)], STONE)
    x, y, rx, ry = frame.ring(0, 0.16, 0, 1.45)
    floor += ellipse(x, y, rx, ry, down(STONE[1], STONE[2]), STONE[0], 2)

    def column(angle):
        return turned(
            frame,
            math.cos(angle) * 1.22,
            math.sin(angle) * 1.22,
            [(0.13, 0.16), (0.08, 0.24), (0.075, 2.0), (0.13, 2.14)],
            WHITE,
        )

    def rail(a, b):
        points = [
            [frame(math.cos(a + (b - a) * i / 6) * 1.22, v, math.sin(a + (b - a) * i / 6) * 1.22) for i in range(7)]
            for v in (0.7, 0.3)
        ]
        drawn = "".join(polyline([p, q], WHITE[0], 6) + polyline([p, q], WHITE[2], 3.5) for p, q in zip(*points))
        return drawn + "".join(polyline(line, WHITE[0], 9) + polyline(line, WHITE[2], 6) for line in points)

    angles = [math.tau * i / 8 + math.pi / 8 for i in range(8)]
    behind = "".join(rail(a, a + math.tau / 8) for a in (angles[0], angles[1], angles[2])) + "".join(
        column(a) for a in angles if math.sin(a) > 0
    )
    seat = bench(frame.at(0, 0.45, 0, 0.82, 0.16), ("#a5602c", "#e8a050", "#ffd896"), ((-0.45, BLUE), (0.4, PINK)))
    before = (
        rail(angles[3], angles[4])
        + rail(angles[7], angles[7] + math.tau / 8)
        + rail(angles[4], angles[5])
        + rail(angles[6], angles[7])
        + "".join(column(a) for a in angles if math.sin(a) < 0)
    )
    dome = turned(frame, 0, 0, [(1.42, 2.12), (1.42, 2.3)], WHITE) + turned(
        frame, 0, 0, [(1.36, 2.28), (1.2, 2.62), (0.8, 2.92), (0.3, 3.08), (0.1, 3.12)], BLUE
    )
    top, left = frame(0, 3.1), frame(0, 2.3)
    for k in (-0.72, -0.3, 0.2, 0.62):
        dome += path(
            f"M{top[0] + k * 14:.1f} {top[1]:.1f}"
            f"C{top[0] + k * 105:.1f} {top[1] + 8:.1f} {top[0] + k * 150:.1f} {top[1] + 50:.1f} "
            f"{top[0] + k * 154:.1f} {left[1] + 22 * math.sqrt(1 - k * k):.1f}",
            "none",
            BLUE[0],
            2.4,
            opacity=0.6,
        )
    dome += turned(frame, 0, 0, [(0.1, 3.1), (0.05, 3.2), (0.1, 3.28), (0.02, 3.5)], YELLOW)
    return (
        shadow
        + inked(floor + behind, "#2f3468", 2, 0.3)
        + inked(seat, "#43243a", 2, 0.3)
        + inked(before + dome, "#1c2f6c", 2.2, 0.35)
    )


def swing_seat():
    """A sofa on chains, under a canopy with a fringe."""
    frame = ARBOUR
    pole, stripe = TEAL, (ORANGE[1], "#fff6e0")
    shadow = cast(frame, (-1.0, 1.0, 0.35, 0.5, -0.4, 0.4), (-1.35, 1.35, 2.1, 2.2, -0.6, 0.6), opacity=0.34)
    drawn = ""
    for u in (-1.3, 1.3):
        for w in (0.75, -0.75):
            drawn += rod([frame(u, 2.15, 0), frame(u, 0, w)], pole, 8.5)
    drawn += rod([frame(-1.3, 2.15), frame(1.3, 2.15)], pole, 8.5)
    for u in (-0.95, 0.95):
        for w in (-0.25, 0.3):
            drawn += polyline([frame(u, 2.1), frame(u, 0.75, w)], IRON[0], 4.5, stroke_dasharray="7 6") + polyline(
                [frame(u, 2.1), frame(u, 0.75, w)], IRON[2], 1.6
            )
    sofa = box(frame, (-1.0, 1.0), (0.5, 1.2), (0.28, 0.42), ORANGE) + box(
        frame, (-1.0, 1.0), (0.38, 0.56), (-0.38, 0.34), ORANGE
    )
    for u in (-0.5, 0.0, 0.5):
        sofa += polyline(
            [frame(u, 0.56, -0.38), frame(u, 0.56, 0.28), frame(u, 1.2, 0.28)], ORANGE[0], 2.6, opacity=0.7
        )
    sofa += (
        "".join(box(frame, (u, u + 0.1), (0.42, 0.8), (-0.4, 0.4), pole) for u in (-1.08, 0.98))
        + cushion(frame, -0.68, 0.8, 0.16, TEAL, 0.2)
        + cushion(frame, 0.66, 0.8, 0.16, YELLOW, 0.2)
    )
    canopy = ""
    for i in range(12):
        a, b = -1.5 + i * 0.25, -1.25 + i * 0.25
        colour = stripe[i % 2]
        canopy += polygon(
            [frame(a, 2.2, -0.75), frame(b, 2.2, -0.75), frame(b * 0.96, 2.55, 0.1), frame(a * 0.96, 2.55, 0.1)],
            down(lit(colour, 0.25), lit(colour, 0.05)),
        )
        (ax, ay), (bx, by) = frame(a, 2.2, -0.75), frame(b, 2.2, -0.75)
        canopy += path(
            f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}v16a{(bx - ax) / 2:.1f} 12 0 0 1 {ax - bx:.1f} 0z", lit(colour, -0.1)
        )
    return (
        shadow + inked(drawn, "#0d3444", 2, 0.2) + inked(sofa, "#5c2410", 2, 0.35) + inked(canopy, "#5c2410", 2.2, 0.35)
    )


def fallen_posts():
    """Rotten posts, and a plank that was a bench."""
    random = Random(9)
    frame = ARBOUR
    drawn = shadow = ""
    for u, w, height, lean in (
        (-1.4, 0.8, 1.5, 0.12),
        (1.25, 0.8, 0.7, 0),
        (-1.4, -0.7, 0.5, -0.05),
        (1.25, -0.7, 1.75, -0.16),
    ):
        shadow += cast(frame, (u, u + 0.15, 0, height, w, w + 0.15), opacity=0.34)
        line = [frame(u + 0.07, 0, w), frame(u + 0.07 + lean, height, w)]
        drawn += (
            polyline(line, OLD_WOOD[0], 19, stroke_linecap="butt")
            + polyline(line, OLD_WOOD[1], 15, stroke_linecap="butt")
            + polyline([(x - 4, y) for x, y in line], OLD_WOOD[2], 3, stroke_linecap="butt")
        )
    rail = [frame(-1.35, 1.35, 0.8), frame(0.9, 0.05, 0.3)]
    drawn += rod(rail, OLD_WOOD, 11)
    drawn += box(frame, (-0.75, -0.6), (0, 0.36), (-0.1, 0.2), OLD_STONE)
    plank = [frame(-1.0, 0.42, 0), frame(0.75, 0.06, -0.1)]
    drawn += (
        polyline(plank, OLD_WOOD[0], 21)
        + polyline(plank, OLD_WOOD[2], 16)
        + polyline([(x, y + 4) for x, y in plank], OLD_WOOD[1], 3)
    )
    weeds = "".join(
        tuft(
            random,
            *frame(random.uniform(-1.6, 1.6), 0, random.uniform(-1.0, 0.6)),
            random.uniform(30, 74),
            DRY_GRASS,
            9,
            0.8,
        )
        for _ in range(16)
    )
    return shadow + inked(drawn, "#38262e", 2.2, 0.25) + weeds
