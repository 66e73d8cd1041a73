"""Where souls are arranged: the terrace of the five balls, and trays for the others."""

from ornaments import box, cloud, disc, group, meander_band, mountains, path, plate, text
from registry import picture

# A tray's ground and the bottom of its sockets.
TRAYS = {"jade": ("#29463d", "#152722"), "wood": ("#4a2f1d", "#26170e")}


def rimmed(b, body):
    return body + box(1.5, 1.5, b.w - 3, b.h - 3, 0, "none", "gold", 3)


def centres(b, count):
    """The x of so many places, step= apart, around the picture's middle."""
    return [b.w / 2 + (i - (count - 1) / 2) * b.number("step") for i in range(count)]


@picture
def square_panel(b):
    """Parchment in a lacquer frame that fills its corners, so that it needs no transparency."""
    body = box(0, 0, b.w, b.h, 0, "lacquer") + box(4, 4, b.w - 8, b.h - 8, 3, "none", "gold", 2)
    return rimmed(b, body + box(13, 13, b.w - 26, b.h - 26, 4, "parchment"))


@picture
def name_plate(b):
    """The dark ground of the name across a head."""
    return box(0.6, 0.6, b.w - 1.2, b.h - 1.2, 6, "#0d1226", "#b98b4c", 1.2)


def plinth(numeral):
    """A ball's stand, from the ball's middle."""
    body = disc(0, 0, 62, "glow", opacity=0.3) + disc(0, 86, 50, "shade", ry=9)
    body += path("M-27 46 H27 L31 80 H-31Z", "lacquer", "#2a0f08", 1)
    body += box(-38, 78, 76, 8, 2, "gold", "#4a2c10", 0.8)
    body += path("M-40 30 Q-34 50 -22 52 H22 Q34 50 40 30 Q0 56 -40 30Z", "gold", "#4a2c10", 0.8)
    return body + text(numeral, 0, 65, 19, "#f8dc98")


@picture
def terrace(b):
    """Five plinths under the night sky, for balls step= apart and height= below the upper edge."""
    y = b.number("height")
    floor = y + 62
    body = box(0, 0, b.w, b.h, 0, "night") + disc(b.w * 0.9, 26, 24, "moon")
    for _ in range(int(b.w / 12)):
        body += disc(b.dice.uniform(0, b.w), b.dice.uniform(0, y), 0.9, "#fff6dd", opacity=0.6)
    body += cloud(b.w * 0.1, 28, 44, opacity=0.2) + cloud(b.w * 0.82, 36, 36, opacity=0.2)
    body += mountains(b.dice, b.w, b.h, y - 4, 30, "#2c4250", 0.9)
    body += mountains(b.dice, b.w, b.h, y + 28, 22, "#18262f", 0.95)
    body += box(0, floor, b.w, b.h - floor, 0, "ink") + box(0, floor, b.w, 2, 0, "gold")
    body += meander_band(4, floor + 10, b.w - 8, opacity=0.3)
    for x, numeral in zip(centres(b, 5), "壹贰叁肆伍"):
        body += group(plinth(numeral), x, y)
    return rimmed(b, body)


@picture
def sockets(b):
    """A tray of columns= by rows= hollows for heads, step= and row= apart, from first= below the
    upper edge; colour=jade or wood."""
    ground, hollow = TRAYS[b.option("colour", "wood")]
    body = box(0, 0, b.w, b.h, 0, ground) + box(0, 0, b.w, b.h, 0, "fade", opacity=0.7)
    body += box(6, 6, b.w - 12, b.h - 12, 0, "none", "#d9a441", 1, 0.3)
    socket = disc(0, 1.5, 37, "#fff", opacity=0.12) + disc(0, 0, 37, hollow)
    socket += disc(0, 0, 37, "none", "#d9a441", 1.2, 0.55)
    socket += disc(0, 0, 30, "none", "#d9a441", 1, 0.14) + text("魂", 0, 0, 30, opacity=0.13)
    for row in range(int(b.number("rows"))):
        for x in centres(b, int(b.number("columns"))):
            body += group(socket, x, b.number("first") + row * b.number("row"))
    return rimmed(b, body)


@picture
def tap_menu(b):
    """The dark plate under a column of buttons."""
    return group(plate(4, 3, b.w - 8, b.h - 9, 12, "inkdeep", gloss=False), shadow=True)


@picture
def ball_marker(b):
    """A ball of shining jade, to pulse over those that may be chosen."""
    r = min(b.w, b.h) / 2 - 6
    half = f"M0 {-r} A{r} {r} 0 0 1 0 {r} A{r / 2} {r / 2} 0 0 1 0 0 A{r / 2} {r / 2} 0 0 0 0 {-r}Z"
    body = disc(0, 0, r + 6, "#5dff9c", opacity=0.55) + disc(0, 0, r, "#c4ffd6", "#eafff0", 4)
    body += path(half, "#0fbf5a") + disc(0, -r / 2, r * 0.14, "#0fbf5a")
    body += disc(0, r / 2, r * 0.14, "#c4ffd6")
    return group(body, b.w / 2, b.h / 2, turn=20)
