"""Views that give the plain dialogs a face: settings, about, role, chat, social, tasks, the
busy indicator, and the grounds that a building is shown in."""

from arms import lute
from building import battlement, flag, house, palisade, tent
from ornaments import (
    bird,
    blossom_tree,
    box,
    clipped,
    cloud,
    disc,
    group,
    ink_wash,
    inset,
    meander_band,
    path,
    pine,
    ribbon,
    seal,
)
from registry import picture
from things import DARK, thing

from .activities import kettle, somebody
from .arena import dais
from .city import peaks, villager
from .interface import slot
from .landscapes import blossom_branch, floating_lantern, ripples, sampan, scenery
from .people import person
from .results import framed
from .town import drum, rack


def gilded(b, view):
    """A view in a thin gold frame."""
    edge = box(1.5, 1.5, b.w - 3, b.h - 3, 0, "none", "gold", 3)
    return view + edge + box(0.5, 0.5, b.w - 1, b.h - 1, 0, "none", "#8a5a1c")


def morning(b, horizon, sun, low=0.36):
    """Sky, a red sun and two ranges that end in mist; sun and low are parts of the sky."""
    w, h = b.w, b.h
    body = box(0, 0, w, h, 0, "sky") + disc(w * sun, horizon * low, horizon * 0.55, "glow")
    body += disc(w * sun, horizon * low, horizon * 0.17, "sun")
    far = ((0.1, 0.8), (0.24, 0.4), (0.42, 1), (0.62, 0.35), (0.9, 0.6))
    near = ((0.04, 0.9), (0.2, 0.5), (0.5, 0.2), (0.72, 0.55), (0.96, 1))
    hills = peaks(b.dice, w * 1.2, horizon * 0.72, horizon * 0.5, "farhills", horizon * 1.15, far)
    hills += peaks(b.dice, w * 1.2, horizon * 0.92, horizon * 0.4, "midhills", horizon * 1.2, near)
    body += group(hills, -w * 0.1)  # their ends lie outside the picture
    return body + cloud(w * 0.6, horizon * 0.24, w * 0.12) + bird(w * 0.34, horizon * 0.15, 0.7)


