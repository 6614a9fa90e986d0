"""Pieces of SVG as plain text: join them with +, the first lies behind. Points are pairs, lengths are pixels.

Every shape takes the same settings: fill, line and width of the outline, opacity, blur; anything else becomes an
attribute (mix_blend_mode="..." a style).
"""
import hashlib
import re

_definitions = {}  # gradients, clips and filters by id, which is made of their content: equal ones are one


def _define(markup):
    name = "d" + hashlib.sha1(markup.encode()).hexdigest()[:10]
    _definitions[name] = markup.replace(" ", f' id="{name}" ', 1)
    return f"url(#{name})"


def complete(body):
    """With all definitions that it needs."""
    needed, found = {}, [body]
    while found:
        for name in re.findall(r"url\(#(\w+)\)", found.pop()):
            if name not in needed:
                needed[name] = _definitions[name]
                found.append(needed[name])
    return f'<defs>{"".join(needed.values())}</defs>{body}'


def document(body, box, scale=1):
    """A whole file that shows the box (x, y, width, height) of a complete body."""
    x, y, width, height = box
    return (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
            f'width="{width * scale:g}" height="{height * scale:g}" viewBox="{x:g} {y:g} {width:g} {height:g}" '
            f'stroke-linejoin="round" stroke-linecap="round">{body}</svg>')


# ---- colours that change

def _stops(stops):
    text = ""
    for i, stop in enumerate(stops):
        offset, colour, *opacity = stop if isinstance(stop, tuple) else (i / max(1, len(stops) - 1), stop)
        text += f'<stop offset="{offset:.3g}" stop-color="{colour}"'
        text += f' stop-opacity="{opacity[0]:g}"/>' if opacity else "/>"
    return text


def gradient(stops, start=(0, 0), end=(0, 1), absolute=False):
    """Colours, or (place from 0 to 1, colour, opacity). From start to end as shares of the shape, or as points."""
    units = ' gradientUnits="userSpaceOnUse"' if absolute else ""
    return _define(f'<linearGradient x1="{start[0]:.4g}" y1="{start[1]:.4g}" x2="{end[0]:.4g}" y2="{end[1]:.4g}"'
                   f"{units}>{_stops(stops)}</linearGradient>")


def down(*stops):
    return gradient(stops)


def across(*stops):
    return gradient(stops, end=(1, 0))


def radial(*stops, middle=(0.5, 0.5), radius=0.5):
    return _define(f'<radialGradient cx="{middle[0]:g}" cy="{middle[1]:g}" r="{radius:g}">'
                   f"{_stops(stops)}</radialGradient>")


# ---- shapes

def number(value):
    text = f"{value:.1f}"
    return text[:-2] if text.endswith(".0") else text


def numbers(*values):
    return " ".join(map(number, values))


def blurred(radius):
    return _define('<filter x="-50%" y="-50%" width="200%" height="200%">'
                   f'<feGaussianBlur stdDeviation="{radius:g}"/></filter>')


def _settings(fill=None, line=None, width=0, opacity=1, blur=0, mix_blend_mode=None, **more):
    text = f' fill="{fill}"' if fill else ""
    text += f' stroke="{line}" stroke-width="{number(width)}"' if line else ""
    text += f' opacity="{opacity:.3g}"' if opacity != 1 else ""
    text += f' filter="{blurred(blur)}"' if blur else ""
    text += f' style="mix-blend-mode:{mix_blend_mode}"' if mix_blend_mode else ""
    return text + "".join(f' {name.replace("_", "-")}="{value}"' for name, value in more.items())


def path(d, fill="none", line=None, width=0, **settings):
    return f'<path d="{d}"{_settings(fill, line, width, **settings)}/>'


def loop(points):
    """The path data of a polygon."""
    return "M" + "L".join(numbers(*point) for point in points) + "z"


def polygon(points, fill, line=None, width=0, **settings):
    return path(loop(points), fill, line, width, **settings)


def polyline(points, line, width, **settings):
    return path("M" + "L".join(numbers(*point) for point in points), "none", line, width, **settings)


def ellipse(x, y, rx, ry, fill="none", line=None, width=0, **settings):
    return (f'<ellipse cx="{number(x)}" cy="{number(y)}" rx="{number(rx)}" ry="{number(ry)}"'
            f"{_settings(fill, line, width, **settings)}/>")


def disc(x, y, r):
    """The path data of a circle, to draw many as one."""
    return f"M{numbers(x - r, y)}a{numbers(r, r)} 0 1 0 {numbers(2 * r, 0)}a{numbers(r, r)} 0 1 0 {numbers(-2 * r, 0)}z"


def group(body, at=None, scale=1, turn=0, **settings):
    """Moved to a point, scaled and turned about it."""
    if at or scale != 1 or turn:
        x, y = at or (0, 0)
        size = "%g %g" % scale if isinstance(scale, tuple) else f"{scale:.4g}"
        settings["transform"] = f"translate({numbers(x, y)}) rotate({turn:g}) scale({size})"
    return f"<g{_settings(**settings)}>{body}</g>"


def clipped(body, d):
    """Only what lies inside the path."""
    clip = _define(f'<clipPath ><path d="{d}"/></clipPath>')
    return f'<g clip-path="{clip}">{body}</g>'


def inked(body, ink, width=2.6, rim=0.5):
    """A thing with one outline around all of it, and a warm light along its upper left edges."""
    fat = width * 0.58
    ink_filter = _define(
        '<filter x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">'
        f'<feGaussianBlur in="SourceAlpha" stdDeviation="{fat:g}"/>'
        '<feComponentTransfer result="fat"><feFuncA type="linear" slope="9" intercept="-0.4"/></feComponentTransfer>'
        f'<feFlood flood-color="{ink}"/><feComposite in2="fat" operator="in" result="line"/>'
        '<feOffset in="SourceAlpha" dx="2.2" dy="3" result="moved"/>'
        '<feComposite in="SourceAlpha" in2="moved" operator="out" result="edge"/>'
        f'<feFlood flood-color="#fff6d0" flood-opacity="{rim:g}"/><feComposite in2="edge" operator="in" result="rim"/>'
        '<feMerge><feMergeNode in="line"/><feMergeNode in="SourceGraphic"/><feMergeNode in="rim"/></feMerge></filter>')
    return f'<g filter="{ink_filter}">{body}</g>'
