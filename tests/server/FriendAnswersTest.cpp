/*
 * Checks what players have to do with each other: following, visits, likes, letters, and what
 * neighbours do in return. FriendAnswersTest adds Ben to Ann, so that a test can act as one and
 * look at the answer as the other. The like tests use the same fixture under another name, and the
 * letter tests extend it with ways to page through a mailbox. Friendship is two people following
 * each other, and letters between players depend on it. Neighbours' replies, daily likes and
 * refilled boxes are waited for with server_.Pass.
 */
#include <algorithm>

#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int birchwater = 1003, tick = 1001;

class FriendAnswersTest : public AnswersTest {
 protected:
  static std::vector<int> Ids(const Json& people)
  {
    std::vector<int> ids;
    for (const auto& [id, card] : people.members()) ids.push_back(static_cast<int>(card["userId"].whole()));
    return ids;
  }
  static bool Has(const Json& people, int userId) { return std::ranges::count(Ids(people), userId) > 0; }
  static Json Lists(Caller& player) { return player.Do("friend.getUserFriends")["friendsInfo"]; }

  Caller ben_{server_, "Ben"};
};

TEST_F(FriendAnswersTest, FindEachOtherByCodeAndChangeOnBothSides)
{
  const std::string code = ben_.Town()["friendCode"]["friendCode"].text();
  // Spaces around the code don't matter. Status 100 means found, 99 not found; neither is a
  // refusal.
  const Json found = ann_.Do("friend.searchWithCode", {" " + code + " "});
  EXPECT_EQ(found["status"], 100);
  EXPECT_EQ(found["info"]["userId"], ben_.userId);
  for (const char* wrong : {"424242", "ben", ""})
    EXPECT_EQ(ann_.Do("friend.searchWithCode", {wrong})["status"], 99) << wrong;

  EXPECT_EQ(ann_.Do("friend.follow", {ben_.userId, 0}), 100);
  EXPECT_TRUE(Has(Lists(ann_)["followingInfoList"], ben_.userId));
  EXPECT_TRUE(Has(Lists(ben_)["fansInfoList"], ann_.userId));
  // Ann's one-sided follow gave 100. Ben follows back, which makes them friends, and that is 101.
  EXPECT_EQ(ben_.Do("friend.follow", {ann_.userId, 0}), 101);
  for (Caller* player : {&ann_, &ben_}) {
    const Json lists = Lists(*player);
    EXPECT_TRUE(Has(lists["friendsInfoList"], player == &ann_ ? ben_.userId : ann_.userId));
    // Compared with the list's own size rather than 1, since neighbours may be in it too.
    EXPECT_EQ(lists["friendsCount"].whole(), static_cast<int>(lists["friendsInfoList"].size()));
  }
  // Ben still follows Ann, so he turns from a friend into a fan. Removing the fan then ends his
  // following on his side too.
  ann_.Do("friend.unfollow", {ben_.userId, 0});
  EXPECT_TRUE(Has(Lists(ann_)["fansInfoList"], ben_.userId));
  EXPECT_TRUE(Has(Lists(ben_)["followingInfoList"], ann_.userId));
  ann_.Do("friend.removeFans", {ben_.userId});
  EXPECT_FALSE(Has(Lists(ann_)["fansInfoList"], ben_.userId));
  EXPECT_FALSE(Has(Lists(ben_)["followingInfoList"], ann_.userId));
}

// A fan is new until the friends' window asks for the list of strangers.
TEST_F(FriendAnswersTest, AreNewUntilTheWindowHasShownThem)
{
  // 0 while the fan is new, 1 once he has been shown.
  const auto isNew = [&] { return Lists(ann_)["fansInfoList"][std::to_string(ben_.userId)]["isNew"]; };
  ben_.Do("friend.follow", {ann_.userId, 0});
  ann_.Town();
  // Asked twice, since looking at the lists must not count as having seen him.
  EXPECT_EQ(isNew(), 0);
  EXPECT_EQ(isNew(), 0);
  ann_.Do("friend.getStrangerList");
  EXPECT_EQ(isNew(), 1);
}

