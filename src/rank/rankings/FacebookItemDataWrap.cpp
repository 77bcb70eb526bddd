/*
 * Shows a friend in a cell made for rankings, with the level in the place of the score.
 */
#include "rank/rankings/FacebookItemDataWrap.h"

#include "config/TextOf.h"
#include "core/grid/StringX.h"
#include "net/records/people.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "rank/rankings/Ordinal.h"

REFLECT(FacebookItemDataWrap, RankItemDataWrap)

void FacebookItemDataWrap::UpdateUI(const Value& data)
{
  const auto friendData = data.As<std::shared_ptr<Vo::FriendInfo>>();
  if (!friendData) return;
  info = std::make_shared<RankUserInfo>();
  info->userId = friendData->userId;
  // The place comes from the position in the list, so index 0 gives place 1 and the friends must
  // arrive sorted.
  info->rank = RealIndex() + 1;
  Show(friendData->userId, StringX::WipeQuotationMark(friendData->townName), friendData->headImgId,
       TextOf("Lv {0}", {friendData->userLevel}));
  ShowPlace("", Ordinal(info->rank));
}
