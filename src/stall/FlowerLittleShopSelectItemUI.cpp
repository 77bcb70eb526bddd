/*
 * Extends the depot's single selection to a list of several chosen things. Open passes its
 * parameter through the window's arguments, and OnOpen takes the count and callback from it. The
 * base class stores the tapped thing in m_SelectedItem, and _OnShowSelectedItem then adds it to
 * chosen_ or removes it. The start button hands the ids in chosen_ to the callback. The toggles
 * only mirror chosen_, so both have to change together, as Leave does.
 */
#include "stall/FlowerLittleShopSelectItemUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/parts/Utility.h"

REFLECT(FlowerLittleShopSelectItemUI, SelectDepotItemUI, m_LBTip, m_LBStart, m_BtnStart)

using KelEngine::UI::UIModule;

void FlowerLittleShopSelectItemUI::Open(const OpenParam& param)
{
  // Stored as a pointer to the base parameter, because OnOpen asks for that type and casts it back
  // to reach the two extra fields.
  const std::shared_ptr<SelectDepotItemUI::OpenParam> own = std::make_shared<OpenParam>(param);
  UIModule::Instance()->GetWindow(WindowName::FlowerLittleShopSelectItemUI)->Open({own});
}

void FlowerLittleShopSelectItemUI::InitPanel()
{
  SelectDepotItemUI::InitPanel();
  m_BtnStart->onClick.AddOnce({this, &FlowerLittleShopSelectItemUI::__OnBtnStartClicked});
}

void FlowerLittleShopSelectItemUI::OnOpen(const Args& args)
{
  const auto param = Arg<std::shared_ptr<SelectDepotItemUI::OpenParam>>(args, 0);
  if (const auto own = std::dynamic_pointer_cast<OpenParam>(param)) {
    m_FlowerLittleShopSelectCallback = own->flowerLittleShopSelectCallback;
    m_NeedCount = own->needCount;
  }
  SelectDepotItemUI::OnOpen(args);
  const auto tip = TextOf("flowerlittleshop_mustthreekindsgoods");
  m_LBTip->SetText(Format(tip, {m_NeedCount}));
  m_LBStart->SetText(TextOf("hire_send"));
}

void FlowerLittleShopSelectItemUI::__OnBtnStartClicked(Object*)
{
  std::vector<std::pair<int, int>> items;
  // The list is passed on even when fewer than m_NeedCount things are chosen, so the callback has
  // to check the count.
  for (const SelectItem& item : chosen_) items.emplace_back(item.itemDefId, 0);
  m_FlowerLittleShopSelectCallback(items);
}

void FlowerLittleShopSelectItemUI::_OnUpdateItem(const Ref<Object>& cell, const ItemInfoPtr& item, int index)
{
  SelectDepotItemUI::_OnUpdateItem(cell, item, index);
  // Turned on for the cells 0, 3, 6 and so on, which makes one background for every three cells.
  if (const auto ground = Utility::FindGameObject(cell, "background")) ground->SetActive(index % 3 == 0);
  const auto isThis = [&](const SelectItem& one) { return item && one.itemDefId == item->itemDefId; };
  const auto toggle = Utility::FindComponent<Toggle>(cell, "toggle");
  // Set in both directions, so that a cell doesn't keep the mark of a thing it showed before.
  if (toggle) toggle->SetValue(std::any_of(chosen_.begin(), chosen_.end(), isThis));
}

void FlowerLittleShopSelectItemUI::_OnShowSelectedItem(const SelectItemData&, int index)
{
  // No selected cell means that the selection was cleared, so the whole list goes with it.
  if (!m_SelectedItem.goItem) {
    while (!chosen_.empty()) Leave(0);
    return;
  }
  const int id = m_SelectedItem.itemDefId;
  const auto isThis = [&](const SelectItem& item) { return item.itemDefId == id; };
  const auto known = std::find_if(chosen_.begin(), chosen_.end(), isThis);
  // A second tap on a chosen thing takes it out again.
  if (known != chosen_.end()) return Leave(static_cast<size_t>(known - chosen_.begin()));
  // With m_NeedCount 3 and A, B, C chosen, a tap on D removes A and leaves B, C, D. The check for
  // an empty list matters when the count is 0, since there is nothing to remove then.
  if (static_cast<int>(chosen_.size()) >= m_NeedCount && !chosen_.empty()) Leave(0);
  const auto toggle = Utility::FindComponent<Toggle>(m_SelectedItem.goItem, "toggle");
  chosen_.push_back({toggle, id, m_SelectedItem.goItem, index});
  if (toggle) toggle->SetValue(true);
}

void FlowerLittleShopSelectItemUI::Leave(size_t place)
{
  // Copied first, because erasing the entry destroys its own reference to the toggle.
  const Ref<Toggle> toggle = chosen_[place].toggle;
  chosen_.erase(chosen_.begin() + static_cast<std::ptrdiff_t>(place));
  if (toggle) toggle->SetValue(false);
}
