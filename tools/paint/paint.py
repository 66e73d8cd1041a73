#!/usr/bin/env python3
"""Makes every picture, sheet, particle file and sound of the catalogue.

    paint.py CATALOGUE OUTPUT             only what changed since the last run
    paint.py CATALOGUE OUTPUT --show FILE.png 'WH*' 'btn_*'   ... and shows these on one picture
"""

import argparse
import fnmatch
import hashlib
import json
import os
import plistlib
import sys
import time
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import canvas
import kinds  # registers all kinds
import sounds
from brush import Brush
from catalogue import CatalogueError, check_options, read_catalogue
from registry import KINDS

FOLDERS = {"png": "iphonehd", "jpg": "iphonehd", "plist": "plist", "mp3": "sound"}
TYPES = {"picture": ("png", "jpg"), "sheet": ("plist",), "particles": ("plist",), "sound": ("mp3",)}
SHEET_GAP = 2  # points between frames, so that none shows its neighbour's edge
SHEET_WIDTH = 2048
RECORD = ".painted.json"


def check(items):
    """Refuses lines whose kind is unknown or can't make such a file."""
    for item in items.values():
        if item.kind not in KINDS:
            known = ", ".join(sorted(KINDS))
            raise CatalogueError(f'{item.place}: no kind "{item.kind}"; there are {known}')
        makes = KINDS[item.kind][0]
        if item.type not in TYPES[makes]:
            raise CatalogueError(f"{item.place}: {item.kind} makes no .{item.type} file")
        if (makes == "sound") != bool(item.seconds):
            raise CatalogueError(f"{item.place}: a sound has a length like 0.5s, all else a size")


def texture_of(name):
    """The picture of a sheet or of particles; some sheets share their stem with a single picture."""
    return name.removesuffix(".plist") + "-texture.png"


def files_of(name):
    """The files made for an item of this name, relative to the output folder."""
    folder = FOLDERS[name.rsplit(".", 1)[1]]
    names = [name, texture_of(name)] if name.endswith(".plist") else [name]
    return [f"{folder}/{file}" for file in names]


def make(item, output, last):
    """Makes one item unless its description is the last one's; answers the description's hash
    and the options that were looked up for it."""
    makes, function = KINDS[item.kind]
    paths = [output / name for name in files_of(item.name)]
    try:
        if makes == "sound":
            description, settings = sounds.fingerprint(item), None
        else:
            description, size, settings = draw(item)
        fingerprint = hashlib.sha1((description + json.dumps(settings)).encode()).hexdigest()
        if fingerprint == last and all(path.exists() for path in paths):
            return fingerprint, item.asked
        if makes == "sound":
            sounds.write(item, function, paths[0])
        else:
            canvas.write_picture(description, *size, paths[-1])
        if settings:
            paths[0].write_bytes(plistlib.dumps(settings))
        return fingerprint, item.asked
    except Exception as error:  # a fault in a kind is found by the line that uses it
        raise CatalogueError(f"{item.place}: {item.name}: {error!r}") from error


def draw(item):
    """The drawing of an item, its width and height, and what stands in its property list, if any."""
    makes, function = KINDS[item.kind]
    if makes == "sheet":
        return sheet(item, function)
    brush = Brush(item)
    settings, drawing = function(brush) if makes == "particles" else (None, function(brush))
    if settings:
        settings["textureFileName"] = texture_of(item.name)
    return brush.document(drawing), (item.width, item.height), settings


def sheet(item, function):
    """The drawing of a whole frame sheet, its width and height, and its frame list."""
    count = int(item.option("frames", 1))
    prefix = item.option("prefix", item.stem)
    columns = max(1, min(count, SHEET_WIDTH // (item.width + SHEET_GAP)))
    rows = -(-count // columns)
    width = columns * (item.width + SHEET_GAP)
    height = rows * (item.height + SHEET_GAP)
    drawing, frames = [], {}
    brush = Brush(item)
    for n in range(count):
        x = n % columns * (item.width + SHEET_GAP)
        y = n // columns * (item.height + SHEET_GAP)
        drawing.append(
            f'<svg x="{x}" y="{y}" width="{item.width}" height="{item.height}"'
            f' viewBox="0 0 {item.width} {item.height}">{function(brush, n / count)}</svg>'
        )
        frames[f"{prefix}-{n + 1}.png"] = {
            "frame": f"{{{{{x},{y}}},{{{item.width},{item.height}}}}}",
            "offset": "{0,0}",
            "rotated": False,
            "sourceSize": f"{{{item.width},{item.height}}}",
        }
    metadata = {
        "format": 2,
        "size": f"{{{width},{height}}}",
        "textureFileName": texture_of(item.name),
    }
    document = brush.document("".join(drawing), width, height)
    return document, (width, height), {"frames": frames, "metadata": metadata}


def make_all(items, output, jobs):
    """Makes what changed and removes what the catalogue no longer names."""
    for folder in set(FOLDERS.values()):
        (output / folder).mkdir(parents=True, exist_ok=True)
    record = output / RECORD
    try:
        last = json.loads(record.read_text())
    except (OSError, ValueError):
        last = {}
    # The slowest first, so that no process ends up alone with a big one.
    work = sorted(items.values(), key=lambda i: (i.seconds, i.width * i.height), reverse=True)
    with ProcessPoolExecutor(jobs) as pool:
        made = list(pool.map(make, work, [output] * len(work), [last.get(i.name) for i in work]))
    check_options(items, {item.name: asked for item, (_, asked) in zip(work, made)})
    done = {item.name: fingerprint for item, (fingerprint, _) in zip(work, made)}
    for name in last.keys() - done.keys():
        for file in files_of(name):
            (output / file).unlink(missing_ok=True)
    record.write_text(json.dumps(done, indent=0))
    return sum(last.get(name) != fingerprint for name, fingerprint in done.items())


def main():
    parser = argparse.ArgumentParser(
        description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter
    )
    parser.add_argument("catalogue", type=Path)
    parser.add_argument("output", type=Path)
    parser.add_argument("--jobs", type=int, default=os.cpu_count())
    parser.add_argument(
        "--show",
        nargs="+",
        metavar=("FILE.png", "NAME"),
        help="lay the pictures with these names out on one picture",
    )
    options = parser.parse_args()
    started = time.monotonic()
    try:
        items = read_catalogue(options.catalogue)
        check(items)
        changed = make_all(items, options.output, options.jobs)
    except CatalogueError as error:
        sys.exit(str(error))
    print(f"{len(items)} resources, {changed} of them new, in {time.monotonic() - started:.1f} s")
    if options.show:
        from overview import show

        target, *patterns = options.show
        names = [
            name
            for item in items.values()
            for name in files_of(item.name)
            if not name.endswith((".plist", ".mp3"))
        ]
        show(
            [
                options.output / name
                for name in names
                if any(fnmatch.fnmatch(Path(name).name, pattern) for pattern in patterns or "*")
            ],
            target,
        )


if __name__ == "__main__":
    main()
