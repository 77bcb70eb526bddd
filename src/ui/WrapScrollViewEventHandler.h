#pragma once

#include "platform/scene/Object.h"

class DataWrapContent;
class DataWrapContentItem;

// Tells the cell under the finger what happens on the list above it.
class WrapScrollViewEventHandler {
 public:
  explicit WrapScrollViewEventHandler(DataWrapContent& content);

  void onPresshandler(Object* go, bool state);  // a release goes to the cell that was pressed
  void onClick(Object* go);
  void onDragStart(Object* go) { ResetLastItemEvent(); }
  void UpdateHitItem();
  void ResetLastItemEvent();

 private:
  DataWrapContent& mDataContent;
  Ref<DataWrapContentItem> hitItem;
};
