#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Delegate.h"
#include "platform/base/Value.h"

// Access to outside services that don't exist on this platform: account and payment, analytics, social
// network and push messages. A service may have a replacement. Without one its calls return none.
struct Outside {
  using Answer = Delegate<void(const Value&)>;
  using Service = std::function<Value(std::string_view method, const Args& arguments, const Answer& answer)>;

  // Returns the service's direct result. `answer` may be called later, or never.
  static Value Call(const std::string& service, std::string_view method, const Args& arguments = {},
                    const Answer& answer = {});
  static void Provide(const std::string& service, Service standIn);

  // For replacements: runs something in a later frame, after at least this time.
  static void Later(float seconds, std::function<void()> action);
  static void Clear();  // forgets all actions that wait, as at the end of the program
};
