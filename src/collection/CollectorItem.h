#pragma once

#include "config/data/items.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"

// One thing of a suit: what it is, what it asks for, and how far the player is with that. A tap shows more.
class CollectorItem : public Component {
  REFLECTED
 public:
  bool isCollector = true;  // else a flower of the handbook
  Ref<Label> nameTxt, sliderTxt, unlockTxt;
  Ref<Sprite> itemIcon, itemFrameImg, itemBG, itemNameBG, needItemIcon, needItemFrameImg, needItemBG;
  Ref<Object> sideGo, doneGo, lockGo, progressBarGo, needItemGo, redGo, newGo;
  Ref<ProgressBar> progressBarSlider;

  void UpdateCollectorItemUI(int itemDefID);
  void UpdateCollectorItemUI();  // the same thing anew

 private:
  // What it asks for, and how much of that there is.
  struct Wish {
    int thing = 0;
    bool isForPieces = false;
    int count = 0, owned = 0;
  };
  enum class State { Locked, Finished, Open };

  Wish GetWish() const;
  State GetState() const;
  void ShowState(State state);
  void ShowWish(const Wish& wish);
  void OnCollectorItemClick();

  const Module_item_defConfig* itemDefConfig = nullptr;
  int itemDefID = 0;
};
