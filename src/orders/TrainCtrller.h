#pragma once

#include "map/ThingCtrller.h"
#include "orders/TrainOrderInfo.h"

class GridList;

// A train on its track: it comes out of the tunnel, stands at the station, and goes away. An engine and a row
// of wagons, each of which shows one of its order.
class TrainCtrller : public ThingCtrller {
  REFLECTED
 public:
  // Where they come into view, stop and vanish.
  static inline const Grid normalStart{62, 86}, NormalStation{55, 86}, normalEnd{24, 86};
  static inline const Grid luxuryStart{62, 88}, luxuryStation{55, 88}, luxuryEnd{24, 88};

  int OrderBoardId = 0;

  std::optional<Grid> sGrid() const override;
  std::optional<Grid> eGrid() const override;
  bool UseNewDepth() const override { return false; }
  void OnClicked() override;

  void UpdateTrainOrder();
  void TrainAnimationArriving();
  void TrainAnimationLeaving();
  void TrainAnimationIdle();
  void PlayEntranceAnimation(const Delegate<void()>& done);  // or waits for one that is under way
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
  void MePathFindding(bool isArriving, const Delegate<void()>& callback);
  void OnDriven();
  void SetTouchable(bool isTouchable);
  void TellWagons(const Args& command);
  bool isNormal() const { return OrderBoardId == OrderBoardType::normal_train_board_id; }

  Ref<Object> TrainHead;
  Ref<GridList> TrainBodyContainer;
  int m_XSizeForDepth = 2;
  bool isDriving = false;
  Delegate<void()> driven, entered;
};
