#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

// A button that may cost gems: a fixed price, or the price of missing items. A click first pays and then
// calls the callback for success or failure. When a price has just come or risen, the button takes no tap for
// a moment: the player may mean what it showed before. It fills the children "UISprite" (the gem), "Count"
// (the price) and "Name" (the text), if they exist.
class CustomButton : public Component {
  REFLECTED
 public:
  using ClickCallback = Delegate<void(Object*)>;
  static constexpr int HEALTH_STATE = 0;
  static constexpr int HINT_STATE = 1;  // a click doesn't pay; it calls `failCallBack`

  ClickCallback successCallBack, failCallBack;
  int exId = 0;  // tells the server what the items are for
  int buttonState = HEALTH_STATE;

  const std::string& btnName() const { return mbtnName; }
  void SetBtnName(std::string name);
  int needMoney() const { return mneedMoney; }
  void SetNeedMoney(int money);    // a fixed price instead of items; below 0 for no price
  void ShowPriceOfWait(int gems);  // green and "Free" when ending a wait costs nothing
  void SetBuyItemInfo(const std::vector<int>& itemIds, const std::vector<int>& itemNums);
  void SetBuyItemInfo(int itemId, int itemNum);
  void ResetMoney();  // visible after the next change
  bool btnEnable() const { return mbtnEnable; }
  void SetBtnEnable(bool isEnabled);
  // An empty text enables the button; otherwise a tap shows this reason.
  void SetUsable(const std::string& whyNot);
  bool bActive() const { return mbActive; }
  void SetBActive(bool isActive);

  Ref<Label> label() const;  // of the price
  int Price() const;         // below 0 without one
  int NeedMoneyForItems() const;

 protected:
  void Awake() override;
  void OnEnable() override;

 private:
  void updateIcon();
  void UpdateBtnGray();
  void ClickHandler(Object* go);
  bool Pay();

  Ref<Object> UISprite, Count, Name;
  std::string mbtnName;
  std::vector<int> mneedItemIds, mneedItemNums;
  int mneedMoney = -1, shownPrice_ = 0;
  bool mbtnEnable = true, mbActive = true;
};
