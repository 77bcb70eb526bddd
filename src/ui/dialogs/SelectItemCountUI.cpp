/*
 * Lets the player pick a count within limits and passes it to a callback. Open wraps the
 * parameters in a shared pointer, OnOpen limits them by what the player has, and __RefreshUI gives
 * the selector a list of the allowed counts. A change in the selector comes back through the
 * callback set in InitPanel and updates the number and the button.
 */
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
  const auto given = Arg<std::shared_ptr<OpenParam>>(args, 0);
  const OpenParam param = given ? *given : OpenParam();
  m_ItemInfo = param.itemInfo;
  const int owned = m_ItemInfo ? m_ItemInfo->itemCount() : 0;
  // The maximum must be settled first, as it limits the minimum. With 3 owned, a minCount of 0 and
  // a maxCount of 5, the range is 1 to 3. With none owned it is 0 to 0.
  m_MaxCount = std::clamp(param.maxCount, 0, std::max(owned, 0));
  m_MinCount = std::min(std::max(param.minCount, 1), m_MaxCount);
  m_Step = param.step;
  m_QuickStep = param.quickStep;
  m_SelectCallback = param.selectCallback;
  m_LBTitle->SetText(param.title);
  m_LBTitle->object()->parent()->SetActive(!param.title.empty());  // the sign on which it stands
  m_GOBtnClose->SetActive(param.showBtnClose);
  if (given) m_LBBtnSelect->SetText(param.btnTxt);
  __RefreshUI();
}

void SelectItemCountUI::__RefreshUI()
{
  if (m_ItemInfo)
    GameObjectExtends::RefreshItemIconUI(m_GOItem, m_ItemInfo->itemDefId, m_ItemInfo->itemCount(), -1, "",
                                         true);
  // Both ends belong to the range: 2 to 5 gives the four entries 2, 3, 4 and 5. As they are
  // consecutive, one place in the list is one item.
  std::vector<int> counts(static_cast<size_t>(std::max(m_MaxCount - m_MinCount + 1, 1)));
  std::iota(counts.begin(), counts.end(), m_MinCount);
  m_CountSelectUI->Show(
      {.items = counts, .defaultValue = m_MinCount, .idxStep = m_Step, .quickIdxStep = m_QuickStep});
  __RefreshCount();
}

void SelectItemCountUI::__RefreshCount()
{
  const int count = m_CountSelectUI->currentSelect();
  m_LBCount->SetText(std::to_string(count));
  // The stock is read again, as it may change while the window is open. When nothing is owned the
  // count is 0 too, so only the test for at least 1 keeps the button from being usable.
  const int owned = m_ItemInfo ? m_ItemInfo->itemCount() : 0;
  if (m_ItemInfo)
    GameObjectExtends::SetUsable(m_BtnSelect->object(),
                                 owned >= 1 && owned >= count ? "" : "item is not enough");
}

void SelectItemCountUI::__OnBtnSelectClicked(Object*)
{
  if (!m_ItemInfo || !m_SelectCallback) return;
  // A copy is called, because the callback may open this window again and so replace the member
  // while it runs.
  const auto callback = m_SelectCallback;
  callback(m_ItemInfo->itemDefId, m_CountSelectUI->currentSelect());
}
