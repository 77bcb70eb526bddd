#include "tests/play/Game.h"

#include <chrono>
#include <filesystem>

#include "config/AppSettings.h"
#include "engine/AppEngine.h"
#include "engine/KAbstractResourceLoader.h"
#include "engine/UIModule.h"
#include "gallery/Finger.h"
#include "net/DataManager.h"
#include "net/HeartBeat.h"
#include "net/RequestPacker.h"
#include "net/RequestQueueManager.h"
#include "platform/Platform.h"
#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/InputField.h"

double HurriedTime::Seconds()
{
  const auto now = std::chrono::steady_clock::now().time_since_epoch();
  return std::chrono::duration<double>(now).count() * hurry_;
}

void HurriedTime::LeaveTimeToAnswer() const
{
  constexpr int seconds = 10;
  AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
      "TypeName\tValue\n\nNetwork_waitResponseTime\t" + std::to_string(seconds * hurry_));
}

std::int64_t HurriedTime::UtcTicks()
{
  constexpr std::int64_t someDay = 638'000'000'000'000'000;
  return someDay + static_cast<std::int64_t>(Seconds() * 1e7);
}

Game::Game(const Server& server, const std::string& userFolder, int hurry, const std::string& package)
    : time_(hurry)
{
  std::vector<std::string> options{"--data", userFolder, "--port", std::to_string(server.port())};
  if (!package.empty()) options.insert(options.end(), {"--content", package});
  Application::Start(options);
  KelEngine::AppEngine::PreloadConfigs(true);
  Platform::Start({.width = 320, .height = 180, .isHeadless = true});  // few pixels are drawn quickly
  const std::string archives = "/BundleResources";
  Assets::UseFolders({Application::dataFolder + archives, Application::packageFolder + archives});
  Assets::AddFonts();
  // The packer outlives a game, but not the beat that it has set its timer to.
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(1, -1,
                                                    {RequestPacker::Instance(), &RequestPacker::PackTimer});
  Scene::Load("Boot");
}

Game::~Game()
{
  // The next game of this process begins anew.
  DataManager::IsGameLoggedIn = false;
  RequestPacker::CanSendPacket = true;
  RequestPacker::Instance()->Clear();
  RequestQueueManager::Instance()->Dispose();
  KelEngine::UI::UIModule::Instance()->Clear();
  Platform::Stop();
  KelEngine::KAbstractResourceLoader::ForceDisposeAll();
}

bool Game::Until(const std::function<bool()>& isSo)
{
  // By our clock, as a busy machine loads no faster for the game's hurry.
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (std::chrono::steady_clock::now() < end) {
    Scene::Step();
    if (isSo()) return true;
  }
  return false;
}

bool Game::LogIn(const std::string& name)
{
  const std::string panel = "LoginPanelNoSDK";
  if (!Until([&] { return KelEngine::UI::UIModule::Instance()->IsOpen(panel); })) return false;
  time_.LeaveTimeToAnswer();
  for (int i = 0; i < 3; i++) Scene::Step();  // nobody taps a window in its first frame
  const auto window = KelEngine::UI::UIModule::Instance()->GetUIBase(panel)->object();
  window->Find("Frame/Name")->Get<InputField>()->SetText(name);
  Finger::Tap(window->path() + "/Frame/Start");
  return Until([] { return DataManager::IsGameLoggedIn && RequestPacker::CanSendPacket; });
}

void Game::Rest(double seconds)
{
  const float end = Clock::realTime + static_cast<float>(seconds);
  while (Clock::realTime < end) Scene::Step();
}

bool Game::TakePicture(const std::string& name)
{
  const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
  std::filesystem::create_directories(folder);
  const int width = Screen::width, height = Screen::height;
  Screen::SetResolution(1280, 720);
  Scene::Step();
  const TexturePtr picture = Screen::Capture();
  Screen::SetResolution(width, height);
  return picture && picture->SavePng(folder / (name + ".png"));
}
