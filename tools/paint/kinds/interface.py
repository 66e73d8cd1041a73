"""Buttons, panels, bars and the other pieces that screens are built of."""

from building import flag
from ornaments import (
    box,
    clipped,
    cloud,
    disc,
    fitted,
    group,
    ink_wash,
    meander_band,
    mountains,
    panel,
    path,
    plate,
    ribbon,
    seal,
    spaced,
    star,
    text,
)
from registry import picture
from things import thing

# A button's face and lettering by style. The code writes its own black captions on "copper".
FACES = {
    "lacquer": {"normal": "lacquer", "pressed": "pressed"},
    "jade": {"normal": "jade", "pressed": "jadepressed"},
    "ink": {"normal": "ink", "pressed": "inkdeep"},
    "copper": {"normal": "copperface", "pressed": "copperpressed"},
}


def lettering(face):
    return {"disabled": "#d8d4c8", "pressed": "#d9b767"}.get(face, "#f3d48a")


def face_fill(brush):
    if brush.face == "disabled":
        return "disabled"
    return FACES[brush.option("style", "lacquer")][brush.face]


def turned(brush):
    """Degrees from pointing right to the way= that the line asks for."""
    return {"right": 0, "down": 90, "left": 180, "up": 270}[brush.option("way", "right")]


def sunk(brush):
    """A pressed button lies two points lower."""
    return 2 if brush.face == "pressed" else 0


@picture
def button(b):
    """A plate with a caption; style=lacquer, jade, ink or copper. letter= allows larger ones."""
    rim = "ashes" if b.face == "disabled" else "gold"
    y = 2 + sunk(b)
    body = plate(
        3, y, b.w - 6, b.h - 9, min(9, b.h / 5), face_fill(b), rim, gloss=b.face == "normal"
    )
    body = group(body, shadow=True)
    words = spaced(b.caption)
    size = min(b.h * 0.46, b.number("letter", 30))
    return body + fitted(words, b.w / 2, y + (b.h - 9) / 2, b.w - 22, size, fill=lettering(b.face))


@picture
def round_button(b):
    """A seal with one large character or a thing (of=); a word (label=) stands under it."""
    label = b.option("label")
    room = b.h - (18 if label else 4)
    r = min(b.w - 8, room - 4) / 2
    y = r + 3 + sunk(b)
    rim = "ashes" if b.face == "disabled" else "gold"
    body = group(seal(b.w / 2, y, r, face_fill(b), rim), shadow=True)
    if b.option("of"):
        body += group(
            thing(b.option("of")), b.w / 2, y, r / 64, opacity=1 if b.face == "normal" else 0.7
        )
    size = r * (1.15 if len(b.caption) == 1 else 0.72)
    body += text(b.caption, b.w / 2, y, size, lettering(b.face))
    if label:
        for outline, thick in (("#1f140c", 4.5), ("#fff0c8", 0.5)):  # the brush alone is too thin
            look = {"fill": "#fff0c8", "outline": outline, "thick": thick}
            body += fitted(label, b.w / 2, b.h - 10, b.w, 17, **look)
    return body


@picture
def close(b):
    """The round cross that shuts a panel."""
    r = min(b.w, b.h) / 2 - 4
    x, y, a = b.w / 2, b.h / 2 - 1 + sunk(b), r * 0.36
    body = group(seal(x, y, r, face_fill(b)), shadow=True)
    cross = f"M{x - a} {y - a} l{2 * a} {2 * a} M{x + a} {y - a} l{-2 * a} {2 * a}"
    return body + path(cross, line=lettering(b.face), thick=r * 0.24)


@picture
def arrow(b):
    """A page-turning arrow; way=left, right, up or down."""
    r = min(b.w, b.h) / 2 - 4
    head = path(
        f"M{-r * 0.22} {-r * 0.45} L{r * 0.32} 0 L{-r * 0.22} {r * 0.45}",
        line=lettering(b.face),
        thick=r * 0.22,
    )
    body = group(seal(0, 0, r, face_fill(b)), b.w / 2, b.h / 2 - 1 + sunk(b), shadow=True)
    return body + group(head, b.w / 2, b.h / 2 - 1 + sunk(b), turn=turned(b))


