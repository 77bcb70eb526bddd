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
  void RequirementDisplay(const EntityData& need);  // fills and shows the line
  void SelfButtonNormal(bool isNormal);
  bool isMatOk() const { return changeCount < 1; }
  void GetUnlockMaterial(Object* button = nullptr);  // without a button it pays at once

  // Only for scripts
  int itemId() const { return need_.itemDefId; }
  int baseCount() const { return need_.count; }

 private:
  void Refresh();
  void DisplayIfPrepared(bool isOk);  // a check mark, or the button that buys what is missing

  Ref<LevelUnlockUI> levelUnlock;
  EntityData need_;
  int changeCount = 0, gemCost = 0;  // how many are missing, and what they cost
};
