"""Weapons, each upright around 0, 0 and about 160 high."""

from ornaments import box, disc, group, path, text

STEEL, EDGE = "silver", "#4a555b"


def shaft(bottom=80, top=-52, fill="lacquer"):
    return box(-2.4, top, 4.8, bottom - top, 2, fill, "#2a1208", 0.7) + box(
        -3, bottom - 7, 6, 8, 2, "gold"
    )


def tassel(y=-48):
    return path(
        f"M-6 {y} Q0 {y + 5} 6 {y} L9 {y + 17} L4 {y + 13} L0 {y + 20} L-4 {y + 13} L-9 {y + 17}Z",
        "red",
    )


def hilt(y=34):
    return (
        box(-3.4, y, 6.8, 34, 3, "lacquer", "#2a1208", 0.8)
        + box(-14, y - 5, 28, 6, 3, "gold")
        + disc(0, y + 36, 5, "gold", "#7a4a10", 0.8)
    )


def sword(x=0, turn=0):
    blade = path("M-5.5 30 L-5 -64 L0 -78 L5 -64 L5.5 30Z", STEEL, EDGE, 0.9)
    return group(blade + path("M0 -70 V28", line=EDGE, thick=1, opacity=0.5) + hilt(), x, turn=turn)


def saber():
    return (
        path("M-5 30 Q-9 -30 10 -76 Q17 -30 8 30Z", STEEL, EDGE, 0.9)
        + path("M1 28 Q-2 -20 10 -62", line=EDGE, thick=1, opacity=0.5)
        + hilt()
    )


def twins():
    return sword(-4, -7) + sword(12, 16)


def spear():
    return shaft() + path("M-7 -50 L0 -82 L7 -50 L0 -44Z", STEEL, EDGE, 0.9) + tassel()


def serpent():
    """A spear whose blade winds like a snake."""
    d = "M-4 -42 Q-11 -50 -3 -57 Q4 -63 -3 -70 L2 -84 Q10 -74 6 -68 Q0 -61 7 -55 Q11 -48 4 -42Z"
    return shaft(top=-42) + path(d, STEEL, EDGE, 0.9) + tassel(-42)


def glaive():
    """A broad curved blade with a dragon's mouth at its root."""
    blade = "M-4 -30 Q-6 -58 4 -84 Q26 -66 22 -40 L14 -34 L17 -28 L5 -26Z"
    return (
        shaft(top=-30)
        + path(blade, STEEL, EDGE, 1)
        + path("M2 -34 Q4 -58 10 -74", line="jade", thick=3)
        + disc(0, -28, 6, "gold", "#7a4a10", 0.9)
        + tassel(-24)
    )


def halberd():
    moon = path(
        "M5 -58 Q26 -64 26 -44 Q26 -26 5 -34 Q16 -40 16 -46 Q16 -52 5 -58Z", STEEL, EDGE, 0.9
    )
    return shaft(top=-50) + path("M-6 -50 L0 -84 L6 -50Z", STEEL, EDGE, 0.9) + moon + tassel(-34)


def axe():
    blade = "M0 -66 Q24 -74 34 -56 Q38 -42 32 -28 Q20 -36 0 -34Z"
    return (
        shaft(top=-76)
        + path(blade, STEEL, EDGE, 1)
        + path("M31 -60 Q37 -44 30 -32", line="#fff", thick=2, opacity=0.7)
        + box(-6, -68, 10, 36, 3, "gold")
    )


def hammers():
    body = ""
    for side in (-1, 1):
        head = disc(0, -44, 20, "gold", "#7a4a10", 1.2) + path(
            "M-18 -50 Q0 -40 18 -50 M-18 -36 Q0 -28 18 -36 M0 -64 V-24", line="#7a4a10", thick=1.6
        )
        body += group(shaft(60, -26, "wood") + head, side * 12, 0, turn=side * 20)
    return body


