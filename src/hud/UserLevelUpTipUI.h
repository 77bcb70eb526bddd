#pragma once

#include "engine/windows/UIBasePanel.h"
#include "hud/UserLevelUpProxy.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

// Shows what the next level will bring. Its arguments are the level and, for several levels, the level before
// the first.
class UserLevelUpTipUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> m_LBTitle, m_LBTip, m_LBBtnOk;
  Ref<Label> level;  // shows the number of the level; not in every layout
  Ref<ScrollView> m_SVUnlock;
  Ref<GridLayout> m_GridUnlock;
  Ref<Object> m_GridUnlockTemplate;
  std::string m_TitleTxtID = "nextlevel_title", m_TipTxtID = "nextlevel_tip", m_BtnOkTxtID = "levelup_button";

  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;

 protected:
  void SetLevels(const Args& args);

  std::vector<UserLevelUpInfoPtr> m_ListUserLevelUpInfo;  // the highest first

 private:
  void StopOtherTools() const;
  void MakeRoom(int inALine);
  void _RefreshTitle();
  void _RefreshTip();
  std::vector<UserLevelUpUnlockItem> _GetListUnlock() const;
  void _RefreshUnlockItem(const Ref<Object>& row, int itemDefId, int count, bool isNew);
  void _RefreshBtnOk();

  int widened_ = 0;  // by how much the window is wider than in its layout
};
