"""Full-screen grounds. They are as wide and as high as the largest window, so that all are covered."""

from building import house, lantern
from ornaments import (
    bird,
    blossom_tree,
    box,
    cloud,
    corners,
    disc,
    group,
    mountains,
    path,
    pine,
    text,
)
from registry import picture

TIMES = {
    "day": ("sky", "sun", ("#8fa3a0", "#5d7672", "#3f5955"), "mist"),
    "dusk": ("dusk", "sun", ("#a5786a", "#6f4f55", "#3d3440"), "mistred"),
    "night": ("night", "moon", ("#4c6473", "#33485a", "#1d2d3a"), "mistblue"),
}


def scenery(b, horizon=0.62, light_at=(0.72, 0.24), birds=True):
    """Sky, sun or moon, three rows of mountains and mist between them."""
    sky, light, hills, mist = TIMES[b.option("time", "day")]
    w, h = b.w, b.h
    body = box(0, 0, w, h, 0, sky) + disc(w * light_at[0], h * light_at[1], h * 0.1, light)
    for i, fill in enumerate(hills):
        base = h * (horizon - 0.3 + i * 0.13)
        body += mountains(b.dice, w, h, base, h * (0.11 - i * 0.022), fill, 0.45 + i * 0.12)
        body += box(0, base + h * 0.02, w, h * 0.16, 0, mist)
    if not birds:
        return body
    return (
        body
        + bird(w * 0.3, h * 0.18, 1.4)
        + bird(w * 0.33, h * 0.155)
        + bird(w * 0.27, h * 0.14, 0.9)
    )


@picture
def landscape(b):
    """Mountains with a foreground: front=meadow, lake, city or none; time=day, dusk or night."""
    w, h = b.w, b.h
    body = scenery(b)
    front = b.option("front", "meadow")
    if front == "lake":
        body += box(0, h * 0.66, w, h * 0.34, 0, "water")
        body += "".join(
            path(
                f"M{b.dice.uniform(0, w):.0f} {b.dice.uniform(h * 0.69, h):.0f} h{b.dice.uniform(30, 130):.0f}",
                line="#eef6ee",
                thick=2,
                opacity=0.4,
            )
            for _ in range(46)
        )
        boat = path("M-46 0 Q0 18 46 0 L36 -4 H-36Z", "wood", "#2a1208", 1.4) + path(
            "M-12 -4 Q0 -28 16 -4Z", "roofstraw", "#2a1208", 1.2
        )
        body += group(boat, w * 0.3, h * 0.75) + group(boat, w * 0.62, h * 0.7, 0.6)
    elif front != "none":
        body += path(
            f"M0 {h * 0.68} Q{w * 0.3} {h * 0.6} {w * 0.6} {h * 0.66} T{w} {h * 0.64} V{h} H0Z",
            "meadow",
        )
    if front == "city":
        for i, (x, storeys, size) in enumerate(
            ((0.1, 2, 0.8), (0.25, 3, 0.9), (0.5, 5, 1.15), (0.75, 3, 0.9), (0.9, 2, 0.8))
        ):
            body += group(
                house(120, storeys, ("roof", "roofred")[i % 2])[0],
                w * x,
                h * 0.76,
                size,
                shadow=True,
            )
    for x, y, size in ((0.03, 0.88, 1.9), (0.09, 0.95, 1.5), (0.95, 0.9, 2.0), (0.89, 0.97, 1.5)):
        body += pine(w * x, h * y, size, "#2f4a3c")
    body += blossom_tree(b.dice, w * 0.16, h * 1.0, 2.3) + blossom_tree(
        b.dice, w * 0.83, h * 1.02, 2.0
    )
    night = b.option("time") == "night"
    return body + (box(0, h * 0.5, w, h * 0.5, 0, "nightfall") if night else "")


def floating_lantern(x, y, size):
    """A paper lantern on the water, its light around and below it."""
    body = disc(0, 0, 26, "glow", opacity=0.55) + disc(0, 16, 9, "glow", opacity=0.5, ry=20)
    body += path("M-8 5 L-6 -11 H6 L8 5Z", "amber", "#a9531c", 0.8)
    return group(body + path("M-13 5 Q0 13 13 5Z", "lacquer", "#2a0f08", 0.8), x, y, size)


