#pragma once

#include <map>
#include <string>
#include <vector>

#include "production/BuildingWorkmenInfo.h"
#include "tests/play/Game.h"

// Somebody who plays as most do, by taps alone: serves letters, sells what is left, and buys the next house.
// Of the town he knows no more than the screen tells.
//   Florist june(game);
//   june.Play(3600);  // an hour, in which he waits for what grows
//   june.GoToBed();   // leaves the town with what takes long
class Florist {
 public:
  explicit Florist(Game& game) : game_(game) {}

  void Play(double seconds);
  void GoToBed();
  static int Level();

  std::map<int, double> levels;  // the seconds of play until each level
  std::string Report() const;    // these, and what he did

 private:
  using Result = Player::Result;

  void Look();  // what is wanted, and what there is
  // Each looks for something to do, and answers whether it has done any.
  bool CloseWindows();
  bool Collect();
  bool Cut();
  bool Pick();
  bool Sow();
  bool FetchPay();
  bool SendLetter();
  bool ServeCafe();
  bool Make();
  bool Sell();
  bool Build();
  bool EnlargeDepots();
  bool Dig();

  bool Did(const std::string& what, const Result& result);
  // Steps of one deed, as long as they go well.
  Result Do(const std::vector<std::function<Result()>>& steps);
  Result Begin(const BuildingWorkmenInfoPtr& workshop, const BuildingProducePtr& product);
  const BuildingProducePtr* Choose(const BuildingWorkmenInfo& workshop) const;
  void Want(int item, int count, int depth = 0);
  int Missing(int item) const;  // of what letters ask for, also by way of recipes
  int Spare(int item) const;    // that nobody waits for, and no seed is lost with

  Game& game_;
  std::map<int, int> wanted_, coming_;
  std::map<std::string, int> deeds_, failures_;  // how often he did what, and how often in a row it failed
  double played_ = 0;
  bool isNight_ = false;
};
