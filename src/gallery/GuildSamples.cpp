/*
 * Prepares arguments for the windows of guilds: finding or founding one, its settings, a purchase,
 * the big order and the tabs of the main window. Most samples are made of invented records that
 * stay in memory. Joined is different, as it sends a request before its window opens. The samples
 * of the big order share two helpers: Order gives the phase and its end, GuildOfHelpers the
 * progress and the player's part in it.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "guild/bigorder/COCBigOrderAdvanceUI.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/bigorder/COCBigOrderPersonalScoreRewardsUI.h"
#include "guild/bigorder/COCBigOrderUI.h"
#include "guild/hall/COCNoCOCUI.h"
#include "guild/hall/COCSettingsUI.h"
#include "guild/hall/COCUI.h"
#include "guild/hall/PurchaseItemsUI.h"
#include "guild/members/COCInfo.h"
#include "guild/members/COCNetHelper.h"
#include "net/AppData.h"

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
  // Sets the sign and the colour to the same number, 4.
  coc.logoId = coc.countryId = 4;
  coc.joinType = 2;
  coc.joinLevelRequire = 8;
  const auto guild = COCInfo::Of(std::make_shared<Vo::Coc>(coc));
  return {std::make_shared<COCSettingsUI::ShowParam>(COCSettingsUI::ShowParam{guild, {}})};
}

// Offers one entity for six of another. The first list holds what is bought and the second what it
// costs.
Args Deed()
{
  PurchaseItemsUI::OpenParam param;
  param.listItems = {EntityData("720141030001", 1)};
  param.listCost = {EntityData("741818000001", 6)};
  param.showBtnClose = true;
  return {std::make_shared<PurchaseItemsUI::OpenParam>(param)};
}

// Makes an order in the given phase. The record stores the moment when the phase ends, not its
// length, so the time is added to the server's clock: 2400 seconds from now for Advance, which is
// 40 minutes. The empty list given to Init means that no guilds take part in a ranking.
std::shared_ptr<COCBigOrderInfo> Order(COCBigOrderPhase phase, int secondsLeft)
{
  const auto record = std::make_shared<Vo::CocBigOrder>();
  record->bigOrderCdType = static_cast<int>(phase);
  record->bigOrderCd = ServerTime::Now() + secondsLeft;
  const auto order = std::make_shared<COCBigOrderInfo>();
  order->Init(record, {});
  return order;
}

// A guild that has completed one of three things, with the player as its only member.
std::shared_ptr<COCInfo> GuildOfHelpers()
{
  Vo::Coc coc;
  coc.cocId = coc.memberCount = 1;
  coc.points = 128;
  // The list has one entry for each of the three things, written as an id with its number: 36, 0
  // and 13. It is JSON text because the field holds a string, so a change must keep its quotes and
  // brackets valid.
  coc.bigOrderId = 82000001;
  coc.bigOrderList = R"([{"82010001":36},{"82010002":0},{"82010003":13}])";
  const auto member = std::make_shared<Vo::CocMember>();
  member->userId = AppData::USER_ID;
  // The player's 84 points are kept below the guild's 128.
  member->points = 84;
  member->pointsAchievementList["0"] = 0;
  return COCInfo::Of(std::make_shared<Vo::Coc>(coc), COCInfo::List<Vo::CocMember>{member});
}

Args BigOrder()
{
  constexpr int left = 30 * 3600;
  // The time left is 30 hours, or 108000 seconds.
  const COCBigOrderUI::OpenParam param{Order(COCBigOrderPhase::BigOrder, left), GuildOfHelpers(), true};
  return {std::make_shared<COCBigOrderUI::OpenParam>(param)};
}

Args Advance()
{
  constexpr int left = 2400;
  const COCBigOrderAdvanceUI::OpenParam param{Order(COCBigOrderPhase::Advance, left)};
  return {std::make_shared<COCBigOrderAdvanceUI::OpenParam>(param)};
}

Args OwnRewards()
{
  // This window is given only the member, so the guild is built just to look up the player's
  // entry. The lookup works because GuildOfHelpers stores that member under AppData::USER_ID.
  const COCBigOrderPersonalScoreRewardsUI::OpenParam param{
      GuildOfHelpers()->GetCOCMemberInfo(AppData::USER_ID)};
  return {std::make_shared<COCBigOrderPersonalScoreRewardsUI::OpenParam>(param)};
}

// Samples of the same window are told apart by their labels, such as "join" and "found". Joined
// needs to know the tab, so each tab has a small function without arguments around it.
REGISTER Samples{{WindowName::COCNoCOCUI, [] { return Args(); }, "join", 2},
                 {WindowName::COCNoCOCUI,
                  [] {
                    return Args{std::make_shared<COCNoCOCUI::OpenParam>(
                        COCNoCOCUI::OpenParam{COCNoCOCUI::SubUIType::Create})};
                  },
                  "found"},
                 {WindowName::COCSettingsUI, Settings},
                 {WindowName::PurchaseItemsUI, Deed},
                 {WindowName::COCBigOrderUI, BigOrder},
                 {WindowName::COCBigOrderAdvanceUI, Advance},
                 {WindowName::COCBigOrderPersonalScoreRewardsUI, OwnRewards},
                 {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Home); }, "home", 2},
                 {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Task); }, "tasks", 2},
                 {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Shop); }, "shop", 2},
                 {WindowName::COCUI, [] { return Joined(COCUI::SubUIType::Search); }, "search", 2}};

}  // namespace
