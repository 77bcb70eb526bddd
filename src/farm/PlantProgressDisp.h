#pragma once

#include "farm/BuildableObject.h"
#include "map/things/ThingCtrller.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"

// Shows something that still grows: its name, the time left, and the gems that end this time now. After the
// player has paid for a crop, it shows the next one beside it.
class PlantProgressDisp : public Component {
  REFLECTED
 public:
  Ref<ProgressBar> Bar;
  Ref<Sprite> Icon;
  Ref<Label> CD, nameTxt, Cost;
  Ref<Object> QuickBtn;

  // Whether the player has just paid for another crop, and this one follows.
  bool GoesOnTo(const Ref<ThingCtrller>& crop) const { return crop && crop == next_; }
  void Set(const BuildablePtr& target, const Ref<ThingCtrller>& ctrller, const Delegate<void()>& onSwitch);

 private:
  Routine Tick();
  void onTime();  // updates time and cost
  void ShowRipe();
  void handleQuickBuy();
  void AccelerateFlower();
  void AccelerateTree();
  Ref<ThingCtrller> CheckAroundFlower(const Grid& bed, int subType) const;
  Ref<ThingCtrller> CheckQueueAroundFlower(int subType) const;

  int timeLeft() const { return target ? target->RemainingProgressTime() : 0; }
  Grid plantGrid() const { return target ? target->startGrid : Grid::Zero(); }  // only for scripts

  BuildablePtr target;
  Ref<ThingCtrller> ctrller;
  Ref<ThingCtrller> next_;  // the crop that is going to be shown, as the player has just paid
  Delegate<void()> onSwitch;
  Routine timer;
  int cost = 0;
};