@picture
def switch(b):
    """A sliding switch that is on (a jade field, knob right) or off."""
    on = b.option("state", "on") == "on"
    r = b.h / 2 - 4
    body = box(3, 4, b.w - 6, b.h - 9, r, "gold") + box(
        6, 7, b.w - 12, b.h - 15, r - 3, "jade" if on else "disabled"
    )
    x = b.w - r - 6 if on else r + 6
    body = group(body + seal(x, b.h / 2 - 1, r - 1, "copperface" if on else "ashes"), shadow=True)
    return body + text(
        b.caption or ("开" if on else "关"),
        b.w / 2 + (-r if on else r) * 0.55,
        b.h / 2 - 1,
        b.h * 0.45,
        "#fff0c8",
    )


@picture
def tab(b):
    """A tab: lacquer while it is the open one, ink otherwise."""
    open_ = b.face == "pressed"
    slope = min(8, b.w / 10)
    d = f"M2 {b.h - 1} L{2 + slope} 3 H{b.w - 2 - slope} L{b.w - 2} {b.h - 1}Z"
    return path(d, "lacquer" if open_ else "ink", "gold", 2) + fitted(
        b.caption,
        b.w / 2,
        b.h / 2 + 1,
        b.w - 30,
        b.h * 0.52,
        fill="#f3d48a" if open_ else "#b8ab86",
    )


@picture
def panel_(b):
    """A parchment panel; its caption stands on a ribbon over the upper edge. ground=hills is for
    one whose contents leave much of it free, ground=bare for one whose corners they cover."""
    top = 22 if b.caption else 6
    ground = b.option("ground")
    corner = 0 if ground == "bare" or min(b.w, b.h) < 160 else 0.8
    w, h = b.w - 12, b.h - top - 10
    view = ink_wash(b.dice, w - 26, h - 26) if ground == "hills" else ""
    body = group(panel(6, top, w, h, corner, view=view), shadow=True)
    if b.caption:
        body += group(ribbon(b.w / 2, 26, max(166, len(b.caption) * 34 + 60), 44), shadow=True)
        body += text(spaced(b.caption), b.w / 2, 26, 29)
    return body


@picture
def title(b):
    """An ink ribbon with a caption, to stand on a panel's upper edge."""
    body = group(ribbon(b.w / 2, b.h / 2 - 1, b.w - 10, b.h - 8), shadow=True)
    return body + fitted(spaced(b.caption), b.w / 2, b.h / 2 - 1, b.w - 50, b.h * 0.6)


@picture
def field(b):
    """A dark sunken field for typed or changing text."""
    return box(1, 1, b.w - 2, b.h - 2, min(6, b.h / 4), "inkdeep", "gold", 2)


@picture
def strip(b):
    """A translucent dark strip behind running text."""
    r = min(b.h / 2 - 1, 8)
    return box(1, 1, b.w - 2, b.h - 2, r, "#0f1618", "gold", 1.2, 0.82) + path(
        f"M{r + 2} 3 h{b.w - 2 * r - 4}", line="#fff", thick=1, opacity=0.12
    )


@picture
def plaque(b):
    """A small plate with a name; colour=ink, lacquer, jade or copper."""
    plate_ = box(4, 2, b.w - 8, b.h - 8, 5, b.option("colour", "ink"), "gold", 1.6)
    words = fitted(b.caption, b.w / 2, b.h / 2 - 2, b.w - 16, b.h * 0.6, fill="#f8dc98")
    return group(plate_, shadow=True) + words


@picture
def row(b):
    """A list row; colour=parchment, ink or lacquer."""
    colour = b.option("colour", "parchment")
    body = box(2, 2, b.w - 4, b.h - 6, 7, "gold") + box(4, 4, b.w - 8, b.h - 10, 5, colour)
    if colour == "parchment":
        body += box(7, 7, b.w - 14, b.h - 16, 3, "none", "#b98b4c", 1, 0.6)
    return group(body, shadow=True)


@picture
def bar(b):
    """The filling of a gauge; colour=red, green, blue or amber."""
    r = b.h / 2
    return box(0, 0, b.w, b.h, r, b.option("colour", "red")) + path(
        f"M{r} {b.h * 0.28} H{b.w - r}", line="#fff", thick=max(b.h * 0.16, 1), opacity=0.45
    )


