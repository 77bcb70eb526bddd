#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Proxy.h"
#include "events/ActivityData.h"

// What the window of presents shows: daily presents, news, and thanks for buying. Its red dots tell the main
// screen that something waits.
class ActivityProxy : public Proxy<ActivityProxy>, public IProxy {
 public:
  static constexpr int RechargeRewardsType = 5;
  static constexpr const char* rechargeRewardFirstNotifyIdsKey = "rechargeRewardFirstNotifyIds";

  using List = std::vector<ActivityDataPtr>;
  using Record = std::shared_ptr<Vo::ActivityVoLP>;
  using Event = Vd_game_eventConfig;

  bool SignClickWaiting = false;  // today's present is being asked for

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  const List& Activies() const { return activies; }  // by type, then by id
  void SetActivies(List list);
  void OnUpdate();  // a new day may have come, or another event
  void UpdateNoticeData(const Vo::MapOf<Vo::GmSaveNotice>& noticeDict);
  ActivityDataPtr GetActivityData(ActivityType type, int id = -1) const;
  void AddActivityData(const ActivityDataPtr& data);
  void ClearActivity(ActivityType type);

  void parseNoticeData(const Vo::MapOf<Vo::GmSaveNotice>& dict);
  void parseSignInData(const Vo::MapOf<Vo::ActivitySigned>& dict);
  void parseRechargeRewardData();

  void SignToday();  // the server has given it

  // Of each event of thanks that goes on, until `visit` answers false. One without a record gets it.
  void EnumerateRechargeReward(const std::function<bool(const Event&, const Record&)>& visit) const;
  const Event* FindRechargeRewardActivityLevelOpen(int level) const;  // that opens with this very level
  void UpdateHint(ActivityData& data);

  bool loginHintState() const;
  bool noticeHintState = false;
  bool rechargeRewardState() const;
  // Events that the player has seen already.
  std::vector<std::string> rechargeRewardFirstNotifyIds() const;
  void SetrechargeRewardFirstNotifyIds(const std::vector<std::string>& ids);

 private:
  ActivityDataPtr MakeSignIn() const;
  bool IsSeen(int activityId) const;

  List activies;
  std::shared_ptr<Vo::ActivitySigned> signedInfo;  // none for somebody who has never come
};
