"""The stages of strengthening: the dragon's bones, the seal of the five pieces, the plinth."""

from math import atan2, cos, degrees, hypot, pi, sin

from ornaments import box, cloud, corners, disc, group, meander_band, mountains, path, seal, text
from registry import picture

BONE, BONE_SHADE, BONE_EDGE = "#f6ecd0", "#cdb98c", "#3a2a16"


@picture
def forge_stage(b):
    """A dark hall with light from above, for one large figure and bright texts."""
    body = box(0, 0, b.w, b.h, 0, "inkdeep")
    for i in range(-4, 5):
        ray = path(f"M0 0 L-20 {b.h} H20Z", "ray", opacity=0.13)
        body += group(ray, b.w / 2, -50, turn=i * 11)
    body += mountains(b.dice, b.w, b.h, b.h * 0.7, 34, "#4f6f72", 0.22)
    body += mountains(b.dice, b.w, b.h, b.h * 0.83, 22, "#0b1113", 0.6)
    for x, y, size in ((0.13, 0.2, 64), (0.88, 0.12, 52), (0.84, 0.62, 70)):
        body += cloud(b.w * x, b.h * y, size, "#d9a441", 0.1)
    body += corners(9, 9, b.w - 18, b.h - 18, 0.55)
    return body + box(1.5, 1.5, b.w - 3, b.h - 3, 0, "none", "gold", 3)


@picture
def pillar(b):
    """A hanging of dark silk, behind a column of balls."""
    body = box(2, 2, b.w - 4, b.h - 4, 8, "ink", "gold", 2)
    body += box(7, 7, b.w - 14, b.h - 14, 5, "none", "#d9a441", 0.8, 0.4)
    return body


@picture
def motto(b):
    """The caption from the top down, between two clouds."""
    step = (b.h - 90) / len(b.caption)
    body = cloud(b.w / 2 + 2, 22, 60, "#d9a441", 0.8) + cloud(b.w / 2 + 2, b.h - 12, 60, "#d9a441")
    for i, sign in enumerate(b.caption):
        body += text(sign, b.w / 2, 45 + step * (i + 0.5), step * 0.86, "gold")
    return body


@picture
def level_medal(b):
    """The ground of a level in gold digits."""
    return seal(b.w / 2, b.h / 2, b.w / 2 - 1)


def bone(d, thick, colour=BONE):
    return path(d, line=BONE_EDGE, thick=thick + 2) + path(d, line=colour, thick=thick)


def skull():
    """Around the neck at 0, 0, with its jaws open to the left."""
    body = bone("M-4 -14 Q6 -32 32 -38 M11 -29 l1 -13 M22 -35 l9 7", 3.4, BONE_SHADE)
    body += bone("M-12 -15 Q-8 -36 12 -48 M-4 -35 l-7 -11", 3.4)
    jaw = "M8 6 Q-14 12 -42 19 Q-43 26 -32 25 Q-8 24 10 14Z"
    body += path("M-39 19 l2 -9 l4 8 M-28 17 l2 -6 l3 5 M-19 14 l2 -5 l3 4", BONE, BONE_EDGE, 0.7)
    body += path(jaw, BONE_SHADE, BONE_EDGE, 1.2)
    fangs = "M-47 1 l3 11 l4 -10 M-36 2 l2 6 l3 -6 M-28 3 l2 5 l3 -5 M-21 3 l2 5 l3 -4"
    body += path(fangs, BONE, BONE_EDGE, 0.7)
    top = (
        "M22 -12 L8 -12 Q-2 -22 -20 -17 Q-28 -8 -38 -10 Q-48 -16 -51 -6 Q-51 2 -43 2 L-14 4"
        " Q-2 17 10 10 L24 10 L13 2 L26 -2 L13 -5Z"
    )
    body += path(top, BONE, BONE_EDGE, 1.2) + disc(-44, -6, 2.6, BONE_EDGE, ry=1.7)
    body += path("M-24 -7 L-5 -13 Q-4 2 -24 -7Z", "#1a120a") + disc(-12, -7, 8, "glowjade")
    return body + path("M-36 -3 L-24 -2 M-4 3 q5 -1 8 -6", line=BONE_SHADE, thick=1.3)