@picture
def loading_ground(b):
    """A lit city on its lake at nightfall, with the groove of the loading bar: the code fills it from
    0.186 of the width. Tips stand on the dark water above it."""
    w, h = b.w, b.h
    shore = h * 0.6
    houses = ((0.1, 2, 0.72), (0.27, 3, 0.8), (0.5, 4, 1.05), (0.73, 3, 0.8), (0.9, 2, 0.72))
    city = "".join(
        group(house(120, storeys, ("roof", "roofred")[i % 2])[0], w * x, 0, size)
        + disc(w * x, -26 * size, 80 * size, "glow", opacity=0.3)
        for i, (x, storeys, size) in enumerate(houses)
    )
    body = scenery(b, 0.64) + group(city, 0, shore, shadow=True)
    body += box(0, shore + 4, w, h - shore, 0, "#1c2f3a")
    body += group(city, 0, shore + 8, 1, opacity=0.28, scale_y=-0.8)
    body += box(0, shore + 4, w, h - shore, 0, "nightwater")
    body += ripples(b, shore + 6, 70, "#e8d9a8", 0.16)
    for x, y, size in (
        (0.06, 0.7, 0.7),
        (0.15, 0.75, 0.95),
        (0.94, 0.69, 0.7),
        (0.86, 0.76, 1),
        (0.13, 0.862, 1.3),
        (0.34, 0.872, 1.1),
        (0.63, 0.867, 1.2),
        (0.85, 0.872, 1.4),
    ):
        body += floating_lantern(w * x, h * y, size)
    x, y, long = w * 0.186, h * (1 - 0.194), w * 0.628
    body += box(x - 9, y - 15, long + 18, 30, 15, "gold")
    body += box(x - 6, y - 12, long + 12, 24, 12, "#20140d")
    return body + text(b.caption, w / 2, h * 0.165, h * 0.105, "gold", outline="#1a1420", thick=8)


def ripples(b, top, count, colour, opacity):
    """Lines of light on water, longer towards the viewer."""
    body = ""
    for _ in range(count):
        y = b.dice.uniform(top + 6, b.h)
        long = (y - top) * b.dice.uniform(0.2, 0.7) + 10
        x = b.dice.uniform(-20, b.w)
        body += path(f"M{x:.0f} {y:.0f} h{long:.0f}", line=colour, thick=1.6, opacity=opacity)
    return body


def sampan(x, y, size):
    """A boat with a straw roof, a ferryman and a light at its bow."""
    body = path("M-50 -2 Q0 20 50 -4 L38 -6 H-38Z", "wood", "#2a1208", 1.4)
    body += path("M-16 -5 Q-14 -28 2 -28 Q18 -28 20 -5Z", "roofstraw", "#2a1208", 1.2)
    body += path("M-31 -5 Q-33 -24 -27 -28 Q-21 -24 -22 -5Z", "#33444a") + disc(
        -27, -32, 4, "#e9c9a0"
    )
    body += path("M-36 -32 L-27 -41 L-18 -32Z", "roofstraw", "#2a1208", 0.8)
    body += path("M-20 -34 L-44 20", line="#3a2416", thick=2)
    body += disc(40, -16, 15, "glow", opacity=0.7) + box(37.5, -21, 5, 9, 2, "amber")
    shade = disc(0, 14, 56, "#1f3a3c", opacity=0.22, ry=6)
    return group(shade + body, x, y, size)


