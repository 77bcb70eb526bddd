// Guilds, with players and neighbours on the same server.

#include <algorithm>

#include "engine/windows/UIModule.h"
#include "guild/members/COCHelper.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "server/guild/GuildStatus.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"
#include "ui/tips/MapBubbleTipUI.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
// birchwater is the user id of a neighbour, so it serves both as an argument of coc.invite and as
// the name of a row in the list of members.
constexpr int hall = 28950001, medals = 18000001, birchwater = 1003;
const std::string outside = "UI Root/COCNoCOCUI/Frame/", inside = "UI Root/COCUI/Frame/",
                  settings = "UI Root/COCSettingsUI/Frame/", dialog = "UI Root/GlobalBubble/Dialog/Box/",
                  members = inside + "Home/List/View/Grid/";

REGISTER Books::Page<COCHelper>("guild", [] { return std::vector{COCHelper::Instance()->myCOCId()}; });

// Robin plays through the game's windows, while the other players act through a Caller, which
// talks to the server directly. The game therefore has to find out by itself what they did, and
// the tests give it time for that with Rest, Pass or Until. The helpers that return a
// Player::Result stop at the first step that fails and hand its message to the caller's
// ASSERT_TRUE.
class GuildStory : public Play {
 protected:
  // This is the game's own idea of the guild, not the server's. It is -1 while Robin has none.
  static int Guild() { return COCHelper::Instance()->myCOCId(); }
  static Target Row(const Caller& member, const std::string& part)
  {
    // The row of a member is named after the user id, so it is found wherever it stands in the
    // list.
    return members + std::to_string(member.userId) + "/" + part;
  }
  // The texts in the menu of a member, from the bottom to the top.
  static std::string Menu()
  {
    std::string all;
    const auto grid = Scene::Find(inside + "Home/Menu/Float/Grid");
    // A blank follows each text, the last one too, so an expected menu has to end with a blank.
    for (const auto& label : grid->GetInChildren<Label>(false)) all += label->text() + " ";
    return all;
  }
  Player::Result Choose(const std::string& operation)
  {
    // The menu must be open already. The text has to match exactly, and the button to tap is a
    // sibling of the label, which is why the search goes through the label's parent.
    const auto grid = Scene::Find(inside + "Home/Menu/Float/Grid");
    for (const auto& label : grid->GetInChildren<Label>(false)) {
      if (label->text() == operation) return game.Tap(label->object()->parent()->Find("btn"));
    }
    return testing::AssertionFailure() << "the menu only has " << Menu();
  }
  // Waits for the invitation of a guild, and closes it without an answer.
  void CloseInvitation()
  {
    // The first wait gives the neighbours time to invite Robin, the second gives the running game
    // time to hear of it.
    game.Pass(120);
    game.Rest(40);
    ASSERT_TRUE(game.Tap(hall));
    ASSERT_TRUE(game.Until([] { return Scene::Find(dialog + "Cancel")->activeInScene(); }));
    game.Rest(0.5);
    // This point lies outside the dialog. A tap on Cancel would be an answer, and the invitation
    // would be declined.
    ASSERT_TRUE(game.Tap(Vec2(1270, 10)));
  }
  // Opens the list of guilds. The guild Night Owls may have invited Robin already; then she declines first.
  Player::Result LookForGuilds()
  {
    const auto isOpen = [] { return UIModule::Instance()->IsOpen("COCNoCOCUI"); };
    if (const auto result = game.Tap(hall); !result) return result;
    // Either the list or an invitation can come up, so the result of the wait is ignored and the
    // next line looks at which one it was.
    game.Until([&] { return isOpen() || Scene::Find(dialog + "Cancel")->activeInScene(); });
    if (isOpen()) return testing::AssertionSuccess();
    if (const auto result = game.Answer("Night Owls", "Cancel"); !result) return result;
    // Declining only closes the dialog, so the list needs a second tap on the hall.
    if (const auto result = game.Tap(hall); !result) return result;
    return game.Sees("COCNoCOCUI");
  }
  // Types the number of a guild, and joins the guild that is found.
  Player::Result Join(int guild, const std::string& button = "btn_join")
  {
    if (const auto result = game.Tap(outside + "Guilds/Slot"); !result) return result;
    // The backspaces empty the slot first. HandsOverAndLeaves, for example, has left an x there,
    // which would otherwise stand before the number.
    game.Type(std::string(11, '\b') + std::to_string(guild));
    if (const auto result = game.Tap(outside + "Guilds/Search"); !result) return result;
    game.Rest(1);
    game.TakePicture("guild-found");
    for (Object* const row : Scene::Find(outside + "Guilds/List/View/Grid")->children()) {
      // The row offers btn_join if the guild takes anyone, and btn_request if its head has to
      // agree. Success means that the button was tapped, not that the guild has accepted: a
      // refusal comes later, as a dialog.
      if (row->activeInScene()) return game.Tap(row->Find(button));
    }
    return testing::AssertionFailure() << "no guild is found";
  }
};

