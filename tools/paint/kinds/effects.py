"""What moves: the frames of effect sheets. t runs from 0 to 1 over the sheet's frames."""

from math import cos, pi, sin

from kinds.interface import round_button
from ornaments import box, cloud, disc, group, path, ribbon, star, text
from registry import motion, picture


def wave(t):
    """0 at both ends of the loop and 1 in its middle."""
    return (1 - cos(2 * pi * t)) / 2


def rays(x, y, r, count, turn, fill="amber", opacity=0.6):
    """Beams that widen and end in a point, so that nothing looks cut off."""
    one = path(f"M0 {-r * 0.15} L{-r * 0.1} {-r * 0.68} L0 {-r} L{r * 0.1} {-r * 0.68}Z", fill)
    return group(
        "".join(group(one, turn=turn + i * 360 / count) for i in range(count)),
        x,
        y,
        opacity=opacity,
    )


def sparks(x, y, r, count, turn, size=8):
    return "".join(
        star(x + cos(a) * r, y + sin(a) * r, size, "#fff6d0", "none", 0, 4, 0.28)
        for a in (turn * pi / 180 + i * 2 * pi / count for i in range(count))
    )


@motion
def blinking_button(b, t):
    """A round button that calls: its light swells and sparks run round it."""
    r = min(b.w, b.h - 18) / 2
    return (
        disc(b.w / 2, r, r + 1, "glow", opacity=0.35 + 0.65 * wave(t))
        + round_button(b)
        + disc(b.w / 2, r, r * 0.8, "glow", opacity=0.5 * wave(t))
        + sparks(b.w / 2, r, r * 0.86, 3, t * 120, 7 + 3 * wave(t))
    )


@motion
def crane(b, t):
    """A crane in flight, beating its wings."""
    lift = cos(2 * pi * t) * 15
    wing = f"M4 -2 Q-6 {-lift - 4:.1f} -22 {-lift * 1.25:.1f} Q-10 {-lift * 0.35 + 3:.1f} -8 3Z"
    far = f"M6 -2 Q6 {-lift * 0.8 - 3:.1f} -4 {-lift * 1.2:.1f} Q-2 {-lift * 0.3:.1f} 0 2Z"
    tips = f"M-22 {-lift * 1.25:.1f} L-12 {-lift * 0.7:.1f}"
    body = path(far, "#d8dcd8", "#1f2a2e", 0.8) + path(
        "M-24 4 Q-8 -5 10 -2 Q22 -3 30 -7 Q22 2 8 4 Q-8 8 -24 4Z", "#fbfaf3", "#1f2a2e", 0.9
    )
    body += (
        path("M30 -7 L39 -6 L30 -4.6Z", "#c98a20")
        + disc(29, -7, 1.7, "#cf4a30")
        + path("M-20 4 L-38 8", line="#1f2a2e", thick=1.4)
    )
    return group(
        body + path(wing, "#fbfaf3", "#1f2a2e", 0.9) + path(tips, line="#1f2a2e", thick=3),
        b.w / 2,
        b.h / 2,
        min(b.w / 82, b.h / 46),
    )


@motion
def level_up(b, t):
    """Rays burst, the words swing in and stars rise."""
    x, y, r = b.w / 2, b.h / 2, min(b.w, b.h) / 2
    grow = min(1.0, 0.45 + t * 1.6) + (0.12 if 0.3 < t < 0.45 else 0)
    fade = 1 - max(0.0, t - 0.75) * 2.4
    body = disc(x, y, r, "glow", opacity=0.9 * fade) + rays(
        x, y, r * 0.98, 12, t * 60, opacity=0.55 * fade
    )
    body += rays(x, y, r * 0.75, 12, 15 - t * 60, "#fff6d0", 0.4 * fade)
    for i in range(7):
        rise = (t + i / 7) % 1
        body += star(
            x + (i - 3) * r * 0.34,
            y + r * (0.7 - rise * 1.4),
            5 + 7 * (1 - rise),
            "#fff6d0",
            "#d9a441",
            1,
            5,
        )
    word = ribbon(0, 0, 250, 78, "lacquer")
    word += "".join(cloud(side * 116, 38, 80, "#fff6dd", 1, "#8a5a1c") for side in (1, -1))
    return body + group(
        word + text(b.caption, 0, 0, 62, "amber", outline="#2a0f08", thick=6), x, y, grow * r / 140
    )


