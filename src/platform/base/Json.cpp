/*
 * Holds a JSON value in a variant, gives access to it and writes it as text. The typed readers go
 * through Get, which throws through Fail when the kind is wrong. Those for lists and objects take
 * a none as empty, and their changing versions turn it into a real list or object first. ToText
 * gives the value to a Writer, which calls itself for nested values and appends everything to one
 * string. The conversions at the end carry a Json inside a `Value`.
 */
#include "platform/base/Json.h"

#include <cmath>
#include <ostream>

#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"

namespace {

void WriteText(std::string& result, std::string_view text)
{
  // `escaped` and `letters` belong together by position: the line feed and its letter n are both
  // at 4.
  constexpr std::string_view escaped = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt", digits = "0123456789abcdef";
  result += '"';
  for (size_t at = 0; at < text.size();) {
    const char c = text[at];
    if (static_cast<unsigned char>(c) >= 0x80) {
      // Next moves `at` behind the whole character, so this branch doesn't count it up itself.
      Text::Append(result, Text::Next(text, at));
      continue;
    }
    at++;
    if (c >= ' ' && c != '"' && c != '\\') {
      result += c;
    } else if (const size_t place = escaped.find(c); place != std::string_view::npos) {
      result += {'\\', letters[place]};
    } else {
      result += {'\\', 'u', '0', '0', digits[c >> 4], digits[c & 15]};
    }
  }
  result += '"';
}

void WriteFraction(std::string& result, double number)
{
  // JSON has no form for infinity and NaN.
  if (!std::isfinite(number)) {
    result += "null";
    return;
  }
  const std::string text = Value(number).ToText();
  result += text;
  // So that it is read as a fraction again.
  if (text.find_first_of(".e") == std::string::npos) result += ".0";
}

// Writes lists and objects, one entry after another.
class Writer {
 public:
  Writer(std::string& result, int indent) : result_(result), indent_(indent) {}

  void Write(const Json& json)
  {
    switch (json.kind()) {
      case Json::Kind::None:
        result_ += "null";
        break;
      case Json::Kind::Bool:
        result_ += json.flag() ? "true" : "false";
        break;
      case Json::Kind::Whole:
        result_ += std::to_string(json.whole());
        break;
      case Json::Kind::Fraction:
        WriteFraction(result_, json.number());
        break;
      case Json::Kind::Text:
        WriteText(result_, json.text());
        break;
      case Json::Kind::List:
        WriteAll(json.list(), "[]", [this](const Json& element) { Write(element); });
        break;
      case Json::Kind::Object:
        WriteAll(json.members(), "{}", [this](const auto& member) {
          WriteText(result_, member.first);
          result_ += indent_ > 0 ? ": " : ":";
          Write(member.second);
        });
        break;
    }
  }

 private:
  template <class Entries, class WriteOne>
  void WriteAll(const Entries& entries, const char* brackets, const WriteOne& writeOne)
  {
    result_ += brackets[0];
    depth_++;
    bool isFirst = true;
    for (const auto& entry : entries) {
      // Puts a comma before each entry but the first. If the flag is still set after the loop,
      // there were no entries, and the brackets stay together on one line.
      if (!std::exchange(isFirst, false)) result_ += ',';
      BreakLine();
      writeOne(entry);
    }
    // Goes back one level before the last line break, so the closing bracket has the indent of the
    // line that opened it.
    depth_--;
    if (!isFirst) BreakLine();
    result_ += brackets[1];
  }
  void BreakLine()
  {
    if (indent_ > 0) result_.append("\n").append(static_cast<size_t>(depth_ * indent_), ' ');
  }

  std::string& result_;
  int indent_, depth_ = 0;
};

}  // namespace

Json::Json() = default;
Json::Json(const Json& other) = default;
Json::Json(Json&& other) noexcept = default;
Json& Json::operator=(const Json& other) = default;
Json& Json::operator=(Json&& other) noexcept = default;
Json::~Json() = default;

// The type stored here decides the kind, as kind() is the index in the variant. The alternatives
// of `value_` must therefore keep the order of `Kind`.
Json::Json(Kind kind, std::int64_t number)
{
  if (kind == Kind::Bool) {
    value_ = number != 0;
  } else {
    value_ = number;
  }
}

Json::Json(double number) : value_(number)
{
}

