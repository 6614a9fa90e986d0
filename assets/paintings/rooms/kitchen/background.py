"""What never changes: the bare shell behind floor and walls."""

from kit.space import flat, rounded
from kit.svg import down, path
from rooms.kitchen.places import LEFT, RIGHT, ROOM


def background():
    return (
        path("M0 0H1872V1120H0z", "#8f8496")
        + path(flat(LEFT.front(), rounded(-ROOM, 0, ROOM, 5)), down("#8d93ab", "#7c8199"))
        + path(flat(RIGHT.front(), rounded(0, 0, ROOM, 5)), down("#b6bac6", "#a5a7b6"))
    )
