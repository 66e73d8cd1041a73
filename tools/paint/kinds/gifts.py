"""What rewards are shown on: the gift popup, the login board, the codes and the achievements."""

from ornaments import (
    box,
    cloud,
    disc,
    fitted,
    group,
    inset,
    meander_band,
    mountains,
    path,
    pine,
    plate,
    ribbon,
    star,
    text,
)
from registry import particles, picture
from things import pack, thing

from .activities import hanging_lantern, plum_bough, sheet, somebody
from .results import framed, rays
from .sprays import spark, spray


def heap(x, y, side=1, size=1.0):
    """A chest and what has spilled out of it, standing on y."""
    goods = (
        ("chest", 0, -34, 1.05, -4),
        ("coins", 56, -20, 0.62, 0),
        ("ingot", -42, -14, 0.56, -10),
        ("ingot", 18, -8, 0.5, 8),
        ("ingot", 96, -8, 0.42, 12),
    )
    body = disc(side * 20, -30, 90, "glow", ry=64, opacity=0.6)
    for name, dx, dy, scale, turn in goods:
        body += group(thing(name), side * dx, dy, scale, side * turn, shadow=True)
    return group(body, x, y, size)


def glints(dice, w, h, count):
    return "".join(
        star(
            dice.uniform(0, w),
            dice.uniform(0, h),
            dice.uniform(3, 8),
            "#fff6d0",
            "none",
            0,
            4,
            0.25,
        )
        for _ in range(count)
    )


# --- The gift popup ------------------------------------------------------------------------------


@picture
def gift_glory(b):
    """Vermilion that glows gold in the middle, with lanterns above and treasure on clouds below."""
    x, y = b.w / 2, b.h * 0.5
    view = box(0, 0, b.w, b.h, 0, "#9c2415") + box(0, 0, b.w, b.h, 0, "lacquer", opacity=0.6)
    view += disc(x, y, b.w * 0.68, "glowred", ry=b.h * 0.72) + rays(x, y, b.w, 24, "#ffd977", 0.13)
    view += disc(x, y, b.w * 0.44, "glow", ry=b.h * 0.46, opacity=0.85)
    view += glints(b.dice, b.w, b.h, 34)
    for side in (1, -1):
        view += disc(x + side * (x - 48), 104, 56, "glow", opacity=0.8)
        view += hanging_lantern(x + side * (x - 48), 104, 3.2, 100)
        for away, up, size in ((312, 44, 150), (214, 22, 130), (126, 10, 110)):
            view += cloud(x + side * away, b.h - up, size, "#ffe9b8", 1, "#c98a20")
        view += heap(x + side * 272, b.h - 34, -side, 0.9)
    return framed(b, view, "ink")


@picture
def sunburst(b):
    """Rays that fade outwards, for turning slowly."""
    x, y = b.w / 2, b.h / 2
    fade = f'<mask id="outwards">{disc(x, y, x, "soft")}</mask>'
    return f'{fade}<g mask="url(#outwards)">{rays(x, y, x, 14, "#fffbe8", 1)}</g>'


@picture
def gift_banner(b):
    """A long ribbon for a line of bright text, under a crown of ingots."""
    x, y = b.w / 2, b.h - 40
    body = disc(x, y - 34, 90, "glow", ry=40)
    for side in (1, -1):
        body += cloud(x + side * 96, y - 32, 84, opacity=1, line="#8a5a1c")
        body += group(thing("ingot"), x + side * 46, y - 38, 0.56, side * 16)
    body += group(thing("ingot"), x, y - 48, 0.84) + ribbon(x, y, b.w - 20, 60)
    body += path(f"M40 {y - 24} H{b.w - 40} M40 {y + 24} H{b.w - 40}", line="#d9a441", opacity=0.5)
    return group(body, shadow=True)


