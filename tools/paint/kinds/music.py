"""Sounds and music: clicks, chimes, drums, and quiet loops on five notes."""

from functools import lru_cache
from random import Random

from instruments import Tape, bell, drum, flute, noise, pitch, pluck
from registry import sound


def short(seconds, *notes):
    """A sound from a few notes: (when, samples, loudness) each."""
    tape = Tape(seconds)
    for at, note, loud in notes:
        tape.lay(at, note, loud)
    samples = tape.samples
    fade = len(samples) * 2 // 5  # strings would ring longer than a click may last
    for i in range(fade):
        samples[-1 - i] *= i / fade
    return samples


@sound
def click(s):
    return short(s, (0, drum(520, s), 0.6), (0.004, pluck(pitch(9), s), 0.5))


@sound
def close_click(s):
    return short(
        s, (0, pluck(pitch(8), s), 0.5), (0.05, pluck(pitch(5), s), 0.5), (0, drum(330, s), 0.5)
    )


@sound
def lift(s):
    return short(
        s,
        (0, pluck(pitch(5), s), 0.6),
        (0.07, pluck(pitch(7), s), 0.6),
        (0.14, pluck(pitch(9), s), 0.6),
    )


@sound
def put(s):
    return short(s, (0, drum(150, s), 1), (0.01, pluck(pitch(5), s), 0.5))


@sound
def stone_lift(s):
    return short(
        s,
        (0, noise(Random(1), s, 0.06, 0.85), 1.6),
        (0.03, drum(240, s), 0.6),
        (0.09, drum(300, s), 0.6),
    )


@sound
def stone_put(s):
    return short(s, (0, drum(85, s), 1.2), (0, noise(Random(2), s, 0.05, 0.9), 2.2))


@sound
def gong(s):
    return short(
        s,
        (0, bell(196, s), 0.7),
        (0, bell(294, s), 0.4),
        (0, drum(98, s), 0.8),
        (0.35, bell(392, s), 0.3),
    )


@sound
def hit(s):
    return short(
        s,
        (0, drum(110, s), 1.2),
        (0, noise(Random(3), s, 0.04, 0.4), 0.9),
        (0.01, bell(1250, s), 0.12),
    )


@sound
def war_drums(s):
    beats = ((0, 1), (0.28, 0.7), (0.42, 0.7), (0.56, 1), (0.84, 0.7), (0.98, 0.7), (1.12, 1.2))
    return short(s, *((at, drum(92, 0.5), loud) for at, loud in beats), (1.12, bell(220, s), 0.3))


@sound
def victory(s):
    tune = ((0, 5), (0.16, 7), (0.32, 8), (0.48, 10), (0.8, 8), (0.96, 10), (1.12, 12))
    return short(
        s,
        *((at, pluck(pitch(step), 1.6), 0.7) for at, step in tune),
        (1.12, flute(pitch(10), s - 1.3), 0.35),
        (0, drum(98), 0.8),
        (1.12, drum(98), 1),
        (1.12, bell(440, s), 0.3)
    )


@sound
def defeat(s):
    tune = ((0, 8), (0.35, 7), (0.7, 5), (1.2, 3), (1.8, 0))
    return short(s, *((at, pluck(pitch(step), 1.8), 0.7) for at, step in tune), (1.8, drum(70), 1))


@sound
def signature_tune(s):
    """A few plucked notes that come to rest on a flute's; each length has a tune of its own."""
    dice = Random(round(s * 100))
    step, at, notes = dice.randint(4, 9), 0.0, []
    while at < s - 1.1:
        notes.append((at, pluck(pitch(step), 1.2), 0.7))
        step = min(max(step + dice.choice((-2, -1, -1, 1, 1, 2)), 2), 12)
        at += dice.choice((0.14, 0.14, 0.28))
    last = 5 if step < 8 else 10
    return short(s, *notes, (at, pluck(pitch(last), 1.2), 0.7), (at, flute(pitch(last), 0.8), 0.3))


# A tune is made of phrases, one step of the scale for each half beat; None is a rest.
CALM = (
    [7, None, 8, 9, None, 8, 7, None, 5, None, 7, None, None, None, None, None],
    [5, None, 7, 8, None, 7, 5, None, 4, None, 5, None, None, None, None, None],
    [9, None, 10, None, 9, 8, 7, None, 8, None, None, None, 7, None, None, None],
    [7, None, 5, 4, None, 5, 7, None, 5, None, None, None, None, None, None, None],
)
MARCH = (
    [5, 5, 7, None, 8, None, 7, 5, 7, None, 8, None, 10, None, None, None],
    [10, 8, 7, None, 8, 7, 5, None, 4, None, 5, None, 7, None, None, None],
    [8, 8, 10, None, 12, None, 10, 8, 10, None, 8, 7, 8, None, None, None],
    [7, 5, 4, None, 5, None, 7, 8, 7, None, 5, None, 5, None, None, None],
)


def tune(seconds, phrases, order, base, drums=False, seed=7):
    """Plucked melody over slow low strings, a flute in every other round; loops without a seam."""
    tape, dice = Tape(seconds, loop=True), Random(seed)
    half = seconds / (len(order) * 16)
    string = lru_cache(None)(lambda step: pluck(pitch(step, base)))
    breath = lru_cache(None)(lambda step, long: flute(pitch(step, base * 2), long))
    for part, number in enumerate(order):
        start = part * 16 * half
        for i, step in enumerate(phrases[number]):
            if step is None:
                continue
            tape.lay(
                start + i * half + dice.uniform(0, 0.012), string(step), dice.uniform(0.38, 0.5)
            )
            if part % 4 > 1 and i % 8 == 0:
                tape.lay(start + i * half, breath(step - 5, round(half * 7, 3)), 0.13)
        for i, step in enumerate((0, 2, 3, 2) if number % 2 == 0 else (-2, 0, 2, 0)):
            tape.lay(start + i * 4 * half, string(step), 0.34)
            tape.lay(start + (i * 4 + 2) * half, string(step + 3), 0.16)
        if drums:
            for i in range(0, 16, 2):
                tape.lay(
                    start + i * half, drum(84 if i % 8 == 0 else 120), 0.5 if i % 8 == 0 else 0.2
                )
    return tape.samples


@sound
def calm_music(s):
    """For the home city: slow and light."""
    return tune(s, CALM, (0, 1, 2, 3, 0, 2, 1, 3), 196.0)


@sound
def battle_music(s):
    return tune(s, MARCH, (0, 1, 0, 2, 3, 1, 2, 3), 174.6, drums=True, seed=9)


@sound
def story_music(s):
    """For the intro: the calm tune, lower and with distant drums."""
    return tune(s, CALM, (2, 0, 3, 1), 146.8, drums=True, seed=11)
