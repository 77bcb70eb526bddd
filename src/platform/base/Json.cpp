#include "platform/base/Json.h"

#include <stdexcept>

void FailJson()
{
  throw std::out_of_range("a member that a JSON value lacks was asked for");
}

namespace {

// Writing a value calls itself for each level: a hostile text of a million brackets would use up the stack.
bool IsTooDeep(std::string_view text)
{
  constexpr int deepest = 200;
  int depth = 0;
  bool isQuoted = false;
  for (size_t i = 0; i < text.size(); i++) {
    const char c = text[i];
    if (c == '"') isQuoted = !isQuoted;
    if (isQuoted) {
      if (c == '\\') i++;
    } else if (c == '[' || c == '{') {
      if (++depth > deepest) return true;
    } else if (c == ']' || c == '}') {
      depth--;
    }
  }
  return false;
}

}  // namespace

std::optional<Json> ParseJson(std::string_view text)
{
  if (IsTooDeep(text)) return std::nullopt;
  Json json = Json::parse(text, nullptr, false);
  if (json.is_discarded()) return std::nullopt;
  return json;
}

std::string JsonText(const Json& json, int indent)
{
  return json.dump(indent, ' ', false, Json::error_handler_t::replace);
}

const Json& JsonMember(const Json& object, std::string_view name)
{
  static const Json none;
  if (!object.is_object()) return none;
  const auto member = object.find(name);
  return member == object.end() ? none : *member;
}
