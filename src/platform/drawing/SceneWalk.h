#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "platform/base/Vector.h"
#include "platform/scene/Object.h"

class Camera;
class Panel;
class Renderer;

// The place of something in the drawing order. Smaller values are further back. On the map it is compared by
// sorting layer, depth, z and place in the tree. In windows it is compared by the panel's sorting layer,
// depth and place, and then by the widget's depth and place. Touches use the same order from the front.
struct DrawPlace {
  int layer = 0;
  int depth = 0;
  float nearness = 0;  // on the map: -z
  int group = 0;       // place of the panel, or of the thing that is drawn as one
  float inside = 0;    // depth of the widget, or -z inside the group
  int place = 0;

  friend bool operator<(const DrawPlace& a, const DrawPlace& b)
  {
    return std::tie(a.layer, a.depth, a.nearness, a.group, a.inside, a.place) <
           std::tie(b.layer, b.depth, b.nearness, b.group, b.inside, b.place);
  }
};

// Goes through all active objects that a camera draws, from the top of the scene. For each it calculates what
// depends on its parents: position, alpha, clipping and drawing order.
class SceneWalk {
 public:
  struct Spot {
    Placement placement;
    float alpha = 1;
    int clip = -1;  // index in `clips()`; -1 for none
    const Panel* panel = nullptr;
    DrawPlace OrderOf(const std::string& sortingLayer, int depth) const;

   private:
    friend class SceneWalk;
    bool isDrawn_ = false;
    int place_ = 0;
    int panelPlace_ = 0;
    int panelLayer_ = 0;
    bool isTogether_ = false;  // inside a thing of the map that is drawn as one
    float togetherZ_ = 0;
    int togetherPlace_ = 0;
  };

  explicit SceneWalk(const Camera& camera) : camera_(camera) { clips_.swap(spareClips_); }
  virtual ~SceneWalk() { clips_.swap(spareClips_); }
  void Run();

 protected:
  virtual void Visit(Object& object, const Spot& spot) = 0;
  const std::vector<Rect>& clips() const { return clips_; }  // in coordinates of the world
  // A colour with red = 0 means that the picture is drawn in gray. Its brightness comes from the other
  // values. This doesn't count for texts.
  static bool IsMarkedGray(const Renderer& renderer);

  const Camera& camera_;

 private:
  void Enter(Object& object, Spot spot);
  void EnterPanel(const Panel& panel, Spot& spot);

  std::vector<Rect> clips_;
  static inline std::vector<Rect> spareClips_;  // kept for the next time, so that no new memory is needed
  int place_ = 0;
};

// The smallest upright rectangle around a rotated one.
Rect BoxAround(const Placement& placement, const Rect& rect);
Rect Common(const Rect& a, const Rect& b);  // the common part; empty when there is none
