#pragma once

#include "items/goods/EntityData.h"
#include "items/goods/EntityParam.h"
#include "market/TradingSystemSelectGoodsUI.h"
#include "ui/dialogs/SelectDepotItemUI.h"

// The window in which the player chooses what to sell on a free shelf.
class TradingSystemSellGoodsUI : public SelectDepotItemUI {
  REFLECTED
 public:
  struct OpenParam : SelectDepotItemUI::OpenParam {
    int slotNum = -1;
    Vec3 saleAnimStartPos = EntityAnimParam(true).animStartPos;  // by default where the finger is
    Delegate<void()> closeCallback;
    SelectedGoodsInfo::ConfirmAction onSaleCallback;
    Delegate<void()> refusedCallback;  // called when the server refused; the player has the things back
  };

  Ref<EventListener> m_BtnClose;
  Ref<TradingSystemSelectGoodsUI> m_SelectGoodsUI;

  static void Open(const std::shared_ptr<OpenParam>& param);
  // The id of the text that tells how full a depot is; "" when its things can't be sold here.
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

  std::shared_ptr<OpenParam> param_;
  int firstDepot_ = -1;  // the first depot with something to sell; -1 for none
  const std::shared_ptr<SelectedGoodsInfo> m_SelectedGoodsInfo = std::make_shared<SelectedGoodsInfo>();
};