@picture
def gift_dish(b):
    """A round dish with a scalloped gold rim, for one reward."""
    petal = disc(0, -44, 10, "amber", "#8a5a1c", 1.2)
    body = "".join(group(petal, turn=turn) for turn in range(0, 360, 20))
    body += disc(0, 0, 47, "lacquer", "#8a5a1c", 1) + disc(0, 0, 43, "parchment")
    body += disc(0, 0, 41, "soft", opacity=0.9)
    return group(body, b.w / 2, b.h / 2, b.w / 120, shadow=True)


@picture
def paper_tag(b):
    """A small light ribbon for a black caption."""
    return group(ribbon(b.w / 2, b.h / 2, b.w - 6, b.h - 8, "parchment"), shadow=True)


@particles
def glitter(b):
    """Sparks that rise slowly all over a panel."""
    gold, gone = (1, 0.95, 0.7, 1), (1, 0.75, 0.3, 0)
    return spray(26, (1.8, 0.5), (18, 8), 18, gold, gone, spread=30, area=(290, 150)), spark(b)


# --- Login prizes --------------------------------------------------------------------------------


@picture
def login_board(b):
    """A spring morning with a hostess at its left edge; the code lays out the cards."""
    view = box(0, 0, b.w, b.h, 0, "#f0e0bd") + box(0, 0, b.w, b.h, 0, "sky")
    view += rays(770, 96, b.w, 22, "#e9a94a", 0.16) + disc(770, 84, 44, "sun", opacity=0.85)
    view += mountains(b.dice, b.w, b.h, b.h * 0.42, 50, "farhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.62, 40, "midhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.84, 10, "meadow", 1)
    view += group(plum_bough(b.dice), 0, 6, 0.66) + pine(856, 540, 1.7) + pine(826, 534, 1.1)
    hostess = somebody("woman,phoenix,robe,smile,fair", "purple", seed=4)
    view += group(hostess, 84, 290, 0.84, shadow=True)
    view += heap(770, 548, -1, 1.3) + heap(226, 584, 1, 0.9)
    view += sheet(b.w / 2 - 141, 62, 380, 54)
    return framed(b, view, "lacquer")


@picture
def day_prize(b):
    """A prize on a card, its day above and label= below; muted while the day is still to come."""
    coming = b.face == "disabled"
    x, y = b.w / 2, b.h * 0.5
    body = plate(3, 2, b.w - 6, b.h - 7, 9, "parchmentdeep" if coming else "parchment", gloss=False)
    body += box(6, 5, b.w - 12, 30, 7, "ink" if coming else "lacquer")
    body += "" if coming else disc(x, y, 56, "glow", ry=42)
    name = b.option("of")
    goods = pack(f"grade{name[5:]}") if name.startswith("pack-") else thing(name)
    body = group(body, shadow=True) + group(goods, x, y + 2, 0.8, opacity=0.8 if coming else 1)
    body += fitted(b.option("label"), x, b.h - 22, b.w - 20, 21, fill="#4b2510")
    return body + text(b.caption, x, 20, 22)


@picture
def card_light(b):
    """A shining edge round the card of the day."""
    edge = box(11, 10, b.w - 22, b.h - 23, 9, "none", "#ff9d1e", 10)
    body = f'<g filter="url(#blur)">{edge}</g>'
    body += box(11, 10, b.w - 22, b.h - 23, 9, "none", "#fff6b0", 5)
    return body + star(b.w - 14, 13, 13, "#fff", "#ffb347", 1, 4, 0.28)


@picture
def low_stamp(b):
    """A red stamp in the lower part of its picture, which leaves a title above it free."""
    body = box(-44, -13, 88, 26, 4, "#fff6dd", "#b02a18", 3, 0.95)
    return group(body + text(b.caption, 0, 0, 22, "#b02a18"), b.w / 2, b.h - 23, 0.88, -3)


# --- Promotion codes -----------------------------------------------------------------------------


