#pragma once

#include <memory>

#include "engine/UIBasePanel.h"
#include "orders/OrderBoardInfo.h"
#include "ui/CustomButton.h"
#include "ui/GridList.h"
#include "ui/IceScalingAnimator.h"

class OrderCoolComponent;
class OrderDetailComponent;

// The order board: its letters on the left, the chosen one on the right, to be delivered or torn. Whatever
// happens to a letter is up to `OrderHandler`, which tells the panel by the names of its methods.
class OrderPanel : public UIBasePanel {
  REFLECTED
 public:
  float ItemDisplayGapTime = 0.2f;  // seconds from letter to letter as they appear
  Ref<Object> useTips;              // points at something missing

  OrderPanel();
  ~OrderPanel() override;

  void InitPanel() override;
  void OnOpen(const Args& args) override;

  void SelectOrder(const Args& args);
  void FlashPositionOrder(const Args& args);  // with all letters of the board
  void SuccessFinishOrder();                  // the truck leaves

  // Whether the player points at what is missing by himself; kept on the device.
  static bool DisableOrderUseTips();
  static void SetDisableOrderUseTips(bool isDisabled);
  static bool CheckDeleteBtnState();  // the player may tear letters

 private:
  NormalOrderInfoPtr mOrderData() const;  // the chosen one
  void UpdateOrderView();
  void UpdateBtns();
  void UpdateTrackTimer();
  void UpdateBonus();
  void UpdateTimer(int leftSecs, const std::string& strSecs, const Args& param);
  void EndTimer(const Args& param);
  void FinishOrder(Object* go);
  void TearOrder(Object* go);
  bool IsFree(const NormalOrderInfoPtr& order) const;  // else it says why not

  Ref<GridList> LeftScrollView;
  Ref<CustomButton> DeleteBtn, CompleteBtn;
  Ref<IceScalingAnimator> completeAnim;
  Ref<Object> Bonus, TrackTimer;
  std::unique_ptr<OrderCoolComponent> mcool;
  std::unique_ptr<OrderDetailComponent> mdetail;
  int selectPosition = -1;
  OrderBoardInfoPtr mBoardInfo;
};
