#include <gtest/gtest.h>

#include "core/news/SessionParts.h"
#include "items/town/DataUtility.h"
#include "net/GameInitAck.h"
#include "platform/base/Json.h"
#include "session/DataManager.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

// Parts of the town's data are missing. Entering the town may fail, but the game must go on.
TEST(BrokenTownStory, BearsTownsWithHoles)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "june");
  ASSERT_TRUE(game.LogIn("June"));
  const Json whole = RecordJson::Write(TypeOf<GameInitData>(), DataManager::Instance()->_.get());
  int entered = 0;
  for (const auto& [name, member] : whole.members()) {
    for (const char* instead : {"null", "{}", R"({"1":null})", R"({"1":{}})", R"({"x":{"1":null}})"}) {
      Json town = whole;
      town[name] = *Json::Parse(instead);
      try {
        const auto ack = DataUtility::CopyDataStructure<GameInitAck>(Value(std::make_shared<Json>(town)));
        for (IProxy* holder : SessionParts::Holders()) {
          holder->NewOrClear();
          holder->Init(*ack);
        }
        entered++;
      } catch (const std::exception&) {
      }
    }
  }
  EXPECT_GT(entered, 50);
}
