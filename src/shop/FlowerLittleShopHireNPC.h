#pragma once

// Not built yet: the hired partner of the little shop, who walks through the town.

struct FlowerLittleShopHireNPC {
  static void CheckStartNPC() {}  // he comes as soon as his feature is open
  static void ClearNPC() {}
};
