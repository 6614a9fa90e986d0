"""Bodies of one material, drawn with an outline. Points are texts as in kit/curves.py.

A material is a row of four tones here: ink, dark, base, light. Light comes from the upper left.
"""

from kit.colour import mix
from kit.curves import curve, limb
from kit.svg import clipped, ellipse, gradient, group, numbers, path, radial

EVERYWHERE = "M-3000-3000H3000V3000H-3000z"


def oval(x, y, rx, ry):
    """The path data of an ellipse."""
    return f"M{numbers(x - rx, y)}a{numbers(rx, ry)} 0 1 0 {numbers(2 * rx, 0)}a{numbers(rx, ry)} 0 1 0 {numbers(-2 * rx, 0)}z"


def outside(d, shift, fill, opacity):
    """What lies outside the moved shape. Clipped to the shape itself this is its shade, or its light edge."""
    return group(path(EVERYWHERE + d, fill, fill_rule="evenodd"), at=shift, opacity=opacity)


def solid(d, material, line=5, depth=1, shade=0.42, light=0.45, inside=""):
    """`depth` is how far shade and light edge reach into the shape, `inside` what is drawn on it."""
    ink, dark, base, bright = material
    drawn = (
        outside(d, (-9 * depth, -11 * depth), mix(dark, ink, 0.35), shade)
        + outside(d, (7 * depth, 9 * depth), mix(bright, "#ffffff", 0.35), light)
        + inside
        + outside(d, (-4 * depth, -4 * depth), mix(bright, "#ff9ec0", 0.4), 0.3)  # what the ground reflects
    )
    fill = gradient([(0, bright), (0.45, base), (1, dark)], (0.3, 0), (0.62, 1))
    return path(d, fill) + clipped(drawn, d) + path(d, "none", ink, line)


def line(points, colour, width=3, **settings):
    return path(curve(points, closed=False), "none", colour, width, **settings)


def stroke(points, width, colour, opacity=1):
    """Thick in the middle, pointed at the ends: a fold, a gloss, a wrinkle."""
    inner = len(points.split() if isinstance(points, str) else points) - 2
    return path(limb(points, [0.4] + [width / 2] * inner + [0.4], False, False), colour, opacity=opacity)


def glow(x, y, rx, ry, colour, opacity):
    return ellipse(x, y, rx, ry, radial((0, colour, opacity), (0.45, colour, opacity * 0.62), (1, colour, 0)))
