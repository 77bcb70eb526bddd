#pragma once

#include <memory>
#include <vector>

#include "core/basics/Singleton.h"
#include "platform/base/Ref.h"

class ThingCtrller;
class ThingOnMap;

// Leads the player to the place where a thing is made or sold: it taps a building, or opens a window or the
// build shop. The table `Vd_game_guide_goConfig` says where each jump leads.
class JumpCenter : public SingletonProvider<JumpCenter> {
 public:
  using Things = std::vector<std::shared_ptr<ThingOnMap>>;

  int itemID = 0;                      // the item that the next window shows; that window sets it back to -1
  int seedID = 0;                      // the seed that the menu of seeds shows when it opens next; 0 for none
  bool onlyFocusAndScale = false;      // the next jump only shows the thing and opens nothing
  bool scaleThingFactoryIcon = false;  // the item bounces in the build shop
  double lastJump = -1000;             // its `Clock::realTime`

  void GoGoGo(int jumpID, int itemID);
  void GoToBuildShop(int itemID);  // the item bounces there

  // Written in `catalogue/JumpToThings.cpp`, which is in a higher folder.
  void ThingGoGoGo(int defID);
  void GoToThings(const std::vector<int>& ids, bool areSubtypes);
  void JumpToThingByThings(const Things& things);
  void Go(const std::shared_ptr<ThingOnMap>& thing, const Ref<ThingCtrller>& controller);
};
