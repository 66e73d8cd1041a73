"""The ten stone guardians: five soldiers and five beasts, feet at 0, 0 and about 130 high."""

from arms import arm
from ornaments import box, disc, group, path

# Stone by tier: light, middle, dark, trim.
TIERS = (
    ("#a59a85", "#857b68", "#5a5244", "#5a5244"),  # 0 rough
    ("#c3c0b6", "#97948a", "#5f5d56", "#7d7a70"),  # 1 grey stone
    ("#a9cbb0", "#6f9d7c", "#3c5f49", "#d9a441"),  # 2 green jade
    ("#a9c6de", "#6b92b8", "#37557a", "#d9a441"),  # 3 blue stone
    ("#cbb0da", "#9270a8", "#543a66", "#f0c766"),  # 4 violet stone
    ("#f7dd97", "#d9a441", "#8a5a1c", "#b23a26"),  # 5 gilded
)


def plinth(light, middle, dark, trim):
    return (
        box(-38, -10, 76, 11, 2, middle, dark, 1.4)
        + box(-33, -18, 66, 9, 2, light, dark, 1.4)
        + path("M-30 -5 H30", line=trim, thick=2.4)
    )


def soldier(weapon):
    def draw(light, middle, dark, trim):
        coat = path(
            "M-22 -78 Q-34 -50 -28 -18 H28 Q34 -50 22 -78 Q0 -88 -22 -78Z", middle, dark, 1.8
        )
        scales = "".join(
            path(f"M{x} {y} q5 6 10 0", line=dark, thick=1.3)
            for y in (-66, -57, -48)
            for x in (-20, -10, 0, 10)
        )
        skirt = path("M-14 -38 L-18 -18 M0 -38 V-18 M14 -38 L18 -18", line=dark, thick=1.6)
        belt = box(-27, -44, 54, 7, 2, trim, dark, 1)
        arms = path(
            "M-22 -76 Q-38 -62 -32 -42 L-24 -44 Q-26 -60 -18 -70Z M22 -76 Q38 -62 32 -42 L24 -44"
            " Q26 -60 18 -70Z",
            light,
            dark,
            1.6,
        )
        head = disc(0, -94, 14, light, dark, 1.8, ry=16) + path(
            "M-15 -96 Q-16 -116 0 -118 Q16 -116 15 -96 Q0 -104 -15 -96Z", middle, dark, 1.6
        )
        head += disc(0, -121, 5, trim, dark, 1.2) + path(
            "M-8 -93 h5 M3 -93 h5 M-4 -85 q4 3 8 0 M0 -92 v4", line=dark, thick=1.8
        )
        return coat + scales + skirt + belt + arms + head + held(weapon, light, middle, dark, trim)

    return draw


def held(weapon, light, middle, dark, trim):
    if weapon == "shield":
        return (
            path("M-22 -70 Q0 -78 22 -70 V-38 Q18 -18 0 -10 Q-18 -18 -22 -38Z", light, dark, 2)
            + path("M-15 -63 Q0 -69 15 -63 V-38 Q12 -24 0 -18 Q-12 -24 -15 -38Z", "none", trim, 2.6)
            + disc(0, -44, 8, trim, dark, 1.4)
            + path("M-4 -47 h3 M1 -47 h3 M-3 -40 h6", line=dark, thick=1.6)
        )
    if weapon == "crossbow":
        return (
            box(-4, -74, 8, 46, 2, trim, dark, 1.4)
            + path("M-32 -56 Q0 -80 32 -56", line=dark, thick=8)
            + path("M-32 -56 Q0 -80 32 -56", line=light, thick=4.6)
            + path("M-32 -56 L0 -38 L32 -56", line=dark, thick=1.4)
            + path("M0 -84 L5 -74 H-5Z", middle, dark, 1)
        )
    if weapon == "bow":
        return group(
            path("M0 -46 Q26 0 0 46", line=dark, thick=8)
            + path("M0 -46 Q26 0 0 46", line=trim, thick=4.6)
            + path("M0 -46 V46 M-16 0 H26", line=dark, thick=1.6)
            + path("M26 -5 l9 5 l-9 5Z", light, dark, 1),
            22,
            -58,
        )
    return group(arm(weapon), 32, -64, 0.72)


def beast(features, shape=1.0):
    """A seated animal seen from the front; what makes the kind is drawn on its head."""

    def draw(light, middle, dark, trim):
        body = path(
            "M-26 -64 Q-44 -34 -34 -18 H34 Q44 -34 26 -64 Q0 -76 -26 -64Z", middle, dark, 1.8
        )
        body += path("M-13 -60 Q-16 -34 -15 -18 M13 -60 Q16 -34 15 -18", line=dark, thick=1.8)
        body += "".join(
            path(f"M{x - 9} -18 q0 -9 9 -9 q9 0 9 9Z", light, dark, 1.5)
            + path(f"M{x - 3} -18 v-5 M{x + 3} -18 v-5", line=dark, thick=1.2)
            for x in (-17, 17)
        )
        collar = path("M-22 -62 Q0 -50 22 -62", line=trim, thick=5) + disc(
            0, -53, 5, trim, dark, 1.2
        )
        return body + collar + group(features(light, middle, dark, trim), 0, -84, shape)

    return draw


def eyes(dark, y=-3, apart=9, angry=True):
    brow = (
        f"M{-apart - 6} {y - 8} L{-apart + 5} {y - 4} M{apart + 6} {y - 8} L{apart - 5} {y - 4}"
        if angry
        else ""
    )
    return (
        disc(-apart, y, 2.8, dark)
        + disc(apart, y, 2.8, dark)
        + (path(brow, line=dark, thick=2.4) if brow else "")
    )


