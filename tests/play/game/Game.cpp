#include "tests/play/game/Game.h"

#include <algorithm>
#include <filesystem>

#include "accounts/DIDAZIziz.h"
#include "config/ConfigManager.h"
#include "config/SettingProxy.h"
#include "config/data/TableWriter.h"
#include "core/basics/DataCopy.h"
#include "core/news/CSEventHandlersRegister.h"
#include "core/news/Proxy.h"
#include "core/news/SessionParts.h"
#include "core/time/HeartBeat.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "core/time/TownStay.h"
#include "engine/loaders/AppEngine.h"
#include "engine/loaders/KAbstractResourceLoader.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "map/ground/MapStatus.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "net/RequestPacker.h"
#include "net/RequestQueueManager.h"
#include "platform/Platform.h"
#include "platform/assets/Archive.h"
#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/InputField.h"
#include "sdk/PracticeKit.h"
#include "sdk/PracticeServer.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"

namespace {

constexpr const char* loginPanel = "LoginPanelNoSDK";

// Waits until the server has answered everything. Some requests are sent later, together with others.
void Finish()
{
  const double end = Clock::realTime + 10;
  const auto& queue = RequestQueueManager::Instance()->GetQueue();
  while (!(RequestPacker::Instance()->isEmpty() && queue.isIdle()) && Clock::realTime < end) Scene::Step();
}

// Whether a message about the lost connection or another dialog is open.
std::pair<bool, bool> Notices()
{
  const auto notices = GlobalBubble::I.get();
  return {notices && notices->Reconnect->activeInScene(),
          notices && notices->Dialog->object()->activeInScene()};
}

bool IsHome()
{
  return DataManager::IsGameLoggedIn && DataManager::Instance()->Available() && RequestPacker::CanSendPacket;
}

std::vector<std::string> All(const std::vector<std::string>& options, const Server& server,
                             const std::string& userFolder)
{
  std::vector<std::string> all{"--data", userFolder, "--port", std::to_string(server.port())};
  all.insert(all.end(), options.begin(), options.end());
  return all;
}

std::string LessonsOf(const std::string& name)
{
  return name + "GuidanceEnable";
}

void ForgetRequests()
{
  RequestPacker::Instance()->Clear();
  RequestQueueManager::Instance()->Dispose();
  RequestQueueManager::Instance()->GetQueue().ResetRepeatCount();
}

// Each second the game sends the requests that wait. Starts a new full second, so that a play doesn't depend
// on the time that earlier plays took.
void BeginSecond()
{
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(1, -1,
                                                    {RequestPacker::Instance(), &RequestPacker::PackTimer});
}

// Other tests in this process begin without tables and texts.
void ForgetTables()
{
  SettingProxy* const settings = SettingProxy::Instance();
  const int language = settings->LanguageIndex();
  constexpr int none = -1;
  settings->SetLanguageIndex(none);
  ConfigManager::GCOtherLanguage();
  settings->SetLanguageIndex(language);
  ConfigManager::Fill(TableWriter::WriteFile({}));
}

const Server& Alone(const Server& server)
{
  Play::End();
  return server;
}

}  // namespace

Game::Game(const Server& server, const std::string& userFolder, const std::vector<std::string>& options)
    : server_(Alone(server)), options_(All(options, server, userFolder)), time_(server)
{
  SwitchOn();
  const std::string archives = "/BundleResources", package = Application::packageFolder + archives;
  Assets::UseFolders({Application::dataFolder + archives, package});
  Assets::UseFonts();
  // Reading pictures and sounds takes most of the start, so keep them for the next game. Layouts aren't kept.
  for (const std::string& file : Files::List(package)) {
    if (file.find(".prefab") == std::string::npos) archives_.push_back(Archive::Open(file));
  }
}

Game::~Game()
{
  CompareBooks();
  SwitchOff();
  Application::Start({"--data", Application::userFolder});  // without the option for this server's port
}

void Game::SwitchOn()
{
  Application::Start(options_);
  // Loaders remember what wasn't there when tests of other things asked for it, such as the mask of the
  // windows.
  KelEngine::KAbstractResourceLoader::ForceDisposeAll();
  KelEngine::AppEngine::PreloadConfigs(true);
  Platform::Start({.width = 320, .height = 180, .isHeadless = true});  // a small picture is drawn faster
  // `RequestPacker` still exists after a game, but its timer doesn't. Also remove old requests of earlier
  // games and tests, as the server would refuse them and end the login.
  ForgetRequests();
  *DIDAZIziz::Instance() = {};  // other tests may have started it, but its kit ended with their scene
  BeginSecond();
  Scene::Load("Boot");
}

// Ends the game, so that the next one in this process starts without old data. No old request may be sent.
void Game::SwitchOff()
{
  DataManager::IsGameLoggedIn = RequestPacker::CanSendPacket = false;
  ForgetRequests();
  KelEngine::UI::UIModule::Instance()->Clear();
  TownStay::End();
  TimerWrap::Instance()->DestroyAllTimer();  // they still exist, but the timer that counts them doesn't
  CSEventHandlersRegister::Instance()->UnregisterHandlers();
  for (IProxy* holder : SessionParts::Holders()) holder->NewOrClear();
  MapStatus::Instance()->isOverUI = false;
  ForgetTables();
  Platform::Stop();
  KelEngine::KAbstractResourceLoader::ForceDisposeAll();
  AppData::TOKEN = PracticeServer::session = "";
  PracticeKit::faults.clear();
  RequestPacker::CanSendPacket = true;
}

