#include "social/MailHandler.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/player.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "core/time/HeartBeat.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/EntityParam.h"
#include "items/town/DataUtility.h"
#include "items/town/FeatureProxy.h"
#include "items/town/FriendGetUserFriendsReq.h"
#include "items/town/FriendProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Json.h"
#include "platform/scene/Show.h"
#include "session/GameEnterEvent.h"
#include "session/LoginSteps.h"
#include "session/MailEvent.h"
#include "social/MailUnreadX.h"
#include "ui/dialogs/ConfirmPanel.h"

REGISTER SessionParts::Handler(HandlerPlace::Mail, [] { return std::make_unique<MailHandler>(); });

using Heartbeat::HeartBeat;
using KelEngine::UI::UIModule;

namespace {

void TellNews()
{
  Messenger::Broadcast(MailEvent::UpdateUnreadMailState, {MailProxy::Automatic()->HasUnread()});
}

REGISTER GameBubble::Part([](const Vo::IntMap& news) {
  if (GameBubble::IsSet(news, "mailBubbleState")) MailProxy::Automatic()->bServerHaveUnRead = true;
  TellNews();
});

template <class T>
Args List(const std::vector<T>& records)
{
  return Args(records.begin(), records.end());
}

// The unread letters, the read ones, and the friends to whom the player can write.
Args Lists()
{
  MailProxy* const letters = MailProxy::Automatic();
  const FriendProxy* const known = FriendProxy::Instance();
  Args readers;
  for (const auto& [id, info] : known->GetFriendInfos()) {
    if (info->userId != known->RobotFriendUID()) readers.push_back(info);
  }
  return {List(letters->unReadList()), List(letters->ReadList()), readers};
}

void CallPanel(const char* method, const Args& args = {})
{
  UIModule::Instance()->CallInterface(WindowName::MailPanel, method, args);
}

void FetchFriends(const Delegate<void()>& fetched = {})
{
  std::make_shared<FriendGetUserFriendsReq>(FriendProxy::Instance()->SelfID())->Do([fetched] { fetched(); });
}

void UpdateFriends()
{
  if (FeatureProxy::Automatic()->IsAvailable(FeatureCategory::SYS_ID_17000033)) FetchFriends();
}

// Begins a letter to this player. Returns false when this player isn't a friend.
bool WriteTo(int userId)
{
  const auto* reader = FriendProxy::Instance()->GetFriendInfos().Get(userId);
  if (!reader) return false;
  CallPanel("UpdateData", Lists());
  CallPanel("SwitchTab", {MailEvent::WriteMail});
  CallPanel("SelectFriend", {*reader});
  return true;
}

void Confirm(const char* textId)
{
  Messenger::Broadcast(ConfirmEvent::OpenConfirmPanel, {TextOf(textId)});
}

}  // namespace

MailHandler::MailHandler()
{
  On(MailEvent::OpenMailPanel, Delegate<void(const Args&)>(this, [this](const Args& args) {
       OpenMailPanel(Arg<std::shared_ptr<Vo::FriendInfo>>(args, 0));
     }));
  On(MailEvent::OpenReadMailPanel,
     [](const Args& args) { UIModule::Instance()->GetWindow(WindowName::MailReadPanel)->Open(args); });
  On(MailEvent::SwitchTab, &MailHandler::SwitchTab);
  On(MailEvent::SelectFriend, [](const Args& args) { CallPanel("SelectFriend", args); });
  On(MailEvent::ReadMail, &MailHandler::ReadMail);
  On(MailEvent::BackToWriteMail, &MailHandler::BackToWriteMail);
  On(MailEvent::ClickAll, &MailHandler::ClickAll);
  On(MailEvent::SelectMailToDelete, &MailHandler::SelectMailToDelete);
  On(MailEvent::DeleteMail, &MailHandler::DeleteMail);
  On(MailEvent::DragUnreadPanelToEnd, &MailHandler::FetchUnread);
  On(MailEvent::DragReadPanelToEnd, &MailHandler::FetchRead);
  On(MailEvent::SendMail, &MailHandler::SendMail);
  On(GameEnterEvent::LoginSuccess, &MailHandler::BeginBubble);
  On(MailEvent::CancelBubble, &MailHandler::CancelBubble);
  On(GlobalEvent::ChangeLanguage, &MailHandler::TellLanguage);
}

