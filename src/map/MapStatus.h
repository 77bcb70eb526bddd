#pragma once

#include "core/BaseCSEventHandler.h"
#include "core/Singleton.h"
#include "engine/MapEvent.h"
#include "platform/base/Enum.h"
#include "platform/sprites/TouchItem.h"

ENUM(MapStatusEnum, Map_Normal, Map_DragIcon, Map_Decorate)

// What touches on the map mean just now: whether an icon or a thing is dragged, the flower shop is decorated,
// or the pointer is over the interface.
class MapStatus : public SingletonProvider<MapStatus> {
 public:
  Ref<TouchItem> lastDownItem;
  bool isOverUI = false;
  bool isLocked = false;  // taps and drags on the map close no window

  bool IsClickable() const;
  bool IsDraging() const { return mmapStatus == MapStatusEnum::Map_DragIcon; }
  bool EnableTkCamera() const;  // it may be moved
  void EnterDrag() { mmapStatus = MapStatusEnum::Map_DragIcon; }
  void LeaveDrag() { Leave(MapStatusEnum::Map_DragIcon); }
  void EnterDecorate() { mmapStatus = MapStatusEnum::Map_Decorate; }
  void LeaveDecorate() { Leave(MapStatusEnum::Map_Decorate); }
  void ChangeUIMaskStatus(const std::string& name);
  void OnMapDown() { lastDownItem = TouchItems::pressed; }
  void OnMapRelease();

 private:
  void Leave(MapStatusEnum status)
  {
    if (mmapStatus == status) mmapStatus = MapStatusEnum::Map_Normal;
  }

  MapStatusEnum mmapStatus = MapStatusEnum::Map_Normal;
};

// Hears what the windows tell of the pointer; a tap beside the top window closes it.
class MapHandler : public BaseCSEventHandler {
 public:
  MapHandler() { RegistEvent(&MapEvent::All); }
  void handler(const std::string& eventType, const Args& param) override;
};
