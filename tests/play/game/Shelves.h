#pragma once

#include <memory>

#include "market/TradingSystemShopInfoHelper.h"
#include "market/TradingSystemShopSlotUI.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Player.h"

// The shelves of the market, counted from 1.
struct Shelves {
  // None while the game doesn't know this player's shop.
  static TradingSystemShopInfoPtr Of(int userId)
  {
    // The server may answer later.
    const auto found = std::make_shared<TradingSystemShopInfoPtr>();
    TradingSystemShopInfoHelper::Instance()->GetShopInfo(userId,
                                                         [found](const auto& shop) { *found = shop; });
    return *found;
  }
  // A shelf of the shop that the open window shows.
  static Target Place(int number)
  {
    for (const auto& slot : Scene::FindComponents<TradingSystemShopSlotUI>()) {
      if (slot->slotNum() == number && slot->object()->activeInScene()) return slot;
    }
    return Ref<Object>();
  }
  // The button that skips the wait for the money.
  static Target Hurry(int number)
  {
    const Ref<Object> place = Place(number).object();
    return place ? place->Find("Counting/Hurry") : place;
  }
};
