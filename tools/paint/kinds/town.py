"""The home city's buildings, each in five levels, and what stands around them."""

from arms import arm
from building import battlement, flag, house, lantern, palisade, tent
from ornaments import box, disc, group, path, pine, plate, seal, text
from registry import picture
from things import thing


def logs(x, y):
    rows = ((0, 0), (13, 0), (26, 0), (6.5, -11), (19.5, -11), (13, -22))
    return group(
        "".join(
            disc(dx, dy, 6.4, "#c79a62", "#5b3a25", 1.6) + disc(dx, dy, 2.6, "none", "#8a5f38", 1)
            for dx, dy in rows
        ),
        x,
        y - 6,
    )


def sacks(x, y):
    one = path(
        "M-9 0 Q-13 -13 -4 -16 L-6 -20 H6 L4 -16 Q13 -13 9 0Z", "parchmentdeep", "#6d4f24", 1.2
    )
    return group(group(one, 0, 0) + group(one, 19, 0) + group(one, 9, -13), x, y)


def forge(x, y):
    anvil = path(
        "M-18 -14 H16 Q12 -7 5 -6 V-1 H10 V3 H-10 V-1 H-5 V-6 Q-14 -7 -18 -14Z",
        "silver",
        "#2a3336",
        1,
    )
    sparks = disc(-2, -20, 12, "glowred", opacity=0.8)
    return group(sparks + anvil, x, y - 3)


def rack(x, y):
    arms = "".join(
        group(arm(kind), i * 11, -28, 0.34)
        for i, kind in enumerate(("spear", "glaive", "halberd", "sword"))
    )
    return group(
        box(-7, -22, 48, 3, 1, "wood")
        + arms
        + box(-7, -10, 48, 3, 1, "wood")
        + box(-7, -24, 3, 24, 1, "wood")
        + box(38, -24, 3, 24, 1, "wood"),
        x,
        y,
    )


def jars(x, y):
    one = path("M-7 0 Q-11 -12 -5 -17 H5 Q11 -12 7 0Z", "copper", "#4b2d1a", 1) + box(
        -5.5, -20, 11, 4, 1, "red"
    )
    return group(group(one) + group(one, 16, 0) + lantern(3, -41, 0.9), x, y)


def drum(x, y):
    return group(
        disc(0, -16, 14, "lacquer", "gold", 2.4)
        + disc(0, -16, 9, "parchment")
        + path("M-9 0 L-4 -8 M9 0 L4 -8", line="wood", thick=3),
        x,
        y,
    )


def cart(x, y):
    """A load of sacks on two wheels."""
    wheels = "".join(
        disc(dx, -9, 9, "none", "#4b2d1a", 3)
        + path(f"M{dx} -18 V0 M{dx - 9} -9 h18", line="#4b2d1a")
        for dx in (-13, 15)
    )
    shaft = path("M20 -14 L42 -6", line="#5b3a25", thick=3)
    return group(
        shaft + group(sacks(-8, -14), scale=0.9) + box(-24, -17, 50, 5, 2, "wood") + wheels, x, y
    )


def silo(x, y, size, tiles):
    """A round granary under a pointed roof."""
    body = path("M-18 0 V-36 H18 V0 Q0 7 -18 0Z", "clay", "#6d4f24", 1)
    body += path("M-18 -12 Q0 -6 18 -12 M-18 -24 Q0 -18 18 -24", line="#8a5f38", thick=2)
    body += path("M-6 2 V-17 Q0 -22 6 -17 V2Z", "#3a1e12")
    cone = "M-28 -32 Q-9 -45 0 -66 Q9 -45 28 -32 Q0 -24 -28 -32Z"
    ribs = "M-17 -31 Q-5 -44 0 -63 M0 -29 V-63 M17 -31 Q5 -44 0 -63"
    body += path(cone, tiles, "#1f2a2e", 1) + path(ribs, line="#101a1d", opacity=0.3)
    return group(disc(0, 3, 26, "shade", ry=7) + body + disc(0, -67, 3.5, "gold"), x, y, size)


