"""The four activities: the fruit machine, the war saint's shrine, the wine and the debate."""

import random

from arms import arm
from building import lantern, roof
from figure import Person
from ornaments import (
    bird,
    box,
    cloud,
    corners,
    disc,
    group,
    inset,
    meander_band,
    mountains,
    path,
    plate,
    star,
    text,
)
from registry import picture
from things import DARK, thing

from .results import framed, rays


def somebody(look, grade, weapon="", seed=0):
    """A whole figure with the face at 0, 0."""
    return Person(look, grade, random.Random(seed)).standing(arm(weapon) if weapon else "", weapon)


def sheet(x, y, w, h, fill="parchment"):
    """A ground for texts."""
    return group(box(x, y, w, h, 8, "gold") + box(x + 3, y + 3, w - 6, h - 6, 6, fill), shadow=True)


def hanging_lantern(x, y, size, cord=60):
    light = disc(x, y, size * 22, "glow", opacity=0.45)
    ribs = path("M0 -7 V7 M-2 -7 Q-7 0 -2 7 M2 -7 Q7 0 2 7", line="#ffd977", thick=0.35)
    string = path(f"M{x} {y - cord} V{y}", line="#5b3a25", thick=2)
    return light + string + lantern(x, y, size) + group(ribs, x, y, size, opacity=0.7)


def pillar(x, top, bottom, w=30):
    body = box(x - w / 2, top, w, bottom - top, 0, "#8f2318", "#4f0f09", 1.5)
    body += box(x - w * 0.3, top, w * 0.2, bottom - top, 0, "#fff", opacity=0.14)
    return body + box(x - w / 2 - 5, bottom - 14, w + 10, 16, 4, "rock", "#5d574b")


def upright(words, x, y, size, **look):
    return "".join(text(sign, x, y + i * size * 1.12, size, **look) for i, sign in enumerate(words))


# --- The fruit machine ---------------------------------------------------------------------------


@picture
def lantern_fair(b):
    """A night of lanterns: the ring has the left of it, two sheets for texts the right."""
    view = box(0, 0, b.w, b.h, 0, "#1b2b3a") + box(0, 0, b.w, b.h, 0, "night", opacity=0.7)
    view += mountains(b.dice, b.w, b.h, b.h * 0.88, 20, "#10181b", 0.8)
    view += path("M580 30 Q740 80 900 30", line="#5b3a25", thick=2)
    for x, y, size in ((630, 84, 2.8), (735, 98, 3.6), (840, 84, 2.8)):
        view += hanging_lantern(x, y, size, 42)
    view += cloud(640, 556, 100, "#566b78", 0.8) + cloud(836, 552, 84, "#566b78", 0.7)
    view += sheet(598, 160, 272, 246) + meander_band(612, 386, 246, line="#b98b4c")
    view += sheet(598, 418, 272, 54, "ink")
    return framed(b, view, "lacquer")


@picture
def lacquered_ring(b):
    """The board that sixteen cells stand on, with a light middle for the prize."""
    x, y = b.w / 2, b.h / 2
    body = box(0, 0, b.w, b.h, 18, "gold") + box(4, 4, b.w - 8, b.h - 8, 15, "pressed")
    for step in range(-9, 10):
        for dx, dy in ((step * 27, 259), (step * 27, -259), (259, step * 27), (-259, step * 27)):
            body += disc(x + dx, y + dy, 3.6, "amber" if step % 2 else "#fff6d0")
    middle = box(0, 0, 284, 284, 0, "parchment") + rays(142, 160, 230, 18, "#e9a94a", 0.3)
    middle += disc(142, 160, 120, "glow") + disc(142, 160, 66, "#fff6dd", "gold", 4)
    middle += cloud(52, 250, 80, line="#b98b4c") + cloud(236, 254, 68, line="#b98b4c")
    body += box(x - 146, y - 146, 292, 292, 6, "gold")
    return body + inset(middle, x - 142, y - 142, 284, 284)


