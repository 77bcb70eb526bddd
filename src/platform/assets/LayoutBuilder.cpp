/*
 * Builds a template or a data asset from a layout tree. For a template, the first pass makes all
 * objects and components and notes the element of each component; the second fills the fields from
 * these notes, so a path can lead to an object written further down. Plain data needs only the
 * filling. SetField finds the memory of a field, then ReadText handles an attribute and
 * ReadElement a child element, and both choose by the kind of the type and descend into nested
 * values. A wrong field is reported and the rest is still read.
 */
#include "platform/assets/LayoutBuilder.h"

#include <algorithm>

#include "platform/assets/WrittenCall.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/drawing/Image.h"

namespace {

std::string Quoted(std::string_view text)
{
  return "\"" + std::string(text) + "\"";
}

// Describes for an error message which text was expected.
std::string Wanted(const Type& type)
{
  using Kind = Type::Kind;
  switch (type.kind) {
    case Kind::Bool:
      return "yes or no";
    case Kind::Int:
    case Kind::Long:
      return "a whole number";
    case Kind::Float:
    case Kind::Double:
      return "a number";
    case Kind::Vec2:
      return "at most two numbers";
    case Kind::Vec3:
      return "at most three numbers";
    case Kind::Vec4:
      return "at most four numbers";
    case Kind::Rect:
      return "four numbers";
    case Kind::Color:
      return "a colour such as #ffcc00";
    case Kind::Enum: {
      if (!type.enumeration) return "anything that can be written";
      std::string names = "one of";
      for (const auto& member : type.enumeration().members) names += " " + member.first;
      return names;
    }
    case Kind::Record:
    case Kind::Pointer:
    case Kind::Map:
      return type.readText ? "in the form of a " + type.record().name : "written as an element of its own";
    default:
      return "anything that can be written";
  }
}

}  // namespace

LayoutBuilder::LayoutBuilder(FindAsset findAsset, Report report)
    : findAsset_(std::move(findAsset)), report_(std::move(report))
{
}

TemplatePtr LayoutBuilder::Build(const Layout& layout)
{
  // These notes point into the layout, so the caller must keep the layout alive while it uses the
  // elements from components().
  made_.clear();
  template_ = std::make_shared<Template>();
  template_->root = Object::NewTemplate("");
  // A single object becomes the root itself. For a scene the root is an extra object without a
  // name that holds the scene's objects.
  if (layout.top.isObject()) {
    MakeObject(layout.top, *template_->root);
  } else {
    MakeChildren(layout.top, *template_->root);
  }
  for (const Made& made : made_) {
    SetFields(*made.element, made.component->typeInfo(), made.component.get(),
              made.component->object().get());
  }
  return std::exchange(template_, nullptr);
}

AssetPtr LayoutBuilder::BuildData(const Layout& layout)
{
  const TypeInfo* type = TypeInfo::Find(layout.top.name);
  if (!type || !type->makeAsset) {
    report_(layout.top.place, "there is no kind of data " + std::string(layout.top.name));
    return {};
  }
  auto data = type->makeAsset();
  // The cast gives the address of the whole object, which can differ from that of its Asset part.
  // The null object makes FindObject refuse paths.
  SetFields(layout.top, *type, dynamic_cast<void*>(data.get()), nullptr);
  return data;
}

void LayoutBuilder::MakeObject(const Layout::Element& element, Object& object)
{
  for (const auto& [name, text, place] : element.attributes) {
    const auto read = [&, text = text, place = place](auto& value) {
      if (!TypeOf<std::decay_t<decltype(value)>>().Read(&value, text)) {
        report_(place, Quoted(text) + " isn't " + Wanted(TypeOf<std::decay_t<decltype(value)>>()));
      }
    };
    if (name == "name") {
      object.name = text;
    } else if (name == "at") {
      read(object.localPosition);
    } else if (name == "scale") {
      read(object.localScale);
      // A single number counts for all axes.
      if (text.find(' ') == std::string_view::npos) {
        // "2" becomes 2 2 2, while "2 3" has a space and stays as it was read.
        object.localScale.y = object.localScale.z = object.localScale.x;
      }
    } else if (name == "turn") {
      read(object.localRotation.z);
    } else if (name == "active") {
      bool isActive = true;
      read(isActive);
      object.SetActive(isActive);
    } else if (name == "tag") {
      object.tag = text;
    } else if (name == "layer") {
      object.SetLayer(std::string(text));
    } else {
      report_(place, "an object has no " + Quoted(name));
    }
  }
  MakeChildren(element, object);
}

void LayoutBuilder::MakeChildren(const Layout::Element& element, Object& object)
{
  for (const auto& child : element.children) {
    if (child.isObject()) {
      const auto made = Object::NewTemplate("");
      made->SetParent(&object);
      MakeObject(child, *made);
    } else {
      MakeComponent(child, object);
    }
  }
}

