/*
 * Reads layouts from XML and replaces their short forms by plain elements. `Begun` reads a file
 * once, and on the way `AddObject` merges pieces and repeats objects. `Get` copies the result and
 * completes it with sizes and fields, while `begun_` keeps the open form for layouts that build on
 * it. Names and values are views into `texts_`, so its strings must neither move nor change once
 * an element refers to them.
 */
#include "tools/pack/LayoutFiles.h"

#include <algorithm>
#include <pugixml.hpp>

#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "tools/pack/Formulas.h"

namespace {

using Attribute = Layout::Attribute;
using Element = Layout::Element;

// "1-1000" is the longest range from 1 that is allowed.
constexpr int mostCopies = 1000;
constexpr std::string_view instead = "insteadOf";

// Short forms are taken out when they are used, so that they don't remain as if they were fields.
std::optional<Attribute> Take(Element& element, std::string_view name)
{
  const auto found = std::find_if(element.attributes.begin(), element.attributes.end(),
                                  [&](const Attribute& attribute) { return attribute.name == name; });
  if (found == element.attributes.end()) return std::nullopt;
  const Attribute taken = *found;
  element.attributes.erase(found);
  return taken;
}

// Finds the element for the same thing as `wanted`: an object with the same name, or a component with the
// same class and id. With `insteadOf`, a component names the class that it replaces.
Element* FindTwin(std::vector<Element>& elements, const Element& wanted)
{
  const std::string_view mark = wanted.isObject() ? "name" : "id";
  const Attribute* const replaced = wanted.Find(instead);
  const std::string_view name = replaced ? replaced->text : wanted.name;
  for (Element& element : elements) {
    // Components without an id match each other, as both ids are empty then.
    if (element.name == name && element.Get(mark) == wanted.Get(mark)) return &element;
  }
  return nullptr;
}

void MergeAttributes(Element& into, const Element& from)
{
  for (const Attribute& attribute : from.attributes) {
    // The new attribute brings its own place, so later problems point to the layout that wrote it
    // last.
    Take(into, attribute.name);
    into.attributes.push_back(attribute);
  }
}

// Returns the object itself, or the first object below it, that has such a component.
Element* FindOwner(Element& object, std::string_view component)
{
  // The object's own components come first, then the children in order, each with all that is
  // below it.
  if (std::ranges::count(object.children, component, &Element::name) > 0) return &object;
  for (Element& child : object.children) {
    Element* found = child.isObject() ? FindOwner(child, component) : nullptr;
    if (found) return found;
  }
  return nullptr;
}

// Returns the object's component of this name. Adds it if there is none.
Element& Component(Element& object, std::string_view name)
{
  const auto known = std::ranges::find(object.children, name, &Element::name);
  return known != object.children.end() ? *known
                                        : object.children.emplace_back(Element{name, {}, {}, object.place});
}

void Set(Element& component, std::string_view field, const Attribute& written)
{
  Take(component, field);
  // Keeps the place of the short form, which is where a mistake in the value was written.
  component.attributes.push_back({field, written.text, written.place});
}

}  // namespace

// The text of a file, which the XML reader changes, and the places where its lines end.
struct LayoutFiles::Source {
  const std::string* file;
  const char* begin;
  std::vector<size_t> lineEnds;

  int LineAt(size_t offset) const
  {
    return static_cast<int>(std::lower_bound(lineEnds.begin(), lineEnds.end(), offset) - lineEnds.begin()) +
           1;
  }
  Layout::Place PlaceOf(const char* text) const { return {file, LineAt(text - begin)}; }
};

LayoutFiles::LayoutFiles(std::string folder, Problems& problems)
    : folder_(std::move(folder)), problems_(problems)
{
}

const Layout* LayoutFiles::Get(const std::string& name)
{
  // The empty entry stays if reading fails, so asking again gives null at once and doesn't report
  // the same problems twice.
  const auto [known, isNew] = layouts_.emplace(name, nullptr);
  const Layout* begun = isNew ? Begun(name) : nullptr;
  if (begun) {
    // Completes a copy. Doing it in `begun_` would fix the sizes and fields before other layouts
    // could change them.
    known->second = std::make_unique<Layout>(*begun);
    if (!begun->isData()) Complete(known->second->top, {});
  }
  return known->second.get();
}

const Layout* LayoutFiles::Begun(const std::string& name)
{
  // The entry exists before the file is read. A layout that uses itself as a piece finds null
  // there and is reported, instead of being read without end. Reading may add more layouts to the
  // map, and `known` has to stay valid meanwhile.
  const auto [known, isNew] = begun_.emplace(name, nullptr);
  if (isNew) {
    auto layout = std::make_unique<Layout>();
    layout->texts = texts_;
    if (Read(name, *layout)) known->second = std::move(layout);
  }
  return known->second.get();
}

