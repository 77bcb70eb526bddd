/*
 * Sends the guild's requests to the server and turns each answer into a status and objects for the
 * caller. Calls that change something go through Begin, which drops a call while the same one is
 * running, and mostly through Change; lists are mostly read without that guard. Read and Join look
 * up the number in the answer with Meaning, which depends on the call's name. The callers decide
 * what a status means for their own data, and can pass it to ShowNetStatusInfo or
 * ShowStatusOfOther to tell the player.
 */
#include "guild/members/COCNetHelper.h"

#include <map>
#include <set>

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/gifts/COCGiftInfo.h"
#include "guild/hall/RandomShopInfo.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "guild/members/COCInviteInfo.h"
#include "guild/members/COCRequests.h"
#include "guild/members/GuildPause.h"
#include "net/HttpRequestURLCreaterHelper.h"
#include "platform/base/Format.h"

namespace {

using API = APINameConst;
using enum COCNetStatus;

// The same number from the server has another meaning in each call. Unknown numbers are `None`.
COCNetStatus Meaning(const std::string& call, int number)
{
  // For example 15 means COCRequestUpperLimit after CocRequest but MemberUpperLimit after
  // CocConfirm, and 17 means NotInCOC after CocExit but NoInviteForYou after CocConfirmInvite.
  // CocRecommendedList and CocGiftGetIntegratedInfoList have no entry for 1, so they can't give
  // Success: their known answers are AlreadyInCOC and NotInCOC.
  static const std::map<std::string, std::map<int, COCNetStatus>> meanings{
      {API::CocMemberList, {{1, Success}, {17, NotInCOC}}},
      {API::CocRecommendedList, {{2, AlreadyInCOC}, {17, NotInCOC}}},
      {API::CocRequest,
       {{1, Success},
        {2, AlreadyInCOC},
        {4, MemberUpperLimit},
        {5, CanntEnterCOCWithin},
        {7, LevelLowerLimit},
        {9, COCNotExists},
        {10, PersonalRequestUpperLimit},
        {11, AlreadyRequestCOC},
        {15, COCRequestUpperLimit},
        {18, AlreadyJoinCOCImme}}},
      {API::CocSearch, {{1, Success}, {9, NotFindCOC}}},
      {API::CocCreate, {{1, Success}, {2, AlreadyInCOC}, {3, COCNameDuplicate}, {5, CanntEnterCOCWithin}}},
      {API::CocExit, {{1, Success}, {17, NotInCOC}}},
      {API::CocDissolution, {{1, Success}, {6, OPPermissionDenied}, {17, NotInCOC}}},
      {API::CocSaveOperate, {{1, Success}, {6, OPPermissionDenied}, {17, NotInCOC}}},
      {API::CocRefuse, {{1, Success}, {6, OPPermissionDenied}}},
      {API::CocConfirm,
       {{1, Success},
        {2, AlreadyInCOC},
        {5, CanntEnterCOCWithin},
        {6, OPPermissionDenied},
        {7, LevelLowerLimit},
        {12, PlayerCancelRequest},
        {15, MemberUpperLimit}}},
      {API::CocAuthorizeChairman, {{1, Success}, {6, OPPermissionDenied}, {17, NotInCOC}}},
      {API::CocAuthorizeViceChairman,
       {{1, Success},
        {6, OPPermissionDenied},
        {13, ViceChairmanUpperLimit},
        {14, AlreadyViceChairman},
        {17, NotInCOC}}},
      {API::CocAuthorizeMember, {{1, Success}, {6, OPPermissionDenied}, {17, NotInCOC}}},
      {API::CocRemove, {{1, Success}, {6, OPPermissionDenied}, {17, NotInCOC}, {19, NotInSameCOC}}},
      {API::CocInvite,
       {{1, Success},
        {2, AlreadyInCOC},
        {4, MemberUpperLimit},
        {5, CanntEnterCOCWithin},
        {6, OPPermissionDenied},
        {7, LevelLowerLimit}}},
      {API::CocConfirmInvite,
       {{1, Success}, {2, AlreadyInCOC}, {4, MemberUpperLimit}, {9, COCNotExists}, {17, NoInviteForYou}}},
      {API::CocCancelInvite, {{1, Success}}},
      {API::ShopGetCocRandomShopList, {{1, Success}, {17, NotInCOC}}},
      {API::ShopResetCocRandomShopCount, {{1, Success}, {17, NotInCOC}}},
      {API::ShopBuyCocRandomShop, {{1, Success}, {17, NotInCOC}}},
      {API::CocGiftGetIntegratedInfoList, {{2, AlreadyInCOC}, {17, NotInCOC}}},
      {API::CocGiftAsk, {{1, Success}, {17, NotInCOC}, {20, CanNotAskGift}}},
      {API::CocGiftGift, {{1, Success}, {17, NotInCOC}, {21, GiftCountError}, {22, GiftRequestIsExpired}}},
      {API::CocGiftReceive, {{1, Success}, {17, NotInCOC}}},
      {API::CocBigOrder, {{1, Success}, {17, NotInCOC}}},
      {API::CocBigOrderSubmit,
       {{1, Success},
        {9, COCNotExists},
        {17, NotInCOC},
        {23, BigOrderNotBegin},
        {24, NotInBigOrder},
        {25, BigOrderSubmitTooMuch},
        {26, BigOrderSubmitTypeError},
        {27, COCDataError}}},
      {API::CocBigOrderReceiveAchievementAward,
       {{1, Success},
        {17, NotInCOC},
        {23, BigOrderNotBegin},
        {24, NotInBigOrder},
        {27, COCDataError},
        {28, BigOrderPersonalNotReached},
        {29, AlreadyGotBonus}}},
      {API::CocBigOrderReceivePointsRankingAward,
       {{1, Success}, {17, NotInCOC}, {23, BigOrderNotBegin}, {24, NotInBigOrder}, {27, COCDataError}}},
      {API::CocBigOrderRefresh,
       {{1, Success},
        {9, COCNotExists},
        {17, NotInCOC},
        {23, BigOrderNotBegin},
        {24, NotInBigOrder},
        {27, COCDataError}}}};
  // `at` throws for a call without a row, so a new request that is read through Meaning needs its
  // row above. Only an unknown number within a known call gives None.
  const auto& known = meanings.at(call);
  const auto found = known.find(number);
  return found == known.end() ? None : found->second;
}

// Ids of texts. For other statuses their own name is shown.
const std::map<COCNetStatus, std::string> words{{AlreadyInCOC, "coc_hint_incoc"},
                                                {COCNameDuplicate, "coc_hint_nameRepetition"},
                                                {PersonalRequestUpperLimit, "coc_hint_upperLimit"},
                                                {COCRequestUpperLimit, "coc_hint_cocupperLimit"},
                                                {LevelLowerLimit, "coc_hint_belowlevel"},
                                                {AlreadyJoinCOCImme, "coc_hint_alreadyJoincoc"},
                                                {MemberUpperLimit, "coc_hint_memberLimit"},
                                                {OPPermissionDenied, "coc_hint_insufficient"},
                                                {NotInCOC, "coc_hint_notcoc"},
                                                {NotInSameCOC, "coc_hint_notsamecoc"},
                                                {ViceChairmanUpperLimit, "coc_hint_vicechairmanLimit"},
                                                {AlreadyViceChairman, "coc_hint_alreadyVicechairman"},
                                                {NotFindCOC, "coc_hint_notFindcoc"},
                                                {COCNotExists, "coc_hint_inexistence"},
                                                {CanNotAskGift, "coc_hint_askGift"},
                                                {GiftCountError, "coc_hint_givewrong"},
                                                {NoInviteForYou, "coc_hint_withoutInvite"},
                                                {NoRequested, "coc_hint_noapplication"},
                                                {BigOrderNotBegin, "coc_hint_ordernotBegin"},
                                                {NotInBigOrder, "coc_hint_notactivity"},
                                                {BigOrderSubmitTooMuch, "coc_hint_submitMuch"},
                                                {BigOrderSubmitTypeError, "coc_hint_typeError"},
                                                {COCDataError, "coc_hint_dataError"},
                                                {BigOrderPersonalNotReached, "coc_hint_personalNotReached"},
                                                {AlreadyGotBonus, "coc_hint_receiveAward"},
                                                {OtherPlayerGifting, "COC_OtherPlayerGifting"},
                                                {CanntEnterCOCWithin, "COC_CanntEnterCOCWithin"},
                                                {PlayerCancelRequest, "COC_PlayerCancelRequest"},
                                                {AlreadyRequestCOC, "COC_AlreadyRequestCOC"},
                                                {GiftRequestIsExpired, "COC_GiftRequestIsExpired"}};

// The records in a map, in the same order.
template <class T>
std::vector<std::shared_ptr<T>> ValuesOf(const Vo::MapOf<T>& map)
{
  std::vector<std::shared_ptr<T>> values;
  for (const auto& [key, value] : map) {
    // Entries without a record are left out, so the result can be shorter than the map, and its
    // readers needn't check for null.
    if (value) values.push_back(value);
  }
  return values;
}

COCNetHelper::COCInfoList GuildsOf(const Vo::MapOf<Vo::Coc>& map)
{
  COCNetHelper::COCInfoList guilds;
  // These guilds are made from the guild's record alone, without members or requests to join.
  for (const auto& coc : ValuesOf(map)) guilds.push_back(COCInfo::Of(coc));
  return guilds;
}

// False when the same call is already running. Otherwise it counts as running until it ends.
bool Begin(Request& request)
{
  static std::set<std::string> underWay;
  // Name and parameters together make the key. Refusing user 5 and refusing user 6 can run side by
  // side, while a second refusal of 5 is turned away until the first has ended.
  const std::string call = HttpRequestURLCreaterHelper::ParamtersPack(request.APIName, request.APIParams);
  // `insert` tests and enters in one step: `second` is false when the key was there already.
  if (!underWay.insert(call).second) return false;
  // The key is copied, since `request` is only a reference. After true the caller has to send the
  // request, because this is the one place where the key is removed; a request that never ended
  // would block the same call from then on.
  request.Finally([call] { underWay.erase(call); });
  return true;
}

// Calls `received` with the meaning of the answer's status, and with the answer. An answer that can't be read
// becomes an empty one.
template <class Ack, class F>
ServiceSuccess Read(const COCRecordRequest<Ack>& request, F received)
{
  // The name is copied because the answer comes later, when the reference may no longer hold.
  // `received` gets an object in either case and needn't test `ack`, but pointers inside an empty
  // answer can still be null.
  return [call = request.APIName, received](const std::shared_ptr<Ack>& ack) {
    received(ack ? Meaning(call, ack->status) : None, ack ? *ack : Ack());
  };
}

// For calls that change something. Their answer is only a status.
void Change(const std::shared_ptr<COCStatusRequest>& request, const COCNetHelper::Callback<>& callback,
            const ServiceFail2& failed = {})
{
  // A repeated call ends here without running its own callback; only the first caller hears the
  // answer. Callers mustn't count on one callback for each call.
  if (!Begin(*request)) return;
  const auto received = [callback](COCNetStatus status, const COCStatusAck&) { callback(status); };
  // From here a failure of the service reaches the callback only if `failed` passes it on. By
  // default `failed` is empty.
  request->DoWithFailHandle(Read(*request, received), failed);
}

// For calls that are refused when the player has left a guild a short time ago. The callback gets that time,
// or -1 when the answer doesn't contain it.
template <class Request>
void Join(const std::shared_ptr<Request>& request, const COCNetHelper::Callback<int>& callback)
{
  if (!Begin(*request)) return;
  // Both asking to join and inviting are answered with COCRequestAck. The callback copies the name
  // rather than the pointer, so the request isn't kept alive by its own callback.
  request->Do([callback, call = request->APIName](const std::shared_ptr<COCRequestAck>& ack) {
    callback(ack ? Meaning(call, ack->status) : None, ack ? ack->lastQuitTime : -1);
  });
}

// Another player is giving something to the same member at this moment.
ServiceFail2 WhenBusy(const COCNetHelper::Callback<>& callback)
{
  return [callback](FailResponse& failure) {
    // Other failures keep `handle` as it is, and the callback isn't told of them.
    if (failure.code != CommonItemID::ServerCacheLock) return;
    failure.handle = true;
    callback(OtherPlayerGifting);
  };
}

}  // namespace

