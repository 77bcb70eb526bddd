#pragma once

#include <vector>

#include "platform/drawing/Batches.h"
#include "platform/drawing/Quads.h"
#include "platform/drawing/SceneWalk.h"

class Renderer;

// Draws everything that a camera sees. It collects the things, sorts them from back to front, and draws them
// in as few batches as possible.
class Painter : public SceneWalk {
 public:
  static void DrawFrame();  // draws all cameras: first the map's, then that of the widgets

 private:
  static void DrawCameras();
  struct Item {
    DrawPlace order;
    Renderer* renderer;
    Placement placement;
    float alpha;
    int clip;
  };

  explicit Painter(const Camera& camera);
  void Draw();
  void Arrange();
  void Visit(Object& object, const Spot& spot) override;
  void Emit(const Item& item);
  void EmitPart(const Item& item, Texture* texture, size_t begin, size_t end);
  Display::Style StyleOf(const Item& item, Texture* texture) const;

  Rect view_;
  Placement toScreen_;  // from the world to pixels, y downwards
  // Kept for the next frame, so that no new memory is needed.
  static inline std::vector<Item> items_;
  static inline std::vector<int> order_, before_, kept_, moved_;  // indexes of `items_`
  static inline Quads filled_;                                    // the quads of one renderer
  static inline Batches batches_;                                 // the quads of all renderers
};
