#pragma once

#include "platform/scene/Object.h"

// One view of a guild window. Its tab shows and hides it.
class COCSubUI : public Component {
  REFLECTED
 public:
  virtual void Hide() { object()->SetActive(false); }
  bool IsShowing() const { return object()->activeInScene(); }

  // Only for scripts
  virtual void RecalcDepth(int baseDepth);  // draws its lists just above this depth
};
