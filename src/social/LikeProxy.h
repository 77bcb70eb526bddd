#pragma once

#include <string>

#include "core/news/Proxy.h"
#include "platform/base/Reflected.h"

// The server's answer about a town's likes and its gift box.
struct LikeAck {
  REFLECTED_RECORD
  int upvoteSum = 0, upvoteStage = 0, upvoteDay = 0, upvoteDayTime = 0;
  int upvoteRewardItemId = 0, upvoteRewardCount = 0, upvoteTotalRewardCount = 0;
  int awardId = 0;  // the gift for the player who liked the town
  int upvoteTotalCount = 0, upvoteStageCount = 0, upvotepLastTime = 0;
};

// The likes of a town, and its box with gifts for players who like it. For the player's own town also which
// towns the player has liked today.
class LikeProxy : public Proxy<LikeProxy>, public IProxy {
 public:
  int currGiftItemId = 0;  // 0 when the box is empty
  int currGiftItemNum = 0, allSendGiftNum = 0;
  int sum_total = 0;  // likes of this town
  int sum_period = 0, sum_day = 0, last_like_time = 0;
  std::string likeFriendsId;  // the towns of that day: user ids, separated by commas

  void NewOrClear() override {}  // `Init` sets everything anew
  void Init(const GameInitAck& ack) override;
  void Refresh(int itemid, int itemnum, int totalsendnum, int likemetotal, int sumperiod, int sumday,
               int likelasttime);
  void Refresh(const LikeAck& ack, int likes);  // keeps the player's own counters

  void MeLikeOther(int friendId);
  void OtherLikeMe();
  bool CanILikeOther(int friendId) const;       // false after a certain number of likes a day
  bool CanILikeThisFriend(int friendId) const;  // false when the player has liked this town today
  bool canChangeGift() const { return currGiftItemId < 1; }
  int LevelForGift() const;  // 0 if the player's level is high enough for the gift, or if there is none
  static int LikeTotalNumConfig();
};
