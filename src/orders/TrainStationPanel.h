#pragma once

#include "engine/UIBasePanel.h"
#include "orders/TrainInfo.h"

// The station: both trains, and what there is to do with them. The `TrainOrderHandler` opens it, and calls
// `Fresh` and `UpdateCarbin` by their names as the trains go on.
class TrainStationPanel : public UIBasePanel {
  REFLECTED
 public:
  void InitPanel() override;
  void OnOpen(const Args& param) override;
  void Fresh(const Args& param);         // another part of its life may have begun
  void UpdateCarbin(const Args& param);  // only its wagons have changed
  void UpdateHelp();                     // the mark over the station on the map

 protected:
  void Update() override;

 private:
  TrainInfo& SideOf(const TrainOrderInfo& train);

  std::unique_ptr<TrainInfo> normal, luxury;
  Ref<Object> help;
};
