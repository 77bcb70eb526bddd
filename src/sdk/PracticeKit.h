#pragma once

#include <map>
#include <string>

#include "platform/base/Value.h"
#include "platform/outside/Outside.h"

// Replaces the library for accounts and payments. The practice server keeps the accounts and orders. Without
// that server every login and every purchase succeeds. The answers are messages with a JSON text to the
// object "quorbelsdk".
struct PracticeKit {
  // Changes how the kit answers a method, such as "pay", until the entry is removed from `faults`.
  struct Fault {
    int code = 0;     // if not 0, the kit refuses with this code
    float delay = 0;  // seconds before the answer
    int answers = 1;  // how many times it answers; 0 for never
  };
  static inline std::map<std::string, Fault> faults;

  static constexpr int facebook = 2;  // the number of one of the services for signing in
  enum Code { Failed = 1, Cancelled = 2, Taken = 3, PaymentCancelled = 605, NoOpenOrder = 834 };

  static Value Do(std::string_view method, const Args& arguments, const Outside::Answer& answer);
  static Fault FaultOf(std::string_view method);
  static std::string Person();  // the secret by which this device's owner is known outside
  // Whether the player signed in by this service. The social network needs to know this.
  static bool IsSignedInBy(int service);
};
