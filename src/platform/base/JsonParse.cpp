// Only this file includes the JSON library, as that takes long to compile.
#include <nlohmann/json.hpp>
#include <utility>

#include "platform/base/Json.h"

namespace {

// Makes the result directly from the library's events, without a copy in the library's own type.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json result;

  bool null() override { return Put({}); }
  bool boolean(bool flag) override { return Put(flag); }
  bool number_integer(number_integer_t number) override { return Put(number); }
  bool number_unsigned(number_unsigned_t number) override
  {
    if (std::in_range<std::int64_t>(number)) return Put(number);
    return Put(static_cast<double>(number));
  }
  bool number_float(number_float_t number, const string_t&) override { return Put(number); }
  bool string(string_t& text) override { return Put(std::move(text)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(Json::Object()); }
  bool key(string_t& name) override
  {
    member_ = &open_.back()->members()[name];
    return true;
  }
  bool end_object() override { return Close(); }
  bool start_array(size_t) override { return Open(Json::List()); }
  bool end_array() override { return Close(); }
  bool parse_error(size_t, const std::string&, const nlohmann::json::exception&) override { return false; }

 private:
  // Functions for JSON values call themselves for each level. A text with a million brackets would need too
  // much stack.
  static constexpr size_t deepest = 200;

  bool Put(Json json)
  {
    Place() = std::move(json);
    return true;
  }
  bool Open(Json json)
  {
    if (open_.size() == deepest) return false;
    Json& place = Place();
    place = std::move(json);
    open_.push_back(&place);
    return true;
  }
  bool Close()
  {
    open_.pop_back();
    return true;
  }
  Json& Place()
  {
    if (open_.empty()) return result;
    return open_.back()->isList() ? open_.back()->list().emplace_back() : *member_;
  }

  std::vector<Json*> open_;
  Json* member_ = nullptr;
};

}  // namespace

std::optional<Json> Json::Parse(std::string_view text)
{
  Builder builder;
  if (!nlohmann::json::sax_parse(text, &builder)) return std::nullopt;
  return std::move(builder.result);
}
