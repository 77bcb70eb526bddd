#include "orders/trains/TrainOrderRequests.h"

#include "items/town/DataUtility.h"
#include "net/APINameConst.h"
#include "platform/base/Guard.h"

GetTrainOrderVoReq::GetTrainOrderVoReq(int userId, int otherId)
    : Request(APINameConst::OrderGetTrainOrderVo, {userId, otherId})
{
}

void GetTrainOrderVoReq::Sucess(const Value& value)
{
  OnSuccessCallback(DataUtility::CopyDataStructure<Vo::MapOf<Vo::OrderTrain>>(value));
}

CommitOrderTrainReq::CommitOrderTrainReq(const char* name, const TrainCarbinInfoPtr& cinfo,
                                         const Args& params)
    : SureRequest(name, params), cinfo(cinfo)
{
  SetImmediate(true);
}

CommitOrderTrainReq::CommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int slot, int orderId,
                                         int carbinId, int reqTime, int isbuy)
    : CommitOrderTrainReq(APINameConst::OrderCommitTrainOrder, cinfo,
                          {userId, slot, orderId, carbinId, isbuy, reqTime})
{
}

void CommitOrderTrainReq::Sucess(const Value& value)
{
  std::shared_ptr<Vo::OrderTrainVo> reply;
  Guard(APIName, [&] { reply = DataUtility::CopyDataStructure<Vo::OrderTrainVo>(value); });
  OnSuccessCallback(std::make_shared<CommitOrderTrainAck>(CommitOrderTrainAck{cinfo, reply}));
}

HelpCommitOrderTrainReq::HelpCommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int touserId,
                                                 int slot, int orderId, int carbinId, int reqTime)
    : CommitOrderTrainReq(APINameConst::OrderHelpCommitTrainOrder, cinfo,
                          {userId, touserId, slot, orderId, carbinId, 0, reqTime})
{
}
