"""The home city: its ground, buildings and wall, each in five levels."""

from random import Random

from arms import arm
from building import battlement, flag, house, lantern, palisade
from ornaments import (
    bird,
    blossom_tree,
    box,
    cloud,
    disc,
    group,
    mountains,
    path,
    pine,
    plate,
    text,
)
from registry import picture

# Level: storeys, roof, walls' share of the picture's width.
LEVELS = {
    1: (1, "roofstraw", 0.5),
    2: (1, "roof", 0.56),
    3: (2, "roof", 0.54),
    4: (2, "roofred", 0.6),
    5: (3, "roofred", 0.58),
}


def level(b):
    """The number at the end of the family's name."""
    return int(b.option("level", b.picks[-1] if b.picks else 1))


def logs(x, y):
    rows = ((0, 0), (13, 0), (26, 0), (6.5, -11), (19.5, -11), (13, -22))
    return group(
        "".join(
            disc(dx, dy, 6.4, "#c79a62", "#5b3a25", 1.6) + disc(dx, dy, 2.6, "none", "#8a5f38", 1)
            for dx, dy in rows
        ),
        x,
        y - 6,
    )


def sacks(x, y):
    one = path(
        "M-9 0 Q-13 -13 -4 -16 L-6 -20 H6 L4 -16 Q13 -13 9 0Z", "parchmentdeep", "#6d4f24", 1.2
    )
    return group(group(one, 0, 0) + group(one, 19, 0) + group(one, 9, -13), x, y)


def forge(x, y):
    anvil = path(
        "M-18 -14 H16 Q12 -7 5 -6 V-1 H10 V3 H-10 V-1 H-5 V-6 Q-14 -7 -18 -14Z",
        "silver",
        "#2a3336",
        1,
    )
    sparks = disc(-2, -20, 12, "glowred", opacity=0.8)
    return group(sparks + anvil, x, y - 3)


def rack(x, y):
    arms = "".join(
        group(arm(kind), i * 11, -28, 0.34)
        for i, kind in enumerate(("spear", "glaive", "halberd", "sword"))
    )
    return group(
        box(-7, -22, 48, 3, 1, "wood")
        + arms
        + box(-7, -10, 48, 3, 1, "wood")
        + box(-7, -24, 3, 24, 1, "wood")
        + box(38, -24, 3, 24, 1, "wood"),
        x,
        y,
    )


def jars(x, y):
    one = path("M-7 0 Q-11 -12 -5 -17 H5 Q11 -12 7 0Z", "copper", "#4b2d1a", 1) + box(
        -5.5, -20, 11, 4, 1, "red"
    )
    return group(group(one) + group(one, 16, 0) + lantern(-14, -34, 0.9), x, y)


PROPS = {
    "logs": logs,
    "sacks": sacks,
    "forge": forge,
    "rack": rack,
    "jars": jars,
    "drum": lambda x, y: group(
        disc(0, -16, 14, "lacquer", "gold", 2.4)
        + disc(0, -16, 9, "parchment")
        + path("M-9 0 L-4 -8 M9 0 L4 -8", line="wood", thick=3),
        x,
        y,
    ),
}


def building_site(b, foot):
    """Not built yet: a fenced plot with a frame of beams."""
    w = b.w * 0.66
    beams = "".join(
        box(b.w / 2 + k * w * 0.36 - 3, foot - b.h * 0.46, 6, b.h * 0.46, 1, "wood", "#33200f", 0.8)
        for k in (-1, -0.33, 0.33, 1)
    )
    beams += box(b.w / 2 - w * 0.44, foot - b.h * 0.46, w * 0.88, 6, 1, "wood", "#33200f", 0.8)
    beams += path(
        f"M{b.w / 2 - w * 0.44} {foot - b.h * 0.45} L{b.w / 2} {foot - b.h * 0.64}"
        f" L{b.w / 2 + w * 0.44} {foot - b.h * 0.45}",
        line="#6d4428",
        thick=5,
    )
    ground = disc(b.w / 2, foot, w * 0.66, "#a98f5f", "#7c6640", 1.4, ry=b.h * 0.08)
    return ground + beams + palisade(b.w / 2 - w / 2, foot - 12, w, 18) + logs(b.w * 0.2, foot + 4)


