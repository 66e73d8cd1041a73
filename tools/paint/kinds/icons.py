"""Pictures of things: alone, on a seal or on a card."""

from ornaments import box, disc, group, text
from registry import picture
from things import thing


@picture
def icon(b):
    """A thing without a ground; of= names it."""
    return group(
        group(thing(b.option("of")), b.w / 2, b.h / 2, min(b.w, b.h) / 98), shadow=b.w > 40
    )


@picture
def day_prize(b):
    """A prize on a card with its day above; grey while the day is still to come."""
    coming = b.face == "disabled"
    body = box(2, 2, b.w - 4, b.h - 6, 9, "ashes" if coming else "gold")
    body += box(6, 6, b.w - 12, b.h - 14, 7, "ashes" if coming else "parchment")
    body += box(6, 6, b.w - 12, 34, 7, "disabled" if coming else "lacquer")
    body += "" if coming else disc(b.w / 2, b.h * 0.58, b.w * 0.4, "glow", opacity=0.7)
    body += group(
        thing(b.option("of")), b.w / 2, b.h * 0.59, b.w / 160, opacity=0.6 if coming else 1
    )
    return group(body, shadow=True) + text(
        b.caption, b.w / 2, 23, 22, "#d8d4c8" if coming else "#f3d48a"
    )
