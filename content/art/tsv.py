"""Reads what people write about the things in content/things."""
import csv
from pathlib import Path

FOLDER = Path(__file__).resolve().parents[1] / "things"


def rows(table):
    with open(FOLDER / f"{table}.tsv", encoding="utf-8-sig", newline="") as file:
        return list(csv.DictReader(file, delimiter="\t"))
