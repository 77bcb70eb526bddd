#pragma once

#include "platform/widgets/WrapList.h"

// A list that goes round and may stand for fewer entries than it has lines: those beyond the last index are
// neither reported nor shown. Equal bounds hold it too.
class VUIWrapContent : public WrapList {
  REFLECTED
 public:
  bool FirstTime() const { return firstTime; }
  void SetFirstTime(bool isFirst) { firstTime = isFirst; }

  void Start() override;
  void UpdateItem(Object* item, int index) override;

 protected:
  bool IsInRange(int index) const override { return index >= minIndex && index <= maxIndex; }
  bool IsShown(int place, float distance, float viewSize) const override;
};