TEST_F(GuildStory, FoundsAGuildAndLeadsIt)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1500}}}));
  Caller ben(server, "Ben", {.level = 9});
  // Founding costs 1000 coins, so the 1500 pay for one guild but not for two.
  const int before = Coins();
  ASSERT_TRUE(LookForGuilds());
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-join"));
  ASSERT_TRUE(game.Tap(outside + "Tab2"));
  const std::string found = outside + "Found/Card/Found", name = outside + "Found/Card/Slot";
  ASSERT_TRUE(game.Tap(found));
  // The slot is still empty, and the game has to say so instead of founding a guild without a
  // name.
  ASSERT_TRUE(game.Answer("Nothing is written"));
  ASSERT_TRUE(game.Tap(name));
  game.Type("early birds");
  ASSERT_TRUE(game.Tap(found));
  ASSERT_TRUE(game.Answer("taken"));
  ASSERT_TRUE(game.Tap(name));
  // The refused name stays in the slot. It has 11 characters with its blank, so 11 backspaces
  // remove it.
  for (int i = 0; i < 11; i++) game.Type("\b");
  game.Type("花与苔 & co");
  // With the answer held back for two seconds, the second tap falls into the wait. The coins must
  // still drop by 1000 just once.
  server.Delay(2, {.call = "coc.create"});
  ASSERT_TRUE(game.Tap(found));
  ASSERT_TRUE(game.Tap(found));
  ASSERT_TRUE(game.Sees("COCUI"));
  EXPECT_TRUE(game.Misses("COCNoCOCUI"));
  game.Rest(2);
  EXPECT_EQ(Coins(), before - 1000);
  EXPECT_EQ(game.Read(inside + "Home/Info/Name"), "花与苔 & co");

  ASSERT_TRUE(game.Tap(inside + "Home/Info/Buttons/Settings"));
  ASSERT_TRUE(game.Sees("COCSettingsUI"));
  // One step takes the door from open to "On request". Without it Ben would be a member at once,
  // and there would be no request to confirm.
  ASSERT_TRUE(game.Tap(settings + "Door/Plus"));
  ASSERT_TRUE(game.Tap(settings + "Ok"));
  EXPECT_TRUE(game.Misses("COCSettingsUI"));
  EXPECT_EQ(game.Read(inside + "Home/Info/Door/Value"), "On request");

  const int guild = Guild();
  // Ben's search shows that the server has stored the name unchanged, with its Chinese characters
  // and the ampersand.
  EXPECT_EQ(ben.Do("coc.search", {guild})["cocInfo"]["name"], "花与苔 & co");
  EXPECT_EQ(ben.Status("coc.request", {guild}), GuildStatus::Done);
  ASSERT_TRUE(game.Tap(inside + "Tab1"));
  EXPECT_TRUE(game.Until([&] { return Scene::Find(members + std::to_string(ben.userId)) != nullptr; }));
  EXPECT_TRUE(game.TakePicture("guild-request"));
  ASSERT_TRUE(game.Tap(Row(ben, "request_op_root/btn_confirm_request")));
  game.Rest(1);
  // The row in Robin's window could be right while the server disagrees, so Ben asks for his own
  // guild.
  EXPECT_EQ(ben.Do("game.bubble")["cocId"], guild);

  ASSERT_TRUE(game.Tap(Row(ben, "btn_background")));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("guild-menu"));
  EXPECT_EQ(Menu(), "Visit Make head Make deputy Remove ");
  Input::PressKey("Escape");
  game.Rest(0.5);
  ASSERT_TRUE(game.Tap(Row(ben, "btn_background")));  // the key has only closed the menu
  game.Rest(0.5);
  ASSERT_TRUE(Choose("Make deputy"));
  game.Rest(1);
  // An ordinary member can't invite, so this status also proves that the server has made Ben a
  // deputy.
  EXPECT_EQ(ben.Status("coc.invite", {birchwater}), GuildStatus::Done);
  // The neighbour needs some time to accept. The tab is tapped again afterwards to show the list
  // with the new member.
  game.Pass(600);
  ASSERT_TRUE(game.Tap(inside + "Tab1"));
  EXPECT_TRUE(game.Until([] { return Scene::Find(members + std::to_string(birchwater)) != nullptr; }));
  EXPECT_TRUE(game.TakePicture("guild-home"));

  ASSERT_TRUE(game.Tap(Row(ben, "btn_background")));
  game.Rest(0.5);
  ASSERT_TRUE(Choose("Remove"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("guild-remove"));
  ASSERT_TRUE(game.Answer("Remove Ben from the guild"));
  EXPECT_TRUE(game.Until([&] { return !Scene::Find(members + std::to_string(ben.userId)); }));
  EXPECT_EQ(ben.Do("game.bubble")["cocId"], -1);
  // The removal must end Ben's membership and leave Robin's as it was.
  EXPECT_EQ(Guild(), guild);

  ASSERT_TRUE(game.Tap(members + std::to_string(birchwater) + "/btn_background"));
  game.Rest(0.5);
  ASSERT_TRUE(Choose("Visit"));
  // The visit starts from the guild's window, which has to close so that it doesn't cover the
  // other town.
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Other; }));
  EXPECT_TRUE(game.Misses("COCUI"));
  game.Rest(5);
  EXPECT_TRUE(game.TakePicture("guild-of-a-member"));
  DataManager::Instance()->ExitVisit();
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Self; }));
  game.Rest(5);
  EXPECT_EQ(Guild(), guild);
}

