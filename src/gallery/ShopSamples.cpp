/*
 * Registers samples of the flower stand's windows for selling and buying. Each one builds the
 * parameter object that its window takes. One also taps through the window by timer, and another
 * leaves an item in `JumpCenter`.
 */
#include "core/time/Defer.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/WindowName.h"
#include "gallery/Finger.h"
#include "gallery/Samples.h"
#include "items/goods/EntityData.h"
#include "shop/FlowerStandBuyItemUI.h"
#include "shop/FlowerStandSellUI.h"

namespace {

Args Stand(int last = -1, int wrapping = -1)
{
  const auto param = std::make_shared<FlowerStandSellUI::OpenParam>();
  param->flowerStandDefId = 28120001;
  param->lastItemDefId = last;
  param->lastPackageDefId = wrapping;
  return {std::static_pointer_cast<SelectDepotItemUI::OpenParam>(param)};
}

Args StandWith(const std::vector<std::string>& taps)
{
  // The times count from this call: two taps come after 0.5 and 0.8 seconds, within the default
  // `seconds` of 1. A third would come after 1.1, so a longer list needs a sample with more
  // `seconds`.
  float seconds = 0.2f;  // at first the window takes no tap
  for (const std::string& tap : taps) {
    seconds += 0.3f;
    // The lambda keeps its own copy of `tap`, as the list is gone when the timer fires.
    Defer::Seconds(seconds, [tap] { Finger::Tap("UI Root/FlowerStandSellUI/Frame/" + tap); });
  }
  return Stand();
}

Args BuyMore()
{
  const auto param = std::make_shared<FlowerStandBuyItemUI::OpenParam>();
  param->tip = "You have none left. Buy some?";
  param->item = EntityData(EntityBehaviourType::Gain, 50010002, 20);
  param->cost = EntityData("0741111000001", 140);
  param->okTxt = "OK";
  param->cancelTxt = "Cancel";
  return {param};
}

REGISTER Samples{
    {WindowName::FlowerStandSell, [] { return Stand(); }},
    {WindowName::FlowerStandSell, [] { return Stand(40010004, 50010002); }, "again"},
    {WindowName::FlowerStandSell,
     [] {
       return StandWith({"Flowers/List/View/Grid/5", "Wrapping/View/Grid/1"});
     },
     "chosen"},
    {WindowName::FlowerStandSell,
     [] {
       // The item goes through the shared `JumpCenter`, so it is set here, before the window
       // opens.
       JumpCenter::Instance()->itemID = 42010003;
       return Stand();
     },
     "goods"},
    {WindowName::FlowerStandBuyItemUI, BuyMore},
};

}  // namespace