@picture
def building(b):
    """A town building by level 0 to 5; sign= its banner's character, prop= what lies before it."""
    foot, n = b.h * 0.84, level(b)
    if n == 0:
        return group(building_site(b, foot), shadow=True)
    storeys, tiles, share = LEVELS[n]
    tall = b.option("style") == "tall"
    tiles = b.option("roof", tiles) if n > 1 else tiles
    wall = "#cfae78" if n == 1 else "#e4cfa0"
    body, height = house(b.w * share, storeys + tall, tiles, 5 if n > 3 else 4, wall)
    scale = min(1.0, foot * 0.985 / height)
    parts = []
    if n in (4, 5):  # wings
        wing, _ = house(b.w * 0.26, 1, tiles, 2, wall)
        parts += [group(wing, b.w / 2 + side * b.w * 0.34, foot + 1, 0.9) for side in (-1, 1)]
    parts.append(group(body, b.w / 2, foot, scale))
    if sign := b.option("sign"):
        parts.append(
            flag(
                b.w * 0.1,
                foot + 8,
                "lacquer" if n > 2 else "jade",
                sign,
                min(b.h * 0.46, 40 + n * 9),
            )
        )
    if prop := b.option("prop"):
        parts.append(PROPS[prop](b.w * 0.76, foot + 8))
    if n > 2:
        parts.append(lantern(b.w * (0.5 + share / 2 + 0.075), foot - b.w * share * 0.34 + 8, 0.8))
    if n == 5:
        parts.append(pine(b.w * 0.93, foot + 6, 0.95) + pine(b.w * 0.05, foot + 3, 0.8))
    return group("".join(parts), shadow=True)


@picture
def cauldron(b):
    """The bronze cauldron that calls souls: the higher its level, the brighter what rises from it."""
    n, x, foot = level(b), b.w / 2, b.h * 0.84
    body = disc(x, foot, b.w * 0.4, "rock", "#5d574b", 1.2, ry=b.h * 0.085) + disc(
        x, foot - 7, b.w * 0.33, "rock", "#5d574b", 1.2, ry=b.h * 0.07
    )
    glow = {0: None, 1: None, 2: "glowjade", 3: "glowblue", 4: "glow", 5: "glowred"}[min(n, 5)]
    if glow:
        body += disc(x, foot - b.h * 0.52, b.w * 0.36, glow, ry=b.h * 0.36)
    u = b.w / 210
    legs = "".join(
        path(
            f"M{k * 34 - 6} -34 L{k * 40 - 5} 2 H{k * 40 + 7} L{k * 34 + 8} -34Z",
            "copper",
            "#3a2010",
            1.4,
        )
        for k in (-1, 0, 1)
    )
    pot = path("M-62 -84 Q-66 -24 0 -22 Q66 -24 62 -84Z", "copper", "#3a2010", 1.8)
    band = path("M-63 -66 Q0 -54 63 -66", line="gold", thick=4) + "".join(
        path(f"M{k} -46 h9 v7 h-5 v-3", line="gold", thick=1.8, opacity=0.8)
        for k in range(-44, 44, 16)
    )
    rim = box(-70, -93, 140, 12, 5, "copper", "#3a2010", 1.6) + disc(0, -93, 60, "#1d120a", ry=7)
    ears = "".join(
        path(
            f"M{k * 52} -92 q{k * 2} -26 {k * 16} -26 q{k * 12} 2 {k * 4} 27",
            line="#3a2010",
            thick=9,
        )
        + path(
            f"M{k * 52} -92 q{k * 2} -26 {k * 16} -26 q{k * 12} 2 {k * 4} 27",
            line="copper",
            thick=5.5,
        )
        for k in (-1, 1)
    )
    if n == 0:
        body += group(legs + pot + rim, x, foot - 6, u * 0.8, opacity=0.75)
        return group(body + palisade(b.w * 0.16, foot - 10, b.w * 0.68, 18), shadow=True)
    smoke = "".join(
        path(
            f"M{k * 22} -98 q{14 * k + 9} -20 {k * 4} -34 q{-12 * k - 8} -16 {k * 6} -30",
            line="#fff6dd",
            thick=7 - abs(k),
            opacity=0.4,
        )
        for k in (-1, 0, 1)
    )
    flame = (
        path(
            "M-20 -94 Q-26 -122 -6 -138 Q-8 -122 4 -116 Q4 -130 14 -136 Q26 -116 18 -94Z",
            "amber" if n > 3 else "jade",
            opacity=0.85,
        )
        if n > 1
        else ""
    )
    return group(
        body + group(ears + smoke + flame + legs + pot + band + rim, x, foot - 6, u * 0.86),
        shadow=True,
    )


