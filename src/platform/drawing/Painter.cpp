#include "platform/drawing/Painter.h"

#include <algorithm>
#include <tuple>

#include "platform/drawing/Renderer.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Panel.h"

namespace {

int LayerNumber(const std::string& name)
{
  if (name == "Default") return 0;
  return name == "Drag" ? 1 : 2;
}

bool Draws(const Camera& camera, const std::string& layer)
{
  return std::find(camera.layers.begin(), camera.layers.end(), layer) != camera.layers.end();
}

Rect Common(const Rect& a, const Rect& b)
{
  const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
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

// The map thing whose parts lie this close to it in z is drawn as one.
constexpr float togetherDistance = 0.01f;

}  // namespace

// What an object passes on to those below it.
struct Painter::Inherited {
  bool isDrawn = false;
  float alpha = 1;
  int clip = -1;
  const Panel* panel = nullptr;
  int panelPlace = 0;
  int layer = 0;
  bool isTogether = false;  // below a map thing that is drawn as one
  float togetherZ = 0;
  int togetherPlace = 0;
};

void Painter::Frame()
{
  if (!Display::isOpen()) return;
  Display::Clear({0.56f, 0.72f, 0.42f, 1});
  auto cameras = Scene::FindComponents<Camera>();
  std::stable_partition(cameras.begin(), cameras.end(),
                        [](const auto& camera) { return !Draws(*camera, "UI"); });
  for (const auto& camera : cameras) {
    if (camera->isOn()) Paint(*camera);
  }
}

void Painter::Paint(const Camera& camera)
{
  camera_ = &camera;
  view_ = camera.view();
  const float pixels = static_cast<float>(Screen::height) / view_.height;
  toScreen_ = {pixels, 0, 0, -pixels, -view_.x * pixels, view_.top() * pixels};
  items_.clear();
  clips_.clear();
  place_ = 0;
  for (Object* root : Scene::roots()) Collect(*root, {}, {});
  const auto key = [](const Item& item) {
    return std::tuple(item.layer, item.depth, -item.z, item.group, item.inside, item.place);
  };
  const auto isBefore = [&](const Item& a, const Item& b) { return key(a) < key(b); };
  if (!std::is_sorted(items_.begin(), items_.end(), isBefore))
    std::sort(items_.begin(), items_.end(), isBefore);
  for (const Item& item : items_) Emit(item);
  Flush();
}

void Painter::Collect(Object& object, const Placement& parent, Inherited from)
{
  if (!object.activeInScene()) return;
  if (!object.ownLayer().empty()) from.isDrawn = Draws(*camera_, object.ownLayer());
  const Placement placement = parent * object.placement();
  const int place = ++place_;
  if (object.drawsTogether && !from.isTogether) {
    from.isTogether = true;
    from.togetherZ = placement.z;
    from.togetherPlace = place;
  }
  // The panel first, as the object's own widgets belong to it.
  for (const auto& component : object.components()) {
    Panel* panel = component->isOn() ? component->AsPanel() : nullptr;
    if (!panel || !from.isDrawn) continue;
    from.panel = panel;
    from.panelPlace = place;
    from.layer = LayerNumber(panel->sortingLayer);
    from.alpha *= panel->alpha;
    if (!panel->clips) continue;
    Rect clip = BoxAround(placement, panel->clipRect());
    if (from.clip >= 0) clip = Common(clip, clips_[static_cast<size_t>(from.clip)]);
    from.clip = static_cast<int>(clips_.size());
    clips_.push_back(clip);
  }
  float fade = 1;
  for (const auto& component : object.components()) {
    Renderer* renderer = component->isOn() ? component->AsRenderer() : nullptr;
    if (!renderer) continue;
    if (from.isDrawn) Add(*renderer, object, placement, from);
    if (from.panel) fade = std::min(fade, renderer->color.a);  // a widget fades those below it too
  }
  from.alpha *= fade;
  for (Object* child : object.children()) Collect(*child, placement, from);
}

void Painter::Add(Renderer& renderer, const Object& object, const Placement& placement, const Inherited& from)
{
  const Bounds local = renderer.localBounds();
  if (local.empty() || from.alpha * renderer.color.a <= 0) return;
  const Vec3 size = local.size();
  const Rect box = BoxAround(placement, {local.min.x, local.min.y, size.x, size.y});
  const Rect& seen = from.clip >= 0 ? clips_[static_cast<size_t>(from.clip)] : view_;
  if (!box.Overlaps(seen) || !box.Overlaps(view_)) return;
  Item item{LayerNumber(renderer.sortingLayer),
            renderer.depth,
            placement.z,
            place_,
            0,
            place_,
            from.alpha,
            from.clip,
            &renderer,
            placement};
  if (from.panel) {
    item.layer = from.layer;
    item.depth = from.panel->depth;
    item.z = 0;
    item.group = from.panelPlace;
    item.inside = static_cast<float>(renderer.depth);
  } else if (from.isTogether && std::abs(placement.z - from.togetherZ) < togetherDistance) {
    item.z = from.togetherZ;
    item.group = from.togetherPlace;
    item.inside = from.togetherZ - placement.z;
  }
  items_.push_back(item);
}

void Painter::Emit(const Item& item)
{
  Renderer& renderer = *item.renderer;
  filled_.clear();
  Guard(renderer.object().get(), [&] { renderer.OnFill(filled_); });
  if (filled_.vertices.empty()) return;

  const TexturePtr texture = renderer.shownTexture();
  const Material* material = renderer.material.get();
  const auto value = [&](const char* name, float otherwise) {
    const auto found = material->values.find(name);
    return found == material->values.end() ? otherwise : found->second.x;
  };
  Display::Style style{texture.get(), false, false, item.clip >= 0, {}};
  // A colour without any red is no colour but the mark for gray, as bright as the rest of it.
  const Color& color = renderer.color;
  const bool isMarkedGray = color.r == 0 && (color.g > 0 || color.b > 0) && !renderer.isCrisp();
  float light = 1;
  float alpha = item.alpha;
  style.isGray = isMarkedGray;
  if (material) {
    style.isGray |= value("_Sat", 1) == 0;
    style.addsLight = material->shader && material->shader->name == "Additive";
    light = value("_Val", 1);
    alpha *= value("_Alpha", 1);
  }
  if (item.clip >= 0) {
    const Rect& clip = clips_[static_cast<size_t>(item.clip)];
    const Vec2 upperLeft = toScreen_ * Vec2{clip.x, clip.top()};
    style.clip = {upperLeft.x, upperLeft.y, clip.width * toScreen_.xx, clip.height * toScreen_.xx};
  }
  if (!(style == style_)) {
    Flush();
    style_ = style;
  }

  const Placement onScreen = toScreen_ * item.placement;
  const size_t first = batch_.size();
  for (Vertex vertex : filled_.vertices) {
    const Vec2 at = onScreen * Vec2{vertex.x, vertex.y};
    vertex.x = at.x;
    vertex.y = at.y;
    if (isMarkedGray) vertex.r = vertex.g = vertex.b = std::max(vertex.g, vertex.b);
    if (light != 1) {
      for (std::uint8_t* part : {&vertex.r, &vertex.g, &vertex.b}) {
        *part = static_cast<std::uint8_t>(std::min(255.0f, static_cast<float>(*part) * light));
      }
    }
    if (alpha != 1) vertex.a = static_cast<std::uint8_t>(static_cast<float>(vertex.a) * alpha + 0.5f);
    batch_.push_back(vertex);
  }
  if (!renderer.isCrisp()) return;
  for (size_t i = first; i < batch_.size(); i += 4) {
    const float x = std::round(batch_[i + 1].x) - batch_[i + 1].x;
    const float y = std::round(batch_[i + 1].y) - batch_[i + 1].y;
    for (size_t corner = i; corner < i + 4; corner++) {
      batch_[corner].x += x;
      batch_[corner].y += y;
    }
  }
}

void Painter::Flush()
{
  if (!batch_.empty()) Display::Draw(style_, batch_);
  batch_.clear();
}
