#pragma once

#include "platform/scene/Object.h"

// Where dragged things may be let go.
class UIDragDropContainer : public Component {
  REFLECTED
 public:
  Ref<Object> reparentTarget;  // they go in there instead

  Ref<Object> Place() const { return reparentTarget ? reparentTarget : object(); }
};
