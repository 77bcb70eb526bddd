"""Packs vector pictures into sheets: one texture for each scale, and a list of the pictures with their
places."""
import hashlib
import io
import json
import os
import subprocess
from collections import Counter
from concurrent.futures import ThreadPoolExecutor
from dataclasses import dataclass, replace
from functools import lru_cache

import numpy as np
from PIL import Image
from PIL.PngImagePlugin import PngInfo

import album
import packages

SCALES = (1, 2)
LARGEST_PAGE = 4096
GAP = 2


@dataclass
class Picture:
    name: str
    svg: str  # the content of the <svg> element, in pixels at scale 1, y down
    size: tuple  # width and height of the canvas
    origin: tuple  # the point of the canvas that the game puts in place
    border: tuple = None  # left, bottom, right, top for nine-slicing
    trim: bool = True  # cuts off transparent edges
    repeated: bool = False  # the game puts it side by side without a gap
    outlined: bool = False  # also writes its outline, for things that are only touched where they are visible
    also: tuple = ()  # more names by which the game finds it
    fitted: tuple = None  # cuts out the visible part and brings it to this size


def sheet(folder, name, pictures, pixels_per_unit=25):
    """Writes <name>.atlas and its textures. Does nothing if the files in the folder already show the same."""
    pictures = list(pictures)
    names = Counter(called for picture in pictures for called in (picture.name, *picture.also))
    doubles = sorted(called for called, count in names.items() if count > 1)
    if doubles:
        raise SystemExit(f"sheet {name}: two pictures are called {', '.join(doubles)}")
    list_file = folder / f"{name}.atlas"
    digest = digest_of(pixels_per_unit, pictures)
    if list_file.exists() and json.loads(list_file.read_text())["digest"] == digest:
        return False

    folder.mkdir(parents=True, exist_ok=True)
    list_file.unlink(missing_ok=True)  # if this is interrupted, the next call draws the textures again
    pages, places = [], []
    for scale in SCALES:
        texture = f"{name}.png" if scale == 1 else f"{name}@{scale}.png"
        pages.append({"scale": scale, "texture": texture})
        places.append(draw_page(folder / texture, pictures, scale))
    images = [
        described(picture, [page[k] for page in places]) | {"name": called}
        for k, picture in enumerate(pictures) for called in (picture.name, *picture.also)
    ]
    with album.whole(list_file) as part:
        part.write_text(
            json.dumps({"digest": digest, "pixelsPerUnit": pixels_per_unit, "pages": pages, "images": images},
                       separators=(",", ":")))
    return True


def single(folder, pictures, scale=1):
    """Writes each picture as a texture of its own, for pictures that the game loads one by one."""
    folder.mkdir(parents=True, exist_ok=True)
    for picture in pictures:
        file, digest = folder / f"{picture.name}.png", digest_of(picture, scale, GAP)
        if not file.exists() or Image.open(file).info.get("digest") != digest:
            note = PngInfo()
            note.add_text("digest", digest)
            with album.whole(file) as part:
                with_soft_edges(rasterise(picture, scale)[0]).save(part, "PNG", pnginfo=note, compress_level=4)


def digest_of(*drawn):
    return hashlib.sha256(repr(drawn).encode()).hexdigest()


def described(picture, places):
    (width, height), (x, y) = picture.fitted or picture.size, picture.origin
    entry = {
        "name": picture.name, "size": [width, height], "pivot": [round(x / width, 5),
                                                                 round(1 - y / height, 5)]
    }
    if picture.border:
        entry["border"] = picture.border
    if picture.outlined:
        entry["outline"] = outline(picture)
    return entry | {"places": places}


