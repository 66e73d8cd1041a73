"""Small things of the game's world, each around 0, 0 and about 90 across."""

from arms import arm
from ornaments import box, disc, group, path, star, text

DARK = "#2a1208"


def coin():
    return (
        disc(0, 0, 40, "copper", DARK, 2)
        + disc(0, 0, 33, "none", "#5b3214", 2.4)
        + box(-11, -11, 22, 22, 1, "#2a1710", "#f0b476", 2.4)
        + "".join(
            text(sign, x, y, 17, "#4b2510")
            for sign, x, y in (("开", 0, -22), ("元", 0, 22), ("通", 22, 0), ("宝", -22, 0))
        )
    )


def coins():
    return "".join(group(coin(), x, y, 0.62) for x, y in ((-18, 14), (20, 16), (2, -14)))


def ingot():
    """A boat of gold."""
    boat = path(
        "M-42 -10 Q-30 2 0 2 Q30 2 42 -10 Q40 26 18 30 H-18 Q-40 26 -42 -10Z", "gold", "#6d4212", 2
    )
    hill = path("M-24 0 Q-18 -26 0 -26 Q18 -26 24 0 Q0 8 -24 0Z", "amber", "#6d4212", 2)
    return (
        hill
        + boat
        + path("M-33 4 Q-26 20 -12 24", line="#fff", thick=3.4, opacity=0.6)
        + star(30, -26, 9, "#fff6d0", "#d9a441", 1, 4, 0.3)
    )


def wood():
    rows = ((-24, 18), (0, 18), (24, 18), (-12, -3), (12, -3), (0, -24))
    return "".join(
        disc(x, y, 13, "#d6a868", "#4b2d1a", 2.4)
        + disc(x, y, 8, "none", "#8a5f38", 1.5)
        + disc(x, y, 3.4, "none", "#8a5f38", 1.5)
        for x, y in rows
    )


def ore():
    return (
        path("M-38 26 L-42 4 L-22 -16 L-4 -8 L4 26Z", "#6c7f95", DARK, 2)
        + path("M-12 28 L-16 -10 L6 -36 L30 -18 L38 14 L26 28Z", "blue", DARK, 2)
        + path(
            "M6 -36 L4 -4 L-12 28 M4 -4 L38 14 M30 -18 L4 -4 M-42 4 L-22 8 L-22 -16",
            line="#dff0fb",
            thick=1.8,
            opacity=0.75,
        )
        + star(20, -28, 8, "#fff", "none", 0, 4, 0.28)
    )


def incense():
    sticks = "".join(
        path(f"M{x} 4 L{x * 1.5} -34", line="#8f2318", thick=3.4) + disc(x * 1.5, -35, 3, "amber")
        for x in (-8, 0, 8)
    )
    smoke = path(
        "M-12 -40 q-9 -8 0 -14 M12 -40 q9 -8 0 -14", line="#fff6dd", thick=2.4, opacity=0.7
    )
    return (
        smoke
        + sticks
        + path("M-30 2 H30 Q28 30 14 32 H-14 Q-28 30 -30 2Z", "copper", DARK, 2)
        + path("M-34 2 H34", line="gold", thick=5)
        + path("M-16 32 l-4 8 M16 32 l4 8", line=DARK, thick=5)
    )


def pack(colour="lacquer", sign=""):
    """A closed packet of cards. One of a grade bears the sign that it has in the shop."""
    sign = sign or {"gradewhite": "兵", "gradeblue": "帅"}.get(colour, "将")
    body = box(-28, -40, 56, 80, 4, colour, "gold", 3) + path(
        "M-28 -28 H28 M-28 28 H28", line="gold", thick=1.8
    )
    return group(
        body
        + disc(0, 0, 19, "gold")
        + disc(0, 0, 15.5, "parchment")
        + text(sign, 0, 0, 21, "#8f2318"),
        turn=-6,
    )


def packs():
    return group(pack("jade", "兵"), -13, 2, 0.8, -10) + group(pack("lacquer", "将"), 13, 2, 0.84, 14)


def chest():
    return (
        box(-36, -8, 72, 40, 4, "wood", DARK, 2)
        + path("M-36 -8 Q-36 -34 0 -34 Q36 -34 36 -8Z", "wood", DARK, 2)
        + path("M-36 -8 H36 M-22 -31 V32 M22 -31 V32", line="gold", thick=4.5)
        + box(-9, -14, 18, 18, 3, "gold", DARK, 1.4)
        + disc(0, -5, 3, DARK)
    )


def gift():
    return (
        box(-32, -10, 64, 42, 3, "lacquer", DARK, 2)
        + box(-37, -20, 74, 14, 3, "red", DARK, 2)
        + box(-6, -20, 12, 52, 0, "gold")
        + path(
            "M0 -20 Q-30 -46 -26 -24 Q-20 -16 0 -20 Q30 -46 26 -24 Q20 -16 0 -20Z",
            "amber",
            "#6d4212",
            2,
        )
    )


def scroll():
    return group(arm("scroll"), scale=0.72, turn=12)


