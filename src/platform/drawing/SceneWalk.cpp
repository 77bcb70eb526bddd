/*
 * Walks the scene tree depth first and works out what each object inherits. Run starts afresh at
 * each root, and Enter hands a Spot by value from parent to child, so changes reach the subtree
 * but not the siblings. EnterPanel changes the spot before Visit sees it. Spots refer to the clip
 * list by index, so they fit only the list of the same Run.
 */
#include "platform/drawing/SceneWalk.h"

#include <algorithm>

#include "platform/drawing/Renderer.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Panel.h"

namespace {

// Parts of a thing on the map are drawn together with it if their z differs by less than this.
constexpr float togetherDistance = 0.01f;

int LayerNumber(const std::string& name)
{
  if (name == "Default") return 0;
  return name == "Drag" ? 1 : 2;
}

}  // namespace

Rect Common(const Rect& a, const Rect& b)
{
  const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  // Ranges from 0 to 10 and from 15 to 20 would give a width of -5, which becomes 0.
  return {x, y, std::max(0.0f, std::min(a.right(), b.right()) - x),
          std::max(0.0f, std::min(a.top(), b.top()) - y)};
}

Rect BoxAround(const Placement& placement, const Rect& rect)
{
  const Vec2 corners[] = {placement * Vec2{rect.x, rect.y}, placement * Vec2{rect.right(), rect.y},
                          placement * Vec2{rect.right(), rect.top()}, placement * Vec2{rect.x, rect.top()}};
  Vec2 low = corners[0], high = corners[0];
  for (const Vec2& corner : corners) {
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

DrawPlace SceneWalk::Spot::OrderOf(const std::string& sortingLayer, int depth) const
{
  if (panel) return {panelLayer_, panel->depth, 0, panelPlace_, static_cast<float>(depth), place_};
  const int layer = LayerNumber(sortingLayer);
  // With a group at z 5, a part at 4.995 stays in it and gets 0.005 as `inside`, while one at 4.98
  // is sorted on its own. Layer and depth still count before the group.
  if (isTogether_ && std::abs(placement.z - togetherZ_) < togetherDistance) {
    return {layer, depth, -togetherZ_, togetherPlace_, togetherZ_ - placement.z, place_};
  }
  return {layer, depth, -placement.z, place_, 0, place_};
}

bool SceneWalk::IsMarkedGray(const Renderer& renderer)
{
  const Color& color = renderer.color;
  // Plain black, with all three at 0, isn't a mark and stays black.
  return color.r == 0 && (color.g > 0 || color.b > 0) && !renderer.isCrisp();
}

void SceneWalk::Run()
{
  clips_.clear();
  place_ = 0;
  for (Object* root : Scene::roots()) Enter(*root, {});
}

void SceneWalk::Enter(Object& object, Spot spot)
{
  if (!object.activeInScene()) return;
  // Without a layer of its own, an object takes over its parent's answer. Children of an undrawn
  // object are still entered, as their own layer may be drawn.
  if (!object.ownLayer().empty()) spot.isDrawn_ = camera_.Draws(object.ownLayer());
  spot.placement = spot.placement * object.placement();
  spot.place_ = ++place_;
  // The outermost such object sets the group, and those inside it join.
  if (object.drawsTogether && !spot.isTogether_) {
    spot.isTogether_ = true;
    spot.togetherZ_ = spot.placement.z;
    spot.togetherPlace_ = spot.place_;
  }
  if (spot.isDrawn_) {
    // Handle the panel first, as the widgets on the same object belong to it.
    for (const auto& component : object.components()) {
      const Panel* panel = component->isOn() ? component->AsPanel() : nullptr;
      if (panel) EnterPanel(*panel, spot);
    }
    // Comes before the loop below, as Painter::Visit multiplies by the renderer's own alpha
    // itself. Otherwise that would count twice.
    Visit(object, spot);
    // In windows, the alpha of a widget also counts for everything below it.
    for (const auto& component : object.components()) {
      const Renderer* renderer = spot.panel && component->isOn() ? component->AsRenderer() : nullptr;
      if (renderer) spot.alpha *= renderer->color.a;
    }
  }
  for (Object* child : object.children()) Enter(*child, spot);
}

// An inner panel replaces the outer one in the drawing order, but its alpha and clipping are
// combined with those from outside.
void SceneWalk::EnterPanel(const Panel& panel, Spot& spot)
{
  spot.panel = &panel;
  spot.panelPlace_ = spot.place_;
  spot.panelLayer_ = LayerNumber(panel.sortingLayer);
  spot.alpha *= panel.alpha;
  if (!panel.clips) return;
  Rect clip = BoxAround(spot.placement, panel.clipRect());
  if (spot.clip >= 0) clip = Common(clip, clips_[static_cast<size_t>(spot.clip)]);
  spot.clip = static_cast<int>(clips_.size());
  clips_.push_back(clip);
}
