"""The shop: heaps of gold, the VIP levels, and card packs with the light that is in them."""

from math import cos, pi, sin
from random import Random

from brush import GRADES, stops
from dragon import dragon
from kinds.interface import row, turned
from kinds.sprays import spark, spray
from ornaments import (
    box,
    clipped,
    cloud,
    corners,
    disc,
    group,
    inset,
    meander_band,
    mountains,
    path,
    ribbon,
    star,
    text,
)
from registry import motion, particles, picture
from things import thing

# A pack's foil from edge to edge, the colour of its ornaments, and that of its seal.
METALS = {
    "silver": (("#7d878e", "#e9edf0", "#b4bcc2", "#f6f8f9", "#6c767d"), "#49535a", "jade"),
    "gold": (("#a8701c", "#fbe08c", "#dda63e", "#fff0b8", "#8f5c16"), "#7a4610", "lacquer"),
    "platinum": (("#8fb0d8", "#ffffff", "#d6c8f4", "#dcfaff", "#7f8fcc"), "#4a5a9c", "navy"),
}
NAMES = {"silver": "白银武器包", "gold": "黄金武器包", "platinum": "白金武器包"}
LIGHT = "#fff6d0"


def glint(x, y, r):
    return star(x, y, r, LIGHT, "none", 0, 4, 0.22)


def rays(x, y, r, count, colour, opacity, name="rays"):
    """Beams that fade away from their middle."""
    fading = stops(((0, colour, opacity), (0.5, colour, opacity * 0.55), (1, colour, 0)))
    place = f'gradientUnits="userSpaceOnUse" cx="{x}" cy="{y}" r="{r}"'
    d = ""
    for i in range(count):
        a, half = 2 * pi * i / count, pi / count * (0.5 if i % 2 else 0.28)
        d += f"M{x} {y}" + "".join(
            f" L{x + r * cos(edge):.1f} {y + r * sin(edge):.1f}" for edge in (a - half, a + half)
        )
    return f'<radialGradient id="{name}" {place}>{fading}</radialGradient>' + path(d, name)


def heap(x, y, scale):
    """Ingots in three rows, standing on y."""
    rows = ((0, -68), (-36, -44), (36, -44), (-70, -20), (70, -20), (0, -20))
    body = disc(0, -36, 120, "glow", opacity=0.45, ry=76)
    body += "".join(group(thing("ingot"), dx, dy, 0.85) for dx, dy in rows)
    return group(body + glint(-52, -74, 12) + glint(64, -62, 9), x, y, scale)


# --- Top-up, VIP and exchange


@picture
def treasure_banner(b):
    """A dark field with a heap of gold at its left end."""
    view = mountains(b.dice, b.w, b.h, b.h * 0.86, 20, "#4f6f72", 0.2)
    view += cloud(b.w * 0.95, b.h * 0.2, 70, "#d9a441", 0.14)
    view += cloud(b.w * 0.79, b.h * 0.86, 54, "#d9a441", 0.1)
    scale = min(b.h / 165, 0.86)
    view += heap(14 + 116 * scale, b.h * 0.5 + 42 * scale, scale)
    shape = box(1, 1, b.w - 2, b.h - 2, 8, "inkdeep")
    return shape + clipped("view", shape, view) + box(1, 1, b.w - 2, b.h - 2, 8, "none", "gold", 2)


@picture
def product_row(b):
    """A row of the top-up list: the price on a golden tag, clouds behind the button."""
    tag = f"M7 7 H{b.w * 0.325} l16 {b.h / 2 - 8} l-16 {b.h / 2 - 8} H7Z"
    return (
        row(b)
        + path(tag, "amber", opacity=0.55)
        + cloud(b.w * 0.95, b.h * 0.56, 58, "#d9a441", 0.5)
        + cloud(b.w * 0.69, b.h * 0.6, 44, "#d9a441", 0.35)
    )


@picture
def vip_word(b):
    """Latin capitals as high as the large figures."""
    return text(b.caption, b.w / 2, b.h / 2, b.h, "#f8d478", outline="#3a120a", thick=5)


