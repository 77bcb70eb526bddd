#pragma once

#include "core/basics/Util.h"
#include "orders/trains/TrainOrderInfo.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"

class CustomButton;
class GridList;

// One block of the station's window, for one state of a train.
class TrainBlock {
 public:
  explicit TrainBlock(Ref<Object> me) : me(std::move(me)) {}
  virtual ~TrainBlock() = default;

  virtual void UpdateCarbinInfo(const TrainOrderInfoPtr& info) { mInfo = info; }
  virtual void Update() {}
  void Show(bool isShown) const
  {
    if (me) me->SetActive(isShown);
  }
  bool isShown() const { return me && me->activeSelf(); }
  const TrainOrderInfoPtr& info() const { return mInfo; }

 protected:
  template <class T>
  Ref<T> Part(std::string_view path) const
  {
    return Kel::Util::Get<T>(me, path);
  }

  Ref<Object> me;
  TrainOrderInfoPtr mInfo;
};

// Tells from which level on the train comes. If the level is high enough, it tells that no train is here: the
// neighbours have none, and the player's first one may not have been sent yet.
class TrainTip : public TrainBlock {
 public:
  explicit TrainTip(const Ref<Object>& me) : TrainBlock(me), Tips(Part<Label>("Label")) {}
  void UpdateCarbinInfo(const TrainOrderInfoPtr& info) override;

 private:
  Ref<Label> Tips;
};

// A countdown with a button that ends it for gems. It is updated once a second.
class TrainWait : public TrainBlock {
 public:
  TrainWait(const Ref<Object>& me, const char* caption, const char* textId);
  void Update() override;
  void SkipSuccess(Object* go);

 protected:
  virtual int EndTime() const = 0;
  virtual const SpeedupConfigInfo& Prices() const = 0;

 private:
  Ref<Label> Label1, Timer;
  Ref<::CustomButton> CustomButton;
  int oldRefreshTime = -1;
};

// The wait until the train arrives, with a preview of its order.
class TrainPreview : public TrainWait {
 public:
  explicit TrainPreview(const Ref<Object>& me);
  void UpdateCarbinInfo(const TrainOrderInfoPtr& info) override;

 private:
  int EndTime() const override { return mInfo->data->arriveTime; }
  const SpeedupConfigInfo& Prices() const override { return *mInfo->skipTrainArrive; }

  Ref<GridList> Rewards;
};

// The wait until the train is back, with the things that it brings.
class TrainWaitingReward : public TrainWait {
 public:
  explicit TrainWaitingReward(const Ref<Object>& me);
  void UpdateCarbinInfo(const TrainOrderInfoPtr& info) override;

 private:
  int EndTime() const override { return mInfo->data->rewardBackTime; }
  const SpeedupConfigInfo& Prices() const override { return *mInfo->skipTrainAward; }

  Ref<GridList> rewards_;
};
