"""The statue formation: a drill ground beside a storehouse."""

from building import battlement, flag, lantern
from kinds.town import rack
from ornaments import box, cloud, disc, group, panel, path, text
from registry import picture

SLAB_W, SLAB_H, FRONT = 126, 82, 22


def slab_top(fill, line, thick, opacity=1.0):
    """The upper face of a cell, seen at a slant, within the cell's box."""
    d = f"M11 4 H{SLAB_W - 11} L{SLAB_W - 1} {SLAB_H - FRONT} H1Z"
    return path(d, fill, line, thick, opacity)


@picture
def slab_light(b):
    """The light on a cell that is worth a tap; colour= as for a gauge."""
    return slab_top(b.option("colour"), "none", 0, 0.7) + slab_top("none", "#ffe9b0", 2.4)


@picture
def slab_front(b):
    """The front of a cell, dark enough to be written on; colour=ink or lacquer."""
    return box(0.5, 0.5, b.w - 1, b.h - 1, 2, b.option("colour"), "#2a2118", 1) + path(
        f"M1 1 H{b.w - 1}", line="#d9a441", thick=1.2, opacity=0.8
    )


def trodden_earth(b):
    body = box(0, 0, b.w, b.h, 0, "earth")
    for _ in range(150):
        x, y = b.dice.uniform(0, b.w), b.dice.uniform(40, b.h)
        body += disc(x, y, b.dice.uniform(2, 16), "#7c6640", opacity=0.14, ry=b.dice.uniform(1, 3))
    return body + battlement(0, 30, b.w, 16) + box(0, 46, b.w, 8, 0, "#000", opacity=0.15)


def slabs(b):
    one = box(2, SLAB_H - 8, SLAB_W, 13, 4, "#000", opacity=0.2)
    one += slab_top("paving", "#7c6640", 1.6)
    one += disc(SLAB_W / 2, 36, 38, "none", "#7c6640", 1.2, 0.4, ry=17)
    one += disc(SLAB_W / 2, 36, 29, "none", "#7c6640", 0.8, 0.3, ry=12)
    return "".join(
        group(
            one,
            0.149 * b.w + column * (SLAB_W + 0.013 * b.w) - SLAB_W / 2,
            b.h - 0.56 * b.w + row * (SLAB_H + 0.01 * b.w) - SLAB_H / 2,
        )
        for row in range(6)
        for column in range(3)
    )


def standard(words, x, y):
    """A long banner with its words from top to bottom."""
    length = 46 * len(words) + 44
    cloth = path(f"M-23 0 h46 v{length} l-23 -16 l-23 16Z", "lacquer", "gold", 2)
    cloth += "".join(text(sign, 0, 34 + 46 * i, 35) for i, sign in enumerate(words))
    pole = box(-2.5, -14, 5, length + 80, 2, "wood") + disc(0, -16, 5, "gold")
    return group(pole + cloth + box(-28, -4, 56, 6, 3, "gold"), x, y, shadow=True)


def storehouse(left, right, top, bottom):
    """An open hall; its shelves are the pages, which stand between `top` and `bottom`."""
    width = right - left
    body = box(left - 26, bottom, width + 52, 18, 2, "rock", "#4f483c", 1)
    body += box(left - 6, top - 10, width + 12, bottom - top + 10, 0, "#3a2416")
    for x in (left - 17, right + 1):
        body += box(x, top - 10, 16, bottom - top + 10, 2, "lacquer", "#3a0d08", 1)
        body += box(x - 3, bottom - 9, 22, 10, 2, "gold")
    eaves, ridge = top - 4, top - 62
    body += path(
        f"M{left - 34} {eaves - 12} Q{left + 8} {eaves - 16} {left + 26} {ridge} H{right - 26}"
        f" Q{right - 8} {eaves - 16} {right + 34} {eaves - 12} Q{right + 22} {eaves} {right} {eaves}"
        f" H{left} Q{left - 22} {eaves} {left - 34} {eaves - 12}Z",
        "roof",
        "#1b2b30",
        1.5,
    )
    for i in range(27):
        upper, lower = left + 30 + (width - 60) * i / 26, left - 4 + (width + 8) * i / 26
        body += path(
            f"M{upper} {ridge} L{lower} {eaves - 2}", line="#1b2b30", thick=1.2, opacity=0.5
        )
        body += disc(lower, eaves - 1, 3, "gold")
    body += box(left + 18, ridge - 5, width - 36, 8, 4, "gold")
    body += box((left + right) / 2 - 54, top - 48, 108, 40, 5, "ink", "gold", 2)
    return group(body, shadow=True) + "".join(
        lantern(x, top + 16, 1.3) for x in (left - 14, right + 14)
    )


@picture
def drill_ground(b):
    """The formation's panel: three by six slabs, and the storehouse."""
    scene = trodden_earth(b) + slabs(b) + standard(b.caption, 45, 62)
    scene += group(rack(0, 0), 29, 450, 1.05) + flag(32, 570, "red", "阵", 76)
    scene += storehouse(526, 898, 88, 508)
    window = f'x="13" y="13" width="{b.w - 26}" height="{b.h - 26}"'
    return (
        panel(0, 0, b.w, b.h, 0)
        + f'<svg {window} viewBox="13 13 {b.w - 26} {b.h - 26}">{scene}</svg>'
        + box(13, 13, b.w - 26, b.h - 26, 0, "none", "#3a2416", 1.5)
    )


@picture
def niche(b):
    """A dark recess with a light in it, for one thing to be looked at."""
    x, y = b.w / 2, b.h * 0.45
    body = box(0, 0, b.w, b.h, 0, "inkdeep") + disc(x, y, b.w * 0.7, "glow", opacity=0.4)
    body += disc(x, y, b.w * 0.42, "none", "#d9a441", 1.5, 0.4)
    for across, down, size in (
        (0.17, 0.09, 70),
        (0.84, 0.16, 54),
        (0.14, 0.76, 60),
        (0.88, 0.72, 66),
    ):
        body += cloud(b.w * across, b.h * down, size, "#d9a441", 0.2)
    return body + box(1.5, 1.5, b.w - 3, b.h - 3, 0, "none", "gold", 3)
