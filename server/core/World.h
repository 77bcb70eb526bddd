#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "server/core/GameData.h"
#include "server/core/SharedRecords.h"
#include "server/core/Store.h"
#include "server/core/Town.h"
#include "server/core/TownSheet.h"

// All towns of the practice server, those of players and of neighbours, with the shared records and the
// clock.
class World {
 public:
  // For tests the clock is a file, into which they write the time. Without a file it is the time of this
  // machine.
  World(const std::string& package, const std::string& towns, const std::string& folder,
        std::string clock = "");

  const GameData data;
  Store store;

  // In Unix seconds. It goes on even if the machine's clock was set back; otherwise the towns would stand
  // still until the old time has come again.
  int now() const;
  // Runs a step for which `now` returns this moment. It is used for neighbours who acted before a player
  // looked.
  void RunAt(int moment, const std::function<void()>& step);
  bool isTested() const { return !clock_.empty(); }

  // None when there is no such user. Use `Change` if the caller will change the town.
  const Town* Look(int userId);
  Town* Change(int userId);
  // What other players see of this user, as it was last saved. This is much faster than reading the town.
  // Refused when there is no such user.
  const Vo::FriendInfo& Card(int userId);
  // The same, with the name in the language of the player `reader`. Neighbours have a name in each language.
  Vo::FriendInfo CardFor(int reader, int userId);
  std::string LanguageOf(int userId);  // as `Vd_game_languageConfig::form` names it
  // Makes a new player's town from the sheet for all players and these additional rows. Its name is cut if it
  // is too long. Players get different faces.
  Town& Create(int userId, const std::string& name, const std::string& rows = "");
  std::string ShortName(const std::string& typed) const;  // the beginning that fits into a town's name

  std::vector<int> Neighbours() const;
  const TownSheet& SheetOf(int neighbour) const;  // empty if an update has removed this neighbour
  std::vector<int> People() const;                // the neighbours, then the players

  // Records that don't belong to a single town. `Shared` makes a missing one; `FindShared` returns none.
  //   Vo::Coc* guild = world.FindShared<Vo::Coc>("12");
  template <class T>
  T& Shared(const std::string& key = "")
  {
    return shared_.Find(TypeOf<T>(), key, true)->template As<T>();
  }
  template <class T>
  T* FindShared(const std::string& key)
  {
    KeptRecord* record = shared_.Find(TypeOf<T>(), key, false);
    return record ? &record->template As<T>() : nullptr;
  }
  template <class T>
  void RemoveShared(const std::string& key)
  {
    shared_.Remove(KeptRecord::Name<T>(), key);
  }
  // The keys of all records of a type, or of those whose keys begin with a text. The oldest is first.
  // For a damaged record among them `FindShared` returns none.
  template <class T>
  std::vector<std::string> SharedKeys(const std::string& begin = "")
  {
    return shared_.Keys(KeptRecord::Name<T>(), begin);
  }
  // A new number for a guild, a letter and so on. It was never used before in this world.
  int NewNumber();

  // Calls the `OnDeed` functions for the deeds of all towns. `Keep` does this too.
  void TellDeeds();

  // Towns and shared records stay in memory while a batch is answered. `Keep` saves all changes, `Forget`
  // drops those that weren't saved.
  void Keep();
  void Forget();
  // Saves everything that `step` changes, or nothing if it throws. Earlier changes must be saved before.
  void KeepWhole(const std::function<void()>& step);
  // Does the same for a step that doesn't belong to any batch.
  void Alone(const std::function<void()>& step);

 private:
  struct Held {
    std::unique_ptr<Town> town;
    bool isChanged = false;
  };
  // In seconds. Nobody can set the steady clock, but it begins anew with the machine.
  struct Clocks {
    double steady = 0, machine = 0;
  };
  Clocks ReadClocks() const;
  double TimeOf(Clocks clocks) const;
  std::unique_ptr<Town> Load(int userId);
  void Introduce(Town& town);

  TownSheet start_;
  std::map<int, TownSheet> neighbours_;
  std::map<int, Held> held_;
  SharedRecords shared_;
  std::string clock_;
  double offset_ = 0;          // the world's time when the steady clock began
  std::optional<int> moment_;  // set during `RunAt`
};
