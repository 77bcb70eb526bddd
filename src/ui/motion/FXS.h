#pragma once

#include "ui/motion/EFXData.h"

// Controls the time of one effect: it may start later, and ends after its duration or when it is hidden.
class FXS : public Component {
  REFLECTED
 public:
  void Go(const Ref<Object>& go, float randomDelay, float duration, const EFXDataPtr& data = {});

 protected:
  void OnDisable() override;
  void OnDestroy() override;

 private:
  EFXDataPtr mdata;
  bool isUnderDelayMode = false;
};
