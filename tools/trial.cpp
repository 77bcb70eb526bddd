// Plays the game without a window, by the commands that `tools/try` sends. After each it leaves a picture.

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <iomanip>
#include <iostream>
#include <sstream>

#include "platform/base/Format.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "tests/TestFolder.h"
#include "tests/play/game/GalleryTown.h"
#include "tests/play/game/Houses.h"
#include "tests/play/game/Server.h"
#include "tests/play/players/Florist.h"

namespace {

using Words = std::istringstream;

// All towns of a session belong to this one player, so a login without a name finds the last town
// again.
const std::string player = "Robin";

// Gives the default if the words have run out or the next one doesn't fit the type. The stream
// then stays failed, so that all later calls on it give their defaults too: "delay x" means 5
// seconds for all calls.
template <class T>
T Next(Words& words, T otherwise)
{
  T value;
  return words >> value ? value : otherwise;
}

// Command needs the name for its pointer to a method, and Trial needs Command for its list.
class Trial;

struct Command {
  const char* name;
  void (Trial::*run)(Words&);
  const char* usage;
  bool isTold = false;  // it answers with texts instead of a picture
};

// Keeps one server and one game alive over all commands. Do finds the method by the first word of
// a line, and the method reads its arguments from the rest.
class Trial {
 public:
  Trial(const std::string& folder, const std::vector<std::string>& options)
      : folder_(folder), server_(own_ / "towns"), game_(server_, own_ / "device", options)
  {
    game_.exceptions = {""};  // errors of the connection may leave differences
    Player::isCurious = true;
    std::filesystem::create_directories(folder_ + "/pictures");
  }

  // An unknown name, also that of an empty line, is answered with a text and no picture. If a
  // command throws, its picture is left out and main reports the error.
  void Do(const std::string& line)
  {
    Words words(line);
    const auto name = Next<std::string>(words, "");
    const auto command = std::ranges::find(commands, name, &Command::name);
    if (command == commands.end()) {
      std::cout << "There is no command \"" << name << "\". \"help\" lists them.\n";
      return;
    }
    (this->*command->run)(words);
    if (!command->isTold) TakePicture();
  }

 private:
  static const std::vector<Command> commands;

