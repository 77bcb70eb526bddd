#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/base/Macros.h"

// The enumerators of an enum by name, in order of declaration.
struct EnumInfo {
  std::string name;
  std::vector<std::pair<std::string, int>> members;

  EnumInfo(std::string_view name, std::string_view list, std::vector<int> values);
  const std::string& NameOf(int value) const;  // "" for a value without a name
  std::optional<int> ValueOf(std::string_view name) const;
};

// ENUM(PanelMode, None, PopUp, Cover = 5) declares an enum class whose names are known at run time.
// MEMBER_ENUM does the same inside a class.
#define ENUM(Name, ...) ENUM_DECLARATION(inline, Name, __VA_ARGS__)
#define MEMBER_ENUM(Name, ...) ENUM_DECLARATION(friend, Name, __VA_ARGS__)
#define ENUM_DECLARATION(how, Name, ...)                                                               \
  enum class Name { __VA_ARGS__ };                                                                     \
  how const EnumInfo& DescribeEnum(Name)                                                               \
  {                                                                                                    \
    static const EnumInfo info(#Name, #__VA_ARGS__, {FOR_EACH(ENUM_MEMBER_VALUE, Name, __VA_ARGS__)}); \
    return info;                                                                                       \
  }
#define ENUM_MEMBER_VALUE(Name, member) static_cast<int>((EnumMember<Name>)Name::member),

// Reads "Cover = 5" as the enumerator alone: the assignment does nothing.
template <class E>
struct EnumMember {
  E value;
  constexpr explicit EnumMember(E value) : value(value) {}
  constexpr const EnumMember& operator=(long long) const { return *this; }
  constexpr explicit operator int() const { return static_cast<int>(value); }
};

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
