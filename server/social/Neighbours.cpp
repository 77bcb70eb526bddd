/*
 * Lets the neighbours live through the time since their last steps, in two rounds. First CatchUp
 * runs each feature that is due for each neighbour; these steps can change the world and note
 * calls with Do or DoChosen. Then the noted calls of all neighbours are sorted by time and made
 * one after the other, with the clock set to their moments. Both rounds go through RunEach, which
 * saves in bulk and leaves out what fails.
 */
#include "server/social/Neighbours.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "config/data/items.h"
#include "server/core/Durations.h"
#include "server/net/Answers.h"

namespace {

constexpr int week = 7 * 86400;
constexpr int fullPurse = 1'000'000, fullShelf = 100;

// For each feature, the time up to which the neighbours' steps have run.
struct NeighbourTimes {
  Vo::IntMap until;
  REFLECTED_RECORD
};
REFLECT_RECORD(NeighbourTimes, until)

std::map<std::string, NeighbourLife::Step>& AllLives()
{
  static std::map<std::string, NeighbourLife::Step> all;
  return all;
}

// Gives the town enough money and goods for a step. Missions and rankings don't count this.
void FillUp(const GameData& data, Town& town)
{
  const auto deeds = town.deeds;
  // Only tops up: with 40 of 100 it adds 60, with 130 it adds 0.
  const auto fill = [&](int item, int enough) { town.Add(item, std::max(enough - town.Count(item), 0)); };
  fill(Town::coins, fullPurse);
  fill(Town::gems, fullPurse);
  for (const auto& item : data.Rows<Module_item_defConfig>()) {
    if (item.warehouseId > 0) fill(item.itemDefId, fullShelf);
  }
  town.deeds = deeds;
}

void Run(World& world, const Neighbour::Act& act)
{
  auto chosen = act.choose();
  if (!chosen) return;
  // The caller's own id takes place 0, so {player, 0} becomes {userId, player, 0}.
  chosen->insert(chosen->begin(), act.userId);
  const Json parameters = Json::List(std::move(*chosen));
  Town& town = Neighbour{world, act.userId, 0, act.moment, {}}.town();
  if (!Answers::Ask(act.call, Call{world, town, parameters})) throw std::logic_error("nobody answers it");
  world.TellDeeds();
}

struct Work {
  std::string name;
  std::function<void()> run;
};

// Each step is saved completely or not at all. Saving is slow, so all steps are saved together. When one
// fails, the steps before it run again and are saved without it.
void RunEach(World& world, const std::vector<Work>& steps)
{
  // Example with five steps of which step 2 fails: `end` becomes 2, steps 0 and 1 run again and
  // are saved, then step 2 runs first, fails, is logged and skipped, and steps 3 and 4 follow.
  size_t kept = 0, end = steps.size();
  while (kept < steps.size()) {
    size_t at = kept;
    try {
      world.KeepWhole([&] {
        for (; at < end; at++) steps[at].run();
      });
      kept = std::exchange(end, steps.size());
    } catch (const Store::Failure&) {
      // A failure of the store isn't blamed on a step, so none is skipped for it.
      throw;
    } catch (...) {
      end = at;
      if (at > kept) continue;
      RunLogged(steps[at].name, [] { throw; });
      kept++;
      end = steps.size();
    }
  }
}

}  // namespace

Town& Neighbour::town() const
{
  Town& town = *world.Change(userId);
  FillUp(world.data, town);
  return town;
}

void Neighbour::Do(int moment, const std::string& call, std::vector<Json> parameters)
{
  DoChosen(moment, call, [parameters = std::move(parameters)] { return parameters; });
}

void Neighbour::DoChosen(int moment, const std::string& call, Choice choose)
{
  acts.push_back({userId, std::min(moment, until), call, std::move(choose)});
}

NeighbourLife::NeighbourLife(const std::string& name, Step step)
{
  if (!AllLives().emplace(name, std::move(step)).second)
    throw std::logic_error("two features let neighbours live as " + name);
}

void NeighbourLife::CatchUp(World& world)
{
  const int now = world.now();
  std::map<std::string, int> due;  // by feature: the end of its last step
  auto& times = world.Shared<NeighbourTimes>().until;
  for (const auto& [name, step] : AllLives()) {
    int& last = times[name];
    if (last <= now && now - last < minute) continue;
    // A new feature has 0 here and so begins a week back. A time ahead of the clock becomes `now`.
    due[name] = std::clamp(last, now - week, now);
    last = now;
  }
  if (due.empty()) return;
  // Keeps the new times before the steps run, so that undoing a failed step doesn't bring its
  // period back.
  world.Keep();

  std::map<std::pair<std::string, int>, std::vector<Neighbour::Act>> wanted;
  std::vector<Work> steps;
  for (const auto& [name, from] : due) {
    for (const int userId : world.Neighbours()) {
      const auto live = [&, name = name, from = from, userId] {
        Neighbour neighbour{world, userId, from, now, {}};
        AllLives().at(name)(neighbour);
        // Assigned, not appended, because RunEach can run a step twice.
        wanted[{name, userId}] = neighbour.acts;
      };
      steps.push_back({name + " of neighbour " + std::to_string(userId), live});
    }
  }
  RunEach(world, steps);

  std::vector<Neighbour::Act> acts;
  for (const auto& [step, some] : wanted) acts.insert(acts.end(), some.begin(), some.end());
  // Stable, so that a neighbour's calls for the same moment stay in the order of Do, such as a
  // visit before its like.
  std::ranges::stable_sort(acts, {}, &Neighbour::Act::moment);
  steps.clear();
  for (const auto& act : acts) {
    steps.push_back({act.call + " of neighbour " + std::to_string(act.userId),
                     [&] { world.RunAt(act.moment, [&] { Run(world, act); }); }});
  }
  RunEach(world, steps);
}
