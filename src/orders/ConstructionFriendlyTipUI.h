#pragma once

#include <functional>

#include "orders/FunctionalBuildingInfo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

// A slip that can be drawn out: the points of a friendship, those of the next level, and its present.
class ConstructionFriendlyTipUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBCurrPoints, m_LBCurrPointsTxt, m_LBNextPoints, m_LBNextPointsTxt, m_LBUpgradeRewards;
  Ref<GridLayout> m_GridRewards;
  Ref<Object> m_GridRewardsTemplate;
  Ref<Object> m_GOTipRoot, m_GOTipHideRoot, m_GOTipShowRoot;  // itself, and the signs that it is in or out
  Ref<Object> m_BtnShow;
  std::function<std::shared_ptr<FunctionalBuildingFriendlyProgress>()> FuncGetProgress;

  void Show();
  void Hide();
  void CheckShowButtonValid();  // the highest level has no next one

 private:
  void OnToggle(Object* go) { m_IsShow ? Hide() : Show(); }
  void Open(bool isOpen);

  bool m_IsShow = false;
};
