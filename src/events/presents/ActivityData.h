#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/data/player.h"
#include "items/goods/EntityData.h"
#include "net/records/events.h"
#include "platform/base/Enum.h"
#include "platform/base/Value.h"

// The kinds of tabs in the window of presents.
ENUM(ActivityType, Signin = 1, Notice = 2, Activity = 3, RechargeRewards = 5)

// One of the daily presents.
struct SignInData {
  explicit SignInData(const Vd_game_daily_bonusConfig* config)
      : config(config), bonous(config->bonusId, config->bonusCount)
  {
  }
  const Vd_game_daily_bonusConfig* config;
  EntityData bonous;
  bool bToday = false;   // the present of today, taken or not
  bool bSigned = false;  // taken

  bool bCanSign() const { return bonous.bOk(); }  // if the depot is full, the player is told
  bool isWaiting() const { return bToday && !bSigned; }
};
using SignInDataPtr = std::shared_ptr<SignInData>;

struct ActivitySignInData {
  int totalSignedDays = 0;
  std::vector<SignInDataPtr> days;

  bool isWaiting() const;
};

// An event that gives presents for payments: the player's record, and the presents.
struct RechargeRewardData {
  std::shared_ptr<Vo::ActivityVoLP> record;
  const Vd_game_event_rechargeConfig* config = nullptr;
};

// A tab in the window of presents, with its data.
class ActivityData {
 public:
  explicit ActivityData(ActivityType type) : Type(type) {}

  int Id = 0;
  std::string UID;
  const ActivityType Type;
  std::string Title;      // the id of a text
  std::string PanelName;  // the name of the view that shows it
  // Only the member for `Type` is set.
  std::shared_ptr<ActivitySignInData> signIn;
  std::shared_ptr<Vo::GmSaveNotice> notice;
  RechargeRewardData recharge;
  bool IsHint = false;  // shows a red dot

  std::string IconPath() const;
  // That member; for payments, a list of both parts. Only for scripts.
  Value Data() const;
  void SetData(const Value& data);
};
using ActivityDataPtr = std::shared_ptr<ActivityData>;
