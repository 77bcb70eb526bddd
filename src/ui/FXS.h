#pragma once

#include "ui/EFXData.h"

// The life of one effect: it may wait before it shows, ends after its time, and goes when it is hidden.
class FXS : public Component {
  REFLECTED
 public:
  void Go(float randomDelay, float duration, const EFXDataPtr& data = {});

 protected:
  void OnDisable() override;
  void OnDestroy() override;

 private:
  EFXDataPtr mdata;
  bool isUnderDelayMode = false;
};
