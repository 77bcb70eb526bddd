#pragma once

#include "config/data/items.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"

// The cell of one thing in a suit: its picture, what it asks for and a progress bar. A tap opens its window.
class CollectorItem : public Component {
  REFLECTED
 public:
  bool isCollector = true;  // else a flower of the handbook
  Ref<Label> nameTxt, sliderTxt, unlockTxt;
  Ref<Sprite> itemIcon, itemFrameImg, itemBG, itemNameBG, needItemIcon, needItemFrameImg, needItemBG;
  Ref<Object> sideGo, doneGo, lockGo, progressBarGo, needItemGo, redGo, newGo;
  Ref<Object> readyGo;  // the tick for a player who has all that is still asked for
  Ref<ProgressBar> progressBarSlider;

  void UpdateCollectorItemUI(int itemDefID);
  void UpdateCollectorItemUI();  // shows the same thing again, after a change

 private:
  // The item that is asked for, how many are needed, and how many were handed in or found.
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
