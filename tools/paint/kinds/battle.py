"""The battle field: sky, ground, ramparts and their ruin, the barrier, badges and fire."""

from math import cos, pi, sin

from building import battlement, flag, frange, roof, tent
from ornaments import bird, blossom_tree, box, cloud, disc, group, path, pine, text
from registry import particles, picture

from .city import MATERIALS, brazier, peaks, spots
from .sprays import dot, spark, spray

CELL = 48
# Where the balls fly, in a half of the ground.
FIELD_LEFT, FIELD_TOP, FIELD_BOTTOM = 208, 16, 304
# In a rampart's picture: the face that balls strike, and the two ends of its walk.
FACE, WALK_TOP, WALK_BOTTOM = 138, 30, 300

# The land around, its tufts, the trodden field and its patches. Dark, so that fire glows on it.
GROUNDS = {
    1: ("#6f7c47", "#4f5e33", "#5f5a3c", ("#6d6744", "#524e35", "#5a603a")),
    2: ("#a08458", "#70593a", "#664a3a", ("#745543", "#573e32", "#6b5440")),
}
BADGE_INKS = {"gold": "#ffd977", "blue": "#a9d8ff", "green": "#a4eab0", "red": "#ff8560"}


@picture
def battle_sky(b):
    """Evening over the mountains behind the walls."""
    w, h = b.w, b.h
    body = box(0, -40, w, h + 60, 0, "dusk")
    body += disc(w * 0.68, h * 0.62, 170, "glow", opacity=0.6) + disc(w * 0.68, h * 0.6, 36, "sun")
    far = spots("6,70 14,100 24,55 33,85 44,50 56,75 68,30 77,80 88,105 95,60")
    near = spots("4,90 18,40 28,75 40,35 60,50 73,35 84,70 96,95")
    body += peaks(b.dice, w, h * 0.82, h * 0.48, "farhills", h * 1.1, far)
    body += peaks(b.dice, w, h * 0.92, h * 0.34, "midhills", h * 1.3, near)
    for x, y, size in spots("12,22,90 37,16,70 58,26,80 86,18,100"):
        body += cloud(w * x, h * y, 100 * size, "#ffe3bd", 0.4)
    return body + bird(w * 0.62, h * 0.5) + bird(w * 0.635, h * 0.44, 0.7)


def patches(dice, x, y, w, h, tones, count):
    return "".join(
        disc(
            x + dice.uniform(0, w),
            y + dice.uniform(0, h),
            dice.uniform(20, 70),
            dice.choice(tones),
            opacity=0.3,
            ry=dice.uniform(4, 12),
        )
        for _ in range(count)
    )


def tufts(dice, x, y, w, h, tone, count, opacity):
    blades = "".join(
        f"M{x + dice.uniform(0, w):.0f} {y + dice.uniform(0, h):.0f}"
        " l-3 -6 m3 6 l0 -8 m0 8 l4 -6"
        for _ in range(count)
    )
    return path(blades, line=tone, thick=1.2, opacity=opacity)


def trodden_field(b, tone, shades):
    """Calm, with nothing but a chalked ring around the middle."""
    w, middle = b.w - FIELD_LEFT, (FIELD_TOP + FIELD_BOTTOM) / 2
    body = box(FIELD_LEFT - 80, 0, w + 80, FIELD_BOTTOM + 8, 0, tone)
    body += patches(b.dice, FIELD_LEFT, 24, w, 270, shades, 46)
    body += tufts(b.dice, FIELD_LEFT + 10, 36, w - 20, 260, "#2e2c1c", 26, 0.3)
    for radius, thick in ((92, 3), (83, 1.2)):
        body += disc(b.w, middle, radius, "none", "#f0dfae", thick, 0.17)
    return body + box(FIELD_LEFT, FIELD_TOP, w, 14, 0, "#000", opacity=0.18)


def balustrade(w):
    """The field's lower edge, above a moat."""
    y = FIELD_BOTTOM
    body = box(0, y + 22, w, 40, 0, "water") + box(0, y + 22, w, 10, 0, "#1d3436", opacity=0.45)
    body += box(0, y + 60, w, 5, 0, "#5a4c30") + box(0, y + 6, w, 20, 0, "rock", "#4f483c")
    body += box(0, y, w, 8, 0, "paving", "#4f483c")
    for x in frange(16, w, CELL):
        body += box(x - 5, y - 4, 10, 28, 2, "paving", "#4f483c") + disc(x, y - 5, 5, "gold")
        body += path(f"M{x + 10} {y + 42 + x % 5 * 3} h22", line="#f4f3df", thick=1.2, opacity=0.5)
    return body