void COCNetHelper::SendCOCCheck(const Delegate<void()>& callback, const ServiceFail& failed)
{
  // What the answer contains isn't looked at; its arrival is enough.
  std::make_shared<COCCheckReq>()->Do([callback] { callback(); }, failed);
}

void COCNetHelper::SendMemberList(const Callback<COCInfoPtr>& callback, const ServiceFail& failed)
{
  // Sent without Begin, so a second caller isn't turned away while the first is still waiting.
  const auto request = std::make_shared<COCMemberListReq>();
  const auto received = [callback](COCNetStatus status, const COCMemberListAck& ack) {
    // Only Success brings a guild, here together with its members and the requests to join. With
    // any other status the pointer is null.
    callback(status, status == Success
                         ? COCInfo::Of(ack.cocInfo, ValuesOf(ack.memberList), ValuesOf(ack.requestedList))
                         : nullptr);
  };
  request->Do(Read(*request, received), failed);
}

// Guilds that the player has asked come first, the last one of them at the top.
void COCNetHelper::SendRecommendedList(
    int index, int row, const Callback<int, const COCInfoList&, const std::vector<int>&>& callback,
    const ServiceFail& failed)
{
  const auto request = std::make_shared<COCRecommendedListReq>(index, row);
  const auto received = [callback](COCNetStatus status, const COCRecommendedListAck& ack) {
    // Guilds with a member count below 1 are dropped from both lists.
    const auto isEmpty = [](const COCInfoPtr& guild) { return guild->cocMemberCount() < 1; };
    COCInfoList guilds = GuildsOf(ack.recommendedList);
    std::erase_if(guilds, isEmpty);
    std::vector<int> requested;
    // Recommended guilds 1, 2, 3 and requested guilds 3, 4 end as 4, 3, 1, 2. A requested guild is
    // first taken out, so that it doesn't appear twice, and then put at the front. `requested`
    // keeps the order of the answer: 3, 4.
    for (const auto& guild : GuildsOf(ack.requestedCocList)) {
      if (isEmpty(guild)) continue;
      std::erase_if(guilds, [&](const auto& other) { return other->cocId() == guild->cocId(); });
      guilds.insert(guilds.begin(), guild);
      requested.push_back(guild->cocId());
    }
    // The number counts the recommended records as the server sent them, before empty guilds are
    // dropped and requested ones added, so it can differ from the size of `guilds`. The lists are
    // passed on whatever the status is, since this call has no Success.
    callback(status, static_cast<int>(ack.recommendedList.size()), guilds, requested);
  };
  request->Do(Read(*request, received), failed);
}

