/*
 * Fills the rankings and the newspaper with invented players, always with the current user among
 * them unless a sample wants an empty list. Leaders and Fifty make the players, and Paper,
 * WholeList, Hall and Clippings load them into the shared proxies and return the Args for a
 * window. WholeList builds on Paper, and Clipping on Clippings, because their windows need the
 * state that those calls leave behind.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "net/AppData.h"
#include "net/records/people.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "rank/newspaper/RankJournalProxy.h"
#include "rank/rankings/RankListProxy.h"

namespace {

constexpr int hearts = 96010001, flowers = 96020001, letters = 96030001, friends = 96100001;
constexpr int issue = 27;

RankUserInfoPtr Somebody(int userId, const std::string& name, int face, int level, int score, int place)
{
  const auto user = std::make_shared<RankUserInfo>();
  user->userId = userId;
  user->townName = name;
  user->iconId = face;
  user->userLv = level;
  user->score = score;
  user->rank = place;
  return user;
}

// Scores are shares of the best one, with fractions dropped: 1204 gives 1083, 842, 602, 481, 361
// and 120. The current user must stay at index 4, because other samples pick that entry as the
// player's own. The last one has a long name and a place far behind the others.
RankListInfo::Users Leaders(int best)
{
  return {Somebody(1002, "Cloverdale", 3, 14, best, 1),
          Somebody(1006, "Larkspur", 7, 21, best * 9 / 10, 2),
          Somebody(1005, "Fernwick", 6, 14, best * 7 / 10, 3),
          Somebody(1009, "Dovecote", 10, 23, best * 5 / 10, 4),
          Somebody(AppData::USER_ID, "Bloomfield", 2, 12, best * 4 / 10, 5),
          Somebody(1007, "Honeyfield", 8, 9, best * 3 / 10, 6),
          Somebody(1003, "The long valley behind the birches", 4, 30, best / 10, 37)};
}

// A list has at most 50 players.
RankListInfo::Users Fifty()
{
  // At this place stands the current user; the others get ids from 2001 on. Levels fall from 59 to
  // 10 and scores from 9000 to 180, so the order fits the places.
  constexpr int ownPlace = 23;
  RankListInfo::Users users;
  for (int place = 1; place <= 50; place++)
    users.push_back(Somebody(place == ownPlace ? AppData::USER_ID : 2000 + place,
                             "Town " + std::to_string(place), place % 10 + 2, 60 - place, 9000 / place,
                             place));
  return users;
}

// The current issue with all its rankings.
Args Paper(const std::function<RankListInfo::Users(int best)>& leaders = &Leaders)
{
  const int now = ServerTime::Now();
  auto* const proxy = RankJournalProxy::Instance();
  proxy->currentJournalId = issue;
  // The issue began a day ago and runs for two more days.
  proxy->UpdateJournalInfo(issue, now - day, now + 2 * day, 1, -1);
  for (const auto& [list, best] : {std::pair(hearts, 1204), {flowers, 842000}, {letters, 318}}) {
    const auto info = RankListProxy::Instance()->GetRankListInfo(list);
    info->SetjournalId(issue);
    info->InitListUserInfo(leaders(best));
  }
  return {true};
}

Args WholeList(const RankListInfo::Users& users)
{
  // Sets up the issue and all its rankings first. The flower list is then overwritten with the
  // wanted players, so the order of these steps matters.
  Paper();
  const auto list = RankListProxy::Instance()->GetRankListInfo(flowers);
  list->InitListUserInfo(users);
  // The player's own entry is passed separately, so it is there even if the list is empty. With a
  // best score of 1 its own score is 0.
  return {RankJournalProxy::Instance()->GetCurrentJournalInfo(), list, Leaders(1)[4]};
}

Args Hall(const RankListInfo::Users& leaders)
{
  auto* const ranks = RankListProxy::Instance();
  // Drops what earlier samples left, so the lists fetched below start afresh.
  ranks->Reset();
  std::vector<RankListInfoPtr> lists;
  for (const int id : {hearts, flowers, letters, friends}) lists.push_back(ranks->GetBuildingRank(id, true));
  for (const auto& list : lists) {
    // 18720 seconds are 5 hours and 12 minutes.
    ranks->UpdateRandRefreshTime(list->listId(), ServerTime::Now() + 18720);
    RankListInfo::Users own;  // each ranking needs its own objects
    for (const auto& user : leaders) own.push_back(std::make_shared<RankUserInfo>(*user));
    list->InitListRTRankUserInfo(own);
    list->AddMyRewards(
        {std::make_shared<RankRewardInfo>(4, 5, *list), std::make_shared<RankRewardInfo>(5, 5, *list)}, true,
        false);
  }
  // Comes after the loop, when all four lists have their rewards.
  ranks->UpdateHaveReward();
  std::vector<std::shared_ptr<Vo::FriendInfo>> known;
  // Only id, level, name and face are read here, so the best score of 1 doesn't matter.
  for (const auto& user : Leaders(1))
    known.push_back(std::make_shared<Vo::FriendInfo>(
        Vo::FriendInfo{user->userId, user->userLv, user->townName, user->iconId, 1}));
  return {lists, known};
}

Args Clippings()
{
  auto* const history = RankJournalHistoryProxy::Instance();
  history->ClearHistory();
  // Makes eleven issues. Number 1 ended eleven days ago and number 11 yesterday, each after three
  // days. Odd numbers show hearts, even ones flowers.
  for (int number = 1; number < 12; number++) {
    const auto record = std::make_shared<RankJournalHistoryData>();
    record->userId = AppData::USER_ID;
    record->journalId = number;
    record->rankId = number % 2 ? hearts : flowers;
    record->endTime = ServerTime::Now() - (12 - number) * day;
    record->beginTime = record->endTime - 3 * day;
    record->InitListUserInfo(Leaders(1000));
    // The round brackets give number % 5 copies of the id 1, not a list of two numbers. With the
    // current user added below, issue 7 has three entries and issue 5 has one.
    record->journalUsers = std::vector<int>(number % 5, 1);
    record->journalUsers->push_back(AppData::USER_ID);
    history->UpdateHistoryData(record);
  }
  return {};
}

Args Clipping()
{
  // Called only to fill the history, from which the first entry is then taken.
  Clippings();
  return {RankJournalHistoryProxy::Instance()->listHistory().front()};
}

REGISTER Samples{
    {WindowName::RankBuildingPanel, [] { return Hall(Leaders(1204)); }},
    {WindowName::RankBuildingPanel, [] { return Hall({}); }, "empty"},
    {WindowName::RankBuildingPanel, [] { return Hall(Fifty()); }, "of 50"},
    {WindowName::RankJournal, [] { return Paper(); }},
    {WindowName::RankJournal, [] { return Paper([](int) { return RankListInfo::Users(); }); },
     "without data"},
    {WindowName::RankJournal,
     [] { return Paper([](int best) { return RankListInfo::Users{Leaders(best)[4]}; }); }, "of one player"},
    {WindowName::RankJournalRecord, [] { return WholeList(Leaders(842000)); }},
    {WindowName::RankJournalRecord, [] { return WholeList(Fifty()); }, "of 50"},
    {WindowName::RankJournalRecord, [] { return WholeList({}); }, "empty"},
    {WindowName::RankJournalHistory, Clippings},
    {WindowName::RankJournalHistoryRecord, Clipping},
    {WindowName::RankRewards,
     [] { return Args{RankListProxy::Instance()->GetRankListInfo(hearts)->rewardsInfo()}; }},
};

}  // namespace