@picture
def battle_ground(b):
    """The left half of the land: 1 is a meadow, 2 red steppe. The camp lies behind the rampart."""
    land, tuft, field, shades = GROUNDS[b.level]
    body = box(0, 0, b.w, b.h, 0, land) + patches(b.dice, 0, 0, b.w, b.h, (tuft, "#c4b67c"), 60)
    body += tufts(b.dice, 0, 0, b.w, b.h, tuft, 150, 0.7)
    body += trodden_field(b, field, shades) + balustrade(b.w)
    body += "".join(
        group(tent(stripes="jade"), x, y, 0.36) for x, y in ((36, 92), (26, 176), (38, 266))
    )
    for x, y, size in ((30, 420, 1.1), (62, 446, 1.3), (330, 440, 1.0), (14, 520, 1.5)):
        body += pine(x, y, size, "#3e5f4c" if b.level == 1 else "#5c5a38")
    return body + blossom_tree(b.dice, 170, 450, 1.1, "#e3a3a0" if b.level == 1 else "#d9953f")


def stake(x, y):
    return path(f"M{x - 7} {y} v-24 l7 -10 l7 10 v24 q-7 4 -14 0Z", "wood", "#33200f") + path(
        f"M{x - 5} {y - 24} l5 -8 l5 8Z", "#d9b57c"
    )


def parapet(n):
    """The rampart's edge towards the field, from far to near: stakes, later merlons."""
    if n < 2:
        rows = frange(WALK_TOP + 14, WALK_BOTTOM + 34, 11)
        return "".join(stake(FACE - 19, y - 5) + stake(FACE - 7, y) for y in rows)
    stone = MATERIALS[n]
    body = box(FACE - 28, WALK_TOP, 28, WALK_BOTTOM - WALK_TOP, 0, stone, "#4f483c")
    body += box(FACE - 28, WALK_TOP, 28, WALK_BOTTOM - WALK_TOP, 0, "#000", opacity=0.22)
    for y in frange(WALK_TOP - 4, WALK_BOTTOM - 12, 30):
        body += box(FACE - 22, y + 8, 22, 15, 1, stone, "#4f483c")
        body += box(FACE - 22, y - 4, 22, 14, 1, "paving", "#4f483c")
    return body


def war_drum(x, y):
    stand = path("M-17 26 L10 4 M17 26 L-10 4 M-19 26 H19", line="#4b2d1a", thick=4)
    barrel = path("M-19 -12 Q-26 2 -18 13 Q0 21 18 13 Q26 2 19 -12Z", "lacquer", "#3a0d08")
    studs = "".join(disc(k * 7.5, -0.5 - k * k * 1.3, 1.5, "amber") for k in range(-2, 3))
    skin = disc(0, -12, 19, "parchment", "gold", 1.6, ry=7.5)
    return group(stand + barrel + studs + skin, x, y)


def armoury(n):
    """What stands on the terrace, above the headquarters: spears, the war drum, banners."""
    spears = "".join(
        path(f"M{x} 88 V46", line="#5b3a25", thick=2.4)
        + path(f"M{x - 3.5} 48 l3.5 -13 l3.5 13Z", "silver", "#3b342a", 0.8)
        + disc(x, 50, 3, "red")
        for x in range(40, 76, 10)
    )
    body = disc(55, 89, 30, "shade", ry=6) + spears + box(32, 64, 46, 4, 1, "wood", "#33200f")
    body += box(32, 84, 46, 5, 1, "wood", "#33200f")
    body += disc(58, 150, 26, "shade", ry=6) + war_drum(58, 124)
    body += "".join(flag(14, y, "red", "", 46) for y in (84, 150)[: 1 + (n > 2)])
    return body + (brazier(94, 96) if n > 1 else "")


