"""Curves through points, instead of Béziers by hand. A third value in a point, (x, y, 1), makes it a corner. Points
may also be a text: "10,20 30,40! 50,60", where the second is a corner."""
import math

from kit.svg import numbers


ROUND = [(math.sin(i * math.pi / 8), math.cos(i * math.pi / 8)) for i in range(1, 8)]  # half a circle


def spots(text):
    """The points that a text lists."""
    return [tuple(map(float, spot.strip("!").split(","))) + (1,) * spot.endswith("!") for spot in text.split()]


def _pieces(points, closed, ease):
    """The Bézier pieces: at each point the tangent runs parallel to the line between its neighbours."""
    points = spots(points) if isinstance(points, str) else points
    count = len(points)
    tangents = []
    for i, point in enumerate(points):
        before = points[i - 1] if closed or i > 0 else point
        after = points[(i + 1) % count] if closed or i < count - 1 else point
        x, y = after[0] - before[0], after[1] - before[1]
        length = math.hypot(x, y) or 1
        tangents.append((x / length, y / length))
    pieces = []
    for i in range(count if closed else count - 1):
        j = (i + 1) % count
        a, b = points[i], points[j]
        length = math.hypot(b[0] - a[0], b[1] - a[1])
        leave, arrive = ([(b[k] - a[k]) / 3 if len(p) > 2 else t[k] * ease * length for k in (0, 1)]
                         for p, t in ((a, tangents[i]), (b, tangents[j])))
        pieces.append((a[:2], (a[0] + leave[0], a[1] + leave[1]), (b[0] - arrive[0], b[1] - arrive[1]), b[:2]))
    return pieces


def curve(points, closed=True, ease=0.36):
    """The path data of a smooth line through the points."""
    pieces = _pieces(points, closed, ease)
    data = "M" + numbers(*pieces[0][0])
    for _, b, c, d in pieces:
        data += "C" + numbers(*b, *c, *d)
    return data + ("z" if closed else "")


def along(points, steps=5):
    """Points on the smooth open line, with the direction at each: (x, y, dx, dy, how far from 0 to 1)."""
    pieces = _pieces(points, False, 0.36)
    found = []
    for i, (a, b, c, d) in enumerate(pieces):
        for j in range(steps + (i == len(pieces) - 1)):
            t = j / steps
            s = 1 - t
            found.append(tuple(s**3 * a[k] + 3 * s * s * t * b[k] + 3 * s * t * t * c[k] + t**3 * d[k] for k in (0, 1)))
    result = []
    for i, (x, y) in enumerate(found):
        before, after = found[max(0, i - 1)], found[min(len(found) - 1, i + 1)]
        dx, dy = after[0] - before[0], after[1] - before[1]
        length = math.hypot(dx, dy) or 1
        result.append((x, y, dx / length, dy / length, i / (len(found) - 1)))
    return result


def limb(points, radii, round_start=True, round_end=True):
    """The path data of a tube along a line, with a radius at each point: fingers, arms, boughs, locks, folds."""
    left, right = [], []
    middle = along(points)
    for x, y, dx, dy, way in middle:
        place = way * (len(radii) - 1)
        i = min(int(place), len(radii) - 2)
        t = place - i
        r = radii[i] + (radii[i + 1] - radii[i]) * t * t * (3 - 2 * t)
        left.append((x - dy * r, y + dx * r))
        right.append((x + dy * r, y - dx * r))

    def cap(spot, r, way):
        x, y, dx, dy, _ = spot
        return [(x + r * (way * dx * forth - dy * side * way), y + r * (way * dy * forth + dx * side * way))
                for forth, side in (ROUND if r > 20 else ((0.72, 0.7), (1, 0), (0.72, -0.7)))]

    end = cap(middle[-1], radii[-1], 1) if round_end else []
    start = cap(middle[0], radii[0], -1) if round_start else []
    return curve(left + end + right[::-1] + start, ease=0.34)