void COCNetHelper::SendRequest(int cocId, const Callback<int>& callback)
{
  const auto answered = [callback](COCNetStatus status, int lastQuitTime) {
    // -1 stands for an answer without a time, so there is nothing to remember.
    if (lastQuitTime != -1) GuildPause::Remember(lastQuitTime);
    callback(status, lastQuitTime);
  };
  Join(std::make_shared<COCRequestReq>(cocId), answered);
}

void COCNetHelper::SendCancelRequest(int cocId, const Callback<>& callback)
{
  const auto request = std::make_shared<COCCancelRequestReq>(cocId);
  // The status in the answer isn't read: when one arrives, it counts as Success.
  if (Begin(*request)) request->Do([callback] { callback(Success); });
}

void COCNetHelper::SendSearch(int cocId, const Callback<COCInfoPtr>& callback)
{
  const auto request = std::make_shared<COCSearchReq>(cocId);
  const auto received = [callback](COCNetStatus status, const COCSearchAck& ack) {
    // The pointer can be null with Success too, when the answer holds no record, so callers have
    // to test the guild and not only the status.
    callback(status, status == Success && ack.cocInfo ? COCInfo::Of(ack.cocInfo) : nullptr);
  };
  request->Do(Read(*request, received));
}

void COCNetHelper::SendCreate(const std::string& cocName,
                              const Delegate<void(COCNetStatus, int cocId, int lastQuitTime)>& callback)
{
  const auto request = std::make_shared<COCCreateReq>(cocName);
  // A second request for the same name is dropped while the first is running. Another name makes
  // another key and isn't held back.
  if (!Begin(*request)) return;
  request->Do([=](const std::shared_ptr<COCCreateAck>& ack) {
    // The answer carries an id and a time besides the status, so it is read here and not through
    // Change. When it can't be read, both are -1.
    if (!ack) return callback(None, -1, -1);
    GuildPause::Remember(ack->lastQuitTime);
    callback(Meaning(API::CocCreate, ack->status), ack->cocId, ack->lastQuitTime);
  });
}

