/*
 * Sets up a busy town by playing it through the game's own interface, and lets benchmarks keep it
 * busy or empty it. The constructor logs in with a prepared start, puts the workshops to work,
 * lets people walk for twenty seconds, opens the order panel and switches to the real clock last.
 * Fill, Empty and Working reach the running game through its singletons, so a game must be logged
 * in before they are called.
 */
#include "bench/play/WeekTown.h"

#include "bench/play/LookAt.h"
#include "config/ConfigManager.h"
#include "config/data/npcs.h"
#include "customers/NPCManager2.h"
#include "map/ground/Focus.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "tests/play/game/Houses.h"

namespace {

constexpr size_t walkers = 60;
constexpr int board = 28100001;
const std::vector<int> workshops{25010001, 25020001, 25030001, 25070001, 25040001};
const std::string oven = "UI Root/BuildingWorkmenPanel/CenterAnchor/";

Start Week()
{
  Start start{.level = 12, .things = weekOfHouses, .blocks = {13, 14, 15, 16}};
  // Each number begins a run of six ids: 40010001 gives 30 each of 40010001 to 40010006.
  for (const int goods : {40010001, 41020001, 42010001, 42020001}) {
    for (int i = 0; i < 6; i++) start.items[goods + i] = 30;
  }
  return start;
}

void PutToWork(int workshop)
{
  EXPECT_TRUE(Game::Tap(workshop));
  EXPECT_TRUE(Game::Sees("BuildingWorkmenPanel"));
  Game::Rest(1);
  EXPECT_TRUE(Game::Drag({oven + "PageGridList/GridList/children_1", oven + "SlotList/children_2"}, 0.1));
  // The panel is closed again so that the next workshop can be tapped.
  EXPECT_TRUE(Game::Tap(oven + "Frame/Close"));
}

}  // namespace

WeekTown::WeekTown()
{
  EXPECT_TRUE(game_.LogIn("Robin", Week()));
  Game::Rest(2);
  for (const int workshop : workshops) PutToWork(workshop);
  for (int second = 0; second < 20; second++) {
    Fill();
    Game::Rest(1);
  }
  Focus::I->SetPosition(Vec3(Grid(60, 57).Position()));
  EXPECT_TRUE(Game::Tap(board));
  EXPECT_TRUE(Game::Sees("OrderPanel"));
  LookAt(game_);
}

void WeekTown::Fill()
{
  auto* people = NPCManager2::Instance();
  const auto customers =
      ConfigManager::FindAll(&Vd_game_npcConfig::type, static_cast<int>(NPCConfigType::FlowerNPC));
  // The number in town is read once. With 57 people and 8 kinds of customers, count runs from 57
  // to 59 and picks kinds 1, 2 and 3; with 60 or more nothing happens. The table needs at least
  // one such customer, because the remainder is taken by their number.
  for (size_t count = people->InTown().size(); count < walkers; count++)
    people->RunNPC(customers[count % customers.size()]->npcId);
}

void WeekTown::Empty()
{
  // Creation stops before the people are recycled, so that no new ones follow them. Nothing here
  // turns it on again.
  NPCManager2::Instance()->canAutoCreateNPC = false;
  NPCManager2::Instance()->RecycleAll();
}

int WeekTown::Working()
{
  const auto& all = BuildingWorkmenProxy::Instance()->workmenList();
  return static_cast<int>(
      std::ranges::count_if(all, [](const auto& workshop) { return workshop->slotQueue->isWorking(); }));
}
