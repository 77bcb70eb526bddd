#!/usr/bin/python3
"""Draws all pictures and skeletons of the game: make.py FOLDER. Sheets that would look the same are left alone."""
import sys
import time
from pathlib import Path

import buildings
import decorations
import effects
import ground
import machines
import people
import plants
import portraits
import shop
import trees
import vehicles
import workshops
import wrapping
from sheet import sheet, single

MAP_SHEETS = {
    "ground": (ground, ),
    "buildings": (buildings, ),
    "workshops": (workshops, ),
    "shop": (shop, ),
    "decorations": (decorations, ),
    "plants": (plants, trees),
    "vehicles": (vehicles, ),
    "people": (people, ),
    "effects": (effects, ),
}


def main():
    folder = Path(sys.argv[1])
    for name, families in MAP_SHEETS.items():
        start = time.monotonic()
        if sheet(folder / "Atlas", name, [picture for family in families for picture in family.pictures()]):
            print(f"Drew {name} in {time.monotonic() - start:.1f} s")
    if sheet(folder / "Atlas", "guide", people.guide_pictures() + portraits.faces()):
        print("Drew guide")
    single(folder / "goodssprite_package", wrapping.pictures())
    single(folder / "Characters", portraits.characters())
    single(folder / "FlowerLittleShopCharacters", portraits.partners())
    people.skeletons(folder / "Skeletons")
    machines.skeletons(folder / "Skeletons")


if __name__ == "__main__":
    main()
