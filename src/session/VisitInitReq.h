#pragma once

#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "net/Request.h"

// Asks for somebody else's town, and tells from which screen the visit starts. It fails too where the
// server's code leaves requests without a word: the loading screen waits for an end.
class VisitInitReq : public Request {
 public:
  // Who follows somebody tells the server where they met: the screen that the last visit started from.
  static inline int Trigger = 0;
  static constexpr int Trigger_GM = 0;  // developer's console
  static constexpr int Trigger_HY = 1;  // friends
  static constexpr int Trigger_GH = 2;  // guild
  static constexpr int Trigger_SJ = 3;  // market list
  static constexpr int Trigger_PH = 4;  // rankings
  static constexpr int Trigger_DB = 5;  // newspaper

  VisitInitReq(int uId, int oUId, int trigger)
      : Request(APINameConst::VistInit, {uId, oUId, trigger}), userId(uId), otherUserId(oUId)
  {
    Trigger = trigger;
  }
  void Sucess(const Value& value) override { OnSuccessCallback(GameInitAck::FromReply(value)); }
  void Abandon() override { Request::Fail(0, ""); }

  const int userId, otherUserId;
};
