/*
 * Drives the window of the fair: it asks `PartyProxy` for the current state, hides all views and
 * fills the one that fits. Refreshes come from opening the window, from the proxy's delegates,
 * which are set only between `OnOpen` and `onClose`, and from a call by name. A clock in `Update`
 * renews the countdowns once a second. Presents are claimed through a request, and its answer
 * gives the things, updates the proxy and then redraws. `isSending_` outlives such redraws, so
 * that a button stays off while its request is under way.
 */
#include "events/party/PartyPanel.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TownStay.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/party/PartyConfigManage.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "ui/parts/CellUtility.h"
#include "ui/parts/CustomIcon.h"
#include "ui/parts/GameMainUIEvent.h"

// `Refresh` stands among the fields because it is called by name; without it here, that call
// wouldn't find it.
REFLECT(PartyPanel, UIBasePanel, startView, valentimesDay, inviteFriends, currentStage, panelTitle,
        startViewPanel, valentimesDayPanel, inviteFriendsPanel, currentStagePanel, Refresh)

namespace {

using KelEngine::UI::UIModule;

void SetText(const Ref<Label>& label, const char* id)
{
  // An empty id clears the label instead of being looked up as a text.
  label->SetText(*id ? TextOf(id) : "");
}

// Works for any list whose entries have `itemEntityId` and `value`, such as the stage gifts and
// the opening presents.
template <class Gains>
EntityList EntitiesOf(const Gains& gains)
{
  EntityList entities;
  for (const auto& gain : gains) entities.emplace_back(gain.itemEntityId, gain.value);
  return entities;
}

}  // namespace

void PartyPanel::InitPanel()
{
  // The clicks are added here and not in `OnOpen`, which would add them again each time the window
  // opens.
  UIBasePanel::InitPanel();
  SetTexts();
  valentimesDayPanel.btnOk->onClick += {this, &PartyPanel::btnOk_ValentimesDay};
  inviteFriendsPanel.btnJoin->onClick += {this, &PartyPanel::btnJoin_InviteFriends};
  currentStagePanel.btn_next_stateNoTimeout->onClick += {this, &PartyPanel::BtnNextNoTimeout};
  currentStagePanel.btn_next_stateTimeout->onClick += {this, &PartyPanel::BtnNextTimeout};
  Refresh();
}

void PartyPanel::SetTexts()
{
  const auto& stage = currentStagePanel;
  SetText(panelTitle, "party_theme_1");
  SetText(startViewPanel.labelOpen, "party_nextparty");
  SetText(startViewPanel.btnOkName, "common_button_ok");
  SetText(inviteFriendsPanel.titleFriend, "party_invite");
  SetText(inviteFriendsPanel.reward, "party_reward:");
  SetText(inviteFriendsPanel.btnJoinName, "party_join");
  SetText(stage.titleFriend, "party_invite");
  SetText(stage.titleCurrentStage, "party_currentstage");
  SetText(stage.titleDuration, "party_duration");
  SetText(stage.timeRewardTitle, "party_timereward");
  SetText(stage.getRewardTitle, "party_congratulation");
}

void PartyPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  SetTexts();  // again, as the player may have changed the language
  Refresh();
  PartyProxy* const fair = PartyProxy::Automatic();
  // Assigned, not added, so opening the window again doesn't double the calls. `onClose` clears
  // both.
  fair->onRefreshCall = {this, &PartyPanel::Refresh};
  fair->onRefreshScrollViewCall = {this, &PartyPanel::CurrentStage_refreshScrollView};
}

void PartyPanel::onClose()
{
  UIBasePanel::onClose();
  PartyProxy* const fair = PartyProxy::Automatic();
  // Otherwise the proxy would go on refreshing a closed window.
  fair->onRefreshCall = fair->onRefreshScrollViewCall = {};
}

void PartyPanel::Refresh()
{
  SetPartyState();
}

