#pragma once

#include <memory>
#include <string>

#include "net/records/guild.h"

// A player who asks to join a guild.
class COCRequestedMemberInfo {
 public:
  void Init(std::shared_ptr<Vo::CocRequested> cocRequested) { m_CocRequested = std::move(cocRequested); }

  const std::shared_ptr<Vo::CocRequested>& cocRequested() const { return m_CocRequested; }
  int userId() const { return m_CocRequested ? m_CocRequested->userId : -1; }
  int level() const { return m_CocRequested ? m_CocRequested->level : 0; }
  // As the server sent it.
  std::string townName() const { return m_CocRequested ? m_CocRequested->townName : ""; }

 private:
  std::shared_ptr<Vo::CocRequested> m_CocRequested;
};
