/*
 * Sets up the folders and options of the program and then drives its frames until `running` is
 * cleared. `Start` has to come before `Run`, because it opens the preferences that `Run` saves at
 * the end. Each frame steps the scene, updates the window and the screen saver, and spends the
 * rest of its time in `WebRequest::PollUntil`, so downloads go on during the pause. The options
 * stay in a static map, where other code looks them up with `Option`.
 */
#include "platform/device/Application.h"

#include <SDL.h>

#include <chrono>
#include <map>

#include "platform/assets/Archive.h"
#include "platform/base/Clock.h"
#include "platform/base/Uri.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"
#include "platform/device/WebRequest.h"
#include "platform/device/Window.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Movie.h"

const std::string Application::version = "1.10.8";  // see "Releasing new content" in content/README.md
const std::string Application::platform = SDL_GetPlatform();
std::string Application::packageFolder;
std::string Application::userFolder;
std::string Application::dataFolder;
#ifdef __OPTIMIZE__
// GCC and Clang define __OPTIMIZE__ when they optimize, so with them a build without optimization
// counts as a debug build.
const bool Application::isDebugBuild = false;
#else
const bool Application::isDebugBuild = true;
#endif
bool Application::running = false;

namespace {

int frameRate = -1;
bool neverSleeps = false;

std::map<std::string, std::string, std::less<>>& Options()
{
  static std::map<std::string, std::string, std::less<>> options;
  return options;
}

// Copies a string from SDL and frees it.
std::string Taken(char* path)
{
  // SDL returns null when it finds no path; that becomes "".
  const std::string text = path ? path : "";
  SDL_free(path);
  return text;
}

std::chrono::nanoseconds FrameLength()
{
  SDL_DisplayMode mode = {};
  int rate = frameRate;
  if (rate <= 0 && SDL_GetCurrentDisplayMode(0, &mode) == 0) rate = mode.refresh_rate;
  // SDL gives a rate of 0 when the display's rate is unknown. Then 60 is used, which makes
  // 16,666,666 ns.
  return std::chrono::nanoseconds(1'000'000'000 / (rate > 0 ? rate : 60));
}

// The screen stays on only while the player uses the game. So it may turn off when the player uses another
// program or has left the desk.
void KeepScreenOn()
{
  constexpr double longestLook = 600;
  const bool isUsed = SDL_GetKeyboardFocus() && Clock::realTime - Input::lastTouch < longestLook,
             staysOn = neverSleeps && isUsed;
  staysOn ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}  // namespace

void Application::Start(const std::vector<std::string>& arguments)
{
  Options().clear();
  std::string name;
  for (const std::string& argument : arguments) {
    if (argument.starts_with("--")) {
      name = argument.substr(2);
      // Adds the name at once, so an option without a value is found as "". For "--port 80 81" the
      // last word wins and gives "81". Words before the first option are ignored.
      Options()[name];
    } else if (!name.empty()) {
      Options()[name] = argument;
    }
  }
  // SDL's base path ends with a separator, so "package" is appended directly.
  packageFolder = Option("content").value_or(Taken(SDL_GetBasePath()) + "package");
  userFolder = Option("data").value_or("");
  if (userFolder.empty()) userFolder = Taken(SDL_GetPrefPath("", "Verdania"));
  while (userFolder.size() > 1 && userFolder.ends_with('/')) userFolder.pop_back();
  dataFolder = userFolder + "/luaframework";
  // This also makes `userFolder`, which lies around it.
  Files::MakeFolder(dataFolder);
  Preferences::Open(userFolder + "/preferences.json");
  // Has to follow `Preferences::Open`, or the stored id isn't found and a new one is made.
  Device::Find();
}

std::optional<std::string> Application::Option(std::string_view name)
{
  const auto option = Options().find(name);
  if (option == Options().end()) return std::nullopt;
  return option->second;
}

void Application::Run()
{
  running = true;
  auto next = std::chrono::steady_clock::now(), seen = next;
  while (running) {
    const auto now = std::chrono::steady_clock::now();
    // Hurried frames follow each other without a pause, but only one in each frame length is
    // shown. With steps of 2 ms at 60 frames a second that is every ninth one.
    isSeen = !isHurried || now >= seen + FrameLength();
    if (isSeen) seen = now;
    Scene::Step();
    Window::Follow();
    KeepScreenOn();
    const bool hasNoPause = isHurried || Archive::IsAwaited();
    // Ten steps a second are enough for a minimized window. The wait ends when it comes back.
    if (Window::isMinimized() && !hasNoPause) SDL_WaitEventTimeout(nullptr, 100);
    // After a slow frame the next ones aren't faster to make up for it.
    next = std::max(next + FrameLength(), std::chrono::steady_clock::now());
    WebRequest::PollUntil(next, hasNoPause);
    // A frame without a pause can end before `next`. If `next` stayed ahead, the unused time would
    // add up over many frames and cause one long wait when the hurry is over.
    if (hasNoPause) next = std::min(next, std::chrono::steady_clock::now());
  }
  isSeen = true;
  Scene::Quit();
  // Saved after the scene has quit, so that changes made while it quits are written too.
  Preferences::Save();
}

void Application::Quit()
{
  // Only clears the flag. The current frame runs to its end, and then `Run` closes the scene and
  // saves.
  running = false;
}

void Application::SetFrameRate(int framesPerSecond)
{
  frameRate = framesPerSecond;
}

void Application::SetNeverSleep(bool isAwake)
{
  neverSleeps = isAwake;
}

void Application::SetClipboard(const std::string& text)
{
  SDL_SetClipboardText(text.c_str());
}

bool Application::OpenUrl(const std::string& url)
{
  const Uri uri(url);
  // SDL_OpenURL would also pass other schemes to the system, such as "file:", which opens local
  // files.
  const bool isWeb = (uri.scheme == "http" || uri.scheme == "https") && !uri.host.empty();
  return isWeb && SDL_OpenURL(url.c_str()) == 0;
}

Operation Application::PlayMovie(const std::string& path)
{
  return Movie::Play(path);
}

std::string Application::Resource(const std::string& name)
{
  // "AppConfigs" leads to Resources/AppConfigs.txt. A name that leads out of the folder gives "",
  // just like a missing file.
  const auto file = Files::Below(packageFolder + "/Resources", name + ".txt");
  return file ? Files::Read(*file).value_or("") : "";
}
