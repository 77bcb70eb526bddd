/*
 * Fills a small set of rows from the history in RankJournalHistoryProxy and fills them again with
 * other records while the list scrolls. OnOpen draws from the start or in place, and an update of
 * the history redraws in place until onClose stops listening. A click on a row leads to the window
 * of that record, together with a delegate that opens this list again.
 */
#include "rank/newspaper/RankJournalHistoryUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/grid/StringX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "rank/newspaper/RankJournalHistoryProxy.h"
#include "rank/rankings/RankListProxy.h"
#include "ui/parts/Utility.h"

REFLECT(RankJournalHistoryUI, NewspaperPanel, m_LBTitle, m_GridHistory, m_WrapHistory, m_GridSVHistory,
        m_GridHistoryTemplate)

namespace {

constexpr int rowsMade = 8;

const RankJournalHistoryProxy::History& All()
{
  return RankJournalHistoryProxy::Instance()->listHistory();
}

}  // namespace

void RankJournalHistoryUI::InitPanel()
{
  NewspaperPanel::InitPanel();
  m_WrapHistory->onInitializeItem.AddOnce({this, &RankJournalHistoryUI::ShowWrapped});
}

void RankJournalHistoryUI::OnOpen(const Args& args)
{
  NewspaperPanel::OnOpen(args);
  m_CloseCallback = Arg<Delegate<void()>>(args, 0);
  RankJournalHistoryProxy::Instance()->OnHistoryUpdate.AddOnce({this, &RankJournalHistoryUI::RefreshInPlace});
  m_LBTitle->SetText(TextOf("rank_history_title"));
  // Without a second argument the list starts at the top. Coming back from a record passes false,
  // which skips the scroll reset in Refresh.
  Refresh(args.size() < 2 || args[1].As<bool>(true));
}

void RankJournalHistoryUI::onClose()
{
  NewspaperPanel::onClose();
  RankJournalHistoryProxy::Instance()->OnHistoryUpdate -= {this, &RankJournalHistoryUI::RefreshInPlace};
}

// The list uses only a few rows again and again. The newest issue has the index 0, older ones -1, -2 and so
// on.
void RankJournalHistoryUI::Refresh(bool isReset)
{
  const int count = static_cast<int>(All().size());
  const auto rows =
      Utility::ResizeByTemplate(m_GridHistory, m_GridHistoryTemplate, std::min(rowsMade, count), isReset);
  // rowsMade and the size of the history both limit the number of rows asked for, so with 5
  // records 5 rows are filled, and with 30 the first 8.
  for (size_t i = 0; isReset && i < rows.size(); i++) ShowRecord(rows[i], All()[i]);
  m_WrapHistory->SetIsEnabled(count >= 2);
  // With 5 records the range is -4 to 0. An empty history would give 1, so min holds it at 0.
  m_WrapHistory->minIndex = std::min(1 - count, 0);
  m_WrapHistory->maxIndex = 0;
  m_WrapHistory->ResetChildList(isReset);
  if (!isReset) return;
  m_GridSVHistory->ResetPosition();
  m_GridSVHistory->MoveRelative({0, -3, 0});
}

void RankJournalHistoryUI::ShowWrapped(Object* row, int, int realIndex)
{
  // The sign is turned to get the place in the history: -3 shows All()[3]. An index outside the
  // present history is ignored and leaves the row as it is.
  if (realIndex <= 0 && -realIndex < static_cast<int>(All().size())) ShowRecord(row, All()[-realIndex]);
}

void RankJournalHistoryUI::ShowRecord(const Ref<Object>& row, const RankJournalHistoryDataPtr& record)
{
  const auto list = RankListProxy::Automatic()->GetRankListInfo(record->rankId);
  const int place = record->myRank();
  if (list->config()) Utility::SetPicture(row, "sprite_rank_icon", list->config()->rankingIcon);
  const auto name = UserDataManager::Automatic()->verdaniaInfo;
  Utility::SetText(row, "lb_user_name", name ? StringX::WipeQuotationMark(name->info) : "");
  Utility::RefreshRankingUI(row, place);
  Utility::SetText(row, "lb_rank_info", TextOf("common_label", {TextOf(list->rankListName())}));
  static const char* const places[] = {"ranking_1st", "ranking_2nd", "ranking_3rd"};
  // Guards the array: place 2 reads places[1], while 0 or 4 gives an empty text.
  const bool isTop = place >= 1 && place <= 3;
  Utility::SetText(row, "lb_rank", isTop ? TextOf(places[place - 1]) : "");
  Utility::SetText(row, "lb_journal_id", TextOf("rank_issue", {record->journalId}));
  // A row shows different records over time, so the handler is assigned anew with the record that
  // the row shows now.
  if (const auto button = ObjectUtility::FindGameObject(row, "btn_history_record"))
    EventListener::Get(*button)->onClick = {this, [this, record](Object*) { Open(record); }};
}

void RankJournalHistoryUI::Open(const RankJournalHistoryDataPtr& record)
{
  GoTo([=, this] {
    // Takes a copy of the close callback, so that the reopened list still knows where to return
    // to.
    const Delegate<void()> back = [close = m_CloseCallback] {
      KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::RankJournalHistory)->Open({close, false});
    };
    KelEngine::UI::UIModule::Instance()
        ->GetWindow(WindowName::RankJournalHistoryRecord)
        ->Open({record, back});
  });
}
