"""Particle files: fire, smoke, sparks. Each answers with its settings and its texture."""

from ornaments import disc, path, star
from registry import particles


def spray(
    count,
    life,
    speed,
    size,
    start,
    end,
    *,
    angle=90,
    spread=10,
    gravity=(0, 0),
    area=(0, 0),
    duration=-1,
    growth=0.2,
    glowing=True
):
    """A particle file's settings. life, speed: (value, variance); start, end: red, green, blue, alpha."""
    return {
        "count": count,
        "duration": float(duration),
        "life": float(life[0]),
        "lifeVariance": float(life[1]),
        "speed": float(speed[0]),
        "speedVariance": float(speed[1]),
        "angle": float(angle),
        "angleVariance": float(spread),
        "startSize": float(size),
        "startSizeVariance": size * 0.3,
        "endSize": size * growth,
        "startSpinVariance": 180.0,
        "endSpinVariance": 180.0,
        "gravity": list(map(float, gravity)),
        "sourceVariance": list(map(float, area)),
        "startTone": list(map(float, start)),
        "endTone": list(map(float, end)),
        "additive": glowing,
    }


def dot(b, fill="soft"):
    return disc(b.w / 2, b.h / 2, b.w / 2, fill)


def spark(b):
    return star(b.w / 2, b.h / 2, b.w / 2, "#fff", "none", 0, 4, 0.22) + disc(
        b.w / 2, b.h / 2, b.w * 0.3, "soft"
    )


@particles
def flame(b):
    """A steady fire; power= makes it larger."""
    p = b.number("power", 1)
    return spray(
        int(70 * p),
        (0.75, 0.25),
        (62 * p, 18),
        30 * p,
        (1, 0.55, 0.18, 0.75),
        (0.85, 0.12, 0.03, 0),
        spread=12,
        area=(7 * p, 2),
        growth=0.35,
    ), dot(b)


@particles
def smoke(b):
    """Rising smoke; duration= lets it end by itself."""
    return spray(
        int(b.number("count", 36)),
        (2.4, 0.6),
        (34, 10),
        22,
        (0.95, 0.9, 0.8, 0.32),
        (0.8, 0.78, 0.74, 0),
        spread=12,
        area=(b.number("area", 5), 2),
        growth=2.4,
        glowing=False,
        duration=b.number("duration", -1),
    ), dot(b, "smoke")


@particles
def ball_glow(b):
    """Small lights that rise from a soul ball."""
    return spray(
        22, (1.3, 0.4), (24, 8), 9, (1, 0.86, 0.45, 0.9), (1, 0.6, 0.2, 0), spread=24, area=(26, 6)
    ), spark(b)


@particles
def trail(b):
    """Sparks that stream back from a moving mark."""
    return spray(
        60,
        (0.7, 0.25),
        (70, 25),
        12,
        (1, 0.85, 0.4, 0.95),
        (0.9, 0.3, 0.1, 0),
        angle=180,
        spread=16,
        area=(3, 9),
    ), spark(b)


@particles
def blast(b):
    """Sparks thrown once in all directions; tint=gold, red or blue."""
    tones = {
        "gold": ((1, 0.9, 0.5, 1), (1, 0.5, 0.1, 0)),
        "red": ((1, 0.55, 0.3, 1), (0.8, 0.1, 0.05, 0)),
        "blue": ((0.75, 0.92, 1, 1), (0.2, 0.45, 0.8, 0)),
    }
    start, end = tones[b.option("tint", "gold")]
    return spray(
        int(b.number("count", 70)),
        (0.7, 0.3),
        (150, 60),
        15,
        start,
        end,
        spread=180,
        gravity=(0, -90),
        duration=0.15,
    ), spark(b)


@particles
def petals(b):
    """Blossom that drifts down over the whole screen."""
    leaf = path("M16 2 Q30 12 16 30 Q2 12 16 2Z", "#fff")
    return (
        spray(
            int(b.number("count", 26)),
            (13, 3),
            (52, 14),
            13,
            (0.96, 0.76, 0.74, 0.95),
            (0.92, 0.66, 0.64, 0.7),
            angle=-112,
            spread=14,
            area=(620, 10),
            growth=0.8,
            glowing=False,
        ),
        leaf,
    )
