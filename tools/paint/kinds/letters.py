"""What is written on: the guide book, letter paper, seals, and the board of a notice."""

from ornaments import (
    box,
    cloud,
    corners,
    disc,
    fitted,
    group,
    inset,
    meander_band,
    mountains,
    path,
    text,
)
from registry import picture

from .landscapes import floating_lantern
from .night import dark_hills, lit_tower, stars

VERMILION = "#b02a18"


def faint_land(b, x, y, w, h):
    """Hills in thin ink, as printed on good paper; black letters stay readable on them."""
    view = mountains(b.dice, w, h, h * 0.82, h * 0.07, "#4f6f72", 0.08)
    view += mountains(b.dice, w, h, h * 0.93, h * 0.05, "#4f6f72", 0.1)
    return inset(view, x, y, w, h)


@picture
def open_book(b):
    """A book in lacquer covers. Its narrow left page is for bookmarks, the right one for text."""
    spine, top, high = 226, 22, b.h - 52
    body = group(box(4, 6, b.w - 8, b.h - 16, 12, "lacquer"), shadow=True)
    body += box(9, 11, b.w - 18, b.h - 26, 9, "none", "gold", 2)
    for under in (3, 2, 1):
        out = under * 3
        body += box(26 - out, top + under * 1.5, b.w - 52 + 2 * out, high, 4, "#e6d2a4", "#a98a58")
    body += box(26, top, spine - 26, high, 4, "parchmentdeep")
    body += box(spine, top, b.w - 26 - spine, high, 4, "parchment")
    body += faint_land(b, spine, top, b.w - 26 - spine, high)
    for reach in range(2, 26, 2):  # the pages curve into the fold
        body += box(spine - reach, top, 2 * reach, high, 0, "#5b3a25", opacity=0.028)
    body += path(f"M{spine} {top} v{high}", line="#5b3a25", thick=1.5, opacity=0.7)
    for i in range(5):
        y = top + 40 + i * (high - 130) / 4
        body += path(f"M{spine} {y} v50", line="#fff6dd", thick=3)
        body += disc(spine, y, 2.6, "#3a2416") + disc(spine, y + 50, 2.6, "#3a2416")

    left, wide = spine + 30, b.w - spine - 80
    for y in (top + 87, top + high - 34):
        body += path(f"M{left} {y} h{wide}", line=VERMILION, thick=1.6, opacity=0.7)
    for x in (left, left + wide * 0.68):
        body += meander_band(x, top + high - 22, wide * 0.32, 9, "#a9783c", 0.6)
    for side in (-1, 1):
        body += cloud(left + wide / 2 + side * 150, top + 60, 66, "#fffaf0", 0.9, "#a9783c")
    return body


@picture
def bookmark(b):
    """A silk ribbon with a swallow tail; the open topic's is red and longer."""
    is_open = b.face == "pressed"
    end, low = b.w - (4 if is_open else 18), b.h - 8
    d = f"M3 3 H{end} l-16 {(low - 3) / 2} l16 {(low - 3) / 2} H3Z"
    body = group(path(d, "lacquer" if is_open else "ink", "gold", 2), shadow=True)
    body += path(f"M10 9 H{end - 14} M10 {low - 6} H{end - 14}", line="#d9a441", opacity=0.35)
    return body + disc(20, (low + 3) / 2, 5, "gold" if is_open else "#0c1214", "gold", 1.5)


@picture
def letter_paper(b):
    """A sheet in a red double border."""
    body = group(box(4, 6, b.w - 8, b.h - 14, 4, "parchment", "#a98a58"), shadow=True)
    body += faint_land(b, 12, 14, b.w - 24, b.h - 30)
    body += box(9, 11, b.w - 18, b.h - 24, 2, "none", VERMILION, 3)
    body += box(13.5, 15.5, b.w - 27, b.h - 33, 1, "none", VERMILION, 1)
    return body + corners(22, 24, b.w - 44, b.h - 50, 0.8)


@picture
def writing_field(b):
    """A lighter patch of a letter, to be typed on."""
    body = box(1, 1, b.w - 2, b.h - 2, 3, "#fffaec", "#b98b4c", 1.5)
    body += faint_land(b, 2, 2, b.w - 4, b.h - 4)
    return body + meander_band(10, b.h - 16, b.w - 18, 8, VERMILION, 0.3)


@picture
def hand_scroll(b):
    """Paper between two rollers, for an answer in black."""
    body = box(10, 6, b.w - 20, b.h - 14, 0, "jade") + box(10, 11, b.w - 20, b.h - 24, 0, "#f7ebcd")
    body += faint_land(b, 10, 11, b.w - 20, b.h - 24)
    for x in (3, b.w - 17):
        body += box(x + 3, 0, 8, b.h - 3, 3, "gold", "#6d4212")
        body += box(x, 5, 14, b.h - 13, 3, "lacquer", "#3a0d07")
    return group(body, shadow=True)


@picture
def red_seal(b):
    """A seal's print with pale signs; on a square one they stand one above the other."""
    body = box(-b.w / 2 + 4, -b.h / 2 + 5, b.w - 8, b.h - 10, 5, VERMILION)
    body += box(-b.w / 2 + 8, -b.h / 2 + 9, b.w - 16, b.h - 18, 3, "none", "#f7ebcd", 1.4)
    if b.w > b.h:
        body += fitted(b.caption, 0, 0, b.w - 24, b.h * 0.5, fill="#f7ebcd")
    else:
        step = (b.h - 22) / len(b.caption)
        for i, sign in enumerate(b.caption):
            body += text(sign, 0, (i + 0.5) * step - (b.h - 22) / 2, step, "#f7ebcd")
    return group(body, b.w / 2, b.h / 2, turn=-3)


@picture
def envelope_row(b):
    """A letter in a list: an envelope on the left, a seal on the right."""
    y = b.h / 2 - 1
    body = group(box(2, 2, b.w - 4, b.h - 6, 5, "parchment", "#b98b4c", 1.5), shadow=True)
    cover = box(-23, -15, 46, 30, 2, "#fffaec", "#8a5a1c", 1.5)
    cover += path("M-23 -15 L0 3 L23 -15", line="#8a5a1c", thick=1.5) + disc(0, 3, 5, VERMILION)
    body += group(cover, 56, y, turn=-6)
    for x in (b.w * 0.35, b.w * 0.65):
        body += path(f"M{x} 12 V{b.h - 14}", line="#b98b4c", opacity=0.6)
    body += meander_band(b.w * 0.68, y - 4, b.w * 0.2, 8, "#b98b4c", 0.5)
    return body + disc(b.w - 48, y, 16, VERMILION) + text("信", b.w - 48, y, 20, "#f7ebcd")


@picture
def notice_board(b):
    """A notice's ground: a red band for its title. The list cuts off what lies below it."""
    top, high = 7, b.h - 18
    w, shore = b.w - 2, high - 30
    view = box(0, 0, w, high, 0, "#0b1218") + box(0, 0, w, shore, 0, "midnight")
    view += stars(b, w, shore * 0.6, 40) + dark_hills(b, w, shore, 70)
    view += group(lit_tower(w - 60, shore, 0.34), opacity=0.45)
    view += "".join(
        floating_lantern(x, shore + y, 0.55) for x, y in ((60, 14), (130, 9), (230, 16))
    )
    body = inset(view, 1, top, w, high) + box(1, top, w, 33, 2, "lacquer")
    for x in (16, b.w * 0.68):
        body += meander_band(x, top + 12, b.w * 0.32 - 16, 9, opacity=0.45)
    return body + box(1, top, w, high, 2, "none", "gold", 1.6)
