/*
 * Works as a loop driven by window events. `OneKeyOpen` opens the unlock window for the first
 * block whose level is reached, the open event starts a routine, and that routine gets the missing
 * material, closes the window and calls `OneKeyOpen` again. `stay_` keeps the loop going: once no
 * block qualifies it is emptied, and windows that open later start nothing.
 */
#include "developer/TestAutoOpen.h"

#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/BlockProxy.h"
#include "map/ground/LevelUnlockUI.h"
#include "map/ground/MapCtrller.h"

using KelEngine::UI::UIController;
using KelEngine::UI::UIModule;

bool TestAutoOpen::isInit = false;
Ref<TownStay> TestAutoOpen::stay_;
Ref<UIController> TestAutoOpen::m_uiController;

void TestAutoOpen::OneKeyOpen()
{
  // Subscribes on the first call only, since the loop comes through here for each piece of land
  // and a second handler would start a second routine per window.
  if (!std::exchange(isInit, true)) UIModule::OnOpenEvent += &TestAutoOpen::onUIOpen;
  stay_ = TownStay::Now();
  if (!MapCtrller::I) return;
  for (const auto& [id, sign] : MapCtrller::I->unlockTipDic) {
    const auto block = BlockProxy::Instance()->GetBlockById(id);
    if (block && block->isReachLevel())
      return UIModule::Instance()->GetWindow(WindowName::LevelUnlock)->Open({id});
  }
  stay_ = nullptr;
}

void TestAutoOpen::onUIOpen(UIController* c)
{
  m_uiController = c;
  if (stay_ && MapCtrller::I) MapCtrller::I->StartRoutine(UIOpenEnumerator());
}

Routine TestAutoOpen::UIOpenEnumerator()
{
  constexpr float pause = 0.2f;
  co_await Seconds(pause);
  const auto panel = m_uiController ? m_uiController->object()->Get<LevelUnlockUI>() : Ref<LevelUnlockUI>();
  if (!panel) co_return;
  const auto lines = panel->trUnlockInfo->GetInChildren<LevelUnlockItem>();
  for (const auto& line : lines) {
    if (line->object()->activeSelf() && !line->isMatOk()) line->GetUnlockMaterial();
  }
  // A line that is gone or hidden no longer holds the routine up.
  for (const auto& line : lines) {
    while (line && line->object()->activeSelf() && !line->isMatOk()) co_await Frame();
  }
  co_await Seconds(pause);
  // Frames have passed since the panel was found, so the stay and the window are both checked
  // again before the window is closed.
  if (!stay_ || !panel || !panel->object()->activeInScene()) co_return;
  panel->UnlockClose();
  co_await Seconds(pause);  // the signs of the next land are loaded meanwhile
  if (stay_) OneKeyOpen();
}
