"""What lies over the battle field: gauges, flags, the arrow and the lesson in aiming."""

from math import atan2, degrees

from kinds.effects import rays, sparks
from kinds.sprays import dot, spark, spray
from ornaments import box, disc, fitted, group, panel, path, ribbon, seal, star, text
from registry import particles, picture
from stonework import guardian
from things import thing


@picture
def lord_ring(b):
    """The ground of a lord's head: a ring in his side's colour= between two of gold."""
    x, r = b.w / 2, b.w / 2 - 2
    body = disc(x, x - 1, r, "gold") + disc(x, x - 1, r - 2, b.option("colour"))
    return group(body, shadow=True)


@picture
def wall_gauge(b):
    """The groove of a wall's bar, under battlements."""
    teeth = "".join(box(x, 1, 14, 9, 1, "ink", "#d9a441", 1.2) for x in range(14, b.w - 20, 24))
    body = teeth + box(1, 5, b.w - 2, b.h - 10, 5, "ink", "gold", 2)
    return group(body, shadow=True) + box(25, 8, b.w - 44, b.h - 16, 3, "#0b0f11")


@picture
def wall_bar(b):
    """A wall's health as courses of brick; colour= as for a gauge."""
    half = b.h / 2
    joints = f"M0 {half} H{b.w} " + "".join(
        f"M{x} {half * (i % 2)} v{half}" for i, x in enumerate(range(16, b.w, 16))
    )
    return (
        box(0, 0, b.w, b.h, 2, b.option("colour"))
        + path(joints, line="#000", thick=1, opacity=0.22)
        + box(2, 2, b.w - 4, 2.5, 1, "#fff", opacity=0.35)
    )


@picture
def clock_plate(b):
    """A drum whose middle, three fifths up, holds the seconds."""
    x, y, r = b.w / 2, b.h * 0.4, b.h * 0.385
    studs = "".join(group(disc(0, 6 - r, 1.7, "#fbe6a8"), x, y, turn=a) for a in range(0, 360, 20))
    drum = group(disc(x, y, r, "gold") + disc(x, y, r - 2.5, "lacquer"), shadow=True)
    return drum + studs + disc(x, y, r - 11, "inkdeep", "gold", 1.5)


@picture
def duel_seal(b):
    """Crossed blades behind a seal with one character."""
    x, y = b.w / 2, b.h / 2
    blades = group(thing("fight"), x, y, b.w / 84)
    return blades + seal(x, y, b.w * 0.27) + text(b.caption, x, y, b.w * 0.34, "#fbe6a8")


@picture
def soul_flag(b):
    """A hanging banner with places for a head, a name and two gauges; colour= its cloth."""
    x = b.w / 2
    cloth = f"M4 6 H{b.w - 4} V{b.h - 9} L{x} {b.h - 2} L4 {b.h - 9}Z"
    body = path(cloth, b.option("colour"), "gold", 1.8) + box(0, 2, b.w, 5, 2.5, "gold")
    body += disc(x, 42, 31, "#000", "#d9a441", 1, 0.28) + text("魂", x, 42, 32, opacity=0.25)
    body += box(9, 77, b.w - 18, 20, 4, "#000", opacity=0.3)
    return body + "".join(box(9, y, b.w - 18, 9, 4.5, "#140c08") for y in (99.5, 110.5))


@picture
def skill_wheel(b):
    """A wheel of light with the eight trigrams' signs, open in the middle."""
    x, r = b.w / 2, b.w / 2
    body = disc(x, x, r, "glow") + rays(x, x, r, 12, 0, "#fff6d0", 0.75)
    body += disc(x, x, r * 0.6, "none", "#c8501e", r * 0.27, 0.75)
    body += "".join(disc(x, x, r * part, "none", "#fff6d0", 2) for part in (0.46, 0.74))
    for i, sign in enumerate("乾坎艮震巽离坤兑"):
        body += group(text(sign, 0, -r * 0.6, r * 0.23, "#fff6d0"), x, x, turn=i * 45)
    return body + sparks(x, x, r * 0.86, 6, 15, r * 0.12)


