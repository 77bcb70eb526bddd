#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Delegate.h"
#include "platform/base/Value.h"

// All that the game asks of kits which aren't here: account and payment, analytics, social network, push
// messages. Each service is a name with a stand-in behind it, or nothing, and then its calls answer none.
struct Outside {
  using Answer = Delegate<void(const Value&)>;
  using Service = std::function<Value(std::string_view method, const Args& arguments, const Answer& answer)>;

  // What the service says at once; `answer` is told the rest later, perhaps never.
  static Value Call(const std::string& service, std::string_view method, const Args& arguments = {},
                    const Answer& answer = {});
  static void Provide(const std::string& service, Service standIn);

  // For stand-ins: runs something in a later frame, after at least that time.
  static void Later(float seconds, std::function<void()> action);
  static void Clear();  // what is still to come, as at the end of the program
};
