#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "config/data/items.h"
#include "engine/windows/WindowName.h"
#include "platform/widgets/ButtonColor.h"
#include "platform/widgets/Sprite.h"
#include "ui/dialogs/SelectDepotItemUI.h"
#include "ui/dialogs/UISelectWithArrowInt.h"

// Puts goods on an empty flower stand: wrapped flowers or other products. The player chooses what and how
// many, and sees the price and the time of the sale.
class FlowerStandSellUI : public SelectDepotItemUI {
  REFLECTED
 public:
  // Called with the goods that were put on the stand. `isSell` starts the sale at once. A wrapping of -1
  // means none.
  using OnShelfDelegate = Delegate<void(bool isSell, int itemDefId, int count, int packageDefId,
                                        const std::vector<int>& giftDefId)>;
  struct OpenParam : SelectDepotItemUI::OpenParam {
    std::string gridId;  // first cell of the stand, in the server's form
    int flowerStandDefId = -1;
    OnShelfDelegate onShelfCallback;
    int lastItemDefId = -1, lastPackageDefId = -1;  // what the stand sold last, and its wrapping
  };
  static constexpr int m_DefaultPackageDefId = -10000000;  // plain paper, which never runs out
  static constexpr const char* DefaultPackageResName = "default_wrapping";

  // The wrapping, around the picture of the goods.
  struct SelectPackageInfo {
    REFLECTED_RECORD
    Ref<Sprite> texFront, texBack;
    SelectItemData selItem;

    void Init();
    void SelectDefault();
    void Show(const std::string& resource);
  };
  struct SelectGiftInfo {
    REFLECTED_RECORD
    Ref<Sprite> tex;
    Ref<EventListener> btn;
    SelectItemData selItem;

    void Init();
  };

  // The choice
  Ref<Object> m_GOSelItemRoot;
  Vec2 m_SelFlowerPos, m_SelGoodsPos;
  float m_SelFlowerScale = 1, m_SelGoodsScale = 0.85f;
  Ref<Sprite> m_TexSelectedItem;
  std::vector<Ref<Sprite>> m_MoreFlowers;  // more flowers in the same wrapping
  SelectPackageInfo m_SelectedPackage;
  std::vector<SelectGiftInfo> m_ListSelectedGift;  // not used in this window
  // Lists of goods, flowers and wrappings
  Ref<Object> m_GOItemsRoot, m_GOSubTabsRoot, m_GOSubItemsRoot, m_GOSubDecroItemsRoot;
  Ref<Label> m_LBItemsTitle, m_LBSubItemsTitle, m_LBSubDecroItemsTitle, m_LBSubStorageEmpty;
  Ref<GridLayout> m_SubGridTabs, m_SubGridItems, m_SubGridDecroItems;
  Ref<Object> m_SubGridTabsTemplate, m_SubGridItemsTemplate, m_SubGridDecroItemsTemplate;
  Ref<ScrollView> m_SubSVItems, m_SubSVDecroItems;
  // The number, the price and the button
  Ref<UISelectWithArrowInt> m_SelectCountUI;
  Ref<Sprite> m_SpriteSelectForCount;
  Ref<Label> m_LBSelectCount, m_LBSaleTip, m_LBMoney, m_LBSaleTime;
  Ref<Object> m_GOToggleSale, m_GOMoneyRoot, m_GOSaleTimeRoot;
  Ref<Toggle> m_ToggleSale;  // when it is off, the sale starts at once
  Ref<EventListener> m_BtnOnShelf;
  Ref<ButtonColor> m_BtnColorOnShelf;

  static void Open(const std::shared_ptr<OpenParam>& param);
  static void Close() { CloseIfOpen(WindowName::FlowerStandSellUI); }

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void Locating(int itemID) override;

 protected:
  void OnDisable() override { m_HasShowPackageSubView = false; }
  DepotInfoPtr _GetDepotInfo(int itemDefId) override;
  void _RefreshDepotTabs(Depots& listDepots) override;
  std::string _GetDepotTabSpriteName(const DepotInfoPtr& depot) override;
  std::string _GetDepotTabName(const DepotInfoPtr& depot) override;
  void _OnDepotTabClicked(const DepotInfoPtr& depot) override;
  std::pair<Ref<GridLayout>, Ref<ScrollView>> _GetItemsGridAndSV(int itemDefId) override;
  void _OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int index) override;
  void _OnShowSelectedItem(const SelectItemData& last, int index) override;

 private:
  // A group of the lists that belongs to no depot building.
  struct Group {
    DepotInfo::Level row;
    Module_item_defConfig definition;
    DepotInfoPtr depot;
  };
  Group& GroupOf(int warehouseId);
  int WarehouseOf(int itemDefId);
  static bool IsWrapping(int itemDefId);
  Items DefaultList();
  void Choose(int last, int wrapping);
  void ShowAreas(bool goods, bool subTabs, bool flowers, bool wrappings);
  void ShowFlowerSide(int warehouseId, bool hidesOther);
  void ShowWrappings();
  void ShowWrapping(const Ref<Object>& cell, const ItemInfoPtr& item, int itemDefId, int index);
  void Mark(const Ref<Object>& cell, int itemDefId);

  // The choice
  void __OnGoodsItemClicked();
  void __OnPackageItemClicked(const Ref<Object>& cell, int itemDefId, int index);
  void __ShowBuyUI(int itemDefId, int index, const Delegate<void(bool)>& callback);
  void __UpdateSelectCountUI();
  int __MaxSelectedCount() const;
  std::string WhyNoMore() const;  // what limits that number
  void __OnSelectCount(int index, int count);
  void ShowFlowers(int count);
  void __EnableSellFlowerMoney(bool active, bool value);
  void __OnToggleSaleClicked();
  bool __IsOnSale() const { return m_ToggleSale && !m_ToggleSale->value(); }
  void __OnBtnOnShelfClicked(Object* go);
  void OnPaid(int count, Vec3 from);
  Vec3 StandOnScreen() const;

  std::map<int, Group> m_DicExDepot;                        // by warehouse id
  std::map<const Object*, std::pair<int, int>> cellOrder_;  // minus the price, and the id
  SelectItemData m_SelectedGoods;
  int wantedCount_ = 1;  // how many of them the player wants to sell, also if the wrapping isn't enough
  std::string m_GridId;
  int m_FlowerStandDefId = -1, m_GridLayer = 3;
  OnShelfDelegate m_OnShelfCallback;
  const Vd_item_flowersellConfig* m_SelFlowerSellConfig = nullptr;
  bool m_HasShowPackageSubView = false;
};
