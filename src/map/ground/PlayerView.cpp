#include "map/ground/PlayerView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "items/town/GuideAnswers.h"
#include "map/ground/Focus.h"
#include "map/ground/PlayerActivity.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"

REFLECT(PlayerView, Component)

void PlayerView::Awake()
{
  I = this;
}

void PlayerView::Stay(float watchingTime)
{
  if (!I) return;
  I->own_.middle = Now().middle;
  I->rested_ = -watchingTime;
}

float PlayerView::Zoom()
{
  return I ? I->own_.zoom : TouchCamera::defaultZoom;
}

void PlayerView::LeaveHome()
{
  if (I) home_ = I->own_.middle;
}

void PlayerView::ComeHome()
{
  if (const auto place = std::exchange(home_, {})) Focus::I->SetPosition(Vec3(*place));
}

// The present movement of the camera counts as finished.
PlayerView::View PlayerView::Now()
{
  return {Focus::I->goal(), Focus::I->zoomGoal()};
}

bool PlayerView::AreLike(const View& a, const View& b)
{
  return (a.middle - b.middle).length() < 0.01f && std::abs(a.zoom - b.zoom) < 0.001f;
}

// In the next town he has the same zoom, even if he has left during a scene.
void PlayerView::Begin()
{
  Focus::I->StopFocus();
  if (own_.zoom > 0) Focus::I->SetCurrentCameraZoom(own_.zoom);
  own_ = shown_ = Now();
  stay_ = TownStay::Now();
}

void PlayerView::Follow()
{
  const View now = Now();
  const bool isHis = moves_ == Focus::I->moves() || Input::wheel != 0;
  moves_ = Focus::I->moves();
  if (isHis && AreLike(now, shown_)) return;  // a slow movement adds up
  if (isHis) own_ = {now.middle, std::abs(now.zoom - shown_.zoom) < 0.001f ? own_.zoom : now.zoom};
  shown_ = now;
}

PlayerView::View PlayerView::Wanted() const
{
  // A thing that June shows must fit beside her.
  const bool isClose = GuideAnswers::IsShowingThing() && own_.zoom > TouchCamera::defaultZoom;
  return {own_.middle, isClose ? std::max(shown_.zoom, TouchCamera::defaultZoom) : own_.zoom};
}

void PlayerView::LateUpdate()
{
  if (!stay_) Begin();
  Follow();
  wasBusy_ = wasBusy_ || PlayerActivity::IsAtWork();
  const bool isResting = PlayerActivity::IsFree() && !Focus::I->isMoving() && !Input::hasMouseMoved;
  rested_ = isResting ? rested_ + Clock::delta : std::min(rested_, 0.0f);
  // He may tap the next thing at once, and must hit what he sees. After a tap a window can also open late. If
  // none has opened, he just looks at the thing that he has tapped.
  constexpr float beforeNextTap = 1.5f, beforeWindow = 3;
  if (rested_ < (wasBusy_ ? beforeNextTap : beforeWindow)) return;
  if (!wasBusy_) own_.middle = shown_.middle;
  const View wanted = Wanted();
  wasBusy_ = !AreLike(wanted, shown_);
  if (!wasBusy_) return;
  Focus::I->GoBackTo(wanted.middle, wanted.zoom);
  // The camera may not reach it any more, as its limits depend on the size of the screen.
  if (AreLike(wanted, own_)) own_ = Now();
}
