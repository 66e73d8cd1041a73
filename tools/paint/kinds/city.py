"""The land on which the home city stands, and the town wall with its drill ground."""

from random import Random

from building import battlement, flag, house, palisade, tent
from ornaments import bird, blossom_tree, box, cloud, disc, group, path, pine
from registry import picture

# Doorsteps of the buildings in parts of the land, and how wide their yards are.
YARDS = (
    (0.296, 0.427, 104),  # the upper row, from left to right
    (0.436, 0.427, 104),
    (0.576, 0.427, 104),
    (0.30, 0.69, 122),  # the lower one
    (0.44, 0.69, 122),
    (0.58, 0.69, 122),
    (0.696, 0.56, 138),  # the headquarters
)


def spots(text):
    """Places, and sometimes a size, as hundredths: "20,41 21.2,43.5"."""
    return [tuple(float(part) / 100 for part in spot.split(",")) for spot in text.split()]


def peaks(dice, w, base, height, fill, foot, tops):
    """A mountain range that dissolves into mist at its foot; tops= where it rises, in parts of w."""

    def split(left, right, rough):
        if right[0] - left[0] < 9:
            return [right]
        middle = (
            (left[0] + right[0]) / 2 + dice.uniform(-0.12, 0.12) * (right[0] - left[0]),
            (left[1] + right[1]) / 2 + dice.uniform(-rough, rough),
        )
        return split(left, middle, rough * 0.52) + split(middle, right, rough * 0.52)

    line = [(0, base)] + [(w * x, base - height * y) for x, y in tops] + [(w, base)]
    points = [line[0]]
    for left, right in zip(line, line[1:]):
        points += split(left, right, height * 0.24)
    d = " L".join(f"{x:.0f} {y:.0f}" for x, y in points)
    return path(f"M0 {foot} L{d} L{w} {foot}Z", fill)


def distance(w, h, n):
    """Sky, sun, two ranges and the lake before them."""
    dice = Random("distance")
    sun = (w * 0.365, h * 0.262)
    body = box(0, 0, w, h, 0, "sky") + disc(*sun, 210, "glow", opacity=0.5) + disc(*sun, 50, "sun")
    body += peaks(
        dice,
        w,
        h * 0.3,
        h * 0.17,
        "farhills",
        h * 0.37,
        spots("10,50 20,95 26,70 35,10 43,90 47,75 52,40 60,110 64,80 75,50 88,95"),
    )
    body += peaks(
        dice,
        w,
        h * 0.34,
        h * 0.13,
        "midhills",
        h * 0.38,
        spots("7,90 19,30 27,80 37,20 50,90 58,40 70,120 90,90"),
    )
    body += "".join(
        cloud(w * x, h * y, 100 * size, "#fff6dd", 0.5)
        for x, y, size in spots("25,20,100 47,20,120 54.5,23.5,70 61,19,90 80,17,80")
    )
    body += box(0, h * 0.345, w * 0.75, h * 0.06, 0, "water", opacity=0.75)
    ripples = "".join(
        f"M{dice.uniform(0.15, 0.68) * w:.0f} {dice.uniform(0.35, 0.39) * h:.0f} h{dice.uniform(14, 50):.0f}"
        for _ in range(34)
    )
    body += path(ripples, line="#f4f3df", thick=1.2, opacity=0.6) + box(
        0, h * 0.31, w, h * 0.06, 0, "mist"
    )
    for x, size in ((0.373, 0.3), (0.507, 0.36)) if n > 2 else ():
        body += group(house(80, 5, "roof", 2)[0], w * x, h * 0.372, size, opacity=0.75)
    return body + "".join(
        bird(w * x, h * y, size)
        for x, y, size in ((0.505, 0.235, 1.1), (0.517, 0.222, 0.8), (0.372, 0.17, 0.9))
    )


def meadow(w, h):
    """The land's upper edge: the lake's shore on the left, a long hill for the wall on the right."""
    return (
        f"M0 {h * 0.385} C{w * 0.2} {h * 0.37} {w * 0.4} {h * 0.4} {w * 0.55} {h * 0.375}"
        f" C{w * 0.62} {h * 0.36} {w * 0.63} {h * 0.315} {w * 0.7} {h * 0.3} H{w + 9} V{h + 9} H0Z"
    )


