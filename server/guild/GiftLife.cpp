// What neighbours do at the gift boards of their guilds: they ask for materials, and give to others.

#include <algorithm>
#include <vector>

#include "config/data/items.h"
#include "server/core/Durations.h"
#include "server/guild/Gifts.h"
#include "server/social/Neighbours.h"

namespace {

bool IsMaterial(int item)
{
  constexpr int materials = 4102;
  return item / 10000 == materials;
}

// Each neighbour asks as often as the rules allow, at the neighbour's own time of the day.
void AskForGifts(Neighbour& neighbour)
{
  const Vd_gameConfig& rules = neighbour.world.data.constants();
  const int cycle = rules.donationStayTime + rules.donationCd;
  const int moment = neighbour.until - (neighbour.until + neighbour.userId * 7 * hour) % cycle;
  if (!neighbour.Reaches(moment)) return;
  std::vector<int> items;
  for (const auto& item : neighbour.world.data.Rows<Module_item_defConfig>()) {
    if (item.donation && IsMaterial(item.itemDefId) && item.unlockLv <= neighbour.sheet().level())
      items.push_back(item.itemDefId);
  }
  if (items.empty()) return;
  const size_t turn = static_cast<size_t>(neighbour.userId + moment / cycle);
  neighbour.Do(moment, "cocGift.getIntegratedInfoList", {});
  neighbour.Do(moment, "cocGift.receive", {});
  neighbour.Do(moment, "cocGift.ask", {items[turn % items.size()]});
}

// How the neighbours of a guild fill a request together: in equal parts, the last one after `time` seconds.
struct Plan {
  int count, parts, time;
};

// A player gets everything, but only one of the valuable things. A neighbour gets less, so that players can
// give the rest.
Plan PlanFor(const Vo::CocMember& asker, int limit)
{
  if (!Store::IsPlayer(asker.userId)) return {limit * 2 / 5, 2, 5 * hour};
  return IsMaterial(asker.giftItemId) ? Plan{limit, 3, hour * 5 / 3} : Plan{1, 1, hour};
}

// The neighbours give their parts in turn. If others have given enough already, they give nothing.
void GiveTo(Neighbour& neighbour, const Vo::CocMember& asker, const std::vector<int>& givers)
{
  const int limit = neighbour.world.data.constants().donationAskLimit;
  const Plan plan = PlanFor(asker, limit);
  for (int part = 1; part <= plan.parts; part++) {
    const int moment = asker.cd + plan.time * part / plan.parts;
    const int before = plan.count * (part - 1) / plan.parts, after = plan.count * part / plan.parts;
    const int missing = after - std::max(before, limit - asker.askNum);
    const size_t turn = static_cast<size_t>(asker.cd + part) % givers.size();
    if (givers[turn] == neighbour.userId && moment <= neighbour.until && missing > 0)
      neighbour.Do(std::max(moment, neighbour.from), "cocGift.gift", {asker.userId, missing});
  }
}

void AskAndGive(Neighbour& neighbour)
{
  const Guild* const guild = Guilds(neighbour.world).Of(neighbour.userId);
  if (!guild) return;
  AskForGifts(neighbour);
  for (const auto& [key, asker] : guild->members) {
    if (asker->cdType != Gifts::Asking || asker->userId == neighbour.userId) continue;
    auto givers = guild->Neighbours();
    std::erase(givers, asker->userId);
    GiveTo(neighbour, *asker, givers);
  }
}

REGISTER NeighbourLife{"gifts", AskAndGive};

}  // namespace
