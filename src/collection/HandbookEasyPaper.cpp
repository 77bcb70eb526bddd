/*
 * Passes each refresh of a flipping paper on to the handbook pages on its two sides.
 */
#include "collection/HandbookEasyPaper.h"

#include "platform/base/Reflection.h"

REFLECT(HandbookEasyPaper, EasyFlip::EasyPaper)

void HandbookEasyPaper::_OnInit()
{
  EasyPaper::_OnInit();
  if (frontPage) frontPaper = frontPage->Get<HandbookItemPaper>();
  if (backPage) backPaper = backPage->Get<HandbookItemPaper>();
  object()->name = std::to_string(page);
}

void HandbookEasyPaper::_OnRefreshUI()
{
  EasyPaper::_OnRefreshUI();
  // Paper 1 carries pages 0 and 1, paper 2 carries pages 2 and 3.
  if (frontPaper) frontPaper->RefreshPaper(2 * page - 2, easyFlipPaper);
  if (backPaper) backPaper->RefreshPaper(2 * page - 1, easyFlipPaper);
}
