#pragma once

// Switches that many features use.
struct Utility {
  // Keys and things on the map; fingers on widgets go on. Calls don't nest.
  static void DisablePlayerInput();
  static void EnablePlayerInput();
};
