#pragma once

#include "map/things/ThingCtrller.h"
#include "orders/trains/TrainOrderInfo.h"

class GridList;

// A train on its track. It comes out of a tunnel, stops at the station and drives away. It has an engine and
// a row of wagons, one for each part of its order.
class TrainCtrller : public ThingCtrller {
  REFLECTED
 public:
  // The cells where a train appears, stops and disappears.
  static inline Grid normalStart{62, 86}, NormalStation{55, 86}, normalEnd{24, 86};
  static inline Grid luxuryStart{62, 88}, luxuryStation{55, 88}, luxuryEnd{24, 88};

  int OrderBoardId = 0;

  std::optional<Grid> sGrid() const override;
  std::optional<Grid> eGrid() const override;
  bool UseNewDepth() const override { return false; }
  void OnClicked() override;

  void UpdateTrainOrder();
  void TrainAnimationArriving();
  void TrainAnimationLeaving();
  void TrainAnimationIdle();
  // On the track of this board. If the train drives already, `done` is called at the end of that drive.
  void PlayEntranceAnimation(int trainType, const Delegate<void()>& done);
  void Move();
  void Idle();
  void Fill(const TrainCarbinInfoPtr& info);
  void ClaimReward(const TrainCarbinInfoPtr& info);
  void SetDatas(const TrainOrderInfoPtr& info);

 protected:
  void Awake() override;
  void OnEnable() override;
  void Start() override;
  void OnDisable() override;

 private:
  void MePathFindding(int trainType, bool isArriving, const Delegate<void()>& callback);
  void OnDriven();
  void SetTouchable(bool isTouchable);
  void TellWagons(const Args& command);

  Ref<Object> TrainHead;
  Ref<GridList> TrainBodyContainer;
  int m_XSizeForDepth = 2;
  bool isDriving_ = false;
  Delegate<void()> driven_, entered_;
};
