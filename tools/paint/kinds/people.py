"""Souls and players: full pictures, heads and figures."""

from arms import own_arm
from figure import Person
from ornaments import box, clipped, corners, disc, group, inset, mountains
from registry import picture

# The land behind a soul tells its kingdom.
LANDS = {"wei": "#5d7fa6", "shu": "#5f8f6a", "wu": "#b0604a", "qun": "#8f7f9c"}


def person(b):
    return Person(b.option("look"), b.grade, b.dice)


def scene(b, x, y, w, h):
    """Parchment sky, the kingdom's hills and a sun, cut to a rectangle."""
    hills = "".join(
        mountains(b.dice, w, h, h * base, h * 0.09, LANDS[b.option("land", "qun")], opacity)
        for base, opacity in ((0.5, 0.25), (0.66, 0.4))
    )
    view = box(0, 0, w, h, 0, "sky") + disc(w * 0.78, h * 0.2, w * 0.13, "#cf4a30", opacity=0.75)
    return inset(view + hills + box(0, h * 0.45, w, h * 0.55, 0, "mist"), x, y, w, h)


@picture
def soul(b):
    """A soul's card: the person with their weapon, the rim in the grade's colour."""
    body = box(2, 2, b.w - 4, b.h - 6, 12, "gold") + box(
        6, 6, b.w - 12, b.h - 14, 9, f"grade{b.grade}"
    )
    x, y, w, h = 14, 14, b.w - 28, b.h - 30
    body = group(body, shadow=True) + scene(b, x, y, w, h)
    figure = group(person(b).standing(own_arm(b), b.option("arm")), w * 0.45, h * 0.27, w / 162)
    body += inset(figure, x, y, w, h)
    return body + box(x, y, w, h, 3, "none", "gold", 2) + corners(x + 6, y + 6, w - 12, h - 12, 0.5)


@picture
def soul_head(b):
    """A soul's medallion; the lower edge leaves room for the name."""
    r = min(b.w, b.h) / 2 - 1
    x, y = b.w / 2, b.h / 2
    body = (
        disc(x, y, r, "gold")
        + disc(x, y, r - 2, f"grade{b.grade}")
        + disc(x, y, r - 7, "parchment")
    )
    view = disc(x, y, r, LANDS[b.option("land", "qun")], opacity=0.28)
    view += group(person(b).bust(), x, y - 3, r / 56)
    body += clipped("round", f'<circle cx="{x}" cy="{y}" r="{r - 7}"/>', view)
    return body + disc(x, y, r - 7, "none", "#5e130c", 1, 0.5)


@picture
def portrait(b):
    """A player's head in a square frame, which glows when pressed, that is chosen."""
    chosen = b.face == "pressed"
    body = box(1, 1, b.w - 2, b.h - 2, 9, "amber" if chosen else "ink", "gold", 2)
    body += scene(b, 6, 6, b.w - 12, b.h - 12)
    bust = group(person(b).bust(), b.w / 2 - 6, b.h * 0.47, b.h / 98)
    body += inset(bust, 6, 6, b.w - 12, b.h - 12)
    return body + box(
        6, 6, b.w - 12, b.h - 12, 5, "none", "red" if chosen else "#5e130c", 3 if chosen else 1.5
    )


@picture
def figure(b):
    """A player's full figure on a patch of shade, without a ground; stands= across the width."""
    scale, x = b.h / 372, b.w * b.number("stands", 0.5)
    shade = disc(x, b.h - 12 * scale, 74 * scale, "shade", ry=11 * scale)
    body = person(b).standing(own_arm(b), b.option("arm"))
    facing = -1 if x > b.w / 2 else 1  # the weapon needs the wider side
    return shade + group(body, x, 70 * scale, facing * scale, scale_y=scale)


@picture
def half_figure(b):
    """A speaker from the hips up, without a ground."""
    scale = b.h / 212
    figure = group(person(b).standing(own_arm(b), b.option("arm")), b.w / 2, 66 * scale, scale)
    return f'<svg width="{b.w}" height="{b.h}">{figure}</svg>'


@picture
def medallion(b):
    """A player's head as a round picture."""
    return soul_head(b)