def water_wheel(x, y, r):
    """It drives the saws; its lower edge dips into a stone channel."""
    spokes = "".join(
        group(box(-1.5, -r, 3, 2 * r, 0, "wood") + box(-6, -r - 4, 12, 5, 1, "#5b3a25"), turn=turn)
        for turn in range(0, 360, 45)
    )
    rims = disc(0, 0, r, "none", "#5b3a25", 4) + disc(0, 0, r * 0.62, "none", "#7c5030", 3)
    channel = path(f"M{-r - 8} {r - 7} H{r + 10} V{r + 3} H{-r - 8}Z", "water", "#7f7767", 2)
    return group(spokes + rims + disc(0, 0, 5, "gold", "#5b3a25") + channel, x, y - r)


def chimney(x, y, height):
    """Stone, with embers at the top and smoke that drifts away."""
    smoke = "".join(
        disc(k * 7 + k * k, -height - 8 - k * 9, 6 + k * 2.4, "smoke", opacity=0.75 - k * 0.12)
        for k in range(4)
    )
    stack = path(f"M-12 0 L-8 {-height} H8 L12 0Z", "rock", "#4f483c", 1)
    joints = "".join(f"M-10 {-k} h20" for k in range(8, int(height), 9))
    embers = disc(0, -height, 13, "glowred", ry=9)
    return group(
        stack
        + path(joints, line="#4f483c", opacity=0.4)
        + embers
        + box(-10, -height - 3, 20, 6, 1, "rock")
        + smoke,
        x,
        y,
    )


def wings(y, tiles, wall):
    """A small house to either side, one the mirror image of the other."""
    one = house(42, 1, tiles, 2, wall)[0]
    return "".join(group(one, side * 65, y, side * 0.85, scale_y=0.85) for side in (-1, 1))


def terrace(w, height):
    """Steps lead up to it."""
    slab = path(
        f"M{-w / 2 - 8} 4 L{-w / 2} {-height} H{w / 2} L{w / 2 + 8} 4Z", "rock", "#5d574b", 1
    )
    steps = "".join(
        box(
            -17 - k * 2,
            -height + k * height / 4,
            34 + k * 4,
            height / 4 + 1,
            0,
            "paving",
            "#8a7f68",
            0.7,
        )
        for k in range(4)
    )
    return disc(0, 5, w * 0.55, "shade", ry=11) + slab + steps


# Each building has a face of its own, drawn 200 wide around its doorstep. n is its level, 1 to 5.


def headquarters(n, tiles, wall):
    if n == 1:
        return group(tent(), scale=0.95) + drum(70, 6)
    rise = 2 + 2 * n
    body = terrace(180 if n > 3 else 120 + n * 6, rise)
    if n > 3:
        body += wings(-rise - 4, tiles, wall)
    body += group(house(84, n - 1, tiles, 3, wall)[0], 0, -rise - 4)
    return body + drum(76, 8)


def supply_camp(n, tiles, wall):
    hall = group(house(74, 1 + (n > 3), tiles, 3, wall)[0], 0, -4) if n > 1 else ""
    places = ((-50, 0, 1), (50, -1, 1), (-74, 5, 0.8), (74, 4, 0.8))[: max(n - 1, 1)]
    if n == 1:
        places = ((-34, 0, 1.2), (12, -2, 1))
    return (
        hall
        + "".join(silo(x, y, size, "roofstraw" if n < 3 else "roofamber") for x, y, size in places)
        + cart(34 if n > 1 else 54, 9)
    )


def lumber_mill(n, tiles, wall):
    body = group(house(88, (1, 1, 2, 2, 3)[n - 1], tiles, 4, wall)[0], 10, 0)
    if n > 3:
        body += group(house(40, 1, tiles, 2, wall)[0], 66, 2, 0.85)
    return body + water_wheel(-58, 6, 20 + n * 2) + logs(48, 9) + (logs(62, 12) if n > 2 else "")


def hardware_shop(n, tiles, wall):
    stacks = chimney(44, -6, 58 + n * 7) + (chimney(-52, -6, 56 + n * 6) if n > 2 else "")
    hall = house(92, (1, 1, 1, 2, 2)[n - 1], tiles, 4, wall)[0]
    hearth = disc(12, -20, 20, "glowred", opacity=0.75)
    return stacks + hall + hearth + forge(66, 8)


