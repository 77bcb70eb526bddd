#pragma once

#include "core/news/GameMode.h"
#include "core/news/Listener.h"
#include "hud/UserInfoMainUI.h"
#include "net/records/events.h"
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

  void Set(GameMode m, const PersonalInfo& li);
};

// For the corner that it gets from the layout. The buttons in it update their red dots by themselves.
class MainTopRightUI : public Tracked, public Listener {
 public:
  explicit MainTopRightUI(const Ref<Object>& t);
  void Set(GameMode m);
  void UpdateHint();

 private:
  void UpdateActivityState(const std::string& key, const Args& param);
  void UpdateActivite(const std::string& key, const Args& param);
  void ActivityButtonClick(Object* button);
  void GetNoticeSuccess(const std::shared_ptr<Vo::GmSaveNoticeList>& news);
  void OpenPresents();

  Ref<Object> TopRightAnchor, ActivityButton;
  bool isAsked_ = false;  // the player has tapped the button, and the presents aren't open yet
};

class MainBottomRightUI : public Tracked, public Listener {
 public:
  explicit MainBottomRightUI(const Ref<Object>& t);
  void Set(GameMode m);
  void UpdateMailRed();
  static bool AreOrdersReady();  // an order can be delivered, or a reward can be taken

 private:
  void UpdateMailState(const std::string& key, const Args& param);
  void OrderButtonRedHint(const std::string& key, const Args& param);
  void TrainOrderButtonRedHint();

  Ref<Object> RightAnchor, MailButton, OrderButton, TrainButton;
};
