/*
 * Fills the window of the hall with the rankings and friends that arrive in Args, and switches
 * between its lists by the selected bookmark. UpdateRanks stores the data, and UpdateBookMarket
 * then turns the bookmark's name into a ranking, shows the matching list, fills it, asks who needs
 * help and starts the countdown to the next calculation. The selection must be stored before the
 * lists are filled, because UpdateRewardData and the late answer about help compare with it. A
 * countdown that runs out asks by message for the hall to open again.
 */
#include "rank/rankings/RankBuildingPanel.h"

#include <algorithm>
#include <tuple>

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "engine/messages/Tell.h"
#include "items/town/FriendProxy.h"
#include "items/town/GuideEvent.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "rank/rankings/RankBuildingEvent.h"
#include "rank/rankings/RankHelp.h"
#include "rank/rankings/RankListProxy.h"

REFLECT(RankBuildingPanel, UIBasePanel, BookmarkContainer, RankList, RewardList, FacebookList, RewardHint,
        Title, leftTimeTxt, EmptyTip, timeLeftGo, UpdateData, UpdateBookMarket, UpdateRewardHint,
        OnHelpBtnClick)

namespace {

constexpr const char* refreshTimer = "RankRefresh";

// Whether the server has already sent this ranking.
bool IsKnown(const RankListInfo& rank)
{
  return RankListProxy::Automatic()->GetRefreshTime(rank.listId()) > 0;
}

}  // namespace

void RankBuildingPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  RewardHint->SetText(TextOf("trophy_txt"));
  Title->SetText(TextOf("trophy_title"));
}

void RankBuildingPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Opening keeps the bookmark of last time, so UpdateBookMarket sees no change and wouldn't reset
  // this itself.
  isPlaceShown_ = false;
  UpdateRanks(args);
  UpdateBookMarket({m_selectBookMarket});
}

// Stop the countdown, as it would open the hall again.
void RankBuildingPanel::onClose()
{
  TimerWrap::Instance()->DestroyTimer(refreshTimer);
  UIBasePanel::onClose();
}

void RankBuildingPanel::UpdateData(const Args& param)
{
  UpdateRanks(param);
  UpdateBookMarket({m_selectBookMarket});
  Tell::Continue();
}

void RankBuildingPanel::UpdateRanks(const Args& param)
{
  m_ranks = Arg<decltype(m_ranks)>(param, 0);
  facebookFriends = Arg<decltype(facebookFriends)>(param, 1);
  // GetBookMarkRank takes the number of a bookmark as the place in m_ranks, so both must keep the
  // same order. "rewards" comes last, where no ranking answers to its number.
  m_bookmark.assign(m_ranks.begin(), m_ranks.end());
  m_bookmark.push_back("rewards");
}

// The last digit of a cell's name is its number.
RankListInfoPtr RankBuildingPanel::GetBookMarkRank(const std::string& bookmark) const
{
  // With three rankings, "children_1" gives place 0 and the first ranking, while "children_4"
  // gives place 3, past the end, and so nullptr. An empty name or a final 0 falls back to the
  // first.
  const int place = bookmark.empty() ? 0 : std::max(bookmark.back() - '0' - 1, 0);
  return place < static_cast<int>(m_ranks.size()) ? m_ranks[place] : nullptr;
}

bool RankBuildingPanel::isRewardBookMark(const std::string& bookmark) const
{
  return !GetBookMarkRank(bookmark);
}

bool RankBuildingPanel::isFacebookBookMark(const std::string& bookmark) const
{
  const auto rank = GetBookMarkRank(bookmark);
  return rank && rank->listId() == CommonItemID::FacebookFriendRankId;
}

bool RankBuildingPanel::isOrdinaryBookMark(const std::string& bookmark) const
{
  return !isRewardBookMark(bookmark) && !isFacebookBookMark(bookmark);
}

void RankBuildingPanel::UpdateBookMarket(const Args& param)
{
  // The countdown belongs to the bookmark shown until now. UpdateLeftTime starts a new one if this
  // bookmark needs it.
  TimerWrap::Instance()->DestroyTimer(refreshTimer);
  const std::string bookmark = Arg<std::string>(param, 0, m_selectBookMarket);
  const bool isOther = std::exchange(m_selectBookMarket, bookmark) != bookmark;
  if (isOther) isPlaceShown_ = false;
  BookmarkContainer->SetDatas(m_bookmark);
  BookmarkContainer->UpdateAttribute({bookmark});
  RewardHint->object()->SetActive(isRewardBookMark(bookmark));
  RewardList->object()->SetActive(isRewardBookMark(bookmark));
  RankList->object()->SetActive(isOrdinaryBookMark(bookmark));
  FacebookList->object()->SetActive(isFacebookBookMark(bookmark));
  const auto rank = GetBookMarkRank(bookmark);
  UpdateBookMarketUI(bookmark, rank, isOther);
  UpdateHelpInfoUI(bookmark, rank);
  UpdateLeftTime(bookmark);
}

void RankBuildingPanel::UpdateBookMarketUI(const std::string& bookmark, const RankListInfoPtr& rank,
                                           bool fromStart)
{
  // The friends' list and a filled ranking set no tip of their own, so an old one would stay.
  EmptyTip->SetText("");
  if (isRewardBookMark(bookmark)) return UpdateRewardData(nullptr);
  if (isFacebookBookMark(bookmark))
    return FacebookList->SetDatas(Args(facebookFriends.begin(), facebookFriends.end()), true);
  const auto& users = rank->listRTRankUserInfo();
  RankList->SetDatas(Args(users.begin(), users.end()), fromStart);
  ShowOwnPlace(users);
  if (users.empty()) EmptyTip->SetText(TextOf(IsKnown(*rank) ? "rank_nodata" : "common_hint_serverLoading"));
  Messenger::Broadcast(GuideEvent::RankListLoad);
}

