#pragma once

#include "platform/scene/Object.h"

// A place where dragged things may be released.
class UIDragDropContainer : public Component {
  REFLECTED
 public:
  Ref<Object> reparentTarget;  // if set, the things get this parent instead

  Ref<Object> Place() const { return reparentTarget ? reparentTarget : object(); }
};
