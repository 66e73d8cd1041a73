"""The rows and headings of the lists of other players."""

from ornaments import box, cloud, disc, group, meander_band, path, ribbon, text
from registry import picture
from things import thing

from .interface import button


@picture
def list_heading(b):
    """A motto on a lacquer ribbon between two things (of=), and a note= under it."""
    x, y = b.w / 2, 25
    body = group(ribbon(x, y, 270, 44, "lacquer"), shadow=True) + text(b.caption, x, y, 30)
    for side in (1, -1):
        body += group(thing(b.option("of")), x + side * 172, y + 4, 0.6, shadow=True)
        body += group(meander_band(212, -4, 170, 8, "#8a5a1c"), x, y + 4, side, scale_y=1)
    return body + text(b.option("note"), x, b.h - 11, 18, "#5a2a12")


@picture
def bold_digits(b):
    """The figures 0 to 9 in equal cells, in thick bright gold."""
    body, size = "", min(b.h * 1.1, b.w * 0.17)
    widen = 1.25 if b.w / 10 >= b.h else 1  # in square cells a 12 would read as 1 and 2
    for n in range(10):
        for outline, thick in (("#3a120a", size / 7.7), ("#ffd977", size / 17.6)):
            figure = text(str(n), 0, 0, size, "#ffd977", outline=outline, thick=thick)
            body += group(figure, b.w * (n + 0.5) / 10, b.h / 2, widen, scale_y=1)
    return body


@picture
def raised_button(b):
    """A button with eight free points below it."""
    b.h -= 8
    body = button(b)
    b.h += 8
    return body


@picture
def holder_row(b):
    """Ink under a white name and a yellow level, parchment under black and red figures."""
    edge = b.w * 0.31
    body = box(1, 1, b.w - 2, b.h - 2, 7, "gold") + box(3, 3, b.w - 6, b.h - 6, 5, "#fbf3dc")
    field = f"M8 3 H{edge} l14 {b.h / 2 - 3} l-14 {b.h / 2 - 3} H8 q-5 0 -5 -5 V8 q0 -5 5 -5Z"
    body += path(field, "ink", "gold", 1.2) + disc(42, b.h / 2, 25, "lacquer", "gold", 2)
    body += group(thing("helmet"), 42, b.h / 2 + 2, 0.42)
    return body + cloud(b.w - 54, b.h / 2 + 5, 58, "#d9a441", 0.3)
