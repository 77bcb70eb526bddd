// The message board of a guild, with two players.

#include "core/grid/MapMath.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "guild/board/MsgBoardMessageItem.h"
#include "guild/board/MsgBoardProxy.h"
#include "guild/members/COCHelper.h"
#include "map/ground/Focus.h"
#include "net/AppData.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;

// The later paths are built from `frame`, so it has to stand before them.
const std::string button = "UI Root/GameMainUI/BottomRightAnchor/Grid/Board",
                  frame = "UI Root/MsgBoardPanel/Side/Frame/", slot = frame + "Slot", send = frame + "Send",
                  lines = frame + "Messages/View/Lines", tip = frame + "Tip";
// At worst 5 + 1 = 6 seconds pass before new messages are asked for, which leaves half a second
// for the answer.
constexpr double poll = 6.5;  // the board asks every 5 seconds, and requests wait up to a second

// Robin plays in the game, while Ben acts through calls to the server, so Robin's board learns of
// his messages when it asks again. A test calls Begin before Open. An ASSERT in these helpers
// leaves just the helper, so the tests wrap them in ASSERT_NO_FATAL_FAILURE to stop as well.
class BoardStory : public Play {
 protected:
  // Logs Robin in as a member of a guild.
  void Begin(int guild)
  {
    // This caller acts as Robin for one statement, before the game logs in, so that she is a
    // member from the start of her session.
    Caller(server, "Robin", {.level = 9}).Do("coc.request", {guild});
    ASSERT_TRUE(game.LogIn("Robin"));
  }
  // The 2 seconds let the board settle before a test taps in it or compares its rows.
  void Open()
  {
    ASSERT_TRUE(game.Tap(button));
    ASSERT_TRUE(game.Sees("MsgBoardPanel"));
    game.Rest(2);
  }
  // Doesn't empty the field first and doesn't wait for an answer. Where text may be left over, the
  // tests clear it with SetText, and they check the result themselves.
  void Write(const std::string& text)
  {
    ASSERT_TRUE(game.Tap(slot));
    game.Type(text);
    ASSERT_TRUE(game.Tap(send));
  }
  // The texts in view, from the top to the bottom.
  static std::vector<std::string> Texts()
  {
    // The order comes from the places of the rows, not from the order of the children. Higher rows
    // have a greater y, so it is negated: rows at -10 and -90 get the keys 10 and 90, and the map
    // gives the upper one first.
    std::map<float, std::string> texts;
    for (const auto& row : Scene::Find(lines)->GetInChildren<MsgBoardMessageItem>(false))
      texts[-row->object()->localPosition.y] = row->ContentText->text();
    std::vector<std::string> shown;
    for (const auto& [y, text] : texts) shown.push_back(text);
    return shown;
  }
  // Gives an empty text while there are no rows, so it can be asked repeatedly in Until.
  static std::string Last() { return Texts().empty() ? "" : Texts().back(); }
  // The text must match as a whole. The reference is empty when no row has it.
  static Ref<MsgBoardMessageItem> Row(const std::string& text)
  {
    for (const auto& row : Scene::Find(lines)->GetInChildren<MsgBoardMessageItem>(false)) {
      if (row->ContentText->text() == text) return row;
    }
    return {};
  }
  // Asks the server instead of the screen, so it shows what was really stored. The newest message
  // is at the back.
  std::vector<std::string> ReadByBen()
  {
    const Json page = ben.Do("chat.getCocChatList", {0, 30});
    std::vector<std::string> texts;
    for (const auto& [key, message] : page["cocChatList"].members())
      texts.push_back(message["content"].text());
    return texts;
  }

  // Members are made in this order: Ben needs the server of the base class, and the guild needs
  // Ben.
  Caller ben{server, "Ben", {.level = 9, .items = {{coins, 3000}}}};
  const int moss = ben.CreateGuild("Moss");
};

