#pragma once

#include "rank/RankJournalEasyPaper.h"
#include "ui/EasyFlipPaper.h"

// Where a page of the newspaper is printed. Page 0 is the back of the first sheet, page 1 the front of the
// second, and so on: an even page and the next one lie open together.
struct PaperInfo {
  explicit PaperInfo(int journalPage) { Init(journalPage); }
  void Init(int journalPage);

  int page = 0;  // the sheet, from 1
  bool front = false;
  int flipPage = 0;  // the book's page at which it is seen
};

// The newspaper as a book of sheets.
class RankJournalEasyFlipPaper : public EasyFlip::EasyFlipPaper {
  REFLECTED
 public:
  // To be set before there are sheets.
  Delegate<void()> parentWindowCloseCallback, parentWindowOpenCallback;
  Delegate<void(int rankId)> nextNoticeClickedCallback;
  RankJournalEasyPaper::UpdatePageDelegate updatePageCallback;

  void SetCount(int minJournalPage, int maxJournalPage);
  void SetCurrentPageByJournalPage(int journalPage, bool withAnim);

 protected:
  void __OnCreatePaper(const Ref<EasyFlip::EasyPaper>& paper) override;
};
