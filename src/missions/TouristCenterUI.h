#pragma once

#include "core/news/Listener.h"
#include "missions/BuyTicketUI.h"
#include "missions/SpecialRewardsUI.h"
#include "missions/StoryInfoUI.h"
#include "platform/widgets/ProgressBar.h"
#include "ui/lists/DataWrapContent.h"

// The places to which the player can travel, and the plane tickets, which come back after some time.
class TouristCenterUI : public Component, public Listener {
  REFLECTED
 public:
  Ref<DataWrapContent> wc;
  Ref<Label> countInfoTxt, timeTxt;
  Ref<ProgressBar> plantTicketSlider;
  Ref<Object> buyBtn;
  Ref<BuyTicketUI> buyTicketUI;
  Ref<StoryInfoUI> storyInfoUI;
  Ref<SpecialRewardsUI> specialRewardsUI;

  void Open();
  void Close();
  void OnMissionItemClick(int storyId);

 protected:
  void Awake() override;
  void OnDestroy() override { StopListening(); }

 private:
  void StopListening();
  void UpdateContent();
  void ShowStories(bool fromStart);
  void OnGetTicketInfoSuccess(const std::shared_ptr<Vo::ModuleProfileInfo>& info);
  void StartPlaneTicketTimer();
  void OnGeneratePlaneTickerTimerOver(const Args& param);
  void OnAirTicketChange();
  void SetBuyBtnState();
  void TellWhyLocked(int storyId);
  void ToTravel();
  void BuyTicket();
  void OnBuySuccess() { storyInfoUI->OnOpen(); }

  void OnBuyBtnClick();
  void OnGuideBtnClick();
  void OnRewardBtnClick() { specialRewardsUI->OnOpen(); }
  void OnHelpBtnClick();

  int suitID = 16900003;  // the pieces that travels bring; the collection shows them first
  bool isOpen_ = false;
  bool isAsking_ = false;  // the server hasn't told the number of tickets yet
};
