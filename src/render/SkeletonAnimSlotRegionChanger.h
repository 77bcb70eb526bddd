#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "platform/drawing/Image.h"
#include "platform/scene/Component.h"

// Another picture for one slot of a skeleton.
struct SkeletonAnimSlotRegionChangerData {
  REFLECTED_RECORD
  bool useInspectorValue = false;  // the values in the layout replace those in the code
  std::string slotName, attachmentName;
  Vec2 offset;
  float rotation = 0, scaleX = 1, scaleY = 1;  // degrees; 0 counts as 1
  std::string bundleName;                      // the archive, if the picture has one of its own
  bool useAtlas = false;
  std::string atlasName, spriteName;  // otherwise an atlas and the picture's name in it

  SkeletonAnimSlotRegionChangerData Clone() const { return *this; }  // only for scripts
};

// Replaces pictures in a skeleton, for example what a character carries.
class SkeletonAnimSlotRegionChanger : public Component {
  REFLECTED
 public:
  using Changes = std::vector<SkeletonAnimSlotRegionChangerData>;

  // Makes a new skin of this name from the present one and the new pictures, and shows it. Returns the
  // changes that failed. If all failed, the skeleton stays as it is.
  Changes Change(const Changes& changerData, const std::string& skinName);
  void ClearCache() { images_.clear(); }

 private:
  ImagePtr Load(const SkeletonAnimSlotRegionChangerData& change);

  std::string wornSkin_ = "default";
  std::unordered_map<std::string, ImagePtr> images_;
};
