#pragma once

#include <vector>

#include "core/grid/Grid.h"
#include "core/news/Proxy.h"
#include "platform/scene/Object.h"

// The butterflies over the field flowers of a town. Each group of beds that touch has some of its own.
class ButterFlyProxy : public Proxy<ButterFlyProxy> {
 public:
  struct Bed {
    Grid start, end;
  };
  using Group = std::vector<Grid>;  // the first cells of its beds, sorted

  // Call it after flowers came or went; it waits a little and handles many changes together.
  void RefreshButterFly();
  void DestroyAllButterFly();
  static std::vector<Group> GroupsOf(const std::vector<Bed>& beds);

 private:
  struct Swarm {
    Group flowers;
    Ref<Object> root;
  };
  void Regroup();

  std::vector<Swarm> swarms_;
  bool isWaiting_ = false;
};
