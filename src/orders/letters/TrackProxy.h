#pragma once

#include <memory>

#include "core/grid/Grid.h"
#include "core/news/Proxy.h"
#include "items/town/UserChangedData.h"
#include "platform/scene/Object.h"
#include "render/PathFinding.h"

namespace KelEngine {
class KStaticAssetLoader;
}
class TrackCtrller;

// Puts the truck on the map, removes it, and passes the events about orders to it. There is only one truck
// for all towns; it belongs to `TrackProxy::Instance()`.
class TrackProxy : public Proxy<TrackProxy> {
 public:
  void GenerateTruck(bool active);
  void DestroyTrack();

  Ref<Object> GetTruck() const { return truck; }
  Ref<TrackCtrller> Controller() const;
  bool IsActive() const { return truck && truck->activeSelf(); }
  void ActiveTruck(bool active);
  Grid TrackInitGrid() const;  // its cell at home, or (0, 0) without a truck
  Ref<Object> PlayEntranceAnimation(const PathFinding::VoidDelegate& done);

 private:
  void Listen(bool begins);
  void TrankDeliverOrder(const std::string& eventType, const Args& param);
  void PlayHarvestAnim(const std::string& eventType, const Args& param);
  void DeliverTimerEnd(const std::string& eventType, const Args& param);
  void handleTruckDisplay(const UserLevelChangedData& ulcd);

  Ref<Object> truck;
  std::shared_ptr<KelEngine::KStaticAssetLoader> loader_;
};