// Opens the window with the letters that are known, and asks for the others.
void MailHandler::OpenMailPanel(const std::shared_ptr<Vo::FriendInfo>& reader)
{
  MailProxy* const letters = MailProxy::Automatic();
  if (!letters->bInitServerUnRead || letters->bServerHaveUnRead) FetchUnread();
  if (!letters->bInitServerRead) FetchRead();
  letters->bDeleteMode = false;
  letters->SetCheckState(false);
  Args args = Lists();
  if (reader) args.push_back(reader);
  UIModule::Instance()->GetWindow(WindowName::MailPanel)->Open(args);
}

// If an answer never came, its tab still says that it is loading. So ask again.
void MailHandler::SwitchTab(const Args& args)
{
  const MailProxy* const letters = MailProxy::Automatic();
  if (!letters->bInitServerUnRead) FetchUnread();
  if (!letters->bInitServerRead) FetchRead();
  CallPanel("SwitchTab", args);
}

// The server begins with the oldest letter, but the list with the newest. So this fetches page after page
// until all are there. The last known letter is fetched again, because a letter may have been read on the
// server meanwhile.
void MailHandler::FetchUnread()
{
  MailProxy* const letters = MailProxy::Automatic();
  if (bInitServerUnReading || (letters->bInitServerUnRead && !letters->bServerHaveUnRead)) return;
  bInitServerUnReading = true;
  const int held = static_cast<int>(letters->m_DicUnreadMails.size());
  std::make_shared<Request>(APINameConst::MailGetUnreadList,
                            Args{AppData::USER_ID, held - 1, MailProxy::GetServerNum})
      ->SetImmediate(true)
      .Finally({this, [this] { bInitServerUnReading = false; }})
      .Do({TownStay::Now(), [this](const Value& answer) {
             AddPage(answer, true);
             if (MailProxy::Automatic()->bServerHaveUnRead) FetchUnread();
           }});
}

void MailHandler::FetchRead()
{
  MailProxy* const letters = MailProxy::Automatic();
  if (bInitServerReading || !letters->bServerHaveRead) return;
  bInitServerReading = true;
  const int held = static_cast<int>(letters->m_DicReadMails.size());
  std::make_shared<Request>(APINameConst::MailGetReadList,
                            Args{AppData::USER_ID, held, MailProxy::GetServerNum})
      ->SetImmediate(true)
      .Finally({this, [this] { bInitServerReading = false; }})
      .Do([](const Value& answer) { AddPage(answer, false); });
}

// The letters are in the first member of the answer. Its name doesn't matter.
void MailHandler::AddPage(const Value& answer, bool bUnread)
{
  using Letters = Vo::MapOf<Vo::MailUnread>;
  const Json lists = answer.As<Json>();
  const auto page = lists.isObject() && lists.size() > 0
                        ? *DataUtility::CopyDataStructure<Letters>(lists.members().begin()->second)
                        : Letters();
  MailProxy* const letters = MailProxy::Automatic();
  const auto& held = bUnread ? letters->m_DicUnreadMails : letters->m_DicReadMails;
  const size_t before = held.size();
  for (const auto& [id, letter] : page) {
    // The player may have read it after the request was sent. Then it must not come back with its things.
    const bool isRead = letter && letters->m_DicReadMails.contains(letter->mailId);
    if (!bUnread || !isRead) letters->AddMail(letter, bUnread);
  }
  // A page without any new letter is the last one, even if it is full. Otherwise it would be fetched for
  // ever.
  const bool hasMore = page.size() >= MailProxy::GetServerNum && held.size() > before;
  (bUnread ? letters->bInitServerUnRead : letters->bInitServerRead) = true;
  (bUnread ? letters->bServerHaveUnRead : letters->bServerHaveRead) = hasMore;
  // If more unread letters follow at once, the list changes only when they are all there.
  if (!bUnread || !hasMore) CallPanel("UpdateData", Lists());
  TellNews();
}

