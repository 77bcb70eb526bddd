#pragma once

#include <string>

#include "platform/base/Value.h"

class RequestPackerData;

// Writes requests as the game server reads them: ["order.flush",[100001]].
struct HttpRequestURLCreaterHelper {
  static std::string Create(const RequestPackerData& requestData);  // all of a batch, parted by commas
  static std::string ParamtersPack(const std::string& commandId, const Args& args);
};
