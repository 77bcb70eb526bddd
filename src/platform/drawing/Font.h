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

// The letters of one font weight. Each character comes from the first file that has it. Letters are drawn
// once in the size that the screen needs, onto one page for all fonts.
class Font : public Asset {
 public:
  struct Glyph {
    Rect place;  // from the start of the letter on its base line, y upwards, in pixels; empty for a blank
    Rect uv;
    float advance = 0;
  };

  static Font& Of(std::string_view weight);  // "500", "600" or "700"; for other weights the nearest one
  // Files are tried in the order in which they were added. A file is read when a character is first looked
  // for in it, as large files for other languages may never be needed. Its letters have the first of its
  // weights; for higher weights they are made thicker.
  using File = std::function<std::string()>;
  static void AddFile(std::span<const std::string> weights, File read);
  static void ForgetFiles();  // all texts get new letters
  // A font with a single file; none when that can't be read.
  static std::shared_ptr<Font> FromBytes(std::string bytes);

  // With an `outline` the letter is larger by this many pixels on each side. It is drawn behind the letter
  // itself.
  const Glyph& Get(char32_t character, int pixels, int outline = 0);
  float LineHeight(int pixels);
  float Ascent(int pixels);  // from the base line to the top of the line

  static const TexturePtr& page();
  static Rect solidPlace();  // the white spot on the page, for lines
  // Changes when the page was cleared. Then all old places on it are invalid.
  static int pageVersion();

 private:
  class Face;

  int weight_ = 0;
  std::vector<std::shared_ptr<Face>> faces_;
  std::unordered_map<std::uint64_t, Glyph> glyphs_;
  int version_ = 0;
};
using FontPtr = std::shared_ptr<Font>;
