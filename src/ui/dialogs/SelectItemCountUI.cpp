#include "ui/dialogs/SelectItemCountUI.h"

#include <algorithm>
#include <numeric>

#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(SelectItemCountUI, UIBasePanel, m_LBTitle, m_LBCount, m_LBBtnSelect, m_GOItem, m_GOBtnClose,
        m_CountSelectUI, m_BtnSelect, __OnBtnSelectClicked, (CloseWindow, &SelectItemCountUI::CloseWindow))

using KelEngine::UI::UIModule;

void SelectItemCountUI::Open(OpenParam param)
{
  UIModule::Instance()
      ->GetWindow(WindowName::SelectItemCountUI)
      ->Open({std::make_shared<OpenParam>(std::move(param))});
}

void SelectItemCountUI::CloseWindow()
{
  if (UIModule::Instance()->IsOpen(WindowName::SelectItemCountUI))
    UIModule::Instance()->CloseWindow(WindowName::SelectItemCountUI);
}

void SelectItemCountUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_CountSelectUI->selectCallback = {this, [this](int, int) { __RefreshCount(); }};
}

void SelectItemCountUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnSelect->object());
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  shown = param ? *param : OpenParam();
  const int owned = shown.itemInfo ? shown.itemInfo->itemCount() : 0;
  shown.maxCount = std::clamp(shown.maxCount, 0, std::max(owned, 0));
  shown.minCount = std::min(std::max(shown.minCount, 1), shown.maxCount);
  m_LBTitle->SetText(shown.title);
  m_LBTitle->object()->parent()->SetActive(!shown.title.empty());  // the sign on which it stands
  m_GOBtnClose->SetActive(shown.showBtnClose);
  if (param) m_LBBtnSelect->SetText(shown.btnTxt);
  __RefreshUI();
}

void SelectItemCountUI::__RefreshUI()
{
  if (shown.itemInfo)
    GameObjectExtends::RefreshItemIconUI(m_GOItem, shown.itemInfo->itemDefId, shown.itemInfo->itemCount(), -1,
                                         "", true);
  std::vector<int> counts(static_cast<size_t>(std::max(shown.maxCount - shown.minCount + 1, 1)));
  std::iota(counts.begin(), counts.end(), shown.minCount);
  m_CountSelectUI->Show({.items = counts,
                         .defaultValue = shown.minCount,
                         .idxStep = shown.step,
                         .quickIdxStep = shown.quickStep});
  __RefreshCount();
}

void SelectItemCountUI::__RefreshCount()
{
  const int count = m_CountSelectUI->currentSelect();
  m_LBCount->SetText(std::to_string(count));
  const int owned = shown.itemInfo ? shown.itemInfo->itemCount() : 0;
  if (shown.itemInfo)
    GameObjectExtends::SetUsable(m_BtnSelect->object(),
                                 owned >= 1 && owned >= count ? "" : "item is not enough");
}

void SelectItemCountUI::__OnBtnSelectClicked(Object*)
{
  if (!shown.itemInfo || !shown.selectCallback) return;
  const auto callback = shown.selectCallback;
  callback(shown.itemInfo->itemDefId, m_CountSelectUI->currentSelect());
}
