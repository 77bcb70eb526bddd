#pragma once

#include <memory>
#include <optional>

#include "engine/windows/UIBasePanel.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityData.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

// Shows things and their price, and asks whether to buy them. The caller closes the window after the
// purchase.
class PurchaseItemsUI : public UIBasePanel {
  REFLECTED
 public:
  using PurchaseCallback = Delegate<void(const EntityList& items, const EntityData& cost)>;
  struct OpenParam {
    EntityList listItems;
    EntityList listCost;  // all in the same currency
    PurchaseCallback purchaseCallback;
    Vec3 costItemScale{0.4f, 0.4f, 0.4f};
    bool showBtnClose = false;
  };

  Ref<GridLayout> m_GridItems;
  Ref<Object> m_GridItemsTemplate;
  Ref<ScrollView> m_SVGridItems;
  Ref<Object> m_GOCost;
  Ref<EventListener> m_BtnPurchase;
  Ref<Object> m_GOBtnClose;

  static void Open(const OpenParam& param);
  static void Close() { CloseIfOpen(WindowName::PurchaseItemsUI); }

  void OnOpen(const Args& args) override;

 private:
  void __Refresh();
  void __OnBtnPurchaseClicked();

  EntityList m_ListItems, m_ListCost;
  std::optional<EntityData> m_CostEntityData;  // the sum of `m_ListCost`
  PurchaseCallback m_PurchaseCallback;
  Vec3 m_CostItemScale;
};
