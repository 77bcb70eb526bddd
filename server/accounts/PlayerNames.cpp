#include "server/accounts/PlayerNames.h"

#include "net/records/people.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "server/accounts/ServiceAccounts.h"

namespace {

// A player who has logged in by another name than his first one. The key is that name.
struct OtherName {
  int userId = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(OtherName, userId)

bool IsCalled(World& world, int userId, std::string_view name)
{
  const std::string first = world.store.NameOf(userId);
  if (ServiceAccounts::IsReserved(first)) return false;
  // Older games accepted longer names. Only their beginning can be typed now.
  if (world.ShortName(first) == name) return true;
  const auto* card = world.FindShared<Vo::FriendInfo>(std::to_string(userId));
  return card && Text::Trim(card->townName) == name;
}

}  // namespace

std::optional<int> PlayerNames::Find(World& world, const std::string& typed)
{
  if (const auto player = world.store.FindAccount(typed)) return player;
  if (const auto* other = world.FindShared<OtherName>(typed)) return other->userId;
  std::optional<int> found;
  for (const int userId : world.store.Players()) {
    if (!IsCalled(world, userId, Text::Trim(typed))) continue;
    if (found) return {};
    found = userId;
  }
  // The game fills in this name at its next start. By then the town may have another one.
  if (found) world.Shared<OtherName>(typed).userId = *found;
  return found;
}
