#pragma once

#include <initializer_list>
#include <string_view>
#include <type_traits>

#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

// The answer to a call. Records, maps of records and simple values can be used directly.
//   return {};                                            an answer that nobody reads
//   return order;                                         a record
//   return {{"ground", ground}, {"building", building}};  several
class Reply {
 public:
  struct Member {
    template <class T>
    Member(std::string_view name, const T& value) : name(name), value(ToJson(value))
    {
    }
    std::string_view name;
    Json value;
  };

  Reply() : json_(Json::Object()) {}
  Reply(std::initializer_list<Member> members) : Reply()
  {
    for (const Member& member : members) json_[member.name] = member.value;
  }
  template <class T>
  requires(!std::is_same_v<T, Reply>) Reply(const T& value) : json_(ToJson(value)) {}
  Reply(Json json) : json_(std::move(json)) {}

  const Json& json() const { return json_; }

 private:
  template <class T>
  static Json ToJson(const T& value)
  {
    if constexpr (std::is_constructible_v<Json, const T&>) {
      return Json(value);
    } else {
      return RecordJson::Write(TypeOf<T>(), &value);
    }
  }

  Json json_;
};
