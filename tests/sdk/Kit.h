#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "platform/outside/Outside.h"
#include "sdk/StandIns.h"

// Takes the place of an outside service, and stores each call as "method: argument, argument".
class Kit {
 public:
  explicit Kit(std::string service) : service_(std::move(service))
  {
    // The handler keeps `this`, so the object must stay at its address until the destructor
    // replaces the handler.
    Outside::Provide(service_,
                     [this](std::string_view method, const Args& arguments, const Outside::Answer&) {
                       std::string call(method);
                       for (size_t i = 0; i < arguments.size(); i++)
                         call += (i == 0 ? ": " : ", ") + Write(arguments[i]);
                       calls.push_back(call);
                       return answer;
                     });
  }
  ~Kit() { Outside::Provide(service_, StandIns().at(service_)); }

  std::vector<std::string> Take() { return std::exchange(calls, {}); }

  std::vector<std::string> calls;
  Value answer;

 private:
  // Also writes the type where Java distinguishes it.
  static std::string Write(const Value& value)
  {
    if (value.kind() == Value::Kind::Bool) return value.As<bool>() ? "true" : "false";
    if (value.kind() == Value::Kind::Long) return value.ToText() + "L";
    if (value.kind() == Value::Kind::Double) return value.ToText() + "D";
    if (value.kind() == Value::Kind::Float) return value.ToText() + "F";
    // None becomes "-", while kinds without a letter of their own stay bare, so the int 1 is
    // written "1".
    if (value.kind() != Value::Kind::List) return value.isNone() ? "-" : value.ToText();
    std::string list;
    // Nested values go through the same rules, which gives for example "[level 10]".
    for (const Value& part : value.As<Args>()) list += (list.empty() ? "" : " ") + Write(part);
    return "[" + list + "]";
  }

  std::string service_;
};
