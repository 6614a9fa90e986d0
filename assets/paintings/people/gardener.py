"""Nora, who has a garden and time for everybody's: old, round and merry under a straw hat."""

import math

from kit.colour import mix
from kit.curves import curve, limb
from kit.svg import ellipse, group, number, numbers, path, radial
from people.face import Eyes, brow, gasp, laugh, lighter
from people.figure import Arm, Build, clothes
from people.hands import flesh, gripping
from people.solid import glow, line, oval, solid, stroke

SKIN = ("#421a20", "#8a4a38", "#b8734a", "#dc9a68")
PALM = ("#3d1820", "#b56f56", "#dd9a78", "#f0b692")
HAIR = ("#4a4270", "#b9b3d6", "#e9e6f4", "#ffffff")
STRAW = ("#7a4412", "#d9953a", "#f8cd62", "#fff0b0")
DUNGAREES = ("#123f2c", "#2a7a44", "#4fae4a", "#9fdc6a")
SHIRT = ("#640f48", "#b8307a", "#f0609c", "#ffb3d2")
RIBBON = ("#08485a", "#0e8c93", "#22c9b8", "#b0f7e8")
GOLD = ("#8a4608", "#f0940f", "#ffca2c", "#fff3a6")
CLAY = ("#6b2418", "#b84a2c", "#e87a48", "#ffb98c")
PAPER = ("#6b3a3a", "#e3c9c4", "#fff3df", "#ffffff")
LIPS = "#a23a4a"

EYES = Eyes(
    near=(-31, 10, 62, 55),
    far=(71, 7, 46, 53),
    iris=("#d98a3a", "#4a1c10"),
    ink="#2a0f1c",
    skin=SKIN,
    upper=0.6,
    lower=0.62,
    broad=0.44,
    corner=-0.1,
    lid=0.09,
    turn=3,
)


def eyes(face):
    if face == "glad":
        return EYES.open((0.3, 0), upper=1.08, lower=0.85)
    if face == "thoughtful":
        return EYES.open((0.85, -0.7), upper=0.95, lower=0.85)
    if face == "surprised":
        return EYES.open((0.2, 0), upper=1.25, lower=1.15, iris=0.92)
    return EYES.shut()


def mouth(face):
    ink = SKIN[0]
    if face == "glad":
        return laugh(34, 74, 72, 32, ink, -3)
    if face == "thoughtful":
        return path(curve("14,86 30,80 40,82 56,78 48,92 32,95"), LIPS) + line("12,86 32,87 58,78", ink, 4)
    if face == "surprised":
        return ellipse(38, 88, 21, 21, LIPS, ink, 3) + gasp(38, 88, 13, 14, ink)
    return path(curve("8,78 30,84 60,76 50,92 34,97 18,92"), LIPS) + line("0,74 14,82 38,86 66,72", ink, 4.2)


def brows(face):
    up = {"glad": -6, "thoughtful": -2, "surprised": -14, "proud": -8}[face]
    near, far = "-68,-34 -40,-47 -8,-44", "50,-46 74,-50 98,-38"
    drawn = ""
    for points, radii, y in ((near, (4, 6.5, 5), up), (far, (5, 6, 3.5), up - (8 if face == "thoughtful" else 0))):
        outlined = brow(points, [r + 2.4 for r in radii], SKIN[0]) + brow(points, radii, HAIR[2])
        drawn += group(outlined, at=(0, y))
    return drawn


def golden(d):
    """Wire of a pair of glasses."""
    return path(d, "none", GOLD[0], 10) + path(d, "none", GOLD[2], 5)


def glasses():
    drawn = golden("M-78 6L-108 2M15 6q11-12 21-2")
    for x, y, rx, ry in ((-31, 10, 47, 46), (71, 7, 36, 45)):
        glint = f"M{numbers(x - rx * 0.68, y - ry * 0.3)}q{numbers(rx * 0.12, -ry * 0.33, rx * 0.42, -ry * 0.44)}"
        drawn += golden(oval(x, y, rx, ry))
        drawn += path(glint, "none", "#ffffff", 5, opacity=0.75)
    return drawn


def curls(balls):
    """Curly hair: balls with one common outline, each with a curl."""
    drawn = "".join(ellipse(x, y, r, r, HAIR[0], HAIR[0], 9.5) for x, y, r in balls)
    for x, y, r in balls:
        drawn += ellipse(
            x, y, r, r, radial((0, HAIR[3]), (0.55, HAIR[2]), (1, HAIR[1]), middle=(0.36, 0.28), radius=0.8)
        )
        curl = (
            f"M{numbers(x - r * 0.5, y + r * 0.25)}"
            f"C{numbers(x - r * 0.6, y - r * 0.6, x + r * 0.5, y - r * 0.6, x + r * 0.4, y + r * 0.05)}"
            f"C{numbers(x + r * 0.3, y + r * 0.4, x - r * 0.15, y + r * 0.3, x - r * 0.08, y + r * 0.02)}"
        )
        drawn += path(curl, "none", mix(HAIR[1], HAIR[0], 0.3), 3.2, opacity=0.75)
    return drawn


