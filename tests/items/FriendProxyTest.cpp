/*
 * Feeds server answers, written as JSON, into a friend proxy and checks the lists, relations and
 * marks it derives from them. The fixture loads three friends, two fans and one followed person
 * before each test, and the tests send further answers on top of that state. Lists are compared by
 * their keys alone, so the checks are about order and headings.
 */
#include "items/town/FriendProxy.h"

#include <gtest/gtest.h>

#include "core/basics/DataCopy.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "net/ServiceSuccess.h"
#include "platform/base/Json.h"

namespace {

std::vector<std::string> Keys(const FriendProxy::People& people)
{
  std::vector<std::string> keys;
  for (const auto& [key, info] : people) keys.push_back(key);
  return keys;
}

class FriendProxyTest : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;

  void SetUp() override
  {
    AppData::USER_ID = 1;
    Tell(&FriendProxy::UpdateFriendData, R"({"friendsInfo":{
      "friendsInfoList":{"11":{"userId":11,"userLevel":3},"12":{"userId":12,"userLevel":9},"13":{"userId":13,"userLevel":3}},
      "fansInfoList":{"21":{"userId":21,"isNew":0},"22":{"userId":22,"isNew":1}},
      "followingInfoList":{"31":{"userId":31}}}})");
  }
  // USER_ID outlives the fixture, so it goes back to 0 for the tests that follow.
  void TearDown() override { AppData::USER_ID = 0; }
  // Takes the type of the answer from the parameter of the method, so a call names just the method
  // and the JSON.
  template <class A>
  void Tell(void (FriendProxy::*take)(A), const std::string& reply)
  {
    (proxy_.*take)(AnswerAs<std::remove_cvref_t<A>>::From(*Json::Parse(reply)));
  }

  FriendProxy proxy_;
};

TEST_F(FriendProxyTest, ListsPeopleByLevelAndKnowsHowTheyStand)
{
  // Level 9 comes first; 11 and 13 share level 3 and follow by id.
  EXPECT_EQ(Keys(proxy_.GetFriendInfos()), (Strings{"12", "11", "13"}));
  EXPECT_EQ(Keys(proxy_.GetAllFriendInfos()), (Strings{"fb", "12", "11", "13"}));
  // The "fb" entry at the head of the list isn't counted.
  EXPECT_EQ(proxy_.allFriendCount(), 3);
  for (const auto& [userId, state] : {std::pair(11, FriendState::Follow),
                                      {21, FriendState::Fans},
                                      {31, FriendState::Follow},
                                      {41, FriendState::None}})
    EXPECT_EQ(proxy_.GetFriendState(userId), state) << userId;
  EXPECT_TRUE(proxy_.IsHasNewFans());
  // A fan is new while isNew is 0, so 21 is new and 22 isn't.
  EXPECT_TRUE(proxy_.IsNewFans(21));
  EXPECT_FALSE(proxy_.IsNewFans(22));
  EXPECT_EQ(proxy_.GetFriendInfo(22)->userId, 22);
  Tell(&FriendProxy::UpdateFriendData, "{}");  // an answer without friends
  EXPECT_EQ(proxy_.friendCount(), 3);
}

TEST_F(FriendProxyTest, PutsWhoHelpedBeforeWhoCameBy)
{
  EXPECT_EQ(Keys(proxy_.GetFootstepsInfos()), Strings{});
  Tell(&FriendProxy::ExplainFootstepsData, R"({"helpedUserList":{},"visitedUserList":{"5":{"userId":5}}})");
  // "-2" heads the visitors and "-1" the helpers; a group without people gets no heading.
  EXPECT_EQ(Keys(proxy_.GetFootstepsInfos()), (Strings{"-2", "5"}));
  Tell(&FriendProxy::ExplainFootstepsData,
       R"({"helpedUserList":{"6":{"userId":6}},"visitedUserList":{"5":{"userId":5},"6":{"userId":6}}})");
  EXPECT_EQ(Keys(proxy_.GetFootstepsInfos()), (Strings{"-1", "6", "-2", "5"}));
  // 6 helped and visited but is listed as a helper only, which leaves the visitors empty and drops
  // their heading too.
  Tell(&FriendProxy::ExplainFootstepsData,
       R"({"helpedUserList":{"6":{"userId":6}},"visitedUserList":{"6":{"userId":6}}})");
  EXPECT_EQ(Keys(proxy_.GetFootstepsInfos()), (Strings{"-1", "6"}));
}

// Only a new list of friends removes the marks, and then all of them.
TEST_F(FriendProxyTest, RemembersWhoNeedsHelp)
{
  Tell(&FriendProxy::UpdateOhterUserHelpInfos, R"({"1":{"trees":1},"11":{"trees":1},"12":{}})");
  EXPECT_FALSE(proxy_.IsNeedHelp(1)) << "it is the player";
  EXPECT_TRUE(proxy_.IsNeedHelp(11));
  EXPECT_FALSE(proxy_.IsNeedHelp(12));
  Tell(&FriendProxy::UpdateOhterUserHelpInfos, R"({"11":{}})");
  EXPECT_TRUE(proxy_.IsNeedHelp(11));
  Tell(&FriendProxy::UpdateFriendData, R"({"friendsInfo":{}})");
  EXPECT_FALSE(proxy_.IsNeedHelp(11));
}

TEST_F(FriendProxyTest, ListsFriendsOfASocialNetworkOnce)
{
  EXPECT_TRUE(proxy_.GetFBFriendIds(true).empty());
  const auto profile = [](int userId, int level, const std::string& network) {
    const auto info = std::make_shared<FriendGetUserSocialInfoAck>();
    info->userId = userId;
    info->userLevel = level;
    info->SetfacebookId(network);
    return info;
  };
  proxy_.FBSelfInfo = profile(1, 5, "\"me\"");
  proxy_.updateFBFriendData(
      {{"13", profile(13, 3, "\"x13\"")}, {"50", profile(50, 7, "5")}, {"1", proxy_.FBSelfInfo}});
  proxy_.updateFBFriendsUserIds({13, 50, 60});
  // People of the network come first, 50 with level 7 before 13 with level 3, then the other
  // friends by level. 13 is in both lists but shows once.
  EXPECT_EQ(Keys(proxy_.GetAllFriendInfos()), (Strings{"fb", "50", "13", "12", "11"}));
  // Ordered by the levels 7, 5 and 3. The player is included, and 60 comes last because it has no
  // profile, which is also why there are just three datas.
  EXPECT_EQ(proxy_.GetFBFriendIds(true), (std::vector{50, 1, 13, 60}));
  EXPECT_EQ(proxy_.GetFBFriendDatas(true).size(), 3u);
  EXPECT_EQ(proxy_.FBSelfInfo->facebookId(), "me");
  // This is 50, whose "5" has no quotes around it to strip and reads as empty.
  EXPECT_EQ(proxy_.GetFBFriendDatas(false)[0]->facebookId(), "");
  // Copying from JSON strips the quotes as SetfacebookId does.
  const auto told = DataCopy::CopyDataStructure<FriendGetUserSocialInfoAck>(
      Value(std::string(R"({"userId":13,"facebookId":"\"x13\""})")));
  EXPECT_EQ(told->userId, 13);
  EXPECT_EQ(told->facebookId(), "x13");
}

}  // namespace
