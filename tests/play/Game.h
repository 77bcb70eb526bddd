#pragma once

#include <functional>
#include <string>

#include "platform/base/Clock.h"
#include "tests/play/Server.h"

// Runs ahead of the system's clock, so that nobody waits for animations. But no frame lasts long, however
// busy the machine is: the game then sees as much of everything as on an idle one.
class HurriedTime : public TimeSource {
 public:
  explicit HurriedTime(int hurry);
  ~HurriedTime() override { Clock::UseSystem(); }
  double Seconds() override;
  std::int64_t UtcTicks() override;
  // The server's own seconds are no shorter: the game waits for it as long as ever.
  void LeaveTimeToAnswer() const;

 private:
  int hurry_;
  int frame_ = -1;
  double last_, seconds_, endOfFrame_ = 0;
};

// The whole game, drawn into memory, with somebody who plays it:
//   Game game(server, folder / "june");
//   ASSERT_TRUE(game.LogIn("June"));
class Game {
 public:
  // The package is that of the build unless another folder is named.
  Game(const Server& server, const std::string& userFolder, int hurry = 8, const std::string& package = "");
  ~Game();
  Game(const Game&) = delete;

  // Lets frames pass until it is so; false when that takes too long.
  bool Until(const std::function<bool()>& isSo);
  static bool IsLoginOpen();
  bool LogIn(const std::string& name);  // ends in the own town, which answers
  void Rest(double seconds);
  // Keeps what the player sees now as "pictures/<name>.png" in the build folder.
  static bool TakePicture(const std::string& name);

 private:
  HurriedTime time_;
};
