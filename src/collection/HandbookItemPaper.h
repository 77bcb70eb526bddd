#pragma once

#include "collection/CollectorProxy.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "ui/drag/EasyFlipPaper.h"
#include "ui/drag/UINormalizedSlideGesture.h"

// A page of the handbook, with four flowers of the chosen series.
class HandbookItemPaper : public Component {
  REFLECTED
 public:
  static constexpr int onePageCount = 4;
  Ref<Object> itemTempTrans;
  Ref<GridLayout> Items;
  Ref<Label> PageTxt;  // only right pages have one

  void RefreshPaper(int pageNum, const Ref<EasyFlip::EasyFlipPaper>& paper);
  static int Spreads(int flowers);  // double pages; each has room for eight flowers

 private:
  void CreatePageUI(int pageIndex);
  void OnSlide(UISlideGesture* gesture, Vec2 offset, Vec2 lastOffset, float speed);

  const CollectorProxy::Suit* currentConfig = nullptr;
  Ref<EasyFlip::EasyFlipPaper> easyFlipPaper;
};
