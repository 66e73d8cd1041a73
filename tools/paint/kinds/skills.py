"""The ten skills: their titles, and effects that are told apart at a glance.

The effects are shown twice as large. Those that fly go to the left and strike the wall at WALL.
"""

from math import cos, pi, sin

from arms import sword
from dragon import dragon
from kinds.effects import rays, sparks
from kinds.strokes import cut, fading, impact, out_of_the_sky, progress, same_dice, scatter, span
from ornaments import cloud, disc, group, path, pine, star, text
from registry import motion, picture

WALL = 62
RUBBLE = path("M-6 -3 L1 -6 L7 -1 L3 5 L-4 4Z", "rock", "#3a342a", 0.8)


def line_through(points):
    return "M" + " L".join(f"{x:.1f} {y:.1f}" for x, y in points)


@picture
def skill_title(b):
    """A skill's name on one broad stroke of the brush, in the colour rgb=."""
    y, body = b.h / 2, ""
    for i in range(26):
        off = (i / 25 - 0.5) * 2
        start = 16 + 34 * off**2 + b.dice.uniform(0, 14)
        end = b.w - 8 - 44 * off**2 - b.dice.uniform(0, 46)
        hair = f"M{start:.0f} {y + off * 40 + 5:.1f} q{b.w * 0.45} -10 {end - start:.0f} -8"
        body += path(hair, line="#" + b.option("rgb"), thick=round(b.dice.uniform(3.5, 8), 1))
    place = (b.caption, b.w / 2 - 6, y + 3, b.h * 0.63)
    body += text(*place, "#140c08", outline="#140c08", thick=9)
    return body + text(*place, "amber", outline="#fbe6a8", thick=1.4)


@motion
def sword_rain(b, t):
    """Old swords fall from a ring in the sky and stay in the ground."""
    now, dice, x = progress(b, t), same_dice(b), b.w / 2
    body = disc(x, 30, b.w * 0.48, "glow", ry=26) + disc(
        x, 30, b.w * 0.4, "none", "amber", 2, ry=15
    )
    for i in range(15):
        at, ground = 26 + (i * 7 % 15) / 14 * (b.w - 52), b.h - 92 + i * 2.4
        start, lean = i * 0.036 - 0.08, dice.uniform(-7, 7)
        fall = span(now, start, start + 0.26)
        if not fall:
            continue
        y = 44 + (ground - 80) * fall**1.6
        if fall < 1:
            body += path(
                f"M{at - 4:.0f} {y:.0f} l4 {30 - y:.0f} l4 {y - 30:.0f}Z", "#ffe9b0", opacity=0.6
            )
        body += group(sword(), at, y, 0.52, 180 + lean * (fall == 1))
        body += impact(at, ground, 26, span(now, start + 0.22, start + 0.5))
    return fading(body, now, 0.8)


@motion
def ice_arrows(b, t):
    """A volley of frozen arrows; ice grows where they strike."""
    now, dice, body = progress(b, t), same_dice(b), ""
    arrow = path("M10 -3 L120 0 L10 3Z", "#79c0e8", opacity=0.4)
    arrow += path(
        "M12 0 H58 M50 0 l10 -6 M50 0 l10 6 M44 0 l9 -6 M44 0 l9 6", line="#e6f7ff", thick=2
    )
    arrow += path("M-6 0 L14 -7 L20 0 L14 7Z", "steelblue", "#fff", 0.8)
    for i in range(18):
        y, start = 36 + (i * 7 % 18) / 17 * (b.h - 72), i * 0.027 - 0.1
        flown = span(now, start, start + 0.36)
        if 0 < flown < 1:
            x = b.w - 120 - (b.w - 120 - WALL) * flown
            body += group(arrow, x, y + (b.h / 2 - y) * 0.5 * (1 - flown))
        grown, turn, size = (
            span(now, start + 0.33, start + 0.45),
            dice.uniform(-45, 45),
            dice.uniform(0.7, 1.3),
        )
        if grown:
            shard = path("M-14 0 L4 -9 L44 0 L4 9Z", "steelblue", "#fff", 0.8, 0.92)
            body += group(shard, WALL - 20, y, grown * size, turn)
        body += impact(WALL - 10, y, 30, span(now, start + 0.33, start + 0.55), "glowblue")
    return fading(body, now, 0.8)


