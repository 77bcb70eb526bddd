#pragma once

#include <string>

#include "platform/base/Vector.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Quads.h"
#include "platform/scene/Component.h"

// Base of everything that is drawn. Each frame, the painter asks all visible renderers for their quads, and
// sorts them by layer, depth and position.
class Renderer : public Component {
  REFLECTED
 public:
  Color color;
  std::string sortingLayer = "Default";
  int depth = 0;
  std::shared_ptr<Material> material;

  Renderer* AsRenderer() override { return this; }

  // Relative to the object. Empty when it shows nothing. If it is outside the screen, `OnFill` isn't called.
  virtual Bounds localBounds() const { return {}; }
  Bounds bounds() const;  // in the world
  virtual TexturePtr shownTexture() const { return {}; }
  virtual void OnFill(Quads& quads) {}
  virtual bool isCrisp() const { return false; }  // for texts: moves each quad to whole pixels

 private:
  friend class Painter;
  int lastPlace_ = 0;  // its place in the order of the last frame
};