def coil(step):
    """Points a step apart on a line that leaves the neck and winds outwards around 0, 0."""
    points = []
    for i in range(2001):
        part = i / 2000
        angle = -1.25 + part * 2.72 * pi
        radius = 66 + 84 * part**0.75
        x, y = cos(angle) * radius * 1.06, sin(angle) * radius * 0.98
        if not points or hypot(x - points[-1][0], y - points[-1][1]) >= step:
            points.append((x, y))
    return points


@picture
def dragon_skeleton(b):
    """A dragon's bones, coiled around its pearl."""
    line = coil(11)
    joints = []
    for i, ((x, y), (next_x, next_y)) in enumerate(zip(line, line[1:])):
        part = i / len(line)
        girth = min(0.7 + part * 2.4, 1.05, 1.75 - part * 1.25)
        joints.append((x, y, girth, degrees(atan2(next_y - y, next_x - x))))

    def along(piece, chosen):
        return "".join(group(piece, x, y, girth, turn) for x, y, girth, turn in reversed(chosen))

    leg = bone("M0 0 L12 22", 5) + bone("M12 22 L-6 33", 4) + disc(12, 22, 4, BONE, BONE_EDGE)
    leg += bone("M-6 33 q-7 -8 -14 -4 M-6 33 q-9 0 -14 7 M-6 33 q-3 7 0 12", 2.2)
    count = len(joints)
    body = disc(0, -8, b.h / 2, "glowjade", opacity=0.4)
    body += along(bone("M0 0 q30 -34 64 -30 M0 0 q40 -8 84 0 M0 0 q30 34 64 30", 7), joints[-1:])
    body += along(bone("M0 0 Q-3 15 7 23", 2.8, BONE_SHADE), joints[2 : count * 3 // 4])
    body += along(leg, [joints[count * part // 100] for part in (34, 46, 66, 76)])
    body += bone("M" + " L".join(f"{x:.1f} {y:.1f}" for x, y in line[:-1]), 3, BONE_SHADE)
    body += along(path("M-4 -4 Q-1 -14 8 -19 L4 -4Z", BONE, BONE_EDGE, 0.9), joints)
    body += along(box(-6, -5.5, 12.5, 11, 4, BONE, BONE_EDGE, 1.1), joints)
    body += disc(-14, 30, 46, "glow") + disc(-14, 30, 17, "amber", "#fff6d0", 1.5)
    body += disc(-19, 24, 5, "#fff", opacity=0.8)
    body += group(skull(), line[0][0] - 6, line[0][1] + 16, 1.25, -10)
    return group(body, b.w / 2 - 6, b.h / 2 + 8, 0.94)


@picture
def piece_seal(b):
    """A round seal with the eight trigrams, on which five pieces surround a statue."""
    r = b.w / 2 - 3
    body = disc(0, 0, r, "gold") + disc(0, 0, r - 3, "lacquer")
    body += disc(0, 0, r - 22, "inkdeep", "gold", 2) + disc(0, 0, 116, "none", "#d9a441", 2, 0.6)
    for i in range(40):
        body += group(meander_band(-7, 7 - r, 14, 9, opacity=0.8), turn=i * 9)
    for trigram in range(8):
        lines = "".join(
            f"M-13 {-78 - 6 * i} " + ("h26" if trigram >> i & 1 else "h10 m6 0 h10")
            for i in range(3)
        )
        body += group(path(lines, line="#d9a441", thick=3, opacity=0.55), turn=trigram * 45)
    body += disc(0, 0, 68, "jadepressed", "gold", 2) + disc(0, 0, 66, "glow", opacity=0.75)
    return group(body, b.w / 2, b.h / 2)


@picture
def plinth(b):
    """A stepped stone under a halo, for a large statue."""
    middle, top = b.w / 2, b.h - 44
    body = disc(middle, top - 120, middle, "glow", opacity=0.3, ry=134)
    body += disc(middle, top - 130, middle - 12, "none", "#d9a441", 1.5, 0.5)
    body += box(4, top + 30, b.w - 8, 12, 3, "rock", BONE_EDGE)
    body += box(18, top + 10, b.w - 36, 20, 0, "lacquer", BONE_EDGE)
    body += meander_band(24, top + 16, b.w - 48, 9, opacity=0.9)
    return body + box(8, top, b.w - 16, 11, 3, "paving", BONE_EDGE)
