#pragma once

#include <string>

#include "items/goods/EntityData.h"
#include "net/records/people.h"

// The texts and pictures with which windows show a letter.
struct MailUnreadX {
  static bool IsFromGame(const Vo::MailUnread& mail) { return mail.senderId < 1; }
  static std::string Title(const Vo::MailUnread& mail);    // in one line
  static std::string Content(const Vo::MailUnread& mail);  // with its line breaks
  static std::string Name(const Vo::MailUnread& mail);     // the sender's name
  static std::string Head(const Vo::MailUnread& mail);     // the sender's portrait
  static std::string Date(const Vo::MailUnread& mail);
  static EntityList Things(const Vo::MailUnread& mail);  // the things in the letter
};