@motion
def meteors(b, t):
    """Burning rocks come down aslant."""
    now, dice, body = progress(b, t), same_dice(b), ""
    rock = path("M-4 -17 Q50 -16 120 0 Q50 16 -4 17Z", "#e7552f", opacity=0.65)
    rock += path("M-2 -11 Q34 -10 76 0 Q34 10 -2 11Z", "#ffd977") + disc(0, 0, 27, "glow")
    rock += path("M-13 -4 L-5 -13 L8 -11 L14 1 L6 12 L-8 11Z", "#4a2a1e", "#ffb347", 1.5)
    rock += path("M-6 -6 L1 0 L-2 8 M1 0 L10 -3", line="#ff8a3c", thick=1.4)
    targets = ((150, 190), (70, 130), (210, 150), (66, 190), (130, 120), (80, 160))
    for i, (x, y) in enumerate(targets):
        start, size = i * 0.09 - 0.1, 1.5 if i == len(targets) - 1 else dice.uniform(0.75, 1.05)
        far = 1 - span(now, start, start + 0.3)
        if 0 < far < 1:
            body += group(
                rock,
                x + far * (y - 30) * 1.6,
                y - far * (y - 30),
                size,
                -32,
                opacity=min(1, (1 - far) * 3),
            )
        age = span(now, start + 0.27, start + 0.66)
        body += impact(x, y, 50 * size, age, "glowred") + scatter(dice, RUBBLE, x, y, 50, age, 6)
    return fading(out_of_the_sky(b, body), now, 0.9)


@motion
def blade_storm(b, t):
    """Red cuts from all sides, and petals that they have torn loose."""
    now, dice, x, y = progress(b, t), same_dice(b), b.w / 2, b.h / 2
    body = disc(x, y, b.w * 0.45, "glowred", opacity=0.45 * sin(pi * now), ry=y)
    for i in range(11):
        turn = (i * 0.618 % 1 - 0.5) * 84 + 180 * (i % 2)
        age = span(now, i * 0.06 - 0.08, i * 0.06 + 0.36)
        body += cut(
            x + dice.uniform(-60, 60), y + dice.uniform(-14, 14), 280, turn, age, "#e0261a", 0.13
        )
    petal = path("M-7 0 Q0 -6 7 0 Q0 6 -7 0Z", "#f0503c")
    for side in (-90, 0, 90):
        body += scatter(dice, petal, x + side, y - 10, 105, span(now, 0.2, 1), 14)
    return fading(body, now, 0.9)


@motion
def dragon_charge(b, t):
    """A golden dragon winds through the clouds and rams the wall."""
    now, y = progress(b, t), b.h / 2
    neck = b.w - 150 - (b.w - 215 - WALL) * span(now, 0, 0.62)
    length = min(310, b.w - 48 - neck)
    along = [neck + length * i / 55 for i in range(56)]
    line = [(x, y + 44 * sin(x / 36 + now * 5) * min(1, 0.2 + (x - neck) / 90)) for x in along]
    body = disc(neck + length * 0.4, y, length * 0.6, "glow", opacity=0.4, ry=100)
    body += dragon(line, 1.15)
    for at, height in ((150, 66), (260, -62), (350, 58)):
        body += cloud(at + now * 44, y + height, 70, opacity=0.75)
    age = span(now, 0.55, 1)
    body += impact(WALL + 8, y, 70, age) + scatter(same_dice(b), RUBBLE, WALL + 8, y, 66, age, 14)
    return fading(group(body, opacity=min(1, 0.5 + now * 5)), now, 0.8)


