#include "platform/Platform.h"

#include <malloc.h>

#include "platform/assets/Archive.h"
#include "platform/audio/UiSound.h"
#include "platform/device/Application.h"
#include "platform/drawing/Painter.h"
#include "platform/input/Input.h"
#include "platform/outside/Outside.h"
#include "platform/scene/Scene.h"
#include "platform/sprites/TouchCamera.h"
#include "platform/sprites/TouchItem.h"
#include "platform/widgets/Ui.h"

namespace {

// A touch on a widget must be known before the map looks at it.
void AddSteps()
{
  Scene::AddStep(Scene::Phase::Begin, [] {
    Input::Update();
    if (Input::isClosing) Application::Quit();
  });
  Scene::AddStep(Scene::Phase::Begin, Archive::OpenWaiting);
  Scene::AddStep(Scene::Phase::Widgets, Ui::ProcessTouches);
  Scene::AddStep(Scene::Phase::MapThings, TouchItems::Process);
  Scene::AddStep(Scene::Phase::MapCamera, TouchCamera::Process);
  Scene::AddStep(Scene::Phase::Draw, [] {
    if (!Application::isSeen) return;
    Painter::DrawFrame();
    Screen::Show();
  });
}

// The software driver takes and gives back megabytes in each frame. Left to itself, the C library hands them
// to the system each time, which has to clear them again.
void KeepFreedMemory()
{
#ifdef __GLIBC__
  constexpr int largest = 32 << 20;  // as far as the library goes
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
