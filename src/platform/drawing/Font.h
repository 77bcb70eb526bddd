#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// Letters of one weight. Each character comes from the first of its font files that has it. Letters are drawn
// at the size that the screen needs, once, onto one page that all fonts share.
class Font : public Asset {
 public:
  struct Glyph {
    Rect place;  // from the pen on the base line, y up, in pixels; empty for a blank
    Rect uv;
    float advance = 0;
  };

  static Font& Of(std::string_view weight);  // "500", "600", "700"; another one gets the nearest
  // Files are asked in the order of their adding. They are read when a letter is first looked for in them:
  // the largest are for languages that a player may never see. A file is drawn for the first of its weights;
  // for heavier ones its letters are thickened.
  using File = std::function<std::string()>;
  static void AddFile(std::span<const std::string> weights, File read);
  static void ForgetFiles();                                  // all texts are set anew
  static std::shared_ptr<Font> FromBytes(std::string bytes);  // of one file; none when that can't be read

  // With an `outline` it is the letter grown by so many pixels on each side, to be drawn below the letter
  // itself.
  const Glyph& Get(char32_t character, int pixels, int outline = 0);
  float LineHeight(int pixels);
  float Ascent(int pixels);  // from the base line to the top of a line

  static const TexturePtr& page();
  static Rect solidPlace();  // a full white spot of the page, for lines
  // Another one: the page began anew, so places on it are no longer true.
  static int pageVersion();

 private:
  class Face;

  int weight_ = 0;
  std::vector<std::shared_ptr<Face>> faces_;
  std::unordered_map<std::uint64_t, Glyph> glyphs_;
  int version_ = 0;
};
using FontPtr = std::shared_ptr<Font>;
