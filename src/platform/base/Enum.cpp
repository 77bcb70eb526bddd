/*
 * Builds a table of names and numbers from the text of an enum's list and searches it from the
 * start in both directions. When two names share a value, NameOf gives the first.
 */
#include "platform/base/Enum.h"

#include "platform/base/Text.h"

EnumInfo::EnumInfo(std::string_view name, std::string_view list) : name(name)
{
  // Counts as the language does: "None, PopUp, Cover = 5" gives 0, 1 and 5, and a further name
  // would get 6.
  int next = 0;
  for (const std::string& member : Text::Split(list, ",")) {
    const size_t sign = std::min(member.find('='), member.size());
    if (sign < member.size()) next = Text::ToNumber<int>(member.substr(sign + 1)).value();
    members.emplace_back(Text::Trim(std::string_view(member).substr(0, sign)), next++);
  }
}

const std::string& EnumInfo::NameOf(int value) const
{
  static const std::string none;
  for (const auto& member : members) {
    if (member.second == value) return member.first;
  }
  return none;
}

std::optional<int> EnumInfo::ValueOf(std::string_view name) const
{
  for (const auto& member : members) {
    if (member.first == name) return member.second;
  }
  return std::nullopt;
}
