#pragma once

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// Asks how many of a thing the player hands in.
class HandInPicker : public Component {
  REFLECTED
 public:
  Ref<Sprite> submitDialogIconImg;
  Ref<Label> submitCountTxt;
  Ref<Object> addBtn, subBtn;

  // Proposes all that is needed, but keeps one for the player if there is no more than that.
  void Open(int itemDefId, int needCount);
  void Close() { object()->SetActive(false); }
  bool isOpen() const { return object()->activeSelf(); }
  int count() const { return count_; }

 private:
  int Owned() const;
  void OnAddBtnClick();
  void OnSubBtnClick();
  void OnMaskBtnClick() { Close(); }
  void ShowCount();

  int itemDefId_ = 0, needCount_ = 0, count_ = 0;
};
