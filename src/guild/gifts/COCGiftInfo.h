#pragma once

#include <memory>
#include <vector>

#include "config/data/constants.h"
#include "guild/members/COCMemberInfo.h"

// The gift board of the player's guild: what the members ask for, and who gave most. The gift house and its
// window share one board.
class COCGiftInfo {
 public:
  using Member = std::shared_ptr<COCMemberInfo>;
  using Members = std::vector<Member>;
  static constexpr int minShowMemberCount = 4;

  void Init(const std::vector<std::shared_ptr<Vo::CocMember>>& members);
  void CopyFrom(const std::shared_ptr<COCGiftInfo>& source);

  const Member& myGiftInfo() const { return mine_; }  // none without a guild
  Member GetMember(int userId) const;
  Members listMemberGift() const;   // the player, then the others who are asking now
  Members giftLeaderboard() const;  // the three who gave most
  static int maxClaimItemsCount();  // how many things a member asks for

 private:
  Members all_;  // the player is the first
  Member mine_;
};
