/*
 * Opens and closes the two windows of the stall and holds the trading steps that its pages share.
 * The static Open picks the window and passes the page type on as an argument; OnOpen reads it
 * back and __OpenSubUI shows the matching page. Each layout may lack a page, so the page pointers
 * are tested before use.
 */
#include "stall/FlowerLittleShopUI.h"

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"

REFLECT(FlowerLittleShopUI, UIBasePanel, m_BtnClose, m_BtnHelpTip, OPTIONAL(m_SubBuyUI, m_SubPartnerUI))

using KelEngine::UI::UIModule;

void FlowerLittleShopUI::Open(SubUIType subUIType)
{
  const bool isShop = subUIType == SubUIType::Shop;
  UIModule::Instance()
      ->GetWindow(isShop ? WindowName::FlowerLittleShopUI : WindowName::FlowerLittleShopHireUI)
      ->Open({subUIType});
}

void FlowerLittleShopUI::Close()
{
  // The caller needn't know which page is showing, so both windows are tried.
  CloseIfOpen(WindowName::FlowerLittleShopUI);
  CloseIfOpen(WindowName::FlowerLittleShopHireUI);
}

bool FlowerLittleShopUI::HasRoom(const EntityData& cost, const EntityData& item)
{
  // For gems the item isn't checked at all, which is why Trade has to add it with AddAnyWay.
  return cost.itemDefId == CommonItemID::Gem || EntityManager::Instance()->Check(item);
}

void FlowerLittleShopUI::Trade(const EntityData& cost, const EntityData& item,
                               const Delegate<void()>& tellServer)
{
  EntityManager* const books = EntityManager::Instance();
  // Called right here and not stored, so callers may capture their locals by reference. Trade
  // checks nothing itself: cost and room must have been tested before.
  tellServer();
  books->Do(cost);
  books->Do(item, EntityParam().AddAnyWay());
}

std::string FlowerLittleShopUI::SaleOff(double discount)
{
  return TextOf("flowerShop_txt_saleOff", {FormatNumber(discount * 100, "0") + "%"});
}

void FlowerLittleShopUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnClose->onClick.AddOnce({this, &FlowerLittleShopUI::OnCloseClicked});
  m_BtnHelpTip->onClick.AddOnce({this, &FlowerLittleShopUI::OnHelpClicked});
}

void FlowerLittleShopUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Opened without an argument, the window shows the goods.
  __OpenSubUI(Arg<SubUIType>(args, 0, SubUIType::Shop));
}

void FlowerLittleShopUI::__OpenSubUI(SubUIType subUIType)
{
  const bool isShop = subUIType == SubUIType::Shop;
  // The page that isn't wanted is closed first, so the two are never left open together.
  if (m_SubBuyUI && !isShop) m_SubBuyUI->Close();
  if (m_SubPartnerUI && isShop) m_SubPartnerUI->Close();
  if (m_SubBuyUI && isShop) {
    m_SubBuyUI->Open();
    Ui::ShowsNew(*m_SubBuyUI->object());
  }
  if (m_SubPartnerUI && !isShop) {
    m_SubPartnerUI->Open();
    Ui::ShowsNew(*m_SubPartnerUI->object());
  }
}

void FlowerLittleShopUI::OnHelpClicked(Object* button)
{
  // Stays empty if neither page is open.
  const char* text = "";
  if (m_SubBuyUI && m_SubBuyUI->isOpen()) {
    text = "lshop_des";
  } else if (m_SubPartnerUI && m_SubPartnerUI->isOpen()) {
    text = "hire_txt_help";
  }
  Tell::Help(button, text);
}
