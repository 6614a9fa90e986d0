"""Where everything stands in the reading room, in metres from the middle of its back wall."""

from kit.space import parlour

HALF, HEIGHT = 5.6, 3.7  # of the back wall: half its width, and how far up it is seen
RAIL = 1.06  # where the panels of the wall end
WINDOW = (-3.48, 1.32, 1.68, 1.16)  # u, v, width, height
MUSIC = parlour.at(-2.68, -0.05)  # the middle of its back
FIREPLACE = parlour.at(0, 0)
BOOKS = parlour.at(1.28, 0, size=0.96)  # the left end; 2.5 m wide
EXPLORER = parlour.at(-2.42, -3.1)
RUG = parlour.at(-0.15, -2.05)
SEAT = parlour.at(1.68, -2.05, turn=33)
LAMP = parlour.at(2.72, -1.75)
