"""The stage map: stretches of road, the camps on them and the boss at their end."""

from math import sin

from arms import halberd
from building import battlement, flag, house, tent
from brush import GRADES
from ornaments import (
    blossom_tree,
    box,
    clipped,
    cloud,
    disc,
    group,
    inset,
    meander_band,
    mountains,
    panel,
    path,
    pine,
    text,
)
from registry import picture

from .realm import peak

BOSS = 0.77  # where he stands, in parts of a row's width


def framed(body, x, y, w, h):
    """A view cut to a card with a gold edge."""
    edge = box(x, y, w, h, 7, "none", "#5b3a25", 3) + box(x, y, w, h, 7, "none", "#d9a441", 1.4)
    return clipped("card", box(x, y, w, h, 7), body) + edge


@picture
def stage_panel(b):
    """A panel with misty mountains in its lower part, which short lists leave free."""
    w, h = b.w - 38, b.h - 42
    view = disc(w * 0.78, h * 0.745, 32, "sun", opacity=0.75)
    for i, fill in enumerate(("farhills", "midhills")):
        view += mountains(b.dice, w, h, h * (0.76 + i * 0.1), 30 - i * 8, fill, 0.8)
    for x, high in ((0.05, 120), (0.14, 84), (0.22, 56), (0.95, 104), (0.87, 66)):
        view += peak(b.dice, w * x, h + 4, high)
    view += cloud(w * 0.33, h * 0.8, 90) + cloud(w * 0.68, h * 0.86, 70)
    body = group(panel(6, 6, b.w - 12, b.h - 16, 0), shadow=True)
    return body + inset(view, 19, 19, w, h)


@picture
def stage_rule(b):
    """The line on which the tabs stand."""
    return box(0, 0, b.w, b.h, 2, "gold") + box(1, 1.5, b.w - 2, b.h - 3, 1, "lacquer")


def fortress(x, foot, roof):
    """The boss's stronghold: a wall with a tower on either side of him."""
    body = battlement(x - 112, foot - 30, 224, 30, tooth=8)
    for side in (-1, 1):
        body += group(house(84, 1, roof, 2)[0], x + side * 104, foot - 38, 0.42)
        body += battlement(x + side * 104 - 23, foot - 36, 46, 38, tooth=7)
    return body


@picture
def road(b):
    """A stretch of road towards a stronghold; land=meadow or gorge. The lowest sixth is empty."""
    w, h = b.w, b.h * 5 / 6
    is_gorge = b.option("land") == "gorge"
    sky, hills, soil = (
        ("#efc795", ("#c2977a", "#96705e"), "clay")
        if is_gorge
        else ("#e9e6c8", ("#a3b8ae", "#6f9486"), "meadow")
    )
    body = box(0, 0, w, h, 0, sky) + disc(w * (0.53 if is_gorge else 0.58), 17, 11, "sun")
    for i, fill in enumerate(hills):
        body += group(mountains(b.dice, w * 3, h * 3, 70 + i * 36, 30, fill, 0.85), scale=1 / 3)
    body += path(f"M0 46 Q{w * 0.25} 36 {w * 0.5} 44 T{w} 42 V{h} H0Z", soil)
    if not is_gorge:
        body += path(f"M{w * 0.545} 45 q-22 12 -12 22 t-22 20 h40 q22 -12 12 -22 t-4 -20Z", "water")

    way = "M" + " L".join(f"{x} {68 + 5 * sin(x / 39):.1f}" for x in range(0, int(w * 0.65), 8))
    body += path(way, line="#8d6a38", thick=17, opacity=0.5) + path(way, line="#f0dfb2", thick=14)
    body += path(way, line="#8f2318", thick=2.2, opacity=0.6, more=' stroke-dasharray="5 9"')
    if not is_gorge:
        body += path(f"M{w * 0.505} 72 q26 -14 52 -4 v-11 q-26 -10 -52 4Z", "wood", "#3a2416", 1)

    for x in (0.075, 0.208, 0.228, 0.355, 0.375, 0.5, 0.6, 0.95, 0.975):
        x, y = w * x + b.dice.uniform(-4, 4), b.dice.uniform(47, 54)
        if is_gorge:
            rock = path("M-13 0 L-9 -17 L-2 -23 L6 -14 L9 -15 L14 0Z", "brick", "#5b3a25", 1)
            body += group(rock, x, y, b.dice.uniform(0.6, 1.2))
        elif b.dice.random() < 0.35:
            body += blossom_tree(b.dice, x, y, 0.45)
        else:
            body += pine(x, y, b.dice.uniform(0.5, 0.7))
    body += fortress(w * BOSS, 76, "roofslate" if is_gorge else "roof")
    return framed(body, 2, 2, w - 4, h - 4)


@picture
def elite_row(b):
    """A gallery at night, with a light where each of four bosses stands."""
    w, h = b.w, b.h
    body = box(0, 0, w, h, 0, "ink")
    body += group(mountains(b.dice, w * 2, h * 2, h * 1.2, 34, "#4c6473", 0.45), scale=0.5)
    for i in range(4):
        body += disc(w * (0.145 + 0.22 * i), h / 2, 92, "glowred", opacity=0.4, ry=60)
    body += meander_band(8, h - 17, w - 16, 7, opacity=0.35)
    return framed(body + cloud(w * 0.94, h * 0.5, 64, "#d9a441", 0.35), 2, 3, w - 4, h - 6)


@picture
def place_plate(b):
    """An upright tablet for a place's name, as high as the road that it stands on."""
    x, y, w, h = 1, 17, b.w - 2, b.h - 34
    return box(x, y, w, h, 7, "lacquer", "gold", 1.6) + box(x + 5, y + 2, w - 10, h - 4, 3)


@picture
def stage_camp(b):
    """An enemy's camp; state=done (under the player's flag), open or locked."""
    state = b.option("state")
    cloth, stripes = {
        "done": ("parchment", "jade"),
        "open": ("parchment", "lacquer"),
        "locked": ("ashes", "disabled"),
    }[state]
    body = group(tent(cloth, stripes), 0, 0, 0.46, scale_y=0.54)
    if state == "locked":
        shackle = path("M-5 -16 v-5 a5 5 0 0 1 10 0 v5", line="#33444a", thick=2.6)
        body += shackle + box(-8, -17, 16, 13, 2, "ink", "#c4bfb3", 1)
        body += disc(0, -11, 2, "#c4bfb3")
    else:
        sign, colour = ("胜", "jade") if state == "done" else ("战", "red")
        body = flag(15, -8, colour, sign, 46) + body
    return group(body, b.w / 2, b.h - 9)


@picture
def boss_frame(b):
    """Crossed halberds and a lacquer ring, to lie behind a boss's head."""
    x, y = b.w / 2, b.h / 2
    arms = "".join(group(halberd(), x + side * 8, y - 2, 0.74, side * 62) for side in (-1, 1))
    return arms + disc(x, y - 2, 41, "lacquer", "#2a0f08", 1.2)


@picture
def rating(b):
    """A rating's seal in the colour of grade=. It stands at the right, beside what it rates."""
    r = b.h / 2 - 1
    x = b.w - r - 2
    body = disc(x, b.h / 2, r, "gold", "#3a2416", 1) + disc(x, b.h / 2, r - 2.5, f"grade{b.grade}")
    letter = text(b.caption, x, b.h / 2, r * 1.45, "#fffbe6", outline=GRADES[b.grade][2], thick=3)
    return body + letter.replace("<text", '<text font-weight="bold"')