@picture
def wall(b):
    """The town wall with the drill ground on which the statues stand, three by six places."""
    n, w, h = level(b), b.w, b.h
    left, right = w * 0.43, w * 0.745  # edges of the drill ground
    top, bottom = h * 0.225, h * 0.84
    material = {1: "wood", 2: "roofstraw", 3: "rock", 4: "rock", 5: "brick"}[n]

    def stretch(x, y, width, height):
        return (
            palisade(x, y, width, height) if n == 1 else battlement(x, y, width, height, material)
        )

    body = path(
        f"M{left} {top} H{right} L{right + 22} {bottom} H{left - 22}Z",
        "paving" if n > 2 else "earth",
        "#7c6640",
        2,
    )
    lines = "".join(
        f"M{left - 22 * k} {top + (bottom - top) * k:.0f} H{right + 22 * k:.0f}"
        for k in (i / 6 for i in range(1, 6))
    )
    lines += "".join(
        f"M{left + (right - left) * k:.0f} {top} L{left - 22 + (right - left + 44) * k:.0f} {bottom}"
        for k in (1 / 3, 2 / 3)
    )
    body += path(lines, line="#6d5a38", thick=1.4, opacity=0.4)
    back = stretch(w * 0.05, top - h * 0.075, w * 0.9, h * 0.085)
    sides = ""
    for x, way in ((left, -1), (right, 1)):
        d = f"M{x} {top} L{x + way * 22} {bottom} h{way * 12} L{x + way * 10} {top - 6}Z"
        sides += path(d, material, "#4f483c", 1)
    towers = ""
    for x in (w * 0.07, w * 0.93):
        towers += stretch(x - w * 0.045, top - h * 0.1, w * 0.09, h * 0.12)
        if n > 2:
            towers += group(
                house(w * 0.085, 1, "roofred" if n == 5 else "roof", 2)[0], x, top - h * 0.105, 0.7
            )
    gate = ""
    middle = (left + right) / 2
    if n > 1:
        gate = stretch(middle - w * 0.1, top - h * 0.1, w * 0.2, h * 0.11)
        gate += path(
            f"M{middle - 18} {top + 5} v-26 a18 18 0 0 1 36 0 v26Z", "#2a1710", "gold", 1.6
        )
        gate += group(
            house(w * 0.16, 1 + (n > 3), "roofred" if n > 3 else "roof", 4)[0],
            middle,
            top - h * 0.105,
            0.7 if n < 4 else 0.56,
        )
    flags = "".join(
        flag(x, y, "red", sign, 54)
        for x, y, sign in ((left - 30, bottom + 4, "练"), (right + 14, bottom + 4, "兵"))
    )
    flags += "".join(flag(w * k, top - h * 0.09, "red", "", 40) for k in (0.2, 0.32, 0.84)[: n - 1])
    return group(back + towers + body + gate + sides + flags, shadow=True)


def meadow(w, h):
    """The land's upper edge: low on the left, a hill for the wall on the right."""
    return (
        f"M0 {h * 0.41} C{w * 0.2} {h * 0.36} {w * 0.34} {h * 0.4} {w * 0.5} {h * 0.385}"
        f" S{w * 0.66} {h * 0.2} {w * 0.78} {h * 0.195} S{w * 0.95} {h * 0.21} {w} {h * 0.23} V{h} H0Z"
    )


