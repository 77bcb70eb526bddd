#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"

// Requests the player's own town and enters it. When the server is still busy with the town of the last
// visit, it tries again a few times.
class GameInitReq : public Request {
 public:
  explicit GameInitReq(Args params) : Request(APINameConst::GameInit, std::move(params)) {}
  void Sucess(const Value& value) override;
  void Fail(int res, const std::string& msg) override;
  void Abandon() override;  // fails, as the loading screen waits for its end

 private:
  int m_RequestedCount = 0, m_MaxRequestedCount = 5;
};
