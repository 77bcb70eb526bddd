#pragma once

#include "platform/widgets/GridLayout.h"
#include "platform/widgets/ScrollView.h"
#include "rank/newspaper/NewspaperPanel.h"
#include "rank/newspaper/RankJournalTitleUI.h"

// A complete ranking of the newspaper. `Open` gets the issue, the ranking, the player's entry and
// `m_CloseCallback`.
class RankJournalRecordUI : public NewspaperPanel {
  REFLECTED
 public:
  Ref<RankJournalTitleUI> m_TitleUI;
  Ref<Label> m_LBEmptyTip;
  Ref<ScrollView> m_GridSV;
  Ref<GridLayout> m_GridRecord;
  Ref<Object> m_GridRecordTemplate;

  void OnOpen(const Args& args) override;

 private:
  void ShowUser(const Ref<Object>& row, const RankUserInfo& user);
  void OnRankRewards();

  RankJournalInfoPtr m_RankJournalInfo;
  RankListInfoPtr m_RankListInfo;
  RankUserInfoPtr m_MyUserInfo;
};
