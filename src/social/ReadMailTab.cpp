/*
 * Shows the read letters and switches between looking and selecting. The mode is kept in
 * `MailProxy`, not in the tab, and the deleting itself is left to those who hear
 * `MailEvent::DeleteMail`.
 */
#include "social/ReadMailTab.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "platform/base/Reflection.h"
#include "session/MailEvent.h"
#include "social/MailProxy.h"

REFLECT(ReadMailTab, Component, WrapScrollViewParent, AllButton, DeleteButton, BackButton, none, ClickDelete,
        ClickAll, ClickBack)

void ReadMailTab::Show(const Args& letters, bool fromTop)
{
  mailList = letters;
  WrapScrollViewParent->SetDatas(letters, fromTop);
  none->object()->SetActive(letters.empty());
  // The text is set even while it is hidden. It depends on whether the first page has been
  // fetched, so an empty list isn't called empty too early.
  none->SetText(
      TextOf(MailProxy::Automatic()->bInitServerRead ? "mail_none_read" : "common_hint_serverLoading"));
  UpdateButtonActive();
}

void ReadMailTab::UpdateButtonActive()
{
  const bool isDeleting = !mailList.empty() && MailProxy::Automatic()->bDeleteMode;
  DeleteButton->SetActive(!mailList.empty());
  AllButton->SetActive(isDeleting);
  BackButton->SetActive(isDeleting);
  WrapScrollViewParent->UpdateAttribute({});
}

// After the first tap the player can select letters. The second tap deletes them.
void ReadMailTab::ClickDelete()
{
  // The mode is switched before the broadcast, so listeners to `DeleteMail` already find
  // `bDeleteMode` false.
  const bool wasDeleting =
      std::exchange(MailProxy::Automatic()->bDeleteMode, !MailProxy::Automatic()->bDeleteMode);
  if (wasDeleting) Messenger::Broadcast(MailEvent::DeleteMail);
  UpdateButtonActive();
}

void ReadMailTab::ClickAll()
{
  Messenger::Broadcast(MailEvent::ClickAll);
  UpdateButtonActive();
}

void ReadMailTab::ClickBack()
{
  MailProxy::Automatic()->bDeleteMode = false;
  UpdateButtonActive();
}
