/*
 * Uses the curve value to pick a name from the sorted list of atlas pictures that begin with
 * mPrefix. The list is built on first use and dropped when the prefix changes.
 */
#include "ui/motion/IceSpriteAnimator.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"

REFLECT(IceSpriteAnimator, IceAnimator, (namePrefix, PROPERTY(namePrefix, SetNamePrefix)), OPTIONAL(mSprite))

void IceSpriteAnimator::SetNamePrefix(const std::string& prefix)
{
  if (prefix == mPrefix) return;
  mPrefix = prefix;
  mSpriteNames.reset();  // the list is made when it is needed, as the atlas may not be loaded yet
}

void IceSpriteAnimator::_RebuildSpriteList()
{
  if (!mSprite) mSprite = Target()->Get<Sprite>();
  mSpriteNames.emplace();
  if (!mSprite || !mSprite->atlas) return;
  for (const ImagePtr& image : mSprite->atlas->images) {
    if (image->name.starts_with(mPrefix)) mSpriteNames->push_back(image->name);
  }
  // Sorted as text, so a10 comes before a2 unless the numbers have leading zeros.
  std::sort(mSpriteNames->begin(), mSpriteNames->end());
}

void IceSpriteAnimator::Interpolate(const std::vector<float>& args)
{
  if (!mSpriteNames) _RebuildSpriteList();
  const int count = static_cast<int>(mSpriteNames->size());
  // With 4 pictures, 0.5 gives index 2, and 1 gives 4, which is brought back to 3. An empty list
  // ends at -1 and is refused below, like a negative value.
  int index = static_cast<int>(std::floor(args[0] * static_cast<float>(count)));
  if (index == count) index--;
  if (index < 0 || index >= count || index == mIndex || !mSprite) return;
  mIndex = index;
  mSprite->spriteName = (*mSpriteNames)[index];
  mSprite->MakePixelPerfect();
}

void IceSpriteAnimator::CopyTo(IceAnimator& other) const
{
  IceAnimator::CopyTo(other);
  if (auto* copy = dynamic_cast<IceSpriteAnimator*>(&other)) {
    copy->mSprite = mSprite;
    copy->mPrefix = mPrefix;
    copy->mIndex = mIndex;
  }
}
