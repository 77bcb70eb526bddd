#pragma once

#include "items/goods/EntityData.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"

class LevelUnlockUI;

// One line of the price of land: how much the player has and needs, and how many gems the missing part costs.
class LevelUnlockItem : public Component {
  REFLECTED
 public:
  Ref<Object> goIcon, goButton, goOkSpr, goBgGreen, goBgRed;
  Ref<Label> labStockText, labGemCount;
  Ref<EventListener> eveBtn;

  void Init(LevelUnlockUI* panel);
  void RequirementDisplay(const EntityData& need);  // fills the line; hides it when there is nothing to show
  void SelfButtonNormal(bool isNormal);
  bool isMatOk() const { return missing_ < 1; }
  void GetUnlockMaterial(Object* button = nullptr);  // without a button it pays at once

 private:
  void Refresh();

  Ref<LevelUnlockUI> panel_;
  EntityData need_;
  int missing_ = 0, gemCost_ = 0;
};
