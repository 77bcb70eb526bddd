/*
 * Turns the text of an atlas into pictures that share one texture. `Read` parses it, `ReadImages`
 * chooses a page and opens only that page's texture, and `ReadImage` fills one picture. Failures
 * on the way end in `Read`, which logs them and returns none.
 */
#include "platform/assets/AtlasFile.h"

#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/drawing/Screen.h"

namespace {

// The smallest scale that looks sharp on this screen, or the largest one.
size_t ChoosePage(const std::vector<Json>& pages)
{
  // The 0.1 accepts a page that is slightly too small: at a ratio of 2.05, about 1.95 is wanted
  // and scale 2 is enough.
  const float wanted = static_cast<float>(Screen::height) / Screen::uiHeight() - 0.1f;
  size_t best = 0;
  for (size_t i = 1; i < pages.size(); i++) {
    const float scale = pages[i]["scale"].number(), bestScale = pages[best]["scale"].number();
    // While the best page is too small, any larger one is better. Once it is large enough, only a
    // smaller one that still suffices is. With scales 1, 2 and 3 and 1.9 wanted, the choice moves
    // to 2 and stays there.
    const bool isBetter = bestScale < wanted ? scale > bestScale : scale >= wanted && scale < bestScale;
    if (isBetter) best = i;
  }
  return best;
}

ImagePtr ReadImage(const Json& json, size_t page, const TexturePtr& texture, float scale, float pixelsPerUnit)
{
  const auto number = [](const Json& list, size_t i) { return static_cast<float>(list[i].number()); };
  auto image = std::make_shared<Image>();
  image->name = json["name"].text();
  image->texture = texture;
  image->scale = scale;
  image->pixelsPerUnit = pixelsPerUnit;
  const Json& size = json["size"];
  // The file gives the size at scale 1, but the place in pixels of the page. At scale 2, a width
  // of 56 becomes 112 here.
  image->fullSize = {number(size, 0) * scale, number(size, 1) * scale};
  const Json& place = json["places"][page];
  image->rect = {number(place, 0), number(place, 1), number(place, 2), number(place, 3)};
  image->trimOffset = {number(place, 4), number(place, 5)};
  if (const Json& pivot = json["pivot"]; pivot.isList()) {
    image->pivot = {number(pivot, 0), number(pivot, 1)};
  }
  if (const Json& border = json["border"]; border.isList()) {
    image->border = {number(border, 0), number(border, 1), number(border, 2), number(border, 3)};
  }
  for (const Json& corner : json["outline"].list()) {
    // Corners don't depend on the page. They only turn into units: 50 at 100 pixels per unit gives
    // 0.5.
    image->vertices.push_back(Vec2{number(corner, 0), number(corner, 1)} / pixelsPerUnit);
  }
  return image;
}

AtlasPtr ReadImages(const Json& json, const AtlasFile::OpenPage& openPage)
{
  const Json &pages = json["pages"], &images = json["images"];
  if (!images.isList()) return {};
  const size_t page = ChoosePage(pages.list());
  const auto texture = openPage(pages[page]["texture"].text());
  if (!texture) return {};
  const Json& density = json["pixelsPerUnit"];
  auto atlas = std::make_shared<Atlas>();
  for (const Json& image : images.list()) {
    atlas->Add(ReadImage(image, page, texture, pages[page]["scale"].number(),
                         density.isNumber() ? density.number() : 100));
  }
  return atlas;
}

}  // namespace

AtlasPtr AtlasFile::Read(std::string_view text, const std::string& name, const OpenPage& openPage)
{
  try {
    if (const auto json = Json::Parse(text)) {
      if (auto atlas = ReadImages(*json, openPage)) {
        atlas->name = name;
        return atlas;
      }
    }
    // Also reached when the JSON is valid but has no list of pictures, or when the texture can't
    // be opened.
    Log::Write(Log::Level::Error, name + " is no atlas");
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Error, name + " is no atlas: " + error.what());
  }
  return {};
}
