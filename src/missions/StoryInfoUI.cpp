/*
 * Shows the place, duration and price of the chosen travel and asks the server to begin it. The
 * state read in OnOpen decides the price shown, the ticket check and the ticket taken, so these
 * agree. On success the new data is stored before the detail window opens, because that window
 * closes itself without it.
 */
#include "missions/StoryInfoUI.h"

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/DataUtility.h"
#include "missions/StoryAtk.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(StoryInfoUI, Component, titleTxt, timeTxt, useCountTxt, goBtn, (OnClose, &StoryInfoUI::OnClose),
        OnGoBtnClick)

namespace {

// For example "1.5", or "3" for whole days.
std::string Days(int seconds)
{
  // Whole hours are turned into tenths of a day, rounded down. 129600 seconds are 36 hours, and
  // 360 / 24 = 15 gives "1.5"; 100000 seconds count as 27 hours and give "1.1".
  const int tenths = seconds / 3600 * 10 / 24;
  return std::to_string(tenths / 10) + (tenths % 10 ? "." + std::to_string(tenths % 10) : "");
}

}  // namespace

void StoryInfoUI::OnOpen()
{
  const auto* row = StoryProxy::Instance()->GetCurrentStoryConfig();
  if (!row) return;
  sConfig = row;
  storyState = StoryProxy::Instance()->GetStoryState(row->storyId);
  const bool isFree = storyState == StoryProxy::StoryState::CanStart;
  titleTxt->SetText(TextOf("travel_txt_bourn", {TextOf(row->title)}));
  timeTxt->SetText(TextOf("travel_txt_days", {Days(isFree ? row->freeTime : row->openingTime)}));
  useCountTxt->SetText(isFree ? TextOf("travel_txt_free", {}) : TextOf("travel_txt_useTicket", {1}));
  object()->SetActive(true);
  Ui::ShowsNew(*goBtn);
  isCanClose = true;
}

void StoryInfoUI::OnClose()
{
  // Ignored while a request is running, as its answer still needs this window.
  if (isCanClose) object()->SetActive(false);
}

void StoryInfoUI::OnGoBtnClick()
{
  if (!sConfig) return;
  const bool isFree = storyState == StoryProxy::StoryState::CanStart;
  // Without a ticket no request is sent.
  if (!isFree && StoryProxy::Instance()->AirTicketCount() < 1)
    return Tell::Message("travel_hint_ticketnoEnough");
  isCanClose = false;
  const auto start = GameObjectExtends::SendBtnReqeust(
      goBtn, APINameConst::StoryOpen, {AppData::USER_ID, sConfig->storyId, ServerTime::Now()});
  // Runs after success and failure alike, so a refused request doesn't leave the window locked.
  start->SetImmediate(true).Finally({this, [this] { isCanClose = true; }});
  start->Do({this, &StoryInfoUI::OnGoSuccess}, {this, &StoryInfoUI::OnGoFail});
}

void StoryInfoUI::OnGoFail(int, const std::string& msg)
{
  Tell::Message(msg);
}

void StoryInfoUI::OnGoSuccess(const std::shared_ptr<StoryAtk>& story)
{
  // An empty answer changes nothing: no ticket is taken and no window opens.
  if (!story) return;
  auto* const holder = StoryProxy::Instance();
  // Must come before UpdateStoryData, or it would clear what was just stored.
  holder->ClearStoryInfoDic();
  holder->UpdateStoryData(*story);
  // Lowers the count held here by one; a free travel leaves it alone.
  if (storyState != StoryProxy::StoryState::CanStart) holder->SetAirTicketCount(holder->AirTicketCount() - 1);
  SoundFX::Instance()->PlayFx(Sound::Sound_Plane);
  OnClose();
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::StoryDetailPanel)->Open({});
}
