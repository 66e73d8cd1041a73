"""All kinds of the catalogue; importing the package registers them."""

from . import (
    battle_display,
    cards,
    city,
    effects,
    icons,
    interface,
    landscapes,
    music,
    people,
    realm,
    results,
    sprays,
    stages,
    statues,
    town,
)  # noqa: F401
