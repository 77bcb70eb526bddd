#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/device/Operation.h"

// The running program: where its files lie, how fast it draws, what it asks of the desktop. `main` hands it
// the command line, "--name value" or just "--name", opens a scene and calls `Run`.
struct Application {
  static const std::string version, platform;
  static std::string packageFolder;  // the content as shipped, read only; --content names another one
  static std::string userFolder;     // all that the game writes; --data names another one
  static std::string dataFolder;     // in it, downloaded content
  static const bool isDebugBuild;
  static bool running;

  static void Start(const std::vector<std::string>& arguments);
  // What stands behind "--name"; "" when nothing does, none without the option.
  static std::optional<std::string> Option(std::string_view name);
  static void Run();   // frame after frame, until `Quit`
  static void Quit();  // at the end of this frame

  // While a player waits for the game to start, frames follow each other without a pause.
  static inline bool isHurried = false;
  static inline bool isSeen = true;  // this frame; in a hurry there are more than a display can show
  static void SetFrameRate(int framesPerSecond);  // -1: as often as the display shows one
  static void SetNeverSleep(bool isAwake);
  static void SetClipboard(const std::string& text);
  static bool OpenUrl(const std::string& url);          // web addresses only
  static Operation PlayMovie(const std::string& path);  // over when it ends or is touched
  // Pictures and sounds go with their last user, so that there is nothing left to free.
  static Operation ReleaseUnused() { return Operation::Ended(); }
  // A text that is part of the package, such as "AppConfigs"; "" when there is none.
  static std::string Resource(const std::string& name);
};
