#pragma once

#include <functional>
#include <memory>

#include "core/GameMode.h"
#include "platform/base/Enum.h"

class BaseCSEventHandler;
class IProxy;
struct GameInitAck;

// Data holders in the order in which the session fills them: later ones read earlier ones.
enum class HolderPlace {
  Depot,
  Party,
  User,
  Item,
  Block,
  Building,
  Plant,
  Order,
  Mail,
  TrainOrder,
  Workmen,
  ItemLogs,
  Like,
  ExtraDrop,
  FlowerStand,
  Tree,
  Friend,
  Collector,
  Activity,
  FunctionalBuilding,
  Guild,
  MissionCondition,
  Mission,
  Story,
  Achievement
};

// Handlers of the features' events in the order of their making: on a name that several listen to, earlier
// ones hear it first.
enum class HandlerPlace {
  Depot,
  Order,
  Workmen,
  BuyMaterial,
  TrainOrder,
  Map,
  GameEnter,
  Mail,
  MessageBoard,
  Confirm,
  RankBuilding,
  SignIn,
  Like,
  GuildMission,
  Achievement,
  Mine,
  Recharge,
  Party
};

// Turning points of a session at which a feature has something to do.
enum class SessionStep {
  // entering a town, after the holders are filled
  EnterMarket,
  EnterJournal,
  EnterCustomers,
  EnterGuidance,
  BeaconActivate,
  EnterActivities,
  StartGuidance,  // the town stands and no pop-up is left
  OfferNewspaper,
  // filling the map with a town, and emptying it
  MakeTruck,
  MakeParty,
  MakeButterflies,  // the entrance is over
  ClearMap,
  // leaving a town
  KeepOutlinePad,
  ClearParty,
  RecycleCountdowns,
  HideGuidance,
  // clearing everything on the way to the login
  ClearRewardAnimations,
  ClearCustomers,
  ClearMail,
  ClearGuildMissions,
  PauseLoopingSound,
  CloseGuidance,
  DisposeActivities,
  // small reports
  ReportLevel,
  PlaySpendingSound,
  LogOutAccount,
  ResetOrderTips
};

// What the features bring to the session. Each joins with a static object of its own source file, whose name
// the log gives when that part fails; the others go on.
//   static const SessionParts::Holder joins(HolderPlace::Order, [] { return OrderProxy::Automatic(); });
class SessionParts {
 public:
  struct Holder {
    Holder(HolderPlace place, std::function<IProxy*()> holder);
  };
  struct Handler {
    Handler(HandlerPlace place, std::function<std::unique_ptr<BaseCSEventHandler>()> make,
            const char* file = __builtin_FILE());
  };
  struct Step {
    Step(SessionStep step, std::function<void(const GameInitAck*)> run, const char* file = __builtin_FILE());
  };

  static std::vector<IProxy*> Holders();  // of the town now shown
  static std::vector<std::unique_ptr<BaseCSEventHandler>> MakeHandlers();
  static void Run(SessionStep step, const GameInitAck* ack = nullptr);
};

// Currencies that other holders keep: guild experience and collection coins.
struct ForeignCurrencies {
  struct Keeper {
    std::function<bool()> has;
    std::function<int(GameMode)> count;
    std::function<void(GameMode, int by)> add;
  };
  struct Join {
    Join(int type, Keeper keeper);
  };
  static bool Has(int type);
  static int Count(int type, GameMode mode);
  static void Add(int type, GameMode mode, int by);
};
