"""The pieces that fall and match."""
from sugar import *

HEART = (
    "M0 26C-11 18-28 6-28-9C-28-19-20-26-12-26C-6-26-2-22 0-18C2-22 6-26 12-26C20-26 28-19 28-9C28 6 11 18"
    " 0 26z"
)
SLICE = "M-29-15Q-29-21-23-21H23Q29-21 29-15A29 39 0 0 1-29-15z"
STAR = star(0, 2, 31, 18.5, r=8)
PILLOW = (
    "M-23-25Q0-20 23-25Q26-25 25-22Q20 0 25 22Q26 25 23 25Q0 20-23 25Q-26 25-25 22Q-20 0-25-22Q-26-25-23-25z"
)
BALL = circle(0, 0, 26)
WRAPPED = (
    "M-14-13Q0-24 14-13L25-19Q29-20 28-15L26-9L30-4L27 2L29 9L26 14L14 11Q0 22-14 11L-25 17Q-29 18-28 13L-26"
    " 7L-30 2L-27-4L-29-11L-26-16z"
)

SHAPES = {"r": HEART, "o": SLICE, "y": STAR, "g": PILLOW, "b": BALL, "p": WRAPPED}
TURNED = {"o": -14, "p": -24}
SIZE = {"r": 0.95, "o": 0.89, "y": 1.04, "g": 0.94, "p": 0.92}  # so that none looks larger than the others


def inlay(c):
    """What lies in the jelly, lighter than it."""
    light, base, dark, ink = TONES[c]
    return {
        "r": line("M-16-6Q-15 6 0 15Q15 6 16-6", light, 3.5, 'opacity=".55"'),
        "o": fill("M-22-13H22A22 30 0 0 1-22-13z", light, 'opacity=".75"') + line(
            "M0-14V18M-3-13L-16 9M3-13L16 9", base, 3
        ),
        "y": fill(star(0, 2, 17, 10, r=5), light, 'opacity=".7"'),
        "g": line(box(-14, -14, 28, 28, 9), light, 3.5, 'opacity=".65"'),
        "b": line("M1 1C6-6 14 2 8 10C0 19-16 12-15-2C-14-16 4-22 15-12", light, 4.5, 'opacity=".7"'),
        "p": line("M-6-19Q-12-1-6 17M6-19Q12-1 6 17", light, 4, 'opacity=".55"') + line(
            "M-18-8L-25-9M-18 4L-24 7M18-6L24-9M18 6L25 7", dark, 2.4, 'opacity=".7"'
        ),
    }[c]


SHINE = {"r": (-15, -15), "o": (-19, -13), "y": (-6, -13), "g": (-15, -16), "b": (-12, -14), "p": (-6, -12)}


def piece(c, over=""):
    return group(jelly(SHAPES[c], TONES[c], inlay(c) + over), TURNED.get(c, 0), SIZE.get(c, 1)) + shine(
        *SHINE[c]
    )


def small(c, x, y, scale):
    """A piece as a sign on something else."""
    return group(
        fill(
            SHAPES[c],
            TONES[c][1],
            f'stroke="{TONES[c][3]}" stroke-width="{3 / scale ** 0.5:.1f}" stroke-linejoin="round"',
        )
        + shine(*SHINE[c], 12, 7),
        TURNED.get(c, 0),
        scale,
        x,
        y,
    )


def line_bomb(c, turned):
    """Icing in the direction in which it clears, and an arrow at both ends."""
    ink = TONES[c][3]
    icing = "".join(line(f"M-36 {y}H36", "#fff", 5.2) for y in (-12, 0, 12))
    arrows = "".join(
        group(
            fill(
                "M18-9Q18-11.5 20-10.5L29-2Q31 0 29 2L20 10.5Q18 11.5 18 9z",
                "#fff",
                f'stroke="{ink}" stroke-width="3" stroke-linejoin="round"',
            ),
            side,
        )
        for side in (0, 180)
    )
    own = TURNED.get(c, 0)
    return group(jelly(SHAPES[c], TONES[c], group(icing, turned - own), gloss=False), own, 0.9) + group(
        arrows, turned
    )


