#pragma once

#include <map>

#include "core/basics/SingleInstance.h"
#include "ui/tips/MapBubbleTipUI.h"

// Gives out the bubbles over things of the town and uses them again, so that only a few are made.
class MapBubbleTipUIManager : public SingleInstance<MapBubbleTipUIManager> {
  REFLECTED
 public:
  std::vector<Ref<MapBubbleTipUI>> m_ListUI;  // one template for each kind

  Ref<MapBubbleTipUI> GetUI(MapBubbleTipUIType type);  // none without a template
  void RecycleUI(const Ref<MapBubbleTipUI>& ui);
  void RecycleAllUI();
  bool IsIn(const Rect& place) const;  // whether a bubble is inside this area of the screen, in pixels

 private:
  Ref<MapBubbleTipUI> __InstanceUI(MapBubbleTipUIType type) const;

  std::map<MapBubbleTipUIType, std::vector<Ref<MapBubbleTipUI>>> m_DicIdle;
  std::vector<Ref<MapBubbleTipUI>> m_ListBusy;
};
