#pragma once

#include <vector>

#include "platform/base/Vector.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/Quads.h"
#include "platform/scene/Placement.h"

class Camera;
class Object;
class Panel;
class Renderer;

// Draws a frame: collects what each camera sees, puts it in order, back to front, and hands it to the display
// in as few batches as the order allows. On the map the order is sorting layer, depth, z from far to near,
// place in the tree; in the interface the panel's sorting layer, its depth and place, then the widget's depth
// and place.
class Painter {
 public:
  static void Frame();

  // One renderer in view. Also the way by which touches find what lies on top.
  struct Item {
    int layer;     // sorting layer
    int depth;     // of the map thing, or of the panel
    float z;       // 0 in the interface
    int group;     // place in the tree of the panel, or of the thing that is drawn together
    float inside;  // order within that: widget depth, or distance from the group's z
    int place;     // in the tree
    float alpha;
    int clip;  // in `clips_`, -1: none
    Renderer* renderer;
    Placement placement;
  };
  static const std::vector<Item>& items() { return items_; }

 private:
  struct Inherited;
  static void Paint(const Camera& camera);
  static void Collect(Object& object, const Placement& parent, Inherited from);
  static void Add(Renderer& renderer, const Object& object, const Placement& placement,
                  const Inherited& from);
  static void Emit(const Item& item);
  static void Flush();

  static inline std::vector<Item> items_;
  static inline std::vector<Rect> clips_;  // world, of the camera that is drawn
  static inline const Camera* camera_ = nullptr;
  static inline Rect view_;
  static inline Placement toScreen_;  // from the world to pixels, y down
  static inline int place_ = 0;
  static inline Quads filled_;               // of one renderer
  static inline std::vector<Vertex> batch_;  // of many, in pixels
  static inline Display::Style style_;
};
