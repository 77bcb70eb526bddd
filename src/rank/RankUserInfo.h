#pragma once

#include <memory>
#include <string>

#include "platform/base/Reflected.h"

class RankListInfo;

// Somebody in a ranking, as the server sends them.
struct RankUserInfo {
  REFLECTED_RECORD
  int userId = 0;
  int iconId = 0;
  std::string townName;
  int userLv = 0;
  int score = 0;
  std::string chamberName;  // of the guild
  int rank = 0;             // from 1; below that without a place
  bool hasShare = true;     // this ranking
  bool isFackbookFriend = false;
  std::string facebookName, facebookHeadImgUrl;

  std::weak_ptr<RankListInfo> rankInfo;  // the list that it stands in

  const std::string& facebookId() const { return m_FacebookId; }
  void SetfacebookId(std::string quoted);

  // What a list calls them: towns that nobody has named go by their player's number.
  std::string DisplayName() const;

 private:
  std::string m_FacebookId;
};
using RankUserInfoPtr = std::shared_ptr<RankUserInfo>;