void LayoutBuilder::MakeComponent(const Layout::Element& element, Object& object)
{
  const TypeInfo* type = TypeInfo::Find(element.name);
  const auto component = type ? object.Add(*type) : Ref<Component>();
  if (!component) return report_(element.place, "there is no component " + std::string(element.name));
  component->id = element.Get("id");
  // The fields wait until all objects exist. The id is set already, so ReadThing can find the
  // component by it in whatever order they are written.
  made_.push_back({component, &element});
}

void LayoutBuilder::SetFields(const Layout::Element& element, const TypeInfo& type, void* record,
                              Object* object)
{
  for (const auto& attribute : element.attributes) {
    // In a tracked type the id is no field to set; in others it is looked up like any other name.
    if (attribute.name == "id" && type.isTracked) continue;
    const Target target{object, &attribute.place};
    SetField(type, record, target, attribute.name,
             [&](const Type& fieldType, void* value) { ReadText(attribute.text, fieldType, value, target); });
  }
  for (const auto& child : element.children) {
    SetField(type, record, {object, &child.place}, child.name,
             [&](const Type& fieldType, void* value) { ReadElement(child, fieldType, value, object); });
  }
}

void LayoutBuilder::SetField(const TypeInfo& type, void* record, const Target& target, std::string_view name,
                             const std::function<void(const Type& type, void* value)>& set)
{
  const Field* field = type.FindField(name);
  if (!field) return Complain(target, type.name + " has no " + Quoted(name));
  if (!field->isProperty()) return set(*field->type, field->In(record));
  // A property can't be set in place, so a temporary value is filled and written back. It starts
  // with the current value, so a record element that names only some fields keeps the others.
  const auto value = field->type->make();
  field->read(record, value.get());
  set(*field->type, value.get());
  field->write(record, value.get());
}

void LayoutBuilder::ReadElement(const Layout::Element& element, const Type& type, void* value, Object* object)
{
  using Kind = Type::Kind;
  const Target target{object, &element.place};
  // The text form goes first, so a record that has one may be written with a value attribute or
  // with its fields. Without readText, lists, maps and records don't treat value as their text.
  if (const auto* text = type.readText ? element.Find("value") : nullptr) {
    ReadText(text->text, type, value, {object, &text->place});
  } else if (type.kind == Kind::List || type.kind == Kind::Map) {
    ReadItems(element, type, value, object);
  } else if (type.kind == Kind::Record) {
    SetFields(element, type.record(), value, object);
  } else if (type.kind == Kind::Pointer) {
    // The fields are set in the record that create returns, not in the pointer itself.
    SetFields(element, type.record(), type.create(value), object);
  } else if (const auto* text = element.Find("value")) {
    ReadText(text->text, type, value, {object, &text->place});
  } else {
    Complain(target, std::string(element.name) + " has no value");
  }
}

void LayoutBuilder::ReadItems(const Layout::Element& element, const Type& type, void* value, Object* object)
{
  const size_t count = element.children.size();
  if (type.kind == Type::Kind::List) {
    // The size is set before any item is read, because a later resize could invalidate the
    // addresses from type.at. A list without resize has a fixed size: three children for four
    // places are reported, and no item is read.
    if (type.resize) type.resize(value, count);
    if (type.count(value) != count) {
      return report_(element.place, "it needs " + std::to_string(type.count(value)) + " items");
    }
  }
  for (size_t i = 0; i < count; i++) {
    const auto& item = element.children[i];
    if (item.name != "item") {
      report_(item.place, "a list holds items, no " + Quoted(item.name));
    } else if (type.kind == Type::Kind::List) {
      ReadElement(item, type.element(), type.at(value, i), object);
    } else if (void* place = type.put(value, item.Get("key"))) {
      // The key isn't part of the value, and SetFields would look for a field of that name, so a
      // copy without it is read.
      Layout::Element withoutKey = item;
      std::erase_if(withoutKey.attributes, [](const auto& attribute) { return attribute.name == "key"; });
      ReadElement(withoutKey, type.element(), place, object);
    } else {
      report_(item.place, Quoted(item.Get("key")) + " is no key of this map");
    }
  }
}

void LayoutBuilder::ReadText(std::string_view text, const Type& type, void* value, const Target& target)
{
  using Kind = Type::Kind;
  if (type.kind == Kind::Thing) {
    ReadThing(text, type, value, target);
  } else if (type.kind == Kind::Asset) {
    ReadAsset(text, type, value, target);
  } else if (type.kind == Kind::Event || type.kind == Kind::Callback) {
    ReadBinding(text, type, value, target);
  } else if (type.kind == Kind::List) {
    ReadList(text, type, value, target);
  } else if (!type.Read(value, text)) {
    Complain(target, Quoted(text) + " isn't " + Wanted(type));
  }
}

