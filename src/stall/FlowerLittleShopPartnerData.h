#pragma once

#include <string>
#include <vector>

#include "config/data/buildings.h"
#include "customers/NPCConfigData.h"
#include "items/ItemInfo.h"
#include "net/records/littleShop.h"
#include "stall/FlowerLittleShopPartnerSlotData.h"

// The partner of the little stall: whom the player tries out or hires for some days, sends for a thing, and
// buys from what he brings. Then he rests. What he is about follows from the server's record and the clock.
class FlowerLittleShopPartnerData {
 public:
  static inline const std::string ms_KeyForCurrentSale = "flowerlittleshoppartnerdata:keyforcurrentsale";

  // Also the places of his lines in the table.
  MEMBER_ENUM(PartnerState, Trial, Active, CD, Inactive, Accept)

  // A way to hire him.
  struct BuyData {
    int time = -1;  // in seconds
    std::string costId;
    int cost = 0;
    double discount = 0;  // 0.2 is 20 % off

    int dayTime() const { return time / 86400; }
    EntityData costData() const { return {costId, cost}; }
    int costDefId() const { return costData().itemDefId; }
  };

  // He is walking in with his box; he has to walk out, or does; the server is asked what he finds.
  bool isEntering = false, isExiting = false, isWaitPartner = false;

  NPCConfigDataPtr npcConfigData;  // once he has come into the town

  void InitData(const std::shared_ptr<Vo::PartnerShop>& partnerData);

  const Vd_building_stall_partnerConfig* config() const { return m_PartnerConfig; }
  const std::shared_ptr<Vo::PartnerShop>& partnerData() const { return m_PartnerData; }
  int partnerId() const { return m_PartnerId; }
  std::vector<FlowerLittleShopPartnerSlotData>& goodsList() { return m_ListSlotData; }
  const std::vector<BuyData>& listBuyData() const { return m_ListBuy; }

  PartnerState currentState() const;
  bool canAccept() const;  // something waits that he brought
  bool canUse() const;     // he is hired, or tries it out
  bool isFreeMode() const { return m_PartnerData && m_PartnerData->isFreeMode == 0; }
  bool isWalking() const { return isEntering || isExiting; }
  bool canSearchItem() const;
  int expiredTime() const { return m_PartnerData ? m_PartnerData->expireTime : 0; }
  int partnerCd() const { return m_PartnerData ? m_PartnerData->partnerCd : 0; }
  std::string npcName() const;  // the id of a text
  std::string spriteName() const { return m_PartnerConfig ? m_PartnerConfig->resource : ""; }

  std::string GetDialogueByState(PartnerState state) const;
  std::string GetCurrentDialogue() const;
  std::vector<ItemInfoPtr> GetValidItems() const;  // what he can be sent for

  // What the player has just paid for, or collected to the end.
  void ResetExpiredTime(int duration, int isFreeMode);
  void ResetCDTime();

  bool hasClickedForCurrentSale() const;
  void ClickForCurrentSale();

 private:
  void __InitPartner();
  std::string __keyForCurrentSale() const;

  const Vd_building_stall_partnerConfig* m_PartnerConfig = nullptr;
  std::shared_ptr<Vo::PartnerShop> m_PartnerData;
  int m_PartnerId = -1;
  std::vector<FlowerLittleShopPartnerSlotData> m_ListSlotData;
  std::vector<BuyData> m_ListBuy;
};
using FlowerLittleShopPartnerDataPtr = std::shared_ptr<FlowerLittleShopPartnerData>;
