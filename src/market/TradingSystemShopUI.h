#pragma once

#include <vector>

#include "market/TradingSystemShopInfo.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Toggle.h"

class TradingSystemShopSlotUI;

// Shows one market shop in the window: the owner, the level and the pages of shelves. The owner also sees the
// advert.
class TradingSystemShopUI : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(AdState, NoAd, AdDuration, AdCd)

  Ref<Object> m_GOShopLevelRoot;
  Ref<Label> m_LBShopLevelProgress;
  Ref<ProgressBar> m_PBShopLevel;
  Ref<Object> m_GOAdRoot, m_GOAdBtnsRoot, m_GOBtnAdRoot, m_GOBtnAdCdRoot, m_GOBtnAdDurationRoot;
  Ref<Object> m_GOAdPicture, m_GOVisitPicture;  // shown in the player's own shop, and in other players' shops
  Ref<EventListener> m_BtnAd, m_BtnAdCd, m_BtnAdDuration;
  Ref<Label> m_LBAd, m_LBAdCd, m_LBAdCdCost, m_LBAdCdLeftTimeTip, m_LBAdCdLeftTime;
  Ref<Label> m_LBAdDuration, m_LBAdDurationCost, m_LBAdDurationLeftTimeTip, m_LBAdDurationLeftTime;
  Ref<GridLayout> m_GridSlots;
  Ref<Object> m_GridTemplate;
  Ref<EventListener> m_BtnPrevPage, m_BtnNextPage;
  Ref<ButtonColor> m_BtnColorPrevPage, m_BtnColorNextPage;

  // Called after money was taken from a shelf.
  Delegate<void(TradingSystemShopSlotUI*)> getMoneyCallback;
  static inline Delegate<void()> OnUIRefreshed;  // set by the beginner guidance, which also removes it

  void RefreshUI(const TradingSystemShopInfoPtr& shopInfo);
  bool IsShowing() const { return object()->activeInScene(); }
  // No button works while the server is being asked.
  bool updatingServerData() const { return m_UpdatingServerData; }
  void SetupdatingServerData(bool value);
  void UpdateButtonsClickable();
  bool HasGoods() const { return m_ShopInfo && m_ShopInfo->slotsCountOnShelve() > 0; }
  bool IsIsAdBtnAvailable() const { return m_GOBtnAdRoot && m_GOBtnAdRoot->activeInScene(); }

 protected:
  void Awake() override;
  void Update() override;

 private:
  int SlotCount() const;
  int PageCount() const;
  void ShowPage(int page);
  void TurnTo(int page);
  void RefreshArrows();
  void OnSlotOpened(TradingSystemShopSlotUI* slot);
  void OnShelvesChanged(TradingSystemShopSlotUI* slot, bool isOffered);
  void OnMoneyTaken(TradingSystemShopSlotUI* slot);
  void RefreshLevel();

  AdState CurrentAdState() const;
  void RefreshAd();
  void StepAd();  // counts down the advert's time, and the pause after it
  void OnAdClicked(Object* button);
  void BeginAd(int skippedSeconds);
  void CloseAd(int leftSeconds);

  static inline int m_CountPerPage = 8;
  int m_CurrPage = 1;
  std::vector<Ref<TradingSystemShopSlotUI>> m_ListSlotsUI;
  TradingSystemShopInfoPtr m_ShopInfo;
  int seenNews_ = 0;
  bool m_UpdatingServerData = false;
};
