/*
 * Keeps the numbers of likes and of the gift box for a town, and decides whom the player may still
 * like today. `Init` fills them from the login data, and later answers go through `Refresh`. The
 * daily numbers aren't reset at midnight but at the first like of a new day, so the checks look at
 * `last_like_time` first.
 */
#include "social/LikeProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/basics/StringFormat.h"
#include "core/news/SessionParts.h"
#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "net/GameInitAck.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"

REFLECT_RECORD(LikeAck, upvoteSum, upvoteStage, upvoteDay, upvoteDayTime, upvoteRewardItemId,
               upvoteRewardCount, upvoteTotalRewardCount, awardId, upvoteTotalCount, upvoteStageCount,
               upvotepLastTime)

REGISTER SessionParts::Holder(HolderPlace::Like, [] { return LikeProxy::Automatic(); });

void LikeProxy::Init(const GameInitAck& ack)
{
  const auto number = [&](const char* name) {
    const std::string text = ack.Item(std::string("USER_INFO_TYPE_UPVOTE_") + name, true);
    // A text that isn't a number counts as 0.
    return Text::ToNumber<int>(text).value_or(0);
  };
  Refresh(number("ITEM"), number("ITEMNUM"), number("SENDITEMSUM"), number("SUM"), number("STAGE"),
          number("DAY"), number("DAY_TIME"));
  if (currGiftItemNum < 1) currGiftItemId = 0;
  // The brackets go, so "[12,34]" becomes "12,34", to which `MeLikeOther` can append ",56".
  likeFriendsId = Text::Trim(ack.Item("USER_INFO_TYPE_UPVOTE_VISITEDFRIENDS", true), "[] ");
}

void LikeProxy::Refresh(int itemid, int itemnum, int totalsendnum, int likemetotal, int sumperiod, int sumday,
                        int likelasttime)
{
  currGiftItemId = itemid;
  currGiftItemNum = itemnum;
  allSendGiftNum = totalsendnum;
  sum_total = likemetotal;
  sum_period = sumperiod;
  sum_day = sumday;
  last_like_time = likelasttime;
}

void LikeProxy::Refresh(const LikeAck& ack, int likes)
{
  Refresh(ack.upvoteRewardItemId, ack.upvoteRewardCount, ack.upvoteTotalRewardCount, likes, sum_period,
          sum_day, last_like_time);
}

void LikeProxy::MeLikeOther(int friendId)
{
  // The day must be compared before `last_like_time` is overwritten, or yesterday's likes would
  // stay counted.
  if (DateTimeExtend::IsNewDay(last_like_time)) {
    sum_day = sum_period = 0;
    likeFriendsId.clear();
  }
  last_like_time = ServerTime::Now();
  sum_day++;
  sum_period++;
  likeFriendsId += (likeFriendsId.empty() ? "" : ",") + std::to_string(friendId);
}

void LikeProxy::OtherLikeMe()
{
  // The liker takes one thing from the box. The last one also clears the id, and an empty box
  // stays at 0.
  currGiftItemNum = std::max(currGiftItemNum - 1, 0);
  if (currGiftItemNum < 1) currGiftItemId = 0;
  sum_total++;
}

bool LikeProxy::CanILikeOther(int friendId) const
{
  // With a limit of 5, a sixth like on the same day is refused.
  return DateTimeExtend::IsNewDay(last_like_time) ||
         (sum_day < LikeTotalNumConfig() && CanILikeThisFriend(friendId));
}

bool LikeProxy::CanILikeThisFriend(int friendId) const
{
  // On a new day the list still holds yesterday's ids, so it is ignored.
  return DateTimeExtend::IsNewDay(last_like_time) ||
         std::ranges::count(StringFormat::ToIntList(likeFriendsId), friendId) == 0;
}

int LikeProxy::LevelForGift() const
{
  const auto gift = ItemProxy::Instance()->GetItemInfo(currGiftItemId);
  const int level = gift && gift->itemDef ? gift->itemDef->unlockLv : 0;
  // A thing for level 12 gives 12 to a player of level 9, and 0 to one of level 12. An unknown
  // thing also gives 0.
  return level > UserDataManager::Instance()->UserLevel() ? level : 0;
}

int LikeProxy::LikeTotalNumConfig()
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  // Without the config row the limit is 0, which refuses further likes on a day that already has
  // one.
  return row ? row->dailyLikeLimit : 0;
}