def wolf(light, middle, dark, trim):
    ears = path("M-22 -14 L-25 -44 L-6 -26Z M22 -14 L25 -44 L6 -26Z", middle, dark, 1.8)
    ears += path("M-19 -20 L-21 -36 L-11 -26Z M19 -20 L21 -36 L11 -26Z", trim)
    head = path(
        "M-24 -12 Q-22 -28 0 -28 Q22 -28 24 -12 L30 4 L20 4 L12 14 Q6 26 0 26 Q-6 26 -12 14 L-20 4 L-30 4Z",
        light,
        dark,
        1.8,
    )
    return (
        ears
        + head
        + eyes(dark, -6)
        + path("M-5 14 H5 L0 20Z", dark)
        + path("M-8 22 L-5 27 L-2 23 M8 22 L5 27 L2 23", "#fff", dark, 0.8)
    )


def tiger(light, middle, dark, trim):
    ears = "".join(
        disc(s * 21, -22, 9, middle, dark, 1.8) + disc(s * 21, -22, 4.5, trim) for s in (-1, 1)
    )
    head = disc(0, -2, 29, light, dark, 1.8, ry=26)
    king = path(
        "M-8 -24 H8 M-7 -18 H7 M-8 -12 H8 M0 -24 V-12",
        line=trim if trim != middle else dark,
        thick=2.8,
    )
    stripes = path("M-28 -4 l11 2 M-27 5 l10 0 M28 -4 l-11 2 M27 5 l-10 0", line=dark, thick=3)
    muzzle = disc(-6, 12, 8, middle, dark, 1.2, ry=6.5) + disc(6, 12, 8, middle, dark, 1.2, ry=6.5)
    teeth = path("M-8 18 l3 7 l3 -6 M8 18 l-3 7 l-3 -6", "#fff", dark, 0.8)
    return (
        ears
        + head
        + king
        + stripes
        + eyes(dark, -1, 11)
        + muzzle
        + teeth
        + path("M-4 5 H4 L0 10Z", dark)
    )


def bear(light, middle, dark, trim):
    ears = "".join(
        disc(s * 20, -24, 10, middle, dark, 1.8) + disc(s * 20, -24, 5, light) for s in (-1, 1)
    )
    head = disc(0, -2, 28, middle, dark, 1.8, ry=27)
    snout = (
        disc(0, 10, 13, light, dark, 1.4, ry=11)
        + disc(0, 4, 5, dark, ry=3.6)
        + path("M0 8 V13 M-6 16 Q0 12 6 16", line=dark, thick=1.8)
    )
    moon = path("M-14 34 Q0 44 14 34", line=trim, thick=5)
    return ears + head + eyes(dark, -5, 11, angry=False) + snout + moon


def elephant(light, middle, dark, trim):
    ears = path(
        "M-16 -22 Q-52 -34 -50 -2 Q-46 22 -18 10Z M16 -22 Q52 -34 50 -2 Q46 22 18 10Z",
        middle,
        dark,
        1.8,
    )
    ears += path("M-22 -16 Q-42 -22 -41 -2 M22 -16 Q42 -22 41 -2", line=trim, thick=2.4)
    head = disc(0, -6, 24, light, dark, 1.8, ry=25)
    trunk = path("M-9 2 Q-10 30 -6 44 Q0 58 14 50 L12 42 Q5 44 7 30 Q9 16 9 2Z", light, dark, 1.8)
    trunk += path("M-7 14 H8 M-7 22 H7 M-7 30 H6 M-5 38 H7", line=dark, thick=1.3)
    tusks = path(
        "M-13 8 Q-20 26 -12 36 Q-13 24 -7 12Z M13 8 Q20 26 16 34 Q15 24 8 12Z", "#fffbe8", dark, 1.2
    )
    crest = path("M-12 -27 Q0 -20 12 -27", line=trim, thick=4) + disc(0, -22, 4, trim, dark, 1)
    return ears + head + tusks + trunk + eyes(dark, -6, 12, angry=False) + crest


def horse(light, middle, dark, trim):
    mane = path(
        "M-8 -40 Q-26 -30 -24 0 Q-22 16 -28 26 Q-10 18 -12 -10Z M8 -40 Q26 -30 24 0 Q22 16 28 26 Q10 18 12 -10Z",
        trim,
        dark,
        1.6,
    )
    ears = path("M-14 -26 L-15 -46 L-3 -32Z M14 -26 L15 -46 L3 -32Z", light, dark, 1.6)
    head = path(
        "M-16 -26 Q0 -38 16 -26 Q18 -6 13 8 Q15 28 0 30 Q-15 28 -13 8 Q-18 -6 -16 -26Z",
        light,
        dark,
        1.8,
    )
    bridle = path(
        "M-14 6 H14 M-15 -14 Q0 -8 15 -14 M0 -10 V6",
        line=trim if trim != middle else dark,
        thick=2.6,
    )
    nose = disc(-6, 20, 2.4, dark, ry=3) + disc(6, 20, 2.4, dark, ry=3)
    lock = path("M-6 -34 Q0 -14 3 -12 Q8 -24 6 -34Z", trim, dark, 1.2)
    return mane + ears + head + bridle + eyes(dark, -10, 11, angry=False) + nose + lock


GUARDIANS = {
    "dao": soldier("saber"),
    "qiang": soldier("spear"),
    "dun": soldier("shield"),
    "nu": soldier("crossbow"),
    "gong": soldier("bow"),
    "ma": beast(horse),
    "lang": beast(wolf),
    "hu": beast(tiger),
    "xiong": beast(bear),
    "xiang": beast(elephant, 0.92),
}


def guardian(kind, tier):
    tones = TIERS[min(max(tier, 0), 5)]
    return plinth(*tones) + GUARDIANS[kind](*tones)
