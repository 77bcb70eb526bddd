/*
 * Fetches what the hall shows and takes rewards for the player. Opening the hall runs
 * GetServerInfo, which asks for places, rewards and friends unless the kept data are still good.
 * The answers are stored in RankListProxy or facebookFriends, and UpdateRankData hands them to the
 * open panel. GetReward gives a reward before the server has agreed, and UndoReward takes it back
 * after a refusal. town_, RankIds and getServerInfoTime decide whether kept data may be used
 * again.
 */
#include "rank/rankings/RankBuildingHandler.h"

#include <algorithm>

#include "accounts/DIDAZIziz.h"
#include "core/grid/CommonItemID.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/town/DataUtility.h"
#include "net/Requests.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "rank/newspaper/RankJournalEvent.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "rank/newspaper/RankJournalProxy.h"
#include "rank/rankings/RankBuildingEvent.h"
#include "rank/rankings/RankFriends.h"
#include "rank/rankings/RankListProxy.h"

namespace Vo {

REFLECT_RECORD(RankInfo, rankId, startStatTime, endStatTime, currRefTime, nextRefTime, periods)
REFLECT_RECORD(CurrentRankAward, userId, rankId, rankPeriods, currRankAward)

}  // namespace Vo

REFLECT_RECORD(CurrentRankInfo, rankInfo, currRankList)

REGISTER SessionParts::Handler(HandlerPlace::RankBuilding,
                               [] { return std::make_unique<RankBuildingHandler>(); });

namespace {

using KelEngine::UI::UIModule;

constexpr int askAgainAfter = 19;  // seconds

}  // namespace

RankBuildingHandler::RankBuildingHandler()
{
  On(RankBuildingEvent::OpenRankPanel, &RankBuildingHandler::OpenRankPanel);
  On(RankBuildingEvent::SwitchBookMark, &RankBuildingHandler::SwitchBookMark);
  On(RankBuildingEvent::GetReward, &RankBuildingHandler::GetReward);
  On(RankBuildingEvent::UpdateBubble, &RankBuildingHandler::UpdateBubble);
  On(RankJournalEvent::NextIssue, &RankBuildingHandler::BeginIssue);
  On(GlobalEvent::ChangeLanguage, &RankBuildingHandler::ForgetNames);
}

// The hall now shows the rankings of the next issue. Rewards that the player hasn't taken there come by
// letter.
void RankBuildingHandler::BeginIssue()
{
  // Without a town GetServerInfo takes the data as unknown and asks again, even if the last
  // request was a moment ago.
  town_ = nullptr;
  RankListProxy::Automatic()->NewOrClear();
  if (UIModule::Instance()->IsOpen(WindowName::RankBuildingPanel)) return OpenRankPanel();
  UpdateBubble();
}

// The server translates the names of the neighbours' towns. So fetch all rankings again in the new language.
void RankBuildingHandler::ForgetNames()
{
  town_ = nullptr;
  RankListProxy::Automatic()->ForgetIssues();
  RankJournalHistoryProxy::Instance()->ClearHistory();
}

RankBuildingHandler::Lists RankBuildingHandler::NextLists()
{
  const auto issue = RankJournalProxy::Instance()->GetCurrentJournalInfo();
  // The hall shows the rankings that the next issue will print, not those of the present one.
  // Without an issue there are none.
  return issue ? issue->GetNextRankJournalInfo(true)->listArrays(false) : Lists();
}

RankBuildingHandler::Lists RankBuildingHandler::ServedLists()
{
  Lists lists = NextLists();
  // The friends' ranking isn't asked for here, as SendFackBookFriend gets the friends in another
  // way.
  std::erase(lists, CommonItemID::FacebookFriendRankId);
  return lists;
}

bool RankBuildingHandler::DoListsDiffer() const
{
  // Only a ranking that is new counts. If RankIds holds 1, 2 and 3, then 1 and 4 differ from it,
  // but 1 and 2 do not.
  return std::ranges::any_of(NextLists(),
                             [this](int list) { return std::ranges::count(RankIds, list) == 0; });
}

// Whether the server has calculated new places since the last request.
bool RankBuildingHandler::IsOutdated()
{
  const auto* const ranks = RankListProxy::Automatic();
  return std::ranges::any_of(ranks->BuildingRankList(), [=](const auto& list) {
    const int next = ranks->GetRefreshTime(list->listId());
    // A time of 0 or less sets no moment for a refresh, so it never makes the data outdated.
    return next > 0 && next <= ServerTime::Now();
  });
}

void RankBuildingHandler::OpenRankPanel()
{
  // Must run first, because it sets the number of rankings that TryOpenPanel compares with.
  GetServerInfo();
  TryOpenPanel();
}