def commander(x, y, size):
    """A man of war in a red cloak with his spear, from behind; his foot is at x, y."""
    spear = path("M24 0 L24 -112", line="#3a1e12", thick=2.6)
    spear += path("M24 -132 L29 -116 L24 -110 L19 -116Z", "silver", "#1f2a2e", 1)
    spear += path("M24 -110 q-10 8 -5 20 q4 -8 8 -4 q4 -8 -3 -16Z", "red")
    body = path("M-9 0 L-7 -22 H8 L10 0 H3 L1 -16 L-3 0Z", "#1f2a2e")
    cloak = path(
        "M-9 -72 Q0 -78 10 -72 Q17 -44 14 -12 Q4 -6 -8 -9 Q-26 -4 -42 -14 Q-22 -30 -9 -72Z",
        "lacquer",
        "#3a0d07",
        1.2,
    )
    cloak += path("M-4 -70 Q-8 -36 -22 -14 M3 -70 Q5 -36 3 -10", line="#5e130c", thick=1.6)
    cloak += path("M-11 -72 Q0 -66 12 -72 L14 -64 Q0 -58 -13 -64Z", "gold", "#6d4212", 0.8)
    head = disc(0, -82, 7.5, "#1f2a2e") + path("M-9 -82 Q0 -98 9 -82 L11 -76 H-11Z", "steelblue")
    head += path("M0 -92 Q-4 -108 -18 -104 Q-8 -98 -3 -90Z", "red", "#6a1a0c", 0.6)
    arm = path("M10 -66 Q22 -60 24 -50", line="#8f2318", thick=7)
    return group(spear + body + cloak + arm + head, x, y, size)


def cliff(points, fill, edge):
    """Rock whose line is given from left to right; it goes down to the picture's foot."""
    line = " L".join(f"{x:.0f} {y:.0f}" for x, y in points)
    body = path(f"M{points[0][0]} 800 L{line} L{points[-1][0]} 800Z", fill)
    for i, ((x, y), (next_x, next_y)) in enumerate(zip(points, points[1:])):
        lean = 14 + i * 9 % 25
        foot = f"L{next_x - lean:.0f} {next_y + 150 + i * 37 % 60:.0f} L{x - lean / 2:.0f} {y + 90:.0f}"
        shade = ("#fff6dd", "#10181b")[i % 2]
        body += path(f"M{x:.0f} {y:.0f} L{next_x:.0f} {next_y:.0f} {foot}Z", shade, opacity=0.1)
        body += path(
            f"M{x:.0f} {y + 90:.0f} l{lean} 70 l{-lean * 2} 110",
            line="#10181b",
            thick=2,
            opacity=0.2,
        )
    return body + path(f"M{line}", line=edge, thick=5, opacity=0.9)


def blossom_branch(b, x, y, length, size):
    """A flowering branch that hangs into the picture from its upper edge."""
    d = f"M0 0 Q{length * 0.4} {length * 0.06} {length * 0.62} {length * 0.3}"
    d += f" T{length} {length * 0.42} M{length * 0.36} {length * 0.1} q30 4 56 -14"
    d += f" M{length * 0.6} {length * 0.28} q0 34 26 56"
    body = path(d, line="#3a241a", thick=6)
    for _ in range(58):
        t = b.dice.uniform(0.18, 1)
        px = length * t + b.dice.gauss(0, 15)
        py = length * (0.44 * t * t + 0.02) + b.dice.gauss(0, 17)
        tone = b.dice.choice(("#e3a3a0", "#f3c9c2", "#f7dcd4", "#c98583"))
        r = b.dice.uniform(4, 9.5)
        petals = "".join(
            disc(r * 0.62 * dx, r * 0.62 * dy, r * 0.55, tone)
            for dx, dy in ((0, -1), (0.95, -0.31), (0.59, 0.81), (-0.59, 0.81), (-0.95, -0.31))
        )
        body += group(petals + disc(0, 0, r * 0.22, "#a9531c"), px, py, 1, opacity=0.94)
    return group(body, x, y, size)


