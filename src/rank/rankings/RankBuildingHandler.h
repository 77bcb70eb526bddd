#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/news/BaseCSEventHandler.h"
#include "core/time/TownStay.h"
#include "net/records/people.h"
#include "rank/rankings/RankListInfo.h"

namespace Vo {

// The times of a ranking: its issue, and when it was calculated last and will be calculated next.
struct RankInfo {
  REFLECTED_RECORD
  int rankId = 0, startStatTime = 0;
  std::string endStatTime;
  int currRefTime = 0, nextRefTime = 0, periods = 0;
};

// The rewards of the hall that the player has reached in a ranking: "1" when taken.
struct CurrentRankAward {
  REFLECTED_RECORD
  int userId = 0, rankId = 0, rankPeriods = 0;
  OrderedMap<std::string, std::string> currRankAward;
};

}  // namespace Vo

// The present ranking, by place.
struct CurrentRankInfo {
  REFLECTED_RECORD
  std::shared_ptr<Vo::RankInfo> rankInfo;
  OrderedMap<std::string, Vo::MapOf<RankUserInfo>> currRankList;
};

// Asks the server for the rankings that the next issue of the newspaper will print, opens the window of the
// hall, and takes rewards there.
class RankBuildingHandler : public BaseCSEventHandler {
 public:
  RankBuildingHandler();

 private:
  using Lists = std::vector<int>;

  void OpenRankPanel();
  void SwitchBookMark(const Args& param);
  void GetReward(const RankRewardInfoPtr& reward);
  void UndoReward(const RankRewardInfoPtr& reward);
  void UpdateBubble();
  void BeginIssue();
  void ForgetNames();

  void GetServerInfo();
  void AskForRewards();
  void TryOpenPanel();
  void UpdateRankData();
  void GetRankSuccess(const std::shared_ptr<CurrentRankInfo>& ack);
  void GetAllRewardSuccess(const std::shared_ptr<Vo::MapOf<Vo::CurrentRankAward>>& awards);
  void GetRewardSuccess(const Vo::CurrentRankAward& award);
  void UpdateHaveReward(const RankRewardInfoPtr& claimed);
  void SendFackBookFriend();
  void ReceiveFackBookFriend();

  bool DoListsDiffer() const;
  static bool IsOutdated();
  Args PanelData() const;
  static Lists NextLists();
  static Lists ServedLists();  // those that the server calculates

  Lists RankIds;        // the rankings that were asked for last
  Ref<TownStay> town_;  // the stay in which that was; none after the player has left that town
  int getServerInfoTime = 0;
  int needServerRankCount = 0;
  std::vector<std::shared_ptr<Vo::FriendInfo>> facebookFriends;
  std::set<std::pair<int, int>> taking_;  // rankings and rewards for which the server hasn't answered yet
};
