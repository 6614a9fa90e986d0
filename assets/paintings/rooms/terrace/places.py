"""Where everything stands on the terrace, in metres: x to the right, z away from the eye."""

from kit.space import garden

HOUSE = garden.at(-1.9, 18.6, turn=9)  # the left corner of its front wall
WING = HOUSE.at(7.85, -1.5)  # the middle of the gable's wall, which stands forward
DOOR = 3.95  # its middle, along the front wall
FOUNTAIN = garden.at(-0.75, 12.7)
TREE = garden.at(-5.6, 16.6)
ARBOUR = garden.at(-3.75, 17.0, turn=-6)
TABLE = garden.at(3.25, 12.1, turn=8)
LAMP = garden.at(3.15, 15.7)
BED = garden.at(-3.75, 10.9, size=0.95)
FENCE = garden.at(-8.6, 19.6, turn=-1)
