"""What stands in the way, in each of its states."""
from pieces import TURNED, peppermint, small
from sugar import *

PLAIN = box(-29, -29, 58, 58, 12)
EYE = "#2f1512"


def jail():
    """Bars of chocolate around a piece, which can be told by its colour."""
    bars = "".join(solid(box(x - 2.7, -28, 5.4, 56, 2.7), CHOCOLATE, rim=2) for x in (-30, -10, 10, 30))
    foot = solid(box(-33, 22, 66, 10, 5), CHOCOLATE, rim=2.6)
    top = solid(
        (
            "M-27-33H27Q33-33 33-27V-22Q30-15 26-22Q22-15 17-22Q12-27"
            " 7-21Q2-13-4-21Q-10-26-15-20Q-21-13-26-21Q-31-17-33-22V-27Q-33-33-27-33z"
        ),
        CHOCOLATE,
        rim=2.6,
    )
    return bars + foot + top + shine(-21, -28, 12, 3.5, 0, 0.75)


def crunky(level):
    """A wafer; above it chocolate; above that cream with a cherry."""
    grooves = "".join(line(f"M{x}-30V30M-30 {x}H30", BISCUIT[2], 2.6) for x in (-14.5, 0, 14.5))
    wafer = solid(PLAIN, BISCUIT, grooves)
    if level == 1:
        return wafer + shine(-20, -20)
    icing = (
        "M-29-20Q-29-29-20-29H20Q29-29 29-20V10Q26 17 21 10Q17 2 12 12Q6 22 0 12Q-5 4-10 9Q-15 20-21 12Q-26"
        " 6-29 12z"
    )
    chocolate = wafer + solid(icing, CHOCOLATE) + shine(-19, -20, 10, 4.5, -30, 0.8)
    if level == 2:
        return chocolate
    swirl = solid(
        "M-17 6Q-24-4-13-8Q-15-17-4-16Q0-25 4-16Q15-17 13-8Q24-4 17 6Q0 14-17 6z",
        CREAM,
        line("M-13-5Q2 2 14-8M-6-14Q2-10 8-15", CREAM[2], 2.2),
    )
    return chocolate + swirl + jelly(circle(0, -17, 7.5), TONES["r"], rim=2.4) + shine(-2.5, -20, 4, 2.4)


def jam(c, level):
    """A jar that fills with jam of its colour, under a cloth of the same."""
    light, base, dark, ink = TONES[c]
    glass = "M-19-14Q-27-10-27 0V19Q-27 29-17 29H17Q27 29 27 19V0Q27-10 19-14z"
    height = {1: 25, 2: 14, 3: 2, 4: -16}[level]
    content = (
        fill(f"M-30 {height}Q-15 {height - 4} 0 {height}T30 {height}V32H-30z", down(light, base, dark))
        if level > 1
        else ""
    )
    content += line(f"M-30 {height}Q-15 {height - 4} 0 {height}T30 {height}", light, 3) if level > 1 else ""
    jar = (
        fill(glass, down("#ffffff", "#e3f1fb"), 'opacity=".92"')
        + clipped(glass, content + line(glass, "#fff", 7, 'opacity=".55"'))
        + line(glass, ink, 3)
    )
    lid = "M-22-27Q0-34 22-27L26-13Q21-9 16-13Q11-8 5-12Q0-8-5-12Q-11-8-16-13Q-21-9-26-13z"
    dots = "".join(
        fill(circle(x, y, 2), "#fff", 'opacity=".85"')
        for x, y in ((-16, -21), (-5, -24), (6, -19), (17, -22))
    )
    spill = (
        fill("M-24-12Q-22 2-17 0Q-14-2-13-10z", base, f'stroke="{ink}" stroke-width="2.4"')
        if level == 4
        else ""
    )
    return (
        jar
        + spill
        + solid(lid, TONES[c], dots)
        + small(c, 0, 9, 0.42)
        + line("M-21-3V14", "#fff", 4, 'opacity=".85"')
    )


