#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "events/presents/ActivityData.h"
#include "items/town/UserChangedData.h"

// Opens the window of presents, after the login also automatically when something can be taken. It takes the
// daily present, and tells the main screen whether to show the window's button and its red dot.
class SignInHandler : public BaseCSEventHandler {
 public:
  SignInHandler();
  bool UpdateHintState();

 private:
  void Open();
  void SwitchTab(const Args& args);
  void Sign(std::shared_ptr<SignInData> day);
  void EnterTown();
  void OfferOnceADay();
  void AwaitMidnight();
  void UserLevelUp(const UserLevelChangedData& change);

  int lastPopTime = 0, lastPopUser_ = 0;  // when and to whom it was last offered since the game was started
};
