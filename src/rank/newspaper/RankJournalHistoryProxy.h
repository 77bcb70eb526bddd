#pragma once

#include <vector>

#include "core/basics/Singleton.h"
#include "net/Requests.h"
#include "net/records/Vo.h"
#include "platform/base/Event.h"
#include "rank/newspaper/RankJournalHistoryData.h"

namespace Vo {

using TextMap = OrderedMap<std::string, std::string>;

// One past issue. The places of each ranking are sent from the last to the first.
struct JournalHistoryList {
  REFLECTED_RECORD
  int userId = 0, journalPeriods = 0, journalStartTime = 0, journalEndTime = 0;
  TextMap historyInfoLKey;                         // its rankings, with names such as "96010001_12"
  OrderedMap<std::string, IntMapMap> selfRanking;  // by ranking and place: the user id, stored under "0"
};

// One ranking of a past issue.
struct JournalHistoryInfo {
  REFLECTED_RECORD
  std::string rankIdJournalPeriods;
  int journalStartTime = 0, journalEndTime = 0;
  MapOf<RankUserInfo> historyInfo;
};

}  // namespace Vo

struct RankJournerGetHistoryAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::JournalHistoryList> historyRankList;
};
struct RankJournerHistoryInfoAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::JournalHistoryInfo> historyRankInfo;
};

IMMEDIATE_REQUEST(RankJournerGetHistoryRequest, RecordRequest<RankJournerGetHistoryAck>, JournalGetHistory,
                  userId)
IMMEDIATE_REQUEST(RankJournerHistoryInfoRequest, RecordRequest<RankJournerHistoryInfoAck>, JournalHistoryInfo,
                  (int, userId), (int, rankId), (int, journerPeriods))

// The past issues in which the player's name was printed, the newest first.
class RankJournalHistoryProxy : public SingletonSimple<RankJournalHistoryProxy> {
 public:
  using History = std::vector<RankJournalHistoryDataPtr>;

  const History& listHistory() const { return m_ListHistory; }
  void ClearHistory();
  void UpdateHistoryData(const RankJournalHistoryDataPtr& historyData);
  void UpdateHistoryData(const History& historyData);
  void UpdateHistoryData(const RankJournerGetHistoryAck& reply);
  // The server sends the last place first. The result begins with the first place, and `rank` is set.
  static std::vector<RankUserInfoPtr> InOrder(const Vo::MapOf<RankUserInfo>& fromTheLast);

  int lastUpdateJournalId = -1;  // the issue that was out when the history was fetched last
  Event<> OnHistoryUpdate;

 private:
  History m_ListHistory;
};
