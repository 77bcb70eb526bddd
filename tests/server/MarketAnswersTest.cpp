/*
 * Tests trade between players, with the neighbours and with the robot. An offer goes up with
 * upperColumn, a buyer repeats its exact terms in buyItemDefId, and the seller collects with
 * speedMoney, which empties the place for the next offer. Each call carries the current time, and
 * tests move the clock with Pass to end waits. Refusals are compared with codes, and what the
 * players own is counted before and after, so that nothing is lost or made on the way.
 */
#include <algorithm>
#include <map>
#include <set>

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "tests/config/GameData.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, pearl = 42170002;
// The codes with which the server refuses a trade. A wrong price counts as isEmpty too, just like
// a place without goods.
constexpr int isEmpty = 20455, hasBuyer = 20459, isOtherwise = 20462, isTooEarly = 20463, wasSold = 20466;
constexpr int counting = 1800, advert = 3600, pause = 7200, hour = 3600, day = 24 * hour;

// Two players who can trade. The neighbours exist too.
class MarketAnswersTest : public AnswersTest {
 protected:
  // Level 20 is well above the level at which the shop opens. The nine pearls limit how many sales
  // a test can make.
  static Start Ready(int gems = 1000)
  {
    return {.level = 20, .items = {{Caller::coins, 1000}, {Caller::gems, gems}, {tulip, 50}, {pearl, 9}}};
  }
  Json Shop(Caller& who, int owner) { return who.Do("Transaction.visitShop", {owner, now()}); }
  // Looking at one's own shop isn't without effect: it also marks the sales as seen, which clears
  // the bubble. Places are keyed by their number as text.
  Json Slot(Caller& who, int place) { return Shop(who, who.userId)["columnList"][std::to_string(place)]; }
  // The price is for the whole pile: five tulips at the highest price cost 5 * 6 = 30, not 6.
  Caller::Parameters Tulips(int place, int count, int price) { return {now(), place, tulip, count, price}; }
  Caller::Parameters Bought(const Caller& owner, int place, int count, int price)
  {
    // These must be the same terms as in the offer, as the server compares them with what stands
    // on the place.
    return {owner.userId, now(), place, tulip, count, price};
  }
  // Prices for a tulip: the one that the sale window proposes, and the highest.
  static constexpr int fair = 4, dear = 6;

  // They are declared after the constants but need server_ from the base class, which is built
  // first. Each test gets both players anew.
  Caller robin_{server_, "Robin", Ready()}, ben_{server_, "Ben", Ready()};
};

TEST_F(MarketAnswersTest, SellsFromOnePlayerToAnother)
{
  const int coins = robin_.Owned(Caller::coins), tulips = ben_.Owned(tulip), hers = robin_.Owned(tulip);
  robin_.Do("Transaction.upperColumn", Tulips(2, 5, 5 * dear));
  EXPECT_EQ(robin_.Owned(tulip), hers - 5);
  EXPECT_EQ(robin_.Do("game.bubble")["shopSellBubbleState"], Json(0));
  ben_.Do("Transaction.buyItemDefId", Bought(robin_, 2, 5, 5 * dear));
  EXPECT_EQ(ben_.Owned(tulip), tulips + 5);
  EXPECT_EQ(ben_.Owned(Caller::coins), 1000 - 5 * dear);
  // A player who comes too late keeps the money.
  EXPECT_EQ(ann_.Refusal("Transaction.buyItemDefId", Bought(robin_, 2, 5, 5 * dear)), hasBuyer);
  // Once sold, the goods can't be taken back, even though the money hasn't been collected.
  EXPECT_EQ(robin_.Refusal("Transaction.downColumn", {now(), 2}), wasSold);

  EXPECT_EQ(robin_.Do("game.bubble")["shopSellBubbleState"], Json(1));
  // This visit to her own shop is what turns the bubble from 1 to 0 below.
  const Json sale = Slot(robin_, 2);
  EXPECT_EQ(sale["bUid"], Json(ben_.userId));
  EXPECT_EQ(sale["lvl"], Json(20));
  EXPECT_EQ(robin_.Do("game.bubble")["shopSellBubbleState"], Json(0)) << "she has seen it";
  EXPECT_EQ(robin_.Owned(Caller::coins), coins) << "the money is still counted";
  // The last number is the waiting time that the game claims is left. Claiming 0 doesn't help
  // before the 1800 seconds are over.
  EXPECT_EQ(robin_.Refusal("Transaction.speedMoney", {now(), 2, 0}), isTooEarly);
  server_.Pass(counting);
  robin_.Do("Transaction.speedMoney", {now(), 2, 0});
  EXPECT_EQ(robin_.Owned(Caller::coins), coins + 5 * dear);
  EXPECT_EQ(robin_.Refusal("Transaction.speedMoney", {now(), 2, 0}), isEmpty);
}

