// Two players find each other, visit each other's towns, like them and write letters.

#include <gtest/gtest.h>

#include <functional>

#include "building/StorageFullTip.h"
#include "core/news/Messenger.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "farm/ThanksLetter.h"
#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Label.h"
#include "session/DataManager.h"
#include "session/MailEvent.h"
#include "session/VisitInitReq.h"
#include "social/LikeItemDataWrap.h"
#include "social/LikeProxy.h"
#include "social/MailProxy.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"
#include "ui/parts/Utility.h"

namespace {

using namespace Ids;
// `ok` and `dialog` confirm two different windows, so a test that taps one of them also checks
// which kind of notice came.
const std::string hud = "UI Root/GameMainUI/", people = "UI Root/FriendSysUI/Frame/",
                  post = "UI Root/MailPanel/Frame/", letter = "UI Root/MailReadPanel/Sheet/",
                  ok = "UI Root/ConfirmPanel/CenterAnchor/OkBtn",
                  dialog = "UI Root/GlobalBubble/Dialog/Box/Confirm";

// Enters the sizes of both lists under one name. A test whose lists may differ at its end names
// this page in `game.exceptions`.
REGISTER Books::Page<FriendProxy>("friends", [] {
  std::map<std::string, size_t> counts;
  counts["friends"] = FriendProxy::Instance()->GetFriendInfos().size();
  counts["followed"] = FriendProxy::Instance()->GetFollowInfos().size();
  return counts;
});
// This page tells whether there are unread letters, not how many.
REGISTER Books::Page<MailProxy>("unread letters", [] { return MailProxy::Instance()->HasUnread(); });

// Robin plays in the game. The tests that need Ben make him after her login and let him call the
// server directly, so the game learns of his deeds with a later request. Steps that can fail
// return a result, so that the test can stop with their reason.
class FriendsStory : public Play {
 protected:
  // The mode alone doesn't tell whose town it is. The neighbour may have no user yet, so that is
  // checked before the number is read.
  static bool IsVisiting(int userId)
  {
    const auto visited = UserDataManager::Neighbor()->user;
    return DataManager::Instance()->Mode() == GameMode::Other && visited && visited->userId == userId;
  }
  static bool IsAtHome() { return DataManager::Instance()->Mode() == GameMode::Self; }
  // Works at home and in a visited town alike. A failed tap is returned at once, since waiting for
  // the window would hide the reason.
  Player::Result OpenFriends()
  {
    if (const auto result = game.Tap(hud + "BottomRightAnchor/Grid/Friends"); !result) return result;
    const auto result = game.Sees("FriendSysUI");
    game.Rest(2);
    return result;
  }
  // The entries are named after the user: for 1001 this looks for an object called "1001" in the
  // window. The target is empty while the list hasn't come.
  static Target CellOf(int userId)
  {
    return Utility::FindGameObject(Scene::Find("UI Root/FriendSysUI"), std::to_string(userId));
  }
  static Target LetterCalled(const std::string& title)
  {
    // A letter is found by its whole title. The label is just a part of the entry, so its parent
    // is returned as the thing to tap.
    for (const auto& label : Utility::FindAllComponent<Label>(Scene::Find("UI Root/MailPanel"), "Title")) {
      if (label->enabled() && label->text() == title) return label->object()->parent();
    }
    return Ref<Object>();
  }
  Player::Result GoHome()
  {
    if (const auto result = game.Tap(hud + "BottomLeftAnchor/Back"); !result) return result;
    // The result is kept until after the rest, which gives the town time to settle before the next
    // step.
    const bool isHome = game.Until(IsAtHome);
    game.Rest(3);
    return isHome ? testing::AssertionSuccess() : testing::AssertionFailure() << "still away";
  }
};

// Follows one friendship from the search to the letters. The steps build on each other: the visit
// lets Robin follow Ben, he follows her back, and then they write.
TEST_F(FriendsStory, FindEachOtherLikeAndWrite)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9, .items = {{tulip, 5}}});
  // The name has a colour tag and %0A, the code of a line break in an address. In the visited town
  // the tag must appear as plain text and the break as a space.
  ben.Do("user.updateTownName", {"[ff0000]Ben%0Aville"});
  // Ben puts his five tulips into the gift box, so a like can be rewarded with one.
  ben.Do("upvote.addReward", {tulip, 5});
  game.Rest(2);

  ASSERT_TRUE(OpenFriends());
  EXPECT_TRUE(game.TakePicture("friends"));
  ASSERT_TRUE(game.Tap(people + "Search"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(people + "Find/Enter/Slot"));
  game.Type(std::to_string(ben.userId));
  ASSERT_TRUE(game.Tap(people + "Find/Enter/Go"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("friends found"));
  ASSERT_TRUE(game.Tap(people + "Find/Found/" + std::to_string(ben.userId)));
  ASSERT_TRUE(game.Until([&] { return IsVisiting(ben.userId); }));
  EXPECT_EQ(VisitInitReq::Trigger, VisitInitReq::Trigger_HY);
  game.Rest(4);
  EXPECT_TRUE(game.TakePicture("visit"));
  EXPECT_EQ(game.Read(hud + "TopLeftAnchor/Owner/Name"), "[ff0000]Ben ville");

  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Relation/Plate/Grid/Add"));
  game.Rest(1);
  // Counted before the like, so the gift shows as exactly one tulip more, whatever Robin had at
  // the start.
  const int before = Owned(tulip);
  ASSERT_TRUE(game.Tap(hud + "TopRightAnchor/Likes/Like"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("visit liked"));
  ASSERT_TRUE(game.Tap(dialog));
  EXPECT_EQ(Owned(tulip), before + 1);
  EXPECT_EQ(ben.Do("upvote.getInfo")["upvoteTotalCount"], 1);
  // After the like, a tap on the plate tells her that she has given it already.
  ASSERT_TRUE(game.Tap(hud + "TopRightAnchor/Likes/Plate"));
  EXPECT_NE(GlobalBubble::I->MsgLabel->text().find("gave your heart here"), std::string::npos);
  ASSERT_TRUE(GoHome());

  const Json fans = ben.Do("friend.getUserFriends")["friendsInfo"]["fansInfoList"];
  // The list is read from the server, with the users' numbers as keys, so it shows that the tap on
  // "Add" has arrived there.
  EXPECT_TRUE(fans.members().contains(AppData::USER_ID));
  // Now both follow each other, before the first letter is sent.
  EXPECT_EQ(ben.Do("friend.follow", {AppData::USER_ID, 0}), 101);
  ben.Do("mail.send", {AppData::USER_ID, "Hi [b]Robin", "One \"two\"\\nthree"});
  game.Rest(70);  // until the game asks for new letters again
  EXPECT_TRUE(Scene::Find(hud + "BottomRightAnchor/Grid/MailButton/Hint")->activeSelf());
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Sees("MailPanel"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));  // the window opens with the tab that was used last
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("letters"));
  ASSERT_TRUE(game.Tap(LetterCalled("Hi [b]Robin")));
  ASSERT_TRUE(game.Sees("MailReadPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("letter"));
  // The quotation marks are left out, and the backslash with the n becomes a real line break.
  EXPECT_EQ(game.Read(letter + "View/Content"), "One two\nthree");
  ASSERT_TRUE(game.Tap(letter + "Buttons/Main"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(post + "Write/Sheet/TitleInput"));
  game.Type("Thanks");
  ASSERT_TRUE(game.Tap(post + "Write/Sheet/Content"));
  std::string flowers;
  // The field takes 200 of these 210 letters.
  for (int i = 0; i < 210; i++) flowers += "花";
  game.Type(flowers);  // more than the field takes
  // Puts the cursor at the start of the full field. If the new letter were put in and the text
  // then cut, the last flower would be lost.
  Input::PressKey("Home");
  game.Type("x");  // takes nothing from the end
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("letter written"));
  // With the answer 2 seconds late, the second tap on the button comes while the first letter is
  // still on its way.
  server.Delay(2, {.call = "mail.send", .times = 1});
  for (int tap = 0; tap < 2; tap++) ASSERT_TRUE(game.Tap(post + "Write/Sheet/Send"));
  ASSERT_TRUE(game.Tap(ok));
  game.Rest(2);
  // The field shows its hint again, so it was emptied after the letter was sent.
  EXPECT_EQ(game.Read(post + "Write/Sheet/Content"), "Write here…");
  const Json letters = ben.Do("mail.getUnreadList", {-1, 30})["unreadMailList"];
  // The newest letter is at the end of the server's list, behind those that Ben had before.
  const Json answer = (letters.members().end() - 1)->second;
  EXPECT_EQ(answer["title"], "Thanks");
  // 200 letters of 3 bytes each are 600 bytes, so the cut falls between two letters.
  EXPECT_EQ(answer["content"], flowers.substr(0, 600));
}

// Nobody is removed without a question. A double tap on "Follow back" doesn't end what it has begun.
TEST_F(FriendsStory, PartOnlyAfterAQuestion)
{
  const std::string relation = hud + "BottomRightAnchor/Relation/";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9});
  // Asks the server anew each time, so the checks don't depend on what the game believes.
  const auto lists = [&] { return ben.Do("friend.getUserFriends")["friendsInfo"]; };
  const auto isIn = [&](const char* list) { return lists()[list].members().contains(AppData::USER_ID); };
  // Ben follows first, so Robin finds him as a follower whom she can remove or follow back.
  ben.Do("friend.follow", {AppData::USER_ID, 0});
  DataManager::Instance()->EnterVisit(ben.userId, 0);
  ASSERT_TRUE(game.Until([&] { return IsVisiting(ben.userId); }));
  ASSERT_TRUE(game.Tap(relation + "Remove"));
  // The answer is "Cancel", so Ben must still be a follower when she follows him back.
  ASSERT_TRUE(game.Answer("Remove Ben from your followers", "Cancel"));
  ASSERT_TRUE(game.Tap(relation + "Plate/Grid/Add"));
  EXPECT_TRUE(game.Until([&] { return game.Read(relation + "Remove") == "Unfollow"; }));
  // The same button now explains why it does nothing, instead of ending the friendship.
  EXPECT_EQ(game.AskWhy(relation + "Plate/Grid/Add"), "You follow this town now.");
  // In Ben's lists she is a friend, because both follow each other.
  EXPECT_TRUE(isIn("friendsInfoList"));
  ASSERT_TRUE(game.Tap(relation + "Remove"));
  ASSERT_TRUE(game.Answer("Stop following Ben"));
  game.Rest(1);
  // Just Robin's side has ended: Ben still follows her, so she moves to the list of those he
  // follows.
  EXPECT_TRUE(isIn("followingInfoList"));
  ASSERT_TRUE(GoHome());
}

