"""Pictures of things: alone, on a seal or on a card."""

from ornaments import disc, group, text
from registry import picture
from things import thing


@picture
def icon(b):
    """A thing without a ground; of= names it."""
    return group(group(thing(b.option("of")), b.w / 2, b.h / 2, min(b.w, b.h) / 98), shadow=b.w > 40)


@picture
def prize(b):
    """A thing on a soft light with its name beneath."""
    room = b.h - (24 if b.caption else 0)
    body = disc(b.w / 2, room / 2, min(b.w, room) / 2, "glow", opacity=0.8)
    body += group(thing(b.option("of")), b.w / 2, room / 2, min(b.w, room) / 112)
    return group(body, shadow=True) + text(b.caption, b.w / 2, b.h - 13, 18, outline="#1f140c", thick=3)
