#pragma once

#include <string>
#include <vector>

#include "config/data/buildings.h"
#include "customers/NPCConfigData.h"
#include "items/goods/ItemInfo.h"
#include "net/records/littleShop.h"
#include "stall/FlowerLittleShopPartnerSlotData.h"

// The data of the little stall's partner. The player tries him out or hires him for some days, sends him for
// a thing, and buys what he brings. Then he rests. His state is calculated from the server's record and the
// time.
class FlowerLittleShopPartnerData {
 public:
  static inline const std::string ms_KeyForCurrentSale = "flowerlittleshoppartnerdata:keyforcurrentsale";

  // The numbers are also the places of his texts in the table.
  MEMBER_ENUM(PartnerState, Trial, Active, CD, Inactive, Accept)

  // One way to hire him.
  struct BuyData {
    int time = -1;  // in seconds
    std::string costId;
    int cost = 0;
    double discount = 0;  // 0.2 means 20 % off

    int dayTime() const { return time / 86400; }
    EntityData costData() const { return {costId, cost}; }
    int costDefId() const { return costData().itemDefId; }
  };

  // `isEntering`: he walks in with his box. `isExiting`: he walks out, or will do so next. `isWaitPartner`:
  // the server is asked what he finds.
  bool isEntering = false, isExiting = false, isWaitPartner = false;

  NPCConfigDataPtr npcConfigData;  // none before he has come into the town

  void InitData(const std::shared_ptr<Vo::PartnerShop>& partnerData);

  const Vd_building_stall_partnerConfig* config() const { return m_PartnerConfig; }
  const std::shared_ptr<Vo::PartnerShop>& partnerData() const { return m_PartnerData; }
  int partnerId() const { return m_PartnerId; }
  std::vector<FlowerLittleShopPartnerSlotData>& goodsList() { return m_ListSlotData; }
  const std::vector<BuyData>& listBuyData() const { return m_ListBuy; }

  PartnerState currentState() const;
  bool canAccept() const;  // he has brought something that waits for the player
  bool canUse() const;     // he is hired or on trial
  bool isFreeMode() const { return m_PartnerData && m_PartnerData->isFreeMode == 0; }
  bool isWalking() const { return isEntering || isExiting; }
  bool canSearchItem() const;
  int expiredTime() const { return m_PartnerData ? m_PartnerData->expireTime : 0; }
  int partnerCd() const { return m_PartnerData ? m_PartnerData->partnerCd : 0; }
  std::string npcName() const;  // a text id
  std::string spriteName() const { return m_PartnerConfig ? m_PartnerConfig->resource : ""; }

  std::string GetDialogueByState(PartnerState state) const;
  std::string GetCurrentDialogue() const;
  std::vector<ItemInfoPtr> GetValidItems() const;  // the things that he can look for

  // Called when the player has just hired him, and when everything he brought was collected.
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
