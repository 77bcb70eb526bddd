#pragma once

#include "engine/windows/UIBasePanel.h"
#include "hud/MainCornerGroups.h"
#include "items/town/UserChangedData.h"
#include "platform/widgets/GridLayout.h"

class CocMissionTracker;

// The main screen, which is always visible over the town. Each button opens a feature, and is shown only when
// the player has that feature.
class GameMainUI : public UIBasePanel {
  REFLECTED
 public:
  static Ref<GameMainUI> self;
  static bool& canTrackRewardRequest;  // the one of `OrderHandler`

  Ref<EventListener> entranceBtn, backBtn, PlayerIconBtn, SetttingBtn, BtnOrder, BtnTrain, m_BtnMail,
      BtnFriends, MsgBoardBtn, MsgCollectorBtn, HandbookBtn, PartyBtn, BtnMessage, ActivityBtn;
  Ref<ValueTween> m_TweenEntranceBtn;
  Ref<Object> HintIcon, MsgCollectorBtnHint, HandbookBtnHint, MsgBoardBtnHint;
  Ref<Label> ActivityLPTipTime, TextLabel;
  Ref<GridLayout> m_GridBottomRightBtns;
  std::vector<Ref<Panel>> m_PanelUI;  // one for each corner
  Ref<MainTopUI> Top;
  Ref<MainBottomUI> Bottom;
  Ref<CocMissionTracker> CMissionTracker;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;

  // Called by their names.
  void DisplayLevelGiftPackInfo(const Args& args);  // whether it is visible, and the time left as a text
  void RefreshHint(const Args& args);               // updates the build shop's red dot
  void RefreshCocMissionTracker(const Args& args);

  void OnOrderBtnClickHandler(Object* button);

 protected:
  void Awake() override;
  void OnEnable() override;
  void Update() override;
  void OnDisable() override;

 private:
  void MakeRoom();
  void ShowVisit();
  void ShowOwnTown();
  void MoveFriends(float fromCorner);
  void CheckBtnsVisible();
  void CheckMsgBoardBtnVisible();
  void CheckCollectBtnVisible();
  void CheckFriendsBtnVisible();
  void CheckMailBtnVisible();
  void CheckOrderBtnVisible();
  void CheckTrainBtnVisible();
  void CheckHandbookBtnVisible();
  void CheckPartyBtnVisible();
  void handleHint(const UserLevelChangedData& data);
  void __OnItemChanged(const UserItemChangedData& changed);
  void __GetGoodsAnim(const UserItemChangedData& changed);
  void OnItemChangeActionForCollector();

  void handleOnBack(Object* button);
  void OnSettingBtnClick(Object* button);
  void onFactoryBtnClicked(Object* button);
  void __OnBtnFriendsEntranceClicked(Object* button);
  void OnTrainBtnClickHandler(Object* button);
  void OnCollectorBtnClick(Object* button);
  void OnHandbookBtnClick(Object* button);
  void OnMsgBoardClicked(Object* button);
  void onLevelGiftPackBtnClicked(Object* button);
  void OnPartyBtnClick(Object* button);
  void __OnBtnMessageEntranceClicked(Object* button);
  void showGMUI(Object* button);

  std::unique_ptr<MainTopRightUI> TopRightUI;
  std::unique_ptr<MainBottomRightUI> BottomRightUI;
};
