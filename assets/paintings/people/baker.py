"""Rosa, who bakes for the whole street: young, quick, a wooden spoon always at hand."""

from kit.curves import curve, limb
from kit.svg import ellipse, group, path

from people.face import Eye, brow, gasp, laugh, lighter
from people.figure import Arm, clothes, flesh, glow, gripping, line, solid, stroke

SKIN = ("#7b3526", "#ea9a70", "#fcc594", "#ffe3bd")
HAIR = ("#2c1022", "#4c2030", "#7a3a34", "#b5664a")
SHINE = "#ffb98a"
RED = ("#74102f", "#b91d38", "#f2453f", "#ff9384")
BLOUSE = ("#8a4608", "#f0982a", "#ffca3c", "#fff0a0")
APRON = ("#7d4650", "#f3cfb8", "#fff6e6", "#ffffff")
WOOD = ("#5a2c1c", "#b06a36", "#dd9c58", "#ffd9a0")
CRUST = ("#6b2c12", "#c4692a", "#eda048", "#ffd98c")

IRIS, LASH = ("#f2a03c", "#6a2c14"), HAIR[0]
NEAR_EYE = Eye(-31, 4, 66, 72, -1, IRIS, LASH, lashes=2, hood=SKIN)
FAR_EYE = Eye(69, 3, 45, 66, 1, IRIS, LASH, lashes=1, hood=SKIN)


def eyes(**gaze):
    return NEAR_EYE.open(**gaze) + FAR_EYE.open(**gaze)


def brows(near, far):
    return brow(near, [3, 6, 5], HAIR[2]) + brow(far, [5, 5.5, 2.5], HAIR[2])


def features(face):
    ink = SKIN[0]
    if face == "glad":
        return (
            eyes(look=(0.25, 0.05), lower=0.8)
            + brows([(-68, -52), (-42, -70), (-10, -66)], [(54, -66), (74, -71), (94, -56)])
            + laugh(32, 64, 72, 40, ink, -4)
        )
    if face == "thoughtful":
        return (
            eyes(look=(0.9, -0.75), upper=0.92, lower=0.85)
            + brows([(-68, -50), (-40, -60), (-8, -54)], [(54, -74), (74, -82), (95, -66)])
            + line([(16, 80), (30, 84), (44, 80), (54, 70)], ink, 4.2)
            + line([(28, 95), (40, 94)], SKIN[1], 4)
        )
    if face == "surprised":
        return (
            eyes(look=(0.2, 0), upper=1.2, lower=1.12, iris_size=0.83)
            + brows([(-68, -68), (-42, -88), (-10, -84)], [(54, -84), (74, -90), (95, -74)])
            + gasp(32, 84, 17, 22, ink)
        )
    return (
        NEAR_EYE.shut()
        + FAR_EYE.shut()
        + brows([(-66, -50), (-40, -66), (-8, -58)], [(56, -60), (74, -68), (92, -54)])
        + line([(-4, 70), (14, 84), (38, 86), (62, 66)], ink, 4.2)
        + line([(-10, 68), (-4, 70), (0, 66)], ink, 3.4)
        + line([(24, 97), (38, 97)], SKIN[1], 4)
    )


PARTING = [
    (34, -118),
    (4, -88),
    (-36, -60),
    (-72, -44),
    (-86, -4),
    (-98, 8),
    (-110, -40),
    (-92, -104),
    (-40, -142),
    (20, -146),
]
FAR_FRINGE = [(30, -122), (58, -92), (88, -66), (99, -30), (108, -46), (104, -92), (76, -130), (40, -146)]


def hair_behind():
    bun = curve([(-62, -150), (-108, -178), (-112, -232), (-66, -268), (-6, -266), (36, -228), (28, -176), (-10, -150)])
    back = curve(
        [
            (96, -70),
            (70, -128),
            (8, -164),
            (-68, -158),
            (-124, -112),
            (-146, -40),
            (-138, 30),
            (-108, 78),
            (-74, 92),
            (-40, 40),
        ]
    )
    return solid(
        bun,
        HAIR,
        depth=1.3,
        inside=(
            stroke([(-98, -214), (-80, -244), (-48, -256), (-20, -256)], 14, SHINE, 0.55)
            + line([(-92, -176), (-84, -222), (-40, -248), (6, -232)], HAIR[3], 5, opacity=0.7)
            + line([(-66, -166), (-50, -206), (-14, -222), (20, -204)], HAIR[0], 3.5, opacity=0.7)
            + line([(-34, -160), (-20, -184), (6, -190)], HAIR[0], 3.5, opacity=0.7)
        ),
    ) + solid(
        back,
        HAIR,
        inside=(
            stroke([(-140, -60), (-126, -30), (-118, 10), (-120, 50)], 12, SHINE, 0.3)
            + line([(-122, -70), (-116, 0), (-108, 70)], HAIR[0], opacity=0.5)
        ),
    )


