#pragma once

// Not built yet: the build shop, which counts what the player has in stock (`StoredBuildings`).
struct ThingFactoryUI {
  static void InitRecyclables() {}
};