void COCNetHelper::SendExit(const Callback<>& callback)
{
  // There are no parameters, so a second exit is dropped while one is running. The player's own
  // data isn't touched here; that is left to the callback.
  Change(std::make_shared<COCExitReq>(), callback);
}

void COCNetHelper::SendDissolution(const Callback<>& callback)
{
  Change(std::make_shared<COCDissolutionReq>(), callback);
}

void COCNetHelper::SendSaveOperate(int logoId, int typeId, int levelLimit, int nationalityId,
                                   const Callback<>& callback)
{
  // All four settings are part of the key in Begin, so saving with another logo isn't held back by
  // a save that is still running.
  Change(std::make_shared<COCSaveOperateReq>(logoId, typeId, levelLimit, nationalityId), callback);
}

void COCNetHelper::SendRefuse(int otherUserId, const Callback<>& callback)
{
  Change(std::make_shared<COCRefuseReq>(otherUserId), callback);
}

void COCNetHelper::SendConfirm(int otherUserId, const Callback<>& callback)
{
  // Some of the statuses are about the other player. COCInfo::__Confirm uses two of them,
  // PlayerCancelRequest and AlreadyInCOC, to drop a request that has no use any more.
  Change(std::make_shared<COCConfirmReq>(otherUserId), callback);
}

