"""Pictures of single things."""

from ornaments import group
from registry import picture
from things import thing


@picture
def icon(b):
    """A thing without a ground; of= names it."""
    return group(
        group(thing(b.option("of")), b.w / 2, b.h / 2, min(b.w, b.h) / 98), shadow=b.w > 40
    )