def weapon_library(n, tiles, wall):
    w, rise = 98 + n * 7, 26 + n * 2
    keep = group(house(70, 1 + (n > 3), tiles, 3, wall)[0], 0, -rise + 3)
    base = (palisade if n == 1 else battlement)(-w / 2, -rise, w, rise + 3)
    gate = path("M-13 3 V-14 Q0 -28 13 -14 V3Z", "#2a1710", "gold", 1.6)
    towers = "".join(
        battlement(side * w / 2 - 11, -rise - 12, 22, rise + 16, tooth=8)
        + group(house(24, 1, tiles, 2, wall)[0], side * w / 2, -rise - 14, 0.7)
        for side in ((-1, 1) if n > 2 else ())
    )
    return disc(0, 5, w * 0.66, "shade", ry=10) + keep + base + towers + gate + rack(52, 9)


def soul_inn(n, tiles, wall):
    body = wings(0, tiles, wall) if n > 3 else ""
    body += house(104, (1, 1, 2, 2, 2)[n - 1], tiles, 5, wall)[0]
    body += "".join(lantern(x, -30, 0.62) for x in ((-42, -21, 21, 42) if n > 1 else (-42,)))
    return body + jars(60, 9)


FACES = {
    "headquarters": headquarters,
    "camp": supply_camp,
    "mill": lumber_mill,
    "smithy": hardware_shop,
    "keep": weapon_library,
    "inn": soul_inn,
}


def building_site():
    """Not built yet: a fenced plot with a frame of beams."""
    beams = "".join(box(x - 3, -62, 6, 62, 1, "wood", "#33200f", 0.8) for x in (-46, -16, 16, 46))
    beams += box(-54, -62, 108, 6, 1, "wood", "#33200f", 0.8)
    beams += path("M-56 -60 L0 -86 L56 -60", line="#6d4428", thick=5)
    ground = disc(0, 0, 86, "#a98f5f", "#7c6640", 1.4, ry=15)
    return ground + beams + palisade(-66, -12, 132, 18) + logs(-88, 8)


def doorstep(b):
    """The name plate's middle stands at a tenth of the height; the building stands above it."""
    return b.h * 0.9 - 15


@picture
def building(b):
    """A town building by level 0 to 5; face= which one, sign= its banner's character, roof= its tiles
    from the second level on, haze= how far away it lies."""
    n, sign = b.level, b.option("sign")
    if n == 0:
        body = building_site()
    else:
        body = FACES[b.option("face")](
            n,
            b.option("roof", "roof") if n > 1 else "roofstraw",
            "#cfae78" if n == 1 else "#e4cfa0",
        )
        body += flag(-92, 8, "lacquer" if n > 2 else "jade", sign, 44 + n * 6)
        if n == 5:
            body = pine(-80, 0, 1.1) + pine(80, -2, 1.2) + body
    body = group(body, b.w / 2, doorstep(b), b.w / 200, shadow=True)
    return f'<g filter="url(#haze)">{body}</g>' if b.option("haze") else body


@picture
def cauldron(b):
    """The bronze cauldron that calls souls: the higher its level, the brighter what rises from it."""
    n, x, foot = b.level, b.w / 2, b.h * 0.84
    body = disc(x, foot, b.w * 0.4, "rock", "#5d574b", 1.2, ry=b.h * 0.085) + disc(
        x, foot - 7, b.w * 0.33, "rock", "#5d574b", 1.2, ry=b.h * 0.07
    )
    glow = {0: None, 1: None, 2: "glowjade", 3: "glowblue", 4: "glow", 5: "glowred"}[min(n, 5)]
    if glow:
        body += disc(x, foot - b.h * 0.5, b.w * 0.36, glow, ry=b.h * 0.33)
    u = b.w / 210
    legs = "".join(
        path(
            f"M{k * 34 - 6} -34 L{k * 40 - 5} 2 H{k * 40 + 7} L{k * 34 + 8} -34Z",
            "copper",
            "#3a2010",
            1.4,
        )
        for k in (-1, 0, 1)
    )
    pot = path("M-62 -84 Q-66 -24 0 -22 Q66 -24 62 -84Z", "copper", "#3a2010", 1.8)
    band = path("M-63 -66 Q0 -54 63 -66", line="gold", thick=4) + "".join(
        path(f"M{k} -46 h9 v7 h-5 v-3", line="gold", thick=1.8, opacity=0.8)
        for k in range(-44, 44, 16)
    )
    rim = box(-70, -93, 140, 12, 5, "copper", "#3a2010", 1.6) + disc(0, -93, 60, "#1d120a", ry=7)
    ears = "".join(
        path(
            f"M{k * 52} -92 q{k * 2} -26 {k * 16} -26 q{k * 12} 2 {k * 4} 27",
            line="#3a2010",
            thick=9,
        )
        + path(
            f"M{k * 52} -92 q{k * 2} -26 {k * 16} -26 q{k * 12} 2 {k * 4} 27",
            line="copper",
            thick=5.5,
        )
        for k in (-1, 1)
    )
    if n == 0:
        body += group(legs + pot + rim, x, foot - 6, u * 0.8, opacity=0.75)
        return group(body + palisade(b.w * 0.16, foot - 10, b.w * 0.68, 18), shadow=True)
    smoke = "".join(
        path(
            f"M{k * 22} -98 q{14 * k + 9} -20 {k * 4} -34 q{-12 * k - 8} -16 {k * 6} -30",
            line="#fff6dd",
            thick=7 - abs(k),
            opacity=0.4,
        )
        for k in (-1, 0, 1)
    )
    flame = (
        path(
            "M-20 -94 Q-26 -122 -6 -138 Q-8 -122 4 -116 Q4 -130 14 -136 Q26 -116 18 -94Z",
            "amber" if n > 3 else "#c9f2e0",
            opacity=0.85,
        )
        if n > 1
        else ""
    )
    return group(
        body + group(ears + smoke + flame + legs + pot + band + rim, x, foot - 6, u * 0.8),
        shadow=True,
    )


