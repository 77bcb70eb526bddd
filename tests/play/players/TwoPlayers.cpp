#include "tests/play/players/TwoPlayers.h"

#include <iostream>

#include "farm/TreeProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "tests/play/game/Shelves.h"
#include "tests/play/game/Sight.h"
#include "tests/server/Caller.h"

TwoPlayers::TwoPlayers(Server& server, Game& game, std::function<void()> begin)
    : server_(server),
      game_(game),
      begin_(std::move(begin)),
      idOfRobin_(Caller(server, "Robin").userId),
      idOfBen_(Caller(server, "Ben").userId)
{
}

void TwoPlayers::Live(double robin, double ben)
{
  Spend("Robin", robin_, errandsOfRobin_, robin);
  if (testing::Test::HasFailure()) return;
  LiftBen();
  ShareGuild();
  Spend("Ben", ben_, errandsOfBen_, ben);
}

void TwoPlayers::Spend(const std::string& name, Florist& player, Errands& errands, double seconds)
{
  SCOPED_TRACE(name);
  constexpr double slice = 300;
  ASSERT_TRUE(game_.LogIn(name));
  game_.Rest(2);
  const auto play = [&](double until) {
    for (double played = 0; played < until && !testing::Test::HasFailure(); played += slice) {
      begin_();
      player.Play(std::min(slice, until - played));
    }
  };
  play(seconds / 2);
  if (name == "Robin") Meet();
  play(seconds / 4);
  errands.Run();  // late, as on the first day most errands are possible only at the end
  play(seconds / 4);
  player.GoToBed();
  server_.Restart();  // ends all connection errors before comparing the data
  player.ReturnIfCutOff();
  game_.exceptions = Florist::MayDiffer();
  const auto* user = UserDataManager::Instance();
  if (name == "Robin") std::tie(level, experience) = std::pair(user->user->level, user->UserExp());
  ASSERT_TRUE(game_.Leave());
}

void TwoPlayers::Meet()
{
  constexpr int marketLevel = 6;
  if (Florist::Level() < marketLevel || testing::Test::HasFailure()) return;
  server_.Behave();
  Caller ben(server_, "Ben");
  const int now = static_cast<int>(server_.time());
  const auto shop = Shelves::Of(idOfRobin_);
  for (int place = 1; shop && place <= shop->unlockSlotCount(); place++) {
    if (shop->GetSlotState(place) != TradingSystemSlotState::OnSaleNoSold) continue;
    const auto slot = shop->GetSlotData(place);
    // It is refused when Ben has no money or no room.
    ben.Refusal("Transaction.buyItemDefId",
                {idOfRobin_, now, place, slot->itemDefId, slot->count, slot->price});
  }
  constexpr int layer = 3;
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const auto tree = TreeProxy::Instance()->GetTree(info->startGrid);
    if (tree && tree->GetStatus() == TreeInfo::TreeStatus::DieAway && tree->tree->reviveCount > 0)
      ben.Refusal("tree.helpRevive", {idOfRobin_, info->startGrid.ToServerGridId(), layer});
  }
  ben.Refusal("mail.send", {idOfRobin_, "Hello Robin", "Nice flowers!"});  // only friends can write
}

// Robin founds a guild as soon as she can, and Ben joins it.
void TwoPlayers::ShareGuild()
{
  constexpr int firstLevel = 7, price = 1000;
  Caller robin(server_, "Robin"), ben(server_, "Ben");
  if (level < firstLevel || robin.Owned(Caller::coins) < price) return;
  if (robin.Do("game.bubble")["cocId"].whole() > 0) return;
  ben.Do("coc.request", {robin.CreateGuild("Ferns")});
}

// Ben plays only a few minutes a day, so he gets Robin's level.
void TwoPlayers::LiftBen()
{
  constexpr int firstLevel = 5;
  if (level <= firstLevel) return;
  server_.Change("Ben", Json::Object({{"profile", Json::Object({{"level", level}, {"exp", experience}})}}));
}