def hair_before():
    lock = limb([(-93, -20), (-87, 24), (-95, 62), (-88, 100)], [9, 8.5, 6.5, 1.2])
    return (
        solid(lock, HAIR, 4, 0.3)
        + solid(
            curve(FAR_FRINGE),
            HAIR,
            4.5,
            0.6,
            inside=(
                stroke([(60, -112), (78, -98), (92, -78)], 12, SHINE, 0.5)
                + line([(40, -134), (72, -108), (98, -64)], HAIR[0], opacity=0.7)
            ),
        )
        + solid(
            curve(PARTING),
            HAIR,
            4.5,
            0.8,
            inside=(
                stroke([(-4, -96), (-34, -92), (-66, -76), (-92, -48)], 18, SHINE, 0.55)
                + stroke([(14, -124), (-6, -120), (-24, -112)], 10, SHINE, 0.5)
                + line([(26, -132), (-20, -100), (-72, -72), (-96, -20)], HAIR[0], opacity=0.7)
                + line([(10, -140), (-50, -118), (-92, -70)], HAIR[0], opacity=0.7)
                + line([(0, -112), (-40, -84), (-78, -62)], HAIR[3], 6, opacity=0.8)
            ),
        )
    )


def scarf():
    band = curve(
        [
            (-136, -50, 1),
            (-112, -112),
            (-58, -150),
            (8, -160),
            (70, -140),
            (104, -98, 1),
            (96, -126),
            (62, -168),
            (4, -190),
            (-66, -182),
            (-126, -140),
            (-152, -74),
        ]
    )
    dots = "".join(
        ellipse(x, y, 6.5, 6.5, "#fff3df")
        for x, y in ((-134, -96), (-108, -134), (-72, -160), (-32, -172), (10, -176), (50, -160), (82, -134))
    )
    left = curve([(8, -176), (0, -214), (18, -244), (44, -236), (42, -204), (24, -174)])
    right = curve([(22, -176), (44, -210), (78, -222), (94, -200), (74, -176), (36, -162)])
    knot = curve([(4, -180), (20, -190), (36, -180), (34, -162), (16, -156), (2, -166)])
    return (
        solid(band, RED, depth=0.6, inside=dots)
        + solid(left, RED, depth=0.6, inside=line([(16, -180), (20, -210)], RED[0]))
        + solid(right, RED, depth=0.6, inside=line([(34, -176), (60, -194)], RED[0]))
        + solid(knot, RED, 4.5, 0.4)
    )


def head(face):
    ear = curve([(-86, -6), (-106, -20), (-124, -8), (-122, 22), (-106, 46), (-88, 44)])
    cheeks = curve(
        [
            (-92, -50),
            (-62, -112),
            (10, -136),
            (72, -112),
            (98, -58),
            (97, -16),
            (105, 24),
            (98, 62),
            (72, 98),
            (42, 119),
            (18, 119),
            (-28, 102),
            (-72, 68),
            (-94, 20),
        ]
    )
    shaded = group(path(curve(PARTING), SKIN[1]) + path(curve(FAR_FRINGE), SKIN[1]), at=(5, 15), opacity=0.5)
    blush = glow(-48, 52, 40, 30, "#ff6a5a", 0.55) + glow(86, 50, 26, 28, "#ff6a5a", 0.5)
    freckles = "".join(
        ellipse(x, y, 2.6, 2.6, SKIN[1])
        for x, y in ((-60, 40), (-46, 48), (-32, 40), (-50, 30), (78, 38), (88, 46), (72, 48))
    )
    nose = (
        glow(44, 34, 16, 13, "#ff7a60", 0.5)
        + line([(57, 27), (61, 36), (55, 45), (44, 46), (36, 43)], SKIN[0], 3.6)
        + ellipse(47, 32, 5, 4, "#fff6dd", opacity=0.85)
    )
    return (
        hair_behind()
        + solid(ear, SKIN, 4.5, inside=line([(-92, 0), (-108, -4), (-112, 14), (-100, 28)], SKIN[1], 4))
        + ellipse(-108, 54, 8, 8, BLOUSE[2], BLOUSE[0], 3.5)
        + solid(
            cheeks, lighter(SKIN), shade=0.34, light=0.3, inside=blush + shaded + glow(30, -40, 60, 34, "#fff3d0", 0.5)
        )
        + freckles
        + nose
        + features(face)
        + hair_before()
        + scarf()
    )


