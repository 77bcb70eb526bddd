#pragma once

#include "farm/BuildableObject.h"
#include "map/ThingCtrller.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"

// What still grows: its name, how long it takes, and what it costs to have it now. After a crop was hurried
// it goes on to the next one beside it, as long as the player keeps pressing.
class PlantProgressDisp : public Component {
  REFLECTED
 public:
  Ref<ProgressBar> Bar;
  Ref<Sprite> Icon;
  Ref<Label> CD, nameTxt, Cost;
  Ref<Object> QuickBtn;

  void Set(const BuildablePtr& target, const Ref<ThingCtrller>& ctrller, const Delegate<void()>& onSwitch);

 private:
  Routine Tick();
  bool onTime();  // false once it is ripe
  void ShowRipe();
  void handleQuickBuy();
  void AccelerateFlower();
  Ref<ThingCtrller> CheckAroundFlower(const Grid& bed) const;
  Ref<ThingCtrller> CheckQueueAroundFlower() const;

  BuildablePtr target;
  Ref<ThingCtrller> ctrller;
  Delegate<void()> onSwitch;
  Routine timer;
  int cost = 0;
};
