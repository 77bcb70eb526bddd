#pragma once

#include <map>
#include <memory>
#include <string>

#include "config/data/player.h"
#include "core/basics/SingleInstance.h"
#include "core/time/Timer.h"
#include "events/presents/ActivityNPC.h"
#include "net/records/events.h"

// The events with a visitor in the town: the presents of the first week, and the pack that is sold for two
// days. It checks whether each event is running, shows and removes the visitor, and opens the event's window.
class ActivityManager : public SingleInstance<ActivityManager> {
  REFLECTED
 public:
  using Event = Vd_game_eventConfig;
  static constexpr int SignDayCount = 7;

  const Event* signConfig = nullptr;
  const Event* lgpConfig = nullptr;

  void Init();  // called after a town was entered
  void Dispose();
  void Clear();  // removes the visitors
  void OnUserLevelUp();
  void OpenActivityPanel(GEType activityType);
  Ref<ActivityNPC> GetNPC(GEType activityType) const;

  // Whether the event is running for the player. They also set its end.
  bool HasSignActivity();
  bool HasLevelGiftPackActivity();
  bool SignHasBubble() const;  // a present can be taken
  bool LevelGiftHasBubble() const { return true; }
  void BuyLevelGiftPackSuccess();

  // The first week
  std::shared_ptr<Vo::ActivitySignVo> GetSignData() const { return signData; }
  bool IsSigned(int day) const;
  bool CanSignin() const;
  void FinishSignOneDay(int dayIndex);
  static int DaysSince(int moment);  // the number of midnights since then

 protected:
  void Awake() override;

 private:
  void OnGetGMDataSuccess(const std::shared_ptr<Vo::MapOf<Vo::ActivityVoGM>>& events);
  void RequestSignData();
  void OnGetSignData(const std::shared_ptr<Vo::ActivitySignVo>& answer);
  void RequestLevelGiftPackData();
  bool IsOn(const Event* event) const;
  std::string GetNPCResourceId(GEType activityType) const;
  Ref<ActivityNPC> CreateNPC(const Event& config);
  void DeleteNPC(GEType activityType);
  void BeginSign();
  void BeginLevelGiftPack();
  void AwaitSecond(std::shared_ptr<Timer>& timer, void (ActivityManager::*task)(Timer*));
  void onSignTimer(Timer* timer);
  void onlgpTimer(Timer* timer);
  void EndLevelGiftPack();
  // Of the player's own town; none before it is loaded.
  Vo::MapOf<Vo::ActivityVoLP>* levelGiftPackData() const;

  Vo::MapOf<Vo::ActivityVoGM> gmData;
  std::shared_ptr<Vo::ActivitySignVo> signData;
  std::map<GEType, Ref<ActivityNPC>> _npcs;
  int firstLevel_ = 0;        // the player's level at the login
  int knownLevel_ = 0;        // the player's level at the login or after the last `OnUserLevelUp`
  int signActivatedTime = 0;  // the beginning of the player's first week; 0 before it
  int signExpTime = 0, lgpExpTime = 0;
  std::shared_ptr<Timer> signTimer, lgpTimer;
};