// The town is still coming nearer when the player goes home again.
TEST_F(FriendsStory, TurnBackAtOnce)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  DataManager::Instance()->EnterVisit(1004, 0);
  const auto canGoBack = [] { return Scene::Find(hud + "BottomLeftAnchor/Back")->activeInScene(); };
  ASSERT_TRUE(game.Until([&] { return IsVisiting(1004) && canGoBack(); }));
  // Proves that the test caught the right moment: the button is there, but the map hasn't got its
  // data yet.
  EXPECT_FALSE(MapCtrller::I->bInitedData);
  ASSERT_TRUE(game.Tap(hud + "BottomLeftAnchor/Back"));
  EXPECT_TRUE(game.Until(IsAtHome));
  game.Rest(5);
  // The window opens only if the game still takes taps after the visit was broken off.
  EXPECT_TRUE(OpenFriends());
}

// The dot for new fans must go once they have been seen, and must not return with another tab.
TEST_F(FriendsStory, SeeTheirNewFansOnce)
{
  const auto hasDot = [] { return Scene::Find(people + "Fans/Hint")->activeInScene(); };
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9});
  // He follows her before the window opens, so its list has him from the start.
  ben.Do("friend.follow", {AppData::USER_ID, 0});
  ASSERT_TRUE(OpenFriends());
  EXPECT_TRUE(hasDot());
  // The first tab takes the dot away, and the second shows that it stays away.
  for (const char* tab : {"Fans", "Follow"}) {
    ASSERT_TRUE(game.Tap(people + tab));
    game.Rest(1);
    EXPECT_FALSE(hasDot()) << tab;
  }
}

