#pragma once

#include "core/GameMode.h"
#include "core/Messenger.h"
#include "hud/UserInfoMainUI.h"

// The groups in the corners of the main screen, set for the own town or a visit.

class MainTopUI : public Component {
  REFLECTED
 public:
  Ref<UserInfoMainUI> UserInfoMain;
  Ref<Object> Top;  // Not built yet: the bar that tells whose town one visits

  void Set(GameMode m);
};

class MainBottomUI : public Component {
  REFLECTED
 public:
  Ref<Object> Bottom;  // Not built yet: the bar for likes

  void Set(GameMode m);
};

// Made for an anchor of the layout; the buttons below it keep their red dots up to date by themselves.
class MainTopRightUI {
 public:
  explicit MainTopRightUI(const Ref<Object>& t);
  void Set(GameMode m);

 private:
  void UpdateActivityState(const std::string& eventType, const Args& param);
  void UpdateActivite(const std::string& eventType, const Args& param);

  Ref<Object> TopRightAnchor, ActivityButton;
};

class MainBottomRightUI {
 public:
  explicit MainBottomRightUI(const Ref<Object>& t);
  void Set(GameMode m);

 private:
  void UpdateMailState(const std::string& eventType, const Args& param);
  void OrderButtonRedHint(const std::string& eventType, const Args& param);

  Ref<Object> RightAnchor, MailButton, OrderButton, TrainButton;
};
