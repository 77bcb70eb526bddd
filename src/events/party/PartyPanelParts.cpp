/*
 * Lists the fields of the four widget records for the reflection layer, so that they can be
 * reached by name. The records and `PartyPanel` use them as plain members.
 */
#include "events/party/PartyPanelParts.h"

#include "platform/base/Reflection.h"

// A field added to or renamed in a record must be changed in its list here too.
REFLECT_RECORD(StartViewPanel, labelClose, labelOpen, openTime, btnOkName)
REFLECT_RECORD(ValentimesDayPanel, scrollView, CustomIcom, title, top, text, btnOkName, btnOk)
REFLECT_RECORD(InviteFriendsPanel, titleFriend, titleFriendNum, reward, rewardNum, btnJoinName,
               rewardUISprite, scrollView, CustomIcom, btnJoin)
REFLECT_RECORD(CurrentStagePanel, scrollViewCurrentStage, scrollViewInviteFriends, gridItem, CustomIcom,
               titleFriend, titleFriendNum, waitingHint, stateTimeout, stateNoTimeout, btn_next_stateTimeout,
               btn_next_stateNoTimeout, btn_next_stateTimeout_name, btn_next_stateNoTimeout_name,
               getRewardTitle, timeRewardTitle, timeRewardTitleTime, titleCurrentStage, titleCurrentStageNum,
               titleDuration, titleDurationTime, item, itemIcon, picture, itemNum)