void COCNetHelper::SendCOCAuthorizeChairman(int otherUserId, const Callback<>& callback)
{
  Change(std::make_shared<COCAuthorizeChairmanReq>(otherUserId), callback);
}

void COCNetHelper::SendCOCAuthorizeViceChairman(int otherUserId, const Callback<>& callback)
{
  // AlreadyViceChairman and ViceChairmanUpperLimit come from this call alone, and COCInfo changes
  // its list for neither of them.
  Change(std::make_shared<COCAuthorizeViceChairmanReq>(otherUserId), callback);
}

void COCNetHelper::SendCOCAuthorizeMember(int otherUserId, const Callback<>& callback)
{
  Change(std::make_shared<COCAuthorizeMemberReq>(otherUserId), callback);
}

void COCNetHelper::SendCOCRemove(int otherUserId, const Callback<>& callback)
{
  Change(std::make_shared<COCRemoveReq>(otherUserId), callback);
}

void COCNetHelper::SendCOCInvite(int otherUserId, const Callback<int>& callback)
{
  // The time goes to the callback only. GuildPause isn't told of it, as it is in SendRequest.
  Join(std::make_shared<COCInviteReq>(otherUserId), callback);
}

void COCNetHelper::SendCOCGetInviteList(
    const Delegate<void(const std::vector<std::shared_ptr<COCInviteInfo>>&)>& callback,
    const ServiceFail& failed)
{
  const auto received = [callback](const std::shared_ptr<COCGetInviteListAck>& ack) {
    std::vector<std::shared_ptr<COCInviteInfo>> invitations;
    // `decltype` only names the type and evaluates nothing, so an answer that can't be read gives
    // an empty list without `ack` being followed.
    for (const auto& invitation : ack ? ValuesOf(ack->inviteList) : decltype(ValuesOf(ack->inviteList))()) {
      invitations.push_back(std::make_shared<COCInviteInfo>());
      invitations.back()->Init(invitation);
    }
    // No status is passed on, so the caller can't tell an unreadable answer from having no
    // invitations.
    callback(invitations);
  };
  std::make_shared<COCGetInviteListReq>()->Do(received, failed);
}

void COCNetHelper::SendCOCConfirmInvite(int cocId, const Callback<>& callback)
{
  // For this call 17 means NoInviteForYou. NotInCOC, which makes ShowNetStatusInfo leave the
  // guild, therefore can't come from here.
  Change(std::make_shared<COCConfirmInviteReq>(cocId), callback);
}

void COCNetHelper::SendCOCCancelInvite(int cocId, const Callback<>& callback)
{
  Change(std::make_shared<COCCancelInviteReq>(cocId), callback);
}

