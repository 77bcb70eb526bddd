#include "platform/drawing/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cstdlib>
#include <map>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Text.h"

namespace {

constexpr int pageSize = 2048;
constexpr int spotSize = 4;
// A part of the letter's size, for each 100 that the file's weight is too low.
constexpr float thicker = 0.007f;

FT_Library Library()
{
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

// The texture with all letters. They are put in rows, and each row is as high as its highest letter.
struct Page {
  TexturePtr texture =
      Texture::FromPixels(pageSize, pageSize, std::vector<std::uint8_t>(size_t(pageSize) * pageSize * 4));
  int x = 0, y = 0, rowHeight = 0;
  int version = 0;

  Page() { Begin(); }

  static Page& Get()
  {
    static Page page;
    return page;
  }

  // Finds a free place of this size. If the page is full, it is cleared first.
  Vec2 Place(int width, int height)
  {
    if (x + width + 1 > pageSize) {
      x = 1;
      y += rowHeight + 1;
      rowHeight = 0;
    }
    if (y + height + 1 > pageSize) Clear();
    const Vec2 place{static_cast<float>(x), static_cast<float>(y)};
    x += width + 1;
    rowHeight = std::max(rowHeight, height);
    return place;
  }

  void Clear()
  {
    const std::vector<std::uint8_t> empty(size_t(pageSize) * pageSize * 4);
    texture->Update(0, 0, pageSize, pageSize, empty.data(), pageSize * 4);
    Begin();
  }

  // The first place is a white spot, which is used to draw lines.
  void Begin()
  {
    version++;
    const std::vector<std::uint8_t> white(size_t(spotSize) * spotSize * 4, 255);
    texture->Update(0, 0, spotSize, spotSize, white.data(), spotSize * 4);
    x = spotSize + 1;
    y = 0;
    rowHeight = spotSize;
  }
};

std::map<std::string, Font, std::less<>>& Fonts()
{
  static std::map<std::string, Font, std::less<>> fonts;
  return fonts;
}

int WeightOf(std::string_view name)
{
  return Text::ToNumber<int>(name).value_or(0);
}

// The part of its square that a letter fills with ink.
float InkOf(const FT_Outline& outline, int pixels)
{
  double area = 0;
  int first = 0;
  for (int i = 0; i < outline.n_contours; i++) {
    const int last = outline.contours[i];
    for (int j = first; j <= last; j++) {
      const FT_Vector &from = outline.points[j], &to = outline.points[j == last ? first : j + 1];
      area += static_cast<double>(from.x) * to.y - static_cast<double>(to.x) * from.y;
    }
    first = last + 1;
  }
  const double square = 64.0 * 64 * pixels * pixels;
  return static_cast<float>(std::abs(area) / 2 / square);
}

// Chinese letters with very many strokes, such as 圃 and 薰, would become dark spots. This is how much
// thinner their strokes must be, as a part of the letter's size.
float TooThick(char32_t character, const FT_Outline& outline, int pixels)
{
  constexpr char32_t firstChinese = 0x2e80;
  constexpr float usualInk = 0.36f, thinner = 0.15f, most = 0.035f;
  if (character < firstChinese) return 0;
  return std::clamp((InkOf(outline, pixels) - usualInk) * thinner, 0.0f, most);
}

// Makes the strokes thicker on both sides without moving the letter, or thinner with a negative number.
void Thicken(FT_Outline& outline, float pixels)
{
  const auto width = static_cast<FT_Pos>(pixels * 64);
  FT_Outline_Embolden(&outline, width);
  FT_Outline_Translate(&outline, -width / 2, -width / 2);
}

Font::Glyph Store(const FT_Bitmap& bitmap, int left, int top, float advance)
{
  Font::Glyph glyph;
  glyph.advance = advance;
  const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
  if (width == 0 || height == 0 || width > pageSize / 2 || height > pageSize / 2) return glyph;
  std::vector<std::uint8_t> pixels(size_t(width) * height * 4, 255);
  for (int y = 0; y < height; y++) {
    for (int x = 0; x < width; x++)
      pixels[(size_t(y) * width + x) * 4 + 3] = bitmap.buffer[y * bitmap.pitch + x];
  }
  Page& page = Page::Get();
  const Vec2 at = page.Place(width, height);
  page.texture->Update(static_cast<int>(at.x), static_cast<int>(at.y), width, height, pixels.data(),
                       width * 4);
  const auto w = static_cast<float>(width), h = static_cast<float>(height);
  glyph.place = {static_cast<float>(left), static_cast<float>(top) - h, w, h};
  glyph.uv = {at.x / pageSize, at.y / pageSize, w / pageSize, h / pageSize};
  return glyph;
}

}  // namespace

// One font file. It is opened when it is first needed.
class Font::Face {
 public:
  Face(File read, int drawnFor) : weight(drawnFor), read_(std::move(read)) {}
  Face(const Face&) = delete;
  ~Face() { FT_Done_Face(face_); }

