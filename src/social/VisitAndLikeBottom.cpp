/*
 * Runs the buttons for following, unfollowing and inviting the owner of the visited town.
 * `SetBottom` takes the owner's id and picks the first state, and `UpdateBtn` turns a state into
 * visible buttons with their texts and handlers. A tap sends a request or first asks a question,
 * and the result leads back to `UpdateBtn`. The id in `otherId` is shared by all the requests, so
 * `SetBottom` has to run before a button is used.
 */
#include "social/VisitAndLikeBottom.h"

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/town/FeatureProxy.h"
#include "items/town/FriendProxy.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "social/FriendRequests.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(VisitAndLikeBottom, Component, addBtn, delBtn, inviteBtn, addTxt, delTxt, plate, grid,
        OnInviteBtnClick)

void VisitAndLikeBottom::SetBottom()
{
  const auto visited = UserDataManager::Neighbor()->user;
  // Id 0 stands for no known owner. It fails both `canFollow` and `CanInvite`, so no button is
  // offered.
  otherId = visited ? visited->userId : 0;
  isAsking_ = false;
  const FriendProxy* const known = FriendProxy::Instance();
  const bool canFollow = otherId > 0 && otherId != known->RobotFriendUID() &&
                         FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000033);
  GameObjectExtends::SetUsable(inviteBtn->object(), "");
  SetInviteBtnState(CanInvite());
  // `Search` has no case of its own in `UpdateBtn`, so it leaves both follow buttons hidden.
  UpdateBtn(canFollow ? known->GetFriendState(otherId) : FriendState::Search);
}

// The chairman and vice chairman of a guild can invite players who have no guild and whose level is high
// enough.
bool VisitAndLikeBottom::CanInvite() const
{
  // The rank is the player's own, while the guild and the available feature are read from the
  // visited player through `Neighbor`.
  const COCMemberRight mine = COCHelper::Instance()->myCOCMemberRight();
  return otherId > 0 && otherId != FriendProxy::Instance()->RobotFriendUID() &&
         (mine == COCMemberRight::Chairman || mine == COCMemberRight::ViceChairman) &&
         COCHelper::Neighbor()->myCOCId() == -1 &&
         FeatureProxy::Neighbor()->IsAvailable(FeatureCategory::SYS_ID_17000021);
}

void VisitAndLikeBottom::OnInviteBtnClick()
{
  const auto invited = [this](COCNetStatus status, int) {
    // After a failure the button stays as it was, so the player can try again.
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowStatusOfOther(status);
    Tell::Message("coc_txt_inviteSuccess");
    GameObjectExtends::SetUsable(inviteBtn->object(), "coc_txt_inviteSuccess");
  };
  COCNetHelper::Instance()->SendCOCInvite(otherId, {this, invited});
}

void VisitAndLikeBottom::UpdateBtn(FriendState state)
{
  using Bottom = VisitAndLikeBottom;
  // The state is remembered because `SendFollowReq` needs it to go back if the server refuses.
  shown_ = state;
  // Both buttons are hidden first, so each case only has to show its own. Without this, going from
  // `Fans` to `Follow` would leave the add button visible.
  addBtn->object()->SetActive(false);
  delBtn->object()->SetActive(false);
  switch (state) {
    case FriendState::None:
      ShowButton(addBtn, addTxt, "friend_button_1", &Bottom::SendFollowReq);
      break;
    case FriendState::Friend:
      ShowButton(delBtn, delTxt, "friend_button_4", &Bottom::sendUnFollowReq);
      break;
    case FriendState::Fans:
      ShowButton(addBtn, addTxt, "friend_button_3", &Bottom::sendAddFriendReq);
      ShowButton(delBtn, delTxt, "friend_button_5", &Bottom::sendRemoveFanReq);
      break;
    case FriendState::Follow:
      ShowButton(delBtn, delTxt, "friend_button_2", &Bottom::sendUnFollowReq);
      break;
    default:
      break;
  }
  LayOut();
}

void VisitAndLikeBottom::LayOut()
{
  const auto count = static_cast<int>(grid->GetChildList().size());
  plate->object()->SetActive(count > 0);
  // With a cell width of 100 and two children the plate is 100 * 2 + 24 = 224 wide and its x is
  // -112. The delete button then gets x = -52 - 224 = -276, or -52 when the grid has no children.
  plate->width = static_cast<int>(grid->cellWidth) * count + 24;
  plate->object()->localPosition.x = static_cast<float>(-plate->width) / 2;
  constexpr int besidePlate = 52;
  delBtn->object()->localPosition.x = static_cast<float>(-besidePlate - (count > 0 ? plate->width : 0));
  grid->Reposition();
}

