#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Proxy.h"
#include "events/PartyState.h"
#include "net/records/events.h"
#include "platform/base/Value.h"

// The fair of a town: whether it is announced or open, how far it has come, and what its window shows.
class PartyProxy : public Proxy<PartyProxy>, public IProxy {
 public:
  using Parties = Vo::MapOf<Vo::ActivityParty>;
  using OnRefreshCall = Delegate<void()>;

  std::shared_ptr<Vo::ActivityParty> curActivityParty;  // none until the server has told of it
  bool isPreview = false;                               // it is announced
  bool IsOpen = false;
  bool IsSynced = false;  // the server has told of it since it opened
  // Set by the open window, and by the tent on the map.
  OnRefreshCall onRefreshCall, onRefreshScrollViewCall, OnRefreshCallMap;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;
  void Init2(const GameInitAck& ack);

  void PartyListeningStart();  // looks for the next fair and waits for its times
  void PartyListeningStop();
  void RequestInfo();
  void GetMissionVo();  // asks how far the tasks are
  // What the server answers to all that is done at a fair.
  static void TakeParties(const Parties& parties);

  PartyState curPartyState() const;
  bool IsAvailable() const;
  int getUnlockLv() const;
  bool IsUnlocked() const;  // for whom this town belongs to

  int curPhase() const { return curActivityParty ? curActivityParty->phase : 0; }
  bool isReceiveReward() const { return !curActivityParty || curActivityParty->status == 1; }
  bool isPreviewReward() const;
  void SetisPreviewReward(bool isSeen);
  std::string getResources() const;  // its picture on the map; "" for none
  int joinPeople() const;
  int joinPeopleMax() const;
  bool IsInFriends() const;  // the player is a guest here
  int getCurJoinCount() const { return curActivityParty ? curActivityParty->joinCount : 0; }
  int getMaxJoinCount() const;
  int getEndTime() const;  // in seconds, as the next two
  int getOpenTime() const;
  int getRewardTime() const;
  int limitTime() const { return curActivityParty ? curActivityParty->limitTime : 0; }
  int finishTaskTime() const { return curActivityParty ? curActivityParty->finishTime : 0; }
  bool isFinishAllTask() const;
  bool IsInTime() const { return finishTaskTime() < limitTime(); }  // for the extra gift
  std::shared_ptr<Vo::ActivityVoLP> curActivityVoLP() const;

 private:
  using Timer = void (PartyProxy::*)(const Args&);
  void After(const char* name, int seconds, Timer task);
  void OnTimerPreview(const Args& args);
  void OnTimerStart(const Args& args);
  void OnTimerEnd(const Args& args);
  void Refresh();

  std::vector<std::string> mTimerList;  // their names
};
