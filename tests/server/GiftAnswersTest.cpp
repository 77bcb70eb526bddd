/*
 * Checks the board of a guild where members ask for things and give them to each other. Ann founds
 * the guild, Ben and Cleo join it, and Give sends gifts to Ann. A gift takes three steps: Ask puts
 * a request on the board, Give adds pieces to it, and cocGift.receive hands Ann those that she has
 * already seen through Entry. A request ends when it is filled or after 8 hours, and then comes a
 * wait before the next one.
 */
#include "server/guild/GuildStatus.h"
#include "tests/server/Caller.h"

namespace {

using namespace GuildStatus;

constexpr int wood = 41020001, nails = 41020002, deed = 41030001, tulip = 40010001;
constexpr int hour = 3600;

// Ann has a guild. Ben and Cleo are its members.
class GiftAnswersTest : public AnswersTest {
 protected:
  static Start Rich() { return {.level = 9, .items = {{Caller::coins, 2000}, {wood, 20}}}; }

  void SetUp() override
  {
    server_.Begin("Ann", Rich());
    const int guild = ann_.CreateGuild("Ferns");
    for (Caller* member : {&ben_, &cleo_}) member->Do("coc.request", {guild});
  }
  // These answers are statuses and not refusals, so Ask and Give can be compared with the
  // GuildStatus values.
  static int Ask(Caller& caller, int item) { return caller.Status("cocGift.ask", {item}); }
  int Give(Caller& caller, int count) { return caller.Status("cocGift.gift", {ann_.userId, count}); }
  // Ann's entry on the board, as `reader` sees it.
  Json Entry(Caller& reader)
  {
    // Not just a look when Ann is the reader: receive hands over what this answer showed her.
    const Json board = reader.Do("cocGift.getIntegratedInfoList");
    EXPECT_EQ(board["status"], InGuild);
    return board["cocMemberList"][std::to_string(ann_.userId)];
  }
  static bool HasNews(Caller& caller) { return caller.Do("game.bubble")["cocGiftBubbleState"] == 1; }

