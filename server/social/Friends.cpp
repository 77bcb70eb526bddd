/*
 * Keeps who follows whom at both ends: a player's shared `Relations` hold whom they follow and who
 * follows them, so `Connect` writes a link twice and `Unfollow` removes it twice. Friendship isn't
 * stored but worked out, as being in both maps. The constructor links a player without a record to
 * the neighbours, before the other methods read that record.
 */
#include "server/social/Friends.h"

#include "config/data/constants.h"
#include "platform/base/Text.h"

namespace {

enum IsNew { New, Known };  // the numbers that the game expects

// The keys are the numbers of the other players.
struct Relations {
  Vo::IntMap followed;  // the time when it began
  Vo::IntMap fans;      // an `IsNew`
  REFLECTED_RECORD
};
REFLECT_RECORD(Relations, followed, fans)

bool IsNeighbour(int userId)
{
  return !Store::IsPlayer(userId);
}

Relations& RelationsOf(World& world, int userId)
{
  return world.Shared<Relations>(std::to_string(userId));
}

void Connect(World& world, int fan, int followed)
{
  RelationsOf(world, fan).followed[followed] = world.now();
  // A fan who left and comes back is new again, until `KnowFans` is called.
  RelationsOf(world, followed).fans[fan] = New;
}

int CountFriends(const Relations& relations)
{
  int count = 0;
  for (const auto& [id, since] : relations.followed) count += relations.fans.Get(id) != nullptr;
  return count;
}

std::shared_ptr<Vo::FriendInfo> CardOf(World& world, int reader, const std::string& id, int isNew)
{
  auto card = std::make_shared<Vo::FriendInfo>(world.CardFor(reader, Text::ToNumber<int>(id).value_or(0)));
  card->isNew = isNew;
  return card;
}

}  // namespace

Friends::Friends(World& world, int userId) : world_(world), userId_(userId)
{
  // The record itself is the mark that this was done, so neighbours whom the player has unfollowed
  // don't come back.
  if (!IsNeighbour(userId) && !world.FindShared<Relations>(std::to_string(userId))) MeetNeighbours();
}

// Some neighbours are friends, fans or followed from the first day on.
void Friends::MeetNeighbours()
{
  // Creates the record even if no neighbour below has a relation to the player.
  RelationsOf(world_, userId_);
  for (const int neighbour : world_.Neighbours()) {
    const std::string& relation = world_.SheetOf(neighbour).relation();
    if (relation == "friend" || relation == "follower") Connect(world_, neighbour, userId_);
    if (relation == "friend" || relation == "followed") Connect(world_, userId_, neighbour);
  }
}

Vo::Friends Friends::Lists() const
{
  const Relations& own = RelationsOf(world_, userId_);
  Vo::Friends lists;
  for (const auto& [id, since] : own.followed) {
    auto& list = own.fans.Get(id) ? lists.friendsInfoList : lists.followingInfoList;
    list[id] = CardOf(world_, userId_, id, Known);
  }
  for (const auto& [id, isNew] : own.fans) {
    if (!own.followed.Get(id)) lists.fansInfoList[id] = CardOf(world_, userId_, id, isNew);
  }
  lists.friendsCount = static_cast<int>(lists.friendsInfoList.size());
  return lists;
}

std::vector<int> Friends::All() const
{
  const Relations& own = RelationsOf(world_, userId_);
  std::vector<int> friends;
  for (const auto& [id, since] : own.followed) {
    if (own.fans.Get(id)) friends.push_back(Text::ToNumber<int>(id).value_or(0));
  }
  return friends;
}

bool Friends::Follows(int other) const
{
  return RelationsOf(world_, userId_).followed.Get(other) != nullptr;
}

bool Friends::IsFollowedBy(int other) const
{
  return RelationsOf(world_, userId_).fans.Get(other) != nullptr;
}

// Friends, fans and followed players each have a limit. There is no limit for neighbours.
Friends::Result Friends::Follow(int other)
{
  const auto& limits = world_.data.constants();
  const bool isFan = IsFollowedBy(other);
  // Returns before `Connect`, which would reset the start time and mark a known fan as new.
  if (Follows(other)) return isFan ? AreFriends : Done;
  const Relations &own = RelationsOf(world_, userId_), &theirs = RelationsOf(world_, other);
  const int friends = CountFriends(own), theirFriends = CountFriends(theirs);
  // The limits for followed players and fans count one-sided links, so friends are subtracted: 12
  // followed with 5 friends among them count as 7.
  const int followed = static_cast<int>(own.followed.size()) - friends;
  const int theirFans = static_cast<int>(theirs.fans.size()) - theirFriends;
  // Following a fan makes a friend, so then the other player needs room for a friend, and
  // otherwise room for a fan.
  const bool hasRoom =
      IsNeighbour(other) || (isFan ? theirFriends < limits.friendsLimit : theirFans < limits.fansLimit);
  // The player's own limits are reported first, even if the other player is full as well.
  if (!IsNeighbour(userId_)) {
    if (isFan && friends >= limits.friendsLimit) return TooManyFriends;
    if (!isFan && followed >= limits.followingLimit) return TooManyFollowed;
  }
  if (!hasRoom) return TargetIsFull;
  Connect(world_, userId_, other);
  return isFan ? AreFriends : Done;
}

void Friends::Unfollow(int other)
{
  RelationsOf(world_, userId_).followed.erase(other);
  // The opposite link stays: if the other player still follows this one, a friend turns into a
  // fan.
  RelationsOf(world_, other).fans.erase(userId_);
}

void Friends::KnowFans()
{
  for (auto& [id, isNew] : RelationsOf(world_, userId_).fans) isNew = Known;
}
