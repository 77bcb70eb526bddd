#pragma once

#include "core/Proxy.h"
#include "stall/FlowerLittleShopData.h"
#include "stall/FlowerLittleShopPartnerData.h"

// The little stall of the own town and its partner, as their own requests tell them; the login says nothing
// of them. Who goes back to the login takes nothing along.
class FlowerLittleShopProxy : public Proxy<FlowerLittleShopProxy> {
 public:
  const FlowerLittleShopDataPtr shopData = std::make_shared<FlowerLittleShopData>();
  const FlowerLittleShopPartnerDataPtr partnerData = std::make_shared<FlowerLittleShopPartnerData>();
  bool useFlowerLittleShop = true;

  void Clear();
};
