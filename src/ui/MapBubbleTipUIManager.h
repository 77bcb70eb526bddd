#pragma once

#include <map>

#include "core/SingleInstance.h"
#include "ui/MapBubbleTipUI.h"

// Lends out the bubbles over things of the town and takes them back, so that few are ever made.
class MapBubbleTipUIManager : public SingleInstance<MapBubbleTipUIManager> {
  REFLECTED
 public:
  std::vector<Ref<MapBubbleTipUI>> m_ListUI;  // a template of each kind

  Ref<MapBubbleTipUI> GetUI(MapBubbleTipUIType type);  // none without a template
  void RecycleUI(const Ref<MapBubbleTipUI>& ui);
  void RecycleAllUI();
  bool IsIn(const Rect& place) const;  // whether one of them is there, in pixels of the screen

 private:
  Ref<MapBubbleTipUI> __InstanceUI(MapBubbleTipUIType type) const;

  std::map<MapBubbleTipUIType, std::vector<Ref<MapBubbleTipUI>>> m_DicIdle;
  std::vector<Ref<MapBubbleTipUI>> m_ListBusy;
};
