/*
 * Reads ranking entries from the server's fields and tidies two of their strings.
 */
#include "rank/rankings/RankUserInfo.h"

#include "core/grid/StringX.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(RankUserInfo, userId, iconId, townName, userLv, score, chamberName, rank, hasShare,
               isFackbookFriend, (facebookId, PROPERTY(facebookId, SetfacebookId)), facebookName,
               facebookHeadImgUrl)

void RankUserInfo::SetfacebookId(std::string quoted)
{
  // Drops the first and last character, whatever they are; anything shorter than two becomes
  // empty.
  facebookId_ = quoted.size() < 2 ? "" : quoted.substr(1, quoted.size() - 2);
}

std::string RankUserInfo::DisplayName() const
{
  // Quotation marks go first, so a name of nothing else also gets the fallback, such as
  // verdania_42.
  const std::string name = StringX::WipeQuotationMark(townName);
  return name.empty() ? "verdania_" + std::to_string(userId) : name;
}