def lawn(b, top):
    """Grass from top down, with a few tufts."""
    w, h = b.w, b.h
    body = path(f"M0 {top + 6} Q{w * 0.3} {top - 8} {w * 0.6} {top} T{w} {top} V{h} H0Z", "meadow")
    tufts = "".join(
        f"M{b.dice.uniform(0, w):.0f} {b.dice.uniform(top + 16, h):.0f} l-2 -5 m2 5 l2 -6"
        for _ in range(w // 14)
    )
    return body + path(tufts, line="#5d6a3a", opacity=0.5)


@picture
def building_grounds(b):
    """A paved yard before the town wall, for a building to stand in; its foot is at 0.84."""
    w, h = b.w, b.h
    size, horizon = h / 290, h * 0.6
    body = morning(b, horizon, 0.82)
    wall = battlement(0, -22, w / size, 30, "rock", 9)
    wall += "".join(flag(w / size * x, -20, "lacquer", "", 34) for x in (0.2, 0.76))
    body += group(wall, 0, horizon, size, opacity=0.75) + lawn(b, horizon + 4 * size)
    way = f"M{w * 0.45} {h * 0.85} L{w * 0.41} {h} H{w * 0.59} L{w * 0.55} {h * 0.85}Z"
    body += path(way, "paving", "#9a8c6a")
    body += disc(w / 2, h * 0.81, 176 * size, "paving", "#9a8c6a", 1.5, ry=h * 0.115)
    body += disc(w / 2, h * 0.81, 164 * size, "none", "#9a8c6a", 1, 0.6, ry=h * 0.095)
    for x, y, tall in ((0.03, 0.74, 1.5), (0.1, 0.69, 1.1), (0.97, 0.72, 1.4), (0.9, 0.68, 1)):
        body += pine(w * x, h * y, tall * size)
    body += blossom_tree(b.dice, w * 0.07, h * 0.98, 1.4 * size)
    body += blossom_tree(b.dice, w * 0.94, h * 0.96, 1.2 * size)
    body += villager(w * 0.24, h * 0.97, 1.1 * size, "blue", True)
    return gilded(b, body + villager(w * 0.78, h * 0.96, 1.1 * size, "lacquer", False))


@picture
def muster_ground(b):
    """A stage between two banners before the town wall, for a new lord to stand on at 344, 636."""
    w, h = b.w, b.h
    foot = h * 0.68
    body = scenery(b, 0.62, (0.15, 0.3))
    for x, storeys, roof in ((0.08, 2, "roof"), (0.5, 3, "roofred"), (0.95, 2, "roof")):
        body += group(house(120, storeys, roof)[0], w * x, foot - 50, 0.8, shadow=True)
    body += battlement(0, foot - 60, w, 64) + box(0, foot, w, h, 0, "paving")
    joints = "".join(f"M{344 + i * 70} {foot} L{344 + i * 190} {h}" for i in range(-5, 12))
    joints += "".join(f"M0 {foot + i * i * 7 + i * 10} H{w}" for i in range(6))
    body += path(joints, line="#7f7767", thick=1.4, opacity=0.4)
    body += box(0, foot - 60, w, h, 0, "#c9785a", opacity=0.14) + box(0, foot, w, h, 0, "fade")
    body += blossom_tree(b.dice, 70, foot + 40, 2) + blossom_tree(b.dice, w - 50, foot + 50, 2.2)
    body += group(flag(0, 0, "lacquer", "汉", 110), 160, 620, 2, shadow=True)
    body += group(flag(0, 0, "lacquer", "帅", 110), 510, 620, 2, shadow=True)
    return body + dais(344, 634, 170, 38, 18, "pressed")


@picture
def lantern_lake(b):
    """A dim lake under bright lines of text; what shines keeps to the right, where few reach."""
    w, h = b.w, b.h
    shore = h * 0.78
    view = scenery(b, 0.84, (0.8, 0.2), birds=False) + box(0, shore, w, h, 0, "#1c2f3a")
    view += box(0, 0, w, h, 0, "#0d1620", opacity=0.55) + ripples(b, shore, 40, "#e8d9a8", 0.1)
    tower = house(118, 4, "roofred")[0]
    lights = disc(w * 0.8, h * 0.2, h * 0.1, "moon") + group(tower, w * 0.91, shore, 0.8)
    lights += group(tower, w * 0.91, shore + 4, 0.8, opacity=0.25, scale_y=-0.4)
    lights += sampan(w * 0.81, shore + 14, 0.7)
    for x, y, size in ((0.84, 0.94, 1.2), (0.97, 0.9, 0.9)):
        lights += floating_lantern(w * x, h * y, size)
    return gilded(b, view + group(lights, opacity=0.6))


@picture
def washed_box(b):
    """A sunken sheet with hills in thin ink, for contents that may leave it nearly empty."""
    w, h = b.w - 10, b.h - 10
    return slot(b) + inset(ink_wash(b.dice, w, h), 5, 5, w, h)


@picture
def foreman_strip(b):
    """Who runs a building (look=) on the left, room for his words, and its wares (of=) far right."""
    w, h = b.w, b.h
    tops = ((0.1, 0.7), (0.3, 0.2), (0.6, 0.3), (0.8, 1), (0.94, 0.6))
    view = box(0, 0, w, h, 0, "#fbf1d6") + disc(56, h / 2, 70, "glow")
    view += group(peaks(b.dice, w, h * 0.9, 56, "farhills", h * 1.3, tops), opacity=0.6)
    for x, size in ((0.83, 0.44), (0.95, 0.52), (0.89, 0.66)) if b.option("of") else ():
        view += group(thing(b.option("of")), w * x, h - 8 - 30 * size, size, shadow=True)
    view += group(person(b).bust(), 56, h * 0.5, h / 104)
    return gilded(b, inset(view, 0, 0, w, h))


@picture
def busy_disc(b):
    """The ground of the busy indicator: a round morning, and a ribbon for the word that fades."""
    x, y, r = b.w / 2, b.h / 2, b.w * 0.43
    body = disc(x, y, r + 8, "gold") + disc(x, y, r + 5, "lacquer")
    body += clipped(
        "round", f'<circle cx="{x}" cy="{y}" r="{r}"/>', morning(b, b.h * 0.8, 0.72, 0.4)
    )
    body += disc(x, y, r, "none", "gold", 2)
    return group(body + ribbon(x, b.h * 0.875, 170, 40), shadow=True)


@picture
def cloud_rider(b):
    """Somebody who rises from clouds."""
    x, foot = b.w / 2, b.h - 34
    body = inset(group(person(b).standing("", ""), x, 50, 0.8), 0, 0, b.w, foot)
    for dx, dy, size in ((-46, -6, 76), (48, -8, 72), (2, 2, 92)):
        body += cloud(x + dx, foot + dy, size, "#fffaf0", 1, "#8a5a1c")
    return body


@picture
def lords_terrace(b):
    """The top of the town wall above the lake, for a figure to stand on."""
    w, h = b.w, b.h
    shore, floor = h * 0.56, h * 0.84
    body = morning(b, shore, 0.8) + box(0, shore, w, h, 0, "water")
    body += ripples(b, shore, 36, "#eef6ee", 0.5)
    body += group(house(118, 4, "roofred")[0], w * 0.13, shore + 2, 0.42) + pine(8, shore + 4, 0.9)
    body += "".join(flag(x, floor - 40, "lacquer", "令", 96) for x in (16, w - 52))
    body += battlement(-6, floor - 52, w + 12, 52, "rock", 22) + box(0, floor, w, h, 0, "paving")
    carpet = f"M{w * 0.28} {floor} H{w * 0.72} L{w * 0.86} {h} H{w * 0.14}Z"
    body += path(carpet, "lacquer", "#d9a441", 2)
    return gilded(b, body + blossom_branch(b, -8, 6, 250, 0.6))


@picture
def two_friends(b):
    """Wine for two on a lake's shore."""
    w, h = b.w, b.h
    body = morning(b, h * 0.62, 0.84) + box(0, h * 0.62, w, h, 0, "water")
    body += ripples(b, h * 0.62, 20, "#eef6ee", 0.4) + sampan(w * 0.87, h * 0.74, 0.5)
    body += lawn(b, h * 0.86) + group(kettle(), w / 2, h - 6, 0.42, shadow=True)
    host = somebody("man,grown,cap,robe,smile,beard", "blue", seed=1)
    guest = somebody("man,young,crown,robe,smile,moustache", "green", seed=2)
    for side, friend in ((-1, host), (1, guest)):
        body += group(friend, w / 2 + side * 84, h * 0.38, 0.58, shadow=True)
    return gilded(b, body + blossom_branch(b, -8, 4, 240, 0.5))


@picture
def quiet_camp(b):
    """The counsellor before the commander's tent, on a day without orders."""
    w, h = b.w, b.h
    body = morning(b, h * 0.66, 0.12) + palisade(0, h * 0.56, w, 26) + lawn(b, h * 0.68)
    body += group(tent(), w * 0.64, h * 0.92, 1.05, shadow=True)
    body += flag(w * 0.84, h * 0.92, "lacquer", "令", 100)
    body += group(drum(0, 0), w * 0.95, h * 0.95, 1.2) + group(rack(0, 0), w * 0.07, h * 0.94, 1.1)
    counsellor = somebody("man,old,cap,robe,calm,long-beard", "blue", "scroll", 4)
    return gilded(b, body + group(counsellor, w * 0.3, h * 0.38, 0.58, shadow=True))


@picture
def nocturne(b):
    """A lake at night in a lacquer frame. Its middle stays dark and calm for white lines."""
    w, h = b.w, b.h
    shore = h * 0.74
    view = scenery(b, 0.86, (0.85, 0.25), birds=False) + box(0, 0, w, h, 0, "#14202c", opacity=0.3)
    view += disc(w * 0.85, h * 0.25, h * 0.12, "moon")
    view += box(0, shore, w, h, 0, "#1c2f3a") + ripples(b, shore, 30, "#e8d9a8", 0.18)
    tower = house(118, 4, "roofred")[0]
    view += group(tower, w * 0.14, shore + 4, 0.56, opacity=0.22, scale_y=-0.3)
    view += disc(w * 0.14, shore - 30, 70, "glow", opacity=0.3) + group(
        tower, w * 0.14, shore, 0.56
    )
    view += sampan(w * 0.83, shore + 22, 0.8)
    for x, y, size in ((0.28, 0.87, 0.9), (0.44, 0.9, 1.1), (0.58, 0.85, 0.7), (0.68, 0.9, 1)):
        view += floating_lantern(w * x, h * y, size)
    return framed(b, view + blossom_branch(b, 0, 26, 260, 0.56), "lacquer")


@picture
def setting_row(b):
    """A strip of paper for one switch, with a seal that shows a zither (of=lute) or a thing."""
    y = b.h / 2 - 1
    body = group(box(2, 2, b.w - 4, b.h - 7, y - 2, "#fff6dd", "#b98b4c", 1.5), shadow=True)
    hills = peaks(b.dice, b.w, b.h * 0.8, 34, "farhills", b.h, ((0.5, 0.2), (0.66, 1), (0.9, 0.6)))
    body += inset(group(hills, -y, opacity=0.5), y, 0, b.w - 2 * y, b.h - 6)
    body += meander_band(84, b.h - 18, 118, 6, "#b98b4c", 0.5) + seal(y + 2, y, y - 4, "ink")
    if b.option("of") == "lute":
        return body + group(lute(), y + 2, y, 0.34, 40)
    return body + group(thing(b.option("of")), y + 2, y, 0.46)


@picture
def brush_and_ink(b):
    """An inkstone and a brush on its rest, under a flowering twig."""
    stone = box(-44, -20, 88, 40, 12, "ink", DARK, 1.5) + disc(
        8, 0, 27, "#0b1113", "#566b78", ry=13
    )
    stone += box(-36, -11, 12, 22, 5, "#0b1113") + disc(0, -5, 9, "#fff", opacity=0.18, ry=2.5)
    pen = box(-50, -3.5, 116, 7, 3, "copper", DARK) + box(-54, -4.5, 12, 9, 2, "gold", DARK)
    pen += path("M-54 -4.5 Q-70 -8 -88 0 Q-70 8 -54 4.5Z", "#1f2a2e")
    rest = path("M-18 10 L-12 -8 L-5 2 L0 -12 L6 2 L12 -8 L18 10Z", "jade", DARK)
    y = b.h - 28
    body = group(stone, 52, y, shadow=True) + group(rest, 222, y + 8, shadow=True)
    body += group(pen, 192, y + 6, turn=-7, shadow=True)
    return body + group(blossom_branch(b, 0, 0, 260, 0.5), b.w, 12, -1, scale_y=1)
