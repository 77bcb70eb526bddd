/*
 * Pairs each guild call of the server with the class that sends it and the record that its answer
 * is read into. An `IMMEDIATE_REQUEST` line names the class, its base, the API and the parameters.
 * When an answer arrives, `COCRecordRequest` copies it into the record type of that base and hands
 * it to the callback. Most records derive from `COCStatusAck`, so the caller can look at `status`
 * first and then at the data that this call adds.
 */
#pragma once

#include "net/Requests.h"
#include "net/records/guild.h"
#include "net/records/market.h"
#include "platform/base/Reflected.h"

// The requests about guilds. Only `COCNetHelper` sends them.

// The answers. The same `status` has another meaning in each call, see `COCNetHelper`.
struct COCStatusAck {
  REFLECTED_RECORD
  int32_t status = 0;
};
// Feeds the callback of `SendMemberList`. Both maps start empty and `cocInfo` starts as a null
// pointer, so test it before use.
struct COCMemberListAck : COCStatusAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::CocMember> memberList;
  // Players who ask to join, kept apart from the members; `COCRequestedMemberInfo` wraps one such
  // entry.
  Vo::MapOf<Vo::CocRequested> requestedList;
  std::shared_ptr<Vo::Coc> cocInfo;
};
// Both maps hold guilds: the recommended ones, and those that the player has already asked, of
// which the helper's callback gets just the ids.
struct COCRecommendedListAck : COCStatusAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::Coc> recommendedList, requestedCocList;
};
struct COCSearchAck : COCStatusAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::Coc> cocInfo;
};
// Answers both a request to join and an invitation, which is why the callbacks of `SendRequest`
// and `SendCOCInvite` have the same form.
struct COCRequestAck : COCStatusAck {
  REFLECTED_RECORD
  int32_t lastQuitTime = 0;
};
using COCInviteAck = COCRequestAck;
// Adds the new guild's id to what a request to join returns, which gives the three values that the
// callback of `SendCreate` gets: status, `cocId` and `lastQuitTime`.
struct COCCreateAck : COCRequestAck {
  REFLECTED_RECORD
  int32_t cocId = 0;
};
// Has no `status`, unlike the other answers here, so the callback of `SendCOCGetInviteList` gets
// only the list.
struct COCGetInviteListAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::CocInvite> inviteList;
};
// Serves two calls, fetching the shop and resetting its count, so a member added here appears in
// both answers.
struct ShopGetCocRandomShopListAck : COCStatusAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::RandomShop> randomShop;
};
using ShopResetCocRandomShopCountAck = ShopGetCocRandomShopListAck;
struct COCGiftGetIntegratedInfoListAck : COCStatusAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::CocMember> cocMemberList;
};
// Extends the answer about gifts, so it carries `cocMemberList` besides the members below.
struct COCBigOrderAck : COCGiftGetIntegratedInfoListAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::CocBigOrder> cocBigOrder;
  std::shared_ptr<Vo::Coc> cocInfo;
  Vo::MapOf<Vo::Coc> cocInfoList;
};
// Brings a single member, not the map that `COCBigOrderAck` inherits.
struct COCBigOrderRefreshAck : COCStatusAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::CocMember> cocMember;
};

// The callback gets the answer as a record, or none if it can't be read.
template <class Ack>
class COCRecordRequest : public SureRequest {
 public:
  using SureRequest::SureRequest;
  void Sucess(const Value& value) override
  {
    std::shared_ptr<Ack> ack;
    // The copy runs inside `Guard` so that an unreadable answer leaves `ack` null and the callback
    // below is still reached. Whoever gets the record must therefore test the pointer before
    // reading `status`.
    Guard(APIName, [&] { ack = DataCopy::CopyDataStructure<Ack>(value); });
    OnSuccessCallback(ack);
  }
};
using COCStatusRequest = COCRecordRequest<COCStatusAck>;

// After the API name come the user id and then the call's own parameters as pairs of type and
// name: `COCGiftGiftReq`, for example, has the ints `otherUserId` and `giftNum`. The compiler
// can't tell such ints apart, so keep their order in step with the caller. Classes based directly
// on `SureRequest` don't turn their answer into a record.
IMMEDIATE_REQUEST(COCCheckReq, SureRequest, CocCheck, userId)
IMMEDIATE_REQUEST(COCMemberListReq, COCRecordRequest<COCMemberListAck>, CocMemberList, userId)
IMMEDIATE_REQUEST(COCRecommendedListReq, COCRecordRequest<COCRecommendedListAck>, CocRecommendedList, userId,
                  (int, pageNum), (int, row))
