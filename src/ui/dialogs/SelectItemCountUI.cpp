#include "ui/dialogs/SelectItemCountUI.h"

#include <algorithm>
#include <numeric>

#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(SelectItemCountUI, UIBasePanel, m_LBTitle, m_LBCount, m_LBBtnSelect, m_GOItem, m_GOBtnClose,
        m_CountSelectUI, m_BtnSelect, __OnBtnSelectClicked)

using KelEngine::UI::UIModule;

void SelectItemCountUI::Open(OpenParam param)
{
  UIModule::Instance()
      ->GetWindow(WindowName::SelectItemCountUI)
      ->Open({std::make_shared<OpenParam>(std::move(param))});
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
  shown_ = param ? *param : OpenParam();
  const int owned = shown_.itemInfo ? shown_.itemInfo->itemCount() : 0;
  shown_.maxCount = std::clamp(shown_.maxCount, 0, std::max(owned, 0));
  shown_.minCount = std::min(std::max(shown_.minCount, 1), shown_.maxCount);
  m_LBTitle->SetText(shown_.title);
  m_LBTitle->object()->parent()->SetActive(!shown_.title.empty());  // the sign on which it stands
  m_GOBtnClose->SetActive(shown_.showBtnClose);
  if (param) m_LBBtnSelect->SetText(shown_.btnTxt);
  __RefreshUI();
}

void SelectItemCountUI::__RefreshUI()
{
  if (shown_.itemInfo)
    GameObjectExtends::RefreshItemIconUI(m_GOItem, shown_.itemInfo->itemDefId, shown_.itemInfo->itemCount(),
                                         -1, "", true);
  std::vector<int> counts(static_cast<size_t>(std::max(shown_.maxCount - shown_.minCount + 1, 1)));
  std::iota(counts.begin(), counts.end(), shown_.minCount);
  m_CountSelectUI->Show({.items = counts,
                         .defaultValue = shown_.minCount,
                         .idxStep = shown_.step,
                         .quickIdxStep = shown_.quickStep});
  __RefreshCount();
}

void SelectItemCountUI::__RefreshCount()
{
  const int count = m_CountSelectUI->currentSelect();
  m_LBCount->SetText(std::to_string(count));
  const int owned = shown_.itemInfo ? shown_.itemInfo->itemCount() : 0;
  if (shown_.itemInfo)
    GameObjectExtends::SetUsable(m_BtnSelect->object(),
                                 owned >= 1 && owned >= count ? "" : "item is not enough");
}

void SelectItemCountUI::__OnBtnSelectClicked(Object*)
{
  if (!shown_.itemInfo || !shown_.selectCallback) return;
  const auto callback = shown_.selectCallback;
  callback(shown_.itemInfo->itemDefId, m_CountSelectUI->currentSelect());
}
