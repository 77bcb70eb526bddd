#pragma once

#include <optional>
#include <string>

#include "platform/widgets/Sprite.h"
#include "ui/motion/IceAnimator.h"

// Shows all pictures of an atlas whose names begin with the same text, one after another.
class IceSpriteAnimator : public IceAnimator {
  REFLECTED
 public:
  IceSpriteAnimator() : IceAnimator(1) {}

  Ref<Sprite> mSprite;  // if empty, the target's sprite

  const std::string& namePrefix() const { return mPrefix; }
  void SetNamePrefix(const std::string& prefix);
  void CopyTo(IceAnimator& other) const override;

 protected:
  void Interpolate(const std::vector<float>& args) override;

 private:
  void _RebuildSpriteList();

  std::string mPrefix;
  int mIndex = -1;
  std::optional<std::vector<std::string>> mSpriteNames;
};
