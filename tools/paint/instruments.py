"""Notes as lists of samples, and the tape they are laid on."""

from math import cos, exp, pi, sin
from operator import add

from sounds import RATE

SCALE = (0, 2, 4, 7, 9)  # steps of the pentatonic scale, in semitones


def pitch(step, base=220.0):
    """Frequency of a step of the scale; 5 is an octave above 0."""
    octave, degree = divmod(step, 5)
    return base * 2 ** (octave + SCALE[degree] / 12)


def ringing(frequency, seconds, partials, attack=0.002):
    """Decaying sines: (multiple, loudness, half life in seconds) each."""
    count = int(seconds * RATE)
    samples = [0.0] * count
    for multiple, loud, half in partials:
        w = 2 * pi * frequency * multiple / RATE
        if w > 2.6:
            continue
        r = 0.5 ** (1 / (half * RATE))
        a, b = 2 * r * cos(w), -r * r
        x1, x2 = 0.0, -loud * sin(w) / r
        voice = []
        push = voice.append
        for _ in range(count):
            x = a * x1 + b * x2
            push(x)
            x2, x1 = x1, x
        samples = list(map(add, samples, voice))
    soft, end = int(attack * RATE) + 1, min(count, int(0.02 * RATE))
    for i in range(min(soft, count)):
        samples[i] *= i / soft
    for i in range(end):
        samples[-1 - i] *= i / end
    return samples


def pluck(frequency, seconds=1.8):
    """A zither's string."""
    return ringing(
        frequency,
        seconds,
        ((1, 1, 0.42), (2, 0.5, 0.26), (3, 0.3, 0.16), (4.01, 0.16, 0.1), (5.02, 0.1, 0.06)),
    )


def bell(frequency, seconds=1.6):
    return ringing(frequency, seconds, ((1, 1, 0.5), (2.76, 0.45, 0.25), (5.4, 0.2, 0.1)))


def drum(frequency, seconds=0.5):
    return ringing(
        frequency, seconds, ((1, 1, 0.09), (1.6, 0.6, 0.05), (2.3, 0.35, 0.03), (3.9, 0.2, 0.012))
    )


def flute(frequency, seconds):
    """A soft breath with a little trembling that sets in late."""
    count = int(seconds * RATE)
    table = [
        sin(2 * pi * i / 512) + 0.22 * sin(4 * pi * i / 512) + 0.1 * sin(6 * pi * i / 512)
        for i in range(512)
    ]
    samples, place = [], 0.0
    step = frequency * 512 / RATE
    for i in range(count):
        if i % 64 == 0:
            at = i / RATE
            bend = 1 + 0.006 * min(at * 1.6, 1) * sin(2 * pi * 5 * at)
            loud = min(at / 0.09, 1, (seconds - at) / 0.16) * (0.85 + 0.15 * sin(2 * pi * 5 * at))
        place += step * bend
        samples.append(table[int(place) & 511] * loud)
    return samples


def noise(dice, seconds, half, smooth=0.5):
    """A rush of air that fades; smooth near 1 is dull."""
    value, loud, samples = 0.0, 1.0, []
    fall = exp(-0.693 / (half * RATE))
    for _ in range(int(seconds * RATE)):
        value = smooth * value + (1 - smooth) * (dice.random() * 2 - 1)
        samples.append(value * loud)
        loud *= fall
    return samples


class Tape:
    """Samples on which notes are laid at their times; a loop's late notes ring on at its start."""

    def __init__(self, seconds, loop=False):
        self.samples = [0.0] * int(seconds * RATE)
        self.loop = loop

    def lay(self, at, note, loud=1.0):
        start = int(at * RATE)
        if self.loop:
            start %= len(self.samples)
        room = len(self.samples) - start
        self._mix(start, note[:room], loud)
        if self.loop and len(note) > room:
            self._mix(0, note[room:], loud)

    def _mix(self, start, note, loud):
        part = self.samples[start : start + len(note)]
        self.samples[start : start + len(note)] = [a + loud * b for a, b in zip(part, note)]
