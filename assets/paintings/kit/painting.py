"""What a painting consists of. Its file painting.py has a function paint() that returns one; tools/paint renders it."""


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

    def in_units(self, x, y):
        """From pixels of the painting to units from its middle, y upwards."""
        return [round((x - self.width / 2) / self.pixels_per_unit, 3),
                round((self.height / 2 - y) / self.pixels_per_unit, 3)]
