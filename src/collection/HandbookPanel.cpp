/*
 * Runs the book window, in which tabs choose a series and arrows or slides at the edges turn the
 * papers. OnTabItemClick stores the series in CollectorProxy before it sets up the book, since the
 * pages read it from there when they refresh. Turn moves one paper at a time, and
 * UpdateLeftRightBtnState matches the arrows to the paper reached.
 */
#include "collection/HandbookPanel.h"

#include <cmath>

#include "collection/CollectorEvent.h"
#include "collection/HandbookItemPaper.h"
#include "collection/HandbookProxy.h"
#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/GameMainUIEvent.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(HandbookPanel, UIBasePanel, tabs, buttons, leftBtn, rightBtn, easyFlipPaper, leftSlide, rightSlide,
        OnLeftBtnClick, OnRightBtnClick)

void HandbookPanel::Awake()
{
  UIBasePanel::Awake();
  On(CollectorEvent::UpdateItem, &HandbookPanel::UpdateChooseItem);
  // HandbookItemPaper turns the same book by itself when a flower is slid, without going through
  // Turn, so the arrows also need this callback to keep up.
  easyFlipPaper->completeCallback = {this, &HandbookPanel::UpdateLeftRightBtnState};
  for (const auto& edge : {leftSlide, rightSlide})
    edge->SlideGestureCallback = {this, &HandbookPanel::OnSlide};
}

// At the edges of the book the finger has to slide less far than over the flowers.
void HandbookPanel::OnSlide(UISlideGesture* gesture, Vec2 offset, Vec2, float)
{
  constexpr float enough = 0.3f;
  if (std::abs(offset.x) <= enough) return;
  gesture->InterruptSlide();
  Turn(offset.x > 0 ? -1 : 1);
}

void HandbookPanel::OnCalcDepth(int baseDepth)
{
  UIBasePanel::OnCalcDepth(baseDepth);
  easyFlipPaper->SetDepth(baseDepth + 1);
  easyFlipPaper->SetCurrentPage(easyFlipPaper->GetCurrentPage(),
                                false);  // so that the open pages get the new depth
  buttons->depth = baseDepth + 8;        // above the pages that turn
}

void HandbookPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  CollectorProxy::Automatic()->ProcessingData();
  easyFlipPaper->Show();
  for (const auto& edge : {leftSlide, rightSlide}) edge->SetRange({100 / Ui::pixelSize(), 0});
  tabs->Open(CollectorProxy::HandbookSeries, 0, {this, &HandbookPanel::OnTabItemClick});
  SoundFX::Instance()->PlayFx(Sound::UI_BookOpen);
}

void HandbookPanel::onClose()
{
  UIBasePanel::onClose();
  tabs->Clear();
  HandbookProxy::Instance()->ClearNewFlowerList();
  Messenger::Broadcast(GameMainUIEvent::RefreshBtnsVisible);
}

void HandbookPanel::OnTabItemClick(const CollectorProxy::Suit& suit)
{
  auto* const holder = CollectorProxy::Instance();
  // The comparison needs the old id, so it has to stand before the assignment below. Choosing the
  // series that is already current makes no sound.
  if (suit.suitId != holder->CurrentCollectionSuitID) SoundFX::Instance()->PlayFx(Sound::UI_BookTurnPage);
  holder->CurrentCollectionSuitID = suit.suitId;
  // One paper more than double pages: the front of the first and the back of the last paper stay empty.
  easyFlipPaper->SetMaxPape(HandbookItemPaper::Spreads(static_cast<int>(suit.collections.size())) + 1);
  // A page kept from a longer series could lie beyond the new end. 10 flowers make 2 double pages
  // and 3 papers, so the page can then be 1 or 2.
  easyFlipPaper->SetCurrentPage(1, false);
  UpdateLeftRightBtnState();
}

void HandbookPanel::UpdateChooseItem(const std::string&, const Args&)
{
  if (CollectorProxy::Instance()->FinishSeries()) SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success_6);
  easyFlipPaper->RefreshUI();
}

void HandbookPanel::Turn(int direction)
{
  const int page = easyFlipPaper->GetCurrentPage() + direction;
  // A turn past either end is dropped, so the page stays between 1 and maxPape() - 1.
  if (page >= 1 && page < easyFlipPaper->maxPape()) easyFlipPaper->SetCurrentPage(page);
  UpdateLeftRightBtnState();
}

void HandbookPanel::UpdateLeftRightBtnState()
{
  const int page = easyFlipPaper->GetCurrentPage();
  const auto show = [](const Ref<Object>& button, bool canTurn) {
    (canTurn ? GameObjectExtends::SetNormal : GameObjectExtends::SetGray)(button);
  };
  show(leftBtn, page > 1);
  // With 3 papers, page 1 greys the left arrow and page 2 the right one. A series without flowers
  // has 1 paper, and both are grey.
  show(rightBtn, page < easyFlipPaper->maxPape() - 1);
}
