// The orders of the board, the café and the trains, and the travels.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/missions.h"
#include "core/time/ServerTime.h"
#include "engine/messages/GlobalBubble.h"
#include "missions/AchievementProxy.h"
#include "missions/StoryProxy.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/TrackProxy.h"
#include "orders/trains/TrainOrderProxy.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Florist.h"

namespace {

using namespace Ids;
// These paths end in a slash, so the name of a child can be added to them directly.
const std::string top = Sight::top, letters = top + "OrderPanel/CenterAnchor/",
                  trains = top + "TrainStationPanel/CenterAnchor/", travels = top + "StoryPanel/",
                  journey = top + "StoryDetailPanel/Frame/", mission = top + "StoryMissionPanel/Frame/";

// Adds up the counts of the rewards whatever their kind: 120 of one and 15 of another make 135.
// SendLetter uses the sum to rank letters, so it's a measure and not a price in coins.
int PayOf(const NormalOrderInfo& letter)
{
  int sum = 0;
  for (const EntityData& reward : letter.serverCompleteRewardEntitys) sum += reward.count;
  return sum;
}

}  // namespace

bool Florist::FetchPay()
{
  const auto* orders = OrderProxy::Instance();
  // During play both flags have to be set: the reward is due and the truck has brought it. At the
  // start of a game the one flag is enough. SendLetter refuses to send while a reward is due, so
  // the pay has to be fetched before the next letter can go.
  const bool isThere =
      (orders->IsGamingGetOrderReward && orders->IsTrackRewardArrive) || orders->IsInitGameWaitClickReward;
  return isThere && Did("pay", game_.Tap(TrackProxy::Instance()->GetTruck()));
}

// Chooses one letter from the data of the board before it touches the screen, then opens the
// panel, selects that letter and completes it. The last step checks that the panel has closed.
bool Florist::SendLetter()
{
  auto* const orders = OrderProxy::Instance();
  const auto board = orders->GetBoardById(OrderProxy::letterBoard, false);
  if (!board || !board->bUnlock || Level() < 2 || board->TrackArriveTime != 0 ||
      orders->IsGamingGetOrderReward || orders->IsInitGameWaitClickReward)
    return false;
  // Every fourth order gives double, so look for the best one.
  NormalOrderInfoPtr best;
  for (const auto& letter : board->orders) {
    // Letters that are cooling down, being sent or short of materials can't be completed now, so
    // they don't enter the comparison.
    if (letter->isCoolDown() || letter->isInSendingMsg || !Supplies::CanFill(letter->needMaterialEntitys))
      continue;
    // With the bonus, a letter replaces the best one if it pays more; without it, if it pays the
    // same or less. So the dear letters are kept for the bonus. Of letters that pay 50, 80 and 30,
    // the 80 goes out with the bonus and the 30 without it.
    if (!best || (PayOf(*letter) > PayOf(*best)) == letter->isBonusNow()) best = letter;
  }
  if (!best) return false;
  // The row is found by the letter's own position and not by its index in the loop, as skipped
  // letters would shift the index.
  const std::string place = letters + "LeftScrollView/children_" + std::to_string(best->position());
  // The local board hides the id of the same name, so the tap has to say ::board.
  return Did("letter",
             Do({[&] { return game_.Tap(::board); }, [&] { return game_.Sees("OrderPanel"); },
                 [&] { return game_.Tap(place); }, [&] { return game_.Tap(letters + "CompleteBtn"); },
                 [&] { return game_.Misses("OrderPanel"); }}));
}

