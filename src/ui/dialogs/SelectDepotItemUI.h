#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/windows/UIBasePanel.h"
#include "items/goods/DepotInfo.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Toggle.h"

// Base of the windows in which the player chooses an item. There is a tab for each depot. Subclasses override
// the steps that are different, and handle the choice in `_OnShowSelectedItem`:
//   panel->Open({std::shared_ptr<SelectDepotItemUI::OpenParam>(param)});
class SelectDepotItemUI : public UIBasePanel {
  REFLECTED
 public:
  using SelectDelegate = Delegate<void(int itemDefId, int count)>;

  struct OpenParam {
    virtual ~OpenParam() = default;

    std::string title;
    std::vector<ItemInfoPtr> listItems;  // if empty, all items that the player has
    bool onlySpecifyItemList = false;    // otherwise a tab shows everything in its depot
    SelectDelegate selectCallback;
  };
  struct SelectItemData {
    Ref<Object> goItem;
    int itemDefId = -1;

    void Init() { *this = {}; }
  };

  Ref<Label> m_LBTitle, m_LBStorageEmpty;
  Ref<GridLayout> m_GridTabs, m_GridItems;
  Ref<Object> m_GridTabsTemplate, m_GridItemsTemplate;
  Ref<ScrollView> m_SVItems;

  void OnOpen(const Args& args) override;

 protected:
  using Items = std::vector<ItemInfoPtr>;
  using Depots = std::vector<DepotInfoPtr>;

  virtual DepotInfoPtr _GetDepotInfo(int itemDefId);
  virtual void _RefreshDepotTabs(Depots& listDepots);  // may change the list
  virtual std::string _GetDepotTabSpriteName(const DepotInfoPtr& depot);
  virtual std::string _GetDepotTabName(const DepotInfoPtr& depot);
  virtual void _OnDepotTabClicked(const DepotInfoPtr& depot);
  virtual std::pair<Ref<GridLayout>, Ref<ScrollView>> _GetItemsGridAndSV(int itemDefId);
  virtual void _OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int index);
  virtual void _OnShowSelectedItem(const SelectItemData& last, int index) {}

  void _RefreshGridTabs(const Depots& depots, const Ref<GridLayout>& grid, const Ref<Object>& pattern);
  void _RefreshItems(const Items& items, const Ref<ScrollView>& view, const Ref<GridLayout>& grid,
                     const Ref<Object>& pattern, const Ref<Label>& emptyLabel, bool resetPosition);
  Items _GetDepotItems(const DepotInfoPtr& depot,
                       const std::function<bool(const ItemInfoPtr& item)>& filter = {}) const;
  void _OnItemSelected(const Ref<Object>& cell, const ItemInfoPtr& item, int index);
  void _ActiveDepotTab(int warehouseId, bool triggerClick);
  DepotInfoPtr _GetDepotByWarehouseId(int warehouseId) const;
  void _LocatTo(int itemDefId, bool autoSelect);
  int _GetDefaultCount(int itemDefId, int max) const;

  Items m_ListItems;
  bool m_OnlySpecifyItemList = false;
  SelectDelegate m_SelectCallback;
  SelectItemData m_SelectedItem, m_LastSelectedItem;
  int clickedWarehouseId_ = -1;

 private:
  struct Tab {
    DepotInfoPtr depot;
    Ref<EventListener> button;
    Ref<Toggle> toggle;
  };
  void OnTabClicked(const DepotInfoPtr& depot);

  std::map<int, Tab> tabs_;  // by the id of the depot
};
