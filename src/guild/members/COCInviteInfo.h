#pragma once

#include <memory>
#include <string>

#include "net/records/guild.h"
#include "platform/base/Text.h"

// A guild's invitation to the player.
class COCInviteInfo {
 public:
  void Init(std::shared_ptr<Vo::CocInvite> cocInvite) { record = std::move(cocInvite); }

  int COCId() const { return record ? record->cocId : -1; }
  std::string COCName() const { return record ? std::string(Text::Trim(record->cocName, "\"")) : ""; }
  int InviterId() const { return record ? record->userId : -1; }
  std::string InviterName() const { return record ? record->userName : ""; }

 private:
  std::shared_ptr<Vo::CocInvite> record;
};
