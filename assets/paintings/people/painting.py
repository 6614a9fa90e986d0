"""The neighbours, down to the waist, and two of them from head to foot, standing and walking. All are
turned to the right.

Every picture has the same size, so that people keep theirs.
"""

from functools import partial

from kit.painting import Painting
from kit.svg import group
from people import baker, gardener, sailor


def standing(person, face, step=None):
    return group(person.legs(step) + person.bust(face), at=(155, 14), scale=0.5)


def paint():
    people = Painting(620, 760)

    def add(name, draw, *settings):
        people.picture(name, partial(draw, *settings), box=(0, 0, 620, 760), in_scene=False)

    for name, person in (("baker", baker), ("gardener", gardener), ("sailor", sailor)):
        for face in ("glad", "thoughtful", "surprised", "proud"):
            add(f"{name}_{face}", person.bust, face)
    for name, person in (("baker", baker), ("sailor", sailor)):
        for face in ("glad", "thoughtful", "proud"):
            add(f"{name}_standing_{face}", standing, person, face)
        for step in range(4):
            add(f"{name}_walking_{step}", standing, person, "glad", step)
    return people
