/*
 * Opens, closes, reloads and queues windows and compares what is shown with what was expected. The
 * layouts contain RoomPanel, which records its calls in a static text and can be told to throw, to
 * close itself or to never finish closing. Windows load over several frames, so a test opens one,
 * lets Frames() pass and then reads Shown() or the events. The managers and the switches of
 * RoomPanel outlive a test: TestWindows clears the managers, and a test that sets a switch sets it
 * back.
 */
#include <malloc.h>

#include <algorithm>

#include "core/news/Messenger.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/messages/DialogBox.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "tests/engine/TestWindows.h"
#include "tests/widgets/WidgetTest.h"

using KelEngine::KAbstractResourceLoader;
using KelEngine::UI::UIController;
using KelEngine::UI::UIModule;

namespace {

// Records its calls. The kitchen's panel can be made to throw.
class RoomPanel : public UIBasePanel {
  REFLECTED
 public:
  // Static, because the layouts make the panels and a test sets these before a panel exists.
  static inline std::string events, failsIn, closesItself;
  static inline int locks = 0;            // how many locks it holds while it is open
  static inline bool closesLate = false;  // it waits for an animation that never ends
  using UIBasePanel::CloseIfOpen;

  void InitPanel() override
  {
    UIBasePanel::InitPanel();
    MayFail("InitPanel");
    Note("made");
  }
  void OnOpen(const Args& args) override
  {
    UIBasePanel::OnOpen(args);
    // The lock is taken and its return registered before the possible failure, so an OnOpen() that
    // throws leaves one to give back.
    locks++;
    Finally([] { locks--; });
    MayFail("OnOpen");
    Note(args.empty() ? "opened" : "opened with " + args[0].ToText());
    // Closes while OnOpen() is still running, the hardest moment for the code that opens it.
    if (object()->name == closesItself) Close({});
  }
  void OnCalcDepth(int) override { MayFail("OnCalcDepth"); }
  void Close(Object* obj) override
  {
    MayFail("Close");
    UIBasePanel::Close(obj);
  }
  // Closing goes on when doCloseAction is called; with closesLate it never is.
  void BeforeClose(const Delegate<void()>& doCloseAction) override
  {
    MayFail("BeforeClose");
    if (!closesLate) doCloseAction();
  }
  void onClose() override
  {
    MayFail("onClose");
    UIBasePanel::onClose();
    Note("closed");
  }

 private:
  // An empty failsIn matches no place, so nothing fails by default.
  void MayFail(const std::string& place) const
  {
    if (place == failsIn && object()->name == "Kitchen") throw std::runtime_error("fire in " + place);
  }
  static void Note(const std::string& event) { events += (events.empty() ? "" : ", ") + event; }
};
// Makes the class known by its name, so that a layout can contain <RoomPanel/>.
REFLECT(RoomPanel, UIBasePanel)

// The code knows this class as the kitchen's controller, but the window uses another class.
class KUIKitchen : public UIController {};

class WindowsTest : public WidgetTest {
 protected:
  WindowsTest() { RoomPanel::events.clear(); }

  void Frames(int count = 20)
  {
    for (int i = 0; i < count; i++) {
      Archive::OpenWaiting();
      time.Pass(0.01);
    }
  }
  // A window with closesAlone gives way to the next popup and to GoBack(); without it, it stays.
  void Open(const std::string& name, PanelMode mode = PanelMode::PopUp, bool closesAlone = true)
  {
    windows->GetWindow(name)->SetPanelMode(mode, false, closesAlone)->Open();
    Frames();
  }
  // The open windows in their drawing order, with their depths.
  std::string Shown() const
  {
    std::string shown;
    for (const Object* window : root->children()) {
      const auto panel = window->Get<Panel>();
      if (window->activeSelf() && panel) shown += window->name + " " + std::to_string(panel->depth) + ", ";
    }
    // Cuts off the last ", ". With nothing shown the size is 0, and std::min keeps the subtraction
    // from wrapping around.
    return shown.substr(0, shown.size() - std::min<size_t>(2, shown.size()));
  }
  // Counts the references to the loaded layout: 1 while the window exists and 0 once it is
  // destroyed.
  static int HoldersOf(const std::string& name)
  {
    return KAbstractResourceLoader::GetRefCount<KelEngine::KStaticAssetLoader>("views/" + name +
                                                                               ".prefab.unity3d");
  }

