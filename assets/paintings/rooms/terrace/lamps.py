"""A light for the evening, before the wall that lies in shade."""

from random import Random

from kit.colour import DARK_WOOD, IRON, RED, STONE, lit, mix
from kit.plants import tuft
from kit.solids import box, cast, contact, turned
from kit.svg import down, ellipse, group, inked, path, radial
from rooms.terrace.places import LAMP

RUST = ("#3a2f3a", "#6b5650", "#a3846c")


def glow(v, radius, u=0, strength=0.85):
    x, y = LAMP(u, v)
    r = radius * LAMP.scale()
    return ellipse(x, y, r, r, radial((0, "#fff2a0", strength), (0.3, "#ffdc6c", strength * 0.45), (1, "#ffc840", 0)))


def at(u, v, body, turn=0):
    """Drawn at 100 pixels a metre around a point of the lamp."""
    return group(body, at=LAMP(u, v), scale=LAMP.scale() / 100, turn=turn)


LANTERN = (
    path("M-17 34L-26 -24H26L17 34z", down("#fffbd8", "#ffdf70", "#ffb53a"), IRON[0], 5)
    + path("M-6 34L-9 -24M6 34L9 -24", "none", IRON[0], 3)
    + path("M-35 -22Q-23 -50 0 -56Q23 -50 35 -22z", down(IRON[2], IRON[1], IRON[0]), IRON[0], 3)
    + ellipse(0, -61, 6.5, 6.5, "#ffca2c", IRON[0], 2.4)
    + path("M-20 -29Q-13 -42 -2 -47", "none", "#ffffff", 3, opacity=0.7)
)


def lantern():
    """Cast iron, as in an old street."""
    post = turned(
        LAMP,
        0,
        0,
        [
            (0.25, 0),
            (0.25, 0.1),
            (0.16, 0.16),
            (0.14, 0.36),
            (0.07, 0.46),
            (0.055, 1.25),
            (0.09, 1.29),
            (0.09, 1.35),
            (0.05, 1.42),
            (0.045, 2.2),
            (0.15, 2.3),
        ],
        IRON,
    )
    return (
        cast(LAMP, (-0.06, 0.06, 0, 2.4, -0.05, 0.05))
        + contact(LAMP, 0, 0, 0.27)
        + glow(2.6, 1.5)
        + inked(post + at(0, 2.64, LANTERN), "#15162c", 2.4, 0.35)
    )


def paper_lanterns():
    """Three round ones on a bent bough."""

    def ball(r, colour):
        ribs = "".join(ellipse(0, 0, r * k, r * 0.94, "none", lit(colour, -0.2), 1.8, opacity=0.7) for k in (0.33, 0.7))
        return (
            path(f"M0 {-r - 26}V{-r}", "none", DARK_WOOD[0], 2.6)
            + ellipse(
                0,
                0,
                r,
                r * 0.94,
                radial("#fffbe0", (0.45, mix(colour, "#fff2a0", 0.5)), (1, colour), middle=(0.45, 0.45), radius=0.62),
            )
            + ribs
            + path(f"M{-r * 0.34} {-r * 0.9}h{r * 0.68}M{-r * 0.34} {r * 0.9}h{r * 0.68}", "none", DARK_WOOD[0], 5)
            + path(f"M0 {r}v14", "none", RED[1], 4)
        )

    wood = at(
        0,
        0,
        path("M-6 4C-14 -90 10 -170 -2 -262C-8 -306 40 -318 84 -296", "none", DARK_WOOD[0], 20)
        + path("M-6 4C-14 -90 10 -170 -2 -262C-8 -306 40 -318 84 -296", "none", DARK_WOOD[1], 13)
        + path("M-1 -200C-14 -232 -30 -238 -46 -226", "none", DARK_WOOD[0], 14)
        + path("M-1 -200C-14 -232 -30 -238 -46 -226", "none", DARK_WOOD[1], 8)
        + path("M-9 -10C-16 -90 6 -170 -6 -256", "none", DARK_WOOD[2], 2.6, opacity=0.7),
    )
    lights = (
        at(0.82, 2.34, ball(36, "#ff6a4a")) + at(0.34, 2.62, ball(25, "#ffc638")) + at(-0.45, 1.8, ball(23, "#ff86b4"))
    )
    return (
        cast(LAMP, (-0.07, 0.07, 0, 2.7, -0.05, 0.05))
        + contact(LAMP, 0, 0, 0.2)
        + glow(2.34, 0.95, 0.82, 0.7)
        + glow(1.8, 0.7, -0.45, 0.6)
        + inked(wood + lights, "#3c1830", 2.4, 0.35)
    )


def stone_lantern():
    """Low and broad, with a candle behind its windows."""
    body = turned(LAMP, 0, 0, [(0.42, 0), (0.42, 0.12), (0.24, 0.2), (0.2, 0.62), (0.36, 0.78), (0.42, 0.86)], STONE)
    body += box(LAMP, (-0.29, 0.29), (0.86, 1.3), (-0.25, 0.25), STONE)
    body += at(
        0,
        1.08,
        path("M-19 19V-9Q0 -28 19 -9V19z", down("#fffbd8", "#ffcf5a", "#ff9a3a"), STONE[0], 3)
        + path("M0 17C-9 8 -3 2 0 -8C4 2 9 8 0 17z", "#fff"),
    )
    roof = at(
        0,
        1.32,
        path("M-74 4Q-40 -10 -26 -44H26Q40 -10 74 4Q40 14 0 14Q-40 14 -74 4z", down(STONE[2], STONE[1], STONE[0]))
        + path("M-40 -4Q-24 -16 -18 -36", "none", "#ffffff", 4, opacity=0.6)
        + ellipse(0, -52, 15, 15, down(STONE[2], STONE[1], STONE[0])),
    )
    return (
        cast(LAMP, (-0.35, 0.35, 0, 1.6, -0.3, 0.3))
        + contact(LAMP, 0, 0, 0.45)
        + glow(1.1, 1.1, 0, 0.7)
        + inked(body + roof, "#38304e", 2.4, 0.35)
    )


def broken():
    random = Random(3)
    dry = ("#45503a", "#5d6b41", "#7e8a4a", "#a5a558")
    foot = turned(LAMP, 0, 0, [(0.25, 0), (0.25, 0.1), (0.16, 0.16), (0.14, 0.36), (0.07, 0.46)], RUST)
    post = at(
        0,
        0,
        path("M0 -44C2 -120 -4 -160 22 -200C40 -226 70 -226 86 -206", "none", RUST[0], 15)
        + path("M0 -44C2 -120 -4 -160 22 -200C40 -226 70 -226 86 -206", "none", RUST[1], 10)
        + path("M-3 -50C-1 -120 -7 -160 18 -200", "none", RUST[2], 2.4, opacity=0.8),
    )
    head = at(
        0.92,
        1.84,
        path("M-16 30L-24 -22H24L16 30z", down("#7d8a92", "#5c6670"), RUST[0], 5)
        + path("M-2 -18L8 2L-4 8L6 28", "none", "#d5dde0", 2)
        + path("M-32 -20Q-20 -44 0 -50Q20 -44 32 -20z", down(RUST[2], RUST[1]), RUST[0], 3),
        24,
    )
    x, y = LAMP(0, 0)
    return (
        cast(LAMP, (-0.06, 0.06, 0, 1.9, -0.05, 0.05))
        + contact(LAMP, 0, 0, 0.27)
        + inked(post + foot + head, "#231c2c", 2.2, 0.2)
        + tuft(random, x - 26, y + 10, 44, dry, 8)
        + tuft(random, x + 28, y + 12, 34, dry, 8)
    )
