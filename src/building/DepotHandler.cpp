/*
 * Connects the depot events with the two depot windows and with the upgrade of the building behind
 * a depot. The constructor sets up all the connections; events that open a window create the view,
 * while those that report a change only reach windows that are already open. An upgrade runs
 * through ConstructionManager and comes back as UpgradeDepotSuccess, which redraws both windows.
 */
#include "building/DepotHandler.h"

#include "building/StorageFullTip.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/DepotProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "map/things/ConstructionManager.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/motion/EFX.h"
#include "ui/tips/UITipHelper.h"

REGISTER SessionParts::Handler(HandlerPlace::Depot, [] { return std::make_unique<DepotHandler>(); });

namespace {

using KelEngine::UI::UIModule;

// Goods change while the windows are closed too; then there is nothing to redraw and the call is
// dropped.
void CallWindow(const char* window, const char* method, const Args& args)
{
  if (UIModule::Instance()->IsOpen(window)) UIModule::Instance()->CallInterface(window, method, args);
}

}  // namespace

DepotHandler::DepotHandler()
{
  using E = DepotEvent;
  // The lambdas outlive the constructor, so they take copies of these two pointers.
  const char *const storage = WindowName::StoragePanel, *const upgrade = WindowName::StorageUpgradePanel;
  On(E::OpenStoragePanel, [=](const Args& args) { UIModule::Instance()->GetWindow(storage)->Open(args); });
  On(E::OpenUpgradePanel, [=](const Args& args) { UIModule::Instance()->GetWindow(upgrade)->Open(args); });
  On(E::CloseStoragePanel, [=](const Args&) { UIModule::Instance()->CloseWindow(storage); });
  On(E::CloseUpgradePanel, [=](const Args&) { UIModule::Instance()->CloseWindow(upgrade); });
  On(E::SetStorageInfo, [=](const Args& args) { CallWindow(storage, "SetDepot", args); });
  On(E::SetUpgradeInfo, [=](const Args& args) { CallWindow(upgrade, "SetDepot", args); });
  for (const auto& changed : {E::AddItem, E::DelItem})
    On(changed, [=](const Args&) { CallWindow(storage, "Refresh", {}); });
  On(E::UpgradeDepotSuccess, [=](const Args&) {
    CallWindow(storage, "Refresh", {});
    CallWindow(upgrade, "Refresh", {});
  });
  On(E::ShowDepotFullTip, &DepotHandler::ShowFullTip);
  On(E::BuyUpgradeMaterial, &DepotHandler::BuyMaterials);
  On(E::UpgradeDepot, &DepotHandler::Upgrade);
}

// The tip, its object or the panel on it may be absent; then nothing is shown.
void DepotHandler::ShowFullTip(const DepotInfoPtr& depot)
{
  const auto tip = UITipHelper::Instance()->ShowStorageFullTip();
  const auto panel = tip && tip->TipObject ? tip->TipObject->Get<StorageFullTip>() : Ref<StorageFullTip>();
  if (panel) panel->Show(depot, tip);
}

// Without upgrade info the list of missing materials is empty, and the window is still asked to
// open with it. Both callbacks do the same: they redraw the upgrade window, if it is open, so that
// it shows the new amounts.
void DepotHandler::BuyMaterials(const DepotInfoPtr& depot)
{
  const auto info = depot->upgradeInfo();
  const auto missing = info ? BuyMaterial::Missing(info->materials) : std::vector<int>();
  const BuyMaterial::CallBack refresh = [](const Args& args) {
    CallWindow(WindowName::StorageUpgradePanel, "Refresh", {});
  };
  BuyMaterial().SetCallBacks(refresh, refresh).OpenBuyMaterialWindow(missing, 0);
}

void DepotHandler::Upgrade(const DepotInfoPtr& depot)
{
  // The callback runs from BeginStep, after the materials were paid and the record changed.
  // BeginStep calls it even while another town is shown, so the map is searched only in the
  // player's own town; otherwise a warehouse of someone else on the same cell could get the
  // effect. The type is compared as well, because several things can share a start cell. Without a
  // match just the effect is left out, and the event is still sent.
  ConstructionManager::Instance()->Upgrade(depot->building, [depot] {
    const bool isOnMap = MapCtrller::I && Session::Mode() == GameMode::Self;
    const auto thing = isOnMap ? MapCtrller::I->GetThingOnMap([&](const ThingOnMap& other) {
      return other.Start == depot->building->startGrid && other.Type == ThingType::Warehouse;
    })
                               : nullptr;
    if (thing && thing->Trans) EFX::Instance()->Attach(thing->Trans, FX::FX_shengjicangkuA01);
    // Finding the depot again gives it its new limit.
    const auto larger = DepotProxy::Instance()->GetDepotByDepotType(depot->depotConfig->warehouseId);
    Messenger::Broadcast(DepotEvent::UpgradeDepotSuccess, {larger});
  });
}
