"""Night pieces: dark grounds for bright texts, the maker's sign and the story's beginning."""

from building import battlement, flag, house, lantern, roof
from ornaments import box, clipped, cloud, disc, group, inset, meander_band, panel, path, pine
from ornaments import spaced, text
from registry import picture
from things import thing

from .city import peaks
from .landscapes import blossom_branch, cliff, commander, floating_lantern, ripples, sampan


def stars(b, w, h, count):
    return "".join(
        disc(b.dice.uniform(0, w), b.dice.uniform(0, h), r, "#fff6dd", opacity=r * 0.4)
        for r in (b.dice.uniform(0.5, 1.4) for _ in range(count))
    )


def dark_hills(b, w, shore, height):
    """Two ranges that stand on a shore."""
    far = ((0.08, 0.9), (0.25, 0.35), (0.45, 0.6), (0.62, 0.3), (0.85, 1))
    near = ((0.1, 0.5), (0.3, 0.7), (0.5, 0.1), (0.72, 0.4), (0.93, 0.8))
    body = peaks(b.dice, w, shore - height * 0.2, height * 0.8, "#2a414c", shore, far)
    return body + peaks(b.dice, w, shore, height * 0.5, "#1b2e37", shore, near)


def lit_tower(x, shore, size, storeys=4):
    """A tower at the water's edge, with its light and its reflection."""
    tower, height = house(118, storeys, "roofred")
    body = disc(0, -height * 0.3, height * 0.8, "glow", opacity=0.25) + tower
    return group(body + group(tower, 0, 8, opacity=0.2, scale_y=-0.45), x, shore, size)


@picture
def message_window(b):
    """A lake at night in a lacquer frame. The text has the dark sky, the buttons lie on the water.
    For windows that are fuller, view=calm keeps only hills and tower, view=hills only the hills."""
    top = 24
    w, h = b.w - 42, b.h - top - 31
    shore, size = h - 72, h / 305
    view = box(0, 0, w, h, 0, "#111c24") + box(0, 0, w, shore, 0, "midnight")
    # A star among the words would read as a full stop, and the fuller windows write higher up.
    view += stars(b, w, 18 if b.option("view") else 50, 22)
    view += dark_hills(b, w, shore, 62 * size) + ripples(b, shore, 44, "#e8d9a8", 0.14)
    if b.option("view") != "hills":
        view += group(lit_tower(w - 34 * size, shore, 0.3 * size), opacity=0.8)
    if not b.option("view"):
        view += disc(w * 0.8, 26, 26, "moon") + cloud(w * 0.8 + 18, 38, 40, "#566b78", 0.8)
        view += group(sampan(w * 0.16, shore + 1, 0.42), opacity=0.8)
        # A button in the middle hides the inner two whole, with their reflections.
        for x, y, light in ((0.33, 12, 0.5), (0.44, 33, 0.65), (0.57, 30, 0.55), (0.67, 9, 0.42)):
            view += floating_lantern(w * x, shore + y, light)
        view += blossom_branch(b, -6, -4, 270, 0.33)
    return group(panel(8, top, w + 26, h + 26, 0, "inkdeep", view), shadow=True)


def night_row(b, view):
    """A list's row for bright texts, with a view that fades into it."""
    w, h = b.w - 8, b.h - 10
    ground = dark_hills(b, w, h, h * 0.5) + view
    body = group(box(2, 2, b.w - 4, b.h - 6, 7, "gold"), shadow=True)
    return body + box(4, 4, w, h, 5, "midnight") + inset(ground, 4, 4, w, h)


def lacquer_field(b, w):
    """The left end of such a row, pointing at its texts."""
    h = b.h - 10
    d = f"M9 4 H{w - 10} l10 {h / 2} l-10 {h / 2} H9 q-5 0 -5 -5 V9 q0 -5 5 -5Z"
    return path(d, "lacquer", "gold", 1.2)


@picture
def server_row(b):
    """A gate on the left, where a badge may cover it, and a far tower on the right."""
    view = disc(b.w - 84, 20, 16, "moon") + lit_tower(b.w - 44, b.h - 10, 0.3)
    body = night_row(b, group(view, opacity=0.8)) + lacquer_field(b, 104)
    return body + group(thing("gate"), 56, b.h * 0.45, 0.42, shadow=True)


@picture
def ranking_row(b):
    """A field for the place, room for two lines, and a far town."""
    foot = b.h - 10
    town = lit_tower(b.w * 0.56, foot, 0.32) + lit_tower(b.w * 0.61, foot, 0.24, 2)
    town += pine(b.w * 0.52, foot, 0.6)
    return night_row(b, group(town, opacity=0.6)) + lacquer_field(b, 118)


@picture
def night_cloud(b):
    """A dim cloud, perhaps before the moon (moon=yes)."""
    moon = disc(b.w * 0.62, b.h * 0.42, 22, "moon") if b.option("moon") == "yes" else ""
    return moon + cloud(b.w * 0.45, b.h * 0.72, 70, "#3d5563", 0.85)


@picture
def log_row(b):
    """Nearly black behind a red or green sentence, with the arena's wall at its end."""
    w, foot = b.w - 8, b.h - 10
    wall = battlement(w - 190, foot - 14, 200, 16, tooth=8)
    wall += flag(w - 176, foot - 14, "lacquer", "", 40) + flag(w - 32, foot - 14, "navy", "", 40)
    wall += group(house(96, 1, "roofred")[0], w - 96, foot - 14, 0.6)
    view = box(0, 0, w, foot, 0, "#080c0e", opacity=0.6) + group(wall, opacity=0.55)
    return night_row(b, view + meander_band(20, foot - 12, w - 230, 6, opacity=0.22))


