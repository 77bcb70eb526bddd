#pragma once

#include <map>

#include "core/Proxy.h"
#include "platform/scene/Object.h"

class TrainCtrller;
class TrainOrderInfo;

// The trains on the map, known by their boards, and beside each an object without a picture, whose place the
// window of the station copies while a train comes or goes there.
class TrainCtrllerProxy : public Proxy<TrainCtrllerProxy> {
 public:
  TrainCtrllerProxy();

  void CreateTrains();  // those that aren't there yet
  void DestroyTrains();
  Ref<Object> GetTrain(int trainType) const { return Find(mTrains, trainType); }
  Ref<Object> GetTrainAni(int trainType) const { return Find(mTrainsUIAni, trainType); }
  // For the guided beginning.
  void PlayTrainEntranceAnimation(int trainType, const Delegate<void()>& callback);

 private:
  using Trains = std::map<int, Ref<Object>>;
  static Ref<Object> Find(const Trains& trains, int boardId);
  void Create(int boardId, const std::string& thing);
  void TrainOrderSetActive(int boardId);
  void Tell(const std::string& eventType, const Args& param);

  Trains mTrains, mTrainsUIAni;
};
