#pragma once

#include "platform/widgets/WrapList.h"

// A scrolling list that may have fewer entries than lines. Lines after the last entry are hidden and not
// reported. Its first and last index may be the same.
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
