#include "engine/WindowName.h"
#include "gallery/Samples.h"
#include "guild/COCInfo.h"
#include "guild/COCNetHelper.h"
#include "guild/COCNoCOCUI.h"
#include "guild/COCSettingsUI.h"
#include "guild/COCUI.h"
#include "guild/PurchaseItemsUI.h"

namespace {

// Joins a guild that takes everybody, because the server must know that the player is in one.
Args Joined(COCUI::SubUIType tab)
{
  constexpr int earlyBirds = 10001;
  COCNetHelper::Instance()->SendRequest(earlyBirds, {});
  return {std::make_shared<COCUI::OpenParam>(COCUI::OpenParam{tab, nullptr})};
}

Args Settings()
{
  Vo::Coc coc;
  coc.logoId = coc.countryId = 4;
  coc.joinType = 2;
  coc.joinLevelRequire = 8;
  const auto guild = COCInfo::Of(std::make_shared<Vo::Coc>(coc));
  return {std::make_shared<COCSettingsUI::ShowParam>(COCSettingsUI::ShowParam{guild, {}})};
}

Args Sundial()
{
  PurchaseItemsUI::OpenParam param;
  param.listItems = {EntityData("720122030002", 1)};
  param.listCost = {EntityData("741818000001", 60)};
  param.showBtnClose = true;
  return {std::make_shared<PurchaseItemsUI::OpenParam>(param)};
}

const Samples guild{{WindowName::COCNoCOCUI, [] { return Args(); }, "join", 2},
                    {WindowName::COCNoCOCUI,
                     [] {
                       return Args{std::make_shared<COCNoCOCUI::OpenParam>(
                           COCNoCOCUI::OpenParam{COCNoCOCUI::SubUIType::Create})};
                     },
                     "found"},
                    {WindowName::COCSettingsUI, Settings},
                    {WindowName::PurchaseItemsUI, Sundial},
                    {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Home); }, "home", 2},
                    {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Task); }, "tasks", 2},
                    {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Shop); }, "shop", 2},
                    {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Search); }, "search", 2}};

}  // namespace
