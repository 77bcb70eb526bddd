#include <functional>
#include <map>
#include <set>
#include <vector>

#include "tests/play/game/Ids.h"
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int letters = 16020001, cafe = 16020004, newLetter = 1, tearOff = 2;
constexpr int tulip = 40010001, daisy = 40010002, friendship = 15000001;
constexpr int isAnotherOrder = 20351, isClaimed = 20361;

class OrderAnswersTest : public AnswersTest {
 protected:
  Json On(int position) { return ann_.Town()["orderList"][std::to_string(position)]; }
  Json Flush(int board, int position, int type)
  {
    return ann_.Do("order.flush", {board, position, type, now()});
  }
  Caller::Parameters Delivery(int board, int position)
  {
    return {board, position, On(position)["orderId"], now()};
  }
  Json Deliver(int board, int position) { return ann_.Do("order.complete", Delivery(board, position)); }
  Json Fetch(int board, int position) { return ann_.Do("order.getReward", {board, position, now()}); }
};

// Every fourth letter pays double, and no letter pays twice.
TEST_F(OrderAnswersTest, PaysEachLetterOnce)
{
  std::map<int, int> flowers;
  for (int flower = tulip; flower < tulip + 10; flower++) flowers[flower] = 100;
  server_.Begin("Ann", {.level = 8, .items = flowers});
  for (int i = 0; i < 4; i++) {
    const int pay = static_cast<int>(On(1)["reward"].members().begin()->second.whole());
    const int before = ann_.Owned(Caller::coins);
    Deliver(letters, 1);
    EXPECT_EQ(ann_.Owned(Caller::coins), before);
    EXPECT_EQ(Fetch(letters, 1)["isBonus"], i == 3 ? 1 : 0);
    EXPECT_EQ(ann_.Owned(Caller::coins), before + (i == 3 ? 2 : 1) * pay);
    EXPECT_EQ(ann_.Refusal("order.getReward", {letters, 1, now()}), Caller::notPossible);
  }
  EXPECT_EQ(ann_.Refusal("order.complete", {letters, 1, 1, now()}), isAnotherOrder);
}

// If the player didn't take a reward, the next delivery pays it.
TEST_F(OrderAnswersTest, KeepsPayForLater)
{
  server_.Begin("Ann", {.level = 2, .items = {{tulip, 100}, {daisy, 100}}});
  const int before = ann_.Owned(Caller::coins);
  const auto pay = [this] { return static_cast<int>(On(1)["reward"].members().begin()->second.whole()); };
  const int first = pay();
  Deliver(letters, 1);
  server_.Pass(3 * 86400);
  EXPECT_EQ(ann_.Town()["orderBoardReward"].size(), 1u);
  const int second = pay();
  Deliver(letters, 1);
  EXPECT_EQ(ann_.Owned(Caller::coins), before + first);
  Fetch(letters, 1);
  EXPECT_EQ(ann_.Owned(Caller::coins), before + first + second);
}

// In the second half of level 5 June sends something that she has found, but only once.
TEST_F(OrderAnswersTest, BringsAFindOfJune)
{
  std::map<int, int> flowers;
  for (int flower = tulip; flower < tulip + 4; flower++) flowers[flower] = 50;
  const auto mail = [this] { return ann_.Do("mail.getUnreadList", {-1, 30})["unreadMailList"].size(); };
  for (const int missing : {400, 100}) {
    server_.Begin("Ann", {.level = 5, .almostLevel = 6, .missing = missing, .items = flowers});
    const size_t before = mail();
    for (int i = 0; i < 2; i++) {
      Deliver(letters, 1);
      Fetch(letters, 1);
    }
    EXPECT_EQ(mail(), before + (missing == 100 ? 1 : 0));
  }
}

// A letter comes again only after most others of its place have hung there.
TEST_F(OrderAnswersTest, DrawsNoLetterThatHungLately)
{
  server_.Begin("Ann", {.level = 4});
  std::vector<int> drawn{static_cast<int>(On(1)["orderId"].whole())};
  for (int i = 0; i < 60; i++) {
    drawn.push_back(static_cast<int>(Flush(letters, 1, tearOff)["orderId"].whole()));
    server_.Pass(601);
  }
  const size_t kinds = std::set(drawn.begin(), drawn.end()).size();
  EXPECT_GT(kinds, 15u);
  for (size_t i = 0; i + kinds / 2 <= drawn.size(); i++) {
    const auto from = drawn.begin() + static_cast<long>(i), to = from + static_cast<long>(kinds / 2);
    EXPECT_EQ(std::set(from, to).size(), kinds / 2) << "after " << i;
  }
}

// Without this, all letters could ask for daisies while the player has only sunflowers.
TEST_F(OrderAnswersTest, BringsALetterThatCanBeAnswered)
{
  constexpr int sunflower = 40010003, onlySunflowers = 80020011;
  for (int town = 0; town < 3; town++) {
    server_.Begin("Ann", {.level = 4, .items = {{tulip, 1}, {daisy, 1}, {sunflower, 30}}});
    EXPECT_EQ(Flush(letters, 2, tearOff)["orderId"], onlySunflowers);
  }
}

