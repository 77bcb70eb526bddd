/*
 * Compares a depot's present and next limit, lists the materials for enlarging it and says what
 * still prevents that. Refresh rebuilds the whole window, while Update runs once per server second
 * and rebuilds only if the reason for the lock has changed. OnUpgrade closes the window and leaves
 * the enlarging itself to whoever receives the broadcast.
 */
#include "building/StorageUpgradePanel.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/DepotEvent.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(StorageUpgradePanel, UIBasePanel, m_LBNow, m_LBNext, m_LBLevel, m_GridItems, m_GridItemsTemplate,
        m_BtnUpgrade, SetDepot, Refresh, OnUpgrade)

void StorageUpgradePanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnUpgrade);
  SetDepot(args);
}

void StorageUpgradePanel::SetDepot(const Args& args)
{
  depot_ = Arg<DepotInfoPtr>(args, 0);
  Refresh();
}

void StorageUpgradePanel::Refresh()
{
  const auto info = depot_ ? depot_->upgradeInfo() : nullptr;
  if (!info || !depot_->nextLevel) return;
  m_LBNow->SetText(std::to_string(depot_->depotConfig->itemLimit));
  m_LBNext->SetText(std::to_string(depot_->nextLevel->itemLimit));
  // Must be set before the next two calls: the material rows and ShowWhyNot both use it.
  locked_ = WhyLocked(*info);
  MaterialRows::Fill(m_GridItems, m_GridItemsTemplate, info->materials,
                     {this, &StorageUpgradePanel::OnBought}, locked_);
  ShowWhyNot(*info);
}

void StorageUpgradePanel::Update()
{
  if (!depot_ || !depot_->nextLevel || shownSecond_ == ServerTime::Now()) return;
  const auto info = depot_->upgradeInfo();
  if (!info) return;
  // Reaching the level or the end of the growth changes this reason, and the rows depend on it, so
  // they are filled again. Otherwise a new note is enough.
  if (WhyLocked(*info) != locked_) return Refresh();
  ShowWhyNot(*info);
}

// Until then no materials are sold.
std::string StorageUpgradePanel::WhyLocked(const BuildingUpgradeInfo& info)
{
  // Growth comes before level. The result stays the same while the time runs, so Update doesn't
  // rebuild the rows each second; ShowWhyNot writes the changing time. An empty result means that
  // nothing is locked.
  if (info.isWorthHurrying) return "storage_hint_growing";
  const int level = BuildingUpgradeInfoProxy::LevelOf(info.nextBuildingDefId);
  const bool hasLevel = UserDataManager::Instance()->UserLevel() >= level;
  return hasLevel ? "" : TextOf("extensions_unlockLevel", {level});
}

void StorageUpgradePanel::ShowWhyNot(const BuildingUpgradeInfo& info)
{
  shownSecond_ = ServerTime::Now();
  const std::string note = info.isWorthHurrying
                               ? TextOf("storage_growing", {TimeStringFormat::FormatCDTime(info.leftTime)})
                               : locked_;
  m_LBLevel->object()->SetActive(!note.empty());
  m_LBLevel->SetText(note);
  // Missing materials count as the reason only when nothing is locked, so a lock is named first.
  // If both are absent, SetUsable gets an empty reason.
  const bool isMissing = locked_.empty() && !MaterialRows::AreAllThere(info.materials);
  GameObjectExtends::SetUsable(m_BtnUpgrade, isMissing ? "common_hint_missing" : locked_);
}

void StorageUpgradePanel::OnUpgrade(Object*)
{
  // Keeps the depot for the broadcast, which follows the closing of this window.
  const DepotInfoPtr upgraded = depot_;
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::StorageUpgradePanel);
  // The player watches the depot grow. While visiting another town, the player can see that only in its
  // window.
  if (Session::Mode() == GameMode::Self)
    KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::StoragePanel);
  Messenger::Broadcast(DepotEvent::UpgradeDepot, {upgraded});
}