@picture
def city_ground(b):
    """The land under the home city. Each level adds to the same hills: trees, roads, ponds, a pagoda."""
    n, w, h = level(b), b.w, b.h
    dice = Random("city")  # the hills don't move when the town grows
    body = box(0, 0, w, h, 0, "sky") + disc(w * 0.47, h * 0.19, 62, "sun")
    for base, rough, fill, opacity, mist in (
        (0.27, 46, "#8fa3a0", 0.45, 0.3),
        (0.34, 40, "#5d7672", 0.55, 0.36),
        (0.41, 26, "#3f5955", 0.6, 0.38),
    ):
        body += mountains(dice, w, h, h * base, rough, fill, opacity)
        body += box(0, h * mist - 40, w, 130, 0, "mist")
    body += "".join(
        cloud(
            dice.uniform(0, w),
            dice.uniform(h * 0.1, h * 0.24),
            dice.uniform(70, 130),
            "#fff6dd",
            0.5,
        )
        for _ in range(7)
    )
    if n > 3:
        pagoda = group(house(70, 5, "roof", 2)[0], w * 0.36, h * 0.37, 0.42, opacity=0.65)
        body += pagoda + group(house(60, 4, "roof", 2)[0], w * 0.62, h * 0.36, 0.36, opacity=0.55)
    body += path(meadow(w, h), "meadow")
    body += patches(dice, w, h, n) + river(w, h, n) + roads(w, h, n) + plants(dice, w, h, n)
    return (
        body
        + bird(w * 0.4, h * 0.15, 1.3)
        + bird(w * 0.42, h * 0.135)
        + bird(w * 0.55, h * 0.12, 1.1)
    )


def patches(dice, w, h, n):
    """Soft light and dark spots; young towns have more bare earth."""
    body = ""
    for _ in range(70):
        x, y = dice.uniform(0, w), dice.uniform(h * 0.44, h)
        bare = dice.random() < 0.5 - n * 0.09
        body += disc(
            x,
            y,
            dice.uniform(30, 110),
            "#c2a877" if bare else dice.choice(("#a9ad6c", "#75803f", "#98a05f")),
            opacity=0.22,
            ry=dice.uniform(7, 20),
        )
    return body


def river(w, h, n):
    """A brook that comes over the hill on the right, and a pond once the town is more than a camp."""
    d = (
        f"M{w * 0.975} {h * 0.16} C{w * 0.93} {h * 0.4} {w * 0.99} {h * 0.55} {w * 0.93} {h * 0.7}"
        f" S{w * 0.86} {h * 0.88} {w * 0.9} {h * 1.05}"
    )
    clip = f'<clipPath id="land"><path d="{meadow(w, h)}"/></clipPath>'
    flow = (
        path(d, line="#8a8a58", thick=52, opacity=0.45)
        + path(d, line="#83aaa5", thick=40)
        + path(d, line="#dfeee4", thick=3, opacity=0.5, more=' stroke-dasharray="30 46"')
    )
    body = f'{clip}<g clip-path="url(#land)">{flow}</g>'
    x, y = w * 0.4, h * 0.845
    pond = disc(x, y, 118, "#8a8a58", opacity=0.5, ry=26) + disc(x, y, 110, "water", ry=22)
    leaves = "".join(
        disc(x + dx, y + dy, 11, "#5f8f5a", "#3e5f4c", 1, ry=4.6)
        + disc(x + dx + 4, y + dy - 5, 4, "#e58a8a")
        for dx, dy in ((-70, 2), (-40, -8), (26, 7), (54, -7), (82, 3))
    )
    return body + (pond if n > 1 else "") + (leaves if n > 2 else "")


def roads(w, h, n):
    """Roads pass before both rows of buildings and meet at the headquarters and the drill ground."""
    d = (
        f"M-20 {h * 0.745} C{w * 0.3} {h * 0.775} {w * 0.5} {h * 0.765} {w * 0.62} {h * 0.735}"
        f" S{w * 0.7} {h * 0.66} {w * 0.697} {h * 0.57} M-20 {h * 0.47} C{w * 0.35} {h * 0.5}"
        f" {w * 0.55} {h * 0.49} {w * 0.697} {h * 0.57} M{w * 0.53} {h * 0.765} Q{w * 0.56} {h * 0.9}"
        f" {w * 0.53} {h * 1.05} M{w * 0.62} {h * 0.735} Q{w * 0.74} {h * 0.77} {w * 0.815} {h * 0.72}"
    )
    colour, edge = ("#c9b07c", "#a88f5c") if n < 3 else ("#d3c6a4", "#96896c")
    body = path(d, line=edge, thick=23 + n, opacity=0.35) + path(
        d, line=colour, thick=18 + n, opacity=0.9
    )
    if n > 2:
        body += path(
            d, line="#8f8468", thick=15 + n, opacity=0.22, more=' stroke-dasharray="1.5 12"'
        )
    return body


