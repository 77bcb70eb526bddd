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
  static void OpenPutGiftPanel();
  static void OpenSelectGiftPanel();
  static void SwitchDepot(int depotType);
  static void SelectItem(const ItemInfoPtr& item);
  static void PutInItem(int itemDefId, int count);
  static void LikeOther(int userId, int otherId);
  static void Reward(const LikeAck& ack);
};
