#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "orders/letters/OrderBoardInfo.h"
#include "ui/lists/GridList.h"
#include "ui/motion/IceScalingAnimator.h"
#include "ui/parts/CustomButton.h"

class OrderCoolComponent;
class OrderDetailComponent;

// The window of the order board: all orders on the left, the chosen one on the right with buttons to deliver
// or refuse it. `OrderHandler` does the work and calls the window's methods by their names.
class OrderPanel : public UIBasePanel {
  REFLECTED
 public:
  static constexpr const char* DisableOrderUseTipsKey = "DisableOrderUseTips";

  float ItemDisplayGapTime = 0.2f;  // seconds between the orders when they appear
  Ref<Object> useTips;              // points at something that is missing

  OrderPanel();
  ~OrderPanel() override;

  void InitPanel() override;
  void OnOpen(const Args& args) override;

  void SelectOrder(const Args& args);
  void FlashPositionOrder(const Args& args);  // the argument is the list of all orders
  void SuccessFinishOrder();                  // called when the truck leaves

  // True when the player knows how to tap missing goods, so no hint is shown. It is kept on the device.
  static bool DisableOrderUseTips();
  static void SetDisableOrderUseTips(bool isDisabled);
  static bool CheckDeleteBtnState();  // whether the player may refuse orders

 private:
  NormalOrderInfoPtr mOrderData() const;  // the chosen order
  void UpdateOrderView();
  void UpdateBtns();
  void UpdateTrackTimer();
  void UpdateBonus();
  void RefreshOpenAnim();
  void UpdateTimer(int leftSecs, const std::string& strSecs, const Args& param);
  void EndTimer(const Args& param);
  void FinishOrder(Object* go);
  void AskToTear(Object* go);
  void TearOrder(const NormalOrderInfoPtr& order);
  bool IsFree(const NormalOrderInfoPtr& order) const;  // tells the player why not

  Ref<Object> CenterAnchor;  // contains everything that follows
  Ref<GridList> LeftScrollView;
  Ref<CustomButton> DeleteBtn, CompleteBtn;
  Ref<IceScalingAnimator> completeAnim_;
  Ref<Object> Bonus, TrackTimer, pay_;
  std::unique_ptr<OrderCoolComponent> mcool;
  std::unique_ptr<OrderDetailComponent> mdetail;
  int selectPosition = -1;
  OrderBoardInfoPtr mBoardInfo;
};