// Refuses a letter that couldn't be answered for a while. Another one comes some minutes later.
bool Florist::TearLetter()
{
  constexpr int firstLevel = 4, patience = 600;
  const auto board = OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, false);
  if (Level() < firstLevel || !board) return false;
  for (const auto& letter : board->orders) {
    if (letter->isCoolDown() || letter->isInSendingMsg || Supplies::CanFill(letter->needMaterialEntitys))
      continue;
    // try_emplace keeps an entry that is already there, so the clock runs from the first time the
    // letter was found unanswerable. If that was at 1000, the letter stays until 1599 and may be
    // torn from 1600 on.
    const auto [since, isNew] = stuckSince_.try_emplace(letter->orderConfig, ServerTime::Now());
    if (ServerTime::Now() - since->second < patience) continue;
    // The entry goes before the taps. If they fail, or if the same order comes again, the patience
    // starts anew.
    stuckSince_.erase(since);
    const std::string place = letters + "LeftScrollView/children_" + std::to_string(letter->position());
    // The delete button isn't the end of it: the dialog asks once more and has to be confirmed.
    return Did("torn letter",
               Do({[&] { return game_.Tap(::board); }, [&] { return game_.Sees("OrderPanel"); },
                   [&] { return game_.Tap(place); }, [&] { return game_.Tap(letters + "DeleteBtn"); },
                   [&] { return game_.Tap(GlobalBubble::I->Dialog->ConfirmBtn); }}));
  }
  return false;
}

// Delivers an order to Clara, which also raises the friendship.
bool Florist::ServeCafe()
{
  const auto wish = Supplies::WishOfCafe(cafe);
  const std::string window = top + "ConstructionOrderUI/Frame/";
  if (!wish || !wish->CanGetRewards()) return false;
  // No present counts as success, because this is a step of Do and a missing present is no reason
  // to give up the delivery.
  const auto takePresent = [&] {
    const auto present = Scene::Find(window + "Present/Get");
    if (!present || !present->activeInScene()) return testing::AssertionSuccess();
    // The result is kept over the rest, so a failed tap is still reported.
    const Result result = game_.Tap(present);
    game_.Rest(2);
    return result;
  };
  return Did("coffee", Do({[&] { return game_.Tap(cafe); }, [&] { return game_.Sees("ConstructionOrderUI"); },
                           takePresent,  // the present of the last delivery
                           [&] { return game_.Tap(window + "Wish/Serve"); },
                           [&] {
                             // The second look comes after a rest, to give the present of this
                             // delivery time to appear.
                             game_.Rest(2);
                             return takePresent();
                           }}));
}

// Does one thing per call, either taking one load or filling one wagon, and returns at once.
// Further wagons need further calls. The normal train comes before the luxury one.
bool Florist::LoadTrain()
{
  for (const int boardId : {OrderBoardType::normal_train_board_id, OrderBoardType::luxury_train_board_id}) {
    const auto train = TrainOrderProxy::Instance()->GetTrainOrderInfoByBoardId(boardId, true);
    if (!train || train->IsMove) continue;
    const TrainState state = train->trainState();
    const std::string side =
        trains + (boardId == OrderBoardType::normal_train_board_id ? "Normal/" : "Luxury/");
    for (const auto& wagon : train->carbinInfo()) {
      // The rows are named by CarbinId, so the path holds even if wagons before this one were
      // skipped.
      const std::string number = std::to_string(wagon->CarbinId);
      // Taking a reward costs nothing, so this comes before the test for supplies.
      if (state == TrainState::Reward && !wagon->isClaimedReward()) {
        return Did("load of a train",
                   Do({[&] { return game_.Tap(station); }, [&] { return game_.Sees("TrainStationPanel"); },
                       [&] { return game_.Tap(side + "TrainRewards/children_" + number + "/CustomIcon"); }}));
      }
      if (state != TrainState::ArrivingWaitingLoad || wagon->isComplete() ||
          !Supplies::CanFill(wagon->costEntity))
        continue;
      return Did("wagon",
                 Do({[&] { return game_.Tap(station); }, [&] { return game_.Sees("TrainStationPanel"); },
                     [&] { return game_.Tap(side + "TrainOrder/children_" + number + "/Open/Sprite"); },
                     [&] { return game_.Tap(top + "ItemInfoTipHelper/CarbinTip/right/FillButton"); },
                     [&] {
                       // A tap that landed doesn't prove that the wagon was filled, so its own
                       // state decides.
                       game_.Rest(1);
                       return Result(wagon->isComplete()) << "wagon " << number << " stays empty";
                     }}));
    }
  }
  return false;
}

