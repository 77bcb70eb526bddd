#pragma once

#include <string>
#include <vector>

#include "config/data/orders.h"
#include "server/guild/Guilds.h"

// The guilds' big order. It has rounds of three phases, which are the same for all guilds: first members
// prepare, then they hand things in, then they take their rewards. Nothing runs between calls, so `Of` and
// `Ranking` first do everything that was due since the last call.
class BigOrders {
 public:
  enum Phase { Advance = 1, HandIn, Bonus };  // as the game numbers them
  // A phase of a round. `end` is the first second of the next phase.
  struct Part {
    int cycleId = 0;  // the number of the round, which only grows
    Phase phase = Advance;
    int begin = 0, end = 0;
  };
  static Part PartAt(const GameData& data, int moment);

  explicit BigOrders(World& world);

  const Part& now() const { return now_; }
  Guild* Of(int userId);          // none for a player without a guild
  void PayOff(int userId);        // the player leaves the guild: June sends the rewards that weren't taken
  std::vector<Guild*> Ranking();  // guilds with points, the best first
  // The guild's orders of this round. When it has completed the last one, it gets the first one again.
  std::vector<const Vd_coc_orderConfig*> Orders(const Guild& guild) const;

  // How many pieces the guild still needs, by request. Empty when it has no order.
  static Vo::IntMap Missing(const Guild& guild);
  // Points for one piece.
  int PointsOf(const Vd_coc_order_requestConfig& request) const;
  // Counts what a member has handed in. It must not be more than is missing.
  void Count(Guild& guild, int userId, const Vd_coc_order_requestConfig& request, int count);

 private:
  void CatchUp(Guild& guild);
  void Begin(Guild& guild);
  void Close(Guild& guild);
  void GiveOrder(Guild& guild, int place);
  // The level that a player needs for everything that the order asks for.
  int LevelOf(const Vd_coc_orderConfig& order) const;

  World& world_;
  Guilds guilds_;
  Part now_;
};
