#pragma once

// Keys and things on the map; fingers on widgets go on. Calls don't nest.
struct PlayerInput {
  static void DisablePlayerInput();
  static void EnablePlayerInput();
};
