#pragma once

#include <memory>
#include <string>

#include "platform/base/Reflected.h"

class RankListInfo;

// An entry of a ranking, as the server sends it.
struct RankUserInfo {
  REFLECTED_RECORD
  int userId = 0;
  int iconId = 0;
  std::string townName;
  int userLv = 0;
  int score = 0;
  std::string chamberName;  // the guild's name
  int rank = 0;             // from 1; lower numbers mean no place
  bool hasShare = true;     // has shared this ranking
  bool isFackbookFriend = false;
  std::string facebookName, facebookHeadImgUrl;

  // The list that contains this entry.
  std::shared_ptr<RankListInfo> rankInfo() const { return rankInfo_.lock(); }
  void SetrankInfo(const std::shared_ptr<RankListInfo>& list) { rankInfo_ = list; }
  const std::string& facebookId() const { return facebookId_; }
  void SetfacebookId(std::string quoted);

  // The name that lists show. A town without a name is called by its player's number.
  std::string DisplayName() const;

 private:
  std::weak_ptr<RankListInfo> rankInfo_;
  std::string facebookId_;
};
using RankUserInfoPtr = std::shared_ptr<RankUserInfo>;
