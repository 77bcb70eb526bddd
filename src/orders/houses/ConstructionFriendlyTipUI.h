#pragma once

#include <functional>

#include "orders/houses/FunctionalBuildingInfo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

// A small panel that the player can open and close: the points of a friendship, the points for the next
// level, and its reward.
class ConstructionFriendlyTipUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBCurrPoints, m_LBCurrPointsTxt, m_LBNextPoints, m_LBNextPointsTxt, m_LBUpgradeRewards;
  Ref<GridLayout> m_GridRewards;
  Ref<Object> m_GridRewardsTemplate;
  Ref<Object> m_GOTipRoot, m_GOTipHideRoot, m_GOTipShowRoot;  // the panel, and the signs for closed and open
  Ref<Object> m_BtnShow;
  std::function<std::shared_ptr<FunctionalBuildingFriendlyProgress>()> FuncGetProgress;

  void Show();
  void Hide();
  void CheckShowButtonValid();  // hides the button at the highest level, as there is no next one

 private:
  void OnToggle(Object* go) { m_IsShow ? Hide() : Show(); }
  void Open(bool isOpen);

  bool m_IsShow = false;
};
