#pragma once

#include <string>
#include <vector>

#include "core/news/Proxy.h"
#include "events/presents/ActivityData.h"

// The data for the window of presents: daily presents, news, and presents for payments. It also tells the
// main screen whether to show a red dot.
class ActivityProxy : public Proxy<ActivityProxy>, public IProxy {
 public:
  static constexpr int RechargeRewardsType = 5;
  static constexpr const char* rechargeRewardFirstNotifyIdsKey = "rechargeRewardFirstNotifyIds";

  using List = std::vector<ActivityDataPtr>;
  using Record = std::shared_ptr<Vo::ActivityVoLP>;
  using Event = Vd_game_eventConfig;

  bool SignClickWaiting = false;  // the server is being asked for today's present

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  const List& Activies() const { return activies_; }  // sorted by type, then by id
  void SetActivies(List list);
  void OnUpdate();  // call this when a new day or another event may have begun
  void UpdateNoticeData(const Vo::MapOf<Vo::GmSaveNotice>& noticeDict);
  ActivityDataPtr GetActivityData(ActivityType type, int id = -1) const;
  void AddActivityData(const ActivityDataPtr& data);
  void ClearActivity(ActivityType type);

  void parseNoticeData(const Vo::MapOf<Vo::GmSaveNotice>& dict);
  void parseSignInData(const Vo::MapOf<Vo::ActivitySigned>& dict);
  void parseRechargeRewardData();

  void SignToday(int moment);  // called after the server has given the present that was asked for then

  // The records of all running events that give presents for payments. An event without one gets a new one.
  std::vector<Record> EnumerateRechargeReward() const;
  // The one that begins at exactly this level.
  const Event* FindRechargeRewardActivityLevelOpen(int level) const;
  void UpdateHint(ActivityData& data);

  bool loginHintState() const;
  bool noticeHintState = false;  // there are notices that the player hasn't seen
  void MarkNoticesSeen();
  bool rechargeRewardState() const;
  // The events that the player has already seen.
  std::vector<std::string> rechargeRewardFirstNotifyIds() const;
  void SetrechargeRewardFirstNotifyIds(const std::vector<std::string>& ids);

 private:
  ActivityDataPtr MakeSignIn() const;
  bool IsNews(const Vo::ActivityVoLP& record) const;

  List activies_;
  std::shared_ptr<Vo::ActivitySigned> signedInfo_;  // none when the player has never taken a present
};
