#pragma once

#include <vector>

class Component;

// The components that wait for Start or want Update or LateUpdate, in the order of waking. One that doesn't
// override an update drops out after its first call, so that a frame costs only what has something to do.
class Updates {
 public:
  static void AwaitStart(Component* component);
  static void Remove(Component* component);
  static void RunStarts();
  static void RunUpdates();
  static void RunLateUpdates();

 private:
  // Components know their place in each list, so that leaving it costs the same however long it is.
  struct List {
    int Component::*slot;
    std::vector<Component*> items;
    bool hasGaps = false;

    void Add(Component* component);
    void Remove(Component* component);
    void Compact();
  };
  static List starting_, updating_, lateUpdating_;
};