def drink(c, level):
    """A tall glass: its lid goes, then the straw."""
    light, base, dark, ink = TONES[c]
    glass = "M-20-22H20L15 26Q14 30 9 30H-9Q-14 30-15 26z"
    top = {1: 10, 2: -4, 3: -17}[level]
    bubbles = "".join(
        fill(circle(x, y, r), "#fff", 'opacity=".65"')
        for x, y, r in ((-8, 24, 2), (9, 20, 2.6), (10, 3, 2), (-10, 4, 2.6), (3, -9, 2))
        if y > top + 4
    )
    content = (
        fill(f"M-24 {top}H24V34H-24z", down(light, base, dark)) + bubbles + line(f"M-24 {top}H24", light, 3.5)
    )
    straw = line("M5 6L11-27L19-30", ink, 7.5) + line("M5 6L11-27L19-30", "#fff", 3.6) if level > 1 else ""
    lid = ""
    if level == 3:
        lid = (
            solid("M-17-21Q-16-33 0-33Q16-33 17-21z", ("#ffffff", light, base, ink), rim=2.6)
            + solid(box(-23, -24, 46, 7, 3.5), TONES[c], rim=2.6)
            + shine(-8, -28, 7, 3, -25)
        )
    return (
        straw
        + fill(glass, "#f4fbff", 'opacity=".9"')
        + clipped(glass, content + line(glass, "#fff", 6.5, 'opacity=".5"'))
        + line(glass, ink, 3)
        + lid
        + small(c, 0, 13, 0.42)
        + line("M-14-11L-12 8", "#fff", 3.6, 'opacity=".85"')
    )


# ---- the ground: cake, which lies close together

GROUND = box(-34, -34, 68, 68, 7)


def dig(level, inside=""):
    tone = {1: BISCUIT, 2: ("#d99a66", "#a9683c", "#7d4628", "#4a2216"), 3: CHOCOLATE}[level]
    holes = "".join(
        fill(circle(x, y, r, r * 0.75), tone[2], 'opacity=".6"')
        for x, y, r in (
            (-22, -6, 3),
            (21, -3, 2.4),
            (-12, 24, 3),
            (17, 22, 3.4),
            (-25, 15, 2),
            (3, -27, 2),
            (26, 10, 1.8),
        )
    )
    layer = ""
    if level >= 2:
        layer += fill(
            "M-36-36H36V-19Q30-12 24-19Q17-25 11-17Q5-9-2-17Q-8-24-15-17Q-22-9-28-17Q-32-22-36-17z",
            TONES["r"][0] if level == 3 else CREAM[1],
            f'stroke="{tone[2]}" stroke-width="2"',
        )
    if level == 3:
        layer += "".join(
            line(f"M{x} {y}l{dx} {dy}", TONES[c][1], 3.2)
            for x, y, dx, dy, c in (
                (-24, -27, 5, 2, "y"),
                (-7, -25, 4, -3, "b"),
                (8, -28, 5, 2, "g"),
                (22, -25, 3, -4, "p"),
            )
        )
    return solid(GROUND, tone, holes + layer, rim=2.4) + (group(inside, 0, 1, 0, 4) if inside else "")


def toffee():
    wings = "M-12-8L-25-14Q-28-8-24 0Q-28 8-25 14L-12 8zM12-8L25-14Q28-8 24 0Q28 8 25 14L12 8z"
    return (
        fill(
            wings,
            down(GOLD[0], GOLD[1], GOLD[2]),
            f'stroke="{GOLD[3]}" stroke-width="2.6" stroke-linejoin="round"',
        )
        + jelly(
            circle(0, 0, 15, 13),
            TONES["y"],
            line("M-4-14Q-9 0-4 14M5-14Q10 0 5 14", "#fff", 3, 'opacity=".7"'),
            rim=2.6,
        )
        + shine(-5, -6, 7, 3.5)
    )


