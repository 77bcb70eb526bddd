#pragma once

#include <memory>
#include <vector>

#include "core/Singleton.h"
#include "platform/base/Ref.h"

class ThingCtrller;
class ThingOnMap;

// Leads the player to where a thing is made or sold: to a building, which is tapped for them, to a window or
// to the build shop. The table `Vd_game_guide_goConfig` says where each jump goes.
class JumpCenter : public SingletonProvider<JumpCenter> {
 public:
  using Things = std::vector<std::shared_ptr<ThingOnMap>>;

  int itemID = 0;  // to be shown by the window that opens next, which sets it to -1
  bool isAutoFocus = true;
  bool onlyFocusAndScale = false;      // the next jump only shows the thing
  bool scaleThingFactoryIcon = false;  // the build shop makes the item bounce

  void GoGoGo(int jumpID, int itemID);

  // On the map, whose folders come later: these are written there.
  void ThingGoGoGo(int defID);
  void GoToThings(const std::vector<int>& ids, bool areSubtypes);
  void JumpToThingByThings(const Things& things);
  void Go(const std::shared_ptr<ThingOnMap>& thing, const Ref<ThingCtrller>& controller);
};
