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

// All towns of the practice world, those of players and those of the neighbours, what they share, and its
// clock.
class World {
 public:
  // The clock is a file for tests, which write the time into it; without one it is the time of this machine.
  World(const std::string& package, const std::string& towns, const std::string& folder,
        std::string clock = "");

  const GameData data;
  Store store;

  int now() const;  // Unix seconds
  // `now` tells this moment during the step, as when a neighbour acted before somebody looks.
  void RunAt(int moment, const std::function<void()>& step);
  bool isTested() const { return !clock_.empty(); }

  // None for somebody who doesn't exist. `Change` is for towns that the caller will alter.
  const Town* Look(int userId);
  Town* Change(int userId);
  // How others see somebody, as the town was when it was last kept. It costs little, unlike a whole town.
  // Refused for somebody who doesn't exist.
  const Vo::FriendInfo& Card(int userId);
  // The same for a player to read: neighbours have a name in each language.
  Vo::FriendInfo CardFor(int reader, int userId);
  std::string LanguageOf(int userId);  // as `Vd_game_languageConfig::form` names it
  // Of a new player, with these rows on top of the sheet for all.
  Town& Found(int userId, const std::string& rows = "");

  std::vector<int> Neighbours() const;
  const TownSheet& SheetOf(int neighbour) const { return neighbours_.at(neighbour); }
  std::vector<int> People() const;  // they, then the players

  // Records that belong to no single town. `Shared` makes one that isn't there yet; `FindShared` answers
  // none.
  //   Vo::Coc* guild = world.FindShared<Vo::Coc>("12");
  template <class T>
  T& Shared(const std::string& key = "")
  {
    return shared_.Find(KeptRecord::Name<T>(), key, true)->template As<T>();
  }
  template <class T>
  T* FindShared(const std::string& key)
  {
    KeptRecord* record = shared_.Find(KeptRecord::Name<T>(), key, false);
    return record ? &record->template As<T>() : nullptr;
  }
  template <class T>
  void RemoveShared(const std::string& key)
  {
    shared_.Remove(KeptRecord::Name<T>(), key);
  }
  template <class T>
  std::vector<std::string> SharedKeys()  // from the oldest to the newest
  {
    return shared_.Keys(KeptRecord::Name<T>());
  }
  // For guilds, letters and whatever else needs a number that nothing else in the world has or had.
  int NewNumber();

  // Tells whoever counts them what has been done in all towns. `Keep` does so too, but at its own time.
  void TellDeeds();

  // Towns and shared records are held while a batch is answered. What has changed goes into the store with
  // `Keep`; what hasn't been kept is lost with `Forget`.
  void Keep();
  void Forget();
  // Keeps all that a step does, or nothing when it throws. What was changed before must be kept already.
  void KeepWhole(const std::function<void()>& step);
  // The same for a step outside of any batch.
  void Alone(const std::function<void()>& step);

 private:
  struct Held {
    std::unique_ptr<Town> town;
    bool isChanged = false;
  };
  void Introduce(Town& town);

  TownSheet start_;
  std::map<int, TownSheet> neighbours_;
  std::map<int, Held> held_;
  SharedRecords shared_;
  std::string clock_;
  std::optional<int> moment_;  // see `RunAt`
};
