#pragma once

#include "events/GEType.h"
#include "render/SimpleDepthSortableThing.h"

// Olive or Pip in the town: a tap opens what they have brought.
class ActivityNPC : public Component {
  REFLECTED
 public:
  GEType type = GEType::Sign;
  Ref<Object> Bubble;

  void SetBubbleState(bool isShow);

 protected:
  void Start() override;
};
