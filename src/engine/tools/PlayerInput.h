#pragma once

// Switches keys and touches on the map off and on. Touches on widgets still work. Two calls of `off` need
// only one of `on`.
struct PlayerInput {
  static void DisablePlayerInput();
  static void EnablePlayerInput();
};
