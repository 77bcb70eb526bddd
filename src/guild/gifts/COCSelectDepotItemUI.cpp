/*
 * Lets the player pick one item in a depot window that the base class runs. This code adds a frame
 * around the chosen cell and a button that depends on the choice, and hands the item's id to the
 * caller's callback.
 */
#include "guild/gifts/COCSelectDepotItemUI.h"

#include "config/TextOf.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/gifts/COCGiftInfo.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(COCSelectDepotItemUI, SelectDepotItemUI, m_SpriteItemBounds, m_LBSelItemsTip, m_BtnClaim)

using KelEngine::UI::UIModule;

void COCSelectDepotItemUI::Open(const OpenParam& param)
{
  UIModule::Instance()
      ->GetWindow(WindowName::COCSelectDepotItemUI)
      ->Open({std::make_shared<OpenParam>(param)});
}

void COCSelectDepotItemUI::InitPanel()
{
  SelectDepotItemUI::InitPanel();
  m_BtnClaim->onClick.AddOnce({this, &COCSelectDepotItemUI::OnBtnClaimClicked});
}

void COCSelectDepotItemUI::OnOpen(const Args& args)
{
  SelectDepotItemUI::OnOpen(args);
  m_LBSelItemsTip->SetText(TextOf("coc_txt_mostClaim", {COCGiftInfo::maxClaimItemsCount()}));
}

// If the chosen thing belongs to another depot, its cell shows something else now. So nothing is chosen any
// more.
void COCSelectDepotItemUI::_OnDepotTabClicked(const DepotInfoPtr& depot)
{
  SelectDepotItemUI::_OnDepotTabClicked(depot);
  if (m_SelectedItem.goItem && _GetDepotInfo(m_SelectedItem.itemDefId) != depot)
    _OnItemSelected({}, nullptr, -1);
}

void COCSelectDepotItemUI::_OnShowSelectedItem(const SelectItemData&, int)
{
  const Ref<Object>& cell = m_SelectedItem.goItem;
  // The frame becomes a child of the chosen cell, so it moves along with it. Without a cell it
  // returns to the window and is hidden.
  m_SpriteItemBounds->SetParent(cell ? cell : object());
  m_SpriteItemBounds->localPosition = {};
  m_SpriteItemBounds->SetActive(cell != nullptr);
  GameObjectExtends::SetUsable(m_BtnClaim->object(), cell ? "" : "common_hint_choose");
}

void COCSelectDepotItemUI::OnBtnClaimClicked(Object*)
{
  // The count is the same maximum that the label shows; the player picks only the item. Without a
  // chosen cell the tap does nothing.
  if (m_SelectedItem.goItem) m_SelectCallback(m_SelectedItem.itemDefId, COCGiftInfo::maxClaimItemsCount());
}
