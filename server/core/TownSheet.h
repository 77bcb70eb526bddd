#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/base/Macros.h"
#include "server/core/Town.h"

// Describes a new town, from a sheet of content/towns. The build writes each sheet out in full. New players
// get "start"; the others are for the neighbours.
class TownSheet {
 public:
  TownSheet() = default;
  explicit TownSheet(const std::string& file);
  // Adds rows to the sheet. A row for the same thing or place replaces the old one.
  TownSheet With(const std::string& rows) const;

  Town Create(const GameData& data, int userId, int now) const;

  int userId() const { return Number("player"); }  // 0 for the towns of players
  int level() const { return std::max(Number("level"), 1); }
  std::string name(const std::string& language = "en") const;
  const std::string& relation() const;   // "robot", "friend", "follower" or "followed"
  int face(const GameData& data) const;  // a row of `Vd_game_player_iconConfig`
  const std::string& guild() const;      // English name of the guild, or ""
  std::string guildName(const std::string& language) const;
  bool isGuildHead() const;
  // Items that the neighbour often sells on the market.
  std::vector<int> sold() const { return Things("sells"); }
  bool advertises() const { return Find("advert"); }
  int freeSeats() const { return Count("fair"); }  // free places at the neighbour's fair, each day
  // These read any other rows. A missing row has the number `otherwise` and the count 0.
  std::vector<int> Things(const std::string& what) const;
  int Number(const std::string& what, int otherwise = 0) const;
  int Count(const std::string& what) const;

 private:
  struct Row {
    std::string what, id;
    int x = 0, y = 0, count = 0;
    std::string text;
    int facing = 0;
    int thing() const;
    bool hasCell() const { return x > 0 || y > 0; }
  };

  static Row ReadRow(const std::string& line);
  const Row* Find(const std::string& what) const;
  const std::string& Id(const std::string& what) const;  // "" when there is no such row
  const std::string* Translated(const std::string& what, const std::string& language) const;
  static void Announce(Town& town, const Row& row, int now);
  static void PutAnywhere(const GameData& data, Town& town, const Row& row);
  static void Plant(Town& town, const Row& row, int now);
  static void PlantTree(const GameData& data, Town& town, const Row& row, int now);
  static void AddRecords(Town& town);
  static void FinishGuide(const GameData& data, Town& town);

  std::vector<Row> rows_;
};

// With this a feature adds its own part to each new town. The order of these functions isn't fixed.
//   REGISTER TownPart([](const GameData& data, Town& town, const TownSheet&, int) { … });
struct TownPart {
  using Step = std::function<void(const GameData& data, Town& town, const TownSheet& sheet, int now)>;

  explicit TownPart(Step step);
};
