#pragma once

#include "platform/drawing/Atlas.h"
#include "ui/DataWrapContentItem.h"

// Fills the list beside it with so many pictures, for the gallery.
class SampleRows : public Component {
  REFLECTED
 public:
  int count = 0;
  AtlasPtr atlas;

 protected:
  void Start() override;
};

// Shows one of them, and its number.
class SampleCell : public DataWrapContentItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