@picture
def rampart(b):
    """The terrace on which the headquarters stands, of the same stuff as the town wall."""
    n, length = b.level, WALK_BOTTOM - WALK_TOP
    body = box(FACE, WALK_TOP, 11, length + 20, 0, "#000", opacity=0.2)
    body += box(2, WALK_TOP, FACE - 4, length, 0, "earth" if n < 3 else "paving", "#4f483c")
    joints = "".join(f"M2 {y} H{FACE - 4}" for y in frange(WALK_TOP + 18, WALK_BOTTOM, 18))
    joints += "".join(
        f"M{x} {y} v18"
        for row, y in enumerate(frange(WALK_TOP, WALK_BOTTOM - 1, 18))
        for x in frange(14 + row % 2 * 16, FACE - 8, 32 if n > 1 else 64)
    )
    body += path(joints, line="#4f483c", thick=0.8, opacity=0.22)
    body += box(2, WALK_TOP, FACE - 4, 12, 0, "#000", opacity=0.16)
    body += box(0, WALK_TOP, 7, length, 0, MATERIALS[max(n, 1)], "#4f483c")
    if n < 2:
        body += "".join(stake(x, WALK_BOTTOM + 36) for x in frange(8, FACE - 20, 13))
        body = box(2, WALK_BOTTOM, FACE - 4, 32, 0, "#5b4426") + body + parapet(n)
    else:
        body += parapet(n) + battlement(0, WALK_BOTTOM + 4, FACE, 38, MATERIALS[n])
    return body + armoury(n)


def crack(dice, y, length):
    x, d = FACE, f"M{FACE} {y}"
    while x > FACE - length:
        x, y = x - dice.uniform(5, 10), y + dice.uniform(-8, 8)
        d += f" L{x:.0f} {y:.0f}"
    d += f" M{x + 12:.0f} {y:.0f} l-7 {dice.choice((-11, 11))}"
    return group(path(d, line="#f3e4c2", thick=2, opacity=0.5), 0, 1.5) + path(
        d, line="#24170e", thick=2
    )


def breach(dice, y, size):
    """A hole in the parapet with its rubble."""
    edge = " L".join(
        f"{FACE + 1 - sin(pi * i / 8) * size * dice.uniform(1.1, 1.7):.0f}"
        f" {y - cos(pi * i / 8) * size:.0f}"
        for i in range(9)
    )
    body = disc(FACE - 22, y, size * 1.3, "shade") + path(f"M{edge}Z", "#33261b", "#1b120b", 1.5)
    for _ in range(int(size * 0.6)):
        piece = box(-4, -3, dice.uniform(6, 11), dice.uniform(5, 8), 1, "rock", "#3b342a")
        x = FACE + 4 - dice.uniform(0, size * 1.4)
        body += group(piece, x, y + dice.uniform(-size, size) * 0.8, turn=dice.uniform(0, 180))
    return body


def blaze(x, y, size):
    tongue = "M-11 0 Q-16 -14 -6 -24 Q-6 -16 -1 -16 Q-4 -30 5 -40 Q5 -26 12 -18 Q16 -6 10 0Z"
    fire = path(tongue, "red", "#7c2416") + group(path(tongue, "amber"), 0, -1, 0.55)
    return group(disc(0, -14, 28, "glowred", opacity=0.7) + fire, x, y, size)


@picture
def rampart_damage(b):
    """Lies over any rampart: 1 cracks, 2 breaches, 3 a burning ruin."""
    n = b.level
    body = "".join(crack(b.dice, y, 24 + 14 * n) for y in (58, 104, 148, 200, 246, 284))
    holes = {1: ((122, 9), (228, 10)), 2: ((80, 17), (160, 14), (240, 19))}
    for y, size in holes.get(n, ((66, 22), (124, 24), (180, 21), (232, 24), (280, 20))):
        body += breach(b.dice, y, size)
    fires = {1: (), 2: ((246, 0.7),), 3: ((74, 0.9), (134, 1.1), (240, 1.0), (290, 0.8))}
    return body + "".join(blaze(FACE - 20, y, size) for y, size in fires[n])


