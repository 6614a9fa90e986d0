"""What stands about in rooms. Each is drawn at its own place: frame.at(u, w, v=height)."""
import math

from kit.colour import GREEN, OAK, TERRACOTTA, WHITE, WICKER, lit, mix
from kit.plants import ball, blossom
from kit.solids import contact, hoop, turned
from kit.space import flat, oval
from kit.svg import ellipse, group, numbers, path, polyline, radial


def jar(place, radius, height, material, lid=OAK):
    r, h = radius, height
    return (
        contact(place, 0, 0, r, 0.4, 3)
        + turned(place, 0, 0, [(r * 0.92, 0), (r, 0.02), (r, h * 0.8), (r * 0.86, h)], material)
        + turned(place, 0, 0, [(r * 0.92, h), (r * 0.92, h + 0.035)], lid, inside=lid[2])
    )


def potted(place, radius, random, material=TERRACOTTA, flowers=None, size=1.0, tones=GREEN):
    r = radius
    x, y = place(0, r * 1.8)
    s = place.scale() * r * size
    drawn = contact(place, 0, 0, r, 0.4, 3) + turned(
        place, 0, 0, [(r * 0.7, 0), (r * 0.94, r * 1.2), (r * 1.12, r * 1.25), (r * 1.12, r * 1.7)], material, "#5a3326"
    )
    drawn += ball(random, x, y - s * 0.75, s * 1.4, s * 1.15, tones, max(9, s * 0.55))
    if flowers:
        for angle in range(0, 360, 60):
            away = random.uniform(0.5, 1.1)
            drawn += blossom(
                random,
                x + math.cos(math.radians(angle)) * s * 1.1 * away,
                y - s * 0.85 + math.sin(math.radians(angle)) * s * 0.85 * away,
                s * 0.36,
                flowers,
            )
    return drawn


def basket(place, radius, height, inside="#5a3020", material=WICKER):
    r, h = radius, height
    drawn = turned(place, 0, 0, [(r * 0.8, 0), (r * 0.97, h * 0.5), (r, h)], material, inside)
    rows = int(h / 0.045)
    for row in range(1, rows):
        v = row * h / rows
        drawn += hoop(
            place,
            0,
            0,
            v,
            r * (0.8 + 0.2 * min(1, v / h * 1.6)),
            material[0],
            3,
            opacity=0.65,
            stroke_dasharray="10 6",
            stroke_dashoffset=row % 2 * 8,
        )
    return drawn


def rim(place, radius, height, material=WICKER):
    """The front edge of a basket: drawn after what lies in it."""
    return hoop(place, 0, 0, height, radius, material[0], 8) + hoop(place, 0, 0, height, radius, material[2], 5)


def fruit(x, y, r, colour, stalk=True):
    drawn = ellipse(
        x,
        y,
        r,
        r * 0.95,
        radial(lit(colour, 0.6), (0.5, colour), (1, lit(colour, -0.3)), middle=(0.36, 0.3), radius=0.75),
        lit(colour, -0.5),
        1.2,
    )
    return drawn + (
        path(
            f"M{numbers(x, y - r * 0.8)}q1 {numbers(-r * 0.4)} {numbers(r * 0.3, -r * 0.5)}",
            "none",
            "#5a3020",
            r * 0.18,
        )
        if stalk
        else ""
    )


def heap(place, height, radius, colours, stalk=True):
    """Fruit in a bowl or basket, as it shows over the edge."""
    x, y = place(0, height + radius * 0.25)
    s = place.scale() * radius
    spots = ((-0.5, -0.12), (0.08, -0.34), (0.56, -0.12), (-0.2, 0.1), (0.28, 0.14))
    return "".join(
        fruit(x + dx * s, y + dy * s, s * 0.36, colours[i % len(colours)], stalk) for i, (dx, dy) in enumerate(spots)
    )


def mug(place, material, radius=0.07, inside=None):
    r = radius
    x, y = place(r, r * 1.1)
    s = place.scale() * r
    return path(
        f"M{numbers(x - 1, y - s * 0.5)}q{numbers(s, -s * 0.2, s * 0.85, s * 0.55)}t{numbers(-s, s * 0.6)}",
        "none",
        material[1],
        s * 0.3,
    ) + turned(place, 0, 0, [(r * 0.75, 0), (r, r * 0.4), (r, r * 1.9)], material, inside or material[0])


def plate(frame, u, v, w, radius, colour, mark):
    """One that leans against something, with a flower in its middle."""
    face = frame.front(w)
    x, y = frame(u, v, w)
    s = frame.scale(u, v, w) * radius
    return (
        path(flat(face, oval(u + 0.015, v - 0.012, radius)), "#12304e", opacity=0.35)
        + path(flat(face, oval(u, v, radius)), colour, lit(colour, -0.4), 1.6)
        + path(flat(face, oval(u, v, radius * 0.66)), lit(colour, 0.65), lit(colour, -0.2), 1.4)
        + group(
            "".join(
                ellipse(0, -s * 0.24, s * 0.13, s * 0.17, mark, transform=f"rotate({turn})")
                for turn in range(0, 360, 72)
            )
            + ellipse(0, 0, s * 0.1, s * 0.1, "#ffd23c"),
            at=(x, y),
        )
    )


