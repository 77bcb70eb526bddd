#pragma once

#include "config/data/orders.h"
#include "net/records/orders.h"
#include "server/core/Town.h"

// The trains of a town: the next order, the goods for the wagons, and what they bring back.
class Trains {
 public:
  static constexpr int slowTrain = 10;  // the other type is faster

  Trains(const GameData& data, Town& town) : data_(data), town_(town) {}

  // Makes the next train of a type, for the level of this town. The very first is always the same.
  Vo::OrderTrain& Call(int orderType, int arriveTime);
  // Puts a train into a neighbour's station that needs help with a wagon.
  void CallForHelp(int cabin, int now);
  // Makes a new one if that was helped or leaves soon, so that there is one at every visit.
  void KeepAsking(int now);

  static Vo::OrderTrain* Find(Town& town, int orderType);

 private:
  const Vd_order_trainConfig& Choose(int orderType) const;

  const GameData& data_;
  Town& town_;
};
