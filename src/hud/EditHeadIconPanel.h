#pragma once

#include "engine/UIBasePanel.h"
#include "platform/widgets/GridLayout.h"

// Lets the player choose a face. Closing takes it over.
class EditHeadIconPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> grid;
  Ref<Object> itemTempTrans;  // the cell of a face, which gets its number as name

  void OnOpen(const Args& args) override;
  void Close(Object* obj = nullptr) override;
  void onClose() override;

 private:
  void Choose(Object* cell);
  static void Mark(const Ref<Object>& cell, bool isChosen);

  Ref<Object> lastChooseTrans;
};
