"""Writes sounds as mp3 files, through the encoder "lame"."""

import os
import subprocess
import wave
from array import array
from pathlib import Path

RATE = 22050
SOURCES = [
    Path(__file__),
    Path(__file__).parent / "kinds" / "music.py",
    Path(__file__).parent / "instruments.py",
]


def volume(item):
    return float(item.option("volume", 0.6))


def fingerprint(item):
    """What decides how the sound comes out: its line and the code that plays."""
    return repr((item.name, item.kind, item.seconds, volume(item))) + "".join(
        path.read_text(encoding="utf-8") for path in SOURCES
    )


def write(item, play, target):
    samples = play(item.seconds)
    peak = max(max(samples), -min(samples), 1e-6)
    loud = 32767 * volume(item) / peak
    plain, packed = (target.with_suffix(f".{os.getpid()}.{end}") for end in ("wav", "new"))
    with wave.open(str(plain), "wb") as file:
        file.setnchannels(1)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(array("h", [int(s * loud) for s in samples]).tobytes())
    try:
        subprocess.run(["lame", "--quiet", "-m", "m", "--abr", "64", plain, packed], check=True)
        os.replace(packed, target)
    finally:
        plain.unlink()