def daisy(x, y, r):
    petals = [
        (x + math.cos(turn) * r * 0.62, y + math.sin(turn) * r * 0.62, math.degrees(turn))
        for turn in (i * math.pi / 4 for i in range(8))
    ]
    drawn = ""
    for ink in (6, 0):
        for px, py, turn in petals:
            drawn += group(ellipse(0, 0, r * 0.42, r * 0.27, "#fff6ee", "#5a4470", ink), at=(px, py), turn=turn)
    return drawn + ellipse(x, y, r * 0.34, r * 0.34, GOLD[2], GOLD[0], 3)


def hat():
    brim = curve(
        "-224,-44 -190,-92 -110,-124 0,-140 110,-142 190,-124 226,-84 196,-66 120,-66 30,-56 -60,-42 "
        "-140,-24 -200,-22"
    )
    crown = curve("-116,-92! -126,-150 -104,-206 -40,-236 46,-232 100,-196 112,-144 112,-108! 60,-98 -30,-88")
    band = curve("-117,-90! -30,-86 60,-96 113,-107! 113,-142! 56,-132 -30,-122 -124,-128!")
    leaf = curve("-66,-112 -112,-136 -122,-112 -104,-84")
    woven_brim = "".join(
        line(
            [
                (-222 + k * 9, -40 - k * 10),
                (-150 + k * 5, -34 - k * 10),
                (-40, -52 - k * 10),
                (60, -66 - k * 10),
                (150 - k * 5, -74 - k * 9),
                (224 - k * 9, -84 - k * 7),
            ],
            STRAW[1],
            2.4,
            opacity=0.75,
        )
        for k in range(1, 7)
    )
    woven_crown = "".join(
        line(
            [(-130, -96 - k * 17), (-50, -84 - k * 19), (50, -92 - k * 19), (124, -112 - k * 16)],
            STRAW[1],
            2.4,
            opacity=0.75,
        )
        for k in range(2, 9)
    )
    return (
        solid(brim, STRAW, shade=0.5, light=0.7, depth=0.8, inside=woven_brim)
        + solid(crown, STRAW, light=0.6, inside=woven_crown)
        + solid(band, RIBBON, 4.5)
        + solid(leaf, DUNGAREES, 4, 0.4)
        + daisy(-60, -112, 36)
    )


def head(face):
    ink, dark, base, _ = SKIN
    ear = curve("-88,0 -106,-12 -124,0 -122,30 -104,52 -88,48")
    cheeks = curve(
        "-98,-50 -66,-106 6,-120 76,-104 102,-56 99,-14 111,28 106,68 80,102 44,120 8,120 -40,108 -84,78 -104,28"
    )
    hat_shade = curve("-130,-130 -130,-58 -60,-46 40,-54 130,-74 130,-130")
    warm = (
        glow(-56, 64, 44, 32, "#ff6a3a", 0.42)
        + glow(92, 60, 26, 28, "#ff6a3a", 0.38)
        + glow(30, -14, 70, 40, "#ffd9a0", 0.35)
    )
    wrinkle = mix(base, dark, 0.8)
    wrinkles = (
        stroke("-8,60 -20,72 -21,86", 4.5, wrinkle)
        + stroke("82,56 87,66 85,78", 4.5, wrinkle)
        + line("-80,18 -92,12", dark, 3.4)
        + line("-80,27 -92,29", dark, 3.4)
        + line("16,108 28,111 42,107", dark, 4)
        + glow(-52, 46, 24, 12, "#ffe0b0", 0.4)
        + glow(38, 104, 24, 9, "#ffe0b0", 0.3)
    )
    nose = (
        glow(42, 44, 34, 26, "#ff7a5a", 0.45)
        + line("18,48 16,56 24,60", ink, 3.6)
        + line("30,58 42,63 56,59", ink, 3.6)
        + line("66,47 69,53 60,60", ink, 3.6)
        + ellipse(44, 38, 8, 6, "#ffe3bd", opacity=0.75)
    )
    return (
        curls([(112, -34, 24), (122, 2, 22), (116, 34, 18)])
        + curls([(-84, -46, 36), (-128, -36, 34), (-146, 8, 36), (-138, 54, 35), (-108, 84, 30), (-84, 50, 30)])
        + solid(ear, SKIN, 4.5, inside=line("-92,6 -110,4 -112,22 -100,34", dark, 4))
        + ellipse(-106, 64, 11, 11, RIBBON[2], RIBBON[0], 4)
        + ellipse(-110, 60, 3, 3, "#ffffff")
        + solid(cheeks, lighter(SKIN), shade=0.4, light=0.35, inside=warm + path(hat_shade, dark, opacity=0.8))
        + wrinkles
        + eyes(face)
        + nose
        + glasses()
        + brows(face)
        + mouth(face)
        + group(hat(), at=(-5, -13))
    )


