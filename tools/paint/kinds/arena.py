"""The arena: its court, the versus screen, the day's prizes and how a fight ends."""

from arms import arm
from building import battlement, flag, house, lantern
from kinds.results import framed, rays
from ornaments import (
    bird,
    box,
    cloud,
    disc,
    group,
    inset,
    meander_band,
    mountains,
    panel,
    path,
    pine,
    plate,
    ribbon,
    spaced,
    text,
)
from registry import picture


def war_drum():
    """A drum on its trestle, which stands on the origin."""
    legs = path("M-34 0 L-14 -52 M34 0 L14 -52 M-26 -18 H26", line="#4b2d1a", thick=7)
    skin = disc(0, -74, 42, "lacquer", "#2a0f08", 2) + disc(0, -74, 33, "parchment", "gold", 3)
    studs = "".join(group(disc(0, 38, 1.8, "#fbe6a8"), 0, -74, turn=t) for t in range(0, 360, 20))
    return disc(0, 2, 52, "shade", ry=9) + legs + skin + studs + text("战", 0, -74, 40, "#8f2318")


def dais(x, y, r, ry, height, mat):
    """A round stone stage with a mat, the middle of its top at x, y."""
    body = disc(x, y + height + 6, r * 1.1, "shade", ry=ry * 1.15)
    side = f"M{x - r} {y} v{height} a{r} {ry} 0 0 0 {2 * r} 0 v{-height}Z"
    body += path(side, "#7f7767", "#4f483c", 1.5) + disc(x, y, r, "paving", "#5d574b", 2, ry=ry)
    body += disc(x, y, r * 0.9, mat, "#d9a441", 3, ry=ry * 0.88)
    return body + disc(x, y, r * 0.85, "none", "#d9a441", 1.2, 0.6, ry=ry * 0.81)


@picture
def arena_court(b):
    """A walled yard at sundown, with a dais between banners and drums."""
    x, foot = b.w / 2, 372
    body = box(0, 0, b.w, b.h, 0, "#e3a878") + box(0, 0, b.w, foot, 0, "dusk")
    body += disc(x + 290, 196, 150, "glow", opacity=0.6) + disc(x + 290, 196, 46, "sun")
    body += mountains(b.dice, b.w, foot, 236, 44, "farhills", 1)
    body += mountains(b.dice, b.w, foot + 60, 280, 30, "midhills", 1)
    body += cloud(x - 250, 170, 110, opacity=0.45) + cloud(x + 420, 214, 90, opacity=0.45)
    body += bird(x + 200, 160) + bird(x + 232, 146, 0.7)
    body += group(house(170, 2, "roofred", 6)[0], x, foot - 56)
    for side in (-1, 1):
        body += group(house(76, 2)[0], x + side * 470, foot - 54)
    body += battlement(-10, foot - 58, b.w + 20, 60)
    body += box(0, foot, b.w, b.h - foot, 0, "earth")
    joints = "".join(f"M{x + i * 70} {foot} L{x + i * 190} {b.h}" for i in range(-9, 10))
    joints += "".join(f"M0 {foot + 7 * i * (i + 2)} H{b.w}" for i in range(1, 7))
    body += path(joints, line="#6d4f24", thick=1.2, opacity=0.3)
    body += box(0, foot, b.w, b.h - foot, 0, "fade")
    for side, colour in ((-1, "lacquer"), (1, "navy")):
        for away, sign in ((236, "勇"), (392, "武")):
            body += group(flag(0, 0, colour, sign, 74), x + side * away - 16, foot + 22, 1.9)
        body += lantern(x + side * 110, foot - 36, 1.5)
        body += group(war_drum(), x + side * 504, foot + 86, 0.95)
    body += dais(x, 524, 456, 136, 26, "#2c3d42")  # dark, so that rings of any colour shine
    return body + disc(x, 560, 250, "glow", opacity=0.3, ry=96)


