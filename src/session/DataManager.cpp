#include "session/DataManager.h"

#include "config/ConfigManagerExt.h"
#include "config/TextOf.h"
#include "core/basics/Debug.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "core/time/TownStay.h"
#include "core/time/UntilLastCall.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/MissionReports.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerView.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "net/NetworkConst.h"
#include "net/RequestPacker.h"
#include "net/RequestQueueManager.h"
#include "platform/base/Format.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"
#include "platform/input/Input.h"
#include "platform/scene/Guard.h"
#include "render/ThingDepthManager.h"
#include "session/GameInitReq.h"
#include "session/LoginSteps.h"
#include "session/MailEvent.h"
#include "session/VisitInitReq.h"
#include "ui/drag/UIDragDropRoot.h"
#include "ui/parts/Utility.h"

REFLECT(DataManager, Component, Available, Mode, EnterVisit, ExitVisit)

namespace {

using KelEngine::UI::UIModule;

constexpr float shortLoading = 0.5f;
constexpr int longestEntrance = 5000;  // in frames; long, as a busy machine is slow

// Closes what all towns have in common; features close their own windows. Waiting pop-ups are removed first,
// as the next one would open when the present one closes.
void TakeDownWindows()
{
  PopupProxy::Instance()->NewOrClear();
  Guard("the windows", [] { UIModule::Instance()->CloseAllWindows(); });
  UIDragDropRoot::EndDrags();
}

void TakeDownMap()
{
  SessionParts::Run(SessionStep::KeepOutlinePad);
  if (MapCtrller::I) Guard("the map", [] { MapCtrller::I->ClearAllThings(); });
}

void ResetNetworkStatus()
{
  Messenger::Broadcast(DataStatusEvent::ResetNetworkStatus);
}

void ShowLoading(float seconds, const Delegate<void()>& done)
{
  Kel::UIManager::Instance()->Loading(true, done, ConfigManagerExt::RandomTip(), seconds, true, false);
}

void SendWaiting()
{
  RequestPacker::CanSendPacket = true;
  RequestQueueManager::Instance()->TrySendManually();
}

void OpenMainScreen()
{
  UIModule::Instance()->GetWindow(WindowName::sMainPanel)->Open();
}

void HideLoading()
{
  Kel::UIManager::Instance()->CloseLoading(true);
  Kel::UIManager::Instance()->CloseMum();
}

std::string ReloginMessage(const std::string& errorCode, const std::string& overrideMsg)
{
  const bool isNetworkFault = errorCode == "-3";
  // A player can't use the name of a host, so leave it out.
  const bool isHidden = isNetworkFault && Text::ToLower(overrideMsg).find("hostname") != std::string::npos;
  if (!overrideMsg.empty() && !isHidden) return overrideMsg;
  std::string message = TextOf("Network_Timeout_Relogin_Tip");
  if (!errorCode.empty() && !isNetworkFault) {
    message += "\n\n" + TextOf("Network_Failed_with_ErrorCode", {errorCode});
  }
  return message;
}

}  // namespace

void DataManager::Init(std::shared_ptr<GameInitAck> ack)
{
  RequestPacker::CanSendPacket = false;
  TownStay::End();
  ThingDepthManager::Instance()->ResetThings();
  _ = std::move(ack);
  ServerTime::Instance()->SettimezoneOffset(_->timezoneOffset);
  fillHolders();
  for (const SessionStep step : {SessionStep::EnterMarket, SessionStep::EnterJournal,
                                 SessionStep::EnterCustomers, SessionStep::EnterGuidance}) {
    SessionParts::Run(step, _.get());
  }
  watchEntrance();
  const Delegate<void()> entered(TownStay::Now(), [this] { afterEntranceThenBeginGuide(); });
  const Delegate<void()> shown(TownStay::Now(), [this] {
    if (Available()) return;
    OpenMainScreen();
    // The player wants to see a stall. It must open before the player taps something else.
    if (VisitInitReq::Trigger == VisitInitReq::Trigger_SJ) SendWaiting();
  });
  if (MapCtrller::I) {
    MapCtrller::I->Init(entered, shown);
  } else {
    shown();
    entered();
  }
  SessionParts::Run(SessionStep::BeaconActivate, _.get());
  SessionParts::Run(SessionStep::EnterActivities, _.get());
  Input::multiTouch = true;
  IsGameLoggedIn = true;
  OnSwitchUser();
  Messenger::Broadcast(Event_User_Initial);
}