@picture
def maker(b):
    """The sign shown before the game starts: a moon gate on black, and a name under it."""
    x, r = b.w / 2, b.h * 0.33
    d, shore = 2 * r, r * 1.42
    view = box(0, 0, d, d, 0, "#14242e") + box(0, 0, d, shore, 0, "night") + stars(b, d, r, 24)
    view += disc(r * 1.32, r * 0.6, r * 0.5, "moon") + dark_hills(b, d, shore, r * 0.7)
    view += lit_tower(r * 0.62, shore, 0.5) + sampan(r * 1.36, shore + 18, 0.6)
    view += floating_lantern(r * 0.98, shore + 40, 0.8)
    gate = clipped("gate", f'<circle cx="{r}" cy="{r}" r="{r}"/>', view)
    gate += disc(r, r, r + 5, "none", "gold", 14)
    gate += disc(r, r, r + 5, "none", "lacquer", 8)
    for at, y, size in ((0.02, 1.72, 104), (1.98, 1.5, 84)):
        gate += cloud(r * at, r * y, size, "#f7ebcd", 1, "#8a5a1c")
    y = b.h * 0.87
    body = group(gate, x - r, 14) + text(spaced(b.caption), x, y, b.h * 0.17, "amber")
    return body + meander_band(x - 190, y - 4, 96) + meander_band(x + 94, y - 4, 96)


def blaze(b, x, y, size):
    """Tongues of fire that the wind bends to the right."""
    body = disc(0, -30, 110, "glowred", opacity=0.55)
    for fill, scale in (("#c8401e", 1), ("#f08a30", 0.72), ("#ffe08a", 0.42)):
        for at in (-44, -20, 4, 26, 46):
            high = b.dice.uniform(44, 96) * scale
            half = 8 + 10 * scale
            d = f"M{-half} 0 Q{-half - 4} {-high * 0.5:.0f} 2 {-high * 0.7:.0f} T16 {-high:.0f}"
            body += group(path(f"{d} Q8 {-high * 0.5:.0f} {half} 0Z", fill), at)
    for _ in range(16):
        body += disc(b.dice.uniform(-30, 120), b.dice.uniform(-190, -70), 1.6, "#ffd977")
    return group(body, x, y, size)


def warship(b, x, y, size, is_burning):
    """A junk with two ribbed sails and a tower on its stern; its waterline is at x, y."""
    body = disc(0, 26, 130, "glowred", opacity=0.5, ry=34) if is_burning else ""
    for at, high, half in ((-44, 128, 27), (16, 168, 36)):
        sail = f"M{-half} -44 Q{-half - 8} {-high * 0.6} {-half * 0.6} {-high + 18} L{half * 0.7} {-high}"
        sail += f" Q{half + 14} {-high * 0.6} {half} -40Z"
        ribs = "".join(f"M{-half - 1} {-k} l{2 * half + 5} -5" for k in range(58, high - 26, 17))
        mast = path(f"M0 -20 V{-high - 8}", line="#1d120a", thick=3)
        cloth = path(sail, "silk", "#1d120a", 1.4) + path(ribs, line="#1d120a", thick=1.4)
        body += group(mast + cloth, at)
    body += blaze(b, -8, -20, 1) if is_burning else ""
    body += box(58, -52, 36, 26, 0, "#5e130c") + group(roof(46, 20, 20, "roof"), 76, -46, 0.7)
    body += path("M-112 -38 Q-60 -18 40 -24 L108 -36 L88 0 H-80Z", "#2a1710", "#8a5a1c", 1.6)
    body += "".join(disc(at, -12, 4.5, "lacquer", "#d9a441") for at in range(-66, 80, 18))
    return group(body + lantern(-106, -22, 0.9), x, y, size)


@picture
def burning_fleet(b):
    """A commander on his cliff watches the ships burn. Bars hide the upper and the lower fifth."""
    w, h = b.w, b.h
    shore = h * 0.58
    body = box(0, 0, w, h, 0, "#14242e") + box(0, 0, w, shore, 0, "night")
    body += stars(b, w, h * 0.4, 90) + disc(w * 0.36, h * 0.32, 84, "moon")
    body += cloud(w * 0.41, h * 0.37, 130, "#566b78", 0.8) + dark_hills(b, w, shore, 190)
    body += disc(w * 0.68, shore, 430, "glowred", opacity=0.4, ry=190)
    body += ripples(b, shore, 120, "#f0a868", 0.22)
    for x, y, size, is_burning in (
        (0.42, 8, 0.34, False),
        (0.53, 14, 0.44, True),
        (0.9, 16, 0.46, True),
        (0.47, 92, 0.72, False),
        (0.72, 112, 1.25, True),
    ):
        body += warship(b, w * x, shore + y, size, is_burning)
    rock = ((-20, 440), (70, 462), (170, 490), (290, 494), (322, 540), (372, 610), (400, 790))
    body += pine(84, 474, 3.4, "#1b2e2a") + group(flag(0, 0, "lacquer", "汉", 96), 160, 494, 1.9)
    return body + cliff(rock, "#22302f", "#6a5a4a") + commander(258, 496, 1.4)
