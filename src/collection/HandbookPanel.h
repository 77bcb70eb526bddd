/*
 * Declares a window that shows a book with tabs, turned by two buttons or by slides at its edges.
 * Both button handlers end in Turn, the left one with -1 and the right one with 1, so a change to
 * turning belongs there. A chosen tab arrives in OnTabItemClick as a whole suit, not as an id.
 */
#pragma once

#include "collection/CollectorEvent.h"
#include "collection/SuitTabs.h"
#include "engine/windows/UIBasePanel.h"
#include "ui/drag/EasyFlipPaper.h"
#include "ui/drag/UINormalizedSlideGesture.h"

// The flower handbook: a book with a tab for each series.
class HandbookPanel : public UIBasePanel {
  REFLECTED
 public:
  static inline const std::string& UPDATE_HANDBOOK_ITEM = CollectorEvent::UpdateItem;  // only for scripts

  Ref<SuitTabs> tabs;
  Ref<Panel> buttons;
  Ref<Object> leftBtn, rightBtn;
  Ref<EasyFlip::EasyFlipPaper> easyFlipPaper;
  Ref<UINormalizedSlideGesture> leftSlide, rightSlide;  // the edges of the book

  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;

 protected:
  void Awake() override;

 private:
  void OnTabItemClick(const CollectorProxy::Suit& suit);
  void UpdateChooseItem(const std::string& eventType, const Args& param);
  void OnSlide(UISlideGesture* gesture, Vec2 offset, Vec2 lastOffset, float speed);
  void Turn(int direction);
  void OnLeftBtnClick() { Turn(-1); }
  void OnRightBtnClick() { Turn(1); }
  void UpdateLeftRightBtnState();
};