def torso(arms):
    neck = curve([(284, 370, 1), (286, 430), (266, 456), (300, 492), (350, 488), (380, 454), (360, 430), (358, 370, 1)])
    chin_shade = path(
        curve([(262, 392), (300, 436), (344, 442), (380, 412), (380, 340), (270, 340)]), SKIN[1], opacity=0.9
    )
    blouse = curve(
        [
            (270, 444),
            (232, 464),
            (206, 500),
            (206, 580),
            (222, 670),
            (206, 800, 1),
            (436, 800, 1),
            (418, 670),
            (432, 580),
            (432, 500),
            (408, 464),
            (374, 444),
            (346, 488),
            (318, 494),
        ]
    )
    collar = [
        [(270, 436, 1), (244, 454), (256, 500), (302, 514, 1), (316, 490), (286, 468)],
        [(372, 436, 1), (394, 454), (384, 500), (336, 514, 1), (322, 490), (352, 468)],
    ]
    bib = curve(
        [
            (254, 560, 1),
            (318, 568),
            (388, 560, 1),
            (392, 620),
            (404, 690, 1),
            (432, 740),
            (444, 800, 1),
            (196, 800, 1),
            (208, 740),
            (236, 690, 1),
            (246, 620),
        ]
    )
    folds = "".join(
        stroke(points, width, APRON[1], 0.9)
        for points, width in (
            ([(262, 700), (246, 760), (228, 900)], 14),
            ([(300, 702), (296, 770), (282, 960)], 12),
            ([(352, 702), (366, 780), (372, 950)], 12),
            ([(388, 700), (410, 770), (424, 930)], 14),
            ([(256, 600), (270, 650), (300, 690)], 8),
            ([(386, 606), (374, 650), (350, 690)], 8),
        )
    )
    straps = "".join(
        solid(limb(ends, [11, 11], False, False), APRON, 4.5, 0.5)
        for ends in ([(258, 566), (242, 470)], [(384, 566), (398, 470)])
    )
    heart = "M320 652c-26-18-30-34-18-40 8-4 15 1 18 8 3-7 10-12 18-8 12 6 8 22-18 40z"
    return (
        solid(neck, SKIN, inside=chin_shade)
        + clothes(blouse, arms, BLOUSE, 440, 760)
        + "".join(solid(curve(side), APRON, 4.5, 0.5) for side in collar)
        + straps
        + solid(bib, APRON, shade=0.32, inside=folds)
        + solid(limb([(228, 692), (320, 706), (412, 692)], [9, 10, 9]), RED, 4.5, 0.4)
        + line([(259, 574), (318, 582), (383, 574)], RED[2], 5)
        + path(heart, RED[2], RED[0], 3.5)
    )


NEAR, FAR = (236, 504), (404, 504)  # shoulders


def on_hip():
    return Arm(FAR, (506, 640), (428, 722), "flat", -8, hand_size=0.8)


def arms(face):
    """The near one, and the far one."""
    if face == "glad":
        return Arm(NEAR, (138, 650), (98, 528), "open", 4), on_hip()
    if face == "thoughtful":
        return (
            Arm(NEAR, (170, 686), (284, 530), "point", -20),
            Arm(FAR, (474, 680), (330, 716), "flat", 6, hand_size=0.85),
        )
    if face == "surprised":
        return Arm(NEAR, (140, 660), (158, 500), "open", -10), Arm(FAR, (500, 660), (486, 500), "open", 10, True)
    return Arm(NEAR, (134, 640), (212, 722), "flat", 8, True, 0.8), on_hip()


def bust(face):
    near, far = arms(face)
    return (
        torso((near, far))
        + group(head(face), at=(318, 300), turn=5, scale=0.93)
        + far.front(SKIN, APRON)
        + near.front(SKIN, APRON)
    )
