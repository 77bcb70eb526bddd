/*
 * Sets the nearness of an object's audio source in each update, from its distance in pixels to the
 * edge of the picture.
 */
#include "engine/sounds/FadesOffScreen.h"

#include <algorithm>

#include "core/grid/MapMath.h"
#include "platform/audio/AudioSource.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Object.h"

REFLECT(FadesOffScreen, Component)

void FadesOffScreen::Update()
{
  const auto source = object()->Get<AudioSource>();
  const auto camera = MapMath::MapCamera();
  if (!source || !camera) return;
  const Vec2 place = camera->WorldToScreen(object()->position()).xy();
  const Vec2 size(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
  // Inside the picture the four differences are at most 0, which gives 0. Past a corner the larger
  // overshoot counts, not the diagonal.
  const float beyond = std::max({-place.x, place.x - size.x, -place.y, place.y - size.y, 0.0f});
  const float silentBeyond = size.y / 2;
  // With a height of 1000, 250 pixels outside gives 0.5, and 500 or more gives 0.
  source->nearness = std::max(0.0f, 1 - beyond / silentBeyond);
}
