#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/core/World.h"
#include "server/rank/Issue.h"
#include "server/rank/RankLetter.h"

// A player's entry in a ranking, as it was when the places were last calculated.
struct RankedTown {
  int userId = 0, iconId = 0, userLv = 0, score = 0;
  std::string townName;
  REFLECTED_RECORD
};

// What is counted in one ranking for the next issue. Its key is "issue_list".
struct RankCount {
  Vo::IntMap scores;               // by player; for neighbours only the likes from players
  std::vector<RankedTown> places;  // from the first place on, as the hall shows them
  Vo::IntMap best;                 // the best place of each player so far
  Vo::IntMapMap fetched;           // by player: the rewards of the hall that they have taken
  int countedAt = 0;               // when the places were calculated last
  REFLECTED_RECORD
};

// A ranking in an issue that is out or past. Its key is "issue_list".
struct PrintedRank {
  std::vector<RankedTown> places;
  REFLECTED_RECORD
};

// Counts what players do, calculates the places, and makes each new issue when its time comes. Nothing runs
// between calls, so each call first does everything that is due.
class Rankings {
 public:
  static constexpr int keptIssues = 10;

  explicit Rankings(World& world);

  const Issue& current() const { return issue_; }
  const Issue& next() const { return next_; }
  bool Counts(int list) const;  // whether the next issue prints this ranking

  void Count(const Town& town, const Deed& deed);
  RankCount& Counted(int list) { return world_.Shared<RankCount>(Key(next_.number, list)); }
  const PrintedRank* Printed(int issue, int list) { return world_.FindShared<PrintedRank>(Key(issue, list)); }
  std::vector<int> PrintedLists(int issue) const;
  int NextCountOf(int list) const;  // when its places are calculated next
  // The rewards of the hall that a player has reached in a list, fetched or not.
  std::vector<int> Reached(int list, int userId);
  Vo::IntMap HallReward(int list, int rewardId) const;

 private:
  static std::string Key(int issue, const std::string& list) { return std::to_string(issue) + "_" + list; }
  static std::string Key(int issue, int list) { return Key(issue, std::to_string(list)); }
  int RowOf(int issue) const;
  void Print(const Issue& issue, const Issue& before);
  static void NoteBest(RankCount& count);
  void PayForPlaces(int list, const RankCount& count, std::map<int, RankLetter>& letters) const;
  void PayWhatIsLeft(int list, const RankCount& count, std::map<int, RankLetter>& letters) const;
  std::vector<RankedTown> PlacesAt(int moment, const Issue& issue, int list, const RankCount& count);
  Vo::IntMap NeighbourScores(int moment, const Issue& issue, int list) const;
  RankedTown Card(int userId, int score) const;
  int LastCountOf(int list) const;
  std::vector<int> Reached(int list, int userId, const RankCount& count) const;

  World& world_;
  Issue issue_, next_;
};
