// In levels in which little else is new, June finds something pretty when the player has half of the
// experience for the next one. She sends it with a letter.

#include <algorithm>

#include "config/data/player.h"
#include "server/net/Answers.h"
#include "server/social/Letters.h"

namespace {

constexpr int stoneRabbit = 22030001, birdBath = 22040001;

// The letter about it has the text `letter_find_<level>`.
struct Find {
  int level, thing;
};
constexpr Find finds[] = {{5, stoneRabbit}, {6, birdBath}};

// The level of the last thing that this player has got.
struct JunesFinds {
  int level = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(JunesFinds, level)

bool IsHalfway(const GameData& data, const Vo::ModuleProfile& profile)
{
  const auto* now = data.Find(&Module_profile_levelConfig::level, profile.level);
  const auto* next = data.Find(&Module_profile_levelConfig::level, profile.level + 1);
  return now && next && 2 * profile.exp >= now->exp + next->exp;
}

REGISTER OnDeed([](World& world, Town& town, const Deed& done) {
  if (done.type != MissionConditionType::ObtainExpCount || town.isNeighbour()) return;
  const Vo::ModuleProfile& profile = *town.state.profile;
  const auto* find = std::ranges::find(finds, profile.level, &Find::level);
  if (find == std::end(finds) || !IsHalfway(world.data, profile)) return;
  if (std::exchange(town.Private<JunesFinds>().level, find->level) == find->level) return;
  const std::string text = "letter_find_" + std::to_string(find->level);
  Letters::Send(
      world, town.userId(),
      {.title = text + "_title", .text = text, .things = {{"7201" + std::to_string(find->thing), 1}}});
});

}  // namespace
