/*
 * Turns the server's replies about past issues into records and keeps them ordered by issue, with
 * one record for each pair of issue and ranking. A reply with the history brings user ids by
 * place, while the full users of a ranking come separately and are put in order by `InOrder`. The
 * player's place can be worked out from either.
 */
#include "rank/newspaper/RankJournalHistoryProxy.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "platform/base/Text.h"

namespace Vo {

REFLECT_RECORD(JournalHistoryList, userId, journalPeriods, journalStartTime, journalEndTime, historyInfoLKey,
               selfRanking)
REFLECT_RECORD(JournalHistoryInfo, rankIdJournalPeriods, journalStartTime, journalEndTime, historyInfo)

}  // namespace Vo

REFLECT_RECORD(RankJournerGetHistoryAck, historyRankList)
REFLECT_RECORD(RankJournerHistoryInfoAck, historyRankInfo)
REFLECT_RECORD(RankJournalHistoryData, userId, journalId, rankId, (myRank, &RankJournalHistoryData::myRank))

int RankJournalHistoryData::myRank() const
{
  // The ids decide alone if there are any: with ids 7, 9, 4 and player 9 the place is 2, and a
  // player who isn't among them gets -1.
  if (journalUsers) {
    const auto found = std::ranges::find(*journalUsers, userId);
    return found == journalUsers->end() ? -1 : static_cast<int>(found - journalUsers->begin()) + 1;
  }
  if (!listUserInfo) return -1;
  const auto found =
      std::ranges::find_if(*listUserInfo, [this](const auto& user) { return user->userId == userId; });
  return found == listUserInfo->end() ? -1 : (*found)->rank;
}

void RankJournalHistoryProxy::ClearHistory()
{
  m_ListHistory.clear();
  lastUpdateJournalId = -1;
}

void RankJournalHistoryProxy::UpdateHistoryData(const RankJournalHistoryDataPtr& historyData)
{
  if (!historyData) return;
  const auto known = std::ranges::find_if(m_ListHistory, [&](const auto& other) {
    return other->journalId == historyData->journalId && other->rankId == historyData->rankId;
  });
  if (known != m_ListHistory.end()) {
    // Forget the known places, so that they are fetched again.
    if (!historyData->listUserInfo) (*known)->listUserInfo.reset();
    // The held record stays in the list, and nothing else is taken from the new one.
    return;
  }
  // Going before the first record that isn't newer keeps the order: issue 8 goes between 9 and 7,
  // and another ranking of issue 7 before the held one.
  const auto older = std::ranges::find_if(
      m_ListHistory, [&](const auto& other) { return other->journalId <= historyData->journalId; });
  m_ListHistory.insert(older, historyData);
}

void RankJournalHistoryProxy::UpdateHistoryData(const History& historyData)
{
  for (const auto& entry : historyData) UpdateHistoryData(entry);
}

void RankJournalHistoryProxy::UpdateHistoryData(const RankJournerGetHistoryAck& reply)
{
  History records;
  for (const auto& [key, issue] : reply.historyRankList) {
    if (!issue) continue;
    for (const auto& [place, name] : issue->historyInfoLKey) {
      // The ranking's id stands before the underscore: "96010001_12" gives 96010001. Names that
      // don't begin with a number are skipped.
      const auto rankId = Text::ToNumber<int>(name.substr(0, name.find('_')));
      if (!rankId) continue;
      const auto record = std::make_shared<RankJournalHistoryData>();
      record->userId = issue->userId;
      record->journalId = issue->journalPeriods;
      record->rankId = *rankId;
      record->beginTime = issue->journalStartTime;
      record->endTime = issue->journalEndTime;
      if (const auto* places = issue->selfRanking.Get(*rankId)) {
        auto& users = record->journalUsers.emplace();
        for (const auto& [number, user] : *places) {
          // Places come from the last to the first, so each id goes to the front.
          if (const int* id = user.Get("0")) users.insert(users.begin(), *id);
        }
      }
      // Reversed here because adding the records to the history one by one turns those of the same
      // issue round again. Rankings A and B thus end up as A, B.
      records.insert(records.begin(), record);
    }
  }
  std::ranges::stable_sort(records, {}, [](const auto& record) { return record->journalId; });
  UpdateHistoryData(records);
}

std::vector<RankUserInfoPtr> RankJournalHistoryProxy::InOrder(const Vo::MapOf<RankUserInfo>& fromTheLast)
{
  std::vector<RankUserInfoPtr> users;
  for (const auto& [key, user] : fromTheLast) users.insert(users.begin(), user);
  // Numbered before the empty entries are removed, so that a gap still counts: a user, a gap and a
  // user get the ranks 1 and 3.
  for (size_t i = 0; i < users.size(); i++) {
    if (users[i]) users[i]->rank = static_cast<int>(i) + 1;
  }
  std::erase(users, nullptr);
  return users;
}
