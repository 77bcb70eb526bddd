/*
 * Tells moving between the newspaper's windows from leaving them: only leaving closes the login's
 * pop-up, and only while that is the current one.
 */
#include "rank/newspaper/NewspaperPanel.h"

#include "engine/windows/PopupProxy.h"
#include "platform/base/Reflection.h"
#include "rank/newspaper/RankJournalEvent.h"

REFLECT(NewspaperPanel, UIBasePanel)

void NewspaperPanel::GoTo(const Delegate<void()>& next)
{
  // While this is set, `onClose` keeps the pop-up, so it must span the close.
  isGoingOn_ = true;
  UIBasePanel::Close();
  isGoingOn_ = false;
  if (next) next();
}

void NewspaperPanel::Close(Object*)
{
  m_CloseCallback ? GoTo(Delegate<void()>(m_CloseCallback)) : UIBasePanel::Close();
}

void NewspaperPanel::onClose()
{
  UIBasePanel::onClose();
  auto* const popups = PopupProxy::Instance();
  if (!isGoingOn_ && popups->CurrentPanelName() == RankJournalEvent::Newspaper)
    popups->CloseWindow(RankJournalEvent::Newspaper);
}
