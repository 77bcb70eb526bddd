/*
 * Shows one ranking of a past issue on a page that is cloned once and used again at later
 * openings. A record whose users are known is drawn at once. Otherwise the page is drawn without
 * users, and drawn again when the server's answer has filled the record.
 */
#include "rank/newspaper/RankJournalHistoryRecordUI.h"

#include "platform/base/Reflection.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "rank/newspaper/RankJournalProxy.h"

REFLECT(RankJournalHistoryRecordUI, NewspaperPanel, m_GORecordRoot)

void RankJournalHistoryRecordUI::OnOpen(const Args& args)
{
  NewspaperPanel::OnOpen(args);
  m_HistoryData = Arg<RankJournalHistoryDataPtr>(args, 0);
  m_CloseCallback = Arg<Delegate<void()>>(args, 1);
  if (!m_RecordUI) MakePage();
  if (!m_RecordUI || !m_HistoryData) return;
  ShowRecord();
  // Users that were fetched once stay in the record, so opening it again asks no server.
  if (m_HistoryData->listUserInfo) return;
  m_RecordUI->m_LBEmptyTip->SetText("");  // only the answer tells whether it is empty
  Fetch(m_HistoryData);
}

void RankJournalHistoryRecordUI::MakePage()
{
  RankJournalProxy::Instance()->GetRankJournalTemplatePrefab(
      {this, [this](bool isOk, const Ref<Object>& layout) {
         if (isOk) m_RecordUI = layout->Clone(m_GORecordRoot)->Get<RankJournalTemplateUI>();
       }});
}

void RankJournalHistoryRecordUI::Fetch(const RankJournalHistoryDataPtr& record)
{
  std::make_shared<RankJournerHistoryInfoRequest>(AppData::USER_ID, record->rankId, record->journalId)
      ->Do({this, [=, this](const std::shared_ptr<RankJournerHistoryInfoAck>& ack) {
              // The record stays without users, so the next opening asks again.
              if (!ack || !ack->historyRankInfo) return;
              record->InitListUserInfo(RankJournalHistoryProxy::InOrder(ack->historyRankInfo->historyInfo));
              // The window may hold another record by now. The answer is still kept in the record
              // it was asked for.
              if (m_HistoryData == record) ShowRecord();
            }});
}

void RankJournalHistoryRecordUI::ShowRecord()
{
  // The page takes an issue and a ranking, so both are made up from the record just for this call.
  const auto issue = std::make_shared<RankJournalInfo>();
  issue->Init(m_HistoryData->journalId, m_HistoryData->beginTime, m_HistoryData->endTime, -1, -1);
  const auto list = std::make_shared<RankListInfo>();
  list->InitWithListId(m_HistoryData->rankId);
  list->InitListUserInfo(m_HistoryData->listUserInfo.value_or(RankListInfo::Users()));
  m_RecordUI->RefreshUI(issue, list, -1, false, false, false, -1, -1, -1);
}
