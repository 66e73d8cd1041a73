"""The gauntlet's mountain pass: barred at dusk, and open in the morning."""

from building import battlement, flag, house, lantern
from ornaments import box, cloud, disc, group, path, pine, plate, ribbon, text
from registry import picture

from .landscapes import cliff, scenery
from .results import framed, rays

GATE_X = 580
WALL_TOP = 196
WALL_FOOT = 330


def gateway(is_open):
    """The arch with its two leaves; its threshold is at 0, 0."""
    arch = "M-46 0 V-38 A46 42 0 0 1 46 -38 V0Z"
    body = path(arch, "none", "#5d574b", 14) + path(arch, "none", "#d8cdb2", 9)
    if is_open:
        body += path(arch, "#fff3c8") + disc(0, -24, 78, "glow", opacity=0.85)
        leaf = path("M46 0 V-46 L28 -64 V-7Z", "lacquer", "#2a0f08", 1.2)
        return body + leaf + group(leaf, 0, 0, -1, scale_y=1)
    body += path(arch, "lacquer", "#2a0f08", 2) + path("M0 0 V-80", line="#2a0f08", thick=2)
    studs = ((x, y) for x in (-35, -23, -11, 11, 23, 35) for y in (-10, -24, -38, -52))
    return body + "".join(disc(x, y, 2.4, "gold") for x, y in studs)


def mountain_pass(b, is_open, rock, banner):
    """A wall with a tower over its gate, between two cliffs, and the road that leads there."""
    x = GATE_X
    body = group(
        house(150, 2, "roofred" if is_open else "roof", 5, storey_height=0.2)[0], x, WALL_TOP, 0.95
    )
    for dx in (-190, -135, 125, 180):
        body += flag(x + dx, WALL_TOP, banner, "胜" if is_open else "关", 62)
    body += battlement(x - 290, WALL_TOP, 580, WALL_FOOT - WALL_TOP)
    body += box(x - 290, WALL_TOP, 580, WALL_FOOT - WALL_TOP, 0, "fade")
    body += group(gateway(is_open), x, WALL_FOOT)
    for side in (1, -1):
        body += disc(x + side * 80, 280, 30, "glow", opacity=0.7) + lantern(x + side * 80, 280, 1.5)
    left = ((0, 96), (70, 70), (150, 118), (215, 104), (290, 160), (335, 236), (372, 335))
    right = ((782, 335), (800, 230), (826, 150), (862, 112), (900, 84))
    body += cliff(left, *rock) + cliff(right, *rock)
    body += pine(286, 166, 0.9, "#2f4a3c") + pine(312, 204, 0.7, "#2f4a3c")
    body += pine(842, 140, 0.9, "#2f4a3c") + pine(34, 90, 0.8, "#2f4a3c")
    body += box(0, WALL_FOOT, b.w, b.h, 0, "meadow")
    road = f"M{x - 48} {WALL_FOOT} Q{x - 150} 420 60 {b.h} H{b.w - 40} Q{x + 110} 420 {x + 48} {WALL_FOOT}Z"
    return body + path(road, "paving")


@picture
def closed_pass(b):
    """With a board over the gate for the stage's number, and a parapet in front for the texts."""
    view = box(0, 0, b.w, b.h, 0, "#c9785a") + scenery(b, 0.62, (0.83, 0.19))
    view += mountain_pass(b, False, ("#4a4450", "#8a6a62"), "navy")
    view += box(0, WALL_FOOT, b.w, 140, 0, "#3d2c3a", opacity=0.4)
    view += disc(135, 260, 170, "glow", opacity=0.45)
    view += group(plate(GATE_X - 80, 202, 160, 42, 5, "ink", gloss=False), shadow=True)
    view += box(0, b.h - 80, b.w, 80, 0, "ink") + box(0, b.h - 81, b.w, 4, 0, "gold")
    view += path(f"M256 {b.h - 68} v46", line="#8a6a3a", thick=1.5)
    return framed(b, view, "lacquer")


@picture
def open_pass(b):
    """With a ribbon under the gate for the congratulation."""
    view = box(0, 0, b.w, b.h, 0, "#f0e0bd") + scenery(b, 0.62, (0.83, 0.19))
    view += rays(b.w * 0.83, b.h * 0.19, b.w, 20, "#e9a94a", 0.2)
    view += mountain_pass(b, True, ("#5d7672", "#a9b5a8"), "red")
    view += disc(160, 280, 200, "glow", opacity=0.6)
    view += group(plate(GATE_X - 80, 202, 160, 42, 5, "ink", gloss=False), shadow=True)
    view += text("天下第一关", GATE_X, 223, 26)
    view += group(ribbon(GATE_X, b.h - 204, 530, 50, "lacquer"), shadow=True)
    return framed(b, view, "lacquer")


@picture
def dark_tray(b):
    """Thin ink in a gold line, through which a scene shows."""
    return box(1, 1, b.w - 2, b.h - 2, 9, "#10181b", "gold", 1.6, 0.78)


@picture
def head_place(b):
    """A dark place for a head, and a plate for a bright name under it."""
    body = box(1, 1, b.w - 2, b.h - 2, 8, "gold") + box(3, 3, b.w - 6, b.h - 6, 6, "ink")
    body += box(9, 7, b.w - 18, 78, 6, "inkdeep", "#8a6a3a", 1)
    return body + cloud(b.w / 2 + 2, 50, 48, "#d9a441", 0.22)
