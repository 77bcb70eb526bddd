#pragma once

#include <string>

#include "net/GameInitData.h"
#include "server/GameData.h"

// One player's town, in the very form in which the game gets it at the login, and its books: what the player
// owns is counted, gained and paid here, whatever list of the town it stands in.
//   town.Pay("741111000001", 50);  // refused, with nothing taken, when there are fewer coins
//   town.Gain("720140010001", 3);
class Town {
 public:
  static constexpr int gems = 10000001, coins = 11000001;

  Town(const GameData& data, int userId);                    // bare ground
  Town(const GameData& data, const std::string& savedText);  // throws when it is none

  std::string ToText() const;
  int userId() const { return state.profile->userId; }

  int Count(int item) const;
  void Add(int item, int count);
  void Take(int item, int count);
  // The same with ids as tables name gains and costs: the last eight digits are the item.
  void Gain(const std::string& entityId, int count) { Add(ItemOf(entityId), count); }
  void Pay(const std::string& entityId, int count) { Take(ItemOf(entityId), count); }
  static int ItemOf(const std::string& entityId);

  // An entry of the profile, added when there is none: "40", or a name that the settings give a number,
  // "USER_INFO_TYPE_…".
  std::string& Info(const std::string& type);

  // Puts a building on its layer of a cell and answers its own number.
  int Build(int defId, const std::string& cell, int facing);
  // What stands on the highest used layer of a cell; none for bare ground.
  const Vo::Building* BuildingAt(const std::string& cell) const;
  static std::string CellAt(int x, int y) { return std::to_string(x) + "x" + std::to_string(y); }

  GameInitData state;

 private:
  void Set(int item, int count);
  void RaiseLevel();
  const std::string& InfoKey(const std::string& type) const;

  const GameData& data_;
};
