/*
 * Counts down to a house's next order and sells the end of that wait for gems. OnOpen resets the
 * state of the last use, and Update then keeps time and price current and closes the window when
 * the wait is over. A tap on the button passes through OnRefresh, which wants a second one before
 * __SendRefresh asks the server and takes the gems.
 */
#include "orders/houses/ConstructionOrderRefreshUI.h"

#include <algorithm>

#include "config/ConfigManagerExt.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/town/UserDataManager.h"
#include "orders/letters/OrderRequests.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/CellUtility.h"

REFLECT(ConstructionOrderRefreshUI, UIBasePanel, m_GORoot, m_BtnClose, m_BtnRefresh, m_GOCostRefreshTipRoot,
        m_LBCountdown, m_LBCost, m_LBCostRefreshTip, OnRefresh)

void ConstructionOrderRefreshUI::InitPanel()
{
  UIBasePanel::InitPanel();
  home_ = m_GORoot->localPosition;
}

void ConstructionOrderRefreshUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnRefresh);
  m_HasClickButtonCost = false;
  // Time left is clamped to 0 or more, so -1 differs from it and makes the first Update write the
  // labels.
  shownSeconds_ = -1;
  ShowTip(false);
  m_Info = Arg<FunctionalBuildingInfoPtr>(args, 0);
  m_SpeedupRefreshCallback = Arg<Delegate<void()>>(args, 1);
  // Place moves the root, so an opening without a place must start from the layout's position
  // again.
  m_GORoot->localPosition = home_;
  if (args.size() > 2 && args[2].Is<Vec3>()) Place(Arg<Vec3>(args, 2));
  const Delegate<void(Object*)> leaves(this, [this](Object*) { Close(); });
  EventListener::Get(*m_BtnClose)->onDragStart = leaves;
  Update();
  // The tap made elsewhere counts as the first one: the tip appears, and the next tap here pays.
  if (Arg<bool>(args, 3)) OnRefresh(nullptr);
}

// To the left of the point and above it.
void ConstructionOrderRefreshUI::Place(Vec3 at)
{
  constexpr float toTheRight = 140;
  const Bounds box = Ui::WidgetBounds(*m_GORoot, *m_GORoot);
  // With a pixel size of 1, a box 400 wide and a min.y of -100, the point moves 260 to the left
  // and 100 up.
  at.x -= (box.size().x - toTheRight) / Ui::pixelSize();
  at.y -= box.min.y / Ui::pixelSize();
  CellUtility::FitOnScreenEx(Ui::camera(), *m_GORoot, at);
}

void ConstructionOrderRefreshUI::ShowTip(bool isShown)
{
  constexpr float seconds = 3;
  // The time at which the tip vanishes; -1 means that none is shown.
  m_CostTipHideTime = isShown ? Clock::realTime + seconds : -1;
  m_GOCostRefreshTipRoot->SetActive(isShown);
}

void ConstructionOrderRefreshUI::Update()
{
  const int left = static_cast<int>(std::max<std::int64_t>(__LeftRefreshTime(), 0));
  // The labels are rewritten just when the whole second changes, not each frame.
  if (std::exchange(shownSeconds_, left) != left) {
    m_LBCountdown->SetText(TimeStringFormat::FormatCDTime(left));
    m_LBCost->SetText(std::to_string(std::max(Price(), 0)));
  }
  if (m_CostTipHideTime != -1 && Clock::realTime > m_CostTipHideTime) ShowTip(false);
  if (left <= 0) Close();
}

std::int64_t ConstructionOrderRefreshUI::__LeftRefreshTime() const
{
  const auto order = m_Info ? m_Info->orderInfo() : nullptr;
  // No house or no order counts as no time left, which makes Update close the window.
  return order ? order->refreshTime() - ServerTime::Now() : 0;
}

// -1 when the wait of this house can't be ended for gems.
int ConstructionOrderRefreshUI::Price() const
{
  return m_Info ? m_Info->GetGemSpeedUpCost(static_cast<int>(__LeftRefreshTime())) : -1;
}

bool ConstructionOrderRefreshUI::__CanRefresh() const
{
  // The first test matters: any stock of gems would be enough for a price of -1.
  return Price() >= 0 && UserDataManager::Instance()->GetCurrency(static_cast<int>(ItemType::Gem)) >= Price();
}

void ConstructionOrderRefreshUI::OnRefresh(Object*)
{
  // The flag is cleared in OnOpen, not when the tip vanishes, so a later tap still counts as the
  // second.
  if (!std::exchange(m_HasClickButtonCost, true)) return ShowTip(true);
  if (!__CanRefresh()) return Tell::Message("Cannot refresh");
  __SendRefresh();
}

void ConstructionOrderRefreshUI::__SendRefresh()
{
  const auto order = m_Info->orderInfo();
  const int position = m_Info->GetOrderType();
  if (!order || !order->orderConfig() || position == -1) return;
  // Read once, so that the server is told the same price that is taken from the gems below, even
  // if the second changes in between.
  const int price = Price();
  std::make_shared<OrderSkipCooldownRequest>(position, order->orderConfig()->orderId, price)->Do();
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  UserDataManager::Instance()->AddCurrency(static_cast<int>(ItemType::Gem), -price, false);
  // A copy is taken before Close, and called after it.
  const auto hurried = m_SpeedupRefreshCallback;
  Close();
  hurried();
}
