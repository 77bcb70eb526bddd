/*
 * Counts down the time of one growing crop or fruit tree and ends it for gems. Set stores the
 * thing and starts Tick, which calls onTime once a second until no time is left, then opens the
 * plant window again for the ripe thing. Paying for a crop goes on to a growing neighbour of the
 * same kind. For this, next_ must be set before ForceClick, as GoesOnTo and Set compare the new
 * crop with it.
 */
#include "farm/PlantProgressDisp.h"

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/FlowerCtrller.h"
#include "farm/PlantRequests.h"
#include "farm/TreeCare.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/PayTap.h"
#include "items/town/BuildingProxy.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"

REFLECT(PlantProgressDisp, Component, Bar, Icon, CD, nameTxt, Cost, QuickBtn, handleQuickBuy)

void PlantProgressDisp::Set(const BuildablePtr& newTarget, const Ref<ThingCtrller>& newCtrller,
                            const Delegate<void()>& newOnSwitch)
{
  target = newTarget;
  ctrller = newCtrller;
  onSwitch = newOnSwitch;
  nameTxt->SetText(ID::ItemName(target->ID()));
  Icon->spriteName = ID::IIcon(target->ID());
  StopRoutine(timer);
  // The price is new, also if the plant before had the same. But somebody who pays for a whole row, with one
  // tap after the other, knows it.
  if (ctrller != std::exchange(next_, {})) cost = 0;
  // With cost at 0, a price above 0 counts as a rise here and ShowsNew runs. For the next crop of
  // a row the old price stays: from 5 to 4 gems nothing happens, from 5 to 6 it runs.
  onTime();
  if (timeLeft() > 0) StartRoutine(timer = Tick());
}

Routine PlantProgressDisp::Tick()
{
  do {
    co_await Seconds(1);
    onTime();
  } while (timeLeft() > 0);
  ShowRipe();
}

void PlantProgressDisp::onTime()
{
  const int left = timeLeft();
  const int before = std::exchange(cost, left > 0 ? target->AccelerateCost() : 0);
  if (cost > before) Ui::ShowsNew(*QuickBtn);  // the tap may be meant for what was there before
  Bar->SetValue(target->Progress());
  CD->SetText(left > 0 ? TimeStringFormat::FormatCDTime(left) : "");
  Cost->SetText(cost > 0 ? std::to_string(cost) : TextOf("speedUp_free"));
  Utility::FindGameObject(QuickBtn, "item_icon")->SetActive(cost > 0);
  QuickBtn->Get<Sprite>()->spriteName = cost > 0 ? "button_gem" : "button_green";
}

// Shows the scissors instead.
void PlantProgressDisp::ShowRipe()
{
  auto* const windows = KelEngine::UI::UIModule::Instance();
  const BuildablePtr here = PlantProxy::Automatic()->GetBuildableObject(target->startGrid);
  if (!windows->IsOpen(WindowName::PlantUI) || !here) return;
  const auto plant = std::dynamic_pointer_cast<PlantInfo>(here);
  windows->GetWindow(WindowName::PlantUI)
      ->Open({plant ? plant->cropConfig->type : here->Type(), here, PlantInfo::Stage::Maturity, Value(),
              ctrller, true});
}

void PlantProgressDisp::handleQuickBuy()
{
  if (!target || target->RemainingProgressTime() <= 0) return;
  // The shown price may be up to a second old, and CanPay and the request must use the same one.
  onTime();  // updates the cost
  if (!PayTap::CanPay(QuickBtn, cost)) return;
  std::dynamic_pointer_cast<TreeInfo>(target) ? AccelerateTree() : AccelerateFlower();
}

void PlantProgressDisp::AccelerateTree()
{
  TreeCare::Hurry(std::dynamic_pointer_cast<TreeInfo>(target), cost);
  onTime();
  if (timeLeft() <= 0) ShowRipe();
}

void PlantProgressDisp::AccelerateFlower()
{
  const Grid bed = target->startGrid;
  PlantProxy* const plants = PlantProxy::Automatic();
  std::make_shared<PlantPayForSpeedUpReq>(AppData::USER_ID, bed, cost, ServerTime::Now())->Do();
  plants->PayForSpeedUp(bed);
  EntityManager::Instance()->ChangeDiamond(-cost);
  onSwitch();
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  // Remembers this bed for when the row ends. If it has two growing neighbours, the first is taken
  // now, and the other can be found from here later.
  plants->EnQueue(bed);
  const int subType = ID::ItemSubType(target->ID());
  if ((next_ = CheckAroundFlower(bed, subType))) return next_->ForceClick(false);
  if ((next_ = CheckQueueAroundFlower(subType))) return next_->ForceClick(true);
  // Otherwise Tick would wake once more and could open the window a second time.
  StopRoutine(timer);
  onTime();
  ShowRipe();
}

// Looks at the four beds beside this one and returns the first on which this kind of flower still grows.
Ref<ThingCtrller> PlantProgressDisp::CheckAroundFlower(const Grid& bed, int subType) const
{
  const auto building = BuildingProxy::Automatic()->GetBuildingInfoByGrid2(bed);
  // Beds count as squares here. A bed from X 12 to 13 has the length 2, so from (12, 7) the loop
  // looks at (14, 7), (12, 9), (10, 7) and (12, 5).
  const int length = building ? building->endGrid.X() - building->startGrid.X() + 1 : 1;
  for (const Grid way : {Grid(length, 0), Grid(0, length), Grid(-length, 0), Grid(0, -length)}) {
    const auto flower = FlowerCtrller::At(bed + way);
    if (flower && flower->status != FlowerCtrller::Status::Maturity &&
        ID::ItemSubType(flower->Item()->itemDefId()) == subType)
      return flower;
  }
  return {};
}

Ref<ThingCtrller> PlantProgressDisp::CheckQueueAroundFlower(int subType) const
{
  // Each bed that is looked at leaves the queue, also one without a growing neighbour, so the loop
  // ends.
  while (const auto bed = PlantProxy::Automatic()->DeQueue()) {
    if (const auto next = CheckAroundFlower(*bed, subType)) return next;
  }
  return {};
}