@motion
def healing_needles(b, t):
    """Silver needles are set along the left wall, and green life runs from one to the next."""
    now, dice = progress(b, t), same_dice(b)
    points = [(WALL + 8 + 34 * (i % 2), 84 + i * 32) for i in range(5)]
    body = disc(WALL + 22, b.h * 0.56, 80, "glowjade", opacity=0.7 * span(now, 0.1, 0.6), ry=108)
    needle = path("M0 0 L-2.4 -50 H2.4Z", "#f4f8fa", "#6c767d", 0.5)
    needle += path("M0 -50 V-70", line="#d9a441", thick=4.5) + disc(0, -73, 4, "green", "#fff", 0.8)
    for i, (x, y) in enumerate(points):
        start = i * 0.08 - 0.1
        far = 1 - span(now, start, start + 0.22)
        if far == 0:
            ripple = (now - start) * 2.5 % 1
            body += disc(x, y, 8 + 40 * ripple, "none", "#b6ffd0", 2.5, 1 - ripple, 3 + 15 * ripple)
            body += path(line_through(points[max(i - 1, 0) : i + 1]), line="#d8ffe4", thick=2)
            body += disc(x, y, 14, "glowjade")
        if far < 1:
            body += group(needle, x + far * 170, y - far * 20, 1, 28 + far * 50)
    for _ in range(14):
        x, y, rise = (
            dice.uniform(20, 170),
            dice.uniform(110, 230),
            span(now, dice.uniform(0.2, 0.5), 1),
        )
        if rise:
            body += star(x, y - rise * 90, dice.uniform(5, 10), "#d8ffe4", "none", 0, 4, 0.3)
    return fading(body, now, 0.8)


@motion
def light_pillar(b, t):
    """Light gathers on the ground and shoots into the sky, rings rising round it."""
    now, x, ground = progress(b, t), b.w / 2, b.h - 92
    shot = span(now, 0.12, 0.34)
    width = 42 * shot * (1 - span(now, 0.7, 1)) * (1 + 0.08 * sin(now * 40))
    body = disc(x, ground, 60 + 64 * shot, "glow", ry=36)
    body += disc(x, ground, 52 + 56 * shot, "none", "amber", 2.5, ry=14 + 12 * shot)
    body += rays(x, ground - 6, 44, 10, now * 90, "#fffbe8", 0.8)
    top = ground * (1 - shot)
    for share, fill, opacity in ((1.5, "#ffb347", 0.25), (1, "#ffd977", 0.7), (0.55, "#fff", 1)):
        w = width * share
        beam = f"M{x - w:.1f} {ground} V{top:.0f} q{w:.1f} -40 {2 * w:.1f} 0 V{ground}"
        body += path(f"{beam} q{-w:.1f} 20 {-2 * w:.1f} 0Z", fill, opacity=opacity)
    for i in range(4):
        rise = (now * 1.6 + i / 4) % 1
        y, r = ground - rise * (ground - 24), 104 - 50 * rise
        ring = disc(x, y, r, "none", "#fff6d0", 3, ry=r * 0.16) + star(
            x + r * cos(i * 2 + now * 9), y, 10, "#fff", "none", 0, 4, 0.25
        )
        body += group(ring, opacity=shot * (1 - rise * 0.7))
    return fading(out_of_the_sky(b, body), now, 0.8)


@motion
def silk_ribbons(b, t):
    """Long silks unroll from both sides and wind round each other."""
    now, y, body = progress(b, t), b.h / 2, ""
    reach = int(8 + 52 * span(now, 0, 0.55))
    silks = (("#e8738a", 0, 1), ("#6fc4a4", 2.1, -1), ("#f3cf74", 4.2, 1))
    for colour, phase, way in silks:
        upper, lower = [], []
        for i in range(reach + 1):
            x, swing = b.w / 2 + way * (i / 60 - 0.5) * (b.w - 24), i * 0.19 + phase - now * 7
            middle = y + 78 * sin(swing) * sin(pi * (i + 8) / 76)
            half = (3 + 13 * abs(cos(swing / 2 + i * 0.06))) * min(1, i / 5, (reach - i) / 4)
            upper.append((x - half * 0.4, middle - half))
            lower.append((x + half * 0.4, middle + half))
        body += path(line_through(upper + lower[::-1]) + "Z", colour, "#fff6d0", 1.2, 0.92)
        stitches = [((a + c) / 2, (d + e) / 2) for (a, d), (c, e) in zip(upper, lower)]
        body += path(
            line_through(stitches),
            line="#fff",
            opacity=0.7,
            more=' stroke-dasharray="1 6"',
            thick=2,
        )
        body += disc(*upper[-1], 12, "glow")
    light = disc(b.w / 2, y, b.w * 0.48, "glowjade", opacity=0.4 * span(now, 0.2, 0.6), ry=y)
    return fading(light + body + sparks(b.w / 2, y, 40 + 70 * now, 8, now * 120, 7), now)


