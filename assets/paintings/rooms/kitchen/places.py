"""Where everything stands in the kitchen, in metres. The walls meet in a corner, and what stands before one of them has
a negative w.
"""

from kit.space import corner

RIGHT = corner  # the right wall: u begins at the corner
LEFT = corner.at(0, 0, turn=-90)  # the left wall: u ends at the corner, so it is negative
ROOM = 9.4  # how far walls and floor run

WINDOW = (-3.1, 1.16, 1.86, 0.98)  # on the left wall: u, v, width, height
WORKTOP = 0.94  # its height
STOVE = RIGHT.at(1.37, 0)  # its left back corner; it is 1.12 m wide
DRESSER = RIGHT.at(3.52, 0)  # the same, 1.46 m wide
PLANT = RIGHT.at(5.6, -0.62)
RUG = RIGHT.at(1.95, -3.05)
TABLE = RIGHT.at(4.4, -2.22)
LAMP = RIGHT.at(4.3, -2.2)
