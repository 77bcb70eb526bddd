#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <iosfwd>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/base/Value.h"

// A JSON value. Objects keep the order of their members.
//   const auto reply = Json::Parse(text);
//   for (const Json& guest : (*reply)["guests"].list()) names += guest["name"].text();
//   return Json::Object({{"code", 0}, {"msg", Json::List({1, "two"})}});
// Missing members are none. Reading a value of another kind throws an `Error`.
class Json {
 public:
  enum class Kind { None, Bool, Whole, Fraction, Text, List, Object };
  struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
  };
  struct Member;
  using Members = OrderedMap<std::string, Json>;

  Json();
  template <std::integral T>
  Json(T number) : Json(std::is_same_v<T, bool> ? Kind::Bool : Kind::Whole, static_cast<std::int64_t>(number))
  {
  }
  Json(double number);
  Json(std::string text);
  Json(std::string_view text);
  Json(const char* text);
  static Json List(std::vector<Json> elements = {});
  static Json Object(std::initializer_list<Member> members = {});

  // These are defined in the source file, so that they aren't compiled in every file that uses JSON.
  Json(const Json& other);
  Json(Json&& other) noexcept;
  Json& operator=(const Json& other);
  Json& operator=(Json&& other) noexcept;
  ~Json();

  // None when the text isn't JSON or has too many levels.
  static std::optional<Json> Parse(std::string_view text);
  // Writes one line, or several lines with this indent. Bytes that aren't UTF-8 are replaced.
  std::string ToText(int indent = 0) const;

  Kind kind() const { return static_cast<Kind>(value_.index()); }
  bool isNone() const { return kind() == Kind::None; }
  bool isWhole() const { return kind() == Kind::Whole; }
  bool isNumber() const { return isWhole() || kind() == Kind::Fraction; }
  bool isText() const { return kind() == Kind::Text; }
  bool isList() const { return kind() == Kind::List; }
  bool isObject() const { return kind() == Kind::Object; }

  [[noreturn]] void Fail(const char* wanted) const;  // for example "a text where a list is wanted"
  bool flag() const;
  std::int64_t whole() const;
  double number() const;
  const std::string& text() const;
  // A none is an empty list here.
  const std::vector<Json>& list() const;
  const Members& members() const;

  size_t size() const;  // number of elements or members
  const Json& operator[](size_t place) const;
  const Json& operator[](std::string_view name) const;

  // These change the value. A none becomes a list or an object first.
  std::vector<Json>& list();
  Members& members();
  Json& operator[](size_t place) { return list().at(place); }
  Json& operator[](std::string_view name) { return members()[name]; }

  friend bool operator==(const Json& a, const Json& b);
  friend std::ostream& operator<<(std::ostream& stream, const Json& json);

 private:
  Json(Kind kind, std::int64_t number);
  template <class T>
  const T& Get(const char* wanted) const;

  std::variant<std::monostate, bool, std::int64_t, double, std::string, std::vector<Json>, Members> value_;
};

struct Json::Member {
  std::string_view name;
  Json value;
};

// A `Value` that is made from a JSON owns a copy.
template <>
struct ValueCast<Json> {
  static Value::Storage To(Json json);
  static bool Holds(const Value& value);
  static Json From(const Value& value, Json otherwise);
};
