/*
 * Tests the guild's shop, and then what neighbours do in guilds by themselves as time passes. The
 * shop is open to members only, so its fixture first checks the answer for a player without a
 * guild and then joins one. In the second half nobody calls for the neighbours: a test moves the
 * clock and looks at what they have done meanwhile.
 */
#include "server/guild/GuildStatus.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tooFewGems = 30500;
constexpr int hours = 3600;

class GuildShopAnswersTest : public AnswersTest {
 protected:
  void SetUp() override
  {
    // The 7 gems are enough for one reset at 5 gems, but the 2 that remain aren't enough for
    // another.
    server_.Begin("Ann", {.level = 9, .items = {{Caller::medals, 200}, {Caller::gems, 7}}});
    EXPECT_EQ(ann_.Do("shop.getCocRandomShopList")["status"], GuildStatus::InNone);
    ann_.Do("coc.request", {ann_.FindGuild("Early Birds")});
  }
  Json Shop() { return ann_.Do("shop.getCocRandomShopList")["randomShop"]; }
};

TEST_F(GuildShopAnswersTest, SellsEachThingOnce)
{
  const Json shop = Shop();
  ASSERT_EQ(shop["itemIdList"].size(), 6u);
  const std::string first = shop["itemIdList"].members().begin()->first;
  const int goods = std::stoi(first);
  ann_.Do("shop.buyCocRandomShop", {goods});
  EXPECT_LT(ann_.Owned(Caller::medals), 200);
  // The goods stay in the list after the purchase, with a count of 1 that marks them as bought.
  EXPECT_EQ(Shop()["itemIdList"][first], 1);
  EXPECT_EQ(ann_.Refusal("shop.buyCocRandomShop", {goods}), Caller::notPossible);
  // Of these 8 numbers at most 6 are on offer, so at least two are left to be refused.
  for (int other = 16970001; other <= 16970008; other++) {
    if (!shop["itemIdList"][std::to_string(other)].isNone()) continue;
    EXPECT_EQ(ann_.Refusal("shop.buyCocRandomShop", {other}), Caller::notPossible);
  }
}

TEST_F(GuildShopAnswersTest, OffersOthersInTimeOrForGems)
{
  const int begun = now();
  Shop();
  // One second before 8 hours are over the shop is still the old one.
  server_.Pass(8 * hours - 1);
  EXPECT_EQ(Shop()["lastTime"], begun);
  server_.Pass(100 * hours);
  // The new period begins when Ann looks into the shop, not at a multiple of 8 hours after the
  // first one.
  EXPECT_EQ(Shop()["lastTime"], now());
  const int gems = ann_.Owned(Caller::gems);
  ann_.Do("shop.resetCocRandomShopCount");
  EXPECT_EQ(ann_.Owned(Caller::gems), gems - 5);
  EXPECT_EQ(ann_.Refusal("shop.resetCocRandomShopCount"), tooFewGems);
}

// What neighbours do in guilds.
class GuildLifeTest : public AnswersTest {
 protected:
  static constexpr int pebblebrook = 1008, minute = 60;
  void SetUp() override { server_.Begin("Ann", {.level = 9, .items = {{Caller::coins, 5000}}}); }
  int Guild() { return static_cast<int>(ann_.Do("game.bubble")["cocId"].whole()); }
  size_t Members() { return ann_.Do("coc.memberList")["memberList"].size(); }
};

TEST_F(GuildLifeTest, AnswersRequestsAfterSomeMinutes)
{
  const int slowSnails = ann_.FindGuild("Slow Snails");
  ann_.Do("coc.request", {slowSnails});
  server_.Pass(2 * minute);
  EXPECT_EQ(Guild(), -1);
  // The answer comes between 2 and 12 minutes after the request.
  server_.Pass(10 * minute);
  EXPECT_EQ(Guild(), slowSnails);
}

TEST_F(GuildLifeTest, InvitesEveryPlayerOnce)
{
  server_.Pass(2 * minute);
  EXPECT_EQ(ann_.Do("coc.getInviteList")["inviteList"].size(), 1u);
  // Turning the invitation down must not bring another one, even after 20 more minutes.
  ann_.Do("coc.cancelInvite", {ann_.FindGuild("Night Owls")});
  server_.Pass(20 * minute);
  EXPECT_EQ(ann_.Do("coc.getInviteList")["inviteList"].size(), 0u);
}

TEST_F(GuildLifeTest, JoinsTheGuildOfAPlayer)
{
  ann_.Do("coc.create", {"Ferns"});
  ann_.Do("coc.invite", {pebblebrook});
  server_.Pass(10 * minute);
  EXPECT_EQ(Members(), 2u);
  // Ann and Pebblebrook are two. On each of the next two days another neighbour joins, and then
  // the guild stays at 4.
  const size_t days[] = {3, 4, 4, 4};
  for (const size_t members : days) {
    server_.Pass(24 * hours);
    Guild();
    EXPECT_EQ(Members(), members);
  }
}

// An update has removed the town of a neighbour who is a member.
TEST_F(GuildLifeTest, GoesOnWithoutATownThatIsGone)
{
  ann_.Do("coc.create", {"Ferns"});
  ann_.Do("coc.invite", {pebblebrook});
  server_.Pass(10 * minute);
  ASSERT_EQ(Members(), 2u);
  // Its records stay. No town has the number 1999.
  EXPECT_GT(Edit("INSERT INTO shared (type, key, state) SELECT type, '1999', replace(state, '1008', '1999') "
                 "FROM shared WHERE key = '1008'"),
            0);
  // Exactly one record may change, that of Ferns. Its member 1008 becomes 1999, who has records
  // but no town.
  EXPECT_EQ(Edit("UPDATE shared SET state = replace(state, '1008', '1999') WHERE state LIKE '%\"Ferns\"%'"),
            1);
  server_.Pass(24 * hours);
  Guild();
  // A newcomer has joined as on any first day, so the member without a town hasn't stopped the
  // neighbours' doings.
  EXPECT_EQ(Members(), 3u);
}

}  // namespace
