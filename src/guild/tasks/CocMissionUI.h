#pragma once

#include <memory>

#include "guild/hall/COCSubUI.h"
#include "guild/tasks/CocMissionView.h"
#include "guild/tasks/CocMissionViewItem.h"

class COCInfo;

// The tab with the player's missions in the guild: a list, and the chosen mission with its buttons. When the
// player has finished all that is allowed today, it offers new ones for gems instead.
class CocMissionUI : public COCSubUI {
  REFLECTED
 public:
  Ref<Object> SelectFrame, ResetView, NoResetTimeView, RequestBtn, SubmitBtn;
  Ref<Label> ResetCost, LeftMissionTime;
  Ref<CocMissionView> View;
  Ref<CocCurrentMissionViewItem> CurrentView;

  void Show(const std::shared_ptr<COCInfo>& cocInfo);
  void __RefreshUI();
  void Select(int index);  // a tap on a mission of the list

 private:
  void RefreshCurrentView(int selectIdx, bool force);
  void RefreshSelectFrame();
  void RefreshNumbers();
  void RefreshOverView(bool isShow);
  CocMissionInfoPtr Chosen() const;
  void OnRequestMission();
  void OnCancelMission();
  void GiveUp(std::int64_t missionId);
  void OnSubmitMission();
  void ManualRefMission(Object* button);

  int SelectIndex = 0;
  double timeLast = -1e9;  // when the player gave up a mission
};
