#pragma once

#include "net/Request.h"

// Changes what the player owns, on a server that allows it. The entity says how and what, as in the tables:
// "721010000001" gains gems.
class GM : public Request {
 public:
  const int uid;
  const std::string actionId;
  const int count;
  const bool shouldApply;  // here too, once the server has done it

  GM(int uid, const std::string& actionId, int count, bool apply);
  void Sucess(const Value& value) override;
  void Fail(int res, const std::string& msg) override;
};
