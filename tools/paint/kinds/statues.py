"""Stone guardians: the statues of the defence ground and the pieces they are made of."""

from ornaments import box, clipped, disc, group, path
from registry import picture
from stonework import guardian


@picture
def statue(b):
    """A guardian by kind and tier, as the family's name gives them."""
    kind, tier = b.picks[-2], int(b.picks[-1])
    scale = min(b.w / 88, b.h / 140)
    glow = (
        disc(b.w / 2, b.h * 0.5, b.w * 0.5, "glow", opacity=0.5, ry=b.h * 0.48) if tier == 5 else ""
    )
    return (
        glow
        + disc(b.w / 2, b.h - 5 * scale, b.w * 0.48, "shade", ry=6 * scale)
        + group(guardian(kind, tier), b.w / 2, b.h - 5 * scale, scale)
    )


# The part of the statue that each of the five pieces shows: middle and size in the statue's space.
SHARDS = ((0, -98, 52), (-26, -64, 52), (26, -64, 52), (0, -44, 56), (0, -16, 60))
EDGE = "M12 4 L40 2 L58 10 L61 36 L50 60 L22 62 L3 48 L5 20Z"


@picture
def statue_piece(b):
    """A broken piece of a guardian; the number says which part."""
    kind, n = b.picks[-2], int(b.picks[-1])
    x, y, size = SHARDS[(n - 1) % 5]
    s = 64 / size
    part = group(guardian(kind, 1), 32 - x * s, 32 - y * s, s)
    body = path(EDGE, "rock", "#3f382c", 2.4) + clipped("shard", f'<path d="{EDGE}"/>', part)
    body += path(EDGE, "none", "#3f382c", 2.2) + path(
        "M14 6 L40 4 L57 11", line="#fff", thick=1.6, opacity=0.6
    )
    return group(
        group(body, shadow=True),
        b.w / 2 - 32 * b.w / 70,
        b.h / 2 - 33 * b.h / 70,
        b.w / 70,
        scale_y=b.h / 70,
    )


@picture
def empty_piece(b):
    """The outline of a piece that is still missing."""
    body = box(2, 2, b.w - 4, b.h - 4, 7, "parchmentdeep", "#8a6a3a", 1.4)
    return body + group(
        path(EDGE, "#8a6a3a", "#5b3a25", 1.5, 0.35, ' stroke-dasharray="4 4"'),
        b.w * 0.17,
        b.h * 0.16,
        b.w / 98,
        scale_y=b.h / 98,
    )


@picture
def thicket(b):
    """A tuft of weeds on a cell of the ground."""
    body = ""
    for i in range(-5, 6):
        foot, tip = b.h * 0.85, b.h * b.dice.uniform(0.5, 0.95)
        body += path(
            f"M{b.w / 2 + i * 6} {foot} Q{b.w / 2 + i * 7} {foot - tip * 0.6}"
            f" {b.w / 2 + i * 10} {foot - tip * 0.85}",
            line=b.dice.choice(("#6f8f3e", "#557a34")),
            thick=4,
        )
    return body