// The lists show the present names, faces and levels.
TEST_F(FriendAnswersTest, LookAsTheyDoNow)
{
  // Followed before the changes, so that a card kept from that moment would show the old name and
  // face.
  ann_.Do("friend.follow", {ben_.userId, 0});
  ben_.Do("user.updateTownName", {"Benville"});
  ben_.Do("user.updateHeadImg", {7});
  const Json card = Lists(ann_)["followingInfoList"][std::to_string(ben_.userId)];
  EXPECT_EQ(card["townName"], "Benville");
  EXPECT_EQ(card["headImgId"], 7);
}

// Tick has a face that no player can choose. In older worlds he had the second one.
TEST_F(FriendAnswersTest, KnowTickByHisFace)
{
  constexpr int faces = 12, his = 13;
  // His face is told in two places, with the friends and in his town, and both must agree.
  const auto isHis = [&] {
    EXPECT_EQ(ann_.Do("friend.getUserFriends")["globalRobotInfo"]["headImgId"], his);
    EXPECT_EQ(ann_.Do("visit.init", {tick, 0})["profileInfoList"]["211"]["info"], std::to_string(his));
  };
  isHis();
  server_.Pass(60);
  // Puts the older face 2 into both saved records. The count shows that each statement found a
  // row, else the second isHis would prove nothing.
  for (const char* older :
       {R"(UPDATE shared SET state = replace(state, '"headImgId":13', '"headImgId":2') WHERE key = '1001')",
        R"(UPDATE towns SET state = replace(state, '"info":"13"', '"info":"2"') WHERE userId = 1001)"})
    EXPECT_GT(Edit(older), 0);
  isHis();

  EXPECT_EQ(ann_.Refusal("user.updateHeadImg", {his}), Caller::notPossible);
  // One player more than there are faces, 13 for 12, so that dealing them out in turn would show
  // it if 13 were among them.
  for (int i = 0; i <= faces; i++) {
    Caller other(server_, "Player " + std::to_string(i));
    EXPECT_NE(other.Town()["profileInfoList"]["211"]["info"], std::to_string(his));
  }
}

TEST_F(FriendAnswersTest, FillTheirLists)
{
  constexpr int most = 50, tooManyFollowed = 104, tooManyFriends = 102;
  // Ann may follow some neighbours from the start, and they count towards the 50. With 2 of them,
  // 48 more would fit.
  const int already = static_cast<int>(Lists(ann_)["followingInfoList"].size());
  std::vector<int> others;
  // 51 players, so others[most] is never among those followed and stands for the one too many.
  for (int i = 0; i <= most; i++) others.push_back(Caller(server_, "Player " + std::to_string(i)).userId);
  for (int i = 0; i < most - already; i++) EXPECT_EQ(ann_.Do("friend.follow", {others[i], 0}), 100);
  EXPECT_EQ(ann_.Do("friend.follow", {others[most], 0}), tooManyFollowed);
  EXPECT_EQ(Lists(ann_)["followingInfoList"].size(), static_cast<size_t>(most));

  const int friends = static_cast<int>(Lists(ben_)["friendsInfoList"].size());
  // Each newcomer follows first, so that Ben's following back would make a friendship. With 2
  // friends already, i runs from 0 to 48: 48 times the answer is 101, then 102 at i = 48.
  for (int i = 0; i <= most - friends; i++) {
    Caller other(server_, "Player " + std::to_string(i));
    other.Do("friend.follow", {ben_.userId, 0});
    EXPECT_EQ(ben_.Do("friend.follow", {other.userId, 0}), i < most - friends ? 101 : tooManyFriends);
  }
}

TEST_F(FriendAnswersTest, RefuseOneselfNobodyAndTheRobot)
{
  // Three different answers: a refusal for oneself, a refusal with a code of its own for an
  // unknown player, and for Tick no refusal but status 98.
  EXPECT_EQ(ann_.Refusal("friend.follow", {ann_.userId, 0}), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("friend.follow", {424242, 0}), 20014);
  EXPECT_EQ(ann_.Do("friend.follow", {tick, 0}), 98);
}

