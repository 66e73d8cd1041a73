"""Reads the catalogue: which pictures, sheets, particle files and sounds there are.

One line is one file or one family of files:

    NAME                      SIZE     KIND    CAPTION... option=value...
    btn_9_{normal,selected}.png  140x50  button
    {wood,gold}-bar.png       200x16   bar     colour=wood|gold

Braces hold choices ("a,b", also an empty one) and ranges ("1..5"). Where a caption or a value
holds "|", each member of the family gets its own part: the parts go to the braces with as many
choices. "{1}" in a caption or a value stands for what the name's first braces stood for.
"like=other.png" takes over what the line of another picture says and this one doesn't.
"""

import re
import shlex
from collections import defaultdict
from dataclasses import dataclass, field, replace
from itertools import product
from pathlib import Path

BRACES = re.compile(r"\{([^{}]*)\}")
PICK = re.compile(r"\{(\d)\}")
NAME = re.compile(r"[\w][\w.\-]*\.(png|jpg|plist|mp3)")
SIZE = re.compile(r"(\d+)x(\d+)")
LENGTH = re.compile(r"(\d+(?:\.\d+)?)s")


class CatalogueError(Exception):
    """A line that can't be used; the text names file and line."""


@dataclass(frozen=True)
class Item:
    """One file to make."""

    name: str
    kind: str
    width: int = 0
    height: int = 0
    seconds: float = 0.0
    caption: str = ""
    options: dict = field(default_factory=dict)
    picks: tuple = ()  # what the braces of the family's name stood for
    place: str = ""  # file and line, for messages
    inherited: frozenset = frozenset()  # the options that came by "like="
    asked: set = field(default_factory=set, compare=False)  # the options that were looked up

    def option(self, name, default=""):
        self.asked.add(name)
        return self.options.get(name, default)

    @property
    def stem(self):
        return self.name.rsplit(".", 1)[0]

    @property
    def type(self):
        return self.name.rsplit(".", 1)[1]


def read_catalogue(folder):
    """All items of a folder's *.txt files, by name."""
    items = {}
    for path in sorted(Path(folder).glob("*.txt")):
        for number, line in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
            for item in read_line(line, f"{path}:{number}"):
                if item.name in items:
                    raise CatalogueError(
                        f"{item.place}: {item.name} stands already in {items[item.name].place}"
                    )
                items[item.name] = item
    return {name: with_model(item, items) for name, item in items.items()}


def with_model(item, items):
    """The item with caption and options of the one it names by "like="."""
    if "like" not in item.options:
        return item
    model = items.get(item.options["like"])
    if not model:
        raise CatalogueError(f"{item.place}: there is no {item.options['like']} to be like")
    return replace(
        item,
        caption=item.caption or model.caption,
        options=model.options | item.options,
        inherited=frozenset(model.options.keys() - item.options.keys()),
    )


def check_options(items, asked):
    """Refuses an option that its kind never looks up; `asked` has those for each item's name."""
    known = defaultdict(lambda: {"like"})
    for item in items.values():
        known[item.kind] |= asked[item.name]
        if "like" in item.options:  # a model may hold what only those like it need
            known[items[item.options["like"]].kind] |= asked[item.name] & item.inherited
    faults = {
        f'{item.place}: {item.kind} knows no option "{option}", only'
        f" {', '.join(sorted(known[item.kind]))}"
        for item in items.values()
        for option in item.options.keys() - item.inherited - known[item.kind]
    }
    if faults:
        raise CatalogueError("\n".join(sorted(faults)))


def read_line(line, place):
    """The items of one line; none for an empty line or a comment."""
    try:
        words = shlex.split(line, comments=True)
    except ValueError as error:
        raise CatalogueError(f"{place}: {error}") from None
    if not words:
        return []
    if len(words) < 3:
        raise CatalogueError(f"{place}: a line is NAME SIZE KIND [CAPTION] [option=value]")
    family, size, kind, *rest = words
    options = dict(word.split("=", 1) for word in rest if "=" in word)
    caption = " ".join(word for word in rest if "=" not in word)
    width, height, seconds = read_size(size, place)

    choices = [read_choices(text, place) for text in BRACES.findall(family)]
    items = []
    for indexes in product(*(range(len(c)) for c in choices)):
        picks = tuple(c[i] for c, i in zip(choices, indexes))
        parts = iter(picks)
        name = BRACES.sub(lambda _: next(parts), family)
        if not NAME.fullmatch(name):
            raise CatalogueError(f"{place}: {name} is no name of a png, jpg, plist or mp3 file")

        def own(text, indexes=indexes, picks=picks):
            text = own_part(text, choices, indexes, place)
            return PICK.sub(lambda match: picks[int(match[1]) - 1], text)

        items.append(
            Item(
                name,
                kind,
                width,
                height,
                seconds,
                own(caption),
                {key: own(value) for key, value in options.items()},
                picks,
                place,
            )
        )
    return items


def read_size(text, place):
    if match := SIZE.fullmatch(text):
        width, height = int(match[1]), int(match[2])
        if 0 < width <= 4096 and 0 < height <= 4096:
            return width, height, 0.0
    elif (match := LENGTH.fullmatch(text)) and 0 < float(match[1]) <= 120:
        return 0, 0, float(match[1])
    raise CatalogueError(
        f'{place}: size "{text}" is neither like 140x50 nor, for a sound, like 0.5s'
    )


def read_choices(text, place):
    choices = []
    for part in text.split(","):
        if match := re.fullmatch(r"(\d+)\.\.(\d+)", part):
            first, last = int(match[1]), int(match[2])
            if first > last:
                raise CatalogueError(f"{place}: the range {part} is empty")
            choices += [str(n) for n in range(first, last + 1)]
        else:
            choices.append(part)
    return choices


def own_part(text, choices, indexes, place):
    """The part of "a|b|c" that belongs to this member of the family."""
    if "|" not in text:
        return text
    parts = text.split("|")
    fitting = [index for choice, index in zip(choices, indexes) if len(choice) == len(parts)]
    if len(fitting) != 1:
        raise CatalogueError(
            f'{place}: "{text}" has {len(parts)} parts, which must fit the choices of one pair of'
            f" braces, not of {len(fitting)}"
        )
    return parts[fitting[0]]
