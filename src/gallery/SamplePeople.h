#pragma once

#include "platform/scene/Component.h"
#include "platform/skeleton/SkeletonData.h"

// Shows people side by side, each in all their clothes, for the gallery.
class SamplePeople : public Component {
  REFLECTED
 public:
  std::vector<SkeletonPtr> people;
  std::vector<std::string> animations;  // in turn

 protected:
  void Start() override;
};
