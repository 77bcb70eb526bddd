/*
 * Opens the windows named in the page's fields, then presses and taps buttons. `Open` runs over
 * several frames and waits until no window is loading before it closes, presses or taps something.
 * `Update` shows the money from the shared payment record, which `Open` replaces.
 */
#include "gallery/WindowPage.h"

#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "items/town/UserDataManager.h"
#include "net/records/profile.h"
#include "platform/base/Reflection.h"

REFLECT(WindowPage, Component, popUps, covers, queue, text, closes, dialog, presses, OPTIONAL(taps, purse))

using KelEngine::UI::UIModule;

Routine WindowPage::Open()
{
  // Wait a frame: at the start all pages are active for a moment, and then all but one are hidden.
  co_await Frame();
  auto* player = UserDataManager::Instance();
  player->userPayment = std::make_shared<Vo::ModulePayment>();
  player->userPayment->money = 10;
  auto* windows = UIModule::Instance();
  for (const auto& name : popUps) windows->GetWindow(name)->SetPanelMode(PanelMode::PopUp)->Open();
  for (const auto& name : covers) windows->GetWindow(name)->SetPanelMode(PanelMode::Cover)->Open({text});
  auto* waiting = PopupProxy::Instance();
  // The place in the queue becomes the priority: 0 for the first, 1 for the second.
  for (size_t i = 0; i < queue.size(); i++) waiting->AddPopUpPanel(queue[i], static_cast<PopupPriority>(i));
  if (!queue.empty()) waiting->StartPopUp();
  if (!dialog.empty()) Tell::Dialog(DialogParam{.msg = dialog, .hasCancelBtn = true});
  while (windows->LoadingUICount > 0) co_await Frame();
  if (!closes.empty()) windows->CloseWindow(closes);
  for (const auto& button : presses) button->Send("OnPress", true);
  while (taps && !Finger::Tap(taps->object()->path())) co_await Frame();  // a new button takes no tap at once
}

void WindowPage::Update()
{
  const auto& payment = UserDataManager::Instance()->userPayment;
  // `payment` can still be null, as `Open` waits a frame before it creates the record.
  if (purse && payment) purse->SetText(std::to_string(payment->money));
}

void WindowPage::OnDisable()
{
  // Empty the queue first, or closing a window could bring up the next one.
  PopupProxy::Instance()->NewOrClear();
  UIModule::Instance()->CloseAllWindows();
  if (GlobalBubble::I) GlobalBubble::I->CloseDialog();
}