@motion
def burst(b, t):
    """Light that breaks out and flies apart; colour=glow, glowred, glowblue ..."""
    x, y, r = b.w / 2, b.h / 2, min(b.w, b.h) / 2
    glow, fade = b.option("colour", "glow"), 1 - t
    return (
        disc(x, y, r * (0.3 + 0.7 * t), glow, opacity=fade)
        + rays(x, y, r * (0.35 + 0.65 * t), 9, t * 40, "#fff6d0", 0.8 * fade)
        + sparks(x, y, r * (0.15 + 0.75 * t), 8, t * 70, r * 0.13 * (1.1 - t * 0.6))
    )


@motion
def smoke_puff(b, t):
    """Dust that swells and thins out."""
    body = ""
    for i in range(7):
        a = i * 2 * pi / 7 + 0.4
        far = min(b.w, b.h) * (0.1 + 0.24 * t)
        body += disc(
            b.w / 2 + cos(a) * far,
            b.h * 0.56 + sin(a) * far * 0.7 - t * b.h * 0.12,
            min(b.w, b.h) * (0.16 + 0.1 * t),
            "#e8ddc4",
            "#b3a68a",
            1,
            opacity=0.85 * (1 - t * 0.8),
        )
    return body


@motion
def ring(b, t):
    """A turning circle of signs on the ground; colour=amber, blue, red ..."""
    colour, r = b.option("colour", "amber"), b.w / 2 - 3
    body = disc(0, 0, r, "none", colour, 4) + disc(0, 0, r * 0.78, "none", colour, 1.6)
    for i, sign in enumerate("乾坎艮震巽离坤兑"):
        body += group(text(sign, 0, -r * 0.89, r * 0.19, colour), turn=i * 45 + t * 45)
    triangle = path(f"M0 {-r * 0.74} L{r * 0.64} {r * 0.37} H{-r * 0.64}Z", "none", colour, 1.4)
    body += group(triangle, turn=-t * 120) + group(triangle, turn=180 - t * 120)
    light = disc(b.w / 2, b.h / 2, r, "glow", opacity=0.25 + 0.2 * wave(t), ry=b.h / 2 - 2)
    return light + group(body, b.w / 2, b.h / 2, 1, scale_y=(b.h - 8) / (2 * r + 8))


@motion
def lightning(b, t):
    """A flash that tears the picture from top to bottom."""
    x = b.w * 0.5
    points = [(x, 0)]
    while points[-1][1] < b.h:
        points.append(
            (
                x + b.dice.uniform(-0.36, 0.36) * b.w,
                points[-1][1] + b.h * b.dice.uniform(0.05, 0.11),
            )
        )
    line = "M" + " L".join(f"{px:.0f} {py:.0f}" for px, py in points)
    side = points[len(points) // 2]
    away = b.w * (0.34 if side[0] < x else -0.34)
    branch = f"M{side[0]:.0f} {side[1]:.0f} l{away:.0f} 30 l{away * 0.3:.0f} 70"
    strong = 1 - 0.18 * t
    return (
        path(line, line="#79c0e8", thick=17, opacity=0.35 * strong)
        + path(line, line="#c8ecff", thick=7, opacity=0.8 * strong)
        + path(line + branch, line="#ffffff", thick=3, opacity=strong)
    )


@motion
def halo(b, t):
    """A light that runs round a frame, for icons and buildings that want attention."""
    x, y, r = b.w / 2, b.h / 2, min(b.w, b.h) / 2 - 4
    body = disc(x, y, r, "none", "amber", 3, 0.35 + 0.4 * wave(t))
    for i in range(10):
        a = 2 * pi * t - i * 0.17
        body += disc(x + cos(a) * r, y + sin(a) * r, 5.5 - i * 0.5, "#fff6d0", opacity=1 - i * 0.1)
        body += disc(x - cos(a) * r, y - sin(a) * r, 5.5 - i * 0.5, "#fff6d0", opacity=1 - i * 0.1)
    return body


@motion
def sweep(b, t):
    """A light that runs over a wide field from left to right."""
    x = b.w * (t * 1.3 - 0.1)
    glow = disc(x, b.h / 2, b.w * 0.16, "glow", opacity=0.9, ry=b.h * 0.5)
    return (
        box(2, 2, b.w - 4, b.h - 4, 10, "none", "amber", 3, 0.9 - t * 0.7)
        + glow
        + sparks(x, b.h / 2, b.h * 0.3, 5, t * 200, 10)
    )
