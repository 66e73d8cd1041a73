"""The new player's guide: the three heroes to choose from, the arrow and the pointing hand."""

from math import cos, pi, sin

from arms import own_arm
from ornaments import (
    box,
    corners,
    disc,
    fitted,
    group,
    inset,
    mountains,
    path,
    plate,
    seal,
    spaced,
    text,
)
from registry import picture

from .people import person

# A kingdom's sign, its lacquer, and the sky and the hills behind its hero.
KINGDOMS = {
    "wei": ("魏", "navy", "night", "#16222e"),
    "shu": ("蜀", "jade", "sky", "#3f6f5a"),
    "wu": ("吴", "lacquer", "dusk", "#6a2a20"),
}
RIM = "#3a0c06"


def rays(x, y, reach, count=14):
    def at(turn):
        return f"{x + cos(2 * pi * turn) * reach:.1f} {y + sin(2 * pi * turn) * reach:.1f}"

    wedges = (f"M{x} {y} L{at(i / count)} L{at((i + 0.45) / count)}Z" for i in range(count))
    return path(" ".join(wedges), "#fff6d0", opacity=0.16)


@picture
def hero_card(b):
    """A hero to be chosen, in a kingdom's colours, with the name and a motto=."""
    sign, lacquer, sky, hills = KINGDOMS[b.option("land")]
    body = group(plate(3, 2, b.w - 6, b.h - 8, 14, lacquer, thick=4, gloss=False), shadow=True)
    x, y, w, h = 16, 15, b.w - 32, b.h - 96
    view = box(0, 0, w, h, 0, sky) + rays(w * 0.47, h * 0.28, h)
    view += disc(w * 0.47, h * 0.28, w * 0.42, "glow", opacity=0.8)
    for base, strong in ((0.58, 0.35), (0.76, 0.6)):
        view += mountains(b.dice, w, h, h * base, h * 0.1, hills, strong)
    view += group(person(b).standing(own_arm(b), b.option("arm")), w * 0.47, h * 0.3, w / 168)
    body += inset(view, x, y, w, h)
    body += box(x, y, w, h, 3, "none", "gold", 2.5) + corners(x + 6, y + 6, w - 12, h - 12, 0.5)
    body += seal(x + 22, y + 22, 25, lacquer) + text(sign, x + 22, y + 22, 28, outline=RIM)
    body += group(plate(b.w / 2 - 84, y + h - 24, 168, 52, 10, "ink"), shadow=True)
    body += fitted(spaced(b.caption), b.w / 2, y + h + 1, 140, 36, outline=RIM)
    motto = b.option("motto")
    return body + fitted(motto, b.w / 2, b.h - 33, w - 16, 21, fill="#fff6dd", outline=RIM)


def outlined(d, fill):
    """Light inside dark inside light, so that a shape stands out from any ground."""
    return path(d, "#fffbe8", "#fffbe8", 9) + path(d, fill, RIM, 3.5)


@picture
def guide_arrow(b):
    """The arrow that shows where to tap; way=right or left."""
    d = "M-38 -13 H0 V-28 L38 0 L0 28 V13 H-38 L-30 0Z"
    body = outlined(d, "#e8341c") + path("M-29 -8 H5 V-18 L27 -2 H-26Z", "#ffd977", opacity=0.75)
    mirror = -1 if b.option("way") == "left" else 1
    return group(group(body, 0, 0, mirror, scale_y=1), b.w / 2, b.h / 2 - 1, b.w / 92, shadow=True)


@picture
def drag_head(b):
    """The head of an arrow that points up; its shaft joins at the picture's lower edge."""
    x, y = b.w / 2, b.h - 14
    d = f"M{x - 11} {b.h + 9} V{y} H6 L{x} 6 L{b.w - 6} {y} H{x + 11} V{b.h + 9}Z"
    return outlined(d, "#e8341c")


@picture
def drag_shaft(b):
    """That arrow's shaft, to be stretched."""
    x = b.w / 2
    return outlined(f"M{x - 11} -9 H{x + 11} V{b.h + 9} H{x - 11}Z", "#e8341c")


@picture
def drag_hand(b):
    """A hand whose finger touches the picture's upper left corner."""
    d = (
        "M-7 8 Q-7 0 0 0 Q7 0 7 8 V30 Q14 25 19 33 Q26 29 30 38 Q39 36 39 46 V62 Q39 76 31 84 H-1"
        " Q-12 74 -23 54 Q-26 44 -17 45 Q-11 47 -7 55Z"
    )
    body = path(d, "#f7dfc0", RIM, 2.5) + path("M7 30 V44 M19 33 V46 M30 38 V48", "none", RIM, 1.6)
    body += box(-5, 82, 40, 14, 3, "lacquer", RIM, 2) + box(-4, 85, 38, 3, 0, "#f3cf74")
    return group(body, 5, 5, b.w / 104, -45, shadow=True)


@picture
def highlight(b):
    """A shining frame with a breath of light inside."""
    frame = (4, 4, b.w - 8, b.h - 8, 16)
    return (
        box(*frame, "#fff6d0", opacity=0.22)
        + box(*frame, "none", "#e8341c", 7)
        + box(*frame, "none", "#fffbe8", 3)
    )