@picture
def bar_frame(b):
    """The dark groove a gauge lies in."""
    return box(0.7, 0.7, b.w - 1.4, b.h - 1.4, b.h / 2, "#20140d", "gold", 1.4)


@picture
def slot(b):
    """An empty place for a head, a statue or a weapon."""
    return (
        box(1, 1, b.w - 2, b.h - 2, 7, "gold")
        + box(3, 3, b.w - 6, b.h - 6, 6, "#c7ae7b")
        + box(5, 5, b.w - 10, b.h - 10, 5, "parchmentdeep", "#8a6a3a", 1)
    )


@picture
def slots(b):
    """A page of empty places; columns= and rows= say how many."""
    columns, rows = int(b.number("columns", 4)), int(b.number("rows", 5))
    body = box(1, 1, b.w - 2, b.h - 2, 8, "wood", "gold", 2)
    w, h = (b.w - 12) / columns, (b.h - 12) / rows
    for i in range(columns * rows):
        x, y = 6 + i % columns * w, 6 + i // columns * h
        body += box(x + 2, y + 2, w - 4, h - 4, 6, "parchmentdeep", "#5b3a25", 1.5)
        body += cloud(x + w / 2 + 2, y + h / 2 + 12, 34, "#f7ebcd", 0.4, "#b98b4c")
    return body


@picture
def badge(b):
    """A small disc that holds a number or one character."""
    r = min(b.w, b.h) / 2 - 1
    body = disc(b.w / 2, b.h / 2, r, "gold") + disc(
        b.w / 2, b.h / 2, r * 0.82, b.option("colour", "parchment")
    )
    dark = b.option("colour", "parchment") == "parchment"
    return body + text(b.caption, b.w / 2, b.h / 2, r * 1.2, "#3a2416" if dark else "#fff0c8")


@picture
def word(b):
    """Lettering without a ground; colour= as for a gauge."""
    size = min(b.h * 0.86, b.w * 0.96 / max(len(b.caption), 1))
    return text(
        b.caption,
        b.w / 2,
        b.h / 2,
        size,
        b.option("colour", "gold"),
        outline="#2a0f08",
        thick=max(size * 0.1, 2.5),
    )


@picture
def tick(b):
    """Accepted."""
    s = min(b.w, b.h) / 40
    return group(
        path("M-13 1 L-4 10 L14 -11", line="#1d3326", thick=9)
        + path("M-13 1 L-4 10 L14 -11", line="green", thick=5.5),
        b.w / 2,
        b.h / 2,
        s,
    )


@picture
def cross(b):
    """Refused."""
    s = min(b.w, b.h) / 40
    d = "M-11 -11 L11 11 M11 -11 L-11 11"
    return group(
        path(d, line="#3a0d07", thick=9) + path(d, line="#d4482c", thick=5.5), b.w / 2, b.h / 2, s
    )


@picture
def marker(b):
    """A glowing lamp; colour=green, amber or red, or dark when it is out."""
    colour = b.option("colour", "amber")
    r = min(b.w, b.h) / 2 - 1
    if colour == "dark":
        return disc(b.w / 2, b.h / 2, r * 0.7, "ink", "gold", 1.5)
    glow = {"green": "glowjade", "red": "glowred", "blue": "glowblue"}.get(colour, "glow")
    return disc(b.w / 2, b.h / 2, r, glow) + disc(b.w / 2, b.h / 2, r * 0.55, colour, "gold", 1.5)


@picture
def stars(b):
    """One star, or as many as count= says."""
    count = int(b.number("count", 1))
    step = b.w / count
    return "".join(
        star(step * (i + 0.5), b.h / 2 + 1, min(step, b.h) / 2 - 2) for i in range(count)
    )


@picture
def lacquer_bar(b):
    """A menu bar's ground: ink with a gold edge; edge=top or bottom."""
    top = b.option("edge", "bottom") == "top"
    y = 4 if top else b.h - 5
    body = box(0, 4 if top else 0, b.w, b.h - 4, 0, "ink")
    body += box(0, y - 1.5, b.w, 3, 0, "gold") + box(
        0, y + (3 if top else -4), b.w, 1, 0, "#d9a441", opacity=0.35
    )
    return body + meander_band(8, y + 8 if top else y - 15, b.w - 16, 8, opacity=0.16)


