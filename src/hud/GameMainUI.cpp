/*
 * Runs the main screen over the town: it decides which buttons and red dots are visible and turns
 * taps into windows, events or messages. Each opening reads the current mode, hands it to the
 * corner groups and then follows one of two paths, the player's own town or a visit. In the own
 * town, level, guild and collection events lead back to the same checks, which ask the proxies
 * anew instead of remembering an earlier result. Item changes take a shorter path that touches
 * only the collection's dot, the flight of decorations and the train hint.
 */
#include "hud/GameMainUI.h"

#include <algorithm>
#include <array>

#include "building/SpeedUpUIHelper.h"
#include "catalogue/HintManager.h"
#include "catalogue/ThingFactoryUI.h"
#include "collection/CollectorEvent.h"
#include "collection/CollectorProxy.h"
#include "collection/HandbookProxy.h"
#include "config/VadiriZuz.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/party/PartyProxy.h"
#include "events/presents/ActivityManager.h"
#include "guild/board/MsgBoardEvent.h"
#include "guild/board/MsgBoardProxy.h"
#include "guild/members/COCEvent.h"
#include "guild/members/COCHelper.h"
#include "guild/tasks/CocMissionTracker.h"
#include "items/goods/ID.h"
#include "items/town/FeatureProxy.h"
#include "items/town/UserDataManager.h"
#include "orders/letters/OrderHandler.h"
#include "orders/trains/TrainOrderEvent.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Panel.h"
#include "session/DataManager.h"
#include "session/GameEnterEvent.h"
#include "ui/parts/GameMainUIEvent.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(GameMainUI, UIBasePanel, entranceBtn, backBtn, PlayerIconBtn, SetttingBtn, BtnOrder, BtnTrain,
        m_BtnMail, BtnFriends, MsgBoardBtn, MsgCollectorBtn, HandbookBtn, PartyBtn, ActivityBtn, HintIcon,
        TextLabel, m_GridBottomRightBtns, Top, Bottom, CMissionTracker, DisplayLevelGiftPackInfo, RefreshHint,
        RefreshCocMissionTracker, onLevelGiftPackBtnClicked, OnSettingBtnClick, onFactoryBtnClicked,
        __OnBtnFriendsEntranceClicked, OnOrderBtnClickHandler, OnTrainBtnClickHandler,
        __OnBtnMessageEntranceClicked, OnCollectorBtnClick, OnHandbookBtnClick, OnPartyBtnClick, showGMUI,
        OnMsgBoardClicked, handleOnBack, m_PanelUI, m_TweenEntranceBtn,
        OPTIONAL(MsgCollectorBtnHint, HandbookBtnHint, MsgBoardBtnHint, BtnMessage, ActivityLPTipTime))

Ref<GameMainUI> GameMainUI::self;
// A reference, not a copy: what Awake writes here is what the order button reads from
// OrderHandler.
bool& GameMainUI::canTrackRewardRequest = OrderHandler::canTrackRewardRequest;

namespace {

using KelEngine::UI::UIModule;
using Category = FeatureCategory;

constexpr const char* notAvailable = "Not Available";

// Events after which the visible buttons and red dots must be checked: somebody asked for it, the guild has
// changed, or the collection has changed.
std::vector<std::string> Refreshing()
{
  // InitPanel gives all these names the same handler, so another event that should refresh the
  // buttons only needs to be added to this list.
  return {GameMainUIEvent::RefreshBtnsVisible, COCEvent::JoinCOC, COCEvent::QuitCOC,
          CollectorEvent::UpdateItem};
}

// Shows a button if the player has its feature and if its window exists.
void ShowEntry(const Ref<EventListener>& button, const char* window, bool isOpen)
{
  Show(button, isOpen && UIModule::Exists(window));
}

bool IsOpen(Category feature)
{
  return FeatureProxy::Automatic()->IsAvailable(feature);
}

void OpenWindow(const char* name)
{
  UIModule::Instance()->GetWindow(name)->Open();
}

}  // namespace

void GameMainUI::Awake()
{
  self = this;
  // The hint manager gets the red dot that RefreshHint switches on and off here.
  HintManager::Instance()->EntranceHint = HintIcon;
  // While this is true, the first order pay is asked for without the message that the server is
  // loading.
  canTrackRewardRequest = true;
}

