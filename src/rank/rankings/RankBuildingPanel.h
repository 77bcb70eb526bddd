#pragma once

#include "engine/windows/UIBasePanel.h"
#include "net/records/people.h"
#include "platform/widgets/Label.h"
#include "rank/rankings/RankListInfo.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/lists/GridList.h"

// The window of the hall: a bookmark for each ranking, and one for the rewards that wait.
class RankBuildingPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridList> BookmarkContainer;
  Ref<DataWrapContent> RankList, RewardList, FacebookList;
  Ref<Label> RewardHint, Title, leftTimeTxt, EmptyTip;
  Ref<Object> timeLeftGo;

  void InitPanel() override;
  void OnOpen(const Args& args) override;  // gets the rankings and the friends
  void onClose() override;
  // `RankBuildingHandler` calls these by name.
  void UpdateData(const Args& param);
  void UpdateBookMarket(const Args& param);
  void UpdateRewardHint(const Args& param);

 private:
  bool isRewardBookMark(const std::string& bookmark) const;
  bool isFacebookBookMark(const std::string& bookmark) const;
  bool isOrdinaryBookMark(const std::string& bookmark) const;
  RankListInfoPtr GetBookMarkRank(const std::string& bookmark) const;
  void UpdateRanks(const Args& param);
  void UpdateBookMarketUI(const std::string& bookmark, const RankListInfoPtr& rank, bool fromStart = false);
  void ShowOwnPlace(const RankListInfo::Users& users);
  void UpdateHelpInfoUI(const std::string& bookmark, const RankListInfoPtr& rank);
  void UpdateLeftTime(const std::string& bookmark);
  void UpdateRewardData(const RankRewardInfoPtr& reference);
  void OnHelpBtnClick(Object* button);

  std::vector<RankListInfoPtr> m_ranks;
  std::vector<std::shared_ptr<Vo::FriendInfo>> facebookFriends;
  Args m_bookmark;  // the data of the bookmarks: each ranking, then "rewards"
  std::string m_selectBookMarket = "children_1";
  bool isPlaceShown_ = false;  // the list was scrolled to the player's own place
  std::vector<RankRewardInfoPtr> m_rewards;
};
