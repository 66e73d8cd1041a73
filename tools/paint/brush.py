"""What a kind draws with: the item's size, caption and options, and the shared colours."""

import random
import re

# A soul, card, statue or badge shows its grade by colour: light, middle, dark.
GRADES = {
    "white": ("#c9ced0", "#9aa0a3", "#646b6e"),
    "green": ("#93c796", "#5f9a63", "#375f3b"),
    "blue": ("#86b2dc", "#4d7fb0", "#2b4d72"),
    "purple": ("#b98ccd", "#86589c", "#52325f"),
    "gold": ("#f3cf74", "#d39b2f", "#8a5a1c"),
}

# Gradients run from top to bottom: (offset, colour[, opacity]) ...
GRADIENTS = {
    "gold": ((0, "#fbe6a8"), (0.5, "#d9a441"), (1, "#8a5a1c")),
    "lacquer": ((0, "#b23a26"), (0.5, "#8f2318"), (1, "#5e130c")),
    "pressed": ((0, "#4f0f09"), (1, "#842015")),
    "ink": ((0, "#33444a"), (1, "#151d20")),
    "inkdeep": ((0, "#10181b"), (1, "#24333a")),
    "parchment": ((0, "#f7ebcd"), (1, "#e2cb9a")),
    "parchmentdeep": ((0, "#d9c08c"), (1, "#ecd9ae")),
    "disabled": ((0, "#8d887c"), (1, "#5b574e")),
    "ashes": ((0, "#c4bfb3"), (1, "#77726a")),
    "jade": ((0, "#7fb496"), (0.5, "#4f7f6a"), (1, "#2f5244")),
    "jadepressed": ((0, "#25443a"), (1, "#47735f")),
    "red": ((0, "#e77a4f"), (1, "#a93a1e")),
    "green": ((0, "#7cc492"), (1, "#357a4c")),
    "blue": ((0, "#79b2dd"), (1, "#2f618f")),
    "navy": ((0, "#3f6a96"), (0.5, "#2b4d72"), (1, "#182c44")),
    "amber": ((0, "#ffe08a"), (1, "#c98a20")),
    "copper": ((0, "#f0b476"), (0.5, "#b8743a"), (1, "#6c3a18")),
    "copperface": ((0, "#dca058"), (0.5, "#c47f3c"), (1, "#a0602a")),
    "copperpressed": ((0, "#8a5022"), (1, "#b07034")),
    "silk": ((0, "#a3684a"), (1, "#885238")),
    "silver": ((0, "#ffffff"), (0.5, "#b9c1c6"), (1, "#6c767d")),
    "steelblue": ((0, "#eef7ff"), (0.5, "#8fb6d4"), (1, "#47698a")),
    "steelviolet": ((0, "#fbf2ff"), (0.5, "#b79ac8"), (1, "#694a7c")),
    "steelgold": ((0, "#fffbe6"), (0.5, "#e8c56a"), (1, "#a0701e")),
    "wood": ((0, "#a8764a"), (0.5, "#7c5030"), (1, "#4b2d1a")),
    "brick": ((0, "#b88a72"), (1, "#7d5240")),
    "earth": ((0, "#c9b07a"), (1, "#b0935c")),
    "paving": ((0, "#d8cdb2"), (1, "#b8aa88")),
    "ray": ((0, "#ffe9b0", 0.75), (1, "#ffe9b0", 0)),
    "rock": ((0, "#b7ab93"), (1, "#7f7767")),
    "roof": ((0, "#5f7f86"), (1, "#2f464d")),
    "roofslate": ((0, "#77727e"), (1, "#3a3742")),
    "roofred": ((0, "#c8592f"), (1, "#7c2416")),
    "roofjade": ((0, "#6fa88f"), (1, "#2f5a4b")),
    "roofamber": ((0, "#cf9a55"), (1, "#7a4c22")),
    "roofstraw": ((0, "#d8b878"), (1, "#8d6a38")),
    "sky": ((0, "#e9c98f"), (0.45, "#f6e7c6"), (1, "#e3cfa2")),
    "night": ((0, "#1b2b3a"), (0.6, "#3d5563"), (1, "#8b8a76")),
    "midnight": ((0, "#111c26"), (1, "#22363f")),
    "dusk": ((0, "#5b4a68"), (0.35, "#c9785a"), (0.65, "#f0c48a"), (1, "#e3a878")),
    "mistred": ((0, "#f0c48a", 0), (0.6, "#ecbe8a", 0.75), (1, "#e8b888", 0)),
    "mistblue": ((0, "#8aa0ad", 0), (0.6, "#8aa0ad", 0.5), (1, "#7f95a1", 0)),
    "mist": ((0, "#f3e4c2", 0), (0.6, "#f3e4c2", 0.85), (1, "#f3e4c2", 0)),
    "clay": ((0, "#e2c692"), (1, "#b8925a")),
    "farhills": ((0, "#8fa6a4", 0.75), (0.8, "#a9b5a8", 0.25), (1, "#d8cfae", 0)),
    "midhills": ((0, "#688583", 0.85), (0.8, "#93a498", 0.4), (1, "#d8cfae", 0)),
    "peak": ((0, "#3f6f78"), (0.4, "#6f9c80"), (0.8, "#cfcb9c", 0.9), (1, "#e2d5a8", 0)),
    "meadow": ((0, "#bcb67f"), (1, "#85874f")),
    "nightfall": ((0, "#14202c", 0), (0.3, "#14202c", 0.4), (1, "#14202c", 0.6)),
    "fade": ((0, "#000", 0), (1, "#000", 0.45)),
    "water": ((0, "#a9c4bd"), (1, "#5f8c8a")),
    "nightwater": ((0, "#14202c", 0), (0.3, "#14202c", 0.55), (1, "#0d1620", 0.95)),
}
GRADIENTS |= {f"grade{name}": tuple(zip((0, 0.55, 1), tones)) for name, tones in GRADES.items()}

