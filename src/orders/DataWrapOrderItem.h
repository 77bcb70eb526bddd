#pragma once

#include "orders/OrderBoardInfo.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"
#include "ui/DataWrapContentItem.h"
#include "ui/GridList.h"

// A letter on the order board: what it pays, and whether it can be answered. It has a look for two and one
// for three kinds of pay, and one while its place rests, each also as the chosen one.
class DataWrapOrderItem : public DataWrapContentItem {
  REFLECTED
 public:
  Vec3 offset2{-1, -66, 0}, offset3{-1, -40, 0};  // where the pay stands, for two kinds and for three

  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  // {1, order}: that one is chosen; {2, order}: its place rests now; {3, gap}: appear, one after another.
  void UpdateAttribute(const Args& param) override;

 private:
  void BackGroundChg(bool bShowTimer, bool bSel);
  void FollowRest();
  void UpdateTimer(int leftSecs, const std::string& strSecs, const Args& param);
  void Show(const char* part, bool isShown);
  void onClickMe(Object* go);

  Ref<Object> root;  // of all that moves
  Ref<GridList> WrapScrollViewParent;
  Ref<Label> restLabel;
  Ref<ValueTween> scaleAnim, rotationAnim, alphaAnim;
  NormalOrderInfoPtr orderData;
  bool bSelect = false;
};