TEST_F(GuildStory, HandsOverAndLeaves)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  // Ben gets coins to found a guild, while Robin's start names none, because her own attempt below
  // has to fail for lack of them.
  Caller ben(server, "Ben", {.level = 9, .items = {{coins, 2000}}});
  const int guild = ben.CreateGuild("Moss");
  ASSERT_TRUE(LookForGuilds());
  ASSERT_TRUE(game.Tap(outside + "Tab2"));
  ASSERT_TRUE(game.Tap(outside + "Found/Card/Slot"));
  game.Type("Poor");
  ASSERT_TRUE(game.Tap(outside + "Found/Card/Found"));
  game.Rest(2);
  ASSERT_TRUE(game.Answer("coins", "Close"));
  EXPECT_EQ(Guild(), -1);
  ASSERT_TRUE(game.Tap(outside + "Tab1"));
  ASSERT_TRUE(game.Tap(outside + "Guilds/Slot"));
  // The slot expects the number of a guild, so a letter finds nothing and the fault appears in the
  // window itself.
  game.Type("x");
  ASSERT_TRUE(game.Tap(outside + "Guilds/Search"));
  EXPECT_EQ(game.Read(outside + "Guilds/Fault"), "No such guild.");
  ASSERT_TRUE(Join(guild));
  ASSERT_TRUE(game.Sees("COCUI"));
  EXPECT_EQ(Guild(), guild);

  // Ben hands the guild to Robin past her game. She opens the list of members afterwards, so that
  // its menus fit her new role.
  ben.Do("coc.authorizeChairman", {AppData::USER_ID});
  ASSERT_TRUE(game.Tap(inside + "Tab1"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Row(ben, "btn_background")));
  game.Rest(0.5);
  ASSERT_TRUE(Choose("Make head"));
  // The first try is cancelled. That the menu offers the same choice again shows that nothing was
  // handed over.
  ASSERT_TRUE(game.Answer("head of the guild", "Cancel"));
  ASSERT_TRUE(game.Tap(Row(ben, "btn_background")));
  game.Rest(0.5);
  ASSERT_TRUE(Choose("Make head"));
  ASSERT_TRUE(game.Answer("head of the guild"));
  game.Rest(1);
  // Robin gives the guild back before she goes, so it still has a head when she leaves.
  EXPECT_EQ(game.Read(inside + "Home/Info/Buttons/Leave"), "Leave");
  ASSERT_TRUE(game.Tap(inside + "Home/Info/Buttons/Leave"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("guild-leave"));
  ASSERT_TRUE(game.Answer("create another one for 24 hours"));
  EXPECT_TRUE(game.Misses("COCUI"));
  EXPECT_EQ(Guild(), -1);
  EXPECT_EQ(ben.Status("coc.dissolution"), GuildStatus::Done);

  // A player who has left a guild can't join another one at once. Nor can they found one, so the game doesn't
  // offer them coins for it.
  ASSERT_TRUE(game.Tap(hall));
  ASSERT_TRUE(game.Sees("COCNoCOCUI"));
  game.Rest(1);
  // Join succeeds here although Robin is turned away, since it reports the tap alone. The 24 hours
  // began when she left a moment ago, so a little less than 24 remain, and the dialog shows the
  // whole hours: 23.
  ASSERT_TRUE(Join(10001));
  ASSERT_TRUE(game.Answer("again in 23h"));
  ASSERT_TRUE(game.Tap(outside + "Tab2"));
  ASSERT_TRUE(game.Tap(outside + "Found/Card/Found"));
  ASSERT_TRUE(game.Answer("again in 23h"));
}