def lands(w, h, n):
    """Meadows with soft light, and fields as soon as somebody tills them."""
    dice = Random("lands")
    body = path(meadow(w, h), "meadow") + path(meadow(w, h), line="#f0e6bc", thick=5, opacity=0.5)
    for _ in range(80):
        x, y = dice.uniform(0.1, 1) * w, dice.uniform(0.46, 1) * h
        tone = dice.choice(("#b3b673", "#78854a", "#a3aa66", "#c4b67c"))
        body += disc(x, y, dice.uniform(40, 130), tone, opacity=0.2, ry=dice.uniform(7, 18))
    grass = "".join(
        f"M{dice.uniform(0.15, 1) * w:.0f} {dice.uniform(0.47, 1) * h:.0f} l-3 -7 m3 7 l0 -9 m0 9 l4 -7"
        for _ in range(130)
    )
    body += path(grass, line="#6d7a3c", thick=1.3, opacity=0.45)
    for x, y, columns in ((0.215, 0.86, 3), (0.6, 0.86, 4), (0.8, 0.88, 4))[: max(n - 1, 0)]:
        body += field(w * x, h * y, columns)
    return body


def field(x, y, columns):
    """Paddies on a gentle slope, green rows in shallow water."""
    body = ""
    for i in range(columns):
        for j in range(2):
            left, top = i * 56 - j * 14, j * 26
            body += path(f"M{left} {top} h50 l-12 22 h-52Z", "water", "#7d7a45", 3, opacity=0.9)
            body += path(
                "".join(f"M{left + 2 - k * 3} {top + 5 + k * 5} h44" for k in range(3)),
                line="#6f9148",
                thick=2.6,
                more=' stroke-dasharray="2.4 4"',
            )
    return group(body, x, y)


def band(points, h, width, fill, line="none"):
    """A road through points: the nearer it comes, the wider it is."""
    left = [(x - width * (0.35 + y / h), y) for x, y in points]
    right = [(x + width * (0.35 + y / h), y) for x, y in points]
    return smooth(left + right[::-1], fill, line)


def smooth(points, fill, line="none"):
    """A closed shape with round corners through the middles of its sides."""
    middles = [
        ((a + c) / 2, (b + d) / 2) for (a, b), (c, d) in zip(points, points[1:] + points[:1])
    ]
    d = f"M{middles[-1][0]:.0f} {middles[-1][1]:.0f}" + "".join(
        f" Q{x:.0f} {y:.0f} {mx:.0f} {my:.0f}" for (x, y), (mx, my) in zip(points, middles)
    )
    return path(d + "Z", fill, line, 3)


def roads(w, h, n):
    """A lane before each row of buildings, an avenue to the headquarters and the drill ground."""
    colour, edge = ("#c8ae7a", "#a99159") if n < 3 else ("#d6c9a6", "#a3976f")
    upper = (
        f"M{w * 0.12} {h * 0.5} C{w * 0.3} {h * 0.475} {w * 0.5} {h * 0.49} {w * 0.69} {h * 0.585}"
    )
    lower = (
        f"M{w * 0.1} {h * 0.785} C{w * 0.3} {h * 0.765} {w * 0.5} {h * 0.78} {w * 0.655} {h * 0.765}"
        f" S{w * 0.8} {h * 0.785} {w * 1.02} {h * 0.795}"
    )
    avenue = [(w * x, h * y) for x, y in spots("69.7,55 69.9,62 69,68 66.5,76 65.5,86 66.8,110")]
    body = path(upper, line=edge, thick=20, opacity=0.5) + path(
        lower, line=edge, thick=36, opacity=0.5
    )
    body += band(avenue, h, 24, edge)
    for x, y, half in YARDS:
        body += disc(w * x, h * y, half + 4, edge, opacity=0.5, ry=half * 0.2 + 3)
    for x, y, half in YARDS[:6]:
        door = [(w * x, h * (y + k * (0.014 if y < 0.5 else 0.03))) for k in range(4)]
        body += band(door, h, half * 0.16, colour)
    body += path(upper, line=colour, thick=16) + path(lower, line=colour, thick=30)
    body += band(avenue, h, 21, colour)
    for x, y, half in YARDS:
        body += disc(w * x, h * y, half, colour, ry=half * 0.2)
    if n > 2:
        stones = Random("stones")
        flags = "".join(
            disc(
                w * x + stones.uniform(-half, half) * 0.8,
                h * y + stones.uniform(-half, half) * 0.13,
                5,
                "#b9ab86",
                opacity=0.6,
                ry=2,
            )
            for x, y, half in YARDS
            for _ in range(16)
        )
        body += (
            path(lower, line="#a3976f", thick=22, opacity=0.25, more=' stroke-dasharray="2 14"')
            + flags
        )
    return body


