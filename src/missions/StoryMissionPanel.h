#pragma once

#include "engine/UIBasePanel.h"
#include "missions/MissionInfo.h"
#include "platform/widgets/Label.h"
#include "ui/GridList.h"

class Request;
struct MissionCondition;

// A mission of a travel: what is left to do, ways to do it, and what it brings.
class StoryMissionPanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Label> titleTxt;
  Ref<GridList> conditionItemList, rewards;
  Ref<Object> finishBtn;

  void OnOpen(const Args& args) override;
  void onClose() override;
  void Close(Object* obj) override;  // not while it is being handed in
  void RefreshFinish();              // the button is ready when all conditions are
  std::string WhyOver() const;       // the reason why nothing can be done any more, or none

 private:
  void ShowConditions();
  void OnTimeEnd(const Args& args);
  void OnFinishBtnClick();
  void OnFinishSuccess(const Value& reply);

  MissionInfo::Record CurrentMissionData;
  std::vector<std::shared_ptr<MissionCondition>> conditions;  // also those for which there is no room
  int storyId = 0;
  std::shared_ptr<Request> finishReq;
  bool isCanClose = true;
};
