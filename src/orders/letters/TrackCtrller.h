#pragma once

#include <vector>

#include "map/things/ThingCtrller.h"
#include "platform/sprites/MapText.h"
#include "render/PathFinding.h"
#include "render/SkeletonAnimationPlayer.h"
#include "ui/motion/IceScalingAnimator.h"

// The delivery truck ("Track"). It stands at the order board, drives away with the goods and comes back with
// the reward, which the player takes with a tap. `OrderHandler` tells it what to do. By itself it only
// reminds new players of their orders with a bubble.
class TrackCtrller : public ThingCtrller {
  REFLECTED
 public:
  // Its animations, the objects for its two sides, and a countdown
  static constexpr const char *idleAnimation = "idle_huxi", *idle_action = "idle_hushou",
                              *pick_move = "pickup_move", *move_empty = "move_empty",
                              *pickup_item = "pickup_item", *pickup_shiningcoin = "pickup_shiningcoin",
                              *pickup_getcoin = "pickup_getcoin";
  static constexpr const char *goRoadAnimation = "anmi_go", *backRoadAnimation = "anmi_back";
  static constexpr const char* disappearTimer = "TrackCtrller::disapperaTimer";

  float TrackMoveSpeed = 3;          // units in a second
  Grid Road1Grid1{57, 66};           // its place at home
  Grid Road1Grid2{57, 75};           // the corner of its road
  Grid Road2Grid2{84, 75};           // a place that the player can't see
  std::vector<Ref<TouchItem>> cars;  // more parts that can be tapped
  Ref<Object> Box;                   // the bubble
  Ref<IceScalingAnimator> ScalingAnimator;
  Ref<MapText> Msg;

  void DeliverOrder();
  void DeliverTimerEnd();  // puts it at its place at home
  void ComeHome(bool hasReward);
  void PlayHarvestAnim();
  // Drives into the town, for the beginner's guide. Returns the object that the guide points at.
  Ref<Object> PlayEntranceAnim(const PathFinding::VoidDelegate& done);
  void CanTrackTipTalk();  // allows the next reminder
  void SetActive(bool isActive);

  void OnClicked() override;
  std::string Introduction() const override;
  bool UseNewDepth() const override { return true; }
  std::optional<Grid> sGrid() const override;
  std::optional<Grid> eGrid() const override;

 protected:
  void Awake() override;
  void Update() override;
  void OnDisable() override;

 private:
  enum class Side { Go, Back };  // from behind and from the front

  void MakeRoad();
  void Show(Side side, bool isMirrored);
  void Play(const char* animation, int count, bool reset = true,
            const SkeletonAnimationPlayer::Callback& callback = {});
  void Stand(const char* animation);  // plays the animation at its place at home
  void StandAtHome();
  void TrackIdle();
  void TrackInitGameWaitGetReward();
  void IdleOn(const SkeletonAnimationPlayer::Request& last);
  void Leave();
  void BeginToMove();
  void StartMove();
  void ChgGrid(const Grid& cell);
  void ChgGridForEntrance(const Grid& cell);
  void Vanish();
  void ComeBack(const Args& param);
  void EndMove();
  void Arrive();
  void Halt();  // stops the sound of the engine

  void TalkLater();
  void Talk(const Args& param);
  void DeactiveBox();

  Ref<Object> playOneShot, animaParentGO, shown_;
  Vec3 Road1Pos1, Road2Pos2;
  std::vector<PathFindingNode> listRoadGo, listRoadBack;
  bool bGoing = false;     // drives away with goods and is still visible
  bool bArriving = false;  // is back at home with a reward
  bool bSNDirection = true;
  bool m_IsMoving = false;
  Grid m_CurrGrid;
  mutable Vec2 m_PosCache;  // the position for which `m_GridCache` was calculated
  mutable std::optional<Grid> m_GridCache;
};
