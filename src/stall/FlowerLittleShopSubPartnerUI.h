#pragma once

#include "core/news/Listener.h"
#include "engine/loaders/KTextureLoader.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "stall/FlowerLittleShopPartnerData.h"

// The page of the little stall's partner. Here the player hires him, sends him for a thing, and buys what he
// has brought.
class FlowerLittleShopSubPartnerUI : public Component, public Listener {
  REFLECTED
 public:
  static constexpr int NeedCount = 1;  // how many things he can look for at a time

  Ref<Object> m_GOBtnCloseRoot;  // moved to the speech bubble that is shown
  Ref<Sprite> m_TexPartner;
  Ref<Object> m_GOCDRoot, m_GOBigTipRoot, m_GOPosBigBtnClose, m_GOSmallTipRoot, m_GOPosSmallBtnClose,
      m_GORemaingCDRoot, m_GOStartRoot;
  Ref<Label> m_LBCD, m_LBBigNPCName, m_LBBigTip, m_LBSmallNPCName, m_LBSmallTip, m_LBRemaingCD;
  Ref<EventListener> m_BtnStart;
  Ref<GridLayout> m_GridItems, m_GridCost;
  Ref<Object> m_GridItemsTemplate, m_GridCostTemplate;

  void Open();
  void Close();
  bool isOpen() const { return object()->activeInScene(); }

 protected:
  void Awake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  using BuyData = FlowerLittleShopPartnerData::BuyData;

  void __UpdatePartner();
  void ReleasePortrait();
  void __UpdateUI();
  void ShowState();
  void __EnableBigOrSmallTip(bool isBig);
  int __UpdateCD();
  void __UpdateRemaingCD();
  void EnableStart();
  void __UpdateItems();
  void __UpdateItem(const Ref<Object>& row, int index);
  void Collect(const Ref<Object>& row, int index);
  void __UpdateCosts();
  void __UpdateCost(const Ref<Object>& row, const BuyData& option);
  void Hire(const Ref<Object>& button, const BuyData& option);
  void __OnBtnStartClicked(Object* button);
  void Send(const std::vector<std::pair<int, int>>& items);
  void AskForPartner();
  void TellState() const;

  FlowerLittleShopPartnerDataPtr m_PartnerData;
  bool m_UpdateRemaingCD = false;  // whether the rest of his hired time is counted down
  // Updates the countdown and returns the seconds until the page changes.
  Delegate<int()> m_CDRefreshCallback;
  std::shared_ptr<KelEngine::KTextureLoader> portrait_;
  bool isAsking_ = false;  // the server is asked for his record
  bool isHiring_ = false;  // the hiring was paid, and the server hasn't answered yet
};
