#pragma once

#include <vector>

#include "platform/drawing/Batches.h"
#include "platform/drawing/Quads.h"
#include "platform/drawing/SceneWalk.h"

class Renderer;

// Draws what one camera sees: collects it, puts it in order, back to front, and hands it to the display in as
// few batches as the order allows.
class Painter : public SceneWalk {
 public:
  static void DrawFrame();  // all cameras, the map's before that of the widgets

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
  Placement toScreen_;  // from the world to pixels, y down
  // Kept between frames, so that drawing one takes no new memory.
  static inline std::vector<Item> items_;
  static inline std::vector<int> order_, before_, kept_, moved_;  // places in `items_`
  static inline Quads filled_;                                    // of one renderer
  static inline Batches batches_;                                 // of all
};