TEST_F(MarketAnswersTest, NamesNeighboursInTheLanguageOfTheReader)
{
  constexpr int birchwater = 1003, chinese = 2;
  ben_.Do("user.updateLanguage", {chinese});
  // Joins the name from the list of shops and the one from the shop itself. The doubled name
  // expected below therefore also proves that Birchwater is in the list exactly once.
  const auto names = [this](Caller& reader) {
    std::string all;
    const Json list = reader.Do("Transaction.refreshList", {now()});
    for (const auto& [place, shop] : list.members()) {
      if (shop["userId"] == birchwater) all += shop["userName"].text();
    }
    return all + Shop(reader, birchwater)["userName"].text();
  };
  EXPECT_EQ(names(robin_), "BirchwaterBirchwater");
  EXPECT_EQ(names(ben_), "桦水镇桦水镇");

  robin_.Do("Transaction.upperColumn", Tulips(1, 1, fair));
  ben_.Do("Transaction.upperColumn", Tulips(1, 1, fair));
  server_.Pass(hour);
  // The texts are compared byte by byte. Capital Latin letters come before "a", while Chinese
  // characters in UTF-8 begin with bytes above "z".
  EXPECT_LT(Slot(robin_, 1)["bName"].text(), "a") << "a Latin letter";
  EXPECT_GT(Slot(ben_, 1)["bName"].text(), "z");
}

TEST_F(MarketAnswersTest, BelievesNobody)
{
  const int tulips = robin_.Owned(tulip) + ben_.Owned(tulip);
  // In turn: no such place, a place that isn't open yet, more than ten pieces, too cheap, one coin
  // above the highest price (31 instead of 30), and a negative count.
  for (const auto& [place, count, price] : {std::tuple(0, 1, fair),
                                            {5, 1, fair},
                                            {1, 11, 11 * fair},
                                            {1, 5, 1},
                                            {1, 5, 5 * dear + 1},
                                            {1, -5, -5 * fair}})
    EXPECT_NE(robin_.Refusal("Transaction.upperColumn", Tulips(place, count, price)), 0)
        << place << " " << count;
  // Exactly at both limits, ten pieces for 60 coins, the offer is accepted. It then blocks the
  // place for a second one.
  robin_.Do("Transaction.upperColumn", Tulips(1, 10, 10 * dear));
  EXPECT_EQ(robin_.Refusal("Transaction.upperColumn", Tulips(1, 1, fair)), isOtherwise);
  EXPECT_EQ(ben_.Refusal("Transaction.buyItemDefId", Bought(robin_, 1, 10, 1)), isEmpty);
  EXPECT_EQ(ben_.Refusal("Transaction.buyItemDefId", Bought(robin_, 2, 10, 1)), isEmpty);
  EXPECT_NE(robin_.Refusal("Transaction.buyItemDefId", Bought(robin_, 1, 10, 10 * dear)), 0);
  Caller newcomer(server_, "Lily");
  EXPECT_NE(newcomer.Refusal("Transaction.upperColumn", Tulips(1, 1, fair)), 0) << "it opens at level 6";
  // Only the ten tulips on offer are gone, so no refused call has taken or added any.
  EXPECT_EQ(robin_.Owned(tulip) + ben_.Owned(tulip), tulips - 10);
}

