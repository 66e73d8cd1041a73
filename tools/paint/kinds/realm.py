"""The world map: an ink map of the realm, and what stands and drifts on it."""

import re
from math import cos, dist, sin
from pathlib import Path

from building import battlement, flag, house
from ornaments import box, clipped, cloud, disc, group, path, pine, text
from registry import particles, picture

from .sprays import dot, spray

INK = "#33444a"

LAYOUT = Path(__file__).parents[3] / "Resources/ccbi/CCWorldTitleLayer.ccbi"
TINTS = ("#7f9fb8", "#dba552", "#a98cb0", "#8fae6a", "#d9a060", "#cf7a5a", "#c98a96")
TINTS += ("#dcb84e", "#7fb0a0", "#7fa868", "#86a6b4", "#cf8a62", "#6fa57c")


def markers():
    """Where the layout puts the regions' towns, from the upper left."""
    places = re.findall(r"m_pCountry\d+ .* at (\d+) (\d+)", LAYOUT.read_text(encoding="utf-8"))
    return [(int(x), 768 - int(y)) for x, y in places]


# Each region lies around its town.
REGIONS = tuple(zip(markers(), TINTS, strict=True))
# The middles of the lands beyond the borders, which keep the regions in.
ABROAD = ((20, 130), (200, 30), (400, 70), (560, 10), (720, 20), (930, -20), (1120, 90))
ABROAD += ((10, 340), (30, 560), (190, 720), (370, 760), (560, 850))

COAST = ((1150, 150), (1060, 170), (1010, 215), (985, 170), (940, 185), (895, 212), (850, 222))
COAST += ((880, 245), (945, 240), (1000, 262), (965, 300), (915, 335), (905, 385), (930, 450))
COAST += ((915, 500), (925, 545), (880, 605), (810, 650), (735, 690), (660, 715), (590, 730))
COAST += ((545, 722), (500, 750), (480, 790))
YELLOW_RIVER = ((40, 320), (140, 305), (250, 300), (310, 240), (345, 150), (420, 125), (462, 160))
YELLOW_RIVER += ((470, 225), (520, 262), (570, 305), (640, 280), (730, 280), (790, 252), (860, 228))
LONG_RIVER = ((30, 470), (110, 510), (170, 580), (270, 572), (345, 520), (400, 470), (480, 472))
LONG_RIVER += ((545, 520), (620, 535), (690, 488), (770, 478), (850, 500), (925, 492))
SOUTH_RIVER = ((330, 650), (420, 640), (490, 690), (560, 700), (625, 726))
GREAT_WALL = ((110, 170), (220, 128), (310, 108), (410, 92), (510, 96), (610, 108), (700, 100))
GREAT_WALL += ((780, 76), (880, 72), (950, 110), (975, 168))

# From where to where, how many peaks, and how high.
RANGES = (
    ((20, 250), (110, 440), 9, 58),
    ((20, 430), (70, 620), 7, 62),
    ((120, 420), (200, 395), 5, 46),
    ((250, 410), (490, 420), 11, 38),
    ((100, 690), (330, 650), 10, 52),
    ((40, 760), (420, 760), 12, 56),
    ((618, 150), (608, 250), 6, 36),
    ((350, 585), (365, 630), 3, 36),
    ((640, 610), (700, 650), 4, 34),
    ((820, 620), (860, 565), 4, 32),
    ((765, 330), (780, 345), 2, 36),
    ((970, 60), (1120, 110), 7, 46),
    ((560, 50), (820, 36), 8, 36),
    ((340, 260), (385, 215), 3, 32),
)
WOODS = ((770, 150), (930, 140), (700, 430), (160, 500), (545, 575), (440, 690), (330, 470))
WOODS += ((1060, 135), (520, 370), (925, 280), (670, 555))


def unsteady(points, step=9):
    """A line as a hand draws it. Where it strays depends on the place alone, so that neighbours
    share their border."""
    drawn = []
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        count = max(round(dist((x0, y0), (x1, y1)) / step), 1)
        drawn += [(x0 + (x1 - x0) * i / count, y0 + (y1 - y0) * i / count) for i in range(count)]
    return [
        (
            x + 7 * sin(y / 23 + x / 71) + 2.2 * sin(y / 7.3 + x / 11),
            y + 7 * cos(x / 27 - y / 83) + 2.2 * sin(x / 6.7 - y / 13),
        )
        for x, y in drawn + [points[-1]]
    ]


def line(points):
    return "M" + " L".join(f"{x:.1f} {y:.1f}" for x, y in points)


def rounded(points):
    """The same line with its corners cut off, twice."""
    for _ in range(2):
        cut = [
            (x0 + (x1 - x0) * t, y0 + (y1 - y0) * t)
            for (x0, y0), (x1, y1) in zip(points, points[1:])
            for t in (0.25, 0.75)
        ]
        points = [points[0], *cut, points[-1]]
    return points


