"""Weapons and the cards they lie on."""

from arms import own_arm, sword
from ornaments import box, clipped, corners, disc, group, path, star, text
from registry import picture
from things import pack

from .activities import hanging_lantern, pillar, upright
from .vignettes import morning

GLOWS = {
    "white": "soft",
    "green": "glowjade",
    "blue": "glowblue",
    "purple": "glowviolet",
    "gold": "glow",
}


@picture
def weapon(b):
    """A weapon (arm=) on a light in its grade's colour."""
    r = min(b.w, b.h) / 2
    return disc(b.w / 2, b.h / 2, r, GLOWS[b.grade], opacity=0.45) + group(
        group(own_arm(b), b.w / 2, b.h / 2, r / 84, 40), shadow=True
    )


@picture
def weapon_card(b):
    """A weapon upright, to lie on a card's ground between the plates of its name and its stars."""
    x, y = b.w / 2, b.h * 0.465
    light = disc(x, y, b.w * 0.46, GLOWS[b.grade], opacity=0.8, ry=b.h * 0.42)
    return group(light + group(own_arm(b), x, y, b.h / 256, 8), shadow=True)


@picture
def card(b):
    """A card's ground in a grade's colour; stars= of them along the lower edge."""
    body = box(2, 2, b.w - 4, b.h - 6, 11, "gold") + box(
        6, 6, b.w - 12, b.h - 14, 8, f"grade{b.grade}"
    )
    body += box(15, 15, b.w - 30, b.h - 32, 4, "parchment", "gold", 2)
    body += disc(b.w / 2, b.h * 0.45, b.w * 0.34, f"grade{b.grade}", opacity=0.16)
    body += disc(b.w / 2, b.h * 0.45, b.w * 0.27, "none", f"grade{b.grade}", 2, 0.3)
    count = int(b.number("stars"))
    body += "".join(star(b.w / 2 + (i - (count - 1) / 2) * 24, b.h - 32, 11) for i in range(count))
    return group(body, shadow=True) + corners(22, 22, b.w - 44, b.h - 46, 0.55)


@picture
def card_back(b):
    """The back of a card with one large character."""
    body = box(2, 2, b.w - 4, b.h - 6, 11, "gold") + box(
        6, 6, b.w - 12, b.h - 14, 8, b.option("colour", "lacquer")
    )
    lines = "".join(
        f"M{x} 16 l{-b.h * 0.3} {b.h - 34}" for x in range(30, int(b.w + b.h * 0.3), 18)
    )
    inside = f'<rect x="14" y="14" width="{b.w - 28}" height="{b.h - 30}" rx="4"/>'
    body += clipped("back", inside, path(lines, line="gold", thick=1, opacity=0.22))
    r = b.w * 0.27
    return (
        group(body, shadow=True)
        + disc(b.w / 2, b.h / 2 - 2, r, "gold")
        + disc(b.w / 2, b.h / 2 - 2, r * 0.88, "ink")
        + text(b.caption, b.w / 2, b.h / 2 - 2, r * 1.15)
    )


@picture
def grade_badge(b):
    """A small shield in the grade's colour: the rank of a soul's weapon."""
    shield = path(
        "M-15 -15 Q0 -21 15 -15 V4 Q11 15 0 20 Q-11 15 -15 4Z", f"grade{b.grade}", "gold", 2.6
    )
    body = shield + star(0, -1, 9, "#fffbe8", "none")
    return group(body, b.w / 2, b.h / 2, min(b.w, b.h) / 44)


@picture
def library_cell(b):
    """A weapon's place in the library, with a plate for its name. The wall shines through it, so
    that a darkened weapon is seen as its shadow."""
    body = box(4, 3, b.w - 8, b.h - 6, 8, "#fffbe9", opacity=0.5)
    body += box(4, 3, b.w - 8, b.h - 6, 8, "none", "#8f2318", 4)
    body += box(6, 5, b.w - 12, b.h - 10, 6, "none", "gold", 1.6)
    body += corners(12, 11, b.w - 24, b.h - 47, 0.34)
    return body + box(4, b.h * 0.9 - 13, b.w - 8, 27, 6, "lacquer", "gold", 1.4)


@picture
def card_pack(b):
    """A closed packet of cards in a grade's colour."""
    r = min(b.w, b.h) / 98
    return group(group(pack(f"grade{b.grade}"), b.w / 2, b.h / 2, r), shadow=True)


@picture
def card_plates(b):
    """What lies on a weapon's card: plates for its name, its bearer, its attack and defence.
    writing=dark makes them of paper."""
    is_paper = b.option("writing", "bright") == "dark"
    plate, side = ("parchment", "parchment") if is_paper else ("ink", "lacquer")
    rim = "#8f2318" if is_paper else "gold"
    body = box(30, b.h * 0.07 - 14, b.w - 60, 28, 6, plate, rim, 1.5)
    body += box(6, b.h / 2 - 62, 33, 124, 6, side, rim, 1.5)
    y = b.h * 0.94
    if is_paper:
        body += box(30, y - 10, b.w - 45, 21, 6, plate, rim, 1.5)
    else:  # one plate for both the stars and the figures
        top = b.h * 0.86 - 16
        body += box(42, top, b.w - 44, y + 11 - top, 8, plate, rim, 1.5)
    look = {"fill": rim, "outline": rim, "thick": 0.5} if is_paper else {}
    signs = text("攻", b.w * 0.37 - 13, y, 16, **look) + text("防", b.w * 0.75 - 13, y, 16, **look)
    return group(body, shadow=True) + signs


@picture
def armoury_wall(b):
    """A painted screen between two pillars for cards to hang on, light enough to set off the dark
    ones."""
    no_sun = -1  # it would shine through the cards
    body = morning(b, b.h * 0.86, no_sun) + box(0, 0, b.w, b.h, 0, "#f7ebcd", opacity=0.4)
    for x, words in ((24, "宝剑锋从磨砺出"), (b.w - 24, "神兵气自斗牛来")):
        body += pillar(x, 0, b.h, 42) + hanging_lantern(x, 52, 2.2, 52)
        body += box(x - 15, 110, 30, 212, 3, "ink", "gold", 1.6) + upright(words, x, 134, 24)
        body += group(sword(), x, 388, 0.62, shadow=True)
    body += box(0, 0, b.w, 9, 0, "lacquer") + box(0, 9, b.w, 1.5, 0, "#d9a441")
    return body + box(1.5, 1.5, b.w - 3, b.h - 3, 0, "none", "gold", 3)
