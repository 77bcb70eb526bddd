#pragma once

#include "events/presents/GEType.h"
#include "render/SimpleDepthSortableThing.h"

// A visitor in the town, Olive or Pip. A tap opens the event's window.
class ActivityNPC : public Component {
  REFLECTED
 public:
  GEType type = GEType::Sign;
  Ref<Object> Bubble;

  void SetBubbleState(bool isShow);

 protected:
  void Start() override;
};
