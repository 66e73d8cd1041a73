"""The screens of victory and defeat, and the box that dialogues are spoken in."""

from ornaments import box, cloud, meander_band, path
from registry import picture


@picture
def talk_box(b):
    """A band of thin ink, through which the speaker shows; a gold mark asks for the next tap."""
    body = box(0, 4, b.w, b.h - 4, 0, "ink", opacity=0.9)
    body += box(0, 0, b.w, 6, 0, "lacquer") + box(0, 0, b.w, 2, 0, "#e9c070")
    body += box(0, 6, b.w, 1.5, 0, "#d9a441") + meander_band(4, b.h - 16, b.w - 8, 8, opacity=0.25)
    for x, y, size in ((0.62, 0.74, 70), (0.7, 0.66, 100), (0.3, 0.72, 80)):
        body += cloud(b.w * x, b.h * y, size, "#8fa3a0", 0.07)
    return body + path(f"M{b.w / 2 - 10} {b.h - 34} h20 l-10 12Z", "gold", "#5e130c", 1)
