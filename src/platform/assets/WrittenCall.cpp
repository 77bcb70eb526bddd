/*
 * Reads the calls written for an event and ties them to methods. ReadAll splits the text into
 * calls and their parts without knowing any component. IsFor then tells whether a component has
 * the method, and BindTo chooses what each written argument means by trying its meanings against
 * the method's parameters. LayoutBuilder asks IsFor first and calls BindTo only on the component
 * found.
 */
#include "platform/assets/WrittenCall.h"

#include "platform/base/Reflection.h"
#include "platform/base/Text.h"

namespace {

// Splits the text at `separator`, but not inside brackets and quotes.
std::vector<std::string> SplitOutside(std::string_view text, char separator)
{
  // Starts with one empty part, so empty text or a semicolon at the end leaves an empty part,
  // which ReadOne refuses.
  std::vector<std::string> parts(1);
  int depth = 0;
  bool isQuoted = false;
  for (const char c : text) {
    if (c == '\'') isQuoted = !isQuoted;
    if (!isQuoted) depth += (c == '(') - (c == ')');
    if (c == separator && depth == 0 && !isQuoted) {
      parts.emplace_back();
    } else {
      parts.back() += c;
    }
  }
  for (auto& part : parts) part = Text::Trim(part);
  return parts;
}

std::optional<WrittenCall> ReadOne(const std::string& text)
{
  const size_t colon = text.find(':'), bracket = text.find('(');
  // Without a bracket, npos is larger than any position of the colon. A colon after the bracket
  // belongs to an argument.
  if (colon == std::string::npos || colon > bracket) return std::nullopt;
  WrittenCall call;
  call.path = text.substr(0, colon);
  // In "door:Open(3)" the colon is at 4 and the bracket at 9, which leaves four letters, "Open".
  call.method = text.substr(colon + 1, bracket == std::string::npos ? bracket : bracket - colon - 1);
  const size_t dot = call.method.rfind('.');
  if (dot != std::string::npos) {
    call.type = call.method.substr(0, dot);
    call.method.erase(0, dot + 1);
  }
  if (call.method.empty()) return std::nullopt;
  if (bracket == std::string::npos) return call;
  if (text.back() != ')') return std::nullopt;
  // Brackets replace the event's arguments even when they are empty: "Open()" passes none, "Open"
  // passes those of the event.
  call.passOwn = false;
  const auto inside = std::string_view(text).substr(bracket + 1, text.size() - bracket - 2);
  if (!Text::Trim(inside).empty()) call.arguments = SplitOutside(inside, ',');
  return call;
}

// All values that a written argument can mean. The method's parameters decide which one is used.
std::vector<Value> Meanings(const std::string& text)
{
  if (text.size() >= 2 && text.front() == '\'' && text.back() == '\'') {
    return {Value(text.substr(1, text.size() - 2))};
  }
  std::vector<Value> meanings;
  const auto add = [&](const auto& meaning) {
    if (meaning) meanings.push_back(Value(*meaning));
  };
  add(Text::ToNumber<std::int32_t>(text));
  add(Text::ToNumber<std::int64_t>(text));
  add(Text::ToNumber<float>(text));
  add(Text::ToNumber<double>(text));
  if (text == "yes" || text == "no") meanings.push_back(Value(text == "yes"));
  meanings.push_back(Value(text));
  return meanings;
}

// Tries the meanings depth first. The size of `arguments` is the index of the next one to choose.
// A failed choice is taken back, and after success the list stays filled for the binding.
const Method* FindFitting(const TypeInfo& type, const WrittenCall& call, Args& arguments)
{
  if (arguments.size() == call.arguments.size()) {
    const Method* method = type.FindMethod(call.method, arguments);
    return method->fits(arguments) ? method : nullptr;
  }
  for (const Value& meaning : Meanings(call.arguments[arguments.size()])) {
    arguments.push_back(meaning);
    if (const Method* method = FindFitting(type, call, arguments)) return method;
    arguments.pop_back();
  }
  return nullptr;
}

}  // namespace

std::optional<std::vector<WrittenCall>> WrittenCall::ReadAll(std::string_view text)
{
  std::vector<WrittenCall> calls;
  for (const auto& part : SplitOutside(text, ';')) {
    auto call = ReadOne(part);
    if (!call) return std::nullopt;
    calls.push_back(std::move(*call));
  }
  return calls;
}

bool WrittenCall::IsFor(const Component& component) const
{
  const TypeInfo& own = component.typeInfo();
  const TypeInfo* wanted = type.empty() ? &own : TypeInfo::Find(type);
  return wanted && own.Is(*wanted) && own.FindMethod(method);
}

std::optional<Binding> WrittenCall::BindTo(Component& component) const
{
  const TypeInfo& own = component.typeInfo();
  Binding binding{&component, own.FindMethod(method), {}, passOwn};
  if (!passOwn) binding.method = FindFitting(own, *this, binding.arguments);
  return binding.method ? std::optional(binding) : std::nullopt;
}
