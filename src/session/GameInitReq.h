#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"

// Asks for the own town and enters it. While the server still keeps the town from a last visit it is asked
// again, a few times.
class GameInitReq : public Request {
 public:
  explicit GameInitReq(int userId) : Request(APINameConst::GameInit, {userId}) {}
  void Sucess(const Value& value) override;
  void Fail(int res, const std::string& msg) override;
  void Abandon() override;  // fails: who asked shows a loading screen until it ends

 private:
  int m_RequestedCount = 0;
  static constexpr int m_MaxRequestedCount = 5;
};