@picture
def statue_cells(b):
    """Three by six flagstones, each just as large as the cell in which a statue stops balls."""
    body = ""
    for row in range(6):
        for column in range(3):
            x, y = 8 + column * CELL, 6 + row * CELL
            body += box(x + 2, y + 4, CELL - 4, CELL - 4, 5, "#000", opacity=0.2)
            body += box(x + 2, y + 2, CELL - 4, CELL - 4, 5, "#d8cdb2", opacity=0.2)
            body += box(x + 7, y + 7, CELL - 14, CELL - 14, 3, "none", "#f0dfae", 1, 0.16)
    return body


@picture
def spiked_barrier(b):
    """The left half of the log that parts the field, with its spikes."""
    body = ""
    for y in frange(20, b.h - 8, 24):
        body += disc(b.w - 6, y + 9, 16, "shade", ry=6)
        for way in (-9, 7):
            body += path(f"M{b.w} {y - 3} L3 {y + way} L{b.w} {y + 4}Z", "wood", "#24170e")
            body += path(
                f"M10 {y + way * 0.66 - 1.6} L2 {y + way} L10 {y + way * 0.66 + 2}Z", "silver"
            )
    body += box(b.w - 5, 6, 10, b.h - 10, 4, "#7c5030", "#24170e")
    return body + "".join(box(b.w - 6, y - 2, 8, 5, 1, "#c9a66a") for y in frange(20, b.h - 8, 24))


@picture
def border_tower(b):
    """It stands over the seam between the two town walls."""
    foot, middle = b.h - 6, b.w / 2
    body = battlement(10, foot - 48, b.w - 20, 48, "rock", 10)
    body += group(roof(b.w - 20, 8, 24, "roof"), middle, foot - 47)
    body += disc(middle, foot - 24, 17, "lacquer", "gold", 2.5)
    return group(body + text("界", middle, foot - 24, 22), shadow=True)


@picture
def line_of_aim(b):
    """Dots that fade away."""
    return "".join(
        disc(x, b.h / 2, 3.6 - x / 80, "#ffe9b0", opacity=0.9 - x / b.w * 0.75)
        for x in frange(6, b.w - 3, 17)
    )


@picture
def side_ring(b):
    """A broad ring around a ball, edged with ink to stand out against any fire; colour=red|blue."""
    x, y, r = b.w / 2, b.h / 2, b.w / 2 - 8.5
    colour = {"red": "#ee3a20", "blue": "#3b9bff"}[b.option("colour", "red")]
    return (
        disc(x, y, r, "none", "#151d20", 16)
        + disc(x, y, r, "none", colour, 12)
        + disc(x, y, r - 7, "none", "#f6ecd2", 2)
    )


@picture
def hit_badge(b):
    """Two signs on a stroke of ink; side=right leaves the left half to a number."""
    w, h = b.w, b.h
    stroke = (
        f"M1 {h * 0.55} L3 {h * 0.24} L{w * 0.5} {h * 0.12} L{w - 3} {h * 0.16} L{w - 10} {h * 0.4}"
        f" L{w - 1} {h * 0.5} L{w - 11} {h * 0.88} L{w * 0.4} {h * 0.97} L1 {h * 0.96} L3 {h * 0.72}Z"
    )
    colour, is_right = BADGE_INKS[b.option("colour")], b.option("side") == "right"
    x, y, size = (w * 0.63, h * 0.59, 29) if is_right else (w / 2, h * 0.53, 34)
    body = path(stroke, "#1a120d", colour, 1.5, 0.86)
    return body + text(b.caption, x, y, size, colour, outline=colour, thick=1)


@particles
def ball_fire(b):
    """The trail of a flying ball. The game gives each its colour."""
    white = (1, 1, 1, 1)
    return spray(40, (0.42, 0.1), (10, 8), 33, white, white, spread=180, area=(2, 2)), dot(
        b, "smoke"
    )


@particles
def arrow_fire(b):
    """Embers over the aiming arrow."""
    start, end = (1, 0.7, 0.25, 0.8), (0.9, 0.2, 0.05, 0)
    return spray(26, (0.5, 0.15), (34, 12), 15, start, end, spread=30, area=(22, 5)), dot(b)


@particles
def hit_sparks(b):
    """A ball strikes stone."""
    start, end = (1, 0.95, 0.7, 1), (1, 0.5, 0.1, 0.2)
    settings = spray(22, (0.32, 0.12), (150, 70), 22, start, end, spread=180, duration=0.05)
    return settings | {"emissionRate": 600.0}, spark(b)
