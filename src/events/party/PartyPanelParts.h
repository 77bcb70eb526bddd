#pragma once

#include "platform/base/Reflected.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Sprite.h"
#include "ui/parts/CustomButton.h"
#include "ui/tips/TipsBehaviour.h"

// The widgets in the views of the fair's window. `PartyPanel` fills them.

// Shown when there is no fair, or before it begins.
struct StartViewPanel {
  REFLECTED_RECORD
  Ref<Label> labelClose, labelOpen, openTime, btnOkName;
};

// Shows presents: those for opening the fair, those that the player can win, and in the end those that were
// won.
struct ValentimesDayPanel {
  REFLECTED_RECORD
  Ref<ScrollView> scrollView;
  Ref<Object> CustomIcom;  // the template for a present
  Ref<Label> title, top, text, btnOkName;
  Ref<EventListener> btnOk;
};

// Shows another player's fair to a guest.
struct InviteFriendsPanel {
  REFLECTED_RECORD
  Ref<Label> titleFriend, titleFriendNum, reward, rewardNum, btnJoinName;
  Ref<Sprite> rewardUISprite;
  Ref<ScrollView> scrollView;
  Ref<Object> CustomIcom;  // the template for a seat
  Ref<EventListener> btnJoin;
};

// Shows the present stage of the player's own fair.
struct CurrentStagePanel {
  REFLECTED_RECORD
  Ref<ScrollView> scrollViewCurrentStage, scrollViewInviteFriends;
  Ref<Object> gridItem, CustomIcom;  // the templates for a task and for a seat
  Ref<Label> titleFriend, titleFriendNum;
  Ref<Object> waitingHint;                   // shown while a seat is free
  Ref<Object> stateTimeout, stateNoTimeout;  // shown when it is too late for the extra gift, and before
  Ref<EventListener> btn_next_stateTimeout, btn_next_stateNoTimeout;
  Ref<Label> btn_next_stateTimeout_name, btn_next_stateNoTimeout_name;
  Ref<Label> getRewardTitle, timeRewardTitle, timeRewardTitleTime;
  Ref<Label> titleCurrentStage, titleCurrentStageNum, titleDuration, titleDurationTime;
  Ref<TipsBehaviour> item;  // the extra gift
  Ref<Sprite> itemIcon, picture;
  Ref<Label> itemNum;
};