TEST_F(FriendAnswersTest, RememberWhoWasHereAndWhoHelped)
{
  server_.Begin("Ann", {.level = 6, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"});
  ben_.Do("visit.init", {ann_.userId, 1});
  Caller cleo(server_, "Cleo");
  cleo.Do("visit.init", {ann_.userId, 1});
  cleo.Do("tree.helpRevive", {ann_.userId, "64x66", 3});
  const Json footsteps = ann_.Do("friend.getStrangerList");
  // The latest visitor comes first, so Cleo stands before Ben though he was there earlier.
  EXPECT_EQ(Ids(footsteps["visitedUserList"]), (std::vector{cleo.userId, ben_.userId}));
  EXPECT_EQ(Ids(footsteps["helpedUserList"]), std::vector{cleo.userId});
}

// Likes

using LikeAnswersTest = FriendAnswersTest;

TEST_F(LikeAnswersTest, PayOnceADayAndHandOutWhatLiesInTheBox)
{
  constexpr int tulip = 40010001;
  server_.Begin("Ben", {.level = 6, .items = {{tulip, 5}}});
  EXPECT_EQ(ben_.Refusal("upvote.addReward", {tulip, 6}), Caller::notEnough);
  ben_.Do("upvote.addReward", {tulip, 1});
  EXPECT_EQ(ben_.Refusal("upvote.addReward", {tulip, 1}), Caller::notPossible) << "it isn't empty";
  EXPECT_EQ(ben_.Owned(tulip), 4);
  const int before = ann_.Owned(tulip);
  const Json like = ann_.Do("upvote.click", {ben_.userId});
  EXPECT_EQ(like["awardId"], tulip);
  EXPECT_EQ(like["upvoteSum"], 1);
  EXPECT_EQ(ann_.Owned(tulip), before + 1);
  EXPECT_EQ(ann_.Refusal("upvote.click", {ben_.userId}), Caller::notPossible);
  const Json box = ben_.Do("upvote.getInfo");
  EXPECT_EQ(box["upvoteTotalCount"], 1);
  EXPECT_EQ(box["upvoteRewardCount"], 0);
  EXPECT_EQ(box["upvoteRewardItemId"], 0);
  EXPECT_EQ(box["upvoteTotalRewardCount"], 1);
  // After a day the like is accepted again, but nobody refilled the box, so it pays nothing.
  server_.Pass(86400);
  EXPECT_EQ(ann_.Do("upvote.click", {ben_.userId})["awardId"], 0);
  EXPECT_EQ(ann_.Refusal("upvote.click", {ann_.userId}), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("upvote.click", {tick}), Caller::notPossible);
}

// Neighbours put in new gifts a day after the last one is gone.
TEST_F(LikeAnswersTest, FindNewGiftsInABoxThatWasEmpty)
{
  constexpr int sunnyHollow = 1004, gifts = 5, day = 86400;
  int players = 0;
  // A new player for each like, as one player can like a town just once a day.
  const auto award = [&] {
    Caller player(server_, "Player " + std::to_string(players++), {.level = 6});
    return static_cast<int>(player.Do("upvote.click", {sunnyHollow})["awardId"].whole());
  };
  for (int i = 0; i < gifts; i++) EXPECT_GT(award(), 0) << i;
  EXPECT_EQ(award(), 0);
  server_.Pass(day);
  EXPECT_GT(award(), 0);
}

TEST_F(LikeAnswersTest, EndWithTheDailyLimit)
{
  constexpr int most = 10;
  // The towns were never liked before, so the refusal of the eleventh like can only be due to the
  // limit of 10 a day.
  for (int i = 0; i <= most; i++) {
    const int town = Caller(server_, "Player " + std::to_string(i)).userId;
    EXPECT_EQ(ann_.Refusal("upvote.click", {town}), i < most ? 0 : Caller::notPossible);
  }
}

// Letters

class LetterAnswersTest : public FriendAnswersTest {
 protected:
  static Json Unread(Caller& player, int held)
  {
    // `held` is how many letters the game already has. The request starts one before that, so the
    // page repeats the last one: 30 held asks from 29, and 0 from -1.
    return player.Do("mail.getUnreadList", {held - 1, 30})["unreadMailList"];
  }
  static Json Read(Caller& player, int held)
  {
    return player.Do("mail.getReadList", {held, 30})["readMailList"];
  }
  // The list must not be empty, here and in First: both go straight to an element.
  static Json Last(const Json& letters) { return (letters.members().end() - 1)->second; }
  static int First(const Json& letters)
  {
    return static_cast<int>(letters.members().begin()->second["mailId"].whole());
  }
  void BeFriends()
  {
    ann_.Do("friend.follow", {ben_.userId, 0});
    ben_.Do("friend.follow", {ann_.userId, 0});
  }
};

TEST_F(LetterAnswersTest, GoToFriendsWithoutANewLogin)
{
  // Quotes, a backslash, a placeholder, a line break and Chinese must arrive unchanged, and so
  // must the colour marks in the title.
  const std::string title = "[ff0000]Hi[-]", text = "\"One\\n{0}\ntwo\" 你好";
  EXPECT_EQ(ann_.Refusal("mail.send", {ben_.userId, title, text}), Caller::notPossible) << "no friends yet";
  BeFriends();
  const int held = static_cast<int>(ben_.Town()["unreadMailList"].size());
  EXPECT_EQ(ben_.Do("game.bubble")["mailBubbleState"], 0);
  ann_.Do("mail.send", {ben_.userId, title, text});
  EXPECT_EQ(ben_.Do("game.bubble")["mailBubbleState"], 1);
  const Json letters = Unread(ben_, held);
  const Json letter = Last(letters);
  EXPECT_EQ(letter["senderId"], ann_.userId);
  EXPECT_EQ(letter["title"], title);
  EXPECT_EQ(letter["content"], text);
  EXPECT_EQ(ben_.Do("game.bubble")["mailBubbleState"], 0) << "the game has it now";
  // One half of each pair is wrong and the other good, so the refusal must come from the wrong
  // one: a title of 61 letters, a text of 601, a blank title, an empty text.
  for (const auto& [wrongTitle, wrongText] :
       {std::pair(std::string(61, 'a'), text), {"Hi", std::string(601, 'a')}, {" ", text}, {"Hi", ""}})
    EXPECT_EQ(ann_.Refusal("mail.send", {ben_.userId, wrongTitle, wrongText}), Caller::notPossible);
}

TEST_F(LetterAnswersTest, GiveWhatLiesInThemOnce)
{
  constexpr int tulip = 40010001;
  const Json letter = ann_.Town()["unreadMailList"].members().begin()->second;
  EXPECT_EQ(letter["name"], "June");
  EXPECT_EQ(letter["title"], "Welcome!");
  const int number = First(ann_.Town()["unreadMailList"]), before = ann_.Owned(tulip);
  EXPECT_EQ(ben_.Refusal("mail.receiveAnnex", {number}), Caller::notPossible);
  ann_.Do("mail.receiveAnnex", {number});
  // The repeated request is accepted without paying twice, while a new one for the same letter is
  // refused. Together they must add 5 tulips, not 10.
  ann_.Repeat("mail.receiveAnnex", {number});  // as the game does when the reply was lost
  EXPECT_EQ(ann_.Refusal("mail.receiveAnnex", {number}), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(tulip), before + 5);
  EXPECT_EQ(Unread(ann_, 0).size(), 0u);
  EXPECT_EQ(First(Read(ann_, 0)), number);
  // Numbers go over as the text of a list, such as "[7]". Ben's call isn't refused, yet Ann's
  // letter stays.
  ben_.Do("mail.delete", {"[" + std::to_string(number) + "]"});
  EXPECT_EQ(Read(ann_, 0).size(), 1u);
  ann_.Do("mail.delete", {"[" + std::to_string(number) + "]"});
  EXPECT_EQ(Read(ann_, 0).size(), 0u);
}

// Unread letters begin with the oldest, read letters with the one that was read last.
TEST_F(LetterAnswersTest, ComeInPages)
{
  BeFriends();
  for (int i = 0; i < 40; i++) ann_.Do("mail.send", {ben_.userId, "Letter " + std::to_string(i), "…"});
  EXPECT_EQ(ben_.Town()["unreadMailList"].size(), 30u);
  EXPECT_EQ(ben_.Do("game.bubble")["mailBubbleState"], 1) << "more of them wait";
  const Json rest = Unread(ben_, 30);
  EXPECT_EQ(rest.size(), 12u);  // 10 more, the welcome, and one that the game already has
  EXPECT_EQ(Last(rest)["title"], "Letter 39");
  // Takes two letters in order of number, so that the second was read last and must come first.
  // Skipping 1 in Read then gives the other.
  for (const int letter : {First(rest), First(rest) + 1}) ben_.Do("mail.receiveAnnex", {letter});
  EXPECT_EQ(First(Read(ben_, 0)), First(rest) + 1);
  EXPECT_EQ(First(Read(ben_, 1)), First(rest));
}

// Older servers saved all unread letters of a player in one record.
TEST_F(LetterAnswersTest, MoveFromAnOldBox)
{
  const std::string letter = R"({"letter":{"title":"Old","text":"…","sender":)" +
                             std::to_string(ann_.userId) + R"(},"time":5,"isTold":true})",
                    box = R"({"unread":{"9":)" + letter + R"(,"10":)" + letter + R"(},"read":{}})",
                    save = "UPDATE shared SET state = '" + box + "' WHERE type = 'LetterBox' AND key = '" +
                           std::to_string(ben_.userId) + "'";
  EXPECT_EQ(Edit(save), 1);
  const Json letters = Unread(ben_, 0);
  ASSERT_EQ(letters.size(), 3u) << "and the welcome";
  EXPECT_EQ(letters["9"]["title"], "Old");
  // Letter 10 holds no gift, but receiving it still moves it to the read ones: 3 unread become 2.
  EXPECT_EQ(ben_.Refusal("mail.receiveAnnex", {10}), 0);
  EXPECT_EQ(Unread(ben_, 0).size(), 2u);
  EXPECT_EQ(First(Read(ben_, 0)), 10);
}

TEST_F(LetterAnswersTest, FollowThePlayersLanguage)
{
  ann_.Do("user.updateLanguage", {2});
  const Json letter = ann_.Town()["unreadMailList"].members().begin()->second;
  EXPECT_EQ(letter["title"], "欢迎！");
  EXPECT_EQ(letter["name"], "朱妮");
  EXPECT_EQ(Lists(ann_)["friendsInfoList"]["1004"]["townName"], "暖阳坡");
  EXPECT_EQ(ann_.Do("visit.init", {1004, 0})["townName"], "暖阳坡");
}

// Neighbours

// Neighbours do something in return within an hour. Only friends write letters, and not every day.
TEST_F(FriendAnswersTest, ReturnWhatPlayersDoForThem)
{
  constexpr int cloverdale = 1002, sunnyHollow = 1004, hour = 3600;
  server_.Begin("Ann", {.level = 6});
  // Looks for a tree in Cloverdale that can be watered, whatever its place. Each cell names the
  // thing on layer 3 by its number, and treeList is looked up with that number. Without such a
  // tree it returns an empty Json.
  const Json tree = [&] {
    const Json town = ann_.Do("visit.init", {cloverdale, 0});
    for (const auto& [cell, ground] : town["groundList"].members()) {
      const std::string number = std::to_string(ground["layer3"].whole());
      if (town["treeList"][number]["canRevive"] == 1) return Json(cell);
    }
    return Json();
  }();
  ann_.Do("visit.init", {sunnyHollow, 0});
  const int gift = static_cast<int>(ann_.Do("upvote.click", {sunnyHollow})["awardId"].whole());
  EXPECT_GT(gift, 0) << "its box is filled";
  ann_.Do("tree.helpRevive", {cloverdale, tree, 3});
  // Ann can't water the same tree again at once; after 1 + 8 hours it works again below.
  EXPECT_EQ(ann_.Refusal("tree.helpRevive", {cloverdale, tree, 3}), Caller::notPossible);
  server_.Pass(hour);
  EXPECT_EQ(ann_.Do("upvote.getInfo")["upvoteTotalCount"], 1);
  std::vector<std::string> senders;
  const Json letters = ann_.Town()["unreadMailList"];
  for (const auto& [id, letter] : letters.members()) {
    senders.push_back(letter["name"].text());
    EXPECT_EQ(letter["content"].text().find("letter_"), std::string::npos);
  }
  std::ranges::sort(senders);
  // A welcome, thanks for the water, and a friend's letter.
  EXPECT_EQ(senders, (std::vector<std::string>{"June", "June", "Sunny Hollow"}));
  server_.Pass(8 * hour);
  ann_.Do("tree.helpRevive", {cloverdale, tree, 3});
}

TEST_F(FriendAnswersTest, AreFollowedByNeighboursOfTheirLevel)
{
  constexpr int last = 1009;  // this test knows the levels up to this neighbour
  const auto fans = [&] {
    std::vector<int> ids = Ids(Lists(ann_)["fansInfoList"]);
    std::erase_if(ids, [](int neighbour) { return neighbour > last; });
    return ids;
  };
  server_.Pass(60);
  EXPECT_EQ(fans(), std::vector{1002});
  server_.Begin("Ann", {.level = 9});
  server_.Pass(60);
  EXPECT_EQ(fans(), (std::vector{1002, 1005, 1007, 1008}));
}

// Ann thanks Ben for watering her tree. Her game sends the letter when the server says that it is due.
TEST_F(FriendAnswersTest, ThankForWater)
{
  server_.Begin("Ann", {.level = 6, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"});
  ann_.Do("user.updateTownName", {"date"});  // this is also the id of a text
  ben_.Do("tree.helpRevive", {ann_.userId, "64x66", 3});
  EXPECT_EQ(ann_.Do("game.bubble")["thanksMailBubbleState"], 0);
  ann_.Do("tree.thanksHelp", {"64x66", 3});
  EXPECT_EQ(ann_.Do("game.bubble")["thanksMailBubbleState"], 1);
  // Sent twice, but Ben gets one letter: with the welcome there are 2.
  for (int i = 0; i < 2; i++) ann_.Do("tree.sendThanksMail");
  EXPECT_EQ(ann_.Do("game.bubble")["thanksMailBubbleState"], 0);
  const Json letters = ben_.Town()["unreadMailList"];
  ASSERT_EQ(letters.size(), 2u);
  const Json thanks = (letters.members().end() - 1)->second;
  // Her name must stay as she typed it, and not be replaced by the text with the id "date".
  EXPECT_TRUE(thanks["content"].text().starts_with("date asked me"));
  EXPECT_EQ(thanks["annexList"], Json::Object({{"721111000001", 60}}));
}

// The player has just read that a letter will come.
TEST_F(FriendAnswersTest, AreThankedByNeighboursAfterThreeMinutes)
{
  constexpr int cloverdale = 1002;
  const auto letters = [&] { return ann_.Town()["unreadMailList"].size(); };
  const size_t before = letters();
  ann_.Do("tree.helpRevive", {cloverdale, "62x53", 3});
  // 120 seconds are too few, 120 + 60 = 180 are enough.
  server_.Pass(120);
  EXPECT_EQ(letters(), before);
  server_.Pass(60);
  EXPECT_EQ(letters(), before + 1);
}

}  // namespace
