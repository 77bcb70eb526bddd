#pragma once

#include "catalogue/VerticalToggle.h"
#include "config/data/items.h"
#include "core/grid/Grid.h"
#include "engine/windows/UIBasePanel.h"
#include "items/town/StoredBuildings.h"

class FactoryThingItem;
class GameDragDropItem;
class GridLayout;
class ManipulateUI;
class PutItem;
struct UserCurrencyChangedData;

// The build shop: tabs with all things that the player may put on the map. A thing that is dragged out is
// shown over the town. When it is released, it is bought, unless one is in stock, and placed there.
class ThingFactoryUI : public UIBasePanel {
  REFLECTED
 public:
  static constexpr int NormalFiledDefID = 21010001;

  // How many buildings that can be taken back are in stock, by item. Empty before the first count.
  static inline auto& Recyclables = StoredBuildings::counts;
  static void InitRecyclables();
  static int InStock(int defId);
  static Ref<ManipulateUI>& manipulateUI;  // the bar that asks whether to buy

  std::vector<Ref<VerticalToggle>> xxVTS;  // all tabs of the layout
  Ref<Object> tab, tabSec, item;           // templates for a list, a list with small tabs, and a thing
  Ref<Label> m_LBCOCCoin, m_LBCollectionCoin;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void Locating(int itemID) override;
  Ref<Object> TabTo(int itemID) const;  // the tab to tap for this thing; none if its list is shown

  static void Reopen();
  static void ShowTownBeside(const Bounds& area);  // moves the town until the window doesn't cover this area

  static std::string GetWithoutNumber(const std::string& key);  // the part after the first "_"

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  using Rows = std::vector<const Module_item_storeConfig*>;
  using PutItemPtr = std::shared_ptr<PutItem>;

  void generateList();
  void AddTab(const std::string& key, Rows rows);
  void tabOneToggle(const Rows& rows, const Ref<Object>& grid);
  int SortList(Object* a, Object* b) const;
  void SortLists();
  void selectToggle(int index);
  void onToggleChanged();
  void ScrollTo(const Ref<Object>& list, int itemDefId);
  void RefreshAllToggles();
  void RefreshCurrentToggle();
  void __OnCurrencyChanged(const UserCurrencyChangedData& change);

  // Dragging a thing out of the shop
  void Wire(const Ref<GameDragDropItem>& icon);
  bool MayDrag(const PutItemPtr& put) const;
  void ShowCollection(const PutItemPtr& put) const;
  void onDragOut(GameDragDropItem* icon, const PutItemPtr& put);
  void onDecorateStart(GameDragDropItem* icon, const PutItemPtr& piece);
  void OnDrop(GameDragDropItem* icon, Object* surface, const PutItemPtr& put);
  void OnTap(Object* icon);
  static bool Drop(const PutItemPtr& put, const Grid& cell);

  std::vector<Ref<Object>> tabContents;
  std::vector<Ref<VerticalToggle>> vToggles;
  std::vector<Ref<GridLayout>> grids_;
  int selectToggleIndex = -1;
};
