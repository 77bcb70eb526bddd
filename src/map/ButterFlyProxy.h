#pragma once

#include <vector>

#include "core/Grid.h"
#include "core/Proxy.h"
#include "platform/scene/Object.h"

// The butterflies over the field flowers of a town: some for each group of beds that touch.
class ButterFlyProxy : public Proxy<ButterFlyProxy> {
 public:
  struct Bed {
    Grid start, end;
  };
  using Group = std::vector<Grid>;  // where its beds begin, in order

  void RefreshButterFly();  // after flowers came or went; soon, and once for many
  void DestroyAllButterFly();
  static std::vector<Group> GroupsOf(const std::vector<Bed>& beds);

 private:
  struct Swarm {
    Group flowers;
    Ref<Object> root;
  };
  void Regroup();

  std::vector<Swarm> swarms;
  bool isWaiting = false;
};
