#pragma once

#include "platform/scene/Object.h"

class DataWrapContent;
class DataWrapContentItem;

// Passes touches on a list to the cell under the finger.
class WrapScrollViewEventHandler {
 public:
  explicit WrapScrollViewEventHandler(DataWrapContent& content);

  void onPresshandler(Object* go, bool state);  // a release goes to the cell where the press began
  void onClick(Object* go);
  void onDragStart(Object* go) { ResetLastItemEvent(); }
  void UpdateHitItem();
  void ResetLastItemEvent();

 private:
  DataWrapContent& mDataContent;
  Ref<DataWrapContentItem> hitItem;
};