Json::Json(std::string text) : value_(std::move(text))
{
}

Json::Json(std::string_view text) : value_(std::string(text))
{
}

Json::Json(const char* text) : value_(std::string(text))
{
}

Json Json::List(std::vector<Json> elements)
{
  Json list;
  list.value_ = std::move(elements);
  return list;
}

Json Json::Object(std::initializer_list<Member> members)
{
  Json object;
  // Makes this an object even without members; otherwise it would stay a none.
  object.value_ = Members();
  for (const Member& member : members) object[member.name] = member.value;
  return object;
}

std::string Json::ToText(int indent) const
{
  std::string text;
  Writer(text, indent).Write(*this);
  return text;
}

void Json::Fail(const char* wanted) const
{
  // In the order of `Kind`, because the index of the variant picks the name.
  static constexpr const char* names[] = {"nothing", "true or false", "a whole number", "a fraction",
                                          "a text",  "a list",        "an object"};
  throw Error(std::string(names[value_.index()]) + " where " + wanted + " is wanted");
}

template <class T>
const T& Json::Get(const char* wanted) const
{
  // get_if gives null for another kind, so that the error can name both the held and the wanted
  // kind.
  const T* held = std::get_if<T>(&value_);
  if (!held) Fail(wanted);
  return *held;
}

bool Json::flag() const
{
  return Get<bool>("true or false");
}

std::int64_t Json::whole() const
{
  return Get<std::int64_t>("a whole number");
}

double Json::number() const
{
  // Takes both kinds of numbers. Whole numbers beyond 2^53 may lose their last digits as a double.
  return isWhole() ? static_cast<double>(whole()) : Get<double>("a number");
}

const std::string& Json::text() const
{
  return Get<std::string>("a text");
}

const std::vector<Json>& Json::list() const
{
  // The result is a reference, so the empty list must outlive the call. All nones share it.
  static const std::vector<Json> none;
  return isNone() ? none : Get<std::vector<Json>>("a list");
}

const Json::Members& Json::members() const
{
  static const Members none;
  return isNone() ? none : Get<Members>("an object");
}

std::vector<Json>& Json::list()
{
  // This must come first. Otherwise the const version would return its shared empty list, and a
  // change would show up in every none.
  if (isNone()) value_ = std::vector<Json>();
  return const_cast<std::vector<Json>&>(std::as_const(*this).list());
}

Json::Members& Json::members()
{
  if (isNone()) value_ = Members();
  return const_cast<Members&>(std::as_const(*this).members());
}

size_t Json::size() const
{
  if (isList()) return list().size();
  return isObject() ? members().size() : 0;
}

const Json& Json::operator[](size_t place) const
{
  static const Json none;
  // A wrong kind or a place past the end gives a none here, so lookups can be chained without
  // checks. The changing version uses at() and throws instead.
  return isList() && place < size() ? list()[place] : none;
}

const Json& Json::operator[](std::string_view name) const
{
  static const Json none;
  const Json* member = isObject() ? members().Get(name) : nullptr;
  return member ? *member : none;
}

bool operator==(const Json& a, const Json& b)
{
  // Numbers of different kinds are compared by value, so 1 equals 1.0. Two whole numbers are
  // compared below as integers, without rounding.
  if (a.isNumber() && b.isNumber() && a.kind() != b.kind()) return a.number() == b.number();
  return a.value_ == b.value_;
}

std::ostream& operator<<(std::ostream& stream, const Json& json)
{
  return stream << json.ToText();
}

Value::Storage ValueCast<Json>::To(Json json)
{
  return ValueCast<std::shared_ptr<Json>>::To(std::make_shared<Json>(std::move(json)));
}

bool ValueCast<Json>::Holds(const Value& value)
{
  return value.Is<std::shared_ptr<Json>>();
}

Json ValueCast<Json>::From(const Value& value, Json otherwise)
{
  // Returns a copy, so changes to the result don't reach the one in the `Value`.
  if (const auto json = value.As<std::shared_ptr<Json>>()) return *json;
  // `readTable` may be unset. If it is set and accepts the value, the value is written as JSON; in
  // all other cases the caller gets `otherwise`.
  const bool isTable = RecordJson::readTable && RecordJson::readTable(value);
  return isTable ? RecordJson::Write(value) : otherwise;
}
