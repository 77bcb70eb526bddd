#pragma once

#include "customers/NPCBase.h"
#include "customers/NPCDirectionCtrller.h"
#include "customers/NPCStateCtrller.h"
#include "render/ISortableThing.h"
#include "render/SkeletonAnimSlotRegionChanger.h"
#include "render/SkeletonAnimationPlayer.h"

ENUM(NPCAnimStateType, Idle, Walk, Purchase, WalkWithFlower, WalkWithItem, StandWithFlower, StandWithItem,
     Talk)
ENUM(NPCStateAnimTurnType, NoTurn, TurnBack, All)

// An animation for something that a customer does. If several fit, one is chosen by chance.
struct NPCStateAnimMap {
  REFLECTED_RECORD
  NPCAnimStateType stateType = NPCAnimStateType::Idle;
  std::string anim, skin;
  bool isPauseWalking = false;                                // also used when a tap stops the customer
  NPCStateAnimTurnType turnType = NPCStateAnimTurnType::All;  // the views that have this animation
};

// The skeleton of one view.
struct NPCAnimDataInfo {
  REFLECTED_RECORD
  bool isTurnBack = false;
  SkeletonPtr skeletonDataAsset;
};

class TouchItem;

// A customer, who comes along the road, looks around in the flower shop, buys what a stand offers and carries
// it home. `NPCManager2` makes the customer and gives it the data for each visit. The states decide where it
// walks.
class NPCCtrller2 : public NPCBase, public ISortableThing {
  REFLECTED
 public:
  // --- settings, from the layout

  // If empty, those on "animator" and "back_animator".
  Ref<SkeletonAnimationPlayer> m_AnimPlayer, m_BackAnimPlayer;
  std::vector<NPCAnimDataInfo> m_ListAnimData;
  std::vector<NPCStateAnimMap> m_ListStateAnimMap;
  float m_WalkSpeed = 1, m_FastWalkScale = 3;
  int m_StartState = 0;
  // Pictures of the goods in the hands.
  SkeletonAnimSlotRegionChangerData m_FlowerSlot, m_FrontPackageSlot, m_BackPackageSlot;

  // --- a visit

  using LeaveTownCallback = Delegate<void(int defId, const Ref<NPCCtrller2>& npc)>;
  LeaveTownCallback leaveTownCallback;

  // With `onlyForTest` the customer just stands there and never leaves.
  void StartState(const NPCConfigDataPtr& configData, bool onlyForTest = false);
  void StopState() { m_StateCtrller.Stop(); }
  void LeaveTown();
  Routine Fade(bool isComing);  // appears or disappears slowly

  int defId() const { return m_ConfigData ? m_ConfigData->defId : -1; }
  bool isInvokeBuyCallback() const { return !m_ConfigData || m_ConfigData->isInvokeBuyCallback; }
  Vec2 delayRange() const { return m_ConfigData ? m_ConfigData->idleStayTime : Vec2(); }
  double leaveTownTime() const { return m_LeaveTownTime; }  // in real time
  bool isInTown() const { return m_IsInTown; }
  bool isInShop() const { return m_IsInTown && m_IsInShop; }
  void SetIsInShop(bool isInShop) { m_IsInShop = isInShop; }
  bool isLeavingShop() const;

  // The way from the entrance to the shop's door, and the cells outside and inside at which the door opens.
  const std::vector<Grid>& listShopPath() const { return m_ListShopPath; }
  std::optional<Grid> selectedDoorGrid() const;
  const Grid& outdoorOpenPos() const { return m_OutdoorOpenPos; }
  const Grid& innerDoorOpenPos() const { return m_InnerdoorOpenPos; }
  // The shop's door stays open while somebody passes it. Each customer calls these two once for each time.
  void OpenDoor();
  void CloseDoor();