// New letters often ask for what the player has just learnt to grow, and that takes longer each time.
TEST_F(OrderAnswersTest, HasALetterForQuickFlowersAtFirst)
{
  const std::set<std::string> quick{"740140010001", "740140010002", "740140010003"};
  const auto isQuick = [&](int position) {
    const Json letter = On(position);
    return std::ranges::all_of(letter["target"].members(),
                               [&](const auto& asked) { return quick.contains(asked.first); });
  };
  for (const int level : {5, 6, 7}) {
    server_.Begin("Ann", {.level = level});
    for (int i = 0; i < 40; i++) {
      Flush(letters, 1 + i % 2, tearOff);
      EXPECT_TRUE(isQuick(1) || isQuick(2)) << "level " << level << ", letter " << i;
      server_.Pass(601);
    }
  }
}

TEST_F(OrderAnswersTest, LetsPlacesRestAfterTearing)
{
  server_.Begin("Ann", {.level = 5, .items = {{Caller::gems, 10}, {tulip, 100}}});
  EXPECT_EQ(Flush(letters, 1, tearOff)["cooldown"], now() + 600);
  EXPECT_EQ(ann_.Refusal("order.complete", Delivery(letters, 1)), isAnotherOrder);
  const Json resting = On(1);
  EXPECT_EQ(Flush(letters, 1, tearOff), resting);  // as if the call came twice
  server_.Pass(500);
  ann_.Do("order.skipOrderCooldown", {1, resting["orderId"], 1, now()});
  EXPECT_EQ(ann_.Owned(Caller::gems), 9);
  EXPECT_EQ(On(1)["cooldown"], 0);
  Flush(letters, 1, tearOff);
  server_.Pass(600);
  const int late = now() - 4;  // after a slow answer the game's clock is late
  EXPECT_EQ(ann_.Do("order.flush", {letters, 1, tearOff, late})["cooldown"], late + 600);
}

// Setting the clock back gains some minutes once, but not for each letter.
TEST_F(OrderAnswersTest, LetsPlacesRestForAWrongClock)
{
  constexpr int tears = 10, rest = 600, wrong = 300, inexact = 5;
  server_.Begin("Ann", {.level = 5});
  const int begin = now();
  for (int i = 0; i < tears; i++) {
    const Json letter = ann_.Do("order.flush", {letters, 1, tearOff, now() - wrong});
    server_.Pass(static_cast<int>(letter["cooldown"].whole()) - now());
  }
  EXPECT_GE(now() - begin, tears * (rest - inexact) - wrong);
}

// Letters ask only for things that are open at the player's level.
TEST_F(OrderAnswersTest, AsksForNothingThatIsStillClosed)
{
  for (const int level : {1, 5, 12, 19}) {
    server_.Begin("Ann", {.level = level});
    std::set<int> open;
    for (int position = 1; position <= 9; position++) {
      if (ann_.Refusal("order.flush", {letters, position, newLetter, now()}) == 0) open.insert(position);
    }
    EXPECT_EQ(open.size(), level == 1 ? 2u : level == 5 ? 4u : level == 12 ? 7u : 9u);
    for (const int position : open) {
      for (int i = 0; i < 4; i++) {
        const Json letter = Flush(letters, position, tearOff);
        EXPECT_GE(letter["target"].size(), 1u);
        server_.Pass(601);
      }
    }
  }
}

// A letter asks for tea only if the town has a tea house, as long as there are letters about other things.
TEST_F(OrderAnswersTest, AsksForWhatTheTownCanMake)
{
  constexpr int bakery = 25010001, beeGarden = 25020001, teaHouse = 25030001, tea = 42030001;
  const auto countTea = [this](const std::vector<Start::Thing>& things) {
    server_.Begin("Ann", {.level = 8, .things = things});
    int count = 0;
    for (int i = 0; i < 20; i++) {
      const Json letter = Flush(letters, 5, tearOff);
      for (const auto& [entity, number] : letter["target"].members())
        count += entity.ends_with(std::to_string(tea));
      server_.Pass(601);
    }
    return count;
  };
  EXPECT_EQ(countTea({{bakery}, {beeGarden}}), 0);
  EXPECT_GT(countTea({{bakery}, {beeGarden}, {teaHouse}}), 0);
}

// Letters speak of the old inn only when it is open.
TEST_F(OrderAnswersTest, BringsLettersFromTheInnWhenItStands)
{
  constexpr int inn = 28990002, bakery = 25010001, fromInn = 80030010;
  for (const bool stands : {false, true}) {
    Start start{.level = 8, .things = {{bakery, {70, 66}}}};
    if (stands) start.things.push_back({inn, {64, 66}});
    server_.Begin("Ann", start);
    Flush(letters, 3, newLetter);
    std::set<int> drawn;
    for (int i = 0; i < 40; i++) {
      drawn.insert(static_cast<int>(Flush(letters, 3, tearOff)["orderId"].whole()));
      server_.Pass(601);
    }
    EXPECT_EQ(drawn.contains(fromInn), stands);
  }
}

