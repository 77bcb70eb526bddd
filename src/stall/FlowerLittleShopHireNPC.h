#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/news/Listener.h"
#include "customers/NPCBase.h"
#include "platform/base/Enum.h"
#include "render/ISortableThing.h"
#include "render/SkeletonAnimationPlayer.h"
#include "stall/FlowerLittleShopHireNPCPathCtrller.h"
#include "stall/FlowerLittleShopPartnerData.h"
#include "stall/FlowerLittleShopTipUI.h"

// The partner of the little stall, as a person in the town. He stands beside the stall, shows his state, and
// walks away and back when the player sends him for something. A tap on him opens his page. There is only one
// partner.
class FlowerLittleShopHireNPC : public NPCBase, public ISortableThing, public Listener {
  REFLECTED
 public:
  static constexpr int NPCID = 99010021;
  static inline const std::string DelayTalkLocalKey = "FlowerLittleShopHireNPC:DelayLocalKey";
  static inline const Grid NPCStartPos{58, 63};

  MEMBER_ENUM(State, None, Idle, HireMe, Ready, Rest, Hello, RunIn, RunOut)

  struct AnimPlayCount {
    REFLECTED_RECORD
    std::string animName;
    int totalCount = 1;  // below 1: without end
  };
  // The animations of a state. They are played one after another and then from the start again.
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

  static void CheckStartNPC();  // called each frame; he comes when his feature is open
  static void ClearNPC();

  void StartNPC();
  void StopNPC();
  State currentState() const;
  float walkSpeed() const { return m_WalkSpeed; }

  // Starts one of his two ways, in or out.
  void StartWalk(float speed, bool isEnter);
  void StopWalk();
  void OnChangeCrosspoint(const Grid& oldPoint, const std::optional<Grid>& newPoint);
  void OnChangePathPoint(const Grid& pathPoint) { m_StartGrid = pathPoint; }

  int priority() const override { return 30000; }
  Ref<Object> transform() const override { return object(); }
  std::optional<Grid> sGrid() const override { return m_StartGrid; }
  std::optional<Grid> eGrid() const override { return m_StartGrid; }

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
  void __InitPathCtrller();
  void __UpdateShopInfo(bool resetPartnerData);
  void TakePartner(const FlowerLittleShopPartnerDataPtr& partner);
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
  bool CanLook() const { return m_CurrStateCache == State::Hello || m_CurrStateCache == State::HireMe; }
  void SayQueuedLine();
  void _OnClicked();
  void OnConsumeLastFlower(const std::vector<int>& flowers);

  std::map<State, StateData> m_DicState;
  Ref<FlowerLittleShopTipUI> m_TipUI;
  Ref<FlowerLittleShopHireNPCPathCtrller> m_PathCtrller;
  State m_CurrStateCache = State::None, m_LastPartnerAnimState = State::None;
  FlowerLittleShopPartnerDataPtr m_PartnerData;  // none until the server has answered
  Grid m_StartGrid;                              // where he stands
  bool m_IsRunning = false, m_IsUpdatingShopInfo = false;
  std::vector<std::string> m_ListNPCDelayTalk;  // texts about used-up flowers that he will say next
  float m_NPCDelayTalkDuration = 4, m_NPCDelayTalkDelta = 10;  // seconds for such a text, and until the next
  int m_NPCDelayTalkCountPerRound = 3;                         // how often he says it
  int m_NPCDelayTalkMaxRoundCount = 3;                         // after so many flowers he says no more
  bool m_IsLastShowDelayTalk = false;
};