void PartyPanel::SetPartyState()
{
  // All views go off first, as each case only switches its own on. A case that returns early
  // therefore leaves none of them visible.
  for (const auto& view : {startView, valentimesDay, inviteFriends, currentStage}) view->SetActive(false);
  curPartyState = PartyProxy::Automatic()->curPartyState();
  switch (curPartyState) {
    case PartyState::SyncingData:
      SyncingDataView_Refresh();
      break;
    case PartyState::StartViewNone:
      StartViewNone_Refresh();
      break;
    case PartyState::StartViewPreview:
      StartViewPreview_refresh();
      break;
    case PartyState::ValentimesDayReceive:
      ValentimesDayReceive_refresh();
      break;
    case PartyState::ValentimesDayPreview:
      ValentimesDayPreview_refresh();
      break;
    case PartyState::InviteFriends:
      InviteFriends_refresh();
      break;
    case PartyState::CurrentStage:
      CurrentStage_refresh();
      break;
    case PartyState::EndGetRewardView:
      EndGetRewardView_refresh();
      break;
  }
  // Fills the countdown at once; otherwise it would show an old time until the next full second.
  // For a stage that is nearly over, this call also closes the window.
  EverySecond();
}

void PartyPanel::Update()
{
  // Compares whole seconds and stores the new one in the same step. From 12.9 to 13.1 the second
  // changes from 12 to 13 and the work runs; from 13.1 to 13.8 it doesn't.
  if (const int second = static_cast<int>(Clock::time); second != std::exchange(refreshOldTime, second))
    EverySecond();
}

void PartyPanel::EverySecond()
{
  if (curPartyState == PartyState::CurrentStage) EverySecondOfStage();
  if (curPartyState != PartyState::StartViewPreview) return;
  const int left = PartyProxy::Automatic()->getOpenTime();
  startViewPanel.openTime->SetText(TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple2));
}

// Before the fair

void PartyPanel::ShowStart(const std::string& closed)
{
  startView->SetActive(true);
  // `closed` is the id of the text that says why there is no fair; an empty one means that a fair
  // is announced, and the opening label is shown instead.
  const bool isAnnounced = closed.empty();
  startViewPanel.labelOpen->object()->SetActive(isAnnounced);
  startViewPanel.labelClose->object()->SetActive(!isAnnounced);
  SetText(startViewPanel.labelClose, closed.c_str());
}

// Presents

void PartyPanel::ValentimesDayPreview_refresh()
{
  ShowPresents("party_1", "party_subtitle_1", "party_des_1", "common_button_ok",
               EntitiesOf(PartyConfigManage::partyConfig->phaseRewardss));
}

void PartyPanel::ValentimesDayReceive_refresh()
{
  ShowPresents("party_1", "party_subtitle_2", "party_des_2", "common_button_receive",
               EntitiesOf(PartyConfigManage::partyConfig->unlockElements));
}

void PartyPanel::EndGetRewardView_refresh()
{
  const EntityList all = EntitiesOf(PartyConfigManage::partyConfig->phaseRewardss);
  EntityList won;
  if (const auto& fair = PartyProxy::Instance()->curActivityParty) {
    for (const auto& [key, stage] : fair->limitRewards) {
      // The values in `limitRewards` are positions in the list of stage gifts. With three gifts
      // and the values 0 and 2, the first and the third were won; a value outside the list is
      // skipped.
      if (stage >= 0 && stage < static_cast<int>(all.size())) won.push_back(all[stage]);
    }
  }
  ShowPresents("party_congratulation", "party_timereward", "", "common_button_ok", won);
}

