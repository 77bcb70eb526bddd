#pragma once

#include "items/town/BuildingInfo.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/MapText.h"
#include "production/making/BuildingWorkmenSlotInfo.h"
#include "ui/lists/DataWrapContentItem.h"

// A finished product above the roof of its workshop. A tap collects it.
class BuildingWorkmenBubble : public DataWrapContentItem {
  REFLECTED
 public:
  // Data of a place whose product was just collected. It looks empty, and a tap there collects the next one.
  static constexpr bool gap = true;

  Ref<MapSprite> sprite;
  Ref<MapText> count;

  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args& param) override;

 private:
  void OnClicked();

  BuildingInfoPtr myBuildingWorkmen;
};
