/*
 * Runs the travel office: it lists the travels, shows the tickets with their countdown, and
 * decides what a click on a travel leads to. Open subscribes to ticket changes and asks the server
 * for the number; the answer goes to StoryProxy, whose event brings it back to OnAirTicketChange.
 * A countdown then calls RecoverTickets after each interval and starts itself again. The chosen
 * travel is passed to the smaller windows through StoryProxy::CurrentStoryID.
 */
#include "missions/TouristCenterUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "config/data/missions.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/DataUtility.h"
#include "items/town/FeatureProxy.h"
#include "items/town/UserDataManager.h"
#include "missions/StoryProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "net/records/profile.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(TouristCenterUI, Component, wc, countInfoTxt, timeTxt, plantTicketSlider, buyBtn, buyTicketUI,
        storyInfoUI, specialRewardsUI, OnBuyBtnClick, OnGuideBtnClick, OnRewardBtnClick, OnHelpBtnClick)

namespace {

using KelEngine::UI::UIModule;
// StartPlaneTicketTimer stops and starts the timer by this name, so there is one countdown however
// often the office opens.
constexpr const char* recovery = "AutoGeneratePlaneTicket";

}  // namespace

void TouristCenterUI::Awake()
{
  On(StoryProxy::UpdateStoryPanel, &TouristCenterUI::UpdateContent);
}

void TouristCenterUI::Open()
{
  // Open may be called again while the office is open; a second subscription would not be undone
  // by the single removal in StopListening.
  if (!isOpen_) {
    StoryProxy::Instance()->AirTicketChangeAction += {this, &TouristCenterUI::OnAirTicketChange};
  }
  isOpen_ = true;
  const Args parameters{AppData::USER_ID, ServerTime::Now()};
  Tell::Wait(3);
  // Until the request ends, the buy button is blocked and ToTravel doesn't offer a purchase. The
  // last call below shows this at once.
  isAsking_ = true;
  std::make_shared<Request>(APINameConst::StoryGetTicketInfo, parameters)
      ->Finally({this,
                 [this] {
                   isAsking_ = false;
                   OnAirTicketChange();
                 }})
      .Do({this, &TouristCenterUI::OnGetTicketInfoSuccess},
          ServiceFail([](int, const std::string&) { Tell::Continue(); }));
  ShowStories(true);
  OnAirTicketChange();
}

void TouristCenterUI::Close()
{
  if (!isOpen_) return;
  // This clears isOpen_, so the check above has to come before it.
  StopListening();
  buyTicketUI->OnClose();
  // Hide it directly, as `OnClose` does nothing while a travel begins.
  storyInfoUI->object()->SetActive(false);
  specialRewardsUI->OnClose();
}

void TouristCenterUI::StopListening()
{
  // Close and OnDestroy both come here; the exchange makes the second call do nothing.
  if (!std::exchange(isOpen_, false)) return;
  StoryProxy::Instance()->AirTicketChangeAction -= {this, &TouristCenterUI::OnAirTicketChange};
}

void TouristCenterUI::UpdateContent()
{
  if (isOpen_) ShowStories(false);
}

void TouristCenterUI::ShowStories(bool fromStart)
{
  Args stories;
  // Locked travels are listed too. A cell gets just the id and looks up the rest itself.
  for (const auto* row : StoryProxy::StoryConfigList()) stories.emplace_back(row->storyId);
  wc->SetDatas(stories, fromStart);
}

void TouristCenterUI::OnGetTicketInfoSuccess(const std::shared_ptr<Vo::ModuleProfileInfo>& info)
{
  // Ends the wait begun in Open, also when the answer is empty.
  Tell::Continue();
  if (!info) return;
  StoryProxy::Instance()->TakeTicketInfo(*info);
  // Needs the lastRecoverTime that TakeTicketInfo has just set.
  StartPlaneTicketTimer();
}

// This countdown goes on after the window has closed.
void TouristCenterUI::StartPlaneTicketTimer()
{
  TimerWrap::Instance()->DestroyTimer(recovery);
  const auto* holder = StoryProxy::Instance();
  const int interval = StoryProxy::recoverInterval();
  if (interval == 0) return;
  // If the last recovery was 200 seconds ago and the interval is 600, -200 + 600 leaves 400. An
  // overdue recovery still gets 1 second, so that the timer can end and add the tickets.
  const int left = std::max(1, ServerTime::Until(holder->lastRecoverTime) + interval);
  TimerWrap::Instance()->ListenToTimer(
      recovery, {this, [this](int, const std::string& text, const Args&) { timeTxt->SetText(text); }},
      {this, &TouristCenterUI::OnGeneratePlaneTickerTimerOver}, left, true, 1);
}

void TouristCenterUI::OnGeneratePlaneTickerTimerOver(const Args&)
{
  // RecoverTickets moves lastRecoverTime forward. If the timer started first, it would measure
  // from the old time and ring again after 1 second.
  StoryProxy::Instance()->RecoverTickets();
  StartPlaneTicketTimer();
}

