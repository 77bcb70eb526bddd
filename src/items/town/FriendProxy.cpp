/*
 * Holds the people around a player: friends, fans and followed players from the game, helpers and
 * visitors, and friends from the social network. Replies replace whole lists, which InitFriendData
 * sorts by level and frees of empty entries, so the getters can use their values unchecked. The
 * combined lists also contain keys with a null value that stand for no person, so their users must
 * expect null. Marks of who needs help are collected separately and dropped when the friends are
 * fetched again.
 */
#include "items/town/FriendProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/basics/DataCopy.h"
#include "core/news/SessionParts.h"
#include "items/town/MissionReports.h"
#include "items/town/SentText.h"
#include "net/APINameConst.h"
#include "net/GameInitAck.h"
#include "net/Request.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::Friend, [] { return FriendProxy::Automatic(); });

namespace {

// The answers that consist of lists, by the names of these.
struct FriendsAnswer {
  std::shared_ptr<Vo::Friends> friendsInfo;
  std::shared_ptr<Vo::FriendInfo> globalRobotInfo;
  REFLECTED_RECORD
};
REFLECT_RECORD(FriendsAnswer, friendsInfo, globalRobotInfo)

struct StrangersAnswer {
  FriendProxy::People helpedUserList, visitedUserList;
  REFLECTED_RECORD
};
REFLECT_RECORD(StrangersAnswer, helpedUserList, visitedUserList)

int Id(const std::string& key)
{
  // A key that isn't a number gives 0, which IsPlayer doesn't take for a player.
  return Text::ToNumber<int>(key).value_or(0);
}

// Puts the highest level first and drops entries without a record. Emptying and refilling the map
// works because it keeps the order in which keys are added. People of equal level stay in their
// former order.
void SortByLevel(FriendProxy::People& people)
{
  std::vector<std::pair<std::string, std::shared_ptr<Vo::FriendInfo>>> sorted(people.begin(), people.end());
  std::erase_if(sorted, [](const auto& entry) { return !entry.second; });
  std::ranges::stable_sort(sorted, std::ranges::greater(),
                           [](const auto& entry) { return entry.second->userLevel; });
  people.clear();
  for (const auto& [key, info] : sorted) people[key] = info;
}

void AddMissing(FriendProxy::People& people, const FriendProxy::People& others)
{
  for (const auto& [key, info] : others) {
    // A key that is already there keeps its value and its place, so the list that is added first
    // wins.
    if (!people.contains(key)) people[key] = info;
  }
}

const Vd_gameConfig& Limits()
{
  static const Vd_gameConfig none{};
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  return row ? *row : none;
}

int Count(const FriendProxy::People& people)
{
  return static_cast<int>(people.size());
}

}  // namespace

bool FriendProxy::IsPlayer(const std::string& key)
{
  return Id(key) > 0;
}

void FriendProxy::NewOrClear()
{
  // For the same player the lists stay. They are emptied only when the stored code belongs to
  // another user.
  if (!selfCodeData || selfCodeData->userId == AppData::USER_ID) return;
  helpedList.clear();
  visitedList.clear();
  otherUserHelpInfoDict.clear();
  searchResultData = nullptr;
}

void FriendProxy::Init(const GameInitAck& ack)
{
  InitFriendData(ack.friends);
  selfCodeData = ack.friendCode;
  robotInfo = ack.globalRobotInfo;
}

void FriendProxy::InitFriendData(const std::shared_ptr<Vo::Friends>& friends)
{
  // Without friends in the reply an empty record is used. Otherwise the reply's own record is kept
  // and its lists are sorted in place.
  friendData = friends ? friends : std::make_shared<Vo::Friends>();
  SortByLevel(friendData->friendsInfoList);
  SortByLevel(friendData->fansInfoList);
  SortByLevel(friendData->followingInfoList);
}

void FriendProxy::UpdateFriendData(const Value& reply)
{
  const auto answer = DataCopy::CopyDataStructure<FriendsAnswer>(reply);
  // A reply without friends leaves everything as it was, including the marks of who needs help.
  if (!answer || !answer->friendsInfo) return;
  InitFriendData(answer->friendsInfo);
  if (answer->globalRobotInfo) robotInfo = answer->globalRobotInfo;
  otherUserHelpInfoDict.clear();
}

void FriendProxy::ExplainFootstepsData(const Value& reply)
{
  const auto answer = DataCopy::CopyDataStructure<StrangersAnswer>(reply);
  if (!answer) return;
  helpedList = answer->helpedUserList;
  visitedList = answer->visitedUserList;
}

void FriendProxy::ExplainSearchResultData(const std::shared_ptr<Vo::SearchResultInfo>& found)
{
  searchResultData = found;
}

void FriendProxy::UpdateOhterUserHelpInfos(const std::shared_ptr<Vo::IntMapMap>& needs)
{
  if (!needs) return;
  for (const auto& [userId, wishes] : *needs) {
    // Marks are only ever added here. UpdateFriendData and NewOrClear remove them.
    if (!wishes.empty()) otherUserHelpInfoDict[Id(userId)] = true;
  }
}

bool FriendProxy::IsNeedHelp(int userId) const
{
  const auto found = otherUserHelpInfoDict.find(userId);
  return userId != AppData::USER_ID && found != otherUserHelpInfoDict.end() && found->second;
}

const Vo::Friends& FriendProxy::Data() const
{
  // Gives callers a valid reference even before any friends have arrived.
  static const Vo::Friends none;
  return friendData ? *friendData : none;
}

std::shared_ptr<Vo::FriendInfo> FriendProxy::searchFriendInfo() const
{
  return searchResultData ? searchResultData->info : nullptr;
}

