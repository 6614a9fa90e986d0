"""Rosa, who bakes for the whole street: young, quick, flour on her cheek."""

import math

from kit.curves import curve, limb
from kit.svg import clipped, ellipse, group, path
from people.face import Eyes, brow, gasp, laugh, lighter
from people.figure import Arm, Build, clothes, trousers, walking
from people.hands import flesh
from people.solid import glow, line, oval, solid, stroke

SKIN = ("#7b3526", "#ea9a70", "#fcc594", "#ffe3bd")
HAIR = ("#2c1022", "#4c2030", "#7a3a34", "#b5664a")
SHINE = "#ffb98a"
RED = ("#74102f", "#b91d38", "#f2453f", "#ff9384")
BLOUSE = ("#8a4608", "#f0982a", "#ffca3c", "#fff0a0")
APRON = ("#7d4650", "#f3cfb8", "#fff6e6", "#ffffff")
JEANS = ("#182a5c", "#2f559c", "#4f86cc", "#8fc4f0")
CRUST = ("#6b2c12", "#c4692a", "#eda048", "#ffd98c")
PLATE = ("#12357a", "#6fa6d8", "#d8eefc", "#ffffff")

EYES = Eyes(
    near=(-31, 4, 66, 72),
    far=(69, 3, 45, 66),
    iris=("#f2a03c", "#6a2c14"),
    ink=HAIR[0],
    skin=SKIN,
    lashes=2,
)


def brows(near, far):
    return brow(near, (3, 6, 5), HAIR[2]) + brow(far, (5, 5.5, 2.5), HAIR[2])


def features(face):
    ink = SKIN[0]
    if face == "glad":
        return (
            EYES.open((0.25, 0.05), lower=0.8)
            + brows("-62,-58 -38,-72 -10,-73", "52,-74 73,-76 94,-60")
            + laugh(32, 64, 74, 42, ink, -4)
        )
    if face == "thoughtful":
        return (
            EYES.open((0.9, -0.75), upper=0.92, lower=0.85)
            + brows("-62,-52 -38,-62 -8,-60", "52,-84 74,-88 95,-70")
            + line("16,80 30,84 44,80 54,70", ink, 4.2)
            + line("28,95 40,94", SKIN[1], 4)
        )
    if face == "surprised":
        return (
            EYES.open((0.2, 0), upper=1.2, lower=1.12, iris=0.83)
            + brows("-62,-72 -40,-88 -10,-90", "52,-92 73,-94 95,-76")
            + gasp(32, 84, 17, 22, ink)
        )
    return (
        EYES.shut()
        + brows("-62,-56 -38,-70 -10,-72", "52,-72 73,-75 93,-58")
        + line("-6,68 12,84 38,87 64,64", ink, 4.2)
        + line("-13,70 -7,67 -3,62", SKIN[1], 4)
        + line("24,98 38,98", SKIN[1], 4)
    )


PARTING = "34,-122 6,-101 -34,-80 -72,-56 -87,-8 -98,8 -110,-40 -92,-104 -40,-142 20,-146"
FAR_FRINGE = "30,-124 58,-101 88,-74 99,-30 108,-46 104,-92 76,-130 40,-146"


def hair_behind():
    bun = curve("-62,-150 -108,-178 -112,-232 -66,-268 -6,-266 36,-228 28,-176 -10,-150")
    back = curve("96,-70 70,-128 8,-164 -68,-158 -124,-112 -146,-40 -138,30 -108,78 -74,92 -40,40")
    on_bun = (
        stroke("-98,-214 -80,-244 -48,-256 -20,-256", 14, SHINE, 0.55)
        + line("-92,-176 -84,-222 -40,-248 6,-232", HAIR[3], 5, opacity=0.7)
        + line("-66,-166 -50,-206 -14,-222 20,-204", HAIR[0], 3.5, opacity=0.7)
        + line("-34,-160 -20,-184 6,-190", HAIR[0], 3.5, opacity=0.7)
    )
    on_back = stroke("-140,-60 -126,-30 -118,10 -120,50", 12, SHINE, 0.3)
    on_back += line("-122,-70 -116,0 -108,70", HAIR[0], opacity=0.5)
    return solid(bun, HAIR, depth=1.3, inside=on_bun) + solid(back, HAIR, inside=on_back)


