"""Otto, who has been everywhere and came back: a mountain of a man with a beard, a mug and a gull."""

from kit.curves import curve, limb
from kit.svg import clipped, down, ellipse, group, path
from people.face import Eyes, gasp, laugh, lighter
from people.figure import Arm, Build, clothes, trousers, walking
from people.hands import flesh, gripping
from people.solid import glow, line, outside, solid, stroke

SKIN = ("#742a2c", "#de8069", "#f8b092", "#ffd9bd")
BEARD = ("#641f16", "#b8461f", "#ee7a30", "#ffb063")
GREY = "#ffe6c8"
WOOL = ("#131f52", "#22408c", "#3767bd", "#6f9fe8")
LINEN = ("#3a4274", "#c6c8e2", "#f4f3fa", "#ffffff")
PEAK = ("#10153a", "#202753", "#333d78", "#5d6aa8")
GOLD = ("#8a4608", "#f0940f", "#ffca2c", "#fff3a6")
ENAMEL = ("#12357a", "#1c5cc8", "#3396f3", "#8fd8ff")
WING = ("#363f55", "#75829a", "#b3bdcd", "#f4f7fb")

EYES = Eyes(
    near=(-30, 5, 52, 48),
    far=(75, 2, 39, 46),
    iris=("#5fc4e8", "#1f6aa8"),
    ink="#4a1a1c",
    skin=SKIN,
    upper=0.5,
    lower=0.56,
    broad=0.46,
    lid=0.1,
    turn=6,
)


def eyes(face):
    if face == "glad":
        return EYES.open((0.25, 0.05), lower=0.8)
    if face == "thoughtful":
        return EYES.open((0.85, -0.65), upper=0.95, lower=0.9)
    if face == "surprised":
        return EYES.open((0.2, 0), upper=1.5, lower=1.4, iris=0.9)
    return EYES.shut()


def mouth(face):
    ink = SKIN[0]
    if face == "glad":
        return laugh(28, 86, 92, 54, ink, -3)
    if face == "thoughtful":
        return line("10,106 30,104 50,96", ink, 5)
    if face == "surprised":
        return gasp(30, 112, 22, 24, ink)
    return laugh(28, 88, 76, 36, ink, -4, tongue=False)


def beard():
    """One mass with locks at its edge."""
    mass = curve(
        "-112,-6! -122,30 -142,70 -132,96! -142,128 -118,158! -116,188 -76,204! -56,230 -14,226! "
        "16,250 52,222! 86,222 100,186! 126,172 126,134! 138,104 122,66! 124,36 112,0! 104,34 84,54 "
        "56,44 20,44 -40,56 -78,48 -98,24"
    )
    strands = "".join(
        line(points, BEARD[0], 3.2, opacity=0.6)
        for points in (
            "-124,40 -118,90 -122,130",
            "-100,60 -98,120 -104,172",
            "-72,92 -66,150 -66,196",
            "112,40 112,90 116,140",
            "92,70 94,130 92,180",
            "-30,140 -22,186 -14,214",
            "66,136 64,180 54,212",
        )
    )
    strands += "".join(
        line(points, BEARD[3], 6, opacity=0.75)
        for points in ("-112,44 -108,90 -112,120", "-84,100 -80,140 -84,176", "100,60 102,110")
    )
    grey = glow(14, 240, 66, 70, GREY, 0.85)
    return solid(mass, BEARD, depth=1.1, light=0.35, inside=grey + strands)


def moustache(face):
    far = curve("34,50 58,46 84,62 100,80 124,72! 116,98 92,108 60,100 34,82")
    near = curve("34,50 10,46 -34,60 -70,88 -108,84! -92,112 -54,118 -8,104 32,82")
    drawn = solid(far, BEARD, 4.5, 0.6, inside=line("44,60 76,78 104,88", BEARD[0], opacity=0.6)) + solid(
        near,
        BEARD,
        4.5,
        0.6,
        inside=line("22,60 -24,78 -72,102", BEARD[0], opacity=0.6)
        + line("20,74 -20,92 -50,106", BEARD[0], opacity=0.6),
    )
    return group(drawn, at=(0, {"glad": -6, "thoughtful": 4, "surprised": -6, "proud": -4}[face]))


def nose():
    shape = curve("30,-6 26,14 6,26 2,48 22,62 46,64 70,58 76,36 62,18 54,-4")
    return (
        path(shape, down(SKIN[3], "#fb9a80", "#e0674f"))
        + clipped(outside(shape, (-7, -9), "#b8403c", 0.45), shape)
        + line("58,4 64,18 77,36 70,58 46,65 22,62 3,48 8,28", SKIN[0], 4.4)
        + group(ellipse(0, 0, 10, 8, "#ffffff", opacity=0.75), at=(34, 30), turn=-20)
    )


