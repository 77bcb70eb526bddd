/*
 * Fixes the order of the five parameters: the player's id, read when the request is made, then the
 * four texts as given.
 */
#pragma once

#include <string>

#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"

// Tells the makers what players use.
class StatisticsSaveLogReq : public Request {
 public:
  StatisticsSaveLogReq(const std::string& act, const std::string& tid, const std::string& item,
                       const std::string& value)
      : Request(APINameConst::StatisticsSaveLog, {AppData::USER_ID, act, tid, item, value})
  {
  }
};