// Messages go both ways: Ben's must appear on Robin's board, and hers must reach the server.
TEST_F(BoardStory, TwoPlayersWriteToEachOther)
{
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  game.Rest(35);
  EXPECT_TRUE(Scene::Find(button + "/Hint")->activeInScene());
  ASSERT_NO_FATAL_FAILURE(Open());
  // This asks for the hint's own state. In the scene it would also count as inactive if just a
  // parent were hidden.
  EXPECT_FALSE(Scene::Find(button + "/Hint")->activeSelf());
  // Quotation marks, colour tags, a backslash with an n, a placeholder and Chinese letters must
  // all appear as they were written.
  for (const std::string text : {"\"Hello\", Robin!", "[ff0000]red[-] \\n {0}", "你好，邻居"}) {
    ben.Do("chat.sendCocChat", {text});
    game.Rest(poll);
    EXPECT_EQ(Last(), text);
  }
  const std::string answer = "\"100%\" 花 [b]&+";
  ASSERT_NO_FATAL_FAILURE(Write(answer));
  EXPECT_TRUE(game.Until([&] { return Last() == answer; }));
  // The server hands out Robin's text in quotation marks, while her board shows it without them.
  // Those within the text stay as they are.
  EXPECT_EQ(ReadByBen().back(), '"' + answer + '"');
  EXPECT_TRUE(game.TakePicture("board"));
}

// It slides out, and what lies behind it can be tapped at once.
TEST_F(BoardStory, LetsTheNextTapThroughWhileItCloses)
{
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  // Gives a point on the screen, because the test is about what receives a tap there while the
  // board is still moving.
  const auto middleOf = [](const std::string& widget) {
    return Ui::camera()->WorldToScreen(Scene::Find(widget)->position()).xy();
  };
  ASSERT_NO_FATAL_FAILURE(Open());
  Finger::Tap(middleOf(frame + "Close"));
  // The next tap has to fall into the slide. After a longer pause the test would prove nothing.
  game.Rest(0.15);
  Finger::Tap(middleOf("UI Root/GameMainUI/BottomRightAnchor/Grid/Friends"));
  EXPECT_TRUE(game.Sees("FriendSysUI"));

  ASSERT_TRUE(game.Tap("UI Root/FriendSysUI/Frame/Close"));
  ASSERT_TRUE(game.Misses("FriendSysUI"));
  game.Rest(1);
  const Grid bed(49, 55);
  // Now the map lies behind the board. The bed is brought into the view first, and its point comes
  // from the camera of the map, not from that of the windows.
  Focus::I->SetPosition(Vec3(bed.Position()));
  ASSERT_NO_FATAL_FAILURE(Open());
  Finger::Tap(middleOf(frame + "Close"));
  game.Rest(0.15);
  Finger::Tap(MapMath::MapCamera()->WorldToScreen(Vec3(bed.Position())).xy());
  EXPECT_TRUE(game.Sees("PlantUI"));
}

// An empty field, spaces, a forbidden word and a message sent too early must not reach the server.
// Of all the tries before the count, just the longest text arrives.
TEST_F(BoardStory, RefusesWhatCannotBeSent)
{
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  ASSERT_NO_FATAL_FAILURE(Open());
  const size_t before = ReadByBen().size();
  const auto input = Scene::Find(slot)->Get<InputField>();
  ASSERT_TRUE(game.Tap(send));
  ASSERT_NO_FATAL_FAILURE(Write("   "));
  // Takes away the spaces, which would otherwise stand before the next text.
  input->SetText("");
  ASSERT_NO_FATAL_FAILURE(Write("I am admin"));
  // The forbidden word is replaced in the field and the rest stays, so the player can change it.
  // The notice has to be confirmed before the test goes on.
  EXPECT_EQ(input->text(), "I am *");
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  input->SetText("");
  std::string longest;
  // The field takes 80 letters, not 80 bytes: one of these has 3 bytes in UTF-8, so the full text
  // has 240.
  for (int i = 0; i < 80; i++) longest += "花";
  ASSERT_NO_FATAL_FAILURE(Write(longest + "花"));  // one letter more than the field takes
  ASSERT_NO_FATAL_FAILURE(Write("too soon"));
  // A message that comes too early stays in the field, so after the pause another tap on the
  // button is enough.
  EXPECT_EQ(input->text(), "too soon");
  game.Rest(5);
  EXPECT_TRUE(game.TakePicture("board-long"));
  const auto read = ReadByBen();
  ASSERT_EQ(read.size(), before + 1);
  EXPECT_EQ(read.back(), '"' + longest + '"');
  ASSERT_TRUE(game.Tap(send));
  EXPECT_TRUE(game.Until([] { return Last() == "too soon"; }));
}

