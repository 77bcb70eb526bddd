/*
 * Keeps the corner buttons of the main screen and their red dots in step with the game mode and
 * with events. The constructors of the two right groups find buttons by name, subscribe and set a
 * first state; afterwards the main screen passes the mode to Set on each opening. Red dots go
 * through one helper that changes nothing during a visit. A tap on the activity button asks for
 * notices, and the answer, a failure and a timer all end in one method, which lets only the first
 * of them open the window.
 */
#include "hud/MainCornerGroups.h"

#include <algorithm>
#include <array>

#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "events/presents/ActivityProxy.h"
#include "events/presents/SignInEvent.h"
#include "items/town/DataUtility.h"
#include "items/town/FeatureProxy.h"
#include "items/town/FriendProxy.h"
#include "items/town/PlayerUtility.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "net/records/events.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderProxy.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderProxy.h"
#include "platform/base/Reflection.h"
#include "session/DataManager.h"
#include "session/MailEvent.h"
#include "social/MailProxy.h"

REFLECT(MainTopUI, Component, UserInfoMain, Top)
REFLECT(MainBottomUI, Component, Bottom)

namespace {

// Searches depth first and in the order of the children, so the first match in the layout wins
// when a name occurs twice. The starting object's own name isn't compared. An empty start or no
// match gives an empty reference.
Ref<Object> Descendant(const Ref<Object>& from, const std::string& name)
{
  if (!from) return {};
  for (Object* child : from->children()) {
    if (child->name == name) return child;
    if (const auto found = Descendant(child, name)) return found;
  }
  return {};
}

constexpr int normalTrain = 16020002, luxuryTrain = 16020003;

bool IsActivityOpen()
{
  return FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000036);
}

// Changes a red dot only in the player's own town.
void ShowHint(const Ref<Object>& button, const Args& param)
{
  // A missing button, a missing dot or an event without arguments changes nothing, so callers
  // needn't check the layout first.
  const auto hint = button ? button->Find("Hint") : Ref<Object>();
  if (hint && !param.empty() && DataManager::Instance()->Mode() == GameMode::Self)
    hint->SetActive(Arg<bool>(param, 0));
}

}  // namespace

void MainTopUI::Set(GameMode m)
{
  if (UserInfoMain) UserInfoMain->RefreshUser(m);
  Top->Show(m == GameMode::Other);
  if (m == GameMode::Self) return;
  const UserDataManager* const visited = UserDataManager::Neighbor();
  // A visited town without a user record gets the id 0; its name, icon and level are still shown.
  const int otherId = visited->user ? visited->user->userId : 0;
  Top->SetTop(PlayerUtility::ToPlayerIconStr(visited->personalInfo.playerIconId),
              SentText::Name(visited->personalInfo.nickName), visited->UserLevel(),
              FriendProxy::Instance()->GetFriendState(otherId), AppData::USER_ID, otherId);
}

void MainBottomUI::Set(GameMode m, const PersonalInfo&)
{
  Bottom->object()->SetActive(m == GameMode::Other);
  if (m == GameMode::Other) Bottom->SetBottom();
}

MainTopRightUI::MainTopRightUI(const Ref<Object>& t)
    : TopRightAnchor(t), ActivityButton(Descendant(t, "ActivityButton"))
{
  // The listeners must be in place before UpdateHint runs at the end, because it reports its
  // result through UpdateState. Otherwise this object would miss its own first report.
  On(SignInEvent::UpdateState, &MainTopRightUI::UpdateActivityState);
  On(SignInEvent::UpdateActivie, &MainTopRightUI::UpdateActivite);
  On(SignInEvent::HintChanged, &MainTopRightUI::UpdateHint);
  const auto listener = ActivityButton ? ActivityButton->Get<EventListener>() : Ref<EventListener>();
  if (listener) listener->onClick = {this, &MainTopRightUI::ActivityButtonClick};
  UpdateHint();
}

void MainTopRightUI::UpdateHint()
{
  const ActivityProxy* const activity = ActivityProxy::Instance();
  const bool isNew =
      activity->loginHintState() || activity->noticeHintState || activity->rechargeRewardState();
  // The dot isn't set here: the event comes back to UpdateActivityState, which does it. News
  // counts only while the feature is available.
  Messenger::Broadcast(SignInEvent::UpdateState, {isNew && IsActivityOpen()});
}