def hair_before():
    lock = limb("-93,-20 -87,24 -95,62 -88,100", (9, 8.5, 6.5, 1.2))
    on_far = stroke("60,-112 78,-98 92,-78", 12, SHINE, 0.5) + line("40,-134 72,-108 98,-64", HAIR[0], opacity=0.7)
    on_near = (
        stroke("-4,-108 -34,-101 -66,-82 -92,-48", 15, SHINE, 0.55)
        + stroke("14,-124 -6,-120 -24,-112", 10, SHINE, 0.5)
        + line("26,-132 -20,-100 -72,-72 -96,-20", HAIR[0], opacity=0.7)
        + line("10,-140 -50,-118 -92,-70", HAIR[0], opacity=0.7)
        + line("0,-118 -40,-98 -78,-68", HAIR[3], 5, opacity=0.8)
    )
    return (
        solid(lock, HAIR, 4, 0.3)
        + solid(curve(FAR_FRINGE), HAIR, 4.5, 0.6, inside=on_far)
        + solid(curve(PARTING), HAIR, 4.5, 0.8, inside=on_near)
    )


def scarf():
    band = curve(
        "-136,-50! -112,-112 -58,-150 8,-160 70,-140 104,-98! 96,-126 62,-168 4,-190 -66,-182 -126,-140 -152,-74"
    )
    dots = ((-134, -96), (-108, -134), (-72, -160), (-32, -172), (10, -176), (50, -160), (82, -134))
    left = curve("8,-176 0,-214 18,-244 44,-236 42,-204 24,-174")
    right = curve("22,-176 44,-210 78,-222 94,-200 74,-176 36,-162")
    knot = curve("4,-180 20,-190 36,-180 34,-162 16,-156 2,-166")
    return (
        solid(band, RED, depth=0.6, inside="".join(ellipse(x, y, 6.5, 6.5, "#fff3df") for x, y in dots))
        + solid(left, RED, depth=0.6, inside=line("16,-180 20,-210", RED[0]))
        + solid(right, RED, depth=0.6, inside=line("34,-176 60,-194", RED[0]))
        + solid(knot, RED, 4.5, 0.4)
    )


def head(face):
    ear = curve("-86,-6 -106,-20 -124,-8 -122,22 -106,46 -88,44")
    cheeks = curve(
        "-92,-50 -62,-112 10,-136 72,-112 98,-58 97,-16 105,24 98,62 72,98 42,119 18,119 -28,102 -72,68 -94,20"
    )
    shaded = group(path(curve(PARTING), SKIN[1]) + path(curve(FAR_FRINGE), SKIN[1]), at=(5, 15), opacity=0.5)
    blush = glow(-48, 52, 40, 30, "#ff6a5a", 0.55) + glow(86, 50, 26, 28, "#ff6a5a", 0.5)
    freckles = ((-60, 40), (-46, 48), (-32, 40), (-50, 30), (78, 38), (88, 46), (72, 48))
    nose = (
        glow(44, 34, 16, 13, "#ff7a60", 0.5)
        + line("57,27 61,36 55,45 44,46 36,43", SKIN[0], 3.6)
        + ellipse(47, 32, 5, 4, "#fff6dd", opacity=0.85)
    )
    on_face = blush + shaded + glow(30, -40, 60, 34, "#fff3d0", 0.5)
    return (
        hair_behind()
        + solid(ear, SKIN, 4.5, inside=line("-92,0 -108,-4 -112,14 -100,28", SKIN[1], 4))
        + ellipse(-108, 54, 8, 8, BLOUSE[2], BLOUSE[0], 3.5)
        + solid(cheeks, lighter(SKIN), shade=0.34, light=0.3, inside=on_face)
        + "".join(ellipse(x, y, 2.6, 2.6, SKIN[1]) for x, y in freckles)
        + nose
        + features(face)
        + hair_before()
        + scarf()
    )


