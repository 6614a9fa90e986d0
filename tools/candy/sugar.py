"""What all pictures of the classic board are made of: jelly, biscuit, glass. The middle of a picture is 0, 0; a
cell is 68 wide; y grows downwards."""
from math import atan2, cos, pi, sin
from pathlib import Path

FOLDER = Path(__file__).parents[2] / "assets/pictures/classic"

# light, base, dark, rim
TONES = {
    "r": ("#ff9384", "#f2453f", "#b91d38", "#74102f"),
    "o": ("#ffcb92", "#fb8227", "#d04e12", "#78290b"),
    "y": ("#fff3a6", "#ffca2c", "#f0940f", "#8a4608"),
    "g": ("#c3ef6c", "#5cc03c", "#2a8a3a", "#14502f"),
    "b": ("#8fd8ff", "#3396f3", "#1c5cc8", "#12357a"),
    "p": ("#e0aeff", "#a556ec", "#6f2aba", "#401374"),
}
TURQUOISE = ("#b0f7e8", "#22c9b8", "#0e8c93", "#08485a")
MAGENTA = ("#ffb3e0", "#f248a6", "#b5207a", "#680d4e")
CHOCOLATE = ("#b9784c", "#7d4628", "#542a1a", "#2f1512")
BISCUIT = ("#ffe2ae", "#eab068", "#bf7b3a", "#6d3b1c")
CREAM = ("#ffffff", "#fff1de", "#f0cfae", "#8f5a44")
SUGAR = ("#ffffff", "#dff3ff", "#9fcdf0", "#3f6fa8")
STEEL = ("#f4f7fb", "#b3bdcd", "#75829a", "#363f55")
GOLD = ("#fff3a6", "#ffca2c", "#f0940f", "#8a4608")
BRONZE = ("#ffc9a0", "#d98552", "#a0512b", "#5a2413")
NIGHT = ("#8f86c8", "#524a8c", "#342c66", "#1d1640")

_definitions: dict[str, str] = {}


def _define(kind, attributes, content):
    """Each gradient and clip once in a picture; all that is defined goes into the next one saved."""
    key = f"{kind} {attributes}>{content}</{kind.split()[0]}>"
    name = _definitions.setdefault(key, f"d{len(_definitions)}")
    return f"url(#{name})"


def _stops(stops):
    steps = []
    for i, stop in enumerate(stops):
        colour, opacity = stop if isinstance(stop, tuple) else (stop, 1)
        see = "" if opacity == 1 else f' stop-opacity="{opacity}"'
        steps.append(f'<stop offset="{round(i / (len(stops) - 1), 2)}" stop-color="{colour}"{see}/>')
    return "".join(steps)


def down(*stops):
    return _define("linearGradient", 'x2="0" y2="1"', _stops(stops))


def across(*stops):
    return _define("linearGradient", "", _stops(stops))


def round_glow(x, y, r, *stops):
    return _define("radialGradient", f'cx="{x}" cy="{y}" r="{r}"', _stops(stops))


def clipped(shape, content):
    name = _define("clipPath", "", f'<path d="{shape}"/>')
    return f'<g clip-path="{name}">{content}</g>'


def save(name, content, width=68, height=None, at=None, settings="", scale=1):
    height = height or width
    x, y = at or (-width / 2, -height / 2)
    definitions = "".join(
        f'<{key.split(" ", 1)[0]} id="{own}" {key.split(" ", 1)[1]}' for key, own in _definitions.items()
    )
    _definitions.clear()
    (FOLDER / f"{name}.svg").write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{width * scale:.0f}" height="{height * scale:.0f}"'
        f' viewBox="{x:g} {y:g} {width} {height}" data-pixels-per-unit="1"{settings}>'
        + (f"<defs>{definitions}</defs>" if definitions else "")
        + content
        + "</svg>\n"
    )


# ---- shapes, all of them texts for `d`


def circle(x, y, rx, ry=None):
    ry = ry or rx
    return f"M{x - rx:g} {y:g}a{rx:g} {ry:g} 0 1 1 {2 * rx:g} 0a{rx:g} {ry:g} 0 1 1 {-2 * rx:g} 0z"


def box(x, y, width, height, r=8):
    w, h = width - 2 * r, height - 2 * r
    return (
        f"M{x + r:g} {y:g}h{w:g}a{r:g} {r:g} 0 0 1 {r:g} {r:g}v{h:g}a{r:g} {r:g} 0 0 1 {-r:g} {r:g}h{-w:g}"
        f"a{r:g} {r:g} 0 0 1 {-r:g} {-r:g}v{-h:g}a{r:g} {r:g} 0 0 1 {r:g} {-r:g}z"
    )