// The guilds keep their places while Robin asks one, so that she doesn't join the next one by mistake.
TEST_F(GuildStory, KeepsItsRowsWhileThePlayerAsks)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 20}));
  ASSERT_TRUE(LookForGuilds());
  // Gives the first visible button of this name in the list, or an empty reference, which lets
  // Until wait for a button to appear.
  const auto button = [](const std::string& name) {
    for (const auto& row : Scene::Find(outside + "Guilds/List/View/Grid")->children()) {
      const auto found = row->Find(name);
      if (found && found->activeInScene()) return found;
    }
    return Ref<Object>();
  };
  ASSERT_TRUE(game.Until([&] { return button("btn_request") != nullptr; }));
  game.Rest(1);  // until the window stands still
  const Vec3 place = button("btn_request")->position();
  ASSERT_TRUE(game.Tap(button("btn_request")));
  EXPECT_TRUE(game.Until([&] { return button("btn_cancel") != nullptr; }));
  // The cancel button takes the place of the request button in the same row. An equal position
  // therefore means that the row hasn't moved, which is also why the window had to stand still
  // before the first reading.
  EXPECT_EQ(button("btn_cancel")->position(), place);
}

// When a player's guild ends, its window closes, whether the player does nothing or goes on tapping.
TEST_F(GuildStory, HearsThatTheGuildHasEnded)
{
  // Ben stays the same player in both rounds and founds a guild in each, so he needs coins for
  // two.
  Caller ben(server, "Ben", {.level = 9, .items = {{coins, 9000}}});
  for (const bool tapsOn : {false, true}) {
    SCOPED_TRACE(tapsOn);
    ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
    const int guild = ben.CreateGuild(tapsOn ? "Moss" : "Fern");
    ASSERT_TRUE(LookForGuilds());
    ASSERT_TRUE(Join(guild));
    ASSERT_TRUE(game.Sees("COCUI"));
    game.Rest(1);
    if (tapsOn) {
      EXPECT_EQ(ben.Status("coc.dissolution"), GuildStatus::Done);
      ASSERT_TRUE(game.Tap(inside + "Tab3"));
      // In this round the game doesn't know yet that the guild is gone. It learns it from the
      // refusal that follows Robin's tap.
      ASSERT_TRUE(game.Answer("aren't in a guild"));
    } else {
      EXPECT_EQ(ben.Status("coc.remove", {AppData::USER_ID}), GuildStatus::Done);
      // Here nobody touches the game, so it has to notice the removal by itself within these 40
      // seconds.
      game.Rest(40);
    }
    EXPECT_TRUE(game.Misses("COCUI"));
    EXPECT_EQ(Guild(), -1);
    ASSERT_TRUE(game.Tap(hall));
    ASSERT_TRUE(game.Sees("COCNoCOCUI"));
    ASSERT_TRUE(game.Leave());
    // Whoever leaves a guild has to wait 24 hours for the next one. Two days on either side of
    // Ben's dissolution clear that wait for both players before the next round. In the round with
    // taps the guild has ended already, so the result of the call isn't checked.
    server.Pass(2 * 86400);
    ben.Do("coc.dissolution");
    server.Pass(2 * 86400);
  }
}

