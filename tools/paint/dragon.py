"""The dragon, winding along any line."""

from math import atan2, degrees

from ornaments import disc, group, path

EDGE, MANE, BONE = "#4a2408", "#c8401e", "#fff6d0"


def head():
    """Around the neck at 0, 0, roaring to the left."""
    body = path("M0 -12 L30 -22 L20 -8 L38 -4 L22 4 L34 18 L14 14 L18 30 L-4 16Z", MANE, EDGE, 1)
    antlers = "M-10 -14 Q0 -30 22 -36 M3 -27 l1 -11 M-16 -15 Q-12 -30 -2 -42"
    body += path(antlers, line=EDGE, thick=5) + path(antlers, line=BONE, thick=3)
    body += path("M-8 2 L-42 0 L-38 16 L-8 10Z", "#7a140c")
    body += path("M6 6 Q-16 8 -40 15 Q-40 22 -30 22 Q-8 20 8 14Z", "amber", EDGE, 1.3)
    body += path("M-42 1 l3 8 l3 -7 M-30 2 l2 6 l3 -6 M-36 15 l2 -6 l3 5", BONE, EDGE, 0.5)
    skull = "M10 -6 Q0 -20 -18 -16 Q-26 -8 -36 -10 Q-46 -16 -48 -6 Q-48 2 -40 2 L-14 4 Q0 16 10 8Z"
    body += path(skull, "amber", EDGE, 1.3) + disc(-42, -6, 1.5, EDGE)
    body += path("M-23 -7 L-8 -12 Q-10 -2 -23 -7Z", "#fff", EDGE, 0.8) + disc(-15, -8, 2, "#b02a10")
    body += path("M-25 -9 L-3 -17", line=MANE, thick=3)
    whiskers = "M-40 -3 Q-58 -8 -54 -22 Q-50 -32 -36 -30 M-36 0 Q-22 34 4 34"
    return body + path(whiskers, line=BONE, thick=1.4)


def leg():
    limb = "M0 0 L8 20 L-10 28"
    claws = "M-10 28 q-6 -7 -12 -4 M-10 28 q-8 0 -12 6 M-10 28 q-3 6 -1 11"
    return (
        path(limb, line=EDGE, thick=10)
        + path(limb, line="#e0a838", thick=7.5)
        + path(claws, line=BONE, thick=2.6)
    )


def dragon(line, size=1.0, look=None):
    """line: close points from the neck to the tail. look: the head's turn, if not along the line."""
    joints = []
    for i, ((x, y), (next_x, next_y)) in enumerate(zip(line, line[1:])):
        part = i / len(line)
        girth = size * min(0.8 + part * 1.5, 1, 1.95 - part * 1.75)
        turn = degrees(atan2(next_y - y, next_x - x))
        joints.append((x, y, girth, turn))
    joints.reverse()

    def along(piece, chosen=joints):
        return "".join(group(piece, x, y, girth, turn) for x, y, girth, turn in chosen)

    count = len(joints)
    tuft = path("M0 0 Q40 -70 110 -50 Q70 -20 130 0 Q70 20 110 50 Q40 70 0 0Z", MANE, EDGE, 3)
    body = along(tuft, joints[:1]) + along(leg(), (joints[count * 2 // 5], joints[count * 4 // 5]))
    body += along(path("M-7 -11 Q0 -22 9 -24 L7 -11Z", MANE, EDGE, 0.8), joints[::2])
    body += along(disc(0, 0, 14.5, EDGE)) + along(disc(0, 0, 13, "#e0a838"))
    body += along(disc(0, 8, 6.5, "#fbe6a8", ry=4.2))
    body += along(path("M0 -11 q5 3.5 0 7 q5 3.5 0 7", line="#96590f", thick=1))
    x, y, _, turn = joints[-1]
    return body + group(head(), x, y, size * 1.1, turn if look is None else look)
