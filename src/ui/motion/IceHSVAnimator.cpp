/*
 * Blends four values of the target's material, each by its own curve value, which is held within 0
 * and 1 so that nothing passes its ends.
 */
#include "ui/motion/IceHSVAnimator.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/drawing/Renderer.h"

REFLECT(IceHSVAnimator, IceAnimator, initH, targetH, initS, targetS, initV, targetV, initA, targetA)

void IceHSVAnimator::Interpolate(const std::vector<float>& args)
{
  const auto renderer = Target()->Get<Renderer>();
  if (!renderer || !renderer->material) return;
  // A material that has other holders is copied first, or they would change their look too.
  if (renderer->material.use_count() > 1)
    renderer->material = std::make_shared<Material>(*renderer->material);
  const auto write = [&](const char* name, int curve, float from, float to) {
    renderer->material->values[name].x = std::lerp(from, to, std::clamp(args[curve], 0.0f, 1.0f));
  };
  write("_HueShift", 0, initH, targetH);
  write("_Sat", 1, initS, targetS);
  write("_Val", 2, initV, targetV);
  write("_Alpha", 3, initA, targetA);
}
