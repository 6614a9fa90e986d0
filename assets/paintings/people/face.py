"""Eyes and mouths. Coordinates run from the middle of the head, whose face is turned to the right."""

from typing import NamedTuple

from kit.colour import mix
from kit.curves import limb
from kit.svg import clipped, down, ellipse, group, number, numbers, path
from people.solid import line

MOUTH, TONGUE, TEETH = "#6e1730", "#f0687a", "#fffdf4"


def lighter(skin):
    """A face catches more light than hands do."""
    ink, dark, base, bright = skin
    return ink, mix(base, dark, 0.38), mix(bright, base, 0.55), mix(bright, "#fff4d8", 0.25)


class Eyes(NamedTuple):
    """Somebody's eyes. All but the places are shares of an eye's height or width."""

    near: tuple  # middle, width, height
    far: tuple
    iris: tuple  # light, dark
    ink: str
    skin: tuple
    upper: float = 0.64  # how far the lids stand from the line between the corners
    lower: float = 0.64
    broad: float = 0.4  # of the lids' bend: a pointed arch, or a flat lid
    corner: float = 0.02  # how high the outer one lies
    lid: float = 0.12  # thickness of its edge
    lashes: int = 0  # at the near eye; the far one has one less
    turn: float = 0  # in degrees, the outer corners downwards

    def open(self, look, upper=1, lower=1, iris=1):
        """`look` says where to, from -1 to 1; `upper` and `lower` how far the lids are open."""
        return "".join(
            group(self._open(width, height, side, look, upper, lower, iris), at=(x, y), turn=-side * self.turn)
            for (x, y, width, height), side in ((self.near, -1), (self.far, 1))
        )

    def _open(self, w, h, side, look, upper, lower, iris):
        top, bottom, bend = h * self.upper * upper, h * self.lower * lower, w * self.broad
        outer, inner = -h * self.corner, h * 0.06
        left, right = (outer, inner) if side < 0 else (inner, outer)
        lid = f"C{numbers(-bend, -top, bend, -top, w / 2, right)}"
        white = f"M{numbers(-w / 2, left)}{lid}C{numbers(w * 0.38, bottom, -w * 0.38, bottom, -w / 2, left)}z"
        above = f"M{numbers(-w / 2 - 4, left - 9)}{lid}L{numbers(w, -2 * h)}H{number(-w)}z"
        fold = [(-w * 0.56, left - 2), (-w * 0.3, -top * 0.72 - h * 0.16), (w * 0.3, -top * 0.72 - h * 0.16)]
        below = [(-w * 0.34, bottom * 0.62), (0, bottom * 0.78), (w * 0.34, bottom * 0.62)]
        return (
            path(white, "#fffdf6")
            + clipped(
                self._iris(look[0] * w * 0.2, look[1] * h * 0.16, h * 0.4 * iris)
                + group(path(above, "#5b3a7a"), at=(0, h * 0.1), opacity=0.26),
                white,
            )
            + line([*fold, (w * 0.56, right - 2)], self.skin[1], 3.4)
            + self._edge(w, h, side, top, left, right)
            + self._lashes(w, h, side, outer, h * 0.15 * upper)
            + line(below, self.ink, 2.2, opacity=0.5)
        )

    def _iris(self, x, y, r):
        """Dark above, glowing below, with a large highlight."""
        light, dark = self.iris
        return (
            ellipse(x, y, r * 0.92, r, down((0, dark), (0.45, dark), (1, light)), mix(dark, "#180818", 0.55), 2.5)
            + ellipse(x, y + r * 0.45, r * 0.55, r * 0.38, mix(light, "#ffffff", 0.25), opacity=0.55)
            + ellipse(x, y, r * 0.46, r * 0.52, "#1d0d1c")
            + ellipse(x - r * 0.34, y - r * 0.42, r * 0.3, r * 0.33, "#ffffff")
            + ellipse(x + r * 0.42, y + r * 0.44, r * 0.14, r * 0.14, "#ffffff", opacity=0.9)
        )

    def _edge(self, w, h, side, top, left, right):
        """The upper lid's edge swells towards the outer corner and runs a little over it."""
        bend, thick, thin = w * self.broad, top + h * self.lid * 1.7, top + h * self.lid * 0.9
        start, end = (-w / 2 - 3, w / 2) if side < 0 else (-w / 2, w / 2 + 3)
        first, second = (thick, thin) if side < 0 else (thin, thick)
        edge = (
            f"M{numbers(start, left + 2)}C{numbers(-bend, -first, bend, -second, end, right + 2)}"
            f"C{numbers(bend, 1 - top, -bend, 1 - top, start, left + 2)}z"
        )
        return path(edge, self.ink, self.ink, 2)

    def _lashes(self, w, h, side, y, step):
        drawn = ""
        for i in range(self.lashes - (side > 0)):
            bow = f"q{numbers(side * h * 0.11, -h * 0.02, side * h * 0.17, -h * 0.13)}"
            drawn += path(f"M{numbers(side * w * (0.5 - i * 0.09), y - i * step)}{bow}", "none", self.ink, 3.6)
        return drawn

    def shut(self):
        """Closed in laughing arches."""
        drawn = ""
        for (x, y, w, h), side in ((self.near, -1), (self.far, 1)):
            low, high = y + h * 0.07, y - h * 0.16
            arch = [
                (x + share * w, height) for share, height in ((-0.43, low), (-0.19, high), (0.19, high), (0.43, low))
            ]
            drawn += path(limb(arch, (3.2, 4, 4, 2.2)[::-side]), self.ink)
            for i in range(self.lashes - (side > 0)):
                px, py = x + side * w * (0.43 - i * 0.12), low - h * 0.08 * i
                drawn += line([(px, py), (px + side * 9, py - 2)], self.ink, 3.4)
        return drawn


def laugh(x, y, width, height, ink, turn=0, tongue=True):
    """An open laughing mouth with one row of teeth."""
    w, h = width, height
    lips = (
        f"M{numbers(-w * 0.52, -h * 0.12)}"
        f"C{numbers(-w * 0.2, h * 0.12, w * 0.2, h * 0.1, w * 0.46, -h * 0.18)}"
        f"C{numbers(w * 0.47, h * 0.62, w * 0.2, h * 0.98, -w * 0.04, h * 0.98)}"
        f"C{numbers(-w * 0.32, h * 0.98, -w * 0.52, h * 0.5, -w * 0.52, -h * 0.12)}z"
    )
    teeth = (
        f"M{numbers(-w * 0.6, -h * 0.3)}H{number(w * 0.6)}L{numbers(w * 0.42, h * 0.2)}"
        f"C{numbers(w * 0.2, h * 0.4, -w * 0.2, h * 0.42, -w * 0.44, h * 0.22)}z"
    )
    inside = ellipse(w * 0.02, h * 0.98, w * 0.3, h * 0.36, TONGUE) if tongue else ""
    return group(
        path(lips, MOUTH) + clipped(inside + path(teeth, TEETH), lips) + path(lips, "none", ink, 3.6),
        at=(x, y),
        turn=turn,
    )


def gasp(x, y, rx, ry, ink):
    return ellipse(x, y, rx, ry, MOUTH, ink, 4) + ellipse(x, y + ry * 0.58, rx * 0.64, ry * 0.32, TONGUE)


def brow(points, radii, colour):
    return path(limb(points, radii), colour)