// Its first guest writes as soon as it is open, whatever happens next on the board.
TEST_F(OrderAnswersTest, BringsTheFirstLetterFromTheInnAtOnce)
{
  constexpr int inn = 28990002, bakery = 25010001;
  const std::set<int> fromInn{80010028, 80020024, 80030002};
  const std::function<void()> events[] = {[&] { Deliver(letters, 1); }, [&] { Flush(letters, 1, tearOff); },
                                          [&] { Deliver(letters, 2); },
                                          [&] { Flush(letters, 3, newLetter); }};
  const int positions[] = {1, 1, 2, 3};
  for (size_t i = 0; i < std::size(events); i++) {
    server_.Begin(
        "Ann",
        {.level = 4, .items = {{tulip, 50}, {daisy, 50}}, .things = {{inn, {64, 66}}, {bakery, {70, 66}}}});
    events[i]();
    const int letter = static_cast<int>(On(positions[i])["orderId"].whole());
    EXPECT_TRUE(fromInn.contains(letter)) << "event " << i << " brings " << letter;
  }
}

// Even good friends wish only for things that the player can make at this level.
TEST_F(OrderAnswersTest, WishesForNothingThatIsStillClosed)
{
  const std::string honeyPot = "740142020001";
  server_.Begin("Ann", {.level = 6, .items = {{friendship, 800}}});
  ann_.Town();
  const Json wish = Flush(cafe, 26, newLetter);
  EXPECT_EQ(wish["position"], 26);
  EXPECT_EQ(wish["target"].members().begin()->first, honeyPot);
}

// Whoever throws a wish away gets another one, also a player who has only a bakery. The levels are those at
// which quick players reach each friendship.
TEST_F(OrderAnswersTest, WishesForSomethingElse)
{
  constexpr int bakery = 25010001;
  const std::vector<std::tuple<int, int, int>> friends{{21, 0, 6},   {22, 40, 6},  {23, 120, 6},
                                                       {24, 260, 8}, {25, 480, 9}, {26, 800, 12}};
  for (const auto& [position, points, level] : friends) {
    SCOPED_TRACE(position);
    server_.Begin("Ann", {.level = level, .items = {{friendship, points}}, .things = {{bakery}}});
    ann_.Town();
    Json before = Flush(cafe, position, newLetter);
    for (int i = 0; i < 6; i++) {
      const Json next = Flush(cafe, position, tearOff);
      EXPECT_NE(next["orderId"], before["orderId"]);
      EXPECT_NE(next["target"], before["target"]);
      before = next;
      server_.Pass(601);
    }
  }
}

TEST_F(OrderAnswersTest, HasSoManyWishesADay)
{
  std::map<int, int> items{{Caller::gems, 100}};
  for (const int wished : Ids::goodsForCafe) items[wished] = 200;
  server_.Begin("Ann", {.level = 6, .items = items});
  ann_.Town();
  EXPECT_EQ(ann_.Refusal("order.flush", {cafe, 22, newLetter, now()}), Caller::notPossible);
  EXPECT_EQ(Flush(cafe, 21, newLetter)["position"], 21);
  // Four wishes raise the friendship to its first level, and then the wish changes.
  for (int i = 0; i < 4; i++) {
    Deliver(cafe, 21);
    Fetch(cafe, 21);
    server_.Pass(1200);
  }
  EXPECT_EQ(ann_.Town()["orderBuildingFriendshipList"][std::to_string(friendship)]["friendshipExp"], 40);
  const int before = ann_.Owned(Caller::gems);
  EXPECT_EQ(ann_.Refusal("order.getBuildingFriendshipReward", {friendship, 2, now()}), Caller::notPossible);
  ann_.Do("order.getBuildingFriendshipReward", {friendship, 1, now()});
  EXPECT_EQ(ann_.Refusal("order.getBuildingFriendshipReward", {friendship, 1, now()}), isClaimed);
  EXPECT_EQ(ann_.Owned(Caller::gems), before + 5);

  server_.Pass(3 * 3600);  // until the next day
  items[friendship] = 40;
  server_.Begin("Ann", {.level = 6, .items = items});
  ann_.Town();
  Flush(cafe, 22, newLetter);
  const auto serve = [&] {
    Deliver(cafe, 22);
    Fetch(cafe, 22);
    server_.Pass(1200);
  };
  for (int i = 0; i < 5; i++) serve();
  EXPECT_EQ(ann_.Refusal("order.complete", Delivery(cafe, 22)), isAnotherOrder);
  ann_.Do("order.manualFlush", {22, now()});
  EXPECT_EQ(ann_.Owned(Caller::gems), 95);
  serve();
}

}  // namespace