void LayoutBuilder::ReadList(std::string_view text, const Type& type, void* value, const Target& target)
{
  // Blank text means an empty list, not one empty entry. "1; 2" gives two entries. Every semicolon
  // splits here, so a list inside a list gets at most one entry from each part.
  const auto parts = Text::Trim(text).empty() ? std::vector<std::string>() : Text::Split(text, ";");
  if (type.resize) type.resize(value, parts.size());
  if (type.count(value) != parts.size()) {
    return Complain(target, "it needs " + std::to_string(type.count(value)) + " entries");
  }
  for (size_t i = 0; i < parts.size(); i++) {
    ReadText(Text::Trim(parts[i]), type.element(), type.at(value, i), target);
  }
}

void LayoutBuilder::ReadThing(std::string_view text, const Type& type, void* value, const Target& target)
{
  // Cuts at the last #: "a/b#x" gives the path "a/b" and the id "x". Without # the mark is the
  // length of the text, so all of it is the path and the id is empty.
  const size_t mark = std::min(text.rfind('#'), text.size());
  const auto id = text.substr(std::min(mark + 1, text.size()));
  Object* object = FindObject(text.substr(0, mark), target);
  if (!object) return;
  // Without an id the object itself is tried first, then its components in order until setThing
  // accepts one. With an id only components count.
  if (id.empty() && type.setThing(value, object)) return;
  for (const auto& component : object->components()) {
    if ((id.empty() || component->id == id) && type.setThing(value, component.get())) return;
  }
  Complain(target, Quoted(text) + " has no " + (type.record ? type.record().name : "such component"));
}

Object* LayoutBuilder::FindObject(std::string_view path, const Target& target)
{
  Object* object = target.object;
  // Plain data ends here, so the code below can rely on template_ being set.
  if (!object) {
    Complain(target, "data has no objects");
    return nullptr;
  }
  if (path.starts_with('@')) {
    const auto other = std::dynamic_pointer_cast<Template>(findAsset_(path.substr(1)));
    if (!other) {
      Complain(target, "there is no layout " + Quoted(path.substr(1)));
      return nullptr;
    }
    // The field will refer to the other template, so this share keeps that one alive. All the text
    // after @ names the layout; no steps lead further into it.
    template_->uses.push_back(other);
    return other->root.get();
  }
  // A leading slash starts at the root, whose own name isn't part of the path. The loop skips
  // empty parts, so an empty path means the starting object. "../Lamp" goes to the parent and
  // looks for Lamp from there.
  if (path.starts_with('/')) object = template_->root.get();
  for (const auto& part : Text::Split(path, "/")) {
    if (part.empty() || part == ".") continue;
    object = part == ".." ? object->parent().get() : object->Find(part).get();
    if (object) continue;
    Complain(target, Quoted(path) + " leads to no object");
    return nullptr;
  }
  return object;
}

void LayoutBuilder::ReadAsset(std::string_view text, const Type& type, void* value, const Target& target)
{
  const AssetPtr asset = findAsset_(text);
  if (!asset) return Complain(target, "there is no " + Quoted(text));
  if (type.setAsset(value, asset)) return;
  const auto texture = std::dynamic_pointer_cast<Texture>(asset);
  // When the field refuses a texture, an Image of the whole texture is tried, so a field for an
  // image can name the picture file directly.
  if (texture && type.setAsset(value, std::const_pointer_cast<Image>(Image::Whole(texture)))) return;
  Complain(target, Quoted(text) + " is of another kind");
}

void LayoutBuilder::ReadBinding(std::string_view text, const Type& type, void* value, const Target& target)
{
  const auto calls = WrittenCall::ReadAll(text);
  if (!calls || !type.bind) return Complain(target, Quoted(text) + " isn't a call such as \"Path:Method\"");
  for (const auto& call : *calls) {
    Object* object = FindObject(call.path, target);
    if (!object) continue;
    const auto& components = object->components();
    // Takes the first component that has the method and, if one is named, the class. When the
    // arguments don't suit it, later components aren't tried.
    const auto receiver = std::find_if(components.begin(), components.end(),
                                       [&](const auto& component) { return call.IsFor(*component); });
    if (receiver == components.end()) {
      Complain(target, "no component of " + Quoted(call.path) + " has a method " + Quoted(call.method));
    } else if (const auto binding = call.BindTo(**receiver)) {
      type.bind(value, *binding);
    } else {
      Complain(target, Quoted(call.method) + " takes other arguments");
    }
  }
}
