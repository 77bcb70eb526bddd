#pragma once

#include <map>
#include <memory>
#include <string>

#include "config/data/player.h"
#include "core/SingleInstance.h"
#include "core/Timer.h"
#include "events/ActivityNPC.h"
#include "net/records/events.h"

// The events that somebody in the town stands for: the presents of the first week, and the pack that is
// offered for two days. It knows whether each goes on, brings and removes its visitor, and opens its window.
class ActivityManager : public SingleInstance<ActivityManager> {
  REFLECTED
 public:
  using Event = Vd_game_eventConfig;
  static constexpr int SignDayCount = 7;

  const Event* signConfig = nullptr;
  const Event* lgpConfig = nullptr;

  void Init();  // a town was entered
  void Dispose();
  void Clear();  // of the visitors
  void OnUserLevelUp();
  void OpenActivityPanel(GEType activityType);
  Ref<ActivityNPC> GetNPC(GEType activityType) const;

  // Whether it goes on for the player, and until when.
  bool HasSignActivity();
  bool HasLevelGiftPackActivity();
  bool SignHasBubble() const;  // a present waits
  bool LevelGiftHasBubble() const { return true; }
  void BuyLevelGiftPackSuccess();

  // The first week
  std::shared_ptr<Vo::ActivitySignVo> GetSignData() const { return signData; }
  bool IsSigned(int day) const;
  bool CanSignin() const;
  void FinishSignOneDay(int dayIndex);
  static int DaysSince(int moment);  // midnights

 protected:
  void Awake() override;

 private:
  void OnGetGMDataSuccess(const Value& reply);
  void RequestSignData();
  void OnGetSignData(const Value& reply);
  void RequestLevelGiftPackData();
  bool IsOn(const Event* event) const;
  Ref<ActivityNPC> CreateNPC(const Event& config);
  void DeleteNPC(GEType activityType);
  void BeginSign();
  void BeginLevelGiftPack();
  void AwaitSecond(std::shared_ptr<Timer>& timer, void (ActivityManager::*task)(Timer*));
  void onSignTimer(Timer* timer);
  void onlgpTimer(Timer* timer);
  void EndLevelGiftPack();
  Vo::MapOf<Vo::ActivityVoLP>* Offers() const;  // of the own town; none before it is there

  Vo::MapOf<Vo::ActivityVoGM> gmData;
  std::shared_ptr<Vo::ActivitySignVo> signData;
  std::map<GEType, Ref<ActivityNPC>> _npcs;
  int signActivatedTime = 0, signExpTime = 0, lgpExpTime = 0;
  std::shared_ptr<Timer> signTimer, lgpTimer;
};
