#pragma once

#include "core/news/GameMode.h"
#include "core/news/Messenger.h"
#include "hud/UserInfoMainUI.h"
#include "social/VisitAndLikeTop.h"

// The groups of buttons in the corners of the main screen. `Set` shows those for the player's own town or for
// a visit.

class MainTopUI : public Component {
  REFLECTED
 public:
  Ref<UserInfoMainUI> UserInfoMain;
  Ref<VisitAndLikeTop> Top;

  void Set(GameMode m);
};

class MainBottomUI : public Component {
  REFLECTED
 public:
  Ref<VisitAndLikeBottom> Bottom;

  void Set(GameMode m);
};

// For the corner that it gets from the layout. The buttons in it update their red dots by themselves.
class MainTopRightUI : public Tracked {
 public:
  explicit MainTopRightUI(const Ref<Object>& t);
  void Set(GameMode m);
  void UpdateHint();

 private:
  void UpdateActivityState(const std::string& eventType, const Args& param);
  void UpdateActivite(const std::string& eventType, const Args& param);
  void OnHintChanged(const std::string& eventType, const Args& param) { UpdateHint(); }
  void ActivityButtonClick(Object* button);
  void GetNoticeSuccess(const Value& value);

  Ref<Object> TopRightAnchor, ActivityButton;
};

class MainBottomRightUI : public Tracked {
 public:
  explicit MainBottomRightUI(const Ref<Object>& t);
  void Set(GameMode m);
  void UpdateMailRed();
  static bool AreOrdersReady();  // an order can be delivered, or a reward can be taken

 private:
  void UpdateMailState(const std::string& eventType, const Args& param);
  void OrderButtonRedHint(const std::string& eventType, const Args& param);
  void TrainOrderButtonRedHint(const std::string& eventType, const Args& param);

  Ref<Object> RightAnchor, MailButton, OrderButton, TrainButton;
};
