/*
 * Builds a fresh list of the town's friends plus the player, or an empty one while the town or its
 * friends are missing.
 */
#include "rank/RankFriends.h"

#include <algorithm>

#include "items/UserDataManager.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "session/DataManager.h"

std::vector<std::shared_ptr<Vo::FriendInfo>> RankFriends::All()
{
  std::vector<std::shared_ptr<Vo::FriendInfo>> all;
  const auto& town = DataManager::Instance()->_;
  if (!town || !town->friends) return all;
  for (const auto& [key, info] : town->friends->friendsInfoList) all.push_back(info);
  const auto* me = UserDataManager::Instance();
  all.push_back(std::make_shared<Vo::FriendInfo>(
      Vo::FriendInfo{AppData::USER_ID, me->UserLevel(), town->townName, me->personalInfo.playerIconId, 1}));
  // Friends of equal level keep their order, and the player, added last, comes after them.
  std::ranges::stable_sort(all, std::greater<>(), [](const auto& info) { return info->userLevel; });
  return all;
}