// While the list is on its way, the window must say so instead of looking empty.
TEST_F(FriendsStory, WaitForTheListOfTheirVisitors)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9});
  // Ben's visit puts him on the list of visitors.
  ben.Do("visit.init", {AppData::USER_ID, 0});
  server.Delay(5, {.call = "friend.getStrangerList"});
  ASSERT_TRUE(OpenFriends());
  ASSERT_TRUE(game.Tap(people + "Footsteps"));
  // Read without a rest, since the text is there only during the 5 seconds of the delay.
  EXPECT_EQ(Game::Read(people + "People/Empty"), "One moment…");
  EXPECT_TRUE(game.Until([&] { return static_cast<bool>(CellOf(ben.userId).object()); }));
}

// The dot on the tab of unread letters must also be right while another tab is open.
TEST_F(FriendsStory, SeeNewLettersWhileTheyWrite)
{
  const auto hasDot = [] { return Scene::Find(post + "Tabs/children_2/Hint")->activeInScene(); };
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9});
  ben.Do("friend.follow", {AppData::USER_ID, 0});
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_3"));
  game.Rest(1);
  game.TakePicture("letters new");
  // The first check compares the dot with the list, the second demands that it is on. Together
  // they tell whether the dot or the list is wrong.
  EXPECT_EQ(hasDot(), !MailProxy::Instance()->unReadList().empty());
  EXPECT_TRUE(hasDot());
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));
  // Opening the tab is enough, no letter has to be read.
  EXPECT_FALSE(hasDot());
}

