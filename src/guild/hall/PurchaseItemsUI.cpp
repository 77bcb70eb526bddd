/*
 * Asks the player to confirm a purchase and reports the answer to the caller, but books nothing
 * itself. OnOpen copies the parameters into members and adds up the costs, and __Refresh draws
 * from these members. Whether the player can pay is checked when drawing, and whether the goods
 * fit is checked at the tap.
 */
#include "guild/hall/PurchaseItemsUI.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/EntityManager.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(PurchaseItemsUI, UIBasePanel, m_GridItems, m_GridItemsTemplate, m_SVGridItems, m_GOCost,
        m_BtnPurchase, m_GOBtnClose, __OnBtnPurchaseClicked)

using KelEngine::UI::UIModule;

void PurchaseItemsUI::Open(const OpenParam& param)
{
  // The window gets its own copy, so the caller's `param` may be a local variable.
  UIModule::Instance()->GetWindow(WindowName::PurchaseItemsUI)->Open({std::make_shared<OpenParam>(param)});
}

void PurchaseItemsUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnPurchase->object());
  const auto given = Arg<std::shared_ptr<OpenParam>>(args, 0);
  const OpenParam param = given ? *given : OpenParam();
  m_ListItems = param.listItems;
  m_ListCost = param.listCost;
  m_PurchaseCallback = param.purchaseCallback;
  m_CostItemScale = param.costItemScale;
  // The window can be opened again, and without this the new costs would be added to the old sum.
  m_CostEntityData.reset();
  for (const EntityData& cost : m_ListCost) {
    if (m_CostEntityData) {
      // Costs of 30 and 20 become 50. The currency is that of the first entry, which is why all
      // must share one.
      m_CostEntityData->count += cost.count;
    } else {
      m_CostEntityData = cost;
    }
  }
  m_GOBtnClose->SetActive(param.showBtnClose);
  __Refresh();
}

void PurchaseItemsUI::__Refresh()
{
  const auto cells =
      Utility::ResizeByTemplate(m_GridItems, m_GridItemsTemplate, static_cast<int>(m_ListItems.size()));
  for (size_t i = 0; i < cells.size(); i++) {
    const EntityData& item = m_ListItems[i];
    GameObjectExtends::RefreshItemIconUI(cells[i], item.itemDefId, item.count, -1, "", true, true);
    const int owned = item.currCount();
    // With nothing owned the text is emptied, which also clears what the cell showed before.
    Utility::SetText(cells[i], "owned", owned > 0 ? TextOf("coc_shop_owned", {owned}) : "");
  }
  m_SVGridItems->ResetPosition();
  if (!m_CostEntityData) return;
  const EntityData& cost = *m_CostEntityData;
  const bool canPay = EntityManager::Instance()->Check(cost);
  // An empty reason leaves the button usable; otherwise the text says what is lacking.
  GameObjectExtends::SetUsable(m_BtnPurchase->object(),
                               canPay ? "" : Utility::GetCurrentNotEnoughText(cost.itemDefId));
  if (const auto icon = Utility::FindGameObject(m_GOCost, "item_icon_wrapper"))
    icon->localScale = m_CostItemScale;
  GameObjectExtends::RefreshItemIconUI(m_GOCost, cost.itemDefId, cost.count, -1,
                                       canPay ? "" : "[FF0000]{0}[-]");
}

void PurchaseItemsUI::__OnBtnPurchaseClicked()
{
  DepotProxy* const depots = DepotProxy::Instance();
  // The whole list has to fit, or the callback isn't called. The tip is then about the depot of
  // the first item, or about none if the list is empty.
  if (depots->CanDoEntityBehaviour(m_ListItems, true) != DepotEntityBehaviourType::Success) {
    const auto depot = m_ListItems.empty()
                           ? nullptr
                           : DepotProxy::Automatic()->GetDepotByContainingItemDefId(m_ListItems[0].itemDefId);
    return Messenger::Broadcast(DepotEvent::ShowDepotFullTip, {depot});
  }
  // Without any cost the callback receives an empty EntityData. The window stays open until the
  // caller closes it.
  m_PurchaseCallback(m_ListItems, m_CostEntityData.value_or(EntityData()));
}