TEST_F(MarketAnswersTest, TakesGemsForWhatSparesTime)
{
  const auto gems = [this] { return robin_.Owned(Caller::gems); };
  const int tulips = robin_.Owned(tulip);
  robin_.Do("Transaction.upperColumn", Tulips(1, 1, fair));
  robin_.Do("Transaction.downColumn", {now(), 1});
  // Taking an offer back costs one gem.
  EXPECT_EQ(gems(), 999);
  EXPECT_EQ(robin_.Owned(tulip), tulips);
  // Places open only in order, so the number must be the one after unlockNum. The loop asks for
  // that number each time, and the four places cost 5 + 10 + 20 + 40 = 75 gems.
  EXPECT_EQ(robin_.Refusal("Transaction.buyUnlockColumn", {now(), 2}), Caller::notPossible);
  for (const int price : {5, 10, 20, 40}) {
    const int before = gems();
    const Json number = Shop(robin_, robin_.userId)["unlockNum"].whole() + 1;
    robin_.Do("Transaction.buyUnlockColumn", {now(), number});
    EXPECT_EQ(gems(), before - price);
  }
  EXPECT_EQ(robin_.Refusal("Transaction.buyUnlockColumn", {now(), 5}), Caller::notPossible);

  // Place 8 is the last of those just bought, so this also shows that it can be used.
  robin_.Do("Transaction.upperColumn", Tulips(8, 1, fair));
  ben_.Do("Transaction.buyItemDefId", Bought(robin_, 8, 1, fair));
  const int before = gems();
  robin_.Do("Transaction.speedMoney", {now(), 8, counting});
  EXPECT_LT(gems(), before);
}

// A pearl gives much experience. The last sale of a day may go over the limit.
TEST_F(MarketAnswersTest, RaisesTheShopByWhatIsSoldInADay)
{
  GameData::UseReal();
  constexpr int limit = 300, nextLevel = 400;
  // Read from the config, so that the sums below follow the game's data.
  const int each = ConfigManager::Find(&Vd_item_tradeConfig::itemDefId, pearl)->tradeExp;
  // One whole sale, paid at once with gems so that place 1 is free again. It returns the shop's
  // total experience.
  const auto sell = [&] {
    robin_.Do("Transaction.upperColumn", {now(), 1, pearl, 1, 20});
    ben_.Do("Transaction.buyItemDefId", {robin_.userId, now(), 1, pearl, 1, 20});
    robin_.Do("Transaction.speedMoney", {now(), 1, counting});
    return Shop(robin_, robin_.userId)["shopExp"].whole();
  };
  // The limit is checked before a sale, not after it. If a pearl gave 70, the fifth sale would
  // start at 280 and count in full, giving 350; the sixth would add nothing.
  int experience = 0;
  while (experience < limit) ASSERT_EQ(sell(), experience += each);
  EXPECT_EQ(sell(), experience);
  EXPECT_EQ(Shop(robin_, robin_.userId)["shopLevel"], Json(1));
  // The info is itself JSON stored as text, so it has to be parsed once more.
  EXPECT_EQ(Json::Parse(robin_.Town()["profileInfoList"]["77"]["info"].text()).value()["exp"],
            Json(experience));
  // A new day lifts the limit but keeps the experience, so the sum goes on from where it stopped.
  server_.Pass(day);
  while (experience < nextLevel) ASSERT_EQ(sell(), experience += each);
  EXPECT_EQ(Shop(robin_, robin_.userId)["shopLevel"], Json(2));
}

TEST_F(MarketAnswersTest, AdvertisesForAnHourAndRests)
{
  const auto shop = [this] { return Shop(robin_, robin_.userId); };
  robin_.Do("Transaction.upperColumn", Tulips(1, 1, dear));
  robin_.Do("Transaction.openAdvertise", {now(), 0});
  EXPECT_EQ(robin_.Refusal("Transaction.openAdvertise", {now(), 0}), isOtherwise);
  EXPECT_EQ(ben_.Do("Transaction.refreshList", {now()})["1"]["userId"], Json(robin_.userId));
  server_.Pass(advert);
  EXPECT_EQ(shop()["advertise"], Json(0));
  // The pause of 7200 seconds runs from the end of the advert, not from its start.
  EXPECT_EQ(shop()["nextCD"], Json(now() + pause));
  const int gems = robin_.Owned(Caller::gems);
  // Claims that there is no pause, but must still pay for it.
  robin_.Do("Transaction.openAdvertise", {now(), 0});
  EXPECT_LT(robin_.Owned(Caller::gems), gems);
  robin_.Do("Transaction.closeAdvertise", {now(), 0});
  // Closing early ends the advert now, so a full pause begins at this moment.
  EXPECT_EQ(shop()["nextCD"], Json(now() + pause));
  server_.Pass(pause);
  EXPECT_EQ(shop()["nextCD"], Json(0));
}