void TouristCenterUI::OnAirTicketChange()
{
  const int count = StoryProxy::Instance()->AirTicketCount(), limit = StoryProxy::ticketLimit();
  const bool isKnown = StoryProxy::Instance()->lastRecoverTime != 0;  // the server has sent the number
  countInfoTxt->SetText(isKnown ? std::to_string(count) + "/" + std::to_string(limit) : "");
  // The limit is 0 when the setting is missing, so the divisor is kept at 1 or more.
  plantTicketSlider->SetValue(static_cast<float>(count) / static_cast<float>(std::max(limit, 1)));
  timeTxt->object()->SetActive(count < limit);  // with all tickets there, no more come back
  SetBuyBtnState();
  buyTicketUI->UpdateRoom();
}

void TouristCenterUI::SetBuyBtnState()
{
  const bool hasRoom = StoryProxy::Instance()->AirTicketCount() < StoryProxy::ticketLimit();
  GameObjectExtends::SetUsable(buyBtn, isAsking_ ? "common_hint_serverLoading" : hasRoom ? "" : "max count");
}

void TouristCenterUI::OnMissionItemClick(int storyId)
{
  auto* const holder = StoryProxy::Instance();
  // Set before the windows open, because the current travel is found through this id.
  holder->CurrentStoryID = storyId;
  switch (holder->GetStoryState(storyId)) {
    case StoryProxy::StoryState::CanStart:
      // A travel that can start opens without a look at the tickets; ToTravel checks them for the
      // others.
      return storyInfoUI->OnOpen();
    case StoryProxy::StoryState::Locked:
      return TellWhyLocked(storyId);
    case StoryProxy::StoryState::Running:
      UIModule::Instance()->GetWindow(WindowName::StoryDetailPanel)->Open({});
      return;
    // Expired and Done: the player may set out again.
    default:
      return ToTravel();
  }
}

void TouristCenterUI::TellWhyLocked(int storyId)
{
  const auto* row = StoryProxy::Instance()->GetStoryConfig(storyId);
  const int highest = UserDataManager::Instance()->GetMaxLevel();
  if (!row || row->unlockLv > highest) return;  // no player can reach that level yet
  const auto* previous = StoryProxy::Instance()->GetStoryConfig(row->preStory);
  const auto record = StoryProxy::Instance()->GetStoryData(row->preStory);
  // The earlier travel is named before the level. If both are missing, the player hears of the
  // travel first. A preStory without a row leaves just the level to check.
  if (previous && (!record || record->completeTimes <= 0)) {
    using State = StoryProxy::StoryState;
    const State state = StoryProxy::Instance()->GetStoryState(row->preStory);
    // Done counts as away as well: its missions are finished, but its time is not up.
    const bool isAway = state == State::Running || state == State::Done;
    Tell::Message(isAway ? "travel_hint_nextReturn" : "travel_hint_nextLimit", {TextOf(previous->title)});
  } else if (UserDataManager::Instance()->UserLevel() < row->unlockLv) {
    Tell::Message("extensions_unlockLevel", {row->unlockLv});
  }
}

void TouristCenterUI::ToTravel()
{
  if (StoryProxy::Instance()->AirTicketCount() > 0) return storyInfoUI->OnOpen();
  if (isAsking_) return Tell::Message("common_hint_serverLoading");  // the player may have tickets
  const int price = BuyTicketUI::Price(1);
  Tell::Dialog({.msg = TextOf("travel_hint_ticketnoEnough") + "\n" + TextOf("travel_buyTicket", {price}),
                .hasTopRightCloseBtn = false,
                .onConfirm = {this, &TouristCenterUI::BuyTicket},
                .replaceConfirmTxtKey = "common_button_buy"});
}

void TouristCenterUI::BuyTicket()
{
  BuyTicketUI::Buy(buyBtn, 1, {this, &TouristCenterUI::OnBuySuccess});
}

void TouristCenterUI::OnBuyBtnClick()
{
  if (StoryProxy::Instance()->AirTicketCount() < StoryProxy::ticketLimit()) {
    buyTicketUI->OnOpen();
  } else {
    Tell::Message("max count");
  }
}

void TouristCenterUI::OnGuideBtnClick()
{
  // The window must exist and the feature must be available; otherwise the player just gets a
  // message.
  if (UIModule::Exists(WindowName::CollectorPanel) &&
      FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000029)) {
    UIModule::Instance()
        ->GetWindow(WindowName::CollectorPanel)
        ->SetPanelMode(PanelMode::Cover)
        ->Open({suitID});
  } else {
    Tell::Message("Not Available");
  }
}

void TouristCenterUI::OnHelpBtnClick()
{
  Tell::Message("comming soon ~~~");
}