void GameMainUI::InitPanel()
{
  UIBasePanel::InitPanel();
  for (const std::string& name : Refreshing()) On(name, &GameMainUI::CheckBtnsVisible);
  // The constructors of both groups find their buttons below the anchor, subscribe to events and
  // set the first red dots. After that they only need the mode, which OnOpen passes on through
  // Set.
  BottomRightUI = std::make_unique<MainBottomRightUI>(object()->Find("BottomRightAnchor"));
  TopRightUI = std::make_unique<MainTopRightUI>(object()->Find("TopRightAnchor"));
  // Shows all letters of names and numbers once, so that their pictures exist before they are needed.
  if (TextLabel)
    TextLabel->SetText(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789!@#$%^&*()-_+=~`[]{}|\\:;\"'<>,.?/ ");
}

void GameMainUI::OnEnable()
{
  // Paired with the removal in OnDisable, so that item changes reach the screen only while it is
  // enabled.
  UserDataManager::Instance()->OnItemChangedCallback.AddOnce({this, &GameMainUI::__OnItemChanged});
}

void GameMainUI::Update()
{
  // Asked on each update instead of through events, so the windows concerned needn't tell the main
  // screen that they open or close.
  MakeRoom();
}

// Hides the lower buttons while a window is open near the lower edge. It would cover only parts of them.
void GameMainUI::MakeRoom()
{
  // Static, because this runs on each update and the names need to be built only once.
  static const std::array<std::string, 4> windows{WindowName::BuildingWorkmenPanel,
                                                  WindowName::FlowerMakeTablePanel, WindowName::PlantUI,
                                                  WindowName::MinePanel};
  const auto isOpen = [](const std::string& window) { return UIModule::Instance()->IsOpen(window); };
  // One open window is enough. With only PlantUI open this is false and both lower corners
  // disappear; they return on the first update after it has closed.
  const bool isFree = std::ranges::none_of(windows, isOpen);
  for (const char* corner : {"BottomLeftAnchor", "BottomRightAnchor"}) Show(object()->Find(corner), isFree);
}

void GameMainUI::OnDisable()
{
  UserDataManager::Instance()->OnItemChangedCallback -= {this, &GameMainUI::__OnItemChanged};
  // ShowOwnTown adds this listener to whichever manager Automatic() returns at that moment. Taking
  // it off the managers of both modes means that nobody has to know here which one it was.
  for (const GameMode mode : {GameMode::Self, GameMode::Other})
    UserDataManager::Same(mode)->OnUserLevelChangedCallback -= {this, &GameMainUI::handleHint};
}

void GameMainUI::OnCalcDepth(int baseDepth)
{
  // Countdowns over buildings must be in front of the main screen's background and behind its buttons.
  if (const auto panel = object()->Get<Panel>()) panel->depth = baseDepth - 2;
  // The three steps keep their order for any base: with a baseDepth of 100 the background gets 98,
  // the countdowns 99 and the corner panels 100.
  SpeedUpUIHelper::Instance()->SetDepth(baseDepth - 1);
  for (const auto& panel : m_PanelUI) panel->depth = baseDepth;
}

void GameMainUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Read on each opening, as the same screen serves the player's own town and the towns of others.
  const GameMode mode = DataManager::Instance()->Mode();
  if (Top) Top->Set(mode);
  if (Bottom) Bottom->Set(mode, UserDataManager::Instance()->personalInfo);
  if (BottomRightUI) BottomRightUI->Set(mode);
  if (TopRightUI) TopRightUI->Set(mode);
  if (mode == GameMode::Self) {
    ShowOwnTown();
  } else {
    ShowVisit();
  }
  Messenger::Broadcast(GameEnterEvent::GameMainUILoadSuccess);
  // Laid out after both branches, when it is settled which buttons are visible.
  if (m_GridBottomRightBtns) m_GridBottomRightBtns->Reposition();
  Input::multiTouch = true;
}

void GameMainUI::ShowVisit()
{
  // CheckBtnsVisible does nothing during a visit, so it can't bring these back. ShowOwnTown
  // doesn't restore ActivityBtn either: that one waits for DisplayLevelGiftPackInfo.
  for (const auto& button : {PlayerIconBtn, entranceBtn, BtnOrder, BtnTrain, MsgBoardBtn, MsgCollectorBtn,
                             HandbookBtn, ActivityBtn, PartyBtn})
    Show(button, false);
  Show(backBtn, true);
  MoveFriends(60);
}

// Moves the button for friends. In other towns there is no order button, so it stands in the corner.
void GameMainUI::MoveFriends(float fromCorner)
{
  // The distance is counted from the right, hence the minus: a visit passes 60 and puts the grid
  // at x = -60, the own town passes 174 and puts it at -174, which leaves room for the order
  // button.
  m_GridBottomRightBtns->object()->localPosition.x = -fromCorner;
}

void GameMainUI::ShowOwnTown()
{
  Show(Top, true);
  Show(PlayerIconBtn, true);
  Show(backBtn, false);
  MoveFriends(174);
  UserDataManager::Automatic()->OnUserLevelChangedCallback.AddOnce({this, &GameMainUI::handleHint});
  if (BottomRightUI) BottomRightUI->UpdateMailRed();
  // The level event comes only with a change, so the first state is set by a direct call. The
  // handler ignores its argument, and empty data will do.
  handleHint({});
  ShowEntry(entranceBtn, WindowName::ThingFactoryUI, true);
  ShowEntry(SetttingBtn, WindowName::sGMUI, VadiriZuz::ParameterizeBool("GmEnable"));
  ThingFactoryUI::InitRecyclables();
  RefreshHint({});
}