// Stores a new text and returns a view of it. A short string lies inside the string object itself,
// so even moving that object would break the view.
std::string_view LayoutFiles::Keep(std::string text)
{
  return texts_->emplace_back(std::move(text));
}

bool LayoutFiles::Read(const std::string& name, Layout& layout)
{
  // The path is kept as well, since each place in the layout points to it.
  texts_->push_back(folder_ + "/" + name + ".xml");
  const std::string& file = texts_->back();
  auto text = Files::Read(file);
  // Says nothing about a missing file; a layout that wanted it as a piece reports this in
  // `AddObject`.
  if (!text) return false;
  texts_->push_back(std::move(*text));
  std::string& buffer = texts_->back();
  Source source{&file, buffer.data(), {}};
  // Must happen before parsing, which writes into the buffer and may overwrite line ends.
  for (size_t i = 0; i < buffer.size(); i++) {
    if (buffer[i] == '\n') source.lineEnds.push_back(i);
  }
  pugi::xml_document document;
  const auto result = document.load_buffer_inplace(buffer.data(), buffer.size());
  if (!result) {
    problems_.Add(file, source.LineAt(result.offset), result.description());
    return false;
  }
  const pugi::xml_node top = document.document_element();
  std::vector<Element> made;
  ReadNode(top, source, made);
  // A `repeat` at the top can give several objects or, with a bad range, none. A layout needs
  // exactly one.
  if (made.size() != 1) return false;
  layout.top = std::move(made.front());
  return true;
}

void LayoutFiles::ReadNode(const pugi::xml_node& node, const Source& source, std::vector<Element>& siblings)
{
  if (node.type() != pugi::node_element) {
    const std::string_view text = node.value();
    // Skips the white space in front, so that the problem names the line where the text really
    // begins.
    problems_.Add(source.PlaceOf(text.data() + text.find_first_not_of(" \t\r\n")),
                  "text has no meaning here");
    return;
  }
  Element element{node.name(), {}, {}, source.PlaceOf(node.name())};
  for (const auto& attribute : node.attributes()) {
    const Attribute read{attribute.name(), attribute.value(), source.PlaceOf(attribute.name())};
    if (element.Find(read.name)) {
      problems_.Add(read.place, "\"" + std::string(read.name) + "\" is written twice");
    }
    element.attributes.push_back(read);
  }
  // Children come first, so the inside of an object is finished before the object is merged or
  // repeated. With one `repeat` inside another, "{n}" therefore belongs to the inner one.
  for (const auto& child : node.children()) ReadNode(child, source, element.children);
  if (element.isObject()) {
    AddObject(std::move(element), siblings);
  } else {
    siblings.push_back(std::move(element));
  }
}

void LayoutFiles::AddObject(Element object, std::vector<Element>& siblings)
{
  if (object.Get("name").empty()) problems_.Add(object.place, "an object needs a name");
  const auto range = Take(object, "repeat");
  // Without a place, a piece or a range, the object seems to change a part that exists already.
  // `Merge` reports it if there is no such part.
  if (!range && !object.Find("at") && !object.Find("is")) changes_.insert(object.name.data());
  if (const auto piece = Take(object, "is")) {
    const Layout* begun = Begun(std::string(piece->text));
    if (!begun || !begun->top.isObject()) {
      problems_.Add(piece->place, "there is no layout \"" + std::string(piece->text) + "\" to begin with");
    } else {
      // A copy, so that the piece stays as it was for its other users.
      Element whole = begun->top;
      whole.place = object.place;
      // The top of the piece may be in `changes_` itself. Under its old name, this new object
      // would be taken for a change.
      whole.name = object.name;  // `changes_` knows elements by the address of this text
      Merge(whole, object);
      object = std::move(whole);
    }
  }
  if (range) {
    Repeat(object, *range, siblings);
  } else {
    siblings.push_back(std::move(object));
  }
}

// Merges into a piece what a layout writes inside the element with `is`. This changes parts of the piece or
// adds new ones.
void LayoutFiles::Merge(Element& into, const Element& from)
{
  MergeAttributes(into, from);
  for (const Element& child : from.children) {
    // Looked up anew for each child, because adding a part below may move the others.
    Element* twin = FindTwin(into.children, child);
    if (!twin) {
      if (changes_.contains(child.name.data())) {
        problems_.Add(child.place, "there is no part \"" + std::string(child.Get("name")) +
                                       "\" to change; a new one has a place, be it at=\"0 0\"");
      }
      Element& added = into.children.emplace_back(child);
      if (const auto replaced = Take(added, instead))
        problems_.Add(child.place, "there is no " + std::string(replaced->text) + " to replace");
    } else if (child.isObject()) {
      Merge(*twin, child);
    } else {
      // In a component, a record or list that is written here replaces the old one as a whole.
      twin->name = child.name;
      MergeAttributes(*twin, child);
      // The merge above has copied this mark too, but it is no field.
      Take(*twin, instead);
      for (const Element& field : child.children) {
        std::erase_if(twin->children, [&](const Element& old) { return old.name == field.name; });
        twin->children.push_back(field);
      }
    }
  }
}