// Until the answer comes, Robin begins the next message, or closes the board.
TEST_F(BoardStory, GivesBackWhatTheServerRefuses)
{
  const std::string refused = "a\x7f";  // no control characters
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  ASSERT_NO_FATAL_FAILURE(Open());
  const auto input = Scene::Find(slot)->Get<InputField>();
  // The answer takes 4 seconds, so Robin can begin another message before the refusal comes.
  server.Delay(4, {.call = "chat.sendCocChat"});
  input->SetText(refused);
  ASSERT_TRUE(game.Tap(send));
  ASSERT_NO_FATAL_FAILURE(Write("too soon"));
  ASSERT_TRUE(game.Answer(""));
  // The refused text must not replace what was written since. It waits until the field is free,
  // which happens when the newer message is sent.
  EXPECT_EQ(input->text(), "too soon");
  game.Rest(5);
  ASSERT_TRUE(game.Tap(send));
  EXPECT_EQ(input->text(), refused);
  EXPECT_TRUE(game.Until([] { return Last() == "too soon"; }));
  ASSERT_TRUE(game.Tap(send));
  EXPECT_EQ(input->text(), "");
  // This time the board is closed before the refusal comes, so the text has to be kept until the
  // board is opened again.
  ASSERT_TRUE(game.Tap(frame + "Close"));
  ASSERT_TRUE(game.Answer(""));
  ASSERT_NO_FATAL_FAILURE(Open());
  EXPECT_EQ(input->text(), refused);

  // Ben plays on the same device.
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Ben"));
  ASSERT_NO_FATAL_FAILURE(Open());
  // The text that was given back belongs to Robin and must not appear for another player.
  EXPECT_EQ(Scene::Find(slot)->Get<InputField>()->text(), "");
}

// The connection is bad, but each message comes once.
TEST_F(BoardStory, WritesOnceOverABadConnection)
{
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  ASSERT_NO_FATAL_FAILURE(Open());
  const size_t before = ReadByBen().size();
  // In turn: the message is stored but its answer is lost, the call arrives twice, the list can't
  // be read once, and the list comes late. The first two could store a message twice, the others
  // could keep it from the board.
  const std::function<void()> faults[] = {[&] { server.Lose({.call = "chat.sendCocChat", .times = 1}); },
                                          [&] { server.Double({.call = "chat.sendCocChat"}); },
                                          [&] { server.Garble({.call = "chat.getCocChatList", .times = 1}); },
                                          [&] { server.Delay(4, {.call = "chat.getCocChatList"}); }};
  int number = 0;
  for (const auto& fault : faults) {
    fault();
    const std::string text = "Message " + std::to_string(++number);
    ASSERT_NO_FATAL_FAILURE(Write(text));
    EXPECT_TRUE(game.Until([&] { return Last() == text; })) << text;
    // This must come before ReadByBen, since Ben asks for the list with the same call and would
    // meet the fault himself.
    server.Behave();
    EXPECT_EQ(ReadByBen().size(), before + static_cast<size_t>(number));
    // Lets the pause between two messages pass, or the next one would be held back as too early.
    game.Rest(6);
  }
}

// More messages than one answer takes. Who reads older ones isn't disturbed by new ones.
TEST_F(BoardStory, FiftyInARow)
{
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  ASSERT_NO_FATAL_FAILURE(Open());
  for (int i = 1; i <= 50; i++) ben.Do("chat.sendCocChat", {std::to_string(i)});
  game.Rest(poll + 2);
  EXPECT_EQ(Last(), "50");
  EXPECT_EQ(MsgBoardProxy::Instance()->chatCocList().size(), 50u);
  // Pulls the list down, so that older messages come into view and 50 is no longer the last.
  ASSERT_TRUE(game.Drag({Vec2{320, 560}, Vec2{320, 240}}));
  game.Rest(1);
  const auto older = Texts();
  EXPECT_LT(std::stoi(older.back()), 50);
  EXPECT_TRUE(game.TakePicture("board-older"));
  // One row is followed by its reference and its place, since equal texts alone wouldn't show that
  // the list has jumped a little.
  const auto row = Row(older[2]);
  const Vec3 place = row->object()->position();
  for (const char* text : {"51", "52"}) ben.Do("chat.sendCocChat", {text});
  game.Rest(poll);
  EXPECT_EQ(Texts(), older);
  EXPECT_NEAR(row->object()->position().y, place.y, 0.001);
  for (int i = 0; i < 14; i++) game.Swipe({Vec2{320, 570}, Vec2{320, 240}});
  game.Rest(3);
  // The board holds 50 messages: after 51 and 52 have come, 1 and 2 are gone and 3 is the oldest.
  EXPECT_EQ(Texts().front(), "3");
  // A tap on the title leads back to the newest message.
  ASSERT_TRUE(game.Tap(frame + "Title"));
  game.Rest(1);
  EXPECT_EQ(Last(), "52");
}

