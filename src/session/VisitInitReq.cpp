/*
 * Sends a visit request and turns the reply into a town, or into a failure.
 */
#include "session/VisitInitReq.h"

#include "net/APINameConst.h"
#include "net/GameInitAck.h"
#include "net/NetworkConst.h"
#include "platform/scene/Guard.h"

VisitInitReq::VisitInitReq(int userId, int otherUserId, int trigger)
    : SureRequest(APINameConst::VistInit, {userId, otherUserId, trigger}),
      userId(userId),
      otherUserId(otherUserId)
{
  Trigger = trigger;
}

void VisitInitReq::Sucess(const Value& value)
{
  std::shared_ptr<GameInitAck> town;
  Guard(APIName, [&] { town = GameInitAck::FromReply(value); });
  // A town without a profile fails too, so the callback can read `profile`.
  if (!town || !town->profile) return Fail(NetworkConst::EMPTY_ERROR_CODE, "");
  OnSuccessCallback(town);
}