@picture
def tray(b):
    """A lacquer tray with rounded upper corners that slides in from an edge."""
    body = (
        box(2, 3, b.w - 4, b.h + 14, 14, "gold")
        + box(5, 6, b.w - 10, b.h + 14, 12, "lacquer")
        + box(11, 12, b.w - 22, b.h, 8, "ink")
    )
    return group(body, shadow=True) + meander_band(24, 18, b.w - 48, 8, opacity=0.35)


@picture
def chain(b):
    """Crossed chains with a lock: not open yet."""
    body = ""
    for turn in (32, -32):
        links = "".join(
            disc(x, 0, 5.6, "none", "#2a2420", 4.6, ry=3.4)
            + disc(x, 0, 5.6, "none", "silver", 2.4, ry=3.4)
            for x in range(-34, 35, 9)
        )
        body += group(links, turn=turn)
    body += path("M-6 -2 v-5 a6 6 0 0 1 12 0 v5", line="#3a2a14", thick=5)
    body += path("M-6 -2 v-5 a6 6 0 0 1 12 0 v5", line="silver", thick=2.6)
    body += box(-10, -3, 20, 16, 3, "copper", "#3a2a14", 1.4) + disc(0, 4, 2.2, "#2a1c12")
    return group(body, b.w / 2, b.h / 2, min(b.w, b.h) / 76)


@picture
def ball(b):
    """A dragon-bone ball: light and dark turning into each other; colour= the dark half's."""
    r = min(b.w, b.h) / 2 - 3
    dark = b.option("colour", "lacquer")
    half = f"M0 {-r} A{r} {r} 0 0 1 0 {r} A{r / 2} {r / 2} 0 0 1 0 0 A{r / 2} {r / 2} 0 0 0 0 {-r}Z"
    body = disc(0, 0, r + 2, "gold") + disc(0, 0, r, "parchment") + path(half, dark)
    body += disc(0, -r / 2, r * 0.14, dark) + disc(0, r / 2, r * 0.14, "parchment")
    body += disc(0, 0, r, "ball")
    return group(body, b.w / 2, b.h / 2, turn=b.number("turn", 20))


@picture
def frame(b):
    """A gold frame without a ground, to lie over a picture."""
    return box(2, 2, b.w - 4, b.h - 4, 8, "none", "gold", 4) + box(
        5.5, 5.5, b.w - 11, b.h - 11, 5, "none", "#5e130c", 2
    )


@picture
def shade(b):
    """Plain translucent dark; opacity=0 to 1."""
    return box(0, 0, b.w, b.h, b.number("round", 0), "#0c1214", opacity=b.number("opacity", 0.5))


@picture
def drawer(b):
    """A drawer that slides in from the left; its right-hand 15 % are the handle."""
    edge = b.w * 0.85 - 4
    body = box(-30, 3, edge + 30, b.h - 8, 14, "gold") + box(
        -30, 6, edge + 27, b.h - 14, 12, "lacquer"
    )
    inside = edge - 10
    body += box(-30, 12, inside + 30, b.h - 26, 8, "ink")
    view = "".join(
        mountains(b.dice, b.w, b.h, b.h * base, 34, "#8fa3a0", strong)
        for base, strong in ((0.42, 0.1), (0.58, 0.12), (0.76, 0.14))
    )
    body += clipped("inside", f'<rect width="{inside}" y="12" height="{b.h - 26}" rx="8"/>', view)
    body += box(-30, 15, inside + 27, b.h - 32, 6, "none", "#d9a441", 1, 0.5)
    top, high, right = b.h * 0.25, b.h * 0.5, b.w - 16
    d = (
        f"M{edge - 4} {top} L{right - 8} {top + 16} Q{right} {top + 20} {right} {top + 30}"
        f" V{top + high - 30} Q{right} {top + high - 20} {right - 8} {top + high - 16}"
        f" L{edge - 4} {top + high}Z"
    )
    tab = path(d, "lacquer", "gold", 3)
    return group(tab, shadow=True) + group(body, shadow=True)


