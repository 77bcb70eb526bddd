#pragma once

#include "platform/scene/Component.h"
#include "platform/skeleton/SkeletonData.h"

// Shows people side by side, each with all their clothes, for the gallery.
class SamplePeople : public Component {
  REFLECTED
 public:
  std::vector<SkeletonPtr> people;
  std::vector<std::string> animations;  // played one after another

 protected:
  void Start() override;
};
