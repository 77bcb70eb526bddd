#include "guild/gifts/COCGiftInfo.h"

#include <algorithm>
#include <functional>

#include "config/ConfigManager.h"
#include "items/town/UserDataManager.h"

void COCGiftInfo::Init(const std::vector<std::shared_ptr<Vo::CocMember>>& members)
{
  const auto& player = UserDataManager::Instance()->user;
  all_.clear();
  mine_ = nullptr;
  for (const auto& record : members) {
    const auto member = std::make_shared<COCMemberInfo>();
    member->Init(record, nullptr);
    const bool isMine = player && member->userId() == player->userId;
    if (isMine) mine_ = member;
    all_.insert(isMine ? all_.begin() : all_.end(), member);
  }
}

void COCGiftInfo::CopyFrom(const std::shared_ptr<COCGiftInfo>& source)
{
  if (source) *this = *source;
}

COCGiftInfo::Member COCGiftInfo::GetMember(int userId) const
{
  const auto found = std::ranges::find(all_, userId, &COCMemberInfo::userId);
  return found == all_.end() ? nullptr : *found;
}

COCGiftInfo::Members COCGiftInfo::listMemberGift() const
{
  Members asking = all_;
  std::erase_if(asking, [&](const Member& member) {
    return member != mine_ && member->claimPhase() != COCClaimPhase::ClaimCD;
  });
  return asking;
}

COCGiftInfo::Members COCGiftInfo::giftLeaderboard() const
{
  constexpr size_t places = 3;
  Members givers = all_;
  std::erase_if(givers, [](const Member& member) { return member->giftSumNum() < 1; });
  std::ranges::stable_sort(givers, std::greater(), &COCMemberInfo::giftSumNum);
  givers.resize(std::min(givers.size(), places));
  return givers;
}

int COCGiftInfo::maxClaimItemsCount()
{
  const auto* rules = ConfigManager::Find<Vd_gameConfig>();
  return rules ? rules->donationAskLimit : 0;
}
