"""Tells which pictures are in which sheet, and where the game finds the sheets."""
import album
import awards
import buildings
import decorations
import effects
import fair
import feast
import founding
import ground
import handbook
import heads
import hills
import icons
import june
import kit
import machines
import marks
import newspaper
import people
import plants
import pond
import portraits
import post
import road
import shop
import sights
import squares
import station
import store
import title
import travels
import trees
import vehicles
import visitors
import workshops
import wrapping
from sheet import sheet, single

MAP_SCALE, WINDOW_SCALE = 25, 100  # pixels for each unit

ATLASES = {
    "ground": (MAP_SCALE, ground.pictures, hills.pictures, pond.pictures, squares.pictures),
    "buildings": (MAP_SCALE, buildings.pictures, fair.pictures),
    "workshops": (MAP_SCALE, workshops.pictures),
    "shop": (MAP_SCALE, shop.pictures),
    "decorations": (MAP_SCALE, decorations.pictures, sights.pictures),
    "plants": (MAP_SCALE, plants.pictures, trees.pictures),
    "vehicles": (MAP_SCALE, vehicles.pictures),
    "people": (MAP_SCALE, people.pictures),
    "effects": (MAP_SCALE, effects.pictures),
    "guide": (MAP_SCALE, june.pictures, portraits.faces),
    "ui": (WINDOW_SCALE, kit.pictures, marks.pictures, awards.pictures, heads.pictures, station.pictures, post.pictures,
           road.pictures, portraits.counter),
    "faces": (WINDOW_SCALE, heads.large),
    "icons": (WINDOW_SCALE, icons.pictures),
    "travels": (WINDOW_SCALE, travels.pictures),
    "newspaper": (WINDOW_SCALE, newspaper.pictures),
    "handbook": (WINDOW_SCALE, handbook.pictures),
    "presents": (WINDOW_SCALE, visitors.pictures, store.pictures, feast.pictures, machines.pictures),
}


def draw(folder, only=None):
    """Draws all sheets, or only one."""
    for name, (pixels_per_unit, *families) in ATLASES.items():
        if only in (None, name):
            sheet(folder / "Atlas", name, [picture for family in families for picture in family()], pixels_per_unit)
    if only:
        return
    single(folder / "goodssprite_package", wrapping.pictures())
    single(folder / "goodssprite_sprite", icons.goods())
    single(folder / "goodssprite_gift", icons.gifts())
    single(folder / "goodssprite_carried", icons.carried(), 0.5)
    single(folder / "Title", title.pictures(), 1.5)
    single(folder / "Travels", travels.views(), 1.5)
    single(folder / "NoticeBackgrounds", title.behind_notices())
    single(folder / "GuildOrder", [road.road()], 2)
    single(folder / "Characters", portraits.characters(), 1.5)
    single(folder / "GuildHouse", [founding.picture()], 2)
    single(folder / "FlowerLittleShopCharacters", portraits.partners(), 1.5)
    people.skeletons(folder / "Skeletons")
    june.skeleton().write(folder / "Skeletons", "june_large")
    machines.skeletons(folder / "Skeletons")
    album.forget_old()
