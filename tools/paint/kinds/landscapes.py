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
    seal,
    text,
)
from registry import picture

TIMES = {
    "day": ("sky", "sun", ("#8fa3a0", "#5d7672", "#3f5955"), "mist"),
    "dusk": ("dusk", "sun", ("#a5786a", "#6f4f55", "#3d3440"), "mistred"),
    "night": ("night", "moon", ("#4c6473", "#33485a", "#1d2d3a"), "mistblue"),
}


def scenery(b, horizon=0.62, birds=True):
    """Sky, sun or moon, three rows of mountains and mist between them."""
    sky, light, hills, mist = TIMES[b.option("time", "day")]
    w, h = b.w, b.h
    body = box(0, 0, w, h, 0, sky) + disc(w * 0.72, h * 0.24, h * 0.1, light)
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


@picture
def vista(b):
    """A small framed view of misty mountains over a meadow, for a building to stand in."""
    w, h = b.w, b.h
    body = scenery(b, 0.6, birds=False) + path(
        f"M0 {h * 0.66} Q{w * 0.3} {h * 0.6} {w * 0.6} {h * 0.64} T{w} {h * 0.62} V{h} H0Z",
        "meadow",
    )
    return body + box(1.5, 1.5, w - 3, h - 3, 0, "none", "gold", 3)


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
    for _ in range(70):
        y = b.dice.uniform(shore + 12, h)
        long = (y - shore) * b.dice.uniform(0.2, 0.7) + 12
        x = b.dice.uniform(-20, w)
        body += path(f"M{x:.0f} {y:.0f} h{long:.0f}", line="#e8d9a8", thick=1.2, opacity=0.16)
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


@picture
def maker(b):
    """The sign shown before the game starts: a seal and a line of words on black."""
    body = seal(b.w / 2, b.h * 0.36, b.h * 0.3) + text(
        b.caption[:1], b.w / 2, b.h * 0.36, b.h * 0.34
    )
    return body + text(b.caption, b.w / 2, b.h * 0.85, b.h * 0.15, "gold")
