#pragma once

#include "net/SureRequest.h"

// Requests the town of another player. The callback gets a `GameInitAck`. `trigger` tells the server from
// which screen the player visits it:
//   DataManager::Instance()->EnterVisit(userId, VisitInitReq::Trigger_HY);
class VisitInitReq : public SureRequest {
 public:
  static inline int Trigger = 0;        // of the last visit; also sent when the player follows somebody
  static constexpr int Trigger_GM = 0;  // developer's console
  static constexpr int Trigger_HY = 1;  // friends
  static constexpr int Trigger_GH = 2;  // guild
  static constexpr int Trigger_SJ = 3;  // market list
  static constexpr int Trigger_PH = 4;  // rankings
  static constexpr int Trigger_DB = 5;  // newspaper

  int userId, otherUserId;

  VisitInitReq(int userId, int otherUserId, int trigger);
  void Sucess(const Value& value) override;
};