// Asks for the newest notices first, then opens their window, also when there is no answer: the presents are
// in it too.
void MainTopRightUI::ActivityButtonClick(Object*)
{
  constexpr float longestWait = 3;
  // Set before the request goes out, since OpenPresents does nothing while this is false.
  isAsked_ = true;
  std::make_shared<Request>(APINameConst::GameNotice, Args{AppData::USER_ID})
      ->SetImmediate(true)
      .Do({TownStay::Now(), this, &MainTopRightUI::GetNoticeSuccess},
          {TownStay::Now(), [this](int, const std::string&) { OpenPresents(); }});
  Tell::Wait(longestWait);
  // If the answer comes after 1 second, the window opens then, and at 3 seconds the timer finds
  // isAsked_ cleared. Without an answer the timer opens the window, and a later answer only
  // updates the notices.
  Defer::Seconds(longestWait, {TownStay::Now(), [this] { OpenPresents(); }});
}

void MainTopRightUI::GetNoticeSuccess(const std::shared_ptr<Vo::GmSaveNoticeList>& news)
{
  if (news && !news->noticeList.empty()) ActivityProxy::Automatic()->UpdateNoticeData(news->noticeList);
  OpenPresents();
}

// An answer that comes too late doesn't open them again, as the player may be doing something else.
void MainTopRightUI::OpenPresents()
{
  // Reads and clears the flag in one step, so that one tap can't open the window twice.
  if (!std::exchange(isAsked_, false)) return;
  // Ends the waiting that the tap began, which may have time left.
  Tell::Continue();
  Messenger::Broadcast(SignInEvent::OpenSignInPanel);
}

void MainTopRightUI::UpdateActivityState(const std::string&, const Args& param)
{
  ShowHint(ActivityButton, param);
}

void MainTopRightUI::UpdateActivite(const std::string&, const Args& param)
{
  // This switches the whole button, whereas UpdateActivityState changes only the dot on it.
  if (ActivityButton && DataManager::Instance()->Mode() == GameMode::Self)
    ActivityButton->SetActive(Arg<bool>(param, 0));
}

void MainTopRightUI::Set(GameMode m)
{
  if (!ActivityButton) return;
  ActivityButton->SetActive(m == GameMode::Self && KelEngine::UI::UIModule::Exists("SignInPanel") &&
                            IsActivityOpen());
}

MainBottomRightUI::MainBottomRightUI(const Ref<Object>& t)
    : RightAnchor(t),
      MailButton(Descendant(t ? t->parent() : t, "MailButton")),  // it may be in another corner of the layout
      OrderButton(Descendant(t, "OrderButton")),
      TrainButton(Descendant(t, "TrainButton"))
{
  const auto mail = MailButton ? MailButton->Get<EventListener>() : Ref<EventListener>();
  if (mail)
    mail->onClick = Delegate<void(Object*)>([](Object*) { Messenger::Broadcast(MailEvent::OpenMailPanel); });
  On(MailEvent::UpdateUnreadMailState, &MainBottomRightUI::UpdateMailState);
  UpdateMailRed();
  On(OrderEvent::ButtonRedHint, &MainBottomRightUI::OrderButtonRedHint);
  // Calls the handler as if the event had come, because orders may have become ready before
  // anybody listened here.
  OrderButtonRedHint(OrderEvent::ButtonRedHint, {AreOrdersReady()});
  On(TrainOrderEvent::TrainButtonRedHint, &MainBottomRightUI::TrainOrderButtonRedHint);
  TrainOrderButtonRedHint();
}

// The main screen calls this again on each opening in the own town, as ShowHint drops the mail
// events that arrive during a visit.
void MainBottomRightUI::UpdateMailRed()
{
  UpdateMailState(MailEvent::UpdateUnreadMailState, {MailProxy::Automatic()->HasUnread()});
}

bool MainBottomRightUI::AreOrdersReady()
{
  OrderProxy* const own = OrderProxy::Instance();
  const auto board = own->GetBoardById(OrderProxy::letterBoard, true);
  // Without a board nothing counts as ready, and the dot goes out.
  return board && own->HasSomethingToDo(*board);
}

void MainBottomRightUI::UpdateMailState(const std::string&, const Args& param)
{
  ShowHint(MailButton, param);
}

void MainBottomRightUI::OrderButtonRedHint(const std::string&, const Args& param)
{
  ShowHint(OrderButton, param);
}

void MainBottomRightUI::TrainOrderButtonRedHint()
{
  // One train with something to do is enough, and a train without a record is passed over. If
  // neither has anything, false is sent on and the dot goes out.
  const bool isUseful = std::ranges::any_of(std::array{normalTrain, luxuryTrain}, [](int board) {
    const auto train = TrainOrderProxy::Automatic()->GetTrainOrderInfoByBoardId(board, true);
    return train && train->IsVisTrainRedPoint();
  });
  ShowHint(TrainButton, {isUseful});
}

void MainBottomRightUI::Set(GameMode m)
{
  // Only the mail button depends on the mode here; the order and train buttons aren't touched.
  if (MailButton) MailButton->SetActive(m == GameMode::Self);
}
