#include "gallery/WindowTour.h"

#include "core/basics/NotiConst.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "gallery/Inspector.h"
#include "gallery/Photographer.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "platform/Platform.h"
#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/device/Preferences.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/InputField.h"
#include "session/DataManager.h"
#include "session/MailEvent.h"

REFLECT(WindowTour, Component)

using KelEngine::UI::UIModule;

namespace {

constexpr const char* mainScreen = "GameMainUI";
constexpr float settles = 1;  // seconds until all animations have ended

// Returns whether the town is loaded.
bool GoIn()
{
  const auto name = Scene::Find("UI Root/LoginPanelNoSDK/Frame/Name");
  if (name && name->activeInScene()) {
    name->Get<InputField>()->SetText("Gallery");
    Finger::Tap("UI Root/LoginPanelNoSDK/Frame/Start");
  }
  return DataManager::IsGameLoggedIn && UIModule::Instance()->IsOpen(mainScreen);
}

}  // namespace

void WindowTour::Begin(std::vector<Sample> samples)
{
  // Close the windows that the pages have opened.
  UIModule::Instance()->Clear();
  Preferences::SetText(NotiConst::PlayedKey, NotiConst::PlayedKey);  // skip the intro
  const auto guide = Object::New("WindowTour");
  Scene::Keep(guide);
  guide->Add<WindowTour>()->samples_ = std::move(samples);
  Scene::Load("Boot");
}

Routine WindowTour::Lead()
{
  while (!GoIn()) co_await Frame();
  co_await Seconds(settles);
  PopupProxy::Instance()->NewOrClear();
  // The server doesn't know what the samples pretend. Its news would close some of their windows.
  Messenger::Broadcast(MailEvent::CancelBubble);
  view_ = Focus::I->object()->position();
  coins_ = UserDataManager::Instance()->GetCurrency(CommonItemID::Token);
  do {
    for (const Sample& sample : samples_) {
      const Routine show = Show(sample);
      co_await show;
    }
  } while (!Photographer::isThere());
  Application::Quit();
}

Routine WindowTour::Show(Sample sample)
{
  UIModule* windows = UIModule::Instance();
  // When a window closes, it may open another one soon. That would cover the sample.
  windows->CloseAllWindows(false);
  for (int frame = 0; frame < 3 || windows->LoadingUICount > 0; frame++) co_await Frame();
  Focus::I->StopFocus();
  Focus::I->SetPosition(view_);
  auto* const player = UserDataManager::Instance();
  player->AddCurrency(CommonItemID::Token, coins_ - player->GetCurrency(CommonItemID::Token), true);
  sample.Show();
  co_await Frame();
  // Many windows show what the server answers.
  while (windows->LoadingUICount > 0 || Platform::isBusy()) co_await Frame();
  co_await Seconds(sample.seconds);
  Photographer::Take(sample.name());
  if (const auto window = Scene::Find("UI Root/" + sample.window)) {
    for (const std::string& fault : Inspector::Inspect(*window)) Log::Write(Log::Level::Warning, fault);
  }
  while (!Photographer::isThere() && windows->IsOpen(sample.window)) co_await Frame();
}
