/*
 * Registers example contents for the windows of events, presents and purchases. Some functions
 * only build arguments, while others first put their state into the shared managers and proxies
 * that the windows use. Fair does only the latter and returns no arguments. Times are reckoned
 * from the server's present time, so a sample shows the same stage whenever it is opened.
 */
#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "events/party/PartyProxy.h"
#include "events/presents/ActivityManager.h"
#include "events/presents/ActivityProxy.h"
#include "events/store/RechargeInfo.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"

namespace {

// The daily presents, some of them taken. The tab of this kind is chosen.
Args Presents(ActivityType chosen)
{
  ActivityProxy* const holder = ActivityProxy::Instance();
  holder->parseSignInData(
      {{"0", std::make_shared<Vo::ActivitySigned>(Vo::ActivitySigned{1, 5, 35, ServerTime::Now() - day})}});
  auto entries = holder->Activies();
  // Moves the entries of the chosen kind to the front; the others keep their order behind them.
  std::stable_partition(entries.begin(), entries.end(),
                        [&](const auto& entry) { return entry->Type == chosen; });
  return {entries};
}

// The third day of the first week, with the first present taken.
Args Week()
{
  ActivityManager* const manager = ActivityManager::Instance();
  // The manager keeps the signed day, so a second opening of this sample must not sign it again.
  if (!manager->IsSigned(1)) manager->FinishSignOneDay(1);
  return {ConfigManager::Find(&Vd_game_eventConfig::type, 1), ServerTime::Now() - 2 * day};
}

// The fair in any state, with this many guests and finished tasks.
Args Fair(bool isOpen, int status, int phase, int guests, int tasks)
{
  PartyProxy* const fair = PartyProxy::Instance();
  fair->isPreview = true;
  fair->IsOpen = isOpen;
  fair->IsSynced = true;
  fair->SetisPreviewReward(status == 2);
  const auto party = std::make_shared<Vo::ActivityParty>();
  // The parameter knows one state more than the record: 2 is stored as 1, and only the preview of
  // the reward, set above, tells them apart.
  party->status = std::min(status, 1);
  party->phase = phase;
  constexpr int firstTask = 90850001, hours = 5 * 3600 + 720;
  // Each phase has two tasks of its own: phase 2 gives 90850005 and 90850006. The finished ones
  // are taken from the same numbers, so at most 2 can be finished.
  for (int i = 0; i < 2; i++) party->taskIds[i] = firstTask + phase * 2 + i;
  for (int i = 0; i < tasks; i++) party->finishTaskIds[i] = firstTask + phase * 2 + i;
  for (int i = 0; i < guests; i++) {
    const std::string name = i == 0 ? "Cloverdale" : "Birchwater";
    party->friends[i] = std::make_shared<Vo::FriendInfo>(Vo::FriendInfo{1002 + i, 9 + i, name, 3 + i, 0});
  }
  party->limitTime = ServerTime::Now() + hours;
  // A stage is done with one guest more than its phase and both tasks. Phase 1 with 2 guests and 2
  // tasks gets a finish time; phase 2 with 2 guests and 1 task gets 0.
  party->finishTime = guests == phase + 1 && tasks == 2 ? ServerTime::Now() : 0;
  party->limitRewards = {{"0", 0}, {"1", 2}};
  fair->curActivityParty = party;
  return {};
}

Args Crate()
{
  // One second less than 48 hours.
  constexpr int hours = 47 * 3600 + 3599;
  return {ConfigManager::Find(&Vd_game_eventConfig::type, 2), ServerTime::Now() + hours};
}

// Of this product.
Args Purchase(const std::string& productId, bool isSuccess)
{
  const auto* row = ConfigManager::Find(&Vd_game_payConfig::productId, productId);
  return {std::make_shared<RechargeInfo>(row), isSuccess, 0, std::string()};
}

REGISTER Samples{
    {WindowName::SignInPanel, [] { return Presents(ActivityType::Signin); }},
    {WindowName::SignInPanel, [] { return Presents(ActivityType::Notice); }, "news"},
    {WindowName::SignInPanel, [] { return Presents(ActivityType::RechargeRewards); }, "thanks"},
    {WindowName::ActivitySignPanel, Week},
    {WindowName::ActivityLevelGiftPackPanel, Crate},
    {WindowName::ActivityDialog, Crate, "", 4},
    {WindowName::RechargePanel, [] { return Args{RechargeInfo::RechargeType::Diamond}; }, "gems"},
    {WindowName::RechargePanel, [] { return Args{RechargeInfo::RechargeType::Gold}; }, "coins"},
    {WindowName::RechargeResultPanel, [] { return Purchase("pack_spring", true); }},
    {WindowName::RechargeResultPanel, [] { return Purchase("gems_1", false); }, "failed"},
    {WindowName::PartyPanel, [] { return Fair(false, 0, 0, 0, 0); }, "announced"},
    {WindowName::PartyPanel, [] { return Fair(true, 0, 0, 0, 0); }, "welcome"},
    {WindowName::PartyPanel, [] { return Fair(true, 1, 0, 0, 0); }, "to be won"},
    {WindowName::PartyPanel, [] { return Fair(true, 2, 2, 2, 1); }, "stage"},
    {WindowName::PartyPanel, [] { return Fair(true, 2, 1, 2, 2); }, "stage done"},
    {WindowName::PartyPanel, [] { return Fair(true, 2, 3, 0, 0); }, "over"},
};

}  // namespace
