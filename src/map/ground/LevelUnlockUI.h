#pragma once

#include "engine/windows/UIBasePanel.h"
#include "map/ground/LevelUnlockItem.h"

// Shows what a piece of land costs, with the button that opens it.
class LevelUnlockUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> trUnlockInfo;  // holds the lines of the price
  Ref<Object> goLockBtn;
  Ref<Label> labUnlockTip, labUnlockButton, labLockLabelTip, labLand;

  void InitPanel() override;
  void OnOpen(const Args& args) override;      // the argument is the number of the land
  void BtnUnlockMatOk();                       // lets the button be pressed when nothing is missing
  void UnlockClose(Object* button = nullptr);  // a tapped button may ask for a second tap

 private:
  void OpenAgain();
  void UnlockDo(int blockId);

  std::vector<Ref<LevelUnlockItem>> lines_;
  EntityList unlockEntitys;
  int BlockId = 0;
};
