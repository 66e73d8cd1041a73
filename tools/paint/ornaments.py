"""Small pieces that many kinds share. Each answers with SVG elements."""

import re
from math import cos, pi, sin
from xml.sax.saxutils import escape

from brush import GRADIENTS

FONT = "AR PL UKai CN"


def paint(colour):
    """A colour or the name of a gradient, as an attribute's value."""
    return colour if colour.startswith(("#", "none", "url")) else f"url(#{colour})"


def stroke(line, thick, more=""):
    return f' stroke="{paint(line)}" stroke-width="{thick}"{more}' if line != "none" else ""


def fade(opacity):
    return f' opacity="{opacity:.3g}"' if opacity < 1 else ""


def group(body, x=0, y=0, scale=1.0, turn=0.0, opacity=1.0, shadow=False, scale_y=None):
    filtered = ' filter="url(#shadow)"' if shadow else ""
    sy = scale if scale_y is None else scale_y
    return (
        f'<g transform="translate({x:.2f},{y:.2f}) rotate({turn:.2f})'
        f' scale({scale:.3f},{sy:.3f})"{fade(opacity)}{filtered}>{body}</g>'
    )


def inset(view, x, y, w, h):
    """A view with its own origin at x, y, cut off at its edges."""
    return f'<svg x="{x}" y="{y}" width="{w}" height="{h}">{view}</svg>'


def clipped(name, shape, body):
    """The body cut to any shape; the name may stand only once in a picture."""
    return f'<clipPath id="{name}">{shape}</clipPath><g clip-path="url(#{name})">{body}</g>'


def box(x, y, w, h, r=0.0, fill="parchment", line="none", thick=1.0, opacity=1.0):
    return (
        f'<rect x="{x:.2f}" y="{y:.2f}" width="{max(w, 0):.2f}" height="{max(h, 0):.2f}"'
        f' rx="{r:.2f}" fill="{paint(fill)}"{stroke(line, thick)}{fade(opacity)}/>'
    )


def disc(x, y, r, fill="gold", line="none", thick=1.0, opacity=1.0, ry=None):
    return (
        f'<ellipse cx="{x:.2f}" cy="{y:.2f}" rx="{r:.2f}" ry="{r if ry is None else ry:.2f}"'
        f' fill="{paint(fill)}"{stroke(line, thick)}{fade(opacity)}/>'
    )


# One upright or level stroke: it has no breadth over which a gradient could run, and a renderer
# leaves it out.
STRAIGHT = re.compile(r"\s*M\s*\S+ \S+ ?[HhVv]\S+\s*")


