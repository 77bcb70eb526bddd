#pragma once

#include <map>
#include <string>
#include <vector>

#include "customers/NPCBase.h"
#include "platform/base/Enum.h"
#include "render/ISortableThing.h"
#include "render/SkeletonAnimationPlayer.h"
#include "stall/FlowerLittleShopHireNPCPathCtrller.h"
#include "stall/FlowerLittleShopPartnerData.h"
#include "stall/FlowerLittleShopTipUI.h"

// The partner of the little stall, in the town: he stands beside it, shows what he is about, and walks away
// and back when he is sent for something. A tap on him opens his page. There is one of him.
class FlowerLittleShopHireNPC : public NPCBase, public ISortableThing {
  REFLECTED
 public:
  static constexpr int NPCID = 99010021;
  static inline const std::string DelayTalkLocalKey = "FlowerLittleShopHireNPC:DelayLocalKey";
  static inline const Grid NPCStartPos{58, 63};

  MEMBER_ENUM(State, None, Idle, HireMe, Ready, Rest, Hello, RunIn, RunOut)

  struct AnimPlayCount {
    REFLECTED_RECORD
    std::string animName;
    int totalCount = 1;  // below 1: for ever
  };
  // What he does in a state, one after another and from the start again.
  struct StateData {
    REFLECTED_RECORD
    State state = State::None;
    std::vector<AnimPlayCount> listPlayCount;
    int currIdx = 0;
  };

  std::vector<StateData> m_ListState;
  Ref<SkeletonAnimationPlayer> m_AnimPlayer, m_BackAnimPlayer;
  float m_WalkSpeed = 2;
  Ref<Object> m_TipPos;
  Ref<FlowerLittleShopTipUI> m_PrefabTipUI;

  static void CheckStartNPC();  // each frame: he comes as soon as his feature is open
  static void ClearNPC();

  void StartNPC();
  void StopNPC();
  State currentState() const;
  float walkSpeed() const { return m_WalkSpeed; }

  // The way tells how he goes.
  void StartWalk(float speed, bool isEnter);
  void StopWalk();
  void OnChangeCrosspoint(const Grid& oldPoint, const std::optional<Grid>& newPoint);
  void OnChangePathPoint(const Grid& pathPoint) { m_Grid = pathPoint; }

  int priority() const override { return 30000; }
  Ref<Object> transform() const override { return object(); }
  std::optional<Grid> sGrid() const override { return m_Grid; }
  std::optional<Grid> eGrid() const override { return m_Grid; }

 protected:
  void Awake() override;
  void OnEnable() override;
  void Update() override;
  void OnDisable() override;
  void OnDestroy() override;
  void _CheckTalking() override;

 private:
  static Ref<FlowerLittleShopHireNPC> __GenerateNPC();
  static inline bool ms_IsNPCStarted = false;
  static inline Ref<FlowerLittleShopHireNPC> ms_NPC;

  void __RegisterState(const StateData& data);
  bool __InitPathCtrller();
  void __UpdateShopInfo(bool resetPartnerData);
  void __CheckState();
  void __ChangeToState(State state);
  void EnterState(State state);
  void OnWalkedOut(const std::optional<Grid>& cell);
  void OnWalkedIn(const std::optional<Grid>& cell);
  void __UpdateAnimation();
  AnimPlayCount __GetAnimationByState();
  void __ShowTipUIForReadyState();
  void HideTip();
  void ShowPlayers(bool isFront, bool isBack);
  void SayQueuedLine();
  void _OnClicked();
  void OnRefreshState(const std::string& name, const Args& args);
  void OnConsumeLastFlower(const std::string& name, const Args& args);

  std::map<State, StateData> m_DicState;
  Ref<FlowerLittleShopTipUI> m_TipUI;
  Ref<FlowerLittleShopHireNPCPathCtrller> m_PathCtrller;
  State m_CurrStateCache = State::None, m_LastPartnerAnimState = State::None;
  FlowerLittleShopPartnerDataPtr m_PartnerData;  // none until the server has told of him
  Grid m_Grid;
  bool m_IsRunning = false, m_IsUpdatingShopInfo = false;
  std::vector<std::string> m_ListNPCDelayTalk;  // what he has still to say about last flowers
  bool m_IsLastShowDelayTalk = false;
};