def plants(dice, w, h, n):
    """Pines and blossom trees where no building stands."""
    places = [
        (0.2, 0.45),
        (0.205, 0.61),
        (0.222, 0.84),
        (0.3, 0.87),
        (0.345, 0.955),
        (0.6, 0.85),
        (0.655, 0.88),
        (0.74, 0.87),
        (0.845, 0.9),
        (0.97, 0.8),
        (0.905, 0.42),
        (0.37, 0.44),
        (0.51, 0.44),
        (0.632, 0.43),
        (0.56, 0.955),
        (0.24, 0.965),
        (0.47, 0.95),
        (0.7, 0.97),
        (0.78, 0.96),
        (0.92, 0.6),
    ]
    body = ""
    for i, (x, y) in enumerate(sorted(places, key=lambda place: place[1])):
        size = 0.75 + y * 0.95
        if n > 2 and i % 3 == 0:
            body += blossom_tree(dice, w * x, h * y, size, "#e3a3a0" if n < 5 else "#e8b0a8")
        elif i % 4 < n:
            body += pine(w * x, h * y, size) + pine(
                w * x + 28 * size, h * y + 6, size * 0.75, "#4a6b52"
            )
    grass = "".join(
        f"M{dice.uniform(0, w):.0f} {dice.uniform(h * 0.45, h):.0f} l-4 -8 m4 8 l0 -10 m0 10 l5 -8"
        for _ in range(120)
    )
    return body + path(grass, line="#6d7a3c", thick=1.4, opacity=0.5)


@picture
def seal_board(b):
    """A wooden board with talismans; the countdown is written on its middle."""
    strips = "".join(
        box(b.w * k - 7, 2, 14, b.h - 4, 1, "amber", "#8a5a1c", 1)
        + text("封", b.w * k, b.h / 2, 11, "#8f2318")
        for k in (0.07, 0.93)
    )
    return (
        group(plate(3, 3, b.w - 6, b.h - 9, 5, "wood", "gold", 2, gloss=False), shadow=True)
        + strips
    )


@picture
def sun_ray(b):
    """A slanting beam of light that hangs from its upper middle; drawn additively."""
    body = "".join(
        path(
            f"M{b.w / 2 - 8 + k * 10} 0 h16 L{b.w / 2 + 30 + k * b.w * 0.2 + spread} {b.h}"
            f" h{-60 - spread}Z",
            "ray",
            opacity=0.5,
        )
        for k, spread in ((-2, 40), (-0.8, 70), (0.6, 50), (1.7, 60))
    )
    return group(body)


@picture
def weed(b):
    """What grows on a neglected place: 1 grass, 2 thorns, 3 rocks."""
    x, foot, n = b.w / 2, b.h * 0.86, level(b)
    body = disc(x, foot, b.w * 0.42, "shade", ry=b.h * 0.1)
    if n == 3:
        return (
            body
            + path(
                f"M{x - 24} {foot} L{x - 20} {foot - 20} L{x - 6} {foot - 30} L{x + 8} {foot - 22}"
                f" L{x + 24} {foot - 4} L{x + 20} {foot + 3}Z",
                "rock",
                "#4f483c",
                1.4,
            )
            + path(
                f"M{x - 6} {foot - 30} L{x - 2} {foot - 12} L{x + 20} {foot - 8}",
                line="#4f483c",
                thick=1.2,
            )
        )
    for i in range(-4, 5):
        tip = b.dice.uniform(0.5, 0.95) * b.h * 0.8
        colour = "#6f8f3e" if n == 1 else "#7a5a34"
        body += path(
            f"M{x + i * 4} {foot} Q{x + i * 5} {foot - tip * 0.6} {x + i * 7} {foot - tip}",
            line=colour,
            thick=4 if n == 1 else 2.6,
        )
        if n == 2:
            body += path(
                f"M{x + i * 5} {foot - tip * 0.5} l6 -3 m-6 3 l-5 -6", line=colour, thick=2
            )
    return body
