#pragma once

#include "missions/StoryProxy.h"
#include "platform/widgets/Label.h"

// Shown before a travel begins: the place, how long it takes, and whether it costs a ticket.
class StoryInfoUI : public Component {
  REFLECTED
 public:
  Ref<Label> titleTxt, timeTxt, useCountTxt;
  Ref<Object> goBtn;

  void OnOpen();  // shows the chosen travel
  void OnClose();

 private:
  void OnGoBtnClick();
  void OnGoSuccess(const std::shared_ptr<StoryAtk>& story);
  void OnGoFail(int code, const std::string& msg);

  const Vd_storyConfig* sConfig = nullptr;
  StoryProxy::StoryState storyState = StoryProxy::StoryState::CanStart;
  bool isCanClose = true;  // false while the server is asked to begin the travel
};
