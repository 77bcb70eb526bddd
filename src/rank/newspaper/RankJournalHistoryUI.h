#pragma once

#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"
#include "rank/newspaper/NewspaperPanel.h"
#include "rank/newspaper/RankJournalHistoryData.h"
#include "ui/lists/UIWrapContentVoidable.h"

// The list of past issues that printed the player's name. `Open` gets `m_CloseCallback`, and whether to
// scroll to the beginning.
class RankJournalHistoryUI : public NewspaperPanel {
  REFLECTED
 public:
  Ref<Label> m_LBTitle;
  Ref<GridLayout> m_GridHistory;
  Ref<UIWrapContentVoidable> m_WrapHistory;
  Ref<ScrollView> m_GridSVHistory;
  Ref<Object> m_GridHistoryTemplate;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void Refresh(bool isReset);
  void RefreshInPlace() { Refresh(false); }
  void ShowRecord(const Ref<Object>& row, const RankJournalHistoryDataPtr& record);
  void ShowWrapped(Object* row, int wrapIndex, int realIndex);
  void Open(const RankJournalHistoryDataPtr& record);
};
