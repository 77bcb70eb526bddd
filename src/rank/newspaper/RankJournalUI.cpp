/*
 * Runs the newspaper window from opening to closing and turns its pages. OnOpen and an update of
 * the issue both lead to __BeginOpen, which sets the range of pages and starts one routine:
 * OpenFlat shows the newspaper at once, while FlyIn plays the animation and waits for a tap. The
 * flip paper calls __RefreshPage to fill a page, and slides go through Turn to __GotoPage.
 * m_IsOpening blocks a second opening, and two more flags link FlyIn with OnNewspaperClicked.
 */
#include "rank/newspaper/RankJournalUI.h"

#include <algorithm>

#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"
#include "rank/newspaper/RankJournalProxy.h"
#include "rank/newspaper/RankJournalTemplateUI.h"
#include "rank/rankings/RankListProxy.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT_RECORD(RankJournalFadeInAnimParam, goMask, goScroll, btnScroll, goScrollBeginPos, goNewspaperRoot,
               animScale, scrollTime, scrollBeginRotation, scrollEndRotation, scrollBeginScale,
               scrollRotCurve, newspaperTime, newspaperBeginScale, newspaperScaleCurve)
REFLECT(RankJournalUI, NewspaperPanel, m_Panel, m_PanelBtnClose, m_AnimFadeInParam, m_GOBtnMyHistoryRoot,
        m_BtnPrevPage, m_BtnNextPage, m_GOEar, m_UseFlipAnim, m_LeftSlideGesture, m_RightSlideGesture,
        m_FlipTriggerValue, m_EasyFlipPaper, Turn, OnMyHistory, OnNewspaperClicked)

namespace {

using KelEngine::UI::UIModule;

// If pixelSize() is 2, this makes 150 pixels. With the default m_FlipTriggerValue of 0.3, a page
// turns after 0.3 * 300 = 90 units.
constexpr float slideRange = 300;  // units of the interface

Ref<ValueTween> Change(const Ref<Object>& object, ValueTween::Kind kind, float seconds, Vec3 from, Vec3 to,
                       const Curve& curve = {})
{
  // Begin gets only the goal, so the start value must be written to the object first.
  ValueTween::Write(*object, kind, {from.x, from.y, from.z, 0});
  const auto tween = ValueTween::Begin(*object, kind, seconds, {to.x, to.y, to.z, 0});
  tween->curve = curve;
  return tween;
}

}  // namespace

void RankJournalFadeInAnimParam::VisibleNewspaperRoot(bool visible) const
{
  if (goNewspaperRoot) goNewspaperRoot->localPosition = {visible ? 0.f : -10000.f, 0, 0};
}

void RankJournalUI::InitPanel()
{
  NewspaperPanel::InitPanel();
  m_LeftSlideGesture->SlideGestureCallback.AddOnce({this, &RankJournalUI::OnLeftSlide});
  m_RightSlideGesture->SlideGestureCallback.AddOnce({this, &RankJournalUI::OnRightSlide});
  m_EasyFlipPaper->parentWindowCloseCallback = {this, [this] { GoTo({}); }};
  m_EasyFlipPaper->parentWindowOpenCallback = {this, &RankJournalUI::Reopen};
  m_EasyFlipPaper->updatePageCallback = {this, &RankJournalUI::__RefreshPage};
}

void RankJournalUI::Reopen() const
{
  // Stays on the page that was open and skips the flight, but hands on whether this is the pop-up
  // after the login.
  UIModule::Instance()->GetWindow(WindowName::RankJournal)->Open({false, false, m_IsFromFadeIn});
}

void RankJournalUI::OnOpen(const Args& args)
{
  NewspaperPanel::OnOpen(args);
  const bool isReset = Arg<bool>(args, 0, true);
  m_IsFromFadeIn = Arg<bool>(args, 2);
  m_NextShowDataNotReadyTime = -1;
  if (isReset) m_GOBtnMyHistoryRoot->SetActive(false);
  // The same distance on each screen: `SetRange` needs pixels.
  for (const auto& gesture : {m_LeftSlideGesture, m_RightSlideGesture})
    gesture->SetRange(Vec2(slideRange, slideRange) / Ui::pixelSize());
  m_EasyFlipPaper->Show();
  // The pages lie above the window and the close button above the pages. With a panel at depth 20
  // they get 21 and 30; without a panel, 0 and 9.
  const int depth = m_Panel ? m_Panel->depth : -1;
  m_EasyFlipPaper->SetDepth(depth + 1);
  m_PanelBtnClose->depth = depth + 10;
  RankJournalProxy::Instance()->OnRankJournalUpdate.AddOnce({this, &RankJournalUI::__OnRankJournalUpdate});
  // A reset starts at the first page; -1 keeps the current one.
  __BeginOpen(nullptr, isReset ? __minValidPageNumber() : -1, Arg<bool>(args, 1));
}

