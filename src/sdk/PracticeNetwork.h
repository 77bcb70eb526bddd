#pragma once

#include "platform/outside/Outside.h"

// The social network. Who plays by an account there is logged in, and has friends on the practice server.
struct PracticeNetwork {
  static Value Do(std::string_view method, const Args& arguments, const Outside::Answer& answer);
};
