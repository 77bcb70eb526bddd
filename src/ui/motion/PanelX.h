#pragma once

#include "platform/scene/Object.h"
#include "platform/widgets/Panel.h"

namespace UI::Util {

// Remembers the position and clipping of a panel, so that they can be restored. Only for scripts.
struct ClippingInfo {
  Vec3 LocalPosition;
  Vec2 ClipOffset;
  Vec4 BaseClipRegion;

  explicit ClippingInfo(const Panel& panel)
      : LocalPosition(panel.object()->localPosition),
        ClipOffset(panel.clipOffset),
        BaseClipRegion(panel.clipRegion)
  {
  }
  void Set(Panel& clipper) const
  {
    clipper.object()->localPosition = LocalPosition;
    clipper.clipOffset = ClipOffset;
    clipper.clipRegion = BaseClipRegion;
  }
};

struct PanelX {
  static ClippingInfo GetClippingInfo(const Panel& panel) { return ClippingInfo(panel); }
  static void SetClippingInfo(Panel& panel, const ClippingInfo& info) { info.Set(panel); }
};

}  // namespace UI::Util
