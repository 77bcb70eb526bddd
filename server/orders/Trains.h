#pragma once

#include "config/data/orders.h"
#include "net/records/orders.h"
#include "server/core/Town.h"

// The trains of a town: which one comes next, what its wagons take, and what they bring back.
class Trains {
 public:
  Trains(const GameData& data, Town& town) : data_(data), town_(town) {}

  // The next one of a type, for players of this town's level. The very first is always the same.
  Vo::OrderTrain& Call(int orderType, int arriveTime);
  // One that stands at the station of a neighbour and asks for help with a wagon.
  void CallForHelp(int cabin, int now);
  // Another one when that was helped or leaves soon: a neighbour who asks does so at every visit.
  void KeepAsking(int now);

  static Vo::OrderTrain* Find(Town& town, int orderType);

 private:
  const Vd_order_trainConfig& Choose(int orderType) const;

  const GameData& data_;
  Town& town_;
};