// Friends from the social network come before those from the game, and someone who is both appears
// once, with the social network's record.
FriendProxy::People FriendProxy::GetAllFriendInfos() const
{
  People all{{socialNetwork, nullptr}};
  for (const auto& info : GetFBFriendDatas(false)) all[info->userId] = info;
  AddMissing(all, GetFriendInfos());
  return all;
}

// With helper 5 and visitors 5 and 9, the order is helpersFollow, 5, visitorsFollow, 9. If 5 were
// the only visitor, visitorsFollow would be left out.
FriendProxy::People FriendProxy::GetFootstepsInfos() const
{
  People all;
  if (!helpedList.empty()) all[helpersFollow] = nullptr;
  AddMissing(all, helpedList);
  // Those who have helped are listed only once, so perhaps no other visitor is left.
  const auto isOther = [&](const auto& visitor) { return !all.contains(visitor.first); };
  if (std::ranges::any_of(visitedList, isOther)) all[visitorsFollow] = nullptr;
  AddMissing(all, visitedList);
  return all;
}

std::shared_ptr<Vo::FriendInfo> FriendProxy::GetFriendInfo(int userID) const
{
  const std::string key = std::to_string(userID);
  // Someone who is in several lists is taken from the first of them in this order.
  for (const People* people : {&GetFollowInfos(), &GetFriendInfos(), &GetFansInfos()}) {
    if (const auto* info = people->Get(key)) return *info;
  }
  return nullptr;
}

std::string FriendProxy::TownNameOf(int userId, const std::string& recorded) const
{
  // The robot is kept apart from the lists, so it has to be checked for first. A known person's
  // present name goes before the recorded one.
  const auto known = userId == RobotFriendUID() ? robotInfo : GetFriendInfo(userId);
  return SentText::Name(known ? known->townName : recorded);
}

FriendState FriendProxy::GetFriendState(int userId) const
{
  // Following is checked first, so a fan whom the player follows too gives Follow.
  if (IsFollowing(userId)) return FriendState::Follow;
  return GetFansInfos().contains(userId) ? FriendState::Fans : FriendState::None;
}

bool FriendProxy::IsFollowing(int userId) const
{
  const std::string key = std::to_string(userId);
  return GetFollowInfos().contains(key) || GetFriendInfos().contains(key);
}

bool FriendProxy::IsHasNewFans() const
{
  // Here 0 marks a fan as new, and other values mean the opposite.
  return std::ranges::any_of(GetFansInfos(), [](const auto& fan) { return fan.second->isNew == 0; });
}

bool FriendProxy::IsNewFans(int userId) const
{
  const auto* fan = GetFansInfos().Get(userId);
  return fan && (*fan)->isNew == 0;
}

int FriendProxy::allFriendCount() const
{
  return Count(GetAllFriendInfos()) - 1;  // the social network itself
}

int FriendProxy::MaxFriendCount() const
{
  return Limits().friendsLimit;
}

// Tells whether the limit is reached, not what it is. With a limit of 50, following 50 people
// already gives true.
bool FriendProxy::MaxFollowingCount() const
{
  return Count(GetFollowInfos()) >= Limits().followingLimit;
}

bool FriendProxy::MaxFansCount() const
{
  return Count(GetFansInfos()) >= Limits().fansLimit;
}

void FriendProxy::AskWhoNeedsHelp(const std::vector<int>& userIds, const Delegate<void()>& told)
{
  // With nobody to ask about, no request is sent and `told` isn't called.
  if (userIds.empty()) return;
  std::make_shared<Request>(APINameConst::GameGetInteraction, Args{AppData::USER_ID, userIds})
      ->SetImmediate(true)
      .Do([this, told](const std::shared_ptr<Vo::IntMapMap>& needs) {
        // The marks are stored before `told` runs, so it can already use IsNeedHelp. The callback
        // holds `this`, so the proxy must still exist when the reply comes.
        UpdateOhterUserHelpInfos(needs);
        told();
      });
}

// The social network

void FriendProxy::updateFBFriendData(const SocialPeople& people)
{
  // The new people are in place before the mission report goes out.
  FBFriendDetailDataDict = people;
  MissionReports::Send(MissionConditionType::FriendCount, 2);
}

std::vector<int> FriendProxy::GetFBFriendIds(bool bHasSelf) const
{
  std::vector<int> ids = FBFriendsList;
  // Without friends the list stays empty, even when the player was asked for as well.
  if (ids.empty()) return ids;
  if (bHasSelf && FBSelfInfo) ids.push_back(FBSelfInfo->userId);
  std::ranges::stable_sort(ids, std::ranges::greater(), [this](int userId) {
    const auto* info = FBFriendDetailDataDict.Get(userId);
    // Someone whose details are missing ranks as level 0.
    return info && *info ? (*info)->userLevel : 0;
  });
  return ids;
}

std::vector<std::shared_ptr<FriendGetUserSocialInfoAck>> FriendProxy::GetFBFriendDatas(bool bHasSelf) const
{
  std::vector<std::shared_ptr<FriendGetUserSocialInfoAck>> people;
  for (const int userId : GetFBFriendIds(bHasSelf)) {
    const auto* info = FBFriendDetailDataDict.Get(userId);
    // The player's own record comes from FBSelfInfo. Others without details are left out, so the
    // result can be shorter than the list of ids but holds no null for them.
    if (bHasSelf && FBSelfInfo && userId == FBSelfInfo->userId) {
      people.push_back(FBSelfInfo);
    } else if (info && *info) {
      people.push_back(*info);
    }
  }
  return people;
}