// The game stays open all night.
TEST_F(FriendsStory, LikeATownAgainTheNextDay)
{
  // A day has 24 * 60 * 60 = 86400 seconds.
  constexpr int honeyfield = 1007, day = 86400;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  // Both evenings have the same steps, so the second one fails if the game has kept yesterday's
  // like.
  for (const char* evening : {"first", "second"}) {
    SCOPED_TRACE(evening);
    DataManager::Instance()->EnterVisit(honeyfield, 0);
    ASSERT_TRUE(game.Until([] { return IsVisiting(honeyfield); }));
    game.Rest(4);
    ASSERT_TRUE(game.Tap(hud + "TopRightAnchor/Likes/Like"));
    ASSERT_TRUE(game.Tap(dialog));
    EXPECT_FALSE(LikeProxy::Instance()->CanILikeThisFriend(honeyfield));
    // The count must be 1 on the second evening too. If it weren't set back overnight, it would be
    // 2.
    EXPECT_EQ(LikeProxy::Instance()->sum_day, 1);
    ASSERT_TRUE(GoHome());
    // The day passes without a new login, so the running game has to notice the change of date.
    game.Pass(day);
  }
  game.exceptions = {"likes"};  // Honeyfield likes Robin's town in return, and the game hears of it later
}

// A gift can need a higher level than the visitor has. She is told which one, before and after her
// tap.
TEST_F(FriendsStory, HearWhichLevelAGiftNeeds)
{
  constexpr int rose = 40010006;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5}));
  Caller ben(server, "Ben", {.level = 9, .items = {{rose, 3}}});
  // A rose needs level 8 and Robin has 5, so the box in Ben's town holds a gift that she can't
  // take yet.
  ben.Do("upvote.addReward", {rose, 3});
  DataManager::Instance()->EnterVisit(ben.userId, 0);
  ASSERT_TRUE(game.Until([&] { return IsVisiting(ben.userId); }));
  game.Rest(4);
  EXPECT_EQ(game.Read(hud + "TopRightAnchor/Likes/Box/Level"), "8");
  ASSERT_TRUE(game.Tap(hud + "TopRightAnchor/Likes/Like"));
  ASSERT_TRUE(game.Answer("The gift is for level 8 and above."));
  ASSERT_TRUE(GoHome());
  game.exceptions = {"likes"};
}

