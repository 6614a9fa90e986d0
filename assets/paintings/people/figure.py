"""Arms, and clothes with sleeves. A body is drawn in this order: torso with sleeves, head, forearms with hands."""

import math
from typing import NamedTuple

from kit.colour import mix
from kit.curves import limb
from kit.svg import clipped, gradient, group, path
from people.hands import flesh, hand
from people.solid import glow, outside, solid, stroke


class Build(NamedTuple):
    """How strong somebody's arms are."""

    sleeve: tuple  # its radius at the shoulder, the elbow and the end
    forearm: tuple  # where it leaves the sleeve, in the middle, at the wrist
    hand: float  # size
    covered: float = 0.25  # share of the forearm in the sleeve


def between(a, b, share):
    return a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share


def direction(a, b):
    length = math.dist(a, b) or 1
    return (b[0] - a[0]) / length, (b[1] - a[1]) / length


class Arm:
    def __init__(self, build, shoulder, elbow, wrist, shows=(), turn=0, mirrored=False, size=1):
        """`shows` is the kind of the hand, turned against the forearm, or parts that were drawn for one purpose."""
        self.build, self.shoulder, self.elbow, self.wrist = build, shoulder, elbow, wrist
        self.cuff = between(elbow, wrist, build.covered)
        thick, middle, thin = build.sleeve
        x, y = between(shoulder, elbow, 0.5)
        muscle = thick * (0.12 if elbow[0] > shoulder[0] else -0.12)
        self.upper = limb([shoulder, (x + muscle, y), elbow], [thick, (thick + middle) / 2 + 1, middle])
        self.lower = limb(
            [elbow, between(elbow, self.cuff, 0.5), self.cuff], [middle, (middle + thin) / 2 + 1, thin], round_end=False
        )
        bare = [between(elbow, wrist, build.covered + 0.02), between(elbow, wrist, 0.62), wrist]
        self.forearm = limb(bare, build.forearm, round_start=False)
        if isinstance(shows, str):
            x, y = direction(elbow, wrist)
            shows = hand(shows, wrist, math.degrees(math.atan2(x, -y)) + turn, build.hand * size, mirrored)
        self.parts = list(shows)

    def folds(self, cloth):
        """They run outwards from the inner bend of the elbow."""
        ink, dark, _, _ = cloth
        up, down = direction(self.elbow, self.shoulder), direction(self.elbow, self.wrist)
        x, y = direction((0, 0), (up[0] + down[0], up[1] + down[1]))
        straight = max(0.55, math.sqrt(max(0, (1 - up[0] * down[0] - up[1] * down[1]) / 2)))  # 1: not bent at all
        r = self.build.sleeve[1]

        def at(inwards, aside):
            return self.elbow[0] + (x * inwards - y * aside) * r, self.elbow[1] + (y * inwards + x * aside) * r

        drawn = stroke([at(1 / straight, 0), at(0.45, 0.08), at(-0.1, 0)], 6, ink)
        for side in (1, -1):
            fold = [at(0.55, side * 0.32), at(0.12, side * 0.65), at(-0.3, side * 0.75)]
            drawn += stroke(fold, 6, mix(dark, ink, 0.45), 0.6)
        return drawn

    def front(self, skin, cloth, inner=None):
        """What lies before the body: forearm, hand, and the cuff that hides where they begin."""
        dx, dy = direction(self.elbow, self.wrist)

        def across(half, forth):
            x, y = self.cuff[0] + dx * forth, self.cuff[1] + dy * forth
            return [(x + dy * half, y - dx * half), (x - dy * half, y + dx * half)]

        start, end = across(self.build.sleeve[2] + 1, 0)
        thick = self.build.sleeve[0] * 0.28 + 2
        cuff = limb([start, between(*across(0, 5), 0), end], [thick, thick + 1, thick])
        hand = flesh(skin, self.parts, self.forearm, inner)
        if inner:  # the lighter skin begins gradually
            fading = glow(*self.wrist, 46, 40, skin[2], 1)
            hand += "".join(clipped(fading, d) for kind, d in self.parts if kind == "palm")
        return (
            hand
            + clipped(path(limb(across(60, 20), [12, 12]), skin[1], opacity=0.9), self.forearm)
            + solid(cuff, cloth, 4.5, 0.45)
        )


