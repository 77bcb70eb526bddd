#include "map/ground/CellMarks.h"

#include <algorithm>

#include "core/grid/MapMath.h"
#include "engine/tools/TopBar.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/tween/ValueTween.h"
#include "render/TPSpritesManager.h"
#include "ui/parts/Utility.h"

REFLECT(CellMarks, Component)

namespace {

constexpr Color freeGround{0.25f, 0.75f, 0.3f, 0.65f}, takenGround{0.95f, 0.25f, 0.2f, 0.65f};
constexpr Color shade{0.1f, 0.07f, 0.05f, 0.6f};
constexpr Color reasonEdge{0.55f, 0.1f, 0.08f, 1};
constexpr float shadowWidth = 2.4f;  // width of the shadow's picture, in units of the map

}  // namespace

Ref<CellMarks> CellMarks::New(const Ref<Object>& parent)
{
  return Object::New("bottom_mask_root", parent)->Add<CellMarks>();
}

void CellMarks::OnDestroy()
{
  if (border_) border_->object()->Destroy();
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
  for (size_t i = count; i < cells_.size(); i++) {
    cells_[i].ground->object()->SetActive(false);
    cells_[i].edge->object()->SetActive(false);
  }
  if (!shadow_) {
    shadow_ = Draw("glow", -1);
    shadow_->color = shade;
  }
  const Grid size = end - start + Grid(1, 1);
  const float scale = static_cast<float>(size.X() + size.Y()) * 1.28f / shadowWidth;
  shadow_->object()->localPosition = Vec3(size.Position() / 2);
  shadow_->object()->localScale = {scale, scale / 2, 1};
  const Vec2 at = start.Position();
  object()->localPosition = {at.x, at.y, object()->localPosition.z};
}

void CellMarks::Explain(const std::string& why, const Bounds& thing)
{
  constexpr int beforeAll = 1000;
  constexpr float room = 0.6f;
  if (!reason_) {
    reason_ = Object::New("reason", object())->Add<MapText>();
    reason_->sortingLayer = "Drag";
    reason_->depth = beforeAll;
    reason_->characterSize = 0.95f;
    reason_->outline = reasonEdge;
  }
  reason_->text = why;
  const Vec3 place = thing.empty() ? object()->position() : thing.center();
  const float above = (thing.empty() ? place.y : thing.max.y) + room;
  const float highest = MapMath::ScreenToWorldPoint({0, TopBar::LowerEdge()}).y - room / 2;
  // Near the left and right edge the text moves inwards, so that it can be read.
  const float half = reason_->localBounds().size().x / 2 + room / 2;
  const float left = MapMath::ScreenToWorldPoint({0, 0}).x + half,
              right = MapMath::ScreenToWorldPoint({static_cast<float>(Screen::width), 0}).x - half;
  const float x = std::clamp(place.x, left, std::max(left, right));
  reason_->object()->SetPosition({x, std::min(above, highest), place.z});
}

void CellMarks::StressReason() const
{
  if (!reason_) return;
  using Kind = ValueTween::Kind;
  ValueTween::Write(*reason_->object(), Kind::Scale, {1.3f, 1.3f, 1.3f, 0});
  ValueTween::Begin(*reason_->object(), Kind::Scale, 0.5f, {1, 1, 1, 0});
}
