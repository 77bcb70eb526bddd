#pragma once

#include <memory>
#include <string>
#include <vector>

#include "config/data/player.h"
#include "items/EntityData.h"
#include "net/records/events.h"
#include "platform/base/Enum.h"
#include "platform/base/Value.h"

// What the window of presents has tabs for.
ENUM(ActivityType, Signin = 1, Notice = 2, Activity = 3, RechargeRewards = 5)

// A day of the daily presents.
struct SignInData {
  explicit SignInData(const Vd_game_daily_bonusConfig* config)
      : config(config), bonous(config->bonusId, config->bonusCount)
  {
  }
  const Vd_game_daily_bonusConfig* config;
  EntityData bonous;
  bool bToday = false;   // the one to take, or the one taken today
  bool bSigned = false;  // taken

  bool bCanSign() const { return bonous.bOk(); }  // tells the player of a full depot
  bool isWaiting() const { return bToday && !bSigned; }
};
using SignInDataPtr = std::shared_ptr<SignInData>;

struct ActivitySignInData {
  int totalSignedDays = 0;
  std::vector<SignInDataPtr> days;

  bool isWaiting() const;
};

// An event of thanks for buying: how far the player is, and what it gives.
struct RechargeRewardData {
  std::shared_ptr<Vo::ActivityVoLP> record;
  const Vd_game_event_rechargeConfig* config = nullptr;
};

// One tab.
class ActivityData {
 public:
  explicit ActivityData(ActivityType type) : Type(type) {}

  int Id = 0;
  std::string UID;
  const ActivityType Type;
  std::string Title;      // a text's id
  std::string PanelName;  // the view that shows it
  // Of the records above, or a notice; none for another kind.
  std::shared_ptr<ActivitySignInData> signIn;
  std::shared_ptr<Vo::GmSaveNotice> notice;
  RechargeRewardData recharge;
  bool IsHint = false;  // something waits there

  std::string IconPath() const;
};
using ActivityDataPtr = std::shared_ptr<ActivityData>;
