#pragma once

#include "ui/tips/UITipHelper.h"

// Shows the tip of an item while a finger rests on its icon. A tip with a button appears after a tap and
// stays.
class UIItemTooltipListener : public Component {
  REFLECTED
 public:
  Vec2 localScreenOffset;
  int itemId = 0;
  bool m_IsShowWhenPressDown = true;  // otherwise it appears when the pointer has rested there
  bool isShow = false;
  UITipHelper::TipType tipType = UITipHelper::TipType::Normal;
  bool checkUnlock = false;

  void Show();
  void Hide();

 protected:
  void Start() override;
  void OnDestroy() override;

 private:
  void OnUIPress(Object* go, bool isPressed);
  void OnToolTip(Object* go, bool isShown);
  void OnUIClick(Object* go);
  void onUIDragStart(Object* go);
};
