#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/base/Delegate.h"
#include "platform/base/Enum.h"
#include "platform/base/Ref.h"

class FlowerShopCtrller;

ENUM(NPCConfigType, FlowerNPC = 1, HireNPC)

// One thing that a customer should buy at a flower stand.
struct NPCBuyInfo {
  int fsDefId = -1;
  std::optional<Grid> fsGrid;  // the first cell of the stand
  int flowerDefId = -1, packageDefId = -1, flowerCount = 0;
  int priceDefId = -1, price = 0;
  bool ignoreClearByFlowerStand = false;  // the customer comes even if the stand has sold out
  Delegate<void()> callback;              // called when the customer has bought it
};
using NPCBuyInfoPtr = std::shared_ptr<NPCBuyInfo>;

// The settings for one person who comes into the town.
struct NPCConfigData {
  int index = 0;  // a new number for each person
  int defId = -1;
  Ref<FlowerShopCtrller> flowerShopCtrller;
  std::vector<Grid> verdaniaEntrance;
  std::optional<Grid> crossingPoint;  // a corner on the way to the shop
  std::vector<Grid> shopDoors;
  Vec2 lifeTime{20, 30}, idleStayTime{2, 5};  // seconds, least and most
  std::optional<Grid> configStartGrid;        // the entrance that the table gives
  std::optional<Grid> startGrid;              // set when the person starts in the middle of the way
  bool isInvokeBuyCallback = true;
  std::vector<std::string> talkingTxt;  // ids of texts
  std::string npcName;                  // id of a text
  bool forceCheckFastWalk = false;      // walks fast while there is something to buy
  // Number of the clothes; it changes each time, so that the same person doesn't look the same.
  int clothes = 0;
};
using NPCConfigDataPtr = std::shared_ptr<NPCConfigData>;
