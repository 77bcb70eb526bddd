#pragma once

#include <memory>
#include <string>

#include "net/records/guild.h"

// A player who asks to join a guild.
class COCRequestedMemberInfo {
 public:
  void Init(std::shared_ptr<Vo::CocRequested> cocRequested) { record_ = std::move(cocRequested); }

  const std::shared_ptr<Vo::CocRequested>& cocRequested() const { return record_; }
  int userId() const { return record_ ? record_->userId : -1; }
  int level() const { return record_ ? record_->level : 0; }
  std::string townName() const { return record_ ? record_->townName : ""; }  // as the server sent it

 private:
  std::shared_ptr<Vo::CocRequested> record_;
};
