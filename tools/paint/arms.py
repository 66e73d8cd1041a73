"""Weapons, each upright around 0, 0 and about 160 high."""

from ornaments import box, disc, group, path

STEEL, EDGE = "silver", "#4a555b"


def shaft(bottom=80, top=-52, fill="lacquer"):
    return box(-2.4, top, 4.8, bottom - top, 2, fill, "#2a1208", 0.7) + box(-3, bottom - 7, 6, 8, 2, "gold")


def tassel(y=-48):
    return path(f"M-6 {y} Q0 {y + 5} 6 {y} L9 {y + 17} L4 {y + 13} L0 {y + 20} L-4 {y + 13} L-9 {y + 17}Z",
                "red")


def hilt(y=34):
    return (box(-3.4, y, 6.8, 34, 3, "lacquer", "#2a1208", 0.8) + box(-14, y - 5, 28, 6, 3, "gold")
            + disc(0, y + 36, 5, "gold", "#7a4a10", 0.8))


def sword(x=0, turn=0):
    blade = path("M-5.5 30 L-5 -64 L0 -78 L5 -64 L5.5 30Z", STEEL, EDGE, 0.9)
    return group(blade + path("M0 -70 V28", line=EDGE, thick=1, opacity=0.5) + hilt(), x, turn=turn)


def saber():
    return path("M-5 30 Q-9 -30 10 -76 Q17 -30 8 30Z", STEEL, EDGE, 0.9) + path(
        "M1 28 Q-2 -20 10 -62", line=EDGE, thick=1, opacity=0.5) + hilt()


def twins():
    return sword(-10, -18) + sword(10, 18)


def spear():
    return shaft() + path("M-7 -50 L0 -82 L7 -50 L0 -44Z", STEEL, EDGE, 0.9) + tassel()


def serpent():
    """A spear whose blade winds like a snake."""
    d = "M-4 -42 Q-11 -50 -3 -57 Q4 -63 -3 -70 L2 -84 Q10 -74 6 -68 Q0 -61 7 -55 Q11 -48 4 -42Z"
    return shaft(top=-42) + path(d, STEEL, EDGE, 0.9) + tassel(-42)


def glaive():
    """A broad curved blade with a dragon's mouth at its root."""
    blade = "M-4 -30 Q-6 -58 4 -84 Q26 -66 22 -40 L14 -34 L17 -28 L5 -26Z"
    return (shaft(top=-30) + path(blade, STEEL, EDGE, 1) + path("M2 -34 Q4 -58 10 -74", line="jade", thick=3)
            + disc(0, -28, 6, "gold", "#7a4a10", 0.9) + tassel(-24))


def halberd():
    moon = path("M5 -58 Q26 -64 26 -44 Q26 -26 5 -34 Q16 -40 16 -46 Q16 -52 5 -58Z", STEEL, EDGE, 0.9)
    return shaft(top=-50) + path("M-6 -50 L0 -84 L6 -50Z", STEEL, EDGE, 0.9) + moon + tassel(-34)


def axe():
    blade = "M0 -66 Q24 -74 34 -56 Q38 -42 32 -28 Q20 -36 0 -34Z"
    return shaft(top=-76) + path(blade, STEEL, EDGE, 1) + path(
        "M31 -60 Q37 -44 30 -32", line="#fff", thick=2, opacity=0.7) + box(-6, -68, 10, 36, 3, "gold")


def hammers():
    body = ""
    for side in (-1, 1):
        head = disc(0, -44, 20, "gold", "#7a4a10", 1.2) + path(
            "M-18 -50 Q0 -40 18 -50 M-18 -36 Q0 -28 18 -36 M0 -64 V-24", line="#7a4a10", thick=1.6)
        body += group(shaft(60, -26, "wood") + head, side * 12, 0, turn=side * 20)
    return body


def bow():
    return (path("M14 -74 Q-40 -30 -8 0 Q-40 30 14 74", line="#3a1a0c", thick=7)
            + path("M14 -74 Q-40 -30 -8 0 Q-40 30 14 74", line="lacquer", thick=4.6)
            + path("M14 -74 L14 74", line="#f0e0bd", thick=1.3) + box(-12, -9, 9, 18, 3, "gold")
            + path("M-34 0 H34", line="wood", thick=2.6) + path("M-34 -5 L-46 0 L-34 5Z", STEEL, EDGE, 0.8)
            + path("M28 0 l8 -6 M34 0 l8 -6 M28 0 l8 6 M34 0 l8 6", line="red", thick=2))


def fan():
    """A strategist's feather fan."""
    feathers = "".join(group(path("M0 0 Q-11 -32 0 -62 Q11 -32 0 0Z", "#f7f4ea", "#8d8a82", 0.9)
                             + path("M0 -4 V-54", line="#8d8a82", thick=0.8), 0, 12, turn=t)
                       for t in (-62, 62, -42, 42, -21, 21, 0))
    return feathers + disc(0, 10, 9, "jade", "gold", 1.6) + box(-3.4, 14, 6.8, 42, 3, "wood", "#2a1208", 0.8) + path(
        "M0 58 v16 M-3 74 h6", line="red", thick=2.4)


def staff():
    return shaft(80, -60, "wood") + disc(0, -68, 11, "jade", "gold", 2.4) + path(
        "M-11 -60 Q-22 -70 -12 -82 M11 -60 Q22 -70 12 -82", line="gold", thick=3)


def rods():
    """A pair of square iron rods."""
    one = path("M-4.5 28 L-3.4 -72 H3.4 L4.5 28Z", STEEL, EDGE, 0.9) + "".join(
        box(-5.2, y, 10.4, 3.2, 1, "gold") for y in range(-62, 28, 15)) + hilt(30)
    return group(one, -11, turn=-14) + group(one, 11, turn=14)


def scroll():
    return (box(-24, -46, 48, 92, 2, "parchment", "#8a6a3a", 1.2) + "".join(
        path(f"M{x} -34 v{64 - abs(x)}", line="#3a2416", thick=2.4, more=' stroke-dasharray="6 4"')
        for x in (-14, -5, 4, 13)) + box(-30, -56, 60, 11, 5, "wood", "gold", 1) + box(
            -30, 45, 60, 11, 5, "wood", "gold", 1))


def whip():
    return hilt(24) + path("M0 20 Q-34 -6 -6 -24 Q26 -40 0 -58 Q-14 -68 2 -80", line="#3a1a0c", thick=6) + path(
        "M0 20 Q-34 -6 -6 -24 Q26 -40 0 -58 Q-14 -68 2 -80", line="copper", thick=3.4,
        more=' stroke-dasharray="7 3"')


ARMS = {f.__name__: f for f in (serpent, glaive, halberd, twins, sword, saber, spear, axe, hammers, bow,
                                fan, staff, rods, scroll, whip)}


def arm(name):
    if name not in ARMS:
        raise ValueError(f'no weapon "{name}"; there are {", ".join(ARMS)}')
    return ARMS[name]()
