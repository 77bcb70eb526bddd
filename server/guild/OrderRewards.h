#pragma once

#include <optional>
#include <vector>

#include "server/guild/Guilds.h"

// The rewards for a round of the big order. A member chooses one of several things for each stage that the
// guild has reached, and one more for a place among the best members. The member also gets something for the
// member's own points.
struct OrderRewards {
  static void Offer(World& world, Guild& guild);  // when nobody can hand in any more
  static bool HasOffers(const Vo::CocMember& member);
  static void OfferOthers(World& world, Vo::CocMember& member);
  // Takes back the offers and returns the chosen things. There must be one choice from each list, in the same
  // order; otherwise it returns none and changes nothing.
  static std::optional<Vo::IntMap> Take(const World& world, Vo::CocMember& member,
                                        const std::vector<int>& forStages, const std::vector<int>& forPlace);
  // June sends the member what wasn't taken. It can't be taken any more.
  static void SendRest(World& world, const Guild& guild, Vo::CocMember& member);
};
