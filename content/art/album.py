"""Keeps every picture that was drawn, so that only changed ones are drawn again.

All checkouts on a machine share these pictures, like the compiler's results.
"""
import os
import threading
import time
from contextlib import contextmanager
from pathlib import Path

from PIL import Image
from PIL.PngImagePlugin import PngInfo

import packages

FOLDER = Path(os.environ.get("XDG_CACHE_HOME") or Path.home() / ".cache") / "verdania" / "pictures"
DAY = 24 * 60 * 60


def file_of(digest):
    return FOLDER / packages.digest() / digest[:2] / f"{digest[2:]}.png"


@contextmanager
def whole(file):
    """Gives another name under which to write this file, and renames the file at the end. So it is never half
    written, even if the build is interrupted or another process writes it too."""
    part = file.with_suffix(f".{os.getpid()}-{threading.get_native_id()}")
    yield part
    part.replace(file)


def load(digest):
    """Returns the picture that was drawn for this digest, and how much was cut off. None if it isn't
    there."""
    file = file_of(digest)
    try:
        image = Image.open(file)
        image.load()
        os.utime(file)
    except (OSError, SyntaxError):  # the library raises this for a damaged file
        return None
    return image, tuple(int(side) for side in image.info["cut"].split())


def keep(digest, image, cut):
    note, file = PngInfo(), file_of(digest)
    note.add_text("cut", f"{cut[0]} {cut[1]}")
    file.parent.mkdir(parents=True, exist_ok=True)
    with whole(file) as part:
        image.save(part, "PNG", pnginfo=note, compress_level=1)


def forget_old(days=30):
    """Deletes pictures that nobody has used for this many days. It looks for them only once a day."""
    mark = FOLDER / "looked"
    if not FOLDER.exists() or mark.exists() and time.time() - mark.stat().st_mtime < DAY:
        return
    mark.touch()
    for file in FOLDER.rglob("*.*"):
        if time.time() - file.stat().st_mtime > days * DAY:
            file.unlink(missing_ok=True)