  void Place(const Grid& cell);  // moves the customer there at once
  const std::optional<Grid>& currentGrid() const { return m_CurrGrid; }
  void SetCurrentGrid(const std::optional<Grid>& grid) { m_CurrGrid = grid; }
  const NPCBuyInfoPtr& buyInfo() const { return m_BuyInfo; }
  void SetBuyInfo(const NPCBuyInfoPtr& buyInfo);
  const NPCBuyInfoPtr& ownGoods() const { return m_OwnGoods; }  // the goods that the customer carries
  void SetOwnGoods(const NPCBuyInfoPtr& ownGoods);

  float walkSpeed() const { return m_WalkSpeed * m_CurrFastWalkScale; }  // units in a second
  void SetWalkSpeed(float speed) { m_WalkSpeed = speed; }
  void CheckFastWalk();

  // --- how it looks

  NPCAnimStateType animStateType() const { return m_CurrAnimState; }
  void SetAnimStateType(NPCAnimStateType type) { m_CurrAnimState = type; }
  bool isTurnBack() const { return m_IsTurnBack; }
  bool isWalkingPause() const { return m_IsWalkingPause; }
  // Those for the view that is shown. The second one puts the goods into the hands.
  const Ref<SkeletonAnimationPlayer>& animPlayer() const;
  Ref<SkeletonAnimSlotRegionChanger> slotChanger() const;

  void RotateByDir(Vec3 speedDir) { RotateByDirInfo(m_DirCtrller.ChangeDirection(speedDir)); }
  void RotateByDirInfo(NPCDirectionInfo dirInfo);
  const NPCStateAnimMap* GetAnimByStateType(NPCAnimStateType animStateType,
                                            const std::string& animName = "") const;
  void UpdateWalkState();  // plays the walking animation, with the goods if there are any
  void Idle(bool isPauseWalking);
  Routine IdleCoroutine(bool isPauseWalking);  // stands for a while

  // --- drawing order

  int priority() const override;
  Ref<Object> transform() const override { return object(); }
  std::optional<Grid> sGrid() const override;
  std::optional<Grid> eGrid() const override { return sGrid(); }

 protected:
  void Awake() override;
  void OnEnable() override;
  void Update() override;
  void OnDisable() override;
  void _CheckTalking() override;

 private:
  void _BuildListShopPath();
  void AddDoor(const std::vector<Grid>& doors);

  using Players = std::vector<Ref<SkeletonAnimationPlayer>>;

  void FillGoodsSlots();
  void LoadAnimationData();
  Players AllPlayers() const;
  void Dress(int clothes);
  const NPCStateAnimMap* GetWalkStateAnim(std::string& animName, std::string& skinName);
  const NPCStateAnimMap* GetGoodsAnim(NPCAnimStateType withFlower, NPCAnimStateType withItem,
                                      std::string& skinName);
  bool ShowGoods(const std::string& skinName);
  const NPCStateAnimMap* GetIdleAnim(bool isPauseWalking, std::string& skinName);
  const NPCStateAnimMap* GetTalkAnim();
  void FaceViewer();
  float _GetIdleDuration() const;  // in seconds, by chance
  std::string _IdleAnimationName(bool isPauseWalking) const;
  bool StopsAtTap() const;
  Ref<TouchItem> StandBehind() const;
  void OnPressed();
  void OnTapped();
  Routine PauseWalking();
  void _StopPauseWalking();

  NPCStateCtrller m_StateCtrller;
  NPCDirectionCtrller m_DirCtrller;
  std::vector<Grid> m_ListShopPath;
  std::optional<Grid> m_CurrGrid = Grid(-1, -1);
  Grid m_OutdoorOpenPos, m_InnerdoorOpenPos;
  double m_LeaveTownTime = 0;
  bool m_IsInTown = false, m_IsInShop = false;
  bool hasOpenedDoor_ = false;
  NPCBuyInfoPtr m_BuyInfo, m_OwnGoods;

  NPCAnimStateType m_CurrAnimState = NPCAnimStateType::Idle;
  float m_CurrFastWalkScale = 1;
  bool m_AnimationDataInited = false, m_HasInitTurnBack = false, m_IsTurnBack = false;
  bool m_IsWalkingPause = false;
  Routine pause_;
};
