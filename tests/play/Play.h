#pragma once

#include <memory>

#include "tests/play/Game.h"
#include "tests/play/Ids.h"
#include "tests/play/Sight.h"
#include "tests/play/Supplies.h"

// Base of the stories that are about a town. Game and server go on from one to the next, which saves each of
// them the start: a story begins at the login, on a device and in a world that know of nobody. After a
// failure both begin anew.
//   class FarmStory : public Play {};
//   TEST_F(FarmStory, BringsInTheHarvest) { ASSERT_TRUE(game.LogIn("June", {.level = 3})); … }
class Play : public testing::Test {
 public:
  static void End();  // there is one game at a time

 protected:
  Play();
  ~Play() override;

  // Of the player of this game.
  static int Owned(int item) { return Supplies::Owned(item); }
  static int Gems() { return Sight::Gems(); }
  static int Coins() { return Sight::Coins(); }

  Server& server;
  Game& game;

 private:
  struct Running;
  static std::unique_ptr<Running> running;
  static Running& Begin();
  explicit Play(Running& running);
};
