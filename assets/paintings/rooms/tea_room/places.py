"""Where everything stands in the tea room, in metres from the middle of its back wall. A narrow screen shows 3.7 m to
either side of it, a wide one what is lower than 2.5 m.
"""

from kit.space import hall as ROOM

HALF, HEIGHT = 5.6, 3.5  # of the back wall: half its width, and how far up it is seen
WINDOW = (-3.46, 1.16, 1.9, 1.2)  # u, v, width, height
COUNTER = ROOM.at(1.2, -0.72)  # the middle of its back
SHELF = ROOM.at(1.2, 0)  # what hangs on the wall behind it
TABLE = ROOM.at(-1.55, -2.4)
LAMP = ROOM.at(-0.76, -1.4)
PLANT = ROOM.at(2.84, -1.6)
