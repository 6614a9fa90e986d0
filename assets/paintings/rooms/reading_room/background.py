"""What never changes: the bare shell behind floor and walls."""

from kit.svg import down, path


def background():
    return path("M0 0H1872V660H0z", down("#4e5470", "#6c7088")) + path(
        "M0 630H1872V1120H0z", down("#5a5468", "#474258")
    )