@picture
def luck_seal(b):
    """What covers the middle of the ring while no prize is shown."""
    x, y = b.w / 2, b.h / 2
    body = box(0, 0, b.w, b.h, 0, "lacquer") + rays(x, y, b.w, 16, "#ffd977", 0.14)
    body += star(x, y, 112, "gold", "#6d4212", 1.5, 24, 0.9) + disc(x, y, 90, "ink", "#fbe6a8", 3)
    body += disc(x, y, 82, "glow", opacity=0.25)
    body += text(b.caption, x, y - 2, 124, "amber", outline="#2a0f08", thick=5)
    for side in (1, -1):
        body += cloud(x + side * 78, y + 92, 92, opacity=1, line="#8a5a1c")
    return body + corners(8, 8, b.w - 16, b.h - 16, 0.9)


@picture
def running_lantern(b):
    """A lit lantern as large as a cell; the prize shows against it."""
    x, y = b.w / 2, b.h / 2
    body = box(1, 6, b.w - 2, b.h - 12, 32, "#e8491f", "#7c2416", 2)
    body += disc(x, y, x, "glow", ry=y - 6) + disc(x, y, x * 0.8, "glow")
    for reach in (0.55, 0.85):
        body += disc(x, y, x * reach, "none", "#b8320f", 1.2, 0.6, ry=y - 7)
    return body + "".join(box(x - 25, top, 50, 9, 3, "gold", DARK) for top in (0.5, b.h - 9.5))


@picture
def prize_cell(b):
    """A light cell for a picture and a black amount."""
    return plate(0, 0, b.w, b.h, 10, "parchment", gloss=False) + box(
        7, 7, b.w - 14, b.h - 14, 5, "none", "#b98b4c", 1, 0.6
    )


# --- Worship -------------------------------------------------------------------------------------


def censer(x, y, tips):
    """A bronze tripod with its rim at x, y, and a stick of incense up to each tip."""
    body = ""
    for tip_x, tip_y in tips:
        body += path(f"M{x + (tip_x - x) * 0.55} {y} L{tip_x} {tip_y}", line=DARK, thick=6)
        body += path(f"M{x + (tip_x - x) * 0.55} {y} L{tip_x} {tip_y}", line="#e0704a", thick=3.5)
        body += disc(tip_x, tip_y, 10, "glowred") + disc(tip_x, tip_y, 3, "#fff6d0")
    bowl = path("M-48 56 l-12 34 h16 l16 -26Z M48 56 l12 34 h-16 l-16 -26Z", "copper", DARK, 2)
    bowl += path("M-72 22 q-30 -4 -22 -40 h14 M72 22 q30 -4 22 -40 h-14", line="#b8743a", thick=9)
    bowl += path("M-72 2 H72 Q84 66 0 72 Q-84 66 -72 2Z", "copper", DARK, 2)
    bowl += box(-80, -6, 160, 13, 6, "gold", DARK, 1.4) + meander_band(-64, 14, 130, 9, DARK)
    bowl += disc(0, 46, 17, "gold", DARK, 1.2) + text("义", 0, 45, 24, "#5e130c")
    return body + group(bowl, x, y, shadow=True)


@picture
def shrine(b):
    """The war saint under his roof, between four sheets. The code lets smoke rise from the tips."""
    x = b.w * 0.50657
    view = box(0, 0, b.w, b.h, 0, "#3a1410") + box(0, 0, b.w, b.h, 0, "pressed", opacity=0.7)
    view += box(x - 170, 90, 340, 400, 0, "inkdeep")
    niche = rays(170, 90, 420, 22, "#ffd977", 0.16) + disc(170, 90, 150, "glow", opacity=0.8)
    niche += disc(170, 84, 70, "none", "#fbe6a8", 3, 0.8)
    saint = somebody("man,grown,hood,armour,stern,long-beard,red", "green", "glaive", 3)
    niche += group(saint, 170, 92, 1.32, shadow=True)
    for side in (1, -1):
        drape = path("M0 0 H96 Q60 60 22 120 Q30 200 0 300Z", "lacquer", "gold", 2)
        niche += group(drape, 170 - side * 170, 0, side, scale_y=1)
    view += inset(niche, x - 170, 90, 340, 400)
    view += box(0, 500, b.w, 100, 0, "#2a1710")
    for side, words in ((-1, "志在春秋功在汉"), (1, "心同日月义同天")):
        view += pillar(x + side * 182, 80, 504, 40)
        view += box(x + side * 182 - 17, 140, 34, 226, 3, "ink", "gold", 1.6)
        view += upright(words, x + side * 182, 165, 26)
    view += group(roof(380, 46, 60, "roofjade"), x, 100, shadow=True)
    view += group(box(x - 160, 462, 320, 44, 0, "lacquer"), shadow=True)
    view += box(x - 172, 452, 344, 14, 4, "gold", DARK) + meander_band(x - 150, 478, 300, 12)
    tips = [(x + side * b.w * 0.0657, b.h * (0.54 if side else 0.5241)) for side in (-1, 0, 1)]
    view += censer(x, 366, tips)
    for side in (1, -1):
        view += box(x + side * 134 - 6, 396, 12, 46, 2, "red", DARK)
        view += box(x + side * 134 - 15, 440, 30, 12, 4, "gold", DARK)
        view += disc(x + side * 134, 384, 30, "glow") + disc(x + side * 134, 386, 5, "amber", ry=10)
    for left in (26, b.w - 242):
        for top in (62, 306):
            view += sheet(left, top, 216, 230) + box(left + 3, top + 3, 210, 36, 6, "ink")
    return framed(b, view, "lacquer")


