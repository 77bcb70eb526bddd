#include "platform/drawing/Painter.h"

#include <algorithm>
#include <array>

#include "platform/drawing/Font.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Object.h"

namespace {

constexpr Color emptyGround{0.56f, 0.72f, 0.42f, 1};

float ValueOf(const Material& material, const char* name)
{
  const auto found = material.values.find(name);
  return found == material.values.end() ? 1 : found->second.x;
}

// The colour with which all colours are multiplied.
Color TintOf(const Material& material)
{
  const auto found = material.values.find("_Color");
  const Vec4 color = found == material.values.end() ? Vec4{1, 1, 1, 1} : found->second;
  const float light = ValueOf(material, "_Val");
  return {color.x * light, color.y * light, color.z * light, color.w * ValueOf(material, "_Alpha")};
}

void MoveToWholePixels(std::array<Vertex, 4>& quad)
{
  const float x = std::round(quad[1].x) - quad[1].x;
  const float y = std::round(quad[1].y) - quad[1].y;
  for (Vertex& vertex : quad) {
    vertex.x += x;
    vertex.y += y;
  }
}

enum class View { None, Part, Whole };

// Whether a quad is completely, partly or not on the screen.
View ViewOf(const std::array<Vertex, 4>& quad)
{
  const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
  const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
  const auto width = static_cast<float>(Screen::width), height = static_cast<float>(Screen::height);
  const bool isBeside = right <= 0 || bottom <= 0 || left >= width || top >= height;
  if (isBeside || !std::isfinite(right - left) || !std::isfinite(bottom - top)) return View::None;
  return left >= 0 && top >= 0 && right <= width && bottom <= height ? View::Whole : View::Part;
}

// A quad that is being cut at the screen's edges. Each of the four cuts adds only a few corners.
struct Shape {
  std::array<Vertex, 20> corners;
  size_t count = 0;
};

// Keeps the part on one side of a line: above `line` if `inward` is 1, below it if -1.
void CutAt(Shape& shape, float Vertex::*axis, double line, int inward)
{
  const Shape whole = shape;
  shape.count = 0;
  for (size_t i = 0; i < whole.count; i++) {
    const Vertex &from = whole.corners[i], &to = whole.corners[(i + 1) % whole.count];
    const double before = inward * (from.*axis - line), after = inward * (to.*axis - line);
    if (before >= 0) shape.corners[shape.count++] = from;
    if ((before >= 0) == (after >= 0)) continue;
    const double way = before / (before - after);
    const Vertex ends[] = {from, from, to, to};
    Vertex& cut = shape.corners[shape.count++] = Between(ends, static_cast<float>(way), 0);
    // Calculate with doubles, as the corner may be very far away.
    cut.x = static_cast<float>(from.x + way * (double(to.x) - from.x));
    cut.y = static_cast<float>(from.y + way * (double(to.y) - from.y));
    cut.*axis = static_cast<float>(line);
  }
}

// Adds only the part of a quad that is on the screen, again as quads. Without a graphics card, a single
// corner outside the screen makes the driver much slower for the whole batch. Also, renderers make mistakes
// with very large coordinates.
void AddInView(const std::array<Vertex, 4>& quad, std::vector<Vertex>& vertices)
{
  Shape shape;
  std::copy(quad.begin(), quad.end(), shape.corners.begin());
  shape.count = quad.size();
  CutAt(shape, &Vertex::x, 0, 1);
  CutAt(shape, &Vertex::x, Screen::width, -1);
  CutAt(shape, &Vertex::y, 0, 1);
  CutAt(shape, &Vertex::y, Screen::height, -1);
  const auto& corners = shape.corners;
  for (size_t i = 1; i + 1 < shape.count; i += 2) {
    const size_t last = std::min(i + 2, shape.count - 1);
    vertices.insert(vertices.end(), {corners[0], corners[i], corners[i + 1], corners[last]});
  }
}

void Tint(Vertex& vertex, const Color& tint)
{
  const auto scale = [](std::uint8_t& part, float by) {
    part = static_cast<std::uint8_t>(std::min(255.0f, static_cast<float>(part) * by + 0.5f));
  };
  scale(vertex.r, tint.r);
  scale(vertex.g, tint.g);
  scale(vertex.b, tint.b);
  scale(vertex.a, tint.a);
}

}  // namespace

void Painter::DrawFrame()
{
  if (!Display::isOpen()) return;
  const int version = Font::pageVersion();
  DrawCameras();
  // The page of letters was full and was cleared during this frame. Letters that were drawn before that are
  // wrong, so draw everything again.
  if (version != Font::pageVersion()) DrawCameras();
}

void Painter::DrawCameras()
{
  Display::Clear(emptyGround);
  for (const bool isInterface : {false, true}) {
    for (Camera* camera : Camera::all()) {
      if (camera->isOn() && camera->Draws("UI") == isInterface) Painter(*camera).Draw();
    }
  }
}

Painter::Painter(const Camera& camera) : SceneWalk(camera), view_(camera.view())
{
  const float pixels = static_cast<float>(Screen::height) / view_.height;
  toScreen_ = {pixels, 0, 0, -pixels, -view_.x * pixels, view_.top() * pixels};
}

