#include "tests/play/players/Florist.h"

#include <sstream>

#include "config/TextOf.h"
#include "core/basics/NotiConst.h"
#include "core/time/ServerTime.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIModule.h"
#include "items/town/UserDataManager.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"
#include "session/Reconnect.h"
#include "stall/FlowerLittleShopUI.h"
#include "tests/play/game/Sight.h"

using KelEngine::UI::UIModule;

namespace {

// The window in front, which may cover the buttons of others.
Ref<Object> TopWindow()
{
  Ref<Object> top;
  const auto depth = [](const Ref<Object>& window) {
    const auto layer = window->Get<Panel>();
    return layer ? layer->depth : 0;
  };
  for (const auto& [name, state] : UIModule::Instance()->Windows()) {
    const bool isPart = name == "GameMainUI" || name == "Guidance" || name.ends_with("Tip");
    if (isPart || !UIModule::Instance()->IsOpen(name)) continue;
    const Ref<Object> window = UIModule::Instance()->GetUIBase(name)->object();
    if (!top || depth(window) >= depth(top)) top = window;
  }
  return top;
}

}  // namespace

int Florist::Level()
{
  return UserDataManager::Instance()->user->level;
}

void Florist::Play(double seconds)
{
  const int begin = ServerTime::Now();
  const double before = played_;
  while (ServerTime::Now() - begin < seconds) {
    const int since = ServerTime::Now(), experience = UserDataManager::Instance()->UserExp();
    CloseWindows();
    if (testing::Test::HasFailure()) return;
    supplies_.Look();
    last_ = "waiting";
    if (!DoSomething()) game_.Pass(15);
    deeds_[last_].seconds += ServerTime::Now() - since;
    deeds_[last_].experience += UserDataManager::Instance()->UserExp() - experience;
    played_ = before + ServerTime::Now() - begin;
    levels.try_emplace(Level(), played_);
    diary_.Write(ServerTime::Now() - since);
  }
}

bool Florist::DoSomething()
{
  return FetchPay() || Thank() || Cut() || Sow() || Collect() || SendLetter() || ServeCafe() || Make() ||
         Pick() || LoadTrain() || Travel() || CareForTrees() || Build() || EnlargeDepots() || MendInn() ||
         TearLetter() || Sell() || Dig() || FetchTrophy() || OpenLand() || Decorate();
}

void Florist::GoToBed()
{
  isNight_ = true;
  stuckSince_.clear();
  for (int i = 0; i < 60; i++) {
    CloseWindows();
    supplies_.Look();
    if (!FetchPay() && !Cut() && !Sow() && !Collect() && !SendLetter() && !Make() && !Pick() && !LoadTrain())
      break;
  }
  isNight_ = false;
  CloseWindows();
  game_.Rest(6);  // the game asks for the progress of missions some seconds after the last action
}

void Florist::ReturnIfCutOff()
{
  game_.Rest(3);  // after an error the game waits a moment before it tells the player
  CloseWindows();
}

// From this level on, the game learns only at the next login that a neighbour has watered a tree.
std::vector<std::string> Florist::MayDiffer()
{
  constexpr int withoutRobot = 12;
  if (Level() < withoutRobot) return {};
  return {"trees"};
}

std::string Florist::Report() const
{
  std::ostringstream report;
  for (const auto& [level, time] : levels)
    report << "level " << level << " after " << time / 60 << " minutes\n";
  for (const auto& [name, deed] : deeds_) {
    report << name << ": " << deed.count << " times, " << deed.seconds / 60 << " minutes, " << deed.experience
           << " experience" << (deed.fault.empty() ? "" : ", " + deed.fault) << "\n";
  }
  report << "coins: " << Sight::Coins() << ", gems: " << Sight::Gems() << ", level " << Level() << " with "
         << UserDataManager::Instance()->UserExp() << " experience\n"
         << diary_.Report();
  return report.str();
}

// Actions

bool Florist::Did(const std::string& what, const Result& result)
{
  last_ = what;
  if (result) {
    failures_[what] = 0;
    deeds_[what].count++;
    return true;
  }
  Deed& failed = deeds_["no " + what];
  failed.count++;
  failed.fault = result.message();
  constexpr int patience = 4;
  if (++failures_[what] == patience) {
    game_.TakePicture("week " + what);
    ADD_FAILURE() << what << ": " << result.message();
  }
  CloseWindows();
  return false;
}

Florist::Result Florist::Do(const std::vector<std::function<Result()>>& steps)
{
  for (const auto& step : steps) {
    if (const Result result = step(); !result) return result;
    game_.Rest(0.4);
  }
  return testing::AssertionSuccess();
}

void Florist::ComeBack()
{
  const auto isUp = [](const Ref<Object>& notice) { return notice && notice->activeInScene(); };
  const Ref<Object> notice = GlobalBubble::I->Reconnect;
  if (!isUp(notice) && !Game::IsLoginOpen()) return;
  deeds_["login"].count++;
  // The connection may still be bad, so try several times.
  constexpr int patience = 5;
  for (int i = 0; i < patience; i++) {
    const Ref<DialogBox> dialog = GlobalBubble::I->Dialog;
    if (dialog && isUp(dialog->object())) game_.Tap(dialog->ConfirmBtn);
    if (isUp(notice)) game_.Tap(notice->GetInChildren<Reconnect>().front()->ReconnectBtn);
    if (game_.LogIn(name_)) return game_.Rest(2);
  }
  ADD_FAILURE() << "there is no way back into the town";
}

// Closes windows that have opened by themselves or were left open.
void Florist::CloseWindows()
{
  ComeBack();
  const Ref<DialogBox> dialog = GlobalBubble::I->Dialog;
  const auto isShown = [](const Ref<Component>& part) { return part && part->object()->activeInScene(); };
  if (isShown(dialog) && !isShown(dialog->ConfirmBtn)) {
    game_.Tap(dialog->MaskListener);  // it only thanks for something, and has no button
  } else if (isShown(dialog) &&
             dialog->Message->text().find(TextOf("coc_hint_notcoc")) != std::string::npos) {
    game_.Tap(dialog->CloseBtn);  // a tap beside a window can hit the guild's house, which asks this
  } else if (isShown(dialog)) {
    const std::string message = dialog->Message->text();
    // A lost connection is part of the test, and another player may be quicker on the market. Any other
    // message is an error of the game.
    const auto says = [&](const std::string& id) { return message.find(TextOf(id)) != std::string::npos; };
    if (!says(NotiConst::CONNECT_TIMEOUT_RETRY_TIP) && !says("Network_Timeout_Relogin_Tip") &&
        !says("market_hint_txt6")) {
      game_.TakePicture("week dialog");
      ADD_FAILURE() << "the game says: " << message;
    }
    game_.Tap(dialog->ConfirmBtn);
    ComeBack();
  }
  for (int i = 0; i < 12; i++) {
    const Ref<Object> open = TopWindow();
    if (!open) return;
    const auto panel = open->Get<UIBasePanel>();
    Ref<Object> button;
    for (const auto& listener : panel ? panel->CloseListeners : std::vector<Ref<EventListener>>()) {
      if (listener && listener->object()->activeInScene()) button = listener->object();
    }
    if (const auto stall = open->Get<FlowerLittleShopUI>()) button = stall->m_BtnClose->object();
    if (!button || !game_.Tap(button)) game_.Tap(Vec2(900, 690));  // beside the window and the counters
    game_.Rest(0.5);
  }
}
