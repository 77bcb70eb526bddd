#pragma once

#include "config/data/ground.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// A seed in the menu: how many the player has, or why it is locked.
class PlantIconDisp : public Component {
  REFLECTED
 public:
  Ref<Label> Count, NameTxt, LockTxt, HUD;
  Ref<Sprite> Icon;
  Ref<Object> Card, CountBkgnd, Lock, Arrow, HUDBkgnd;
  int DefId = 0, UnlockLevel = 0;
  bool isCollected = false;

  static int LevelOf(const Vd_plant_cropConfig& seed);
  static bool IsCollected(const Vd_plant_cropConfig& seed);
  static bool IsAvailable(const Vd_plant_cropConfig& seed);

  void Show(const Vd_plant_cropConfig& seed);
  // `name` is the id of a text, `icon` a picture.
  void Set(int seedId, int cropType, int unlockLevel, const std::string& name, bool isCollection, int count,
           const std::string& icon);
  void ShowDragged(int count);  // shows only the icon and how many are left

 protected:
  void OnEnable() override;
};
