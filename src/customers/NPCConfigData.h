#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/Grid.h"
#include "platform/base/Delegate.h"
#include "platform/base/Enum.h"
#include "platform/base/Ref.h"

class FlowerShopCtrller;

ENUM(NPCConfigType, FlowerNPC = 1, HireNPC)

// One purchase that a flower stand asks a customer to make.
struct NPCBuyInfo {
  int fsDefId = -1;
  std::optional<Grid> fsGrid;  // where the stand begins
  int flowerDefId = -1, packageDefId = -1, flowerCount = 0;
  int priceDefId = -1, price = 0;
  bool ignoreClearByFlowerStand = false;  // the customer comes though the stand has sold out
  Delegate<void()> callback;              // once the customer has it
};
using NPCBuyInfoPtr = std::shared_ptr<NPCBuyInfo>;

// With what somebody comes into the town.
struct NPCConfigData {
  int index = 0;  // a number of its own for everybody who comes
  int defId = -1;
  Ref<FlowerShopCtrller> flowerShopCtrller;
  std::vector<Grid> verdaniaEntrance;
  std::optional<Grid> crossingPoint;  // on the way to the shop
  std::vector<Grid> shopDoors;
  Vec2 lifeTime{20, 30}, idleStayTime{2, 5};  // seconds, from and to
  std::optional<Grid> configStartGrid;        // the entrance of the table
  std::optional<Grid> startGrid;              // begins in the middle of the way
  bool isInvokeBuyCallback = true;
  std::vector<std::string> talkingTxt;  // ids of texts
  std::string npcName;                  // id of a text
  bool forceCheckFastWalk = false;      // hurries as long as there is something to buy
  int clothes = 0;                      // one after another, so that nobody meets himself
};
using NPCConfigDataPtr = std::shared_ptr<NPCConfigData>;
