"""Houses, roofs and walls in the style of the period. A house stands with its foot at 0, 0."""

from ornaments import box, disc, group, path, text


def roof(w, over, h, fill, carries=False):
    """A roof over walls w wide: curved, turned up at the eaves, with tile lines. It ends in a gold
    ridge or carries the next storey."""
    half, top, tip = w / 2 + over, w * (0.37 if carries else 0.25), -8
    slope = f"{w * 0.4} {-h * 0.3}"
    d = (
        f"M{-half} {tip} Q-{slope} {-top} {-h} H{top} Q{slope} {half} {tip}"
        f" Q{w / 2 + over * 0.4} 2 {w * 0.4} 2 H{-w * 0.4} Q{-w / 2 - over * 0.4} 2 {-half} {tip}Z"
    )
    tiles = "".join(
        f"M{top * k:.1f} {-h + 3:.1f} Q{w * 0.36 * k:.1f} {-h * 0.3:.1f} {w * 0.5 * k:.1f} 0"
        for k in (-1, -0.8, -0.6, -0.4, -0.2, 0, 0.2, 0.4, 0.6, 0.8, 1)
    )
    body = box(-w / 2, 0, w, 6, 0, "#1f140c", opacity=0.35)  # its shade on the walls
    body += path(d, fill, "#1f2a2e", 1) + path(tiles, line="#101a1d", thick=1, opacity=0.28)
    if carries:
        return body
    knobs = "".join(disc(side * (top + 3), -h - 4, 4.5, "gold") for side in (-1, 1))
    return body + box(-top - 3, -h - 5, 2 * top + 6, 6, 3, "gold") + knobs


def storey(w, h, y, columns, door, wall="#e4cfa0"):
    """Walls with lacquer columns, lattice windows and perhaps a door; y is their foot."""
    body = box(-w / 2, y - h, w, h, 0, wall)
    step = w / columns
    for i in range(columns):
        x = -w / 2 + step * i + 7
        if door and i == columns // 2:
            body += box(x - 1, y - h * 0.82, step - 12, h * 0.82, 0, "#3a1e12")
            continue
        body += box(x, y - h * 0.75, step - 14, h * 0.45, 0, "#b98b4c", "#5b3a25")
        body += path(
            f"M{x + step / 2 - 7} {y - h * 0.75} v{h * 0.45} M{x} {y - h * 0.52} h{step - 14}",
            line="#5b3a25",
            thick=1,
        )
    return body + "".join(
        box(-w / 2 + step * i - 2.5, y - h, 5, h, 0, "lacquer") for i in range(columns + 1)
    )


def house(w, storeys, fill="roof", columns=4, wall="#e4cfa0", storey_height=0.34):
    """A house w wide at its walls; more storeys mean a higher rank. Answers drawing and height."""
    plinth = disc(0, 4, w * 0.78, "shade", ry=10) + path(
        f"M{-w * 0.69} 4 L{-w * 0.64} -9 H{w * 0.64} L{w * 0.69} 4Z", "rock", "#5d574b"
    )
    body, foot, width = plinth, -9.0, w
    for level in range(storeys):
        h = w * storey_height * (1 if level == 0 else 0.7)
        bays = columns if level == 0 else max(min(columns, int(width // 18)), 2)
        body += storey(width, h, foot, bays, level == 0, wall)
        foot -= h
        last = level == storeys - 1
        roof_height = max(width * (0.32 if last else 0.2), 18)
        body += group(roof(width, 8 + width * 0.19, roof_height, fill, not last), 0, foot)
        foot -= roof_height
        width *= 0.74
    return body, -foot + 6


def tent(cloth="parchmentdeep", stripes="lacquer"):
    """An army tent 150 wide, with striped walls and a pointed roof."""
    body = path("M-74 2 L-58 -44 H58 L74 2Z", cloth, "#6d4f24", 1.4)
    body += "".join(
        path(f"M{k * 0.8 - 7} -44 L{k - 9} 2 h18 L{k * 0.8 + 7} -44Z", stripes, opacity=0.85)
        for k in (-56, -28, 28, 56)
    )
    body += path("M-15 2 Q-10 -30 0 -40 Q10 -30 15 2Z", "#2a1710", "gold", 1.6)
    top = "M-68 -40 Q-16 -58 0 -96 Q16 -58 68 -40 Q34 -47 0 -40 Q-34 -47 -68 -40Z"
    body += path(top, stripes, "#1f2a2e", 1.2) + path(top, line="gold", thick=1.6, opacity=0.8)
    return disc(0, 4, 86, "shade", ry=12) + body + disc(0, -97, 5, "gold")


def flag(x, y, colour="red", sign="", height=60):
    """A pole with a long banner."""
    banner = path(f"M1 {-height} h20 v{height * 0.62} l-10 -6 l-10 6Z", colour, "gold", 1)
    letter = text(sign, 11, -height + 15, 14, "#fff0c8") if sign else ""
    return group(
        box(-1.5, -height - 5, 3, height + 5, 1, "wood")
        + banner
        + letter
        + disc(0, -height - 6, 2.8, "gold"),
        x,
        y,
    )


def lantern(x, y, size=1.0):
    return group(
        path("M0 -14 V-8", line="#5b3a25", thick=1.4)
        + disc(0, 0, 7, "red", "#7c2416", 0.8, ry=8)
        + box(-4, -9, 8, 2.6, 1, "gold")
        + box(-4, 6.4, 8, 2.6, 1, "gold")
        + path("M0 9 v6", line="amber", thick=1.8),
        x,
        y,
        size,
    )


def battlement(x, y, w, h, fill="rock", tooth=14):
    """A wall with teeth, its upper left corner at x, y."""
    body = box(x, y, w, h, 0, fill, "#4f483c", 1)
    count = max(int(w // (tooth * 1.6)), 1)
    step = w / count
    body += "".join(
        box(
            x + i * step + step * 0.2,
            y - tooth * 0.7,
            step * 0.6,
            tooth * 0.75,
            1,
            fill,
            "#4f483c",
            1,
        )
        for i in range(count)
    )
    bricks = "".join(f"M{x} {row:.1f} h{w}" for row in frange(y + 9, y + h - 3, 9))
    joints = "".join(
        f"M{px:.1f} {row:.1f} v9"
        for i, row in enumerate(frange(y, y + h - 9, 9))
        for px in frange(x + 10 + i % 2 * 9, x + w - 4, 18)
    )
    return body + path(bricks + joints, line="#4f483c", thick=0.8, opacity=0.35)


def palisade(x, y, w, h):
    """Pointed logs side by side."""
    count = max(int(w // 11), 1)
    step = w / count
    body = "".join(
        path(
            f"M{x + i * step:.1f} {y + h} V{y + i % 3 * 2:.1f} l{step / 2:.1f} -9 l{step / 2:.1f} 9 V{y + h}Z",
            "wood",
            "#33200f",
            0.9,
        )
        for i in range(count)
    )
    return (
        body + box(x, y + h * 0.35, w, 4, 1, "#5b3a25") + box(x, y + h * 0.72, w, 4, 1, "#5b3a25")
    )


def frange(start, stop, step):
    while start < stop:
        yield start
        start += step
