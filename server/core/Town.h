#pragma once

#include <map>
#include <string>

#include "net/records/GameInitData.h"
#include "net/records/people.h"
#include "net/records/town.h"
#include "platform/base/RecordJson.h"
#include "server/core/Deed.h"
#include "server/core/GameData.h"
#include "server/core/KeptRecord.h"

// One player's town, in the very form in which the game gets it at the login, and its books: what the player
// owns is counted, gained and paid here, whatever list of the town it stands in.
//   town.Pay("741111000001", 50);  // refused, with nothing taken, when there are fewer coins
//   town.Gain("720140010001", 3);
class Town {
 public:
  static constexpr int gems = 10000001, coins = 11000001, experience = 14000001;

  Town(const GameData& data, int userId);                    // bare ground
  Town(const GameData& data, const std::string& savedText);  // throws when it is none

  std::string ToText() const;
  int userId() const { return state.profile->userId; }
  bool isNeighbour() const;     // no player lives here
  Vo::FriendInfo Card() const;  // how other players see who lives here

  int Count(int item) const;
  void Add(int item, int count);
  void Take(int item, int count);
  // The same with ids as tables name gains and costs: the last eight digits are the item.
  void Gain(const std::string& entityId, int count) { Add(ItemOf(entityId), count); }
  void Pay(const std::string& entityId, int count) { Take(ItemOf(entityId), count); }
  void Gain(const Vo::IntMap& amounts, int times = 1);
  void Pay(const Vo::IntMap& amounts, int times = 1);
  // As `Gain`, but refused when one of them has no room in its depot.
  void Stow(const Vo::IntMap& amounts, int times = 1);
  // The gems for skipping the rest of a wait, by the price list of its kind.
  void PayToSkip(int coolDownId, int secondsLeft);
  static int ItemOf(const std::string& entityId);

  // An entry of the profile, added when there is none: "40", or a name that the settings give a number,
  // "USER_INFO_TYPE_…".
  std::string& Info(const std::string& type);
  // Entries that hold a record, a list or a map as JSON.
  //   auto blocks = town.ReadInfo<std::vector<int>>("USER_INFO_TYPE_BLOCK");
  template <class T>
  T ReadInfo(const std::string& type)
  {
    T value{};
    ReadInfo(type, TypeOf<T>(), &value);
    return value;
  }
  template <class T>
  void WriteInfo(const std::string& type, const T& value)
  {
    Info(type) = RecordJson::Write(TypeOf<T>(), &value).ToText();
  }

  // What a feature keeps of this town besides what the game sees: a record of its own, see `KeptRecord`.
  //   town.Private<Postbox>().torn++;
  template <class T>
  T& Private()
  {
    return private_[KeptRecord::Name<T>()].template As<T>();
  }
  // One that begins anew at midnight.
  template <class T>
  T& Today(int now)
  {
    return TodaysRecord(KeptRecord::Name<T>(), now).template As<T>();
  }
  // For buildings, products and whatever else needs a number that nothing else in this town has or had.
  int NewNumber();

  // Reports what the player did, for missions and all else that counts it.
  //   town.Did(MissionConditionType::CollectFlower, tulip, 2);
  void Did(MissionConditionType type, int thing = 0, int count = 1) { deeds.push_back({type, thing, count}); }
  std::vector<Deed> deeds;  // that nobody was told of yet

  // Puts a building on its layer of a cell and answers its own number.
  int Build(int defId, const std::string& cell, int facing);
  // Puts the building with this number on a layer of a cell, or nothing with 0.
  void Place(const std::string& cell, int layer, int number);
  // What stands on a layer of a cell, or on the highest used one; none for bare ground.
  Vo::Building* BuildingAt(const std::string& cell, int layer = 0) const;
  static std::string CellAt(int x, int y) { return std::to_string(x) + "x" + std::to_string(y); }

  GameInitData state;

 private:
  void Set(int item, int count);
  void RaiseLevel();
  const std::string& InfoKey(const std::string& type) const;
  void ReadInfo(const std::string& type, const Type& valueType, void* value);
  KeptRecord& TodaysRecord(const std::string& type, int now);

  const GameData& data_;
  std::map<std::string, KeptRecord> private_;
};
