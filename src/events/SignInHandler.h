#pragma once

#include "core/BaseCSEventHandler.h"
#include "events/ActivityData.h"
#include "items/UserChangedData.h"

// Opens the window of presents, also by itself when something waits after the login, takes the daily present,
// and tells the main screen's button whether to show and whether it has a red dot.
class SignInHandler : public BaseCSEventHandler {
 public:
  SignInHandler();
  bool UpdateHintState();

 private:
  void Open();
  static void SwitchTab(const Args& args);
  void Sign(std::shared_ptr<SignInData> day);
  void EnterTown();
  void OfferOnceADay();
  void AwaitMidnight();
  void UserLevelUp(const UserLevelChangedData& change);

  int lastPopTime = 0;  // in this run
};