@picture
def vip_panel(b):
    """One VIP level. Its number goes behind the word, its privileges under the head."""
    body = box(2, 2, b.w - 4, b.h - 6, 10, "gold") + box(5, 5, b.w - 10, b.h - 12, 8, "lacquer")
    body += rays(b.w / 2, 58, 120, 24, "#ffd977", 0.4)
    sheet = box(9, 92, b.w - 18, b.h - 103, 4, "parchment")
    hills = mountains(b.dice, b.w, b.h, b.h - 62, 26, "#b98b4c", 0.16)
    hills += mountains(b.dice, b.w, b.h, b.h - 34, 16, "#b98b4c", 0.22)
    body += sheet + clipped("sheet", sheet, hills)
    body += meander_band(16, 12, b.w - 32, 8, opacity=0.5)
    body += ribbon(b.w / 2, 58, 170, 44) + text("VIP", b.w * 0.55 - 30, 58, 32, "#f8dc98")
    body += cloud(38, 70, 50, "#f3d48a", 0.9) + cloud(b.w - 38, 70, 50, "#f3d48a", 0.9)
    body += group(thing("chest"), b.w - 62, b.h - 58, 0.95, opacity=0.9)
    return group(clipped("card", box(2, 2, b.w - 4, b.h - 6, 10), body), shadow=True)


@picture
def exchange_row(b):
    """Gold on the left becomes copper on the right; the code writes both numbers."""
    y = b.h / 2 - 1
    arrow = path("M-20 -7 H2 V-17 L22 0 L2 17 V7 H-20Z", "lacquer", "gold", 2)
    things = group(thing("ingot"), b.w * 0.115, y, 0.8) + group(thing("coins"), b.w * 0.87, y, 0.8)
    return row(b) + group(things + group(arrow, b.w * 0.435, y), shadow=True)


# --- Card packs


@picture
def pack_hall(b):
    """A treasury at night: a scroll for the notice above, a lit table for the packs below."""
    w, h = b.w - 26, b.h - 26
    x, y = w / 2, b.h * 0.64 - 13
    view = disc(x, y, 420, "glowblue", opacity=0.16, ry=260) + rays(x, y, 430, 36, "#ffd977", 0.2)
    view += mountains(b.dice, w, h, h * 0.66, 44, "#4f6f72", 0.2)
    view += mountains(b.dice, w, h, h * 0.76, 30, "#0b1113", 0.45)
    view += disc(x, y, 190, "glow", opacity=0.3)
    for _ in range(36):
        place = b.dice.uniform(20, w - 20), b.dice.uniform(170, h * 0.62)
        view += group(glint(*place, b.dice.uniform(2, 5)), opacity=b.dice.uniform(0.2, 0.6))

    table = h - 150
    view += path(f"M70 {table} H{w - 70} L{w} {h - 70} H0Z", "pressed", "gold", 2)
    view += disc(x, h - 92, 190, "glow", opacity=0.3, ry=24)
    view += box(0, h - 70, w, 70, 0, "ink") + box(0, h - 72, w, 3, 0, "gold")
    view += cloud(64, h - 32, 70, "#d9a441", 0.16) + cloud(w - 40, h - 22, 56, "#d9a441", 0.12)

    line = [(86 + 26 * sin(i / 44 * 3.2 * pi) - i * 0.7, 70 + i * 5.4) for i in range(44)]
    guard = group(dragon(line, 0.85, look=15), 160, 0, -1, scale_y=1)
    view += group(guard, 30, 0) + group(guard, w - 30, 0, -1, scale_y=1)
    view += box(x - 235, 40, 470, 120, 8, "#0b1113", "#d9a441", 1.2, 0.8)
    view += corners(x - 228, 47, 456, 106, 0.5)
    # Square corners make it opaque, and so cheap to draw under a dragged card.
    frame = box(0, 0, b.w, b.h, 0, "lacquer") + box(4, 4, b.w - 8, b.h - 8, 0, "none", "gold", 2)
    return frame + box(13, 13, w, h, 0, "inkdeep") + inset(view, 13, 13, w, h)


