#pragma once

#include "platform/drawing/Atlas.h"
#include "ui/lists/DataWrapContentItem.h"

// Fills the list on the same object with `count` pictures, for the gallery. It works with scrolling lists,
// lists with pages, and grids.
class SampleRows : public Component {
  REFLECTED
 public:
  int count = 0;
  int scrolledTo = 0;
  int refilledWith = -1;  // after a moment it changes to this number; -1 changes nothing
  AtlasPtr atlas;

 protected:
  void Start() override;

 private:
  void Fill(int rows, bool fromBegin);
};

// Shows a picture and its number.
class SampleCell : public DataWrapContentItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
