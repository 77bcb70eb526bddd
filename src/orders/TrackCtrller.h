#pragma once

#include <vector>

#include "map/ThingCtrller.h"
#include "platform/sprites/MapText.h"
#include "render/PathFinding.h"
#include "render/SkeletonAnimationPlayer.h"
#include "ui/IceScalingAnimator.h"

// The delivery truck: it waits before the order board, takes the goods away down the road, and comes back
// with the pay, which stays on it until somebody taps. The feature of the letters tells it when; by itself it
// only reminds new players of the letters, with a bubble now and then.
class TrackCtrller : public ThingCtrller {
  REFLECTED
 public:
  float TrackMoveSpeed = 3;          // units a second
  Grid Road1Grid1{57, 66};           // at home
  Grid Road1Grid2{57, 75};           // where the road turns
  Grid Road2Grid2{84, 75};           // out of sight
  std::vector<Ref<TouchItem>> cars;  // more places to touch it
  Ref<Object> Box;                   // the bubble
  Ref<IceScalingAnimator> ScalingAnimator;
  Ref<MapText> Msg;

  void DeliverOrder();
  void DeliverTimerEnd();  // it is at home now, wherever it was
  void ComeHome(bool hasReward);
  void PlayHarvestAnim();
  // Drives in, for the guidance. Answers what to point at.
  Ref<Object> PlayEntranceAnim(const PathFinding::VoidDelegate& done);
  void CanTrackTipTalk();  // lets it remind again
  void SetActive(bool isActive);

  void OnClicked() override;
  bool UseNewDepth() const override { return true; }
  std::optional<Grid> sGrid() const override;
  std::optional<Grid> eGrid() const override;

 protected:
  void Awake() override;
  void Update() override;
  void OnDisable() override;

 private:
  enum class Side { Go, Back };  // seen from behind, from the front

  void MakeRoad();
  void Show(Side side, bool isMirrored);
  void Play(const char* animation, int count, bool reset = true,
            const SkeletonAnimationPlayer::Callback& callback = {});
  void Stand(const char* animation);  // at home, among what stands there
  void TrackIdle();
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
  void Halt();  // engine off

  void TalkLater();
  void Talk(const Args& param);
  void DeactiveBox();

  Ref<Object> playOneShot, animaParentGO, shown;
  Vec3 Road1Pos1, Road2Pos2;
  std::vector<PathFindingNode> listRoadGo, listRoadBack;
  bool bGoing = false;     // with goods, and not yet out of sight
  bool bArriving = false;  // it has come home with the pay
  bool bSNDirection = true;
  bool m_IsMoving = false;
  Grid m_CurrGrid;
  mutable Vec2 m_PosCache;  // for which the cell was found
  mutable std::optional<Grid> m_GridCache;
};
