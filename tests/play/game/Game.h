#pragma once

#include <memory>
#include <string>
#include <vector>

#include "tests/play/game/PlayTime.h"
#include "tests/play/game/Player.h"
#include "tests/play/game/Start.h"

class Archive;

// The whole game with its player, drawn into memory:
//   Game game(server, folder / "robin");
//   ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
//   ASSERT_TRUE(game.Tap(cafe));
// At the end its data is compared with the server's. Most stories use a game that is already running, see
// `Play`.
class Game : public Player {
 public:
  // `options` are further options of the program: {"--content", package}, {"--language", "zhcn"}.
  Game(const Server& server, const std::string& userFolder, const std::vector<std::string>& options = {});
  ~Game();
  Game(const Game&) = delete;

  // Restarts the game, as if the device was switched off at this moment. After that the player must log in.
  void Restart();

  static bool IsLoginOpen();
  // Goes on with whatever the game offers, at the start or after an error.
  static bool ComesToLogin();
  bool Leave();  // compares the data and goes back to the login; false when that fails
  // Returns when the town is loaded and the server answers.
  bool LogIn(const std::string& name);
  bool LogIn(const std::string& name, const Start& start);  // starts with a new town that has all this
  // Switches June's lessons on or off for this player. By default they are off.
  static void SetLessons(const std::string& name, bool areOn);
  // Moves the clocks of the game and the server forward by hours at once.
  void Pass(double seconds);
  // Saves what the player sees as "<name>.png". By default it is in the folder "pictures" of the build.
  static bool TakePicture(const std::string& name, Vec2 size = {1280, 720});

  // Parts of the data that may differ at the end, for example "profile/exp". "" means everything.
  std::vector<std::string> exceptions;
  void CompareBooks();  // compares game and server; `Leave` and the destructor call it too

 private:
  void SwitchOn();
  static void SwitchOff();

  const Server& server_;
  const std::vector<std::string> options_;
  std::vector<std::shared_ptr<Archive>> archives_;
  PlayTime time_;
};
