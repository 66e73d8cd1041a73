"""All kinds of the catalogue; importing the package registers them."""

from . import (
    battle,
    battle_display,
    cards,
    city,
    duel,
    effects,
    icons,
    interface,
    landscapes,
    line_up,
    music,
    people,
    realm,
    results,
    skills,
    sprays,
    stages,
    statues,
    town,
)  # noqa: F401
