/*
 * Turns the pages of a book in an endless round and writes a number on both sides of each paper as
 * it is created.
 */
#include "gallery/SampleBook.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Label.h"

REFLECT(SampleBook, EasyFlip::EasyFlipPaper, papers)

Routine SampleBook::Leaf()
{
  co_await Frame();
  SetDepth(10);
  SetMaxPape(papers);
  SetCurrentPage(1, false);
  while (true) {
    // Jumps forward and back over one or more pages and ends at page 1, where the round began.
    // Each turn has to finish before the next pause starts.
    for (const int page : {3, 2, 4, 1}) {
      co_await Seconds(0.3f);
      SetCurrentPage(page);
      while (isFlipping()) co_await Frame();
    }
  }
}

void SampleBook::__OnCreatePaper(const Ref<EasyFlip::EasyPaper>& paper)
{
  const auto write = [](const Ref<Object>& side, int number) {
    const auto label = side ? side->Find("Number") : Ref<Object>();
    if (label) label->Get<Label>()->SetText(std::to_string(number));
  };
  // Paper 3 gets 5 in front and 6 on its back. A side that is missing or has no Number is left
  // alone.
  write(paper->frontPage, 2 * paper->page - 1);
  write(paper->backPage, 2 * paper->page);
}
