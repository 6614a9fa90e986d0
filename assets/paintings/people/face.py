"""Eyes and mouths. Coordinates run from the middle of the head, whose face is turned to the right."""

from kit.colour import mix
from kit.curves import limb
from kit.svg import clipped, down, ellipse, group, number, numbers, path

from people.figure import line

MOUTH, TONGUE, TEETH = "#6e1730", "#f0687a", "#fffdf4"


def lighter(skin):
    """A face catches more light than hands do."""
    ink, dark, base, bright = skin
    return ink, mix(base, dark, 0.38), mix(bright, base, 0.55), mix(bright, "#fff4d8", 0.25)


class Eye:
    """How somebody's eyes are built; `side` is -1 for the near one, 1 for the far one.

    `upper` and `lower` say how far the lids stand from the line between the corners, `lash` how thick the upper
    lid's edge is, `corner` how high the outer corner lies.
    """

    def __init__(
        self,
        x,
        y,
        width,
        height,
        side,
        iris,
        ink,
        upper=0.64,
        lower=0.64,
        round=0.4,
        iris_size=0.4,
        lash=0.12,
        lashes=0,
        corner=0.02,
        hood=None,
        tilt=0,
    ):
        self.__dict__ |= {name: value for name, value in locals().items() if name != "self"}

    def open(self, look=(0, 0), upper=1, lower=1, iris_size=1):
        """`look` says where to, from -1 to 1; `upper` and `lower` how far the lids are open."""
        w, h, ink, side = self.width, self.height, self.ink, self.side
        top, bottom, bend = h * self.upper * upper, h * self.lower * lower, w * self.round
        left, right = (h * y for y in ((-self.corner, 0.06) if side < 0 else (0.06, -self.corner)))
        lid = f"C{numbers(-bend, -top, bend, -top, w / 2, right)}"
        white = f"M{numbers(-w / 2, left)}{lid}C{numbers(w * 0.38, bottom, -w * 0.38, bottom, -w / 2, left)}z"

        r = h * self.iris_size * iris_size
        x, y = look[0] * w * 0.2, look[1] * h * 0.16
        light, dark = self.iris
        inside = (
            ellipse(
                x,
                y,
                r * (0.95 if side < 0 else 0.86),
                r,
                down((0, dark), (0.45, dark), (1, light)),
                mix(dark, "#180818", 0.55),
                2.5,
            )
            + ellipse(x, y + r * 0.45, r * 0.55, r * 0.38, mix(light, "#ffffff", 0.25), opacity=0.55)
            + ellipse(x, y, r * 0.46, r * 0.52, "#1d0d1c")
            + group(
                path(f"M{numbers(-w / 2 - 4, left - 9)}{lid}L{numbers(w, -2 * h)}H{number(-w)}z", "#5b3a7a"),
                at=(0, h * 0.1),
                opacity=0.26,
            )
            + ellipse(x - r * 0.34, y - r * 0.42, r * 0.3, r * 0.33, "#ffffff")
            + ellipse(x + r * 0.42, y + r * 0.44, r * 0.14, r * 0.14, "#ffffff", opacity=0.9)
        )

        # The edge of the upper lid swells towards the outer corner.
        near, far = h * self.lash * 1.7, h * self.lash * 0.9
        a, b = (near, far) if side < 0 else (far, near)
        start, end = -w / 2 - (3 if side < 0 else 0), w / 2 + (3 if side > 0 else 0)
        edge = (
            f"M{numbers(start, left + 2)}C{numbers(-bend, -top - a, bend, -top - b, end, right + 2)}"
            f"C{numbers(bend, 1 - top, -bend, 1 - top, start, left + 2)}z"
        )
        drawn = path(white, "#fffdf6") + clipped(inside, white)
        if self.hood:  # skin that hangs over the lid
            drawn += self._hood(top, left, right)
        drawn += path(edge, ink, ink, 2)
        for i in range(self.lashes):
            px, py = side * w * (0.5 - i * 0.09), (left if side < 0 else right) - i * h * 0.15 * upper
            drawn += path(
                f"M{numbers(px, py)}q{numbers(side * h * 0.11, -h * 0.02, side * h * 0.17, -h * 0.13)}",
                "none",
                ink,
                3.6,
            )
        drawn += path(
            f"M{numbers(-w * 0.36, bottom * 0.62)}C{numbers(-w * 0.2, bottom * 0.84, w * 0.2, bottom * 0.84)} "
            f"{numbers(w * 0.36, bottom * 0.62)}",
            "none",
            ink,
            2.2,
            opacity=0.55,
        )
        return group(drawn, at=(self.x, self.y), turn=self.tilt)

    def _hood(self, top, left, right):
        w, h, side = self.width, self.height, self.side
        ink, dark, base, _ = self.hood
        fold = [
            (-w * 0.56, left - 2),
            (-w * 0.3, -top * 0.72 - h * 0.16),
            (w * 0.3, -top * 0.72 - h * 0.16),
            (w * 0.56, right - 2),
        ]
        return line(fold, dark, 3.4)

    def shut(self):
        """Closed in a laughing arch."""
        x, y, w, h, side = self.x, self.y, self.width * 0.86, self.height * 0.6, self.side
        low, high = y + h * 0.12, y - h * 0.26
        ends = (3.2, 2.2) if side < 0 else (2.2, 3.2)
        drawn = path(
            limb(
                [(x - w / 2, low), (x - w * 0.22, high), (x + w * 0.22, high), (x + w / 2, low)],
                [ends[0], 4, 4, ends[1]],
            ),
            self.ink,
        )
        for i in range(self.lashes):
            px, py = x + side * w * (0.5 - i * 0.14), low - h * 0.14 * i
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