// A player who finds their own town in the search, while visiting another, must come home and not
// visit themselves.
TEST_F(FriendsStory, ComeHomeWithTheirOwnCode)
{
  constexpr int honeyfield = 1007;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  DataManager::Instance()->EnterVisit(honeyfield, 0);
  ASSERT_TRUE(game.Until([] { return IsVisiting(honeyfield); }));
  game.Rest(4);
  ASSERT_TRUE(OpenFriends());
  ASSERT_TRUE(game.Tap(people + "Search"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(people + "Find/Enter/Slot"));
  game.Type(std::to_string(AppData::USER_ID));
  ASSERT_TRUE(game.Tap(people + "Find/Enter/Go"));
  game.Rest(2);
  // The entry is Robin's own, and tapping it has to end the visit to Honeyfield.
  ASSERT_TRUE(game.Tap(people + "Find/Found/" + std::to_string(AppData::USER_ID)));
  EXPECT_TRUE(game.Until(IsAtHome));
  game.Rest(3);
}

// The list must stay where it was after a letter was read, but begin at the top after a change of
// tabs.
TEST_F(FriendsStory, KeepTheirPlaceAmongTheLetters)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9});
  ben.Do("friend.follow", {AppData::USER_ID, 0});
  // Both must follow each other to be friends. Robin's side goes through a request of the game,
  // Ben's through the server.
  std::make_shared<Request>("friend.follow", Args{AppData::USER_ID, ben.userId, 0})->SetImmediate(true).Do();
  game.Rest(1);
  // Twelve letters make the list longer than its window, so there is something to scroll.
  for (int i = 0; i < 12; i++)
    ben.Do("mail.send", {AppData::USER_ID, "Letter " + std::to_string(i), "Hello"});
  game.Rest(70);  // until the game asks for new letters again
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Sees("MailPanel"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));
  game.Rest(2);
  // The list scrolls by moving its view, so the height of the view tells how far it is.
  const auto place = [] { return Scene::Find(post + "Unread/List/View")->localPosition.y; };
  const float top = place();
  ASSERT_TRUE(game.Drag({Vec2(640, 200), Vec2(640, 480)}));
  game.Rest(1);
  const float scrolled = place();
  // The drag covers 280. The check asks for more than 150, so it doesn't depend on the exact way
  // the list moves.
  EXPECT_GT(scrolled, top + 150);
  const size_t unread = MailProxy::Instance()->unReadList().size();
  // Taps whatever letter lies in the middle of the screen, since the test is about the place and
  // not about a certain letter.
  ASSERT_TRUE(game.Tap(Vec2(640, 360)));
  ASSERT_TRUE(game.Sees("MailReadPanel"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(letter + "Buttons/Back"));
  game.Rest(2);
  EXPECT_EQ(MailProxy::Instance()->unReadList().size(), unread - 1);
  // The letter that was read has left the list, but the view may have moved by no more than 1.
  EXPECT_NEAR(place(), scrolled, 1);
  ASSERT_TRUE(game.Tap(post + "Tabs/children_1"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));
  game.Rest(0.5);
  EXPECT_NEAR(place(), top, 1) << "another tab begins at the top";
  ASSERT_TRUE(game.Tap(Vec2(640, 360)));
  ASSERT_TRUE(game.Sees("MailReadPanel"));
  game.Rest(1);
  // Closing the window with its cross counts as reading too, just like the way back: two letters
  // are gone in all.
  ASSERT_TRUE(game.Tap(letter + "Close"));
  game.Rest(2);
  EXPECT_EQ(MailProxy::Instance()->unReadList().size(), unread - 2) << "the letter was read";
}

// More unread letters than fit into three pages. Two others come while Robin reads older ones.
TEST_F(FriendsStory, SeeAllLettersTheNewestFirst)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9});
  ben.Do("friend.follow", {AppData::USER_ID, 0});
  std::make_shared<Request>("friend.follow", Args{AppData::USER_ID, ben.userId, 0})->SetImmediate(true).Do();
  game.Rest(1);
  int sent = 0;
  // The number goes up before it is used, so the titles begin with 1 and `sent` is the title of
  // the newest letter.
  const auto write = [&] { ben.Do("mail.send", {AppData::USER_ID, std::to_string(++sent), "Hello"}); };
  while (sent < 3 * MailProxy::GetServerNum) write();
  server.Reword(R"({"total":1})", {.call = "mail.getUnreadList"});  // a member that the game doesn't know
  game.Rest(35);  // until the game asks for new letters again
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Sees("MailPanel"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));
  game.Rest(2);
  const auto letters = [] { return MailProxy::Instance()->unReadList(); };
  // The game keeps the newest letter at the front, so the last one sent must be the first here.
  EXPECT_EQ(letters().front()->title, std::to_string(sent));
  EXPECT_TRUE(LetterCalled(std::to_string(sent)).object());
  ASSERT_TRUE(game.Drag({Vec2(640, 200), Vec2(640, 480)}));
  game.Rest(1);
  // With 60 letters sent this would be "56", four below the newest. It is stored as text, because
  // `sent` grows when more are written.
  const std::string seen = std::to_string(sent - 4);
  ASSERT_TRUE(LetterCalled(seen).object());
  const float place = LetterCalled(seen).object()->position().y;
  for (int i = 0; i < 2; i++) write();
  game.Rest(35);
  // Tells the game that the list was dragged to its end, without moving it, so the place of the
  // letter can still be compared.
  Messenger::Broadcast(MailEvent::DragUnreadPanelToEnd);
  game.Rest(2);
  EXPECT_EQ(letters().front()->title, std::to_string(sent));
  ASSERT_TRUE(LetterCalled(seen).object());
  // Two letters have come in above this one, but what Robin is reading must not move.
  EXPECT_NEAR(LetterCalled(seen).object()->position().y, place, 0.001);
}