def bow():
    return (
        path("M14 -74 Q-40 -30 -8 0 Q-40 30 14 74", line="#3a1a0c", thick=7)
        + path("M14 -74 Q-40 -30 -8 0 Q-40 30 14 74", line="lacquer", thick=4.6)
        + path("M14 -74 L14 74", line="#f0e0bd", thick=1.3)
        + box(-12, -9, 9, 18, 3, "gold")
        + path("M-34 0 H34", line="wood", thick=2.6)
        + path("M-34 -5 L-46 0 L-34 5Z", STEEL, EDGE, 0.8)
        + path("M28 0 l8 -6 M34 0 l8 -6 M28 0 l8 6 M34 0 l8 6", line="red", thick=2)
    )


def fan():
    """A strategist's feather fan."""
    feathers = "".join(
        group(
            path("M0 0 Q-11 -32 0 -62 Q11 -32 0 0Z", "#f7f4ea", "#8d8a82", 0.9)
            + path("M0 -4 V-54", line="#8d8a82", thick=0.8),
            0,
            12,
            turn=t,
        )
        for t in (-62, 62, -42, 42, -21, 21, 0)
    )
    return (
        feathers
        + disc(0, 10, 9, "jade", "gold", 1.6)
        + box(-3.4, 14, 6.8, 42, 3, "wood", "#2a1208", 0.8)
        + path("M0 58 v16 M-3 74 h6", line="red", thick=2.4)
    )


def staff():
    return (
        shaft(80, -60, "wood")
        + disc(0, -68, 11, "jade", "gold", 2.4)
        + path("M-11 -60 Q-22 -70 -12 -82 M11 -60 Q22 -70 12 -82", line="gold", thick=3)
    )


def rods():
    """A pair of square iron rods."""
    one = (
        path("M-4.5 28 L-3.4 -72 H3.4 L4.5 28Z", STEEL, EDGE, 0.9)
        + "".join(box(-5.2, y, 10.4, 3.2, 1, "gold") for y in range(-62, 28, 15))
        + hilt(30)
    )
    return group(one, -11, turn=-14) + group(one, 11, turn=14)


def scroll():
    return (
        box(-24, -46, 48, 92, 2, "parchment", "#8a6a3a", 1.2)
        + "".join(
            path(
                f"M{x} -34 v{64 - abs(x)}",
                line="#3a2416",
                thick=2.4,
                more=' stroke-dasharray="6 4"',
            )
            for x in (-14, -5, 4, 13)
        )
        + box(-30, -56, 60, 11, 5, "wood", "gold", 1)
        + box(-30, 45, 60, 11, 5, "wood", "gold", 1)
    )


def whip():
    return (
        hilt(24)
        + path("M0 20 Q-34 -6 -6 -24 Q26 -40 0 -58 Q-14 -68 2 -80", line="#3a1a0c", thick=6)
        + path(
            "M0 20 Q-34 -6 -6 -24 Q26 -40 0 -58 Q-14 -68 2 -80",
            line="copper",
            thick=3.4,
            more=' stroke-dasharray="7 3"',
        )
    )


def crossbow():
    return (
        box(-5, -34, 10, 100, 3, "wood", "#2a1208", 1)
        + path("M-46 -14 Q0 -52 46 -14", line="#3a1a0c", thick=9)
        + path("M-46 -14 Q0 -52 46 -14", line="lacquer", thick=6)
        + path("M-46 -14 L0 14 L46 -14", line="#f0e0bd", thick=1.4)
        + path("M-5 -58 L0 -74 L5 -58 V10 H-5Z", STEEL, EDGE, 0.8)
        + box(-9, 24, 18, 14, 3, "gold")
    )


def lute():
    """A long zither with seven strings."""
    body = path(
        "M-17 -74 Q0 -82 17 -74 L20 20 Q14 26 20 32 L19 70 Q0 78 -19 70 L-20 32 Q-14 26 -20 20Z",
        "wood",
        "#2a1208",
        1.6,
    )
    strings = "".join(
        path(f"M{x * 0.8} -66 L{x} 62", line="#f7ebcd", thick=0.9)
        for x in (-12, -8, -4, 0, 4, 8, 12)
    )
    studs = "".join(disc(15, y, 1.8, "gold") for y in range(-56, 50, 12))
    return (
        body
        + strings
        + studs
        + box(-16, -62, 32, 4, 1, "gold")
        + path("M-5 74 v12 M5 74 v12", line="red", thick=2.4)
    )