  void TakePicture()
  {
    // The number goes up first, so the first picture is "001". The ending ".png" isn't part of the
    // name given to the game.
    const std::string name = Format("{0}/pictures/{1:D3}", {folder_, ++pictures_});
    const Vec2 size(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
    std::cout << (Game::TakePicture(name, size) ? name + ".png\n" : "the picture can't be written\n");
  }

  // A failed action is told but doesn't stop anything: the rest and the picture still follow, to
  // show why it failed.
  static void Tell(const Player::Result& result, double rest = 1)
  {
    if (!result) std::cout << result.message() << "\n";
    Player::Rest(rest);
  }

  // A point of the last picture, from its upper left corner, or the path of a widget.
  static Target NextTarget(Words& words)
  {
    float x = 0, y = 0;
    // Remembered because the attempt to read numbers may use up the beginning of a path.
    const auto start = words.tellg();
    // Turns pixels of the picture into the 1280 by 720 units of the game, whose y goes upwards. On
    // a screen of 1920x1080 the point 960 270 becomes (640, 540), as 720 - 270 * 720 / 1080 = 540.
    if (words >> x >> y)
      return Vec2(x * 1280 / static_cast<float>(Screen::width),
                  720 - y * 720 / static_cast<float>(Screen::height));
    // Must come before seekg, which does nothing on a failed stream.
    words.clear();
    words.seekg(start);
    std::string path;
    // A path may have spaces, so it takes all that is left of the line. Nothing can follow it.
    std::getline(words >> std::ws, path);
    return path;
  }
  // Reads points until the line ends. As a path takes the rest of the line, it can only be the
  // last of them.
  static std::vector<Target> Way(Words& words)
  {
    std::vector<Target> way;
    while (words >> std::ws && !words.eof()) way.push_back(NextTarget(words));
    return way;
  }

  void Help(Words&)
  {
    for (const Command& command : commands)
      std::cout << std::left << std::setw(10) << command.name << command.usage << "\n";
  }

  // From level 9 on most players have these workshops.
  static Start Town(int level)
  {
    // Level 0, which stands for a word that isn't a number, also ends up here.
    if (level < 9) return {.level = level};
    return {.level = level, .things = weekOfHouses, .blocks = {13, 14, 15, 16}};
  }

  // "login 10 4_7" makes a town of level 10 in which step 4_7 is already learned, and turns the
  // lessons on.
  void LogIn(Words& words)
  {
    const auto town = Next<std::string>(words, "");
    // atoi gives 0 for "lessons", "gallery" and no name at all, and the choice below relies on
    // that.
    Start start = Town(std::atoi(town.c_str()));
    Json learned;
    for (std::string step; words >> step;) learned.list().push_back(step);
    // The steps are kept as a text that holds JSON, not as JSON itself. They only count together
    // with a level, as only then start is used.
    if (!learned.isNone()) start.records["profileInfoList"]["210"]["info"] = learned.ToText();
    // Without a name the player comes back to their town, and June goes on with her lessons there.
    if (!town.empty()) hasLessons_ = town == "lessons" || !learned.isNone();
    // Comes before the login, which is when the lessons begin.
    Game::SetLessons(player, hasLessons_);
    const bool isIn = town == "gallery" ? game_.LogIn(player, GalleryTown())
                      : start.level > 0 ? game_.LogIn(player, start)
                                        : game_.LogIn(player);
    if (!isIn) std::cout << "The town can't be entered.\n";
    Player::Rest(2);
  }
  void Leave(Words&)
  {
    if (!game_.Leave()) std::cout << "The town can't be left.\n";
    // Set once more, so that differences stay allowed in the next town.
    game_.exceptions = {""};
  }

  void Tap(Words& words) { Tell(Player::Tap(NextTarget(words))); }
  void Hold(Words& words)
  {
    // Read into a variable first, because C++ doesn't fix the order in which arguments are worked
    // out, and the seconds come after the target. After a path they are always 0.6.
    const Target target = NextTarget(words);
    Tell(Player::Hold(target, Next(words, 0.6)));
  }
  // The finger rests 0.3 before the release, unlike in Swipe.
  void Drag(Words& words) { Tell(Player::Drag(Way(words), 0.3)); }
  void Swipe(Words& words) { Tell(Player::Swipe(Way(words))); }
  // Doesn't rest and leaves the finger down, so that any number of moves can follow, each with its
  // picture, until Lift.
  void Press(Words& words) { Tell(Player::Press(NextTarget(words)), 0); }
  void Move(Words& words) { Tell(Player::MoveTo(NextTarget(words)), 0); }
  void Lift(Words&)
  {
    Player::Lift();
    Player::Rest(1);
  }
  void Type(Words& words)
  {
    std::string text;
    std::getline(words >> std::ws, text);
    Player::Type(text);
  }

  // Empty, as Do takes the picture after the command.
  void See(Words&) {}
  void Texts(Words&)
  {
    // Labels that are off or empty are left out. The paths can be given to other commands, such as
    // "tap".
    for (const auto& label : Scene::FindComponents<Label>()) {
      if (label->isOn() && !label->text().empty())
        std::cout << label->object()->path() << ": " << label->text() << "\n";
    }
  }

  void Rest(Words& words) { Player::Rest(Next(words, 1.0)); }
  void Pass(Words& words)
  {
    // The command counts in minutes, the game in seconds: without a number it's 60.
    game_.Pass(Next(words, 1.0) * 60);
    Player::Rest(2);
  }
  void Work(Words& words)
  {
    // Turned off only while the florist plays, and on again for the commands by hand.
    Player::isCurious = false;
    florist_.Play(Next(words, 10.0) * 60);
    Player::isCurious = true;
    std::cout << florist_.Report();
  }
  void Sleep(Words&)
  {
    Player::isCurious = false;
    florist_.GoToBed();
    Player::isCurious = true;
  }

  // Errors of the connection, for the next calls with this name or for all.
  static CallFilter NextCalls(Words& words)
  {
    // "all" becomes an empty name in the filter, so "lose all 2" and "lose" differ only in the
    // times, 2 and 0.
    const auto call = Next<std::string>(words, "all");
    return {.call = call == "all" ? "" : call, .times = Next(words, 0)};
  }
  void Delay(Words& words)
  {
    // Read before the filter and in its own statement, as both take their words from the same
    // stream.
    const int seconds = Next(words, 5);
    server_.Delay(seconds, NextCalls(words));
  }
  void Refuse(Words& words)
  {
    const int code = Next(words, 0);
    server_.Refuse(code, NextCalls(words));
  }
  void Lose(Words& words) { server_.Lose(NextCalls(words)); }
  void Garble(Words& words) { server_.Garble(NextCalls(words)); }
  void Reword(Words& words)
  {
    const auto call = Next<std::string>(words, "");
    std::string parts;
    // The JSON may have spaces, so it's the whole rest of the line.
    std::getline(words >> std::ws, parts);
    server_.Reword(parts, {.call = call});
  }
  void Double(Words& words) { server_.Double(NextCalls(words)); }
  void Behave(Words&) { server_.Behave(); }
  void Kill(Words&) { server_.Kill(); }
  void Restart(Words&) { server_.Restart(); }

  const std::string folder_;
  // The order of these members matters: the server and the game get paths in this folder, the game
  // gets the server and the florist gets the game. They are destroyed the other way round.
  const TestFolder own_;
  Server server_;
  Game game_;
  Florist florist_{game_, player};
  int pictures_ = 0;
  // Kept between logins, for those without a name.
  bool hasLessons_ = false;
};

// Defined after the class but still a member, so it may name the private methods. A new command
// needs a method and a line here; Do and "help" both go by this list.
const std::vector<Command> Trial::commands{
    {"help", &Trial::Help, "lists the commands", true},
    {"login", &Trial::LogIn,
     "[lessons | LEVEL [STEP...] | gallery]  into a new town; after steps like 4_7 June goes on with her "
     "lessons"},
    {"leave", &Trial::Leave, "goes back to the login"},
    {"tap", &Trial::Tap, "X Y | PATH OF A WIDGET"},
    {"hold", &Trial::Hold, "X Y SECONDS"},
    {"drag", &Trial::Drag, "X Y X Y...  stops before the release"},
    {"swipe", &Trial::Swipe, "X Y X Y...  releases while it moves"},
    {"press", &Trial::Press, "X Y  then \"move\" and \"lift\""},
    {"move", &Trial::Move, "X Y"},
    {"lift", &Trial::Lift, ""},
    {"type", &Trial::Type, "TEXT  into the selected field"},
    {"see", &Trial::See, "only takes a picture"},
    {"texts", &Trial::Texts, "tells all texts on the screen, with the paths of their widgets", true},
    {"rest", &Trial::Rest, "SECONDS  looks on"},
    {"pass", &Trial::Pass, "MINUTES  moves the clock forward at once"},
    {"work", &Trial::Work, "MINUTES  a scripted player does the everyday work"},
    {"sleep", &Trial::Sleep, "the player starts long work for the night, and leaves the town"},
    {"delay", &Trial::Delay, "SECONDS [CALL | all] [TIMES]  delays the server's answers"},
    {"refuse", &Trial::Refuse, "CODE [CALL | all] [TIMES]"},
    {"lose", &Trial::Lose, "[CALL | all] [TIMES]  the calls are done, but their answers get lost"},
    {"garble", &Trial::Garble, "[CALL | all] [TIMES]  makes the answers unreadable"},
    {"reword", &Trial::Reword, "CALL JSON  changes parts of its answers, as another server may write them"},
    {"double", &Trial::Double, "[CALL | all] [TIMES]  sends each call twice"},
    {"behave", &Trial::Behave, "ends these errors"},
    {"kill", &Trial::Kill, "ends the server"},
    {"restart", &Trial::Restart, "starts it again"},
};

}  // namespace

int main(int count, char** arguments)
{
  testing::InitGoogleTest(&count, arguments);
  // The first argument is the folder for the pictures and must be there. The others go to the game
  // as options.
  Trial trial(arguments[1], {arguments + 2, arguments + count});
  int width = 1280, height = 720;
  std::sscanf(Application::Option("size").value_or("").c_str(), "%dx%d", &width, &height);
  Screen::SetResolution(width, height);
  // Stops at "end" or when the input is closed.
  for (std::string line; std::getline(std::cin, line) && line != "end";) {
    try {
      // An error ends only this command. The next one goes on with the same game.
      trial.Do(line);
    } catch (const std::exception& error) {
      std::cout << "error: " << error.what() << "\n";
    }
    // endl also flushes; otherwise the answer could stay in the buffer while the reader waits for
    // it.
    std::cout << "." << std::endl;  // tells `tools/try` that this was all
  }
}