void RankJournalUI::onClose()
{
  NewspaperPanel::onClose();
  // The window can close in the middle of the flight. If the flag stayed true, __BeginOpen would
  // return early at the next opening.
  m_IsOpening = false;
  RankJournalProxy::Instance()->OnRankJournalUpdate -= {this, &RankJournalUI::__OnRankJournalUpdate};
}

void RankJournalUI::__OnRankJournalUpdate(const RankJournalInfoPtr& issue)
{
  __BeginOpen(issue, -1, false);
}

int RankJournalUI::__maxValidPageNumber() const
{
  // The rankings take the first numbers and the page for the next issue follows them. With 4
  // rankings they are pages 0 to 3, this returns 4, and __maxPageNumber gives 4 | 1 = 5, an empty
  // page.
  const int lists = m_RankJournalInfo ? static_cast<int>(m_RankJournalInfo->listArrays(true).size()) : 0;
  return __minValidPageNumber() + lists;
}

void RankJournalUI::__BeginOpen(const RankJournalInfoPtr& issue, int refreshPageNumber, bool hasFadeInAnim)
{
  m_RankJournalInfo = issue ? issue : RankJournalProxy::Instance()->GetCurrentJournalInfo();
  // An opening that is under way goes on. It only gets the new issue, which __RefreshPage reads
  // from the field.
  if (m_IsOpening) return;
  m_IsOpening = true;
  m_AnimFadeInParam.goMask->SetActive(false);
  m_AnimFadeInParam.goScroll->SetActive(false);
  m_AnimFadeInParam.animScale->SetEnabled(false);
  if (hasFadeInAnim) m_AnimFadeInParam.VisibleNewspaperRoot(false);
  m_EasyFlipPaper->SetCount(__minPageNumber(), __maxPageNumber());
  ShowPageButtons(false);
  const int known = RankJournalHistoryProxy::Instance()->lastUpdateJournalId;
  // The history is asked for once per issue. -1 means that none has been noted yet.
  if (known == -1 || !m_RankJournalInfo || known != m_RankJournalInfo->journalId()) {
    AskForHistory();
  } else {
    RefreshHistoryButton();
  }
  if (m_BeginOpenEnumerator) StopRoutine(m_BeginOpenEnumerator);
  // The start of the flight is worked out with the camera. Without one the newspaper opens flat,
  // and OpenFlat brings back the root that was moved away above.
  m_BeginOpenEnumerator =
      hasFadeInAnim && Ui::camera() ? FlyIn(refreshPageNumber) : OpenFlat(refreshPageNumber);
  StartRoutine(m_BeginOpenEnumerator);
  if (!m_BeginOpenEnumerator.started()) m_IsOpening = false;  // the window was hidden meanwhile
}

void RankJournalUI::ShowPageButtons(bool isShown)
{
  m_BtnPrevPage->SetActive(isShown);
  m_BtnNextPage->SetActive(isShown);
  m_GOEar->SetActive(false);
  // Must come after the buttons are switched on, since the ear is shown only while the next button
  // is active.
  if (isShown) MarkEnds(m_EasyFlipPaper->GetCurrentPage());
}

void RankJournalUI::ShowPages(int refreshPageNumber)
{
  m_EasyFlipPaper->RefreshUI();
  __GotoJournalPage(refreshPageNumber, false);
}

Routine RankJournalUI::OpenFlat(int refreshPageNumber)
{
  m_FadeInAnimSuccess = true;
  m_AnimFadeInParam.VisibleNewspaperRoot(true);
  ShowPages(refreshPageNumber);
  m_IsOpening = false;
  ShowPageButtons(true);
  co_return;
}

