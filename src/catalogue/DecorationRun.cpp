#include "catalogue/DecorationRun.h"

#include "catalogue/ThingFactoryUI.h"
#include "config/ConfigManager.h"
#include "core/news/Session.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityData.h"
#include "items/goods/ItemLogsProxy.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/FeatureAnswers.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/ManipulateUI.h"
#include "platform/input/Input.h"
#include "shop/FlowerShopCtrller.h"

using KelEngine::UI::UIModule;

namespace {

Ref<FlowerShopCtrller> Shop()
{
  return MapCtrller::I ? MapCtrller::I->GetFlowerShopOnMap() : Ref<FlowerShopCtrller>();
}

void OpenBuildShop()
{
  if (!Session::Available()) return;
  UIModule* const windows = UIModule::Instance();
  if (!windows->IsOpen(WindowName::UserLevelUpRewardUI))
    windows->GetWindow(WindowName::ThingFactoryUI)->Open();
}

}  // namespace

void DecorationRun::Begin(const PutItemPtr& piece)
{
  const auto shop = Shop();
  if (!shop || !piece) return;
  const int defId = piece->itemDefId();
  decoration = piece;
  stay_ = TownStay::Now();
  decoratedTimes = cost = 0;
  storeCfg = ConfigManager::Find(&Module_item_storeConfig::itemDefId, defId);
  MapCtrller::I->ManipulateIndoorBuildingsInShop(false, defId);
  MapStatus::Instance()->EnterDecorate();
  shop->HightLight(static_cast<DecorationType>(piece->subtype()));
}

void DecorationRun::Release(const Grid& cell)
{
  MapStatus::Instance()->LeaveDecorate();
  const auto shop = Shop();
  if (!shop || !decoration) return;
  if (!MapCtrller::I->IsBlockUnlock(cell, cell)) return handleNo();
  if (!IsPainted()) return doOneFakeBuy(shop->DecorateOnce(cell, decoration));
  MapCtrller::I->ClickBlockCallback = [](const Grid& tapped) { Instance()->PaintMore(tapped); };
  doOneFakeBuy(shop->DecorateContinually(cell, decoration));
}

// False for a door: the shop has only one, but many cells of wall and floor.
bool DecorationRun::IsPainted() const
{
  return decoration && decoration->type() == ThingType::FlowerShopWallAndfloor;
}

bool DecorationRun::IsOnWall(Vec2 point) const
{
  const auto shop = Shop();
  const bool isPaper = decoration && decoration->subtype() == static_cast<int>(DecorationType::Wall);
  return shop && isPaper && shop->WallAt(point);
}

void DecorationRun::PaintMore(const Grid& tapped)
{
  const auto shop = Shop();
  if (!shop || !decoration) return;
  const Vec2 finger = Input::AveragePosition();
  // A piece of wall can be painted wherever it shows, also over land behind it that isn't the player's.
  const bool isAllowed = IsOnWall(finger) || MapCtrller::I->IsBlockUnlock(tapped, tapped);
  isAllowed ? Release(shop->PieceAt(finger, *decoration)) : Tell::Message("place_hint_land");
}

void DecorationRun::doOneFakeBuy(const Delegate<void()>& undo)
{
  if (!undo) {
    // Nothing was changed. End the run, unless earlier pieces still wait for the player's answer.
    if (!IsPainted() || !UIModule::Instance()->IsOpen(WindowName::ManipulateUI)) handleNo();
    return;
  }
  decoratedTimes++;
  if (decoratedTimes <= ItemProxy::Automatic()->GetItemCount(decoration->itemDefId())) return handleYes();
  const int price = Module_item_storeConfigX::GetFakeRealTimePrice(storeCfg);
  const EntityData sum(storeCfg ? storeCfg->moneyType : "", cost + price);
  if (sum.bOk()) {
    ItemLogsProxy::Automatic()->AddFakeLog(decoration->itemDefId(), 1);
    return Ask(cost += price);
  }
  // All pieces are paid together, and the player can't pay for this sum.
  UIModule::Instance()->CloseWindow(WindowName::ManipulateUI);  // this also answers "no"
  if (decoration) handleNo();
  FeatureAnswers::OpenRecharge(sum.itemDefId, true);
}

void DecorationRun::Ask(int price)
{
  const Delegate<void()> yes = [] { Instance()->handleYes(); }, no = [] { Instance()->handleNo(); };
  constexpr bool isContinually = true;
  const Args question{static_cast<int>(ManipulateUI::ManipulateType::BuyItem),
                      std::make_shared<EntityData>(storeCfg->moneyType, price), yes, no, isContinually};
  UIModule* const windows = UIModule::Instance();
  if (windows->IsOpen(WindowName::ManipulateUI)) return ThingFactoryUI::manipulateUI->SetUIInfo(question);
  // While wall or floor is painted, a tap on the map paints more. Otherwise it closes the bar, which means
  // "no".
  windows->GetWindow(WindowName::ManipulateUI)
      ->SetPanelMode(PanelMode::PopUp, false, !IsPainted())
      ->Open(question);
}

void DecorationRun::handleYes()
{
  if (const auto shop = Shop()) shop->Commit();
  End();
  OpenBuildShop();
}

void DecorationRun::handleNo()
{
  if (const auto shop = Shop()) shop->RollBack();
  End();
  if (stay_) OpenBuildShop();
}

void DecorationRun::End()
{
  if (MapCtrller::I) MapCtrller::I->ClickBlockCallback = {};
  ItemLogsProxy::Automatic()->ClearFakeLogs();
  MapStatus::Instance()->LeaveDecorate();
  decoration = nullptr;
  decoratedTimes = cost = 0;
}
