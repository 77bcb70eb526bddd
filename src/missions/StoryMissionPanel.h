#pragma once

#include "engine/windows/UIBasePanel.h"
#include "missions/MissionInfo.h"
#include "platform/widgets/Label.h"
#include "ui/lists/GridList.h"

class Request;
struct MissionCondition;

// A mission of a travel: its conditions, how to fulfil them, and the reward.
class StoryMissionPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> titleTxt;
  Ref<GridList> conditionItemList, rewards;
  Ref<Object> finishBtn;

  void OnOpen(const Args& args) override;
  void onClose() override;
  void Close(Object* obj) override;  // ignored while the server is asked to finish the mission
  void RefreshFinish();              // the button works when all conditions are met
  std::string WhyOver() const;       // why the mission can't be done any more; empty if it can

 protected:
  void Update() override;

 private:
  using Records = OrderedMap<std::string, Vo::MapOf<Vo::Mission>>;

  void ShowConditions();
  void OnFinishBtnClick();
  void OnFinishSuccess(const std::shared_ptr<Records>& records);

  MissionInfo::Record CurrentMissionData;
  // All of them, also those that don't fit into the window.
  std::vector<std::shared_ptr<MissionCondition>> conditionItemUIList;
  // The reward. Only for scripts.
  std::vector<std::string> rewardIDs;
  std::vector<int> rewardCounts;
  int storyId_ = 0;
  std::shared_ptr<Request> finishReq;
  bool isCanClose = true;
  bool isOver_ = false;  // the time is up, and the buttons tell it
};
