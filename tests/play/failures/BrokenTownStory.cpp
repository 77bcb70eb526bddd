/*
 * Feeds the game damaged or oddly formed town data and checks how much of it is borne. The first
 * two tests hand altered records straight to `GameInitAck::FromReply`; the last lets the server
 * reword its answer and goes through a real login.
 */
#include <gtest/gtest.h>

#include "collection/CollectorProxy.h"
#include "core/news/SessionParts.h"
#include "items/town/UserDataManager.h"
#include "missions/AchievementProxy.h"
#include "net/GameInitAck.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "session/DataManager.h"
#include "social/MailProxy.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

// Parts of the town's data are missing. Entering the town may fail, but the game must go on.
TEST(BrokenTownStory, BearsTownsWithHoles)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  // A real town written back to JSON, so that each trial differs from a working one in a single
  // part.
  const Json whole = RecordJson::Write(TypeOf<GameInitData>(), DataManager::Instance()->_.get());
  int entered = 0;
  for (const auto& [name, member] : whole.members()) {
    // The part itself is null or empty, or it has an entry that is null, empty or has a hole one
    // level deeper.
    for (const char* instead : {"null", "{}", R"({"1":null})", R"({"1":{}})", R"({"x":{"1":null}})"}) {
      Json town = whole;
      town[name] = *Json::Parse(instead);
      try {
        const auto ack = GameInitAck::FromReply(town);
        // The holders take the data in their order; the first that throws ends this trial, and it
        // doesn't count as entered.
        for (IProxy* holder : SessionParts::Holders()) {
          holder->NewOrClear();
          holder->Init(*ack);
        }
        entered++;
      } catch (const std::exception&) {
      }
    }
  }
  // Failing is allowed, but a change that makes nearly all trials fail must show.
  EXPECT_GT(entered, 50);
}

// The game leaves out what it can't read. It only gives up without the player, their things and their land.
TEST(BrokenTownStory, LeavesOutSinglePartsOfATown)
{
  std::string needed;
  const GameInitData empty;
  const Json parts = RecordJson::Write(TypeOf<GameInitData>(), &empty);
  for (const auto& [name, member] : parts.members()) {
    try {
      // The reply holds nothing but this part, as a list with a number in it. A part that is only
      // left out doesn't throw, so `needed` gathers those the game can't do without, in the order
      // of the members.
      GameInitAck::FromReply(Json::Object({{name, Json::List({7})}}));
    } catch (const RecordJson::Error&) {
      needed += name + " ";
    }
  }
  EXPECT_EQ(needed, "profile profileInfoList profilePayment itemList groundList buildingList ");
  // Even an empty list isn't taken for the profile.
  EXPECT_THROW(GameInitAck::FromReply(*Json::Parse(R"({"profile":[]})")), RecordJson::Error);
}

// Numbers for flags, texts for numbers, records for texts, and lists for empty records.
TEST(BrokenTownStory, EntersATownInTheFormsOfAnotherServer)
{
  constexpr int windmill = 22030003;
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "robin");
  game.exceptions = {""};  // the server itself doesn't know this
  // Ordered before the login, as it is the answer to "game.init" that changes.
  server.Reword(R"({
    "collectionInfoList": {"22030003": {"collectionId": 22030003, "progress": [], "isDone": 1}},
    "profileInfoList": {
      "203": {"info": "\"12\""},
      "208": {"info": ["16900001"]},
      "222": {"info": {"count": "2", "theLastTime": "0"}}
    },
    "unreadMailList": {"1": {"mailId": "1", "content": {"lines": 2}}},
    "cocInfo": [],
    "noticeList": "none"
  })",
                {.call = "game.init"});
  ASSERT_TRUE(game.LogIn("Robin"));
  game.exceptions = {""};
  EXPECT_TRUE(game.TakePicture("town of another server"));
  EXPECT_TRUE(CollectorProxy::Instance()->IsCollected(windmill));
  EXPECT_EQ(CollectorProxy::Instance()->collectDoneSuitIDList, std::vector{16900001});
  // The info was a text with quotes inside it, "\"12\"", and is still read as the number 12.
  EXPECT_EQ(AchievementProxy::Instance()->Score, 12);
  EXPECT_EQ(UserDataManager::Instance()->personalInfo.AssistantInfo.count, 2);
  // A record where a text belongs is kept as its JSON.
  EXPECT_EQ(MailProxy::Instance()->unReadList().front()->content, R"({"lines":2})");
}
