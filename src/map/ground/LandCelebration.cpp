/*
 * Plays the effects for new land: leaves spread over it, its edge is shown, a sound plays and a
 * larger effect appears in the middle. Each effect gets an object from Place that is destroyed
 * after the same time the effect is given, so callers have nothing to clean up.
 */
#include "map/ground/LandCelebration.h"

#include "engine/sounds/SoundFX.h"
#include "map/ground/MapCtrller.h"
#include "platform/scene/Scene.h"
#include "ui/motion/EFX.h"

namespace {

constexpr float lasts = 6;

Ref<Object> Place(Vec2 at)
{
  const Ref<Object> place = Object::New("celebration", Scene::Find("Game/Effect"));
  place->SetPosition(Vec3(at));
  place->Destroy(lasts);
  return place;
}

}  // namespace

void LandCelebration::Begin(const BlockInfo& land)
{
  if (land.areaList.empty()) return;
  const auto [start, end] = land.Corners();
  // `end` is the last cell itself, so its far corner is one cell further: cells 4 to 7 span the
  // corners 4 to 8.
  const Vec2 middle = (start.Position() + (end + Grid(1, 1)).Position()) / 2;
  ThrowLeaves(start, end);
  MapCtrller::I->ShowBlockEdge(true, land.blockConfig->blockId);
  SoundFX::Instance()->PlayFx(Sound::Sound_LevelUp_01);
  constexpr float size = 0.28f, arrival = 0.5f;
  EFX::Instance()->Attach(FX::EF_dengjitisheng, Place(middle), {}, lasts, {size, size, size}, true, arrival);
}

// Leaves fly up, first in the middle and then further out.
void LandCelebration::ThrowLeaves(const Grid& start, const Grid& end)
{
  constexpr int apart = 4;
  constexpr float perUnit = 0.04f, size = 1.7f;
  const Vec2 middle = (start.SinglePosition() + end.SinglePosition()) / 2;
  // Starts two cells in and takes every fourth: from 0 to 11 that is 2, 6 and 10.
  for (int x = start.X() + apart / 2; x <= end.X(); x += apart) {
    for (int y = start.Y() + apart / 2; y <= end.Y(); y += apart) {
      const Vec2 at = Grid(x, y).Position();
      EFX::Instance()->Attach(FX::EF_dikuaijiesuo, Place(at), {}, lasts, {size, size, size}, true,
                              perUnit * (at - middle).length());
    }
  }
}
