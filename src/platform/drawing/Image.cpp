/*
 * Wraps whole textures as images and converts an image's pixel rectangle into texture coordinates
 * or a place within a drawn rectangle.
 */
#include "platform/drawing/Image.h"

std::shared_ptr<const Image> Image::Whole(TexturePtr texture, Vec2 pivot)
{
  if (!texture) return {};
  auto image = std::make_shared<Image>();
  image->name = texture->name;
  image->fullSize = {static_cast<float>(texture->width), static_cast<float>(texture->height)};
  image->rect = {0, 0, image->fullSize.x, image->fullSize.y};
  image->pivot = pivot;
  image->texture = std::move(texture);
  return image;
}

Rect Image::uv() const
{
  const auto width = static_cast<float>(texture->width), height = static_cast<float>(texture->height);
  return {rect.x / width, rect.y / height, rect.width / width, rect.height / height};
}

Rect Image::placeIn(const Rect& full) const
{
  const float x = full.width / fullSize.x, y = full.height / fullSize.y;
  // The offset counts down from the upper edge, but y grows upwards. With offset 10, height 20 and
  // scale 2, the lower edge is 60 below the top.
  return {full.x + trimOffset.x * x, full.top() - (trimOffset.y + rect.height) * y, rect.width * x,
          rect.height * y};
}
