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

// One player's town. `state` is exactly what the game gets at the login. These functions count, add and take
// what the player owns, whatever list it is saved in.
//   town.Pay("741111000001", 50);  // with fewer coins it throws `Refused` and takes nothing
//   town.Gain("720140010001", 3);
class Town {
 public:
  static constexpr int gems = 10000001, coins = 11000001, experience = 14000001;

  Town(const GameData& data, int userId);                    // without any buildings
  Town(const GameData& data, const std::string& savedText);  // throws when the text isn't a town

  std::string ToText() const;
  int userId() const { return state.profile->userId; }
  bool isNeighbour() const;     // whether it belongs to a neighbour and not to a player
  Vo::FriendInfo Card() const;  // the owner, as other players see them

  enum class Source { Harvest, Bought, Present };  // see `Depots`
  int Count(int item) const;
  void Add(int item, int count, Source source = Source::Present);
  void Take(int item, int count);
  // The same with entity ids from the tables. Their last eight digits are the item.
  void Gain(const std::string& entityId, int count) { Add(ItemOf(entityId), count); }
  void Pay(const std::string& entityId, int count) { Take(ItemOf(entityId), count); }
  void Gain(const Vo::IntMap& amounts, int times = 1);
  void Pay(const Vo::IntMap& amounts, int times = 1);
  // Like `Gain`, but refused when there is no room for one of them.
  void Stow(const Vo::IntMap& amounts, Source source = Source::Bought);
  // The same for what the player has grown, made or dug up.
  void Harvest(const Vo::IntMap& amounts) { Stow(amounts, Source::Harvest); }
  // Takes the gems that end a wait now, by the price list `coolDownId`.
  void PayToSkip(int coolDownId, int secondsLeft);
  static int ItemOf(const std::string& entityId);

  // An entry of the profile; it is added if it is missing. The name is a `ProfileEntry`, or a setting with
  // a number, "USER_INFO_TYPE_…".
  std::string& Info(const std::string& type);
  // For entries that contain a record, a list or a map as JSON.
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

  // A feature's own record for this town, which the game doesn't get. See `KeptRecord`.
  //   town.Private<Postbox>().torn++;
  template <class T>
  T& Private()
  {
    return private_[KeptRecord::Name<T>()].template As<T>();
  }
  // A record that is empty again each midnight.
  template <class T>
  T& Today(int now)
  {
    return TodaysRecord(KeptRecord::Name<T>(), now).template As<T>();
  }
  // A new number for a building or product. It was never used before in this town.
  int NewNumber();
  void Rename(const std::string& name);

  // Reports what the player did, for missions and everything else that counts it.
  //   town.Did(MissionConditionType::CollectFlower, tulip, 2);
  void Did(MissionConditionType type, int thing = 0, int count = 1) { deeds.push_back({type, thing, count}); }
  std::vector<Deed> deeds;  // not yet passed to the `OnDeed` functions

  // Puts a new building on a cell, on its own layer, and returns its number.
  int Build(int defId, const std::string& cell, int facing);
  // Puts the building with this number on a layer of a cell. 0 removes what is there.
  void Place(const std::string& cell, int layer, int number);
  // The building on a layer of a cell; without a layer, the one on the highest layer. None when the cell is
  // empty.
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
