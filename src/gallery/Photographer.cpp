#include "gallery/Photographer.h"

#include <algorithm>

#include "gallery/Finger.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Log.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Scene.h"

namespace {

constexpr int wanted = 20, introUntil = 5;

std::string folder;
int taken = 0;

void Look()
{
  if (Clock::time < static_cast<float>(taken + 1)) return;
  taken++;
  Photographer::Take(Format("{0:D2}", {taken}));
  if (taken == wanted) Application::Quit();
  // A player sees the beginning of the intro, and goes in.
  if (taken == introUntil) Finger::Tap("UI Root/Movie");
  Finger::Tap("UI Root/LoginPanelNoSDK/Frame/Start");
}

}  // namespace

void Photographer::Start(const std::string& where)
{
  folder = where.empty() ? "." : where;
  Files::MakeFolder(folder);
  if (!Application::Option("gallery")) Scene::AddStep(Scene::Phase::Finish, Look);
}

bool Photographer::isThere()
{
  return !folder.empty();
}

void Photographer::Take(std::string name)
{
  if (!isThere()) return;
  std::ranges::replace(name, '/', ' ');
  const std::string file = folder + "/" + name + ".png";
  const TexturePtr picture = Screen::Capture();
  if (!picture || !picture->SavePng(file)) Log::Write(Log::Level::Error, file + " can't be written");
}
