#include "guild/board/MsgBoardPanel.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/constants.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/board/MsgBoardEvent.h"
#include "guild/members/COCHelper.h"
#include "items/goods/ID.h"
#include "items/town/FriendProxy.h"
#include "net/AppData.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "session/MailEvent.h"
#include "session/VisitInitReq.h"
#include "ui/parts/SensitiveExpression.h"

REFLECT(MsgBoardPanel, UIBasePanel, CoceralMessageView, TipView, MessageInput, CocIcon, CocCountry, CocName,
        OnSendCocChat, OnClickCoceralView, RefreshMessageViewInt, HideTipView, GiveBack, OnVisit, OnSendMail,
        OPTIONAL(GlobalMessageView, openTweenPos))

namespace {

const Vd_gameConfig& Rules()
{
  static const Vd_gameConfig none;
  const auto* rules = ConfigManager::Find<Vd_gameConfig>();
  return rules ? *rules : none;
}

// The time since the start, which doesn't change with the clock of the device.
std::int64_t Ticks()
{
  return static_cast<std::int64_t>(Clock::source().Seconds() * DateTime::ticksPerSecond);
}

}  // namespace

void MsgBoardPanel::Start()
{
  CoceralMessageView->initView(this);
}

void MsgBoardPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  ShowGuild();
  if (!openTweenPos) openTweenPos = object()->Get<ValueTween>();
  if (openTweenPos) {
    openTweenPos->PlayForward();
    openTweenPos->ResetToBeginning();
  }
  bIsCloseing = closeDirectly = false;
  MessageInput->characterLimit = Rules().messageBit;
  MessageInput->defaultText = TextOf("message_enter");
  MessageInput->SetText(MessageInput->text());
  ShowRefused();
  HideTipView();
  CoceralMessageView->ShowNewest();
  getMsgTimer = Timer::Make(pollSeconds, {this, &MsgBoardPanel::onTimer}, true, false);
  Finally([timer = getMsgTimer] { timer->Stop(); });
  onTimer(nullptr);
}

void MsgBoardPanel::ShowGuild()
{
  const auto guild = COCHelper::Instance()->myCOCInfo();
  if (!guild) return;
  CocIcon->spriteName = ID::ToCOCLogoResource(guild->cocLogo());
  CocCountry->spriteName = ID::ToCOCCountryResource(guild->cocCountryId());
  CocName->SetText(guild->cocName());
}

void MsgBoardPanel::BeforeClose(const Delegate<void()>& doCloseAction)
{
  if (bIsCloseing) return;
  HideTipView();
  if (std::exchange(closeDirectly, false) || !openTweenPos) return doCloseAction();
  bIsCloseing = true;
  whenSlidOut_ = doCloseAction;
  TakeMaskAway();
  openTweenPos->onFinished.AddOnce({this, &MsgBoardPanel::OnSlidOut});
  openTweenPos->PlayReverse();
  openTweenPos->ResetToBeginning();
}

void MsgBoardPanel::OnSlidOut()
{
  if (std::exchange(bIsCloseing, false)) std::exchange(whenSlidOut_, {})();
}

void MsgBoardPanel::onTimer(Timer*)
{
  Messenger::Broadcast(MsgBoardEvent::GetCocChat);
  CoceralMessageView->ShowAges();
}

void MsgBoardPanel::OnSendCocChat()
{
  if (Ui::IsDoubleTap()) return;  // the first half has sent the message
  const std::int64_t now = Ticks();
  const bool isTooSoon = messageSendTicks > 0 &&
                         (now - messageSendTicks) / DateTime::ticksPerSecond < Rules().messageCocInterval;
  const std::string text = MessageInput->text();
  if (isTooSoon) return Tell::Message("coc_hint_chat");
  if (Text::Trim(text).empty()) return Tell::Message("common_txt_inputEmpty");
  if (static_cast<int>(Text::Utf16Length(text)) > Rules().messageBit)
    return Tell::Dialog("common_txt_inputMuch");
  const std::string allowed = SensitiveExpression::Instance()->ConvertWordWithFilter(text);
  if (allowed != text) {
    MessageInput->SetText(allowed);
    return Tell::Dialog("coc_hint_nameSensitive");
  }
  Messenger::Broadcast(MsgBoardEvent::SendCocChat, {text});
  MessageInput->SetText("");
  messageSendTicks = now;
  SoundFX::Instance()->PlayFx(Sound::Sound_ChatSend);
  HideTipView();
  CoceralMessageView->ShowNewest();
  ShowRefused();
}

void MsgBoardPanel::GiveBack(const Args& args)
{
  refused_.push_back(Arg<std::string>(args, 0));
  ShowRefused();
}

// If the player has begun another message, the refused one comes into the field after that one was sent.
void MsgBoardPanel::ShowRefused()
{
  if (refused_.empty() || !MessageInput->text().empty()) return;
  MessageInput->SetText(refused_.front());
  refused_.erase(refused_.begin());
  messageSendTicks = 0;
}

void MsgBoardPanel::OnClickCoceralView()
{
  CoceralMessageView->ShowNewest();
  ShowMessageView(MessageViewState::Coceral);
  Messenger::Broadcast(MsgBoardEvent::GetCocChat);
}

void MsgBoardPanel::ShowMessageView(MessageViewState state)
{
  HideTipView();
  SetMessageViewActive(state);
  RefreshMessageView(state);
}

void MsgBoardPanel::SetMessageViewActive(MessageViewState state)
{
  Show(CoceralMessageView, state == MessageViewState::Coceral);
  Show(GlobalMessageView, state == MessageViewState::Global);
}

Ref<MsgBoardMessageView> MsgBoardPanel::GetMessageView(MessageViewState state) const
{
  return state == MessageViewState::Coceral ? CoceralMessageView : GlobalMessageView;
}

void MsgBoardPanel::RefreshMessageViewInt(const Args& args)
{
  RefreshMessageView(static_cast<MessageViewState>(args.at(0).As<int>()));
}

void MsgBoardPanel::RefreshMessageView(MessageViewState state)
{
  if (const auto view = GetMessageView(state)) view->RefreshAllItems();
}

// For the player's own messages there is no tip, because it is about visits and letters.
void MsgBoardPanel::ShowTipView(Object* go)
{
  const auto row = go->Get<MsgBoardMessageItem>();
  const int writer = row && row->ChatData ? row->ChatData->senderId : 0;
  if (writer < 1 || writer == AppData::USER_ID) return HideTipView();
  mSelectId = writer;
  Show(TipView, true);
  const bool isFriend = FriendProxy::Instance()->GetFriendInfos().contains(writer);
  TipView->ShowTip(go->position(), row->ChatData->name, isFriend, true);
}

void MsgBoardPanel::HideTipView(const Args&)
{
  Show(TipView, false);
  mSelectId = -1;
}

void MsgBoardPanel::OnVisit()
{
  if (mSelectId < 0) return;
  const int userId = mSelectId;
  closeDirectly = true;
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::MsgBoardPanel);
  DataManager::Instance()->EnterVisit(userId, VisitInitReq::Trigger_GH);
}

void MsgBoardPanel::OnSendMail()
{
  const auto* reader = FriendProxy::Instance()->GetFriendInfos().Get(mSelectId);
  if (reader) Messenger::Broadcast(MailEvent::OpenMailPanel, {*reader});
}
