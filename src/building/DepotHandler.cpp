#include "building/DepotHandler.h"

#include "building/ConstructionManager.h"
#include "building/StorageFullTip.h"
#include "core/Messenger.h"
#include "core/SessionParts.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "items/BuildingUpgradeInfoProxy.h"
#include "ui/BuyMaterial.h"
#include "ui/EFX.h"
#include "ui/UITipHelper.h"

static const SessionParts::Handler joins(HandlerPlace::Depot,
                                         [] { return std::make_unique<DepotHandler>(); });

namespace {

using KelEngine::UI::UIModule;

void Tell(const char* window, const char* method, const Args& args)
{
  if (UIModule::Instance()->IsOpen(window)) UIModule::Instance()->CallInterface(window, method, args);
}

}  // namespace

void DepotHandler::handler(const std::string& eventType, const Args& param)
{
  const auto depot = param.empty() ? nullptr : param[0].As<DepotInfoPtr>();
  const char *const storage = WindowName::StoragePanel, *const upgrade = WindowName::StorageUpgradePanel;
  using E = DepotEvent;
  if (eventType == E::OpenStoragePanel) {
    UIModule::Instance()->GetWindow(storage)->Open(param);
  } else if (eventType == E::OpenUpgradePanel) {
    UIModule::Instance()->GetWindow(upgrade)->Open(param);
  } else if (eventType == E::CloseStoragePanel) {
    UIModule::Instance()->CloseWindow(storage);
  } else if (eventType == E::CloseUpgradePanel) {
    UIModule::Instance()->CloseWindow(upgrade);
  } else if (eventType == E::SetStorageInfo) {
    Tell(storage, "SetDepot", param);
  } else if (eventType == E::SetUpgradeInfo) {
    Tell(upgrade, "SetDepot", param);
  } else if (eventType == E::AddItem || eventType == E::DelItem) {
    Tell(storage, "Refresh", {});
  } else if (eventType == E::UpgradeDepotSuccess) {
    Tell(storage, "Refresh", {});
    Tell(upgrade, "Refresh", {});
  } else if (eventType == E::ShowDepotFullTip) {
    ShowFullTip(depot);
  } else if (eventType == E::BuyUpgradeMaterial && depot) {
    BuyMaterials(depot);
  } else if (eventType == E::UpgradeDepot && depot) {
    Upgrade(depot);
  }
}

void DepotHandler::ShowFullTip(const DepotInfoPtr& depot)
{
  const auto tip = UITipHelper::Instance()->ShowStorageFullTip();
  const auto panel = tip && tip->TipObject ? tip->TipObject->Get<StorageFullTip>() : Ref<StorageFullTip>();
  if (panel) panel->Show(depot, tip);
}

void DepotHandler::BuyMaterials(const DepotInfoPtr& depot)
{
  const auto info = depot->upgradeInfo();
  const auto missing = info ? BuyMaterial::Missing(info->materials) : std::vector<int>();
  const BuyMaterial::CallBack refresh = [](const Args& args) {
    Tell(WindowName::StorageUpgradePanel, "Refresh", {});
  };
  BuyMaterial().SetCallBacks(refresh, refresh).OpenBuyMaterialWindow(missing, 0);
}

void DepotHandler::Upgrade(const DepotInfoPtr& depot)
{
  ConstructionManager::Instance()->Upgrade(depot->building, [depot] {
    const auto thing = MapCtrller::I ? MapCtrller::I->GetThingOnMap([&](const ThingOnMap& other) {
      return other.Start == depot->building->startGrid && other.Type == ThingType::Warehouse;
    })
                                     : nullptr;
    if (thing && thing->Trans) EFX::Instance()->Attach(thing->Trans, FX::FX_shengjicangkuA01);
    Messenger::Broadcast(DepotEvent::UpgradeDepotSuccess, {depot});
  });
}
