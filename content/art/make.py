#!/usr/bin/python3
"""Draws all pictures and skeletons of the game: make.py FOLDER [--only ATLAS].

It does nothing when the sources haven't changed since the last time, and doesn't write atlases that
would look the same.
"""
import argparse
import hashlib
from pathlib import Path

CONTENT = Path(__file__).resolve().parents[1]


def digest_of_sources():
    files = [*CONTENT.glob("art/*.py"), *CONTENT.glob("things/*.tsv"), CONTENT / "package-lock.json"]
    return hashlib.sha256(b"".join(file.read_bytes() for file in sorted(files))).hexdigest()


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("folder", type=Path)
    parser.add_argument("--only", metavar="ATLAS")
    options = parser.parse_args()
    digest, mark = digest_of_sources(), options.folder / "Atlas" / "drawn"
    if mark.exists() and mark.read_text() == digest:
        return
    import sheets  # this loads all drawings, which is slow and usually not needed
    mark.unlink(missing_ok=True)  # if this is interrupted, the next call starts again
    sheets.draw(options.folder, options.only)
    if not options.only:
        mark.write_text(digest)


if __name__ == "__main__":
    main()
