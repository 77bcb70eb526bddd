"""The texts of each language: those in content/texts, and sentences that are made from the tables of
things."""
import re
import subprocess

import worth
from source import CONTENT, kind, read, subtype, things
from things import decorations, buildings, levels

LANGUAGES = [row["form"] for row in read(CONTENT / "tables" / "Vd_game_languageConfig.tsv")]


class Texts(dict):
    """Gives the id of a missing text, and remembers it. check.py tells about all of them later."""
    def __init__(self, texts):
        super().__init__(texts)
        self.missing = set()

    def __missing__(self, name):
        self.missing.add(name)
        return name


def source(thing, texts):
    """Tells where a thing comes from. A text with the id s_<id> is used instead, if there is one."""
    if thing in worth.flowers:
        return texts["source_pond" if subtype(thing) == 4002 else "source_bed"]
    if thing in worth.fruits:
        return texts["source_tree"].format(texts[f"n_{worth.fruits[thing]['id']}"])
    if thing in worth.recipes:
        return texts["source_made"].format(texts[f"n_{worth.recipes[thing]['made_in']}"])
    row = decorations.get(thing) or buildings.get(thing)
    return texts["source_town" if row and not row["price"] else "source_shop"]


def words(texts):
    """The Chinese words of the texts, with blanks between them. The game doesn't end lines within them."""
    command = ["node", CONTENT / "tables" / "words.js"]
    found = subprocess.run(command, input="\n".join(texts.values()), stdout=subprocess.PIPE, check=True,
                           encoding="utf-8").stdout.split()
    names = [text for name, text in texts.items() if re.fullmatch(r"n_\d+", name) and 2 <= len(text) <= 4]
    return " ".join(sorted({*found, *names}))


def language(name):
    texts = Texts((row["txtId"], row["value"]) for row in read(CONTENT / "texts" / f"{name}.tsv"))
    for thing in levels:
        if kind(thing) != 14:
            texts.setdefault(f"s_{thing}", source(thing, texts))
    # If a condition counts more than one, the game uses the text whose id ends with "_s".
    for mission, row in things("missions").items():
        if row["title"]:
            texts[f"t_{mission}_s"] = texts[f"t_{mission}"]
    texts["words"] = words(texts) if name == "zhcn" else ""
    return texts


def rows(texts):
    return [{"txtId": name, "value": text} for name, text in texts.items()]