void RankBuildingHandler::GetServerInfo()
{
  // In each town the rankings must be fetched again.
  const bool isKnown = town_ && !DoListsDiffer() && !IsOutdated();
  // Known data are used for up to 19 seconds. A new town, a new ranking or a refresh time that has
  // passed leads to a request at once.
  if (isKnown && ServerTime::Now() - getServerInfoTime <= askAgainAfter) return;
  town_ = TownStay::Now();
  // Noted when asking and not when the answers come, so opening the hall again soon doesn't send
  // everything twice.
  getServerInfoTime = ServerTime::Now();
  SendFackBookFriend();
  const Lists served = ServedLists();
  needServerRankCount = static_cast<int>(served.size());
  for (const int list : served) {
    std::make_shared<Request>(APINameConst::JournalGetCurrentRank, Args{AppData::USER_ID, list})
        ->Do({this, &RankBuildingHandler::GetRankSuccess});
  }
  // Keeps the full lists, with the friends' ranking. If the served ones were kept, DoListsDiffer
  // would miss that ranking and report a difference again and again.
  RankIds = NextLists();
  auto* const ranks = RankListProxy::Automatic();
  ranks->Reset();
  for (const int list : RankIds) {
    if (const auto rank = ranks->GetBuildingRank(list, true)) rank->AddMyRewards({}, true, false);
  }
  AskForRewards();
  Tell::Wait(3);
}

void RankBuildingHandler::AskForRewards()
{
  // One request covers the rewards of all served rankings, while the places need one request for
  // each.
  std::make_shared<Request>(APINameConst::JournalAllDemandCurrentRankAward,
                            Args{AppData::USER_ID, ServedLists()})
      ->Do({this, &RankBuildingHandler::GetAllRewardSuccess});
}

Args RankBuildingHandler::PanelData() const
{
  // The panel gets the rankings first and the friends second, both when it opens and when it is
  // updated.
  return {RankListProxy::Automatic()->BuildingRankList(), facebookFriends};
}

void RankBuildingHandler::TryOpenPanel()
{
  if (static_cast<int>(RankListProxy::Automatic()->BuildingRankList().size()) < needServerRankCount) return;
  if (UIModule::Instance()->IsOpen(WindowName::RankBuildingPanel)) return UpdateRankData();
  UIModule::Instance()->GetWindow(WindowName::RankBuildingPanel)->Open(PanelData());
}

void RankBuildingHandler::UpdateRankData()
{
  const auto& lists = RankListProxy::Automatic()->BuildingRankList();
  // With fewer rankings than were asked for, the panel keeps what it shows.
  if (static_cast<int>(lists.size()) < needServerRankCount) return;
  if (UIModule::Instance()->IsOpen(WindowName::RankBuildingPanel))
    UIModule::Instance()->CallInterface(WindowName::RankBuildingPanel, "UpdateData", PanelData());
}

void RankBuildingHandler::GetRankSuccess(const std::shared_ptr<CurrentRankInfo>& ack)
{
  if (!ack || ack->currRankList.empty()) return;
  // The request named one ranking, so only the first entry is read.
  const auto& [list, places] = *ack->currRankList.begin();
  RankListInfo::Users users;
  for (const auto& [place, user] : places) {
    if (!user) continue;
    // The place is the key of the map, as text, so it is copied into the record: the key 12 gives
    // rank 12. A key that isn't a number gives 0, which GetRewardSuccess doesn't accept as a
    // place.
    user->rank = Text::ToNumber<int>(place).value_or(0);
    users.push_back(user);
  }
  const int listId = Text::ToNumber<int>(list).value_or(0);
  const auto rank = RankListProxy::Automatic()->GetBuildingRank(listId, true);
  if (!rank) return;
  rank->InitListRTRankUserInfo(users);
  // IsOutdated compares this time with the clock to see when the places must be fetched again.
  if (ack->rankInfo) RankListProxy::Automatic()->UpdateRandRefreshTime(listId, ack->rankInfo->nextRefTime);
  UpdateRankData();
}

void RankBuildingHandler::GetAllRewardSuccess(const std::shared_ptr<Vo::MapOf<Vo::CurrentRankAward>>& awards)
{
  if (!awards) return;
  for (const auto& [key, award] : *awards) {
    if (award) GetRewardSuccess(*award);
  }
  // Runs after the loop, so that the bubble takes all the rankings into account. The null pointer
  // says that no reward was taken just now.
  UpdateHaveReward(nullptr);
  UpdateRankData();
}