def territory(middle):
    """The corners of all that is nearer to this middle than to any other."""
    corners = [(-60, -60), (1200, -60), (1200, 830), (-60, 830)]
    for other in [place for place, _ in REGIONS if place != middle] + list(ABROAD):
        sides = [(p, dist(p, other) ** 2 - dist(p, middle) ** 2) for p in corners]
        corners = []
        for (p, here), (q, there) in zip(sides, sides[1:] + sides[:1]):
            if here >= 0:
                corners.append(p)
            if here * there < 0:
                t = here / (here - there)
                corners.append((p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t))
    return corners


def regions():
    """Each is washed with its tint, which gathers at the border."""
    washes = borders = ""
    for i, (middle, tint) in enumerate(REGIONS):
        corners = territory(middle)
        d = line(unsteady(corners + corners[:1])) + "Z"
        wash = path(d, tint, opacity=0.2)
        wash += "".join(path(d, line=tint, thick=thick, opacity=0.2) for thick in (30, 14))
        washes += clipped(f"r{i}", f'<path d="{d}"/>', wash)
        borders += path(d, line="#6d4f24", thick=1.5)
    return washes + group(borders, opacity=0.6)


def peak(dice, x, y, high):
    """A mountain in blue and green, whose foot is lost in the mist."""
    w, lean = high * dice.uniform(0.6, 0.8), high * dice.uniform(-0.12, 0.12)
    d = f"M{-w} 0 Q{-w * 0.62} {-high * 0.2} {-w * 0.48} {-high * 0.52}"
    d += f" l{w * 0.14} {high * 0.04} Q{lean - w * 0.2} {-high} {lean} {-high}"
    d += f" Q{lean + w * 0.2} {-high} {w * 0.36} {-high * 0.58} l{w * 0.14} {-high * 0.02}"
    d += f" Q{w * 0.66} {-high * 0.2} {w} 0"
    folds = f"M{lean} {-high * 0.95} q{-w * 0.14} {high * 0.3} {w * 0.04} {high * 0.46}"
    folds += (
        f" t{-w * 0.06} {high * 0.3} M{w * 0.36} {-high * 0.58} q-2 {high * 0.2} 3 {high * 0.36}"
    )
    body = path(d + "Z", "peak") + path(d, line=INK, thick=1.3, opacity=0.75)
    return group(body + path(folds, line=INK, thick=1, opacity=0.45), x, y)


def ranges(dice):
    peaks = []
    for (x0, y0), (x1, y1), count, high in RANGES:
        for i in range(count):
            t = i / (count - 1)
            x, y = x0 + (x1 - x0) * t, y0 + (y1 - y0) * t
            size = high * dice.uniform(0.7, 1.15)
            peaks.append((y + dice.uniform(-11, 11), x + dice.uniform(-12, 12), size))
    return "".join(peak(dice, x, y, size) for y, x, size in sorted(peaks))


def woods(dice):
    trees = sorted(
        (y + dice.uniform(-11, 11), x + dice.uniform(-24, 24)) for x, y in WOODS for _ in range(6)
    )
    return "".join(pine(x, y, 0.36, dice.choice(("#3e5f4c", "#567a58"))) for y, x in trees)