// The server refuses the first try, and the reply to the second one is lost. The things in the letter are
// still paid only once.
TEST_F(FriendsStory, TakesWhatLiesInALetterOnce)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5}));
  const int before = Owned(tulip);
  server.Refuse(20013, {.call = "mail.receiveAnnex", .times = 1});
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Sees("MailPanel"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));  // the window may open with another tab
  game.Rest(2);
  ASSERT_TRUE(game.Tap(LetterCalled("Welcome!")));
  ASSERT_TRUE(game.Sees("MailReadPanel"));
  ASSERT_TRUE(game.Tap(letter + "Buttons/Main"));
  // A refused letter pays nothing: the count has to be what it was before.
  ASSERT_TRUE(game.Until([&] { return Owned(tulip) == before; }));
  ASSERT_TRUE(game.Tap(dialog));
  game.Rest(1);
  // Now the server hands out the things, but the game doesn't hear of it and has to ask again.
  server.Lose({.call = "mail.receiveAnnex", .times = 1});
  // That the letter can be opened again shows that the refusal didn't remove it.
  ASSERT_TRUE(game.Tap(LetterCalled("Welcome!")));
  ASSERT_TRUE(game.Sees("MailReadPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("letter with things"));
  ASSERT_TRUE(game.Tap(letter + "Buttons/Main"));
  ASSERT_TRUE(game.Tap(dialog));
  // Leaves time for the lost answer to be noticed and the call to be repeated.
  game.Rest(20);
  // The letter holds five tulips. If the repeated call were paid as well, there would be ten more.
  EXPECT_EQ(Owned(tulip), before + 5);
  EXPECT_TRUE(MailProxy::Instance()->unReadList().empty());
  EXPECT_TRUE(game.TakePicture("letters read"));
}

// One notice tells which store is full, and its button leads there.
TEST_F(FriendsStory, LeavesThingsInALetterWhileTheStoreIsFull)
{
  // With 500 tulips there is no room for those in the letter.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{tulip, 500}}}));
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Sees("MailPanel"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));
  game.Rest(2);
  ASSERT_TRUE(game.Tap(LetterCalled("Welcome!")));
  ASSERT_TRUE(game.Tap(letter + "Buttons/Main"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("letter without room"));
  // The letter must stay unread, or its things would be lost.
  EXPECT_FALSE(MailProxy::Instance()->unReadList().empty());
  const auto tip = Scene::FindComponent<StorageFullTip>();
  ASSERT_TRUE(tip);
  // Taps the button that the notice itself holds, so a second notice of another kind wouldn't do.
  ASSERT_TRUE(game.Tap(tip->m_BtnGo));
  EXPECT_TRUE(game.Sees("StoragePanel"));
}

// The player reads a letter while the game is still fetching it again.
TEST_F(FriendsStory, ReadALetterOnceOnASlowLine)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5}));
  const int before = Owned(tulip);
  // The list is fetched anew when the window opens. For 4 seconds there are just the letters that
  // the game has already.
  server.Delay(4, {.call = "mail.getUnreadList"});
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Sees("MailPanel"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_1"));
  EXPECT_EQ(game.Read(post + "Read/None"), "One moment…");
  ASSERT_TRUE(game.Tap(post + "Tabs/children_2"));
  ASSERT_TRUE(game.Tap(LetterCalled("Welcome!")));
  ASSERT_TRUE(game.Sees("MailReadPanel"));
  ASSERT_TRUE(game.Tap(letter + "Buttons/Main"));
  // Proves that the letter was taken while the list was still on its way. Otherwise the rest would
  // test nothing.
  EXPECT_FALSE(MailProxy::Instance()->bInitServerUnRead);
  EXPECT_EQ(Owned(tulip), before + 5);
  ASSERT_TRUE(game.Until([] { return MailProxy::Instance()->bInitServerUnRead; }));
  // The late answer may have been made before the letter was taken. It must not bring the letter
  // back as unread.
  EXPECT_TRUE(MailProxy::Instance()->unReadList().empty());
  ASSERT_TRUE(game.Tap(dialog));
  game.Rest(5);
}