def torso(arms):
    neck = curve("288,370! 290,430 268,458 304,494 352,490 384,456 362,430 360,370!")
    chin_shade = path(curve("262,402 300,442 344,448 380,418 380,340 270,340"), SKIN[1], opacity=0.9)
    blouse = curve(
        "272,446! 222,472! 214,520! 210,590 224,670 206,800! 436,800! 418,670 432,590 430,520! 423,474! 378,446! 350,490 322,496"
    )
    collar = ("274,440! 246,456 256,502 306,518! 320,494 290,470", "378,440! 400,456 390,500 342,518! 328,494 358,454")
    apron = curve(
        "264,560! 330,569 396,559! 401,620 412,690! 438,760 456,880 464,962! 420,984 374,972 322,992 268,974 216,986 "
        "178,962! 184,880 202,760 236,690! 250,620"
    )
    pocket = curve("262,780! 330,788 400,779! 400,846 384,872 330,878 276,872 260,848")
    folds = (
        ("264,704 246,760 228,900", 14),
        ("304,706 298,770 284,960", 12),
        ("360,704 372,780 376,950", 12),
        ("396,700 414,770 424,930", 14),
        ("264,600 276,650 306,690", 8),
        ("396,606 382,654 356,694", 8),
    )
    straps = ("268,566 245,463", "392,566 405,464")
    heart = "M0 22c-26-18-30-34-18-40 8-4 15 1 18 8 3-7 10-12 18-8 12 6 8 22-18 40z"
    return (
        solid(neck, SKIN, inside=chin_shade)
        + clothes(blouse, arms, BLOUSE, 440, 760)
        + "".join(solid(curve(half), APRON, 4.5, 0.5) for half in collar)
        + "".join(solid(limb(strap, (11, 11), False, False), APRON, 4.5, 0.5) for strap in straps)
        + solid(apron, APRON, shade=0.32, inside="".join(stroke(fold, width, APRON[1], 0.9) for fold, width in folds))
        + solid(limb("228,692 326,707 418,691", (9, 10, 9)), RED, 4.5, 0.4)
        + line("269,574 330,583 391,573", RED[2], 5)
        + line("184,942 218,965 268,954 322,971 374,952 420,963 460,942", RED[2], 6)
        + solid(pocket, APRON, 4.5, 0.6, inside=line("255,796 330,804 406,795", RED[2], 5))
        + group(path(heart, RED[2], RED[0], 3.5), at=(331, 622))
    )


def leg(hip, knee, ankle):
    """In jeans and a striped sock, on a clog that points to the right."""
    x, y = ankle
    stripes = "".join(
        line([(x - 40, y + dy - 3), (x, y + dy), (x + 40, y + dy - 3)], RED[2], 8) for dy in range(-30, 60, 17)
    )
    sole = curve("-34,84! 20,90 78,84! 82,100 66,108 -24,108 -38,100")
    clog = curve("-28,34 -4,44 22,32 44,46 76,62 86,84 74,96 20,98 -28,96 -38,76")
    shoe = solid(sole, CRUST, 4.5, 0.4) + solid(clog, RED, inside=stroke("30,52 50,60 66,74", 12, "#ffffff", 0.75))
    return (
        solid(limb([(x, y - 60), (x, y + 50)], (24, 22), False, False), APRON, inside=stripes)
        + group(shoe, at=ankle)
        + trousers(hip, knee, (x, y - 40), (68, 52, 44), JEANS)
        + solid(limb([(x - 42, y - 44), (x, y - 38), (x + 42, y - 44)], (15, 16, 15)), JEANS, 4.5, 0.5)
    )