void Painter::Draw()
{
  items_.clear();
  Run();
  Arrange();
  for (const int item : order_) Emit(items_[static_cast<size_t>(item)]);
  batches_.Draw();
}

// Most things have the same order as in the last frame. So start with that order and sort only those that
// don't fit any more.
void Painter::Arrange()
{
  constexpr int none = -1;
  const auto isBehind = [](int a, int b) {
    return items_[static_cast<size_t>(a)].order < items_[static_cast<size_t>(b)].order;
  };
  before_.clear();
  moved_.clear();
  for (size_t i = 0; i < items_.size(); i++) {
    const auto last = static_cast<size_t>(items_[i].renderer->lastPlace_);
    if (last >= before_.size()) before_.resize(last + 1, none);
    (before_[last] == none ? before_[last] : moved_.emplace_back()) = static_cast<int>(i);
  }
  kept_.clear();
  for (const int item : before_) {
    if (item == none) continue;
    if (kept_.empty() || !isBehind(item, kept_.back())) {
      kept_.push_back(item);
    } else {  // at least one of them has moved
      moved_.insert(moved_.end(), {item, kept_.back()});
      kept_.pop_back();
    }
  }
  std::sort(moved_.begin(), moved_.end(), isBehind);
  order_.resize(items_.size());
  std::merge(kept_.begin(), kept_.end(), moved_.begin(), moved_.end(), order_.begin(), isBehind);
  for (size_t i = 0; i < order_.size(); i++) {
    items_[static_cast<size_t>(order_[i])].renderer->lastPlace_ = static_cast<int>(i);
  }
}

void Painter::Visit(Object& object, const Spot& spot)
{
  for (const auto& component : object.components()) {
    Renderer* renderer = component->isOn() ? component->AsRenderer() : nullptr;
    if (!renderer || spot.alpha * renderer->color.a <= 0) continue;
    const Bounds local = renderer->localBounds();
    if (local.empty()) continue;
    const Vec3 size = local.size();
    const Rect box = BoxAround(spot.placement, {local.min.x, local.min.y, size.x, size.y});
    if (!box.Overlaps(view_) || (spot.clip >= 0 && !box.Overlaps(clips()[static_cast<size_t>(spot.clip)])))
      continue;
    items_.push_back({spot.OrderOf(renderer->sortingLayer, renderer->depth), renderer, spot.placement,
                      spot.alpha, spot.clip});
  }
}

void Painter::Emit(const Item& item)
{
  Renderer& renderer = *item.renderer;
  filled_.clear();
  Guard(renderer.object().get(), [&] { renderer.OnFill(filled_); });
  size_t begin = 0;
  Texture* texture = renderer.shownTexture().get();
  for (const Quads::Change& change : filled_.changes) {
    EmitPart(item, texture, begin, change.first);
    begin = change.first;
    texture = change.texture;
  }
  EmitPart(item, texture, begin, filled_.vertices.size());
}

void Painter::EmitPart(const Item& item, Texture* texture, size_t begin, size_t end)
{
  if (begin == end) return;
  const Renderer& renderer = *item.renderer;
  const size_t first = batches_.vertices.size();
  const bool isMarkedGray = IsMarkedGray(renderer);
  Color tint = renderer.material ? TintOf(*renderer.material) : Color();
  tint.a *= item.alpha;
  const bool isTinted = !(tint == Color());
  const Placement onScreen = toScreen_ * item.placement;
  for (size_t i = begin; i < end; i += 4) {
    std::array<Vertex, 4> quad;
    std::copy_n(&filled_.vertices[i], 4, quad.begin());
    for (Vertex& vertex : quad) {
      const Vec2 at = onScreen * Vec2{vertex.x, vertex.y};
      vertex.x = at.x;
      vertex.y = at.y;
    }
    if (renderer.isCrisp()) MoveToWholePixels(quad);
    // Skip quads outside the screen, as the ground has thousands of them.
    const View view = ViewOf(quad);
    if (view == View::None) continue;
    for (Vertex& vertex : quad) {
      if (isMarkedGray) vertex.r = vertex.g = vertex.b = std::max(vertex.g, vertex.b);
      if (isTinted) Tint(vertex, tint);
    }
    if (view == View::Part) {
      AddInView(quad, batches_.vertices);
    } else {
      batches_.vertices.insert(batches_.vertices.end(), quad.begin(), quad.end());
    }
  }
  batches_.Add(StyleOf(item, texture), first);
}

Display::Style Painter::StyleOf(const Item& item, Texture* texture) const
{
  Display::Style style;
  style.texture = texture;
  style.isGray = IsMarkedGray(*item.renderer);
  if (const Material* material = item.renderer->material.get()) {
    style.isGray |= ValueOf(*material, "_Sat") == 0;
    style.addsLight = material->shader && material->shader->name == "Additive";
  }
  if (item.clip >= 0) {
    const Rect& clip = clips()[static_cast<size_t>(item.clip)];
    const Vec2 upperLeft = toScreen_ * Vec2{clip.x, clip.top()};
    style.isClipped = true;
    style.clip = {upperLeft.x, upperLeft.y, clip.width * toScreen_.xx, clip.height * toScreen_.xx};
  }
  return style;
}
