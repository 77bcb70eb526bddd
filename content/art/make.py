#!/usr/bin/python3
"""Draws all pictures and skeletons of the game: make.py FOLDER. Sheets that would look the same are left alone."""
import sys
import time
from pathlib import Path

import awards
import buildings
import decorations
import effects
import ground
import heads
import icons
import kit
import machines
import marks
import people
import plants
import portraits
import shop
import title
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
WINDOW_SHEETS = {"ui": (kit, marks, awards, heads), "icons": (icons, )}


def draw(folder, name, families, pixels_per_unit):
    start = time.monotonic()
    if sheet(folder, name, [picture for family in families for picture in family.pictures()], pixels_per_unit):
        print(f"Drew {name} in {time.monotonic() - start:.1f} s")


def main():
    folder = Path(sys.argv[1])
    for name, families in MAP_SHEETS.items():
        draw(folder / "Atlas", name, families, 25)
    for name, families in WINDOW_SHEETS.items():
        draw(folder / "Atlas", name, families, 100)
    if sheet(folder / "Atlas", "guide", people.guide_pictures() + portraits.faces()):
        print("Drew guide")
    single(folder / "goodssprite_package", wrapping.pictures())
    single(folder / "goodssprite_sprite", icons.goods())
    single(folder / "goodssprite_gift", icons.gifts())
    single(folder / "Title", title.pictures(), 1.5)
    single(folder / "NoticeBackgrounds", title.behind_notices())
    single(folder / "Characters", portraits.characters())
    single(folder / "FlowerLittleShopCharacters", portraits.partners())
    people.skeletons(folder / "Skeletons")
    machines.skeletons(folder / "Skeletons")


if __name__ == "__main__":
    main()
