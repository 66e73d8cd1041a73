"""The screens of victory and defeat, and the box that dialogues are spoken in."""

import math

from arms import arm
from ornaments import (
    bird,
    box,
    cloud,
    corners,
    disc,
    fitted,
    group,
    meander_band,
    mountains,
    path,
    pine,
    ribbon,
    spaced,
    star,
    text,
)
from registry import picture
from things import thing


def rays(x, y, length, count, fill, opacity):
    """A sunburst about x, y."""
    half = length * math.tan(math.pi / count / 2)
    ray = path(f"M0 0 L{length} {-half:.1f} V{half:.1f}Z", fill)
    fan = "".join(group(ray, turn=360 * i / count) for i in range(count))
    return group(fan, x, y, opacity=opacity)


def framed(b, view, frame):
    """A view in a frame that fills the picture to its corners."""
    body = view + box(6, 6, b.w - 12, b.h - 12, 0, "none", frame, 14)
    body += box(1, 1, b.w - 2, b.h - 2, 0, "none", "#2a0f08", 2)
    body += box(5, 5, b.w - 10, b.h - 10, 0, "none", "gold", 2)
    body += box(13, 13, b.w - 26, b.h - 26, 0, "none", "#8a5a1c", 1.5)
    return body + corners(20, 20, b.w - 40, b.h - 40, 0.8)