// The player closes an invitation without an answer. The next tap on the hall opens the list of guilds.
TEST_F(GuildStory, AsksOnlyOnceAboutAnInvitation)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 7}));
  CloseInvitation();
  // A failed ASSERT inside CloseInvitation leaves that function alone, not the test, so the test
  // has to stop itself here.
  ASSERT_FALSE(HasFatalFailure());
  ASSERT_TRUE(game.Tap(hall));
  EXPECT_TRUE(game.Sees("COCNoCOCUI"));
}

TEST_F(GuildStory, FollowsAnInvitation)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 7, .items = {{medals, 100}, {gems, 20}}}));
  game.Pass(120);
  game.Rest(40);
  ASSERT_TRUE(game.Tap(hall));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-invitation"));
  ASSERT_TRUE(game.Answer("Larkspur invites you to Night Owls"));
  ASSERT_TRUE(game.Sees("COCUI"));
  EXPECT_EQ(game.Read(inside + "Home/Info/Name"), "Night Owls");

  // On a slow line the same goods come a second time.
  server.Delay(3, {.call = "shop.getCocRandomShopList", .times = 2});
  // The tabs change every half second while an answer takes three, so the shop is opened again
  // before its first list has arrived.
  for (const char* tab : {"Tab3", "Tab1", "Tab3"}) {
    ASSERT_TRUE(game.Tap(inside + tab));
    game.Rest(0.5);
  }
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("guild-shop"));
  ASSERT_TRUE(game.Tap(inside + "Shop/List/Grid/Goods/btn_buy"));
  ASSERT_TRUE(game.Sees("PurchaseItemsUI"));
  // The repeated list can arrive while this window is open. It holds the same goods, so the window
  // has to stay, or the taps on Buy below would miss.
  game.Rest(4);
  EXPECT_TRUE(game.TakePicture("guild-buy"));
  server.Delay(2, {.call = "shop.buyCocRandomShop"});
  // Both taps fall into the two seconds before the answer, and the second one must do no harm.
  for (int tap = 0; tap < 2; tap++) ASSERT_TRUE(game.Tap("UI Root/PurchaseItemsUI/Frame/Buy"));
  ASSERT_TRUE(game.Misses("PurchaseItemsUI"));
  game.Rest(2);
  // The price depends on the goods that the shop happens to offer, so the test asks just for fewer
  // than the 100 medals from the start.
  EXPECT_LT(UserDataManager::Instance()->cocMoney, 100);
  EXPECT_TRUE(game.TakePicture("guild-bought"));
  const int gemsBefore = Gems();
  ASSERT_TRUE(game.Tap(inside + "Shop/Info/Refresh"));
  ASSERT_TRUE(game.Answer("New things for"));
  game.Rest(2);
  // New goods cost 5 gems, which the 20 from the start cover.
  EXPECT_EQ(Gems(), gemsBefore - 5);

  // New goods come while Robin looks at one of the old ones.
  ASSERT_TRUE(game.Tap(inside + "Shop/List/Grid/Goods/btn_buy"));
  ASSERT_TRUE(game.Sees("PurchaseItemsUI"));
  // After a day the shop has other goods. Unlike the repeated list above, this one must close the
  // window, because what it offers is no longer for sale.
  game.Pass(86400);
  EXPECT_TRUE(game.Misses("PurchaseItemsUI"));
  EXPECT_TRUE(game.TakePicture("guild-other-goods"));
}