void RankBuildingHandler::GetRewardSuccess(const Vo::CurrentRankAward& award)
{
  const auto rank = RankListProxy::Automatic()->GetBuildingRank(award.rankId, true);
  if (!rank) return;
  const auto& users = rank->listRTRankUserInfo();
  const auto me = std::ranges::find_if(
      users, [](const auto& user) { return user->userId == AppData::USER_ID && user->rank >= 1; });
  // 0 stands for a player who isn't among the users received so far.
  const int place = me == users.end() ? 0 : (*me)->rank;
  std::vector<RankRewardInfoPtr> rewards;
  for (const auto& [rewardId, state] : award.currRankAward) {
    const auto reward =
        std::make_shared<RankRewardInfo>(Text::ToNumber<int>(rewardId).value_or(0), place, *rank);
    // The server may have written this before it heard that the player takes the reward.
    reward->HaveGetReward = state == "1" || taking_.contains({award.rankId, reward->RewardId()});
    if (reward->RewardConfig) rewards.push_back(reward);  // a reward that isn't in the tables can't be shown
  }
  rank->AddMyRewards(rewards, true, false);
  UpdateRankData();
}

void RankBuildingHandler::UpdateHaveReward(const RankRewardInfoPtr& claimed)
{
  auto* const ranks = RankListProxy::Automatic();
  // The flag must be worked out anew before it is broadcast and before the panel draws its hint.
  ranks->UpdateHaveReward();
  Messenger::Broadcast(RankBuildingEvent::UpdateRewardState, {ranks->HaveReward});
  if (UIModule::Instance()->IsOpen(WindowName::RankBuildingPanel))
    UIModule::Instance()->CallInterface(WindowName::RankBuildingPanel, "UpdateRewardHint",
                                        {ranks->BuildingRankList(), claimed});
}

void RankBuildingHandler::SwitchBookMark(const Args& param)
{
  UIModule::Instance()->CallInterface(WindowName::RankBuildingPanel, "UpdateBookMarket", param);
}

void RankBuildingHandler::GetReward(const RankRewardInfoPtr& reward)
{
  // The rankings have changed since they were fetched, so a reward on the screen may belong to an
  // old one. The window closes and nothing is taken.
  if (DoListsDiffer()) return UIModule::Instance()->CloseWindow(WindowName::RankBuildingPanel);
  if (reward->HaveGetReward || !reward->RewardConfig) return;
  const EntityData& gain = reward->RewardConfig->currRewardEntity;
  // Checked before anything is sent or changed, so a reward that can't be given now stays open to
  // take.
  if (!EntityManager::Instance()->Check(gain)) return;
  const std::pair taken(reward->RewardConfig->rankConfig->listId, reward->RewardId());
  // While the request runs, GetRewardSuccess counts this reward as taken, even if an answer still
  // lists it as open. The entry goes when the request ends, whatever the result.
  taking_.insert(taken);
  // Held from before the request, so that a failure is judged by the end of the issue in which the
  // player tapped, even if a new one has begun.
  const auto issue = RankJournalProxy::Instance()->GetCurrentJournalInfo();
  std::make_shared<Request>(APINameConst::JournalGetCurrentRankAward,
                            Args{AppData::USER_ID, taken.first, taken.second})
      ->Finally({this, [=, this] { taking_.erase(taken); }})
      .DoWithFailHandle({}, {this, [=, this](FailResponse& response) {
                               // The issue has ended meanwhile, so the reward comes by letter.
                               response.handle = issue && ServerTime::Now() >= issue->endTime();
                               UndoReward(reward);
                             }});
  // The player gets the reward without waiting for the server. Marking it as taken right after
  // makes a second tap return early.
  EntityManager::Instance()->Do(gain, EntityParam().AddAnyWay());
  reward->HaveGetReward = true;
  UpdateHaveReward(reward);
}

// The server refused the reward. Take it back from the player, and ask again which rewards can be taken.
void RankBuildingHandler::UndoReward(const RankRewardInfoPtr& reward)
{
  // Relies on RewardConfig being set, which GetReward checks before it sends the request.
  EntityBehaviourUtil::TakeBack({reward->RewardConfig->currRewardEntity});
  reward->HaveGetReward = false;
  AskForRewards();
}

// In other towns the player can't open the hall, so it shows no reward there.
void RankBuildingHandler::UpdateBubble()
{
  if (Session::Available()) AskForRewards();
}

void RankBuildingHandler::SendFackBookFriend()
{
  // Until the new list arrives, the panel data hold no friends.
  facebookFriends.clear();
  DIDAZIziz::Instance()->FB_UpdateFriendList({this, &RankBuildingHandler::ReceiveFackBookFriend});
}

void RankBuildingHandler::ReceiveFackBookFriend()
{
  facebookFriends = RankFriends::All();
  UpdateRankData();
}