@picture
def handle_caption(b):
    """Signs one below the other, edged so that they stay clear on a glow."""
    step = b.h / len(b.caption)
    return "".join(
        text(sign, b.w / 2, step * (i + 0.5), 27, "#fbe6a8", outline="#5e130c", thick=4)
        for i, sign in enumerate(b.caption)
    )


@picture
def pointer(b):
    """A plain gold arrowhead; way=left, right, up or down."""
    return group(
        path("M-16 -22 L18 0 L-16 22 L-7 0Z", "gold", "#5e130c", 2.5),
        b.w / 2,
        b.h / 2,
        min(b.w, b.h) / 52,
        turned(b),
    )


@picture
def bubble(b):
    """A speech bubble; its tail points down to the side tail= names."""
    x = b.w * (0.75 if b.option("tail", "left") == "right" else 0.25)
    h = b.h - 26
    d = (
        f"M16 4 H{b.w - 16} Q{b.w - 4} 4 {b.w - 4} 16 V{h - 12} Q{b.w - 4} {h} {b.w - 16} {h} H{x + 16}"
        f" L{x - 4} {b.h - 6} L{x - 10} {h} H16 Q4 {h} 4 {h - 12} V16 Q4 4 16 4Z"
    )
    return group(path(d, b.option("colour", "parchment"), "gold", 3), shadow=True)


@picture
def light(b):
    """A soft light without an edge; colour=glow, glowred, glowblue ..."""
    return disc(b.w / 2, b.h / 2, b.w / 2, b.option("colour", "glow"), ry=b.h / 2)


@picture
def divider(b):
    """A fine line with a diamond in its middle."""
    y, x = b.h / 2, b.w / 2
    body = path(f"M4 {y} H{x - 14} M{x + 14} {y} H{b.w - 4}", line="#b98b4c", thick=1.6)
    return body + path(f"M{x} {y - 5} l7 5 l-7 5 l-7 -5Z", "gold", "#6d4212", 1)


@picture
def marker_line(b):
    """A small ornament under the chosen one of several; dark under the others."""
    fill = "ink" if b.face == "disabled" else "gold"
    return path(
        f"M2 {b.h / 2} L{b.w * 0.38} 3 L{b.w / 2} {b.h - 2} L{b.w * 0.62} 3 L{b.w - 2} {b.h / 2}"
        f" L{b.w * 0.62} {b.h - 3} H{b.w * 0.38}Z",
        fill,
        "#5e130c",
        1,
    )


@picture
def plus(b):
    """A small round button that adds something."""
    r, y = min(b.w, b.h) / 2 - 2, b.h / 2 - 1 + sunk(b) / 2
    fill = "jade" if b.face == "normal" else "jadepressed"
    return seal(b.w / 2, y, r, fill) + path(
        f"M{b.w / 2 - r * 0.45} {y} h{r * 0.9} M{b.w / 2} {y - r * 0.45} v{r * 0.9}",
        line="#fff0c8",
        thick=r * 0.26,
    )


@picture
def head_frame(b):
    """A ring of gold with clouds, to lie round a player's head."""
    r, x = min(b.w, b.h) / 2 - 3, b.w / 2
    ring = disc(x, b.h / 2, r - 3, "none", "gold", 7) + disc(
        x, b.h / 2, r - 7, "none", "#5e130c", 1.5
    )
    return (
        group(ring, shadow=True)
        + cloud(x - r * 0.66, b.h - r * 0.3, r * 0.8, "#f7ebcd", 1, "#8a5a1c")
        + cloud(x + r * 0.66, b.h - r * 0.3, r * 0.8, "#f7ebcd", 1, "#8a5a1c")
    )


@picture
def disc_mask(b):
    """White where a masked picture shows."""
    return disc(b.w / 2, b.h / 2, min(b.w, b.h) / 2, "#ffffff")


@picture
def war_flag(b):
    """A commander's flag on a short pole."""
    s = b.h / 76
    return group(group(flag(0, 0, "lacquer", b.caption, 60), b.w * 0.3, b.h - 6, s), shadow=True)