void LayoutFiles::Repeat(const Element& object, const Attribute& range, std::vector<Element>& siblings)
{
  const auto ends = Text::Split(range.text, "-");
  const auto first = Text::ToNumber<int>(ends.front()), last = Text::ToNumber<int>(ends.back());
  // A minus sign would split the text into more than two parts, so both ends are at least 0 and
  // the subtraction can't overflow.
  if (ends.size() != 2 || !first || !last || *last < *first || *last - *first >= mostCopies) {
    return problems_.Add(range.place, "\"" + std::string(range.text) + "\" is no range such as 1-8");
  }
  // Has to look at the original, as the copies have their numbers filled in already. "Star" with
  // 1-3 gives Star1, Star2 and Star3, and "Star{n}b" gives Star1b and so on. Different names let
  // other layouts change a single copy.
  const bool isNumbered = object.Get("name").find("{n}") != std::string_view::npos;
  for (int i = *first; i <= *last; i++) {
    Element copy = object;
    const std::string number = std::to_string(i);
    PutEverywhere(copy, "n", number);
    for (Attribute& attribute : copy.attributes) {
      if (attribute.name == "name" && !isNumbered)
        attribute.text = Keep(std::string(attribute.text) + number);
    }
    siblings.push_back(std::move(copy));
  }
}

// Sets the field in the first such component of the object. Returns the object that has this component.
Element* LayoutFiles::SetFirst(Element& object, std::string_view component, std::string_view field,
                               const Attribute& written)
{
  // The component may be deeper inside, so a text written on a button can reach the label within
  // it.
  Element* owner = FindOwner(object, component);
  if (owner) {
    Set(Component(*owner, component), field, written);
  } else {
    problems_.Add(written.place,
                  "there is no " + std::string(component) + " for \"" + std::string(written.text) + "\"");
  }
  return owner;
}

void LayoutFiles::Put(Element& element, std::string_view name, std::string_view value)
{
  for (Attribute& attribute : element.attributes) {
    // Saves storing a new copy of each text that has no formula.
    if (attribute.text.find('{') == std::string_view::npos) continue;
    attribute.text = Keep(Formulas::Put(attribute.text, name, value));
  }
}

void LayoutFiles::PutEverywhere(Element& element, std::string_view name, std::string_view value)
{
  Put(element, name, value);
  for (Element& child : element.children) PutEverywhere(child, name, value);
}

// Replaces the short forms that other layouts could still change until now. `size` is the size of the object
// around this one.
void LayoutFiles::Complete(Element& object, Size size)
{
  // The object around this one has filled in its own size by now. Inside 640 x 400, "{w-40} 100"
  // arrives as "600 100", and the children then get w = 600. Without a valid size of its own, an
  // object passes on the one from outside.
  if (const auto own = Take(object, "size")) {
    const auto sides = Text::Split(own->text, " ");
    if (sides.size() != 2 || !Text::ToNumber<float>(sides[0]) || !Text::ToNumber<float>(sides[1])) {
      problems_.Add(own->place, "\"" + std::string(own->text) + "\" is no size such as 640 400");
    } else {
      size = {{"w", sides[0]}, {"h", sides[1]}};
    }
  }
  if (const auto sprite = Take(object, "sprite")) SetFirst(object, "Sprite", "spriteName", *sprite);
  if (const auto text = Take(object, "text")) {
    Element* owner = SetFirst(object, "Label", "text", *text);
    // Goes to the object that has the label, which may be a different one than the object with the
    // short form.
    if (owner) Component(*owner, "UIAutoChangeLanguage");
  }
  // Unlike a sprite or label, a missing listener is added, and to this very object.
  if (const auto onClick = Take(object, "onClick"))
    Set(Component(object, "EventListener"), "onClick", *onClick);
  for (Element& child : object.children) {
    for (const auto& [name, value] : size) {
      if (child.isObject()) {
        // Fills in only the child's own attributes, among them its `size`, which `Complete` reads
        // next.
        Put(child, name, value);  // objects inside may have a size of their own
      } else {
        PutEverywhere(child, name, value);
      }
    }
    if (child.isObject()) Complete(child, size);
  }
}