def brows(face):
    near = curve("-4,-40! -30,-54 -62,-46 -82,-24! -54,-28 -30,-32 -8,-26")
    far = curve("54,-42! 74,-56 96,-48 112,-28! 92,-32 74,-34 56,-28")
    up = {"glad": 0, "thoughtful": 4, "surprised": -20, "proud": -4}[face]
    raised = up - (14 if face == "thoughtful" else 0)
    return group(solid(near, BEARD, 4, 0.4), at=(0, up)) + group(solid(far, BEARD, 4, 0.4), at=(0, raised))


def cap():
    top = curve("-112,-92 -160,-132 -150,-182 -80,-214 20,-222 112,-206 146,-166 122,-116 40,-100")
    creases = "".join(
        stroke(points, 7, LINEN[1])
        for points in ("-118,-104 -128,-136 -116,-162", "102,-118 120,-140 116,-164", "-60,-116 -66,-136 -58,-150")
    )
    band = curve("-118,-64! -114,-112! -30,-126 60,-128 118,-118! 114,-72! 40,-84 -40,-80")
    peak = curve("-96,-72! -30,-86 50,-90 116,-78! 128,-56 80,-52 20,-46 -50,-38 -104,-40")
    cord = "-98,-76 -30,-90 50,-94 114,-82"
    anchor = "M-4.5-14a4.5 4.5 0 1 0 9 0a4.5 4.5 0 1 0-9 0M0-9V17M-9-3H9M-14 6Q-12 17 0 18Q12 17 14 6"
    badge = (
        ellipse(0, 0, 28, 31, WOOL[2], GOLD[0], 10)
        + ellipse(0, 0, 28, 31, WOOL[2], GOLD[2], 5)
        + path(anchor, "none", GOLD[3], 5)
    )
    return group(
        solid(top, LINEN, depth=1.2, shade=0.5, light=0.9, inside=creases)
        + solid(band, WOOL, depth=0.7)
        + solid(peak, PEAK, depth=0.7, light=0.3, inside=line("-80,-60 0,-70 90,-72", "#aab6f0", 6, opacity=0.7))
        + line(cord, GOLD[0], 10)
        + line(cord, GOLD[2], 5)
        + group(badge, at=(34, -132)),
        at=(-6, -22),
        turn=-4,
    )


def head(face):
    back = curve("-70,-90 -118,-78 -138,-20 -130,40 -96,66 -70,40")
    ear = curve("-92,-12 -112,-28 -134,-14 -132,22 -112,46 -92,40")
    cheeks = curve("-100,-60 -60,-110 20,-116 84,-100 106,-56 103,-22 114,14 108,70 60,120 -40,120 -92,70 -104,10")
    cap_shade = curve("-130,-130 -130,-56 -60,-60 40,-72 130,-80 130,-130")
    blush = glow(-54, 38, 48, 32, "#ff4a3a", 0.55) + glow(94, 36, 26, 28, "#ff4a3a", 0.5)
    return (
        solid(
            back,
            BEARD,
            inside=line("-126,-50 -122,0 -108,44", BEARD[0], opacity=0.6)
            + line("-106,-60 -104,0", BEARD[0], opacity=0.6),
        )
        + solid(ear, SKIN, 4.5, inside=line("-98,-4 -118,-10 -120,12 -106,28", SKIN[1], 4.5))
        + solid(cheeks, lighter(SKIN), shade=0.4, light=0.3, inside=blush + path(cap_shade, SKIN[1], opacity=0.75))
        + line("-78,14 -90,8", SKIN[1], 3.6)
        + line("-77,22 -90,24", SKIN[1], 3.6)
        + eyes(face)
        + beard()
        + mouth(face)
        + moustache(face)
        + nose()
        + brows(face)
        + cap()
    )


def torso(arms):
    jersey = curve("200,420! 102,461! 70,560 62,690 88,860! 540,860! 564,690 556,560 518,461! 420,420!")
    neck = curve("206,400 196,440 214,474 310,490 412,474 428,440 416,400")
    hem = curve("78,836! 314,858 550,836! 544,884! 314,908 84,884!")
    twists = "q15 4 15 18q0 14 15 18q-15 4-15 18q0 14-15 18" * 6
    mirrored = "q-15 4-15 18q0 14-15 18q15 4 15 18q0 14 15 18" * 6
    knit = glow(318, 470, 118, 110, WOOL[0], 0.75)
    for x in (238, 312, 386):
        knit += path(f"M{x - 15} 470{twists}M{x + 15} 470{mirrored}", "none", WOOL[1], 5, opacity=0.9)
        knit += path(f"M{x - 27} 440V860M{x + 27} 440V860", "none", WOOL[0], 3, opacity=0.35)
    return (
        clothes(jersey, arms, WOOL, 420, 790, knit)
        + solid(neck, WOOL, inside=path("".join(f"M{x} 400V490" for x in range(206, 430, 22)), "none", WOOL[1], 4))
        + solid(
            hem, WOOL, depth=0.6, inside=path("".join(f"M{x} 830V910" for x in range(90, 550, 22)), "none", WOOL[1], 4)
        )
    )


