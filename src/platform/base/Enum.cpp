#include "platform/base/Enum.h"

EnumInfo::EnumInfo(std::string_view name, std::string_view list, std::vector<int> values) : name(name)
{
  for (int value : values) {
    const size_t comma = std::min(list.find(','), list.size());
    std::string_view member = list.substr(0, comma);
    member = member.substr(0, member.find('='));
    member.remove_prefix(std::min(member.find_first_not_of(" \n\t"), member.size()));
    member = member.substr(0, member.find_last_not_of(" \n\t") + 1);
    members.emplace_back(member, value);
    list.remove_prefix(std::min(comma + 1, list.size()));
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