# Round gradients, from the middle outwards.
GLOWS = {
    "sun": ((0, "#d4482c"), (0.8, "#cf4a30"), (1, "#cf4a30", 0)),
    "moon": ((0, "#fffbe8"), (0.55, "#f7efd0"), (0.6, "#f7efd0", 0.25), (1, "#f7efd0", 0)),
    "glow": ((0, "#fff6d0"), (0.35, "#ffd977", 0.8), (1, "#ffb347", 0)),
    "glowred": ((0, "#ffd9b0"), (0.4, "#e7552f", 0.8), (1, "#b02a10", 0)),
    "glowblue": ((0, "#f0fbff"), (0.4, "#79c0e8", 0.8), (1, "#2f618f", 0)),
    "glowjade": ((0, "#f2fff4"), (0.4, "#7fd0a0", 0.8), (1, "#2f7a55", 0)),
    "glowviolet": ((0, "#fdf2ff"), (0.4, "#c08ad8", 0.8), (1, "#6a3a80", 0)),
    "soft": ((0, "#fff"), (1, "#fff", 0)),
    "smoke": ((0, "#fff", 0.7), (0.6, "#fff", 0.3), (1, "#fff", 0)),
    "shade": ((0, "#000", 0.5), (0.6, "#000", 0.28), (1, "#000", 0)),
    "ball": ((0, "#fff", 0.75), (0.5, "#fff", 0.12), (1, "#000", 0.35)),
}

FILTERS = {
    "shadow": '<filter id="shadow" x="-20%" y="-20%" width="140%" height="150%">'
    '<feGaussianBlur in="SourceAlpha" stdDeviation="2.4"/><feOffset dy="2" result="b"/>'
    '<feComponentTransfer in="b" result="c"><feFuncA type="linear" slope=".5"/>'
    '</feComponentTransfer><feMerge><feMergeNode in="c"/><feMergeNode in="SourceGraphic"/>'
    "</feMerge></filter>",
    # What lies far away takes on the colour of the air.
    "haze": '<filter id="haze" color-interpolation-filters="sRGB">'
    '<feFlood flood-color="#efe0bb" flood-opacity=".1"/>'
    '<feComposite in2="SourceGraphic" operator="atop"/></filter>',
    "blur": '<filter id="blur" x="-40%" y="-40%" width="180%" height="180%">'
    '<feGaussianBlur stdDeviation="4"/></filter>',
}


def stops(colours):
    return "".join(
        f'<stop offset="{at}" stop-color="{colour}"'
        + (f' stop-opacity="{opacity[0]}"' if opacity else "")
        + "/>"
        for at, colour, *opacity in colours
    )


def definition(name):
    if name in GRADIENTS:
        return (
            f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">'
            f"{stops(GRADIENTS[name])}</linearGradient>"
        )
    if name in GLOWS:
        return f'<radialGradient id="{name}">{stops(GLOWS[name])}</radialGradient>'
    return FILTERS.get(name, "")


class Brush:
    """One picture's size, words and dice. Kinds get it and answer with SVG elements."""

    def __init__(self, item):
        self.item = item
        self.w, self.h = item.width, item.height
        self.caption = item.caption
        self.picks = item.picks
        self.dice = random.Random(self.option("like", item.name))  # the same picture each time

    def lot(self, about, choices):
        """A choice that all pictures "like" this one share, whatever else they draw lots for."""
        return random.Random(f"{self.option('like', self.item.name)} {about}").choice(choices)

    def option(self, name, default=""):
        return self.item.option(name, default)

    def number(self, name, default=0):
        return float(self.option(name, default))

    @property
    def face(self):
        """normal, pressed or disabled: as told, or by the end of the file's name."""
        stem = self.item.stem
        by_name = {"selected": "pressed", "disabled": "disabled"}
        return self.option("face", by_name.get(stem.rsplit("_")[-1], "normal"))

    @property
    def level(self):
        """The number at the end of the family's name, where no option says another."""
        return int(self.option("level", self.picks[-1] if self.picks else 1))

    @property
    def grade(self):
        name = self.option("grade", "white")
        if name not in GRADES:
            raise ValueError(f'no grade "{name}"; there are {", ".join(GRADES)}')
        return name

    def document(self, body, width=None, height=None):
        """A whole SVG text that defines just the colours and filters its body uses."""
        used = sorted(set(re.findall(r"url\(#([\w-]+)\)", body)))
        for name in used:
            if not definition(name) and f'id="{name}"' not in body:
                raise ValueError(f'no colour or gradient "{name}"')
        return (
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{width or self.w}"'
            f' height="{height or self.h}"><defs>{"".join(map(definition, used))}</defs>'
            f"{body}</svg>"
        )
