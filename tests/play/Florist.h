#pragma once

#include <map>
#include <string>
#include <unordered_set>
#include <vector>

#include "config/data/ground.h"
#include "production/BuildingWorkmenInfo.h"
#include "tests/play/Game.h"
#include "tests/play/Supplies.h"

// Somebody who plays as most do, by taps alone: serves letters, Clara and the trains, travels, sells what is
// left, and buys the next house. Of the town he knows no more than the screen tells.
//   Florist june(game);
//   june.Play(3600);  // an hour, in which he waits for what grows
//   june.GoToBed();   // leaves the town with what takes long
class Florist {
 public:
  explicit Florist(Game& game, std::string name = "June") : game_(game), name_(std::move(name)) {}

  void Play(double seconds);
  void GoToBed();
  static int Level();

  std::map<int, double> levels;  // the seconds of play until each level
  std::string Report() const;    // these, and what he did

 private:
  using Result = Player::Result;

  // Each looks for something to do, and answers whether it has done any.
  bool DoSomething();
  void CloseWindows();
  void ComeBack();  // after the line was lost for good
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
  // Those who wait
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
  // Steps of one deed, as long as they go well.
  Result Do(const std::vector<std::function<Result()>>& steps);
  Result Fill(const BuildingWorkmenInfoPtr& workshop);
  Result Begin(const BuildingWorkmenInfoPtr& workshop, const BuildingProducePtr& product);
  bool BuySlot(const BuildingWorkmenInfo& workshop);
  const BuildingProducePtr* Choose(const BuildingWorkmenInfo& workshop) const;
  const Vd_plant_cropConfig* ChooseSeed() const;
  static int Lacking(const EntityList& materials);
  Result BuyLacking(const std::string& list);
  int Saving() const;  // the coins that the next house costs

  struct Deed {
    int count = 0;
    double seconds = 0;
    int experience = 0;
  };

  Game& game_;
  const std::string name_;
  Supplies supplies_;
  std::map<std::string, Deed> deeds_;
  std::map<std::string, int> failures_;  // in a row
  std::string last_;
  double played_ = 0;
  std::unordered_set<Grid> hidden_;  // beds
  int officeOpensAt_ = 0;            // when there may be a ticket again
  bool isNight_ = false;
};
