#pragma once

#include <map>
#include <string>

#include "platform/base/Value.h"
#include "platform/outside/Outside.h"

// The account and payment kit, with accounts and orders on the practice server. Without one everybody logs in
// and every purchase is paid. It answers by messages with a JSON text to the object "quorbelsdk".
struct PracticeKit {
  // How the kit answers a method until this is taken back, such as "pay".
  struct Trouble {
    int code = 0;     // other than 0: it refuses with this
    float delay = 0;  // seconds until it answers
    int answers = 1;  // how often it does; 0 for never
  };
  static inline std::map<std::string, Trouble> troubles;

  static constexpr int facebook = 2;  // of the services by which one can sign in
  enum Code { Failed = 1, Cancelled = 2, Taken = 3, PaymentCancelled = 605, NoOpenOrder = 834 };

  static Value Do(std::string_view method, const Args& arguments, const Outside::Answer& answer);
  static Trouble TroubleOf(std::string_view method);
  static std::string Person();  // the secret by which this device's owner is known outside
  // Whether the player came by the account of that service, as the social network wants to know.
  static bool IsSignedInBy(int service);
};
