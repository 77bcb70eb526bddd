#pragma once

#include "engine/loaders/KTextureLoader.h"
#include "engine/windows/UIBasePanel.h"
#include "missions/StoryProxy.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContent.h"
#include "ui/lists/GridList.h"

// A travel: its missions as stops on a way, what the people there say, and the reward at the end.
class StoryDetailPanel : public UIBasePanel {
  REFLECTED
 public:
  static constexpr const char* RefreshMissionItem = "RefreshMissionItem";  // sent when a mission is finished

  Ref<Label> storyNameTxt, leftTimeTxt, talkTxt;
  Ref<Sprite> background;
  Ref<DataWrapContent> missions;
  Ref<GridList> rewards;
  Ref<ScrollView> wayView;
  Ref<Object> leftBtn, rightBtn, effectGo;

  void OnOpen(const Args& args) override;
  void onClose() override;
  void Close(Object* obj) override;  // ignored until the reward was given
  void OnMissionItemClick();
  void CloseEffect(const Args& args);  // stops the effect when another celebration begins

 protected:
  void Awake() override;
  void OnDestroy() override;

 private:
  StoryProxy::Story sData() const { return StoryProxy::Instance()->GetStoryData(currentStoryID); }
  const Vd_storyConfig* sConfig() const { return StoryProxy::Instance()->GetStoryConfig(currentStoryID); }
  void ShowPlace(const std::string& resource);
  void RefreshMissionItemAction(const std::string& eventType, const Args& param);
  void RefreshMissionItems();
  void RefreshRewardItems();
  void UpdateTalkContent(int dataIndex);  // for this mission of those that are left
  void OnTimerUpdate(int leftSeconds, const std::string& text, const Args& param);
  void OnTimeEnd(const Args& param);
  void OnLeftBtnClick() { ScrollWay(false); }
  void OnRightBtnClick() { ScrollWay(true); }
  void OnDragFinish();
  void ScrollWay(bool toEnd);
  void OnGetMissionVoSuccess();
  void OnGetMissionVoFail(int code, const std::string& msg);
  void Complete();
  void SendReward();

  std::shared_ptr<KelEngine::KTextureLoader> place_;
  int currentStoryID = 0;
  bool canClose = true, isTimeOut = false, isHome_ = false;
};