// Robin is removed from the guild while she writes.
TEST_F(BoardStory, TellsWhoIsNoLongerInTheGuild)
{
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  ASSERT_NO_FATAL_FAILURE(Open());
  // Ben removes her on the server, so her board is still open when she writes.
  ben.Do("coc.remove", {AppData::USER_ID});
  ASSERT_NO_FATAL_FAILURE(Write("Am I still here?"));
  ASSERT_TRUE(game.Answer("You are no longer in Moss."));
  EXPECT_TRUE(game.Misses("MsgBoardPanel"));
  // Without a guild the number is -1, and the button of the board is gone too.
  EXPECT_EQ(COCHelper::Instance()->myCOCId(), -1);
  EXPECT_FALSE(Scene::Find(button)->activeInScene());
}

// A tap on a message offers a visit to its writer. The board must close for it and work again at
// home.
TEST_F(BoardStory, VisitsWhoWrote)
{
  ASSERT_NO_FATAL_FAILURE(Begin(moss));
  ben.Do("chat.sendCocChat", {"Come by!"});
  ASSERT_NO_FATAL_FAILURE(Open());
  ASSERT_TRUE(game.Tap(Row("Come by!")));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("board-tip"));
  // Ben isn't a friend of Robin, so he can't be sent a letter from here. The test with the
  // neighbours shows the other case.
  EXPECT_FALSE(Scene::Find(tip + "/Buttons/Mail")->activeSelf());
  // Loses an answer that the board waits for, so the visit begins while that request is still
  // open.
  server.Lose({.call = "chat.getCocChatList", .times = 1});
  game.Rest(5);  // the board asks for new messages
  ASSERT_TRUE(game.Tap(tip + "/Buttons/Visit"));
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Other; }));
  EXPECT_TRUE(game.Misses("MsgBoardPanel"));
  server.Behave();
  game.Rest(5);
  DataManager::Instance()->ExitVisit();
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Self; }));
  game.Rest(5);
  ASSERT_NO_FATAL_FAILURE(Open());
  ASSERT_TRUE(game.Tap(frame + "Close"));
  EXPECT_TRUE(game.Misses("MsgBoardPanel"));
}

// Sunny Hollow is a neighbour, a friend, and the head of this guild.
TEST_F(BoardStory, NeighboursWriteToo)
{
  constexpr int sunnyHollow = 1004;
  ASSERT_NO_FATAL_FAILURE(Begin(ben.FindGuild("Early Birds")));
  // Gives the neighbours ten minutes to write.
  game.Pass(600);
  ASSERT_NO_FATAL_FAILURE(Open());
  EXPECT_TRUE(game.TakePicture("board-neighbours"));
  // The row may be away from the middle of the paper by half the height of the close button, up or
  // down. With the button at 0.8, a row at 0.3 counts and one at 0.5 doesn't.
  const auto isOnView = [](const Ref<MsgBoardMessageItem>& row) {
    const float place = row->object()->position().y - Scene::Find(frame + "Paper")->position().y;
    return std::abs(place) < 0.5f * std::abs(Scene::Find(frame + "Close")->position().y);
  };
  const auto written = [&]() -> Ref<Object> {
    for (const auto& row : Scene::Find(lines)->GetInChildren<MsgBoardMessageItem>(false)) {
      if (row->ChatData->senderId == sunnyHollow && isOnView(row)) return row->object();
    }
    return {};
  };
  // The short drags of 80 let no row slip past unseen. The search ends after 20 of them, and the
  // tap below then fails.
  for (int i = 0; i < 20 && !written(); i++) {
    game.Drag({Vec2{320, 400}, Vec2{320, 320}});
    game.Rest(1);
  }
  ASSERT_TRUE(game.Tap(written()));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("board-friend"));
  // Sunny Hollow is a friend, so the button for letters is there. It replaces the board with the
  // mail window.
  ASSERT_TRUE(game.Tap(tip + "/Buttons/Mail"));
  EXPECT_TRUE(game.Sees("MailPanel"));
  EXPECT_TRUE(game.Misses("MsgBoardPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("board-mail"));
}

}  // namespace
