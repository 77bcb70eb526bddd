// The part of `PartyPanel` for stages, tasks and guests, and for other players' fairs.

#include <algorithm>

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/tools/UILabelX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/party/PartyConfigManage.h"
#include "events/party/PartyGridItem.h"
#include "events/party/PartyPanel.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Format.h"
#include "ui/parts/CellUtility.h"
#include "ui/parts/CustomIcon.h"
#include "ui/parts/GameMainUIEvent.h"

namespace {

using KelEngine::UI::UIModule;

constexpr const char *green = "30F430FF", *red = "FF362EFF";

std::string OutOf(int count, size_t all)
{
  return std::to_string(count) + "/" + std::to_string(all);
}

// Green means that all seats are taken, red that some aren't: 3 guests on 5 seats give a red
// "3/5", 5 guests a green "5/5".
void ShowGuestCount(const Ref<Label>& label)
{
  const PartyProxy* const fair = PartyProxy::Automatic();
  const int guests = fair->joinPeople(), seats = fair->joinPeopleMax();
  UILabelX::CustomText(label, guests == seats ? green : red, OutOf(guests, static_cast<size_t>(seats)));
}

// The scroll view must have a child called "grids" that carries the layout; the result of `Find`
// is used unchecked.
Ref<GridLayout> GridOf(const Ref<ScrollView>& view)
{
  return view->object()->Find("grids")->Get<GridLayout>();
}

// Shows the seats of the fair in the present town, with a guest or empty.
void ShowSeats(const Ref<ScrollView>& view, const Ref<Object>& pattern)
{
  const PartyProxy* const fair = PartyProxy::Automatic();
  const auto seats = CellUtility::ResizeByTemplate(GridOf(view), pattern, fair->joinPeopleMax());
  for (size_t i = 0; i < seats.size(); i++) {
    const auto icon = seats[i]->Get<CustomIcon>();
    // `Get` yields a pointer to the entry, and the entry itself may be empty too. A seat counts as
    // taken only if both are there.
    const auto* guest = fair->curActivityParty ? fair->curActivityParty->friends.Get(i) : nullptr;
    const bool isTaken = guest && *guest;
    if (isTaken) {
      icon->SetItemName(SentText::Name((*guest)->townName));
      icon->SetCountString(std::to_string((*guest)->userLevel));
      icon->SetSpriteName("player_icon_" + std::to_string((*guest)->headImgId));
    }
    // An empty seat doesn't reset name, level or picture, so these two flags alone have to mark it
    // as empty.
    icon->SetNeedBkground(!isTaken);
    icon->SetIsEmpty(!isTaken);
  }
}

// The reason why the player can't join this fair, or "".
std::string WhyNoGuest(const PartyProxy& fair)
{
  // The level is judged by the player's own fair, while seats and time come from the fair being
  // visited. The first reason that applies wins, so a player who has joined reads that, even if
  // the fair is full by now.
  const PartyProxy* const own = PartyProxy::Instance();
  if (!own->IsUnlocked()) return TextOf("extensions_unlockLevel", {own->getUnlockLv()});
  if (fair.IsInFriends()) return TextOf("party_joined");
  // A full fair and one that is out of time share the same text.
  const bool hasSeat = fair.joinPeople() < fair.joinPeopleMax() && fair.IsInTime();
  return hasSeat ? "" : TextOf("party_enoughfriendsnow");
}

}  // namespace

// Another player's fair

void PartyPanel::InviteFriends_refresh()
{
  const auto& view = inviteFriendsPanel;
  const PartyProxy* const fair = PartyProxy::Automatic();
  inviteFriends->SetActive(true);
  const auto join = view.btnJoin->object()->Get<CustomButton>();
  // An empty reason leaves the button usable; any other text says why it isn't.
  join->SetUsable(WhyNoGuest(*fair));
  // Must follow `SetUsable`, whose verdict knows nothing of a request under way.
  if (isSending_) join->SetBtnEnable(false);
  ShowGuestCount(view.titleFriendNum);
  const auto& rewards = PartyConfigManage::partyConfig->joinRewardss;
  // Only the first reward has a place in this view; `JoinPartyCallback` gives all of them.
  if (!rewards.empty()) {
    const EntityData first(rewards.front().itemEntityId, rewards.front().value);
    view.rewardUISprite->spriteName = ID::IIcon(first.itemDefId);
    view.rewardNum->SetText(std::to_string(first.count));
  }
  ShowSeats(view.scrollView, view.CustomIcom);
  view.scrollView->ResetPosition();
}

