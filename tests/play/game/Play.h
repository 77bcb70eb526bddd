#pragma once

#include <memory>

#include "tests/play/game/Game.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Supplies.h"

// Base of stories that need a town. The game and the server keep running from one story to the next, which
// saves their start. Each story begins at the login, with an empty device and an empty world. After a failure
// both are started again.
//   class FarmStory : public Play {};
//   TEST_F(FarmStory, BringsInTheHarvest) { ASSERT_TRUE(game.LogIn("Robin", {.level = 3})); … }
class Play : public testing::Test {
 public:
  static void End();  // there can be only one game at a time

 protected:
  Play();
  ~Play() override;

  // For the player of this game.
  static int Owned(int item) { return Supplies::Owned(item); }
  static int Gems() { return Sight::Gems(); }
  static int Coins() { return Sight::Coins(); }

  Server& server;
  Game& game;

 private:
  struct Running;
  static std::unique_ptr<Running> running_;
  static Running& Begin();
  explicit Play(Running& running);
};
