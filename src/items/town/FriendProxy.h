#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/news/Proxy.h"
#include "items/town/FriendGetUserSocialInfoAck.h"
#include "items/town/FriendState.h"
#include "net/AppData.h"
#include "net/records/people.h"
#include "platform/base/EventNames.h"
#include "platform/base/Value.h"

EVENT_NAMES(FriendEvent, (AddFriend, "friendevent:addfriend"));

// The players whom the player knows: friends, fans, those that the player follows, and who has been here. The
// server decides about all of them; the lists change when it tells them anew.
class FriendProxy : public Proxy<FriendProxy>, public IProxy {
 public:
  using People = Vo::MapOf<Vo::FriendInfo>;  // by user id, the highest level first
  using SocialPeople = Vo::MapOf<FriendGetUserSocialInfoAck>;

  // Keys that stand in lists between the people.
  static constexpr const char* socialNetwork = "fb";
  static constexpr const char* helpersFollow = "-1";
  static constexpr const char* visitorsFollow = "-2";
  static bool IsPlayer(const std::string& key);

  void NewOrClear() override;  // what the reply of a login doesn't tell stays, unless it is another player's
  void Init(const GameInitAck& ack) override;
  void InitFriendData(const std::shared_ptr<Vo::Friends>& friends);
  void UpdateFriendData(const Value& reply);      // of "friend.getUserFriends"
  void ExplainFootstepsData(const Value& reply);  // of "friend.getStrangerList"
  void ExplainSearchResultData(
      const std::shared_ptr<Vo::SearchResultInfo>& found);                     // of "friend.searchWithCode"
  void UpdateOhterUserHelpInfos(const std::shared_ptr<Vo::IntMapMap>& needs);  // of "game.getInteraction"

  int SelfID() const { return selfCodeData ? selfCodeData->userId : AppData::USER_ID; }
  std::string SelfFriendCode() const { return selfCodeData ? selfCodeData->friendCode : ""; }
  int SearchResultCode() const { return searchResultData ? searchResultData->status : 0; }
  std::shared_ptr<Vo::FriendInfo> searchFriendInfo() const;
  const std::shared_ptr<Vo::FriendInfo>& RobotFriend() const { return robotInfo; }
  int RobotFriendUID() const { return robotInfo ? robotInfo->userId : 0; }

  const People& GetFriendInfos() const { return Data().friendsInfoList; }
  const People& GetFansInfos() const { return Data().fansInfoList; }
  const People& GetFollowInfos() const { return Data().followingInfoList; }
  People GetAllFriendInfos() const;  // those of the social network first
  People GetFootstepsInfos() const;  // who has helped, then who else was here
  std::shared_ptr<Vo::FriendInfo> GetFriendInfo(int userID) const;
  // What a helper's town is called now. Neighbours have a name in each language, and a record of their help
  // keeps the one of that day. `recorded` is used for somebody who is in none of the lists.
  std::string TownNameOf(int userId, const std::string& recorded) const;

  FriendState GetFriendState(int userId) const;  // `Follow` for a friend too
  bool IsFollowing(int userId) const;
  bool IsHasNewFans() const;
  bool IsNewFans(int userId) const;

  int friendCount() const { return static_cast<int>(GetFriendInfos().size()); }
  int allFriendCount() const;
  int MaxFriendCount() const;
  bool IsMaxFriendCount() const { return friendCount() >= MaxFriendCount(); }
  bool MaxFollowingCount() const;  // whether there are as many as there may be
  bool MaxFansCount() const;

  // Who asks others for help, which lists of players show with a red dot. Lists ask for the players that they
  // show, and are told when the marks are known.
  void AskWhoNeedsHelp(const std::vector<int>& userIds, const Delegate<void()>& told);
  bool IsNeedHelp(int userId) const;

  // The player's friends in a social network.
  std::shared_ptr<FriendGetUserSocialInfoAck> FBSelfInfo;  // none while the player isn't logged in there
  void updateFBFriendsUserIds(const std::vector<int>& userIds) { FBFriendsList = userIds; }
  void updateFBFriendData(const SocialPeople& people);
  std::vector<int> GetFBFriendIds(bool bHasSelf) const;  // the highest level first
  std::vector<std::shared_ptr<FriendGetUserSocialInfoAck>> GetFBFriendDatas(bool bHasSelf) const;

 private:
  const Vo::Friends& Data() const;

  std::shared_ptr<Vo::Friends> friendData;
  std::shared_ptr<Vo::FriendCode> selfCodeData;
  std::shared_ptr<Vo::FriendInfo> robotInfo;
  std::shared_ptr<Vo::SearchResultInfo> searchResultData;
  People helpedList, visitedList;
  std::unordered_map<int, bool> otherUserHelpInfoDict;  // who needs help
  std::vector<int> FBFriendsList;
  SocialPeople FBFriendDetailDataDict;
};
