#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// A button that may cost gems: a fixed price, or what missing items cost. A click pays first, and then calls
// who waits for success or failure. It fills its children "UISprite" (the sign of gems), "Count" (the price)
// and "Name" (the caption), as far as there are such.
class CustomButton : public Component {
  REFLECTED
 public:
  using ClickCallback = Delegate<void(Object*)>;
  static constexpr int HEALTH_STATE = 0;
  static constexpr int HINT_STATE = 1;  // a click pays nothing and fails

  ClickCallback successCallBack, failCallBack;
  int exId = 0;  // tells the server what items are bought for
  int buttonState = HEALTH_STATE;

  const std::string& btnName() const { return mbtnName; }
  void SetBtnName(std::string name);
  int needMoney() const { return mneedMoney; }
  void SetNeedMoney(int money);  // in place of items; below 0 is none
  void SetBuyItemInfo(const std::vector<int>& itemIds, const std::vector<int>& itemNums);
  void SetBuyItemInfo(int itemId, int itemNum);
  void ResetMoney();  // shows at the next change
  bool btnEnable() const { return mbtnEnable; }
  void SetBtnEnable(bool isEnabled);
  void SetUsable(const std::string& whyNot);  // enabled unless there is a reason against it, which a tap says
  bool bActive() const { return mbActive; }
  void SetBActive(bool isActive);

  int NeedMoneyForItems() const;

 protected:
  void Awake() override;

 private:
  void updateIcon();
  void UpdateBtnGray();
  void ClickHandler(Object* go);
  bool Pay();

  Ref<Object> UISprite, Count, Name;
  std::string mbtnName;
  std::vector<int> mneedItemIds, mneedItemNums;
  int mneedMoney = -1;
  bool mbtnEnable = true, mbActive = true;
};
