#pragma once

#include <optional>
#include <string>
#include <vector>

#include "net/records/Vo.h"
#include "platform/sprites/MapSprite.h"
#include "render/tk2dMixedSprite.h"
#include "shop/ShopThingCtrller.h"

class MapBubbleTipUI;

// Where the goods of a stand lie, and how large.
struct FlowerStandPosData {
  REFLECTED_RECORD
  bool isFlower = false;  // for flowers, or for all else
  Vec3 pos, scale{1, 1, 1};
};

// A flower stand. The player puts goods on it, which are sold one after another by the server's clock,
// whether anybody is there to buy them or not; then it holds coins. The customers that are seen come when it
// announces a `FlowerReadyBuyData`.
class FlowerStandController : public ShopThingCtrller {
  REFLECTED
 public:
  MEMBER_ENUM(FlowerStandState, Idle, GoodsOnStand, GoodsOnSell, RewardsToGet)

  // The art; what a stand lacks is skipped.
  Ref<tk2dMixedSprite> m_Sprite;  // the stand itself
  Ref<Object> m_GOItemRoot;       // moved and scaled by what lies there
  Ref<TouchItem> m_TkItem, m_TkItemSell;
  Ref<MapSprite> m_TkTexSpriteItem, m_TkTexSpriteFrontPackage, m_TkTexSpriteBackPackage;
  Ref<Object> m_GOSell;  // the sign that asks to begin the sale
  Ref<MapSprite> m_TkSpriteSell;
  Ref<Object> m_GOBubbleRoot;  // the coins float above it, and fly from there
  std::vector<FlowerStandPosData> m_ListPosData;
  Ref<Object> m_Coin;  // jumps when a customer pays; a template

  FlowerStandState __GetCurrentState() const { return m_CurrState; }
  int __GetCurrentSinglePrice() const;  // coins for a piece, with its wrapping and gifts
  void ReloadRefresh(const PutItemPtr& item);
  void ManipulateInShop(bool active);
  void SellNotiMoneyReceive(int sellMoney);  // into the cash register

  void OnClicked() override;
  void ReDepth(const Grid& grid) override;
  bool CanRotate() override;
  bool CanRecycle() override;
  bool _PlayDefaultClickSound() const override { return false; }

 protected:
  void Awake() override;
  void OnEnable() override;
  void Update() override { __OnUpdateCD(); }
  void OnDisable() override;
  void OnDestroy() override;

 private:
  // The sale
  void __AllItemsClicked();
  void __OnIdleStateClicked();
  void OnShelf(const std::string& gridId, bool isSell, int itemDefId, int count, int packageDefId,
               const std::vector<int>& giftDefId);
  void __OnGoodsOnStandClicked();
  void __OnGoodsOnSellClicked();
  void __OnRewardsToGetClicked();
  void __StartSell(const std::string& gridId);
  void __StartSellCountdown() { m_IsSelling = true; }
  void __StopSellCountdown();
  void __CalcNextHarvestTime();
  void __OnUpdateCD();
  void __SellGoods(bool isFinish, bool dispatchEvent);
  void __ForceSellLeftGoods();
  void TakePrices();
  Vo::IntMap RewardOfSale() const;
  FlowerStandState AfterSale() const;
  std::string GridId() const;
  int DecorId() const;  // its number on the server; 0 until that has told it
  void Keep(int harvestTime);

  // The countdown, with its end for gems
  void ShowCountDown();
  void __HideCountdown(bool closeSpeedUpWindow);
  void __OnSpeedUpMaskClicked(const Value& openedFS, int leftTimeCache, int speedUpItemDefId,
                              int speedUpCostCache);
  void __OnSpeedUpBtnClicked(int leftTimeCache, int speedUpItemDefId, int speedUpCostCache);
  void __OnSpeedUpEndTime() { __HideCountdown(true); }
  void OnSpeedUpAnswered(int cost, int endOfSale, int askedAt);

  // What is seen
  void __ChangeState(FlowerStandState state);
  void __SetGoodsSprite(int selItemDefId, int packageDefId);
  void Show(const Ref<MapSprite>& sprite, const TexturePtr& texture);
  void ShowRewardBubble();
  void HideRewardBubble();
  void OnBought();
  Routine HopCoin();
  Vec3 OnScreen(const Ref<Object>& piece) const;
  static bool IsFlower(int itemDefId);

  FlowerStandState m_CurrState = FlowerStandState::Idle;
  int m_SelItemDefId = -1, m_SelPackageDefId = -1;
  std::vector<int> m_ListSelGiftDefId;
  int m_SelItemCount = 0;
  int m_SellIntervalTime = 0;                           // seconds for a piece
  int m_SellSinglePrice = 0;                            // coins for a piece
  int m_FinalHarvestTime = -1, m_NextHarvestTime = -1;  // -1: there is no sale
  int m_KeptHarvestTime = 0;                            // as the town's records have it, or soon will
  bool m_IsSelling = false;
  std::optional<Vo::IntMap> m_RewardToGet;
  int m_FlowerStandGridLayer = 3, m_SpeedUpId = 16990001;
  bool m_BtnSpeedUpClicked = false;  // the server is asked
  Ref<MapBubbleTipUI> m_Bubble;

  static inline Ref<FlowerStandController> ms_CurrShowCDFS;  // whose countdown is open
};
