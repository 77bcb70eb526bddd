#pragma once

#include <map>

#include "core/news/Proxy.h"
#include "platform/scene/Object.h"

class TrainCtrller;
class TrainOrderInfo;

// The trains on the map, by the ids of their boards. Beside each there is an invisible object that moves
// while the train comes or leaves. The station's window copies its position.
class TrainCtrllerProxy : public Proxy<TrainCtrllerProxy> {
 public:
  TrainCtrllerProxy();

  void CreateTrains();  // only trains that are missing
  void DestroyTrains();
  Ref<Object> GetTrain(int trainType) const { return Find(mTrains, trainType); }
  Ref<Object> GetTrainAni(int trainType) const { return Find(mTrainsUIAni, trainType); }
  // For the beginner's guide.
  void PlayTrainEntranceAnimation(int trainType, const Delegate<void()>& callback);

 private:
  using Trains = std::map<int, Ref<Object>>;
  static Ref<Object> Find(const Trains& trains, int boardId);
  void Create(int boardId, const std::string& thing);
  void TrainOrderSetActive(int boardId);
  void Tell(const std::string& eventType, const Args& param);

  Trains mTrains, mTrainsUIAni;
};
