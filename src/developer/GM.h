#pragma once

#include "net/Request.h"

// Changes what the player owns, if the server allows that. `actionId` is an entity as in the tables:
// "721010000001" adds gems.
class GM : public Request {
 public:
  const int uid;
  const std::string actionId;
  const int count;
  const bool shouldApply;  // whether the game makes the change too, after the server

  GM(int uid, const std::string& actionId, int count, bool apply);
  void Sucess(const Value& value) override;
  void Fail(int res, const std::string& msg) override;
};
