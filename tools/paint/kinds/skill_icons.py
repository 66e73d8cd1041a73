"""The icons of the souls' skills: each has a sign and a colour of its own. Signs are drawn around
0, 0 and are about 90 across."""

import dragon
import things
from arms import needles, saber, sword
from ornaments import disc, group, inset, path, plate, star
from registry import picture

LIGHT = "#fff6dd"


def sword_rain():
    return "".join(group(sword(), x, y, 0.5, 180) for x, y in ((-26, -8), (0, 4), (26, -8)))


def ice_arrows():
    arrow = path("M0 44 V-24", line=LIGHT, thick=4) + path(
        "M0 -48 l11 26 h-22Z", "steelblue", LIGHT
    )
    arrow += path("M-9 46 l9 -10 l9 10", line=LIGHT, thick=4)
    return "".join(group(arrow, at, at, size, 45) for at, size in ((-19, 0.7), (0, 1), (19, 0.7)))


def meteor():
    tail = path("M-30 0 Q0 -26 42 -42 Q24 -2 0 30Z", "amber", opacity=0.9)
    return tail + disc(-15, 15, 22, "#5b3a25", "#ffd977", 4) + disc(-21, 10, 6, "#2a1710")


def blades():
    return group(saber(), scale=0.62, turn=38) + group(saber(), scale=-0.62, turn=-38, scale_y=0.62)


def dragon_head():
    return group(dragon.head(), 9, 3, 0.95)


def healing_needles():
    return disc(0, 0, 44, "glowjade") + group(needles(), scale=0.66)


def light_pillar():
    beam = path("M-9 38 L-22 -48 H22 L9 38Z", "#ffe08a") + path("M-3 38 L-9 -48 H9 L3 38Z", "#fff")
    return disc(0, 36, 34, "glow", ry=11) + beam + star(-32, 0, 9, LIGHT, "none", 0, 4, 0.3)


def ribbon():
    silk = "M-38 -26 Q40 -48 24 -14 Q14 0 -14 0 Q-44 6 -24 24 Q-4 38 40 24"
    return path(silk, line="#8f2318", thick=15) + path(silk, line="#f3c9c2", thick=10)


def ghost():
    body = path("M-26 -8 Q-26 -40 0 -40 Q28 -40 26 -6 Q26 26 -30 42 Q-8 22 -20 14Z", "#f0e4fa")
    return body + disc(-10, -14, 5, "#3a1a4a", ry=8) + disc(11, -14, 5, "#3a1a4a", ry=8)


def mountain():
    rock = path("M-44 24 L-20 -16 L-10 -4 L6 -40 L44 24 L14 38 L-16 34Z", "rock", things.DARK, 2)
    return rock + path("M6 -40 L19 -17 L8 -22 L0 -12 L-4 -18Z", LIGHT)


def wind():
    gusts = "M-40 -14 H14 q18 0 16 -14 q-4 -12 -16 -4 M-30 4 H30 M-40 22 H4 q16 0 14 12 q-4 8 -12 3"
    return path(gusts, line=LIGHT, thick=7)


def deadly_blow():
    return star(0, 0, 46, "amber", "#7a140c", 2, 8, 0.45) + disc(0, 0, 12, "lacquer")


# By the skill's number, from 1.
SKILLS = (
    (sword_rain, "ink"),
    (ice_arrows, "blue"),
    (meteor, "red"),
    (blades, "lacquer"),
    (dragon_head, "navy"),
    (healing_needles, "green"),
    (light_pillar, "copperpressed"),
    (ribbon, "jadepressed"),
    (ghost, "gradepurple"),
    (mountain, "silk"),
    (things.shield, "copperface"),
    (wind, "roofjade"),
    (deadly_blow, "pressed"),
    (things.drum, "gradegold"),
)


@picture
def skill_icon(b):
    """The icon of the skill whose number ends the name."""
    sign, ground = SKILLS[b.level - 1]
    body = plate(1, 1, b.w - 2, b.h - 2, 10, ground, gloss=False)
    drawn = group(group(sign(), b.w / 2 - 4, b.h / 2 - 4, b.w / 116), shadow=True)
    return body + inset(drawn, 4, 4, b.w - 8, b.h - 8)
