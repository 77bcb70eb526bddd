#pragma once

#include "rank/newspaper/NewspaperPanel.h"
#include "rank/newspaper/RankJournalHistoryData.h"
#include "rank/newspaper/RankJournalTemplateUI.h"

// A ranking of a past issue, shown as a page of the newspaper. `Open` gets the record and `m_CloseCallback`.
class RankJournalHistoryRecordUI : public NewspaperPanel {
  REFLECTED
 public:
  Ref<Object> m_GORecordRoot;

  void OnOpen(const Args& args) override;

 private:
  void MakePage();
  void Fetch(const RankJournalHistoryDataPtr& record);
  void ShowRecord();

  Ref<RankJournalTemplateUI> m_RecordUI;  // made when the window opens first
  RankJournalHistoryDataPtr m_HistoryData;
};
