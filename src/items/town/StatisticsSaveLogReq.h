#pragma once

#include <string>

#include "net/Request.h"

// Tells the makers what players use:
//   std::make_shared<StatisticsSaveLogReq>("userorbit", "Module:Party|action:click_icon|", "", "")->Do();
// Nothing is sent before the player is known.
class StatisticsSaveLogReq : public Request {
 public:
  const std::string act, tid, item, value;
  bool isValid = false;

  StatisticsSaveLogReq(const std::string& act, const std::string& tid, const std::string& item,
                       const std::string& value);
  void Do(ServiceSuccess onSuccess = {}, ServiceFail onFail = {}) override;
};