def crown():
    shape = "M-21-12L-10-2L0-18L10-2L21-12L17 14Q0 19-17 14z"
    gems = (
        fill(circle(0, 7, 3.6), TONES["r"][1])
        + fill(circle(-10, 6, 2.4), TONES["b"][1])
        + fill(circle(10, 6, 2.4), TONES["b"][1])
    )
    tips = "".join(
        fill(circle(x, y, 3.4), GOLD[0], f'stroke="{GOLD[3]}" stroke-width="2"')
        for x, y in ((-21, -13), (0, -19), (21, -13))
    )
    return solid(shape, GOLD, gems) + tips + shine(-13, 2, 7, 3, 75)


def goblet():
    foot = solid("M-4 4H4L5 13Q13 14 13 19H-13Q-13 14-5 13z", STEEL)
    return (
        foot
        + solid("M-16-19H16Q17 6 0 8Q-17 6-16-19z", STEEL, fill("M-20-13H20V-8H-20z", TONES["p"][1]))
        + shine(-9, -3, 9, 3.5, 75)
    )


def ring():
    hoop = (
        line(circle(0, 5, 12), BRONZE[3], 10)
        + line(circle(0, 5, 12), BRONZE[1], 5)
        + line("M-11 1A12 12 0 0 1-5-6", BRONZE[0], 3)
    )
    return (
        hoop
        + jelly(rounded([(-9, -18), (9, -18), (13, -11), (0, 0), (-13, -11)], 2), TURQUOISE, rim=2.6)
        + shine(-4, -13, 5, 3, 0)
    )


TREASURES = {1: crown, 2: goblet, 3: ring}


def buried_bomb():
    fuse = line("M8-12Q11-20 18-18", EYE, 5.5) + line("M8-12Q11-20 18-18", "#ffe2ae", 2.4)
    return (
        fuse
        + fill(star(19, -18, 7, 3.2, 7, 1), "#ffca2c", 'stroke="#b91d38" stroke-width="2"')
        + solid(circle(0, 2, 15), NIGHT)
        + shine(-6, -5, 8, 4)
    )


def buried_moves():
    return (
        jelly(box(-20, -12, 40, 27, 10), TONES["g"], rim=2.8)
        + line("M-13 2H-3M-8-3V7", "#fff", 4)
        + number(5, TONES["g"][3], 0.8, 9, 2)
    )


def buried_line():
    tip = "M-10-8L-1.5-19Q0-21 1.5-19L10-8Q0-4-10-8z"
    return (
        jelly(box(-6.5, -11, 13, 26, 4), TONES["b"], line("M-9-2H9M-9 7H9", "#fff", 4), rim=2.6)
        + solid(tip, TONES["r"], rim=2.6)
        + group(solid(tip, TONES["r"], rim=2.6), 180, 1, 0, 4)
    )


def dig_blank():
    seams = line(
        "M-34-8Q-18-14-8-6T14-9T34-4M-10-6Q-14 12-6 34M16-9Q20-20 12-34M10 10Q22 6 34 12",
        NIGHT[3],
        2.6,
        'opacity=".5"',
    )
    return solid(box(-34, -34, 68, 68, 4), ("#7a6f9e", "#5f5586", "#4a416c", "#37305a"), seams, rim=1.5)


# ---- animals and tools