def brush():
    return (
        box(-4, -56, 8, 96, 3, "roofjade", "#1f2a2e", 0.9)
        + box(-5.5, 34, 11, 8, 2, "gold")
        + path("M-7 42 Q-10 60 0 82 Q10 60 7 42Z", "#f7ebcd", "#3a2416", 1)
        + path("M-6 58 Q-4 70 0 82 Q4 70 6 58 Q0 64 -6 58Z", "#1f1715")
        + path("M0 -56 q-9 -9 0 -16 q9 7 0 16", line="red", thick=2.2)
    )


def token():
    """A commander's token with a tassel."""
    return (
        path("M-24 -48 L-12 -64 H12 L24 -48 V34 Q0 50 -24 34Z", "gold", "#6d4212", 2)
        + path("M-17 -44 L-8 -55 H8 L17 -44 V29 Q0 40 -17 29Z", "lacquer", "#5e130c", 1.2)
        + text("令", 0, -10, 32)
        + path("M0 44 v12 M-6 58 h12 M-5 60 v18 M0 60 v22 M5 60 v18", line="red", thick=2.4)
    )


def ring():
    return (
        disc(0, -4, 38, "jade", "#1f3a30", 2)
        + disc(0, -4, 17, "#f0e0bd", "#1f3a30", 2)
        + disc(0, -4, 28, "none", "#d6efdf", 2, 0.6)
        + path("M0 34 v14 M-6 50 h12 M-5 52 v20 M0 52 v24 M5 52 v20", line="red", thick=2.4)
    )


def needles():
    one = path("M-2.4 -60 Q0 -66 2.4 -60 L0.6 46 L0 56 L-0.6 46Z", STEEL, EDGE, 0.9) + disc(
        0, -64, 7, "red", "gold", 1.6
    )
    return "".join(group(one, x, abs(x) * 0.5, turn=x * 1.3) for x in (-18, 0, 18))


def shield():
    return (
        disc(0, 0, 48, "gold", "#6d4212", 2)
        + disc(0, 0, 41, "lacquer", "#5e130c", 1.6)
        + "".join(group(path("M0 -36 L7 -18 H-7Z", "gold"), turn=t) for t in range(0, 360, 45))
        + disc(0, 0, 14, STEEL, EDGE, 1.4)
    )


ARMS = {
    f.__name__: f
    for f in (
        serpent,
        glaive,
        halberd,
        twins,
        sword,
        saber,
        spear,
        axe,
        hammers,
        bow,
        crossbow,
        fan,
        staff,
        rods,
        scroll,
        whip,
        lute,
        brush,
        token,
        ring,
        needles,
        shield,
    )
}


LONG_ARMS = (
    "serpent",
    "glaive",
    "halberd",
    "twins",
    "sword",
    "saber",
    "spear",
    "axe",
    "hammers",
    "bow",
    "staff",
    "rods",
)
# A hand holds these by the hilt, all others near their middle.
HILTED_ARMS = ("sword", "saber", "twins", "rods")

# What the same weapon may be made of in another hand.
SHAFTS = ("lacquer", "lacquer", "wood", "jade", "ink", "copper")
BLADES = {
    "white": ("silver",),
    "green": ("silver",),
    "blue": ("silver", "steelblue"),
    "purple": ("silver", "steelblue", "steelviolet"),
    "gold": ("silver", "steelgold", "steelblue"),
}


def arm(name, shaft_fill="lacquer", blade=STEEL):
    """The drawing of a weapon, perhaps with another shaft and blade."""
    if name not in ARMS:
        raise ValueError(f'no weapon "{name}"; there are {", ".join(ARMS)}')
    drawing = ARMS[name]()
    return drawing.replace("url(#lacquer)", f"url(#{shaft_fill})").replace(
        f"url(#{STEEL})", f"url(#{blade})"
    )


def own_arm(b):
    """The weapon of a brush's item, of the same make on each of its owner's pictures."""
    return arm(b.option("arm", "sword"), b.lot("shaft", SHAFTS), b.lot("blade", BLADES[b.grade]))
