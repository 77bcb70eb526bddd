#include "building/StorageUpgradePanel.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/DepotEvent.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(StorageUpgradePanel, UIBasePanel, m_LBNow, m_LBNext, m_LBLevel, m_GridItems, m_GridItemsTemplate,
        m_BtnUpgrade, SetDepot, Refresh, OnUpgrade)

void StorageUpgradePanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  SetDepot(args);
}

void StorageUpgradePanel::SetDepot(const Args& args)
{
  depot = Arg<DepotInfoPtr>(args, 0);
  Refresh();
}

void StorageUpgradePanel::Refresh()
{
  const auto info = depot ? depot->upgradeInfo() : nullptr;
  if (!info || !depot->nextLevel) return;
  m_LBNow->SetText(std::to_string(depot->depotConfig->itemLimit));
  m_LBNext->SetText(std::to_string(depot->nextLevel->itemLimit));
  MaterialRows::Fill(m_GridItems, m_GridItemsTemplate, info->materials,
                     {this, &StorageUpgradePanel::OnBought});
  ShowWhyNot(*info);
}

void StorageUpgradePanel::Update()
{
  if (!depot || !depot->nextLevel || shownSecond == ServerTime::Now()) return;
  if (const auto info = depot->upgradeInfo()) ShowWhyNot(*info);
}

void StorageUpgradePanel::ShowWhyNot(const BuildingUpgradeInfo& info)
{
  shownSecond = ServerTime::Now();
  const int level = BuildingUpgradeInfoProxy::LevelOf(info.nextBuildingDefId);
  const bool hasLevel = UserDataManager::Instance()->UserLevel() >= level;
  std::string whyNot, note;
  if (info.leftTime != 0) {
    whyNot = "storage_hint_growing";
    note = TextOf("storage_growing", {TimeStringFormat::FormatCDTime(info.leftTime)});
  } else if (!hasLevel) {
    whyNot = note = TextOf("extensions_unlockLevel", {level});
  } else if (!MaterialRows::AreAllThere(info.materials)) {
    whyNot = "common_hint_missing";
  }
  m_LBLevel->object()->SetActive(!note.empty());
  m_LBLevel->SetText(note);
  GameObjectExtends::SetUsable(m_BtnUpgrade, whyNot);
}

void StorageUpgradePanel::OnUpgrade(Object*)
{
  const DepotInfoPtr upgraded = depot;
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::StorageUpgradePanel);
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::StoragePanel);
  Messenger::Broadcast(DepotEvent::UpgradeDepot, {upgraded});
}
