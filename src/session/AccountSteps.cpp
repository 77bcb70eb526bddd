// Connects the account service and the start reports with the steps of a session.

#include "accounts/DIDAZIziz.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "net/GameBubble.h"
#include "sdk/KitScreen.h"
#include "sdk/PracticeServer.h"
#include "sdk/WayLaidTransmitter.h"
#include "sdk/ZEVediziZizare.h"
#include "session/DataManager.h"

namespace {

StartedPlayer FindPlayer()
{
  const auto user = UserDataManager::Instance()->user;
  const auto payment = UserDataManager::Instance()->userPayment;
  return {.isLoggedIn = DataManager::IsGameLoggedIn,
          .coin = user ? user->token : 0,
          .cash = payment ? payment->money : 0,
          .level = user ? user->level : 1};
}

const bool isKnown = (analyte::FindPlayer = FindPlayer, true);

REGISTER SessionParts::Step(SessionStep::BeaconActivate, [](const GameInitAck*) {
  WayLaidTransmitter::PostStep(10, "activate");
  PracticeServer::session = AppData::TOKEN;
  if (Session::Mode() == GameMode::Self) DIDAZIziz::Instance()->StopWaitingForPayment();
  // Players who logged in by name can also buy something.
  if (!DIDAZIziz::Instance()->IsInit()) DIDAZIziz::Instance()->StartForPayments();
});

// A payment's question belongs to the town that is left, and the waiting sign would cover the login.
REGISTER SessionParts::Step(SessionStep::DisposeActivities, [](const GameInitAck*) {
  if (DIDAZIziz::Instance()->IsPaying()) KitScreen::Decline();
  DIDAZIziz::Instance()->StopWaitingForPayment();
});

// Orders whose outcome is unknown are asked for with each look for news.
REGISTER GameBubble::Part([](const Vo::IntMap&) { DIDAZIziz::Instance()->CheckOrder(); });

REGISTER SessionParts::Step(SessionStep::LogOutAccount,
                            [](const GameInitAck*) { DIDAZIziz::Instance()->Account_Logout(); });

REGISTER SessionParts::Step(SessionStep::ReportLevel, [](const GameInitAck*) {
  ZEVediziZizare::LogLevelUp(UserDataManager::Instance()->UserLevel());
});

}  // namespace