@picture
def title_ground(b):
    """Where the game begins: a lake at sunrise, a pagoda on its rock, and a commander who looks over
    the water. The upper middle is left to the game's name, the lower middle to the way in."""
    w, h = b.w, b.h
    shore = h * 0.62
    sun = (0.845, 0.31)
    body = scenery(b, 0.62, sun) + box(0, shore, w, h - shore, 0, "water")
    for i in range(26):  # the sun's way over the water
        y = shore + 5 + i * 8
        half = (34 + i * 2.4) * b.dice.uniform(0.45, 1)
        x = w * sun[0] + b.dice.uniform(-12, 12)
        body += path(
            f"M{x - half:.0f} {y:.0f} h{2 * half:.0f}",
            line="#e0704a",
            thick=3.2,
            opacity=0.5 - i * 0.013,
        )
    body += ripples(b, shore, 60, "#eef6ee", 0.32)
    body += box(0, shore - 26, w, 60, 0, "mist", opacity=0.8)
    body += sampan(w * 0.42, h * 0.672, 0.55) + sampan(w * 0.62, h * 0.722, 0.95)

    left = ((-20, 470), (40, 452), (95, 447), (250, 449), (300, 478), (338, 540), (392, 590))
    left += ((430, 660), (470, 790))
    tower = house(118, 5, "roofred")[0]
    body += group(pine(30, 0, 1.7, "#35524a") + pine(-6, 6, 2.2, "#2f4a3c"), 0, 462)
    body += group(tower, 166, 452, 0.92, shadow=True)
    body += cliff(left, "#54695f", "#7d9480")
    body += blossom_tree(b.dice, 272, 470, 1.7) + blossom_tree(b.dice, 62, 478, 1.5)
    body += lantern(236, 436, 0.9) + lantern(98, 436, 0.9)

    right = ((w - 330, 790), (w - 290, 690), (w - 236, 640), (w - 180, 604), (w - 60, 598))
    right += ((w + 20, 580),)
    body += group(pine(0, 0, 3.1, "#22332f"), w - 42, 606)
    body += cliff(right, "#2b3d3b", "#4d655c")
    body += commander(w - 150, 606, 1.16)
    return body + blossom_branch(b, -14, h * 0.085, 300, 1) + box(0, h * 0.8, w, h * 0.2, 0, "fade")


@picture
def hall(b):
    """A dim hall behind a full-screen panel: beams, lattice and lanterns."""
    w, h = b.w, b.h
    body = box(0, 0, w, h, 0, "ink")
    for x in range(0, w, 71):
        body += path(
            f"M{x} {h * 0.12} V{h} M{x + 35} {h * 0.12} V{h}", line="#d9a441", thick=1, opacity=0.07
        )
    for y in range(int(h * 0.14), h, 71):
        body += path(f"M0 {y} H{w}", line="#d9a441", thick=1, opacity=0.07)
    body += disc(w / 2, h * 0.45, w * 0.5, "glow", opacity=0.13, ry=h * 0.5)
    body += box(0, h * 0.08, w, h * 0.035, 0, "lacquer") + path(
        f"M0 {h * 0.115} H{w}", line="#d9a441", thick=2
    )
    body += "".join(box(x - 15, h * 0.08, 30, h, 0, "lacquer", "#2a0f08", 1) for x in (20, w - 20))
    return body + "".join(lantern(x, h * 0.115 + 42, 2.4) for x in (w * 0.07, w * 0.93))


@picture
def scroll_ground(b):
    """A wide hand scroll on wood; the middle is left free."""
    w, h = b.w, b.h
    body = box(0, 0, w, h, 0, "wood") + box(
        w * 0.03, h * 0.1, w * 0.94, h * 0.8, 4, "parchment", "gold", 3
    )
    body += mountains(b.dice, w * 0.94, h * 0.3, h * 0.12, 30, "#8fa3a0", 0.18).replace(
        "<path", f'<path transform="translate({w * 0.03},{h * 0.6})"', 1
    )
    return (
        body
        + corners(w * 0.05, h * 0.13, w * 0.9, h * 0.74, 1.2)
        + "".join(
            box(x, h * 0.06, w * 0.03, h * 0.88, 8, "lacquer", "gold", 2)
            for x in (w * 0.01, w * 0.96)
        )
    )


@picture
def logo(b):
    """The game's name in large letters with a red seal beside it."""
    size = min(b.h * 0.7, b.w * 0.8 / max(len(b.caption), 1))
    x = b.w * 0.46
    body = cloud(x - size * 1.4, b.h * 0.74, size * 1.5, "#fff6dd", 0.5) + cloud(
        x + size * 1.5, b.h * 0.3, size * 1.2, "#fff6dd", 0.45
    )
    body += text(b.caption, x, b.h * 0.47, size, "gold", outline="#2a0f08", thick=size * 0.1)
    right = x + size * len(b.caption) / 2 + size * 0.28
    stamp = box(-0.21 * size, -0.34 * size, 0.42 * size, 0.68 * size, 5, "lacquer", "gold", 2)
    stamp += text("三", 0, -size * 0.15, size * 0.28) + text("国", 0, size * 0.15, size * 0.28)
    return group(body, shadow=True) + group(stamp, right, b.h * 0.55)
