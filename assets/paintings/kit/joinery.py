"""Doors, drawers and boards, as furniture and floors are made of."""
import math
from random import Random

from kit.colour import BRASS, OAK, lit, tone
from kit.solids import box
from kit.space import flat, rounded
from kit.svg import down, ellipse, loop, path, polygon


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


def vaulted(frame, head, foot, depth, material):
    """A body whose upper edge is a line [(u, v), ...] from left to right: its sides, its roof and its front."""
    outline, drawn = [(head[0][0], foot), *head, (head[-1][0], foot)], ""
    for (a, b), (c, d) in zip(outline, outline[1:]):
        length = math.hypot(c - a, d - b)
        colour = tone(material, frame.light((b - d) / length, (c - a) / length, 0))
        drawn += polygon([frame(a, b, -depth), frame(a, b), frame(c, d), frame(c, d, -depth)], colour, colour, 1)
    shown = tone(material, frame.light(0, 0, -1) - 0.15)
    return drawn + polygon([frame(u, v, -depth) for u, v in outline], down(lit(shown, 0.16), shown, lit(shown, -0.1)))


def laid(plane, tiles, shine=0.5):
    """Tiles or boards on a plane, [(colour, outline), ...]: those of the same colour are one path."""
    by_colour, edges = {}, ""
    for colour, outline in tiles:
        points = [plane(*point) for point in outline]
        by_colour[colour] = by_colour.get(colour, "") + loop(points)
        left = min(range(len(points)), key=lambda i: points[i][0])
        top = min(range(len(points)), key=lambda i: points[i][1])
        steps = (top - left) % len(points)
        way = range(steps + 1) if steps * 2 <= len(points) else range(0, steps - len(points) - 1, -1)
        edges += "M" + "L".join("%.1f %.1f" % (points[(left + i) % len(points)][0] + 1,
                                               points[(left + i) % len(points)][1] + 2.2) for i in way)
    drawn = "".join(path(data, colour, lit(colour, -0.22), 1.2) for colour, data in by_colour.items())
    return drawn + (path(edges, "none", "#ffffff", 1.8, opacity=shine) if shine else "")


def crate(place, u, v, w, colour):
    """Open, of thin boards."""
    (u0, u1), (v0, v1), (w0, w1) = u, v, w
    wood = (lit(colour, -0.42), colour, lit(colour, 0.4))
    drawn = box(place, u, v, w, (lit(colour, -0.7), lit(colour, -0.6), lit(colour, -0.5)), 0)
    drawn += path(
        flat(place.top(v1), rounded(u0 + 0.03, w0 + 0.03, u1 - u0 - 0.06, w1 - w0 - 0.06)), down("#2a1c38", "#5a4450")
    )
    step = (v1 - v0) / 3
    for plane, (a, b), light in ((place.front(w0 - 0.005), u, 0.04), (place.side(u1 + 0.005), w, -0.3)):
        for k in range(3):
            drawn += path(
                flat(plane, rounded(a, v0 + k * step + 0.01, b - a, step - 0.025)),
                down(lit(colour, light + 0.08), lit(colour, light - 0.05)),
            )
            drawn += path(
                flat(plane, f"M{a + 0.08} {v0 + (k + 0.5) * step}L{a + (b - a) * 0.6} {v0 + (k + 0.5) * step}"),
                "none",
                lit(colour, light - 0.25),
                1.6,
            )
        for edge in (a, b - 0.06):
            drawn += path(
                flat(plane, rounded(edge, v0, 0.06, v1 - v0)), lit(colour, light + 0.1), lit(colour, light - 0.3), 1
            )
    edge = path(flat(place.top(v1), f"M{u0} {w1}L{u0} {w0}L{u1} {w0}L{u1} {w1}Z"), "none", wood[2], 4)
    return drawn + edge