void COCNetHelper::SendGetCocRandomShopList(const Callback<std::shared_ptr<RandomShopInfo>>& callback,
                                            const ServiceFail& failed)
{
  const auto request = std::make_shared<ShopGetCocRandomShopListReq>();
  const auto received = [callback](COCNetStatus status, const ShopGetCocRandomShopListAck& ack) {
    // The shop's object is built only on Success; otherwise the caller gets the status and a null
    // pointer.
    if (status != Success) return callback(status, nullptr);
    const auto shop = std::make_shared<RandomShopInfo>();
    shop->Init(ack.randomShop);
    callback(status, shop);
  };
  request->Do(Read(*request, received), failed);
}

void COCNetHelper::SendResetCocRandomShopCount(const Callback<std::shared_ptr<Vo::RandomShop>>& callback,
                                               const ServiceFail2& failedCallback)
{
  const auto request = std::make_shared<ShopResetCocRandomShopCountReq>();
  const auto received = [callback](COCNetStatus status, const ShopResetCocRandomShopCountAck& ack) {
    // Hands over the bare record, not a RandomShopInfo as SendGetCocRandomShopList does.
    callback(status, status == Success ? ack.randomShop : nullptr);
  };
  request->DoWithFailHandle(Read(*request, received), failedCallback);
}

void COCNetHelper::SendBuyCocRandomShop(int goodsId, const Callback<>& callback)
{
  Change(std::make_shared<ShopBuyCocRandomShopReq>(goodsId), callback);
}

void COCNetHelper::SendCOCGiftGetIntegratedInfoList(const Callback<std::shared_ptr<COCGiftInfo>>& callback,
                                                    const ServiceFail& failed, const Delegate<void()>& ended)
{
  const auto request = std::make_shared<COCGiftGetIntegratedInfoListReq>();
  const auto received = [callback](COCNetStatus status, const COCGiftGetIntegratedInfoListAck& ack) {
    // AlreadyInCOC is the good answer here, because this call has no Success in the table. A test
    // for Success would turn away every board.
    if (status != AlreadyInCOC) return callback(status, nullptr);
    const auto board = std::make_shared<COCGiftInfo>();
    board->Init(ValuesOf(ack.cocMemberList));
    callback(status, board);
  };
  // Set before the request is sent, so that it is in place however soon the request ends.
  request->Finally(ended);
  request->Do(Read(*request, received), failed);
}

void COCNetHelper::SendCOCGiftAsk(int itemId, const Callback<>& callback)
{
  // The callback can be reached in two ways: by the status of an answer, or by WhenBusy with
  // OtherPlayerGifting when the server reports the lock.
  Change(std::make_shared<COCGiftAskReq>(itemId), callback, WhenBusy(callback));
}

void COCNetHelper::SendCOCGiftGift(int otherUserId, int giftNum, const Callback<>& callback)
{
  // The number of gifts is part of the key, so giving 1 and giving 2 to the same member can run
  // side by side, while giving 1 twice can't.
  Change(std::make_shared<COCGiftGiftReq>(otherUserId, giftNum), callback, WhenBusy(callback));
}

// The gifts are counted before the server answers, so an error must reach the callback too.
void COCNetHelper::SendCOCGiftReceive(const Callback<>& callback)
{
  const auto refused = [callback](FailResponse& failure) {
    // None is also what an unreadable answer gives, so the caller has one case to handle for both.
    if (failure.code != 0) callback(None);  // 0: the game is leaving the town
  };
  Change(std::make_shared<COCGiftReceiveReq>(), callback, refused);
}

void COCNetHelper::SendCOCBigOrder(const Callback<COCInfoPtr, std::shared_ptr<COCBigOrderInfo>>& callback,
                                   const ServiceFail& failed)
{
  const auto request = std::make_shared<COCBigOrderReq>();
  const auto received = [callback](COCNetStatus status, const COCBigOrderAck& ack) {
    if (status != Success) return callback(status, nullptr, nullptr);
    const auto order = std::make_shared<COCBigOrderInfo>();
    // The order gets the guilds of the answer without their members. The guild handed over below
    // comes with its members, but without requests to join.
    order->Init(ack.cocBigOrder, GuildsOf(ack.cocInfoList));
    callback(status, COCInfo::Of(ack.cocInfo, ValuesOf(ack.cocMemberList)), order);
  };
  request->Do(Read(*request, received), failed);
}