def arrow_shape():
    """112 long around 0, 0 and pointing right."""
    edge = "#3a120a"
    feathers = path("M-56 -16 L-36 -14 L-22 0 L-36 14 L-56 16 L-46 0Z", "red", edge, 1.8)
    feathers += path("M-46 -14 L-35 0 L-46 14", line="#fbe6a8", thick=1.6)
    shaft = box(-44, -5, 68, 10, 3, "gold", edge, 1.8)
    head = path("M56 0 Q34 -8 12 -23 Q21 -8 18 0 Q21 8 12 23 Q34 8 56 0Z", "amber", edge, 2)
    return feathers + shaft + head + path("M22 0 H48", line="#fffbe6", thick=2)


@picture
def war_arrow(b):
    """The arrow that aims the shot; it points right."""
    return group(arrow_shape(), b.w / 2, b.h / 2 - 1, b.w / 120, shadow=True)


@particles
def arrow_flame(b):
    """Fire that streams back from an arrow's tip."""
    start, end = (1, 0.6, 0.2, 0.7), (0.85, 0.12, 0.03, 0)
    return spray(90, (0.55, 0.2), (150, 40), 34, start, end, angle=180, spread=17), dot(b)


@particles
def arrow_sparks(b):
    """Sparks that spring from one point to all sides."""
    start, end = (1, 0.95, 0.6, 1), (1, 0.5, 0.1, 0)
    return spray(50, (0.5, 0.2), (80, 30), 13, start, end, spread=180), spark(b)


def small_field(w, h):
    """A field from above: the arrow's swing, and a ball's way past the statues to the wall."""
    body = box(0, 0, w, h, 6, "earth", "#5b3a25", 2)
    for x, colour in ((0, "lacquer"), (w - 22, "navy")):
        body += box(x, 0, 22, h, 3, colour)
        body += "".join(box(x + 5, y, 12, 12, 1, "#000", opacity=0.3) for y in range(9, h, 24))
    body += path(f"M{w / 2} 4 V{h - 4}", line="#5b3a25", thick=3, opacity=0.4)
    for x, y in ((545, 58), (605, 58), (485, 178), (545, 186)):
        body += group(guardian("dao", 1), x, y - 2, 0.4)

    start, bounce, hit = (62, h / 2), (300, 8), (w - 26, 160)
    swing = f"M{start[0]} {start[1]} l78 -78 a110 110 0 0 1 0 156Z"
    body += path(swing, "#fff6d0", "#8f2318", 1.5, 0.5)
    way = "M{} {} L{} {} L{} {}".format(*start, *bounce, *hit)
    body += path(way, line="#8f2318", thick=3.5, more=' stroke-dasharray="2 10"')
    aim = degrees(atan2(bounce[1] - start[1], bounce[0] - start[0]))
    body += group(arrow_shape(), start[0] + 20, start[1] - 8, 0.75, aim)
    body += disc(*hit, 40, "glowred") + star(*hit, 26, "#fff6d0", "#c8501e", 1.5, 8)
    return body + disc(430, 60, 22, "glow") + seal(430, 60, 11)


@picture
def aiming_lesson(b):
    """How a battle is fought, in three steps under a picture of the field."""
    body = panel(4, 24, b.w - 8, b.h - 28, 0.6) + ribbon(b.w / 2, 28, 250, 48)
    body += text("瞄准与出击", b.w / 2, 28, 30) + group(small_field(700, 216), 50, 70)
    steps = (("一", "箭头来回摆动", "看准石像的空隙"), ("二", "点击屏幕出击", "武魂沿箭头飞出"), ("三", "撞向敌方城墙", "城破即可获胜"))
    for i, (number, what, how) in enumerate(steps):
        x = 74 + i * 238
        body += seal(x, 340, 21) + text(number, x, 340, 24, "#fbe6a8")
        body += text(what, x + 30, 325, 26, "#8f2318", "start", "#8f2318", 0.6)
        body += text(how, x + 30, 358, 22, "#3c2415", "start", "#3c2415", 0.3)
    return body


@picture
def tap_hint(b):
    """A hand, and the words that ask for a tap."""
    words = fitted(b.caption, b.w * 0.58, b.h / 2, b.w * 0.68, 28, outline="#2a0f08", thick=3)
    return group(thing("hand"), 32, b.h / 2, 0.55) + words
