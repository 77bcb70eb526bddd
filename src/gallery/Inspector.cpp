/*
 * Walks through a window once to collect its texts, pictures and buttons, and then judges them
 * against each other. Run calls Visit for the objects, which fills the four lists and already
 * reports faults that one text shows by itself. Overlaps, blank buttons and touches are checked
 * after the walk, since they need complete lists or a hit test. Faults are gathered as sentences
 * that start with the path of an object.
 */
#include "gallery/Inspector.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/messages/WhyNot.h"
#include "platform/base/Reflection.h"
#include "platform/input/HitTest.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Toggle.h"
#include "platform/widgets/Ui.h"

namespace {

constexpr float smallest = 16;  // height of letters; text of size 20 may be scaled down a little
constexpr float slack = 3;      // texts may overlap by this many units

// Pictures of buttons: the beginnings of their names.
constexpr std::array buttons{"button_", "arrow_",  "close",  "help", "plus",
                             "minus",   "tab_off", "place_", "spot_"};

// These buttons are gray at the end of a list or range. The player understands that without a text.
constexpr std::array steps{"arrow_", "plus", "minus"};

template <size_t N>
bool Begins(const std::string& name, const std::array<const char*, N>& beginnings)
{
  return std::ranges::any_of(beginnings, [&](const char* beginning) { return name.starts_with(beginning); });
}

// Whether a card has a second look for when it is chosen.
bool CanBeChosen(const Object& card)
{
  // The second look is a sprite whose name ends in "chosen". It may be a child of the card or lie
  // beside it under the same parent.
  const auto isChosen = [](const Object* part) {
    const auto sprite = part->Get<Sprite>();
    return sprite && sprite->spriteName.ends_with("chosen");
  };
  const auto parent = card.parent();
  return std::ranges::any_of(card.children(), isChosen) ||
         (parent && std::ranges::any_of(parent->children(), isChosen));
}

// Goes by the picture's name. A "card" or "note" is also used as plain decoration, so it counts as
// a button only if it can be chosen.
bool LooksPressable(const Sprite& sprite)
{
  const ImagePtr image = sprite.shownImage();
  if (!image) return false;
  if (image->name == "card" || image->name == "note") return CanBeChosen(*sprite.object());
  return Begins(image->name, buttons);
}

// Whether the object reacts to a finger itself. A listener alone isn't enough: a click, press or
// drag must be connected to it.
bool Feels(const Object& object)
{
  for (const auto& component : object.components()) {
    // An `EventListener` has methods for all messages, so they don't tell whether it is used.
    if (!component->typeInfo().Is(EventListener::StaticType()) &&
        component->typeInfo().FindMethod("OnDragStart"))
      return true;
  }
  const auto events = object.Get<EventListener>();
  return object.Get<Toggle>() || object.Get<InputField>() ||
         (events && (!events->onClick.empty() || !events->onPress.empty() || !events->onDragStart.empty()));
}

// The area of the text, in the label's coordinates.
Rect PlaceOfWords(const Label& label)
{
  const Vec2 size = label.textSize();
  const Rect room = label.place();
  // Shares out the spare room around the text. In a room 100 wide, a text of 60 leaves 40, so an
  // alignment of 1 moves it by 20 and one of 2 by 40.
  return {room.x + (room.width - size.x) * static_cast<float>(label.alignment) / 2,
          room.y + (room.height - size.y) * label.pivotOffset().y, size.x, size.y};
}

}  // namespace

// CompareWords and Touch come after Run because a text or picture that is visited late may still
// overlap an earlier one or fill an earlier button.
std::vector<std::string> Inspector::Inspect(const Object& window)
{
  Inspector inspector(window, *Ui::camera());
  inspector.Run();
  inspector.CompareWords();
  for (const Part& button : inspector.buttons_) inspector.Touch(button);
  for (const Part& button : inspector.grayButtons_) inspector.AskWhy(button);
  return std::move(inspector.faults_);
}

void Inspector::Visit(Object& object, const Spot& spot)
{
  // Leaves out what is almost transparent, and objects that belong to another window.
  if (spot.alpha < 0.1f || Ui::WindowOf(object) != &window_) return;
  for (const auto& component : object.components()) {
    if (!component->isOn()) continue;
    if (const auto* label = dynamic_cast<const Label*>(component.get())) Read(object, *label, spot);
    const auto* sprite = dynamic_cast<const Sprite*>(component.get());
    if (!sprite) continue;
    const Rect place = BoxAround(spot.placement, sprite->place());
    // Buttons put their own picture into this list too. IsBlank has to tell it apart from a
    // picture on the button.
    if (sprite->shownImage()) pictures_.push_back({&object, place});
    if (!LooksPressable(*sprite) || !IsInView(place, spot)) continue;
    (IsMarkedGray(*sprite) ? grayButtons_ : buttons_).push_back({&object, place});
  }
}