def path(d, fill="none", line="none", thick=1.0, opacity=1.0, more=""):
    if line in GRADIENTS and STRAIGHT.fullmatch(d):
        stops = GRADIENTS[line]
        line = stops[len(stops) // 2][1]
    edge = stroke(line, thick, ' stroke-linecap="round" stroke-linejoin="round"')
    return f'<path d="{d}" fill="{paint(fill)}"{edge}{fade(opacity)}{more}/>'


def text(
    words, x, y, size, fill="#f3d48a", anchor="middle", outline="none", thick=2.5, opacity=1.0
):
    """Words whose middle line is y."""
    edge = stroke(outline, thick, ' stroke-linejoin="round" paint-order="stroke"')
    return (
        f'<text x="{x:.2f}" y="{y + size * 0.35:.2f}" font-family="{FONT}"'
        f' font-size="{size:.2f}" text-anchor="{anchor}" fill="{paint(fill)}"{edge}{fade(opacity)}'
        f' xml:space="preserve">{escape(words)}</text>'
    )


def letter_width(words):
    """Width of words in letter heights: Chinese signs are square, Latin ones half as wide."""
    return sum(1.0 if ord(c) > 255 else 0.5 for c in words)


def fitted(words, x, y, room, size, **look):
    """Words as large as asked, or as the room allows."""
    return text(words, x, y, min(size, room / max(letter_width(words), 1)), **look)


def spaced(words):
    """Two signs stand a little apart, as on a seal or a button."""
    return " ".join(words) if len(words) == 2 and ord(words[0]) > 255 else words


def plate(x, y, w, h, r=9.0, fill="lacquer", rim="gold", thick=3.0, gloss=True):
    """What can be touched: a rim, a filled face and a line of light on top."""
    body = box(x, y, w, h, r, rim)
    body += box(x + thick, y + thick, w - 2 * thick, h - 2 * thick, max(r - thick * 0.8, 1), fill)
    if gloss:
        inset = max(r, 4)
        body += path(
            f"M{x + inset:.1f} {y + thick + 3:.1f} h{w - 2 * inset:.1f}",
            line="#fff",
            thick=min(2.6, h / 14),
            opacity=0.35,
        )
    return body


def meander(x, y, scale_x, scale_y):
    """A corner ornament, open towards the lower right."""
    d = "M0 34 L0 0 L34 0 M6 28 L6 6 L28 6 L28 16 L16 16 L16 28 Z"
    # The light end of the gold would be lost on parchment without a darker edge.
    body = path(d, line="#8a5a1c", thick=4.4, opacity=0.75) + path(d, line="gold", thick=2.6)
    return group(body, x, y, scale_x, scale_y=scale_y)


def corners(x, y, w, h, scale=0.8):
    return (
        meander(x, y, scale, scale)
        + meander(x + w, y, -scale, scale)
        + meander(x, y + h, scale, -scale)
        + meander(x + w, y + h, -scale, -scale)
    )


def meander_band(x, y, w, size=8.0, line="gold", opacity=0.6):
    """A row of small hooks that closes a panel's edge."""
    count = max(int(w // (size * 1.5)), 1)
    step = w / count
    hook = f"h{step * 0.75:.2f} v{size * 0.7:.2f} h{-step * 0.4:.2f} v{-size * 0.35:.2f}"
    d = "".join(f"M{x + i * step:.2f} {y + size:.2f} v{-size:.2f} {hook}" for i in range(count))
    return path(d, line=line, thick=1.4, opacity=opacity)


def panel(x, y, w, h, corner=0.8, fill="parchment", view=""):
    """Parchment in a lacquer frame with a gold line and meander corners, perhaps with a view on it."""
    body = box(x, y, w, h, 10, "lacquer") + box(x + 4, y + 4, w - 8, h - 8, 8, "none", "gold", 2)
    body += box(x + 13, y + 13, w - 26, h - 26, 4, fill)
    if view:
        body += inset(view, x + 13, y + 13, w - 26, h - 26)
    if corner:
        body += corners(x + 19, y + 19, w - 38, h - 38, corner)
    return body


def ribbon(x, y, w, h, fill="ink"):
    """An ink ribbon with notched ends, its middle at x, y."""
    notch = h * 0.27
    d = (
        f"M{x - w / 2:.1f} {y - h / 2:.1f} h{w:.1f} l{-notch:.1f} {h / 2:.1f} l{notch:.1f}"
        f" {h / 2:.1f} h{-w:.1f} l{notch:.1f} {-h / 2:.1f} z"
    )
    return path(d, fill, "gold", 2.5)


def seal(x, y, r, fill="lacquer", rim="gold"):
    """A round button."""
    body = disc(x, y, r, rim) + disc(x, y, r * 0.87, fill)
    shine = f"M{x - r * 0.58:.1f} {y - r * 0.42:.1f} A{r * 0.72:.1f} {r * 0.72:.1f} 0 0 1"
    return body + path(
        f"{shine} {x + r * 0.58:.1f} {y - r * 0.42:.1f}", line="#fff", thick=r * 0.09, opacity=0.35
    )


def cloud(x, y, size, fill="#fff6dd", opacity=0.8, line="none"):
    """A lucky cloud: three curls and a tail."""
    d = (
        "M-30 8 Q-42 6 -40 -4 Q-36 -14 -24 -10 Q-20 -24 -4 -22 Q10 -22 12 -10 Q24 -16 32 -6"
        " Q38 6 26 8 Z"
    )
    curls = "M-28 2 q-6 -8 4 -8 M-8 2 q-12 -14 4 -14 q8 2 3 8 M18 2 q-8 -8 4 -9"
    body = path(d, fill, line, 1.5) + path(curls, line="#8a5a1c", thick=1.4, opacity=0.5)
    return group(body, x, y, size / 80, opacity=opacity)


def star(x, y, r, fill="amber", line="#7a4a10", thick=1.5, points=5, inner=0.45):
    d = "M" + " L".join(
        f"{x + cos(pi * i / points - pi / 2) * (r if i % 2 == 0 else r * inner):.2f}"
        f" {y + sin(pi * i / points - pi / 2) * (r if i % 2 == 0 else r * inner):.2f}"
        for i in range(points * 2)
    )
    return path(d + "Z", fill, line, thick)


def ridge(dice, width, base, rough, step=14):
    """A mountain line over the whole width: points of (x, y) around a base height."""
    waves = [(dice.uniform(0.002, 0.012) * k, dice.uniform(0, 6.28), rough / k) for k in (1, 2, 4)]
    return [
        (x, base - sum(a * sin(x * f + p) for f, p, a in waves) - dice.uniform(0, rough * 0.22))
        for x in range(0, int(width) + step, step)
    ]


def mountains(dice, width, height, base, rough, fill, opacity):
    points = " L".join(f"{x} {y:.0f}" for x, y in ridge(dice, width, base, rough))
    return path(f"M0 {height} L{points} L{width + 20} {height} Z", fill, opacity=opacity)


def ink_wash(dice, w, h):
    """Hills, pines and clouds in thin ink along a sheet's foot; dark letters stay readable on it."""
    high = min(h * 0.3, 120)
    body = mountains(dice, w, h, h - high * 0.72, high * 0.26, "#4f6f72", 0.1)
    body += mountains(dice, w, h, h - high * 0.3, high * 0.16, "#4f6f72", 0.13)
    trees = "".join(pine(x, h, size) for x, size in ((58, 0.9), (80, 0.6), (w - 62, 0.8)))
    body += group(trees, opacity=0.25)
    for x, y, size in ((84, 40, 64), (w - 100, 52, 52)):
        body += cloud(x, y, size, "#fffaf0", 0.45, "#c9a86a")
    return body


def pine(x, y, scale=1.0, fill="#3e5f4c"):
    body = box(-2, -12, 4, 12, 0, "#5b3a25")
    for i in range(4):
        w, top = 16 - 3 * i, -10 - 11 * i
        body += path(f"M{-w} {top} Q0 {top - 16} {w} {top} Q0 {top - 5} {-w} {top}Z", fill)
    return group(body, x, y, scale)


def blossom_tree(dice, x, y, scale=1.0, fill="#e3a3a0"):
    body = path(
        "M-3 0 Q-1 -22 -12 -34 M0 -14 Q4 -28 14 -36 M-2 0 Q0 -20 1 -40", line="#5b3a25", thick=4
    )
    for _ in range(34):
        turn, far = dice.uniform(0, 6.28), dice.uniform(0, 1) ** 0.6
        tone = dice.choice((fill, fill, "#f3c9c2", "#c98583"))
        body += disc(
            far * 27 * cos(turn),
            -44 + far * 17 * sin(turn),
            dice.uniform(3.5, 8),
            tone,
            opacity=0.8,
        )
    return group(body, x, y, scale)


def bird(x, y, scale=1.0, colour="#1f2a2e"):
    return group(path("M-9 2 Q-5 -4 0 1 Q5 -4 9 2", line=colour, thick=2), x, y, scale)