void DataManager::fillHolders()
{
  for (IProxy* holder : SessionParts::Holders()) {
    const auto fill = [&] {
      holder->NewOrClear();
      holder->Init(*_);
    };
    if (holder->IsNeeded()) {
      fill();
    } else if (!Guard(typeid(*holder), fill)) {
      Guard(typeid(*holder), [&] { holder->NewOrClear(); });  // empty is better than half filled
    }
  }
}

// The entrance animation is over. Open the main screen, then the waiting pop-ups, then the lessons, and send
// the requests that have waited. In other towns the main screen is open already, so that a visitor can go
// back at once.
void DataManager::afterEntranceThenBeginGuide()
{
  if (Available()) OpenMainScreen();
  const Delegate<void()> startGuidance(TownStay::Now(),
                                       [this] { SessionParts::Run(SessionStep::StartGuidance, _.get()); });
  if (Available()) {
    PopupProxy::Instance()->StartPopUp(startGuidance);
  } else {
    Defer::Frames(1, startGuidance);
  }
  SendWaiting();
}

// If the town is never completed, all requests would wait for ever.
void DataManager::watchEntrance()
{
  Defer::Frames(longestEntrance, {TownStay::Now(), [this] {
                                    if (RequestPacker::CanSendPacket) return;
                                    Debug::LogError("the town takes too long to load");
                                    ReturnBackToLogin("", "", true);
                                  }});
}

// Removes settings that belong to the last player when another one logs in on this device.
void DataManager::OnSwitchUser()
{
  const auto user = UserDataManager::Instance()->user;
  const std::string id = std::to_string(user ? user->userId : 0);
  if (Preferences::GetText(UserIDKey) == id) return;
  Preferences::SetText(UserIDKey, id);
  Preferences::Delete("rechargeRewardFirstNotifyIds");
  Preferences::SetInt("DisableOrderUseTips", 0);
  Preferences::Save();
}

void DataManager::EnterVisit(int otherUserId, int trigger)
{
  if (otherUserId == AppData::USER_ID) return;
  ResetNetworkStatus();
  // The town only changes when both the loading screen and the answer are ready. Until then the player's own
  // town goes on, so keep the answer.
  const auto answer = std::make_shared<std::shared_ptr<GameInitAck>>();
  const auto errorCode = std::make_shared<int>(0);
  const UntilLastCall entered({TownStay::Now(), [=, this] { enterVisitedTown(*answer); }}, 2);
  const UntilLastCall failed({TownStay::Now(), [=, this] { handlerVisitFail(*errorCode); }}, 2);
  ShowLoading(Random::Float(1, 3), [=] {
    entered.Invoke();
    failed.Invoke();
  });
  Kel::UIManager::Instance()->CoverWindows(true);  // the list of players may still be open
  UIDragDropRoot::EndDrags();
  std::make_shared<VisitInitReq>(AppData::USER_ID, otherUserId, trigger)
      ->SetImmediate(true)
      .Do(
          [=](const std::shared_ptr<GameInitAck>& town) {
            *answer = town;
            entered.Invoke();
          },
          [errorCode, failed](int code, const std::string&) {
            *errorCode = code;
            failed.Invoke();
          });
  SessionParts::Run(SessionStep::HideGuidance);
}

void DataManager::enterVisitedTown(std::shared_ptr<GameInitAck> town)
{
  if (Mode() == GameMode::Self) PlayerView::LeaveOwnTown();
  disposeForVisit();
  visitInit = std::move(town);
  // If the town can't be built, go back, as the player would be stuck and no request would be sent.
  if (!Guard("the visited town", [&] { Init(visitInit); })) return ReturnBackToLogin("", "", true);
  MissionReports::Send(MissionConditionType::VisitFriend, 2);
}

void DataManager::handlerVisitFail(int code)
{
  constexpr int isBeingRebuilt = 20014;
  Kel::UIManager::Instance()->CloseLoading(false);
  if (code == isBeingRebuilt) Tell::Dialog("friend_hint_homebuild");
  if (code == NetworkConst::EMPTY_ERROR_CODE) Tell::Dialog("err_try_again", {code});
}

