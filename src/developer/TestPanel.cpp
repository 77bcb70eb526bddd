/*
 * Counts quick taps while no window is open, then builds one and has `Fill` of the derived class
 * lay out its rows. `x_` and `y_` form a cursor: `Place` puts an item at it and moves it to the
 * right, `Row` sets it back to the left edge one row lower. Items go into `area_`, which is the
 * window except while `ScrollArea` runs. Texts given to `Say` are kept as functions in `words_`,
 * and `Update` asks them anew in each frame.
 */
#include "developer/TestPanel.h"

#include <algorithm>

#include "config/AppConst.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"

REFLECT(TestPanel, Component)

namespace {

constexpr int width = 900, height = 640, rowHeight = 44, gap = 8;

void Paint(Object& object, int itsWidth, int itsHeight, std::uint8_t shade, int depth)
{
  const auto ground = object.Add<Sprite>();
  // One pixel is enough, as the sprite is stretched to its size in one plain shade.
  ground->texture = Texture::FromPixels(1, 1, {shade, shade, shade, 235});
  ground->width = itsWidth;
  ground->height = itsHeight;
  ground->depth = depth;
  Ui::AddWidgetCollider(object);
}

}  // namespace

void TestPanel::Start()
{
  if (!Kel::AppConst::SDKConfigDebugMode()) Remove(this);
}

void TestPanel::Remove(TestPanel* panel)
{
  if (panel->object()->name == panel->typeInfo().name) return panel->object()->Destroy();
  panel->Destroy();
}

void TestPanel::Update()
{
  constexpr double quick = 0.2;
  constexpr int wanted = 5;
  for (const auto& [label, words] : words_) {
    // The label gets a new text only when the words have changed.
    if (label && label->text() != words()) label->SetText(words());
  }
  if (window_) return;
  // The gap counts from tap to tap: taps at 0, 0.15, 0.3, 0.45 and 0.6 seconds open the window,
  // while a pause of 0.3 seconds starts the count again.
  if (Clock::realTime - lastTapTime > quick) tapCount = 0;
  const auto isNew = [](const Touch& touch) { return touch.hasBegun; };
  // Several fingers that land in the same frame count as one tap.
  if (std::ranges::none_of(Input::touches, isNew)) return;
  lastTapTime = Clock::realTime;
  if (++tapCount >= wanted) Open();
}

// The buttons of its window call this object.
void TestPanel::OnDestroy()
{
  if (window_) window_->Destroy();
}

void TestPanel::Open()
{
  tapCount = 0;
  // The count is already back at 0, so without a root five new taps are needed.
  if (!Ui::root()) return;
  // These belong to the labels of the former window; `Fill` adds them again for the new one.
  words_.clear();
  window_ = Object::New(object()->name + " Window", Ui::root());
  area_ = window_;
  window_->Add<Panel>()->depth = Ui::NextDepth();
  Paint(*window_, width, height, 24, 0);
  // The origin is the centre of the window. The first row lies at 320 - 44 = 276 and its left edge
  // at 8 - 450 = -442.
  y_ = height / 2 - rowHeight;
  x_ = gap - width / 2;
  Fill();
}

void TestPanel::Row()
{
  y_ -= rowHeight + gap;
  x_ = gap - width / 2;
}

Ref<Object> TestPanel::Place(int itsWidth, const std::string& name)
{
  const Ref<Object> place = Object::New(name, area_);
  // The cursor marks the left edge but the position is the centre: an item 140 wide at -442 is
  // centred on -372, and the next one begins at -294.
  place->localPosition = {x_ + static_cast<float>(itsWidth) / 2, y_};
  x_ += static_cast<float>(itsWidth + gap);
  const Ref<Object> text = Object::New("Text", place);
  const auto label = text->Add<Label>();
  label->width = itsWidth - gap;
  label->height = rowHeight;
  label->fontSize = 20;
  label->depth = 2;
  return place;
}

void TestPanel::Say(int itsWidth, std::function<std::string()> words)
{
  // `Place` makes the text as the first child of the item, so child 0 is its label.
  words_.emplace_back(Place(itsWidth, "Words")->child(0)->Get<Label>(), std::move(words));
}

Ref<InputField> TestPanel::Field(int itsWidth, const std::string& text)
{
  const Ref<Object> place = Place(itsWidth, "Field");
  Paint(*place, itsWidth, rowHeight, 64, 1);
  const auto field = place->Add<InputField>();
  field->label = place->child(0)->Get<Label>();
  field->SetText(text);
  return field;
}

void TestPanel::Button(int itsWidth, const std::string& text, std::function<void()> pressed)
{
  const Ref<Object> place = Place(itsWidth, text);
  Paint(*place, itsWidth, rowHeight, 96, 1);
  place->child(0)->Get<Label>()->SetText(text);
  EventListener::Get(*place)->onClick += [pressed = std::move(pressed)](Object*) { pressed(); };
}

// `fill` has to begin with `Row`, and so does whatever follows the area, because the cursor is
// left one step above the next row in both cases.
void TestPanel::ScrollArea(int itsHeight, const std::function<void()>& fill)
{
  Row();
  const float top = y_ + rowHeight / 2.0f;
  area_ = Object::New("List", window_);
  area_->localPosition = {0, top - static_cast<float>(itsHeight) / 2};
  const auto view = area_->Add<Panel>();
  view->depth = Ui::NextDepth();
  view->clips = true;
  view->clipRegion = {0, 0, width, static_cast<float>(itsHeight)};
  area_->Add<ScrollView>();
  // Now relative to the centre of the list. For a height of 150 this is 97 + 8 = 105; the first
  // `Row` takes off 52, and the row at 53 reaches up to 75, the upper edge.
  y_ = static_cast<float>(itsHeight + rowHeight) / 2 + gap;
  fill();
  area_ = window_;
  // Half a row below the lower edge, so that the next `Row` leaves exactly one gap under the list.
  y_ = top - static_cast<float>(itsHeight) + rowHeight / 2.0f;
}

void TestPanel::CloseButton(const std::string& text)
{
  Row();
  // Only the window goes; the panel stays and can be opened by taps again.
  Button(300, text, [this] { window_->Destroy(); });
}
