#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/basics/Singleton.h"
#include "guild/members/COCNetStatus.h"
#include "net/Request.h"
#include "net/records/guild.h"
#include "net/records/market.h"

class COCBigOrderInfo;
class COCGiftInfo;
class COCInfo;
class COCInviteInfo;
class COCMemberInfo;
class RandomShopInfo;

// Sends all requests about guilds. Callbacks get the result and the data of the answer. They aren't called
// when the server doesn't answer, or answers with an error code.
// A call that changes something isn't sent again while the same call is running, for example after a second
// tap.
class COCNetHelper : public SingletonSimple<COCNetHelper> {
 public:
  template <class... A>
  using Callback = Delegate<void(COCNetStatus status, A...)>;
  using COCInfoPtr = std::shared_ptr<COCInfo>;
  using COCInfoList = std::vector<COCInfoPtr>;

  void SendCOCCheck(const Delegate<void()>& callback = {}, const ServiceFail& failed = {});
  void SendMemberList(const Callback<COCInfoPtr>& callback, const ServiceFail& failed = {});
  // The callback gets the number of guilds that the server sent (also those without members), the guilds to
  // show, and the ids of guilds that the player has asked.
  void SendRecommendedList(int index, int row,
                           const Callback<int, const COCInfoList&, const std::vector<int>&>& callback,
                           const ServiceFail& failed = {});
  void SendRequest(int cocId, const Callback<int>& callback);  // also tells when the player last left a guild
  void SendJoin(int cocId, const Callback<int>& callback) { SendRequest(cocId, callback); }
  void SendCancelRequest(int cocId, const Callback<>& callback);
  void SendSearch(int cocId, const Callback<COCInfoPtr>& callback);
  void SendCreate(const std::string& cocName,
                  const Delegate<void(COCNetStatus, int cocId, int lastQuitTime)>& callback);
  void SendExit(const Callback<>& callback);
  void SendDissolution(const Callback<>& callback);
  void SendSaveOperate(int logoId, int typeId, int levelLimit, int nationalityId, const Callback<>& callback);

  void SendRefuse(int otherUserId, const Callback<>& callback);
  void SendConfirm(int otherUserId, const Callback<>& callback);
  void SendCOCAuthorizeChairman(int otherUserId, const Callback<>& callback);
  void SendCOCAuthorizeViceChairman(int otherUserId, const Callback<>& callback);
  void SendCOCAuthorizeMember(int otherUserId, const Callback<>& callback);
  void SendCOCRemove(int otherUserId, const Callback<>& callback);

  // The callback is like that of `SendRequest`.
  void SendCOCInvite(int otherUserId, const Callback<int>& callback);
  void SendCOCGetInviteList(
      const Delegate<void(const std::vector<std::shared_ptr<COCInviteInfo>>&)>& callback,
      const ServiceFail& failed = {});
  void SendCOCConfirmInvite(int cocId, const Callback<>& callback);
  void SendCOCCancelInvite(int cocId, const Callback<>& callback);

  void SendGetCocRandomShopList(const Callback<std::shared_ptr<RandomShopInfo>>& callback,
                                const ServiceFail& failed = {});
  void SendResetCocRandomShopCount(const Callback<std::shared_ptr<Vo::RandomShop>>& callback,
                                   const ServiceFail2& failedCallback);
  void SendBuyCocRandomShop(int goodsId, const Callback<>& callback);

  // When it succeeds, the status is `AlreadyInCOC`. `ended` is also called when no answer comes.
  void SendCOCGiftGetIntegratedInfoList(const Callback<std::shared_ptr<COCGiftInfo>>& callback,
                                        const ServiceFail& failed = {}, const Delegate<void()>& ended = {});
  void SendCOCGiftAsk(int itemId, const Callback<>& callback);
  void SendCOCGiftGift(int otherUserId, int giftNum, const Callback<>& callback);
  void SendCOCGiftReceive(const Callback<>& callback);

  void SendCOCBigOrder(const Callback<COCInfoPtr, std::shared_ptr<COCBigOrderInfo>>& callback,
                       const ServiceFail& failed = {});
  void SendCOCBigOrderSubmit(int requestId, int count, const Callback<>& callback);
  void SendCOCBigOrderReceiveAchievementAward(int indexId, const Callback<>& callback);
  void SendCOCBigOrderReceivePointsRankingAward(const std::vector<int>& cocIndexIdArr,
                                                const std::vector<int>& userIndexArr,
                                                const Callback<>& callback);
  void SendCOCBigOrderRefreshReq(const Callback<std::shared_ptr<COCMemberInfo>>& callback);
  void SendCOCFlushBigOrderReq(const Callback<>& callback);

  // Shows a dialog that explains a status. For `CanntEnterCOCWithin` the first value in `param` is the time
  // when the player last left a guild. After `NotInCOC` and a tap on the button, the game also removes the
  // player from the guild.
  void ShowNetStatusInfo(COCNetStatus status, const Delegate<void()>& okCallback = {},
                         const Args& param = {});
  // The same for a player whom the head accepts or invites.
  void ShowStatusOfOther(COCNetStatus status);
};
