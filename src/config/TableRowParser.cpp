#include "config/TableRowParser.h"

namespace KelEngine::Table {

namespace {

const std::string& Filled(const std::string& cell, const std::string& otherwise)
{
  return cell.empty() ? otherwise : cell;
}

template <class T>
std::vector<T> List(const std::string& text)
{
  std::vector<T> values;
  if (text.empty()) return values;
  for (const std::string& part : Text::Split(text, ",")) {
    values.push_back(TableRowParser::ConvertString<T>(part));
  }
  return values;
}

}  // namespace

std::string TableRowParser::Get_String(const std::string& cell, const std::string& otherwise)
{
  return Filled(cell, otherwise);
}
std::string TableRowParser::Get_string(const std::string& cell, const std::string& otherwise)
{
  return Filled(cell, otherwise);
}
std::int32_t TableRowParser::Get_Int32(const std::string& cell, const std::string& otherwise)
{
  return ConvertString<std::int32_t>(Filled(cell, otherwise));
}
std::int32_t TableRowParser::Get_int(const std::string& cell, const std::string& otherwise)
{
  return ConvertString<std::int32_t>(Filled(cell, otherwise));
}
std::uint32_t TableRowParser::Get_uint(const std::string& cell, const std::string& otherwise)
{
  return ConvertString<std::uint32_t>(Filled(cell, otherwise));
}
std::uint16_t TableRowParser::Get_ushort(const std::string& cell, const std::string& otherwise)
{
  return ConvertString<std::uint16_t>(Filled(cell, otherwise));
}
std::uint8_t TableRowParser::Get_byte(const std::string& cell, const std::string& otherwise)
{
  return ConvertString<std::uint8_t>(Filled(cell, otherwise));
}
double TableRowParser::Get_double(const std::string& cell, const std::string& otherwise)
{
  return ConvertString<double>(Filled(cell, otherwise));
}
float TableRowParser::Get_float(const std::string& cell, const std::string& otherwise)
{
  return ConvertString<float>(Filled(cell, otherwise));
}

bool TableRowParser::Get_bool(const std::string& cell, const std::string& otherwise)
{
  const std::string word = Text::ToLower(Text::Trim(Filled(cell, otherwise)));
  if (word == "true" || word == "false") return word == "true";
  return ConvertString<std::int32_t>(word) != 0;
}
bool TableRowParser::Get_Boolean(const std::string& cell, const std::string& otherwise)
{
  return Get_bool(cell, otherwise);
}

std::vector<std::int32_t> TableRowParser::Get_int_array(const std::string& cell, const std::string& otherwise)
{
  return List<std::int32_t>(Filled(cell, otherwise));
}
std::vector<std::uint16_t> TableRowParser::Get_ushort_array(const std::string& cell,
                                                            const std::string& otherwise)
{
  return List<std::uint16_t>(Filled(cell, otherwise));
}
std::vector<std::string> TableRowParser::Get_string_array(const std::string& cell,
                                                          const std::string& otherwise)
{
  return Text::Split(Filled(cell, otherwise), ",");
}
OrderedMap<std::string, std::int32_t> TableRowParser::Get_Dictionary_string_int(const std::string& cell,
                                                                                const std::string& otherwise)
{
  return GetDictionary<std::string, std::int32_t>(cell, otherwise);
}

std::vector<std::pair<std::string, std::string>> TableRowParser::Pairs(const std::string& text)
{
  std::vector<std::pair<std::string, std::string>> pairs;
  for (const std::string& entry : Text::Split(text, ",")) {
    auto parts = Text::Split(entry, ":");
    std::erase(parts, "");
    if (parts.empty()) continue;
    if (parts.size() == 1) throw TableError("no value: " + entry);
    pairs.emplace_back(parts[0], parts[1]);
  }
  return pairs;
}

}  // namespace KelEngine::Table