// Neighbours and their guilds have a name in each language, also those that the player has seen already.
TEST_F(GuildStory, NamesGuildsInTheChosenLanguage)
{
  // Robin stands just below level 7, at which the hall opens. The single harvest below lifts her
  // over it, so the language can be changed both before and after the hall is unlocked.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6, .almostLevel = 7}));
  ASSERT_TRUE(game.ChooseLanguage("Next"));  // the hall is still locked
  ASSERT_TRUE(game.ChooseLanguage("Previous"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54)}));
  ASSERT_TRUE(game.Celebrate());
  // The invitation arrives in the first language and is closed unanswered, so it is still there to
  // be read in the next one.
  CloseInvitation();
  ASSERT_FALSE(HasFatalFailure());
  ASSERT_TRUE(game.ChooseLanguage("Next"));
  const auto bubbles = Scene::Find("UI Root")->GetInChildren<MapBubbleSpriteTipUI>(false);
  // Exactly one tip must be there, since the next line takes its first bubble without looking
  // further.
  ASSERT_EQ(bubbles.size(), 1u);
  ASSERT_TRUE(game.Tap(bubbles[0]->listBubble().front()->Find("btn_bubble")));
  // This is the invitation that FollowsAnInvitation reads in English, with both the neighbour and
  // the guild translated.
  ASSERT_TRUE(game.Answer("飞燕镇邀请你加入公会“夜猫子”"));
  ASSERT_TRUE(game.Sees("COCUI"));
  ASSERT_TRUE(game.Tap(inside + "Close"));
  ASSERT_TRUE(game.ChooseLanguage("Previous"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomRightAnchor/Grid/Board"));
  game.Rest(1);
  // Robin joined while the other language was chosen, so the board must not keep the name from
  // that time.
  EXPECT_EQ(game.Read("UI Root/MsgBoardPanel/Side/Frame/Title/Text"), "Night Owls");
}

// Robin asks a guild and waits. When it has accepted her, its window opens.
TEST_F(GuildStory, HearsThatItIsAccepted)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  Caller ben(server, "Ben", {.level = 9, .items = {{coins, 2000}}});
  const int guild = ben.CreateGuild("Moss");
  // The second value, 2, makes the guild take members on request, so the row offers btn_request
  // instead of btn_join.
  ben.Do("coc.saveOperate", {1, 2, 1, 1});
  ASSERT_TRUE(LookForGuilds());
  ASSERT_TRUE(Join(guild, "btn_request"));
  game.Rest(1);
  // Asking alone must not make Robin a member in her game.
  EXPECT_EQ(Guild(), -1);
  EXPECT_EQ(ben.Status("coc.confirm", {AppData::USER_ID}), GuildStatus::Done);
  // Robin taps nothing from here on. The game has to hear of Ben's answer and change the windows
  // by itself.
  ASSERT_TRUE(game.Until([=] { return Guild() == guild; }));
  EXPECT_TRUE(game.Sees("COCUI"));
  EXPECT_TRUE(game.Misses("COCNoCOCUI"));
}

// The messages speak about the player whom the head accepts or invites. Names may look like marks.
TEST_F(GuildStory, TellsTheHeadWhyOthersCantJoin)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 30, .items = {{coins, 2000}}}));
  // This caller is the same player who is logged in, so the guild can be prepared without tapping
  // through the windows.
  Caller robin(server, "Robin");
  // The brackets in this name and in Ben's look like marks for a label, and the picture below
  // shows how they are drawn.
  const int guild = robin.CreateGuild("[00]Moss");
  robin.Do("coc.saveOperate", {1, 2, 1, 1});
  Caller ben(server, "[b]Ben", {.level = 9}), ann(server, "Ann", {.level = 20, .items = {{coins, 2000}}});
  EXPECT_EQ(ben.Status("coc.request", {guild}), GuildStatus::Done);
  // The third value is the lowest level for members. Ben asks at level 9 while it is 1, and then
  // it rises to 15, so his request is valid but accepting him fails.
  robin.Do("coc.saveOperate", {1, 2, 15, 1});
  ann.CreateGuild("Fern");
  // Ann founds a guild and leaves it just to start her 24 hours, in which no guild can take her.
  ann.Do("coc.exit");
  // The guild was made past the running game, so Robin logs in again to load it.
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Tap(hall));
  ASSERT_TRUE(game.Sees("COCUI"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("guild-names"));
  ASSERT_TRUE(game.Tap(Row(ben, "request_op_root/btn_confirm_request")));
  ASSERT_TRUE(game.Answer("This player's level is too low"));
  DataManager::Instance()->EnterVisit(ann.userId, 0);
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Other; }));
  game.Rest(5);
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomRightAnchor/Relation/Plate/Grid/Invite"));
  ASSERT_TRUE(game.Answer("This player has just left"));
  DataManager::Instance()->ExitVisit();
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Self; }));
  game.Rest(5);
}

