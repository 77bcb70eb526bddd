#pragma once

#include <memory>

#include "items/town/FriendState.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

struct FriendFollowAck;
class Request;

// The buttons at the bottom of a visited town: follow its owner or stop following, and invite the owner into
// the player's guild.
class VisitAndLikeBottom : public Component {
  REFLECTED
 public:
  Ref<EventListener> addBtn, delBtn, inviteBtn;
  Ref<Label> addTxt, delTxt;
  Ref<Sprite> plate;  // its width depends on the number of buttons
  Ref<GridLayout> grid;

  void SetBottom();
  void UpdateBtn(FriendState state);
  void SetInviteBtnState(bool active) { inviteBtn->object()->SetActive(active); }

 private:
  void ShowButton(const Ref<EventListener>& button, const Ref<Label>& label, const char* text,
                  void (VisitAndLikeBottom::*act)(Object*));
  bool CanInvite() const;
  void LayOut();  // arranges the buttons that are shown
  void OnInviteBtnClick();
  void SendFollowReq(Object* button);
  void sendAddFriendReq(Object* button);  // follows back a fan
  void sendUnFollowReq(Object* button);
  void sendRemoveFanReq(Object* button);
  // Asks first, with the name of the town in the question.
  void AskToLose(const char* question, const char* loseText, const char* keepText,
                 const std::shared_ptr<Request>& lose);
  void ShowFollowed();
  void SuccessFollowResult(const FriendFollowAck& ack, FriendState before = FriendState::None);

  int otherId = 0;
  FriendState shown_ = FriendState::None;  // newer than the lists in `FriendProxy`
  bool isAsking_ = false;
};
