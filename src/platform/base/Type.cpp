/*
 * Reads values from text according to the kind of their `Type`. `Type::Read` chooses a helper, and
 * lists come back to it for each element. The helpers check the text before they store anything,
 * so a failed read leaves the old value.
 */
#include "platform/base/Type.h"

#include "platform/base/Text.h"

namespace {

template <class T>
bool ReadNumber(void* value, std::string_view text)
{
  const auto number = Text::ToNumber<T>(text);
  if (number) *static_cast<T*>(value) = *number;
  return number.has_value();
}

// A vector is stored as its numbers only.
template <size_t N>
bool ReadVector(void* value, std::string_view text, int least = 1)
{
  float numbers[N];
  // Starts from the current numbers, so those that `ReadNumbers` doesn't fill are kept, and works
  // on a copy, so a failure changes nothing.
  std::copy_n(static_cast<const float*>(value), N, numbers);
  if (ReadNumbers(text, numbers) < least) return false;
  std::copy_n(numbers, N, static_cast<float*>(value));
  return true;
}

bool ReadBool(void* value, std::string_view text)
{
  // Only these exact words count; "Yes" or "true" fails.
  if (text != "yes" && text != "no") return false;
  *static_cast<bool*>(value) = text == "yes";
  return true;
}

bool ReadColor(void* value, std::string_view text)
{
  bool isColor = false;
  const Color color = Color::FromHex(text, &isColor);
  if (isColor) *static_cast<Color*>(value) = color;
  return isColor;
}

bool ReadEnum(const Type& type, void* value, std::string_view text)
{
  const auto member = type.enumeration ? type.enumeration().ValueOf(text) : std::nullopt;
  if (member) type.set(value, Value(*member));
  return member.has_value();
}

bool ParseList(const Type& type, void* list, std::string_view text)
{
  // `Split` would give one empty part for an empty text, but that means an empty list here. A
  // final ";" does add an empty element.
  const auto parts = Text::Trim(text).empty() ? std::vector<std::string>() : Text::Split(text, ";");
  // Elements go into a new list first, so one bad element doesn't leave `list` half changed.
  const auto read = type.make();
  if (type.resize) {
    type.resize(read.get(), parts.size());
  } else if (type.count(list) != parts.size()) {
    return false;
  }
  for (size_t i = 0; i < parts.size(); i++) {
    if (!type.element().Read(type.at(read.get(), i), Text::Trim(parts[i]))) return false;
  }
  type.assign(list, read.get());
  return true;
}

}  // namespace

bool Type::Read(void* value, std::string_view text) const
{
  switch (kind) {
    case Kind::Bool:
      return ReadBool(value, text);
    case Kind::Int:
      return ReadNumber<std::int32_t>(value, text);
    case Kind::Long:
      return ReadNumber<std::int64_t>(value, text);
    case Kind::Float:
      return ReadNumber<float>(value, text);
    case Kind::Double:
      return ReadNumber<double>(value, text);
    case Kind::Text:
      *static_cast<std::string*>(value) = text;
      return true;
    case Kind::Enum:
      return ReadEnum(*this, value, text);
    case Kind::Vec2:
      return ReadVector<2>(value, text);
    case Kind::Vec3:
      return ReadVector<3>(value, text);
    case Kind::Vec4:
      return ReadVector<4>(value, text);
    case Kind::Rect:
      // A rectangle needs all four numbers, while a vector accepts fewer.
      return ReadVector<4>(value, text, 4);
    case Kind::Color:
      return ReadColor(value, text);
    case Kind::Record:
      return readText && readText(value, text);
    case Kind::List:
      return make && assign && ParseList(*this, value, text);
    default:
      return false;
  }
}

std::shared_ptr<void> types::Own(void* made, void (*destroy)(void*))
{
  // A `void` pointer can't be deleted by itself, so the caller's function, which knows the real
  // type, goes along as the deleter.
  return {made, destroy};
}
