#pragma once

#include "items/EntityData.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"

class LevelUnlockUI;

// One line of the price of land: how much there is of how much, and for how many gems the rest.
class LevelUnlockItem : public Component {
  REFLECTED
 public:
  Ref<Object> goIcon, goButton, goOkSpr, goBgGreen, goBgRed;
  Ref<Label> labStockText, labGemCount;
  Ref<EventListener> eveBtn;

  void Init(LevelUnlockUI* panel);
  void RequirementDisplay(const EntityData& need);  // shows the line; without one it is hidden
  void SelfButtonNormal(bool isNormal);
  bool isMatOk() const { return missing_ < 1; }

 private:
  void GetUnlockMaterial(Object* button);
  void Refresh();

  Ref<LevelUnlockUI> panel_;
  EntityData need_;
  int missing_ = 0, gemCost_ = 0;
};
