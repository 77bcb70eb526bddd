#pragma once

#include "platform/widgets/Label.h"
#include "ui/CustomButton.h"

// The countdown over a building. A tap on the building shows what it costs to end it now, for a few seconds.
class SpeedUpUI : public Component {
  REFLECTED
 public:
  Ref<Label> m_LBTime;
  Ref<CustomButton> m_BtnSpeedUp;

  void Begin(const Ref<Object>& target, int endTime, int speedUpId,
             const Delegate<void(int price)>& onSpeedUp);
  void ShowPrice();
  const Ref<Object>& Target() const { return target; }
  bool isFree() const { return !target; }
  void Recycle();

 protected:
  void LateUpdate() override;

 private:
  void OnSpeedUp(Object* go);

  Ref<Object> target;
  int endTime = 0, speedUpId = 0, price = 0, shownSeconds = -1;
  float hidesPriceAt = 0;
  Delegate<void(int price)> speedUp;
};
