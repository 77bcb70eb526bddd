#pragma once

#include <map>
#include <string>
#include <unordered_set>
#include <vector>

#include "config/data/ground.h"
#include "config/data/orders.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "tests/play/game/Game.h"
#include "tests/play/players/Diary.h"
#include "tests/play/players/Supplies.h"

// Plays like most players, only with taps: it delivers orders to the board, to Clara and to the trains,
// travels, sells the rest, and buys the next building. It knows only what the screen shows.
//   Florist robin(game);
//   robin.Play(3600);  // plays for an hour and waits for things that grow
//   robin.GoToBed();   // starts things that take long, and leaves the town
class Florist {
 public:
  explicit Florist(Game& game, std::string name = "Robin") : game_(game), name_(std::move(name)) {}

  void Play(double seconds);
  void GoToBed();
  void ReturnIfCutOff();  // for the end of connection errors: the last one may have cut the game off
  static int Level();
  static std::vector<std::string> MayDiffer();  // between the game and the server, see `Game::exceptions`

  std::map<int, double> levels;  // seconds of play until each level
  std::string Report() const;    // the levels, what was done, and why something failed

  // For classes with other things that this player does, such as `Errands`.
  using Result = Player::Result;
  // Counts a deed. It may fail a few times, as the connection may be bad.
  bool Did(const std::string& what, const Result& result);
  // Runs the steps of an action until one fails.
  Result Do(const std::vector<std::function<Result()>>& steps);
  void CloseWindows();
  int Saving() const;  // coins for the next building
  const Supplies& supplies() const { return supplies_; }

 private:
  // Each looks for something to do, and returns whether it has done something.
  bool DoSomething();
  void ComeBack();  // goes back into the town after the connection was lost
  // The garden
  bool Cut();
  bool Pick();
  bool Thank();
  bool CareForTrees();
  bool Sow();
  // Workshops and the shop
  bool Collect();
  bool Take(const std::string& what, const Target& house);  // what lies above it
  bool Make();
  bool Sell();
  bool Sell(int item);  // on a free stand
  bool Dig();
  // Orders
  bool FetchPay();
  bool SendLetter();
  bool TearLetter();
  bool ServeCafe();
  bool LoadTrain();
  bool Travel();
  bool FetchTrophy();
  // The town
  bool Build();
  bool Decorate();
  bool Build(int id, const std::string& tab, const std::string& smallTab);
  bool EnlargeDepots();
  bool MendInn();
  bool OpenLand();

  Result Fill(const BuildingWorkmenInfoPtr& workshop);
  Result Begin(const BuildingWorkmenInfoPtr& workshop, const BuildingProducePtr& product);
  bool BuySlot(const BuildingWorkmenInfo& workshop);
  const BuildingProducePtr* Choose(const BuildingWorkmenInfo& workshop) const;
  const Vd_plant_cropConfig* ChooseSeed() const;
  static int Lacking(const EntityList& materials);
  Result BuyLacking(const std::string& list);

  struct Deed {
    int count = 0;
    double seconds = 0;
    int experience = 0;
    std::string fault;  // why it failed last
  };

  Game& game_;
  const std::string name_;
  Supplies supplies_;
  Diary diary_;
  std::map<std::string, Deed> deeds_;
  std::map<std::string, int> failures_;  // failures one after another
  std::string last_;
  double played_ = 0;
  std::unordered_set<Grid> hidden_;                  // beds and trees that can't be seen
  std::map<const Vd_orderConfig*, int> stuckSince_;  // letters that can't be answered
  int officeOpensAt_ = 0;                            // when there may be a plane ticket again
  bool isNight_ = false;
};
