#pragma once

#include <string>

#include "platform/base/Value.h"

class RequestPackerData;

// Writes requests in the form that the game server reads: ["order.flush",[100001]].
struct HttpRequestURLCreaterHelper {
  // All requests of a batch, with commas between them.
  static std::string Create(const RequestPackerData& requestData);
  static std::string ParamtersPack(const std::string& commandId, const Args& args);
};
