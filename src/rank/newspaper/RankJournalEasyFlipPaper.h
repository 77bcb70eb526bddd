#pragma once

#include "rank/newspaper/RankJournalEasyPaper.h"
#include "ui/drag/EasyFlipPaper.h"

// Where a page of the newspaper is in the book. Page 0 is the back of the first sheet, page 1 the front of
// the second sheet, and so on. An even page and the next odd one are seen together.
struct PaperInfo {
  explicit PaperInfo(int journalPage) { Init(journalPage); }
  void Init(int journalPage);

  int page = 0;  // the sheet's number, from 1
  bool front = false;
  int flipPage = 0;  // `SetCurrentPage` with this number shows the page
};

// The newspaper as a book of sheets.
class RankJournalEasyFlipPaper : public EasyFlip::EasyFlipPaper {
  REFLECTED
 public:
  // Set these before the sheets are made.
  Delegate<void()> parentWindowCloseCallback, parentWindowOpenCallback;
  Delegate<void(int rankId)> nextNoticeClickedCallback;
  RankJournalEasyPaper::UpdatePageDelegate updatePageCallback;

  void SetCount(int minJournalPage, int maxJournalPage);
  void SetCurrentPageByJournalPage(int journalPage, bool withAnim);

 protected:
  void __OnCreatePaper(const Ref<EasyFlip::EasyPaper>& paper) override;
};