// Travels while there are tickets, to places where it does the tasks anyway.
bool Florist::Travel()
{
  constexpr int firstLevel = 9;
  if (Level() < firstLevel) return false;
  auto* const journeys = StoryProxy::Instance();
  using State = StoryProxy::StoryState;
  // Counts each row of the table, also the skipped ones, because the number is part of the card's
  // path. It starts at -1 and grows before the first continue, so the first row is line0. The
  // panel has to list the journeys in the order of the table.
  int line = -1;
  for (const auto* row : ConfigManager::FindAll<Vd_storyConfig>()) {
    line++;
    const std::string card = travels + "Office/Frame/List/View/Lines/line" + std::to_string(line) + "/Card";
    // Both kinds of visit begin with this. It returns a Result, so it can itself be a step of
    // another Do.
    const auto open = [&] {
      return Do({[&] { return game_.Tap(office); }, [&] { return game_.Sees("StoryPanel"); }});
    };
    const State state = journeys->GetStoryState(row->storyId);
    if (state == State::Running) {
      // The first mission left is the one to hand in. If it isn't ready, the loop goes on to the
      // next journey without opening the office.
      const auto left = journeys->GetMissionList(row->storyId);
      const auto info = left.empty() ? nullptr : journeys->GetStoryInfo(left.front()->missionId);
      if (!info || info->State != MissionInfo::MissionState::CouldSubmit) continue;
      // The stops are counted from 0: with 5 tasks and 3 left, 2 are done and the next stop is
      // line2.
      const size_t stop = row->randomTasks.size() - left.size();
      return Did(
          "mission",
          Do({open, [&] { return game_.Tap(card); }, [&] { return game_.Sees("StoryDetailPanel"); },
              [&] { return game_.Tap(journey + "Way/View/Lines/line" + std::to_string(stop) + "/Stop"); },
              [&] { return game_.Sees("StoryMissionPanel"); }, [&] { return game_.Tap(mission + "Finish"); },
              [&] { return game_.Misses("StoryMissionPanel"); },
              [&] {
                // The list was fetched before the mission was handed in, so a size of 1 means it
                // was the last of the journey. That one gets the longer rest.
                game_.Rest(left.size() == 1 ? 4 : 0.5);
                return testing::AssertionSuccess();
              }}));
    }
    // A journey that can start doesn't wait for officeOpensAt_. The other unlocked ones do, so the
    // office isn't opened again and again without a ticket.
    if (state == State::Locked || (state != State::CanStart && ServerTime::Now() < officeOpensAt_)) continue;
    return Did("journey", Do({open,
                              [&] {
                                game_.Rest(1);
                                // Without a ticket no card is tapped, and the time of the next try
                                // is noted instead. At 1000 with an interval of 300, that is 1300.
                                if (state == State::CanStart || journeys->AirTicketCount() > 0)
                                  return game_.Tap(card);
                                officeOpensAt_ = ServerTime::Now() + StoryProxy::recoverInterval();
                                return testing::AssertionSuccess();
                              },
                              [&] {
                                // If the step before has just set the time, no card was chosen, so
                                // there is no departure to confirm.
                                if (ServerTime::Now() < officeOpensAt_) return testing::AssertionSuccess();
                                return game_.Tap(travels + "Departure/Frame/Go");
                              }}));
  }
  return false;
}

bool Florist::FetchTrophy()
{
  constexpr int firstLevel = 5;
  if (Level() < firstLevel) return false;
  const auto& all = AchievementProxy::Instance()->AchievementInfoList();
  // Looks at the front of the list alone and taps line0 for it, so the list and the panel must
  // agree on what comes first. A trophy further down has to wait until it moves up.
  if (all.empty() || all.front()->State != MissionInfo::MissionState::CouldSubmit) return false;
  const std::string first = top + "AchievementPanel/Frame/List/View/Lines/line0/Row/Reached/Take";
  return Did("trophy", Do({[&] { return game_.Tap(trophies); },
                           [&] { return game_.Sees("AchievementPanel"); }, [&] { return game_.Tap(first); },
                           [&] {
                             game_.Rest(2);
                             return testing::AssertionSuccess();
                           }}));
}
