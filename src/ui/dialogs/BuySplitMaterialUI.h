#pragma once

#include "engine/windows/UIBasePanel.h"
#include "items/goods/EntityData.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

// Shows the materials for the next step of a building, and what this step is good for. Each material can be
// bought by itself. When all are there, the step can begin.
class BuySplitMaterialUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> m_LBTitle, m_LBConfirm, m_LBPurpose;
  Ref<GridLayout> m_GridItems;
  Ref<Object> m_GridItemsTemplate, m_BtnConfirm;

  void OnOpen(const Args& args) override;

 private:
  void Refresh(Object* go);
  void OnConfirm(Object* go);

  EntityList materials_;
  Delegate<void()> confirmed_;
};
