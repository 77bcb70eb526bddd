/*
 * Checks what the server remembers between calls, by writing, tearing out and reading pages with
 * the calls named test. The answers tell how often the player has written, in all and today, and
 * who wrote on the page. The tests compare these after a restart, a new day, a second player and a
 * refused call. The last one checks how parameters are read before a call uses them.
 */
#include "tests/server/Caller.h"

// Books hold data that features keep on the server, besides the data that the game sees.
using ServerBooksTest = AnswersTest;

TEST_F(ServerBooksTest, OutliveTheServerAndEndWithTheirDay)
{
  ann_.Do("test.write", {"a", 0});
  server_.Restart();
  Json books = ann_.Do("test.write", {"a", 0});
  EXPECT_EQ(books["mine"], 2);
  EXPECT_EQ(books["today"], 2);
  // A whole day later the count of today begins again at 1, while the player's own count goes on
  // from 2 to 3.
  server_.Pass(86400);
  books = ann_.Do("test.write", {"a", 0});
  EXPECT_EQ(books["mine"], 3);
  EXPECT_EQ(books["today"], 1);
  EXPECT_FALSE(ann_.Town().members().contains("private"));
}

TEST_F(ServerBooksTest, AreSharedByAllPlayers)
{
  Caller ben(server_, "Ben");
  const Json first = ann_.Do("test.write", {"b", 0});
  ann_.Do("test.write", {"a", 0});
  const Json books = ben.Do("test.write", {"b", 0});
  EXPECT_EQ(books["mine"], 1);
  // Ann's write on page a doesn't show up here, as each page has its own writers, in the order in
  // which they wrote.
  EXPECT_EQ(books["writers"], Json::List({ann_.userId, ben.userId}));
  EXPECT_EQ(books["pages"], Json::List({"b", "a"}));  // the oldest first
  EXPECT_NE(books["number"], first["number"]);
  EXPECT_EQ(ann_.Do("test.tear", {"b"})["pages"], Json::List({"a"}));
  EXPECT_EQ(ben.Refusal("test.tear", {"b"}), Caller::notPossible);
}

TEST_F(ServerBooksTest, ForgetWhatARefusedCallWrote)
{
  ann_.Do("test.write", {"a", 0});
  // The batch below goes out through Send, so the test moves the number on by itself.
  ann_.number++;
  const auto write = [&](const char* page, int code) {
    return Caller::Call("test.write", {ann_.userId, page, code});
  };
  // The middle call is told to fail with 20351 after the others have a part in the same batch. Its
  // page b must vanish, while the writes before and after it count: 1 + 1 + 1 = 3.
  const Json reply = ann_.Send({write("a", 0), write("b", 20351), write("a", 0)});
  EXPECT_EQ(reply["msg"][1]["code"], 20351);
  EXPECT_EQ(reply["msg"][2]["mine"], 3);
  EXPECT_EQ(reply["msg"][2]["writers"].size(), 3u);
  EXPECT_EQ(reply["msg"][2]["pages"], Json::List({"a"}));
}

TEST_F(ServerBooksTest, ComeFromParametersThatFit)
{
  const Json numbers = Json::List({3, -1}), counts = Json::Object({{"741111000001", 5}});
  // The counts go in as text here and come back as an object.
  const Json read = ann_.Do("test.read", {numbers, counts.ToText(), 1003});
  EXPECT_EQ(read["numbers"], numbers);
  EXPECT_EQ(read["counts"], counts);
  EXPECT_EQ(read["card"]["townName"], "Birchwater");
  EXPECT_EQ(read["card"]["userLevel"], 12);
  EXPECT_EQ(read["people"].list().back(), ann_.userId);
  // Each row spoils one parameter and keeps the other two right, so a refusal can come only from
  // that one. A count of zero is wrong too.
  const Caller::Parameters wrong[] = {{3, counts, 1003},
                                      {Json::List({"3"}), counts, 1003},
                                      {Json::List({1.5}), counts, 1003},
                                      {numbers, "{", 1003},
                                      {numbers, Json::Object({{"11000001", 0}}), 1003},
                                      {numbers, Json::Object({{"11000001", "1"}}), 1003},
                                      {numbers, counts, "1003"}};
  for (const auto& parameters : wrong) {
    EXPECT_EQ(ann_.Refusal("test.read", parameters), Caller::notPossible) << Json::List(parameters);
  }
  // This number has the right form but belongs to nobody, which gives a code of its own.
  EXPECT_EQ(ann_.Refusal("test.read", {numbers, counts, 424242}), 20014);
  EXPECT_EQ(ann_.Do("test.parts"), Json::Object({{"one", 1}, {"two", 2}}));
}
