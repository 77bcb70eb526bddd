// Friends from the social network.

#include "accounts/DIDAZIziz.h"

void DIDAZIziz::FB_UpdateFriendList(const FBFriendListCallBack& checkCB)
{
  checkCB();
}

void DIDAZIziz::ClearFBFriendList()
{
}

void DIDAZIziz::FB_InviteFriends()
{
}
