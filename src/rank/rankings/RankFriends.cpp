/*
 * Returns the friends of the social network as the proxy gives them, or else builds a list from
 * the game's friends and the player, sorted by level.
 */
#include "rank/rankings/RankFriends.h"

#include <algorithm>

#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"

std::vector<std::shared_ptr<Vo::FriendInfo>> RankFriends::All()
{
  const auto known = FriendProxy::Instance()->GetFBFriendDatas(true);
  std::vector<std::shared_ptr<Vo::FriendInfo>> all(known.begin(), known.end());
  if (!all.empty()) return all;
  for (const auto& [key, info] : FriendProxy::Instance()->GetFriendInfos()) all.push_back(info);
  const auto* me = UserDataManager::Instance();
  all.push_back(std::make_shared<Vo::FriendInfo>(
      Vo::FriendInfo{AppData::USER_ID, me->UserLevel(), me->verdaniaInfo ? me->verdaniaInfo->info : "",
                     me->personalInfo.playerIconId, 1}));
  // The sort is stable and the player was added last, so friends of the same level stand above the
  // player.
  std::ranges::stable_sort(all, std::greater<>(), [](const auto& info) { return info->userLevel; });
  return all;
}
