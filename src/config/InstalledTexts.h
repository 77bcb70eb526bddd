#pragma once

// The texts of the installed release, in the player's language. Messages of the update need them before the
// game data is loaded.
struct InstalledTexts {
  static void Load();  // at once; does nothing when there are texts already
};
