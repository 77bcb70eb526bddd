#pragma once

#include <functional>
#include <memory>

#include "core/news/GameMode.h"
#include "platform/base/Enum.h"
#include "platform/base/Macros.h"

class BaseCSEventHandler;
class IProxy;
struct GameInitAck;

// The order in which the session fills the data holders. Later ones may read earlier ones.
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
  GuildMission,
  Mission,
  Story,
  Achievement
};

// The order in which the event handlers are made. When several listen to one name, the earlier ones are
// called first.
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

// Moments of a session at which a feature can run its own code.
enum class SessionStep {
  // when a town is entered, after the data holders are filled
  EnterMarket,
  EnterJournal,
  EnterCustomers,
  EnterGuidance,
  BeaconActivate,
  EnterActivities,
  StartGuidance,  // the town is shown and no pop-up is waiting
  OfferNewspaper,
  // filling the map with a town, and emptying it
  MakeTruck,
  MakeParty,
  MakeButterflies,  // the entrance is over
  ClearMap,
  // when a town is left
  KeepOutlinePad,
  ClearParty,
  RecycleCountdowns,
  HideGuidance,
  // on the way to the login: stop and remove everything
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
  LogOutAccount
};

// What features add to the session. Each feature adds a static object in its own source file. When a part
// throws, the log names that file and the other parts still run.
//   REGISTER SessionParts::Holder(HolderPlace::Order, [] { return OrderProxy::Automatic(); });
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

  static std::vector<IProxy*> Holders();  // of the town that is shown
  static std::vector<std::unique_ptr<BaseCSEventHandler>> MakeHandlers();
  static void Run(SessionStep step, const GameInitAck* ack = nullptr);
};

// Currencies that other data holders keep: guild experience and collection coins.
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