void Game::Restart()
{
  SwitchOff();
  SwitchOn();
}

bool Game::Leave()
{
  CompareBooks();
  exceptions.clear();
  if (!Input::touches.empty()) Lift();
  if (!IsLoginOpen()) DataManager::Instance()->ReturnBackToLogin("", "", false);
  const bool isThere = Until(IsLoginOpen);
  EXPECT_TRUE(isThere) << "there is no way back to the login";
  return isThere;
}

bool Game::IsLoginOpen()
{
  return KelEngine::UI::UIModule::Instance()->IsOpen(loginPanel);
}

bool Game::ComesToLogin()
{
  return Until([] {
    Finger::Tap("UI Root/Movie");  // a tap ends the intro
    const auto [isCutOff, isTold] = Notices();
    if (isCutOff) Finger::Tap(GlobalBubble::I->Reconnect->path() + "/Frame/Button");
    if (isTold) Finger::Tap(GlobalBubble::I->Dialog->object()->path() + "/Box/Confirm");
    return IsLoginOpen() && !isCutOff && !isTold;
  });
}

bool Game::LogIn(const std::string& name)
{
  if (!ComesToLogin()) return false;
  Rest(1);  // wait until the window has appeared
  const auto window = KelEngine::UI::UIModule::Instance()->GetUIBase(loginPanel)->object();
  window->Find("Frame/Name")->Get<InputField>()->SetText(name);
  if (!Preferences::Has(LessonsOf(name))) SetLessons(name, false);
  Finger::Tap(window->path() + "/Frame/Start");
  // If the connection is lost again, the player must start the login again.
  constexpr double patience = 20;
  const auto isIn = [] { return DataManager::IsGameLoggedIn && RequestPacker::CanSendPacket; };
  double told = Clock::realTime;
  Until([&] {
    if (Notices() == std::pair(false, false)) told = Clock::realTime;
    return isIn() || Clock::realTime > told + patience;
  });
  CloseOffers();
  BeginSecond();
  return isIn();
}

bool Game::LogIn(const std::string& name, const Start& start)
{
  server_.Begin(name, start);
  return LogIn(name);
}

void Game::SetLessons(const std::string& name, bool areOn)
{
  Preferences::SetInt(LessonsOf(name), areOn);
}

void Game::Pass(double seconds)
{
  // Earlier actions must have the old time, so send them to the server first.
  Finish();
  server_.Pass(seconds);
  Rest(1);
}

void Game::CompareBooks()
{
  const bool isExcepted = std::find(exceptions.begin(), exceptions.end(), "") != exceptions.end();
  if (!DataManager::IsGameLoggedIn || isExcepted || testing::Test::HasFailure()) return;
  Until([] { return RequestPacker::CanSendPacket; });  // the town may still be loading
  // The server gives the reward of a level at once, so let the game take it before comparing.
  if (KelEngine::UI::UIModule::Instance()->IsOpen("UserLevelUpRewardUI")) {
    EXPECT_TRUE(Celebrate());
  }
  Finish();
  const int moment = ServerTime::Now();
  const Json played = Books::Read();
  const bool isAtHome = IsHome();
  bool isFresh = false;
  if (isAtHome) {
    std::make_shared<Request>("game.init", Args{AppData::USER_ID})
        ->SetImmediate(true)
        .Do([&](const Value& town) {
          // The practice server must write each part in its own form.
          const auto ack = DataCopy::CopyDataStructure<GameInitAck>(town);
          EXPECT_EQ(RecordJson::Write(TypeOf<GameInitData>(), ack.get()), town.As<Json>());
          for (IProxy* holder : SessionParts::Holders()) {
            holder->NewOrClear();
            holder->Init(*ack);
          }
          isFresh = true;
        });
  } else {
    DataManager::Instance()->ExitVisit();
  }
  // Don't wait until a player who comes home sees the town, as new orders may have come by then.
  if (!Until([&] { return isAtHome ? isFresh : DataManager::Instance()->Available(); })) {
    ADD_FAILURE() << "the server doesn't tell its books" << (Notices().first ? ": the game is cut off" : "");
    return;
  }
  // Some waits may have ended since `moment`. Set the clock back, so that they count in both.
  ServerTime::Instance()->SetServerSecond(moment);
  for (const std::string& difference : Books::Differences(played, Books::Read())) {
    const bool mayDiffer = std::any_of(exceptions.begin(), exceptions.end(),
                                       [&](const std::string& part) { return difference.starts_with(part); });
    if (!mayDiffer) ADD_FAILURE() << difference;
  }
}

bool Game::TakePicture(const std::string& name, Vec2 size)
{
  const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
  std::filesystem::create_directories(folder);
  const int width = Screen::width, height = Screen::height;
  Screen::SetResolution(static_cast<int>(size.x), static_cast<int>(size.y));
  Scene::Step();
  const TexturePtr picture = Screen::Capture();
  Screen::SetResolution(width, height);
  return picture && picture->SavePng(folder / (name + ".png"));
}