def torso(arms):
    neck = curve("270,420! 264,470 230,500 300,560 380,540 410,490 372,460 370,420!")
    chin_shade = path(curve("240,420 262,476 320,494 380,480 400,420"), SKIN[0], opacity=0.45)
    shirt = curve(
        "262,486! 170,523! 170,600! 146,680 140,780! 498,780! 492,680 470,600! 471,525! 382,482! 344,534 316,540"
    )
    collar = ["258,474! 222,500 240,546 298,566! 314,538 276,508", "380,470! 416,496 402,540 334,566! 318,538 358,506"]
    straps = ["244,620 222,560 212,508", "404,620 424,560 428,506"]
    bib = curve("226,604! 320,614 418,602! 428,660 480,712 492,790! 146,790! 158,712 216,664")
    pocket = curve("264,660! 322,664 382,658! 378,720 322,738 268,722")
    seeds = group(
        solid("M-24 -18h44v70h-44z", PAPER, 4, 0.4)
        + ellipse(-2, 6, 9, 9, "#f2453f")
        + path("M-2 -3q4-8 10-8", "none", "#2a8a3a", 4),
        at=(300, 640),
        turn=-7,
    )
    buttons = "".join(
        ellipse(x, y, 10, 10, GOLD[2], GOLD[0], 4) + ellipse(x - 3, y - 3, 3, 3, "#ffffff")
        for x, y in ((244, 616), (404, 614))
    )
    return (
        solid(neck, SKIN, inside=chin_shade)
        + clothes(shirt, arms, SHIRT, 490, 780)
        + "".join(solid(curve(side), SHIRT, 4.5, 0.5) for side in collar)
        + "".join(solid(limb(strap, (15, 15, 15), False, False), DUNGAREES, 4.5, 0.5) for strap in straps)
        + solid(bib, DUNGAREES)
        + line("233,618 320,627 412,616", DUNGAREES[3], 3, opacity=0.8)
        + seeds
        + solid(pocket, DUNGAREES, 4.5, 0.6)
        + line("270,674 322,678 376,672", DUNGAREES[3], 3, opacity=0.8)
        + buttons
    )


def flower_pot(x, y):
    drawn = ""
    for dx, dy in ((-4, -92), (-40, -70), (34, -74)):
        stem = f"M{numbers(x + dx * 0.2, y - 20)}Q{numbers(x + dx * 0.3, y + dy * 0.5, x + dx, y + dy)}"
        drawn += path(stem, "none", DUNGAREES[0], 10) + path(stem, "none", DUNGAREES[2], 5)
    for side in (-1, 1):
        leaf = curve([(x, y - 20), (x + side * 20, y - 50), (x + side * 52, y - 46), (x + side * 36, y - 22)])
        drawn += solid(
            leaf, DUNGAREES, 4, 0.4, inside=line([(x + side * 4, y - 24), (x + side * 40, y - 42)], DUNGAREES[0], 2.6)
        )
    drawn += daisy(x - 42, y - 76, 24) + daisy(x + 36, y - 80, 25) + daisy(x - 4, y - 100, 30)
    pot = curve([(x - 40, y, 1), (x + 40, y, 1), (x + 28, y + 66, 1), (x - 28, y + 66, 1)])
    rim = f"M{number(x - 50)} {number(y - 18)}h100a4 4 0 0 1 4 4v18a4 4 0 0 1-4 4h-100a4 4 0 0 1-4-4v-18a4 4 0 0 1 4-4z"
    return drawn + solid(pot, CLAY) + solid(rim, CLAY, depth=0.6)


ROUND = Build(sleeve=(48, 44, 38), forearm=(30, 26, 19), hand=0.92)
NEAR, FAR = (188, 568), (450, 568)  # shoulders


FAR_ARM = Arm(ROUND, FAR, (532, 694), (430, 650))
NEAR_ARMS = {
    "glad": Arm(ROUND, NEAR, (98, 690), (76, 560), "open", 4),
    "thoughtful": Arm(ROUND, NEAR, (122, 706), (196, 492), "pinch", -10),  # at her glasses
    "surprised": Arm(ROUND, NEAR, (108, 700), (206, 628), "flat", -4),
    "proud": Arm(ROUND, NEAR, (92, 694), (88, 566), "point", 8),
}


def bust(face):
    near = NEAR_ARMS[face]
    return (
        torso((near, FAR_ARM))
        + group(head(face), at=(318, 350), turn=-5, scale=0.95)
        + FAR_ARM.front(SKIN, SHIRT)
        + flower_pot(400, 612)
        + flesh(SKIN, gripping(400, 612))
        + near.front(SKIN, SHIRT, inner=None if face == "surprised" else PALM)
    )