  // The rooms share one layout, so differences between them come from how they are opened. The
  // inner list has a depth of its own, 2, to show how it moves with its window.
  static TestWindows::Layouts Rooms()
  {
    TestWindows::Layouts rooms;
    for (const char* name : {"Kitchen", "Parlour", "Attic", "Cellar", "GameMainUI"}) {
      rooms[name] =
          "<object name=\"Room\"><Panel/><RoomPanel/><object name=\"List\"><Panel depth=\"2\"/></object>"
          "</object>";
    }
    rooms["UIMask"] = "<object name=\"UIMask\"/>";
    return rooms;
  }

  // Made after the base fixture and destroyed before it, so the windows are cleared while the base
  // still stands.
  const TestWindows rooms{Rooms()};
  UIModule* const windows = UIModule::Instance();
};

TEST_F(WindowsTest, AreMadeOnceAndThenShownAndHidden)
{
  windows->OpenWindow("Kitchen", {"salt"});
  // The second call comes while the window loads. It must not make another window, but its
  // arguments replace "salt".
  windows->OpenWindow("Kitchen", {"sugar"});
  EXPECT_FALSE(windows->IsOpen("Kitchen"));
  Frames();
  EXPECT_EQ(RoomPanel::events, "made, opened with sugar");
  const auto made = windows->GetUIBase("Kitchen");
  // The window is open already, so this closes it and opens it again: the first "closed, opened"
  // of the events. The second pair comes from CloseWindow() and ToggleWindow().
  windows->OpenWindow("Kitchen");
  windows->CloseWindow("Kitchen");
  EXPECT_FALSE(windows->IsOpen("Kitchen"));
  windows->ToggleWindow("Kitchen");
  EXPECT_EQ(RoomPanel::events, "made, opened with sugar, closed, opened, closed, opened");
  EXPECT_EQ(windows->GetUIBase("Kitchen"), made);
  // The class name leads to the window "Kitchen", so both ways of naming it reach the same window.
  windows->ToggleWindow<KUIKitchen>();
  EXPECT_FALSE(windows->IsOpen<KUIKitchen>());
  windows->OpenWindow<KUIKitchen>();
  EXPECT_TRUE(windows->IsOpen("Kitchen"));
  // The window is no KUIKitchen, so the callback gets null and not a pointer of the wrong type.
  windows->CallUI<KUIKitchen>([](KUIKitchen* window, const Args&) { EXPECT_FALSE(window); });
}

TEST_F(WindowsTest, ClosedWhileLoadingStayHidden)
{
  windows->OpenWindow("Kitchen");
  std::string called;
  // Waits for the window to load. Closing it meanwhile cancels the opening but not this call, so
  // the panel is made without being opened.
  windows->CallUI("Kitchen", [&](UIController* window, const Args&) { called += window->UIName; });
  RoomPanel::CloseIfOpen("Kitchen");
  EXPECT_EQ(called, "");
  Frames();
  EXPECT_EQ(called, "Kitchen");
  EXPECT_EQ(RoomPanel::events, "made");
  EXPECT_FALSE(windows->IsOpen("Kitchen"));
  windows->OpenWindow("Kitchen");
  // No frames pass here: the window was made by the first load, so it opens within the call.
  EXPECT_TRUE(windows->IsOpen("Kitchen"));
}

TEST_F(WindowsTest, DestroyedOrReloadedAreMadeAnew)
{
  Open("Kitchen");
  const auto first = windows->GetUIBase("Kitchen");
  bool isReloaded = false;
  windows->ReloadWindow("Kitchen", [&] { isReloaded = true; });
  Frames();
  EXPECT_TRUE(isReloaded);
  EXPECT_FALSE(first);
  EXPECT_TRUE(windows->IsOpen("Kitchen"));
  // The reload must give back the reference of the old window, or this would be 2.
  EXPECT_EQ(HoldersOf("Kitchen"), 1);

  windows->DestroyWindow("Kitchen");
  // The reference goes at once, before another frame passes.
  EXPECT_EQ(HoldersOf("Kitchen"), 0);
  Frames();
  EXPECT_EQ(Shown(), "");
  Open("Kitchen");
  EXPECT_EQ(Shown(), "Kitchen 0");
}

TEST_F(WindowsTest, GoBackOneByOne)
{
  Open("Parlour");
  Open("GameMainUI", PanelMode::Cover, false);  // the town can be tapped before
  Open("Attic", PanelMode::Cover);
  // This window asks a question.
  windows->GetWindow("Cellar")->SetPanelMode(PanelMode::Cover, true, false)->Open();
  Frames();
  OpenPanelManager* const order = OpenPanelManager::Instance();
  // Cellar is on top and was opened without closesAlone, so going back does nothing until it is
  // closed.
  EXPECT_FALSE(order->GoBack());
  windows->CloseWindow("Cellar");
  EXPECT_TRUE(order->GoBack());
  // GameMainUI was opened after Parlour but is drawn first, because its depth is lower.
  EXPECT_EQ(Shown(), "GameMainUI -15, Parlour 0");
  EXPECT_TRUE(order->GoBack());
  // GameMainUI is the last one left and stays.
  EXPECT_FALSE(order->GoBack());
  EXPECT_EQ(Shown(), "GameMainUI -15");
}

TEST_F(WindowsTest, HaveCopiesUnderOtherNames)
{
  windows->OpenDynamicWindow("Kitchen", "Kitchen of May", {"tea"});
  windows->OpenDynamicWindow("Kitchen", "Kitchen of Robin", {"milk"});
  Frames();
  // Two copies give three "made" but two "opened": one panel is made without being opened.
  EXPECT_EQ(RoomPanel::events, "made, made, opened with tea, made, opened with milk");
  windows->CloseWindow("Kitchen of May");
  Frames();
  // A copy is unloaded when it closes, while an ordinary window is kept and shown again.
  EXPECT_FALSE(windows->IsLoad("Kitchen of May"));
  EXPECT_EQ(Shown(), "Kitchen of Robin 0");
}

TEST(Windows, OpenAsTheirListSaysUnlessToldOtherwise)
{
  // Puts the mode, the depth and the two flags of a window into one text, such as "Cover 20,
  // closes".
  const auto habits = [](const char* name) {
    const PanelParam param(name);
    return EnumName(param.openMode) + " " + std::to_string(param.panelDepth) +
           (param.bNeedUIMask ? ", mask" : "") + (param.bCloseAutoByClickMap ? ", closes" : "");
  };
  EXPECT_EQ(habits(WindowName::GameMainUI), "Cover -15");
  EXPECT_EQ(habits(WindowName::sOrderPanel), "PopUp 0, mask, closes");
  EXPECT_EQ(habits(WindowName::SpeedUpWindowUI), "Cover 20, closes");
  EXPECT_EQ(habits("Kitchen"), "PopUp 0, mask, closes");
  const auto told =
      std::make_shared<PanelParam>(WindowName::FirstOrderCompletePanel)->SetPanelMode(PanelMode::PopUp);
  // Choosing another mode also sets the depth that belongs to the mode.
  EXPECT_EQ(told->panelDepth, PanelDepth::Popup_UI);

  const auto ahead = Kel::UIManager::AdvancedUIList();
  EXPECT_EQ(ahead.at(0), WindowName::SLoginPanel());
  EXPECT_EQ(ahead.at(1), WindowName::GameMainUI);
  EXPECT_EQ(std::ranges::count(ahead, WindowName::CreditsPanel), 0);
}

TEST_F(WindowsTest, MakeRoomForEachOther)
{
  windows->GetWindow(WindowName::GameMainUI)->Open();
  Open("Kitchen");
  Open("Parlour");
  // Parlour has replaced Kitchen, since both are popups that close by themselves; GameMainUI is no
  // popup and stays.
  EXPECT_EQ(Shown(), "GameMainUI -15, Parlour 0");
  Open("Attic", PanelMode::Cover);
  Open("Cellar", PanelMode::Cover);
  // Covers leave the popup open and lie over each other in steps of 5, from 20 to 25.
  EXPECT_EQ(Shown(), "GameMainUI -15, Parlour 0, Attic 20, Cellar 25");
  EXPECT_EQ(OpenPanelManager::Instance()->OpenedPanelNum(PanelMode::Cover), 2);

  // One call takes both covers away, and the next one takes the popup under them.
  OpenPanelManager::Instance()->CloseTopWindow(false);
  EXPECT_EQ(Shown(), "GameMainUI -15, Parlour 0");
  OpenPanelManager::Instance()->CloseTopWindow(false);
  EXPECT_EQ(Shown(), "GameMainUI -15");
  Open("Kitchen", PanelMode::PopUp, false);
  Open("Parlour");
  EXPECT_EQ(Shown(), "GameMainUI -15, Kitchen 0, Parlour 0");
  // This mode brings an open window to the front but doesn't open a closed one.
  Open("Attic", PanelMode::None);
  EXPECT_FALSE(windows->IsOpen("Attic"));
  Open("Kitchen", PanelMode::None);  // it is open already, and must come to the front
  // The depths are equal, so the order among the children decides which window lies on top.
  EXPECT_EQ(Shown(), "GameMainUI -15, Parlour 0, Kitchen 0");
}

TEST_F(WindowsTest, StayClosedWhenTheyWereOnlyToComeToTheTop)
{
  Open("Parlour", PanelMode::PopUp, false);
  // Kitchen is closed, so this call must not enter it in the order of windows, from which it could
  // appear when Attic closes.
  Open("Kitchen", PanelMode::None);
  Open("Attic", PanelMode::Cover);
  windows->CloseWindow("Attic");
  Frames();
  EXPECT_EQ(Shown(), "Parlour 0");
}

TEST_F(WindowsTest, KeepTheirListsOverTheirFrames)
{
  Open("Kitchen", PanelMode::Cover);
  const auto list = windows->GetUIBase("Kitchen")->object()->Find("List")->Get<Panel>();
  EXPECT_EQ(list->depth, PanelDepth::Cover_UI + 2);
  windows->CloseWindow("Kitchen");
  Open("Kitchen");
  // The depth of the list is counted from its own 2 each time: 20 + 2 as a cover and 0 + 2 as a
  // popup, not added to the former 22.
  EXPECT_EQ(list->depth, 2);
}

TEST_F(WindowsTest, WaitInLineForEachOther)
{
  // Missing has no layout, so the line must pass over it and go on to Parlour.
  for (const char* name : {"Kitchen", "Missing", "Parlour"}) windows->GetWindow(name)->SequentialOpen();
  Frames();
  RoomPanel::CloseIfOpen("Parlour");  // it isn't open yet, so the line doesn't move on
  Frames();
  EXPECT_EQ(Shown(), "Kitchen 0");
  windows->CloseWindow("Kitchen");
  Frames();
  EXPECT_EQ(Shown(), "Parlour 0");
  EXPECT_EQ(HoldersOf("Missing"), 0);  // the next call looks for it again
}

TEST_F(WindowsTest, PopUpByTheirPriorityAndPassOverWhatIsMissing)
{
  bool isOver = false;
  std::string told;
  const CallbackDelegate listener = [&](const std::string&, const Args& args) {
    told = args.at(0).ToText();
    // An event has no window whose closing could move the line on, so the listener reports its end
    // itself.
    PopupProxy::Instance()->CloseWindow("Letter");
  };
  Messenger::AddListener("LetterCame", listener);
  auto* popups = PopupProxy::Instance();
  // Added in another order than they appear: Kitchen comes first, then the letter and then Attic.
  popups->AddPopUpPanel("Attic", PopupPriority::SevenDayPopup);
  popups->AddPopUpPanel("Missing", PopupPriority::RankJournalPanel);
  popups->AddPopUpPanel("Kitchen", PopupPriority::SignInPanel);
  popups->AddPopUpEvent("Letter", "LetterCame", PopupPriority::UserLevelUp, {"Hello"});
  popups->StartPopUp([&] { isOver = true; });
  Frames();
  EXPECT_EQ(Shown(), "Kitchen 0");
  windows->CloseWindow("Kitchen");
  Frames();
  EXPECT_EQ(told, "Hello");
  EXPECT_EQ(Shown(), "Attic 0");
  EXPECT_FALSE(isOver);
  windows->CloseWindow("Attic");
  // The end is reported within the call that closes the last window, without another frame.
  EXPECT_TRUE(isOver);
  // The listener refers to variables of this test, so it must go before they do.
  Messenger::RemoveListener("LetterCame", listener);
}

// The kitchen has nothing to show, so it closes while it opens.
TEST_F(WindowsTest, KeepTheirMaskWhenTheOneBeforeClosedItself)
{
  // Loads the window ahead, so that later it opens and closes itself without waiting for a load.
  Open("Kitchen");
  windows->CloseWindow("Kitchen");
  RoomPanel::closesItself = "Kitchen";
  auto* popups = PopupProxy::Instance();
  popups->AddPopUpPanel("Kitchen", PopupPriority::SignInPanel);
  popups->AddPopUpPanel("Parlour", PopupPriority::UserLevelUp);
  popups->StartPopUp();
  Frames();
  RoomPanel::closesItself = "";
  EXPECT_EQ(Shown(), "Parlour 0");
  // The mask is found under the window it belongs to; the late closing of Kitchen must not take it
  // from Parlour.
  const auto mask = windows->GetUIBase("Parlour")->object()->Find("UIMask");
  EXPECT_TRUE(mask && mask->activeInScene());
}

TEST_F(WindowsTest, FailWithoutHarmToOthers)
{
  // One round for each step of a window's life, in which the kitchen throws at that step and
  // Parlour waits behind it.
  for (const std::string place : {"InitPanel", "OnOpen", "OnCalcDepth", "Close", "BeforeClose", "onClose"}) {
    SCOPED_TRACE(place);
    RoomPanel::failsIn = place;
    bool isOver = false;
    auto* popups = PopupProxy::Instance();
    popups->AddPopUpPanel("Kitchen", PopupPriority::SignInPanel);
    popups->AddPopUpPanel("Parlour", PopupPriority::UserLevelUp);
    popups->StartPopUp([&] { isOver = true; });
    Frames();
    const bool isOpen = windows->IsOpen("Kitchen");
    // A failure while it is made or opened leaves the window closed. The later steps fail when it
    // is open already, so it has to be closed by GoBack().
    EXPECT_EQ(isOpen, place != "InitPanel" && place != "OnOpen");
    if (isOpen) OpenPanelManager::Instance()->GoBack();
    Frames();
    // The text contains the place, so lines of earlier rounds don't count. Exactly one means that
    // the failure is neither swallowed nor reported twice.
    EXPECT_EQ(std::ranges::count(Log::lines(), "UI Root/Kitchen: fire in " + place, &Log::Line::text), 1);
    EXPECT_EQ(Shown(), "Parlour 0");
    windows->CloseWindow("Parlour");
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(OpenPanelManager::Instance()->HavingMask());
    // The lock is given back even if OnOpen() or a step of closing has thrown.
    EXPECT_EQ(RoomPanel::locks, 0);

    RoomPanel::failsIn = "";
    Open("Kitchen");
    EXPECT_EQ(Shown(), "Kitchen 0");  // nothing of the window is left
    // The next round needs a window that isn't made yet, since InitPanel() runs when it is made.
    windows->Clear();
    Frames();
  }
}

TEST_F(WindowsTest, CloseWhenTheirAnimationNeverEnds)
{
  // At 0.01 seconds a frame this is 3 seconds, by which time the window must be closed without its
  // animation.
  constexpr int patience = 300;  // frames
  RoomPanel::closesLate = true;
  Open("Kitchen");
  windows->CloseWindow("Kitchen");
  Frames(patience);
  EXPECT_FALSE(windows->IsOpen("Kitchen"));

  Open("Kitchen");
  windows->CloseWindow("Kitchen");
  // The wait of the first closing is still running here, and its end must not close the window
  // that was opened again.
  Open("Kitchen");
  Frames(patience);
  EXPECT_TRUE(windows->IsOpen("Kitchen")) << "it was opened again before it had closed";
  RoomPanel::closesLate = false;
}

TEST_F(WindowsTest, LeaveNothingBehindWhenTheyCome)
{
  // Opens and closes the window a number of times and returns the bytes that malloc has given out
  // and not got back.
  const auto openAndClose = [&](int times) {
    for (int i = 0; i < times; i++) {
      windows->GetWindow("Kitchen")->SetPanelMode(PanelMode::PopUp)->Open({i});
      Frames(1);
      windows->CloseWindow("Kitchen");
      Frames(1);
      // The recorded text would grow with each round and look like a leak.
      RoomPanel::events.clear();
    }
    return static_cast<long>(mallinfo2().uordblks);
  };
  Open("Kitchen");
  // The first rounds fill caches and buffers that stay. After them 990 more may add less than 4096
  // bytes, about 4 for each, so even a small object left behind by each opening would show.
  const long afterTen = openAndClose(10);
  EXPECT_LT(openAndClose(990) - afterTen, 4096);
}

TEST_F(WindowsTest, DialogsShownByAnAnswerStay)
{
  const auto box = Object::New("Dialog", root)->Add<DialogBox>();
  box->Message = Object::New("Text", box->object())->Add<Label>();
  box->ConfirmBtn = EventListener::Get(*Object::New("Confirm", box->object()));
  DialogParam first, second;
  second.msg = "Really?";
  second.onConfirm = [] { throw std::runtime_error("no way on"); };
  // The answer to the first question shows the second in the same box, so the box must not hide
  // itself after the callback.
  first.onConfirm = [&] { box->Go(second); };
  box->Go(first);
  const auto confirm = [&] { box->ConfirmBtn->onClick(box->ConfirmBtn->object().get()); };
  confirm();
  EXPECT_TRUE(box->object()->activeSelf());
  EXPECT_NE(box->Message->text().find("Really?"), std::string::npos);
  // This answer throws. The exception must not reach the caller, and the dialog must still close.
  confirm();
  EXPECT_FALSE(box->object()->activeSelf());
}

// All loads are given up when the game begins anew.
TEST_F(WidgetTest, FindTheMaskThoughItsFirstLoadWasGivenUp)
{
  const TestWindows layouts(TestWindows::Layouts{{"UIMask", "<object name=\"UIMask\"/>"}});
  const auto window = Object::New("Room", root)->Add<UIBasePanel>();
  window->InitPanel();
  // Gives up the load of the mask that the first InitPanel() began, so the second has to ask for
  // it anew.
  KAbstractResourceLoader::ForceDisposeAll();
  window->InitPanel();
  for (int i = 0; i < 20; i++) {
    Archive::OpenWaiting();
    time.Pass(0.01);
  }
  EXPECT_TRUE(root->Find("UIMask"));
}

// A panel that fails whenever it opens.
class BadPanel : public UIBasePanel {
  REFLECTED
 public:
  // Doesn't call the base, so the failure comes before anything of the opening is done.
  void OnOpen(const Args&) override { throw std::runtime_error("fire"); }
};
REFLECT(BadPanel, UIBasePanel)

TEST_F(WidgetTest, CloseWhatFailsThoughItsLayoutWasLoadedAhead)
{
  // Of the windows that are loaded ahead, this package has PlantUI; the loading must get past the
  // others to become ready.
  const TestWindows layouts(
      TestWindows::Layouts{{"UIMask", "<object name=\"UIMask\"/>"},
                           {"PlantUI", "<object name=\"Room\"><Panel/><BadPanel/></object>"}});
  bool isReady = false;
  Kel::UIManager::Instance()->StartAdvanceLoaderUI([&] { isReady = true; }, [](float) {});
  // Stops as soon as the loading is done, and after 20 seconds at the latest, so a failure can't
  // hang the test.
  for (int i = 0; i < 2000 && !isReady; i++) {
    Archive::OpenWaiting();
    time.Pass(0.01);
  }
  ASSERT_TRUE(isReady);
  UIModule::Instance()->OpenWindow("PlantUI");
  // Leaves time for what the opening may still have to do before the window is looked at.
  time.Pass(5);
  EXPECT_FALSE(UIModule::Instance()->IsOpen("PlantUI"));
}

}  // namespace
