#pragma once

#include "platform/drawing/Atlas.h"
#include "ui/DataWrapContentItem.h"

// Fills the list beside it with so many pictures, for the gallery: one that goes round, one of pages, or a grid.
class SampleRows : public Component {
  REFLECTED
 public:
  int count = 0;
  int scrolledTo = 0;
  int refilledWith = -1;  // so many a little later; -1 for as many as before
  AtlasPtr atlas;

 protected:
  void Start() override;

 private:
  void Fill(int rows, bool fromBegin);
};

// Shows one of them, and its number.
class SampleCell : public DataWrapContentItem {
  REFLECTED
 public:
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
};
