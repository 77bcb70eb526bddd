#include "ui/dialogs/BuyMaterialPanel.h"

#include "core/time/Defer.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(BuyMaterialPanel, UIBasePanel, m_GridItems, m_GridItemsTemplate, m_BtnBuy, OnBought)

void BuyMaterialPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnBuy->beforePaying = {this, &BuyMaterialPanel::AskFirst};
}

void BuyMaterialPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnBuy->object());
  Answer(false);  // an earlier purchase in this window ends without success
  purchase = Arg<std::shared_ptr<BuyMaterial>>(args, 0);
  if (!purchase) return;
  const auto cells =
      Utility::ResizeByTemplate(m_GridItems, m_GridItemsTemplate, static_cast<int>(purchase->itemIds.size()));
  for (size_t i = 0; i < cells.size() && i < purchase->itemIds.size(); i++) {
    GameObjectExtends::RefreshItemIconUI(cells[i], purchase->itemIds[i], purchase->counts[i]);
    GameObjectExtends::RefreshItemName(cells[i], ID::ItemName(purchase->itemIds[i]));
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, cells[i], purchase->itemIds[i]);
  }
  MaterialRows::SetPrice(m_BtnBuy, purchase->itemIds, purchase->counts);
  m_BtnBuy->exId = purchase->exId;
}

// The window may close while the question is open.
void BuyMaterialPanel::AskFirst(const Delegate<void()>& pay)
{
  if (!purchase) return;
  const auto payIfOpen = [this, pay, asked = purchase] {
    if (purchase == asked) pay();
  };
  EntityBehaviourUtil::AskBeforeBuying(purchase->costs, {this, payIfOpen});
}

void BuyMaterialPanel::OnBought(Object*)
{
  const auto bought = std::exchange(purchase, nullptr);
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::BuyMaterialPanel);
  if (bought) bought->Answer(true);
}

void BuyMaterialPanel::onClose()
{
  UIBasePanel::onClose();
  Answer(false);
}

// Wait until the window has closed, as the callback may open the next one.
void BuyMaterialPanel::Answer(bool isBought)
{
  const auto asked = std::exchange(purchase, nullptr);
  if (asked) Defer::Frames(1, [asked, isBought] { asked->Answer(isBought); });
}
