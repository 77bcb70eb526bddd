/*
 * Declares the window for the rewards that a member earns with personal points. Open hands over
 * the member, OnOpen keeps it and fills the grid, and each row leads to AcceptRewards once its
 * score is reached.
 */
#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

class COCBigOrderPersonalBonusInfo;
class COCMemberInfo;

// The rewards for a member's own points in the big order. Each can be taken once.
class COCBigOrderPersonalScoreRewardsUI : public UIBasePanel {
  REFLECTED
 public:
  struct OpenParam {
    std::shared_ptr<COCMemberInfo> memberInfo;
  };

  Ref<EventListener> m_BtnClose;
  Ref<Label> m_LBTitle;
  Ref<GridLayout> m_Grid;
  Ref<Object> m_GridTemplate;
  Ref<ScrollView> m_SVGrid;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::COCBigOrderPersonalScoreRewardsUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  using Bonus = std::shared_ptr<COCBigOrderPersonalBonusInfo>;

  void RefreshGrid();
  void RefreshRow(const Ref<Object>& row, const Bonus& bonus);
  void AcceptRewards(const Ref<Object>& row, const Bonus& bonus);

  // Shared with the caller of Open. It may be null, and then no rows are filled.
  std::shared_ptr<COCMemberInfo> m_MemberInfo;
};
