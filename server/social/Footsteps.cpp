/*
 * Keeps two lists for a town, visitors and helpers, in the order of their last visit. `Leave`
 * moves a player to the end of one list, and `Visitors` and `Helpers` turn a list round into cards
 * for the owner.
 */
#include "server/social/Footsteps.h"

#include "platform/base/Text.h"

namespace {

constexpr size_t longestList = 30;

// The times of the last visits, by player. The latest visit is at the end.
struct Guests {
  Vo::IntMap visitors, helpers;
  REFLECTED_RECORD
};
REFLECT_RECORD(Guests, visitors, helpers)

void Add(Vo::IntMap& people, int userId, int now)
{
  const std::string id = std::to_string(userId);
  // Setting an existing key would keep its old position, so it is removed first.
  people.erase(id);
  people[id] = now;
  // The first entry is the oldest. Its key is copied, because the erased entry owns the original
  // string.
  if (people.size() > longestList) people.erase(std::string(people.begin()->first));
}

Footsteps::People Cards(World& world, int reader, const Vo::IntMap& people)
{
  std::vector<std::string> ids;
  for (const auto& [id, time] : people) ids.insert(ids.begin(), id);
  Footsteps::People cards;
  for (const std::string& id : ids)
    cards[id] = std::make_shared<Vo::FriendInfo>(world.CardFor(reader, Text::ToNumber<int>(id).value_or(0)));
  return cards;
}

Guests& GuestsOf(World& world, int owner)
{
  return world.Shared<Guests>(std::to_string(owner));
}

}  // namespace

void Footsteps::Leave(World& world, int visitor, int owner, bool hasHelped)
{
  if (visitor == owner) return;
  Guests& guests = GuestsOf(world, owner);
  Add(hasHelped ? guests.helpers : guests.visitors, visitor, world.now());
}

Footsteps::People Footsteps::Visitors(World& world, int owner)
{
  return Cards(world, owner, GuestsOf(world, owner).visitors);
}

Footsteps::People Footsteps::Helpers(World& world, int owner)
{
  return Cards(world, owner, GuestsOf(world, owner).helpers);
}