@picture
def gift_table(b):
    """Presents under lanterns, which a list may cover."""
    x = b.w / 2
    view = box(0, 0, b.w, b.h, 0, "lacquer") + disc(x, b.h * 0.62, 460, "glowred", ry=250)
    view += rays(x, b.h * 0.62, b.w, 24, "#ffd977", 0.15) + disc(x, b.h * 0.6, 220, "glow")
    view += glints(b.dice, b.w, b.h, 26)
    for side in (1, -1):
        view += hanging_lantern(x + side * 350, 84, 4, 90) + hanging_lantern(
            x + side * 262, 56, 2.8
        )
    for away in range(-4, 5):
        view += cloud(x + away * 100, b.h - 12 - away % 2 * 12, 160, "#ffe9b8", 1, "#c98a20")
    view += heap(x - 280, b.h - 34, 1, 1.1) + heap(x + 280, b.h - 34, -1, 1.1)
    view += group(pack("jade", "兵"), x - 110, b.h - 104, 1.2, -14, shadow=True)
    view += group(pack("navy", "将"), x + 110, b.h - 104, 1.2, 22, shadow=True)
    view += group(thing("gift"), x, b.h - 124, 2.7, shadow=True)
    return view + box(1.5, 1.5, b.w - 3, b.h - 3, 0, "none", "gold", 3)


@picture
def event_row(b):
    """A present's place on the left, a dark band for a yellow name, and paper for black lines."""
    high = b.h - 10
    body = group(box(2, 2, b.w - 4, b.h - 6, 7, "gold"), shadow=True)
    body += box(4, 4, b.w - 8, high, 5, "parchment") + box(4, 4, b.w - 8, 31, 5, "ink")
    body += meander_band(b.w * 0.55, 15, b.w * 0.43, 9, opacity=0.4)
    glory = box(0, 0, 104, high, 5, "jade") + rays(51, 53, 80, 12, "#fff6d0", 0.2)
    body += inset(glory + disc(51, 53, 50, "glow", opacity=0.8), 4, 4, 104, high)
    body += box(107, 4, 2, high, 0, "gold")
    for x, y, size in ((b.w - 56, 86, 64), (b.w - 106, 94, 40)):
        body += cloud(x, y, size, "#fffaf0", 0.7, "#c9a86a")
    return body


# --- Achievements --------------------------------------------------------------------------------


@picture
def achievement_row(b):
    """Light for black texts, with a dark band for a white one; a won=1 row is golden."""
    won = b.number("won")
    body = plate(1, 1, b.w - 2, b.h - 2, 8, "amber" if won else "parchmentdeep", gloss=False)
    body += box(4, 4, b.w - 8, b.h - 8, 6, "#fff6dd", opacity=0.42 if won else 0.2)
    if won:
        shine = rays(46, b.h / 2, 300, 18, "#fff", 0.3)
        body += inset(shine, 4, 4, b.w * 0.28, b.h - 8)
    body += path(f"M{b.w * 0.28} 12 V{b.h - 12}", line="#8a6a3a", thick=1.2, opacity=0.6)
    body += box(b.w * 0.3 - 9, b.h * 0.75 - 29, b.w * 0.44, 32, 6, "lacquer" if won else "ink")
    body += meander_band(b.w * 0.3 - 6, b.h - 17, b.w * 0.43, 7, "#8a6a3a", 0.4)
    body += group(thing("trophy"), 44, b.h / 2 + 4, 0.74, opacity=1 if won else 0.3, shadow=won)
    return body + group(thing("chest"), b.w * 0.85, b.h * 0.66, 0.66, opacity=1 if won else 0.3)


@picture
def golden_tab(b):
    """A tab for a black name. The code dims those that aren't chosen; the rail shines through."""
    body = box(2, 2, b.w - 4, b.h - 4, 8, "#fffbe6", opacity=0.55)
    body += box(2, 2, b.w - 4, b.h - 4, 8, "none", "#b23a26", 3.5)
    return body + box(5, 5, b.w - 10, b.h - 10, 5, "none", "gold", 1.5)


@picture
def tab_rail(b):
    """A golden ground for tabs that let it through."""
    return box(1, 1, b.w - 2, b.h - 2, 10, "#f6cf72", "#8a5a1c", 1.5)