def fight():
    return group(arm("sword"), scale=0.62, turn=42) + group(arm("saber"), scale=0.62, turn=-42)


def trophy():
    return (
        path("M-22 -34 H22 Q22 6 0 8 Q-22 6 -22 -34Z", "gold", "#6d4212", 2)
        + path(
            "M-22 -26 Q-42 -26 -34 -8 Q-28 0 -16 -2 M22 -26 Q42 -26 34 -8 Q28 0 16 -2",
            line="gold",
            thick=5,
        )
        + box(-5, 8, 10, 14, 1, "gold")
        + box(-20, 20, 40, 12, 3, "wood", DARK, 1.6)
        + text("魁", 0, -14, 22, "#7a2a14")
    )


def wine():
    steam = path("M-6 -42 q-7 -7 0 -13 M8 -42 q7 -7 0 -13", line="#fff6dd", thick=2.2, opacity=0.7)
    jar = path(
        "M-12 -34 H12 V-24 Q34 -14 32 10 Q30 32 0 32 Q-30 32 -32 10 Q-34 -14 -12 -24Z",
        "copper",
        DARK,
        2,
    )
    return (
        steam
        + jar
        + box(-15, -39, 30, 8, 3, "red", DARK, 1.4)
        + group(box(-14, -14, 28, 28, 1, "parchment", "#8a6a3a", 1), 0, 5, turn=45)
        + text("酒", 0, 5, 22, "#8f2318")
    )


def drum():
    """The fruit machine's wheel of luck."""
    body = disc(0, 0, 38, "gold", "#6d4212", 2)
    for i in range(8):
        body += group(
            path(
                "M0 0 L-13 -31 A34 34 0 0 1 13 -31Z",
                ("lacquer", "parchment")[i % 2],
                "#6d4212",
                0.8,
            ),
            turn=i * 45,
        )
    return (
        body + disc(0, 0, 10, "gold", "#6d4212", 1.6) + path("M0 -46 L7 -32 H-7Z", "red", DARK, 1.2)
    )


def hero():
    """A shrine tablet."""
    return (
        path("M-24 -30 Q0 -50 24 -30 L20 26 H-20Z", "lacquer", "gold", 2.6)
        + box(-30, 26, 60, 9, 3, "wood", DARK, 1.6)
        + text("忠", 0, -16, 21)
        + text("义", 0, 9, 21)
    )


def speech(sign):
    return path(
        "M-38 -26 Q-38 -36 -28 -36 H28 Q38 -36 38 -26 V8 Q38 18 28 18 H-6 L-20 34 L-18 18 H-28 Q-38 18 -38 8Z",
        "parchment",
        DARK,
        2,
    ) + text(sign, 0, -9, 28, "#8f2318")


def words():
    return speech("舌战")


def chat():
    return speech("聊天")


def gate():
    return (
        box(-38, -6, 76, 38, 1, "rock", DARK, 2)
        + path("M-13 32 V10 A13 13 0 0 1 13 10 V32Z", "#2a1710", "gold", 2)
        + path("M-44 -6 Q-30 -14 -22 -28 H22 Q30 -14 44 -6 Q0 -14 -44 -6Z", "roofred", DARK, 2)
        + path("M-22 -30 H22", line="gold", thick=5)
    )


def notice():
    return (
        box(-4, 20, 8, 20, 0, "wood")
        + box(-36, -32, 72, 54, 3, "wood", DARK, 2)
        + box(-29, -26, 58, 42, 1, "parchment")
        + "".join(
            path(f"M-21 {y} h{w}", line="#3a2416", thick=3)
            for y, w in ((-17, 42), (-7, 36), (3, 42))
        )
    )


def calendar():
    return (
        box(-32, -28, 64, 60, 5, "parchment", DARK, 2)
        + path("M-32 -12 V-23 Q-32 -28 -27 -28 H27 Q32 -28 32 -23 V-12Z", "lacquer", DARK, 2)
        + path("M-16 -36 V-20 M16 -36 V-20", line="gold", thick=5)
        + text("签", 0, 11, 32, "#8f2318")
    )


def ticket():
    return group(
        path(
            "M-40 -20 H40 V-7 A7 7 0 0 0 40 7 V20 H-40 V7 A7 7 0 0 0 -40 -7Z",
            "lacquer",
            "gold",
            2.4,
        )
        + text("领奖码", 0, 0, 21),
        turn=-10,
    )


def gear():
    teeth = "".join(group(box(-6, -40, 12, 16, 2, "gold"), turn=t) for t in range(0, 360, 45))
    return teeth + disc(0, 0, 30, "gold", "#6d4212", 1.6) + disc(0, 0, 13, "#2a1710", "#6d4212", 2)


def land():
    return (
        path("M-38 -24 L-13 -32 L13 -24 L38 -32 V22 L13 30 L-13 22 L-38 30Z", "parchment", DARK, 2)
        + path("M-13 -32 V22 M13 -24 V30", line="#8a6a3a", thick=1.8)
        + path(
            "M-26 14 Q-10 -8 2 2 T26 -14", line="#8f2318", thick=3.4, more=' stroke-dasharray="6 5"'
        )
        + path("M20 -24 l12 12 M32 -24 l-12 12", line="red", thick=4)
    )


