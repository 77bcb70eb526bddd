#pragma once

// Not built yet: the board of gifts that members ask for.

#include <memory>
#include <vector>

#include "net/records/guild.h"

class COCGiftInfo {
 public:
  void Init(std::vector<std::shared_ptr<Vo::CocMember>> cocMemberList) { members = std::move(cocMemberList); }

 private:
  std::vector<std::shared_ptr<Vo::CocMember>> members;
};
