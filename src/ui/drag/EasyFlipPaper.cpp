/*
 * Moves a book from page to page. The current page is the number of papers already turned, so on
 * page 2 the papers at index 1 and 2 are visible. `SetMaxPape` provides the papers, and
 * `SetCurrentPage` either places them at once through `Open` or starts `Turn`, which calls `Begin`
 * for one paper after another. A turning paper reports its end through `flipEndCallback`, which
 * removes it from `turning_`; `Turn` finishes when that set is empty.
 */
#include "ui/drag/EasyFlipPaper.h"

#include <algorithm>

#include "engine/sounds/SoundFX.h"
#include "platform/base/Reflection.h"

namespace EasyFlip {

REFLECT(EasyFlipPaper, Component, m_FlipSpeed, m_EasyPaperTemplate, m_FlipDeltaTime,
        OPTIONAL(m_FrontPageTemplate, m_BackPageTemplate))

Ref<EasyPaper> EasyFlipPaper::GetPaperAtIndex(int index) const
{
  const bool isThere = index >= 0 && index < static_cast<int>(m_ListEasyPaper.size());
  return isThere ? m_ListEasyPaper[index] : Ref<EasyPaper>();
}

void EasyFlipPaper::SetMaxPape(int count)
{
  if (count == m_MaxPage) return;
  // Papers past the new count are hidden but stay in the list. From 5 to 3, the papers at index 3
  // and 4 wait there, and a later count of 5 clones nothing.
  for (int i = std::max(count, 0); i < m_MaxPage; i++) GetPaperAtIndex(i)->Hide();
  while (static_cast<int>(m_ListEasyPaper.size()) < count && m_EasyPaperTemplate) AddPaper();
  // Without a template the list may be shorter than `count`, so the limit follows the papers that
  // exist.
  m_MaxPage = std::clamp(count, 0, static_cast<int>(m_ListEasyPaper.size()));
  SetCurrentPage(m_CurrPage, false);
}

void EasyFlipPaper::AddPaper()
{
  const auto made = m_EasyPaperTemplate->object()->Clone(object());
  made->SetActive(true);
  const auto paper = made->Get<EasyPaper>();
  m_ListEasyPaper.push_back(paper);
  // Counted after the push, so the first paper gets page 1. The subclass gets the paper last, when
  // its number and pages are set.
  paper->page = static_cast<int>(m_ListEasyPaper.size());
  paper->Init(this);
  __OnCreatePaper(paper);
}

void EasyFlipPaper::SetCurrentPage(int page, bool withAnim)
{
  if (withAnim && isFlipping()) return;
  const int old = m_CurrPage;
  m_CurrPage = std::clamp(page, 0, m_MaxPage);
  if (withAnim) return StartRoutine(Turn(old, m_CurrPage));
  StopRoutines();  // stop papers that are turning, as they belong to the old page
  Open(old, m_CurrPage);
  if (completeCallback) completeCallback();
}

void EasyFlipPaper::Open(int oldPage, int page)
{
  for (int i = 0; i < m_MaxPage; i++) {
    const auto paper = GetPaperAtIndex(i);
    if (i != page - 1 && i != page) {
      paper->Hide();
      continue;
    }
    paper->Show();
    paper->SetDepth(m_Depth);
  }
  // A jump must also set the papers it passes. From page 2 to 5 these are the indexes 1 to 5: 1 to
  // 4 become turned, 5 unturned.
  const int first = std::min(std::max(oldPage, 0), page), last = std::max(oldPage, page);
  for (int i = std::max(first - 1, 0); i <= last && i < m_MaxPage; i++) {
    if (i < page) {
      GetPaperAtIndex(i)->FlipToFront(false);
    } else {
      GetPaperAtIndex(i)->FlipToBack(false);
    }
  }
}

// Several papers turn one after another, but the next begins before the last has ended. A turning paper is in
// front of the others.
Routine EasyFlipPaper::Turn(int oldPage, int page)
{
  SoundFX::Instance()->PlayFx(Sound::UI_BookTurnPage);
  // A turn that was stopped never called its end callbacks, and an index left from it would keep
  // the loop below waiting forever.
  turning_.clear();
  const bool isForward = page > oldPage;
  // From page 1 to 3 the papers at index 1 and 2 turn. Back from 3 to 1 it is 2 first, then 1.
  const int first = isForward ? std::max(oldPage, 0) : std::max(oldPage - 1, 0);
  for (int i = first; isForward ? i < page : i >= page; i += isForward ? 1 : -1) {
    if (i != first) co_await Seconds(m_FlipDeltaTime);
    Begin(i, isForward ? i + 1 : i - 1, isForward);
  }
  while (!turning_.empty()) co_await Frame();
  if (completeCallback) completeCallback();
}

void EasyFlipPaper::Begin(int index, int below, bool isForward)
{
  // The list may hold hidden papers past `m_MaxPage`, which must not appear below the last one. An
  // index of -1 gives no paper.
  const auto paper = GetPaperAtIndex(index),
             next = below < m_MaxPage ? GetPaperAtIndex(below) : Ref<EasyPaper>();
  if (!paper) return;
  turning_.insert(index);
  paper->SetDepth(m_Depth + 5);
  if (next) {
    next->Show();
    isForward ? next->FlipToBack(false) : next->FlipToFront(false);
    next->SetDepth(m_Depth);
  }
  // The paper that this one lies on after the turn. It stays visible until then, as the turning
  // paper doesn't hide it earlier.
  const auto covered = GetPaperAtIndex(isForward ? index - 1 : index + 1);
  paper->flipEndCallback = {this, [this, index, paper, covered] {
                              turning_.erase(index);
                              paper->SetDepth(m_Depth);
                              if (covered) covered->Hide();
                            }};
  isForward ? paper->FlipToFront() : paper->FlipToBack();
}

bool EasyFlipPaper::isFlipping() const
{
  return std::ranges::any_of(m_ListEasyPaper, [](const auto& paper) { return !paper->isFlipEnd(); });
}

void EasyFlipPaper::Show()
{
  m_IsShowing = true;
  object()->SetActive(true);
}

void EasyFlipPaper::Hide()
{
  // Cleared first, so that `OnDisable` doesn't call this again when the object becomes inactive.
  m_IsShowing = false;
  StopRoutines();
  // `Show` doesn't bring the papers back; `SetCurrentPage` without animation does.
  for (const auto& paper : m_ListEasyPaper) paper->Hide();
  object()->SetActive(false);
}

void EasyFlipPaper::OnDisable()
{
  if (m_IsShowing) Hide();
}

void EasyFlipPaper::RefreshUI()
{
  for (const auto& paper : m_ListEasyPaper) paper->RefreshUI();
}

}  // namespace EasyFlip