def crow(tone, pose="", hat=False):
    """Looks to the left. `pose`: fly or hit."""
    light, base, dark, ink = tone
    hit, flies = pose == "hit", pose == "fly"
    tail = solid("M15 8L33 0Q31 6 34 9Q30 13 31 18L14 18z", tone, rim=2.8)
    body = solid(
        "M-23-4C-23-20-12-28 0-28C16-28 25-14 24 4C23 20 12 28-1 28C-15 28-23 18-23-4z",
        tone,
        fill(circle(-5, 17, 15, 14), light, 'opacity=".45"'),
    )
    feet = (
        ""
        if flies
        else line("M-7 26V32M-7 32H-12M5 26V32M5 32H0", GOLD[3], 5)
        + line("M-7 26V32M-7 32H-12M5 26V32M5 32H0", GOLD[1], 2.4)
    )
    wing_shape = (
        "M-2-4Q8-34 31-31Q30-24 33-21Q28-16 30-11Q23-6 22 2Q10 10-2-4z"
        if flies
        else "M2-2Q20-8 22 4Q22 18 6 20Q-4 10 2-2z"
    )
    wing = solid(wing_shape, (light, dark, dark, ink), rim=2.6)
    beak = solid("M-19-8Q-30-8-34 0Q-28 4-17 3z", GOLD, rim=2.6)
    if hit:
        eyes = "".join(line(f"M{x - 3}-13l6 6m0-6l-6 6", "#fff", 3) for x in (-13, 3))
    else:
        eyes = "".join(
            fill(circle(x, -10, 6.5, 7.5), "#fff", f'stroke="{ink}" stroke-width="2"')
            + fill(circle(x - 2, -9, 3), EYE)
            + fill(circle(x - 3, -10.5, 1), "#fff")
            for x in (3, -11)
        )
        eyes += line("M-19-20L-8-16M10-19L1-16", ink, 3)
    tuft = fill(
        "M-2-26Q-6-35 3-33Q1-30 8-32Q9-28 5-26z",
        base,
        f'stroke="{ink}" stroke-width="2.4" stroke-linejoin="round"',
    )
    if hat:
        tuft = group(
            solid("M-16 0L0-24Q5-27 7-21L16 0z", TONES["p"], fill("M-20-8H20V-3H-20z", "#ffca2c"), rim=2.6)
            + solid("M-23-1Q0-8 23-1Q25 4 19 5Q0 0-19 5Q-25 4-23-1z", TONES["p"], rim=2.6)
            + fill(star(1, -13, 4, 2, r=0.5), "#fff"),
            -8,
            0.9,
            0,
            -19,
        )
        beak += ""
    return group(feet + tail + body + eyes + beak + wing + tuft, -10 if flies else 14 if hit else 0, 0.94)


CROW = ("#7d8fd0", "#46549c", "#2f3a78", "#171d45")
MAGICAL = ("#c9a0f0", "#8450c4", "#5a2f98", "#2c1259")


def bag_body(tone=CREAM):
    stripes = "".join(line(f"M{x}-26L{x * .35:g} 18", MAGENTA[0], 5, 'opacity=".8"') for x in (-18, 0, 18))
    return solid("M-24-20Q0-12 24-20L7 17Q0 21-7 17z", tone, stripes)


def bag_knot():
    return solid("M-25-21Q-30-30-19-29Q-12-36 0-30Q12-36 19-29Q30-30 25-21Q0-11-25-21z", MAGENTA)


def pastry_bag(state=""):
    nozzle = solid("M-8 15Q0 19 8 15L4 27H-4z", STEEL, rim=2.6)
    if state == "broken":
        puddle = solid(
            "M-30 22Q-32 12-20 13Q-14 6-4 11Q8 4 16 12Q30 10 31 21Q30 30 0 30Q-28 31-30 22z", CHOCOLATE
        )
        return puddle + group(
            group(nozzle + bag_body() + bag_knot(), 74, 0.78, 0, 4) + line("M-4-10L3-4L-2 2L6 8", CREAM[3], 3)
        )
    if state == "shoot":
        whole = solid(circle(0, -29, 7), CHOCOLATE, rim=2.6) + group(
            nozzle + bag_body() + bag_knot(), 180, 0.92, 0, 4
        )
        return whole + face(0, 8, 1, "M-2.5 7A2.5 2.5 0 1 0 2.5 7A2.5 2.5 0 1 0-2.5 7")
    drop = solid("M-3.5 27Q0 24 3.5 27Q4 33 0 33Q-4 33-3.5 27z", CHOCOLATE, rim=2)
    if state == "stunned":
        dizzy = "".join(line(f"M{x - 3}-9l6 6m0-6l-6 6", EYE, 2.8) for x in (-7, 7)) + line(
            "M-4 6Q-2 3 0 6T4 6", EYE, 2.4
        )
        return group(nozzle + bag_body() + dizzy + bag_knot(), 12) + group(stars(), 0, 0.8, 0, -22)
    return drop + nozzle + bag_body() + face(0, -6, 0.95) + bag_knot() + shine(-16, -27, 9, 4, -15)