# --- Wine ----------------------------------------------------------------------------------------


def plum_bough(dice):
    """It hangs in from the upper left."""
    twigs = (
        ((0, 70), (130, 30), (250, 84), 15),
        ((250, 84), (330, 116), (440, 76), 8),
        ((110, 56), (120, 120), (70, 176), 6),
        ((220, 72), (290, 30), (380, 34), 5),
        ((290, 96), (330, 130), (390, 150), 4),
    )
    wood = leaves = plums = ""
    for start, bend, end, thick in twigs:
        wood += path("M%d %d Q%d %d %d %d" % (*start, *bend, *end), line="#4b2d1a", thick=thick)
        for step in range(2, 15):
            t = step / 14
            x, y = (
                (1 - t) ** 2 * s + 2 * t * (1 - t) * m + t * t * e
                for s, m, e in zip(start, bend, end)
            )
            tone = dice.choice(("#4f7f4a", "#6f9c58", "#3e6a44"))
            leaf = path("M0 0 Q14 -11 34 0 Q14 11 0 0Z", tone, "#2f5244", 0.8)
            leaves += group(leaf, x, y, dice.uniform(0.7, 1.1), dice.uniform(0, 360))
            if step % 5 == 4:
                plums += disc(x, y + 20, 11, "#a9cf62", "#4f7f3a", 1.5)
                plums += disc(x - 3, y + 16, 4, "#f2fbd0", opacity=0.8)
    return wood + leaves + group(plums, shadow=True)


def kettle():
    """On a clay stove whose foot is at 0, 0."""
    body = path("M-44 0 L-54 -62 H54 L44 0Z", "brick", DARK, 2)
    body += path("M-22 -8 V-30 A22 20 0 0 1 22 -30 V-8Z", DARK) + disc(0, -22, 40, "glowred")
    body += path("M-14 -9 Q-18 -28 -6 -34 Q-4 -24 2 -44 Q18 -28 14 -9Z", "amber")
    body += path("M-40 -128 Q-44 -196 0 -196 Q44 -196 40 -128", line="#6c3a18", thick=6)
    body += path("M48 -88 Q84 -92 90 -140 l-12 -2 Q70 -112 48 -114Z", "copper", DARK, 2)
    body += disc(0, -102, 58, "copper", DARK, 2, ry=44) + box(-60, -68, 120, 11, 5, "rock", DARK)
    body += path("M-28 -140 Q0 -162 28 -140Z", "gold", DARK, 1.6) + disc(0, -156, 6, "gold", DARK)
    body += group(box(-20, -20, 40, 40, 2, "lacquer", "gold", 1.4), 0, -103, turn=45)
    steam = "M86 -150 q-16 -16 0 -32 t0 -32 M100 -156 q14 -14 2 -28"
    return body + text("酒", 0, -104, 32) + path(steam, line="#fff", thick=6, opacity=0.65)


