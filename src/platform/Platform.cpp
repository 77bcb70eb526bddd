#include "platform/Platform.h"

#include <malloc.h>

#include "platform/assets/Archive.h"
#include "platform/audio/UiSound.h"
#include "platform/base/Clock.h"
#include "platform/device/Application.h"
#include "platform/device/Window.h"
#include "platform/drawing/Painter.h"
#include "platform/input/Input.h"
#include "platform/input/TouchCamera.h"
#include "platform/outside/Outside.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/TouchItem.h"
#include "platform/widgets/Ui.h"

namespace {

void CloseWhenAsked()
{
  constexpr double patience = 3;
  static double asked = 0;
  if (!Input::isClosing) asked = Clock::realTime;
  const bool waits = Platform::isBusy && Platform::isBusy() && Clock::realTime < asked + patience;
  if (Input::isClosing && !waits) Application::Quit();
}

// Widgets get a touch before the map, so that the map knows whether a widget has taken it.
void AddSteps()
{
  Scene::AddStep(Scene::Phase::Begin, [] {
    Input::Update();
    CloseWhenAsked();
  });
  Scene::AddStep(Scene::Phase::Begin, Archive::OpenWaiting);
  Scene::AddStep(Scene::Phase::Widgets, Ui::ProcessTouches);
  Scene::AddStep(Scene::Phase::MapThings, TouchItems::Process);
  Scene::AddStep(Scene::Phase::MapCamera, TouchCamera::Process);
  Scene::AddStep(Scene::Phase::Draw, [] {
    if (!Application::isSeen || Window::isMinimized()) return;
    Painter::DrawFrame();
    Screen::Show();
  });
}

// The software driver allocates and frees megabytes in each frame. By default the C library returns this
// memory to the system, which must clear it each time. These settings keep it.
void KeepFreedMemory()
{
#ifdef __GLIBC__
  constexpr int largest = 32 << 20;  // the greatest value that the library accepts
  mallopt(M_MMAP_THRESHOLD, largest);
  mallopt(M_TRIM_THRESHOLD, 4 * largest);
#endif
}

}  // namespace

bool Platform::Start(const Screen::Options& options)
{
  KeepFreedMemory();
  static const bool hasSteps = (AddSteps(), true);
  return hasSteps && Screen::Open(options);
}

void Platform::Stop()
{
  Scene::Clear();
  Ui::Clear();
  TouchItems::Clear();
  Input::Clear();
  UiSound::Clear();
  Outside::Clear();
  Screen::Close();
}
