/*
 * Takes guilds through their life on the server: founding, requests, invitations, ranks, leaving
 * and dissolution, and what other players and letters tell of them. Several callers share one
 * server, so what one player does is checked through the replies that another one gets. Two kinds
 * of failure are kept apart: `Status` gives the guild code of a reply, while `Refusal` gives the
 * code of a call that the server rejects. Since a player can be in only one guild, the order in
 * which the callers create, join and leave matters in each test.
 */
#include "server/guild/GuildStatus.h"
#include "tests/server/Caller.h"

namespace {

using namespace GuildStatus;

constexpr int fernwick = 1005, birchwater = 1003, day = 86400;

class GuildAnswersTest : public AnswersTest {
 protected:
  // Enough for founding a guild, which costs 1000 coins and isn't possible at level 6. Level 9
  // also decides which doors are open to these players.
  static Start Rich() { return {.level = 9, .items = {{Caller::coins, 5000}}}; }

  // Founds a guild and sets its door, so the head must not be in a guild yet. With joinType 1 a
  // request lets the player in at once, with 2 it waits for the head's answer, and with 3 only
  // invitations work. The value after joinType is the lowest level that may join, here 1.
  int Create(Caller& head, const std::string& name, int joinType = 2)
  {
    const int guild = head.CreateGuild(name);
    EXPECT_EQ(head.Status("coc.saveOperate", {1, joinType, 1, 1}), Done);
    return guild;
  }
  static int GuildOf(Caller& caller) { return static_cast<int>(caller.Do("game.bubble")["cocId"].whole()); }
  // What other players see of a guild.
  Json Look(int guild) { return Caller(server_, "Zoe").Do("coc.search", {guild})["cocInfo"]; }

