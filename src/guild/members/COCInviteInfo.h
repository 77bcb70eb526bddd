#pragma once

#include <memory>
#include <string>

#include "net/records/guild.h"
#include "platform/base/Text.h"

// A guild's invitation to the player.
class COCInviteInfo {
 public:
  void Init(std::shared_ptr<Vo::CocInvite> cocInvite) { record_ = std::move(cocInvite); }

  int COCId() const { return record_ ? record_->cocId : -1; }
  std::string COCName() const { return record_ ? std::string(Text::Trim(record_->cocName, "\"")) : ""; }
  int InviterId() const { return record_ ? record_->userId : -1; }
  std::string InviterName() const { return record_ ? record_->userName : ""; }

 private:
  std::shared_ptr<Vo::CocInvite> record_;
};