def leg(hip, knee, ankle):
    """In dark cloth, down to a rubber boot that points to the right."""
    x, y = ankle
    boot = curve("-56,-130! 56,-130! 54,-40 60,0 116,30 134,72 122,96! -60,96! -62,40 -54,-30")
    sole = curve("-66,92! 128,92! 128,112 100,118 -50,118 -66,110")
    shine = stroke("-34,-100 -36,-50 -32,10", 12, "#ffffff", 0.5) + stroke("70,34 96,48 112,70", 12, "#ffffff", 0.6)
    return (
        trousers(hip, knee, (x, y - 118), (96, 76, 50), PEAK)
        + group(solid(sole, BEARD, 4.5, 0.4) + solid(boot, GOLD, depth=1.2, inside=shine), at=ankle)
        + solid(limb([(x - 54, y - 132), (x, y - 124), (x + 54, y - 132)], (13, 14, 13)), GOLD, 4.5, 0.5)
    )


def legs(step=None):
    if step is not None:
        return walking(leg, (356, 830), (288, 830), 484, step)
    return leg((408, 840), (418, 1060), (436, 1296)) + leg((218, 840), (208, 1070), (206, 1316))


def mug(x, y):
    handle = f"M{x - 40} {y + 16}c-44-6-44 60 4 54"
    body = f"M{x - 44} {y}h88l-5 80q-2 14-16 14h-46q-14 0-16-14z"
    return (
        path(handle, "none", ENAMEL[0], 22)
        + path(handle, "none", ENAMEL[2], 12)
        + solid(body, ENAMEL, depth=0.8, inside=path(f"M{x - 60} {y + 32}q60 16 120 0v24q-60 16-120 0z", "#f4f7fb"))
        + ellipse(x, y, 44, 12, ENAMEL[3], ENAMEL[0], 5)
        + ellipse(x, y + 1, 34, 7.5, "#6b3a24")
        + path(
            f"M{x - 12} {y - 18}q-12-14 0-28t0-26M{x + 14} {y - 20}q-10-12 0-24t0-20", "none", "#ffffff", 6, opacity=0.6
        )
    )


def gull(face):
    """It sits on his shoulder and agrees with him."""
    feet = "M-10 -14V4M-19 6h18M12 -14V4M3 6h18"
    body = curve("-34,-112 -14,-132 12,-124 18,-98 30,-74 62,-46 76,-30! 40,-18 6,-10 -26,-20 -38,-50 -30,-84")
    wing = curve("-4,-70 24,-66 54,-44 84,-26! 40,-24 8,-32 -8,-50")
    bill = curve("-32,-108! -62,-100 -70,-90! -56,-86 -32,-90!")
    if face == "surprised":  # and nearly falls off
        wing = curve("-10,-66 8,-84 30,-130 62,-158! 62,-140 74,-138! 68,-122 78,-114! 64,-96 66,-84! 44,-64 14,-48")
    if face == "proud":
        eye = line("-23,-104 -16,-110 -9,-104", "#2b2348", 4)
    else:
        r = 7.5 if face == "surprised" else 6
        eye = ellipse(-16, -107, r, r, "#2b2348") + ellipse(-18, -110, 2.4, 2.4, "#ffffff")
    return (
        path(feet, "none", GOLD[0], 8)
        + path(feet, "none", "#fb8227", 4)
        + solid(body, LINEN, depth=0.8)
        + solid(wing, WING, 4.5, 0.5, inside="" if face == "surprised" else line("14,-46 46,-34", WING[0]))
        + solid(bill, GOLD, 4, 0.3)
        + eye
    )


MIGHTY = Build(sleeve=(66, 58, 48), forearm=(42, 36, 25), hand=1.16, covered=0.3)
NEAR, FAR = (128, 522), (492, 522)  # shoulders
HOLDING_BEARD = [("palm", curve("226,516 218,478 232,450 262,438 290,446 294,480 288,508 262,524 240,530"))]
HOLDING_BEARD += [
    ("finger", limb([(266 + i * 2, 448 + i * 18), (302, 444 + i * 18), (332 - i * 5, 451 + i * 17)], (15, 14, 11.5)))
    for i in range(4)
]


FAR_ARM = Arm(MIGHTY, FAR, (540, 680), (418, 640))
NEAR_ARMS = {
    "glad": Arm(MIGHTY, NEAR, (84, 700), (170, 610), "thumb", 14, True),
    "thoughtful": Arm(MIGHTY, NEAR, (92, 706), (236, 512), HOLDING_BEARD),
    "surprised": Arm(MIGHTY, NEAR, (84, 700), (88, 556), "open", -8),
    "proud": Arm(MIGHTY, NEAR, (84, 706), (196, 640), "flat", -6, True),
}


def bust(face):
    near = NEAR_ARMS[face]
    return (
        torso((near, FAR_ARM))
        + group(gull(face), at=(534, 450), scale=0.95)
        + group(head(face), at=(310, 268), turn=3)
        + FAR_ARM.front(SKIN, WOOL)
        + mug(386, 592)
        + flesh(SKIN, gripping(390, 594, 1.2))
        + near.front(SKIN, WOOL)
    )
