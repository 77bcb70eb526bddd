/*
 * Ties a tab to its page by the name of its object. A click only broadcasts the page with
 * `SwitchTab`; the highlight follows when `MailPanel` passes the current page to its tabs and each
 * compares it with its own.
 */
#include "social/MailPanelTabDataWrap.h"

#include "core/news/Messenger.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "session/MailEvent.h"

REFLECT(MailPanelTabDataWrap, DataWrapContentItem, UnSelectBg, SelectBg)

namespace {

std::string TabOf(const std::string& child)
{
  // Any name other than the first two stands for the writing page, so a misnamed object would open
  // that one.
  return child == "children_1"   ? MailEvent::ReadedMail
         : child == "children_2" ? MailEvent::UnreadMail
                                 : MailEvent::WriteMail;
}

}  // namespace

void MailPanelTabDataWrap::InitItem()
{
  EventListener::Get(*object())->onClick += {this, &MailPanelTabDataWrap::Choose};
}

void MailPanelTabDataWrap::UpdateAttribute(const Args& params)
{
  const bool isChosen = !params.empty() && Arg<std::string>(params, 0) == TabOf(object()->name);
  SelectBg->SetActive(isChosen);
  UnSelectBg->SetActive(!isChosen);
}

void MailPanelTabDataWrap::Choose(Object*)
{
  Messenger::Broadcast(MailEvent::SwitchTab, {TabOf(object()->name)});
}