// If the list of guilds didn't come, the game asks for it again when the player looks at it next.
TEST_F(GuildStory, AsksAgainForGuilds)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  // The refusal counts for one call, so the next request for the list gets a real answer.
  server.Refuse(20013, {.call = "coc.recommendedList", .times = 1});
  ASSERT_TRUE(LookForGuilds());
  ASSERT_TRUE(game.Answer("again"));
  const auto hasRow = [] {
    const auto rows = Scene::Find(outside + "Guilds/List/View/Grid")->children();
    // The grid can hold hidden rows, so having children doesn't mean that it shows a guild.
    return std::ranges::any_of(rows, [](const auto& row) { return row->activeInScene(); });
  };
  EXPECT_FALSE(hasRow());
  // Going to the other tab and back makes the player look at the list anew, which has to start a
  // second request.
  ASSERT_TRUE(game.Tap(outside + "Tab2"));
  ASSERT_TRUE(game.Tap(outside + "Tab1"));
  EXPECT_TRUE(game.Until(hasRow));
}

// On a visit, the head or a deputy of a guild can invite the owner of the town, if that player has no guild.
TEST_F(GuildStory, InvitesWhomOneVisits)
{
  const std::string invite = "UI Root/GameMainUI/BottomRightAnchor/Relation/Plate/Grid/Invite";
  constexpr int sunnyHollow = 1004;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  Caller ben(server, "Ben", {.level = 9, .items = {{coins, 2000}}});
  const int guild = ben.CreateGuild("Moss");
  ASSERT_TRUE(LookForGuilds());
  ASSERT_TRUE(Join(guild));
  ASSERT_TRUE(game.Sees("COCUI"));
  // An ordinary member isn't offered the button, so Robin has to become a deputy before the
  // visits.
  ben.Do("coc.authorizeViceChairman", {AppData::USER_ID});
  ASSERT_TRUE(game.Tap(inside + "Tab1"));
  game.Rest(1);
  const auto visit = [&](int town) {
    DataManager::Instance()->EnterVisit(town, 0);
    const auto isThere = [&] { return UserDataManager::Neighbor()->user->userId == town; };
    // The second visit begins in another town, where the mode is Other already. The owner's id is
    // what tells that the new town has come.
    EXPECT_TRUE(game.Until([&] { return Session::Mode() == GameMode::Other && isThere(); }));
    game.Rest(5);
  };
  visit(sunnyHollow);
  // The owner of this town has a guild already, so the button must be hidden.
  EXPECT_FALSE(Scene::Find(invite)->activeInScene());
  visit(birchwater);
  EXPECT_TRUE(game.TakePicture("guild-visit"));
  ASSERT_TRUE(game.Tap(invite));
  game.Rest(1);
  // The button stays but refuses a second invitation and gives the reason.
  EXPECT_EQ(game.AskWhy(invite), "Invited");
  game.Pass(600);
  game.Rest(2);
  // The three are Ben, Robin and the neighbour, who has accepted within the ten minutes.
  EXPECT_EQ(ben.Do("coc.memberList")["memberList"].size(), 3u);
  DataManager::Instance()->ExitVisit();
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Self; }));
  game.Rest(5);
}

}  // namespace
