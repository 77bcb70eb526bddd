#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The enumerators of an enum by name, in order of declaration.
struct EnumInfo {
  std::string name;
  std::vector<std::pair<std::string, int>> members;

  EnumInfo(std::string_view name, std::string_view list);  // as declared: "None, PopUp, Cover = 5"
  const std::string& NameOf(int value) const;              // "" for a value without a name
  std::optional<int> ValueOf(std::string_view name) const;
};

// ENUM(PanelMode, None, PopUp, Cover = 5) declares an enum class whose names are known at run time. They are
// read from its text, so values are plain numbers: each file that knows the enum would compile any other
// list. MEMBER_ENUM does the same inside a class.
#define ENUM(Name, ...) ENUM_DECLARATION(inline, Name, __VA_ARGS__)
#define MEMBER_ENUM(Name, ...) ENUM_DECLARATION(friend, Name, __VA_ARGS__)
#define ENUM_DECLARATION(how, Name, ...)             \
  enum class Name { __VA_ARGS__ };                   \
  how const EnumInfo& DescribeEnum(Name)             \
  {                                                  \
    static const EnumInfo info(#Name, #__VA_ARGS__); \
    return info;                                     \
  }

template <class E>
const std::string& EnumName(E value)
{
  return DescribeEnum(E()).NameOf(static_cast<int>(value));
}
template <class E>
std::optional<E> EnumValue(std::string_view name)
{
  const auto value = DescribeEnum(E()).ValueOf(name);
  return value ? std::optional<E>(static_cast<E>(*value)) : std::nullopt;
}