def bomb(c=None):
    """Bursting: the piece in a scalloped cup of chocolate, with a fuse. Without a colour the cup alone, for skins."""
    cup = star(0, 2, 31, 27.5, points=12, r=6)
    fuse = line("M13-19Q16-28 24-26", CHOCOLATE[3], 6.5) + line("M13-19Q16-28 24-26", "#ffe2ae", 3)
    spark = fill(
        star(25, -25, 8.5, 4, points=7, r=1), "#ffca2c", 'stroke="#b91d38" stroke-width="2.2"'
    ) + fill(circle(25, -25, 2.6), "#fff")
    return (
        solid(cup, CHOCOLATE)
        + line(circle(0, 2, 24), "#fff3dc", 2.4, 'stroke-dasharray="0 6.28"')
        + fuse
        + spark
        + (group(piece(c), 0, 0.8, 0, 2) if c else "")
    )


def plus(c):
    badge = fill(box(-3, 5, 33, 22, 10), "#fff", f'stroke="{TONES[c][3]}" stroke-width="3"')
    text = line("M3 16H11M7 12V20", TONES[c][2], 3.6) + group(
        line(DIGITS[5], TONES[c][2], 5.2), 0, 0.68, 20, 16
    )
    return piece(c) + badge + text


def rainbow():
    ball = circle(0, 0, 28)
    slices = ""
    for i, c in enumerate("roygbp"):
        slices += group(fill("M0 0Q4-18-6-36H34Q28-14 0 0z", TONES[c][1]), i * 60)
    lines = "".join(group(line("M0 0Q4-18-6-36", "#fff", 2.4), i * 60) for i in range(6))
    return (
        fill(ball, "#fff")
        + clipped(
            ball,
            slices
            + lines
            + fill(ball, round_glow(0.5, 0.45, 0.56, ("#fff", 0.25), ("#fff", 0), ("#401374", 0.3)))
            + fill(circle(0, -21, 22, 11), down(("#fff", 0.75), ("#fff", 0.05))),
        )
        + line(ball, "#401374", 3.2)
        + fill(
            star(0, 0, 11, 5.5, r=2), "#fff", 'stroke="#401374" stroke-width="2.4" stroke-linejoin="round"'
        )
        + shine(-13, -17, 10, 5)
    )


def peppermint(r):
    ball = circle(0, 0, r)
    swirl = "".join(
        group(
            fill(
                (
                    f"M0 0Q{r * .5:g} {-r * .35:g} {r * .35:g} {-r * 1.1:g}L{r * 1.1:g} {-r * .8:g}Q{r * .75:g} {-r * .1:g} 0 0z"
                ),
                "#f2453f",
            ),
            i * 60,
        )
        for i in range(6)
    )
    return (
        fill(ball, "#fff")
        + clipped(
            ball,
            swirl + fill(ball, round_glow(0.4, 0.3, 0.75, ("#fff", 0.35), ("#fff", 0), ("#74102f", 0.5))),
        )
        + line(ball, "#74102f", 3.2)
        + shine(-r * 0.42, -r * 0.52, r * 0.42, r * 0.22)
    )


def chameleon():
    """Lies over a piece of any colour."""
    eyes = "".join(
        fill(circle(side * 9, -7, 8), "#fff", 'stroke="#2f1512" stroke-width="2.4"')
        + fill(circle(side * 7.5, -6, 3.6), "#2f1512")
        + fill(circle(side * 7.5 - 1.3, -7.5, 1.3), "#fff")
        for side in (-1, 1)
    )
    crest = "".join(
        group(
            fill(
                "M-4-20Q0-32 4-20z", TONES[c][1], 'stroke="#2f1512" stroke-width="2" stroke-linejoin="round"'
            ),
            -40 + i * 16,
        )
        for i, c in enumerate("roygbp")
    )
    return crest + eyes + line("M-8 8Q0 15 8 8", "#2f1512", 5) + line("M-8 8Q0 15 8 8", "#fff", 2)


def hat():
    brim = "M-29 17Q0 31 29 17Q31 11 24 11H-24Q-31 11-29 17z"
    crown = "M-18 14L-21-20Q0-29 21-20L18 14Q0 21-18 14z"
    band = fill("M-22 2Q0 9 22 2V13Q0 20-22 13z", MAGENTA[1])
    return (
        solid(brim, NIGHT)
        + solid(crown, NIGHT, band)
        + fill(star(10, 9, 6, 3, r=1), "#fff")
        + shine(-12, -14, 10, 4.5, -12, 0.7)
    )


