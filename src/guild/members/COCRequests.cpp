/*
 * Lists the members of the answer records for reflection: a record that derives from another names
 * its base and then just its own additions, while `COCStatusAck` and `COCGetInviteListAck` stand
 * without a base.
 */
#include "guild/members/COCRequests.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(COCStatusAck, status)
REFLECT(COCMemberListAck, COCStatusAck, memberList, requestedList, cocInfo)
REFLECT(COCRecommendedListAck, COCStatusAck, recommendedList, requestedCocList)
REFLECT(COCSearchAck, COCStatusAck, cocInfo)
REFLECT(COCRequestAck, COCStatusAck, lastQuitTime)
REFLECT(COCCreateAck, COCRequestAck, cocId)
REFLECT_RECORD(COCGetInviteListAck, inviteList)
REFLECT(ShopGetCocRandomShopListAck, COCStatusAck, randomShop)
REFLECT(COCGiftGetIntegratedInfoListAck, COCStatusAck, cocMemberList)
REFLECT(COCBigOrderAck, COCGiftGetIntegratedInfoListAck, cocBigOrder, cocInfo, cocInfoList)
REFLECT(COCBigOrderRefreshAck, COCStatusAck, cocMember)