// Takes the things out of the letter and moves it to the read ones.
void MailHandler::ReadMail(const MailPtr& letter)
{
  UIModule::Instance()->CloseWindow(WindowName::MailReadPanel);
  if (letter->bHaveRead) return;
  const EntityList things = MailUnreadX::Things(*letter);
  if (!EntityManager::Instance()->Checks(things)) return;  // it tells the player which store is full
  MailProxy* const letters = MailProxy::Automatic();
  const auto undo = [=](int, const std::string&) {
    EntityBehaviourUtil::TakeBack(things);
    letters->DelMail(letter, false);
    letters->AddMail(letter, true);
    CallPanel("UpdateData", Lists());
    TellNews();
  };
  std::make_shared<Request>(APINameConst::MailReceiveAnnex, Args{AppData::USER_ID, letter->mailId})
      ->Do({}, undo);
  EntityManager::Instance()->Do(things, EntityParam().AddAnyWay());
  letters->DelMail(letter, true);
  letters->AddMail(letter, false);
  CallPanel("UpdateData", Lists());
  if (!things.empty()) Tell::Dialog("mail_claim_txt");
  Messenger::Broadcast(MailEvent::UpdateUnreadMailState, {!letters->unReadList().empty()});
}

void MailHandler::BackToWriteMail(const MailPtr& letter)
{
  UIModule::Instance()->CloseWindow(WindowName::MailReadPanel);
  if (WriteTo(letter->senderId)) return;
  // The sender may have become a friend since the friends were fetched.
  FetchFriends({TownStay::Now(), [sender = letter->senderId] {
                  if (!WriteTo(sender)) Confirm("mail_friend_txt1");
                }});
}

void MailHandler::ClickAll()
{
  MailProxy* const letters = MailProxy::Automatic();
  letters->SetCheckState(letters->bHaveNotChecked());
}

void MailHandler::SelectMailToDelete(const MailPtr& letter)
{
  letter->bChecked = !letter->bChecked;
  CallPanel("UpdateReadMail");
}

void MailHandler::DeleteMail()
{
  const std::vector<int> ids = MailProxy::Automatic()->DeleteSelectReadMail();
  const std::string list = Json::List(std::vector<Json>(ids.begin(), ids.end())).ToText();
  std::make_shared<Request>(APINameConst::MailDelete, Args{AppData::USER_ID, list})->Do();
  CallPanel("UpdateData", Lists());
}

void MailHandler::SendMail(const std::shared_ptr<Vo::FriendInfo>& reader, const std::string& title,
                           const std::string& content)
{
  if (!FriendProxy::Instance()->GetFriendInfos().contains(reader->userId)) return Confirm("mail_friend_txt1");
  if (std::exchange(isSending_, true)) return;
  // The text stays in the window until the server has taken the letter. It refuses letters to players who
  // aren't friends any more.
  std::make_shared<Request>(APINameConst::MailSend, Args{AppData::USER_ID, reader->userId, title, content})
      ->SetImmediate(true)
      .Finally({this, [this] { isSending_ = false; }})
      .Do([=] {
        CallPanel("RemoveSent", {title, content});
        Confirm("mail_send_txt");
      });
}

// After a change of the language, letters and the names of friends are fetched again.
void MailHandler::TellLanguage()
{
  if (!Session::Available()) return;
  LoginSteps::TellLanguage({this, [this] {
                              FetchAnew();
                              UpdateFriends();
                            }});
}

void MailHandler::FetchAnew()
{
  MailProxy::Instance()->NewOrClear();
  bInitServerUnReading = false;  // a page that was asked for before this has only the old letters
  FetchUnread();
}

// Questions whether there are new letters

void MailHandler::BeginBubble()
{
  TellLanguage();
  const auto* settings = ConfigManager::Find<Vd_game_localsettingConfig>();
  if (!settings || !Session::Available()) return CancelBubble();
  const int interval = std::max(settings->mailUpdateInterval, 1);
  HeartBeat::Instance()->RegistFunByTime(interval, -1, {this, &MailHandler::UpdateBubble});
  UpdateFriends();
}

void MailHandler::CancelBubble()
{
  HeartBeat::Instance()->Cancel({this, &MailHandler::UpdateBubble});
}

void MailHandler::UpdateBubble(int, const Args&)
{
  updateBubbleReq = std::make_shared<GameBubble>();
  updateBubbleReq->Do();
}
