#pragma once

#include <string>

#include "platform/drawing/TextLayout.h"
#include "platform/widgets/Widget.h"

// A text on the map.
class MapText : public Renderer {
  REFLECTED
 public:
  std::string text, font = "600";
  float characterSize = 0.3f;  // height of the letters in units of the world
  int wrapWidth = 0;           // 100 is one unit; 0: only "\n" starts a new line
  int maxChars = -1;           // -1 shows all
  Pivot pivot = Pivot::Center;
  Color outline{0, 0, 0, 0};

  Bounds localBounds() const override;
  TexturePtr shownTexture() const override;
  void OnFill(Quads& quads) override;

 private:
  const TextLayout& Layout() const;

  mutable TextLayout layout_;
  mutable std::string madeFor_;
};
