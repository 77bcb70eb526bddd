#pragma once

#include "orders/letters/OrderBoardInfo.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/lists/GridList.h"

// One order on the order board: its rewards, and whether the goods are there. It looks different with two or
// three kinds of reward and while its place waits for a new order, and also when it is chosen.
class DataWrapOrderItem : public DataWrapContentItem {
  REFLECTED
 public:
  Vec3 offset2{-1, -66, 0}, offset3{-1, -40, 0};  // position of the rewards, for two kinds and for three

  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  // The arguments: {1, order} marks this order as chosen, {2, order} shows that its place waits for a new
  // order, {3, seconds} lets the orders appear one after another.
  void UpdateAttribute(const Args& param) override;

 private:
  void BackGroundChg(bool bShowTimer, bool bSel);
  void FollowRest();
  void UpdateTimer(int leftSecs, const std::string& strSecs, const Args& param);
  void onClickMe(Object* go);

  Ref<Object> root_;  // moves with everything in it
  Ref<Object> CompleteCheck, BounusCheck;
  // The pictures behind the order, also for when it is chosen: while its place waits, with two kinds of
  // reward, and with three
  Ref<Object> TimerUI, SelectTimerUI, oBkgnd, SelectBkgnd, oBk3gnd, SelectBk3gnd;
  Ref<GridList> WrapScrollViewParent;
  Ref<Object> rest_;
  Ref<Label> restLabel_;
  Ref<ValueTween> scaleAnim, rotationAnim, alphaAnim;
  NormalOrderInfoPtr orderData;
  bool bSelect = false;
};
