"""The soul cauldron's map, the stage on which a soul appears, the inn and the collection book."""

from copy import copy

from brush import GRADES
from building import lantern
from kinds.cards import GLOWS
from kinds.effects import rays
from kinds.landscapes import blossom_branch, ripples, sampan
from kinds.realm import realm
from kinds.sprays import dot, spray
from kinds.vignettes import morning
from ornaments import box, cloud, corners, disc, group, meander_band, mountains, panel, path
from ornaments import blossom_tree, inset, pine, star, text
from registry import particles, picture

FLAME = "M0 0 Q-17 -3 -14 -19 Q-12 -28 -4 -36 Q-4 -26 2 -25 Q1 -38 8 -46 Q19 -28 15 -14 Q12 -2 0 0Z"

MOONLIGHT = (
    '<filter id="moonlight" color-interpolation-filters="sRGB"><feColorMatrix values="'
    '.66 0 0 0 -.27  0 .7 0 0 -.17  0 .16 .5 0 -.04  0 0 0 1 0"/></filter>'
)


@picture
def night_realm(b):
    """The world map by night, at four fifths of its size, in a frame."""
    world = copy(b)
    world.w, world.h = 1136, 768
    w, h = b.w - 42, b.h - 60
    view = f'{MOONLIGHT}<g filter="url(#moonlight)">{group(realm(world), 0, -37, 0.8)}</g>'
    view += disc(96, 54, 52, "moon") + cloud(124, 78, 80, "#c8d8dc", 0.55)
    frame = group(panel(8, 24, b.w - 16, b.h - 34, 0, "inkdeep"), shadow=True)
    return frame + inset(view, 21, 37, w, h) + corners(27, 43, w - 12, h - 12)


@picture
def spirit_plate(b):
    """A plate for a region's name, on a cloud, under a spirit's flame."""
    body = disc(0, -14, 40, "glowjade", opacity=0.7) + cloud(0, 30, 78, "#fff6dd", 0.95, "#8a5a1c")
    body += group(path(FLAME, "#9fe8c8", "#2f7a55", 1.2), 0, -12, 0.82)
    body += group(path(FLAME, "#f2fff4"), 0, -13, 0.42)
    body += group(box(-40, -17, 80, 34, 6, "lacquer", "gold", 2.4), shadow=True)
    return group(body, b.w / 2, b.h / 2)


@particles
def summon_smoke(b):
    """The smoke through which a soul rises; it ends by itself."""
    tones = (1, 0.95, 0.82, 0.55), (0.85, 0.9, 0.9, 0)
    look = dict(angle=100, spread=16, area=(120, 80), growth=1.7, glowing=False, duration=1.1)
    return spray(44, (1.4, 0.3), (70, 25), 66, *tones, **look), dot(b, "smoke")


@picture
def soul_stage(b):
    """A night lit in a grade's colour, above the cauldron's mouth; the caption names the grade."""
    light, middle, dark = GRADES[b.grade]
    w, h, x, y = b.w, b.h, b.w / 2, b.h * 0.45
    rank = list(GRADES).index(b.grade)
    body = box(0, 0, w, h, 0, "inkdeep") + box(0, 0, w, h, 0, dark, opacity=0.75)
    body += rays(x, y, w * 0.72, 10 + 2 * rank, 9, light, 0.14 + 0.04 * rank)
    body += disc(x, y, w * 0.5, GLOWS[b.grade], opacity=0.8)
    body += mountains(b.dice, w, h, h * 0.78, 26, middle, 0.45)
    body += mountains(b.dice, w, h, h * 0.9, 18, "#0b1113", 0.75)
    for _ in range(6 + 7 * rank):
        at = b.dice.uniform(10, w - 10), b.dice.uniform(10, h * 0.8)
        body += star(*at, b.dice.uniform(2, 6), "#fff6d0", "none", 0, 4, 0.28)
    body += cloud(52, h * 0.62, 84, light, 0.5) + cloud(78, h * 0.7, 56, light, 0.35)
    banner = path("M34 0 h50 v142 l-25 -14 l-25 14Z", f"grade{b.grade}", "gold", 2.4)
    body += group(banner, shadow=True)
    for i, sign in enumerate(b.caption):
        body += text(sign, 59, 40 + 46 * i, 36, "#fffbe8", outline=dark, thick=3)
    return body + box(1.5, 1.5, w - 3, h - 3, 0, "none", "gold", 3)


