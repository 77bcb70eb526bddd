#pragma once

#include <string>
#include <vector>

#include "server/core/Town.h"

// How a town looks at first: a sheet of content/towns, as the build writes it out in full. New players get
// "start"; the others are the neighbours'.
class TownSheet {
 public:
  explicit TownSheet(const std::string& file);
  // The same town with more rows. One for a thing or place that is listed already takes its place.
  TownSheet With(const std::string& rows) const;

  Town Found(const GameData& data, int userId, int now) const;

  int userId() const { return Number("player"); }  // 0 for the players' own
  int level() const { return std::max(Number("level"), 1); }
  std::string name(const std::string& language = "en") const;
  const std::string& relation() const;   // "robot", "friend", "follower" or "followed"
  int face(const GameData& data) const;  // a row of `Vd_game_player_iconConfig`
  const std::string& guild() const;      // its name, or ""
  bool isGuildHead() const;
  std::vector<int> sold() const;  // what it is known for on the market
  bool advertises() const { return Find("advert"); }
  int freeSeats() const;  // at its fair, each day
  int Number(const std::string& what) const;  // of another row; 0 without one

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
  const std::string& Id(const std::string& what) const;  // "" without such a row
  static void Announce(Town& town, const Row& row, int now);
  static void PutAnywhere(const GameData& data, Town& town, const Row& row);
  static void Plant(Town& town, const Row& row, int now);
  static void PlantTree(const GameData& data, Town& town, const Row& row, int now);
  static void AddRecords(const GameData& data, Town& town);
  static void FinishGuide(const GameData& data, Town& town);

  std::vector<Row> rows_;
};
