#pragma once

#include "items/EntityData.h"
#include "items/EntityParam.h"
#include "market/TradingSystemSelectGoodsUI.h"
#include "ui/SelectDepotItemUI.h"

// The window in which the player chooses what to put on a free shelf of his market shop.
class TradingSystemSellGoodsUI : public SelectDepotItemUI {
  REFLECTED
 public:
  struct OpenParam : SelectDepotItemUI::OpenParam {
    int slotNum = -1;
    Vec3 saleAnimStartPos = EntityAnimParam(true).animStartPos;  // by default the finger
    Delegate<void()> closeCallback;
    SelectedGoodsInfo::ConfirmAction onSaleCallback;
    Delegate<void()> refusedCallback;  // the server didn't take them; the player has them back
  };

  Ref<EventListener> m_BtnClose;
  Ref<TradingSystemSelectGoodsUI> m_SelectGoodsUI;

  static void Open(const std::shared_ptr<OpenParam>& param);
  // What tells how full a depot is; "" for one whose things aren't sold here.
  static std::string __GetDepotCapacityTxtId(int depotId);

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 protected:
  void _RefreshDepotTabs(Depots& listDepots) override;
  std::string _GetDepotTabSpriteName(const DepotInfoPtr& depot) override;
  std::string _GetDepotTabName(const DepotInfoPtr& depot) override;
  void _OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int index) override;
  void _OnShowSelectedItem(const SelectItemData& last, int index) override;

 private:
  static Items SalableItems();
  void Mark(const Ref<Object>& cell, bool isChosen);
  void OnCloseClicked(Object* button);
  void PutOnSale(int itemDefId, int itemCount, int itemPrice);
  void TellServer(const EntityData& goods, int itemPrice);

  std::shared_ptr<OpenParam> m_Param;
  int m_FirstDepot = -1;  // that has something to sell
  const std::shared_ptr<SelectedGoodsInfo> m_SelectedGoodsInfo = std::make_shared<SelectedGoodsInfo>();
};
