#pragma once

#include "rank/NewspaperPanel.h"
#include "rank/RankJournalHistoryData.h"
#include "rank/RankJournalTemplateUI.h"

// A ranking of a past issue, on a page of the newspaper. Opened with the record and the way back.
class RankJournalHistoryRecordUI : public NewspaperPanel {
  REFLECTED
 public:
  Ref<Object> m_GORecordRoot;

  void OnOpen(const Args& args) override;

 private:
  void MakePage();
  void Fetch(const RankJournalHistoryDataPtr& record);
  void ShowRecord();

  Ref<RankJournalTemplateUI> m_RecordUI;  // made once
  RankJournalHistoryDataPtr m_HistoryData;
};
