/*
 * Turns page numbers of the newspaper into sheets, sides and flip positions, and uses this to
 * number the sheets and to open the book at a page. Each new sheet also gets the book's callbacks,
 * which it and its printed pages call later.
 */
#include "rank/newspaper/RankJournalEasyFlipPaper.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "rank/newspaper/RankJournalTemplateUI.h"

REFLECT(RankJournalEasyFlipPaper, EasyFlip::EasyFlipPaper)

void PaperInfo::Init(int journalPage)
{
  // Pages 1 and 2 both give 1 here, so they share sheet 2 as front and back. Page 1 is seen at
  // flip page 1, together with page 0, and page 2 at flip page 2.
  const int sheet = journalPage / 2 + journalPage % 2;
  page = sheet + 1;
  front = journalPage % 2 != 0;
  flipPage = front ? std::max(0, sheet) : sheet + 1;
}

void RankJournalEasyFlipPaper::SetCount(int minJournalPage, int maxJournalPage)
{
  // The last page lies on the last sheet: page 3 needs three.
  SetMaxPape(PaperInfo(maxJournalPage).page);
  for (int number = minJournalPage; number <= maxJournalPage; number++) {
    const PaperInfo place(number);
    auto* const sheet = dynamic_cast<RankJournalEasyPaper*>(GetPaper(place.page).get());
    if (!sheet) continue;
    (place.front ? sheet->frontJournalPage : sheet->backJournalPage) = number;
  }
}

void RankJournalEasyFlipPaper::SetCurrentPageByJournalPage(int journalPage, bool withAnim)
{
  SetCurrentPage(PaperInfo(journalPage).flipPage, withAnim);
}

void RankJournalEasyFlipPaper::__OnCreatePaper(const Ref<EasyFlip::EasyPaper>& paper)
{
  EasyFlipPaper::__OnCreatePaper(paper);
  paper->object()->name += std::to_string(paper->page);
  auto* const sheet = dynamic_cast<RankJournalEasyPaper*>(paper.get());
  if (!sheet) return;
  sheet->updatePageCallback = updatePageCallback;
  for (const auto& page : {sheet->frontUI(), sheet->backUI()}) {
    // A side without a layout has nothing to call back.
    if (!page) continue;
    page->parentWindowCloseCallback = parentWindowCloseCallback;
    page->parentWindowOpenCallback = parentWindowOpenCallback;
    page->nextNoticeClickedCallback = nextNoticeClickedCallback;
  }
}