def anvil():
    return (
        path(
            "M-40 -8 H34 Q28 6 10 8 V20 H22 V32 H-22 V20 H-10 V8 Q-32 6 -40 -8Z", "silver", DARK, 2
        )
        + group(
            box(-3, -12, 6, 40, 2, "wood", DARK, 1) + box(-15, -26, 30, 16, 3, "copper", DARK, 1.6),
            10,
            -20,
            turn=40,
        )
        + star(-16, -20, 9, "amber", "none", 0, 8, 0.4)
    )


def book():
    return path(
        "M0 -24 Q-18 -34 -40 -28 V24 Q-18 18 0 28 Q18 18 40 24 V-28 Q18 -34 0 -24Z",
        "parchment",
        DARK,
        2,
    ) + path(
        "M0 -24 V28 M-32 -17 Q-18 -20 -8 -14 M-32 -5 Q-18 -8 -8 -2 M-32 7 Q-18 4 -8 10 M32 -17 Q18 -20 8 -14"
        " M32 -5 Q18 -8 8 -2 M32 7 Q18 4 8 10",
        line="#8a6a3a",
        thick=2,
    )


def helmet():
    return (
        path("M-30 8 Q-32 -34 0 -40 Q32 -34 30 8 Q0 -6 -30 8Z", "silver", DARK, 2)
        + path(
            "M-30 8 Q-34 30 -20 32 Q-16 18 -18 4Z M30 8 Q34 30 20 32 Q16 18 18 4Z",
            "silver",
            DARK,
            2,
        )
        + path("M-32 4 Q0 -12 32 4", line="gold", thick=6)
        + path("M0 -38 Q-2 -52 16 -50 Q10 -44 4 -36Z", "red", DARK, 1)
    )


def hand():
    """A pointing hand."""
    return group(
        path(
            "M-9 -40 Q-9 -48 -2 -48 Q5 -48 5 -40 V-10 Q26 -12 28 4 Q30 34 10 40 H-10 Q-24 30 -30 8 Q-32 -2 -22 0"
            " L-9 10Z",
            "#f7e4cc",
            DARK,
            2.6,
        )
        + path("M5 -8 V8 M13 -7 V8 M21 -4 V8", line="#b98656", thick=2)
        + box(-14, 38, 28, 10, 3, "lacquer", "gold", 2),
        turn=-16,
    )


def heart():
    return path(
        "M0 34 Q-44 4 -38 -18 Q-26 -40 0 -18 Q26 -40 38 -18 Q44 4 0 34Z", "red", DARK, 2
    ) + path("M-27 -16 Q-22 -26 -12 -22", line="#fff", thick=4, opacity=0.6)


def shield():
    return path("M-30 -30 Q0 -42 30 -30 V4 Q24 28 0 38 Q-24 28 -30 4Z", "blue", DARK, 2) + path(
        "M-20 -21 Q0 -30 20 -21 V3 Q16 19 0 26 Q-16 19 -20 3Z", "none", "gold", 3
    )


def hourglass():
    return (
        path(
            "M-22 -32 H22 Q22 -10 4 0 Q22 10 22 32 H-22 Q-22 10 -4 0 Q-22 -10 -22 -32Z",
            "#dff0fb",
            DARK,
            2,
            0.9,
        )
        + path(
            "M-14 -18 H14 Q10 -6 0 0 Q-10 -6 -14 -18Z M-18 32 Q-12 16 0 14 Q12 16 18 32Z", "amber"
        )
        + box(-28, -40, 56, 9, 3, "wood", DARK, 1.6)
        + box(-28, 31, 56, 9, 3, "wood", DARK, 1.6)
    )


def silent_horn():
    """A crier's horn."""
    bell = path("M-34 -9 H-18 L12 -30 V30 L-18 9 H-34Z", "gold", "#6d4212", 2)
    return group(bell + box(-38, -12, 9, 24, 3, "lacquer", "gold", 1.6), turn=-12)


def horn():
    waves = path("M20 -13 Q28 -2 22 10 M29 -22 Q43 -3 33 17", line="#fff0c8", thick=5)
    return silent_horn() + waves


def mute():
    return silent_horn() + path("M20 -14 L38 6 M39 -15 L19 7", line="#fff0c8", thick=5.5)


THINGS = {
    f.__name__: f
    for f in (
        coin,
        coins,
        ingot,
        wood,
        ore,
        incense,
        pack,
        packs,
        chest,
        gift,
        scroll,
        fight,
        trophy,
        wine,
        drum,
        hero,
        words,
        gate,
        notice,
        calendar,
        ticket,
        gear,
        land,
        chat,
        anvil,
        book,
        helmet,
        hand,
        heart,
        shield,
        hourglass,
        horn,
        mute,
    )
}


def thing(name):
    if name not in THINGS:
        raise ValueError(f'no thing "{name}"; there are {", ".join(THINGS)}')
    return THINGS[name]()