  // The base class has made the server before these members use it. Ann belongs to the base class,
  // so `SetUp` has to give her the same start afterwards.
  Caller ben_{server_, "Ben", Rich()}, cleo_{server_, "Cleo", Rich()};
  void SetUp() override { server_.Begin("Ann", Rich()); }
};

TEST_F(GuildAnswersTest, CreatesOneForCoins)
{
  const int coins = ann_.Owned(Caller::coins);
  // The name arrives percent-encoded and must be decoded before it is stored: %20 becomes a space
  // and %26 the ampersand.
  const int guild = Create(ann_, "%E8%8A%B1%E5%9B%AD%20%26%20co");
  EXPECT_EQ(Look(guild)["name"], "花园 & co");
  EXPECT_EQ(ann_.Owned(Caller::coins), coins - 1000);
  EXPECT_EQ(ann_.Status("coc.create", {"Another"}), InGuild);
  // A neighbours' guild is called "Slow Snails", so names that differ only in capital letters
  // count as the same.
  EXPECT_EQ(ben_.Status("coc.create", {"slow snails"}), NameTaken);
  // Nothing, only a space, a bare zero, one character too many and a line break: the last two can
  // be seen only after the name has been measured or decoded.
  for (const char* name : {"", "%20", "0", "A name of 25 characters..", "two%0Alines"}) {
    EXPECT_EQ(ben_.Refusal("coc.create", {name}), Caller::notPossible) << name;
  }
  // Ben lacks one thing at a time, first the coins and then the level, so each refusal has a
  // single reason.
  server_.Begin("Ben", {.level = 9});
  EXPECT_EQ(ben_.Refusal("coc.create", {"Poor"}), Caller::notEnough);
  server_.Begin("Ben", {.level = 6, .items = {{Caller::coins, 5000}}});
  EXPECT_EQ(ben_.Refusal("coc.create", {"Young"}), Caller::notPossible);
  // Ann's failed second attempt must not have cost another 1000 coins.
  EXPECT_EQ(ann_.Owned(Caller::coins), coins - 1000);
}

TEST_F(GuildAnswersTest, TakesMembersAsItsDoorSays)
{
  const int guild = Create(ann_, "Ferns");
  // The door has type 2, so Done only means that the request waits. A player who gets in at once
  // is told Joined.
  EXPECT_EQ(ben_.Status("coc.request", {guild}), Done);
  EXPECT_EQ(ben_.Status("coc.request", {guild}), AskedAlready);
  EXPECT_EQ(ben_.Do("coc.recommendedList", {0, 20})["requestedCocList"].size(), 1u);
  EXPECT_EQ(ann_.Do("coc.memberList")["requestedList"][std::to_string(ben_.userId)]["townName"],
            ben_.Town()["townName"]);
  ben_.Do("coc.cancelRequest", {guild});
  EXPECT_EQ(ann_.Status("coc.confirm", {ben_.userId}), Withdrawn);

  ben_.Do("coc.request", {guild});
  EXPECT_EQ(ann_.Status("coc.confirm", {ben_.userId}), Done);
  EXPECT_EQ(GuildOf(ben_), guild);
  const Json letters = ben_.Do("mail.getUnreadList", {0, 30})["unreadMailList"];
  // The newest letter is the last one in the list. Nine characters are compared, just the length
  // of "Ferns has".
  EXPECT_EQ((letters.members().end() - 1)->second["content"].text().substr(0, 9), "Ferns has");
  EXPECT_EQ(ben_.Status("coc.request", {guild}), InGuild);

  ann_.Do("coc.saveOperate", {1, 3, 1, 1});
  EXPECT_EQ(cleo_.Refusal("coc.request", {guild}), Caller::notPossible);
  // Cleo has level 9: a door for level 10 stays shut, while one for level 9 opens, so the limit
  // itself is enough.
  ann_.Do("coc.saveOperate", {1, 1, 10, 1});
  EXPECT_EQ(cleo_.Status("coc.request", {guild}), LevelTooLow);
  ann_.Do("coc.saveOperate", {1, 1, 9, 1});
  EXPECT_EQ(cleo_.Status("coc.request", {guild}), Joined);
  EXPECT_EQ(Look(guild)["memberCount"], 3);
}

// Cleo asks two guilds. After one has accepted her, the other one must not keep her request.
TEST_F(GuildAnswersTest, ForgetsRequestsOfWhoJoinsAnother)
{
  const int ferns = Create(ann_, "Ferns"), moss = Create(ben_, "Moss");
  cleo_.Do("coc.request", {ferns});
  cleo_.Do("coc.request", {moss});
  EXPECT_EQ(ben_.Status("coc.confirm", {cleo_.userId}), Done);
  EXPECT_EQ(ann_.Status("coc.confirm", {cleo_.userId}), InGuild);
  // Refusing still succeeds although Cleo already has a guild, and neither answer from Ferns may
  // take her out of Moss.
  EXPECT_EQ(ann_.Status("coc.refuse", {cleo_.userId}), Done);
  EXPECT_EQ(ann_.Do("coc.memberList")["requestedList"].size(), 0u);
  EXPECT_EQ(GuildOf(cleo_), moss);
}

TEST_F(GuildAnswersTest, LetsNobodyDoMoreThanAllowed)
{
  const int guild = Create(ann_, "Ferns", 1);
  Caller dan(server_, "Dan", Rich()), eve(server_, "Eve", Rich());
  for (Caller* member : {&ben_, &cleo_, &dan}) member->Do("coc.request", {guild});
  // The door is open until the three are in. From now on requests wait, so Eve stays outside with
  // an open request that the calls below can be tried on.
  ann_.Do("coc.saveOperate", {1, 2, 1, 1});
  eve.Do("coc.request", {guild});
  EXPECT_EQ(ann_.Status("coc.authorizeViceChairman", {ben_.userId}), Done);
  EXPECT_EQ(ann_.Status("coc.authorizeViceChairman", {ben_.userId}), IsDeputy);
  const Json before = Look(guild);

  // These players try it: a member, a deputy, and one who isn't in the guild.
  for (const auto& [call, parameters] :
       std::vector<std::pair<std::string, Caller::Parameters>>{{"coc.confirm", {eve.userId}},
                                                               {"coc.refuse", {eve.userId}},
                                                               {"coc.authorizeChairman", {cleo_.userId}},
                                                               {"coc.authorizeViceChairman", {cleo_.userId}},
                                                               {"coc.authorizeMember", {ben_.userId}},
                                                               {"coc.remove", {ann_.userId}},
                                                               {"coc.saveOperate", {2, 1, 1, 1}},
                                                               {"coc.dissolution", {}},
                                                               {"coc.invite", {birchwater}}}) {
    EXPECT_EQ(dan.Status(call, parameters), NoRight) << call;
    const int outside = eve.Status(call, parameters);
    // Which of the two codes an outsider gets depends on the call, and both are right here.
    EXPECT_TRUE(outside == NoRight || outside == InNone) << call;
  }
  for (const char* call : {"coc.authorizeChairman", "coc.authorizeViceChairman", "coc.authorizeMember"}) {
    EXPECT_EQ(ben_.Status(call, {dan.userId}), NoRight) << call;
  }
  EXPECT_EQ(ben_.Status("coc.dissolution"), NoRight);
  EXPECT_EQ(ben_.Status("coc.remove", {ann_.userId}), NoRight);
  EXPECT_EQ(ben_.Status("coc.remove", {ben_.userId}), NoRight);
  EXPECT_EQ(ben_.Status("coc.remove", {eve.userId}), InOther);
  // Each set has one value out of range, in the first to the fourth place in turn, so no wrong
  // value can hide behind another.
  for (const Caller::Parameters& forged :
       std::vector<Caller::Parameters>{{99, 1, 1, 1}, {1, 4, 1, 1}, {1, 1, 0, 1}, {1, 1, 1, 99}}) {
    EXPECT_EQ(ann_.Refusal("coc.saveOperate", forged), Caller::notPossible);
  }
  // The whole record is compared, so a refused call that changed the guild in passing would show
  // up here.
  EXPECT_EQ(Look(guild), before);
  EXPECT_EQ(ann_.Do("coc.memberList")["requestedList"].size(), 1u);

  // A deputy can't remove the head or himself, as seen above, but he can remove an ordinary
  // member.
  EXPECT_EQ(ben_.Status("coc.remove", {dan.userId}), Done);
  EXPECT_EQ(GuildOf(dan), -1);
}

TEST_F(GuildAnswersTest, KeepsAHeadAsLongAsThereAreMembers)
{
  const int guild = Create(ann_, "Ferns", 1);
  ben_.Do("coc.request", {guild});
  cleo_.Do("coc.request", {guild});
  EXPECT_EQ(ann_.Status("coc.authorizeChairman", {cleo_.userId}), Done);
  EXPECT_EQ(ann_.Status("coc.exit"), Done);
  EXPECT_EQ(ann_.Status("coc.exit"), InNone);
  EXPECT_EQ(cleo_.Status("coc.exit"), Done);  // Cleo's game may not know yet that she is the head
  // Ben is the only one left and becomes the head without anybody's doing. When he leaves too, the
  // guild is gone.
  EXPECT_EQ(Look(guild)["chairmanUserId"], ben_.userId);
  EXPECT_EQ(ben_.Status("coc.exit"), Done);
  EXPECT_TRUE(Look(guild).isNone());
}

TEST_F(GuildAnswersTest, LetsWhoLeavesWaitADay)
{
  const int guild = Create(ann_, "Ferns", 1);
  ben_.Do("coc.request", {guild});
  ben_.Do("coc.exit");
  const int left = now();
  // A player has to wait 86400 seconds after leaving. At 86340 the request comes too soon, and the
  // 60 seconds added below complete the day.
  server_.Pass(day - 60);
  const Json reply = ben_.Do("coc.request", {guild});
  EXPECT_EQ(reply["status"], TooSoon);
  EXPECT_EQ(reply["lastQuitTime"], left);
  EXPECT_EQ(ann_.Do("coc.invite", {ben_.userId})["lastQuitTime"], left);
  server_.Pass(60);
  EXPECT_EQ(ben_.Status("coc.request", {guild}), Joined);
}

TEST_F(GuildAnswersTest, InvitesAndTellsWhoIsInvited)
{
  const int guild = Create(ann_, "Ferns", 3);
  EXPECT_EQ(ann_.Status("coc.invite", {ben_.userId}), Done);
  EXPECT_EQ(ben_.Do("game.bubble")["cocInviteBubbleState"], 1);
  const Json invitations = ben_.Do("coc.getInviteList")["inviteList"];
  EXPECT_EQ(invitations[std::to_string(guild)]["cocName"], "Ferns");
  // Reading the list has cleared the sign for new invitations, but the invitation itself must stay
  // valid for the answer below.
  EXPECT_EQ(ben_.Do("game.bubble")["cocInviteBubbleState"], 0);
  EXPECT_EQ(cleo_.Status("coc.confirmInvite", {guild}), InNone);  // the invitation isn't for Cleo
  EXPECT_EQ(ben_.Status("coc.confirmInvite", {guild}), Done);
  EXPECT_EQ(ann_.Status("coc.invite", {ben_.userId}), InGuild);

  ann_.Do("coc.invite", {cleo_.userId});
  ann_.Do("coc.dissolution");
  // The invitation was sent before the guild was dissolved, so accepting it must name the missing
  // guild and leave Cleo in none.
  EXPECT_EQ(cleo_.Status("coc.confirmInvite", {guild}), NoSuchGuild);
  EXPECT_EQ(GuildOf(cleo_), -1);
  EXPECT_EQ(GuildOf(ben_), -1);
}

// A town tells the present guild of its player, even if the town was saved before the player joined.
TEST_F(GuildAnswersTest, TellsTheGuildWithEachTown)
{
  const int guild = Create(ann_, "Ferns", 1);
  ben_.Do("coc.request", {guild});
  // Visits Ben as Cleo and returns the guild's id from his town's rows together with the member
  // count, so both places are checked to agree.
  const auto seen = [&] {
    const Json town = cleo_.Do("visit.init", {ben_.userId, 0});
    return std::pair(town["profileInfoList"]["40"]["info"].text(), town["cocInfo"]["memberCount"]);
  };
  EXPECT_EQ(seen(), std::pair(std::to_string(guild), Json(2)));
  EXPECT_EQ(ben_.Town()["cocInfo"]["cocId"], guild);
  ann_.Do("coc.remove", {ben_.userId});
  EXPECT_EQ(seen(), std::pair(std::string("-1"), Json()));
  EXPECT_TRUE(ben_.Town()["cocInfo"].isNone());
}

TEST_F(GuildAnswersTest, KnowsTheGuildsOfTheNeighbours)
{
  const Json guilds = ann_.Do("coc.recommendedList", {0, 20})["recommendedList"];
  // Sorted by name, because the ids and the order of the neighbours' guilds aren't fixed here.
  std::map<std::string, Json> found;
  for (const auto& [key, guild] : guilds.members()) found[guild["name"].text()] = guild;
  EXPECT_EQ(found["Early Birds"]["memberCount"], 2);
  EXPECT_EQ(found["Early Birds"]["level"], 3);
  EXPECT_EQ(found["Slow Snails"]["joinLevelRequire"], 8);
  EXPECT_EQ(found["Slow Snails"]["chairmanUserId"], fernwick);
  EXPECT_EQ(found["Night Owls"]["joinType"], 3);
  // The first parameter says how many guilds to skip, so 2 gives two fewer than the full list.
  EXPECT_EQ(ann_.Do("coc.recommendedList", {2, 20})["recommendedList"].size(), guilds.size() - 2);

  const Json snails = found["Slow Snails"]["cocId"];
  ann_.Do("user.updateLanguage", {2});
  EXPECT_EQ(ann_.Do("coc.search", {snails})["cocInfo"]["name"], "慢悠悠蜗牛");
  EXPECT_EQ(ann_.Do("visit.init", {fernwick, 0})["cocInfo"]["name"], "慢悠悠蜗牛");
  // The guild's name is taken in both languages, whichever one the founder uses.
  EXPECT_EQ(ann_.Status("coc.create", {"慢悠悠蜗牛"}), NameTaken);
  EXPECT_EQ(ben_.Do("coc.search", {snails})["cocInfo"]["name"], "Slow Snails");
}

// June's letters name the neighbours' guilds in the language that the reader has now. A name that a player
// has typed stays as it is, also if it is the id of a text.
TEST_F(GuildAnswersTest, IsNamedInLettersAsItsReaderKnowsIt)
{
  constexpr int english = 1, chinese = 2, hour = 3600;
  const auto letter = [](Caller& reader) {
    const Json letters = reader.Do("mail.getUnreadList", {-1, 30})["unreadMailList"];
    return (letters.members().end() - 1)->second["content"].text();
  };
  // The door has type 2, so Ben gets his letter only after Ann has confirmed him.
  ben_.Do("coc.request", {Create(ann_, "date")});
  ann_.Do("coc.confirm", {ben_.userId});
  EXPECT_TRUE(letter(ben_).starts_with("date has taken you in!"));
  const Json guilds = cleo_.Do("coc.recommendedList", {0, 20})["recommendedList"];
  for (const auto& [id, guild] : guilds.members())
    if (guild["name"] == "Slow Snails") cleo_.Do("coc.request", {guild["cocId"]});
  // Gives the neighbours' guild time to answer, since its head is no caller who could confirm
  // Cleo.
  server_.Pass(hour);
  EXPECT_TRUE(letter(cleo_).starts_with("Slow Snails has taken you in!"));
  cleo_.Do("user.updateLanguage", {chinese});
  // It is the same letter as before, so the guild's name must be put in when the letter is read,
  // not when it is written.
  EXPECT_TRUE(letter(cleo_).starts_with("慢悠悠蜗牛欢迎你加入！"));
  cleo_.Do("user.updateLanguage", {english});
  EXPECT_TRUE(letter(cleo_).starts_with("Slow Snails has taken you in!"));
}

}  // namespace