def bag():
    handle = "M-12-8V-14A12 12 0 0 1 12-14V-8"
    body = "M-22-10H22Q25-10 26-6L29 18Q29 26 21 26H-21Q-29 26-29 18L-26-6Q-25-10-22-10z"
    flap = fill("M-27-12H27L24 2Q0 18-24 2z", MAGENTA[2], f'stroke="{MAGENTA[3]}" stroke-width="2.5"')
    return (
        line(handle, MAGENTA[3], 8)
        + line(handle, "#ffca2c", 3.4)
        + solid(body, MAGENTA, flap)
        + fill(circle(0, 9, 5.5), "#ffca2c", 'stroke="#8a4608" stroke-width="2.4"')
        + shine(-18, -5, 8, 4, -10)
    )


def shoes():
    boot = "M-12-20H8Q10-20 10-17L11-2Q22 0 25 9Q26 15 20 15H-12Q-16 15-15 10Z"
    sole = fill("M-20 9H30V20H-20z", "#fff1de", 'stroke="#8f5a44" stroke-width="2.5"')
    top = fill("M-20-24H14V-13H-20z", "#fff")
    laces = line("M2-8L9-7M3-2L10 0", "#fff", 2.8)
    one = solid(boot, TURQUOISE, sole + top) + laces
    return group(one, -6, 0.98, 6, -8) + group(one, 4, 1.05, -6, 7) + shine(-15, 4, 7, 3.5, 85, 0.8)


def cracker_piece():
    """Two dark biscuits with cream between."""
    lower = solid(circle(0, 8, 27, 18), CHOCOLATE)
    cream = fill(
        "M-26 0Q-28 9-20 12Q-16 18-8 15Q0 21 8 16Q17 18 21 12Q28 8 26 0z",
        down("#fff", "#f3dcc4"),
        'stroke="#8f5a44" stroke-width="2.5"',
    )
    upper = solid(
        circle(0, -6, 27, 18),
        CHOCOLATE,
        "".join(
            fill(circle(x, y, 2.3, 1.7), "#2f1512", 'opacity=".7"')
            for x, y in ((-17, -8), (17, -8), (-10, 2), (10, 2), (-9, -16), (9, -16))
        ),
    )
    return (
        lower
        + cream
        + upper
        + line(star(0, -6, 10, 6, 6, 2), CHOCOLATE[0], 2.2)
        + shine(-15, -15, 9, 4, -25, 0.7)
    )


def number_chocolate(n, c=None):
    """A praline; opened, it shows the piece that it goes with."""
    shape = box(-27, -27, 54, 54, 13)
    top = box(-19, -20, 38, 36, 10)
    if c:
        return solid(shape, CHOCOLATE) + group(piece(c), 0, 0.84) + number(n, TONES[c][3], 1.1)
    return (
        solid(shape, CHOCOLATE, fill(top, CHOCOLATE[0], 'opacity=".45"'))
        + line("M-22 16Q-11 24 0 17T22 17", "#fff1de", 3)
        + number(n, CHOCOLATE[3], 1.05, 0, -4)
        + shine(-18, -18, 8, 4, -35, 0.7)
    )


def draw():
    for c in TONES:
        save(f"piece_{c}", piece(c))
        save(f"piece_plus_{c}", plus(c))
        save(f"bomb_{c}", bomb(c))
        save(f"bomb_h_{c}", line_bomb(c, 0))
        save(f"bomb_v_{c}", line_bomb(c, 90))
        for n in DIGITS:
            save(f"number_chocolate_{c}_{n}", number_chocolate(n, c))
    for n in DIGITS:
        save(f"number_chocolate_closed_{n}", number_chocolate(n))
    save(
        "number_chocolate",
        solid(
            box(-27, -27, 54, 54, 13),
            CHOCOLATE,
            fill(box(-19, -20, 38, 36, 10), CHOCOLATE[0], 'opacity=".45"'),
        )
        + shine(-18, -18),
    )
    save("bomb", bomb())
    berry = (FOLDER / "../pieces/fruit/blue.svg").read_text()
    save("bomb_fruit", bomb() + group(berry, 0, 46 / 128, -23, -23))
    save("rainbow", rainbow())
    save("small_candy", peppermint(25))
    save("large_candy", peppermint(62), 136)
    save("chameleon", chameleon())
    save("bring_down_hat", hat())
    save("bring_down_bag", bag())
    save("bring_down_shoes", shoes())
    save("cracker_piece", cracker_piece())
