#pragma once

#include <vector>

#include "platform/drawing/Atlas.h"
#include "platform/scene/Component.h"

// Shows its children one after another, which contain the pieces of windows, and then all pictures of some
// atlases. Each page stays for a second or until a tap. After that it shows the game's windows. With a name,
// only pages with that name are shown: "./play --gallery Order".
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
  float rest_ = 0;  // seconds until the next page
};
