/*
 * Runs a practice server on a temporary folder and checks it from outside, through calls and plain
 * HTTP requests. Most tests log in with a Caller, buy tulips for gems and then compare the town's
 * gems and items, as these show whether a call was booked once, twice or not at all. Calls carry a
 * running number that lets the server recognise a repeated batch, so tests that send by hand set
 * this number themselves. Others stop the server, copy its files or move its clock to see what
 * lasts.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <thread>

#include "platform/base/Compression.h"
#include "platform/base/Encoding.h"
#include "platform/base/Uri.h"
#include "platform/device/Files.h"
#include "tests/play/game/Connect.h"
#include "tests/server/Caller.h"

namespace {

using Parameters = Caller::Parameters;

class PracticeServerTest : public testing::Test {
 protected:
  // Must stand before the server: members are built in this order and destroyed in reverse, so the
  // folder is there for as long as the server uses it.
  const TestFolder folder_;
  Server server_{folder_.path()};
};

int Code(const Json& reply)
{
  return reply["code"].whole();
}

int Gems(const Json& town)
{
  return town["profilePayment"]["money"].whole();
}

// Items are nested twice under the same id. An item without an entry counts as 0, so callers
// needn't know whether the player ever had it.
int Owned(const Json& town, int item)
{
  const std::string id = std::to_string(item);
  return town["itemList"].members().contains(id) ? town["itemList"][id][id]["count"].whole() : 0;
}

constexpr int tulip = 40010001, notPossible = Caller::notPossible;

}  // namespace

TEST_F(PracticeServerTest, KeepsTownsWhenItIsKilled)
{
  Caller ann(server_, "Ann");
  const Json before = ann.Town();
  EXPECT_GT(before["buildingList"].size(), 40u);
  EXPECT_EQ(Code(ann.Ask("item.quickBuy", {tulip, 4, 0})), 0);
  server_.Restart();

  // The Caller from before the restart asks again without a new login, so its token has to outlive
  // the restart as well as the town.
  const Json after = ann.Town();
  EXPECT_EQ(Gems(after), Gems(before) - 1);  // 4 tulips at 0.21 gems each, rounded
  EXPECT_EQ(Owned(after, tulip), Owned(before, tulip) + 4);
  EXPECT_EQ(after["groundList"], before["groundList"]);
  EXPECT_EQ(Caller(server_, "Ann").userId, ann.userId);
  EXPECT_NE(Caller(server_, "Ben").userId, ann.userId);
}

// Many people copy only the file that looks like the town.
TEST_F(PracticeServerTest, LeavesTheTownsInOneFile)
{
  const int ann = Caller(server_, "Ann").userId;
  server_.End();
  const TestFolder copy;
  std::filesystem::copy(folder_ / "practice.db", copy.path());
  const Server other(copy.path());
  // Ben enters first on purpose. If the copy lacked Ann's account, her number would be free and he
  // could get it instead of the next one.
  EXPECT_EQ(Caller(other, "Ben").userId, ann + 1);
  EXPECT_EQ(Caller(other, "Ann").userId, ann);
}

TEST_F(PracticeServerTest, BooksABatchThatComesAgainOnlyOnce)
{
  Caller ann(server_, "Ann");
  const Json first = ann.Ask("item.quickBuy", {tulip, 4, 0});
  EXPECT_EQ(ann.Repeat("item.quickBuy", {tulip, 4, 0})["msg"], first["msg"]);
  server_.Restart();
  server_.Pass(60);
  const Json again = ann.Repeat("item.quickBuy", {tulip, 4, 0});
  EXPECT_EQ(again["msg"], first["msg"]);
  // Only the stored answer is repeated. The time is that of the repetition, so the game's clock
  // stays right.
  EXPECT_GE(again["gmt"].whole(), first["gmt"].whole() + 60);
  EXPECT_EQ(Code(ann.Ask("item.quickBuy", {tulip, 4, 0})), 0);
  ann.number = 1;  // an old call that was delayed on its way
  EXPECT_EQ(Code(ann.Repeat("item.quickBuy", {tulip, 4, 0})), 20005);
  ann.number = 2;
  EXPECT_EQ(Code(ann.Repeat("item.quickBuy", {tulip, 4, 0})), 0);
  // Six purchases were sent, but only numbers 1 and 2 were new, at one gem each: 30 - 2 = 28.
  EXPECT_EQ(Gems(ann.Town()), 28);
}

TEST_F(PracticeServerTest, LosesAndDoublesNothingWhenItIsKilledAtWork)
{
  Caller ann(server_, "Ann");
  std::atomic<int> answered = 0;
  std::thread killer([&] {
    while (answered < 5) std::this_thread::yield();
    server_.Kill();
  });
  while (!ann.Ask("item.quickBuy", {tulip, 4, 0}).isNone() && answered < 25) answered++;
  killer.join();
  server_.Restart();
  // It is unknown whether the last purchase was booked before the server died. Repeating it under
  // the same number settles that: either the stored answer comes back or the purchase is made now,
  // so it counts once in both cases.
  EXPECT_EQ(Code(ann.Repeat("item.quickBuy", {tulip, 4, 0})), 0);
  const int bought = ann.number;
  const Json town = ann.Town();
  // Each number stands for one purchase of 4 tulips for one gem. If 7 were sent, 23 gems and 8 +
  // 28 = 36 tulips remain. The loop asks before it checks its limit of 25, so there are at most 26
  // purchases, which 30 gems can pay.
  EXPECT_EQ(Gems(town), 30 - bought);
  EXPECT_EQ(Owned(town, tulip), 8 + 4 * bought);
}

TEST_F(PracticeServerTest, LetsOnlyTheLastLoginIn)
{
  Caller first(server_, "Ann");
  Caller second(server_, "Ann");
  EXPECT_EQ(Code(first.Ask("game.init")), 20010);
  EXPECT_EQ(Code(second.Ask("game.init")), 0);

  Caller stranger(server_, "Ben");
  const int own = stranger.userId;
  // Ben's token is valid, but not for Ann's number. The server has to compare the two instead of
  // believing the number in the call.
  stranger.userId = second.userId;
  EXPECT_EQ(Code(stranger.Ask("game.init")), notPossible);
  // With his own number back, only the token can be the reason for the next refusals.
  stranger.userId = own;
  stranger.token = std::string(48, '0');
  EXPECT_EQ(Code(stranger.Ask("game.init")), 20050);
  stranger.token = "";
  EXPECT_EQ(Code(stranger.Ask("game.init")), 20050);
}

TEST_F(PracticeServerTest, KeepsWhatGamesReportButNoToken)
{
  Caller ann(server_, "Ann");
  EXPECT_EQ(Code(ann.Ask("statistics.saveLog", {"explorer", Json::List({"device_info", "a teapot", "2"})})),
            0);
  // Ben logs in while the server still knows Ann's token.
  ann.number++;
  const Json login = ann.Send({Caller::Call("game.login", {"Ben", "dev", "1", 1})});
  const std::string token = login["msg"][0]["TOKEN"].text();
  std::string files;
  for (const std::string& file : Files::List(folder_.path())) files += Files::Read(file).value_or("");
  // Finding the report proves that the search sees what the server stores. Without this, the
  // missing tokens below would prove nothing.
  EXPECT_NE(files.find("a teapot"), std::string::npos);
  for (const std::string& secret : {ann.token, token}) EXPECT_EQ(files.find(secret), std::string::npos);
}

TEST_F(PracticeServerTest, AnswersEachCallOfABatchForItself)
{
  Caller ann(server_, "Ann");
  ann.number = 1;
  // Send passes calls on as they are, so the user's number has to be put in front of the
  // parameters here.
  const Json buy = Caller::Call("item.quickBuy", {ann.userId, tulip, 4, 0});
  const Json reply = ann.Send({buy, Caller::Call("magic.wand", {ann.userId}), buy,
                               Caller::Call("game.sync", {ann.userId, 1, 0, 0, 0})});
  // One refused call gives its code to the whole reply, yet the purchases before and after it are
  // booked.
  EXPECT_EQ(Code(reply), notPossible);
  ASSERT_EQ(reply["msg"].size(), 4u);
  EXPECT_EQ(reply["msg"][1]["code"], notPossible);
  EXPECT_EQ(reply["msg"][3]["money"], 28);  // after both purchases, although they are equal
}

TEST_F(PracticeServerTest, RefusesWhatDoesNotFit)
{
  Caller ann(server_, "Ann");
  const Json before = ann.Town();
  // Too few, wrong and extreme values. 4294967297 is 2^32 + 1, so cut to 32 bits it would pass as
  // an order for one tulip, and 2147483647 times a price overflows an int.
  const Parameters hostile[] = {
      {},
      {tulip},
      {tulip, -5, 0},
      {tulip, 0, 0},
      {tulip, 2147483647, 0},
      {21010001, 2147483647, 0},
      {tulip, 4294967297, 0},
      {tulip, 1.5, 0},
      {tulip, "4", 0},
      {"1; DROP TABLE towns", 1, 0},
      {Json::List(), Json::Object()},
      {99999999, 1, 0},
      {Json(), 1, 0},
  };
  for (const Parameters& parameters : hostile) {
    EXPECT_NE(Code(ann.Ask("item.quickBuy", parameters)), 0) << Json::List(parameters);
    EXPECT_NE(Code(ann.Ask("item.buy", parameters)), 0) << Json::List(parameters);
  }
  EXPECT_EQ(Code(ann.Ask("visit.init", {424242, 0})), 20014);
  // Block 1 is open already, 13 needs a higher level, and 999 doesn't exist.
  for (const int block : {1, 13, 999}) {
    EXPECT_EQ(Code(ann.Ask("ground.townExtend", {block})), notPossible) << block;
  }
  for (const Json& call : {Json(), Json("x"), Json::List({"game.init"}), Json::List({"game.init", 1}),
                           Json::List({1, Json::List()})}) {
    // A new number for each batch, or the server could take it for a repetition and send the
    // answer to an earlier one.
    ann.number++;
    EXPECT_EQ(Code(ann.Send({call})), notPossible) << call;
  }
  EXPECT_EQ(ann.Town(), before);

  // The name contains SQL. That it leads to the same account twice, and that Ann's is still there,
  // shows that it is stored as mere text.
  const std::string name = "'); DROP TABLE accounts; --";
  EXPECT_EQ(Caller(server_, name).userId, Caller(server_, name).userId);
  EXPECT_EQ(Caller(server_, "Ann").userId, ann.userId);
}

TEST_F(PracticeServerTest, SellsAtRisingPricesWhatThePlayerCanPay)
{
  Caller ann(server_, "Ann");
  constexpr int bed = 21010001;  // costs 20 coins, and each further one 15 more
  EXPECT_EQ(Code(ann.Ask("item.buy", {bed, 1})), 0);
  EXPECT_EQ(Code(ann.Ask("item.buy", {bed, 2})), 0);
  const Json town = ann.Town();
  EXPECT_EQ(town["profile"]["token"], 200 - 20 - 35 - 50);
  EXPECT_EQ(Owned(town, bed), 3);
  // After beds for 20, 35 and 50 coins, 95 of the 200 are left. The next two cost 65 and 80, so
  // one alone could be paid, but not both.
  EXPECT_EQ(Code(ann.Ask("item.buy", {bed, 2})), 30105);  // the second one is too expensive, so none is sold
  EXPECT_EQ(ann.Town(), town);
}

TEST_F(PracticeServerTest, UnderstandsBothFormsAndZippedCalls)
{
  httplib::Client client = Connect(server_.address());
  // The & and + have a meaning of their own in a query and ü is not ASCII, so the name arrives
  // whole only if it is escaped and decoded properly.
  const std::string login = R"([["game.login",["A&B+ü","dev","1",1]]])";
  const auto got = client.Get(("/api?*=" + Uri::EscapePart(login) + "&halt=1&sign=&qbId=").c_str());
  const auto posted = client.Post("/", httplib::Params{{"*", ToBase64(Compress(login))}});
  ASSERT_TRUE(got && posted);
  const auto plain = Decompress(FromBase64(posted->body).value_or(""));
  const Json first = Json::Parse(got->body).value(), second = Json::Parse(plain.value_or("")).value();
  EXPECT_EQ(first["msg"][0]["IS_INSTALL"], true);
  // The same name comes by the other way, so the account must exist already. If either form
  // garbled the name, this would be a new player.
  EXPECT_EQ(second["msg"][0]["IS_INSTALL"], false);
  EXPECT_EQ(first["msg"][0]["USER_ID"], second["msg"][0]["USER_ID"]);
}

TEST_F(PracticeServerTest, IsThereForThisMachineAlone)
{
  const std::string place = ":" + std::to_string(server_.port());
  // This request shows that the server is running, so the failure of the next one can only come
  // from the address.
  EXPECT_TRUE(httplib::Client("http://127.0.0.1" + place).Get("/cdn/versionInfoConfig.json"));
  // A server that listens on all addresses would answer here too.
  EXPECT_FALSE(httplib::Client("http://127.0.0.2" + place).Get("/cdn/versionInfoConfig.json"));
}

TEST_F(PracticeServerTest, DoesNothingOfACallThatIsTooLong)
{
  Caller ann(server_, "Ann");
  ann.number++;
  const Json buy = Caller::Call("item.quickBuy", {ann.userId, tulip, 4, 0});
  // The text alone has 9 MiB. The purchase stands before it in the batch and would be valid by
  // itself, but nothing may be booked from a batch that is refused for its length.
  ann.Send({buy, Caller::Call("statistics.saveLog", {ann.userId, std::string(9 << 20, 'x')})});
  EXPECT_EQ(Gems(ann.Town()), 30);
}

TEST_F(PracticeServerTest, ShowsOtherTowns)
{
  Caller ann(server_, "Ann");
  const Json friends = ann.Town()["friends"];
  const Json town = ann.Ask("visit.init", {1003, 0})["msg"][0];
  EXPECT_EQ(town["townName"], "Birchwater");
  EXPECT_EQ(town["profile"]["level"], 12);
  EXPECT_TRUE(friends["followingInfoList"].members().contains("1003"));
  Caller ben(server_, "Ben");
  EXPECT_EQ(ben.Ask("visit.init", {ann.userId, 0})["msg"][0]["profile"]["userId"], ann.userId);
}

TEST_F(PracticeServerTest, ServesThePackageAndNewerReleases)
{
  httplib::Client client = Connect(server_.address());
  const auto version = [&] {
    const auto list = Json::Parse(client.Get("/cdn/versionInfoConfig.json?v=1")->body).value();
    return list[0]["ResourceVersion"].text();
  };
  const std::string built = version();
  EXPECT_EQ(client.Get(("/cdn/Android/" + built + "/version.txt").c_str())->status, 200);
  // As text, .99 would come after .100, so the versions have to be compared as numbers. The older
  // one is also written last, so the time of writing can't decide either.
  const std::string program = built.substr(0, built.rfind('.')), newest = program + ".100";
  Files::Write(folder_ / ("releases/Android/" + newest + "/version.txt"), "a|b|1");
  Files::Write(folder_ / ("releases/Android/" + program + ".99/version.txt"), "older");
  EXPECT_EQ(version(), newest);
  EXPECT_EQ(client.Get("/cdn/Android/" + newest + "/version.txt?v=1")->body, "a|b|1");
  const std::string missing = "/cdn/Android/" + newest + "/missing";
  // These paths try to leave the served folder, once with the dots escaped as %2e, so they must be
  // checked after decoding. The last one stays inside but names no file.
  for (const char* path : {"/cdn/../port", "/cdn/Android/../../port", "/cdn/%2e%2e/port",
                           "/cdn//etc/hostname", missing.c_str()}) {
    EXPECT_NE(client.Get(path)->status, 200) << path;
  }
}

// The machine's clock was wrong, for example after its battery was empty, and is set back. The towns must not
// wait until the old time has come again.
TEST_F(PracticeServerTest, GoesOnWhenTheClockIsSetBack)
{
  constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
  Caller ann(server_, "Ann");
  const auto time = [&] { return ann.Ask("game.init")["gmt"].whole(); };
  const auto before = time();
  server_.SetBack(400 * day);
  // The server's time stands still instead of following the clock back, and from here on it runs
  // 400 days ahead of the clock.
  EXPECT_EQ(time(), before);
  server_.Pass(minute);
  EXPECT_EQ(time(), before + minute);
  server_.Pass(9 * hour);  // a night without the game
  server_.Restart();
  EXPECT_EQ(time(), before + minute + 9 * hour);
  server_.Pass(500 * day);  // now the clock is right again
  server_.Restart();
  // The clock has gained 500 days after losing 400, so it is past the server's last time. Keeping
  // the 400 days as well would put the towns far into the future, so the lead has to be dropped.
  EXPECT_EQ(time(), static_cast<int>(server_.time()));
}
