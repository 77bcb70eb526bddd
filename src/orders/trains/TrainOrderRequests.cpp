/*
 * Fills in the two requests that load a wagon, and hands the answer to the success callback
 * together with the wagon. The friend's variant inherits the handling of the answer and changes
 * just the call.
 */
#include "orders/trains/TrainOrderRequests.h"

#include "items/town/DataUtility.h"
#include "net/APINameConst.h"
#include "platform/base/Guard.h"

CommitOrderTrainReq::CommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int slotIdss,
                                         int orderId, int CarbinId, int reqTime, int isbuy)
    : SureRequest(APINameConst::OrderCommitTrainOrder, {userId, slotIdss, orderId, CarbinId, isbuy, reqTime}),
      cinfo(cinfo),
      userId(userId),
      slotIdss(slotIdss),
      orderId(orderId),
      CarbinId(CarbinId),
      reqTime(reqTime),
      isbuy(isbuy)
{
  SetImmediate(true);
}

void CommitOrderTrainReq::Sucess(const Value& value)
{
  std::shared_ptr<Vo::OrderTrainVo> reply;
  Guard(APIName, [&] { reply = DataUtility::CopyDataStructure<Vo::OrderTrainVo>(value); });
  // The callback runs with a null record too, so its receiver has to check `orderTrainVo` first.
  OnSuccessCallback(std::make_shared<CommitOrderTrainAck>(CommitOrderTrainAck{cinfo, reply}));
}

HelpCommitOrderTrainReq::HelpCommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int touserId,
                                                 int slotIdss, int orderId, int CarbinId, int reqTime)
    : CommitOrderTrainReq(cinfo, userId, slotIdss, orderId, CarbinId, reqTime, 0), touserId(touserId)
{
  // The base constructor has filled in the call for the player's own train, so both name and
  // values are replaced.
  APIName = APINameConst::OrderHelpCommitTrainOrder;
  SetParams({userId, touserId, slotIdss, orderId, CarbinId, 0, reqTime});
}
