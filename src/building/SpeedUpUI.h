#pragma once

#include "platform/widgets/Label.h"
#include "ui/parts/CustomButton.h"

// The countdown over a building. After a tap on the building it shows for a few seconds how many gems end the
// building time now.
class SpeedUpUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBTime;
  Ref<CustomButton> m_BtnSpeedUp;

  void Begin(const Ref<Object>& target, int endTime, int speedUpId,
             const Delegate<void(int price)>& onSpeedUp);
  void ShowPrice();
  const Ref<Object>& Target() const { return target_; }
  bool isFree() const { return !target_; }
  void Recycle();

 protected:
  void LateUpdate() override;

 private:
  void ShowTime();
  void OnSpeedUp(Object* go);

  Ref<Object> target_;
  int endTime_ = 0, speedUpId_ = 0, price_ = 0, shownSeconds_ = -1;
  double hidesPriceAt_ = 0;
  Delegate<void(int price)> speedUp_;
};
