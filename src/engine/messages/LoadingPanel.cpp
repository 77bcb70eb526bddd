/*
 * Shows a loading picture with a bar, a tip or a turning flower, and blocks input meanwhile.
 * ShowLoading stores the callback and the tip, then either RunBar or the caller feeds
 * SetBarProgress, which shows the bar below 1 and at 1 hides it, gives input back and runs the
 * callback. The flower has its own routine, kept in mumCo, so that it can be stopped alone.
 * CloseLoading stops both routines without running the callback.
 */
#include "engine/messages/LoadingPanel.h"

#include <algorithm>
#include <cmath>

#include "config/UpdateStateManager.h"
#include "engine/tools/PlayerInput.h"
#include "engine/tools/UILabelX.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/device/Device.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Panel.h"

REFLECT(LoadingPanel, Component, LoadingBkgnd, Logo, Tip, Thumb, versionTxt, deviceCodeTxt, FPS, Bar, Mum,
        House, MumMask, Angle)

namespace {

void Enable(const Ref<Component>& part, bool isEnabled)
{
  if (part) part->SetEnabled(isEnabled);
}

}  // namespace

void LoadingPanel::Awake()
{
  if (FPS) FPS->SetText("");
  Show(Bar, false);
  ShowChrysanthemum(false, "");
}

LoadingPanel::BarSetter LoadingPanel::ShowLoading(bool keepBkgnd, const Delegate<void()>& onFinished,
                                                  const std::string& tip, float duration, bool hasMum,
                                                  bool hasMumMask)
{
  PlayerInput::DisablePlayerInput();
  Show(versionTxt, true);
  Show(deviceCodeTxt, true);
  ShowIds();
  isOnLoadCalled = false;
  onLoadFinished = onFinished;
  tipKey = tip;
  Enable(Tip, !tip.empty());
  ShowBackground(keepBkgnd);
  if (duration != -1) {
    // This stops the flower's routine along with an earlier bar, so isRotating is reset and the
    // flower can start again below.
    StopRoutines();
    isRotating = false;
    StartRoutine(RunBar(duration));
  }
  if (hasMum && !isRotating) ShowChrysanthemum(hasMumMask, tip);
  return {this, &LoadingPanel::SetBarProgress};
}

// Moves the bar once in each frame. It also ends when the duration is very short.
Routine LoadingPanel::RunBar(float duration)
{
  // The frame time is taken once, and its minimum avoids a division by zero. One second at 0.25
  // seconds a frame gives 4 steps: 25, 50, 75 and 100%.
  const float frame = std::max(Clock::delta, 0.001f);
  const int steps = std::max(1, static_cast<int>(duration / frame));
  for (int i = 1; i <= steps; i++) {
    co_await EndOfFrame();
    SetBarProgress(static_cast<float>(i) / static_cast<float>(steps));
  }
}

void LoadingPanel::SetBarProgress(float progress)
{
  if (!Thumb) return;
  if (progress < 1) {
    Show(Thumb, true);
    Show(Bar, true);
    if (Bar) Bar->SetValue(progress);
    Thumb->SetText(Format("{0:0.0}%", {progress * 100}));
    UILabelX::WhiteText(Tip, tipKey);
    return PlayerInput::DisablePlayerInput();
  }
  Show(Thumb, false);
  Show(Bar, false);
  Enable(Tip, false);
  ShowIds();
  PlayerInput::EnablePlayerInput();
  // The flag is set before the callback runs, because a ShowLoading inside it clears the flag for
  // the next loading. A second call with a full bar ends here.
  if (std::exchange(isOnLoadCalled, true)) return;
  const Delegate<void()> finished = onLoadFinished;  // the callback may begin the next loading
  finished();
}

void LoadingPanel::CloseLoading(bool keepBkgnd)
{
  CoverWindows(false);
  ShowBackground(keepBkgnd);
  Show(Thumb, false);
  Show(Bar, false);
  Show(versionTxt, false);
  Show(deviceCodeTxt, false);
  Enable(Tip, false);
  CloseChrysanthemun();
  StopRoutines();
}

void LoadingPanel::ShowChrysanthemum(bool withMask, const std::string& tip)
{
  PlayerInput::DisablePlayerInput();
  Enable(Mum, true);
  Enable(House, true);
  Enable(MumMask, withMask);
  Enable(Tip, !tip.empty());
  if (!tip.empty()) UILabelX::WhiteText(Tip, tip);
  // Two routines would both advance count, and the flower would turn twice as fast.
  StopRoutine(mumCo);
  mumCo = Turn();
  StartRoutine(mumCo);
  isRotating = true;
}

Routine LoadingPanel::Turn()
{
  // count isn't reset, so a flower shown again goes on from its last angle. With -2 a frame, a
  // count of 190 gives -380, which fmod turns into -20.
  for (;; count++) {
    if (Mum) Mum->object()->localRotation.z = std::fmod(static_cast<float>(count) * Angle, 360.0f);
    co_await Frame();
  }
}

void LoadingPanel::CloseChrysanthemun()
{
  StopRoutine(mumCo);
  isRotating = false;
  for (const Ref<Component>& part :
       {Ref<Component>(MumMask), Ref<Component>(House), Ref<Component>(Mum), Ref<Component>(Tip)}) {
    Enable(part, false);
  }
  if (Thumb) Thumb->SetText("");
  PlayerInput::EnablePlayerInput();
}

void LoadingPanel::CoverWindows(bool covers)
{
  constexpr int aboveWindows = 15000;
  const auto panel = object()->Get<Panel>();
  // A repeated call ends here; otherwise a second true would store 15000 as the depth to return
  // to.
  if (!panel || std::exchange(coversWindows_, covers) == covers) return;
  if (covers) depthBehind_ = panel->depth;
  panel->depth = covers ? aboveWindows : depthBehind_;
}

void LoadingPanel::ShowBackground(bool isShown)
{
  Enable(Logo, isShown);
  Enable(LoadingBkgnd, isShown);
  if (!LoadingBkgnd) return;
  for (Object* moving : LoadingBkgnd->object()->children()) moving->SetActive(isShown);
}

void LoadingPanel::ShowIds()
{
  if (versionTxt) versionTxt->SetText(Kel::UpdateStateManager::ShowResourceVersion());
  if (deviceCodeTxt) deviceCodeTxt->SetText(Device::id);
}
