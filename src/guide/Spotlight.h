#pragma once

#include <vector>

#include "platform/sprites/MapSprite.h"

// Makes the town dark except for some things, while one of them is on the screen. Everything can still be
// touched.
class Spotlight : public Component {
  REFLECTED
 public:
  Ref<MapSprite> Dark;
  bool isPaused = false;  // the town is bright until this is false again

  void Light(const Ref<Object>& thing);
  void Clear();
  bool isOn() const { return !lit_.empty(); }
  Bounds bounds() const;  // of all bright things, in the world

 protected:
  void LateUpdate() override;
  void OnDisable() override { Clear(); }

 private:
  std::vector<Ref<Object>> lit_;
};
