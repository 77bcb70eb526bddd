"""The icons and fonts of other authors. They are installed when the game is built."""
import hashlib
from functools import lru_cache
from pathlib import Path

LOCK_FILE = Path(__file__).resolve().parents[1] / "package-lock.json"
FOLDER = LOCK_FILE.parents[1] / "build/npm/node_modules"
ICONS = FOLDER / "@lobehub/fluent-emoji-flat/assets"
FREDOKA = FOLDER / "@expo-google-fonts/fredoka"


@lru_cache(None)
def digest():
    """Changes with the version of any package. Then all pictures must be drawn again."""
    return hashlib.sha256(LOCK_FILE.read_bytes()).hexdigest()[:16]