def slime(state=""):
    light, base, dark, ink = tone = TONES["g"]
    body = (
        "M-30 20C-30 4-24-26 0-26C24-26 30 4 30 20Q31 30 22 28Q17 24 12 28Q6 33 0 28Q-6 33-12 28Q-17 24-22"
        " 28Q-31 30-30 20z"
    )
    if state == "broken":
        flat = "M-32 20Q-32 8-18 10Q-8 0 4 7Q14 2 20 10Q33 9 32 21Q31 30 0 30Q-31 30-32 20z"
        return jelly(flat, tone) + "".join(line(f"M{x - 3} 15l6 6m0-6l-6 6", EYE, 2.8) for x in (-8, 8))
    bubbles = "".join(
        fill(circle(x, y, r), light, 'opacity=".8"')
        for x, y, r in ((-20, 12, 3), (19, 6, 4), (12, 21, 2.4), (-14, -10, 2.4))
    )
    drawn = jelly(body, tone, bubbles)
    if state == "stunned":
        return (
            drawn
            + "".join(line(f"M{x - 4}-8l8 8m0-8l-8 8", EYE, 3) for x in (-9, 9))
            + line("M-6 11Q-3 7 0 11T6 11", EYE, 2.6)
            + group(stars(), 0, 0.85, 0, -22)
        )
    eyes = "".join(
        fill(circle(side * 9, -5, 7.5, 8.5), "#fff", f'stroke="{ink}" stroke-width="2.2"')
        + fill(circle(side * 8, -3, 3.6), EYE)
        + fill(circle(side * 8 - 1.3, -5, 1.3), "#fff")
        for side in (-1, 1)
    )
    mouth = fill("M-11 8Q0 12 11 8Q9 21 0 21Q-9 21-11 8z", ink) + fill(
        "M-6 8.5L-3 14L0 9.5zM6 8.5L3 14L0 9.5z", "#fff"
    )
    return drawn + eyes + mouth + shine(-15, -15)


def slime_child():
    """A ring of it, through which the piece is seen."""
    tone = TONES["g"]
    blob = (
        "M-31-8Q-34-28-16-29Q0-36 16-29Q34-29 31-9Q36 2 31 14Q33 30 14 29Q0 35-15 29Q-33 31-30 13Q-36 2-31-8z"
    )
    see = fill(blob, tone[1], 'opacity=".3"')
    drips = "".join(
        fill(circle(x, y, r), tone[1], f'stroke="{tone[2]}" stroke-width="1.5"')
        for x, y, r in ((-22, -20, 5), (21, 20, 6), (22, -21, 4), (-21, 21, 4))
    )
    return (
        see
        + clipped(blob, line(blob, tone[1], 15) + line(blob, tone[0], 5, 'opacity=".7"') + drips)
        + line(blob, tone[3], 3)
        + shine(-19, -22, 9, 4.5)
    )