void GameMainUI::CheckBtnsVisible()
{
  // Guild and collection events can also arrive during a visit. Without this line they would show
  // the player's own buttons in somebody else's town.
  if (DataManager::Instance()->Mode() != GameMode::Self) return;
  CheckMsgBoardBtnVisible();
  CheckFriendsBtnVisible();
  CheckMailBtnVisible();
  CheckOrderBtnVisible();
  CheckTrainBtnVisible();
  CheckHandbookBtnVisible();
  CheckPartyBtnVisible();
  CheckCollectBtnVisible();  // last: an error in the collection must not hide the other buttons
  if (m_GridBottomRightBtns) m_GridBottomRightBtns->Reposition();
}

void GameMainUI::CheckMsgBoardBtnVisible()
{
  // An id of -1 counts as no guild, and then the board stays hidden even if the feature is open.
  // This is why joining and leaving a guild are among the refreshing events.
  ShowEntry(MsgBoardBtn, WindowName::MsgBoardPanel,
            IsOpen(Category::SYS_ID_17000035) && COCHelper::Automatic()->myCOCId() != -1);
  Show(MsgBoardBtnHint, MsgBoardProxy::Instance()->hasUnread());
}

void GameMainUI::CheckCollectBtnVisible()
{
  ShowEntry(MsgCollectorBtn, WindowName::CollectorPanel, IsOpen(Category::SYS_ID_17000029));
  OnItemChangeActionForCollector();
}

void GameMainUI::CheckFriendsBtnVisible()
{
  // Asks in the same way as the tap handler, so that a visible button also reacts.
  ShowEntry(BtnFriends, WindowName::FriendSysUI,
            FeatureProxy::Instance()->IsAvailable(Category::SYS_ID_17000033));
}

void GameMainUI::CheckMailBtnVisible()
{
  ShowEntry(m_BtnMail, WindowName::MailPanel, IsOpen(Category::SYS_ID_17000034));
}

void GameMainUI::CheckOrderBtnVisible()
{
  // The configured number is an offset, so the lowest level is one higher: an offset of 6 would
  // show the button from level 7 on, if the feature is open too.
  const int level = VadiriZuz::ConstValue("MainUI_Order_Icon_Show_Level_Offset") + 1;
  ShowEntry(BtnOrder, WindowName::sOrderPanel,
            IsOpen(Category::SYS_ID_17000013) && UserDataManager::Instance()->UserLevel() >= level);
}

void GameMainUI::CheckTrainBtnVisible()
{
  ShowEntry(BtnTrain, WindowName::TrainStationPanel, IsOpen(Category::SYS_ID_17000014));
}

void GameMainUI::CheckHandbookBtnVisible()
{
  ShowEntry(HandbookBtn, WindowName::HandbookPanel, IsOpen(Category::SYS_ID_17000039));
  Show(HandbookBtnHint, HandbookProxy::Instance()->IsShowRed());
}

void GameMainUI::CheckPartyBtnVisible()
{
  ShowEntry(PartyBtn, WindowName::PartyPanel, PartyProxy::Instance()->IsAvailable());
}

void GameMainUI::handleHint(const UserLevelChangedData&)
{
  CheckBtnsVisible();
  // Comes before RefreshHint, which only passes the manager's current answer on to the icon.
  HintManager::Instance()->AutoUpdateItemsHint();
  RefreshHint({});
}

void GameMainUI::RefreshHint(const Args&)
{
  if (HintIcon) HintIcon->SetActive(HintManager::Instance()->IsEntranceHint());
}

void GameMainUI::RefreshCocMissionTracker(const Args&)
{
  if (CMissionTracker) CMissionTracker->RefreshUI();
}

// Shows the red dot when something of the collection can be claimed.
void GameMainUI::OnItemChangeActionForCollector()
{
  // The flag read below is a plain field, so the proxy has to work through its data first.
  CollectorProxy::Instance()->ProcessingData();
  Show(MsgCollectorBtnHint, CollectorProxy::Instance()->IsShowCollectorRed);
}

// New goods may fill a wagon.
void GameMainUI::__OnItemChanged(const UserItemChangedData& changed)
{
  OnItemChangeActionForCollector();
  // An item that has run out can neither fly into the shop nor fill a wagon. Only the collection's
  // dot had to be updated for it.
  if (changed.newCount == 0) return;
  // A negative itemCount in the animation data keeps a decoration from flying.
  if (ID::CheckIsDecorate(changed.itemDefId) && changed.animData.itemCount >= 0) __GetGoodsAnim(changed);
  Messenger::Broadcast(TrainOrderEvent::TrainButtonRedHint);
}

