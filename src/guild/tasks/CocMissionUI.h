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
  Ref<Object> SelectFrame, ResetView, NoResetTimeView, RequestBtn, SubmitBtn, ResetBtn;
  Ref<Label> ResetCost, LeftMissionTime;
  Ref<CocMissionView> View;
  Ref<CocCurrentMissionViewItem> CurrentView;

  void Show(const std::shared_ptr<COCInfo>& cocInfo);
  void __RefreshUI();
  void Select(int index);  // a tap on a mission of the list

  // Buttons. The first three belong to a mission and get its place in the list.
  void OnRequestMission(int index);
  void OnCancelMission(int index);
  void OnSubmitMission(int index);
  void ManualRefMission();

 private:
  void RefreshCurrentView(int selectIdx, bool force);
  void RefreshSelectFrame();
  void RefreshNumbers();
  void RefreshOverView(bool isShow);
  void DailyRefMisson();
  void GiveUp(std::int64_t missionId);

  std::shared_ptr<COCInfo> m_CocInfo;
  int SelectIndex = 0;
  double timeLast = -1e9;  // when the player gave up a mission
};
