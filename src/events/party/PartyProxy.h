#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/news/Proxy.h"
#include "events/party/PartyConfigManage.h"
#include "events/party/PartyState.h"
#include "net/records/events.h"
#include "platform/base/Value.h"

// The fair of a town: whether it is announced or open, its stage, and what its window shows.
class PartyProxy : public Proxy<PartyProxy>, public IProxy {
 public:
  using Parties = Vo::MapOf<Vo::ActivityParty>;
  using OnRefreshCall = Delegate<void()>;

  std::shared_ptr<Vo::ActivityParty> curActivityParty;  // none until the server has sent it
  bool isPreview = false;                               // the fair is announced
  bool IsOpen = false;
  bool IsSynced = false;  // the server has sent its data since it opened
  // Set by the open window, and by the fair on the map.
  OnRefreshCall onRefreshCall, onRefreshScrollViewCall, OnRefreshCallMap;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;
  void Init2(const GameInitAck& ack);

  void PartyListeningStart();  // finds the next fair and waits for its beginning and end
  void PartyListeningStop();
  void RequestInfo();
  void Refresh();       // shows what has changed
  void GetMissionVo();  // asks for the progress of the tasks
  void BeginStage();    // the same for new tasks
  // Takes the server's answer, which is the same after each action at a fair.
  static void TakeParties(const Parties& parties);

  PartyState curPartyState() const;
  bool IsAvailable() const;
  int getUnlockLv() const;
  bool IsUnlocked() const;  // depends on the level of the town's owner

  int curPhase() const { return curActivityParty ? curActivityParty->phase : 0; }
  bool isReceiveReward() const { return !curActivityParty || curActivityParty->status == 1; }
  bool isPreviewReward() const;
  void SetisPreviewReward(bool isSeen);
  std::string getResources() const;  // the name of its picture on the map, or ""
  int joinPeople() const;
  int joinPeopleMax() const;
  bool IsInFriends() const;  // the player is a guest of this fair
  int getCurJoinCount() const { return curActivityParty ? curActivityParty->joinCount : 0; }
  int getMaxJoinCount() const;
  int getEndTime() const;  // seconds until the end; the next two are in seconds too
  int getOpenTime() const;
  int getRewardTime() const;
  int limitTime() const { return curActivityParty ? curActivityParty->limitTime : 0; }
  int finishTaskTime() const { return curActivityParty ? curActivityParty->finishTime : 0; }
  bool isFinishAllTask() const;
  static bool IsReady(int task);  // done, and the reward can be taken unless it was taken before
  bool HasSomethingToDo() const;  // a present, a task's reward or the next stage waits for the player
  bool IsInTime() const { return finishTaskTime() < limitTime(); }  // early enough for the extra gift
  std::shared_ptr<Vo::ActivityVoLP> curActivityVoLP() const;

  // Only for scripts
  static const Vd_game_eventConfig* getEventConfig() { return PartyConfigManage::eventConfig; }
  static const Vd_game_event_partyConfig* getPartyConfig() { return PartyConfigManage::partyConfig; }
  void SetcurPhase(int phase);
  void SetisReceiveReward(bool isReceived);

 private:
  using Timer = void (PartyProxy::*)(const Args&);
  void After(const char* name, int seconds, Timer task);
  void OnTimerPreview(const Args& args);
  void OnTimerStart(const Args& args);
  void OnTimerEnd(const Args& args);
  void LookForGuests(const Args& args);

  std::vector<std::string> mTimerList;  // the names of the timers
};
