#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "platform/base/Vector.h"
#include "platform/scene/Object.h"

class Camera;
class Panel;
class Renderer;

// Where something lies in the drawing order; smaller is farther back. On the map that is sorting layer,
// depth, z from far to near, place in the tree; in the interface the panel's sorting layer, its depth and
// place, then the widget's depth and place. Touches go to what lies on top by the same order.
struct DrawPlace {
  int layer = 0;
  int depth = 0;
  float nearness = 0;  // -z on the map
  int group = 0;       // place of the panel, or of the thing that is drawn together
  float inside = 0;    // widget depth, or nearness within the group
  int place = 0;

  friend bool operator<(const DrawPlace& a, const DrawPlace& b)
  {
    return std::tie(a.layer, a.depth, a.nearness, a.group, a.inside, a.place) <
           std::tie(b.layer, b.depth, b.nearness, b.group, b.inside, b.place);
  }
};

// Walks over all active objects that a camera draws, from the top of the scene, and tells for each what the
// ones above it decide: placement, fading, clipping, place in the order.
class SceneWalk {
 public:
  struct Spot {
    Placement placement;
    float alpha = 1;
    int clip = -1;  // in `clips()`
    const Panel* panel = nullptr;
    DrawPlace OrderOf(const std::string& sortingLayer, int depth) const;

   private:
    friend class SceneWalk;
    bool isDrawn_ = false;
    int place_ = 0;
    int panelPlace_ = 0;
    int panelLayer_ = 0;
    bool isTogether_ = false;  // in a map thing that is drawn as one
    float togetherZ_ = 0;
    int togetherPlace_ = 0;
  };

  explicit SceneWalk(const Camera& camera) : camera_(camera) { clips_.swap(spareClips_); }
  virtual ~SceneWalk() { clips_.swap(spareClips_); }
  void Run();

 protected:
  virtual void Visit(Object& object, const Spot& spot) = 0;
  const std::vector<Rect>& clips() const { return clips_; }  // in the world
  // A colour without any red is no colour but the mark for gray, as bright as the rest of it. Not for texts.
  static bool IsMarkedGray(const Renderer& renderer);

  const Camera& camera_;

 private:
  void Enter(Object& object, Spot spot);
  void EnterPanel(const Panel& panel, Spot& spot);

  std::vector<Rect> clips_;
  static inline std::vector<Rect> spareClips_;  // of the last walk, so that the next takes no new memory
  int place_ = 0;
};

// The upright box around a turned one.
Rect BoxAround(const Placement& placement, const Rect& rect);
Rect Common(const Rect& a, const Rect& b);  // what both cover; empty where they part