def outline(picture, bands=7):
    """The corners of the solid part, counted from the picture's origin in pixels at scale 1, with y
    upwards. They go down the left side and up the right side."""
    solid = rasterise(replace(picture, trim=False),
                      1)[0].getchannel("A").point(lambda alpha: 255 * (alpha > 128))
    _, top, _, bottom = solid.getbbox()
    left, right = [], []
    for band in range(bands):
        start, end = (top + (bottom - top) * (band + side) // bands for side in (0, 1))
        box = solid.crop((0, start, solid.width, end)).getbbox()
        if box:
            middle = picture.origin[1] - (start + end) / 2
            left.append([box[0] - picture.origin[0], middle])
            right.append([box[2] - picture.origin[0], middle])
    return left + right[::-1]


def draw_page(file, pictures, scale):
    """Draws all pictures on one texture. Returns x, y, width and height of each one, and how much was cut
    off on its left and above."""
    with ThreadPoolExecutor(os.cpu_count()) as threads:
        drawn = list(threads.map(lambda picture: rasterise(picture, scale), pictures))
    page_size, corners = arrange([image.size for image, _ in drawn], file)
    page = Image.new("RGBA", page_size)
    for picture, (image, _), (x, y) in zip(pictures, drawn, corners):
        if picture.repeated:  # its edges go on for a pixel, or the screen would mix them with the clear pixels
            for across, down in ((-1, 0), (1, 0), (0, -1), (0, 1)):
                page.paste(image, (x + across, y + down))
        page.paste(image, (x, y))
    with_soft_edges(page).save(file, compress_level=4)
    return [[*corner, *image.size, *cut] for (image, cut), corner in zip(drawn, corners)]


def with_soft_edges(page):
    """Gives the clear pixels beside a picture the same colour. The screen mixes neighbouring pixels. With
    black ones, dark lines would appear between the tiles of the ground."""
    pixels = np.asarray(page).astype(np.uint16)
    colours, known = pixels[..., :3] * (pixels[..., 3:] > 0), (pixels[..., 3:] > 0).astype(np.uint16)
    for _ in range(GAP):
        total, count = np.zeros_like(colours), np.zeros_like(known)
        for axis in (0, 1):
            for step in (-1, 1):
                total += np.roll(colours, step, axis)
                count += np.roll(known, step, axis)
        found = (known == 0) & (count > 0)
        colours = np.where(found, total // np.maximum(count, 1), colours)
        known |= found
    return Image.fromarray(np.concatenate([colours, pixels[..., 3:]], axis=2).astype(np.uint8), "RGBA")


def rasterise(picture, scale):
    """Returns the picture as pixels, and how much was cut off on its left and above."""
    digest = digest_of(picture.svg, picture.size, picture.fitted, picture.trim, scale)
    known = album.load(digest)
    if not known:
        known = draw(picture, scale)
        album.keep(digest, *known)
    return known


def draw(picture, scale):
    width, height = picture.size
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">{picture.svg}</svg>'
    made = subprocess.run(["rsvg-convert", "--unlimited", "-z", str(scale)], input=svg.encode(),
                          capture_output=True, env=os.environ | {"FONTCONFIG_FILE": fonts()})
    if made.returncode:
        raise SystemExit(f"{picture.name}: {made.stderr.decode()}")
    image = Image.open(io.BytesIO(made.stdout)).convert("RGBA")
    if picture.fitted:
        image = fit(image, [side * scale for side in picture.fitted])
    box = image.getbbox() if picture.trim else None
    return (image.crop(box), box[:2]) if box else (image, (0, 0))


@lru_cache(None)
def fonts():
    """The few letters on pictures use the game's own fonts."""
    settings = packages.FOLDER.parent / "fonts.conf"
    with album.whole(settings) as part:
        part.write_text('<?xml version="1.0"?><!DOCTYPE fontconfig SYSTEM "fonts.dtd"><fontconfig>'
                        f'<dir>{packages.FREDOKA}</dir>'
                        '<cachedir prefix="xdg">fontconfig</cachedir></fontconfig>')
    return str(settings)


def fit(image, size):
    """Cuts out the visible part, makes it as large as possible, and puts it into the middle of a clear
    picture."""
    drawn = image.crop(image.getbbox())
    drawn.thumbnail(size, Image.LANCZOS)
    fitted = Image.new("RGBA", size)
    fitted.paste(drawn, ((size[0] - drawn.width) // 2, (size[1] - drawn.height) // 2))
    return fitted


def arrange(sizes, file):
    """Arranges the pictures in rows, the highest first, on the smallest page that has room for them."""
    order = sorted(range(len(sizes)), key=lambda k: (-sizes[k][1], -sizes[k][0]))
    for width in (128, 256, 512, 1024, 2048, LARGEST_PAGE):
        corners, x, y, row = [None] * len(sizes), 0, 0, 0
        for k in order:
            wide, high = sizes[k]
            if x + wide > width:
                x, y, row = 0, y + row + GAP, 0
            corners[k] = (x, y)
            x, row = x + wide + GAP, max(row, high)
        fits = max(wide for wide, _ in sizes) <= width and y + row <= LARGEST_PAGE
        if fits and (y + row <= width or width == LARGEST_PAGE):
            return (width, y + row), corners
    raise SystemExit(f"{file.name}: more pictures than a page of {LARGEST_PAGE} pixels holds")
