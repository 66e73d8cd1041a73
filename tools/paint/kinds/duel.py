"""The duel: its sign, its panels, blows and wounds, and the loser's stone."""

from math import pi, sin

from dragon import dragon
from kinds.effects import rays
from kinds.strokes import cut, impact, progress, same_dice, scatter, span
from ornaments import box, cloud, disc, group, meander_band, path, ribbon, seal, star, text
from registry import motion, picture
from things import thing

DROP = path("M-7 0 Q2 -4 4 0 Q2 4 -7 0Z", "#d8301c")


@picture
def duel_sign(b):
    """Two characters before crossed blades and a red sun."""
    x, y, r = b.w / 2, b.h / 2, b.h / 2
    body = disc(x, y, r, "glowred") + rays(x, y, r, 16, 0, "amber", 0.55)
    body += seal(x, y, r * 0.6) + group(thing("fight"), x, y, r / 48)
    for side, sign in zip((-1, 1), b.caption):
        place = (sign, x + side * r * 0.42, y + side * 8, r * 0.86)
        body += text(*place, "#2a0f08", outline="#2a0f08", thick=16)
        body += text(*place, "amber", outline="#fbe6a8", thick=3)
    return body


@picture
def duel_panel(b):
    """A duellist's banner in his side's colour=, with a ribbon for his name and his values below."""
    body = box(2, 18, b.w - 4, b.h - 20, 12, "gold")
    body += box(5, 21, b.w - 10, b.h - 26, 10, b.option("colour"))
    body += box(11, 27, b.w - 22, b.h - 38, 6, "#000", "#d9a441", 1, 0.3)
    body += meander_band(20, b.h - 168, b.w - 40, 8, opacity=0.5)
    body += box(20, b.h - 86, b.w - 40, 64, 6, "parchment", "gold", 2)
    for x in (b.w / 2 - 58, b.w / 2 + 58):
        body += path(f"M{x} {b.h - 78} v48", line="#b89a62", thick=1.2)
    return body + group(ribbon(b.w / 2, 26, 230, 46), shadow=True)


@picture
def duel_dragon(b):
    """A dragon that rises through clouds and looks to the right."""
    line = [(b.w * 0.56 + 24 * sin(i / 44 * 3.6 * pi), 62 + i * 5.9) for i in range(44)]
    clouds = "".join(cloud(b.w * x, b.h * y, 62, opacity=0.85) for x, y in ((0.6, 0.5), (0.4, 0.8)))
    return group(dragon(line, 0.82, look=25), b.w, 0, -1, scale_y=1) + clouds


@picture
def duel_gauges(b):
    """The named grooves of a duellist's health and skill points."""
    body = ""
    for word, y, thick in (("生命", 16, 22), ("技能", 43, 16)):
        body += text(word, 24, y, 21, "#fbe6a8", outline="#2a0f08")
        body += box(53, y - thick / 2, b.w - 54, thick, thick / 2, "#140c08", "gold", 1.4)
    return body


@picture
def tombstone(b):
    """A stele on a mound, with a broken spear beside it. No writing: it is also shown mirrored."""
    x, ground = b.w / 2, b.h - 34
    body = disc(x, ground + 12, b.w * 0.5, "shade", ry=20)
    body += group(path("M0 0 V-150", line="#5b3a25", thick=6), x + 74, ground, turn=10)
    rag = path("M0 0 L-2 62 L-12 48 L-20 66 L-28 44 L-38 52 L-34 6Z", "parchment", "#5b3a25", 1.5)
    body += group(rag, x + 100, ground - 148, turn=4)
    stele = f"M{x - 62} {ground} V84 Q{x - 62} 30 {x} 30 Q{x + 62} 30 {x + 62} 84 V{ground}Z"
    body += path(stele, "ashes", "#2c2a26", 3)
    body += box(x - 42, 98, 84, ground - 128, 4, "#57534b", "#dcd7ca", 1.5, 0.75)
    body += cloud(x, 76, 76, "#dcd7ca", 1, "#57534b")
    body += disc(x, 160, 27, "none", "#f0e0bd", 3) + star(x, 160, 20, "#f0e0bd", "none", 0, 4, 0.35)
    body += path(f"M{x} 108 v18 M{x} 194 v22", line="#f0e0bd", thick=3)
    body += path(f"M{x + 40} 44 l-12 24 l10 14 l-8 20", line="#2c2a26", thick=2)
    body += box(x - 82, ground - 16, 164, 30, 5, "rock", "#2c2a26", 3)
    for at in (-92, -70, 58, 88):
        grass = "M0 0 q-2 -16 -12 -24 M0 0 q0 -20 3 -30 M0 0 q4 -12 14 -18"
        body += group(path(grass, line="#6f9a62", thick=3), x + at, ground + 16)
    return body


@motion
def sword_sweep(b, t):
    """One great cut to the right, and its echo."""
    now, x, y = progress(b, t), b.w / 2, b.h / 2
    body = cut(x - 10, y + 14, b.w * 0.86, 14, span(now, -0.04, 0.8), "#79c0e8", 0.3)
    body += cut(x + 4, y + 26, b.w * 0.7, 4, span(now, 0.25, 0.95), "#c8ecff", 0.22)
    return body + impact(b.w - 52, y + 24, 50, span(now, 0.4, 0.999), "glowblue")


@motion
def sword_flurry(b, t):
    """Three quick cuts to the left."""
    now, body = progress(b, t), ""
    for i, turn in enumerate((156, 204, 180)):
        age = span(now, i * 0.2 - 0.04, i * 0.2 + 0.55)
        body += cut(b.w / 2, b.h / 2, b.w * 0.86, turn, age, "#ffb347", 0.14 * (-1) ** i)
    return body + impact(52, b.h / 2, 50, span(now, 0.5, 0.999))


@motion
def wound(b, t):
    """Red gashes across a soul's picture; cuts= says how many."""
    now, x, y, cuts = progress(b, t), b.w / 2, b.h / 2, int(b.number("cuts"))
    body = impact(x, y, b.w * 0.42, span(now, -0.1, 0.8), "glowred")
    for i in range(cuts):
        start = i * 0.16 - 0.1
        age = span(now, start, 0.999 - (cuts - 1 - i) * 0.12)
        body += cut(x, y + 6, b.w * 0.92, (48, 132, 8)[i], age, "#d8301c", 0.08)
    return body + scatter(same_dice(b), DROP, x, y, b.w * 0.46, span(now, 0, 0.999), 16)
