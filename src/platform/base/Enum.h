#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The names and values of an enum, in the order of declaration.
struct EnumInfo {
  std::string name;
  std::vector<std::pair<std::string, int>> members;

  // The list as it is declared: "None, PopUp, Cover = 5".
  EnumInfo(std::string_view name, std::string_view list);
  const std::string& NameOf(int value) const;  // "" when the value has no name
  std::optional<int> ValueOf(std::string_view name) const;
};

// ENUM(PanelMode, None, PopUp, Cover = 5) declares an enum class whose names are known at run time. They are
// read from the text of the list, so values must be plain numbers. This compiles faster than other ways.
// MEMBER_ENUM does the same inside a class.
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
