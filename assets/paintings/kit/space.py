"""Where things stand. A Frame is a place with axes of its own, in metres: u to the right, v up, w away from the eye.
Calling it gives the point in the picture:

    house = garden.at(-2.6, 18.5, turn=12)      a frame in another one, turned by 12 degrees
    house(1, 2)                                 a point of its front wall, 1 m from the corner and 2 m high
    flat(house.front(), rounded(1, 2, 0.9, 1.2, 0.1))    a flat path, laid onto that wall

Upright lines stay upright, and what is twice as far away is half as large.
"""
import math
import re

from kit.svg import numbers

SUN = (-0.58, 0.72, -0.38)  # from where the light comes: left, above, and behind the eye
SHADOW = (1.15, 0.16)  # how far the shadow of a thing runs for each metre of its height, along u and w
INDOORS = (0.42, -0.44)  # the same in a room: a little towards the eye, not through the wall


class Camera:
    def __init__(self, focal, eye, horizon, middle):
        self.focal, self.eye, self.horizon, self.middle = focal, eye, horizon, middle

    def scale(self, z):
        """Pixels in a metre at that distance."""
        return self.focal / z

    def point(self, x, y, z):
        scale = self.scale(z)
        return self.middle + x * scale, self.horizon + (self.eye - y) * scale


class Frame:
    def __init__(self, camera, x=0, z=0, turn=0, size=1, y=0):
        self.camera, self.x, self.y, self.z, self.turn, self.size = camera, x, y, z, turn, size
        self.cos, self.sin = math.cos(math.radians(turn)), math.sin(math.radians(turn))

    def world(self, u, v, w):
        return (self.x + (u * self.cos + w * self.sin) * self.size, self.y + v * self.size,
                self.z + (w * self.cos - u * self.sin) * self.size)

    def __call__(self, u, v, w=0):
        return self.camera.point(*self.world(u, v, w))

    def at(self, u, w, turn=0, size=1, v=0):
        x, y, z = self.world(u, v, w)
        return Frame(self.camera, x, z, self.turn + turn, self.size * size, y)

    def scale(self, u=0, v=0, w=0):
        """Pixels in one of its metres there."""
        return self.camera.scale(self.world(u, v, w)[2]) * self.size

    def ring(self, u, v, w, radius):
        """A circle that lies flat, as an ellipse: x, y, rx, ry."""
        _, y, z = self.world(u, v, w)
        rx = radius * self.scale(u, v, w)
        return *self(u, v, w), rx, rx * (self.camera.eye - y) / z

    def light(self, u, v, w):
        """How bright a face is that looks in this direction: 0 to 1."""
        x, z = u * self.cos + w * self.sin, w * self.cos - u * self.sin
        return 0.4 + 0.6 * (x * SUN[0] + v * SUN[1] + z * SUN[2])

    # Planes to lay flat paths on: functions from two coordinates to a point of the picture.
    def front(self, w=0):
        return lambda u, v: self(u, v, w)

    def top(self, v=0):
        return lambda u, w: self(u, v, w)

    def side(self, u=0):
        return lambda w, v: self(u, v, w)


# The world seen from a little hill: horizon high in the picture, the ground a wide stage.
garden = Frame(Camera(focal=1900, eye=4.4, horizon=130, middle=900))

# A room seen into a corner, which is the frame's origin: the right wall is front(), the left one side(), and what
# stands in the room has a negative w.
corner = Frame(Camera(focal=4900, eye=11.2, horizon=-1473, middle=775), x=-0.737, z=27.957, turn=35)

# A room seen from the front: the frame's origin is the foot of its back wall, in the middle of the picture.
parlour = Frame(Camera(focal=2660, eye=4.6, horizon=-234, middle=936), z=14)

# The same in a wider picture, of 1980 x 1140.
hall = Frame(Camera(focal=2660, eye=4.6, horizon=-234, middle=990), z=14)


def flat(plane, data):
    """Path data with absolute coordinates, in metres, laid onto a plane."""
    laid, pair = [], []
    for part in re.findall(r"[A-Za-z]|-?\d*\.?\d+(?:e-?\d+)?", data):
        if part.isalpha():
            laid.append(part)
        else:
            pair.append(float(part))
            if len(pair) == 2:
                laid.append(numbers(*plane(*pair)))
                pair = []
    return " ".join(laid)


def rounded(u, v, width, height, r=0):
    a, b = u + width, v + height
    if r <= 0:
        return f"M{u} {v}L{a} {v}L{a} {b}L{u} {b}Z"
    return (f"M{u + r} {v}L{a - r} {v}Q{a} {v} {a} {v + r}L{a} {b - r}Q{a} {b} {a - r} {b}"
            f"L{u + r} {b}Q{u} {b} {u} {b - r}L{u} {v + r}Q{u} {v} {u + r} {v}Z")


def oval(u, v, ru, rv=None):
    rv = rv or ru
    k, m = ru * 0.5523, rv * 0.5523
    return (f"M{u + ru} {v}C{u + ru} {v + m} {u + k} {v + rv} {u} {v + rv}C{u - k} {v + rv} {u - ru} {v + m} "
            f"{u - ru} {v}C{u - ru} {v - m} {u - k} {v - rv} {u} {v - rv}"
            f"C{u + k} {v - rv} {u + ru} {v - m} {u + ru} {v}Z")


def hull(points):
    """The polygon around the points."""
    points = sorted(set(points))

    def half(points):
        found = []
        for p in points:
            while len(found) > 1 and ((found[-1][0] - found[-2][0]) * (p[1] - found[-2][1])
                                      <= (found[-1][1] - found[-2][1]) * (p[0] - found[-2][0])):
                found.pop()
            found.append(p)
        return found[:-1]

    return half(points) + half(points[::-1])