def brook(w, h, n):
    """It crosses the lower right corner; a bridge leads over it."""
    d = f"M{w * 1.02} {h * 0.72} C{w * 0.95} {h * 0.74} {w * 0.965} {h * 0.86} {w * 0.92} {h * 0.9} S{w * 0.87} {h * 0.98} {w * 0.86} {h * 1.1}"
    body = path(d, line="#7d7a45", thick=56, opacity=0.5) + path(d, line="#8db3ab", thick=44)
    body += path(d, line="#eef4e6", thick=2.4, opacity=0.6, more=' stroke-dasharray="26 40"')
    x, y = w * 0.46, h * 0.885
    pond = disc(x, y, 126, "#7d7a45", opacity=0.5, ry=29) + disc(x, y, 117, "water", ry=24)
    leaves = "".join(
        disc(x + dx, y + dy, 12, "#5f8f5a", "#3e5f4c", 1, ry=4.8)
        + (disc(x + dx + 4, y + dy - 5, 4, "#e58a8a") if n > 2 else "")
        for dx, dy in ((-74, 2), (-42, -9), (30, 8), (58, -8), (86, 3))
    )
    return body + (pond + leaves if n > 1 else "")


def villager(x, y, size, colour, hat):
    body = disc(0, 1, 8, "shade", ry=2.4) + path("M-3 0 v-5 M3 0 v-5", line="#2a2018", thick=2.4)
    body += path("M-6.5 -3 Q-6 -14 -2.5 -17 H2.5 Q6 -14 6.5 -3Z", colour, "#2a2018", 0.7)
    body += path("M-5 -9 h10", line="#f0e0bd", thick=1.4) + disc(
        0, -20, 4, "#efcfa6", "#2a2018", 0.5
    )
    head = (
        "M-8 -20.5 L0 -27 L8 -20.5Z" if hat else "M-4 -21 Q-3 -25 0 -25 Q3 -25 4 -21 Q0 -23 -4 -21Z"
    )
    knot = "" if hat else disc(0, -25.5, 1.6, "#2a2018")
    return group(
        body + path(head, "roofstraw" if hat else "#2a2018", "#2a2018", 0.5) + knot, x, y, size
    )


def bridge(x, y):
    planks = "".join(
        box(-62 + k * 9, -17 + abs(k - 6.5) * 0.7, 8, 36, 1, "wood", "#33200f", 0.7)
        for k in range(14)
    )
    rails = "".join(
        path(f"M-66 {dy + 4} Q0 {dy - 8} 68 {dy + 4}", line="lacquer", thick=4)
        + "".join(box(k - 2, dy - 8, 4, 15, 1, "lacquer") for k in (-62, -30, 0, 30, 62))
        for dy in (-18, 18)
    )
    return group(planks + rails, x, y)


def life(w, h, n):
    """Trees, people and lanterns, the farther ones behind the nearer ones."""
    dice = Random("life")
    things = []
    pines = spots(
        "20,41 21.2,43 36.6,41.2 50.6,41 51.8,42.5 64.2,40 65.2,42 18.6,62 20,66 37,64 "
        "64,67 22,95 36,97 34.5,94 73.5,93 75,96 98.5,38.5 98.5,66 79,97"
    )
    for x, y in pines:
        size = 0.25 + y * 1.35
        things.append((y, pine(w * x, h * y, size, dice.choice(("#3e5f4c", "#4a6b52", "#456a50")))))
    blossoms = spots("37.4,47 51,65.5 23.2,66.5 63,47 39,90 56,93 72,84")
    for x, y in blossoms[: n + 2]:
        things.append((y, blossom_tree(dice, w * x, h * y, 0.2 + y * 1.1, "#e3a3a0")))
    people = spots(
        "35,48.8 50,49.5 36,77.5 37.5,78.2 52,77.5 62,54.5 67.2,70 66,84 25,79 68,65.5 "
        "76,78.5 51.5,79"
    )
    for i, (x, y) in enumerate(people[: 2 + 2 * n]):
        robe = ("lacquer", "jade", "blue", "parchmentdeep", "silk")[i % 5]
        things.append((y, villager(w * x, h * y, 0.35 + y * 0.8, robe, i % 3 == 0)))
    return "".join(thing for _, thing in sorted(things, key=lambda thing: thing[0]))


def camp(w, h, n):
    """The garrison's tents beside the drill ground, and straw men to fence with."""
    body = "".join(
        group(tent("parchment", "jade" if n < 4 else "lacquer"), w * x, h * y, size)
        for x, y, size in ((0.955, 0.42, 0.36), (0.982, 0.5, 0.42), (0.95, 0.585, 0.48))[
            : min(n, 3)
        ]
    )
    straw = path("M0 0 V-34 M-13 -24 H13", line="wood", thick=3.4)
    straw += disc(0, -20, 7, "roofstraw", "#6d4f24", 0.8, ry=10) + disc(
        0, -35, 5, "roofstraw", "#6d4f24", 0.8
    )
    return body + "".join(group(straw, w * x, h * y) for x, y in ((0.73, 0.66), (0.748, 0.675)))


