"""Bodies that stand in a Frame, toned by the light, and the shadows they throw. Materials are rows of tones."""
import math

from kit.colour import lit, mix, tone
from kit.space import INDOORS, SHADOW, hull
from kit.svg import across, down, ellipse, gradient, group, loop, numbers, path, polygon, polyline

SHADOW_COLOUR = "#3a1a52"


def _area(points):
    return sum(p[0] * q[1] - q[0] * p[1] for p, q in zip(points, points[1:] + points[:1])) / 2


def box(frame, u, v, w, material, edge=0.7, groove=None):
    """From u[0] to u[1] and so on. `groove` draws its inner edges, for what consists of boxes."""
    (u0, u1), (v0, v1), (w0, w1) = u, v, w
    faces = (((0, 0, 1), [(u1, v0, w1), (u0, v0, w1), (u0, v1, w1), (u1, v1, w1)]),
             ((-1, 0, 0), [(u0, v0, w1), (u0, v0, w0), (u0, v1, w0), (u0, v1, w1)]),
             ((1, 0, 0), [(u1, v0, w0), (u1, v0, w1), (u1, v1, w1), (u1, v1, w0)]),
             ((0, 0, -1), [(u0, v0, w0), (u1, v0, w0), (u1, v1, w0), (u0, v1, w0)]),
             ((0, 1, 0), [(u0, v1, w0), (u1, v1, w0), (u1, v1, w1), (u0, v1, w1)]))
    drawn = ""
    for normal, corners in faces:
        points = [frame(*corner) for corner in corners]
        if _area(points) > -0.5:
            continue  # looks away
        light = frame.light(*normal)
        line = groove or tone(material, light)
        drawn += polygon(points, down(tone(material, light + 0.08), tone(material, light - 0.1)), line,
                         1.6 if groove else 0.6)
        if normal[1] and edge:
            drawn += polyline(points[:2], mix(material[-1], "#ffffff", 0.6), 1.8, opacity=edge)
    return drawn


def slab(frame, outline, v, material, edge=0.8):
    """A plate of any outline, [(u, w), ...], from v[0] to v[1]: table tops, steps, cushions."""
    low, high = ([frame(u, height, w) for u, w in outline] for height in v)
    top, side = frame.light(0, 1, 0), frame.light(0, 0, -1)
    return (polygon(hull(low + high), across(tone(material, side + 0.15), tone(material, side), tone(material, 0.1)))
            + polygon(high, down(tone(material, top), tone(material, top + 0.12)), mix(material[-1], "#ffffff", 0.5),
                      2 * edge))


def turned(frame, u, w, profile, material, inside=None):
    """What a lathe makes: [(radius, height), ...] from below, smooth in between. `inside` is seen from above."""
    rings = [frame.ring(u, v, w, max(r, 0.001)) for r, v in profile]

    def smooth(points):
        """Rounds the steps of the profile; short ones stay crisp."""
        def handle(i, j):
            (ax, ay), (bx, by), (cx, cy) = points[max(0, i - 1)], points[i], points[min(len(points) - 1, i + 1)]
            near = min(math.hypot(bx - ax, by - ay) or 1e9, math.hypot(cx - bx, cy - by) or 1e9)
            length = math.hypot(cx - ax, cy - ay) or 1
            return bx + j * (cx - ax) / length * near / 3, by + j * (cy - ay) / length * near / 3
        return "".join("C" + numbers(*handle(i - 1, 1), *handle(i, -1), *points[i]) for i in range(1, len(points)))

    left, right = [(x - rx, y) for x, y, rx, _ in rings], [(x + rx, y) for x, y, rx, _ in rings][::-1]
    foot, head = rings[0], rings[-1]
    widest = max(rx for _, _, rx, _ in rings)
    shade = gradient(((0, tone(material, 0.55)), (0.22, tone(material, 0.95)), (0.5, tone(material, 0.5)),
                      (0.86, tone(material, 0.05)), (1, tone(material, 0.25))),
                     (foot[0] - widest, 0), (foot[0] + widest, 0), absolute=True)
    drawn = path(f"M{numbers(*left[0])}{smooth(left)}A{numbers(*head[2:])} 0 0 1 {numbers(*right[0])}{smooth(right)}"
                 f"A{numbers(*foot[2:])} 0 0 1 {numbers(*left[0])}z", shade)
    if inside:
        drawn += ellipse(*head, inside, mix(material[-1], "#ffffff", 0.4), 2)
    return drawn


def rod(points, material, width, light=0.75):
    """A bar, a pole or a bough along points of the picture."""
    edge = [(x - width * 0.2, y - width * 0.22) for x, y in points]
    return (polyline(points, material[0], width + 4) + polyline(points, material[1], width)
            + polyline(edge, material[2], max(1.6, width * 0.2), opacity=light))


def hoop(frame, u, w, v, radius, colour, width, **settings):
    """The front half of a ring around something turned: rims, bands, the shade under an edge."""
    x, y, rx, ry = frame.ring(u, v, w, radius)
    half = f"M{numbers(x - rx, y)}A{numbers(rx, ry)} 0 0 0 {numbers(x + rx, y)}"
    return path(half, "none", colour, width, **settings)


def contact(frame, u, w, radius, opacity=0.5, blur=4):
    """The dark line where something round touches the ground."""
    x, y, rx, ry = frame.ring(u, 0, w, radius)
    return ellipse(x + rx * 0.1, y + ry * 0.12, rx * 1.04, ry * 1.04, "#35123f", opacity=opacity, blur=blur)


def cast(frame, *boxes, opacity=0.36, blur=2, ground=0, run=SHADOW):
    """The shadow of boxes (u0, u1, v0, v1, w0, w1) on the ground: one shape, nowhere twice as dark. `run` is how far it
    runs for each metre of height, to the right and away from the eye.
    """
    data = ""
    for u0, u1, v0, v1, w0, w1 in boxes:
        points = []
        for u in (u0, u1):
            for v in (v0, v1):
                for w in (w0, w1):
                    x, y, z = frame.world(u, v, w)
                    height = y - ground
                    points.append(frame.camera.point(x + height * run[0], ground, z + height * run[1]))
        data += loop(hull(points))
    return path(data, SHADOW_COLOUR, opacity=opacity, blur=blur)


def stands(frame, u, w, height=0.0, opacity=0.32):
    """The shade, indoors, of what stands on u[0] to u[1] and w[0] to w[1]: dark at its foot, soft where it falls."""
    (u0, u1), (w0, w1) = u, w
    return cast(frame, (u0, u1, 0, height, w0, w1), opacity=opacity, blur=7, run=INDOORS) + cast(
        frame, (u0 - 0.03, u1 + 0.03, 0, 0, w0 - 0.04, w1), opacity=0.5, blur=4
    )


def sheen(points, width, opacity=0.7):
    """A highlight: a short white stroke."""
    return polyline(points, "#ffffff", width, opacity=opacity)


def cushion(frame, u, v, w, material, size=0.2):
    """A fat square one; size is half its width."""
    shape = "M-100 -100q100 -30 200 0q30 100 0 200q-100 30 -200 0q-30 -100 0 -200z"
    drawn = path(shape, down(*material[::-1]), lit(material[0], -0.2), 11)
    drawn += path("M-55 -50q50 -16 100 0", line="#ffffff", width=14, opacity=0.6)
    return group(drawn, at=frame(u, v, w), scale=size * frame.scale(0, 0, w) / 100)