@picture
def arena_title(b):
    """The caption on a ribbon over crossed halberds."""
    x, y = b.w / 2, b.h / 2
    pole = group(arm("halberd"), 80, 0, 0.95, 78)
    body = group(pole, x, y) + group(pole, x, y, -1, scale_y=1) + ribbon(x, y, b.w * 0.68, 56)
    return group(body, shadow=True) + text(b.caption, x, y, 42, "amber", outline="#2a0f08", thick=4)


@picture
def arena_banner(b):
    """A cloth on a rod, for a name and a rank."""
    cloth = f"M10 6 H{b.w - 10} V{b.h - 18} L{b.w / 2} {b.h - 5} L10 {b.h - 18}Z"
    rod = box(4, 3, b.w - 8, 6, 3, "gold") + disc(6, 6, 5, "gold") + disc(b.w - 6, 6, 5, "gold")
    return group(path(cloth, "ink", "gold", 2) + rod, shadow=True)


@picture
def arena_board(b):
    """Thin ink behind bright figures."""
    return box(1, 1, b.w - 2, b.h - 2, 9, "ink", opacity=0.88) + box(
        1, 1, b.w - 2, b.h - 2, 9, "none", "gold", 1.6
    )


@picture
def difficulty(b):
    """A plate that takes its colour= while it is the chosen one."""
    colour, chosen = b.option("colour"), b.face == "pressed"
    body = group(plate(3, 4, b.w - 6, b.h - 10, fill=colour if chosen else "ink"), shadow=True)
    look = {"fill": "#fffbe8", "outline": "#2a0f08"} if chosen else {"fill": "#b9a77c"}
    return body + text(spaced(b.caption), b.w / 2, b.h / 2 - 1, 27, **look)


@picture
def versus_half(b):
    """One side's ground, red or blue, with a gold edge towards the other; side=upper or lower."""
    upper = b.option("side") == "upper"
    x, y = (b.w * 0.13, b.h * 0.6) if upper else (b.w * 0.86, b.h * 0.4)
    body = box(0, 0, b.w, b.h, 0, "lacquer" if upper else "navy")
    body += rays(x, y, b.w, 22, "#ffe9b0" if upper else "#c8ecff", 0.07)
    body += disc(x, y, 210, "glow" if upper else "glowblue", opacity=0.5)
    for base, rough in ((0.66, 40), (0.8, 26)):
        body += mountains(b.dice, b.w, b.h, b.h * base, rough, "#10080a", 0.18)
    for at, size in ((0.93, 120), (0.85, 80)):
        body += cloud(b.w * (at if upper else 1 - at), b.h * (1.6 - at), size, "#fff6dd", 0.12)
    body += meander_band(4, b.h - 22 if upper else 12, b.w - 8, 10, opacity=0.5)
    return body + box(0, b.h - 5 if upper else 0, b.w, 5, 0, "gold")


@picture
def versus_sign(b):
    """A V and an S in three strokes of the brush, over a splash of ink."""
    strokes = (
        "M-86 -48 Q-70 -58 -56 -50 Q-50 -10 -40 18 L-50 54 Q-72 6 -86 -48Z",
        "M-52 54 Q-44 -6 6 -68 Q-12 -6 -36 50Z",
        "M84 -50 Q20 -66 10 -22 Q8 0 36 12 Q56 24 40 34 Q20 42 -12 34 Q30 70 66 44"
        " Q88 16 50 -6 Q28 -18 36 -28 Q48 -42 84 -50Z",
    )
    body = disc(0, 0, b.h / 2, "glow", opacity=0.8) + disc(0, 0, 64, "#151d20", "#d9a441", 2)
    for _ in range(26):
        drop = disc(b.dice.uniform(62, 78), 0, b.dice.uniform(1.5, 6), "#151d20")
        body += group(drop, turn=b.dice.uniform(0, 360))
    body += "".join(path(stroke, "#2a0f08", "#2a0f08", 8) for stroke in strokes)
    body += "".join(path(stroke, "amber") for stroke in strokes)
    return group(body, b.w / 2, b.h / 2)


