"""Where everything stands in the boat loft, in metres from the middle of its back wall. A narrow screen shows 3.7 m to
either side of it, a wide one what is lower than 2.5 m.
"""

from kit.space import hall as ROOM

HALF, HEIGHT = 5.6, 3.5  # of the back wall: half its width, and how far up it is seen
WINDOW = (-2.46, 1.02, 2.2, 1.34)  # u, v, width, height
BED = ROOM.at(1.44, -0.1)  # the middle of its back; 2.4 m long
LAMP = ROOM.at(3.14, -0.95)
CHEST = ROOM.at(-2.5, -2.7)
RUG = ROOM.at(-0.2, -2.2)