@picture
def plum_garden(b):
    """Two heroes and a wine kettle under green plums; a sheet for the rules at the right."""
    view = box(0, 0, b.w, b.h, 0, "#f0e0bd") + box(0, 0, b.w, b.h, 0, "sky")
    view += disc(250, 230, 190, "glow", opacity=0.6)
    view += mountains(b.dice, b.w, b.h, b.h * 0.42, 44, "farhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.58, 30, "midhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.74, 6, "meadow", 1)
    view += bird(640, 58) + bird(676, 46, 0.7)
    host = somebody("man,grown,crown,robe,stern,beard", "purple", seed=1)
    guest = somebody("man,grown,crown,robe,calm,moustache", "green", seed=2)
    view += group(host, 100, 262, 0.86, shadow=True) + group(guest, 392, 262, 0.86, shadow=True)
    view += plum_bough(b.dice)
    table = box(78, 478, 22, 70, 2, "wood", DARK) + box(392, 478, 22, 70, 2, "wood", DARK)
    table += box(40, 452, 412, 70, 3, "lacquer", DARK) + meander_band(56, 486, 380, 14)
    view += group(table + box(28, 440, 436, 24, 8, "wood", DARK, 2), shadow=True)
    view += group(kettle(), 240, 444, shadow=True)
    cup = path("M-20 -24 H20 Q18 -4 6 -4 V0 H-6 V-4 Q-18 -4 -20 -24Z", "jade", DARK, 1.5)
    view += group(cup, 140, 444) + group(cup, 340, 444)
    view += sheet(484, 96, 386, 270) + box(487, 99, 380, 40, 6, "ink")
    view += sheet(484, 380, 386, 56, "ink")
    return framed(b, view, "lacquer")


# --- The debate ----------------------------------------------------------------------------------

SCHOLARS = (
    (-338, "man,grown,cap,robe,fierce,goatee", "green", ""),
    (338, "man,young,cap,robe,stern,shaven", "white", ""),
    (-236, "man,grown,cap,robe,smile,beard", "purple", "scroll"),
    (236, "man,old,cap,robe,fierce,beard", "blue", "scroll"),
    (-132, "man,old,cap,robe,stern,long-beard", "blue", ""),
    (132, "man,grown,cap,robe,stern,moustache", "green", ""),
)


@picture
def scholars_hall(b):
    """One man against the scholars, above five drums for digits that stand 112 apart."""
    x = b.w / 2
    view = box(0, 0, b.w, b.h, 0, "#e4cfa0") + box(0, 0, b.w, 300, 0, "dusk", opacity=0.55)
    lattice = "".join(f"M{at} 0 V300" for at in range(18, b.w, 36))
    lattice += "".join(f"M0 {at} H{b.w}" for at in range(24, 300, 36))
    view += path(lattice, line="#7c5030", thick=2.5, opacity=0.45)
    view += disc(x, 160, 128, "parchment", "wood", 9) + disc(x, 150, 130, "glow")
    view += box(0, 0, b.w, 44, 0, "wood") + meander_band(10, 24, b.w - 20, 11)
    for side in (1, -1):
        view += pillar(x + side * 404, 44, 310, 36) + pillar(x + side * 184, 44, 310, 26)
        view += hanging_lantern(x + side * 290, 82, 2.4, 38)
    for seed, (away, look, grade, holds) in enumerate(SCHOLARS):
        view += group(somebody(look, grade, holds, seed), x + away, 168, 0.8, shadow=True)
    sage = somebody("man,young,cap,robe,calm,goatee", "gold", "fan", 5)
    view += group(sage, x, 132, 1.02, shadow=True)
    view += box(0, 286, b.w, b.h, 0, "#5e130c") + box(0, 286, b.w, b.h, 0, "lacquer")
    view += box(0, 282, b.w, 7, 0, "gold") + sheet(x - 250, 264, 500, 44, "ink")
    view += sheet(x - 296, 320, 592, 140, "inkdeep")
    for place in range(-2, 3):
        left = x + place * 112 - 48
        view += box(left, 332, 96, 116, 8, "#fff6dd", "gold", 3)
        shade = box(-47, 0, 94, 30, 0, "fade")
        view += group(shade, left + 48, 417) + group(shade, left + 48, 363, scale_y=-1)
    for side in (1, -1):
        view += disc(x + side * 364, 392, 64, "glow", opacity=0.5)
        for dx, dy, size in ((0, -24, 0.72), (-22, 14, 0.66), (22, 16, 0.66)):
            view += group(thing("ingot"), x + side * 364 + dx, 392 + dy, size, shadow=True)
    view += sheet(56, 478, 580, 76)
    return framed(b, view, "lacquer")
