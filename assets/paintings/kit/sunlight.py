"""Light that comes through a window of a room's back wall and lies on the floor."""

from kit.colour import mix
from kit.space import hull
from kit.svg import clipped, gradient, group, loop, path


class Sunlight:
    """`window` is u, v, width and height on the frame's front; `panes` how many stand side by side and above each
    other. What passes a metre higher lands `aside` metres farther to the right, and `near` metres closer to the eye.
    """

    def __init__(self, frame, window, panes=(3, 2), aside=0.6, near=1.7, bar=0.1):
        self.frame, self.aside, self.near = frame, aside, near
        (u, v, width, height), (columns, rows) = window, panes
        self.low, self.high = v, v + height
        wide, high = width / columns, height / rows
        self.panes = [
            [(a, b), (a + wide - bar, b), (a + wide - bar, b + high - bar), (a, b + high - bar)]
            for a in (u + bar / 2 + i * wide for i in range(columns))
            for b in (v + bar / 2 + j * high for j in range(rows))
        ]

    def falls(self, u, v):
        return self.frame(u + v * self.aside, 0, -v * self.near)

    def on(self, within, shine):
        """The sun on whatever lies on the floor inside the path; `shine` is what it adds to its colour."""
        lit = "".join(loop([self.falls(*corner) for corner in pane]) for pane in self.panes)
        return "".join(
            group(clipped(path(lit, tint, blur=blur), within), mix_blend_mode="color-dodge")
            for tint, blur in ((mix("#000000", shine, 0.5), 18), (shine, 2.5))
        )

    def shaft(self, colour, strength):
        """The beams between window and floor. They begin below the sill, or glass and curtains would look like milk."""
        (_, sill), (_, end) = self.frame(0, self.low - 0.2), self.falls(0, self.high)
        fading = gradient(((0, colour, 0), (0.3, colour, strength), (1, colour, 0)), (0, sill), (0, end), absolute=True)
        beams = (hull([place(*corner) for corner in pane for place in (self.frame, self.falls)]) for pane in self.panes)
        return path("".join(map(loop, beams)), fading, blur=18)  # one path: nowhere twice as bright