// A decoration flies into the build shop.
void GameMainUI::__GetGoodsAnim(const UserItemChangedData& changed)
{
  const auto camera = entranceBtn ? Camera::For(*entranceBtn->object()) : Ref<Camera>();
  // Turns the button's place in the world into a point on the screen, where the flight ends.
  // Without a button or a camera the default Vec2 is used.
  const Vec2 end = camera ? camera->WorldToScreen(entranceBtn->object()->position()).xy() : Vec2();
  // Passes on the gain, not the new total: a change from 3 to 5 gives 2.
  UIAnimationHelper::Instance()->MoveItem(changed.itemDefId, changed.newCount - changed.oldCount,
                                          changed.animData.startPos.xy(), end,
                                          {this, [this](int, int) {
                                             // Rewound before it is played, so that the button's
                                             // movement starts from the beginning even if an
                                             // earlier one is still running.
                                             m_TweenEntranceBtn->ResetToBeginning();
                                             m_TweenEntranceBtn->PlayForward();
                                           }});
}

// Buttons

void GameMainUI::OnSettingBtnClick(Object*)
{
  if (UIModule::Exists(WindowName::SettingPanel)) OpenWindow(WindowName::SettingPanel);
}

void GameMainUI::onFactoryBtnClicked(Object*)
{
  // Must come before the opening: the call acts on the top window, which afterwards could be the
  // shop itself.
  OpenPanelManager::Instance()->CloseTopWindow(true);
  OpenWindow(WindowName::ThingFactoryUI);
}

void GameMainUI::__OnBtnFriendsEntranceClicked(Object*)
{
  if (!FeatureProxy::Instance()->IsAvailable(Category::SYS_ID_17000033)) return;
  OpenPanelManager::Instance()->CloseTopWindow(true);
  OpenWindow(WindowName::FriendSysUI);
}

void GameMainUI::OnTrainBtnClickHandler(Object*)
{
  // Tested again at the tap, since the button's visibility dates from the last check and the
  // feature may have changed since.
  if (!IsOpen(Category::SYS_ID_17000014)) return Tell::Message(notAvailable);
  Messenger::Broadcast(TrainOrderEvent::OpenTrainStation);
}

void GameMainUI::OnCollectorBtnClick(Object*)
{
  if (!IsOpen(Category::SYS_ID_17000029)) return Tell::Message(notAvailable);
  OpenWindow(WindowName::CollectorPanel);
}

void GameMainUI::OnHandbookBtnClick(Object*)
{
  if (!IsOpen(Category::SYS_ID_17000039)) return Tell::Message(notAvailable);
  OpenWindow(WindowName::HandbookPanel);
}

void GameMainUI::OnMsgBoardClicked(Object*)
{
  // The button's visibility depends on the guild's id, but the tap asks for the guild's record.
  // Without one, the player is told to join a guild.
  if (!COCHelper::Instance()->myCOCInfo()) return Tell::Message("Please join a guild!");
  Messenger::Broadcast(MsgBoardEvent::OpenMsgBoardPanel);
}

void GameMainUI::onLevelGiftPackBtnClicked(Object*)
{
  ActivityManager::Instance()->OpenActivityPanel(GEType::LevelGiftPack);
}

void GameMainUI::OnPartyBtnClick(Object*)
{
  PartyProxy* const fair = PartyProxy::Instance();
  // The button is shown by IsAvailable, while opening needs IsUnlocked. So it can be visible too
  // early, and the tap then names the level that is needed.
  if (!fair->IsUnlocked()) return Tell::Message("extensions_unlockLevel", {fair->getUnlockLv()});
  fair->RequestInfo();  // guests may have come
  fair->GetMissionVo();
  OpenWindow(WindowName::PartyPanel);
}

void GameMainUI::__OnBtnMessageEntranceClicked(Object*)
{
  Tell::Message("coming soon");
}

void GameMainUI::showGMUI(Object*)
{
  OpenWindow(WindowName::sGMUI);
}

void GameMainUI::DisplayLevelGiftPackInfo(const Args& args)
{
  // The arguments come as a loose list, so their number is checked before they are read by
  // position. Any other number leaves the button and its text as they were.
  if (args.size() != 2) return;
  Show(ActivityBtn, Arg<bool>(args, 0));
  if (ActivityLPTipTime) ActivityLPTipTime->SetText(Arg<std::string>(args, 1));
}

void GameMainUI::handleOnBack(Object*)
{
  DataManager::Instance()->ExitVisit();
}

void GameMainUI::onClose()
{
  UIBasePanel::onClose();
  if (TextLabel) TextLabel->SetText("");
}
