#include "bench/play/WeekTown.h"

#include "config/ConfigManager.h"
#include "items/BuildingWorkmenProxy.h"
#include "map/Focus.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "production/BuildingWorkmenInfo.h"
#include "shop/NPCManager2.h"

namespace {

constexpr size_t walkers = 60;
constexpr int board = 28100001;
const std::vector<int> workshops{25010001, 25020001, 25030001, 25070001, 25040001};
const std::string oven = "UI Root/BuildingWorkmenPanel/CenterAnchor/";

Start Week()
{
  Start start{.level = 12,
              .things = {{workshops[0], {61, 47}},
                         {workshops[1], {65, 47}},
                         {workshops[2], {69, 47}},
                         {workshops[3], {65, 52}},
                         {workshops[4], {69, 52}},
                         {22040002, {62, 65}},
                         {22010004, {65, 64}},
                         {22020004, {68, 66}},
                         {22030002, {61, 68}},
                         {22030001, {66, 67}},
                         {22040001, {64, 70}},
                         {22040002, {63, 54}},
                         {22020003, {61, 56}},
                         {22020001, {62, 53}},
                         {22020001, {65, 56}},
                         {22020003, {66, 58}},
                         {22010004, {69, 57}},
                         {22030001, {67, 56}}},
              .blocks = {13, 14, 15, 16}};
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
  EXPECT_TRUE(Game::Tap(oven + "Frame/Close"));
}

}  // namespace

WeekTown::WeekTown()
{
  EXPECT_TRUE(game_.LogIn("June", Week()));
  Game::Rest(2);
  for (const int workshop : workshops) PutToWork(workshop);
  for (int second = 0; second < 20; second++) {
    Fill();
    Game::Rest(1);
  }
  Focus::I->SetPosition(Vec3(Grid(60, 57).Position()));
  EXPECT_TRUE(Game::Tap(board));
  EXPECT_TRUE(Game::Sees("OrderPanel"));
  Game::Rest(2);
  game_.exceptions = {""};  // its clock and that of the server part here
  Clock::UseSystem();
  Application::isSeen = true;
  Screen::SetResolution(1280, 720);
  Game::Rest(0.5);
}

void WeekTown::Fill()
{
  auto* people = NPCManager2::Instance();
  const auto customers =
      ConfigManager::FindAll(&Vd_game_npcConfig::type, static_cast<int>(NPCConfigType::FlowerNPC));
  for (size_t count = people->InTown().size(); count < walkers; count++)
    people->RunNPC(customers[count % customers.size()]->npcId);
}

void WeekTown::Empty()
{
  NPCManager2::Instance()->canAutoCreateNPC = false;
  NPCManager2::Instance()->RecycleAll();
}

int WeekTown::Working()
{
  const auto& all = BuildingWorkmenProxy::Instance()->workmenList();
  return static_cast<int>(
      std::ranges::count_if(all, [](const auto& workshop) { return workshop->slotQueue->isWorking(); }));
}
