#pragma once

#include <vector>

#include "core/news/Listener.h"
#include "market/MarketCacheData.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

// The list of other players' shops. Each shows its best offers. A tap visits the seller's town.
class TradingSystemMarketUI : public Component, public Listener {
  REFLECTED
 public:
  Ref<Label> m_LBNoMarketData;
  Ref<GridLayout> m_GridBusiness;
  Ref<Object> m_GridBusinessTemplate, m_GridSlotTemplate;
  Ref<ScrollView> m_GridSVBusiness;

  void RefreshUI(int buildingDefId);
  bool IsShowing() const { return object()->activeInScene(); }
  void UpdateRedState();  // marks players who ask for help

  // Up to three shelves to show in the list: one of each kind of thing first, then things that aren't sold
  // yet, then things for higher levels. Empty shelves come last.
  static std::vector<int> BestSlots(const TradingSystemShopInfo& shop);

 protected:
  void Awake() override;
  void Update() override;

 private:
  using Shops = MarketCacheData::Shops;

  void FetchList(bool force);
  void EndRequest();
  void ShowList(const Shops& shops);
  void ShowRow(const Ref<Object>& row, const TradingSystemShopInfoPtr& shop);
  void Visit(int userId);

  bool m_HasRequestedMarketData = false;
  int m_BuildingDefId = 0;
  MarketCacheData m_MarketCacheData;
};
