#pragma once

#include "platform/base/EventNames.h"

// Events about letters. The last three are also the names of the window's tabs.
EVENT_NAMES(MailEvent,           //
            OpenMailPanel,       //
            OpenReadMailPanel,   // the `Vo::MailUnread`
            DeleteMail,          //
            SelectMailToDelete,  // the `Vo::MailUnread`
            ClickAll, SwitchTab, SendMail, SelectFriend,
            (ReadMail, "MailEvent::ReceiveEnclose"),  // the `Vo::MailUnread`
            DragReadPanelToEnd, DragUnreadPanelToEnd, UpdateUnreadMailState, BackToWriteMail,
            CancelBubble,  // stops asking for notifications
            (ReadedMail, "ReadedMail"), (UnreadMail, "UnreadMail"), (WriteMail, "WriteMail"));