@picture
def versus_slot(b):
    """A dark frame for a soul's head, with its name along the lower edge."""
    body = box(1, 1, b.w - 2, b.h - 1, 8, "gold") + box(3, 3, b.w - 6, b.h - 5, 6, "ink")
    return body + disc(b.w / 2, b.h * 0.45, 44, "glow", opacity=0.5)


@picture
def prize_panel(b):
    """Parchment with a sunburst and far hills behind the prizes."""
    w, h = b.w - 40, b.h - 60
    view = rays(w / 2, 180, w, 24, "#e9a94a", 0.14) + disc(w / 2, 180, 220, "glow", opacity=0.4)
    view += mountains(b.dice, w, h, h * 0.66, 30, "farhills", 0.5)
    body = group(panel(6, 22, b.w - 12, b.h - 32), shadow=True)
    body += inset(view, 20, 36, w, h)
    body += group(ribbon(b.w / 2, 26, 220, 44), shadow=True)
    return body + text(b.caption, b.w / 2, 26, 29)


@picture
def prize_bubble(b):
    """A round bubble that points straight down."""
    x, r = b.w / 2, b.w / 2 - 5
    y = r + 12
    tail = path(f"M{x - 14} {y + r - 6} L{x} {b.h - 4} L{x + 14} {y + r - 6}Z", "gold", "#6d4212")
    body = group(tail + disc(x, y, r, b.option("colour"), "gold", 4), shadow=True)
    return body + disc(x, y - 12, r * 0.7, "glow", opacity=0.45)


@picture
def arena_victory(b):
    """The victor's dais in the morning sun, on the left."""
    x, y = 196, b.h * 0.4
    view = box(0, 0, b.w, b.h, 0, "#f0e0bd") + box(0, 0, b.w, b.h, 0, "sky")
    view += rays(x, y, b.w, 20, "#e9a94a", 0.26) + disc(x, y, 200, "glow", opacity=0.9)
    view += disc(x, y - 20, 96, "sun", opacity=0.85)
    view += mountains(b.dice, b.w, b.h, b.h * 0.56, 34, "farhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.68, 28, "midhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.84, 8, "meadow", 1) + pine(b.w - 44, b.h - 20, 1.1)
    for at in (x - 146, x + 108):
        view += group(flag(0, 0, "lacquer", "胜", 90), at, b.h - 76, 2)
    return framed(b, view + dais(x, b.h - 82, 140, 30, 20, "#7a2318"), "lacquer")


@picture
def grave(b):
    """A leaning stone on its mound."""
    stone = path("M-36 0 V-88 Q-36 -122 0 -122 Q36 -122 36 -88 V0Z", "ashes", "#26373d", 2)
    stone += path("M-27 -8 V-86 Q-27 -112 0 -112 Q27 -112 27 -86 V-8", line="#5b574e", thick=1.5)
    stone += path("M22 -116 l-8 16 l6 8", line="#26373d", thick=1.6)
    stone += text("败", 0, -66, 44, "#5e130c")
    mound = path("M-80 12 Q-50 -20 0 -18 Q50 -20 80 12 Q0 24 -80 12Z", "#26373d", "#33484f", 1.5)
    blades = "".join(f"M{at} -4 l-7 -15 M{at} -4 v-20 M{at} -4 l8 -14" for at in (-50, 48))
    body = group(stone, turn=5, shadow=True) + mound + path(blades, line="#4f7f6a", thick=2)
    return group(body, b.w / 2, b.h - 24)


@picture
def result_sheet(b):
    """A board of three lines."""
    lines = "".join(f"M22 {b.h * at:.0f} H{b.w - 22}" for at in (0.35, 0.65))
    return arena_board(b) + path(lines, line="#d9a441", thick=1, opacity=0.45)
