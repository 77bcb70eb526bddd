/*
 * Fills one page of the book with flowers of the suit that is current in CollectorProxy, and turns
 * the book when a finger slides over one of them. RefreshPaper stores the book and the suit first,
 * because CreatePageUI cuts the page's share out of that suit and OnSlide later turns that book.
 */
#include "collection/HandbookItemPaper.h"

#include <algorithm>
#include <cmath>

#include "collection/CollectorItem.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/CellUtility.h"

REFLECT(HandbookItemPaper, Component, itemTempTrans, Items, OPTIONAL(PageTxt))

int HandbookItemPaper::Spreads(int flowers)
{
  constexpr int onSpread = 2 * onePageCount;
  // Rounds up: 8 flowers give 1, 9 give 2 and 0 give 0.
  return (flowers + onSpread - 1) / onSpread;
}

void HandbookItemPaper::RefreshPaper(int pageNum, const Ref<EasyFlip::EasyFlipPaper>& paper)
{
  easyFlipPaper = paper;
  currentConfig = CollectorProxy::Instance()->currentCollectionSuitConfig();
  if (currentConfig) CreatePageUI(pageNum);
}

void HandbookItemPaper::CreatePageUI(int pageIndex)
{
  if (pageIndex < 1) return;  // the inside of the cover
  const auto& flowers = currentConfig->collections;
  const int count = static_cast<int>(flowers.size()), first = (pageIndex - 1) * onePageCount;
  if (PageTxt) PageTxt->SetText(std::to_string(pageIndex / 2) + "/" + std::to_string(Spreads(count)));
  // With 10 flowers, page 3 starts at index 8 and gets 2 cells. Page 4 starts at 12, where the
  // clamp turns -2 into 0 cells.
  const auto cells =
      CellUtility::ResizeByTemplate(Items, itemTempTrans, std::clamp(count - first, 0, onePageCount));
  for (size_t i = 0; i < cells.size(); i++) {
    cells[i]->Get<CollectorItem>()->UpdateCollectorItemUI(flowers[first + i]);
    const auto slide = cells[i]->Get<UINormalizedSlideGesture>();
    slide->SetRange({300 / Ui::pixelSize(), 0});
    slide->SlideGestureCallback = {this, &HandbookItemPaper::OnSlide};
  }
}

// Sliding over a flower turns the page: to the left forward, to the right back.
void HandbookItemPaper::OnSlide(UISlideGesture* gesture, Vec2 offset, Vec2, float)
{
  constexpr float enough = 0.3f;
  if (std::abs(offset.x) <= enough || !easyFlipPaper) return;
  gesture->InterruptSlide();
  const int page = easyFlipPaper->GetCurrentPage() + (offset.x > 0 ? -1 : 1);
  if (page >= 1 && page < easyFlipPaper->maxPape()) easyFlipPaper->SetCurrentPage(page);
}
