#pragma once

#include "orders/trains/TrainCarbinTip.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/parts/CustomIcon.h"

// The view of a wagon that a friend has loaded.
class TrainOrderCompleteByFriend {
 public:
  explicit TrainOrderCompleteByFriend(const Ref<Object>& me);
  void UpdateTrainCarbinInfo(const TrainCarbinInfoPtr& info);

 private:
  Ref<Object> me;
  Ref<::CustomIcon> CustomIcon;
};

// The view of a wagon that isn't loaded yet: the goods for it. A tap opens its tip.
class TrainOrderNotComplete {
 public:
  TrainOrderNotComplete(const Ref<Object>& me, Ref<Object> tipPrefab);
  void UpdateTrainCarbinInfo(const TrainCarbinInfoPtr& info);
  void onHoverhandler(Object* go);

 private:
  static constexpr Vec2 tipOffset{0, 270};

  Ref<Object> me, FriendSign, tipPrefab_;
  Ref<::CustomIcon> CustomIcon;
  TrainCarbinInfoPtr mInfo;
  TrainCarbinTip tip;
};

// A wagon in the station's window.
class TrainOrderDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> TipPrefab;

  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  Ref<Object> Complete;
  std::unique_ptr<TrainOrderCompleteByFriend> byFriend;
  std::unique_ptr<TrainOrderNotComplete> noComplete;
};
