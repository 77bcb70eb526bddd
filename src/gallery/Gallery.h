#pragma once

#include <vector>

#include "platform/drawing/Atlas.h"
#include "platform/scene/Component.h"

// Leafs through its children, which show the pieces of windows, and through all pictures of some atlases: one
// page a second, or the next at a tap. Then it goes on a tour of the game's own windows. With a name, only
// what has that in its own is shown: "./play --gallery Order".
class Gallery : public Component {
  REFLECTED
 public:
  std::vector<AtlasPtr> atlases;

 protected:
  void Start() override;
  void Update() override;

 private:
  Routine Open();
  void OnClick();
  void Add(const Ref<Object>& page);
  void Hang(const AtlasPtr& atlas);
  void Show(size_t page);

  std::string wanted_;
  std::vector<Ref<Object>> pages_;
  size_t page_ = 0;
  bool isOpen_ = false;
  float rest_ = 0;  // seconds until the page turns
};