def river(points, colour, width):
    """It grows on its way to the sea."""
    course = unsteady(rounded(points), 14)
    parts = [(line(course[i * len(course) // 5 :]), width * (i + 2) / 6) for i in range(5)]
    banks = "".join(path(d, line="#4a6668", thick=thick + 2) for d, thick in parts)
    return banks + "".join(path(d, line=colour, thick=thick) for d, thick in parts)


def great_wall():
    d = line(unsteady(rounded(GREAT_WALL), 16))
    teeth = f'<path d="{d}" fill="none" stroke="#6b6150" stroke-width="6" stroke-dasharray="4 4"/>'
    body = group(teeth, 0, -4) + path(d, line="#4f483c", thick=8) + path(d, line="#b7ab93", thick=5)
    for x, y in unsteady(rounded(GREAT_WALL), 16)[2::8]:
        body += battlement(x - 8, y - 11, 16, 16, tooth=4.5) + box(x - 2, y - 3, 4, 8, 2, INK)
    return body


def junk(x, y, size):
    sail = path("M-2 -6 V-36 Q16 -30 17 -8Z M-7 -6 V-25 Q-19 -20 -18 -7Z", "red", "#5e130c", 1)
    return group(sail + path("M-24 -7 Q0 -1 25 -9 L16 4 H-15Z", "wood", "#2a1208", 1), x, y, size)


def sea(b):
    shore = line(unsteady(rounded(COAST)))
    d = f"{shore} L1200 830Z"
    water = path(d, "#86aaa6")
    water += "".join(path(shore, line="#dfe9d6", thick=t, opacity=0.2) for t in (90, 52, 22))
    for row in range(20):
        for column in range(10):
            x = 500 + column * 70 + row % 2 * 35 + b.dice.uniform(-14, 14)
            wave = f"M{x:.0f} {170 + row * 32 + b.dice.uniform(-7, 7):.0f}" + " q6 -7 12 0" * 3
            water += path(wave, line="#f3f3e0", thick=1.3, opacity=b.dice.uniform(0.15, 0.55))
    body = clipped("sea", f'<path d="{d}"/>', water)
    body += path(shore, line=INK, thick=2, opacity=0.8)
    body += junk(1000, 470, 1) + junk(1062, 300, 0.7) + junk(790, 700, 0.75)
    for i, sign in enumerate("东海"):
        body += text(sign, 1010, 545 + i * 38, 30, "#3f5f62", opacity=0.7)
    return body


def dunes(dice):
    return "".join(
        path(
            f"M{dice.uniform(-20, 500):.0f} {dice.uniform(14, 84):.0f} q18 -13 34 -3 t30 2",
            line="#a9823f",
            thick=1.4,
            opacity=0.5,
        )
        for _ in range(26)
    )


@picture
def realm(b):
    """The thirteen regions between desert, mountains and sea; the names are left to the game."""
    body = box(0, 0, b.w, b.h, 0, "#ecdbb0")
    for _ in range(40):  # old paper
        x, y, r = b.dice.uniform(0, b.w), b.dice.uniform(0, b.h), b.dice.uniform(60, 170)
        body += disc(x, y, r, "shade", opacity=0.05)
    body += regions() + dunes(b.dice)
    body += river(YELLOW_RIVER, "#e0b662", 8) + river(LONG_RIVER, "#a3c6c4", 9)
    body += river(SOUTH_RIVER, "#a3c6c4", 5)
    return body + sea(b) + ranges(b.dice) + great_wall() + woods(b.dice)


@picture
def hanging_title(b):
    """A hanging scroll with its words from top to bottom."""
    w, h = b.w, b.h
    body = box(10, 8, w - 20, h - 22, 0, "lacquer") + box(17, 18, w - 34, h - 42, 0, "parchment")
    body += box(14, 15, w - 28, h - 36, 0, "none", "gold", 1.2)
    for y in (3, h - 18):
        body += box(3, y + 1, w - 6, 7, 3, "gold") + box(9, y, w - 18, 9, 2, "wood")
    step = (h - 56) / len(b.caption)
    words = "".join(
        text(sign, w / 2, 25 + step * (i + 0.5), 40, "#1f2a2e", outline="#1f2a2e", thick=0.8)
        for i, sign in enumerate(b.caption)
    )
    return group(body, shadow=True) + words


@picture
def far_town(b):
    """A town that isn't reached yet, in pale ink. It fills the upper half, above its name."""
    body = group(house(60, 1, "disabled", 2, "#d8cdb2")[0], 0, -10, 0.36)
    body += battlement(-21, -11, 42, 13, "ashes", 5) + path("M-4 2 v-6 q4 -6 8 0 v6Z", "#5b574e")
    return group(body, b.w / 2, b.h / 2 + 2)


@picture
def map_town(b):
    """A walled town with a gate tower; the plate at its foot is for the region's name."""
    body = disc(0, 6, 50, "shade", ry=13) + flag(-36, -16, height=26) + flag(34, -16, height=26)
    body += group(house(96, 2, "roof")[0], 0, -15, 0.36)
    body += battlement(-40, -16, 80, 23, tooth=7)
    body += path("M-8 7 v-11 q8 -11 16 0 v11Z", "lacquer", "#2a1710", 1.4)
    plate = box(-38, 5, 76, 30, 5, "lacquer", "gold", 2)
    return group(body + group(plate, shadow=True), b.w / 2, b.h / 2)


@picture
def region_name(b):
    """Lettering that reads on a plate and on the bare map."""
    return text(b.caption, b.w / 2, b.h / 2, b.h * 0.72, "#fdeab4", outline="#3a2416", thick=4)


@picture
def cloud_bank(b):
    """Lucky clouds on a streak of mist; each number has its own."""
    shapes = {
        1: ((0.36, 0.62, 96), (0.62, 0.74, 66)),
        2: ((0.62, 0.6, 104), (0.3, 0.72, 74)),
        3: ((0.5, 0.68, 64),),
    }[b.level]
    body = disc(b.w / 2, b.h * 0.72, b.w / 2, "smoke", ry=b.h * 0.26)
    body += "".join(cloud(b.w * x, b.h * y, size, "#fffaea", 1, "#c9b07a") for x, y, size in shapes)
    return group(body, opacity=0.9)


@particles
def battle_fire(b):
    """A broad fire behind a town or a camp. It doesn't glow, which would be lost on parchment, and
    it moves with the list it burns in."""
    tones = (1, 0.68, 0.12, 1), (0.85, 0.08, 0.02, 0.25)
    fire = spray(90, (0.8, 0.25), (50, 18), 38, *tones, area=(30, 6), growth=0.2, glowing=False)
    return fire | {"placing": "grouped"}, dot(b)