TEST_F(MarketAnswersTest, ShowsWhatTheNeighboursOffer)
{
  server_.Pass(60);
  const Json list = ben_.Do("Transaction.refreshList", {now()});
  EXPECT_GE(list.size(), 8u) << list.ToText();
  for (const auto& [key, shop] : list.members()) {
    EXPECT_GE(shop["columnList"].size(), 2u);
    EXPECT_NE(shop["userName"], Json(""));
    EXPECT_GT(shop["shopLevel"].whole(), 0);
  }
  const auto& [key, first] = *list.members().begin();
  const auto& [place, goods] = *first["columnList"].members().begin();
  const int owner = first["userId"].whole();
  ben_.Do("Transaction.buyItemDefId",
          {owner, now(), std::stoi(std::string(place)), goods["itemDefId"], goods["count"], goods["price"]});
  // Ben bought, but Ann looks: a neighbour's shelf is the same for all players. State 1 means sold
  // and 0 on offer. The shelf stays sold after three hours and is filled again after a little more
  // than four.
  const auto state = [&, place = place] { return Shop(ann_, owner)["columnList"][place]["state"]; };
  EXPECT_EQ(state(), Json(1)) << "for everybody";
  server_.Pass(3 * hour);
  EXPECT_EQ(state(), Json(1));
  server_.Pass(hour + 60);
  EXPECT_EQ(state(), Json(0));
}

