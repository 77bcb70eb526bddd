#pragma once

#include "core/news/Proxy.h"
#include "stall/FlowerLittleShopData.h"
#include "stall/FlowerLittleShopPartnerData.h"

// The little stall of the player's town and its partner. Their data comes from requests of their own, not
// with the login. It is cleared when the player goes back to the login.
class FlowerLittleShopProxy : public Proxy<FlowerLittleShopProxy> {
 public:
  const FlowerLittleShopDataPtr shopData = std::make_shared<FlowerLittleShopData>();
  const FlowerLittleShopPartnerDataPtr partnerData = std::make_shared<FlowerLittleShopPartnerData>();
  bool useFlowerLittleShop = true;

  void Clear();
};
