#pragma once

#include <vector>

#include "platform/drawing/Atlas.h"
#include "platform/scene/Component.h"

// Leafs through its children, which show the pieces of windows, and then through all pictures of some
// atlases: one page a second, or the next at a tap.
class Gallery : public Component {
  REFLECTED
 public:
  std::vector<AtlasPtr> atlases;

 protected:
  void Start() override;
  void Update() override;

 private:
  void OnClick();
  void Hang(const AtlasPtr& atlas);
  void Show(size_t page);

  std::vector<Ref<Object>> pages_;
  size_t page_ = 0;
  float turnsAt_ = 0;
};