@picture
def soul_mist(b):
    """The cauldron's mouth, and the clouds on which a soul's card stands."""
    x, rim = b.w / 2, b.h - 38
    body = path(f"M{x - 104} {rim} q-2 22 12 35 h184 q14 -13 12 -35Z", "copper", "#3a2010", 1.8)
    body += meander_band(x - 90, rim + 16, 180, 11, opacity=0.9)
    body += box(x - 116, rim - 4, 232, 13, 6, "copper", "#3a2010", 1.6)
    for off, up, size in ((-46, 11, 78), (44, 10, 72), (-112, 12, 96), (114, 14, 100)):
        body += cloud(x + off, rim - up, size, "#fff6dd", 1, "#c9b07a")
    return body


@picture
def value_rows(b):
    """The ground of a soul's values: a line for level and stars over four rows in two columns."""
    body = box(1, 1, b.w - 2, b.h - 2, 6, "#0b1113", "#8a6a3a", 1.2, 0.8)
    body += "".join(box(4, y, b.w - 8, 29, 2, "#33444a", opacity=0.5) for y in (38, 96))
    return body + path(f"M8 37 h{b.w - 16} M{b.w / 2} 42 V{b.h - 8}", line="#8a6a3a", opacity=0.7)


@picture
def heading(b):
    """A small heading between two lines."""
    x, y, gap = b.w / 2, b.h / 2, len(b.caption) * 11 + 18
    lines = path(f"M2 {y} H{x - gap} M{x + gap} {y} H{b.w - 2}", line="#b98b4c", thick=1.4)
    ends = "".join(star(x + side * gap, y, 6, "gold", "none", 0, 4, 0.5) for side in (-1, 1))
    return lines + ends + text(b.caption, x, y, 22)


@picture
def skill_places(b):
    """A column of four sockets for skills, under its caption."""
    x = b.w / 2
    body = box(1, 1, b.w - 2, b.h - 2, 10, "#0b1113", "gold", 1.4, 0.72) + text(
        b.caption, x, 21, 22
    )
    for i in range(4):
        body += box(x - 31, 45 + 76 * i, 62, 62, 9, "#0b1113", "#8a6a3a", 1, 0.7)
        body += cloud(x + 2, 79 + 76 * i, 34, "#8a6a3a", 0.3)
    return body


@picture
def soul_card(b):
    """A small card for a soul's head. Its ground shines through it when it is darkened."""
    body = box(4, 3, b.w - 8, b.h - 6, 8, "#fffbe9", opacity=0.5)
    body += rays(b.w / 2, b.h * 0.5, 56, 20, 0, "#e9b94f", 0.55)
    body += box(4, 3, b.w - 8, b.h - 6, 8, "none", "#2f5244", 4)
    body += box(6, 5, b.w - 12, b.h - 10, 6, "none", "gold", 1.6)
    body += corners(12, 11, b.w - 24, b.h - 42, 0.34)
    return body + box(4, b.h * 0.9 - 11, b.w - 8, 22, 5, "ink", "gold", 1.2)


def lattice(x, y, w, h, paper):
    bars = "".join(f"M{x + w * i / 3:.1f} {y} v{h}" for i in (1, 2))
    bars += "".join(f"M{x} {y + h * i / 5:.1f} h{w}" for i in range(1, 5))
    return box(x, y, w, h, 1, paper, "#3a2010", 3) + path(bars, line="#3a2010", thick=1.6)


