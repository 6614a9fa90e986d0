"""What a painting consists of. Its file painting.py has a function paint() that returns one; tools/paint renders it."""

from kit.svg import clipped, disc, group, path, radial


class Picture:
    def __init__(self, name, draw, cut_with, box=None, item=None, look=None, in_scene=True, settings=None):
        self.name, self.draw, self.cut_with, self.box = name, draw, cut_with, box
        self.item, self.look, self.in_scene = item, look, in_scene
        self.settings = settings  # as painted.json has them


class Painting:
    def __init__(self, width, height, pixels_per_unit=100):
        self.width, self.height, self.pixels_per_unit = width, height, pixels_per_unit
        self.pictures = []

    def picture(self, name, draw, box=None, in_scene=True, **settings):
        """draw() returns the SVG of one picture. It is cut to its own size, or to a box: left, top, right, bottom.
        One that isn't in the scene has no place there.

        Settings for the game: pivot=(0.5, 0), border=(left, bottom, right, top), order=3 (what is higher lies in
        front).
        """
        self.pictures.append(Picture(name, draw, name, box, in_scene=in_scene, settings=settings))

    def looks(self, item, looks, part="", **settings):
        """The looks of one thing, {"default": draw, "0": draw, ...}, cut to one common size: item_default, item_0, ...

        A part lies before or behind what stands inside the thing: part="front" gives item_front_0 and so on. `icon`
        is where the item's icon should stand, if not in the middle: a point of the painting.
        """
        name = f"{item}_{part}" if part else item
        if "icon" in settings:
            x, y = settings["icon"]
            settings["icon"] = self.in_units(x, y)
        for look, draw in looks.items():
            self.pictures.append(Picture(f"{name}_{look}", draw, name, item=item, look=look, settings=settings))

    def small(self, name, width=780, **settings):
        """The whole scene in small, all things in their first look: for where one chooses a room."""
        def draw():
            scene = (each.draw() for each in self.pictures if each.in_scene and each.look in (None, "0"))
            return group("".join(scene), scale=width / self.width)

        height = round(self.height * width / self.width)
        self.picture(name, draw, box=(0, 0, width, height), in_scene=False, **settings)

    def medallion(self, name, draw, x, y, radius, item=None):
        """A part of a picture before a dark ground, in a golden ring: for where one chooses the look of something that
        shines, or is too large to be told by the whole of it. Of an item's looks, "0_mini" and so on, it comes with the
        room: item_0_mini.
        """
        around = disc(x, y, radius)

        def framed():
            ground = path(around, radial("#a8505c", (0.6, "#7c345c"), (1, "#4c2050")))
            rings = path(around, "none", "#8a4a10", 15) + path(around, "none", "#f8c458", 9)
            return ground + clipped(draw(), around) + rings

        edge = radius + 9
        full_name = f"{item}_{name}" if item else name
        self.pictures.append(Picture(full_name, framed, full_name, (x - edge, y - edge, x + edge, y + edge), item, name,
                                     in_scene=bool(item), settings={}))

    def in_units(self, x, y):
        """From pixels of the painting to units from its middle, y upwards."""
        return [round((x - self.width / 2) / self.pixels_per_unit, 3),
                round((self.height / 2 - y) / self.pixels_per_unit, 3)]
