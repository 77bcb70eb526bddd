/*
 * Writes a guild id as lowercase hexadecimal text and reads it back in either case: 255 gives ff,
 * and FF gives 255.
 */
#include "guild/members/COCIdExtension.h"

#include <charconv>
#include <cstdint>
#include <sstream>

std::string COCIdExtension::ToCOCTag(int cocId)
{
  std::ostringstream tag;
  tag << std::hex << cocId;
  return tag.str();
}

int COCIdExtension::ToCOCId(const std::string& cocTag)
{
  constexpr int hexadecimal = 16;
  std::uint32_t id = 0;
  const char* const end = cocTag.data() + cocTag.size();
  const auto [read, error] = std::from_chars(cocTag.data(), end, id, hexadecimal);
  // `from_chars` stops at the first character it can't use, so 12g fails here instead of giving
  // 18.
  return error == std::errc() && read == end ? static_cast<int>(id) : -1;
}
