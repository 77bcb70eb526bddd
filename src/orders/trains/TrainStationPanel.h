#pragma once

#include "engine/windows/UIBasePanel.h"
#include "orders/trains/TrainInfo.h"

// The window of the station, with both trains. `TrainOrderHandler` opens it, and calls `Fresh` and
// `UpdateCarbin` by their names when something changes.
class TrainStationPanel : public UIBasePanel {
  REFLECTED
 public:
  void InitPanel() override;
  void OnOpen(const Args& param) override;
  void Fresh(const Args& param);         // call it when a train may have a new state
  void UpdateCarbin(const Args& param);  // call it when only wagons have changed
  void UpdateHelp();                     // updates the sign above the station on the map

 protected:
  void Update() override;

 private:
  TrainInfo& SideOf(const TrainOrderInfo& train);

  std::unique_ptr<TrainInfo> normal, luxury;
  Ref<Object> help;
};
