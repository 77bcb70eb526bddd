#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/device/Operation.h"

// The running program: its folders, its frame rate, and functions of the system. `main` passes the command
// line, which has "--name value" or "--name", opens a scene and calls `Run`.
struct Application {
  static const std::string version, platform;
  static std::string packageFolder;  // the content that came with the game, read only; option --content
  static std::string userFolder;     // everything that the game writes; option --data
  static std::string dataFolder;     // downloaded content, inside `userFolder`
  static const bool isDebugBuild;
  static bool running;

  static void Start(const std::vector<std::string>& arguments);
  // The value after "--name". "" when the option has no value, none when it is missing.
  static std::optional<std::string> Option(std::string_view name);
  static void Run();   // runs frames until `Quit`
  static void Quit();  // ends the program after this frame

  // True while the player waits for the game to start. Then there is no pause between frames.
  static inline bool isHurried = false;
  static inline bool isSeen = true;               // whether this frame is shown; while hurried, only some are
  static void SetFrameRate(int framesPerSecond);  // -1 means the rate of the display
  static void SetNeverSleep(bool isAwake);        // keeps the screen on while the player uses the game
  static void SetClipboard(const std::string& text);
  static bool OpenUrl(const std::string& url);          // accepts only web addresses
  static Operation PlayMovie(const std::string& path);  // done when the film ends or is touched
  // Does nothing, as pictures and sounds are freed when nobody uses them any more.
  static Operation ReleaseUnused() { return Operation::Ended(); }
  // A text from the program's package, such as "AppConfigs", or "".
  static std::string Resource(const std::string& name);
};
