#pragma once

#include "engine/windows/UIBasePanel.h"
#include "events/party/PartyPanelParts.h"
#include "events/party/PartyProxy.h"
#include "items/goods/EntityData.h"

// The window of the fair. The fair's state decides which view it shows.
class PartyPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> startView, valentimesDay, inviteFriends, currentStage;  // only one of them is shown
  Ref<Label> panelTitle;
  StartViewPanel startViewPanel;
  ValentimesDayPanel valentimesDayPanel;
  InviteFriendsPanel inviteFriendsPanel;
  CurrentStagePanel currentStagePanel;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

  void Refresh();  // `PartyHandle` also calls it by name
  void SetPartyState();

 protected:
  void Update() override;

 private:
  void SetTexts();
  void EverySecond();

  // Presents
  void SyncingDataView_Refresh() { ShowStart("party_syncingdata"); }
  void StartViewNone_Refresh() { ShowStart("party_noparty"); }
  void StartViewPreview_refresh() { ShowStart(""); }
  void ShowStart(const std::string& closed);
  void ValentimesDayPreview_refresh();
  void ValentimesDayReceive_refresh();
  void EndGetRewardView_refresh();
  void ShowPresents(const char* title, const char* top, const char* text, const char* button,
                    const EntityList& presents);
  void btnOk_ValentimesDay(Object* button);
  void ReceiveWelcome();
  void GetPartyInitRewardsCallback(const std::shared_ptr<PartyProxy::Parties>& parties);
  // For things that the server has given.
  int AddItem(const std::string& entityId, int count);  // returns `count`
  void AddItems(const EntityList& gains);

  // Guests and stages, see PartyPanelStages.cpp
  void InviteFriends_refresh();
  void btnJoin_InviteFriends(Object* button);
  void JoinPartyCallback(const std::shared_ptr<Vo::ActivityPartyVo>& answer);
  void CurrentStage_refresh();
  void CurrentStage_refreshScrollView();
  void EverySecondOfStage();
  void ShowGift();
  void BtnNextNoTimeout(Object* button) { EnterNextPhase(button); }
  void BtnNextTimeout(Object* button) { EnterNextPhase(button); }
  void EnterNextPhase(Object* button);
  void EnterNextPhaseCallback(const std::shared_ptr<PartyProxy::Parties>& parties);

  PartyState curPartyState = PartyState::StartViewNone;
  int refreshOldTime = 0;
  bool isSending_ = false;  // the button of a present or a guest stays off, also when the view is refreshed
};