void VisitAndLikeBottom::ShowButton(const Ref<EventListener>& button, const Ref<Label>& label,
                                    const char* text, void (VisitAndLikeBottom::*act)(Object*))
{
  label->SetText(TextOf(text));
  // The handler is assigned, not added, because one button does different things in different
  // states. `delBtn` unfollows a friend but removes a fan.
  button->onClick = {this, act};
  GameObjectExtends::SetUsable(button->object(), "");
  button->object()->SetActive(true);
}

// The buttons change after the server has agreed.
void VisitAndLikeBottom::SendFollowReq(Object*)
{
  // The state is copied now, since `shown_` may have changed by the time the answer comes.
  const FriendState before = shown_;
  // A second tap while a request is under way finds the flag set and sends nothing.
  if (std::exchange(isAsking_, true)) return;
  std::make_shared<FriendFollowReq>(AppData::USER_ID, otherId)
      ->Finally({this, [this] { isAsking_ = false; }})
      .Do({this, [this, before](const std::shared_ptr<FriendFollowAck>& ack) {
             // Without an ack the buttons stay as they are.
             if (ack) SuccessFollowResult(*ack, before);
           }});
}

void VisitAndLikeBottom::sendAddFriendReq(Object* button)
{
  // Following back a fan makes a friend, so the friend limit is checked before anything is sent. A
  // plain follow skips this check, but the server can still answer that the list is full.
  if (FriendProxy::Instance()->IsMaxFriendCount()) return Tell::Message("friend_hint_friendlimit");
  SendFollowReq(button);
}

void VisitAndLikeBottom::SuccessFollowResult(const FriendFollowAck& ack, FriendState before)
{
  if (ack.IsFollowing()) {
    // `UpdateBtn` must come before `ShowFollowed`, because it hides the add button that
    // `ShowFollowed` brings back.
    UpdateBtn(FriendState::Follow);
    ShowFollowed();
    const bool areFriends = ack.result == FriendFollowAck::FOLLOW_USER_SUCCESS_BE_FRIEND;
    // Either sign is enough: the server says that the two are friends now, or the owner was
    // already shown as a fan.
    if (areFriends || before == FriendState::Fans) Messenger::Broadcast(FriendEvent::AddFriend);
    return;
  }
  // After a refusal the buttons of the state before the tap are restored, then the reason is told.
  UpdateBtn(before);
  switch (ack.result) {
    case FriendFollowAck::FOLLOW_USER_FAILD_FRIENDS_FULL:
      return Tell::Message("friend_hint_friendlimit");
    case FriendFollowAck::FOLLOW_USER_FAILD_TARGET_FANS_FULL:
      return Tell::Message("friend_hint_fanslimit");
    case FriendFollowAck::FOLLOW_USER_FAILD_FOLLOWING_FULL:
      return Tell::Message("friend_hint_followlimit");
    default:
      return Tell::Message("common_txt_nofindPlayer");
  }
}

// The tapped button stays in its place, gray. Otherwise the one to unfollow would come under the finger.
void VisitAndLikeBottom::ShowFollowed()
{
  addTxt->SetText(TextOf("friend_following"));
  addBtn->object()->SetActive(true);
  GameObjectExtends::SetUsable(addBtn->object(), "friend_hint_following");
  // The layout is done again, because the add button has become visible since `UpdateBtn` arranged
  // the grid.
  LayOut();
}

void VisitAndLikeBottom::sendUnFollowReq(Object*)
{
  // The request is built now but sent only from the handler in `AskToLose`, so it keeps the ids
  // from the moment of the tap.
  AskToLose("friend_ask_unfollow", "friend_button_2", "friend_keep_following",
            std::make_shared<FriendUnFollowReq>(AppData::USER_ID, otherId));
}

void VisitAndLikeBottom::sendRemoveFanReq(Object*)
{
  AskToLose("friend_ask_remove", "friend_button_5", "common_button_cancel",
            std::make_shared<Request>(APINameConst::FriendRemoveFans, Args{AppData::USER_ID, otherId}));
}

void VisitAndLikeBottom::AskToLose(const char* question, const char* loseText, const char* keepText,
                                   const std::shared_ptr<Request>& lose)
{
  const auto end = [this, lose] {
    // Unlike after a follow, the buttons change at once, without waiting for the answer. The
    // lambda shares ownership of the request, which keeps it alive while the question is open.
    lose->Do();
    UpdateBtn(FriendState::None);
  };
  const std::string town = SentText::Name(UserDataManager::Neighbor()->personalInfo.nickName);
  Tell::AskToLose(TextOf(question, {SentText::Quote(town)}), loseText, keepText, {TownStay::Now(), end});
}