// Not even what was sold in the morning is there again the next day.
TEST_F(MarketAnswersTest, ShowsOtherGoodsEachDay)
{
  constexpr int cloverdale = 1002, larkspur = 1006, honeyfield = 1007;
  Caller mei(server_, "Mei", {.level = 20, .items = {{Caller::coins, 100'000}}});
  const auto goods = [&](int owner) {
    std::set<std::string> kinds;
    const Json shelves = Shop(mei, owner)["columnList"];
    for (const auto& [place, slot] : shelves.members()) kinds.insert(slot["itemDefId"].ToText());
    return kinds;
  };
  // She can't buy things that she hasn't collected.
  const auto buysOne = [&](int owner) {
    // any_of stops at the first purchase that succeeds, so at most one shelf is sold for each
    // call.
    const Json shelves = Shop(mei, owner)["columnList"];
    return std::ranges::any_of(shelves.members(), [&](const auto& shelf) {
      const auto& [place, slot] = shelf;
      return mei.Refusal("Transaction.buyItemDefId", {owner, now(), std::stoi(std::string(place)),
                                                      slot["itemDefId"], slot["count"], slot["price"]}) == 0;
    });
  };
  // Goes to one minute after midnight UTC. If 50,000 seconds of the day have passed, this adds
  // 36,400 + 60. Each round below takes exactly one day, so it starts at the same minute.
  server_.Pass(day - now() % day + 60);
  std::map<int, std::set<std::string>> yesterday;
  int sold = 0;
  for (int i = 0; i < 12; i++) {
    for (const int owner : {cloverdale, larkspur, honeyfield}) {
      auto today = goods(owner);
      // Gives 2, 3 and 4 shelves for 1002, 1006 and 1007. As goods() returns a set, the size also
      // proves that no two shelves show the same kind.
      const size_t shelves = 2 + owner % 3;
      EXPECT_EQ(today.size(), shelves);
      const bool hasBought = buysOne(owner);
      sold += hasBought;
      // Long enough for a sold shelf to be filled again, yet three times five hours still end on
      // the same day.
      server_.Pass(5 * hour);
      today.merge(goods(owner));
      EXPECT_EQ(today.size(), shelves + hasBought) << "only the sold shelf has changed";
      for (const std::string& kind : today)
        EXPECT_FALSE(yesterday[owner].contains(kind)) << owner << " " << kind;
      // Holds the morning's goods and those that replaced a sold one, so neither may return
      // tomorrow.
      yesterday[owner] = today;
    }
    server_.Pass(day - 15 * hour);
  }
  // Of 36 tries more than a third must succeed, or the check of refilled shelves would hardly be
  // tested.
  EXPECT_GT(sold, 12);
}

TEST_F(MarketAnswersTest, FindsBuyersForAFairPrice)
{
  robin_.Do("Transaction.upperColumn", Tulips(1, 10, 10 * fair));
  robin_.Do("Transaction.upperColumn", Tulips(2, 10, 10 * dear));
  for (int place : {3, 4}) robin_.Do("Transaction.upperColumn", {now(), place, pearl, 1, 14});
  server_.Pass(hour);
  const Json sold = Slot(robin_, 1);
  EXPECT_EQ(sold["state"], Json(1));
  EXPECT_NE(sold["bName"], Json(""));
  EXPECT_GT(sold["lvl"].whole(), 0);
  EXPECT_LE(sold["cd"].whole(), now() + counting);
  server_.Pass(day - hour);
  // Either pearl may go first, so only the sum is certain. After the second day both must be sold,
  // whichever it was.
  EXPECT_EQ(Slot(robin_, 3)["state"].whole() + Slot(robin_, 4)["state"].whole(), 1) << "one pearl a day";
  server_.Pass(day);
  EXPECT_EQ(Slot(robin_, 4)["state"], Json(1));
  server_.Pass(30 * day);
  EXPECT_EQ(Slot(robin_, 2)["state"], Json(0)) << "nobody pays that";
}

TEST_F(MarketAnswersTest, SellsTheRobotsGoodsOnce)
{
  const Json goods = robin_.Do("robot.getRandomShop", {now()})["randomShop"]["itemIdList"];
  ASSERT_EQ(goods.size(), 6u);
  const std::string id(goods.members().begin()->first);
  robin_.Do("robot.buyRandomShop", {id, now()});
  EXPECT_LT(robin_.Owned(Caller::coins), 1000);
  EXPECT_EQ(robin_.Refusal("robot.buyRandomShop", {id, now()}), Caller::notPossible);
  // An id that the robot doesn't offer is refused like one that is already sold.
  EXPECT_EQ(robin_.Refusal("robot.buyRandomShop", {"16960999", now()}), Caller::notPossible);
  EXPECT_EQ(robin_.Do("robot.getRandomShop", {now()})["randomShop"]["itemIdList"][id], Json(1));
  server_.Pass(4 * hour);
  const Json later = robin_.Do("robot.getRandomShop", {now()})["randomShop"]["itemIdList"];
  for (const auto& [key, state] : later.members()) EXPECT_EQ(state, Json(0));
}

// An update has removed them since the town was saved.
TEST_F(MarketAnswersTest, OffersNothingThatIsGone)
{
  const auto robots = [&] { return robin_.Do("robot.getRandomShop", {now()}).ToText(); };
  const auto stalls = [&] { return robin_.Do("flowerShop.getShopInfo", {0, now()}).ToText(); };
  const auto partners = [&] { return robin_.Do("flowerShop.getPartnerInfo", {now()}).ToText(); };
  const auto guilds = [&] { return robin_.Do("shop.getCocRandomShopList").ToText(); };
  robin_.Do("coc.request", {robin_.FindGuild("Early Birds")});
  // Each shop is opened once so that its goods are saved with the town; otherwise the edits below
  // would find nothing to change.
  robots();
  stalls();
  partners();
  guilds();
  robin_.Do("flowerShop.partner", {Json::List({tulip, tulip, tulip}), now()});
  // Each pair is a spot in the saved JSON and the text put in after it. In the last two, the old
  // id becomes the value of "new", so the JSON stays valid.
  const std::pair<std::string, std::string> goods[] = {{R"("itemIdList":{)", R"("16960999":0,)"},
                                                       {R"({"1":{"id":)", R"(16960999,"new":)"},
                                                       {R"({"1":{"itemId":)", R"(16960999,"new":)"}};
  for (const auto& [place, gone] : goods) {
    // Exactly one town must change, or the checks below would prove nothing. The texts stand
    // between single quotes in the SQL, so they can't contain any.
    EXPECT_EQ(Edit("UPDATE towns SET state = replace(state, '" + place + "', '" + place + gone +
                   "') WHERE instr(state, '" + place + "')"),
              1)
        << place;
  }
  EXPECT_EQ(robots().find("16960999"), std::string::npos);
  EXPECT_EQ(stalls().find("16960999"), std::string::npos);
  EXPECT_EQ(guilds().find("16960999"), std::string::npos);
  EXPECT_EQ(robin_.Refusal("flowerShop.getPartnerItem", {0, now()}), Caller::notPossible);
  EXPECT_EQ(partners().find("16960999"), std::string::npos);
}

}  // namespace
