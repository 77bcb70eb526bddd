/*
 * Plays with windows, pop-ups and dialogs over the town and checks which of them gets a tap or the
 * Escape key, and what is left when they have gone. The fixture logs in first; then windows come
 * through UIModule or PopupProxy and dialogs through GlobalBubble or Tell. Touches and keys go in
 * through Finger, Input and game, and the results are read back from the same singletons. Since
 * these work over several frames, the tests rest between an action and the look at its result. The
 * last tests measure the dialog's scroll view and count what remains after many windows.
 */
#include <gtest/gtest.h>

#include "core/basics/NotiConst.h"
#include "core/news/Messenger.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "gallery/Samples.h"
#include "platform/device/Application.h"
#include "platform/drawing/Screen.h"
#include "platform/input/HitTest.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"
#include "sdk/KitScreen.h"
#include "tests/play/game/Play.h"

namespace {

using KelEngine::UI::UIModule;

class WindowsStory : public Play {
 protected:
  // A constructor can't use ASSERT, which returns from its function, so a failed login is only
  // noted here and the test goes on.
  WindowsStory() { EXPECT_TRUE(game.LogIn("Robin")); }

  // Opening may take some frames, so this waits until the window says that it is open, and returns
  // false if it doesn't in time.
  bool Open(const std::string& name, PanelMode mode)
  {
    UIModule::Instance()->GetWindow(name)->SetPanelMode(mode)->Open();
    return game.Until([&] { return UIModule::Instance()->IsOpen(name); });
  }
  bool IsGone(const std::string& name)
  {
    return game.Until([&] { return !UIModule::Instance()->IsOpen(name); });
  }
  // Taps the dark background, away from all windows.
  void TapBeside()
  {
    // The finger has to rest between going down and being lifted, so that the game sees both in
    // different frames.
    Input::Put(1, Vec2{10, 10});
    game.Rest(1);
    Input::Put(1, {});
    game.Rest(1);
  }
};

TEST_F(WindowsStory, ComeOverTheTownAndGoAtATap)
{
  ASSERT_TRUE(Open("CreditsPanel", PanelMode::PopUp));
  game.Rest(5);
  EXPECT_TRUE(Game::TakePicture("popup"));
  ASSERT_TRUE(Open("ContactUsPanel", PanelMode::Cover));
  EXPECT_TRUE(Game::TakePicture("cover"));

  const std::string ok = "UI Root/ContactUsPanel/Frame/Ok";
  EXPECT_FALSE(Finger::Tap(ok)) << "nobody has asked for it, so the tap was meant for something else";
  // The same tap that was refused above must work after half a second, so the window is deaf only
  // for a moment.
  game.Rest(0.5);
  ASSERT_TRUE(Finger::Tap(ok));
  EXPECT_TRUE(IsGone("ContactUsPanel"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Vec2(640, 650)));  // its title, which stands out of its frame
  game.Rest(1);
  EXPECT_TRUE(UIModule::Instance()->IsOpen("CreditsPanel"));
  // Only a tap on the background closes the pop-up; the tap on its title before must not. Its mask
  // has to go with it, or the main screen would stay covered.
  TapBeside();
  EXPECT_TRUE(IsGone("CreditsPanel"));
  EXPECT_FALSE(OpenPanelManager::Instance()->HavingMask());
  EXPECT_TRUE(UIModule::Instance()->IsOpen("GameMainUI"));

  ASSERT_TRUE(Finger::Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  ASSERT_TRUE(game.Until([] { return UIModule::Instance()->IsOpen("ThingFactoryUI"); }));
  ASSERT_TRUE(game.Tap(Vec2(232, 649)));
  game.Rest(1);
  EXPECT_TRUE(Finger::Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"))
      << "the player has asked for this one";
}

// A pop-up comes while a finger is on the town or on a button, or has just left a counter.
TEST_F(WindowsStory, TakeNoTapThatWasMeantForWhatWasThereBefore)
{
  const std::string credits = "CreditsPanel";
  // Gives back whether the tap was accepted, since the test expects a refusal first and success
  // later.
  const auto close = [&] { return Finger::Tap("UI Root/" + credits + "/Frame/Close"); };
  // The points are in units of the reference layout and are converted before use. With isLifted
  // the finger leaves before the pop-up comes, otherwise it is still down then and is lifted over
  // it.
  const struct {
    Vec2 point;
    bool isLifted;
  } touches[] = {{{400, 300}, false}, {{70, 80}, false}, {{200, 680}, true}};
  for (const auto& touch : touches) {
    SCOPED_TRACE(touch.point.x);
    Input::Put(1, Ui::FromReference(touch.point));
    game.Rest(0.1);
    if (touch.isLifted) Input::Put(1, {});
    game.Rest(0.1);
    // The panel has to be in the queue before StartPopUp, which shows what is waiting there.
    PopupProxy::Instance()->AddPopUpPanel(credits, PopupPriority::SignInPanel);
    PopupProxy::Instance()->StartPopUp();
    ASSERT_TRUE(game.Until([&] { return UIModule::Instance()->IsOpen(credits); }));
    game.Rest(0.1);
    if (!touch.isLifted) Input::Put(1, {});
    game.Rest(0.1);
    // About 0.2 seconds after the window has opened its button must still refuse a tap. After
    // another half second the same tap must close it.
    EXPECT_FALSE(close());
    game.Rest(0.5);
    // This is the window of the Build button. A press that began there and ended on the pop-up
    // must not open it.
    EXPECT_FALSE(UIModule::Instance()->IsOpen("ThingFactoryUI"));
    ASSERT_TRUE(close());
    ASSERT_TRUE(IsGone(credits));
  }
}

// The size of the game's window may change while a window is open. Then nothing behind it may react at the
// new edges, and beside the windows the town must react everywhere.
TEST_F(WindowsStory, CoverScreensOfEveryShape)
{
  const int width = Screen::width, height = Screen::height;
  const auto expectAtEdges = [&](const std::string& name) {
    // A tall, a wide and then the first shape again, so the screen is as before when the function
    // returns.
    for (const auto& [w, h] : {std::pair(180, 420), {900, 180}, {width, height}}) {
      Screen::SetResolution(w, h);
      game.Rest(0.1);
      // One pixel inside each of the four corners, where a mask that kept its old size would leave
      // a gap.
      for (const Vec2 edge : {Vec2(1, 1), Vec2(1, h - 1), Vec2(w - 1, 1), Vec2(w - 1, h - 1)}) {
        const auto top = HitTest::Top(*Ui::camera(), edge);
        EXPECT_EQ(top ? top->object()->name : "nothing", name) << edge.x << ", " << edge.y << " of " << w;
      }
    }
  };
  expectAtEdges("GameMainUI");
  ASSERT_TRUE(Open("CreditsPanel", PanelMode::PopUp));
  expectAtEdges("UIMask");
}

TEST_F(WindowsStory, StayUnderADialogUntilItIsAnswered)
{
  ASSERT_TRUE(Open("ContactUsPanel", PanelMode::PopUp));
  std::string answer;
  DialogParam question;
  question.msg = "Is the letter finished?";
  question.onConfirm = [&] { answer = "yes"; };
  question.onCancel = [&] { answer = "no"; };
  // With this a tap beside the dialog isn't an answer, so the dialog must still be there after
  // TapBeside, and answer is set only by the tap on Cancel.
  question.canCloseWhenClickBlankArea = false;
  GlobalBubble::I->ShowDialog(question);
  game.Rest(1);
  EXPECT_TRUE(Game::TakePicture("dialog"));
  TapBeside();
  EXPECT_TRUE(GlobalBubble::I->Dialog->object()->activeInScene());
  ASSERT_TRUE(Finger::Tap("UI Root/GlobalBubble/Dialog/Box/Cancel"));
  ASSERT_TRUE(game.Until([&] { return !GlobalBubble::I->Dialog->object()->activeInScene(); }));
  EXPECT_EQ(answer, "no");
  // The window has to survive the tap beside the dialog as well as the answer to it.
  EXPECT_TRUE(UIModule::Instance()->IsOpen("ContactUsPanel"));
  // A dialog that asks nothing goes with a tap on it.
  Tell::Dialog(
      DialogParam{.msg = "Ben gave you wood!", .hasTopRightCloseBtn = false, .hasConfirmBtn = false});
  game.Rest(1);
  ASSERT_TRUE(Finger::Tap("UI Root/GlobalBubble/Dialog/Box/Paper"));
  EXPECT_TRUE(game.Until([&] { return !GlobalBubble::I->Dialog->object()->activeInScene(); }));
}

// Escape answers a question like a tap beside it, and never confirms it.
TEST_F(WindowsStory, GoOneAfterAnotherWithEscape)
{
  std::vector<std::string> answers;
  // Returns a copy of all answers so far, so each comparison below checks the whole history and
  // also notices an answer that came twice.
  const auto escape = [&] {
    game.Rest(0.5);
    Input::PressKey("Escape");
    game.Rest(0.5);
    return answers;
  };
  const auto isHelpOpen = [] { return GlobalBubble::I->dialogHelp->object()->activeInScene(); };
  using Answers = std::vector<std::string>;
  // Four things now lie on each other. Escape takes them from the top, which isn't the order in
  // which they were opened: first the question of KitScreen with choice 0, then the help, then the
  // dialog with "kept", and the window at the very end.
  ASSERT_TRUE(Open("ContactUsPanel", PanelMode::PopUp));
  Tell::Help(nullptr, "A bin for letters.");
  Tell::AskToLose(
      "Tear it up?", "Yes", "No", [&] { answers.emplace_back("lost"); },
      [&] { answers.emplace_back("kept"); });
  KitScreen::Ask("Pay", [&](int choice) { answers.push_back("paid " + std::to_string(choice)); });
  EXPECT_EQ(escape(), Answers{"paid 0"});
  EXPECT_TRUE(isHelpOpen());
  // The help has no answer to give, so the list stays the same and only the help goes.
  EXPECT_EQ(escape(), Answers{"paid 0"});
  EXPECT_FALSE(isHelpOpen());
  EXPECT_EQ(escape(), (Answers{"paid 0", "kept"}));
  Tell::Confirm("The barn is full.");
  escape();
  EXPECT_TRUE(GlobalBubble::I->Dialog->object()->activeInScene()) << "only its button closes it";
  // Escape has left this dialog open, so the test closes it itself before it shows the next one.
  GlobalBubble::I->CloseDialog();
  // A tap beside this one does nothing and it has no button in its corner, but Escape still takes
  // its onCancel.
  Tell::Dialog({.msg = "The cart is stuck.",
                .hasTopRightCloseBtn = false,
                .onConfirm = [&] { answers.emplace_back("again"); },
                .onCancel = [&] { answers.emplace_back("later"); },
                .canCloseWhenClickBlankArea = false});
  EXPECT_EQ(escape(), (Answers{"paid 0", "kept", "later"}));
  const Operation film = Application::PlayMovie(NotiConst::VideoPath);
  // This key press belongs to the film alone. The window below must stay until the next one.
  escape();
  EXPECT_TRUE(film.done());
  EXPECT_TRUE(UIModule::Instance()->IsOpen("ContactUsPanel"));
  escape();
  EXPECT_TRUE(IsGone("ContactUsPanel"));
}

TEST_F(WindowsStory, GoWithEscapeAtTheLoginToo)
{
  ASSERT_TRUE(game.Leave());
  Tell::Dialog("The server is asleep.");
  // The first Escape closes the dialog. The second finds only the login, which must stay, because
  // there is nothing behind it.
  for (int i = 0; i < 2; i++) {
    game.Rest(0.5);
    Input::PressKey("Escape");
    game.Rest(0.5);
  }
  EXPECT_FALSE(GlobalBubble::I->Dialog->object()->activeInScene());
  EXPECT_TRUE(UIModule::Instance()->IsOpen("LoginPanelNoSDK"));
}

TEST_F(WindowsStory, ScrollTheWordsOfLongDialogs)
{
  std::string news;
  // Forty sentences, so that the text is higher than its view and there is something to scroll.
  for (int i = 0; i < 40; i++) news += "The paint has to dry. ";
  GlobalBubble::I->ShowDialog(news);
  game.Rest(0.5);
  const Ref<Object> view = GlobalBubble::I->Dialog->m_ScrollView->object();
  const float top = view->localPosition.y;
  // The finger goes up slowly, from 50 to 64 in steps of one pixel, so that it counts as a drag
  // and not as a tap.
  for (float y = 50; y < 65; y++) {
    Input::Put(1, Vec2{160, y});
    game.Rest(0.1);
  }
  Input::Put(1, {});
  game.Rest(2);
  EXPECT_GT(view->localPosition.y, top + 20);
}

// For example a message of the server about its maintenance.
TEST_F(WindowsStory, GrowWithALongMessageAndThenScrollByWholeLines)
{
  const Ref<DialogBox> dialog = GlobalBubble::I->Dialog;
  // Shows a message of so many sentences and returns the height of the visible part of its text.
  const auto show = [&](int sentences) {
    std::string message;
    for (int i = 0; i < sentences; i++) message += "The bridge over the brook is being mended today. ";
    GlobalBubble::I->ShowDialog(message);
    game.Rest(0.5);
    return dialog->m_ScrollView->panel()->clipRegion.w;
  };
  // The two are shown in this order, so the dialog with seven sentences is the one whose bar is
  // checked below.
  const float low = show(1), higher = show(7);
  EXPECT_GT(higher, low);
  EXPECT_FALSE(dialog->m_ScrollView->verticalBar->object()->activeSelf());
  EXPECT_TRUE(Game::TakePicture("dialog long"));
  EXPECT_GT(show(30), higher);
  EXPECT_TRUE(dialog->m_ScrollView->verticalBar->object()->activeSelf());
  EXPECT_TRUE(Game::TakePicture("dialog scrolling"));
  // After the longest message a short one must get exactly its first height back, so nothing of
  // the size before may be kept.
  EXPECT_EQ(show(1), low);
}

// Opens all windows with the samples of the gallery.
TEST_F(WindowsStory, LeaveNothingBehindHoweverOftenTheyCome)
{
  game.exceptions = {""};  // the samples use data that the server doesn't have
  size_t opened = 0;
  // Shows the samples, closes all windows and returns the number of components and listeners that
  // are left. The five seconds before the count are for things that go a little later.
  const auto showAll = [&] {
    opened = 0;
    for (const Sample& sample : Samples::Find("")) {
      if (!sample.state.empty()) continue;  // these samples need the gallery's town
      sample.Show();
      game.Rest(0.25);
      opened++;
    }
    UIModule::Instance()->CloseAllWindows(false);
    game.Rest(5);
    return Ui::root()->GetInChildren<Component>().size() + Messenger::ListenerCount();
  };
  // The first round isn't measured, because it also creates what is made once and then kept.
  showAll();
  // Some objects may be added by customers, but not one for each window.
  const size_t before = showAll();
  // With 60 samples fewer than 30 new objects are allowed. One left by each window would make 60.
  EXPECT_LT(showAll(), before + opened / 2);
}

}  // namespace
