/*
 * Runs the whole program inside the test's process, drawn small and headless, and steps it frame
 * by frame. The constructor sets the options and configs first, then the platform, the folders and
 * fonts, and loads the first scene last; LogIn, Rest and TakePicture then move it on through
 * Scene::Step. HurriedTime supplies the clock, real time multiplied by `hurry` but held back in
 * slow frames. Much of the state lives in singletons that outlast a Game, so the destructor resets
 * them, and one game has to end before the next begins.
 */
#include "tests/play/Game.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <filesystem>

#include "config/AppSettings.h"
#include "engine/AppEngine.h"
#include "engine/KAbstractResourceLoader.h"
#include "engine/UIModule.h"
#include "gallery/Finger.h"
#include "net/AppData.h"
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

namespace {

constexpr const char* loginPanel = "LoginPanelNoSDK";

double Hurried(int hurry)
{
  const auto now = std::chrono::steady_clock::now().time_since_epoch();
  return std::chrono::duration<double>(now).count() * hurry;
}

}  // namespace

// `seconds_` starts from `last_`, so `last_` has to be declared before it in the class.
HurriedTime::HurriedTime(int hurry) : hurry_(hurry), last_(Hurried(hurry)), seconds_(last_)
{
  Clock::Use(*this);
}

// Adds the hurried time since the last call, but stops 0.1 seconds after where the frame began.
// The excess is dropped, not made up later, because `last_` moves on regardless. With hurry 20, a
// frame of 50 real milliseconds would count as a whole second; the clock gains 0.1.
double HurriedTime::Seconds()
{
  constexpr double longestFrame = 0.1;
  if (frame_ != Clock::frame) endOfFrame_ = seconds_ + longestFrame;
  frame_ = Clock::frame;
  const double now = Hurried(hurry_);
  seconds_ = std::min(seconds_ + now - last_, endOfFrame_);
  last_ = now;
  return seconds_;
}

// The wait grows with the hurry: at 20 it is set to 200, and 200 seconds of this clock take at
// least ten real ones.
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
  Assets::UseFonts();
  // The packer outlives a game, but not the beat that it has set its timer to.
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(1, -1,
                                                    {RequestPacker::Instance(), &RequestPacker::PackTimer});
  Scene::Load("Boot");
}

Game::~Game()
{
  // What this process plays or tries next begins anew.
  AppData::TOKEN.clear();
  // LogIn waits for this flag. Left true, it could end the next game's wait before the new server
  // has answered.
  DataManager::IsGameLoggedIn = false;
  RequestPacker::CanSendPacket = true;
  RequestPacker::Instance()->Clear();
  RequestQueueManager::Instance()->Dispose();
  KelEngine::UI::UIModule::Instance()->Clear();
  Platform::Stop();
  KelEngine::KAbstractResourceLoader::ForceDisposeAll();
  Application::Start({"--data", Application::userFolder});  // no longer with the port of this server
}

// Asks after a step, so even a condition that holds already costs one frame. The condition may act
// as well: the one in LogIn taps the movie away each time it is asked.
bool Game::Until(const std::function<bool()>& isSo)
{
  // A minute of work, however long a busy machine takes for it.
  const std::clock_t end = std::clock() + 60 * CLOCKS_PER_SEC;
  while (std::clock() < end) {
    Scene::Step();
    if (isSo()) return true;
  }
  return false;
}

bool Game::IsLoginOpen()
{
  return KelEngine::UI::UIModule::Instance()->IsOpen(loginPanel);
}

bool Game::LogIn(const std::string& name)
{
  const auto isThere = [] {
    Finger::Tap("UI Root/Movie");  // who has seen the intro goes on
    return IsLoginOpen();
  };
  if (!Until(isThere)) return false;
  time_.LeaveTimeToAnswer();
  Rest(1);  // nobody taps a window that is still coming
  const auto window = KelEngine::UI::UIModule::Instance()->GetUIBase(loginPanel)->object();
  window->Find("Frame/Name")->Get<InputField>()->SetText(name);
  Finger::Tap(window->path() + "/Frame/Start");
  // Both have to hold in the same frame; being logged in isn't enough while no packet can be sent.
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
  // The picture needs a frame drawn at the larger size. The old size returns before saving, so a
  // failed save doesn't leave the game drawing large.
  Scene::Step();
  const TexturePtr picture = Screen::Capture();
  Screen::SetResolution(width, height);
  return picture && picture->SavePng(folder / (name + ".png"));
}