  Caller ben_{server_, "Ben", Rich()}, cleo_{server_, "Cleo", Rich()};
};

TEST_F(GiftAnswersTest, PassesThingsFromOneToAnother)
{
  const int before = ann_.Owned(wood);
  EXPECT_EQ(ann_.Refusal("cocGift.ask", {tulip}), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("cocGift.gift", {ann_.userId, 1}), Caller::notPossible);
  EXPECT_EQ(Give(ben_, 1), HasEnded);
  EXPECT_EQ(Ask(ann_, wood), Done);
  // One request at a time, whatever the thing.
  EXPECT_EQ(Ask(ann_, nails), MustWait);
  EXPECT_EQ(Entry(ben_)["askNum"], 10);
  EXPECT_EQ(Entry(ben_)["giftItemId"], wood);

  const int bens = ben_.Owned(wood);
  EXPECT_EQ(Give(ben_, 4), Done);
  EXPECT_EQ(ben_.Refusal("cocGift.gift", {ann_.userId, 0}), Caller::notPossible);
  EXPECT_EQ(ben_.Owned(wood), bens - 4);
  EXPECT_EQ(ben_.Owned(Caller::medals), 4);
  EXPECT_EQ(Entry(ben_)["donors"].size(), 0u);
  EXPECT_TRUE(HasNews(ann_));
  EXPECT_EQ(Entry(ann_)["giftNum"], 4);
  EXPECT_FALSE(HasNews(ann_));

  // Ann's game doesn't know Cleo's gift yet, so Ann gets it the next time.
  EXPECT_EQ(Give(cleo_, 1), Done);
  EXPECT_EQ(ann_.Status("cocGift.receive"), Done);
  EXPECT_EQ(ann_.Owned(wood), before + 4);
  const Json entry = Entry(ann_);
  EXPECT_EQ(entry["giftNum"], 1);
  EXPECT_EQ(entry["donors"].size(), 1u);
  EXPECT_EQ(entry["donors"][std::to_string(cleo_.userId)], cleo_.Town()["townName"]);
  // The first call brings Cleo's piece, the second nothing: 4 + 1 = 5 in all.
  for (int times = 0; times < 2; times++) EXPECT_EQ(ann_.Status("cocGift.receive"), Done);
  EXPECT_EQ(ann_.Owned(wood), before + 5);
}

// Ben and Cleo both want to give the last pieces.
TEST_F(GiftAnswersTest, TakesNoMoreThanWasAskedFor)
{
  Ask(ann_, wood);
  EXPECT_EQ(Give(ben_, 7), Done);
  const int cleos = cleo_.Owned(wood);
  // 7 + 4 would be 11 of 10 pieces. The gift is refused whole instead of cut down to 3, so Cleo
  // keeps her wood and earns no medals.
  EXPECT_EQ(Give(cleo_, 4), TooManyGifts);
  EXPECT_EQ(Give(ben_, 3), Done);
  EXPECT_EQ(Give(cleo_, 3), HasEnded);
  EXPECT_EQ(cleo_.Owned(wood), cleos);
  EXPECT_EQ(cleo_.Owned(Caller::medals), 0);
  EXPECT_EQ(Entry(ann_)["giftNum"], 10);
}

TEST_F(GiftAnswersTest, AllowsTheNextRequestInTime)
{
  Ask(ann_, deed);
  server_.Pass(8 * hour - 1);
  EXPECT_EQ(Entry(ben_)["cdType"], 1);
  // Ben owns no deed. notEnough instead of HasEnded shows that the request is still open a second
  // before its end.
  EXPECT_EQ(ben_.Refusal("cocGift.gift", {ann_.userId, 1}), Caller::notEnough);
  server_.Pass(1);
  EXPECT_EQ(Give(ben_, 1), HasEnded);
  EXPECT_EQ(Ask(ann_, wood), MustWait);
  server_.Pass(8 * hour);
  Entry(ann_);
  ann_.Do("cocGift.receive");  // a neighbour has given a deed
  EXPECT_EQ(Ask(ann_, wood), Done);

  // After the last piece came, the waiting time begins at once.
  Give(ben_, 10);
  Entry(ann_);
  ann_.Do("cocGift.receive");
  EXPECT_EQ(Ask(ann_, wood), MustWait);
  server_.Pass(8 * hour);
  EXPECT_EQ(Ask(ann_, wood), Done);
}

// Otherwise two players could make medals without end by leaving and joining.
TEST_F(GiftAnswersTest, LetsWhoJoinsAgainWaitToo)
{
  const Json guild = ann_.Do("game.bubble")["cocId"];
  const auto rejoin = [&] {
    ann_.Do("coc.remove", {ben_.userId});
    EXPECT_EQ(ben_.Status("coc.request", {guild}), Joined);
  };
  Ask(ben_, wood);
  rejoin();
  EXPECT_EQ(Ask(ben_, wood), MustWait) << "he was asking when he left";
  // The wait runs from the first time he left: 4 hours, then 4 hours less a second, are still too
  // few, and leaving again in between doesn't start it anew.
  server_.Pass(4 * hour);
  rejoin();
  server_.Pass(4 * hour - 1);
  EXPECT_EQ(Ask(ben_, wood), MustWait);
  server_.Pass(1);
  EXPECT_EQ(Ask(ben_, wood), Done);
}

// Gifts that weren't taken yet come by letter, however the guild ended for the player.
TEST_F(GiftAnswersTest, SendsGiftsAfterWhoLeaves)
{
  Ask(cleo_, wood);
  ben_.Do("cocGift.gift", {cleo_.userId, 2});
  Ask(ann_, wood);
  Give(ben_, 3);
  // Two ways out of the guild: Cleo is removed, Ann dissolves it.
  ann_.Do("coc.remove", {cleo_.userId});
  ann_.Do("coc.dissolution");
  for (const auto& [caller, count] : {std::pair{&ann_, 3}, std::pair{&cleo_, 2}}) {
    EXPECT_EQ(caller->Status("cocGift.receive"), InNone);
    int found = 0;
    const Json letters = caller->Do("mail.getUnreadList", {-1, 30});
    // The key of the gift ends with the number of the wood, 41020001. Just one letter must carry
    // the right count.
    for (const auto& [number, letter] : letters["unreadMailList"].members())
      found += letter["annexList"]["720141020001"] == count;
    EXPECT_EQ(found, 1) << letters.ToText();
  }
}

// Ann's request is filled within two hours, whether she looks often or not.
TEST_F(GiftAnswersTest, GetsGiftsFromNeighbours)
{
  for (const bool looksOften : {true, false}) {
    SCOPED_TRACE(looksOften);
    for (int day = 0; day < 4; day++) {  // each day a neighbour joins the guild
      server_.Pass(24 * hour);
      Entry(ann_);
    }
    ASSERT_EQ(Ask(ann_, wood), Done);
    // 12 steps of 10 minutes are the same 2 hours that the other case lets pass at once.
    for (int step = 0; step < 12 && looksOften; step++) {
      server_.Pass(hour / 6);
      Entry(ann_);
    }
    if (!looksOften) server_.Pass(2 * hour);
    const Json entry = Entry(ann_);
    EXPECT_EQ(entry["giftNum"], 10);
    EXPECT_EQ(entry["askNum"], 0);
    EXPECT_GE(entry["donors"].size(), 2u);
    ann_.Do("cocGift.receive");
  }
  int asking = 0, kind = 0;
  const Json board = ann_.Do("cocGift.getIntegratedInfoList");
  for (const auto& [key, member] : board["cocMemberList"].members()) {
    // Numbers below 100001 are taken for neighbours, so the players of this test don't count as
    // asking.
    asking += member["userId"].whole() < 100001 && member["askNum"].whole() > 0;
    kind += member["giftSumNum"].whole() > 0;
  }
  EXPECT_GE(asking, 1);
  EXPECT_GE(kind, 2);
}

}  // namespace