void PartyPanel::btnJoin_InviteFriends(Object*)
{
  const PartyProxy* const own = PartyProxy::Instance();
  // The limit on joining belongs to the player, so it is read from the own proxy and not from that
  // of the visited town.
  if (own->getCurJoinCount() >= own->getMaxJoinCount()) return Tell::Message("party_helplimit");
  const auto* event = PartyConfigManage::GetEventConfig();
  const auto& host = UserDataManager::Neighbor()->user;
  if (!event || !host) return;
  isSending_ = true;
  inviteFriendsPanel.btnJoin->object()->Get<CustomButton>()->SetBtnEnable(false);
  const Args parameters{AppData::USER_ID, event->indexId, host->userId, ServerTime::Now()};
  std::make_shared<Request>(APINameConst::ActivityJoinParty, parameters)
      ->Finally({this,
                 [this] {
                   // Has to be cleared before the refresh, which would otherwise switch the button
                   // off again and leave it so.
                   isSending_ = false;
                   Refresh();
                 }})
      .Do({TownStay::Now(), this, &PartyPanel::JoinPartyCallback});
}

void PartyPanel::JoinPartyCallback(const std::shared_ptr<Vo::ActivityPartyVo>& answer)
{
  if (!answer) return;
  // The list is taken over and redrawn before the code is looked at, so a player who is turned
  // away also sees who has the seats now.
  PartyProxy::TakeParties(answer->activityPartyList);
  PartyProxy::Automatic()->onRefreshCall();
  PartyProxy::Automatic()->OnRefreshCallMap();
  // Any code but 0 ends here: no reward, and the join isn't counted.
  if (answer->code != 0) return Tell::Confirm("party_enoughfriendsnow");
  // Counts the join locally in the player's own fair; there is nothing to count in if the player
  // has none.
  if (const auto& own = PartyProxy::Instance()->curActivityParty) own->joinCount++;
  EntityList rewards;
  for (const auto& reward : PartyConfigManage::partyConfig->joinRewardss)
    rewards.emplace_back(reward.itemEntityId, reward.value);
  AddItems(rewards);
}

// The player's own fair

void PartyPanel::CurrentStage_refresh()
{
  const auto& view = currentStagePanel;
  const PartyProxy* const fair = PartyProxy::Automatic();
  const auto& gifts = PartyConfigManage::partyConfig->phaseRewardss;
  const auto stage = static_cast<size_t>(fair->curPhase());
  // A negative phase becomes a huge number in the cast, so this one test catches both ends. The
  // view then stays hidden, as `SetPartyState` has switched all of them off.
  if (stage >= gifts.size()) return;
  currentStage->SetActive(true);
  const EntityData gift(gifts[stage].itemEntityId, gifts[stage].value);
  view.itemIcon->spriteName = ID::IIcon(gift.itemDefId);
  view.itemNum->SetText(std::to_string(gift.count));
  view.item->offset = UITipHelper::ItemOffset;
  view.item->Set(gift.itemDefId);
  view.picture->spriteName = fair->getResources();
  // The lists have their own method so that a claimed task can redraw them alone; the scroll
  // positions are reset only here, on a full refresh.
  CurrentStage_refreshScrollView();
  view.scrollViewCurrentStage->ResetPosition();
  view.scrollViewInviteFriends->ResetPosition();
}

void PartyPanel::CurrentStage_refreshScrollView()
{
  const auto& view = currentStagePanel;
  const PartyProxy* const fair = PartyProxy::Automatic();
  // The proxy's delegate can also call this directly, so it can't count on a fair being there.
  if (!fair->curActivityParty) return;
  ShowGuestCount(view.titleFriendNum);
  view.waitingHint->SetActive(fair->joinPeople() < fair->joinPeopleMax());
  const size_t stages = PartyConfigManage::partyConfig ? PartyConfigManage::partyConfig->durations.size() : 0;
  // Phases count from 0, the display from 1. With three durations, phase 0 reads "1/3", and phase
  // 2 reads a green "3/3" and turns the button's text from next to end.
  const int stage = fair->curPhase() + 1;
  const bool isLast = stage == static_cast<int>(stages);
  if (isLast) {
    UILabelX::CustomText(view.titleCurrentStageNum, green, OutOf(stage, stages));
  } else {
    view.titleCurrentStageNum->SetText(OutOf(stage, stages));
  }
  for (const auto& name : {view.btn_next_stateNoTimeout_name, view.btn_next_stateTimeout_name})
    name->SetText(TextOf(isLast ? "party_button_end" : "common_button_next"));
  const auto& tasks = fair->curActivityParty->taskIds;
  const auto cells = CellUtility::ResizeByTemplate(GridOf(view.scrollViewCurrentStage), view.gridItem,
                                                   static_cast<int>(tasks.size()));
  // `taskIds` is a map whose keys aren't positions, so a separate counter walks through the cells.
  size_t next = 0;
  for (const auto& [key, task] : tasks) cells[next++]->Get<PartyGridItem>()->Show(task);
  ShowSeats(view.scrollViewInviteFriends, view.CustomIcom);
  ShowGift();
}

