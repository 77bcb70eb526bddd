// Lets developers change what they own, from their console: "temp.gm".

#include <algorithm>
#include <climits>

#include "platform/base/Text.h"
#include "server/developer/Grants.h"
#include "server/net/Answers.h"

namespace {

constexpr size_t itemDigits = 8, moduleDigits = 2;
enum Behaviour { Gain = 72, Reduce = 73, Consume = 74 };

bool IsKnown(const Call& call, int item)
{
  const auto currencies = {Town::gems, Town::coins, Town::experience};
  return std::ranges::count(currencies, item) > 0 ||
         call.data().Find(&Module_item_defConfig::itemDefId, item);
}

// The entity is a text of three numbers: a kind of change, a part of the game and an item.
Reply Grant(const Call& call)
{
  if (!Grants::areAllowed) throw Refused{};
  const std::string entity = call.Text(1);
  const int count = call.Number(2);
  if (entity.size() <= itemDigits + moduleDigits) throw Refused{};
  const auto behaviour = Text::ToNumber<int>(entity.substr(0, entity.size() - itemDigits - moduleDigits));
  const bool isGain = behaviour == Gain, isCost = behaviour == Reduce || behaviour == Consume;
  const int item = Town::ItemOf(entity);
  if (!(isGain || isCost) || !IsKnown(call, item) || count == INT_MIN) throw Refused{};
  if (isGain == (count > 0)) {
    call.town.Add(item, std::abs(count));
  } else {
    call.town.Take(item, std::abs(count));
  }
  return {};
}

REGISTER Answers{{"temp.gm", Grant}};

}  // namespace
