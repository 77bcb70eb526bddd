#include "orders/trains/TrainOrderRequests.h"

#include "core/time/ServerTime.h"
#include "items/town/DataUtility.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Guard.h"

namespace {

int OrderOf(const TrainCarbinInfo& cabin)
{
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

CommitOrderTrainReq::CommitOrderTrainReq(const char* name, const TrainCarbinInfoPtr& cinfo,
                                         const Args& params)
    : SureRequest(name, params), cinfo(cinfo)
{
  SetImmediate(true);
}

CommitOrderTrainReq::CommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int isbuy)
    : CommitOrderTrainReq(APINameConst::OrderCommitTrainOrder, cinfo,
                          {AppData::USER_ID, cinfo->orderInfo.slot(), OrderOf(*cinfo), cinfo->CarbinId, isbuy,
                           ServerTime::Now()})
{
}

void CommitOrderTrainReq::Sucess(const Value& value)
{
  std::shared_ptr<Vo::OrderTrainVo> reply;
  Guard(APIName, [&] { reply = DataUtility::CopyDataStructure<Vo::OrderTrainVo>(value); });
  OnSuccessCallback(std::make_shared<CommitOrderTrainAck>(CommitOrderTrainAck{cinfo, reply}));
}

HelpCommitOrderTrainReq::HelpCommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int touserId)
    : CommitOrderTrainReq(APINameConst::OrderHelpCommitTrainOrder, cinfo,
                          {AppData::USER_ID, touserId, cinfo->orderInfo.slot(), OrderOf(*cinfo),
                           cinfo->CarbinId, 0, ServerTime::Now()})
{
}
