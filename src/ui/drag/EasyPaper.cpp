/*
 * Shows one paper at a point between its front page (progress 0) and its back page (progress 1).
 * `Init` takes both pages from the book, `Flip` jumps to an end or starts `Turn`, and each step
 * goes through `__SetCurrentProgress`. The book supplies the speed and waits for
 * `flipEndCallback`.
 */
#include "ui/drag/EasyPaper.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "ui/drag/EasyFlipPaper.h"

namespace EasyFlip {

REFLECT(EasyPaper, Component, OPTIONAL(m_Panel))

void EasyPaper::Awake()
{
  if (!m_Panel) m_Panel = object()->Get<Panel>();
}

void EasyPaper::Init(const Ref<EasyFlipPaper>& book)
{
  easyFlipPaper = book;
  if (book) {
    frontPage = Take(book->GetFrontPageInstance());
    backPage = Take(book->GetBackPageInstance());
  }
  // Needs the pages from above, as it shows one and hides the other.
  __SetCurrentProgress(0);
  _OnInit();
}

Ref<Object> EasyPaper::Take(const Ref<Object>& made) const
{
  if (!made) return {};
  made->SetParent(object());
  made->localPosition = {};
  made->localScale = {1, 1, 1};
  return made;
}

void EasyPaper::Show()
{
  _OnRefreshUI();
  object()->SetActive(true);
}

void EasyPaper::Hide()
{
  // Otherwise the book would still count this paper as turning.
  StopFlip();
  object()->SetActive(false);
}

void EasyPaper::SetDepth(int depth)
{
  if (m_Panel) m_Panel->depth = depth;
  _OnDepth(depth + 1);
}

void EasyPaper::StopFlip()
{
  // A stopped turn counts as ended, but neither `_OnEndFlip` nor `flipEndCallback` is called.
  m_IsFlipEnd = true;
  if (m_FlipEnumerator) StopRoutine(std::exchange(m_FlipEnumerator, {}));
}

void EasyPaper::Flip(bool isToFront, bool withAnim)
{
  _OnBeginFlip(isToFront);
  StopFlip();
  // "To front" means turned, with progress 1, where `backPage` is visible. A jump doesn't call the
  // end callbacks.
  if (!withAnim) return __SetCurrentProgress(isToFront ? 1 : 0);
  if (!easyFlipPaper) return;
  m_IsFlipEnd = false;
  m_FlipEnumerator = Turn(isToFront);
  StartRoutine(m_FlipEnumerator);
}

Routine EasyPaper::Turn(bool isToFront)
{
  const float goal = isToFront ? 1 : 0;
  while (easyFlipPaper && m_CurrFlipProgress != goal) {
    const float step = std::abs(easyFlipPaper->m_FlipSpeed) * Clock::delta;
    const float rest = goal - m_CurrFlipProgress;
    // The last step lands exactly on the goal, so the comparison in the loop can end it: at 0.99
    // with a step of 0.02 the result is 1, not 1.01.
    __SetCurrentProgress(std::abs(rest) < step ? goal : m_CurrFlipProgress + std::copysign(step, rest));
    co_await Frame();
  }
  m_IsFlipEnd = true;
  _OnEndFlip(isToFront);
  if (flipEndCallback) flipEndCallback();
}

void EasyPaper::__SetCurrentProgress(float progress)
{
  m_CurrFlipProgress = std::clamp(progress, 0.0f, 1.0f);
  const auto show = [](const Ref<Object>& page, bool isShown, float width) {
    if (!page) return;
    page->SetActive(isShown);
    page->localScale.x = width;
  };
  // At 0.25 the front page has half its width, at 0.5 none, and at 0.75 the back page has half.
  // The other page gets a negative width, but it is hidden.
  show(frontPage, m_CurrFlipProgress <= 0.5f, 1 - 2 * m_CurrFlipProgress);
  show(backPage, m_CurrFlipProgress > 0.5f, 2 * m_CurrFlipProgress - 1);
}

}  // namespace EasyFlip
