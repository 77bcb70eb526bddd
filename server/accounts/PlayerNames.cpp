#include "server/accounts/PlayerNames.h"

#include <wctype.h>

#include <functional>

#include "net/records/people.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "server/accounts/ServiceAccounts.h"

namespace {

// A player who has logged in by another name than their first one. The key is that name.
struct OtherName {
  int userId = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(OtherName, userId)

// Also knows letters like É.
std::u32string ToSmallLetters(std::string_view name)
{
  static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  std::u32string letters = Text::Characters(name);
  if (!unicode) return letters;
  for (char32_t& letter : letters) letter = towlower_l(letter, unicode);
  return letters;
}

bool IsCalled(World& world, int userId, const std::function<bool(std::string_view)>& isMeant)
{
  const std::string first = world.store.NameOf(userId);
  if (ServiceAccounts::IsReserved(first)) return false;
  // Older games accepted longer names. Only their beginning can be typed now.
  if (isMeant(world.ShortName(first))) return true;
  const auto* card = world.FindShared<Vo::FriendInfo>(std::to_string(userId));
  return card && isMeant(Text::Trim(card->townName));
}

}  // namespace

std::optional<int> PlayerNames::Find(World& world, const std::string& typed)
{
  if (const auto player = world.store.FindAccount(typed)) return player;
  if (const auto* other = world.FindShared<OtherName>(typed)) return other->userId;
  const std::string_view name = Text::Trim(typed);
  const auto isExact = [&](std::string_view one) { return one == name; };
  const auto isAlike = [small = ToSmallLetters(name)](std::string_view one) {
    return ToSmallLetters(one) == small;
  };
  std::vector<int> found;
  for (const int userId : world.store.Players()) {
    if (IsCalled(world, userId, isAlike)) found.push_back(userId);
  }
  if (found.size() > 1) std::erase_if(found, [&](int userId) { return !IsCalled(world, userId, isExact); });
  if (found.size() != 1) return {};
  // The game fills in this name at its next start. By then the town may have another one.
  return world.Shared<OtherName>(typed).userId = found[0];
}

Json PlayerNames::TellLast(World& world, const Json&)
{
  const auto player = world.store.LastPlayer();
  const std::string name = player ? world.store.NameOf(*player) : "";
  return Json::Object({{"name", ServiceAccounts::IsReserved(name) ? "" : name}});
}
