"""The neighbours, down to the waist and turned to the right. All pictures have one size, so that people keep theirs."""

from functools import partial

from kit.painting import Painting
from people import baker, gardener, sailor


def paint():
    people = Painting(620, 760)
    for name, person in (("baker", baker), ("gardener", gardener), ("sailor", sailor)):
        for face in ("glad", "thoughtful", "surprised", "proud"):
            people.picture(f"{name}_{face}", partial(person.bust, face), box=(0, 0, 620, 760), in_scene=False)
    return people