IMMEDIATE_REQUEST(COCRequestReq, COCRecordRequest<COCRequestAck>, CocRequest, userId, (int, cocId))
IMMEDIATE_REQUEST(COCCancelRequestReq, SureRequest, CocCancelRequest, userId, (int, cocId))
IMMEDIATE_REQUEST(COCSearchReq, COCRecordRequest<COCSearchAck>, CocSearch, userId, (int, cocId))
IMMEDIATE_REQUEST(COCCreateReq, COCRecordRequest<COCCreateAck>, CocCreate, userId, (std::string, name))
IMMEDIATE_REQUEST(COCExitReq, COCStatusRequest, CocExit, userId)
IMMEDIATE_REQUEST(COCDissolutionReq, COCStatusRequest, CocDissolution, userId)
IMMEDIATE_REQUEST(COCSaveOperateReq, COCStatusRequest, CocSaveOperate, userId, (int, logoId), (int, typeId),
                  (int, levelLimit), (int, nationalityId))
IMMEDIATE_REQUEST(COCRefuseReq, COCStatusRequest, CocRefuse, userId, (int, otherUserId))
IMMEDIATE_REQUEST(COCConfirmReq, COCStatusRequest, CocConfirm, userId, (int, otherUserId))
IMMEDIATE_REQUEST(COCAuthorizeChairmanReq, COCStatusRequest, CocAuthorizeChairman, userId, (int, otherUserId))
IMMEDIATE_REQUEST(COCAuthorizeViceChairmanReq, COCStatusRequest, CocAuthorizeViceChairman, userId,
                  (int, otherUserId))
IMMEDIATE_REQUEST(COCAuthorizeMemberReq, COCStatusRequest, CocAuthorizeMember, userId, (int, otherUserId))
IMMEDIATE_REQUEST(COCRemoveReq, COCStatusRequest, CocRemove, userId, (int, otherUserId))
IMMEDIATE_REQUEST(COCInviteReq, COCRecordRequest<COCInviteAck>, CocInvite, userId, (int, otherUserId))
IMMEDIATE_REQUEST(COCGetInviteListReq, COCRecordRequest<COCGetInviteListAck>, CocGetInviteList, userId)
IMMEDIATE_REQUEST(COCConfirmInviteReq, COCStatusRequest, CocConfirmInvite, userId, (int, cocId))
IMMEDIATE_REQUEST(COCCancelInviteReq, COCStatusRequest, CocCancelInvite, userId, (int, cocId))

IMMEDIATE_REQUEST(ShopGetCocRandomShopListReq, COCRecordRequest<ShopGetCocRandomShopListAck>,
                  ShopGetCocRandomShopList, userId)
IMMEDIATE_REQUEST(ShopResetCocRandomShopCountReq, COCRecordRequest<ShopResetCocRandomShopCountAck>,
                  ShopResetCocRandomShopCount, userId)
IMMEDIATE_REQUEST(ShopBuyCocRandomShopReq, COCStatusRequest, ShopBuyCocRandomShop, userId, (int, goodsId))

IMMEDIATE_REQUEST(COCGiftGetIntegratedInfoListReq, COCRecordRequest<COCGiftGetIntegratedInfoListAck>,
                  CocGiftGetIntegratedInfoList, userId)
IMMEDIATE_REQUEST(COCGiftAskReq, COCStatusRequest, CocGiftAsk, userId, (int, itemId))
IMMEDIATE_REQUEST(COCGiftGiftReq, COCStatusRequest, CocGiftGift, userId, (int, otherUserId), (int, giftNum))
IMMEDIATE_REQUEST(COCGiftReceiveReq, COCStatusRequest, CocGiftReceive, userId)

IMMEDIATE_REQUEST(COCBigOrderReq, COCRecordRequest<COCBigOrderAck>, CocBigOrder, userId)
IMMEDIATE_REQUEST(COCBigOrderSubmitReq, COCStatusRequest, CocBigOrderSubmit, userId, (int, requestId),
                  (int, count))
IMMEDIATE_REQUEST(COCBigOrderReceiveAchievementAwardReq, COCStatusRequest, CocBigOrderReceiveAchievementAward,
                  userId, (int, indexId))
IMMEDIATE_REQUEST(COCBigOrderReceivePointsRankingAwardReq, COCStatusRequest,
                  CocBigOrderReceivePointsRankingAward, userId, (std::vector<int>, cocIndexIdArr),
                  (std::vector<int>, userIndexArr))
IMMEDIATE_REQUEST(COCBigOrderRefreshReq, COCRecordRequest<COCBigOrderRefreshAck>, CocBigOrderRefresh, userId)
IMMEDIATE_REQUEST(COCFlushBigOrderReq, StatusRequest, CocFlushBigOrder, userId, reqTime)
