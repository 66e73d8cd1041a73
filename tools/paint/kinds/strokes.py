"""What the effects of duels and skills share: their time, their dice, cuts and impacts."""

from random import Random

from ornaments import box, disc, group, path, star


def progress(b, t):
    """0 in a sheet's first frame and 1 in its last, which stays on the screen."""
    frames = b.number("frames")
    return t * frames / (frames - 1)


def span(now, start, end):
    """How far something has come that lasts from start to end: 0 before, 1 after."""
    return min(max((now - start) / (end - start), 0), 1)


def fading(body, now, start=0.75):
    """Gone in the last frame."""
    return group(body, opacity=1 - span(now, start, 1)) if now < 0.999 else ""


def out_of_the_sky(b, body):
    """Thins out towards the frame's upper edge, so that nothing looks cut off there."""
    veil = '<linearGradient id="sky-veil" x2="0" y2="0.22"><stop stop-color="#000"/>'
    veil += '<stop offset="1" stop-color="#fff"/></linearGradient>'
    area = f'maskUnits="userSpaceOnUse" x="0" y="0" width="{b.w}" height="{b.h}"'
    mask = f'<mask id="sky-mask" {area}>{box(0, 0, b.w, b.h, 0, "sky-veil")}</mask>'
    return f'{veil}{mask}<g mask="url(#sky-mask)">{body}</g>'


def same_dice(b):
    """Dice that fall alike in every frame."""
    return Random(b.item.name)


def cut(x, y, length, turn, age, colour, bend=0.2):
    """A blade's crescent: it is drawn from left to right, thins and is gone at age 1."""
    if not 0 < age < 1:
        return ""
    half, reach = length / 2, min(age * 3.5, 1)
    rise, thick = length * bend * reach, length * 0.16 * (1 - span(age, 0.3, 1))
    end = length * reach - half

    def crescent(share, fill, opacity=1.0):
        middle, swell = (end - half) / 2 + half * 0.3 * reach, thick * share
        outer, inner = f"{middle:.1f} {-rise - swell:.1f}", f"{middle:.1f} {swell - rise:.1f}"
        return path(f"M{-half} 0 Q{outer} {end:.1f} 0 Q{inner} {-half} 0Z", fill, opacity=opacity)

    body = crescent(1.3, colour, 0.3) + crescent(0.75, colour) + crescent(0.3, "#fff")
    return group(body + star(end, 0, thick * 0.5, "#fff", "none", 0, 4, 0.2), x, y, turn=turn)


def impact(x, y, r, age, glow="glow"):
    """A flash and its splinters; nothing outside the ages 0 to 1."""
    if not 0 < age < 1:
        return ""
    reach = r * (0.45 + 0.55 * age)
    body = disc(x, y, reach, glow) + disc(x, y, reach * 0.7 * (1 - age), "soft")
    dice = Random(f"{x:.0f} {y:.0f}")
    for i in range(13):
        tip, root = reach * dice.uniform(0.55, 1), reach * age * 0.5
        splinter = path(
            f"M{root:.1f} 0 l3 {-r / 20:.1f} L{tip:.1f} 0 L{root + 3:.1f} {r / 20:.1f}Z", "#fffbe8"
        )
        body += group(splinter, x, y, turn=(i + dice.uniform(-0.4, 0.4)) * 360 / 13)
    return group(body, opacity=1 - age**3)


def scatter(dice, piece, x, y, far, age, count):
    """Pieces that fly apart from a point and sink."""
    throws = [(dice.uniform(0, 360), dice.uniform(0.35, 1)) for _ in range(count)]
    if not 0 < age < 1:
        return ""
    body = "".join(
        group(group(piece, far * power * age**0.6, 0, 1.5 - power, age * 200), turn=turn)
        for turn, power in throws
    )
    return group(body, x, y + far * 0.25 * age**2, opacity=1 - age**3)