Routine RankJournalUI::FlyIn(int refreshPageNumber)
{
  using Kind = ValueTween::Kind;
  const RankJournalFadeInAnimParam& look = m_AnimFadeInParam;
  // The pages are filled before the flight, while the root is still outside the screen, so that
  // they can be ready when the player taps.
  ShowPages(refreshPageNumber);
  m_FadeInAnimSuccess = false;
  SoundFX::Instance()->PlayFx(Sound::Sound_PaperFloating);
  co_await Frame();
  const auto roll = look.goScroll;
  // The start point lies elsewhere in the scene, so its position goes through the screen into the
  // coordinates of the roll's parent.
  Vec3 start = Ui::ScreenToParent(Ui::camera()->WorldToScreen(look.goScrollBeginPos->position()).xy(), *roll);
  start.z = 0;
  roll->SetActive(true);
  roll->localPosition = start;
  roll->localScale = {1, 1, 1};
  co_await Frame();
  // The three tweens start together and last equally long, so waiting for them one after another
  // takes about scrollTime in all: 1.5 seconds by default, not 4.5.
  const auto way = Change(roll, Kind::Position, look.scrollTime, start, {});
  const auto turn = Change(roll, Kind::Rotation, look.scrollTime, look.scrollBeginRotation,
                           look.scrollEndRotation, look.scrollRotCurve);
  const auto growth = Change(roll, Kind::Scale, look.scrollTime, look.scrollBeginScale, {1, 1, 1});
  for (const Ref<Tween>& tween : {Ref<Tween>(way), Ref<Tween>(turn), Ref<Tween>(growth)})
    co_await UIAnimationHelper::WaitForTweenEnd(tween);
  look.animScale->SetEnabled(true);
  Defer::Seconds(m_MaxFadeInDuration, {this, &RankJournalUI::CheckArrival});
  // An earlier flight may have left this true, and then the loop below would not wait for a tap.
  // No frame passes between this line and the next, so a tap can't come in between.
  m_CanContinueFadeInAnim = false;
  m_FadeInAnimSuccess = true;
  look.goMask->SetActive(true);

  while (!m_CanContinueFadeInAnim) co_await Frame();
  roll->SetActive(false);
  // From here on an update of the issue may start a new opening, which stops this routine even if
  // the newspaper is still growing.
  m_IsOpening = false;
  look.VisibleNewspaperRoot(true);
  co_await UIAnimationHelper::WaitForTweenEnd(Change(look.goNewspaperRoot, Kind::Scale, look.newspaperTime,
                                                     look.newspaperBeginScale, {1, 1, 1},
                                                     look.newspaperScaleCurve));
  ShowPageButtons(true);
}

void RankJournalUI::OnNewspaperClicked()
{
  // Before the arrival a tap only shows a hint, at most once in m_DataNotReadyDuration. After a
  // hint at 10 seconds the next can come at 13. The start value of -1 lets the first one through.
  if (!m_FadeInAnimSuccess) {
    if (Clock::time < m_NextShowDataNotReadyTime) return;
    m_NextShowDataNotReadyTime = Clock::time + m_DataNotReadyDuration;
    return Tell::Message("newspapers_hint_loading");
  }
  // FlyIn checks this flag once a frame and then unfolds the newspaper.
  m_CanContinueFadeInAnim = true;
  m_AnimFadeInParam.goMask->SetActive(false);
  SoundFX::Instance()->PlayFx(Sound::UI_PaperOpen);
}

// Runs some seconds after the newspaper has arrived. If it was opened again meanwhile and hasn't arrived yet,
// close it.
void RankJournalUI::CheckArrival()
{
  if (m_FadeInAnimSuccess) return;
  StopRoutine(m_BeginOpenEnumerator);
  if (UIModule::Instance()->IsOpen(WindowName::RankJournal)) Close();
  Tell::Message("newspapers_hint_noResponse");
}