  // None when the file can't be read.
  FT_Face Get()
  {
    if (const File read = std::exchange(read_, nullptr)) {
      bytes_ = read();
      const auto* data = reinterpret_cast<const FT_Byte*>(bytes_.data());
      if (FT_New_Memory_Face(Library(), data, static_cast<FT_Long>(bytes_.size()), 0, &face_)) {
        face_ = nullptr;
        Log::Write(Log::Level::Error, "a font file can't be read");
      }
    }
    return face_;
  }
  bool Has(char32_t character) { return Get() && FT_Get_Char_Index(face_, character) != 0; }

  const int weight;

 private:
  File read_;
  std::string bytes_;
  FT_Face face_ = nullptr;
};

Font& Font::Of(std::string_view weight)
{
  auto& fonts = Fonts();
  if (const auto found = fonts.find(weight); found != fonts.end()) return found->second;
  static Font none;
  const int wanted = WeightOf(weight);
  Font* nearest = &none;
  int distance = 10000;
  for (auto& [name, font] : fonts) {
    const int off = std::abs(font.weight_ - wanted);
    if (off >= distance) continue;
    distance = off;
    nearest = &font;
  }
  return *nearest;
}

void Font::AddFile(std::span<const std::string> weights, File read)
{
  if (weights.empty()) return;
  const auto face = std::make_shared<Face>(std::move(read), WeightOf(weights.front()));
  for (const std::string& weight : weights) {
    Font& font = Fonts()[weight];
    font.weight_ = WeightOf(weight);
    font.faces_.push_back(face);
  }
}

void Font::ForgetFiles()
{
  for (auto& [weight, font] : Fonts()) font.faces_.clear();
  Page::Get().Clear();
}

std::shared_ptr<Font> Font::FromBytes(std::string bytes)
{
  auto font = std::make_shared<Font>();
  font->faces_.push_back(std::make_shared<Face>([&] { return std::move(bytes); }, 0));
  return font->faces_.front()->Get() ? font : nullptr;
}

const Font::Glyph& Font::Get(char32_t character, int pixels, int outline)
{
  if (version_ != pageVersion()) {
    glyphs_.clear();
    version_ = pageVersion();
  }
  const std::uint64_t key =
      std::uint64_t(character) << 32 | std::uint64_t(pixels) << 8 | std::uint64_t(outline);
  if (const auto found = glyphs_.find(key); found != glyphs_.end()) return found->second;

  Glyph made;
  // If no file has this character, use the first file's sign for missing characters.
  auto found =
      std::find_if(faces_.begin(), faces_.end(), [&](const auto& face) { return face->Has(character); });
  if (found == faces_.end()) found = faces_.begin();
  const FT_Face face = faces_.empty() ? nullptr : (*found)->Get();
  if (face && !FT_Set_Pixel_Sizes(face, 0, pixels) && !FT_Load_Char(face, character, FT_LOAD_NO_BITMAP)) {
    const float advance = static_cast<float>(face->glyph->linearHoriAdvance) / 65536;
    if (face->glyph->format == FT_GLYPH_FORMAT_OUTLINE) {
      FT_Outline& strokes = face->glyph->outline;
      const int missing = std::max(0, weight_ - (*found)->weight);
      const float change = static_cast<float>(missing) / 100 * thicker - TooThick(character, strokes, pixels);
      if (change != 0) Thicken(strokes, change * static_cast<float>(pixels));
    }
    FT_Glyph shape = nullptr;
    FT_Get_Glyph(face->glyph, &shape);
    if (outline > 0) {
      FT_Stroker stroker = nullptr;
      FT_Stroker_New(Library(), &stroker);
      FT_Stroker_Set(stroker, outline * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
      FT_Glyph_StrokeBorder(&shape, stroker, false, true);
      FT_Stroker_Done(stroker);
    }
    if (!FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true)) {
      const auto* picture = reinterpret_cast<FT_BitmapGlyph>(shape);
      made = Store(picture->bitmap, picture->left, picture->top, advance);
    }
    FT_Done_Glyph(shape);
  }
  // If the page was cleared to store this letter, all older ones are gone.
  if (version_ != pageVersion()) {
    glyphs_.clear();
    version_ = pageVersion();
  }
  return glyphs_[key] = made;
}

float Font::LineHeight(int pixels)
{
  return static_cast<float>(pixels) * 1.2f;
}

float Font::Ascent(int pixels)
{
  return static_cast<float>(pixels) * 0.95f;
}

const TexturePtr& Font::page()
{
  return Page::Get().texture;
}

Rect Font::solidPlace()
{
  return {1.5f / pageSize, 1.5f / pageSize, 1.0f / pageSize, 1.0f / pageSize};
}

int Font::pageVersion()
{
  return Page::Get().version;
}