@motion
def soul_drain(b, t):
    """A violet whirl flies to the wall and draws the defenders' spirits out of it."""
    now, dice, y = progress(b, t), same_dice(b), b.h / 2
    flown = span(now, -0.05, 0.35)
    x, r = b.w - 80 - (b.w - 110 - WALL) * flown, 44 + 44 * flown
    arm = path(
        f"M0 0 Q{r * 0.5} {-r * 0.7} {r * 0.95} {-r * 0.1} Q{r * 0.5} {-r * 0.4} 0 0Z",
        "#dcb4f0",
        opacity=0.85,
    )
    body = disc(x, y, r, "glowviolet")
    body += "".join(group(arm, x, y, turn=i * 60 - now * 620) for i in range(6))
    body += disc(x, y, r * 0.26, "#1c0c28", "#f0dcff", 2)
    ghost = disc(0, 0, 24, "glowviolet", opacity=0.7)
    ghost += path(
        "M12 0 A12 12 0 0 0 -4 -11 Q-22 -4 -46 -12 Q-34 2 -22 3 Q-30 8 -38 8 Q-16 15 0 12 A12 12 0 0 0 12 0Z",
        "#f0e6ff",
        opacity=0.92,
    )
    ghost += (
        disc(0, -3, 2, "#3a1850", ry=3)
        + disc(7, -3, 1.8, "#3a1850", ry=3)
        + disc(4, 5, 2, "#3a1850", ry=2.6)
    )
    for i in range(8):
        drawn, side = span(now, 0.26 + i * 0.045, 0.72 + i * 0.04), dice.uniform(26, 70) * (-1) ** i
        if 0 < drawn < 1:
            at = (x + (b.w - 40 - x) * drawn, y + side * sin(pi * drawn**0.7))
            body += group(ghost, *at, 0.7 + 0.6 * sin(pi * drawn), side * 0.4 * cos(pi * drawn))
    return fading(body, now, 0.8)


@motion
def hurled_mountain(b, t):
    """Half a hill, with its pines, is torn up and thrown at the wall."""
    now, dice, ground = progress(b, t), same_dice(b), b.h - 84
    hill = path("M-58 18 L-40 42 L-20 36 L-2 56 L18 38 L38 42 L58 18Z", "wood", "#2a1a0e", 1.5)
    hill += path(
        "M-60 20 L-40 -22 L-28 -10 L-6 -60 L14 -24 L28 -38 L60 20 Q0 30 -60 20Z",
        "rock",
        "#3a342a",
        1.5,
    )
    hill += path("M-6 -60 L-2 -20 L10 22 L60 20 L28 -38 L14 -24Z", "#3a342a", opacity=0.3)
    hill += (
        path("M-60 20 Q0 6 60 20 Q0 32 -60 20Z", "#5f8f5a") + pine(-34, 18, 0.6) + pine(30, 18, 0.5)
    )
    flown, age = span(now, 0.06, 0.58), span(now, 0.55, 1)
    x, y = b.w - 72 - (b.w - 92 - WALL) * flown, ground - 86 * sin(pi * flown)
    body = scatter(dice, RUBBLE, b.w - 72, ground + 20, 56, span(now, -0.03, 0.4), 10)
    if 0 < flown < 1:
        wind = "".join(
            f"M{x + 56:.0f} {y + off:.0f} h{min(60, b.w - x - 62):.0f}" for off in (-24, 0, 24)
        )
        body += path(wind, line="#fff6d0", thick=2, opacity=0.5)
    body += group(hill, x, y, 1.1, -38 * flown, opacity=1 - span(age, 0.2, 0.7))
    if age:
        for i in range(7):
            body += disc(
                x + (i - 2.4) * (10 + 14 * age),
                ground + 38 - i % 2 * 22 * age,
                22 + 14 * age,
                "smoke",
            )
    body += impact(x, y, 80, age) + scatter(dice, group(RUBBLE, scale=1.8), x, y - 10, 76, age, 18)
    return fading(body, now, 0.85)
