"""Lays painted pictures out on one large picture, to look at them side by side."""

import base64

import canvas
from ornaments import box, text

WIDTH, GAP, LABEL = 1500, 14, 14


def size_of(data):
    """Width and height from a PNG's first chunk; JPEG files are shown at a fixed size."""
    if data[:4] == b"\x89PNG":
        return int.from_bytes(data[16:20], "big"), int.from_bytes(data[20:24], "big")
    return 1800, 768


def show(paths, target):
    x = y = GAP
    row = 0
    body = []
    for path in paths:
        data = path.read_bytes()
        width, height = size_of(data)
        shrink = min(1, (WIDTH - 2 * GAP) / width)
        width, height = width * shrink, height * shrink
        cell = max(width, len(path.name) * 5.5)
        if x + cell > WIDTH - GAP:
            x, y, row = GAP, y + row + GAP + LABEL, 0
        form = "jpeg" if path.suffix == ".jpg" else "png"
        body.append(
            f'<image x="{x}" y="{y}" width="{width}" height="{height}"'
            f' href="data:image/{form};base64,{base64.b64encode(data).decode()}"/>'
        )
        body.append(text(path.name, x, y + height + 7, 10, "#d8d4c8", anchor="start"))
        x += cell + GAP
        row = max(row, height)
    height = int(y + row + GAP + LABEL)
    svg = (
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{height}">'
        f'{box(0, 0, WIDTH, height, 0, "#4a5a60")}{"".join(body)}</svg>'
    )
    canvas.write_picture(svg, WIDTH, height, target)
