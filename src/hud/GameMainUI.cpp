#include "hud/GameMainUI.h"

#include "common/FeatureProxy.h"
#include "config/VadiriZuz.h"
#include "engine/UIModule.h"
#include "net/DataManager.h"
#include "net/GameEnterEvent.h"
#include "net/Messenger.h"
#include "net/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/widgets/Panel.h"

REFLECT(GameMainUI, UIBasePanel, entranceBtn, backBtn, PlayerIconBtn, SetttingBtn, BtnOrder, BtnTrain,
        m_BtnMail, BtnFriends, MsgBoardBtn, MsgCollectorBtn, HandbookBtn, PartyBtn, BtnMessage, ActivityBtn,
        HintIcon, MsgCollectorBtnHint, HandbookBtnHint, ActivityLPTipTime, TextLabel, m_GridBottomRightBtns,
        m_PanelUI, Top, Bottom, DisplayLevelGiftPackInfo)

Ref<GameMainUI> GameMainUI::self;

namespace {

using KelEngine::UI::UIModule;
using Category = FeatureCategory;

void Show(const Ref<Component>& part, bool isShown)
{
  if (part) part->object()->SetActive(isShown);
}

// A window that opens over the town when the button is clicked. Without such a window there is no button.
void Lead(const Ref<EventListener>& button, const std::string& window, bool isOpen, bool hasMask = true)
{
  if (!button) return;
  Show(button, isOpen && UIModule::Exists(window));
  button->onClick = Delegate<void(Object*)>([window, hasMask](Object*) {
    UIModule::Instance()->GetWindow(window)->SetPanelMode(PanelMode::PopUp, hasMask, true)->Open();
  });
}

bool IsOpen(Category feature)
{
  return FeatureProxy::Automatic()->IsAvailable(feature);
}

}  // namespace

void GameMainUI::Awake()
{
  self = this;
  Show(SetttingBtn, VadiriZuz::ParameterizeBool("GmEnable") && UIModule::Exists("GMUI"));
}

void GameMainUI::InitPanel()
{
  UIBasePanel::InitPanel();
  BottomRightUI = std::make_unique<MainBottomRightUI>(object()->Find("BottomRightAnchor"));
  TopRightUI = std::make_unique<MainTopRightUI>(object()->Find("TopRightAnchor"));
  // All letters that numbers and names are made of are drawn once, before they are needed.
  if (!TextLabel) return;
  std::string letters;
  for (char letter = ' '; letter <= '~'; letter++) letters += letter;
  TextLabel->SetText(letters);
}

void GameMainUI::OnEnable()
{
  Messenger::AddListener(GameMainUIEvent::RefreshBtnsVisible,
                         {this, &GameMainUI::__OnRefreshBtnsVisibleEvent});
}

void GameMainUI::OnDisable()
{
  if (Messenger::HasListener(GameMainUIEvent::RefreshBtnsVisible))
    Messenger::RemoveListener(GameMainUIEvent::RefreshBtnsVisible,
                              {this, &GameMainUI::__OnRefreshBtnsVisibleEvent});
  for (const GameMode mode : {GameMode::Self, GameMode::Other})
    UserDataManager::Same(mode)->OnUserLevelChangedCallback -= {this, &GameMainUI::handleHint};
}

void GameMainUI::OnCalcDepth(int baseDepth)
{
  if (const auto panel = object()->Get<Panel>()) panel->depth = baseDepth - 2;
  if (m_PanelUI) m_PanelUI->depth = baseDepth;
}

void GameMainUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const GameMode mode = DataManager::Instance()->Mode();
  if (Top) Top->Set(mode);
  if (Bottom) Bottom->Set(mode);
  BottomRightUI->Set(mode);
  TopRightUI->Set(mode);
  if (mode == GameMode::Self) {
    ShowOwnTown();
  } else {
    ShowVisit();
  }
  Messenger::Broadcast(GameEnterEvent::GameMainUILoadSuccess);
  if (m_GridBottomRightBtns) m_GridBottomRightBtns->Reposition();
  Input::multiTouch = true;
}

void GameMainUI::ShowVisit()
{
  for (const auto& button : {PlayerIconBtn, entranceBtn, BtnOrder, BtnTrain, MsgBoardBtn, MsgCollectorBtn,
                             HandbookBtn, ActivityBtn, PartyBtn, BtnFriends, BtnMessage})
    Show(button, false);
  Show(backBtn, true);
  if (backBtn) backBtn->onClick = {this, &GameMainUI::handleOnBack};
}

void GameMainUI::ShowOwnTown()
{
  Show(Top, true);
  Show(PlayerIconBtn, true);
  Show(backBtn, false);
  if (PlayerIconBtn) {
    PlayerIconBtn->onClick = Delegate<void(Object*)>([](Object*) {
      if (!UIModule::Exists("SettingPanel")) return;
      UIModule::Instance()->GetWindow("SettingPanel")->SetPanelMode(PanelMode::PopUp, true, true)->Open();
    });
  }
  CheckBtnsVisible();
  UserDataManager::Automatic()->OnUserLevelChangedCallback.AddOnce({this, &GameMainUI::handleHint});
}

void GameMainUI::CheckBtnsVisible()
{
  if (DataManager::Instance()->Mode() != GameMode::Self) return;
  const auto user = UserDataManager::Instance()->user;
  const int orderLevel = VadiriZuz::ConstValue("MainUI_Order_Icon_Show_Level_Offset") + 1;
  Lead(entranceBtn, "ThingFactoryUI", true, false);
  Lead(MsgBoardBtn, "MsgBoardPanel", IsOpen(Category::SYS_ID_17000035));
  Lead(MsgCollectorBtn, "CollectorPanel", IsOpen(Category::SYS_ID_17000029));
  Lead(BtnFriends, "FriendSysUI", FeatureProxy::Instance()->IsAvailable(Category::SYS_ID_17000033));
  Lead(m_BtnMail, "MailPanel", IsOpen(Category::SYS_ID_17000034));
  Lead(BtnOrder, "OrderPanel", IsOpen(Category::SYS_ID_17000013) && user && user->level >= orderLevel);
  Lead(BtnTrain, "TrainOrderPanel", IsOpen(Category::SYS_ID_17000014));
  Lead(HandbookBtn, "HandbookPanel", IsOpen(Category::SYS_ID_17000039));
  Lead(PartyBtn, "PartyPanel", true);
  Lead(ActivityBtn, "LevelGiftPackPanel", false);
  Show(BtnMessage, false);
  if (m_GridBottomRightBtns) m_GridBottomRightBtns->Reposition();
}

void GameMainUI::DisplayLevelGiftPackInfo(bool isShown, const std::string& time)
{
  Show(ActivityBtn, isShown);
  if (ActivityLPTipTime) ActivityLPTipTime->SetText(time);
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