@picture
def seal_board(b):
    """A wooden board with talismans; the countdown is written on its middle."""
    strips = "".join(
        box(b.w * k - 7, 2, 14, b.h - 4, 1, "amber", "#8a5a1c", 1)
        + text("封", b.w * k, b.h / 2, 11, "#8f2318")
        for k in (0.07, 0.93)
    )
    return (
        group(plate(3, 3, b.w - 6, b.h - 9, 5, "wood", "gold", 2, gloss=False), shadow=True)
        + strips
    )


@picture
def formation_marker(b):
    """A rim of light round the drill ground, with its name at the foot: statues hide the middle."""
    x, head, foot = b.w / 2, 52, b.h - 12
    rim = f"M{x - 99} {head} H{x + 99} L{x + 129} {foot} H{x - 129}Z"
    body = f'<g filter="url(#blur)">{path(rim, "none", "#ffd75e", 9)}</g>'
    body += path(rim, "#ffe9a8", opacity=0.18) + path(rim, "none", "#fff0c8", 2.5)
    sign = plate(x - 52, b.h - 38, 112, 32, 6, "ink", thick=2, gloss=False)
    sign += seal(x - 44, b.h - 22, 18) + group(thing("fight"), x - 44, b.h - 22, 0.3)
    return body + group(sign, shadow=True) + text(b.caption, x + 16, b.h - 22, 22, "#fff0c8")


@picture
def sun_ray(b):
    """Slanting beams of light that spread from the upper middle; drawn additively."""
    beams = "".join(
        path(
            f"M{b.w * (0.5 + 0.12 * side) - 5} 0 h10"
            f" L{b.w * (0.5 + 0.4 * side) + width} {b.h} h{-2 * width}Z",
            "ray",
            opacity=opacity,
        )
        for side, width, opacity in (
            (-0.85, 16, 0.45),
            (-0.4, 30, 0.7),
            (0.05, 12, 0.5),
            (0.4, 34, 0.8),
            (0.9, 14, 0.4),
        )
    )
    return f'<g filter="url(#blur)">{beams}</g>'


@picture
def weed(b):
    """What grows on a neglected place: 1 grass, 2 thorns, 3 reeds."""
    x, foot, n = b.w / 2, b.h * 0.86, b.level
    body = disc(x, foot, b.w * 0.42, "shade", ry=b.h * 0.1)
    for i in range(-4, 5):
        tip = b.dice.uniform(0.5, 0.95) * b.h * 0.8
        colour = {1: "#6f8f3e", 2: "#7a5a34", 3: "#4f7a3a"}[n]
        body += path(
            f"M{x + i * 4} {foot} Q{x + i * 5} {foot - tip * 0.6} {x + i * 7} {foot - tip}",
            line=colour,
            thick=4 if n == 1 else 2.6,
        )
        if n == 2:
            body += path(
                f"M{x + i * 5} {foot - tip * 0.5} l6 -3 m-6 3 l-5 -6", line=colour, thick=2
            )
        if n == 3 and i % 2:
            body += path(f"M{x + i * 7} {foot - tip} l{-i} 8", line="#a8763a", thick=5.5)
    return body
