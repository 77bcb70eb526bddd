#pragma once

#include <string>

#include "platform/sprites/MapSprite.h"
#include "render/SkeletonAnimationPlayer.h"
#include "shop/ShopThingCtrller.h"
#include "ui/motion/IceAnimatorTotalCommander.h"

// The cash register of the flower shop. The server puts coins into it. When there are enough, a bubble shows
// them. A tap takes the coins out, with or without the bubble.
class MoneyCheckAccount : public ShopThingCtrller {
  REFLECTED
 public:
  std::string m_StrCheckAnimName = "cashingmachine_check", m_StrGetCoinAnimName = "cashingmachine_getcoins";
  Ref<SkeletonAnimationPlayer> skeleAniPlayer;
  Ref<IceAnimatorTotalCommander> iceAniCommander;  // animates the bubble
  Ref<Object> goBubble;
  Ref<TouchItem> tkBubbleCircleItem;
  Ref<Renderer> msRender;
  Ref<MapSprite> bubbleTk, goldTk;  // the bubble, and the coin in it

  void AddMoney(int money);
  int money() const { return currentMoney; }

  void OnClicked() override;
  void ReDepth(const Grid& grid) override;

 protected:
  void Awake() override;
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void ShowBubble();
  void __OnBubbleClicked();
  void BubbleCollectMoney();
  void CommonDoThings();
  void CheckInAccount() { Play(m_StrGetCoinAnimName); }
  void CheckOutAccount() { Play(m_StrCheckAnimName); }
  void Play(const std::string& animation);

  int currentMoney = 0;
  int cashHintCount = 0;  // with this many coins the bubble appears
};