def foil(b):
    """A pack of cards, crimped at both ends."""
    tones, ornament, seal = METALS[b.option("metal")]
    w, h = b.w, b.h
    sheen = stops(zip((0, 0.25, 0.5, 0.72, 1), tones))
    body = f'<linearGradient id="foil" x1="0" y1="0.2" x2="1" y2="0.8">{sheen}</linearGradient>'
    teeth = [6 + i * (w - 12) / 28 for i in range(29)]
    top = " L".join(f"{x:.1f} {7 if i % 2 else 2}" for i, x in enumerate(teeth))
    bottom = " L".join(f"{x:.1f} {h - (7 if i % 2 else 2)}" for i, x in enumerate(teeth[::-1]))
    outline = f"M{top} Q{w - 10} {h / 2} {w - 6} {h - 2} L{bottom} Q10 {h / 2} 6 2Z"
    body += path(outline, "foil", ornament, 1.5)
    crimps = "".join(f"M{x:.1f} 9 v11 M{x:.1f} {h - 20} v11" for x in teeth[1:-1])
    body += path(f"{crimps} M8 23 H{w - 8} M8 {h - 23} H{w - 8}", line=ornament, opacity=0.55)
    body += meander_band(18, 29, w - 36, 8, ornament, 0.7)

    x, y = w / 2, h * 0.43
    body += rays(x, y, 82, 24, ornament, 0.55, "engraved")
    body += disc(x, y, 52, "none", ornament, 1.5, 0.7) + disc(x, y, 47, "gold", "#6d4212", 1.5)
    body += disc(x, y, 41, seal) + text(b.caption, x, y, 54, "#fbe6a8")
    body += cloud(x - 42, y + 46, 56, "#fffaf0", 1, ornament)
    body += cloud(x + 44, y + 44, 50, "#fffaf0", 1, ornament)
    return body + ribbon(x, h - 57, w - 20, 38) + glint(w - 32, 56, 11) + glint(30, 74, 7)


def named_foil(b):
    """In the player's hands no label lies on it."""
    return foil(b) + text(NAMES[b.option("metal")], b.w / 2, b.h - 57, 24, "#fff0c8")


def seam(b):
    """Where a pack tears, from top to bottom."""
    dice = Random(1)
    return [(b.w / 2 + dice.uniform(1, 6) * (-1) ** i, b.h * i / 22) for i in range(23)]


def points(line):
    return " L".join(f"{x:.1f} {y:.1f}" for x, y in line)


@picture
def sealed_pack(b):
    """A closed pack; metal=silver, gold or platinum. The layout writes its name on the ribbon."""
    return foil(b)


@motion
def tearing(b, t):
    """A pack that is torn from top to bottom, and the light that wells out of it."""
    if t == 0:
        return named_foil(b) + path(
            f"M{b.w / 2} 8 V{b.h - 8}", line="#8f2318", thick=2, more=' stroke-dasharray="5 7"'
        )
    depth = b.h * (t + 1 / 24)
    torn = [(x, y, (4 + 26 * t) * (1 - y / depth)) for x, y in seam(b) if y < depth]
    left = [(x - gap, y) for x, y, gap in torn]
    right = [(x + gap, y) for x, y, gap in torn]
    rift = f"M{points(left + [(b.w / 2, depth)] + right[::-1])}Z"
    glow = disc(b.w / 2, depth / 2, 36 + 54 * t, "glow", opacity=0.85, ry=depth / 2 + 14)
    return (
        named_foil(b)
        + glow
        + path(rift, "none", "#ff9d2e", 6, 0.75)
        + path(rift, "#fffdf2", "#ffe08a", 2)
        + rays(b.w / 2, depth * 0.45, 30 + 60 * t, 14, "#fff", 0.9, f"beams{t * 12:.0f}")
        + glint(b.w / 2, depth, 18)
    )


@picture
def torn_half(b):
    """One half of a torn pack; side=left or right."""
    edge = 0 if b.option("side") == "left" else b.w
    line = points(seam(b))
    half = named_foil(b) + path(f"M{line}", line=LIGHT, thick=7)
    return clipped("half", path(f"M{edge} 0 L{line} L{edge} {b.h}Z", "#000"), half)


@picture
def chevrons(b):
    """Three arrowheads, brighter towards the way= they point."""
    head = path("M-10 -24 L12 0 L-10 24 L-20 24 L0 0 L-20 -24Z", "red", LIGHT, 2.5)
    body = "".join(group(head, 4 + 21 * i, opacity=0.85 + 0.15 * i) for i in (-1, 0, 1))
    return group(group(body, b.w / 2, b.h / 2, turn=turned(b)), shadow=True)


