#pragma once

#include "engine/UIBasePanel.h"
#include "map/LevelUnlockItem.h"

// What a piece of land costs, and the button that opens it.
class LevelUnlockUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> trUnlockInfo;  // with the lines
  Ref<Object> goLockBtn;
  Ref<Label> labUnlockTip, labUnlockButton, labLockLabelTip;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // the number of the land
  void BtnUnlockMatOk();                   // it can be pressed when nothing is missing

 private:
  void OpenAgain();
  void UnlockClose(Object* button);
  void UnlockDo();

  std::vector<Ref<LevelUnlockItem>> lines;
  EntityList unlockEntitys;
  int BlockId = 0;
};
