/*
 * Takes one bubble through growing, waiting and shrinking in a routine, and calls the hide
 * callback at the end. Show and Hide each stop the routine in `m_Enumerator` before they start
 * their own, so that two of them don't move the bubble at once.
 */
#include "customers/NPCTalkUI.h"

#include "platform/base/Reflection.h"
#include "ui/parts/Overhead.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(NPCTalkUI, Component, m_LBTxt, m_TweenScale)

void NPCTalkUI::Show(const Ref<NPCBase>& target, float duration, const std::string& txt,
                     const Delegate<void()>& hideCallback)
{
  StopRoutine(m_Enumerator);
  m_Target = target;
  m_HideCallback = hideCallback;
  isHiding_ = false;
  object()->SetActive(true);
  if (!object()->activeInScene()) return std::exchange(m_HideCallback, {})();
  if (m_LBTxt) m_LBTxt->SetText(txt);
  UpdatePosition();
  m_Enumerator = ShowAndHide(duration);
  StartRoutine(m_Enumerator);
}

void NPCTalkUI::Hide()
{
  // Shrink sets this flag too, so a shrinking that has begun isn't started again.
  if (std::exchange(isHiding_, true)) return;
  StopRoutine(m_Enumerator);
  m_Enumerator = Shrink();
  StartRoutine(m_Enumerator);
}

Routine NPCTalkUI::ShowAndHide(float duration)
{
  if (m_TweenScale) {
    m_TweenScale->PlayForward();
    m_TweenScale->ResetToBeginning();
    co_await UIAnimationHelper::WaitForTweenEnd(m_TweenScale);
  }
  co_await Seconds(duration);
  co_await Shrink();
}

Routine NPCTalkUI::Shrink()
{
  isHiding_ = true;
  if (m_TweenScale) {
    m_TweenScale->PlayReverse();
    co_await UIAnimationHelper::WaitForTweenEnd(m_TweenScale);
  }
  // The callback is taken out first and runs last, because it may lead to a new Show of this
  // bubble, which sets another callback.
  const auto hidden = std::exchange(m_HideCallback, {});
  object()->SetActive(false);
  hidden();
}

void NPCTalkUI::UpdatePosition()
{
  if (m_Target) Overhead::Place(*object(), m_Target->topScreenPos());
}
