/*
 * Moves a panel's object by a share of the remaining way in each update, then switches itself off;
 * `Begin` reuses the component that is already there and drops its old handlers.
 */
#include "platform/widgets/SpringMove.h"

#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/ScrollView.h"

REFLECT(SpringMove, Component, target, strength, onFinished)

Vec3 SpringDampen(Vec3& velocity, float strength, float seconds)
{
  const float left = std::exp(-strength * seconds);
  // The sum of a speed that falls all the time, so the frame rate doesn't matter: speed 100 with
  // strength 2 covers 31.6 in 0.5 seconds.
  const Vec3 way = strength > 0 ? velocity * ((1 - left) / strength) : velocity * seconds;
  velocity *= left;
  return way;
}

Ref<SpringMove> SpringMove::Begin(Ref<Panel> panel, Vec3 target, float strength)
{
  auto spring = panel->object()->Get<SpringMove>();
  if (!spring) spring = panel->object()->Add<SpringMove>();
  spring->target = target;
  spring->strength = strength;
  spring->onFinished.clear();
  spring->SetEnabled(true);
  if (const auto scroll = panel->object()->Get<ScrollView>()) scroll->momentum = {};
  return spring;
}

void SpringMove::Update()
{
  const auto panel = object()->Get<Panel>();
  const Vec3 rest = target - object()->localPosition;
  // The shrinking steps alone would never quite arrive, so the last half unit is done at once.
  const bool isThere = rest.length() < 0.5f;
  const Vec3 by = isThere ? rest : rest * (1 - std::exp(-strength * Clock::delta));
  if (panel) {
    panel->MoveContent(by);
  } else {
    object()->localPosition += by;
  }
  if (const auto scroll = object()->Get<ScrollView>()) scroll->UpdateBars();
  if (!isThere) return;
  // Off before the event, so that a handler can call `Begin` again.
  SetEnabled(false);
  onFinished();
}