void COCNetHelper::SendCOCBigOrderSubmit(int requestId, int count, const Callback<>& callback)
{
  Change(std::make_shared<COCBigOrderSubmitReq>(requestId, count), callback);
}

void COCNetHelper::SendCOCBigOrderReceiveAchievementAward(int indexId, const Callback<>& callback)
{
  Change(std::make_shared<COCBigOrderReceiveAchievementAwardReq>(indexId), callback);
}

void COCNetHelper::SendCOCBigOrderReceivePointsRankingAward(const std::vector<int>& cocIndexIdArr,
                                                            const std::vector<int>& userIndexArr,
                                                            const Callback<>& callback)
{
  // Both kinds of reward go in one request, just as COCMemberInfo::AcceptRankingBonus clears both
  // at once.
  Change(std::make_shared<COCBigOrderReceivePointsRankingAwardReq>(cocIndexIdArr, userIndexArr), callback);
}

void COCNetHelper::SendCOCBigOrderRefreshReq(const Callback<std::shared_ptr<COCMemberInfo>>& callback)
{
  const auto request = std::make_shared<COCBigOrderRefreshReq>();
  // This call only reads, yet it is guarded like a change. While one refresh is running, a further
  // call is dropped and its callback doesn't run.
  if (!Begin(*request)) return;
  const auto received = [callback](COCNetStatus status, const COCBigOrderRefreshAck& ack) {
    // The record is tested first, as `&&` then stops before `userId` is read. A missing record or
    // that of another member gives a null pointer, even with Success.
    const bool isMine = ack.cocMember && ack.cocMember->userId == AppData::USER_ID;
    if (status != Success || !isMine) return callback(status, nullptr);
    const auto member = std::make_shared<COCMemberInfo>();
    // The member is given no guild, so its `cocInfo` is null and its `memberRight` is None.
    member->Init(ack.cocMember, nullptr);
    callback(status, member);
  };
  request->Do(Read(*request, received));
}

void COCNetHelper::SendCOCFlushBigOrderReq(const Callback<>& callback)
{
  // As in SendCancelRequest, the arrival of an answer counts as Success.
  std::make_shared<COCFlushBigOrderReq>()->Do([callback] { callback(Success); });
}

void COCNetHelper::ShowNetStatusInfo(COCNetStatus status, const Delegate<void()>& okCallback,
                                     const Args& param)
{
  const auto id = words.find(status);
  // Cancel has no text either, so a caller that wants no dialog after the player's own refusal has
  // to test for it before coming here.
  std::string text = id == words.end() ? EnumName(status) : TextOf(id->second);
  // The wait is worked out from the first value in `param`, and only if that is an int. Without it
  // the text is shown as it stands, with no time put in.
  if (status == CanntEnterCOCWithin && !param.empty() && param[0].Is<int>()) {
    const int wait = GuildPause::Left(Arg<int>(param, 0));
    text = Format(text, {TimeStringFormat::Format(wait, TimeStringFormat::Mode_Simple)});
  }
  const auto onConfirm = [status, okCallback] {
    // The player's guild is left only when the dialog is confirmed, not when it appears, and
    // before `okCallback`, which so runs after the leaving.
    if (status == NotInCOC) COCHelper::Instance()->LeaveCOC();
    okCallback();
  };
  // There is no close button in the corner that would let the player pass by `onConfirm`.
  Tell::Dialog(DialogParam{.msg = text, .hasTopRightCloseBtn = false, .onConfirm = onConfirm});
}

void COCNetHelper::ShowStatusOfOther(COCNetStatus status)
{
  // The usual texts for these two statuses are meant for the player's own level and own leaving;
  // here they concern somebody else. Other statuses take the ordinary way, so NotInCOC still makes
  // the player leave the guild.
  if (status == LevelLowerLimit) return Tell::Dialog("coc_hint_otherLevel");
  if (status == CanntEnterCOCWithin) return Tell::Dialog("coc_hint_otherLeft");
  ShowNetStatusInfo(status);
}
