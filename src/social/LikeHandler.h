#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "items/goods/ItemInfo.h"
#include "social/LikeEvent.h"
#include "social/LikeProxy.h"

// Likes other towns, and fills the player's own box with gifts for those who like the player's town.
class LikeHandler : public BaseCSEventHandler {
 public:
  LikeHandler();

 private:
  void OpenPutGiftPanel();
  void OpenSelectGiftPanel();
  void SwitchDepot(int depotType);
  void SelectItem(const ItemInfoPtr& item);
  void PutInItem(int itemDefId, int count);
  void LikeOther(int userId, int otherId);
  static void Reward(const LikeAck& ack);
};
