/*
 * Wraps one invitation record and tells who invites the player, and to which guild. Without a
 * record the ids are -1 and the names are empty, so callers needn't check for one.
 */
#pragma once

#include <memory>
#include <string>

#include "net/records/guild.h"
#include "platform/base/Text.h"

// A guild's invitation to the player.
class COCInviteInfo {
 public:
  void Init(std::shared_ptr<Vo::CocInvite> cocInvite) { m_CocInvite = std::move(cocInvite); }

  int COCId() const { return m_CocInvite ? m_CocInvite->cocId : -1; }
  std::string COCName() const
  {
    return m_CocInvite ? std::string(Text::Trim(m_CocInvite->cocName, "\"")) : "";
  }
  int InviterId() const { return m_CocInvite ? m_CocInvite->userId : -1; }
  std::string InviterName() const { return m_CocInvite ? m_CocInvite->userName : ""; }

 private:
  std::shared_ptr<Vo::CocInvite> m_CocInvite;
};