def rounded(points, r):
    """A polygon whose corners are cut by r and bent."""
    d = ""
    for i, (x, y) in enumerate(points):
        ends = []
        for ox, oy in (points[i - 1], points[(i + 1) % len(points)]):
            far = ((ox - x) ** 2 + (oy - y) ** 2) ** 0.5
            share = min(r / far, 0.5)
            ends.append((x + (ox - x) * share, y + (oy - y) * share))
        (ax, ay), (bx, by) = ends
        d += f"{'L' if d else 'M'}{ax:.1f} {ay:.1f}Q{x:.1f} {y:.1f} {bx:.1f} {by:.1f}"
    return d + "z"


def star(x, y, outer, inner, points=5, r=4, turned=-90):
    return rounded(
        [
            (
                x + (inner if i % 2 else outer) * cos((turned + i * 180 / points) * pi / 180),
                y + (inner if i % 2 else outer) * sin((turned + i * 180 / points) * pi / 180),
            )
            for i in range(2 * points)
        ],
        r,
    )


# ---- drawing


def fill(shape, paint, more=""):
    return f'<path d="{shape}" fill="{paint}"{" " + more if more else ""}/>'


def line(shape, colour, width, more=""):
    return (
        f'<path d="{shape}" fill="none" stroke="{colour}" stroke-width="{width:g}" stroke-linecap="round"'
        f' stroke-linejoin="round"{" " + more if more else ""}/>'
    )


def group(content, turned=0, scale=1, x=0, y=0, more=""):
    way = (f"translate({x:g} {y:g})" if x or y else "") + (f"rotate({turned:g})" if turned else "")
    way += f"scale({scale:g})" if scale != 1 else ""
    return (
        f"<g{f' transform={chr(34)}{way}{chr(34)}' if way else ''}{' ' + more if more else ''}>{content}</g>"
    )


def shine(x, y, length=9, width=4.5, turned=-35, opacity=0.95):
    return (
        f'<ellipse cx="{x:g}" cy="{y:g}" rx="{length / 2:g}" ry="{width / 2:g}" fill="#fff"'
        f' opacity="{opacity}" transform="rotate({turned:g} {x:g} {y:g})"/>'
    )


def jelly(shape, tone, inside="", rim=3.2, gloss=True):
    """Clear sugar: light falls in from above and gathers at the bottom."""
    light, base, dark, ink = tone
    body = fill(shape, round_glow(0.5, 0.92, 0.95, light, base, base, dark))
    bevel = line(shape, down(("#fff", 0.75), ("#fff", 0.05), ("#fff", 0.3)), 2 * rim + 2.2)
    cap = fill(circle(0, -25, 34, 21), down(("#fff", 0.05), ("#fff", 0.34))) if gloss else ""
    return body + clipped(shape, inside + bevel + cap) + line(shape, ink, rim)


def solid(shape, tone, inside="", rim=3):
    """Biscuit, chocolate, cloth: no light goes through."""
    light, base, dark, ink = tone
    edge = line(shape, down(("#fff", 0.5), ("#fff", 0), (dark, 0.6)), 2 * rim + 1.5)
    return fill(shape, down(light, base, dark)) + clipped(shape, inside + edge) + line(shape, ink, rim)


DIGITS = {
    1: "M-4-5L1-9V9",
    2: "M-5.5-4.5A5.5 5.5 0 1 1 4.5-.5L-6 9H6.5",
    3: "M-5-9H5.5L-.5-2A5.6 5.6 0 1 1-5.5 6.5",
    4: "M2.5 9V-9L-6.5 3.5H6.5",
    5: "M5-9H-4L-5-1.5A5.7 5.7 0 1 1-5.5 6.5",
    6: "M3.5-9Q-5.5-4-5.5 3.5A5.5 5.5 0 1 0 5.5 3.5A5.5 5.5 0 0 0-5.3 2",
    7: "M-5.5-9H5.5L-1.5 9",
    8: "M0-.8A4.2 4.2 0 1 1 0-9.2A4.2 4.2 0 1 1 0-.8A5 5 0 1 1 0 9.2A5 5 0 1 1 0-.8",
    9: "M-3.5 9Q5.5 4 5.5-3.5A5.5 5.5 0 1 0-5.5-3.5A5.5 5.5 0 0 0 5.3-2",
}


def number(n, ink, scale=1, x=0, y=0):
    return group(line(DIGITS[n], ink, 8.5) + line(DIGITS[n], "#fff", 4.2), 0, scale, x, y)


def face(x, y, scale=1, mouth="M-3 6Q0 9 3 6", far=6):
    """Two eyes and a mouth of liquorice."""
    eyes = "".join(
        fill(circle(side * far, 0, 2.6, 3.4), "#2f1512") + fill(circle(side * far - 0.8, -1.2, 1), "#fff")
        for side in (-1, 1)
    )
    return group(eyes + line(mouth, "#2f1512", 2), 0, scale, x, y)