def legs(step=None):
    """She rests on the near one, or walks."""
    if step is not None:
        return walking(leg, (346, 860), (312, 860), 458, step)
    return leg((376, 860), (394, 1100), (414, 1300)) + leg((282, 860), (286, 1110), (298, 1322))


def pie(x, y):
    """Cherries under a lattice, still warm."""
    plate = oval(x, y + 32, 132, 38)
    side = curve([(x - 104, y, 1), (x - 84, y + 38), (x, y + 56), (x + 84, y + 38), (x + 104, y, 1)])
    lid = oval(x, y, 96, 34)
    cherries = "".join(
        ellipse(x + dx, y + dy, 17, 14, RED[2], RED[0], 3)
        + ellipse(x + dx - 5, y + dy - 5, 4.5, 3, "#ffffff", opacity=0.8)
        for dy in (-22, -2, 18)
        for dx in range(-80 - dy % 3 * 12, 90, 33)
    )
    lattice = ""
    for slant in (-34, 34):
        strips = "".join(f"M{x + dx - slant} {y - 40}L{x + dx + slant} {y + 40}" for dx in range(-92, 100, 46))
        lattice += path(strips, "none", CRUST[0], 17) + path(strips, "none", CRUST[2], 11)
        lattice += group(path(strips, "none", CRUST[3], 3), at=(-2, -2))
    turns = [math.tau * (i + 0.5) / 22 - math.pi / 2 for i in range(22)]
    crimps = [(x + math.cos(turn) * 98, y + math.sin(turn) * 34) for turn in sorted(turns, key=math.sin)]
    steam = f"M{x - 34} {y - 56}q-12-14 0-28t0-26M{x} {y - 62}q-12-16 0-32t0-30M{x + 34} {y - 56}q-12-14 0-28t0-26"
    return (
        solid(plate, PLATE, depth=0.5)
        + solid(side, CRUST, depth=0.7)
        + path(lid, RED[1], CRUST[0], 5)
        + clipped(cherries + lattice, lid)
        + "".join(solid(oval(a, b, 16, 11), CRUST, 3.4, 0.35) for a, b in crimps)
        + path(steam, "none", "#ffffff", 6, opacity=0.6)
    )


SLIM = Build(sleeve=(45, 37, 33), forearm=(27, 23, 17), hand=0.95)
NEAR, FAR = (243, 512), (400, 512)  # shoulders
UNDER_PLATE = [
    [("palm", curve(palm))]
    for palm in ("172,608 204,598 236,614 228,638 206,648 174,644", "478,608 446,598 414,614 422,638 444,648 476,644")
]
THUMBS = "186,622 204,606 226,605", "464,622 446,606 424,605"


ARMS = {  # the near one, and the far one
    "glad": (
        Arm(SLIM, NEAR, (150, 674), (262, 618), "flat", -20, size=0.9),
        Arm(SLIM, FAR, (488, 672), (392, 612), "flat", 16, True, size=0.9),
    ),
    "thoughtful": (
        Arm(SLIM, NEAR, (168, 686), (250, 516), "point", -14),
        Arm(SLIM, FAR, (476, 682), (330, 716), "flat", 6, size=0.9),
    ),
    "surprised": (
        Arm(SLIM, NEAR, (140, 668), (216, 494), "flat", -14),
        Arm(SLIM, FAR, (506, 668), (434, 494), "flat", 14, True),
    ),
    "proud": (
        Arm(SLIM, NEAR, (128, 662), (180, 626), UNDER_PLATE[0]),
        Arm(SLIM, FAR, (522, 662), (470, 626), UNDER_PLATE[1]),
    ),
}


def bust(face):
    near, far = ARMS[face]
    drawn = torso((near, far)) + group(head(face), at=(322, 308), turn=4, scale=0.95)
    drawn += far.front(SKIN, APRON) + near.front(SKIN, APRON)
    if face == "proud":
        drawn += pie(325, 580) + "".join(flesh(SKIN, [("finger", limb(thumb, (13, 12.5, 9.5)))]) for thumb in THUMBS)
    return drawn