@picture
def city_ground(b):
    """The land under the home city. Each level adds to the same hills: fields, paving, trees, people."""
    n, w, h = b.level, b.w, b.h
    body = distance(w, h, n) + far_wall(w, h, n) + lands(w, h, n)
    body += brook(w, h, n) + roads(w, h, n) + bridge(w * 0.963, h * 0.791)
    return body + camp(w, h, n) + life(w, h, n)


# --- The wall -----------------------------------------------------------------------------------

MATERIALS = {1: "wood", 2: "earth", 3: "rock", 4: "rock", 5: "brick"}


def far_wall(w, h, n):
    """The wall goes on over the hills and is lost in the mist."""
    if n < 2:
        return ""
    body = ""
    x, y, size = w * 0.68, h * 0.315, 0.8
    for _ in range(9):
        long = 66 * size
        body += group(
            battlement(-66, -20, 68, 34, MATERIALS[n], 9)
            + battlement(-78, -32, 20, 46, MATERIALS[n], 8),
            x,
            y,
            size,
            opacity=0.25 + size * 0.65,
        )
        x, y, size = x - long, y + 7 * size, size * 0.84
    return body


def stretch(n, x, y, width, height):
    return (
        palisade(x, y, width, height) if n == 1 else battlement(x, y, width, height, MATERIALS[n])
    )


def brazier(x, y):
    fire = disc(0, -34, 24, "glow", opacity=0.8)
    fire += path("M-7 -26 Q-9 -38 0 -46 Q1 -38 7 -36 Q9 -30 6 -26Z", "red", "#ffd977", 1)
    stand = path("M-9 -26 H9 L5 -18 H-5Z M-4 -18 L-8 0 M4 -18 L8 0", "ink", "#1f2a2e", 2)
    return group(fire + stand, x, y)


def drill_ground(w, h, n):
    """Six steps of three places for the statues, going up the hill to the gate."""
    stone = n > 2
    fill, face, line = ("paving", "rock", "#5d574b") if stone else ("earth", "wood", "#6d4f24")
    middle, step = w * 0.583, h * 0.091
    body = disc(middle, h * 0.855, w * 0.25, "shade", ry=18)
    body += path(f"M{middle - 18} {h * 0.25} h36 l8 {h * 0.09} h-52Z", fill, line, 0.8)
    for row in range(6):
        half = w * 0.152 + row * 5
        top = h * 0.293 + 16 + row * step
        body += path(
            f"M{middle - half} {top} H{middle + half} L{middle + half + 5} {top + step - 9}"
            f" H{middle - half - 5}Z",
            fill,
            line,
            0.8,
        )
        body += box(middle - half - 5, top + step - 9, 2 * half + 10, 9, 0, face, line, 0.8)
        for column in (-1, 0, 1):
            x = middle + column * w * 0.083
            body += disc(x, top + 18, 24, "#8f8260", opacity=0.35, ry=9)
            body += disc(x, top + 18, 24, "none", "gold" if n > 3 else line, 1.2, 0.7, ry=9)
    for side in (-1, 1):
        x = middle + side * (w * 0.152 + 46)
        for y in (h * 0.4, h * 0.62, h * 0.84)[-min(n, 3) :]:
            body += brazier(x, y) if n > 1 else flag(x - 8, y, "red", "", 50)
    return body


@picture
def wall(b):
    """The town wall on its hill with the gate, and before it the drill ground."""
    n, w, h = b.level, b.w, b.h
    foot = h * 0.25
    tiles = "roofred" if n > 3 else "roof"
    body = stretch(n, 0, foot - 44, w, 46)
    for x in (w * 0.06, w * 0.9):
        body += stretch(n, x - 27, foot - 60, 54, 64)
        if n > 2:
            body += group(house(56, 1, tiles, 2)[0], x, foot - 62, 0.62)
    middle = w * 0.583
    if n > 1:
        body += stretch(n, middle - 58, foot - 54, 116, 58)
        body += path(
            f"M{middle - 17} {foot + 4} v-24 a17 17 0 0 1 34 0 v24Z", "#2a1710", "gold", 1.6
        )
        body += group(house(98, 1, tiles, 4)[0], middle, foot - 56, 0.55)
    flags = (0.2, 0.32, 0.44, 0.72, 0.81)[:n]
    body += "".join(flag(w * x, foot - 44, "red", "", 36) for x in flags)
    return group(body + drill_ground(w, h, n), shadow=True)
