#pragma once

#include <memory>
#include <string>
#include <vector>

#include "tests/play/PlayTime.h"
#include "tests/play/Player.h"
#include "tests/play/Start.h"

class Archive;

// The whole game, drawn into memory, with somebody who plays it:
//   Game game(server, folder / "june");
//   ASSERT_TRUE(game.LogIn("June", {.level = 12}));
//   ASSERT_TRUE(game.Tap(cafe));
// When it ends, its books are compared with those of the server. Most stories begin with a game that runs
// already, see `Play`.
class Game : public Player {
 public:
  // With further options of the program: {"--content", package}, {"--language", "zhcn"}.
  Game(const Server& server, const std::string& userFolder, const std::vector<std::string>& options = {});
  ~Game();
  Game(const Game&) = delete;

  // As after the device was switched off and on again, whatever was under way. Somebody has to log in.
  void Restart();

  static bool IsLoginOpen();
  // By whatever the player is offered: at the start, or when something went wrong.
  static bool ComesToLogin();
  bool Leave();  // compares the books and goes back to the login; false when there is no way
  bool LogIn(const std::string& name);                      // ends in the own town, which answers
  bool LogIn(const std::string& name, const Start& start);  // who begins anew, with all that is in it
  // Lets hours pass in a moment, for the game and its server.
  void Pass(double seconds);
  // Keeps what the player sees now as "<name>.png", in the build's "pictures" unless that names a folder.
  static bool TakePicture(const std::string& name, Vec2 size = {1280, 720});

  // Parts of the books that needn't agree in the end: "profile/exp"; "" stands for all.
  std::vector<std::string> exceptions;
  void CompareBooks();  // of game and server; whoever ends or leaves does so by himself

 private:
  void SwitchOn();
  static void SwitchOff();

  const Server& server_;
  const std::vector<std::string> options_;
  std::vector<std::shared_ptr<Archive>> archives_;
  PlayTime time_;
};
