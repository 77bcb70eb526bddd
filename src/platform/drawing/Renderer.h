#pragma once

#include <string>

#include "platform/base/Vector.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Quads.h"
#include "platform/scene/Component.h"

// Base of all that shows something. Each frame, for all that is in view, the drawing asks what it shows and
// sorts it by layer, depth and place.
class Renderer : public Component {
  REFLECTED
 public:
  Color color;
  std::string sortingLayer = "Default";
  int depth = 0;
  std::shared_ptr<Material> material;

  Renderer* AsRenderer() override { return this; }

  // In the space of the object; empty when it shows nothing. What lies outside the view isn't asked further.
  virtual Bounds localBounds() const { return {}; }
  Bounds bounds() const;  // in the world
  virtual TexturePtr shownTexture() const { return {}; }
  virtual void OnFill(Quads& quads) {}
  virtual bool isCrisp() const { return false; }  // text: each quad lies on whole pixels

 private:
  friend class Painter;
  int lastPlace_ = 0;  // in the order of the last frame that showed it
};
