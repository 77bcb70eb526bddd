/*
 * Shows the contents and fill level of one depot, and the countdown while it is being enlarged.
 * SetDepot takes the depot from the window's arguments and calls Refresh, which rebuilds
 * everything; between those calls Update renews just the growth part, once a second. ShowGrowth
 * stores the price it displays, and OnHurry uses that same price.
 */
#include "building/StoragePanel.h"

#include <algorithm>

#include "building/ConstructionCtrller2.h"
#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/windows/JumpCenter.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/GemSpeedupProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(StoragePanel, UIBasePanel, m_LBTitle, m_LBAmount, m_LBEmpty, m_PBAmount, m_SpriteAmount, m_Items,
        m_BtnUpgrade, m_LBGrowing, m_BtnHurry, m_BtnSell, SetDepot, Refresh, OnUpgrade, OnHurry, OnSell)

void StoragePanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  SetDepot(args);
}

void StoragePanel::SetDepot(const Args& args)
{
  depot_ = Arg<DepotInfoPtr>(args, 0);
  if (!depot_) return;
  m_LBTitle->SetText(TextOf(depot_->IsFlowerDepot() ? "flowerStorage_title" : "storage_title"));
  m_LBEmpty->SetText(TextOf(depot_->IsFlowerDepot() ? "flowerStorage_empty" : "storage_empty"));
  Refresh();
}

void StoragePanel::Refresh()
{
  if (!depot_) return;
  Args owned;
  for (const ItemInfoPtr& item : depot_->items) {
    // A depot can list items with a count of 0. They are left out, and if nothing else remains the
    // "empty" label appears.
    if (item->itemCount() > 0) owned.emplace_back(item);
  }
  const int amount = depot_->itemsAmount(), limit = depot_->depotConfig->itemLimit;
  m_Items->SetDatas(owned, false);
  m_LBEmpty->object()->SetActive(owned.empty());
  m_LBAmount->SetText(std::to_string(amount) + "/" + std::to_string(limit));
  // 45 of 50 gives 0.9. The divisor is at least 1, so a limit of 0 can't cause a division by zero.
  const float part = static_cast<float>(amount) / static_cast<float>(std::max(limit, 1));
  m_PBAmount->SetValue(part);
  const bool isAlmostFull = part >= DepotInfo::almostFull;
  m_SpriteAmount->spriteName = isAlmostFull ? "fill_red" : "fill";
  // Selling is offered for a flower depot in the player's own town, and only once it is almost
  // full.
  m_BtnSell->SetActive(isAlmostFull && depot_->IsFlowerDepot() && Session::Mode() == GameMode::Self);
  m_BtnUpgrade->SetActive(depot_->nextLevel != nullptr);
  ShowGrowth();
}

void StoragePanel::Update()
{
  if (depot_ && shownSecond_ != ServerTime::Now()) ShowGrowth();
}

void StoragePanel::ShowGrowth()
{
  // Noted before the early return below, so that Update asks once a second even when nothing is
  // growing.
  shownSecond_ = ServerTime::Now();
  const auto info = depot_->upgradeInfo();
  const bool isWaiting = info && info->isWorthHurrying;
  m_LBGrowing->object()->SetActive(isWaiting);
  m_BtnHurry->SetBActive(isWaiting);
  if (!isWaiting) return;
  m_LBGrowing->SetText(TextOf("storage_growing", {TimeStringFormat::FormatCDTime(info->leftTime)}));
  price_ = GemSpeedupProxy::Instance()->GetGemSpeedupInfo(info->coolDownId)->GetCost(info->leftTime);
  m_BtnHurry->ShowPriceOfWait(price_);
}

void StoragePanel::OnUpgrade(Object*)
{
  Messenger::Broadcast(DepotEvent::OpenUpgradePanel, {depot_});
}

// The button has taken the gems already.
void StoragePanel::OnHurry(Object*)
{
  const BuildingInfo& building = *depot_->building;
  const auto thing =
      ConstructionManager::Instance()->GetCtrller(building.startGrid, building.buildingConfig->layer);
  // In the player's own town the building's controller ends the wait. If there is no controller,
  // or another town is shown, the step is ended from the building's data alone.
  if (thing && Session::Mode() == GameMode::Self) {
    thing->SpeedUp(price_);
  } else {
    ConstructionManager::EndStep(building, price_);
  }
  // Brings label and button up to date now instead of at the next second.
  ShowGrowth();
}

void StoragePanel::OnSell(Object*)
{
  constexpr int toFlowerStands = 3;  // a row of `Vd_game_guide_goConfig`
  JumpCenter::Instance()->GoGoGo(toFlowerStands, -1);
}
