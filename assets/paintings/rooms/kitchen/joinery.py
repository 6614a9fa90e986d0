"""Doors, drawers and boards: what all furniture here is made of."""
import math
from random import Random

from kit.colour import lit, tone
from kit.solids import box
from kit.space import flat, rounded
from kit.svg import down, ellipse, path, polygon
from rooms.kitchen.wares import BRASS, OAK


def panel(frame, u, v, w, material, knob=None, r=0.015):
    """A raised door or drawer on a front: from u[0] to u[1] and v[0] to v[1]; w is where the front stands."""
    (u0, u1), (v0, v1), face = u, v, frame.front(w)
    light, rim = frame.light(0, 0, -1), 0.16 * min(u1 - u0, v1 - v0)
    shown = tone(material, light)
    drawn = path(
        flat(face, rounded(u0, v0, u1 - u0, v1 - v0, r)), down(lit(shown, 0.16), lit(shown, 0.04)), lit(shown, -0.42), 2
    )
    inner = (u0 + rim, v0 + rim, u1 - u0 - 2 * rim, v1 - v0 - 2 * rim)
    drawn += path(flat(face, rounded(*inner, r)), down(lit(shown, -0.1), lit(shown, 0.06)), lit(shown, 0.34), 1.6)
    drawn += path(
        flat(face, f"M{u0 + rim} {v1 - rim}L{u1 - rim} {v1 - rim}"), "none", lit(shown, -0.42), 2.2, opacity=0.7
    )
    return drawn + (handle(*face(*knob)) if knob else "")


def handle(x, y, r=5):
    return (
        ellipse(x + 1, y + 3, r + 1, r + 1, "#1a1030", opacity=0.4)
        + ellipse(x, y, r, r, BRASS[1], BRASS[0], 1.3)
        + ellipse(x - r * 0.3, y - r * 0.36, r * 0.3, r * 0.3, "#fff")
    )


def planks(plane, u, v, count, colour, upright=True, seed=1):
    """Boards side by side on a plane, from u[0] to u[1] and v[0] to v[1]."""
    random, drawn = Random(seed), ""
    (u0, u1), (v0, v1) = u, v
    for i in range(count):
        a, b = i / count, (i + 1) / count
        part = (
            (u0 + (u1 - u0) * a, v0, (u1 - u0) / count, v1 - v0)
            if upright
            else (u0, v0 + (v1 - v0) * a, u1 - u0, (v1 - v0) / count)
        )
        drawn += path(flat(plane, rounded(*part)), lit(colour, random.uniform(-0.07, 0.1)), lit(colour, -0.28), 1.2)
        for _ in range(2):  # grain
            across, start, length = (
                a + (b - a) * random.uniform(0.2, 0.8),
                random.uniform(0, 0.6),
                random.uniform(0.1, 0.35),
            )
            x = u0 + (u1 - u0) * across if upright else u0 + (u1 - u0) * start
            y = v0 + (v1 - v0) * start if upright else v0 + (v1 - v0) * across
            ends = (x, y + (v1 - v0) * length) if upright else (x + (u1 - u0) * length, y)
            drawn += path(flat(plane, f"M{x} {y}L{ends[0]} {ends[1]}"), "none", lit(colour, -0.26), 1.5, opacity=0.5)
    return drawn


def worktop(frame, u, v, w, material=OAK, boards=4, seed=1):
    """A thick board with planks on top."""
    shown = tone(material, 0.72)
    return (
        box(frame, u, v, w, material)
        + planks(frame.top(v[1]), u, w, boards, shown, False, seed)
        + path(flat(frame.top(v[1]), f"M{u[0]} {w[0]}L{u[1]} {w[0]}"), "none", lit(shown, 0.7), 2.2)
    )


def cabinet(frame, u, material, depth=0.6, doors=2, top=0.88, drawers=True, plinth="#2c2848"):
    """Doors under drawers, from u[0] to u[1], on a plinth."""
    u0, u1 = u
    dark = (plinth, plinth, plinth)
    drawn = box(frame, u, (0, 0.09), (0.05 - depth, 0), dark, 0) + box(frame, u, (0.09, top), (-depth, 0), material, 0)
    wide = (u1 - u0 - 0.04) / doors
    for i in range(doors):
        a, b = u0 + 0.03 + i * wide, u0 + 0.01 + (i + 1) * wide
        if drawers:
            drawn += panel(frame, (a, b), (top - 0.22, top - 0.03), -depth, material, ((a + b) / 2, top - 0.125))
        upper = top - 0.25 if drawers else top - 0.03
        drawn += panel(
            frame,
            (a, b),
            (0.12, upper),
            -depth,
            material,
            (b - 0.06 if i % 2 == 0 and doors > 1 else a + 0.06, upper - 0.12),
        )
    return drawn


def vaulted(frame, head, foot, depth, material):
    """A body whose upper edge is a line [(u, v), ...] from left to right: its sides, its roof and its front."""
    outline, drawn = [(head[0][0], foot), *head, (head[-1][0], foot)], ""
    for (a, b), (c, d) in zip(outline, outline[1:]):
        length = math.hypot(c - a, d - b)
        colour = tone(material, frame.light((b - d) / length, (c - a) / length, 0))
        drawn += polygon([frame(a, b, -depth), frame(a, b), frame(c, d), frame(c, d, -depth)], colour, colour, 1)
    shown = tone(material, frame.light(0, 0, -1) - 0.15)
    return drawn + polygon([frame(u, v, -depth) for u, v in outline], down(lit(shown, 0.16), shown, lit(shown, -0.1)))