def gingerbread(width):
    """Stands as high as it is wide twice; a larger one wears more."""
    w = width / 68
    s = lambda points: " ".join(points)
    body = (
        "M0-64C-13-64-21-55-21-44C-21-37-18-32-14-28C-22-26-30-24-31-15C-32-6-24-3-16-6C-15 2-17 10-20 22C-23"
        " 36-25 46-22 54C-19 63-6 62-5 52L-2 34Q0 30 2 34L5 52C6 62 19 63 22 54C25 46 23 36 20 22C17 10 15 2"
        " 16-6C24-3 32-6 31-15C30-24 22-26 14-28C18-32 21-37 21-44C21-55 13-64 0-64z"
    )
    rim = 3 / w**0.55
    icing = line("M-27-9Q-24-13-26-19M27-9Q24-13 26-19M-23 48Q-14 44-6 47M23 48Q14 44 6 47", "#fff", 3.4)
    if w >= 2:
        icing += line("M-18 27Q-13 31-10 26T-3 27M18 27Q13 31 10 26T3 27", "#fff", 2.6)
    dress = "".join(jelly(circle(0, y, 3.8), TONES[c], rim=1.8) for y, c in ((-13, "r"), (0, "g"), (13, "b")))
    if w >= 3:
        dress += solid("M0-26L-12-32Q-14-26-12-20zM0-26L12-32Q14-26 12-20z", TONES["r"], rim=2) + fill(
            circle(0, -26, 3.2), TONES["r"][1], f'stroke="{TONES["r"][3]}" stroke-width="1.5"'
        )
    if w >= 4:
        dress += solid("M-13-58L-9-67L-3-62L0-68L3-62L9-67L13-58Q0-54-13-58z", GOLD, rim=1.8)
    cheeks = fill(circle(-12, -39, 3.4, 2.4), "#f2453f", 'opacity=".4"') + fill(
        circle(12, -39, 3.4, 2.4), "#f2453f", 'opacity=".4"'
    )
    return group(
        solid(body, ("#f0b877", "#c97f3f", "#9a5526", "#5a2a14"), icing, rim=rim)
        + cheeks
        + face(0, -45, 1.05, "M-6 6Q0 12 6 6", 7.5)
        + dress
        + shine(-9, -58, 8, 3.5, -25, 0.6),
        0,
        w,
    )


def rescue_friend():
    ice = box(-31, -31, 62, 62, 10)
    cracks = line("M-31-6L-20-12L-14-4M31 10L21 7L17 16M-12 31L-9 22", "#fff", 2.2, 'opacity=".9"')
    return (
        fill(ice, SUGAR[1])
        + group(gingerbread(68), 0, 0.46)
        + fill(ice, down(("#fff", 0.35), ("#8fd8ff", 0.12), ("#3396f3", 0.35)))
        + clipped(ice, line(ice, "#fff", 8, 'opacity=".7"') + cracks)
        + line(ice, SUGAR[3], 3)
        + shine(-20, -20, 14, 5.5, -45)
    )


def milk_carton():
    front = "M-20-12H20V26Q20 30 16 30H-16Q-20 30-20 26z"
    roof = solid("M-20-12L-13-25H13L20-12z", TONES["b"], rim=2.8)
    top = solid(box(-14, -32, 28, 8, 2), SUGAR, rim=2.6)
    wave = fill("M-24 12Q-12 4 0 12T24 12V34H-24z", TONES["b"][1])
    drop = fill(
        "M0-8Q9 3 9 8A9 9 0 0 1-9 8Q-9 3 0-8z", "#fff", f'stroke="{TONES["b"][3]}" stroke-width="2.4"'
    )
    return solid(front, SUGAR, wave) + roof + top + drop + line("M-14-6V8", "#fff", 3.5)


def pocket():
    """Sweets roll into it from all sides."""
    cloth = ("#a9d4ff", "#5a93d8", "#3566ab", "#1b3566")
    shape = "M-28-26Q0-31 28-26Q31-4 27 14Q24 22 0 31Q-24 22-27 14Q-31-4-28-26z"
    seam = "M-23-13Q0-17 23-13Q25-3 22 11Q19 17 0 25Q-19 17-22 11Q-25-3-23-13z"
    mouth = fill("M-27-26Q0-15 27-26Q27-9 0-8Q-27-9-27-26z", cloth[3])
    sweet = group(peppermint(13), 0, 1, 0, -17)
    return (
        solid(shape, cloth, line(seam, "#ffe08a", 2.2, 'stroke-dasharray="3.5 4"') + mouth)
        + clipped(shape + "M-20-40H20V-20H-20z", sweet)
        + solid("M-29-20Q0-6 29-20L29-11Q0 3-29-11z", cloth, rim=2.6)
        + fill(star(0, 13, 7, 3.5, r=1), "#ffe08a", f'stroke="{cloth[3]}" stroke-width="1.8"')
    )