// Ben isn't a friend any more when Robin's letter comes.
TEST_F(FriendsStory, SendLettersOnlyToFriends)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  Caller ben(server, "Ben", {.level = 9});
  ben.Do("friend.follow", {AppData::USER_ID, 0});
  DataManager::Instance()->EnterVisit(ben.userId, 0);
  ASSERT_TRUE(game.Until([&] { return IsVisiting(ben.userId); }));
  game.Rest(4);
  // Robin follows back, so at this point Ben is a friend and can be chosen for a letter.
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Relation/Plate/Grid/Add"));
  game.Rest(1);
  ASSERT_TRUE(GoHome());
  ASSERT_TRUE(game.Tap(hud + "BottomRightAnchor/Grid/MailButton"));
  ASSERT_TRUE(game.Sees("MailPanel"));
  ASSERT_TRUE(game.Tap(post + "Tabs/children_3"));
  // Chooses Ben by the game's own event, without a search in the list of friends.
  Messenger::Broadcast(MailEvent::SelectFriend, {FriendProxy::Instance()->GetFriendInfo(ben.userId)});
  ASSERT_TRUE(game.Tap(post + "Write/Sheet/TitleInput"));
  game.Type("Hello");
  ASSERT_TRUE(game.Tap(post + "Write/Sheet/Content"));
  game.Type("Are you there?");
  // Ben leaves after the letter was written. The game doesn't know it yet and still sends, so the
  // refusal has to come from the server.
  ben.Do("friend.unfollow", {AppData::USER_ID, 0});
  ASSERT_TRUE(game.Tap(post + "Write/Sheet/Send"));
  ASSERT_TRUE(game.Tap(dialog));
  // This panel confirms a letter that was sent, as in the first story, so it must stay closed
  // here.
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("ConfirmPanel"));
  EXPECT_EQ(game.Read(post + "Write/Sheet/Content"), "Are you there?") << "the text isn't lost";
  // Ben has one unread letter without Robin's. A second one would be hers.
  EXPECT_EQ(ben.Do("mail.getUnreadList", {-1, 30})["unreadMailList"].size(), 1u);
  game.exceptions = {"friends"};  // the game hears of it later
}

// Robin fills the box with gifts for players who like her town. When the server refuses, she gets them back.
TEST_F(FriendsStory, FillTheGiftBox)
{
  const std::string box = "UI Root/LikePutGiftPanel/Frame/", choice = "UI Root/LikeSelectGiftPanel/Frame/";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{tulip, 9}}}));
  // Goes through the windows from the face to the box and puts in this many tulips. An ASSERT in
  // here leaves just this function, and the notices that follow are left to the caller.
  const auto put = [&](int count) {
    ASSERT_TRUE(game.Tap(hud + "TopLeftAnchor/Face"));
    ASSERT_TRUE(game.Tap("UI Root/SettingPanel/Frame/Player/Gift"));
    ASSERT_TRUE(game.Sees("LikePutGiftPanel"));
    game.Rest(1);
    ASSERT_TRUE(game.Tap(box + "OkBtn"));
    ASSERT_TRUE(game.Sees("LikeSelectGiftPanel"));
    game.Rest(1);
    Ref<Object> found;
    for (const auto& cell : Scene::Find(choice + "Items")->GetInChildren<LikeItemDataWrap>()) {
      const auto item = cell->Data().As<ItemInfoPtr>();
      // A cell may hold no item, so that is checked before its number is compared.
      if (item && item->itemDefId == tulip) found = cell->object();
    }
    ASSERT_TRUE(game.Tap(found));
    // The choice begins with one, so a count of 3 needs two taps.
    for (int i = 1; i < count; i++) ASSERT_TRUE(game.Tap(choice + "Select/Number/AddButton"));
    game.TakePicture("gifts to choose");
    ASSERT_TRUE(game.Tap(choice + "Select/OkBtn"));
    game.Rest(2);
  };
  // Only the first try is refused, so the second can follow without a call to Behave.
  server.Refuse(20001, {.call = "upvote.addReward", .times = 1});
  put(2);
  ASSERT_TRUE(game.Tap(dialog));
  ASSERT_TRUE(game.Tap(ok));
  // The two tulips came back after the refusal, so there are 9 again and not 7.
  EXPECT_EQ(Owned(tulip), 9);
  put(3);
  ASSERT_TRUE(game.Tap(ok));
  // The second try works and takes three: 9 - 3 = 6.
  EXPECT_EQ(Owned(tulip), 6);

  Caller ben(server, "Ben", {.level = 9});
  // Ben's like is paid from the box, which shows that the tulips have really reached the server.
  EXPECT_EQ(ben.Do("upvote.click", {AppData::USER_ID})["awardId"], tulip);
  game.Rest(35);  // until the game asks for news
  EXPECT_EQ(game.Read(hud + "TopLeftAnchor/Face/Likes"), "1");
}