void PartyPanel::EverySecondOfStage()
{
  const int left = PartyProxy::Automatic()->getEndTime();
  // Closes the window one second early. `EnterNextPhase` uses the same limit and sends nothing
  // with less than 2 seconds left.
  if (left <= 1) return UIModule::Instance()->CloseWindow(WindowName::PartyPanel);
  currentStagePanel.titleDurationTime->SetText(
      TimeStringFormat::Format(left, TimeStringFormat::Mode_Simple2));
  ShowGift();
}

// Shows whether the stage's extra gift can still be won, was won, or is lost. When the stage is complete, a
// button leads to the next one.
void PartyPanel::ShowGift()
{
  const auto& view = currentStagePanel;
  const PartyProxy* const fair = PartyProxy::Automatic();
  // The gift is won if all tasks are done in time, and still running if it isn't won and at least
  // a second is left. With 120 seconds left and a task open, the countdown shows; when the last
  // task is done in time, the countdown gives way to the button. Done too late, with no time left,
  // `stateTimeout` appears with its own button. With no time left and tasks still open, neither
  // state is shown.
  const bool isDone = fair->isFinishAllTask(), isWon = isDone && fair->IsInTime();
  const bool isRunning = !isWon && fair->getRewardTime() >= 1;
  view.stateNoTimeout->SetActive(isWon || isRunning);
  view.stateTimeout->SetActive(isDone && !isWon && !isRunning);
  view.getRewardTitle->object()->SetActive(isWon);
  view.timeRewardTitle->object()->SetActive(!isWon);
  view.btn_next_stateNoTimeout->object()->SetActive(isWon);
  view.timeRewardTitleTime->object()->SetActive(!isWon);
  // With 300 seconds for the gift but only 120 until the fair ends, the label counts down from
  // 120.
  if (isRunning)
    view.timeRewardTitleTime->SetText(TimeStringFormat::Format(
        std::min(fair->getRewardTime(), fair->getEndTime()),  // the fair may end first
        TimeStringFormat::Mode_Simple2));
}

void PartyPanel::EnterNextPhase(Object* clicked)
{
  const auto* event = PartyConfigManage::GetEventConfig();
  if (!event || PartyProxy::Automatic()->getEndTime() < 2) return;
  // Both next buttons lead here, so the clicked object tells which one to lock until the request
  // ends.
  const auto button = clicked->Get<CustomButton>();
  button->SetBtnEnable(false);
  const Args parameters{AppData::USER_ID, event->indexId, ServerTime::Now()};
  std::make_shared<Request>(APINameConst::ActivityEnterNextPhase, parameters)
      ->Finally({this, [button] { button->SetBtnEnable(true); }})
      .Do({TownStay::Now(), this, &PartyPanel::EnterNextPhaseCallback});
}

// Gives the extra gift of the last stage, if the server's list contains it.
void PartyPanel::EnterNextPhaseCallback(const std::shared_ptr<PartyProxy::Parties>& parties)
{
  if (!parties) return;
  // Must come before the loop: the phase and the won gifts below are those of the new list.
  PartyProxy::TakeParties(*parties);
  PartyProxy* const own = PartyProxy::Instance();
  const auto& gifts = PartyConfigManage::partyConfig->phaseRewardss;
  // The conditional yields a temporary copy that lives as long as the loop, and an empty map if
  // there is no fair.
  for (const auto& [key, stage] :
       own->curActivityParty ? own->curActivityParty->limitRewards : Vo::IntMap()) {
    // Only the stage just left counts, so gifts of earlier stages aren't given again. On moving
    // from phase 1 to 2, the entry with the value 1 matches. In phase 0 the match would be -1,
    // which the cast turns into a number far beyond the list.
    const bool isNew = stage == own->curPhase() - 1 && static_cast<size_t>(stage) < gifts.size();
    if (isNew) AddItem(gifts[stage].itemEntityId, gifts[stage].value);
  }
  // The new stage begins before the window and the map are redrawn, so that both show it.
  own->BeginStage();
  own->onRefreshCall();
  own->OnRefreshCallMap();
  Messenger::Broadcast(GameMainUIEvent::RefreshBtnsVisible);
}