def fruits_box():
    fruits = ((-16, -9, 11, "r"), (15, -10, 11, "g"), (0, -14, 12, "o"), (-8, -3, 9, "p"), (8, -3, 9, "y"))
    return "".join(
        jelly(circle(x, y, r), TONES[c], rim=2) + shine(x - r / 3, y - r / 2.5, r / 2, r / 4)
        for x, y, r, c in fruits
    ) + "".join(
        jelly(box(-29, y, 58, 14, 3), BISCUIT, rim=2.2)
        + fill(circle(-23, y + 7, 1.8) + circle(23, y + 7, 1.8), BISCUIT[3])
        for y in (0, 15)
    )


def rock_candy(level):
    """Crystals under a piece. Through the last layer one makes out who is caught below."""
    tile = box(-33, -33, 66, 66, 9)
    light, base, dark, ink = TURQUOISE
    tones, opacity = ((light, base), 0.4) if level == 1 else ((base, dark), 0.9)
    facets = (
        fill("M-34-34H-6L-18-12L-34-16zM34 34H4L16 10L34 14z", "#fff", 'opacity=".55"')
        + fill("M34-34H6L18-14L34-10zM-34 34H-4L-16 14L-34 8z", dark, 'opacity=".35"')
        + line(
            (
                "M-6-34L-18-12L-34-16M6-34L18-14L34-10M4 34L16 10L34 14M-4 34L-16 14L-34 8M-18-12L-16"
                " 14M18-14L16 10"
            ),
            "#fff",
            2,
            'opacity=".8"',
        )
    )
    return (
        fill(tile, down(*tones), f'opacity="{opacity}"')
        + clipped(tile, facets + line(tile, "#fff", 6, 'opacity=".6"'))
        + line(tile, dark, 2.4)
    )


# ---- ribbons and yarn

RIBBON = MAGENTA


def ribbon(name):
    """Bands 30 wide that meet in the middle of a cell's edges."""
    light, base, dark, ink = RIBBON
    turn = {
        "H": 0,
        "V": 90,
        "BL": 0,
        "TL": 90,
        "TR": 180,
        "BR": 270,
        "SL": 0,
        "ST": 90,
        "SR": 180,
        "SB": 270,
    }[name]
    seams = "M-36-8.5H36M-36 8.5H36"
    band = "M-38-15H38V15H-38z"
    if name[0] == "S":
        band, seams = "M-38-15H27L16 0L27 15H-38z", "M-36-8.5H17M-36 8.5H17"
    elif len(name) == 2:  # from the left to the bottom
        band, seams = (
            "M-38-15H-12Q15-15 15 12V38H-15V15H-38z",
            "M-36-8.5H-12Q8.5-8.5 8.5 12V36M-36 8.5H-18Q-8.5 8.5-8.5 18V36",
        )
    return group(
        fill(band, base)
        + clipped(band, line(band, light, 9, 'opacity=".55"'))
        + line(band, ink, 3)
        + line(seams, "#fff", 2.2, 'opacity=".85" stroke-dasharray="4 5.5"'),
        turn,
    )


def knot(level):
    """A bow; below it a blue one, above it a golden one."""
    loops = "M0 0Q-10-20-25-17Q-31 0-25 17Q-10 20 0 0zM0 0Q10-20 25-17Q31 0 25 17Q10 20 0 0z"
    ends = (
        solid("M-4 4L-19 30L-9 28L-4 34L4 8L9 34L13 27L22 29L6 4z", TONES["b"], rim=2.6) if level >= 2 else ""
    )
    extra = (
        group(solid("M0 0Q-14-10-20-26Q-4-30 0-8Q4-30 20-26Q14-10 0 0z", GOLD, rim=2.6)) if level == 3 else ""
    )
    bow = solid(loops, TONES["r"], line("M-8 0L-20-5M-8 2L-19 8M8 0L20-5M8 2L19 8", TONES["r"][2], 2.4))
    return group(
        ends + extra + bow + solid(box(-7, -8, 14, 16, 5), TONES["r"]) + shine(-19, -10, 8, 3.5, -20), 0, 0.9
    )


def yarn():
    """Half a thread: from the middle of a cell to its edge."""
    twist = "".join(line(f"M{x}-4L{x + 5} 4", TURQUOISE[2], 2) for x in range(-20, 20, 7))
    strand = "M-19-5H19V5H-19z"
    return (
        fill(strand, down(TURQUOISE[0], TURQUOISE[1]))
        + twist
        + line("M-19-5.5H19M-19 5.5H19", TURQUOISE[3], 2.4)
    )


