// Friends: "friend.…".

#include "server/net/Answers.h"

namespace {

Reply GetUserFriends(const Call& call)
{
  return {{"friendsInfo", call.town.state.friends}};
}

const Answers answers{{"friend.getUserFriends", GetUserFriends}};

}  // namespace
