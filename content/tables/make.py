#!/usr/bin/python3
"""Makes the tables, texts and towns that the game reads: make.py FOLDER

Tables that have a file in this folder are taken from it. The others are computed from content/things.
Everything is checked first, and files that haven't changed aren't written. The times of tables.made and
texts.made tell when any table or text last changed.
"""
import hashlib
import sys
from pathlib import Path

import check
import events
import goals
import guide
import land
import orders
import player
import production
import shops
import texts
import things
import towns
from source import CONTENT, expand, read, write

MAKERS = (things, production, shops, orders, land, player, goals, events, guide)


def typed_tables():
    paths = sorted(CONTENT.glob("tables/*Config.tsv"))
    return {path.stem: [{column: expand(cell) for column, cell in row.items()} for row in read(path)]
            for path in paths}


def main(folder):
    tables = typed_tables()
    for maker in MAKERS:
        tables.update((name, make()) for name, make in maker.TABLES.items())
    languages = {name: texts.language(name) for name in texts.LANGUAGES}
    places = towns.all_towns(tables)
    check.check(tables, languages)
    for kind, names in (("towns", places), ("texts", languages)):
        for path in (folder / kind).glob("*.tsv"):
            if path.stem not in names:
                path.unlink()  # or the server would still read it, and players download it
    renew(folder / "tables.made", {
        folder / kind / f"{name}.tsv": rows
        for kind, sheets in (("tables", tables), ("towns", places)) for name, rows in sheets.items()
    })
    renew(folder / "texts.made",
          {folder / "texts" / f"{name}.tsv": texts.rows(language) for name, language in languages.items()})


def renew(mark, files):
    """Writes the files. The mark gets a new time if any of them has changed since it was written. The build then
    makes everything again that depends on it."""
    for path, rows in files.items():
        write(path, rows)
    digest = hashlib.sha256(b"".join(path.read_bytes() for path in files)).hexdigest()
    if not mark.exists() or mark.read_text() != digest:
        mark.write_text(digest)


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    main(Path(sys.argv[1]))
