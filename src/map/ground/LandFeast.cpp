/*
 * Plays the effects for new land and can fit the camera to it. Begin places leaves, edge, sound
 * and the central effect, with short-lived objects from Place as anchors. ShowWhole works out a
 * zoom from the land's size and leaves the movement to Focus.
 */
#include "map/ground/LandFeast.h"

#include <algorithm>

#include "engine/sounds/SoundFX.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "ui/motion/EFX.h"

namespace {

constexpr float lasts = 6;

Ref<Object> Place(Vec2 at)
{
  const Ref<Object> place = Object::New("feast", Scene::Find("Game/Effect"));
  place->SetPosition(Vec3(at));
  place->Destroy(lasts);
  return place;
}

}  // namespace

void LandFeast::Begin(const BlockInfo& land)
{
  // Without areas there is nothing to take corners from.
  if (land.areaList.empty()) return;
  const auto [start, end] = land.Corners();
  const Vec2 middle = (start.Position() + (end + Grid(1, 1)).Position()) / 2;
  ThrowLeaves(start, end);
  MapCtrller::I->ShowBlockEdge(true, land.blockConfig->blockId);
  SoundFX::Instance()->PlayFx(Sound::Sound_LevelUp_01);
  constexpr float size = 0.28f, arrival = 0.5f;
  EFX::Instance()->Attach(FX::EF_dengjitisheng, Place(middle), {}, lasts, {size, size, size}, arrival);
}

// The camera never moves closer.
void LandFeast::ShowWhole(const BlockInfo& land)
{
  if (!Focus::I || land.areaList.empty()) return;
  const auto [start, end] = land.Corners();
  // Both corners are inclusive, so the extra cell makes the size a count: 4 to 7 gives 4.
  const Grid beyond = end + Grid(1, 1), size = beyond - start;
  const Vec2 middle = (start.Position() + beyond.Position()) / 2;
  constexpr float cellHeight = 64, share = 0.75f;  // pixels at a zoom of 1; part of the screen's height
  // Cells are diamonds, so each step along either axis adds half a cell's height. Land of 8 by 8
  // cells is 64 * 16 / 2 = 512 high.
  const float height = cellHeight * static_cast<float>(size.X() + size.Y()) / 2;
  // With an active height of 1024, those 512 pixels allow a zoom of 1.5. A camera at 2 goes back
  // to 1.5, one at 1 keeps its zoom.
  const float zoom = std::min(Focus::I->CurrentCameraZoom(), share * Ui::activeHeight() / height);
  Focus::I->FocusCameraOnWorldPos(Focus::MoveMode::Sin, Vec3(middle), {}, zoom);
}

// Leaves fly up, first in the middle and then further out.
void LandFeast::ThrowLeaves(const Grid& start, const Grid& end)
{
  constexpr int apart = 4;
  constexpr float perUnit = 0.04f, size = 1.7f;
  const Vec2 middle = (start.SinglePosition() + end.SinglePosition()) / 2;
  // Land less than three cells wide in either direction gets no leaves, as the first would already
  // lie beyond its end.
  for (int x = start.X() + apart / 2; x <= end.X(); x += apart) {
    for (int y = start.Y() + apart / 2; y <= end.Y(); y += apart) {
      const Vec2 at = Grid(x, y).Position();
      // The delay grows with the distance from the middle, 0.4 for 10 units.
      EFX::Instance()->Attach(FX::EF_dikuaijiesuo, Place(at), {}, lasts, {size, size, size},
                              perUnit * (at - middle).length());
    }
  }
}