def kettle(place, material=WHITE, size=0.14):
    r = size
    x, y = place(0, r * 0.9)
    s = place.scale() * r
    spout = path(
        f"M{numbers(x + s * 0.7, y + s * 0.2)}q{numbers(s * 0.6, -s * 0.1, s * 0.8, -s * 0.9)}"
        f"l{numbers(s * 0.28, s * 0.12)}q{numbers(-s * 0.1, s * 1.1, -s, s * 1.3)}z",
        material[1],
        material[0],
        1.5,
    )
    body = turned(
        place, 0, 0, [(r * 0.9, 0), (r, r * 0.35), (r * 0.72, r * 1.15), (r * 0.36, r * 1.4)], material, material[1]
    )
    knob = ellipse(x, y - s * 0.66, s * 0.13, s * 0.13, "#e8452e", "#7a1c28", 1.4)
    handle = (
        f"M{numbers(x - s * 0.72, y - s * 0.25)}C{numbers(x - s * 0.8, y - s * 1.7, x + s * 0.8, y - s * 1.7)} "
        f"{numbers(x + s * 0.72, y - s * 0.25)}"
    )
    return (
        contact(place, 0, 0, r, 0.4, 3)
        + spout
        + body
        + knob
        + path(handle, "none", "#2c2a44", s * 0.2)
        + path(handle, "none", "#6a6a90", s * 0.06)
    )


def loaf(x, y, size=1.0):
    drawn = path(
        "M-48 4C-54 -34 -14 -38 4 -36C40 -36 56 -20 50 4C44 16 -42 18 -48 4z",
        radial("#ffe0a0", (0.5, "#eca14e"), (1, "#a8561f"), middle=(0.4, 0.2), radius=0.85),
        "#7a3a18",
        1.5,
    )
    drawn += path("M-26 -26q10 8 5 22M-6 -30q10 8 5 24M16 -30q10 8 4 24", "none", "#ffeec4", 5, opacity=0.9)
    return group(drawn, at=(x, y), scale=size)


def spoons(place, material):
    """A jug with wooden spoons."""
    x, y = place(0, 0.2)
    s = place.scale() / 200
    tools = "".join(
        path(f"M0 0L{dx} -52", "none", colour, 6)
        + ellipse(dx * 1.12, -58, 9, 13, colour, mix(colour, "#40211c", 0.5), 1.5)
        for dx, colour in ((-18, "#d99a58"), (2, "#f7ead0"), (20, "#b4693a"))
    )
    return (
        contact(place, 0, 0, 0.07, 0.4, 3)
        + group(tools, at=(x, y), scale=s)
        + turned(place, 0, 0, [(0.06, 0), (0.075, 0.05), (0.07, 0.2)], material)
    )


def bunting(front, nails, colours, size=0.2, sag=0.15):
    """Small flags on a string that hangs from nail to nail."""
    drawn = ""
    for (u, v), (end, other) in zip(nails, nails[1:]):
        count = round(abs(end - u) / size)

        def string(share):
            return u + (end - u) * share, v + (other - v) * share - share * (1 - share) * sag * 4

        for i in range(count):
            (a, b), (c, d) = string((i + 0.1) / count), string((i + 0.9) / count)
            flag = flat(front, f"M{a} {b}L{c} {d}L{(a + c) / 2} {min(b, d) - size * 0.95}Z")
            drawn += path(flag, colours[i % len(colours)])
        drawn += polyline([front(*string(i / 12)) for i in range(13)], "#8a4a30", 3)
    return drawn


def cobweb(x, y, start, end, radius, threads=6):
    """Hangs in a corner: threads from one point, and sagging ones between them."""
    turns = [math.radians(start + (end - start) * i / (threads - 1)) for i in range(threads)]
    lengths = [radius * (1 if i % 2 else 0.82) for i in range(threads)]
    ends = [(math.cos(turn) * length, math.sin(turn) * length) for turn, length in zip(turns, lengths)]
    data = "".join(f"M0 0L{a:.1f} {b:.1f}" for a, b in ends)
    for share in (0.26, 0.44, 0.62, 0.8, 0.94):
        for (a, b), (c, d) in zip(ends, ends[1:]):
            data += (
                f"M{a * share:.1f} {b * share:.1f}Q{(a + c) * share * 0.41:.1f} {(b + d) * share * 0.41:.1f} "
                f"{c * share:.1f} {d * share:.1f}"
            )
    return group(path(data, "none", "#f4f4ff", 1.8, opacity=0.6), at=(x, y))