// Letters and names that come from the server must change with the language, also those that are
// on the screen already.
TEST_F(FriendsStory, ReadJunesLettersInTheirLanguage)
{
  const auto title = [] {
    // Reads the last letter in the list, which is the oldest. The list can be empty for a while,
    // and then there is no last one to read.
    const auto& letters = MailProxy::Instance()->unReadList();
    return letters.empty() ? "" : letters.back()->title;
  };
  const auto tick = [] { return FriendProxy::Instance()->RobotFriend()->townName; };
  const auto helper = [] { return Scene::FindComponent<ThanksLetter>()->NameTxt->text; };
  // The town gets a thirsty tree, so that a helper can water it and leave a letter of thanks
  // there.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"}));
  EXPECT_EQ(title(), "Welcome!");
  TreeProxy::Instance()->AutoHelp();
  EXPECT_TRUE(game.Until([&] { return helper() == "Tick's garden"; }));
  ASSERT_TRUE(game.ChooseLanguage("Next"));
  // Three places are checked in turn: the mail, the friend's name and the letter on the tree. Each
  // may change at another time, so each gets its own wait.
  EXPECT_TRUE(game.Until([&] { return title() == "欢迎！"; }));
  EXPECT_TRUE(game.Until([&] { return tick() == "滴答花园"; }));
  EXPECT_TRUE(game.Until([&] { return helper() == "滴答花园"; }))
      << "the letter on the tree says " << helper();
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Zoe", {.level = 8}));
  // Zoe is new, so her first letter and the friend's name must be made in the language that was
  // chosen before she came.
  EXPECT_EQ(tick(), "滴答花园") << "the server didn't know her before";
  EXPECT_EQ(title(), "欢迎！");
  ASSERT_TRUE(game.ChooseLanguage("Previous"));
  EXPECT_TRUE(game.Until([&] { return title() == "Welcome!" && tick() == "Tick's garden"; }));
}

// A visit can begin in another visited town, without going home in between.
TEST_F(FriendsStory, LeadFromTownToTown)
{
  constexpr int tick = 1001, sunnyHollow = 1004;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  // The second round opens the list while the player is still in the first town.
  for (const int town : {tick, sunnyHollow}) {
    ASSERT_TRUE(OpenFriends());
    ASSERT_TRUE(game.Tap(CellOf(town)));
    ASSERT_TRUE(game.Until([=] { return IsVisiting(town); }));
    game.Rest(4);
  }
  ASSERT_TRUE(OpenFriends());
  ASSERT_TRUE(game.Tap(CellOf(sunnyHollow)));  // the player is there already
  game.Rest(2);
  EXPECT_TRUE(IsVisiting(sunnyHollow));
  // No visit began, so the window is still open and has to be closed before the way home.
  ASSERT_TRUE(game.Tap(people + "Close"));
  ASSERT_TRUE(game.Misses("FriendSysUI"));
  ASSERT_TRUE(GoHome());
}

// If the server refuses a visit, or if its answer can't be read or is empty, the player stays in their own
// town and hears why. If the reply is lost, the visit works after another try.
TEST_F(FriendsStory, StayAtHomeWhenAVisitFails)
{
  // The fault happens once and only to visits, so the list of friends can still be opened and the
  // next round begins without it.
  const CallFilter visit{.call = "visit.init", .times = 1};
  // Each failure stands with a part of the notice that the player must see. "null" stands for an
  // answer without content.
  const std::pair<const char*, std::function<void()>> failures[] = {
      {"being rebuilt", [&] { server.Refuse(20014, visit); }},
      {"Try again", [&] { server.Garble(visit); }},
      {"Try again", [&] { server.Reword("null", visit); }}};
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  for (const auto& [reason, fail] : failures) {
    SCOPED_TRACE(reason);
    // The fault is ordered before the tap, or the visit could be answered before it takes effect.
    fail();
    ASSERT_TRUE(OpenFriends());
    ASSERT_TRUE(game.Tap(CellOf(1001)));
    ASSERT_TRUE(game.Answer(reason));
    EXPECT_TRUE(IsAtHome());
    game.Rest(3);
  }
  // This time the server has done its part and just the answer is missing, so the game has to try
  // again by itself, without a notice to confirm.
  server.Lose({.call = "visit.init", .times = 1});
  ASSERT_TRUE(OpenFriends());
  ASSERT_TRUE(game.Tap(CellOf(1001)));
  ASSERT_TRUE(game.Until([] { return IsVisiting(1001); }));
  game.Rest(3);
  EXPECT_TRUE(game.TakePicture("visit tick"));
  // In this town the plate for following and removing isn't shown.
  EXPECT_FALSE(Scene::Find(hud + "BottomRightAnchor/Relation/Plate")->activeInScene());
  ASSERT_TRUE(GoHome());
}

}  // namespace