def lit_room(w, h):
    body = box(0, 0, w, h, 0, "#5b3a25") + disc(w / 2, h * 0.52, w * 0.5, "glow", opacity=0.6)
    body += lattice(24, 104, 40, 72, "amber") + lattice(w - 64, 104, 40, 72, "amber")
    body += box(w / 2 - 76, 32, 152, 27, 4, "ink", "gold", 1.6)  # for the time that is left
    body += meander_band(w / 2 - 70, 41, 142, 9, opacity=0.07)
    body += box(w / 2 - 58, h * 0.54 - 65, 116, 124, 8, "parchment")  # behind the card
    return body + "".join(
        disc(x, 62, 34, "glow", opacity=0.8) + lantern(x, 60, 2) for x in (36, w - 36)
    )


def shuttered_room(w, h):
    body = box(0, 0, w, h, 0, "#33241a")
    body += "".join(
        box(x, 20, 29, h, 0, "wood", "#2a1710", 1.4, 0.6) for x in range(20, w - 30, 29)
    )
    for turn in (-16, 16):
        body += group(box(-112, -9, 224, 18, 2, "wood", "#2a1710", 1.4), w / 2, 116, turn=turn)
    lock = path("M-13 -10 v-14 h26 v14", line="#d9a441", thick=5)
    lock += box(-26, -12, 52, 32, 5, "gold", "#5b3214", 1.6) + text("锁", 0, 4, 22, "#4b2510")
    unlit = "".join(group(lantern(x, 60, 2), opacity=0.45) for x in (36, w - 36))
    return body + group(lock, w / 2, 116, shadow=True) + unlit


@picture
def inn_room(b):
    """A room of the inn between its columns, under tiled eaves; look=shuttered for a locked one."""
    w, h = b.w, b.h
    room = shuttered_room if b.option("look") == "shuttered" else lit_room
    body = inset(room(w, h), 0, 0, w, h) + box(0, h - 62, w, 62, 0, "#2a1710")
    body += box(0, h - 66, w, 5, 0, "wood")
    body += "".join(box(x, 0, 9, h, 0, "lacquer", "#2a1208", 1) for x in (0.5, w - 9.5))
    body += box(0, 19, w, 8, 0, "lacquer") + box(0, 0, w, 18, 0, "roof")
    for x in range(8, w, 16):
        body += path(f"M{x} 3 v13", line="#1f2a2e", thick=5, opacity=0.35)
        body += disc(x, 18, 5, "roof", "#d9a441", 1)
    return body + box(0, 0, w, 4, 0, "gold") + box(0, h - 3, w, 3, 0, "gold")


@picture
def inn_yard(b):
    """The evening behind the inn's rooms."""
    body = box(0, 0, b.w, b.h, 0, "night") + disc(b.w * 0.86, b.h * 0.62, 46, "moon")
    body += mountains(b.dice, b.w, b.h, b.h * 0.8, 34, "#22333c", 0.6)
    body += mountains(b.dice, b.w, b.h, b.h * 0.93, 14, "#14202c", 0.9)
    for x in (0.13, 0.46, 0.77):
        body += blossom_tree(b.dice, b.w * x, b.h - 12, 1.9) + pine(b.w * x + 130, b.h - 14, 1.8)
    return body + box(1, 1, b.w - 2, b.h - 2, 0, "none", "gold", 2)


@picture
def book_page(b):
    """The page on which the cards lie, with a dark line at its foot for the collection rate."""
    shore = b.h * 0.72
    view = morning(b, shore, -1) + box(0, shore, b.w, b.h, 0, "water")
    view += ripples(b, shore, 50, "#eef6ee", 0.5) + sampan(b.w * 0.42, shore + 38, 0.6)
    view += box(0, 0, b.w, b.h, 0, "#f7ebcd", opacity=0.3) + blossom_branch(b, -8, -10, 260, 0.36)
    body = box(1, 1, b.w - 2, b.h - 2, 7, "gold") + inset(view, 4, 4, b.w - 8, b.h - 8)
    body += box(4, 4, b.w - 8, b.h - 8, 3, "none", "#2f5244", 3)
    body += box(4, b.h - 52, b.w - 8, 48, 4, "ink", "gold", 1.5)
    return body + meander_band(24, b.h - 33, 250, 10) + meander_band(b.w - 274, b.h - 33, 250, 10)
