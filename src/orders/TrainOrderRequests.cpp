/*
 * Builds the requests that fetch a town's trains and load a wagon, where both ways of loading go
 * through one constructor that keeps the wagon, so that a single Sucess can hand it back together
 * with the server's reply.
 */
#include "orders/TrainOrderRequests.h"

#include "items/DataUtility.h"
#include "net/APINameConst.h"

namespace {

int OrderOf(const TrainCarbinInfo& cabin)
{
  // The train needs a record here: an empty one has null data, so no load may be built for its
  // wagons.
  return cabin.orderInfo.data->orderId;
}

}  // namespace

GetTrainOrderVoReq::GetTrainOrderVoReq(int userId, int otherId)
    : Request(APINameConst::OrderGetTrainOrderVo, {userId, otherId})
{
}

void GetTrainOrderVoReq::Sucess(const Value& value)
{
  OnSuccessCallback(DataUtility::CopyDataStructure<Vo::MapOf<Vo::OrderTrain>>(value));
}

CommitOrderTrainReq::CommitOrderTrainReq(const char* name, const TrainCarbinInfoPtr& cinfo, Args params)
    : Request(name, std::move(params)), cinfo(cinfo)
{
  SetImmediate(true);
}

CommitOrderTrainReq::CommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int reqTime, int isbuy)
    : CommitOrderTrainReq(APINameConst::OrderCommitTrainOrder, cinfo,
                          {userId, cinfo->orderInfo.slot(), OrderOf(*cinfo), cinfo->CarbinId, isbuy, reqTime})
{
}

void CommitOrderTrainReq::Sucess(const Value& value)
{
  const auto reply = DataUtility::CopyDataStructure<Vo::OrderTrainVo>(value);
  // The callback gets the wagon too, as the reply is wrapped with it. A null reply calls nobody
  // back.
  if (reply) OnSuccessCallback(std::make_shared<CommitOrderTrainAck>(CommitOrderTrainAck{cinfo, reply}));
}

HelpCommitOrderTrainReq::HelpCommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int touserId,
                                                 int reqTime)
    : CommitOrderTrainReq(
          APINameConst::OrderHelpCommitTrainOrder, cinfo,
          {userId, touserId, cinfo->orderInfo.slot(), OrderOf(*cinfo), cinfo->CarbinId, 0, reqTime})
{
}
