/*
 * Keeps images in a list and by name; of equal names the first is found.
 */
#include "platform/drawing/Atlas.h"

ImagePtr Atlas::Find(std::string_view name) const
{
  const auto found = byName_.find(name);
  return found == byName_.end() ? nullptr : found->second;
}

void Atlas::Add(ImagePtr image)
{
  byName_.emplace(image->name, image);
  images.push_back(std::move(image));
}
