#pragma once

#include <map>
#include <string>
#include <unordered_set>
#include <vector>

#include "config/data/ground.h"
#include "production/BuildingWorkmenInfo.h"
#include "tests/play/Game.h"
#include "tests/play/Supplies.h"

// Plays like most players, only with taps: it delivers orders to the board, to Clara and to the trains,
// travels, sells the rest, and buys the next building. It knows only what the screen shows.
//   Florist june(game);
//   june.Play(3600);  // plays for an hour and waits for things that grow
//   june.GoToBed();   // starts things that take long, and leaves the town
class Florist {
 public:
  explicit Florist(Game& game, std::string name = "June") : game_(game), name_(std::move(name)) {}

  void Play(double seconds);
  void GoToBed();
  static int Level();

  std::map<int, double> levels;  // seconds of play until each level
  std::string Report() const;    // the levels and what was done

 private:
  using Result = Player::Result;

  // Each looks for something to do, and returns whether it has done something.
  bool DoSomething();
  void CloseWindows();
  void ComeBack();  // goes back into the town after the connection was lost
  // The garden
  bool Cut();
  bool Pick();
  bool CareForTrees();
  bool Sow();
  // Workshops and the shop
  bool Collect();
  bool Make();
  bool Sell();
  bool Dig();
  // Orders
  bool FetchPay();
  bool SendLetter();
  bool ServeCafe();
  bool LoadTrain();
  bool Travel();
  bool FetchTrophy();
  // The town
  bool Build();
  bool EnlargeDepots();
  bool MendInn();
  bool OpenLand();

  bool Did(const std::string& what, const Result& result);
  // Runs the steps of an action until one fails.
  Result Do(const std::vector<std::function<Result()>>& steps);
  Result Fill(const BuildingWorkmenInfoPtr& workshop);
  Result Begin(const BuildingWorkmenInfoPtr& workshop, const BuildingProducePtr& product);
  bool BuySlot(const BuildingWorkmenInfo& workshop);
  const BuildingProducePtr* Choose(const BuildingWorkmenInfo& workshop) const;
  const Vd_plant_cropConfig* ChooseSeed() const;
  static int Lacking(const EntityList& materials);
  Result BuyLacking(const std::string& list);
  int Saving() const;  // coins for the next building

  struct Deed {
    int count = 0;
    double seconds = 0;
    int experience = 0;
  };

  Game& game_;
  const std::string name_;
  Supplies supplies_;
  std::map<std::string, Deed> deeds_;
  std::map<std::string, int> failures_;  // failures one after another
  std::string last_;
  double played_ = 0;
  std::unordered_set<Grid> hidden_;  // beds that can't be seen
  int officeOpensAt_ = 0;            // when there may be a plane ticket again
  bool isNight_ = false;
};