# A step, as seen from the side: where knee and ankle are from the hip, in shares of the leg, forwards and downwards.
STEP = {
    "forth": ((0.13, 0.46), (0.2, 0.96)),
    "under": ((0.04, 0.48), (0.0, 1.0)),
    "back": ((-0.03, 0.46), (-0.2, 0.95)),
    "lifted": ((0.12, 0.42), (-0.02, 0.9)),
}
WALK = (("back", "forth"), ("lifted", "under"), ("forth", "back"), ("under", "lifted"))  # far leg, near leg


def walking(leg, far, near, length, step):
    """Both legs in one of the four moments of a stride to the right."""

    def at(hip, shares):
        return hip[0] + shares[0] * length, hip[1] + shares[1] * length

    return "".join(leg(hip, *(at(hip, shares) for shares in STEP[how])) for hip, how in zip((far, near), WALK[step]))


def trousers(hip, knee, end, radii, cloth):
    """One leg of them, creased at the knee."""
    x, y, r = *knee, radii[1]
    creases = stroke([(x - r, y - 20), (x - 0.27 * r, y + 2), (x + 0.4 * r, y - 2)], 10, cloth[1])
    creases += stroke([(x + r, y + 16), (x + 0.3 * r, y + 34), (x - 0.2 * r, y + 28)], 10, cloth[1])
    return solid(limb([hip, knee, end], radii, False, False), cloth, depth=1.2, inside=creases)


def clothes(torso, arms, cloth, top, bottom, inside=""):
    """Torso and sleeves are one mass with one outline; the seams between them fade towards the shoulder."""
    ink, dark, base, bright = cloth
    shade = mix(dark, ink, 0.35)
    fill = gradient([(0, bright), (0.42, base), (1, dark)], (250, top), (330, bottom), absolute=True)
    sleeves = [d for arm in arms for d in (arm.upper, arm.lower)]
    shadows = group("".join(path(d, shade) for d in sleeves), at=(7, 12), opacity=0.34)
    drawn = "".join(path(d, ink, ink, 10) for d in [torso, *sleeves])
    drawn += path(torso, fill) + clipped(outside(torso, (-9, -8), shade, 0.4) + inside + shadows, torso)
    for arm in arms:
        drawn += sleeve(arm, cloth, fill)
    return drawn


def sleeve(arm, cloth, fill):
    ink, dark, _, bright = cloth
    shade = mix(dark, ink, 0.35)

    def fading(colour, start, end, *stops):
        """So that nothing shows where one part goes over into the next."""
        return gradient([(place, colour, opacity) for place, opacity in stops], start, end, absolute=True)

    upper, lower = (arm.shoulder, arm.elbow), (arm.elbow, arm.cuff)
    both_ends = ((0, 0), (0.45, 1), (0.75, 1), (1, 0))
    on_upper = outside(arm.upper, (-9, -10), fading(shade, *upper, *both_ends), 0.5)
    on_upper += outside(arm.upper, (7, 8), fading(bright, *upper, *both_ends), 0.5)
    on_lower = outside(arm.lower, (-9, -10), fading(shade, *lower, (0, 0), (0.45, 1)), 0.5)
    return (
        path(arm.upper, "none", fading(ink, *upper, (0.1, 0), (0.55, 1)), 9)
        + path(arm.lower, "none", ink, 9)
        + path(arm.upper, fill)
        + clipped(on_upper, arm.upper)
        + path(arm.lower, fill)
        + clipped(on_lower, arm.lower)
        + clipped(arm.folds(cloth), arm.upper + arm.lower)
    )
