"""The kinds that the catalogue may name. A kind is one function with one of these marks."""

KINDS = {}  # name -> (what it makes, function)


def register(makes):
    def mark(function):
        name = function.__name__.rstrip("_").replace("_", "-")
        if name in KINDS:
            raise ValueError(f'{KINDS[name][1].__module__} has a kind "{name}" already')
        KINDS[name] = (makes, function)
        return function

    return mark


picture = register("picture")  # draw(brush) -> SVG elements
motion = register("sheet")  # draw(brush, t) -> SVG elements of the moment t, 0 to 1
particles = register("particles")  # describe(brush) -> (settings, SVG elements of the texture)
sound = register("sound")  # play(seconds) -> samples between -1 and 1
