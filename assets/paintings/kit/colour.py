"""Colours are texts like "#f2453f". A material is a row of them from dark to light."""

SUN, SHADE = "#fff1bd", "#2a1650"  # what light and shade draw a colour towards; never black


def mix(a, b, share):
    """From a (0) to b (1)."""
    channels = [(int(a[i:i + 2], 16), int(b[i:i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join("%02x" % max(0, min(255, round(p + (q - p) * share))) for p, q in channels)


def lit(colour, share):
    """Towards the sun, or with a negative share into the shade."""
    return mix(colour, SUN, share) if share > 0 else mix(colour, SHADE, -share)


def tone(material, light):
    """The colour of a material in a light from 0 to 1."""
    place = max(0, min(0.9999, light)) * (len(material) - 1)
    return mix(material[int(place)], material[int(place) + 1], place % 1)


def tinted(material, colour, share):
    return tuple(mix(each, colour, share) for each in material)


GREEN = ("#12493c", "#1f6b40", "#39953f", "#74c447", "#c0ea62")
WOOD = ("#6d3a2c", "#b9763f", "#f0bd7c")
DARK_WOOD = ("#43232b", "#7c4636", "#bd7d54")
STONE = ("#8b84a4", "#cfc8d0", "#fffaf0")
WHITE = ("#a39fc6", "#ebe8f2", "#ffffff")
CREAM = ("#c89f8a", "#f5dfbc", "#fffaea")
IRON = ("#1e2038", "#414669", "#8a93b8")
RED = ("#9c1f3c", "#ee4b45", "#ffa58c")
ORANGE = ("#b8480f", "#fb8a2e", "#ffd098")
YELLOW = ("#cf7a14", "#ffc638", "#fff0a0")
TEAL = ("#0b6372", "#1fb0ab", "#9af0e2")
BLUE = ("#1b469f", "#3a8ee6", "#a8e0ff")
PURPLE = ("#4a2a92", "#8f5ce0", "#d9b8ff")
PINK = ("#a82a74", "#f06aac", "#ffd0e4")
TERRACOTTA = ("#8f3c34", "#d9744f", "#ffbd8c")
OAK = ("#8f4f2c", "#dd9d57", "#ffd89c")
BRASS = ("#8a4a10", "#f2b23a", "#fff0a8")
COPPER = ("#8c3a22", "#e88350", "#ffd2a0")
WICKER = ("#7a4420", "#cf9250", "#f4cc8c")