@picture
def victory_panel(b):
    """The sun rising over misty hills, where the rating is stamped."""
    x, y = b.w / 2, b.h * 0.293
    view = box(0, 0, b.w, b.h, 0, "#f0e0bd") + box(0, 0, b.w, b.h, 0, "sky")
    view += rays(x, y, b.w * 0.7, 20, "#e9a94a", 0.22) + disc(x, y, 190, "glow", opacity=0.8)
    view += disc(x, y, 66, "sun", opacity=0.85)
    view += mountains(b.dice, b.w, b.h, b.h * 0.38, 34, "farhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.5, 30, "midhills", 1)
    view += mountains(b.dice, b.w, b.h, b.h * 0.88, 16, "#688583", 0.3)
    view += bird(150, 48) + bird(182, 38, 0.7) + bird(b.w - 160, 44, 0.8)
    for side in (1, -1):
        view += pine(x + side * 352, b.h - 16, 0.8) + pine(x + side * 326, b.h - 14, 0.55)
    return framed(b, view, "lacquer")


@picture
def defeat_panel(b):
    """The field at night: a torn flag, and weapons left in the ground."""
    view = box(0, 0, b.w, b.h, 0, "#1b2b3a") + box(0, 0, b.w, b.h, 0, "night", opacity=0.8)
    view += disc(150, 150, 130, "moon", opacity=0.85)
    view += cloud(96, 196, 120, "#566b78", 0.8) + cloud(226, 118, 90, "#566b78", 0.6)
    for base, rough, fill in ((0.56, 40, "#33484f"), (0.68, 28, "#26373d"), (0.8, 10, "#151d20")):
        view += mountains(b.dice, b.w, b.h, b.h * base, rough, fill, 1)
    cloth = "M3 -238 Q50 -250 104 -232 l-22 18 l26 14 l-30 12 l18 24 l-26 -2 l8 28 l-30 -16"
    flag = box(-3, -246, 6, 256, 2, "wood") + disc(0, -250, 6, "gold")
    flag += path(f"{cloth} l-12 20 L3 -146Z", "lacquer", "#8a5a1c", 2) + text("帅", 40, -196, 50)
    view += group(flag, 92, b.h * 0.8, turn=9, shadow=True)
    view += group(arm("sword"), 206, b.h * 0.7, 0.95, 194, shadow=True)
    view += group(arm("spear"), 58, b.h * 0.68, 0.9, -16, shadow=True)
    view += mountains(b.dice, b.w, b.h, b.h * 0.81, 6, "#10181b", 1)
    view += group(thing("helmet"), 156, b.h * 0.765, 0.6, -24, shadow=True)
    return framed(b, view, "ink")


@picture
def result_title(b):
    """Two large signs on a ribbon between clouds; face=disabled is the cold one of a defeat."""
    won = b.face == "normal"
    x, y = b.w / 2, b.h / 2
    pole = group(arm("halberd" if won else "spear"), 112, 0, turn=76)
    body = group(pole, x, y) + group(pole, x, y, -1, scale_y=1)
    body += ribbon(x, y, b.w * 0.66, 72, "lacquer" if won else "ink")
    for side in (1, -1):
        body += cloud(x + side * 128, y + 32, 76, "#fff6dd" if won else "#9fb0b5", 1, "#8a5a1c")
    words = text(
        spaced(b.caption), x, y - 1, 60, "amber" if won else "silver", outline="#2a0f08", thick=6
    )
    return group(body, shadow=True) + words


@picture
def result_box(b):
    """A sheet for a few figures, under a dark heading."""
    body = box(2, 2, b.w - 4, b.h - 5, 7, "gold") + box(4, 4, b.w - 8, b.h - 9, 5, "parchment")
    return group(body + box(4, 4, b.w - 8, 33, 5, "ink"), shadow=True)


@picture
def rating_medal(b):
    """A medal in a grade's colour with the rating's letter, and its word= on a ribbon."""
    x, y, r = b.w / 2, b.h / 2 - 2, b.w * 0.47
    body = star(x, y, r, "gold", "#6d4212", 1.5, 24, 0.86)
    body += disc(x, y, r * 0.78, f"grade{b.grade}", "#fbe6a8", 3)
    body += rays(x, y, r * 0.74, 12, "#fff", 0.14) + disc(x, y, r * 0.68, "none", "#fff", 1, 0.5)
    body += text(b.caption, x, y - 8, r * 1.4, "#fffbe8", outline="#3a1a08", thick=9)
    body += text(b.caption, x, y - 8, r * 1.4, "#fffbe8", outline="#fffbe8", thick=3)
    body += ribbon(x, b.h - 26, b.w - 14, 36, "lacquer") + text(b.option("word"), x, b.h - 26, 25)
    return group(body, shadow=True)


@picture
def card_tray(b):
    """An ink tray with five places for cards."""
    body = box(2, 2, b.w - 4, b.h - 5, 10, "gold") + box(4, 4, b.w - 8, b.h - 9, 8, "ink")
    body = group(body, shadow=True)
    for place in range(-2, 3):
        x = b.w / 2 + place * 150
        body += box(x - 61, 17, 122, b.h - 36, 9, "inkdeep", "#8a6a3a", 1.2)
        body += disc(x, b.h / 2, 40, "none", "#d9a441", 1.2, 0.25)
        body += cloud(x + 2, b.h / 2 + 4, 58, "#d9a441", 0.22)
    return body


def card_face(b, rim, light):
    """A card that lies face up: a light for a thing, and a plate for its name."""
    body = box(2, 2, b.w - 4, b.h - 6, 11, "gold") + box(5, 5, b.w - 10, b.h - 12, 8, rim)
    body = group(body, shadow=True) + rays(b.w / 2, 66, 54, 12, light, 0.35)
    return (
        body + disc(b.w / 2, 66, 56, "glow", opacity=0.8) + box(7, b.h - 47, b.w - 14, 34, 4, "ink")
    )


@picture
def reward_card(b):
    """The ground of one reward."""
    return card_face(b, "parchment", "#d9a441")


@picture
def spoils_card(b):
    """The picked card: the chest that the rewards come out of."""
    body = card_face(b, "lacquer", "#ffd977") + group(thing("chest"), b.w / 2, 68, 1, shadow=True)
    return body + fitted(b.caption, b.w / 2, b.h - 30, b.w - 24, 24)


@picture
def advice_row(b):
    """A dark strip with a counsellor's scroll at its head."""
    body = box(1, 1, b.w - 2, b.h - 2, 8, "#0f1618", "gold", 1.2, 0.8)
    return body + group(thing("scroll"), 32, b.h / 2, 0.4)


@picture
def talk_box(b):
    """A band of ink, behind which the speaker stands; a gold mark asks for the next tap."""
    body = box(0, 4, b.w, b.h - 4, 0, "ink")
    body += box(0, 0, b.w, 6, 0, "lacquer") + box(0, 0, b.w, 2, 0, "#e9c070")
    body += box(0, 6, b.w, 1.5, 0, "#d9a441") + meander_band(4, b.h - 16, b.w - 8, 8, opacity=0.25)
    for x, y, size in ((0.62, 0.74, 70), (0.7, 0.66, 100), (0.3, 0.72, 80)):
        body += cloud(b.w * x, b.h * y, size, "#8fa3a0", 0.07)
    return body + path(f"M{b.w / 2 - 10} {b.h - 34} h20 l-10 12Z", "gold", "#5e130c", 1)