void PartyPanel::ShowPresents(const char* title, const char* top, const char* text, const char* button,
                              const EntityList& presents)
{
  const auto& view = valentimesDayPanel;
  valentimesDay->SetActive(true);
  // The button is set afresh on each refresh, so a request under way has to be taken into account
  // here, or a redraw would switch it on too early.
  view.btnOk->object()->Get<CustomButton>()->SetBtnEnable(!isSending_);
  SetText(view.title, title);
  SetText(view.top, top);
  SetText(view.text, text);
  SetText(view.btnOkName, button);
  const auto grid = view.scrollView->object()->Find("grids")->Get<GridLayout>();
  // Asks for one cell for each present, so that `cells[i]` and `presents[i]` belong together.
  const auto cells = CellUtility::ResizeByTemplate(grid, view.CustomIcom, static_cast<int>(presents.size()));
  for (size_t i = 0; i < cells.size(); i++) {
    const int item = presents[i].itemDefId;
    const auto icon = cells[i]->Get<CustomIcon>();
    icon->SetItemName(ID::ItemName(item));
    icon->SetCountString(std::to_string(presents[i].count));
    icon->SetSpriteName(ID::IIcon(item));
    const auto tip = cells[i]->Get<TipsBehaviour>();
    tip->offset = UITipHelper::ItemOffset;
    tip->Set(item);
  }
  view.scrollView->ResetPosition();
}

void PartyPanel::btnOk_ValentimesDay(Object*)
{
  // One button serves three states: it claims the opening presents, moves on from the preview, or
  // closes the window after the final rewards.
  if (curPartyState == PartyState::ValentimesDayReceive) return ReceiveWelcome();
  if (curPartyState != PartyState::ValentimesDayPreview)
    return UIModule::Instance()->CloseWindow(WindowName::PartyPanel);
  // The refresh asks the proxy for the state again, so the flag has to be set before it.
  PartyProxy::Automatic()->SetisPreviewReward(true);
  Refresh();
}

// The player gets the presents after the server has answered. If the call fails, the player can try again.
void PartyPanel::ReceiveWelcome()
{
  const auto* event = PartyConfigManage::GetEventConfig();
  const EntityList presents = EntitiesOf(PartyConfigManage::partyConfig->unlockElements);
  // Without a current event, or if the check refuses the presents, nothing is sent and the button
  // stays on.
  if (!event || !EntityManager::Instance()->Checks(presents)) return;
  const auto button = valentimesDayPanel.btnOk->object()->Get<CustomButton>();
  // Disabling the button alone isn't enough, as `ShowPresents` sets it again; the flag carries the
  // lock over a redraw.
  isSending_ = true;
  button->SetBtnEnable(false);
  const Args parameters{AppData::USER_ID, event->indexId, ServerTime::Now()};
  std::make_shared<Request>(APINameConst::ActivityGetPartyInitRewards, parameters)
      ->Finally({this,
                 [this, button] {
                   isSending_ = false;
                   button->SetBtnEnable(true);
                 }})
      .Do({TownStay::Now(), this, &PartyPanel::GetPartyInitRewardsCallback});
}

void PartyPanel::GetPartyInitRewardsCallback(const std::shared_ptr<PartyProxy::Parties>& parties)
{
  // Without a parsed answer nothing is given, and the view still offers the presents.
  if (!parties) return;
  AddItems(EntitiesOf(PartyConfigManage::partyConfig->unlockElements));
  PartyProxy::TakeParties(*parties);
  // The stage begins from the list that was just taken over, and the redraw comes last so that it
  // shows the new state.
  PartyProxy::Automatic()->BeginStage();
  PartyProxy::Automatic()->onRefreshCall();
  Messenger::Broadcast(GameMainUIEvent::RefreshBtnsVisible);
}

int PartyPanel::AddItem(const std::string& entityId, int count)
{
  AddItems({EntityData(entityId, count)});
  return count;
}

// The things fly from the middle of the screen.
void PartyPanel::AddItems(const EntityList& gains)
{
  // On a screen of 1920 by 1080 this is (960, 540, 0).
  const Vec3 middle(static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2, 0);
  EntityManager::Instance()->Do(gains, EntityParam().SpecifyPos(middle).AddAnyWay());
}
