#pragma once

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/GridLayout.h"

// Lets the player choose a face. Closing the window saves the choice.
class EditHeadIconPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> grid;
  Ref<Object> itemTempTrans;  // template for the cell of a face; each cell's name is its number

  void OnOpen(const Args& args) override;
  void Close(Object* obj = nullptr) override;
  void onClose() override;

 private:
  void Choose(Object* cell);
  static void Mark(const Ref<Object>& cell, bool isChosen);

  Ref<Object> lastChooseTrans;
};