// Once for each ranking that the player opens. After that the player may scroll.
void RankBuildingPanel::ShowOwnPlace(const RankListInfo::Users& users)
{
  const auto me = std::ranges::find(users, AppData::USER_ID, &RankUserInfo::userId);
  // The flag is set only once the player is found, so a ranking that arrives late still scrolls.
  if (me == users.end() || std::exchange(isPlaceShown_, true)) return;
  // The list may have opened just now. It can scroll from the next frame on. Those before the player are the
  // ones to catch up with.
  constexpr std::ptrdiff_t before = 2;
  // For a player at index 5 this is index 3; at index 1 only one stands before, so it is index 0.
  const auto first = me - std::min(before, me - users.begin());
  // The entries are captured as pointers, since the list behind the iterators may be replaced
  // before the next frame.
  Defer::Frames(1, {this, [this, first = *first, own = *me] {
                      RankList->JumpToData(first);
                      RankList->JumpToData(own);
                    }});
}

void RankBuildingPanel::UpdateHelpInfoUI(const std::string& bookmark, const RankListInfoPtr& rank)
{
  if (!rank) return;
  std::vector<int> userIds;
  for (const auto& user : rank->listRTRankUserInfo()) {
    if (user->userId > 0 && user->userId != AppData::USER_ID) userIds.push_back(user->userId);
  }
  if (userIds.empty()) return;
  // The rows read FriendProxy::IsNeedHelp as they are drawn, so they are drawn again, but only
  // while the same bookmark is selected. UpdateBookMarketUI is called rather than
  // UpdateBookMarket, which would ask again.
  FriendProxy::Instance()->AskWhoNeedsHelp(userIds, {this, [=, this] {
                                                       if (m_selectBookMarket == bookmark)
                                                         UpdateBookMarketUI(bookmark, rank, false);
                                                     }});
}

void RankBuildingPanel::UpdateLeftTime(const std::string& bookmark)
{
  // The order matters: only an ordinary bookmark surely has a ranking to dereference.
  const bool isShown = isOrdinaryBookMark(bookmark) && IsKnown(*GetBookMarkRank(bookmark));
  timeLeftGo->SetActive(isShown);
  if (!isShown) return;
  const int next = RankListProxy::Automatic()->GetRefreshTime(GetBookMarkRank(bookmark)->listId());
  const auto showTimeOver = [this] { leftTimeTxt->SetText(TextOf("common_hint_timeover")); };
  const int left = ServerTime::Until(next);
  if (left < 1) return showTimeOver();
  TimerWrap::Instance()->ListenToTimer(
      refreshTimer,
      {this, [this](int, const std::string& text,
                    const Args&) { leftTimeTxt->SetText(TextOf("trophy_duration", {text})); }},
      {this,
       [showTimeOver](const Args&) {
         showTimeOver();
         Messenger::Broadcast(RankBuildingEvent::OpenRankPanel);
       }},
      left, true, 1);
}

void RankBuildingPanel::UpdateRewardHint(const Args& param)
{
  BookmarkContainer->SetDatas(m_bookmark);
  BookmarkContainer->UpdateAttribute({m_selectBookMarket});
  UpdateRewardData(Arg<RankRewardInfoPtr>(param, 1));
}

// After a reward was taken, shows the next one that waits.
void RankBuildingPanel::UpdateRewardData(const RankRewardInfoPtr& reference)
{
  const auto waits = [](const RankRewardInfoPtr& reward) { return !reward->HaveGetReward; };
  // The next target is looked up in the old m_rewards, before it is refilled without the rewards
  // already taken. With A, B and C, and B taken, the target is C, or A if C is taken too. The
  // reverse search begins just before the taken one.
  const auto taken = std::ranges::find(m_rewards, reference);
  RankRewardInfoPtr target;
  if (reference && taken != m_rewards.end()) {
    const auto after = std::find_if(taken, m_rewards.end(), waits);
    const auto before = std::find_if(std::make_reverse_iterator(taken), m_rewards.rend(), waits);
    if (after != m_rewards.end()) {
      target = *after;
    } else if (before != m_rewards.rend()) {
      target = *before;
    }
  }
  m_rewards.clear();
  for (const auto& rank : m_ranks)
    std::ranges::copy_if(rank->myRewards(), std::back_inserter(m_rewards), waits);
  // A reward with Rank 1 and id 7 comes before one with Rank 2 and id 3; equal pairs keep the
  // order of m_ranks.
  std::ranges::stable_sort(m_rewards, {},
                           [](const auto& reward) { return std::pair(reward->Rank, reward->RewardId()); });
  RewardList->SetDatas(Args(m_rewards.begin(), m_rewards.end()), true);
  // UpdateRewardHint can run while a ranking is open, whose tip must stay.
  if (isRewardBookMark(m_selectBookMarket))
    EmptyTip->SetText(m_rewards.empty() ? TextOf("trophy_noreward") : "");
  if (target) RewardList->JumpToData(target);
}

void RankBuildingPanel::OnHelpBtnClick(Object* button)
{
  RankHelp::Show(button);
}
