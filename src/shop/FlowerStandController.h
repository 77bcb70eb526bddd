#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/grid/CommonItemID.h"
#include "net/records/Vo.h"
#include "platform/sprites/MapSprite.h"
#include "render/tk2dMixedSprite.h"
#include "shop/ShopThingCtrller.h"

class MapBubbleTipUI;

// Position and size of the goods on a stand.
struct FlowerStandPosData {
  REFLECTED_RECORD
  bool isFlower = false;  // for flowers; otherwise for all other goods
  Vec3 pos, scale{1, 1, 1};
};

// A flower stand. The player puts goods on it. They are sold one after another by the server's clock, even if
// no customer is there. Then the stand holds coins. It sends a `FlowerReadyBuyData` event for each customer
// that should be seen.
class FlowerStandController : public ShopThingCtrller {
  REFLECTED
 public:
  MEMBER_ENUM(FlowerStandState, Idle, GoodsOnStand, GoodsOnSell, RewardsToGet)

  // The pictures. A stand may have only some of them.
  Ref<tk2dMixedSprite> m_Sprite;         // the stand itself
  Ref<Object> m_GOItemRoot;              // moved and scaled to fit the goods
  std::vector<Ref<Object>> m_MoreGoods;  // the other buckets, which show the same goods
  Ref<TouchItem> m_TkItem, m_TkItemSell;
  Ref<MapSprite> m_TkTexSpriteItem, m_TkTexSpriteFrontPackage, m_TkTexSpriteBackPackage;
  Ref<Object> m_GOSell;  // the sign that starts the sale
  Ref<MapSprite> m_TkSpriteSell;
  Ref<Object> m_GOBubbleRoot;  // the coins float here and fly away from here
  std::vector<FlowerStandPosData> m_ListPosData;
  Ref<Object> m_Coin;  // template of the coin that jumps when a customer pays

  FlowerStandState __GetCurrentState() const { return m_CurrState; }
  int __GetCurrentSinglePrice() const;  // coins for one piece with its wrapping and gifts
  void ReloadRefresh(const PutItemPtr& item);
  void ManipulateInShop(bool active);
  int accountDefId() const { return CommonItemID::MoneyCheckAccount; }  // the cash register
  void SellNotiMoneyReceive(int sellMoney);                             // adds coins to it

  void ButtonDown() override;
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
  void OnShelf(bool isSell, int itemDefId, int count, int packageDefId, const std::vector<int>& giftDefId);
  void __OnGoodsOnStandClicked();
  void __OnGoodsOnSellClicked();
  void __OnRewardsToGetClicked();
  void __StartSell();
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
  int DecorId() const;  // the number from the server; 0 until the server has sent it
  void Keep(int harvestTime);

  // The countdown, with a button that ends it for gems
  void ShowCountDown();
  void __HideCountdown(bool closeSpeedUpWindow);
  void __OnSpeedUpMaskClicked(const Value& openedFS, int leftTimeCache, int speedUpItemDefId,
                              int speedUpCostCache);
  void __OnSpeedUpBtnClicked(int leftTimeCache, int speedUpItemDefId, int speedUpCostCache);
  void __OnSpeedUpEndTime() { __HideCountdown(true); }
  void OnSpeedUpAnswered(int cost, int endOfSale, int askedAt);

  // The pictures
  void __ChangeState(FlowerStandState state);
  void __SetGoodsSprite(int selItemDefId, int packageDefId);
  void Show(const Ref<MapSprite>& sprite, const TexturePtr& texture);
  void ShowMoreGoods();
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
  int m_SellIntervalTime = 0;                           // seconds for one piece
  int m_SellSinglePrice = 0;                            // coins for one piece
  int m_FinalHarvestTime = -1, m_NextHarvestTime = -1;  // -1 without a sale
  int keptHarvestTime_ = 0;                             // the time that is or will be in the town's data
  bool m_IsSelling = false;
  std::optional<Vo::IntMap> m_RewardToGet;
  int m_FlowerStandGridLayer = 3, m_SpeedUpId = 16990001;
  bool m_BtnSpeedUpClicked = false;  // true while the server is asked
  Ref<MapBubbleTipUI> m_Bubble;
  // At the last press: whether the countdown was open, and whether it was the second half of a double tap.
  bool hadCard_ = false, isSecondTap_ = false;
  double lastClick_ = -1;

  static inline Ref<FlowerStandController> ms_CurrShowCDFS;  // the stand whose countdown is open
};
