#pragma once

// Not built yet: mail. Until then none comes.

#include <memory>
#include <vector>

#include "core/Proxy.h"
#include "net/records/people.h"

class MailProxy : public Proxy<MailProxy> {
 public:
  std::vector<std::shared_ptr<Vo::MailUnread>> unReadList;
};
