/*
 * Adds up how a player's time at each level is spent and turns the sums into a table. `Write`
 * books each slice of play under the level held at that moment: a condition that holds now counts
 * for the whole slice, so `Report` gets its shares by dividing by the seconds played. Trains are
 * counted as events instead, with `last_` remembering one train of each kind between calls. A
 * state that comes and goes between two calls leaves no trace, so the slices should be short.
 */
#include "tests/play/players/Diary.h"

#include <algorithm>
#include <iomanip>
#include <sstream>
#include <utility>
#include <vector>

#include "core/time/ServerTime.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "orders/letters/OrderProxy.h"
#include "orders/trains/TrainOrderProxy.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Supplies.h"

void Diary::Write(double seconds)
{
  const int level = UserDataManager::Instance()->user->level;
  Level& today = levels_[level];
  // Zero means that the level hasn't been written yet. `end` moves with each call, so the days in
  // the report also contain the time between plays, unlike `played`.
  if (today.begin == 0) today.begin = ServerTime::Now();
  today.end = ServerTime::Now();
  today.played += seconds;
  const auto barn = DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::DEPOT);
  const int size = barn ? barn->depotConfig->itemLimit : 0;
  // The fill is weighted by time: 30 seconds with 60 of 80 places taken add 22.5, which is 75% of
  // them.
  if (size > 0) today.barn += seconds * barn->itemsAmount() / size;
  if (Supplies::RoomFor(Ids::wood) < 1) today.fullBarn += seconds;
  const auto& workshops = BuildingWorkmenProxy::Instance()->workmenList();
  // One blocked workshop is enough, and several still add the seconds only once.
  const bool isStuck = std::ranges::any_of(workshops, [](const auto& workshop) {
    const auto done = BuildingWorkmenProxy::Instance()->GetDoneProduces(workshop);
    return !done.empty() && Supplies::RoomFor(done.back()->produceId()) < 1;
  });
  if (isStuck) today.stuckGoods += seconds;
  today.coinsAtEnd = Sight::Coins();
  today.coins += seconds * today.coinsAtEnd;
  WriteLetters(today, seconds);
  WriteTrains();
}

void Diary::WriteLetters(Level& today, double seconds)
{
  const auto board = OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, false);
  if (!board) return;
  bool isAnyFull = false;
  for (const auto& letter : board->orders) {
    // Letters that are cooling down ask for nothing now. If all of them are, the time counts as
    // having no letter to fill.
    if (letter->isCoolDown()) continue;
    isAnyFull |= Supplies::CanFill(letter->needMaterialEntitys);
    for (const EntityData& asked : letter->needMaterialEntitys) {
      // Each thing is tested alone. Two letters that lack the same one both add the seconds, so
      // its share can pass 100%.
      if (!Supplies::CanFill({asked})) today.missing[asked.itemDefId] += seconds;
    }
  }
  if (!isAnyFull) today.noLetter += seconds;
}

void Diary::WriteTrains()
{
  for (const int board : {OrderBoardType::normal_train_board_id, OrderBoardType::luxury_train_board_id}) {
    const auto train = TrainOrderProxy::Instance()->GetTrainOrderInfoByBoardId(board, true);
    if (!train || train->isEmpty() || train->trainState() < TrainState::ArrivingWaitingLoad) continue;
    const bool isExpress = board == OrderBoardType::luxury_train_board_id;
    Train& last = last_[isExpress];
    // A full train has no time at which it leaves.
    if (train->isOk()) {
      // `exchange` returns the old mark, so a train that stays full over many calls is counted
      // once, under the level at which it came.
      if (!std::exchange(last.isFilled, true)) trains_[{last.level, isExpress}].filled++;
    } else if (train->data->leftTime != last.leavesAt) {
      // Another time of leaving means a new train. Replacing the whole record also clears
      // `isFilled`.
      last = {UserDataManager::Instance()->user->level, train->data->leftTime};
      trains_[{last.level, isExpress}].all++;
    }
  }
}

std::string Diary::Trains(int level, bool isExpress) const
{
  const auto found = trains_.find({level, isExpress});
  const Count count = found == trains_.end() ? Count() : found->second;
  return std::to_string(count.filled) + "/" + std::to_string(count.all);
}

std::string Diary::Report() const
{
  constexpr double day = 24 * 3600;
  std::ostringstream report;
  report << std::fixed << std::setprecision(1)
         << "level  days  minutes  barn  full  stuck  no letter  coins on average, at the end  slow trains  "
            "express  missing for letters\n";
  for (const auto& [number, level] : levels_) {
    if (level.played <= 0) continue;
    // Rounds to whole percents: 90 of 600 seconds give 15.5, cut to 15.
    const auto share = [all = level.played](double part) { return static_cast<int>(100 * part / all + 0.5); };
    report << std::setw(5) << number << std::setw(6) << (level.end - level.begin) / day << std::setw(9)
           << level.played / 60 << std::setw(5) << share(level.barn) << "%" << std::setw(5)
           << share(level.fullBarn) << "%" << std::setw(6) << share(level.stuckGoods) << "%" << std::setw(10)
           << share(level.noLetter) << "%" << std::setw(10) << static_cast<int>(level.coins / level.played)
           << std::setw(8) << level.coinsAtEnd << std::setw(18) << Trains(number, false) << std::setw(9)
           << Trains(number, true) << " ";
    std::vector<std::pair<double, int>> missing;
    for (const auto& [item, seconds] : level.missing) missing.emplace_back(seconds, item);
    // The seconds stand first in the pair, so the things missed longest lead and the cut after
    // five keeps them.
    std::ranges::sort(missing, std::greater());
    constexpr size_t shown = 5;
    for (size_t i = 0; i < std::min(missing.size(), shown); i++)
      report << " " << ID::ItemName(missing[i].second) << " " << share(missing[i].first) << "%";
    report << "\n";
  }
  return report.str();
}