def cloth_button(level):
    tone = {1: TONES["b"], 2: TONES["o"], 3: TONES["p"]}[level]
    holes = {
        1: [(-5, 0), (5, 0)],
        2: [(0, -6), (-5.5, 4), (5.5, 4)],
        3: [(-5, -5), (5, 5), (0, 0), (5, -5), (-5, 5), (0, 0)],
    }[level]
    rim = star(0, 0, 28.5, 25, 5 + 2 * level, r=8) if level > 1 else circle(0, 0, 24)
    return (
        solid(rim, tone)
        + fill(circle(0, 0, 15), tone[2], 'opacity=".7"')
        + fill(circle(0, 1.5, 14), tone[1])
        + "".join(fill(circle(x, y, 3.2), tone[3]) for x, y in holes)
        + line("M" + "L".join(f"{x} {y}" for x, y in holes) + "z", "#fff", 2.4)
        + shine(-13, -17, 10, 4.5, -38)
    )


def stars():
    """They turn around a stunned head."""
    ring_ = line(circle(0, 0, 24, 7), "#ffca2c", 2, 'opacity=".6"')
    return ring_ + "".join(
        fill(
            star(x, y, r, r * 0.5, r=1),
            "#ffe55a",
            'stroke="#8a4608" stroke-width="1.8" stroke-linejoin="round"',
        )
        for x, y, r in ((-21, -2, 7), (20, 2, 7), (2, 7, 8))
    )


def draw():
    save("chocolate_jail", jail())
    for level in (1, 2, 3):
        save(f"crunky_{level}", crunky(level))
        for name, inside in (
            ("", None),
            ("candy_", toffee),
            ("bomb_", buried_bomb),
            ("moves_", buried_moves),
            ("line_", buried_line),
            ("treasure_1_", crown),
            ("treasure_2_", goblet),
            ("treasure_3_", ring),
        ):
            save(f"dig_{name}{level}", dig(level, inside() if inside else ""))
        save(f"knot_{level}", knot(level))
        save(f"cloth_button_{level}", cloth_button(level))
        save(f"treasure_{level}", TREASURES[level]())
        for c in TONES:
            save(f"drink_{c}_{level}", drink(c, level))
    for c in TONES:
        for level in (1, 2, 3, 4):
            save(f"jam_{c}_{level}", jam(c, level))
    save("dig_blank", dig_blank())
    save("dug_candy", toffee())
    for pose in ("", "fly", "hit"):
        end = f"_{pose}" if pose else ""  # the board shrinks those that sit
        save("crow" + end, crow(CROW, pose), 88, scale=1 if pose else 1 / 0.9)
        save("magical_crow" + end, crow(MAGICAL, pose, hat=True), 88, scale=1 if pose else 1 / 0.8)
    for state in ("", "_shoot", "_stunned", "_broken"):
        save(
            "pastry_bag" + state, group(pastry_bag(state[1:]), 0, 1, -1.7, 10), 88
        )  # the board lifts it by as much
    for state in ("", "_stunned", "_broken"):
        save("slime" + state, slime(state[1:]), 88)
    save("slime_child", slime_child())
    save("stun_stars", stars())
    save("rescue_friend", rescue_friend())
    save("rescue_friend_free", group(gingerbread(68), 0, 0.48))
    save("milk_carton", milk_carton())
    save("pocket", pocket())
    save("fruits_box", fruits_box())
    for level in (1, 2):
        save(f"rock_candy_{level}", rock_candy(level))
    for name in ("H", "V", "TL", "TR", "BL", "BR", "ST", "SB", "SL", "SR"):
        save(f"ribbon_{name}", ribbon(name))
    save("yarn", yarn(), 34, 68)
    for size in (1, 2, 3, 4):
        save(f"gingerbread_{size}", gingerbread(68 * size), 68 * size, 136 * size)
