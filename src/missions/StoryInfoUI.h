#pragma once

#include "missions/StoryProxy.h"
#include "platform/widgets/Label.h"

// The card before a journey: where to, for how long, and whether it costs a ticket.
class StoryInfoUI : public Component {
  REFLECTED
 public:
  Ref<Label> titleTxt, timeTxt, useCountTxt;
  Ref<Object> goBtn;

  void OnOpen();  // of the chosen travel
  void OnClose();

 private:
  void OnGoBtnClick();
  void OnGoSuccess(const Value& reply);

  int storyId = 0;
  StoryProxy::StoryState storyState = StoryProxy::StoryState::CanStart;
  bool isCanClose = true;  // it isn't just beginning
};