// False when a list shows less than half of it.
bool Inspector::IsInView(const Rect& place, const Spot& spot) const
{
  if (spot.clip < 0) return true;
  // More than half must be seen in both directions. A button 100 wide with exactly 50 in view is
  // skipped, as it could be cut off at its centre, where Touch tests it.
  const Rect seen = Common(place, clips()[static_cast<size_t>(spot.clip)]);
  return seen.width > place.width / 2 && seen.height > place.height / 2;
}

void Inspector::Read(const Object& object, const Label& label, const Spot& spot)
{
  if (label.text().empty() || label.color.a < 0.1f) return;
  const Rect place = BoxAround(spot.placement, PlaceOfWords(label));
  if (place.width <= 0 || !IsInView(place, spot)) return;
  // The length of this pair stays the same when a text is rotated. Dividing by the root's scale
  // gives units of the user interface: size 20 at a scale of 0.9 counts as 18 and passes, at 0.7
  // it counts as 14 and is reported.
  const float scale = std::hypot(spot.placement.xx, spot.placement.xy) / Ui::root()->scale().x;
  if (label.letterSize() * scale < smallest) Report(object, "writes \"" + label.text() + "\" too small");
  const Rect screen = Ui::camera()->view(), seen = Common(place, screen);
  if (seen.width < place.width - slack || seen.height < place.height - slack)
    Report(object, "\"" + label.text() + "\" reaches beyond the screen");
  words_.push_back({&object, place});
}

void Inspector::CompareWords()
{
  for (size_t i = 0; i < words_.size(); i++) {
    // Starting from earlier texts only compares each pair once and no text with itself.
    for (size_t j = 0; j < i; j++) {
      const Rect common = Common(words_[i].place, words_[j].place);
      // Height gets twice the slack, so two lines that share a strip 5 high pass, while 7 high and
      // 4 wide is reported.
      if (common.width > slack && common.height > slack * 2)
        Report(*words_[i].object, "lies over the words of " + words_[j].object->path());
    }
  }
}

// Reports a button without text or picture, as players can't know what it does.
bool Inspector::IsBlank(const Part& button) const
{
  const auto isOnIt = [&](const Part& part) {
    const Rect common = Common(part.place, button.place);
    // Only something narrower than the button counts, which keeps out the button's own picture.
    // More than half of it must lie on the button in both directions.
    return part.place.width < button.place.width && common.width > part.place.width / 2 &&
           common.height > part.place.height / 2;
  };
  return std::ranges::none_of(words_, isOnIt) && std::ranges::none_of(pictures_, isOnIt);
}

void Inspector::Touch(const Part& button)
{
  // Visit accepts a button only after LooksPressable has found an image, so shownImage() is used
  // here without a test.
  const bool isForWords = button.object->Get<Sprite>()->shownImage()->name.starts_with("button_");
  if (isForWords && IsBlank(button)) Report(*button.object, "says nothing");
  const auto hit = HitTest::Top(camera_, PointOn(button));
  if (!hit) return Report(*button.object, "feels no finger");
  // The object that is hit may be another one than the button, such as a parent or a child that
  // handles the touch. It is a fault only if that object doesn't react either.
  if (!Feels(*hit->object())) Report(*button.object, "hands a finger to " + hit->object()->path());
}

// A gray button must tell the player why it is gray.
void Inspector::AskWhy(const Part& button)
{
  const Ref<Object> gray = HitTest::GrayAt(camera_, PointOn(button));
  // Stays silent when no gray object is found at this point or when WhyNot has a text for it.
  if (!gray || !WhyNot::Of(*gray).empty()) return;
  if (!Begins(button.object->Get<Sprite>()->spriteName, steps))
    Report(*button.object, "is gray and doesn't say why");
}

// Tests use the centre of the part alone, turned from the world into a point on the screen.
Vec2 Inspector::PointOn(const Part& part) const
{
  return camera_.WorldToScreen(Vec3(part.place.center())).xy();
}

void Inspector::Report(const Object& object, const std::string& fault)
{
  faults_.push_back(object.path() + " " + fault);
}