// Removes the shown town from the map. Its data stay.
void DataManager::disposeForVisit()
{
  TownStay::End();
  SessionParts::Run(SessionStep::ClearParty);
  UserDataManager::Instance()->ClearCallback();
  UserDataManager::Neighbor()->ClearCallback();
  SessionParts::Run(SessionStep::RecycleCountdowns);
  TakeDownWindows();
  SessionParts::Run(SessionStep::HideGuidance);  // a lesson may have begun while the other town was loading
  TakeDownMap();
  TimerWrap::Instance()->DestroyAllTimer();
  Utility::ReleaseAimlessly();
}

void DataManager::ExitVisit()
{
  ResetNetworkStatus();
  disposeForVisit();
  const UntilLastCall returned(&Utility::ReleaseAimlessly, 2);
  ShowLoading(Random::Float(1, 3), returned);
  _ = nullptr;
  visitInit = nullptr;
  SessionParts::Run(SessionStep::CloseGuidance);
  RequestPacker::CanSendPacket = true;  // also when the town was still waiting
  std::make_shared<GameInitReq>(Args{AppData::USER_ID})
      ->SetImmediate(true)
      .Do([returned] { returned.Invoke(); },
          [this](int code, const std::string& msg) {
            CheckIfUnderMaintainanceOrDo(code, msg,
                                         [this, code] { ReturnBackToLogin(std::to_string(code), "", true); });
          });
}

void DataManager::ClearAllThingsForLogin()
{
  TownStay::End();
  ResetNetworkStatus();
  SessionParts::Run(SessionStep::ClearRewardAnimations);
  TakeDownWindows();
  if (Focus::I) Focus::I->Deattach();
  Messenger::Broadcast(MailEvent::CancelBubble);
  SessionParts::Run(SessionStep::ClearCustomers);
  IsGameLoggedIn = false;
  TownLook::Forget();
  PlayerView::ForgetOwnTown();
  Kel::UIManager::Instance()->CloseMum();
  TakeDownMap();
  SessionParts::Run(SessionStep::ClearMail);
  SessionParts::Run(SessionStep::ClearGuildMissions);
  TimerWrap::Instance()->DestroyAllTimer();
  UIModule::Instance()->CloseWindow(WindowName::SLoginPanel());
  SessionParts::Run(SessionStep::RecycleCountdowns);
  SessionParts::Run(SessionStep::PauseLoopingSound);
  SessionParts::Run(SessionStep::CloseGuidance);
  visitInit = nullptr;
  RequestQueueManager::Instance()->Dispose();
  // These belong to the town that is left, or to a request that was dropped just now.
  if (GlobalBubble::I) {
    GlobalBubble::I->CloseDialog();
    GlobalBubble::I->HideHelpDialog();
  }
  RequestPacker::CanSendPacket = true;  // a town that was never completed may not hold back the login
  SessionParts::Run(SessionStep::ClearParty);
  SessionParts::Run(SessionStep::DisposeActivities);
  Utility::ReleaseAimlessly();
}

void DataManager::ReturnBackToLogin(const std::string& errorCode, const std::string& overrideMsg,
                                    bool forcePopDialog)
{
  ClearAllThingsForLogin();
  ShowLoading(shortLoading, [=] {
    HideLoading();
    if (!forcePopDialog) return LoginSteps::OpenPanel();
    Tell::Dialog({.msg = ReloginMessage(errorCode, overrideMsg),
                  .onClose = &LoginSteps::OpenPanel,
                  .onConfirm = &LoginSteps::OpenPanel});
  });
}

void DataManager::AccountOnOtherDevicesAndShowNewGameDialog()
{
  ClearAllThingsForLogin();
  ShowLoading(shortLoading, [] {
    HideLoading();
    const auto changeAccount = [] {
      SessionParts::Run(SessionStep::LogOutAccount);
      LoginSteps::OpenPanel();
    };
    Tell::Dialog({.msg = "common_hint_account",
                  .onClose = &LoginSteps::OpenPanel,
                  .onConfirm = &LoginSteps::OpenPanel,
                  .onCancel = changeAccount,
                  .replaceCancelTxtKey = "common_button_account"});
  });
}

void DataManager::CheckIfUnderMaintainanceOrDo(int code, const std::string& msg,
                                               const Delegate<void()>& otherdivergency)
{
  if (code == NetworkConst::UnderMaintainance) return ReturnBackToLogin(std::to_string(code), msg, true);
  otherdivergency();
}
