#pragma once

#include "platform/base/Reflected.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Sprite.h"
#include "ui/CustomButton.h"
#include "ui/TipsBehaviour.h"

// The widgets in the views of the fair's window. The window fills them.

// No fair, or one that is still to come.
struct StartViewPanel {
  REFLECTED_RECORD
  Ref<Label> labelClose, labelOpen, openTime, btnOkName;
};

// Presents: the welcome, what can be won, and what was won in the end.
struct ValentimesDayPanel {
  REFLECTED_RECORD
  Ref<ScrollView> scrollView;
  Ref<Object> CustomIcom;  // the pattern of a present
  Ref<Label> title, top, text, btnOkName;
  Ref<EventListener> btnOk;
};

// Somebody else's fair, as a guest sees it.
struct InviteFriendsPanel {
  REFLECTED_RECORD
  Ref<Label> titleFriend, titleFriendNum, reward, rewardNum, btnJoinName;
  Ref<Sprite> rewardUISprite;
  Ref<ScrollView> scrollView;
  Ref<Object> CustomIcom;  // the pattern of a seat
  Ref<EventListener> btnJoin;
};

// The stage that one's own fair has reached.
struct CurrentStagePanel {
  REFLECTED_RECORD
  Ref<ScrollView> scrollViewCurrentStage, scrollViewInviteFriends;
  Ref<Object> gridItem, CustomIcom;  // the patterns of a task and of a seat
  Ref<Label> titleFriend, titleFriendNum;
  Ref<Object> stateTimeout, stateNoTimeout;  // too late for the extra gift, or not yet
  Ref<EventListener> btn_next_stateTimeout, btn_next_stateNoTimeout;
  Ref<Label> btn_next_stateTimeout_name, btn_next_stateNoTimeout_name;
  Ref<Label> getRewardTitle, timeRewardTitle, timeRewardTitleTime;
  Ref<Label> titleCurrentStage, titleCurrentStageNum, titleDuration, titleDurationTime;
  Ref<TipsBehaviour> item;  // the extra gift
  Ref<Sprite> itemIcon, picture;
  Ref<Label> itemNum;
};
