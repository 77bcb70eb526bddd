/*
 * Draws the marks below a dragged thing and keeps the reason above it on the screen. Cover lays
 * out the cells and the shadow relative to the start cell, then moves the whole object there.
 * Explain stores a place on the map, which PlaceReason turns into a screen position again after
 * each frame's updates, so the text follows when the camera moves. Sprites and label are made at
 * first need and then used again.
 */
#include "map/ground/CellMarks.h"

#include <algorithm>

#include "core/grid/MapMath.h"
#include "engine/tools/TopBar.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Ui.h"
#include "render/TPSpritesManager.h"
#include "ui/parts/Utility.h"

REFLECT(CellMarks, Component)

namespace {

constexpr Color freeGround{0.25f, 0.75f, 0.3f, 0.65f}, takenGround{0.95f, 0.25f, 0.2f, 0.65f};
constexpr Color shade{0.1f, 0.07f, 0.05f, 0.6f};
constexpr float shadowWidth = 2.4f;  // width of the shadow's picture, in units of the map

}  // namespace

Ref<CellMarks> CellMarks::New(const Ref<Object>& parent)
{
  return Object::New("bottom_mask_root", parent)->Add<CellMarks>();
}

void CellMarks::OnDestroy()
{
  // Neither hangs below this object: the border is made without it as parent, and the label lives
  // under the interface root.
  if (border_) border_->object()->Destroy();
  if (reason_) reason_->object()->Destroy();
}

Ref<MapSprite> CellMarks::Draw(const char* picture, int depth) const
{
  const auto sprite = Object::New("bottom_mask", object())->Add<MapSprite>();
  sprite->image = TPSpritesManager::Instance()->GetSprite(picture);
  sprite->sortingLayer = "Drag";
  sprite->depth = depth;
  return sprite;
}

void CellMarks::Cover(const Grid& start, const Grid& end, bool fits,
                      const std::function<bool(const Grid&)>& isFree)
{
  bool hasObstacle = false;
  if (!fits) {
    // Returning false ends the walk at the first taken cell; a free one after it would otherwise
    // set hasObstacle back to false.
    Utility::ForeachStart2End(start, end, [&](const Grid& cell) { return !(hasObstacle = !isFree(cell)); });
  }
  size_t count = 0;
  Utility::ForeachStart2End(start, end, [&](const Grid& cell) {
    if (count == cells_.size()) cells_.push_back({Draw("cell", -3), Draw("cell_edge", -2)});
    const Cell& mark = cells_[count++];
    mark.ground->color = fits || (hasObstacle && isFree(cell)) ? freeGround : takenGround;
    for (const auto& part : {mark.ground, mark.edge}) {
      part->object()->localPosition = Vec3((cell - start).Position());
      part->object()->SetActive(true);
    }
    return true;
  });
  // Cells left over from a larger thing are hidden, not destroyed, and serve again later.
  for (size_t i = count; i < cells_.size(); i++) {
    cells_[i].ground->object()->SetActive(false);
    cells_[i].edge->object()->SetActive(false);
  }
  if (!shadow_) {
    shadow_ = Draw("glow", -1);
    shadow_->color = shade;
  }
  // The end cell belongs to the thing, hence the added one: from (3, 3) to (4, 4) the size is 2 by
  // 2, and the scale 4 * 1.28 / 2.4, about 2.13, with half of that in height.
  const Grid size = end - start + Grid(1, 1);
  const float scale = static_cast<float>(size.X() + size.Y()) * 1.28f / shadowWidth;
  shadow_->object()->localPosition = Vec3(size.Position() / 2);
  shadow_->object()->localScale = {scale, scale / 2, 1};
  const Vec2 at = start.Position();
  object()->localPosition = {at.x, at.y, object()->localPosition.z};
}

void CellMarks::Explain(const std::string& why, const Bounds& thing)
{
  if (!reason_) {
    const Ref<Object> reasons = Scene::Find("UI Root/Reasons");
    const Ref<Object> pattern = reasons ? reasons->Find("Reason") : Ref<Object>();
    // Without a pattern reason_ stays empty, which PlaceReason and StressReason both check.
    if (!pattern) return;
    reason_ = pattern->Clone(reasons)->Get<Label>();
    reason_->object()->SetActive(true);
  }
  reason_->SetText(why);
  reasonPlace_ = thing.empty() ? object()->position() : Vec3(thing.center().x, thing.max.y, 0);
  PlaceReason();
}

// The reason stands over the thing. Near the edges of the screen it moves inwards, so that it can be read.
void CellMarks::PlaceReason()
{
  const auto camera = MapMath::MapCamera();
  if (!reason_ || !camera) return;
  constexpr float room = 30;
  const float unit = 1 / Ui::pixelSize();
  const float half = (reason_->textSize().x / 2 + room) * unit, width = static_cast<float>(Screen::width);
  const Vec2 top = camera->WorldToScreen(reasonPlace_).xy();
  // The inner max keeps the upper limit from falling below the lower one, as std::clamp requires,
  // when the text is wider than the screen. With unit 1, a text of 200 on a screen of 1000 stays
  // between 130 and 870.
  const Vec2 place(std::clamp(top.x, half, std::max(half, width - half)),
                   std::min(top.y + room * unit, TopBar::LowerEdge() - room * unit));
  reason_->object()->localPosition = Ui::ScreenToParent(place, *reason_->object());
}

void CellMarks::StressReason() const
{
  if (!reason_) return;
  using Kind = ValueTween::Kind;
  // Starts at 1.3 times the size and shrinks back to normal in half a second.
  ValueTween::Write(*reason_->object(), Kind::Scale, {1.3f, 1.3f, 1.3f, 0});
  ValueTween::Begin(*reason_->object(), Kind::Scale, 0.5f, {1, 1, 1, 0});
}