void RankJournalUI::__RefreshPage(int journalPage, const Ref<Object>& goPageRoot,
                                  const Ref<RankJournalTemplateUI>& templateUI, int depth,
                                  const Delegate<void()>& completeCallback)
{
  const int first = __minValidPageNumber(), last = __maxValidPageNumber();
  const bool isThere = m_RankJournalInfo && journalPage >= first && journalPage <= last;
  goPageRoot->SetActive(isThere);
  if (!isThere) return;
  // The last valid page belongs to no ranking, so it must not index the list. It passes 0 instead.
  const int rankId = journalPage < last ? m_RankJournalInfo->listArrays(true)[journalPage - first] : 0;
  const auto list = RankListProxy::Automatic()->GetRankListInfo(rankId);
  templateUI->object()->SetActive(true);
  templateUI->RefreshUI(m_RankJournalInfo, list, journalPage, journalPage == last, true, true, depth, first,
                        -1, completeCallback);
}

void RankJournalUI::__GotoJournalPage(int journalPage, bool withAnim)
{
  // -1 means the page that is open now. Going there without animation still reaches
  // SetCurrentPage, as __GotoPage skips an unchanged page only with animation.
  if (journalPage == -1) return __GotoPage(m_EasyFlipPaper->GetCurrentPage(), withAnim);
  __GotoPage(PaperInfo(__ClampPageNumber(journalPage)).flipPage, withAnim);
}

int RankJournalUI::LastFlipPage() const
{
  // The lower limit of 1 keeps the range valid for the clamp in __GotoPage. If maxPape() is 4, the
  // last page to flip to is 3; if it is 0 or 1, it is 1, and both buttons turn grey.
  return std::max(m_EasyFlipPaper->maxPape() - 1, 1);
}

void RankJournalUI::MarkEnds(int page)
{
  const bool isFirst = page <= 1, isLast = page >= LastFlipPage();
  isFirst ? GameObjectExtends::SetGray(m_BtnPrevPage) : GameObjectExtends::SetNormal(m_BtnPrevPage);
  isLast ? GameObjectExtends::SetGray(m_BtnNextPage) : GameObjectExtends::SetNormal(m_BtnNextPage);
  m_GOEar->SetActive(m_BtnNextPage->activeSelf() && !isLast);
}

void RankJournalUI::__GotoPage(int page, bool withAnim)
{
  if (withAnim && m_EasyFlipPaper->isFlipping()) return;  // ignore taps while a page turns
  const int goal = std::clamp(page, 1, LastFlipPage());
  // Marks the goal and not the page still shown, so the buttons already fit while the page turns.
  MarkEnds(goal);
  if (withAnim && goal == m_EasyFlipPaper->GetCurrentPage()) return;
  m_EasyFlipPaper->SetCurrentPage(goal, withAnim);
}

void RankJournalUI::Turn(int by)
{
  __GotoPage(m_EasyFlipPaper->GetCurrentPage() + by, m_UseFlipAnim);
}

void RankJournalUI::OnLeftSlide(UISlideGesture* gesture, Vec2 offset, Vec2, float)
{
  // The offset is positive to the right. Moving right by the trigger value goes back a page, and
  // OnRightSlide needs the same distance to the left to go on.
  if (offset.x < m_FlipTriggerValue) return;
  gesture->InterruptSlide();
  Turn(-1);
}

void RankJournalUI::OnRightSlide(UISlideGesture* gesture, Vec2 offset, Vec2, float)
{
  if (offset.x > -m_FlipTriggerValue) return;
  gesture->InterruptSlide();
  Turn(1);
}

void RankJournalUI::AskForHistory()
{
  std::make_shared<RankJournerGetHistoryRequest>()->Do(
      {this, [this](const std::shared_ptr<RankJournerGetHistoryAck>& ack) {
         auto* const history = RankJournalHistoryProxy::Instance();
         if (ack) history->UpdateHistoryData(*ack);
         history->lastUpdateJournalId = m_RankJournalInfo ? m_RankJournalInfo->journalId() : -1;
         RefreshHistoryButton();
         history->OnHistoryUpdate();
       }});
}

void RankJournalUI::RefreshHistoryButton()
{
  m_GOBtnMyHistoryRoot->SetActive(!RankJournalHistoryProxy::Instance()->listHistory().empty());
}

void RankJournalUI::OnMyHistory()
{
  GoTo([this] {
    // The history window gets this as its way back to the newspaper.
    const Delegate<void()> back(this, &RankJournalUI::Reopen);
    UIModule::Instance()->GetWindow(WindowName::RankJournalHistory)->Open({back});
  });
}
