#include "server/core/World.h"

#include <algorithm>
#include <chrono>
#include <set>
#include <stdexcept>

#include "config/data/npcs.h"
#include "config/data/player.h"
#include "net/records/people.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "server/core/Durations.h"
#include "server/core/PlayerLanguage.h"
#include "server/net/Answers.h"
#include "server/net/Refused.h"

namespace {

struct WorldNumbers {
  int last = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(WorldNumbers, last)

struct LastSave {
  int time = 0, machineTime = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(LastSave, time, machineTime)

// Records are found by the names of their types, so no two may have the same name.
void CheckNames()
{
  std::set<std::string> names;
  for (const TypeInfo* type : TypeInfo::All()) {
    if (!names.insert(type->name).second) throw std::logic_error("two records are called " + type->name);
  }
}

}  // namespace

World::World(const std::string& package, const std::string& towns, const std::string& folder,
             std::string clock)
    : data(package),
      store(folder + "/practice.db"),
      start_(towns + "/start.tsv"),
      shared_(store),
      clock_(std::move(clock))
{
  CheckNames();
  for (const std::string& file : Files::List(towns, ".tsv")) {
    const TownSheet sheet(file);
    if (sheet.userId() > 0) neighbours_.emplace(sheet.userId(), sheet);
  }
  // If the machine's clock has gone on since the last save, this time may have passed, or the clock was
  // corrected. So at most a day of it counts, unless the clock is ahead of the towns anyway.
  if (const auto* last = FindShared<LastSave>("")) {
    const Clocks clocks = ReadClocks();
    const double passed = std::clamp<double>(clocks.machine - last->machineTime, 0, day);
    offset_ = last->time + passed - clocks.steady;
  }
}

int World::now() const
{
  return moment_ ? *moment_ : static_cast<int>(TimeOf(ReadClocks()));
}

double World::TimeOf(Clocks clocks) const
{
  return std::max(clocks.machine, clocks.steady + offset_);
}

World::Clocks World::ReadClocks() const
{
  if (isTested()) {
    const double time = Text::ToNumber<int>(Files::Read(clock_).value_or("")).value_or(0);
    return {time, time};
  }
  const double steady = Clock::source().Seconds();
  const std::chrono::duration<double> machine = std::chrono::system_clock::now().time_since_epoch();
  // Network time (NTP) begins again at this second of the year 2036. So machines that don't know the time can
  // show it.
  constexpr double latest = 2'085'978'496;
  return {steady, machine.count() < latest ? machine.count() : 0};
}

void World::RunAt(int moment, const std::function<void()>& step)
{
  moment_ = moment;
  try {
    step();
  } catch (...) {
    moment_.reset();
    throw;
  }
  moment_.reset();
}

// A town that can't be read stays in the file, but its player or neighbour begins anew.
std::unique_ptr<Town> World::Load(int userId)
{
  const auto saved = store.LoadTown(userId);
  if (!saved) return nullptr;
  try {
    return std::make_unique<Town>(data, *saved);
  } catch (const std::exception& error) {
    const std::string number = std::to_string(userId);
    Log::Write(Log::Level::Error, "town " + number + " is saved as -" + number + " now: " + error.what());
    store.PutAside(userId);
    return nullptr;
  }
}

const Town* World::Look(int userId)
{
  auto& [town, isChanged] = held_[userId];
  if (town) return town.get();
  town = Load(userId);
  const auto neighbour = neighbours_.find(userId);
  if (neighbour == neighbours_.end()) return town.get();
  if (town) {
    // An earlier version may have given this neighbour another face. `Card` does the same.
    town->Info("USER_INFO_TYPE_HEAD_IMG_ID") = std::to_string(neighbour->second.face(data));
  } else {
    town = std::make_unique<Town>(neighbour->second.Create(data, userId, now()));
    Introduce(*town);
  }
  return town.get();
}

Town* World::Change(int userId)
{
  if (!Look(userId)) return nullptr;
  Held& held = held_[userId];
  held.isChanged = true;
  return held.town.get();
}

const Vo::FriendInfo& World::Card(int userId)
{
  const std::string key = std::to_string(userId);
  const auto neighbour = neighbours_.find(userId);
  if (auto* card = FindShared<Vo::FriendInfo>(key)) {
    if (neighbour != neighbours_.end()) card->headImgId = neighbour->second.face(data);
    return *card;
  }
  if (neighbour == neighbours_.end() && !Look(userId)) throw Refused{NoSuchTown};
  auto& card = Shared<Vo::FriendInfo>(key);
  if (const auto& held = held_[userId].town) {
    card = held->Card();
  } else {
    const TownSheet& sheet = neighbour->second;
    card = {userId, sheet.level(), sheet.name(), sheet.face(data), 0};
  }
  return card;
}

Vo::FriendInfo World::CardFor(int reader, int userId)
{
  Vo::FriendInfo card = Card(userId);
  const auto neighbour = neighbours_.find(userId);
  if (neighbour != neighbours_.end()) card.townName = neighbour->second.name(LanguageOf(reader));
  return card;
}

std::string World::LanguageOf(int userId)
{
  const auto* language = FindShared<PlayerLanguage>(std::to_string(userId));
  return (language ? *language : PlayerLanguage()).form;
}

std::string World::ShortName(const std::string& typed) const
{
  std::u32string characters = Text::Characters(Text::Trim(typed));
  const auto most = static_cast<size_t>(data.constants().playerNameBit);  // in bytes
  while (Text::FromCharacters(characters).size() > most) characters.pop_back();
  return std::string(Text::Trim(Text::FromCharacters(characters)));
}

Town& World::Create(int userId, const std::string& name, const std::string& rows)
{
  std::vector<int> faces;
  for (const auto& row : data.Rows<Vd_game_player_iconConfig>()) {
    if (!data.Find(&Vd_game_npc_friendsConfig::npcIcon, row.iconID)) faces.push_back(row.index);
  }
  const int face = faces.at(static_cast<size_t>(userId - Store::firstPlayer) % faces.size());
  const TownSheet sheet = start_.With("face\t" + std::to_string(face)).With(rows);
  auto town = std::make_unique<Town>(sheet.Create(data, userId, now()));
  town->Rename(ShortName(name));
  Introduce(*town);
  Held& held = held_[userId] = {std::move(town), true};
  return *held.town;
}

std::vector<int> World::Neighbours() const
{
  std::vector<int> people;
  for (const auto& [userId, sheet] : neighbours_) people.push_back(userId);
  return people;
}

const TownSheet& World::SheetOf(int neighbour) const
{
  static const TownSheet none;
  const auto found = neighbours_.find(neighbour);
  return found == neighbours_.end() ? none : found->second;
}

std::vector<int> World::People() const
{
  std::vector<int> people = Neighbours();
  for (const int userId : store.Players()) people.push_back(userId);
  return people;
}

void World::TellDeeds()
{
  for (auto& [userId, held] : held_) {
    if (held.isChanged) OnDeed::Tell(*this, *held.town);
  }
}

void World::Keep()
{
  TellDeeds();
  for (auto& [userId, held] : held_) {
    if (!held.isChanged) continue;
    store.SaveTown(userId, held.town->ToText());
    Shared<Vo::FriendInfo>(std::to_string(userId)) = held.town->Card();
    held.isChanged = false;
  }
  // The world goes on from this time if the machine's clock is set back.
  const Clocks clocks = ReadClocks();
  const double time = TimeOf(clocks);
  offset_ = time - clocks.steady;
  Shared<LastSave>() = {static_cast<int>(time), static_cast<int>(clocks.machine)};
  shared_.Keep();
}

void World::Forget()
{
  held_.clear();
  shared_.Forget();
}

void World::Alone(const std::function<void()>& step)
{
  store.Begin();
  try {
    step();
    Keep();
  } catch (...) {
    Forget();
    store.Rollback();
    throw;
  }
  Forget();
  store.Commit();
}

void World::KeepWhole(const std::function<void()>& step)
{
  store.BeginStep();
  try {
    step();
    Keep();
    store.EndStep();
  } catch (const Store::Failure&) {
    throw;  // the caller undoes the whole batch
  } catch (...) {
    Forget();
    store.UndoStep();
    throw;
  }
}

int World::NewNumber()
{
  int& last = Shared<WorldNumbers>().last;
  // After a damaged record it goes on with the time in seconds, because all numbers before are smaller.
  if (last == 0 && store.LoadShared("-" + KeptRecord::Name<WorldNumbers>(), "")) last = now();
  return ++last;
}

void World::Introduce(Town& town)
{
  OnArrival::Run(*this, town);
  town.deeds.clear();  // things from the start don't count for missions
}