@picture
def pack_rays(b):
    """The light of a pack that has burst."""
    r = b.w / 2
    return rays(r, r, r, 28, "#ffe9a0", 1) + disc(r, r, r * 0.62, "glow")


@particles
def tear_sparks(b):
    """Sparks that well out of a tear."""
    gold = (1, 0.95, 0.65, 1), (1, 0.6, 0.15, 0)
    return spray(40, (0.6, 0.2), (130, 50), 18, *gold, spread=70, gravity=(0, -220)), spark(b)


@particles
def tear_burst(b):
    """Sparks thrown once as a pack bursts."""
    gold = (1, 0.95, 0.7, 1), (1, 0.55, 0.1, 0)
    settings = spray(80, (0.8, 0.25), (420, 160), 24, *gold, spread=180, area=(8, 90), duration=0.1)
    return settings | {"emissionRate": 800.0}, spark(b)


# --- Their cards


@picture
def card_place(b):
    """Where a card is to lie."""
    return (
        box(3, 3, b.w - 6, b.h - 8, 11, "#0b1113", opacity=0.6)
        + box(3, 3, b.w - 6, b.h - 8, 11, "none", "#d9a441", 2, 0.8)
        + group(corners(14, 14, b.w - 28, b.h - 30, 0.6), opacity=0.6)
    )


@picture
def owned_card(b):
    """What a weapon that is owned already becomes; three black lines go on its lower third."""
    body = box(1, 2, b.w - 2, b.h - 6, 11, "gold") + box(4, 5, b.w - 8, b.h - 12, 8, "navy")
    body += disc(b.w / 2, 112, 80, "glow", opacity=0.5, ry=60)
    body += ribbon(b.w / 2, 32, 170, 34) + text("已拥有此神兵", b.w / 2, 32, 21)
    body += group(thing("chest"), b.w / 2, 104, 1.15) + text("折为物资", b.w / 2, 160, 18)
    body += box(4, b.h * 0.63, b.w - 8, b.h * 0.37 - 7, 7, "parchment", "gold", 1.5)
    for name, y in (("coins", 0.7), ("wood", 0.8), ("ore", 0.9)):
        body += group(thing(name), b.w - 28, b.h * y, 0.3)
    return body


@picture
def star_sockets(b):
    """A dark band with the outlines of five stars; the code fills them from the right."""
    sockets = "".join(
        star(b.w - 17 - 33 * i, b.h / 2 + 1, 11, "#0b1113", "#6b5a34") for i in range(5)
    )
    return box(1, 1, b.w - 2, b.h - 2, 8, "ink", "gold", 1.2) + sockets


@picture
def card_halo(b):
    """The light round a rare card, in its grade's colour; the best one has beams."""
    light = GRADES[b.grade][0]
    glow = box(b.w / 2 - 110, b.h / 2 - 150, 220, 298, 18, light)
    body = '<filter id="wide"><feGaussianBlur stdDeviation="8"/></filter>'
    body += f'<g filter="url(#wide)">{box(0, 0, b.w, b.h, 0, light, opacity=0)}{glow}</g>'
    if b.grade == "gold":
        beams = rays(0, 0, b.w / 2, 48, "#ffe08a", 3)
        body += group(beams, b.w / 2, b.h / 2, scale_y=b.h / b.w)
    return body


@picture
def divine_ground(b):
    """Behind a weapon of five stars: a sunburst on red."""
    shape = box(16, 16, b.w - 32, b.h - 34, 4, "lacquer")
    x, y = b.w / 2, b.h * 0.47
    sun = rays(x, y, 190, 32, "#ffd977", 1) + disc(x, y, 62, "none", "#fff0b0", 2, 0.8)
    return shape + clipped("face", shape, sun) + corners(22, 22, b.w - 44, b.h - 46, 0.55)


@particles
def card_glitter(b):
    """Small stars that rise over a card."""
    gold = (1, 0.97, 0.75, 1), (1, 0.75, 0.3, 0)
    return spray(22, (1.2, 0.4), (22, 10), 22, *gold, area=(90, 65)), spark(b)
