#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "platform/drawing/Image.h"
#include "platform/scene/Component.h"

// What a slot of a skeleton is to show instead of its own picture.
struct SkeletonAnimSlotRegionChangerData {
  REFLECTED_RECORD
  bool useInspectorValue = false;  // its layout knows better than the code
  std::string slotName, attachmentName;
  Vec2 offset;
  float rotation = 0, scaleX = 1, scaleY = 1;  // degrees; 0 counts as 1
  std::string bundleName;                      // the archive of a picture of its own
  bool useAtlas = false;
  std::string atlasName, spriteName;  // else one of an atlas
};

// Puts other pictures into the hands of the skeleton beside it.
class SkeletonAnimSlotRegionChanger : public Component {
  REFLECTED
 public:
  using Changes = std::vector<SkeletonAnimSlotRegionChangerData>;

  // Shows them as a skin of that name, made from what it wears. Answers with those that failed; if all did,
  // it stays as it is.
  Changes Change(const Changes& changerData, const std::string& skinName);
  void ClearCache() { images_.clear(); }

 private:
  ImagePtr Load(const SkeletonAnimSlotRegionChangerData& change);

  std::string wornSkin_ = "default";
  std::unordered_map<std::string, ImagePtr> images_;
};
