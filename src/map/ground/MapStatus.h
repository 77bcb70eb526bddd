#pragma once

#include "core/basics/Singleton.h"
#include "core/news/BaseCSEventHandler.h"
#include "engine/tools/MapEvent.h"
#include "platform/base/Enum.h"
#include "platform/sprites/TouchItem.h"

ENUM(MapStatusEnum, Map_Normal, Map_DragIcon, Map_Decorate)

// Tells what touches on the map mean at the moment: whether something is dragged, the flower shop is
// decorated, or the pointer is over a window.
class MapStatus : public SingletonProvider<MapStatus> {
 public:
  Ref<TouchItem> lastDownItem;
  bool isOverUI = false;
  bool isLocked = false;  // taps and drags on the map don't close windows

  bool IsClickable() const;
  bool IsDraging() const { return mmapStatus == MapStatusEnum::Map_DragIcon; }
  bool EnableTkCamera() const;  // whether the player may move the map's camera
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

// Listens to the windows' events about the pointer. A tap beside the top window closes it.
class MapHandler : public BaseCSEventHandler {
 public:
  MapHandler() { RegistEvent(&MapEvent::All); }
  void handler(const std::string& eventType, const Args& param) override;
};
